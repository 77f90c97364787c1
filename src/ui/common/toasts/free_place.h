// Finds room among what the player looks at.
#pragma once

class SceneObject;

// Moves a small sign that is shown over everything to the place nearest to the middle where it covers no text, picture
// or control. Where there is none it becomes small.
void StandBeside(SceneObject& sign);
