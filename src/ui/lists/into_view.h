// Where a list stands when it opens: `BringIntoView(*mTabs[chosen].GetGameObject());`
#pragma once

class SceneObject;

void BringIntoView(const SceneObject& cell);   // into the middle of its scroll view, as far as the list can go
