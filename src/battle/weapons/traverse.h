// How turrets turn after a target, within what the ship's own towers leave free.
#pragma once
#include "battle/weapons/sides.h"
#include "engine/scene/scene_object.h"

// `view`: the heading that the player looks to. A turret that points to the other side of the ship crosses her bow or
// stern first. Speed: degrees a second.
void Traverse(SceneObject& turret, const SceneObject& hull, float view, glm::vec3 aim, int side, float speed,
              float seconds);
// Whether a turret of that side may fire where it points to.
bool Bears(const SceneObject& turret, const SceneObject& hull, glm::vec3 aim, int side);
bool CanBear(const SceneObject& turret, const SceneObject& hull, glm::vec3 aim, int side);   // once it has turned

// World headings
float HeadingOf(const SceneObject& object);
glm::vec3 AheadOf(const SceneObject& object);   // length 1, with its pitch
