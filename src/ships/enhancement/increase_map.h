// Where the nodes of an enhancement's map stand, and what joins them. A layout has up to ten layers of up to nine
// nodes.
#pragma once
#include <glm/vec2.hpp>

#include "engine/lang.h"

struct IncreaseNode {
  int random = 0, layer = 0, index = 0;   // the layout; both others count from 1

  int Key() const { return random * 1000 + layer * 100 + index; }
  static IncreaseNode Of(int key);
  bool operator==(const IncreaseNode&) const = default;
};
List<IncreaseNode> IncreaseNodesOf(int layout);        // from the lowest layer on
glm::vec2 PlaceOf(const IncreaseNode& node);           // the first layer at 0, the others above it
List<IncreaseNode> NextOf(const IncreaseNode& node);   // to which it leads

// A stub goes up to a bar that is as wide as all it leads to; another one goes down to the bars of those before it.
struct IncreaseLine {
  float up = 0, left = 0, right = 0, down = 0;   // from the node's middle; 0: there is none
};
IncreaseLine LineOf(glm::vec2 node, const List<glm::vec2>& next, const List<glm::vec2>& before);
