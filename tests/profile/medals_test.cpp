// The wall of medals: an honour is tried, lit and worn; medals found and risen are told once.
#include "data/global/player/medals.h"
#include "core/doors/profile.h"
#include "data/global/items/storage.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_MEDAL_WALL.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SUPPLIES.h"
#include "profile/medals/MedalPopupUIPlanel.h"
#include "profile/medals/MedalUpRankTipsUILogic.h"
#include "profile/medals/MedalWallUILogic.h"
#include "tables/StdMedalHonor.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/lost_line.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_MEDAL_WALL;

namespace {
// The tables are opened first, then the room sends the captain's role and his item pack, so the
// client knows him and his steel before a wall is opened. Members are built before the
// constructor's body runs, so server and room are ready there; room must stay below server, since
// it is bound to server.room.
struct MedalWall : Lobby, testing::Test {
  MedalWall() {
    OpenMetaData();
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    room.Tell(PROTO_ITEM::SM_ITEM_PACK);
  }
  // Counts the steel that the client knows of, so a payment shows here once the server's news of
  // it has come in.
  static std::uint32_t Steel() { return Datas<Storage>().GetStuffCountByStdID(1190001); }
  standin::LobbyHere server{standin::ReadScenario(SCENARIOS "/player.txt")};
  standin::Room& room = server.room;
};
}

// Looks through the honours below the tagged cell and takes the first one that is active together
// with all its parents; hidden ones are passed over. It is null if none is shown.
static Weak<SceneObject> FirstHonour(const UIBase& wall, int tag) {
  for (const auto& cell : GetUIGameObject(CellOf(wall, "HonorGrid", tag), "Children")->Children())
    if (cell->IsActiveInHierarchy()) return &*cell;
  return nullptr;
}

TEST_F(MedalWall, AnHonourIsTriedUntilItIsLitAndThenWorn) {
  auto& wall = Open<MedalWallUILogic>();
  Frame();
  Frame();
  Touch(GetUIGameObject(CellOf(wall, "HonorGrid", 1), "Head"));
  Frame();   // at first it shows those that are lit
  Touch(FirstHonour(wall, 1));
  Frame();
  EXPECT_EQ(TextOf(wall, "lblRateOfSuccess"), Localise("ID_MedalHonorWallSuccessWeight", 30));
  // The same seed before each try gives the same draw. The chance shown climbs from 30 to 60 over
  // three failed tries; 58.45 is still too much for them, but lies below 60, so the fourth
  // succeeds.
  const auto draw = [] { standin::gChance.seed(1); };   // 58.45 of 100: too much for the first three tries
  for (int i = 0; i < 3; ++i) {
    draw();
    Touch(wall, "btnBright");
    Frame();
  }
  EXPECT_EQ(Steel(), 4u);
  EXPECT_EQ(TextOf(wall, "lblRateOfSuccess"), Localise("ID_MedalHonorWallSuccessWeight", 60));
  // A try costs 20 pieces: 64 fall to 44, 24 and then 4. The fourth lacks 20 - 4 = 16, and 320
  // diamonds for 16 pieces make 20 for each.
  EXPECT_EQ(TextOf(wall, "BrightItem/lblCostNum"), "320") << "for 16 pieces of steel";
  draw();
  // Sent directly and not by the button, which would first ask him about the diamonds.
  OnSendToServerHONOR_LIGHT(111);
  Frame();
  EXPECT_EQ(Steel(), 0u);
  EXPECT_FALSE(IsShown(wall, "btnBright"));
  Pass(1);   // the next one has come in its place
  Touch(wall, "btnPutOn");
  Frame();
  EXPECT_TRUE(IsShown(wall, "btnDisboard"));
  EXPECT_NE(TextOf(wall, "equiplblAttribute").find("+2"), std::string::npos);
}

