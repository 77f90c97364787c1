// Insignia, frames and flags: drawn by name. Arms of fleets keep the rules of heraldry.
#include "art/honours.h"

#include <gtest/gtest.h>

#include <set>

#include "art/heraldry.h"

using namespace view;

TEST(Honours, HaveAPictureUnderEachNameOfTheRules) {
  // Puts start, number and end together: "rank_0", 1 and "_1" make rank_01_1. The name is drawn,
  // not just looked up, so a recipe that fails to draw is found too.
  const auto expectAll = [](const std::string& start, int first, int last, const std::string& end = "") {
    for (int i = first; i <= last; ++i)
      EXPECT_GT(DrawHonour(start + std::to_string(i) + end, 24).pixels.size(), 0u) << start << i << end;
  };
  for (const char* grade : {"_1", "_2", "_3"}) {
    // The numbers have two digits, so 1 to 9 need the zero in the start and 10 to 20 do not.
    expectAll("rank_0", 1, 9, grade);
    expectAll("rank_", 10, 20, grade);
  }
  // Five types with five medals in six metals, from medal_101_1 to medal_505_6: 150 names.
  for (int type = 100; type <= 500; type += 100)
    for (int metal = 1; metal <= 6; ++metal) expectAll("medal_", type + 1, type + 5, '_' + std::to_string(metal));
  expectAll("medal_rank_", 1, 6);
  expectAll("league_", 1, 8);
  expectAll("season_", 1, 120);
  expectAll("found_", 1, 12);
  expectAll("place_", 1, 4);
  expectAll("honour_", 1, 3);
  expectAll("title_", 1, 7);
  expectAll("frame_", 1, 16);
  expectAll("nation_", 1, 6);
  for (const char* side : {"_left", "_middle", "_right"}) {
    expectAll("title_", 1, 6, side);
    expectAll("plate_", 1, 16, side);
  }
  // Mostly names one step outside the ranges above, such as rank_21_1 or season_0, and starts
  // without their number.
  for (const char* other : {"", "medal", "arms_dealer_1", "rank_21_1", "medal_106_1", "medal_101_7", "frame_17",
                            "title_8", "season_0", "honour"})
    EXPECT_FALSE(HasHonour(other)) << other;
}

TEST(Honours, MoveWithoutBeingDrawnAnew) {
  const auto shapesAt = [](double seconds) {
    Canvas canvas;
    DrawFrame(canvas, {100, 100, 60, 60}, 10, seconds);
    return canvas.Shapes();
  };
  // Both lists must be equally long, as the loop below compares them shape by shape.
  const List<Shape> first = shapesAt(2), later = shapesAt(2.6);   // no light passes then
  ASSERT_EQ(first.size(), later.size());
  // The frame moves because a shape is turned, while the loop checks that each shape keeps its
  // picture.
  EXPECT_NE(first[1].turn, later[1].turn);
  for (std::size_t i = 0; i < first.size(); ++i) EXPECT_EQ(first[i].picture, later[i].picture);
}

TEST(Heraldry, MetalNeverLiesOnMetalNorColourOnColour) {
  std::set<Layers> different;
  for (int i = 0; i < 5000; ++i) {
    const Layers layers = ShieldLayers(ArmsOf("Fleet " + std::to_string(i)));
    std::istringstream charge(layers.back());
    std::string word, tint, ground;
    // The last layer is the charge, written as words. The first six are passed over, so that the
    // next two are its paint and the paint it lies on.
    for (int n = 0; n < 6; ++n) charge >> word;   // its name, place, size and turn
    charge >> tint >> ground;
    const auto isMetal = [](const std::string& paint) { return paint == "gold" || paint == "white"; };
    // Exactly one of the two has to be a metal: gold on a colour passes, gold on white fails, and
    // so do two colours.
    EXPECT_NE(isMetal(tint), isMetal(ground)) << layers.back();
    different.insert(layers);
  }
  // Different names may meet in the same arms, so 5000 names need not give 5000 shields, but more
  // than 4000.
  EXPECT_GT(different.size(), 4000u);
}

TEST(Heraldry, ChosenArmsAreKeptAsAName) {
  const Arms arms{{3, 1, 12, 7, 0, 4}};
  // Six numbers with dots between them are read back as the choice itself. Other names are turned
  // into a choice that is the same each time.
  EXPECT_EQ(ArmsOf("3.1.12.7.0.4").choice, arms.choice);
  EXPECT_EQ(ArmsOf("Dawn Patrol").choice, ArmsOf("Dawn Patrol").choice);
  EXPECT_NE(ArmsOf("Dawn Patrol").choice, ArmsOf("Dusk Patrol").choice);
}
