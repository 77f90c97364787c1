// Panels that a screen opens within itself, without a screen of their own.
#pragma once

class SceneObject;

// Touches what closes the last one: its closing button, or the wide ground behind it. False when none is open. A ground
// of the screen's own closes the screen, so it counts only `withOwnGround`.
bool CloseOpenPanel(const SceneObject& screen, bool withOwnGround);