TEST_F(MedalWall, WhoseTryWasPaidAsTheLineBrokeMayTryAgain) {
  LoseTheLineAfter(server, [] {});   // he has just come
  auto& wall = Open<MedalWallUILogic>();
  Frame();
  Frame();
  Touch(GetUIGameObject(CellOf(wall, "HonorGrid", 1), "Head"));
  Frame();
  // The seed lets each try fail, so the honour stays unlit and can be tried again. What is left
  // proves that the server took 20 pieces although the line broke right after the touch; the
  // second round proves that the wall is not left waiting for the lost answer.
  for (const std::uint32_t steel : {44u, 24u}) {   // each try is paid
    Touch(FirstHonour(wall, 1));
    Frame();
    standin::gChance.seed(1);
    LoseTheLineAfter(server, [&] { Touch(wall, "btnBright"); });
    EXPECT_EQ(Steel(), steel);
    Pass(1);
  }
}

// He is asked first, also where the server says last what it took.
TEST_F(MedalWall, DiamondsInPlaceOfSteelAreNeverTakenUnasked) {
  auto& wall = Open<MedalWallUILogic>();
  Frame();
  Frame();
  Touch(GetUIGameObject(CellOf(wall, "HonorGrid", 1), "Head"));
  Frame();
  Touch(FirstHonour(wall, 1));
  Frame();
  const std::uint32_t steel = Steel();
  // One piece is left, so the question he gets names a price for all but that one.
  standin::Take(room, standin::ItemOfKind(room, 1190001), steel - 1);
  Frame();
  EXPECT_TRUE(IsShown(wall, "BrightItem/lblCostNum"));
  Touch(wall, "btnBright");
  Pass(0.5f);
  // The last piece goes while the question is open, which raises the price by one piece. His yes
  // was to the lower price and must not be sent as a try.
  standin::Take(room, standin::ItemOfKind(room, 1190001), 1);
  int tries = 0;
  // The counter takes the place of the real sender, so nothing reaches the server from here on. It
  // refers to a local variable, so the old sender has to be put back before the test ends; EXPECT
  // does not leave the function, so that line is reached after a failure too.
  const auto serve =
      std::exchange(gLink.send, [&](Command command, const std::string&) { tries += command == CSM_HONOR_LIGHT; });
  Answer();
  EXPECT_EQ(tries, 0) << "it costs more than he was asked about";
  gLink.send = serve;
}

TEST_F(MedalWall, WhoWantsToWearAnHonourThatEndsDoesNotPayForAnotherTry) {
  constexpr std::uint32_t kFirst = 111;
  auto& wall = Open<MedalWallUILogic>();
  Frame();
  Frame();
  Touch(GetUIGameObject(CellOf(wall, "HonorGrid", 1), "Head"));
  Frame();
  Touch(FirstHonour(wall, 1));
  Pass(1);
  // The honour is lit and then ends, with no frame between the two messages, so the wall may still
  // offer what fitted the lit one.
  for (const bool isLit : {true, false})
    Receive(SCM_HONOR_UPDATE, {.Honor = THonor{.HonorStdID = kFirst, .IsBright = isLit}});
  int tries = 0;
  const auto serve =
      std::exchange(gLink.send, [&](Command command, const std::string&) { tries += command == CSM_HONOR_LIGHT; });
  // The counts are running totals: the first touch sends no try, and the one a second later sends
  // exactly one.
  for (const int expected : {0, 1}) {
    TouchAtOnce(wall, "btnBright");
    EXPECT_EQ(tries, expected);
    Pass(1);
  }
  gLink.send = serve;
}

TEST_F(MedalWall, WhoseTryHadToWaitForAnotherPaymentMayTryAgain) {
  auto& wall = Open<MedalWallUILogic>();
  Frame();
  Frame();
  Touch(GetUIGameObject(CellOf(wall, "HonorGrid", 1), "Head"));
  Frame();
  Touch(FirstHonour(wall, 1));
  Pass(1);
  int tries = 0;
  const auto serve =
      std::exchange(gLink.send, [&](Command command, const std::string&) { tries += command == CSM_HONOR_LIGHT; });
  // The sender has been replaced before this, or the server would answer and the payment would be
  // over at once. While it is open the first touch sends no try; six seconds later the wall must
  // be free again.
  Send(PROTO_SUPPLIES::CM_RAISE);   // the server is silent
  for (const int expected : {0, 1}) {
    TouchAtOnce(wall, "btnBright");
    EXPECT_EQ(tries, expected);
    Pass(6);
  }
  gLink.send = serve;
}

