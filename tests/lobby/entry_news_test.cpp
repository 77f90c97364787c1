// What makes the lobby's buttons ask for attention, and the effects around them.
#include "core/doors/lobby.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/beginners.h"
#include "data/global/activities/digger.h"
#include "data/global/activities/red_points.h"
#include "data/global/activities/seven_days.h"
#include "data/global/activities/sign_in.h"
#include "data/global/crew/member_news.h"
#include "data/global/crew/members.h"
#include "data/global/guild/guild.h"
#include "data/global/items/storage.h"
#include "data/global/matches/camp_fight.h"
#include "data/global/player/daily_gains.h"
#include "data/global/player/server_settings.h"
#include "data/global/player/tasks.h"
#include "data/global/player/whole_datas.h"
#include "data/global/port/port_works.h"
#include "data/global/worldmap/escorts.h"
#include "data/tables/feature_ids.h"
#include "data/tables/switch_ids.h"
#include "events/hall/SmallGameMainUILogic.h"
#include "lobby/DepotMainUILogic.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CAMP_FIGHT.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SIGN_IN.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "messages/PROTO_SPECIALTASK.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_TASK.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "messages/PROTO_VIP.h"
#include "tables/StdDayRestrict.h"
#include "tables/StdFunctionSwitch.h"
#include "tables/StdFunctionUnlock.h"
#include "tables/StdLiveness.h"
#include "tables/StdMemberProp.h"
#include "tables/StdSLGEscortParam.h"
#include "tables/StdSudokuLimit.h"
#include "tables/StdSupportOfficer.h"
#include "tables/StdSupportOfficerFormula.h"
#include "tables/StdTaskMainLine.h"
#include "tables/StdTaskManage.h"
#include "tables/StdThe7dayActivityShop.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/lobby_entries.h"

namespace {
// The clock is set before anything else, because the tests give their activities times around this
// moment. The rank of 10 decides which features are open.
struct EntryNews : Lobby, testing::Test {
  EntryNews() {
    SetServerTime(kNow);
    Receive(PROTO_ROLE::SM_ROLE_INFO,
            {.RoleInfo = PROTO_ROLE::TcltRoleInfo{.Name = "Mara", .Level = 3, .MilitaryRank = 10}});
  }
  DepotMainUILogic& Shown() {
    OpenLobbyScreens();
    Frame();
    Frame();
    return GetUI<DepotMainUILogic>();
  }
  static constexpr std::uint32_t kNow = 1700000000;
};
}

