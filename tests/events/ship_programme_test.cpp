// The programme of a ship.
#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "events/ship_programme/WarShipMainUILogic.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WARSHIPTASK.h"
#include "messages/WARSHIP.h"
#include "tables/StdTaskManage.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/common/tips/TipsBoxUILogic.h"
using namespace PROTO_WARSHIPTASK;

namespace {
constexpr std::uint32_t kShip = 11005;

struct Programme : Lobby, testing::Test {
  Programme() {
    OpenMetaData();
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .Level = 60};
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    Datas<Player>().HaveArriveDepotSence = true;
    // The programme belongs to a ship, so he must own it before Show opens the screen. The list is
    // changed on the server's side first and reaches the client with the Tell below.
    room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST)
        .Warships.push_back(PROTO_WARSHIP::TWarshipData{.StdWarshipID = kShip, .Rank = 1, .Equiped = 1});
    room.Tell(PROTO_WARSHIP::SM_WARSHIP_LIST);
    standin::Happen(standin::EachLogin, room);
    standin::Earn(room, WARSHIP::ECurrencyType_Diamond, 1000);
  }
  WarShipMainUILogic& Show() {
    OpenShipProgramme(kShip);
    Pass(0.5f);
    return GetUI<WarShipMainUILogic>();
  }
  standin::LobbyHere server;
  standin::Room& room = server.room;
};
}   // namespace

TEST_F(Programme, TheNextTaskTakesTheFinishedOnesPlace) {
  auto& screen = Show();
  EXPECT_EQ(ShownTasks(kShip).size(), 2u);
  // Kept before the task is finished, as its successor then stands at the same index and is known
  // only by naming this id as the one it needs.
  const int first = ShownTasks(kShip)[0]->TaskData->protoID;
  standin::Did(room, standin::Goal::BATTLES, 3);
  Touch(GetUIGameObject(CellOf(screen, "TaskPanel/Chains/Tasks", 0), "GoToButton"));
  EXPECT_EQ(ShownTasks(kShip)[0]->TaskData->needTesk, first);
  EXPECT_EQ(TextOf(screen, "ContributionNumberBottom"), "20/50");
}

TEST_F(Programme, MaintenanceCostsDiamondsAndIsLimited) {
  auto& screen = Show();
  // Seven requests that all counted alike could not add up to 50, so the result shows that the
  // surplus ones are turned down.
  for (int i = 0; i < 7; ++i) SendToServerWarShipMaintenance(kShip);
  EXPECT_EQ(TextOf(screen, "ContributionNumberBottom"), "50/50");
  // The box is asked for twice on purpose. The goal moves on from 50 to 100 while the contribution
  // stays at 50, and the second request changes nothing more.
  SendToServerReceiveBox(kShip, 1);
  SendToServerReceiveBox(kShip, 1);
  EXPECT_EQ(TextOf(screen, "ContributionNumberBottom"), "50/100");
}

TEST_F(Programme, ATouchListsWhatIsInABoxAhead) {
  auto& screen = Show();
  Touch(screen, "EyeButton");
  Pass(0.5f);
  Touch(&CellOf(screen, "Boxes/Strip/Grid", 0));
  Pass(0.5f);
  EXPECT_TRUE(GetUI<TipsBoxUILogic>().IsVisible());
}

TEST_F(Programme, ItsRankingsOpenOnTheOneThatWasLeftLast) {
  auto& screen = Show();
  Touch(&CellOf(screen, "MainTabs", 1));
  Touch(&CellOf(screen, "TaskRankPanel/Tabs", 1));
  // Goes away to the first main tab and back, without touching the ranking tabs again. The label
  // must still be that of the second ranking, chosen before.
  for (const int tab : {0, 1}) Touch(&CellOf(screen, "MainTabs", tab));
  EXPECT_EQ(TextOf(screen, "ServerNameLabelT"), Localise("ID_Rank_ServerName"));
}
