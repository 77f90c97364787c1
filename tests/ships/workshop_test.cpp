// What a player does in the workshop, and how his ships leap, with the stand-in's captain.
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/leaps.h"
#include "data/global/ships/warships.h"
#include "lobby/showcase/DepotShipController.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "ships/leap/ShipZoomUILogic.h"
#include "ships/workshop/CultivateUILogic.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/captain/purse.h"
#include "tools/standin/servers/lobby_here.h"

namespace {
constexpr int kShield = 13013, kGold = 2;
constexpr std::uint32_t kCore = 1190020, kBlueprint = 1201832;
struct Workshop : Lobby, testing::Test {
  Workshop() {
    OpenMetaData();
    room.Send(PROTO_ROLE::SM_ROLE_INFO, room.Said(PROTO_ROLE::SM_ROLE_INFO));
    room.Send(PROTO_ITEM::SM_ITEM_PACK, room.Said(PROTO_ITEM::SM_ITEM_PACK));
    room.Send(PROTO_WEAPON::SM_WEAPON_LIST, room.Said(PROTO_WEAPON::SM_WEAPON_LIST));
    room.Send(PROTO_WARSHIP::SM_WARSHIP_LIST, room.Said(PROTO_WARSHIP::SM_WARSHIP_LIST));
    room.Send(PROTO_WARSHIP::SM_FIGHT_CAPACITY_WARSHIP, room.Said(PROTO_WARSHIP::SM_FIGHT_CAPACITY_WARSHIP, kShield));
    standin::Earn(room, kGold, 1000000);
    Pass(0.5f);
  }
  ~Workshop() override { DepotShipController::DestoryDepotShipController(); }
  static Ref<AWarship> Shield() { return Datas<Warships>().GetWarship(kShield); }
  static std::uint32_t Held(std::uint32_t item) { return Datas<Storage>().GetStuffCountByStdID(item); }
  CultivateUILogic& Page(PageFunSecond page) {
    CultivateUILogic::Open(Shield(), PageFun::Strengthen, page);
    Pass(0.5f);
    return GetUI<CultivateUILogic>();
  }
  void TouchAndWait(const UIBase& page, const char* node) { Touch(page, node), Pass(0.5f); }

  standin::LobbyHere server{standin::ReadScenario(SCENARIOS "/player.txt")};
  standin::Room& room = server.room;
};
}

TEST_F(Workshop, ALeapIsPaidCelebratedAndUndone) {
  auto& screen = Open<ShipZoomUILogic>(Shield());
  Pass(0.5f);
  const std::uint32_t cores = Held(kCore), blueprints = Held(kBlueprint);
  const int gold = GameUtil::GetCurrencyNum(kGold);
  TouchAndWait(screen, "btnJump");
  EXPECT_EQ(Shield()->Warship->ZoomLv, 1u);
  EXPECT_EQ(cores - Held(kCore), 5u);
  EXPECT_EQ(blueprints - Held(kBlueprint), 10u);
  EXPECT_EQ(gold - GameUtil::GetCurrencyNum(kGold), 100000);
  const UIBase& show = *UIByName("ShipUpShowUILogic");
  Pass(0.5f);
  const int counted = std::stoi(TextOf(show, "lblScore"));
  Pass(1.2f);
  EXPECT_LT(counted, std::stoi(TextOf(show, "lblScore")));
  Pass(1.5f);
  EXPECT_FALSE(IsOpenByName("ShipUpShowUILogic"));
  for (int leap = 2; leap <= 3; ++leap) Touch(screen, "btnJump"), Pass(4);
  TouchAndWait(screen, "btnReSet");
  EXPECT_EQ(TextsOf(*UIByName("ShipZoomResetUILogic"), "LblNum"), "24, 48, 48,0000");
  TouchAndWait(*UIByName("ShipZoomResetUILogic"), "btnGetItem");
  EXPECT_EQ(Shield()->Warship->ZoomLv, 0u);
  EXPECT_EQ(cores - Held(kCore), 6u);
  EXPECT_FALSE(IsOpenByName("ShipZoomResetUILogic"));
}

TEST_F(Workshop, WhatALeapLacksIsLookedFor) {
  standin::Take(room, standin::ItemOfKind(room, kCore), Held(kCore) - 4);
  auto& workshop = Page(PageFunSecond::Jump);
  TouchAndWait(workshop, "btnGetItem");
  EXPECT_TRUE(IsOpenByName("ItemGainJumpUILogic"));
  EXPECT_EQ(Shield()->Warship->ZoomLv, 0u);
}

TEST_F(Workshop, ARankTakesThePartsAlong) {
  auto& workshop = Page(PageFunSecond::Advanced);
  EXPECT_EQ(TextsOf(workshop, "LblNum"), "[63d98c]28,0000[-]");
  TouchAndWait(workshop, "ShipResearchButton");
  EXPECT_EQ(Shield()->Rank(), 5u);
  for (int part = 0; part < AWarship::kParts; ++part) EXPECT_EQ(Shield()->GetWarshipPartLv(part), part < 2 ? 5 : 4);
  EXPECT_EQ(TextsOf(workshop, "LblNum"), "[63d98c]37,8000[-]");
}

TEST_F(Workshop, AnswersForOthersChangeNothingHere) {
  auto& workshop = Page(PageFunSecond::Jump);
  room.Send(PROTO_WARSHIP::SM_ZOOM_WARSHIP, {.StdWarshipID = 14013, .ZoomLv = 1});
  Pass(0.5f);
  EXPECT_FALSE(IsOpenByName("ShipUpShowUILogic"));
  workshop.OnClose();
  Pass(0.5f);
  EXPECT_FALSE(IsOpenByName("CultivateUILogic"));
}