TEST_F(EntryNews, EachRuleFollowsItsPartOfTheState) {
  using PROTO_ACTIVITY::TActivity, PROTO_MEMBER::TMemberProp;
  // The activity has begun and is shown for another hour. Its type serves as its key too, so that
  // each type has an entry of its own.
  const auto addActivity = [](PROTO_ACTIVITY::EActivityType type) {
    Datas<Activities>().AddActivityEntry(type, TActivity{.id = 5,
                                                         .type = std::uint32_t(type),
                                                         .title = "Event",
                                                         .StartTime = kNow - 10,
                                                         .StopTime = kNow + 3600,
                                                         .ShowStartTime = kNow - 10,
                                                         .ShowStopTime = kNow + 3600});
  };
  // The player's rank lies between 1 and 20, so this box is his. It needs 60 points, which the
  // first case gives. The flag 0b1011 there has bits 0, 1 and 3 set, so box 2 is full and not yet
  // taken.
  SetMetaData(StdLiveness{.id = 1, .military_rank_min = 1, .military_rank_max = 20, .index = 2, .need_liveness = 60});
  // The last check of this test needs this row: task 4 belongs to a category that takes the month
  // card.
  SetMetaData(StdDayRestrict{.daytaskid = 4, .daytaskcategory = 3});
  // The two members differ in their stars alone, 2 against 4, while type and ship type agree. That
  // makes the second a better choice for the same work.
  SetMetaData(StdMemberProp{.memberid = 7, .memberstar = 2, .membertype = 1, .ship_type = 2});
  SetMetaData(StdMemberProp{.memberid = 8, .memberstar = 4, .membertype = 1, .ship_type = 2});
  // The offer belongs to day 2, the day that the last case sets.
  SetMetaData(StdThe7dayActivityShop{.id = 1, .src = 7, .daytime = 2});
  const auto crewMember = [](const char* id, std::uint32_t row) {
    TMemberProp member;
    member.obj_id = id;
    member.std_id = row;
    member.ship_type = 2;
    member.member_type = 1;
    return member;
  };
  struct Case {
    const char* what;
    bool (*hasNews)();
    std::function<void()> change;
  };
  // The changes add up, since nothing is undone between the cases. A rule that is still quiet
  // before its own change is therefore also shown not to react to the cases before it.
  const Case cases[] = {
      {"a full box of the day's tasks", HasTaskNews,
       [] { Datas<Tasks>().MLiveness = PROTO_TASK::TSM_LIVENESS{.Liveness = 60, .RewardFlag = 0b1011}; }},
      {"a finished challenge", HasDayTaskNews,
       [] { Datas<Tasks>().ListSpecialTask = {PROTO_SPECIALTASK::stSpecialTask{.status = 1}}; }},
      {"a better member without work", HasMemberNews,
       [&] {
         // The member with two stars is at work and the one with four is not, which is the news.
         auto& crew = Datas<Members>();
         crew.AddMemberPropList(1, true, crewMember("a", 7));
         crew.AddMemberPropList(1, false, crewMember("b", 8));
       }},
      {"someone wants to join his guild", HasGuildNews,
       [] {
         // He has to be in a guild for its applications to concern him, so the guild is set along
         // with the first of them.
         Datas<Guild>().GuildInfo = PROTO_CLIENT_FLEET::TSM_FLEET_INFO{.member = {PROTO_CLIENT_FLEET::TMember{}}};
         Datas<Guild>().GuildApply = {PROTO_CLIENT_FLEET::TApply{}};
       }},
      {"the port has made something", HasPortNews,
       [] {
         Datas<PortWorks>().NavalWrokDic["1"] =
             PROTO_NAVALPORTBUILDING::NPWorkData{.workid = "1", .worktype = 3, .status = 2};
       }},
      {"fuel can be taken", HasActivityNews,
       [&] {
         // Both halves are needed here, the activity itself and a portion of fuel to be taken.
         addActivity(PROTO_ACTIVITY::ID_Stamina);
         Datas<DailyGains>().AddStaminaGetInfo(1, PROTO_STAMINA::TStaminaGetInfo{.ID = 1, .EndTime = 1000});
       }},
      {"no camp chosen yet", HasCampFightNews,
       [&] {
         // The data of the camps is there but names no camp for him, and so the choice still
         // waits.
         addActivity(PROTO_ACTIVITY::ID_CampFight);
         Datas<CampFight>().mCampBaseData = PROTO_CAMP_FIGHT::TSM_CAMP_BASE_DATA{};
       }},
      {"an offer for those who are back", HasRegressionNews,
       [] { Datas<SevenDays>().events[SevenDays::Homecoming].day = 2; }},
  };
  Pass(1);
  for (const Case& one : cases) {
    EXPECT_FALSE(one.hasNews()) << one.what;
    one.change();
    EXPECT_TRUE(one.hasNews()) << one.what;
  }
  // The task is the one from the second case, which is still in the list. It now points to the
  // restricted row and is no longer news.
  Datas<Tasks>().ListSpecialTask[0]->stdTaskRestrictId = 4;
  EXPECT_FALSE(HasDayTaskNews()) << "only with the month card";
}

