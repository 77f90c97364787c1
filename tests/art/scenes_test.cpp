// Things and scenes of the small games.
#include "art/scenes.h"

#include <gtest/gtest.h>

#include "art/die.h"
#include "art/kits.h"
#include "engine/view/icons.h"

using namespace view;

static int Solid(const Image& image) {
  // Counts the pixels whose highest byte is above 100 of 255. The shift binds more tightly than
  // the comparison, so no brackets are needed.
  return int(std::count_if(image.pixels.begin(), image.pixels.end(), [](auto pixel) { return pixel >> 24 > 100; }));
}

TEST(Props, AllCanBeDrawn) {
  for (const Drawings* kit : {&kProps, &kVoyage})
    for (const auto& [name, drawing] : *kit) EXPECT_GT(Solid(DrawIcon(name, 40)), 10) << name;
  // Entries that are no scene by themselves are passed over before DrawScenery is called.
  for (const auto& [name, drawing] : kScenery)
    EXPECT_TRUE(!HasScenery(name) || Solid(DrawScenery(name, {64, 36})) > 10) << name;
  EXPECT_TRUE(HasIcon("card_9_grey"));
  EXPECT_FALSE(HasIcon("card_10"));
}

TEST(Props, WideScreensShowMoreAtTheSides) {
  // The wide picture has 40 columns more, 20 on each side, so column x of the usual one is column
  // x + 20 here. Each of the three lower bytes may differ by up to 6.
  const Image usual = DrawScenery("dig_site", {160, 90}), wide = DrawScenery("dig_site", {200, 90});
  for (const int y : {10, 45, 80})
    for (const int x : {20, 80, 140})
      for (int shift = 0; shift < 24; shift += 8)
        EXPECT_NEAR(usual.pixels[y * 160 + x] >> shift & 255, wide.pixels[y * 200 + x + 20] >> shift & 255, 6);
}

TEST(Props, HangAndTurnWhereTheyAreHeld) {
  Canvas canvas;
  DrawProp(canvas, {100, 100}, 80, "salvage_hook");
  // The last argument counts whole turns, so 0.5 puts the hook upside down. It turns about the
  // point where it is held: a centre 40 below 100 must come to lie 40 above it, at 60.
  DrawProp(canvas, {100, 100}, 80, "salvage_hook", 0.5f);
  const vec2 hanging = canvas.Shapes()[0].rect.Centre(), upside = canvas.Shapes()[1].rect.Centre();
  EXPECT_GT(hanging.y, 130);
  EXPECT_NEAR(hanging.y - 100, 100 - upside.y, 1);
}

TEST(Props, ADieTumblesUntilItShowsItsFace) {
  EXPECT_NE(DrawDie(32, 3).pixels, DrawDie(32, 4).pixels);
  // The same face in the middle of its tumble must not look as it does at rest.
  EXPECT_NE(DrawDie(32, 3).pixels, DrawDie(32, 3, 0.5f).pixels);
}
