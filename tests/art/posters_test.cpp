// Posters: recipes made of known words, for any size; and large letters.
#include "art/posters.h"

#include <gtest/gtest.h>

#include "art/animals.h"
#include "art/poster_kit.h"
#include "art/poster_painter.h"
#include "art/poster_scene.h"
#include "engine/view/brushes/lettering.h"
#include "engine/view/icons.h"

using namespace view;

TEST(Posters, AreMadeOfKnownWordsAndLines) {
  for (const auto& [name, recipe] : kPosters) {
    const PosterPlan plan = PlanOf(std::string(name));
    EXPECT_TRUE(plan.thing.empty() || HasIcon(plan.thing)) << name;
    // A poster may have a thing or ships, but not both; it may also have neither.
    EXPECT_TRUE(plan.thing.empty() || plan.ships.empty()) << name << " has one hero, or is a sky alone";
  }
  // The painter needs a pixel for each place of its image: 60 * 30 = 1800.
  PosterPainter painter({{60, 30}, std::vector<std::uint32_t>(1800)}, {40, 15}, {0, 0, 20, 30}, 20);
  for (const auto& [name, lines] : kPosterLayers)
    for (const char* line : lines) EXPECT_NO_THROW(painter.Add(line)) << name;
  // Shows that an unknown word is refused, without which the loop above would prove nothing.
  EXPECT_THROW(painter.Add("sing"), GameError);
}

TEST(Posters, FitAnySize) {
  // A wide, a square and a tall picture, as the camera has to fit the ship to each of them.
  for (const ivec2 size : {ivec2(300, 100), ivec2(120, 120), ivec2(80, 200)}) {
    const Image image = SourceOf(PosterPicture("carnival_prize", size)).draw();
    EXPECT_EQ(image.size, size);
    const ShipSpec ship = ShipNumbered(13013);
    const World world = PosterWorld(PlanOf("mode_battle"), size, ship);
    for (const float end : {-0.5f, 0.5f}) {
      // Projects bow and stern, half a length to either side of the ship's middle. A w above 0
      // means the point is in front of the camera, and x / w between -1 and 1 that it is in the
      // picture; 1.3 leaves some room beyond the edge.
      const vec4 seen = world.camera.Projection(float(size.x) / size.y) * vec4(0, 0, end * ship.length, 1);
      EXPECT_GT(seen.w, 0);
      EXPECT_LT(std::abs(seen.x / seen.w), 1.3f) << size.x;   // the stern may leave the picture
    }
  }
}

TEST(Posters, ShowTheShipThatTheCallerWants) {
  const ShipSpec own = ShipNumbered(12003);
  const PictureId usual = PosterPicture("pack_11", {300, 100});
  // The same wish gets the same id again, so a picture is not made twice; a ship of the caller's
  // own has to give another id.
  EXPECT_EQ(PosterPicture("pack_11", {300, 100}), usual);
  EXPECT_NE(PosterPicture("pack_11", {300, 100}, &own), usual);
}

TEST(Lettering, BreaksLinesWhereThatMakesItLarger) {
  using Lines = List<std::string>;
  EXPECT_EQ(FitLettering("新春盛典", {400, 60}).lines, Lines({"新春盛典"}));
  // Five signs in a square become larger on two lines, while the four above stay on one line in a
  // low, wide box. Latin words break at a space, which is then dropped.
  EXPECT_EQ(FitLettering("不死鸟之翼", {200, 200}).lines, Lines({"不死鸟", "之翼"}));
  EXPECT_EQ(FitLettering("海神祭", {100, 200}).lines, Lines({"海神祭"}));
  EXPECT_EQ(FitLettering("Back to the sea", {200, 200}).lines, Lines({"Back to", "the sea"}));
  const Lettering one = FitLettering("Home", {200, 40});
  // A short word in a wide box is limited by the height, so its line fills all 40.
  EXPECT_NEAR(one.Height(), 40, 0.5f);
}
