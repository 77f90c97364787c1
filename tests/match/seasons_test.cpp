// The boards of the fleet cups, as a finger leafs through them.
#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/tables/meta_data.h"
#include "match/seasons/NewBattlePeaksMainUILogic.h"
#include "tests/fixtures/lobby_in_time.h"

// Swipes through the boards of the cup seasons at a set server time and reads from the lit tab
// where each swipe has led.
TEST(CupSeasons, ASwipeLeafsOnceUntilTheFingerIsLifted) {
  LobbyInTime player;
  constexpr std::int64_t kFourthSeason = 1794700800;   // 15 November 2026; the next one hasn't begun
  SetServerTime(kFourthSeason);
  auto& boards = Open<CupMatchSeasonUILogic>();
  player.Pass(1);
  const auto shown = [&] {   // the tab that is lit
    // The loop has no end of its own and relies on one tab being lit.
    for (int i = 0;; ++i) {
      const SceneObject& tab = CellOf(boards, "TagGrid", i);
      if (GetUIGameObject(tab, "Sprite")->IsActive()) return i + 1;
    }
  };
  const auto swipe = [&](float by) {
    PointerDown(0, {0, 0});
    player.Pass(0.1f);
    PointerMoved(0, {by, 0});
    player.Pass(1);
    // The finger goes on in the same direction without being lifted, so a board that leafed at
    // each move would go two seasons further.
    PointerMoved(0, {2 * by, 0});
    player.Pass(1);
    PointerUp(0, {2 * by, 0});
    player.Pass(0.5f);
  };
  ASSERT_EQ(shown(), 4);
  swipe(200);
  EXPECT_EQ(shown(), 3);
  swipe(200);
  EXPECT_EQ(shown(), 2);
  swipe(-200);
  swipe(-200);
  EXPECT_EQ(shown(), 4);
  EXPECT_EQ(player.Toasts().size(), 0u);
  swipe(-200);
  EXPECT_EQ(shown(), 4);
  EXPECT_EQ(player.Toasts().size(), 1u) << "it hasn't begun";
  // Three swipes lead from 4 to 1, and the fourth must stay there.
  for (int i = 0; i < 4; ++i) swipe(200);
  EXPECT_EQ(shown(), 1);
  boards.ReloadDatas();   // other news
  player.Pass(1);
  EXPECT_EQ(shown(), 1);
  boards.OnClose();
  Open<CupMatchSeasonUILogic>();
  player.Pass(1);
  EXPECT_EQ(shown(), 4) << "another visit";
}