TEST_F(MedalWall, EachCurrencyThatAnHonourCostsIsShown) {
  enum { kMoney = 2 };   // LightExpendType
  StdMedalHonor honour = *GetMetaData<StdMedalHonor>(111);
  // Both costs are of one type and differ by their ids alone, so a wall that told them apart by
  // type would lose one. The changed copy of the row is put back before the wall opens.
  honour.LightExpendType1 = honour.LightExpendType2 = kMoney;
  honour.LightExpendID1 = 1;
  honour.LightExpendNum1 = 5;
  honour.LightExpendID2 = 2;
  honour.LightExpendNum2 = 7;
  SetMetaData(honour);
  auto& wall = Open<MedalWallUILogic>();
  Frame();
  Frame();
  Touch(GetUIGameObject(CellOf(wall, "HonorGrid", 1), "Head"));
  Frame();
  Touch(FirstHonour(wall, 1));
  Frame();
  const std::string costs = TextsOf(wall, "LblNum");
  // The amount he needs stands after the slash; what he has stands before it and does not matter
  // here.
  EXPECT_NE(costs.find("/5"), std::string::npos) << costs;
  EXPECT_NE(costs.find("/7"), std::string::npos) << costs;
}

TEST_F(MedalWall, ManyThatWereFoundBeginWithTheFirst) {
  TSCM_MEDAL_UPDATE found;
  for (std::uint32_t id = 1; id <= 7; ++id) found.MedalDropList.push_back(TMedalDrop{id, 1});
  Receive(SCM_MEDAL_UPDATE, found);
  ShowFoundMedals();
  Pass(1.5f);
  const auto& window = GetUI<MedalPopupUIPlanel>();
  const SceneObject& first = CellOf(window, "giftGrid", 0);
  // The first cell has to stand 330 to 370 to the left of the window's own place; a row centred on
  // its middle medal or scrolled on would miss that.
  EXPECT_NEAR(first.WorldPosition().x, window.GetGameObject()->WorldPosition().x - 350, 20) << "at the left edge";
}

TEST_F(MedalWall, WhatWasFoundAndWhatHasRisenIsToldOnce) {
  Receive(SCM_MEDAL_UPDATE, {.MedalDropList = {TMedalDrop{1, 5}, TMedalDrop{2, 1}}});
  ShowFoundMedals();
  Frame();
  Frame();
  auto& found = GetUI<MedalPopupUIPlanel>();
  Pass(1);
  EXPECT_EQ(TextsOf(found, "Count"), Localise("ID_Owner_Counter", 5) + ", " + Localise("ID_Owner_Counter", 1));
  found.Close();
  Frame();
  Frame();
  // Nothing new has come since the window was closed, so asking again must not open it.
  ShowFoundMedals();
  Frame();
  Frame();
  EXPECT_FALSE(found.IsVisible());

  Receive(SCM_MEDAL_RANK_UP, {.Medals = {TMedalRankUp{101, 2}, TMedalRankUp{102, 3}}});
  auto& risen = Open<MedalUpRankTipsUILogic>();
  Frame();
  Frame();
  // Kept as a copy, because the touch changes the label: the first touch goes on to the other
  // medal, the second finds none left and closes the window.
  const std::string last = TextOf(risen, "ItemName");
  Touch(risen, "sprMask");
  EXPECT_NE(TextOf(risen, "ItemName"), last);
  Touch(risen, "sprMask");
  Frame();
  Frame();
  EXPECT_FALSE(risen.IsVisible());
}
