/*
 * Puts each box on the lowest shelf that holds it, or opens a new shelf after the last.
 */
#include "engine/view/shelves.h"

namespace view {

std::optional<ivec2> Shelves::Place(ivec2 size) {
  Shelf* best = nullptr;
  for (Shelf& shelf : mShelves)
    if (shelf.height >= size.y && shelf.used + size.x < mEdge && (!best || shelf.height < best->height)) best = &shelf;
  const int height = (size.y + 3) & ~3;   // a little spare height lets more boxes share a shelf
  // A box 10 high asks for 12; a shelf higher than 18 is taken only when no new one fits.
  if ((!best || best->height > height * 3 / 2) && mNextTop + height < mEdge && size.x + 1 < mEdge) {
    mShelves.push_back({mNextTop, height, 1});
    mNextTop += height + 1;
    best = &mShelves.back();
  }
  if (!best) return {};
  const ivec2 corner(best->used, best->top);
  best->used += size.x + 1;
  return corner;
}

}
