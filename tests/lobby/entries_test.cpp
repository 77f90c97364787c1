// Which of the lobby's buttons the player sees, which have news, and where the large ones lead.
#include "ui/common/lobby_entries.h"

#include "core/doors/account.h"
#include "core/doors/lobby.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/matches/rooms.h"
#include "data/global/matches/team.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/tasks.h"
#include "data/global/social/friends.h"
#include "data/global/social/mail.h"
#include "data/global/social/social_team.h"
#include "data/tables/feature_ids.h"
#include "lobby/DepotMainUILogic.h"
#include "lobby/play.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_LEVELUP_PACK.h"
#include "messages/PROTO_MYCAREER_PACK.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_TASK.h"
#include "tables/StdFunctionUnlock.h"
#include "tables/StdRoleRank.h"
#include "tests/fixtures/lobby.h"
#include "ui/gamepad/light.h"

namespace {
// The player has rank 10, one short of the rank 11 that has a name here. Features that unlock at
// 11 are therefore still locked, and their note can say from which rank on.
struct Entries : Lobby, testing::Test {
  Entries() {
    SetLocalText("ID_LockFunc_Level_Militray", "From {0} on");
    SetLocalText("ID_Captain", "Captain");
    SetMetaData(StdRoleRank{.rank = 11, .rankname = {"ID_Captain"}});
    Receive(PROTO_ROLE::SM_ROLE_INFO,
            {.RoleInfo = PROTO_ROLE::TcltRoleInfo{.Name = "Mara", .Level = 3, .MilitaryRank = 10}});
  }
  // The lobby is open when this returns, so a test that changes the state afterwards has to let
  // time pass before it looks.
  DepotMainUILogic& Shown() {
    OpenLobbyScreens();
    Frame();
    Frame();
    return GetUI<DepotMainUILogic>();
  }
};
}

TEST_F(Entries, RedPointsFollowTheState) {
  const auto waits = PROTO_TASK::TTaskInfo{.taskid = 1, .status = PROTO_TASK::ETaskStatus_waitReward};
  const auto application = PROTO_FRIEND::TFriendData{.relation_type = PROTO_FRIEND::E_RELATION_TYPE_WAIT_OPT};
  // A button and the change that gives it news. The button's name is also the path to its dot, as
  // in "FriendsButton/RedPoint".
  struct Case {
    const char* button;
    std::function<void()> change;
  };
  const Case cases[] = {
      {"ShowTaskButton", [&] { Datas<Tasks>().MTaskInfos[ETaskType_Achievement] = {waits}; }},
      {"ShowEmailButton", [] { Datas<Mail>().EmailList = PROTO_EMAIL::TSM_LIST{.Emails = {PROTO_EMAIL::TEmail{}}}; }},
      {"FriendsButton", [&] { Datas<Friends>().FriendDatas.FriendDatas = {application}; }},
  };
  auto& lobby = Shown();
  // The cases share one lobby and their changes stay, so the first look also shows that the news
  // of one button doesn't light the next.
  for (const Case& one : cases) {
    const std::string dot = Format("{0}/RedPoint", one.button);
    EXPECT_FALSE(IsShown(lobby, dot)) << one.button;
    one.change();
    // A little over a second, in which the open lobby has to notice the change by itself.
    Pass(1.1f);
    EXPECT_TRUE(IsShown(lobby, dot)) << one.button;
  }
}

TEST_F(Entries, AnActivityHasItsButtonWhileItIsShown) {
  using namespace PROTO_ACTIVITY;
  constexpr std::uint32_t now = 1700000000;
  SetServerTime(now);
  auto& lobby = Shown();
  EXPECT_FALSE(IsShown(lobby, "The7DayButton"));
  // It has been shown for ten seconds and will be for another hour, so the time lies well inside
  // its window.
  Datas<Activities>().AddActivityEntry(
      0, TActivity{.id = 5, .type = ID_Carnival, .ShowStartTime = now - 10, .ShowStopTime = now + 3600});
  Pass(1.1f);
  EXPECT_FALSE(IsShown(lobby, "The7DayButton")) << "behind the button for more";
  // The button unfolds the ones kept behind it, and the activity's is among them at once.
  Touch(lobby, "SwitchButton");
  EXPECT_TRUE(IsShown(lobby, "The7DayButton"));
}

TEST_F(Entries, ALockedButtonExplainsItselfUntilItIsTouchedAgain) {
  // Level 11 against the player's rank 10 keeps the feature locked, while its button is still
  // there to be touched.
  SetMetaData(
      StdFunctionUnlock{.ID = FunctionPreviewHelper::ChengYuan, .isOpen = 1, .unlockLevel = 11, .isDefaultShow = 1});
  auto& lobby = Shown();
  Touch(lobby, "MemberButton");
  EXPECT_TRUE(IsShown(lobby, "UnlockNote"));
  // The number 11 is turned into the name of that rank, "Captain", and put into the pattern from
  // the fixture.
  EXPECT_EQ(TextOf(lobby, "UnlockNote/Note"), "From Captain on");
  Pass(1);
  Touch(lobby, "MemberButton");
  EXPECT_FALSE(IsShown(lobby, "UnlockNote"));
  Pass(1);
  // The third touch brings the note back, so that the light has something to close when it moves
  // to another button.
  Touch(lobby, "MemberButton");
  gLight.Lead(*GetUIGameObject(*lobby.GetGameObject(), "ShopButton"));
  Frame();
  EXPECT_FALSE(IsShown(lobby, "UnlockNote")) << "the light has gone on";
}

