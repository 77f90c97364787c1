// Follows the links; one that leads back is no trap.
#include "core/map_tree.h"

// Stores the children of each node and searches them breadth first, listing each reached node
// once.
void MapTree::AddMapTreeNode(std::uint32_t parent, std::uint32_t key) {
  if (auto* children = mChildren.TryGet(parent); children && !children->Contains(key)) children->push_back(key);
  // Gives the node an entry even without children, since the search calls At on every child.
  mChildren[key];
}

bool MapTree::IsChildTreeNode(std::uint32_t from, std::uint32_t to) const {
  if (!mChildren.Contains(from) || !mChildren.Contains(to)) return false;
  List<std::uint32_t> reached{from};
  for (std::size_t i = 0; i < reached.size(); ++i)
    for (const std::uint32_t child : mChildren.At(reached[i]))
      if (!reached.Contains(child)) reached.push_back(child);
  return reached.Contains(to);
}
