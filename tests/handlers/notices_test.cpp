// What servers say seldom, and of their own accord: each row is a notice, and what the player reads then.
#include "core/stages/run_flags.h"
#include "core/text/StringMessageLoc.h"
#include "core/text/dates.h"
#include "data/global/activities/activity_tasks.h"
#include "data/global/activities/lucky_shooting.h"
#include "data/global/crew/members.h"
#include "data/global/guild/guild.h"
#include "data/global/laboratory/tactical_books.h"
#include "data/global/matches/battle_peaks.h"
#include "data/global/matches/clan_war.h"
#include "data/global/player/function_locks.h"
#include "data/global/player/head_icons.h"
#include "data/global/player/player.h"
#include "data/global/player/role_titles.h"
#include "data/global/player/server_settings.h"
#include "data/global/player/tasks.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_skills.h"
#include "data/global/ships/special_devices.h"
#include "data/global/ships/warships.h"
#include "data/global/social/companions.h"
#include "data/tables/meta_data.h"
#include "lobby/new_ships/GetWarShipUILogic.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_ACTIVITY_TASK.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "messages/PROTO_FRAME.h"
#include "messages/PROTO_HEAD_ICON.h"
#include "messages/PROTO_INDIVIDUAL_RACE.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_LABORATORY.h"
#include "messages/PROTO_LUCKYSHOOTING.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROLETITLE.h"
#include "messages/PROTO_ROLE_LOCK.h"
#include "messages/PROTO_SETTING.h"
#include "messages/PROTO_SKILL.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "messages/PROTO_TASK.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdTask.h"
#include "tests/fixtures/lobby.h"
#include "ui/common/dialogs/DialogUILogic.h"
#include "ui/common/rewards/GoodsChangeUILogic.h"
using namespace PROTO_MEMBER;
using namespace PROTO_ROLE;
using namespace PROTO_ROLETITLE;
using namespace PROTO_ROLE_LOCK;
using namespace PROTO_WARSHIP;

namespace {
// Plays rare server messages and compares what the player then reads, or what the store then
// holds, with the expected result. Tests built from rows run each message and look at the toast,
// dialog or window it brings. The others follow one thing, such as a title, a crew member or a
// ship, through several messages. All share a fixture that opens the game's tables in English,
// with the clock on UTC, and gives the player a name and one ship.
constexpr std::uint32_t kAurora = 11001, kFuel = 1200101;

// Language, time zone, run flags and texts are global, so what the constructor changes is reset in
// the destructor for the tests that follow.
struct Notices : Lobby, testing::Test {
  Notices() {
    OpenMetaData();
    SetLanguage(Language_English);
    // A lock's end is shown as a date and time. In UTC, 3600 reads as 01:00:00 on the first day of
    // 1970 on any machine.
    SetTimeZone("UTC");
    gRunFlags = {};
    Receive(SM_ROLE_INFO, {.RoleInfo = TcltRoleInfo{.Id = "7", .Name = "Mara"}});
    // Several messages speak of this ship only by its id, so he must own it before they arrive.
    Receive(SM_WARSHIP_LIST, {.Warships = {TWarshipData{.StdWarshipID = kAurora, .Rank = 1}}});
  }
  ~Notices() override {
    gRunFlags = {};
    SetTimeZone(nullptr);
    StringMessageLoc::LangType = Language_SimpleChinese;
    // The English texts go too, so that no later test reads them by chance.
    SetLocalTexts({});
  }
  static void SetLanguage(int language) {
    StringMessageLoc::LangType = language;
    // The texts are loaded for the language set at that moment, so LangType has to be changed
    // first.
    StringMessageLoc::ReloadLanguageByte();
  }
  // One message, or a few, and the text the player must read because of it.
  struct Row {
    std::function<void()> happens;
    std::string read;
  };
};
}

