// The lists from which a ship is chosen for a battle.
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/switch_ids.h"
#include "guild/raids/GuildDuplicateSelectShipUILogic.h"
#include "messages/PROTO_WARSHIP.h"
#include "social/teams/operations/SocialPveTeamSelectShipFrame.h"
#include "tables/StdFunctionSwitch.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdGlobalPVEShipLimit.h"
#include "tables/StdPVE.h"
#include "tables/StdPVEShipLimit.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/ids.h"
#include "tests/fixtures/lobby.h"
using namespace PROTO_WARSHIP;

namespace {
// These tests open the ship choice of a raid and of a team operation and compare the names listed,
// order included, with what filters and battle rules allow. The fixture plants three ships of type
// 2 that differ in level and loan, receives a fleet holding all three, and gives both modes the
// same limit id. A test then adds limit rows under that id before a screen opens or reloads.
struct ShipChoice : Lobby, testing::Test {
  enum { kOwn = kId, kLent, kGreat };
  ShipChoice() {
    OpenMetaData();
    SetMetaData(StdWarship{.id = kOwn, .type = 2, .name = "own", .level = 1});
    SetMetaData(StdWarship{.id = kLent, .type = 2, .name = "lent", .level = 2, .time_limit = 1});
    SetMetaData(StdWarship{.id = kGreat, .type = 2, .name = "great", .level = 7});
    TSM_WARSHIP_LIST fleet;
    // Rank and Equiped are the same for all three, so the expected order can't come from them.
    for (const std::uint32_t ship : {kOwn, kLent, kGreat})
      fleet.Warships.push_back(TWarshipData{.StdWarshipID = ship, .Rank = 1, .Equiped = 1});
    Receive(SM_WARSHIP_LIST, fleet);
    SetMetaData(StdPVE{.Id = kId, .WarshipLimitPropId = kId});
    SetMetaData(StdGlobalPVE{.Id = kId, .WarshipLimitPropId = kId});
  }
  static std::string Names(const UIBase& screen) { return TextsOf(screen, "lblName"); }
};
}

TEST_F(ShipChoice, OneOnLoanStandsUnderHerTypeAndOneWithoutAButtonForHerStarsAlways) {
  const auto& screen = Open<GuildDuplicateSelectShipUILogic>(kId);
  Pass(0.5f);
  EXPECT_EQ(Names(screen), "own, great, lent");
  Touch(&CellOf(screen, "ShipFilterGrid", 2));
  Pass(0.5f);   // destroyers
  EXPECT_EQ(Names(screen), "own, great, lent");
  // The type filter stays on. Level 1 fits this button and the loaned ship's level 2 doesn't,
  // while level 7 has no button and so is kept.
  Touch(&CellOf(screen, "ShipStarGrid", 1));
  Pass(0.5f);
  EXPECT_EQ(Names(screen), "own, great");
}

TEST_F(ShipChoice, CarriersHaveAButtonWhileTheirSwitchIsOn) {
  auto& screen = Open<GuildDuplicateSelectShipUILogic>(kId);
  Pass(0.5f);
  const auto tabs = [&] {
    return std::ranges::count_if(GetUIGameObject(*screen.GetGameObject(), "ShipFilterGrid")->Children(),
                                 [](auto& tab) { return tab->IsActiveInHierarchy(); });
  };
  // The count before the switch is the measure, so the test doesn't depend on how many tabs there
  // are.
  const auto all = tabs();
  SetMetaData(StdFunctionSwitch{.id = FunctionSwitch::CarrierFilter, .active = 0});
  screen.ReloadDatas();
  EXPECT_EQ(tabs(), all - 1);
}

TEST_F(ShipChoice, OnlyTheRulesOfABattleLeaveShipsOut) {
  SetMetaData(StdPVEShipLimit{.PVEShipLimitId = kId, .ForbidShipId = kOwn});
  SetMetaData(StdGlobalPVEShipLimit{.PVEShipLimitId = kId, .ForbidShipId = kOwn});
  const auto& raid = Open<GuildDuplicateSelectShipUILogic>(kId);
  Pass(0.5f);
  EXPECT_EQ(Names(raid), "great, lent");
  auto& operation = Open<SocialPveTeamSelectShipFrame>(kId);
  Pass(0.5f);
  EXPECT_EQ(Names(operation), "great, lent");
  operation.Close();
  Pass(0.5f);
  // This row takes the place of the one that forbade kOwn. Type 2 now passes from level 2 to 4:
  // own at 1 is too low, lent at 2 fits, and great at 7 comes in by OnlyAllowShipId alone.
  SetMetaData(StdPVEShipLimit{.PVEShipLimitId = kId,
                              .OnlyAllowShipId = kGreat,
                              .WarShipLimeit_1 = 2,
                              .MinShipLevel_1 = 2,
                              .MaxShipLevel_1 = 4,
                              .WarShipLimeit_2 = 1,
                              .MaxShipLevel_2 = 6});
  Open<GuildDuplicateSelectShipUILogic>(kId).ReloadDatas();
  EXPECT_EQ(Names(raid), "great, lent");
  Touch(&CellOf(raid, "ShipFilterGrid", 1));
  Pass(0.5f);   // cruisers, and whom the raid asks for
  EXPECT_EQ(Names(raid), "great");
}
