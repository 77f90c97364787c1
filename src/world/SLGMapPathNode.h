// A grid of the world map that is occupied. One in range of a target makes that reachable, wherever the start lies.
#pragma once

template <class T>
struct SLGMapPathNode {
  T data;
  bool Contins(const T&) const { return true; }
};