TEST_F(Notices, AreToldInPassing) {
  using namespace PROTO_FRAME;
  using namespace PROTO_LABORATORY;
  using namespace PROTO_NAVALPORTBUILDING;
  using PROTO_SKILL_RUNES::SM_SKILL_RUNES_GET;
  using PROTO_SKIN::SM_SKIN_MONEY;
  const RoleTitleInfo title{.titleid = "t", .titlestdid = 8};
  // First amounts are no news. They are sent ahead so that the rows have something to compare
  // with: 5 to 8 is 3 gained, 5 to 3 is 2 used, and 5 to 9 is 4 gained.
  Receive(SM_CURRENCY_SCORE, {.currency_score = 5});
  Receive(SM_SKIN_MONEY, {.skin_money = 5});
  Receive(SM_UPDATE_CURRENCY_CAPITAL, {.currency_capital = 5});
  // The building must be in the list before the row that unlocks it.
  Receive(SM_NP_BUILDING_INFO, {.buildings = {NPBuildingData{.buildingid = 1002}}});
  // The rows run in this order and build on each other: the title is added by one row and lost in
  // the next.
  const Row rows[] = {
      {[&] { Receive(SM_CURRENCY_SCORE, {.currency_score = 8}); }, "Got 3 points"},
      {[&] { Receive(SM_SKIN_MONEY, {.skin_money = 3}); }, "Used 2 Paint Coins"},
      {[&] { Receive(SM_UPDATE_CURRENCY_CAPITAL, {.currency_capital = 9}); }, "Got Port Funds ×4"},
      {[&] { Receive(SM_FRAME_UPDATE, {.frame = FrameUnit{.stdframeid = 6}}); }, "New frame: Ring of Anchors"},
      {[&] { Receive(SM_FRAME_ERROR, {.error = 5251}); }, "Your level is too low to buy this frame"},
      {[&] { Receive(SM_ROLETITLE_ADD, {.roletileinfo = title}); }, "New title: Iron Vanguard"},
      {[&] { Receive(SM_ROLETITLE_DEL, {.titleid = "t"}); }, "Title lost: Iron Vanguard"},
      {[&] { Receive(SM_ROLETITLE_ERROR, {.error = 15001}); }, "This title's look can't be changed"},
      {[&] { Receive(SM_ROLE_LOCK_RESULT, {ELockResult_Success, ELockType_Chat}); }, "Player muted!"},
      {[&] { Receive(SM_ROLE_LOCK_RESULT, {ELockResult_Fail, ELockType_Login}); }, "Could not suspend the player."},
      {[&] { Receive(SM_ROLE_LOCK_ERROR, {PROTO_ERROR::eError_LevelLack}); }, "Your level is too low"},
      {[&] { Receive(SM_CREATE_ROLE, {PROTO_ERROR::eError_LevelLack}); }, "Your level is too low"},
      {[&] { Receive(SM_WARSHIP_ALREADY_HAVE, {kAurora}); }, "You already own Aurora."},
      {[&] { Receive(SM_WARSHIP_UPDATEDUETIME, {kAurora, 60}); }, "New warship: Aurora"},
      {[&] { Receive(SM_SKILL_RUNES_GET, {.ItemStdId = kFuel}); }, "Got Can of Fuel (10) ×1"},
      {[&] { Receive(SM_NP_BUILDING_UNLOCK, {1002}); }, "Arsenal unlocked!"},
      {[&] {
         Receive(SM_LABORATORY_CHART_GET, {TTrainingChart{.ChartID = 1, .Rank = 1}});
         // This notice comes later than the message, whereas the other rows are looked at without
         // any wait.
         Pass(1);
       },
       "New training chart: Law of the Seven Seas"},
  };
  for (const Row& row : rows) {
    const std::size_t before = Toasts().size();
    row.happens();
    // The count shows whether a new toast came. Two rows in succession expect "Your level is too
    // low", and the second would otherwise pass on the toast of the first.
    EXPECT_EQ(Toasts().size() > before ? Toasts().back() : "nothing", row.read);
  }
}

TEST_F(Notices, AreReadBeforeHeGoesOn) {
  // Only the first lock has a time. The second has none and is told as lasting for good.
  const TFuncLock matches{.LockType = 1, .FuncType = EMatch, .Time = 3600}, market{.LockType = 2, .FuncType = EBourse};
  const Row rows[] = {
      {[&] { Receive(SM_ROLE_FUNC_LOCK_RESULT, {matches}); },
       "Matches are closed to you until 1970 - 01 - 01 01:00:00."},
      {[&] { Receive(SM_ROLE_FUNC_LOCK_RESULT, {market}); }, "The market is closed to you for good."},
      {[&] { Dispatch(SM_UNFREEZE_ROLE, ""); }, "Your account is no longer frozen."},
      {[&] { Dispatch(SM_SERVER_CFG_NO_ROLE, ""); }, "This server takes no new players. Please choose another one."},
      {[&] { Dispatch(SM_KICKOUT, ""); }, "You were disconnected by the server. Please log in again."}};
  for (const Row& row : rows) {
    row.happens();
    // The dialog needs time to come up before its text is read from whatever screen is on top.
    Pass(1.5f);
    EXPECT_EQ(TextOf(*GameManager::UIManager().GetTopUI(), "Description"), row.read);
    // There are two kinds of dialog here: one has to be answered, the other is simply closed.
    // Either must be gone before the next row, or its text would be read again.
    if (IsOpenByName("MustReadDialogUI"))
      Answer();
    else {
      GetUI<DialogUILogic>().Close();
      Pass(1);
    }
  }
}

