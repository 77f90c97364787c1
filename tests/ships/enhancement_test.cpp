// A ship climbs the map of her enhancement.
#include "data/global/ships/enhancements.h"
#include "data/global/ships/warship_increase.h"
#include "messages/PROTO_WARSHIP_INCREASE.h"
#include "ships/enhancement/WarshipIncreaseMapUILogic.h"
#include "ships/enhancement/WarshipIncreaseUILogic.h"
#include "tests/fixtures/captain_here.h"
#include "tools/standin/servers/world/chance.h"

namespace {
// The first test checks the arithmetic of the enhancement map: where nodes stand, how keys are
// read and how far the connecting bars reach. The second starts an enhancement for this ship,
// opens the map from its entry page and tries nodes until the climb is over.
constexpr int kSwift = 12009;
using PROTO_WARSHIP_INCREASE::TIncreasePropIdx;

TEST(IncreaseMap, NodesStandAroundTheMiddleAndBarsReachWhatTheyLeadTo) {
  OpenMetaData();
  EXPECT_EQ(PlaceOf({1, 1, 1}).x, -200);
  EXPECT_EQ(PlaceOf({1, 2, 4}), glm::vec2(300, 180));
  // A key is 1000 for the first number, 100 for each layer, and the place. Layer 10 carries over:
  // 1000 + 1000 + 1 is 2001.
  EXPECT_EQ(IncreaseNode::Of(2001), (IncreaseNode{1, 10, 1}));
  EXPECT_EQ(IncreaseNode::Of(1305).Key(), 1305);
  struct {
    List<glm::vec2> next, before;
    // Upright bars go halfway, 90 of 180. Sideways they reach the outermost next node, or stay at
    // 0 where none lies on that side.
    float up, left, right, down;
  } const cases[] = {{{{0, 180}}, {}, 90, 0, 0, 0},
                     {{{-100, 180}, {100, 180}}, {{100, -180}}, 90, -100, 100, 90},
                     {{{100, 180}, {300, 180}}, {}, 90, 0, 300, 0},
                     {{}, {{0, -180}}, 0, 0, 0, 90}};
  for (const auto& one : cases) {
    const IncreaseLine line = LineOf({0, 0}, one.next, one.before);
    EXPECT_EQ(std::tuple(line.up, line.left, line.right, line.down), std::tuple(one.up, one.left, one.right, one.down));
  }
}

struct Enhancement : CaptainHere {
  static auto& Store() { return Datas<WarshipIncrease>(); }
  static auto Map() { return *Store().WarshipIncreaseInfos[kSwift]; }
};

TEST_F(Enhancement, FailuresRaiseTheChanceAndSuccessLeadsOn) {
  // A fixed seed makes the successes and failures the same in each run.
  standin::gChance.seed(7);
  auto& entry = Open<WarshipIncreaseUILogic>(kSwift);
  Pass(0.5f);
  Tap(entry, "Develop");
  ASSERT_EQ(Map().IncreaseTotalCnt, 12u);
  Tap(entry, "Master/Mask");
  auto& map = GetUI<WarshipIncreaseMapUILogic>();
  ASSERT_TRUE(map.IsVisible());

  Store().WarshipIncreaseInfos[kSwift]->MasterID = 2;
  EXPECT_EQ(ChanceOf(kSwift, TIncreasePropIdx{.Type = 2, .FailCnt = 2}), 79);

  for (int tries = 0; tries < 12 && IsEnhancing(kSwift); ++tries) {
    // LocalLayer is the last layer won, so a failure leaves it and the next turn tries the same
    // layer again.
    const int layer = int(Map().LocalLayer) + 1;
    for (int i = 1; i <= 5; ++i)
      if (Store().IsWarshipIncreseMapNodeCanReachable(kSwift, std::uint32_t(layer), std::uint32_t(i)) &&
          Store().GetWarshipIncreaseMapNode(kSwift, std::uint32_t(layer), std::uint32_t(i))) {
        map.ClickIncrease({1, layer, i});
        map.ClickIncrease({1, layer, i});   // tells the chance, then tries
        break;
      }
    Pass(2);
  }
  EXPECT_GT(Map().LocalLayer, 0u);
  EXPECT_TRUE(IsShown(map, "Result"));
  Tap(map, "Result/Mask");
  EXPECT_FALSE(map.IsVisible());
}
}
