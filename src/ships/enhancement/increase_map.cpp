// Reads a layout from the rules.
#include "ships/enhancement/increase_map.h"

#include "data/tables/queries.h"
#include "tables/StdShipIncreaseRandom.h"
#include "tables/StdShipIncreaseReachable.h"

// Turns table rows into the nodes of a layout, their places and the nodes they lead to, and works
// out the lines between places. Nodes travel through the tables as a single key, which Of splits
// again.
constexpr float kColumn = 200, kRow = 180;   // units

IncreaseNode IncreaseNode::Of(int key) {
  constexpr int kTop = 10;   // its keys run into the next thousand
  const int layer = key % 1000 / 100;
  // Layer 10 leaves a 0 in the hundreds and adds one to the thousands: layout 3, layer 10, index 2
  // has the key 4002, so one is taken off again.
  return layer ? IncreaseNode{key / 1000, layer, key % 10} : IncreaseNode{key / 1000 - 1, kTop, key % 10};
}
List<IncreaseNode> IncreaseNodesOf(int layout) {
  List<IncreaseNode> nodes;
  for (const auto& row : RowsWhere(&StdShipIncreaseRandom::RandomID, layout))
    for (int index = 1; index <= row->Num; ++index) nodes.push_back({layout, row->Layer, index});
  return nodes;
}
glm::vec2 PlaceOf(const IncreaseNode& node) {
  const auto row = FirstRow<StdShipIncreaseRandom>(
      [&](auto& row) { return row.RandomID == node.random && row.Layer == node.layer; });
  if (!row) return {0, 0};
  // Centres the layer on 0: three nodes get -1, 0 and 1, two get -0.5 and 0.5.
  const float fromMiddle = float(node.index - 1) + float(1 - row->Num) / 2;
  return {row->CoordinateInterval * fromMiddle * kColumn, float(node.layer - 1) * kRow};
}
List<IncreaseNode> NextOf(const IncreaseNode& node) {
  const auto row = FindMetaData<StdShipIncreaseReachable>(node.Key());
  List<IncreaseNode> next;
  // Skips zeros and keys without a row of their own, so a node that leads nowhere still needs its
  // row.
  for (const int key : row ? GetPropertyList<int>(row, "Reachable") : List<int>())
    if (key && FindMetaData<StdShipIncreaseReachable>(key)) next.push_back(IncreaseNode::Of(key));
  return next;
}

IncreaseLine LineOf(glm::vec2 node, const List<glm::vec2>& next, const List<glm::vec2>& before) {
  IncreaseLine line;
  // 0 means that no distance has been taken yet; after that the nearest node counts.
  float above = 0, below = 0;
  for (const glm::vec2 place : next) {
    const glm::vec2 way = place - node;
    above = above ? std::min(above, way.y) : way.y;
    line.left = std::min(line.left, way.x);
    line.right = std::max(line.right, way.x);
  }
  for (const glm::vec2 place : before) below = below ? std::min(below, node.y - place.y) : node.y - place.y;
  // Half the way, so that stubs from two layers 180 apart are 90 long each and meet at the bar.
  line.up = above / 2;
  line.down = below / 2;
  return line;
}