TEST_F(Notices, WhatHeHadAlreadyBecomesSomethingElse) {
  const TItemData ship{.ItemStdID = 1, .ItemCount = 1}, fuel{.ItemStdID = kFuel, .ItemCount = 3};
  // Both rows give him something he has already, a ship and a commander. The ship's compensation
  // is fuel and the commander's is commissions, and each text names both sides.
  const MEMBER_EXPEND_ITEM commissions{.std_id = 1490021, .count = 20};
  const Row rows[] = {{[&] { Receive(SM_WARSHIP_TO_ITEMS, {kAurora, 1, ship, {fuel}}); },
                       "You already have [089015]Aurora[-], so you get [089015]Can of Fuel (10)[-] instead."},
                      {[&] { Receive(SM_MEMBER_COMMANDER_GET_REPEATED, {101, {commissions}}); },
                       "You already have [F8B33A]Gu Changfeng[-], so you get [B76EFC]Dawnsea Commission[-] instead."}};
  for (const Row& row : rows) row.happens();   // at once; each is read by itself
  Pass(0.5f);
  // The windows must come in the order of the messages. The second waits until the first has been
  // closed.
  for (const Row& row : rows) {
    EXPECT_EQ(TextOf(GetUI<GoodsChangeUILogic>(), "Tips"), row.read);
    GetUI<GoodsChangeUILogic>().OnClose();
    Pass(0.5f);
  }
  // Two messages make two windows. A third would mean that one had been queued twice.
  EXPECT_FALSE(GetUI<GoodsChangeUILogic>().IsVisible());
}

TEST_F(Notices, AllShipsThatAnItemStandsForAreShownOneAfterAnother) {
  constexpr int kTwoShips = 7;
  // The two parameters name the ships, and the cards follow in that order.
  SetMetaData(StdItem_Stuff{.id = kTwoShips, .item_to_xxx_param1 = kAurora, .item_to_xxx_param2 = 12001});
  Receive(PROTO_ITEM::SM_ITEM_POP_UP, {.ItemStdID = kTwoShips});
  auto& card = GetUI<NewGetWarShipUILogic>();
  std::string shown;
  // The wait at the start lets the first card open. After each close another wait gives the next
  // card time to come, so a card that isn't visible then means there are no more.
  for (Pass(1); card.IsVisible(); card.OnClose(), Pass(1)) shown += TextOf(card, "ShipName") + ", ";
  EXPECT_EQ(shown, "Aurora, Reed, ");
}

TEST_F(Notices, WhatIsGoneIsWornNoMore) {
  using namespace PROTO_HEAD_ICON;
  // What is worn is named by the kind, 8, but the removal names only the title "t". The store has
  // to find the kind through the list before it can take the title off.
  Receive(SM_ROLETITLE_LIST,
          {.roletileinfo = {RoleTitleInfo{.titleid = "t", .titlestdid = 8}}, .equipedtitlestdid = 8});
  Receive(SM_ROLETITLE_DEL, {.titleid = "t"});
  EXPECT_EQ(Datas<RoleTitles>().mQuipedTitleID, 0u);
  Receive(SM_HEAD_SKIN_USED, {.head_skin_stdid = 3, .head_skin_show_stdid = 3});
  Receive(SM_HEAD_SKIN_REMOVE, {.head_skin_stdid = 3});
  // Both numbers are unsigned, so the sum is 0 only if the icon is neither worn nor shown.
  EXPECT_EQ(Datas<HeadIcons>().GetHEAD_SKIN().wearID + Datas<HeadIcons>().GetHEAD_SKIN().SkinShowId, 0u);
}

