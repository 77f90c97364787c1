// Which parts of the interface are drawn again.
#include "engine/view/changes.h"

#include <gtest/gtest.h>

using namespace view;

// Compares the shapes of two frames and checks which areas of the screen must be drawn again.
// Areas may be larger than needed, so the tests ask whether they cover a place, and that far-off
// shapes stay out.
static constexpr Rect kScreen{0, 0, 1280, 720};

// One area must hold the whole place; a place split between two of them doesn't count.
static bool Covers(const List<Rect>& areas, const Rect& place) {
  for (const Rect& area : areas)
    if (area.Common(place) == place) return true;
  return false;
}

TEST(ChangedAreas, AreThoseOfTheShapesThatComeGoOrMove) {
  const Shape left{.rect = {10, 10, 40, 40}}, middle{.rect = {600, 300, 40, 40}}, right{.rect = {1200, 650, 40, 40}};
  const Shape moved{.rect = {700, 300, 40, 40}};
  EXPECT_TRUE(ChangedAreas({left, middle, right}, {left, middle, right}, kScreen).empty());
  EXPECT_TRUE(Covers(ChangedAreas({left, right}, {left, middle, right}, kScreen), middle.rect));
  EXPECT_TRUE(Covers(ChangedAreas({left, middle, right}, {middle, right}, kScreen), left.rect));
  const List<Rect> areas = ChangedAreas({left, middle, right}, {left, moved, right}, kScreen);
  // A moved shape needs its old place too, or it would be left standing there.
  EXPECT_TRUE(Covers(areas, middle.rect) && Covers(areas, moved.rect));
  EXPECT_FALSE(Covers(areas, left.rect) || Covers(areas, right.rect));
  EXPECT_TRUE(Covers(ChangedAreas({left, right}, {right, left}, kScreen), left.rect));   // now in front
}

TEST(ChangedAreas, OfManyShapesAreFew) {
  List<Shape> before, after;
  for (int i = 0; i < 300; ++i) {
    before.push_back({.rect = {float(i % 20) * 60, float(i / 20) * 45, 20, 20}});
    after.push_back({.rect = before[i].rect.Moved(3, 0)});
  }
  // 300 moved shapes have 600 old and new places, which must be merged into a dozen areas at most.
  const List<Rect> areas = ChangedAreas(before, after, kScreen);
  EXPECT_LE(areas.size(), 12u);
  for (const Shape& shape : after) EXPECT_TRUE(Covers(areas, shape.rect));
}
