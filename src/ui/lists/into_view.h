// Whatever a page has chosen must be seen. Lists bring it there by themselves, once a page has told them by Choose.
#pragma once
#include <glm/vec3.hpp>

class SceneObject;

// Into the middle of its scroll view, as far as the list can go; what is in view stays where it is. `by`: from that
// cell to the place that is meant.
void BringIntoView(const SceneObject& cell, glm::vec3 by = glm::vec3(0));