TEST_F(Notices, WhoRestsServesNoMore) {
  const TMemberProp gull{.std_id = 1, .obj_id = "gull", .ship_type = 2};
  // A member and a commander are sent to rest by different messages. Each round puts the gull back
  // in service first, since the round before ended with her at rest.
  for (const bool isCommander : {false, true}) {
    Receive(SM_MEMBER_ADD, {.members = {gull}});
    Receive(SM_MEMBER_SERVICE, {.obj_id = "gull", .ship_type = 2});
    // If she never served, the check after her rest would pass without proving anything.
    ASSERT_TRUE(Datas<Members>().GetMemberIsServiceing("gull"));
    isCommander ? Receive(SM_MEMBER_SLEEP_COMMANDER, {.obj_id = "gull"}) : Receive(SM_MEMBER_SLEEP, {.obj_id = "gull"});
    EXPECT_FALSE(Datas<Members>().GetMemberIsServiceing("gull"));
  }
}

TEST_F(Notices, AFinishedTaskOfTheWheelIsNewsBeforeTheWheelItselfIsKnown) {
  using namespace PROTO_LUCKYSHOOTING;
  EXPECT_FALSE(HasWheelsNews());
  // Only the list of tasks arrives, with one task of status 1. Nothing has been received about the
  // wheel itself, and the news must not depend on it.
  Receive(SM_LUCKYSHOOTING_TASKLIST, {.activityid = 5, .list = {Task{.taskid = "t", .status = 1}}});
  EXPECT_TRUE(HasWheelsNews());
}