// The news itself stays in place in each case. What is taken away afterwards is the rank, the
// switch or the time that opened the feature, and with it the button has to fall silent.
TEST_F(EntryNews, WhatIsShutHasNone) {
  using PROTO_ACTIVITY::TActivity;
  // The player has rank 10, so level 1 opens a feature and level 20 shuts it again.
  const auto rank = [](int id, int level) {
    SetMetaData(StdFunctionUnlock{.ID = id, .isOpen = 1, .unlockLevel = level, .UIClassify = int(PlayHall::Games)});
  };
  // Both fields are set alike, so the part is either wholly on or wholly off.
  const auto part = [](int id, int isOn) { SetMetaData(StdFunctionSwitch{.id = id, .status = isOn, .active = isOn}); };
  // The same id is used when an event is set again, so a second call puts a new end in place of
  // the old. An end of ten seconds from now keeps it open, one second ago shuts it.
  const auto event = [](std::uint32_t id, std::uint32_t type, std::uint32_t end) {
    Datas<Activities>().AddActivityEntry(int(id), TActivity{.id = id,
                                                            .type = type,
                                                            .title = "Event",
                                                            .Status = PROTO_ACTIVITY::EActivityStatus_Open,
                                                            .ShowStartTime = kNow - 10,
                                                            .ShowStopTime = end});
  };
  // The recipe takes a single item 900. One of them in the storage is enough to invite this
  // officer, and that is the laboratory's news.
  SetMetaData(StdSupportOfficerFormula{.ID = 7, .item_id_1 = 900, .item_num_1 = 1});
  SetMetaData(StdSupportOfficer{.ID = 7, .IfShow = 1, .FormulaID = 7});
  // Ties activity 66 to the small game, whose case below opens an event with that id.
  SetMetaData(StdSudokuLimit{.id = 1, .activityid = 66});
  SetMetaData(StdFunctionUnlock{.ID = FunctionPreviewHelper::ZhanBei, .isOpen = 1});
  struct Case {
    const char* button;
    std::function<void()> happen, shut;
  };
  // Each case makes its button speak with as little as possible. The second change then touches
  // the condition and leaves the reason for the news alone.
  const Case cases[]{
      {"ActivityButton",
       [&] {
         event(2001, PROTO_ACTIVITY::ID_Signin, kNow + 10);
         Datas<SignIn>().AddSignInData(0, PROTO_SIGN_IN::TSignInInfo{});
       },
       [&] { event(2001, PROTO_ACTIVITY::ID_Signin, kNow - 1); }},
      {"SmallGameButton",
       [&] {
         rank(FunctionPreviewHelper::Digger, 1);
         event(66, PROTO_ACTIVITY::ID_DiggerGame, kNow + 10);
         // The record alone is not enough: the game's rank and its event have to be open as well,
         // which the two lines before see to.
         SetRecordRedPointState(true);
       },
       [&] { rank(FunctionPreviewHelper::Digger, 20); }},
      {"BattleLabMainButton",
       [&] {
         rank(FunctionPreviewHelper::SupportOfficer, 1);
         Datas<Storage>().AddStorageItem(PROTO_ITEM::TCltItemInfo{.ItemID = 1, .StdItemId = 900, .Count = 1});
       },
       [&] { rank(FunctionPreviewHelper::SupportOfficer, 20); }},
      {"StorageButton",
       [&] {
         part(FunctionSwitch::ExtraPartStorage, 1);
         Datas<LobbyFlags>().StorageViceEquipRedPoint = true;
       },
       [&] { part(FunctionSwitch::ExtraPartStorage, 0); }},
  };
  for (const Case& one : cases) {
    const LobbyEntry& button = EntryAt(one.button);
    EXPECT_FALSE(HasEntryNews(button)) << one.button;
    one.happen();
    EXPECT_TRUE(HasEntryNews(button)) << one.button;
    one.shut();
    EXPECT_FALSE(HasEntryNews(button)) << one.button;
  }
}

