// Which steps lead where: a ship's map of improvements asks whether one cell can be reached from another.
#pragma once
#include <cstdint>

#include "engine/lang/list.h"

class MapTree {
 public:
  void AddMapTreeNode(std::uint32_t parent, std::uint32_t key);       // an unknown parent: the node stands alone
  bool IsChildTreeNode(std::uint32_t from, std::uint32_t to) const;   // any number of steps, also none

 private:
  Dict<std::uint32_t, List<std::uint32_t>> mChildren;   // of each node
};
