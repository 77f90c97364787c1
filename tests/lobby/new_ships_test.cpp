// How a new ship is announced: on a card or with cutscenes, one after another.
#include "tests/fixtures/lobby.h"

#include "core/doors/lobby.h"
#include "core/lookups/items.h"
#include "data/global/ships/warships.h"
#include "lobby/new_ships/GetWarShipUILogic.h"
#include "lobby/new_ships/ObtainWarShipUILogic.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"
#include "ui/common/rewards.h"

namespace {
struct NewShips : Lobby, testing::Test {
  NewShips() {
    // The four ships differ only in id, name and quality, so what the tests see of sorting and
    // skipping comes from quality: 11002 has the highest, 4, then 11003, 11001 and 11004 with 1.
    for (const auto& [id, quality] : {std::pair(11001, 2), {11002, 4}, {11003, 3}, {11004, 1}})
      SetMetaData(StdWarship{.id = id,
                             .type = 1,
                             .name = {"Ship" + ToText(id)},
                             .WeaponType1 = 1,
                             .WeaponNum1 = 3,
                             .WeaponType2 = 3,
                             .WeaponNum2 = 2,
                             .Ship_Quality = quality});
    SetMetaData(StdWarship{.id = 11009, .time_limit = 1});
    // Row 149 picks the card: NewGetWarShipUILogic comes with 2, GetWarShipUILogic with 1, and
    // with 0 the new card stays away.
    Set(149, 2);
    Set(182, 0);
    Set(179, 3);
    Set(180, 2);
  }
  static void Set(int id, int value) { SetMetaData(StdGlobalVariables{.ID = id, .type_int = value}); }
  // Each id is followed by a space, the last one too, so an expected order has to end with one.
  static std::string Order(const ObtainWarShipUILogic::Ships& ships) {
    std::string ids;
    for (const auto& ship : ships) ids += ToText(ship.ShipId) + " ";
    return ids;
  }
  // The caller names the card it expects. "nothing" means only that this card isn't visible;
  // another one may be.
  template <class Card>
  std::string Shown(int ship) {
    ShowGetWarShip(GetMetaData<StdWarship>(ship));
    Pass(0.3f);
    return GetUI<Card>().IsVisible() ? TextOf(GetUI<Card>(), "ShipName") : "nothing";
  }
};
}   // namespace

TEST_F(NewShips, TheRulesChooseTheShow) {
  EXPECT_EQ(Shown<NewGetWarShipUILogic>(11009), "nothing");   // on loan
  EXPECT_EQ(Shown<NewGetWarShipUILogic>(11001), "Ship11001");
  EXPECT_EQ(Shown<NewGetWarShipUILogic>(11002),
            "Ship11002");   // takes over at once
  // The open card has to go before the rule changes, or it would still be visible and the next
  // check would take it for a new one.
  GetUI<NewGetWarShipUILogic>().OnClose();
  Pass(0.5f);
  Set(149, 0);
  EXPECT_EQ(Shown<NewGetWarShipUILogic>(11001), "nothing");
  Set(149, 1);
  EXPECT_EQ(Shown<GetWarShipUILogic>(11001), "Ship11001");
}

TEST_F(NewShips, TheBestComesFirstAndCommonOnesHaveNoCutscene) {
  ObtainWarShipUILogic::Ships ships{{.ShipId = 11001}, {.ShipId = 11002}, {.ShipId = 11003}};
  int ended = 0;
  EXPECT_TRUE(ObtainWarShipUILogic::Show(ships, ObtainWarShipUILogic::Choujiang, [&] { ++ended; }, false));
  // Show reorders the caller's own list. Only the best ship moves to the front: 11003 stays behind
  // 11001, although its quality is 3 against 2.
  EXPECT_EQ(Order(ships), "11002 11001 11003 ");
  Frame();
  Frame();
  EXPECT_EQ(TimelineSwitcher::CurPlayTimeLineType(), TimelineSwitcher::Tendraws);
  auto& screen = GetUI<ObtainWarShipUILogic>();
  Pass(5);
  EXPECT_EQ(TimelineSwitcher::CurPlayTimeLineType(), TimelineSwitcher::ShipShow);
  EXPECT_EQ(TextsOf(screen, "ShipWeaponCount").empty(), true);   // not yet
  // The weapons' labels are filled in by this call, which the test makes itself instead of waiting
  // for the cutscene to reach it.
  screen.ShowShipInfo(3);
  EXPECT_EQ(GetUIGameObject(*screen.GetGameObject(), "WeaponGrid")->GetBelow<Label>().size(), 4u);
  Pass(20);
  EXPECT_TRUE(IsShown(screen, "btnNext"));
  EXPECT_FALSE(IsShown(screen, "BG"));
  // Closing twice must run the callback only once, or the caller would go on twice.
  screen.OnClose();
  screen.OnClose();
  EXPECT_EQ(ended, 1);
}