TEST_F(Entries, TheBadgeTellsHowFullTheTeamIs) {
  SetLocalText("ID_InTheTeamDesc", "{0}/{1}");
  // Without a team there is no badge, not "0/0".
  EXPECT_EQ(InTeamText(), "");
  Datas<Team>().TeamInfo =
      PROTO_CLIENT_TEAM::TSM_TEAM_INFO{.Max_Team_Count = 3, .MemberInfo = {PROTO_CLIENT_TEAM::TMemberInfo{}}};
  EXPECT_EQ(InTeamText(), "1/3");
}

// The stage is the phase of the furthest feature that is unlocked. At rank 10 that is phase 1, at
// rank 11 phase 2, and phase 3 waits for rank 30.
TEST_F(Entries, PhasesOfTheMainFeaturesMakeTheStage) {
  using namespace FunctionPreviewHelper;
  SetMetaData(StdFunctionUnlock{.ID = FuncitonType::YanFa, .unlockLevel = 1, .phase = 1});
  SetMetaData(StdFunctionUnlock{.ID = FuncitonType::ChengYuan, .unlockLevel = 11, .phase = 2});
  SetMetaData(StdFunctionUnlock{.ID = FuncitonType::JiNeng, .unlockLevel = 30, .phase = 3});
  GetOpenFunctionList();
  EXPECT_EQ(CurrentStage, 1);
  Receive(PROTO_ROLE::SM_UPDATE_MILITARY_RANK, {.new_rank = 11});
  // The stage is worked out in this call, so it is made again after the promotion.
  GetOpenFunctionList();
  EXPECT_EQ(CurrentStage, 2);
}

TEST_F(Entries, OneStoresPlayersHaveRewardsOfTheirOwn) {
  SetMetaData(StdFunctionUnlock{.ID = FunctionPreviewHelper::OPPOVIP, .isOpen = 1, .isDefaultShow = 1});
  for (const std::string store : {"1", "local"}) {
    // This is a global value, and the loop leaves it at "local".
    SDKConnectorManager::gChannelCode = store;
    for (const LobbyEntry* entry : LobbyEntries())
      if (entry->node == std::string("OppoWelfare") || entry->node == std::string("OPPOBBSButton")) {
        EXPECT_EQ(IsEntryVisible(*entry), store == "1") << store;
      }
  }
}

// One button stands for both kinds of pack. The pack of the promotion has 60 seconds and the
// career's two hours, and the button has to show the time and open the screen of the one that
// comes first.
TEST_F(Entries, ThePackOfAPromotionComesFirst) {
  constexpr std::uint32_t kNow = 1'800'000'000;
  SetServerTime(kNow);
  Receive(PROTO_MYCAREER_PACK::SM_LIST, {.packs = {PROTO_MYCAREER_PACK::TPack{.ID = 2, .ExpireTime = kNow + 7200}}});
  Receive(PROTO_LEVELUP_PACK::SM_UPDATE, {.pack = PROTO_LEVELUP_PACK::TPack{.ID = 1, .ExpireTime = kNow + 60}});
  const LobbyEntry* button = nullptr;
  for (const LobbyEntry* entry : LobbyEntries())
    if (entry->node == std::string("LiBaoButton")) button = entry;
  // Opens whatever the button leads to at that moment and gives the name of the screen on top.
  const auto opens = [&] {
    OpenEntry(*button);
    Frame();
    Frame();
    return GameManager::UIManager().GetTopUI()->GetRootName();
  };
  EXPECT_EQ(button->rules.timeLeft(), GameUtil::TimeLeft(60));
  EXPECT_EQ(opens(), "RankPromotionPackFrame");
  // At its very last second the first pack counts as over. The button passes to the other, of
  // whose 7200 seconds 7140 are left.
  SetServerTime(kNow + 60);
  EXPECT_EQ(button->rules.timeLeft(), GameUtil::TimeLeft(7140));
  EXPECT_EQ(opens(), "PveCarrerPromotionPackFrame");
}

TEST_F(Entries, AClosedCareerPackCanStillBeBoughtUntilItsTimeIsUp) {
  using namespace PROTO_MYCAREER_PACK;
  constexpr std::uint32_t kNow = 1'800'000'000;
  SetServerTime(kNow);
  const auto isOffered = [] {
    for (const LobbyEntry* entry : LobbyEntries())
      if (entry->node == std::string("LiBaoButton")) return IsEntryVisible(*entry);
    return false;
  };
  EXPECT_FALSE(isOffered());
  const TPack sold{.ID = 1, .ExpireTime = kNow + 60, .BuyStatus = EPackStatus_finish};
  TPack pack{.ID = 2, .ExpireTime = kNow + 60, .BuyStatus = EPackStatus_notbuy};
  // The sold pack still has time left but offers nothing more, so it is the second one that keeps
  // the button.
  Receive(SM_LIST, {.packs = {sold, pack}});
  EXPECT_TRUE(isOffered());
  SetServerTime(kNow + 60);
  EXPECT_FALSE(isOffered());
  // The clock goes back so that the pack would have time again. What hides the button now is the
  // purchase alone.
  SetServerTime(kNow);
  pack.BuyStatus = EPackStatus_finish;
  // The update carries the id of a pack from the list, and with it both of them are sold.
  Receive(SM_UPDATE, {.pack = pack});
  EXPECT_FALSE(isOffered());
}