TEST_F(EntryNews, TheMainTaskIsToldAfterAWhile) {
  using PROTO_TASKMANAGE::TaskInfo;
  SetLocalText("ID_Sail", "Win a battle");
  SetLocalText("ID_First", "First sortie");
  SetLocalText("ID_TaskMainLine_PrizeWaits", "Prize waiting: {0}");
  // Task 50 comes first by its order of -2, and task 51 follows with -1.
  SetMetaData(StdTaskMainLine{.taskId = 50, .order = -2});
  SetMetaData(StdTaskMainLine{.taskId = 51, .order = -1});   // before those of the rules
  SetMetaData(StdTaskManage{.protoID = 50, .taskName = {"ID_First"}});
  SetMetaData(StdTaskManage{.protoID = 51, .describe = {"ID_Sail"}});
  // Status 1 means that the prize waits to be taken. Task 51 has no status yet and is still to be
  // done.
  Datas<NoviceGuidance>().MainlineGuidance[50] = TaskInfo{.taskstdid = 50, .status = 1};
  Datas<NoviceGuidance>().MainlineGuidance[51] = TaskInfo{.taskstdid = 51};
  auto& lobby = Shown();
  EXPECT_FALSE(IsShown(lobby, "TaskChainTips"));
  // The tip isn't there when the lobby opens. It comes by itself when the player has done nothing
  // for some seconds.
  Pass(6.5f);
  EXPECT_TRUE(IsShown(lobby, "TaskChainTips"));
  // A task whose prize waits is told by its name inside the pattern. One that is still to be done,
  // as below, is told by its description alone.
  EXPECT_EQ(TextOf(lobby, "TaskChainTips/Text"), "Prize waiting: First sortie");
  EXPECT_TRUE(HasTaskChainNews());
  // Status 2 means that the prize has been taken. The first task is done with, and the tip passes
  // to the next in order.
  Datas<NoviceGuidance>().MainlineGuidance[50]->status = 2;
  Pass(1.5f);
  EXPECT_EQ(TextOf(lobby, "TaskChainTips/Text"), "Win a battle");
}

TEST_F(EntryNews, AGiftOfTheFirstDaysComesBeforeTheMainTask) {
  using PROTO_TASKMANAGE::TaskInfo;
  SetLocalText("ID_TaskMainLine_PrizeWaits", "Prize waiting: {0}");
  SetLocalText("ID_The8DayLoginReward", "8-Day Login");
  SetLocalText("ID_Sail", "Win a battle");
  SetMetaData(StdTaskMainLine{.taskId = 51, .order = -1});
  SetMetaData(StdTaskManage{.protoID = 51, .describe = {"ID_Sail"}});
  Datas<NoviceGuidance>().MainlineGuidance[51] = TaskInfo{.taskstdid = 51};
  // This refers to the very entries the lobby reads, so the change of status further down takes
  // effect without a message.
  auto& gifts = Datas<SignIn>().SignInTaskRewardDic;
  // The first gift can be taken and the second is not ready. The second must not hold back the
  // main task once the first is gone.
  gifts[1591003] = TaskInfo{.taskstdid = 1591003, .status = 1};
  gifts[1591004] = TaskInfo{.taskstdid = 1591004};
  auto& lobby = Shown();
  Pass(6.5f);
  // The gift goes before the main task, and it is told by the name of the whole event and not by
  // that of the single day.
  EXPECT_EQ(TextOf(lobby, "TaskChainTips/Text"), "Prize waiting: 8-Day Login");
  // A touch on the tip leads to the screen where the prize can be taken.
  Touch(lobby, "TaskChainTips");
  Frame();
  EXPECT_TRUE(IsOpenByName("LoginReceiveTheAwardUILogic"));
  // He takes the gift while its screen is open, so the lobby learns of it only when he comes back.
  gifts[1591003]->status = 2;
  CloseByName("LoginReceiveTheAwardUILogic");
  Pass(1.2f);   // he is back, and looks for what comes next
  EXPECT_EQ(TextOf(lobby, "TaskChainTips/Text"), "Win a battle");
}