TEST_F(NewShips, SkippingLeavesOnlyRemarkableOnes) {
  ObtainWarShipUILogic::Ships ships{{.ShipId = 11004}, {.ShipId = 11001, .Items = {{1, 2}}}, {.ShipId = 99}};
  int ended = 0;
  // With the last argument true none of the three is left to show: not the common one, not the one
  // that brings items, and not 99, which has no row in the rules. Show then returns false and has
  // already run the callback, without waiting for a frame.
  EXPECT_FALSE(ObtainWarShipUILogic::Show(ships, ObtainWarShipUILogic::Choujiang, [&] { ++ended; }, true));
  EXPECT_EQ(ended, 1);
  ships = {{.ShipId = 11004}};
  // The same common ship is shown when nothing is skipped. An empty function will do as callback.
  EXPECT_TRUE(ObtainWarShipUILogic::Show(ships, ObtainWarShipUILogic::Nomal, {}, false));
  Pass(0.3f);
  EXPECT_TRUE(IsShown(GetUI<ObtainWarShipUILogic>(),
                      "btnNext"));   // straight to the quay
}

TEST_F(NewShips, WhoComesDuringARevealFollows) {
  ObtainWarShipUILogic::Ships first{{.ShipId = 11004}}, second{{.ShipId = 11001, .Items = {{1, 2}}}};
  int ended = 0;
  ObtainWarShipUILogic::Show(first, ObtainWarShipUILogic::Nomal, [&] { ++ended; }, false);
  // The second call comes while the first ship is still being revealed. It must wait its turn on
  // the same screen, and each touch of btnNext leads on to the next ship or, after the last,
  // closes the screen.
  ObtainWarShipUILogic::Show(second, ObtainWarShipUILogic::Nomal, {}, false);
  const auto& screen = GetUI<ObtainWarShipUILogic>();
  for (const char* ship : {"Ship11004", "Ship11001"}) {
    Pass(0.5f);
    EXPECT_EQ(TextOf(screen, "lblShipName"), ship);
    Touch(screen, "btnNext");
  }
  Pass(0.5f);
  EXPECT_FALSE(screen.IsVisible());
  EXPECT_EQ(ended, 1);
}

TEST_F(NewShips, RewardsThatARevealHasCoveredAreRead) {
  // Item 7 stands for ship 11004 through its first parameter, so a reward panel with this item
  // leads to a reveal.
  SetMetaData(StdItem_Stuff{.id = 7, .item_type = EItemType_Warship, .item_to_xxx_param1 = 11004});
  Set(182, 1);
  const List<ToastData> ship{{.mItemToastData = ItemToastData{.itemId = 7, .mNumber = 1}}};
  const std::function<void()> panels[] = {[&] { ShowItemToast(ship); }, [&] { ShowItemToastOne(ship, "", 0); }};
  for (const auto& show : panels) {
    show();
    Pass(3);
    Touch(GetUI<ObtainWarShipUILogic>(), "btnNext");
    Pass(1);
    // No panel may be left at all: the reward panel under the reveal has to go too, though nobody
    // has touched it. The second panel also needs this empty start.
    EXPECT_FALSE(GameManager::UIManager().GetTopUI());
  }
}
