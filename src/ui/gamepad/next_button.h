// The way from button to button, and where a page begins.
#pragma once
#include <glm/glm.hpp>

#include "engine/scene/scene_object.h"

const SceneObject& PageMeant();              // what lies on top and has the keys alone; else the whole scene
bool IsInReach(const SceneObject& object);   // of a touch, and on that page
Weak<SceneObject> ButtonAt(glm::vec2 point);
Weak<SceneObject> FirstButton();                               // where the page begins; none: there is nothing to press
Weak<SceneObject> GoldenAnswer(const SceneObject& question);   // also while it waits until he can have read
// `from` may be none: the middle of the screen. `way` is of length 1, y is up; on that side there may be none.
Weak<SceneObject> NextButton(const Weak<SceneObject>& from, glm::vec2 way);
Weak<SceneObject> NextInText(const Weak<SceneObject>& from, bool isBackwards);   // as one reads, then from the start
List<const SceneObject*> OutOfReach();                                           // to which no pushes lead
void ScrollTo(const SceneObject& button);
bool MoveSlider(const SceneObject& object, float way);   // false: it is none, or at its end
