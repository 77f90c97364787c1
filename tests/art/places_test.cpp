// Buildings, places of the world map, and the chart under them.
#include "art/places.h"

#include <gtest/gtest.h>

#include "art/chart.h"

using namespace view;

TEST(Places, HaveAPictureUnderEachNameOfTheRules) {
  for (const char* building :
       {"hall", "arsenal", "shipyard", "commerce", "supplies", "academy", "maritime", "chemistry"})
    for (int look = 1; look <= 4; ++look)
      EXPECT_TRUE(HasPlace(building + ('_' + std::to_string(look)))) << building << look;
  for (const char* place : {"capital_6", "city", "fortress", "oil_field", "fishery", "lighthouse", "dockyard",
                            "fountain", "flower_bed_left", "reef_beach", "railing", "warehouse", "scaffold"})
    EXPECT_TRUE(HasPlace(place)) << place;
  // Names with an empty part, a number below the first, or an unknown word before the end.
  for (const char* other : {"", "_", "_1", "hall_", "hall_0", "palace"}) EXPECT_FALSE(HasPlace(other)) << other;
}

TEST(Places, ShowTheirLevelAndTheirOwner) {
  // The number at the end is the level and the third argument the owner's colour; either alone
  // must change the picture. Without a number a place looks as it does at level 5.
  EXPECT_NE(DrawPlace("fishery_1", 48).pixels, DrawPlace("fishery_2", 48).pixels);
  EXPECT_NE(DrawPlace("fishery_1", 48).pixels, DrawPlace("fishery_1", 48, 0xec5340ff).pixels);
  EXPECT_EQ(DrawPlace("fishery", 48).pixels, DrawPlace("fishery_5", 48).pixels);
}

TEST(Places, LookLikeAnotherWhereTheirNameIsUnknown) {
  for (const char* name : {"yard_12", "yard", "fishery_0", "palace_3", "_", ""}) {
    // Makes sure that the name really is unknown, or the comparison below would say nothing about
    // the likeness.
    EXPECT_FALSE(HasPlace(name)) << name;
    EXPECT_TRUE(HasPlace(PlaceLike(name))) << name;
    EXPECT_EQ(DrawPlace(name, 24).pixels, DrawPlace(PlaceLike(name), 24).pixels) << name;
  }
  // A number above the highest becomes the highest, so 12 turns into 5.
  EXPECT_EQ(PlaceLike("fishery_12"), "fishery_5");
  // The same for a capital: although capital_6 is a name of its own, 11 falls back to 5.
  EXPECT_EQ(DrawPlace("capital_11", 24).pixels, DrawPlace("capital_5", 24).pixels);
}

TEST(Places, SmokeRises) {
  const auto shapesAt = [](double seconds) {
    Canvas canvas;
    DrawPlace(canvas, {100, 100, 60, 60}, "arsenal_1", seconds);
    return canvas.Shapes();
  };
  const List<Shape> first = shapesAt(0.1), later = shapesAt(0.5);
  ASSERT_EQ(first.size(), later.size());
  EXPECT_EQ(first[0], later[0]);   // the building
  // The y axis points down, so smoke that rises has a smaller y later on.
  EXPECT_GT(first[1].rect.Centre().y, later[1].rect.Centre().y);
}

TEST(Chart, NeighbouringPartsFitTogether) {
  const Chart chart{.sites = {{{70, 40}, 40, 0x3b8cf5, 90}, {{150, 60}}}, .rose = {30, 90}};
  // The right part starts at x = 96 of the whole, so its pixel x, y must equal pixel 96 + x, y
  // there. The rows are 96 and 192 pixels long, hence the different factors below.
  const Image whole = PaintChart(chart, {0, 0}, {192, 96}), right = PaintChart(chart, {96, 0}, {96, 96});
  for (int y = 0; y < 96; ++y)
    for (int x = 0; x < 96; ++x) ASSERT_EQ(right.pixels[y * 96 + x], whole.pixels[y * 192 + 96 + x]) << x << ' ' << y;
}