TEST_F(Notices, CountOnceWhenTheyComeTwice) {
  using namespace PROTO_SPECIAL_DEVICE;
  // Looks the ship up anew at each call, so a check sees what the store holds after the news and
  // not an object kept from before.
  const auto aurora = [] { return Datas<Warships>().GetWarship(kAurora)->Warship; };
  // The message about the task carries only its id, 9. That it is an achievement comes from this
  // row, and the check looks for it under that kind.
  SetMetaData(StdTask{.protoID = 9, .taskType = ETaskType_Achievement});
  Datas<Player>().HaveArriveDepotSence = true;
  // The mate, skill, device and event task set up from here on are what later cases change or
  // remove. Without them those cases would have nothing to act on, and the two removals would pass
  // untested.
  Datas<Guild>().GuildInfo =
      PROTO_CLIENT_FLEET::TSM_FLEET_INFO{.member = {PROTO_CLIENT_FLEET::TMember{.role_id = "ann"}}};
  Receive(PROTO_SKILL::SM_SKILL_LIST, {.skills = {PROTO_SKILL::TSkillData{.skill_std_id = 20101}}});
  Receive(SM_SPECIAL_DEVICE_INFO, {.deviceinfo = {TDevice_info{.deviceUid = 4, .deviceId = 1, .deviceLv = 1}}});
  Receive(PROTO_ACTIVITY_TASK::SM_APPEND, {.Task = PROTO_ACTIVITY_TASK::TTaskInfo{.TaskID = 3, .ActivityID = 5}});
  // Each case has a name for the failure message, the news itself and a question to the store. The
  // question must have the same answer after the news has come twice.
  const struct {
    const char* what;
    std::function<void()> news;
    std::function<bool()> isKnown;
  } cases[] = {
      {"a mate of the fleet is in a battle",
       [&] { Receive(PROTO_CLIENT_FLEET::SM_UPDATE_FIGHT_STATE, {.role_id = "ann", .isFighting = true}); },
       [] { return Datas<Guild>().GetGuildMember("ann")->isFighting; }},
      {"one more arena of the war",
       [&] {
         using namespace PROTO_FLEET_CLANWARS;
         // The arena has the same id both times, so the count must be 1 and not 2.
         Receive(SM_CLANWARS_ARENAADD, {.arenalist = {TArena{.arenaid = "a"}}});
       },
       [] { return Datas<ClanWar>().ClanWarsArenaCount() == 1; }},
      {"one more in the race's team",
       [&] {
         using namespace PROTO_INDIVIDUAL_RACE;
         // The same holds for a team: Ann joins twice and is one member.
         Receive(SM_ADD_IRM_TEAM_MEMBER, {.member = PROTO_INDIVIDUAL_RACE::TMember{.RoleId = "ann"}});
       },
       [] { return Datas<BattlePeaksData>().TEAMDATA->member.size() == 1; }},
      {"the whole crew, and who serves",
       [&] {
         // The full crew list replaces what was there, so the second one must not double the gull.
         // She also stands in a ship's group, which says who serves.
         Receive(SM_MEMBER_GET, {.members = {TMemberProp{.std_id = 1, .obj_id = "gull", .ship_type = 1}},
                                 .groups = {TShipGroup{.ship_unit = {TGroup{.unit = {TGroupUnit{"gull"}}}}}}});
       },
       [] { return Datas<Members>().GetMemberPropList(0, true).size() == 1; }},
      {"a skill is forgotten", [&] { Receive(PROTO_SKILL::SM_SKILL_DELETE, {.skill_stdid = 20101}); },
       [] { return !Datas<ShipSkills>().IsNotHaveSkill(20101); }},
      {"a device has risen",
       [&] { Receive(SM_SPECIAL_DEVICE_LV_UPDATE, {.deviceuid = 4, .devicelv = 20, .devicerank = 2}); },
       [] { return Datas<SpecialDevices>().SpecialDevicesList[0]->Level() == 20; }},
      {"a task of an event is over", [&] { Receive(PROTO_ACTIVITY_TASK::SM_DELETE, {.ActivityID = 5, .TaskID = 3}); },
       [] { return !Datas<ActivityTasks>().GetActTaskInfo(5, 3); }},
      {"one more task", [&] { Receive(PROTO_TASK::SM_APPEND, {.Task = PROTO_TASK::TTaskInfo{.taskid = 9}}); },
       [] { return Datas<Tasks>().GetMTaskInfos(ETaskType_Achievement).size() == 1; }},
      {"a new tactical book",
       [&] {
         using namespace PROTO_LABORATORY;
         // Told apart by its own id "book", the manual is counted once.
         Receive(SM_LABORATORY_MANUAL_APPEND,
                 {.TacticalManual = TTacticalManual{.ManualStdID = 1, .ManualSID = "book"}});
       },
       [] { return Datas<TacticalBooks>().GetTacticalCount() == 1; }},
      {"his ship is out in another battle", [&] { Receive(SM_WARSHIP_LOCKOPT, {kAurora, 1}); },
       [&] { return aurora()->LockStatus == 1; }},
      {"her honour", [&] { Receive(SM_WARSHIP_UPDATEHONOR, {kAurora, 3}); }, [&] { return aurora()->HonorType == 3; }},
      {"a present that was taken back",
       [&] {
         using namespace PROTO_COMPANION;
         // The value is set to 7, not added, so it isn't 14 after the second message.
         Receive(SM_COMPANION_CANCEL_INTIMACY, {.companion = CompanionUnit{.friendid = "ann", .unIntimacy = 7}});
       },
       [] { return Datas<Companions>().CompanionDict["ann"]->unIntimacy == 7; }},
      {"his choices, all of them",
       [&] {
         using namespace PROTO_SETTING;
         Receive(SM_SETTING_OPTLIST, {.toptSetting = {TOptSetting{.Id = ESettingOpt(1), .nValue = 2}}});
       },
       [] { return Datas<ServerSettings>().GetSetting(1) == 2; }},
      {"another name costs more",
       [&] { Receive(SM_UPDATE_CHANGENAME_COST, {.Change_Name_Cost = TCost{.currency_count = 400}}); },
       [] { return Datas<Player>().PlayerInfo->Change_Name_Cost->currency_count == 400; }},
      {"the market is open to him again",
       [&] {
         // The lock is set first so that the removal has something to undo. The second round sets
         // and removes it again, and the market must be open at the end.
         Receive(SM_ROLE_FUNC_LOCK_UPDATE, {TFuncLock{.LockType = 2, .FuncType = EBourse}});
         Receive(SM_ROLE_FUNC_LOCK_REMOVE, {.FuncType = EBourse});
       },
       [] { return !Datas<FunctionLocks>().GetRoleFuncLock(EBourse); }},
  };
  for (const auto& [what, news, isKnown] : cases) {
    // The second call is the point of the test: an addition must not be doubled, and a removal
    // must bear finding nothing left to remove.
    news();
    news();
    Pass(0.1f);
    EXPECT_TRUE(isKnown()) << what;
  }
}
