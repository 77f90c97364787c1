// What happens by itself after a login: requests in batches, and pop-ups one after another.
#include "tests/game/ui/lobby.h"

#include "data/global/activities/activity_entries.h"
#include "data/global/guild/guild.h"
#include "data/global/player/lobby_state.h"
#include "data/global/player/player.h"
#include "data/global/player/pop_up_queue.h"
#include "data/global/player/whole_datas.h"
#include "lobby/DepotMainUILogic.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_PRESENT.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdFunctionUnlock.h"
#include "ui/doors.h"
#include "ui/notices/GameNoticeUILogic.h"
using namespace PROTO_ACTIVITY;

namespace {
// Follows what the lobby starts by itself once its screens open. Arrive opens them and runs two
// frames, and AreNoticesOpen runs two more before it looks, so both move time on. A notice opens
// when the tutorial is finished, its id has not popped up before and the feature is unlocked;
// after that the pop-up queue goes on to its end. Tests therefore set up their data before Arrive.
struct Arrival : Lobby, testing::Test {
  Arrival() { Receive(PROTO_ROLE::SM_ROLE_INFO, {.RoleInfo = PROTO_ROLE::TcltRoleInfo{.Name = "Mara", .Level = 3}}); }
  ~Arrival() override { ForgetSetMetaData(); }
  void Arrive() {
    OpenLobbyScreens();
    Frame(), Frame();
  }
  bool AreNoticesOpen() {
    Frame(), Frame();
    return GetUI<GameNoticeUILogic>().IsVisible();
  }
};
const Ref<TNotice> Notice(std::uint32_t id) { return TNotice{.id = id, .Content = "News", .popup = true}; }
}

TEST_F(Arrival, TheRestOfTheStateIsAskedForInFourBatches) {
  Arrive();
  // The first batch goes out on arrival and the second, with the companions, within the next
  // second.
  EXPECT_EQ(CountSent(PROTO_TASKMANAGE::CM_LIST_SOURCE), 3);
  EXPECT_EQ(CountSent(PROTO_COMPANION::CM_COMPANION_LIST), 0);
  Pass(1);
  EXPECT_EQ(CountSent(PROTO_COMPANION::CM_COMPANION_LIST), 1);
  Pass(1);
  EXPECT_EQ(CountSent(PROTO_FLEET_BOSS::CM_BOSS_INFO), 0) << "the player is in no guild";
  Pass(2);
  EXPECT_EQ(CountSent(PROTO_SOCIAL_PRESENT::CSM_PRESENT_LIST_GIVE_RECV_LOG), 1);
  EXPECT_TRUE(Datas<LobbyState>().FirstToDepotFinish);
  // Counting begins anew, so the 0 below means that a return to the lobby does not ask again.
  ForgetSent();
  GetUI<DepotMainUILogic>().ShowUI(nullptr);   // back from a battle
  Pass(5);
  EXPECT_EQ(CountSent(PROTO_COMPANION::CM_COMPANION_LIST), 0);
}

TEST_F(Arrival, NoticesPopUpOnceAndTheNextPopUpFollows) {
  Datas<WholeDatas>().GuideFinish = true;
  Datas<Activities>().GameNotice = {Notice(7)};
  Arrive();
  EXPECT_TRUE(AreNoticesOpen());
  GetUI<GameNoticeUILogic>().Close();
  Pass(1);
  EXPECT_TRUE(Datas<PopUpQueue>().MainUIElasticFramAllEnd) << "there is no gift to show";
  Receive(SM_NOTICE, {.Notices = {Notice(7)}});
  EXPECT_FALSE(AreNoticesOpen());
  // Notice 7 was already shown and does not open the page alone; the unseen 8 does.
  Receive(SM_NOTICE, {.Notices = {Notice(7), Notice(8)}});
  EXPECT_TRUE(AreNoticesOpen());
}

TEST_F(Arrival, TheTutorialIsNotDisturbed) {
  Datas<Activities>().GameNotice = {Notice(7)};
  Arrive();
  EXPECT_FALSE(AreNoticesOpen());
  // GuideFinish is not set here, so the notice does not open, but its id is kept in the list.
  EXPECT_EQ(Datas<Activities>().mPopupList, List<std::uint32_t>{7});
}

TEST_F(Arrival, HiddenNoticesHoldNothingBack) {
  SetMetaData(StdFunctionUnlock{.ID = 22030, .isOpen = 0});
  Datas<WholeDatas>().GuideFinish = true;
  Datas<Activities>().GameNotice = {Notice(7)};
  Arrive();
  EXPECT_FALSE(AreNoticesOpen());
  // A notice that can't be shown must still let the queue reach its end, or the pop-ups behind it
  // would wait forever.
  EXPECT_TRUE(Datas<PopUpQueue>().MainUIElasticFramAllEnd);
}
