// The way from button to button, as arrow keys and gamepads lead.
#pragma once
#include <glm/glm.hpp>

#include "engine/widgets/controls.h"

struct Spot {
  glm::vec2 point{0}, half{0};   // where a touch reaches it, and half its size
  const SceneObject* button = nullptr;
};
const SceneObject& PageMeant();   // what lies on top and has the keys alone; else the whole scene
List<Spot> Buttons();             // that can be pressed there
Spot SpotOf(const SceneObject& button, glm::vec2 point);
const Spot* NextOf(const List<Spot>& buttons, const Spot& start, glm::vec2 direction);   // null: none on that side
std::pair<float, float> PlaceInText(const Spot& button);                                 // as one reads
bool IsControl(const SceneObject& object);
Weak<Slider> SliderOf(const SceneObject& object);
bool IsWide(const BoxCollider& collider);   // a ground that closes a window when it is touched
bool IsInBar(glm::vec2 point);              // on top of a page
void ScrollTo(const SceneObject& button);
bool MoveSlider(const SceneObject& object, float way);   // false: it is none, or at its end
