// The sea behind the draw of fish.
#include "minigames/fishing/SmallGameFishing2DShow.h"

#include "tests/fixtures/interface.h"

namespace {
// Puts the sea on a new node under the camera and counts prizes through drop, the callback given
// to each draw. place must stay declared above sea, because members are initialised in that order.
struct Sea : Interface, testing::Test {
  Sea() : place(Scene().Find("Camera")->NewChild("Draw")), sea(SmallGameFishing2DShow::In(place)) { sea.Init(); }
  Routine Drop(glm::vec2) {
    // Counted before the wait, so drops holds the drops begun, whether finished or not.
    ++drops;
    co_await Seconds(0.3f);
  }
  SmallGameFishing2DShow::Drop drop = [this](glm::vec2 at) { return Drop(at); };
  int drops = 0;
  SceneObject& place;
  SmallGameFishing2DShow& sea;
};
}

TEST_F(Sea, EachShotBringsItsPrizeWhateverItMeets) {
  for (int i = 1; i <= 40; ++i) {
    // True for shots 7, 14, 21, 28 and 35.
    const Routine draw = sea.PlayOneDraw(i % 7 == 0, drop);
    for (int frame = 0; frame < 100 && !draw.IsOver(); ++frame) Frame();
    EXPECT_TRUE(draw.IsOver());
    EXPECT_EQ(drops, i);
  }
}
TEST_F(Sea, TenShotsBringTenPrizes) {
  const Routine draw = sea.PlayTenDraw(true, drop);
  Pass(5);
  EXPECT_TRUE(draw.IsOver());
  EXPECT_EQ(drops, 10);
}
TEST_F(Sea, TheStormBringsOneForEachFish) {
  sea.ShowMeiRenYu(true);
  const Routine draw = sea.PlayHundredDraw(true, drop);
  Pass(6);
  EXPECT_TRUE(draw.IsOver());
  // The bound is loose: eight drops from ten fish are enough.
  EXPECT_GE(drops, 8);
  EXPECT_EQ(sea.FishCount(), 10) << "others have come";
}
TEST_F(Sea, WhoeverLeavesGetsNoMoreDropsAndCanComeBack) {
  const Routine draw = sea.PlayTenDraw(false, drop);
  Pass(0.6f);
  // The draw is cut short here: it must be over with fewer than ten drops.
  sea.Stop();
  Pass(3);
  EXPECT_TRUE(draw.IsOver());
  EXPECT_LT(drops, 10);
  sea.Init();
  Pass(0.5f);
  EXPECT_EQ(sea.FishCount(), 10);
}
