// The adviser from the lobby's button on, by the game's own rules.
#include "data/global/ships/adviser.h"

#include "data/global/ships/AWarship.h"
#include "data/global/ships/fight_capacity.h"
#include "data/global/ships/warships.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "ships/adviser/AdviserUILogic.h"
#include "tables/StdAdviserStrongContent.h"
#include "tables/StdAdviserStrongSource.h"
#include "tables/StdAdviserStrongTap.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
using namespace PROTO_WARSHIP;

namespace {
// Opens the adviser over a lobby server run by the test, whose room keeps messages and tells them
// to the client. Two ships are set against each other: one at rank 10 with parts to match, which
// is the selected one, and one at rank 1. The tests follow the recommended tab, the entries of a
// tab, the jumps to sources and the choice of another ship, reading the screen after the frames it
// needs to lay itself out.
constexpr int kShip = 13013, kOther = 12013, kDestroyers = 2, kHull = 1010, kCrew = 1040;

struct AdviserHere : Lobby, testing::Test {
  AdviserHere() {
    OpenMetaData();
    // Role and ships are told before a ship is selected, since GetWarship can only find her once
    // the list has arrived.
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Level = 30, .MilitaryRank = 40};
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    room.Kept(SM_WARSHIP_LIST).Warships = {Ship(kShip, 10), Ship(kOther, 1)};
    room.Tell(SM_WARSHIP_LIST);
    Datas<Warships>().SetSelectPlayerShip(Datas<Warships>().GetWarship(kShip));
  }
  // Gives the four parts the rank of the ship herself, so a ship of rank 10 also has each of them
  // at 10.
  static TWarshipData Ship(std::uint32_t id, std::uint32_t rank) {
    TWarshipData ship{.StdWarshipID = id, .Rank = rank, .Equiped = 1};
    for (int part = 0; part < 4; ++part) ship.Parts.push_back(TWarshipPartData{.Index = part, .Rank = int(rank)});
    return ship;
  }
  // This name hides the global Open inside the fixture, which is why the calls to that one carry
  // the leading colons.
  void Open(int from) {
    ::Open<AdviserUILogic>(from);
    Frame();
    Frame();
  }
  void Tap(const char* button) {
    Touch(Screen(), button);
    Frame();
    Frame();
  }
  void TapTab(int place) {
    Touch(&CellOf(Screen(), "StrongGroup/GridItem", place));
    Frame();
    Frame();
  }
  // Counts only marks below TableGroup, because the cells of the jump list have a SprRecommend
  // too.
  int Marks() {
    int marks = 0;
    for (const auto& node : Screen().GetGameObject()->GetBelow<Sprite>())
      marks += node->Object().name == "SprRecommend" &&
               node->Object().IsBelow(*GetUIGameObject(*Screen().GetGameObject(), "TableGroup"));
    return marks;
  }
  AdviserUILogic& Screen() { return GetUI<AdviserUILogic>(); }

  standin::LobbyHere server;
  standin::Room& room = server.room;
};
}

TEST_F(AdviserHere, MarksTheFirstTabThatLagsBehind) {
  const auto recommended = [](int ship) { return RecommendedTab(*Datas<Warships>().GetWarship(ship)); };
  EXPECT_EQ(recommended(kOther)->ID, kHull);
  EXPECT_EQ(recommended(kShip)->ID, kCrew) << "her hull is at its highest rank, and she has no weapons or skills yet";
  Open(1);
  EXPECT_EQ(Marks(), 1);
  // 10101 is kHull times ten plus one. The page opens on the first entry of the hull, although the
  // mark belongs to the crew's tab.
  EXPECT_EQ(TextsOf(Screen(), "LblTitle1"), ToText(GetMetaData<StdAdviserStrongContent>(10101)->ButtonDescribe));
}

