// Panels that a screen opens within itself, without a screen of their own.
#pragma once

class SceneObject;
class UIBase;

// Touches what closes the last one: its closing button, or the wide ground behind it. False when none is open. A ground
// of the screen's own closes the screen, so it counts only `withOwnGround`.
bool CloseOpenPanel(const SceneObject& screen, bool withOwnGround);

// What lies over the screen's pages: parts that leave the page below in view, and what its template opens over them.
// Pages stay.
void CloseDialogs(UIBase& screen);