TEST_F(EntryNews, TheDailySignInIsNamedWhileItWaits) {
  using namespace PROTO_SIGN_IN;
  SetLocalText("ID_TaskMainLine_PrizeWaits", "Prize waiting: {0}");
  PROTO_ACTIVITY::TActivity signIn{.id = 2001, .type = PROTO_ACTIVITY::ID_Signin, .title = "Daily Sign-in"};
  // Both ends lie far beyond the test's clock of 1.7 billion, and the value still fits into 32
  // bits. The beginnings stay 0, so the activity has long begun.
  signIn.StopTime = signIn.ShowStopTime = 4'000'000'000;
  Datas<Activities>().AddActivityEntry(0, signIn);
  Datas<SignIn>().AddSignInData(0, TSignInInfo{});
  auto& lobby = Shown();
  Pass(6.5f);
  // Here the activity's own title goes into the pattern, where the gifts of the first days have a
  // fixed text.
  EXPECT_EQ(TextOf(lobby, "TaskChainTips/Text"), "Prize waiting: Daily Sign-in");
  Touch(lobby, "TaskChainTips");
  Frame();
  EXPECT_TRUE(IsOpenByName("ActivityMainLogic"));
}

TEST_F(EntryNews, ConvoysShowOnTheWorldMapsButton) {
  using namespace PROTO_SOCIAL_SLG_ESCORT;
  // The hours cover the day up to its last minute, so the result doesn't hang on the time of day
  // the clock stands at. Three convoys and two raids are allowed in a day.
  SetMetaData(StdSLGEscortParam{
      .Id = 1, .DailyOpenTimes1 = "00:00", .DailyCloseTimes1 = "23:59", .DailyEscortTimes = 3, .DailyPlunderTimes = 2});
  SetMetaData(StdFunctionUnlock{.ID = FunctionPreviewHelper::SLG, .isOpen = 1, .isDefaultShow = 1});
  auto& lobby = Shown();
  EXPECT_FALSE(IsShown(lobby, "SLGButton/FlickerEffects"));
  // Two of three convoys and one of two raids are used up, so one of each is left.
  Datas<Escorts>().EscortInfo = TSCM_ESCORT_INFO{.EscortNumToday = 2, .PlunderNumToday = 1};
  // A convoy under way is what the ship on the button stands for, apart from the flicker that
  // calls him to act.
  Datas<Escorts>().EscrotIngList = {TEscort{.Status = EEscorting}};
  Pass(1.1f);
  EXPECT_TRUE(IsShown(lobby, "SLGButton/FlickerEffects"));
  EXPECT_TRUE(IsShown(lobby, "SLGButton/ShipEffects"));
  // The effects take the place of a red point here, and none is lit for convoys.
  EXPECT_FALSE(IsShown(lobby, "SLGButton/RedPoint"));
  // The second raid was the last of the day. The flicker ends with it, although one convoy of the
  // three is still left.
  Datas<Escorts>().EscortInfo->PlunderNumToday = 2;
  Pass(1.1f);
  EXPECT_FALSE(IsShown(lobby, "SLGButton/FlickerEffects"));
}

TEST_F(EntryNews, TheServerIsAskedBeforeAScreenThatNeedsItsAnswer) {
  auto& lobby = Shown();
  // The requests of the arrival are dropped, so that the one counted below comes from the touch.
  ForgetSent();
  Touch(lobby, "VIPButton");
  // The touch sends the question first, and the screen waits for the answer.
  EXPECT_EQ(CountSent(PROTO_VIP::CM_GET_STATE), 1);
  Receive(PROTO_VIP::SM_GET_STATE, {});   // no later test's answer opens it
}

TEST_F(EntryNews, ABattleWithoutAReportIsToldOnce) {
  // The time is set before the lobby opens, because the message goes out on arrival and carries
  // it.
  Datas<WholeDatas>().QuitArenaTime = 500;
  Shown();
  EXPECT_EQ(Sent(PROTO_MATCH::CM_ROOM_BATTLE_REPORT_TIMEOUT).tm_quit_arean, 500u);
  // The lobby is shown a second time, as after another battle. The count covers both times and has
  // to stay at one.
  GetUI<DepotMainUILogic>().ShowUI(nullptr);
  EXPECT_EQ(CountSent(PROTO_MATCH::CM_ROOM_BATTLE_REPORT_TIMEOUT), 1);
}
