// The ship that all captains build together.
#include "events/common_ship/CastingShipMainUILogic.h"

#include "data/global/activities/casting_event.h"
#include "data/global/items/storage.h"
#include "messages/PROTO_CASTING_WARSHIPS.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdCastingWarshipsContribute.h"
#include "tables/StdCastingWarshipsStage.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "ui/notices/ClickPlayerCheckInfoUILogic.h"
using namespace PROTO_CASTING_WARSHIPS;

namespace {
// The tables are open and a captain of level 5 has been sent before a test body begins. The room
// is a reference into the server, so the server has to stay declared before it.
struct CommonShip : Lobby, testing::Test {
  CommonShip() {
    OpenMetaData();
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .Name = "Mara", .Level = 5};
    room.Send(PROTO_ROLE::SM_ROLE_INFO, room.Kept(PROTO_ROLE::SM_ROLE_INFO));
  }
  standin::LobbyHere server;
  standin::Room& room = server.room;
};
}

TEST_F(CommonShip, StandsBetweenTwoStages) {
  auto& event = Datas<CastingEvent>();
  const auto first = GetMetaData<StdCastingWarshipsStage>(1), second = GetMetaData<StdCastingWarshipsStage>(2);
  // Progress is counted in hundredths of a percent, so a quarter of a stage is ExpPercent * 100 /
  // 4, which is ExpPercent * 25.
  event.stageContribute = std::uint64_t(first->contributeValue / 4);
  EXPECT_EQ(CommonShipProgress(), first->ExpPercent * 25);
  event.stage = 1;
  event.stageContribute = 0;
  EXPECT_EQ(CommonShipProgress(), first->ExpPercent * 100);
  // ExpPercent is where a stage ends, not its own share. With ends at 20 and 50, half of the
  // second stage lies midway between 2000 and 5000, at 3500.
  event.stageContribute = std::uint64_t(second->contributeValue / 2);
  EXPECT_EQ(CommonShipProgress(), (first->ExpPercent + second->ExpPercent) * 50);
  // A stage that the table lacks counts as a finished ship.
  event.stage = 99;
  EXPECT_EQ(CommonShipProgress(), 10'000);
}

TEST_F(CommonShip, MarksOfRewardsBeginAnewAfter64) {
  auto& event = Datas<CastingEvent>();
  event.takenRewards = ~0ull;
  event.ownContribute = 10;
  SetMetaData(StdCastingWarshipsContribute{.id = 1001, .contribute = 10});
  EXPECT_FALSE(event.CanTakeOwnReward());
  // Marks lie at the id modulo 64: 1001 % 64 is 41, so clearing bit 41 alone opens this reward
  // again. The 1ull matters, because a shift by 41 doesn't fit an int. Having exactly the 10 that
  // are needed is enough.
  event.takenRewards &= ~(1ull << 1001 % 64);
  EXPECT_TRUE(event.CanTakeOwnReward());
  ForgetSetMetaData();
}

TEST_F(CommonShip, AGiftCountsForTheCaptainAndForTheShip) {
  constexpr std::uint32_t kEnsign = 1700305;   // worth 30
  room.Kept(PROTO_ITEM::SM_ITEM_PACK).Items = {PROTO_ITEM::TCltItemInfo{.ItemID = 1, .StdItemId = kEnsign, .Count = 1}};
  room.Send(PROTO_ITEM::SM_ITEM_PACK, room.Kept(PROTO_ITEM::SM_ITEM_PACK));
  auto& screen = Open<CastingShipMainUILogic>();
  Pass(1);
  SendToServerAskContributeItem(int(kEnsign), 1);
  EXPECT_EQ(Datas<CastingEvent>().ownContribute, 30u);
  EXPECT_EQ(Datas<CastingEvent>().stageContribute, 30u);
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(kEnsign), 0u);
  Frame();
  EXPECT_EQ(TextOf(screen, "OwnValue"), "30");
  Touch(GetUIGameObject(CellOf(screen, "OwnRewards", 0), "ClaimButton"));
  // 2 is 1 << 1, so the mark is bit 1 and bit 0 stays empty.
  EXPECT_EQ(Datas<CastingEvent>().takenRewards, 2u) << "the mark of the first one";
  // The pack held a single ensign, so another gift must leave the sum at 30 and not make it 60.
  SendToServerAskContributeItem(int(kEnsign), 1);
  EXPECT_EQ(Datas<CastingEvent>().ownContribute, 30u) << "there is no second one";
}

TEST_F(CommonShip, ATouchInItsRankingAsksAboutThatCaptain) {
  auto& screen = Open<CastingShipMainUILogic>();
  Pass(1);
  Touch(screen, "RankButton");
  Pass(1);
  const auto& ranking = *GameManager::UIManager().GetTopUI();
  Touch(Weak<SceneObject>(&CellOf(ranking, "PlaceGrid", 1)));
  EXPECT_TRUE(IsShown(GetUI<ClickPlayerCheckInfoUILogic>(), "ApplyForFriend"));
}