TEST_F(AdviserHere, AnAnswerLeavesTheChosenTab) {
  Open(1);
  TapTab(3);
  const std::string entry = TextsOf(Screen(), "LblTitle1");
  EXPECT_EQ(entry, ToText(GetMetaData<StdAdviserStrongContent>(kCrew * 10 + 1)->ButtonDescribe));
  // Asking for her power brings an answer that refreshes the page; the tab touched before must
  // survive it.
  OnSendToServerShipCapacity(kShip, 0);
  Frame();
  EXPECT_EQ(TextsOf(Screen(), "LblTitle1"), entry);
  // Closed and opened again without a starting place, the page returns to the last tab rather than
  // the recommended one.
  Screen().Close();
  Frame();
  ::Open<AdviserUILogic>();
  Frame();
  Frame();
  EXPECT_EQ(TextsOf(Screen(), "LblTitle1"), entry) << "he comes back to it";
}

TEST_F(AdviserHere, SourcesAreShownByColour) {
  Open(1);
  Touch(GetUIGameObject(CellOf(Screen(), "Grid", 0), "BtnGetRes"));
  Frame();
  Frame();
  EXPECT_TRUE(IsShown(Screen(), "PnlGoTo"));
  EXPECT_TRUE(IsShown(Screen(), "GridGerResBtns"));
  EXPECT_FALSE(TextsOf(Screen(), "LblName").empty());
  Tap("BtnGotoClose");
  EXPECT_FALSE(IsShown(Screen(), "PnlGoTo"));
}

TEST_F(AdviserHere, MaterialsOfOneColourHaveTheirSourcesToo) {
  constexpr int kGroup = 99;
  // This source has no colour, so its jumps are shown at once and the row of colour buttons stays
  // hidden.
  SetMetaData(StdAdviserStrongSource{.ID = kGroup, .Group = kGroup, .underframe1 = 1, .Icon1 = "gold"});
  Open(1);
  Screen().OpenGoTo(SourcesOf::Materials, kGroup);
  Frame();
  EXPECT_TRUE(GetUIGameObject(CellOf(Screen(), "GridJump", 0), "SprRecommend")->IsActive());
  EXPECT_FALSE(IsShown(Screen(), "GridGerResBtns"));
}

TEST_F(AdviserHere, TheListForAllMayStandBehindOneWithAColour) {
  constexpr int kGroup = 99;
  // The first row found for the group has a colour and no jumps. The search must go on to the
  // second, which has none and holds the jump.
  SetMetaData(StdAdviserStrongSource{.ID = kGroup, .Group = kGroup, .Color = 2});
  SetMetaData(StdAdviserStrongSource{.ID = kGroup + 1, .Group = kGroup, .underframe1 = 1, .Icon1 = "gold"});
  Open(1);
  Screen().OpenGoTo(SourcesOf::Things, kGroup);
  Frame();
  // Asks about the parents as well: a mark switched on inside a hidden grid would not be seen.
  EXPECT_TRUE(GetUIGameObject(CellOf(Screen(), "GridJump", 0), "SprRecommend")->IsActiveInHierarchy());
}

TEST_F(AdviserHere, AnotherShipIsChosenByATouch) {
  Open(1);
  Tap("BtnChangeShip");
  const auto mark = [&] { return GetUIGameObject(CellOf(*Screen().GetSubTopUI(), "ShipGrid", 0), "HighlightSprite"); };
  EXPECT_TRUE(mark()->IsActive());
  // The filter takes the selected ship out of the first cell, so whatever stands there must not
  // inherit her highlight. Filter 0 brings both ships back.
  Touch(&CellOf(*Screen().GetSubTopUI(), "ShipFilterGrid", kDestroyers));
  Frame();
  EXPECT_FALSE(mark()->IsActive()) << "nobody asks about her yet";
  Touch(&CellOf(*Screen().GetSubTopUI(), "ShipFilterGrid", 0));
  Frame();
  // The card is pressed and released at its own point on the screen, so the touch has to find it
  // as a finger would. The assertion guards the dereference below.
  const auto card = ClickPoint(CellOf(*Screen().GetSubTopUI(), "ShipGrid", 1));
  ASSERT_TRUE(card);
  PointerDown(0, *card);
  PointerUp(0, *card);
  Frame();
  Frame();
  EXPECT_EQ(Screen().Warship()->StdWarshipID(), std::uint32_t(kOther));
  EXPECT_FALSE(Screen().GetSubTopUI());
  EXPECT_NE(Datas<FightCapacity>().GetShipTotalFightCapacity(kOther), 0u) << "her power was asked for";
}
