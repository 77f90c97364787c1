// A newcomer's first days: he keeps what he wins, and what tasks ask of him is counted.
#include <gtest/gtest.h>

#include <ctime>
#include <filesystem>

#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "data/tables/queries.h"
#include "engine/device/files.h"
#include "engine/lang/letters.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_COLOR_EGG.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_FRAME.h"
#include "messages/PROTO_HEAD_ICON.h"
#include "messages/PROTO_IDENTITY.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_MYSTERY_GIFT.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NAVALPORT_MONEY_BUILDING.h"
#include "messages/PROTO_NAVALPORT_TASK.h"
#include "messages/PROTO_NEW_PLAYER_GIFT.h"
#include "messages/PROTO_NOVICE_GUIDANCE.h"
#include "messages/PROTO_RECHARGE_LOGIN.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROLETITLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SETTING.h"
#include "messages/PROTO_SIGN_IN.h"
#include "messages/PROTO_SKILL.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_SVRLIST.h"
#include "messages/PROTO_TASK.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdNew7DayInstall.h"
#include "tables/StdNewPlayGift.h"
#include "tables/StdRechargeLogin.h"
#include "tables/StdTask.h"
#include "tools/standin/servers/topics/matches/seats.h"
#include "tools/standin/servers/topics/port/port.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/spoken.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;

namespace {
// Plays the newcomer scenario in a World of its own, without a network. The constructor meets the
// account, creates the role and enters, so a test begins with a captain called Ann. Tests pass
// encoded messages to the handler that FindAnswer returns, or report deeds directly, then look at
// what is kept in the captain's Room or at what came through his account's send callback. Time is
// moved with MoveClock instead of waited for.
struct Newcomer : testing::Test {
  // Runs once, before the first fixture is built, so the tables are open when the constructor
  // makes its first request. They are shared by the suite: a test that overrides rows has to undo
  // that itself.
  static void SetUpTestSuite() { OpenMetaData(); }
  Newcomer() {
    world.Meet(world.OfAccount("ann"));
    Ask(PROTO_ROLE::CM_CREATE_ROLE, {.RoleName = "Ann"});
    world.Enter(world.OfAccount("ann"));
  }
  // Body is deduced from the command alone, because type_identity_t keeps the second parameter out
  // of deduction; that is what lets callers write a braced list such as {.RoleName = "Ann"}.
  // Nothing is returned: the effect has to be looked up in the room or caught in send.
  template <class Body>
  void Ask(ToServer<Body> command, const std::type_identity_t<Body>& body) {
    (*FindAnswer(command))(ann, Encode(body));
  }
  void Ask(ToServer<> command) { (*FindAnswer(command))(ann, ""); }
  // These three are initialised in the order they are declared, and each is built from the one
  // before: the world from the scenario, the room from the world. Changing the order would use a
  // member before it exists.
  const Scenario scenario = ReadScenario(SCENARIOS "/newcomer.txt");
  World world{scenario};
  Room ann = world.RoomOf(world.OfAccount("ann"));
};
}

TEST_F(Newcomer, IsToldAllThatACaptainCanHave) {
  // Gathers the names of the messages with which a scenario's lobby answers CM_READY. Lines
  // without a body are passed over, and the set makes order and repeats irrelevant.
  const auto toldTo = [](const Scenario& who) {
    std::set<std::string> names;
    for (const Line& line : who.servers.at("lobby").answers.at(PROTO_ROOM_MAIN::CM_READY))
      if (line.body && line.command != PROTO_ROLE::SM_ROLE_INFO)   // said once he has a role
        names.insert(FindCommand(Direction::FromServer, line.command)->name);
    return names;
  };
  const auto his = toldTo(scenario);
  // The comparison goes one way: the newcomer may be told more than the player, but nothing the
  // player is told may be lacking.
  for (const std::string& name : toldTo(ReadScenario(SCENARIOS "/player.txt"))) EXPECT_TRUE(his.contains(name)) << name;
}

TEST_F(Newcomer, WhoHasACaptainHasTheFirstLessonBehindHim) {
  namespace fs = std::filesystem;
  for (const auto& file : fs::recursive_directory_iterator(SCENARIOS)) {
    const std::string folder = file.path().parent_path().filename();
    if (!file.is_regular_file() || folder == "player" || folder == "newcomer") continue;   // parts of others
    SCOPED_TRACE(file.path());
    const Scenario scenario = ReadScenario(file.path());
    // Scenario, world and room hide or replace the fixture's here, so each file is judged by the
    // state it begins with and not by the role made in the constructor.
    World world{scenario};
    Room room = world.RoomOf(world.OfAccount("ann"));
    const auto guides = AllBy(room.Kept(PROTO_SETTING::SM_SETTING).Settings, &PROTO_SETTING::TCltSetting::Id, 19u);
    // An assertion and not an expectation, since guides[0] is read next and must exist. It also
    // rules out a setting that is kept twice.
    ASSERT_EQ(guides.size(), 1u);
    EXPECT_EQ(ToText(guides[0]->sValue), room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo ? "1|2" : "2");
  }
}

TEST_F(Newcomer, WhoPaysToSkipTheLastTaskOfAChapterGoesOnWithTheNext) {
  using namespace PROTO_TASKMANAGE;
  constexpr std::uint32_t kFirst = 230001, kLast = 210106, kNext = 230002;
  const auto hasBegun = [&](std::uint32_t task) {
    return bool(FindBy(ann.Kept(SM_LIST).task_list, &TaskInfo::taskstdid, task));
  };
  Earn(ann, WARSHIP::ECurrencyType_Diamond, 100);
  Ask(CM_LIST_TASKSTDID, {.task_stdid = {kFirst}});
  Ask(CM_GET_TASK_AWARD, {.taskstdid = kFirst});
  EXPECT_TRUE(hasBegun(kLast));
  // Taking the first award opens kLast but not kNext. Checking this beforehand makes sure that it
  // is the skip, and nothing earlier, that brings the next chapter.
  EXPECT_FALSE(hasBegun(kNext));
  Ask(CM_TASK_SKIP, {.taskstdid = kLast});
  EXPECT_TRUE(hasBegun(kNext));
}

TEST_F(Newcomer, AnotherWindowMakesNoRoleInPlaceOfHis) {
  // The rank serves as a mark: a role made anew by the second request would not carry the 5.
  ann.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->MilitaryRank = 5;
  Ask(PROTO_ROLE::CM_CREATE_ROLE, {.RoleName = "Ann"});
  EXPECT_EQ(ann.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->MilitaryRank, 5u);
}

TEST_F(Newcomer, HasANameThatReadsLikeNobodyElses) {
  using namespace PROTO_ERROR;
  std::uint32_t refused = 0;
  Captain& account = world.OfAccount("bea");
  account.send = [&](Command command, const std::string& body) {
    if (command == PROTO_ROLE::SM_ROLE_ERROR) refused = Decode<PROTO_ROLE::TSM_ROLE_ERROR>(body).error;
  };
  Room bea = world.RoomOf(account);
  world.Meet(account);
  // "ann" differs from Ann only in case, and the next one only by a zero-width space and a blank
  // at its end, so both count as repeats. Blanks alone, even an ideographic one, and a line break
  // are invalid; "Bea: Ann" with its 8 characters is too long. The good name must stay last: its
  // role remains, and the check that there is none would fail for any name after it.
  const std::pair<const char*, std::uint32_t> names[] = {
      {"ann", eError_CreateRoleRepeat_RoleName}, {"A\u200bnn ", eError_CreateRoleRepeat_RoleName},
      {" \u3000", eError_NameInvalid},           {"Be\na", eError_NameInvalid},
      {"Bea: Ann", eError_NameTooLong},          {"Bea", 0}};
  for (const auto& [name, error] : names) {
    // The callback writes only when an error is sent, so without this reset an earlier refusal
    // would be taken for an answer to the present name.
    refused = 0;
    (*FindAnswer(PROTO_ROLE::CM_CREATE_ROLE))(bea, Encode(PROTO_ROLE::TCM_CREATE_ROLE{.RoleName = name}));
    EXPECT_EQ(refused, error) << name;
    EXPECT_EQ(bool(bea.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo), error == 0) << name;
  }
  // Renaming has to keep the same rule as creation: Bea has just got this name, so Ann keeps her
  // own.
  Ask(PROTO_ROLE::CM_CHANGE_ROLENAME, {.RoleName = "Bea"});
  EXPECT_EQ(ann.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Name.Get(), "Ann");
}

TEST_F(Newcomer, IsOfferedNamesThatACaptainWouldBearAndNobodyHas) {
  constexpr std::size_t kLongest = 7, kAtLeast = 100;
  auto rude = Split(ReadFile(AssetFile("Datas/Text/char.txt")).value(), "\n");
  // An empty word is found at position 0 of any name, so a blank line in the list would make every
  // offered name look rude.
  std::erase(rude, "");
  std::set<std::string> offered;
  world.OfAccount("ann").send = [&](Command command, const std::string& body) {
    if (command == PROTO_ROLE::SM_GET_ROLENAME) offered.insert(Decode<PROTO_ROLE::TSM_GET_ROLENAME>(body).name);
  };
  Captain& ben = world.OfAccount("ben");
  world.Meet(ben);
  Room his = world.RoomOf(ben);
  for (const char* taken : {"Corwin", "陆沉舟"}) {
    his.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Name = taken};
    offered.clear();
    // The names are drawn in the language of the taken one: English for "Corwin", Chinese for the
    // other. Drawn in the wrong language, its absence would prove nothing.
    gAsksInEnglish = taken[0] == 'C';
    for (int draw = 0; draw < 3000; ++draw) Ask(PROTO_ROLE::CM_GET_ROLENAME);
    // Many different names must come out of the 3000 draws; if only a few did, the missing taken
    // name could be mere chance.
    EXPECT_GE(offered.size(), kAtLeast);
    EXPECT_FALSE(offered.contains(taken));
    for (const std::string& name : offered) {
      // The length is measured in letters and not in bytes: the three characters of 陆沉舟 are nine
      // bytes in UTF-8, which would already be over the limit of 7.
      EXPECT_LE(ToLetters(name).size(), kLongest) << name;
      for (const std::string& word : rude) EXPECT_EQ(name.find(word), name.npos) << name;
    }
  }
  gAsksInEnglish = false;
}

TEST_F(Newcomer, IsOfferedANumberBehindANameOnceAllAreTaken) {
  std::set<std::string> taken;
  std::string offered;
  world.OfAccount("ann").send = [&](Command command, const std::string& body) {
    if (command == PROTO_ROLE::SM_GET_ROLENAME) offered = Decode<PROTO_ROLE::TSM_GET_ROLENAME>(body).name;
  };
  // Each name offered is given at once to a captain of his own, so fewer are free every time
  // round, until one with a 2 behind it has to be made up.
  while (!offered.ends_with("2")) {
    Ask(PROTO_ROLE::CM_GET_ROLENAME);
    // A name offered twice ends the test here, which also keeps the loop from running forever. If
    // answers stopped coming, offered would keep its old value and fail in the same way.
    ASSERT_TRUE(taken.insert(offered).second) << offered;
    Captain& other = world.OfAccount(offered);
    world.Meet(other);
    world.RoomOf(other).Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Name = offered};
  }
  // Numbers must be the last resort: over a hundred names have to be used up before the loop ends.
  EXPECT_GT(taken.size(), 100u);
}

TEST_F(Newcomer, HasItEasyUntilHisFirstVictory) {
  constexpr int kShip = 11001;
  const std::set<std::uint32_t> learnt{20101, 20102};
  const auto skills = [](const SeaCaptain& captain) {
    std::set<std::uint32_t> all;
    for (const SeaSkill& skill : captain.skills) all.insert(skill.id);
    return all;
  };
  // Being a beginner must hang on victories and not on rank. At rank 4 without a win he still is
  // one and has just the two skills; a single WINS ends it.
  ann.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->MilitaryRank = 4;   // a defeat gives points, too
  const SeaCaptain before = CaptainFor(ann, kShip, 0);
  EXPECT_TRUE(before.isBeginner);
  EXPECT_EQ(skills(before), learnt);
  Did(ann, Goal::WINS);
  const SeaCaptain later = CaptainFor(ann, kShip, 0);
  EXPECT_FALSE(later.isBeginner);
  EXPECT_GT(skills(later).size(), learnt.size()) << "others are lent to him";
}

TEST_F(Newcomer, TheListOfServersKnowsHisCaptainAlone) {
  using namespace PROTO_SVRLIST;
  const Line& list = scenario.servers.at("login").answers.at(CM_GET_SVRLIST).at(0);
  // No servers are running in this fixture, so one fixed port is given for whatever name is asked.
  world.common.port = [](const std::string&) { return 1; };
  // Puts the list into one text: the server of the last login, then " id:name" for each server
  // that claims a role. "1 1:Ann" means that he was last on server 1 and has Ann there, while "0"
  // means no login and no role.
  const auto rolesOf = [&](const Captain* captain) {
    const auto told = Decode<TSM_GET_SVRLIST>(world.BodyOf(list, captain));
    std::string roles = ToText(told.LastLoginRoleServerID);
    for (const auto& group : told.groups)
      for (const auto& server : group->roomsvrs)
        if (server->have_role == eHaveRole_has || !server->role_list.empty())
          roles += Format(" {0}:{1}", server->id, server->role_name.Get());
    return roles;
  };
  EXPECT_EQ(rolesOf(nullptr), "0");
  EXPECT_EQ(rolesOf(&world.OfAccount("bea")), "0") << "she has made no captain yet";
  EXPECT_EQ(rolesOf(&world.OfAccount("ann")), "1 1:Ann");
}

TEST_F(Newcomer, UnlocksOneTypeOfShipADay) {
  using namespace PROTO_NOVICE_GUIDANCE;
  std::uint32_t refused = 0;
  world.OfAccount("ann").send = [&](Command command, const std::string& body) {
    if (command == SM_NOVICE_GUIDANCE_WARSHIP_ERROR)
      refused = std::uint32_t(Decode<TSM_NOVICE_GUIDANCE_WARSHIP_ERROR>(body).Error);
  };
  Ask(CM_NOVICE_GUIDANCE_WARSHIP_UNLOCK, {.WarshipTypeID = 1});
  EXPECT_EQ(refused, 0u);
  Ask(CM_NOVICE_GUIDANCE_WARSHIP_UNLOCK, {.WarshipTypeID = 2});
  EXPECT_EQ(refused, std::uint32_t(PROTO_ERROR::eError_NoiceGuidance_Lock_DayLimit));
  // A successful unlock sends no error and so leaves this variable alone. Unless it is cleared,
  // yesterday's refusal would be read as today's.
  refused = 0;
  world.MoveClock("tomorrow");
  Ask(CM_NOVICE_GUIDANCE_WARSHIP_UNLOCK, {.WarshipTypeID = 2});
  EXPECT_EQ(refused, 0u);
}

TEST_F(Newcomer, NoLetterIsOlderThanHeIs) {
  const auto& letters = ann.Kept(PROTO_EMAIL::SM_LIST).Emails;
  ASSERT_FALSE(letters.empty());
  const std::int64_t began = ann.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->CreateTime;
  for (const auto& letter : letters) {
    // The text doesn't say whether summer time applied; -1 has mktime work that out for the date.
    std::tm sent{.tm_isdst = -1};
    ASSERT_TRUE(strptime(letter->SendTime.Get().c_str(), "%Y-%m-%d %H:%M:%S", &sent));
    // Allows a minute's difference: a letter dated 60 seconds before the role was created passes,
    // one dated 61 seconds before it fails.
    EXPECT_GE(std::mktime(&sent) + 60, began) << letter->Template;
  }
}

TEST_F(Newcomer, WhatTasksAskForIsCounted) {
  ann.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->MilitaryRank = 5;
  Ask(PROTO_SKILL::CM_SKILL_LEVELUP, {.skill_stdid = 20101});
  Ask(PROTO_MEMBER::CM_MEMBER_SERVICE, {.obj_id = "crew-1", .ship_type = 1});
  (*FindAnswer(PROTO_NAVALPORT_MONEY_BUILDING::CM_COLLECT))(ann, "");
  Ask(PROTO_NAVALPORTBUILDING::CM_NP_BUILDING_LEVELUP, {.buildingid = 1001});
  Ask(PROTO_WARSHIP::CM_RANKUP_WARSHIP, {.StdWarshipID = 12001});
  world.MoveClock("1 hour");
  // Exactly 1 is expected for each goal, so a deed that is counted twice, or for another's goal as
  // well, fails just like one that is missed.
  for (const Goal goal : {Goal::SKILL_LEVEL, Goal::CREW, Goal::PORT_COLLECT, Goal::PORT_BUILD, Goal::RESEARCH})
    EXPECT_EQ(DoneSoFar(ann, goal), 1u) << int(goal);
}

TEST_F(Newcomer, HintsTakeTurnsDayByDay) {
  using namespace PROTO_TASK;
  constexpr int kHint = 5, kNever = 200;   // taskType; a rank
  // Puts the other hints out of reach by asking for rank 200 as both least and greatest, so that
  // at rank 9 only 5007 and 5011 are left to take turns. The row is copied first, and SetMetaData
  // puts the changed copy in its place.
  for (const auto& row : RowsWhere(&StdTask::taskType, kHint)) {
    if (row->protoID == 5007 || row->protoID == 5011) continue;
    StdTask other = *row;
    other.need_MilitaryRankMin = other.need_MilitaryRankMax = kNever;
    SetMetaData(other);
  }
  ann.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->MilitaryRank = 9;
  std::string told;
  // Asks for the list on each of four days and notes which hint is running. One hint a day, in
  // turn, gives 5007, 5011, 5007, 5011; two on one day would make the text longer.
  for (int day = 0; day < 4; ++day) {
    (*FindAnswer(CM_LIST))(ann, "");
    for (const auto& task : ann.Kept(SM_LIST).tasks)
      if (GetMetaData<StdTask>(int(task->taskid))->taskType == kHint && task->status == ETaskStatus_runing)
        told += std::to_string(task->taskid) + " ";
    world.MoveClock("1 day");
  }
  EXPECT_EQ(told, "5007 5011 5007 5011 ");
  const auto waiting = FindBy(ann.Kept(SM_LIST).tasks, &TTaskInfo::taskid, 5011);
  // The deed is taken from the row's own condition, so the test doesn't have to know what hint
  // 5011 asks for.
  Did(ann, Goal(GetMetaData<StdTask>(5011)->completeCondition), 100);
  EXPECT_EQ(waiting->status, ETaskStatus_finish) << "what he does counts, though it waits";
  // The changed rows belong to the tables and not to this world, so they would stay for the tests
  // that follow.
  ForgetSetMetaData();
}

TEST_F(Newcomer, WhatHisFirstWeekOwesHimFollows) {
  using namespace PROTO_THE7DAYACTIVITY;
  constexpr std::uint32_t kFirstWeeks = 1, kAllSevenDays = 1510720, kDone = 1;
  const auto lettersWith = [&](std::uint32_t ship) {
    const auto holdsHer = [=](auto& item) { return item->id == ship; };
    return Where(ann.Kept(PROTO_EMAIL::SM_LIST).Emails, [&](auto& one) { return AnyOf(one->items, holdsHer); }).size();
  };
  // The tasks are marked as done but their prizes are never asked for; that leaves something for
  // the letters to bring.
  FindBy(ann.Kept(SM_TASKLIST, kFirstWeeks).list, &Task::taskstdid, kAllSevenDays)->status = kDone;
  (*FindAnswer(CM_GUIDE_TASK_INFO))(ann, "");
  for (const auto& task : ann.Kept(SM_GUIDE_TASK_INFO).list) task->status = kDone;
  // Each round ends 8 days later. Nothing has been sent at the start, one letter of each kind is
  // there after the first 8 days, and still one after 16, so nothing is sent twice.
  for (const std::size_t sent : {0, 1, 1}) {
    EXPECT_EQ(lettersWith(1113007), sent) << "of the carnival";
    EXPECT_EQ(lettersWith(1112008), sent) << "of the tasks";
    EXPECT_EQ(lettersWith(std::uint32_t(GetMetaData<StdNew7DayInstall>(2)->Value)), sent) << "of each day";
    world.MoveClock("1 week");
    world.MoveClock("1 day");
  }
  // By now 24 days have gone by, yet the list has stopped at the seven days of the week.
  EXPECT_EQ(ann.Kept(SM_GUIDE_REWARD).DailyStatus.size(), 7u);
}

TEST_F(Newcomer, NothingIsOfferedForMoneyInHisFirstWeek) {
  using namespace PROTO_NEW_PLAYER_GIFT;
  // A group counts only if it is open and its current gift is bought with money. The gift is
  // looked up with FindMetaData and tested before use, since its id may have no row.
  const auto sells = [&] {
    return AnyOf(ann.Kept(SM_GIFTSHOP_INFO).GiftGroupList, [](auto& group) {
      const auto gift = FindMetaData<StdNewPlayGift>(int(group->CurGiftID));
      return group->IsOpen && gift && gift->GiftType == eBuyType_Recharge;
    });
  };
  // He enters once a day. Days 1 to 7 must be free of such offers, and day 8 is the first to have
  // one; the mystery gifts stay empty even then.
  for (int day = 1; day <= 8; ++day) {
    world.Enter(world.OfAccount("ann"));
    EXPECT_EQ(sells(), day == 8) << day;
    EXPECT_EQ(IsSparedOffers(ann), day < 8) << day;
    EXPECT_TRUE(ann.Kept(PROTO_MYSTERY_GIFT::SCM_MYSTERY_GIFT_APPEND).GiftInfo.empty());
    world.MoveClock("1 day");
  }
}

TEST_F(Newcomer, DeedsEarnTitlesAndPortraits) {
  const auto titles = [&] { return ann.Kept(PROTO_ROLETITLE::SM_ROLETITLE_LIST).roletileinfo.size(); };
  const auto portraits = [&] { return ann.Kept(PROTO_HEAD_ICON::SM_HEAD_ICON_LIST).head_icon_list.size(); };
  EXPECT_EQ(portraits(), 4u) << "his from the start";
  Did(ann, Goal::RANK, 3);
  EXPECT_EQ(portraits(), 5u);
  // Stops one short on purpose: nine battles earn no title, and the tenth, reported below, does.
  Did(ann, Goal::BATTLES, 9);
  EXPECT_EQ(titles(), 0u);
  Did(ann, Goal::BATTLES);
  EXPECT_EQ(titles(), 1u);
}

TEST_F(Newcomer, WhatIsHisForATimeIsTakenOffWhenItEnds) {
  constexpr std::uint32_t kRing = 6, kPriest = 11;   // a frame and a title, each for a month
  // The item's number is a base plus the number of what it gives: 1502000 + 6 = 1502006 for the
  // frame, 1502300 + 11 = 1502311 for the title.
  Give(ann, 1502000 + kRing, 1);
  Give(ann, 1502300 + kPriest, 1);
  // Both are references into the room and not copies, so the checks after each MoveClock see the
  // lists as they have become.
  const auto& frames = ann.Kept(PROTO_FRAME::SM_FRAME_LIST).frame_list;
  const auto& titles = ann.Kept(PROTO_ROLETITLE::SM_ROLETITLE_LIST);
  // He puts on the piece he owns, named by its frameid, while the role shows its kind,
  // RoleFrameStdID. The newest piece is at the back of the list.
  Ask(PROTO_FRAME::CM_FRAME_ADORN, {.frameid = frames.back()->frameid});
  Ask(PROTO_ROLETITLE::CM_ROLETITLE_EQUIP, {.titleid = titles.roletileinfo.back()->titleid});
  const auto& role = *ann.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  EXPECT_EQ(role.RoleFrameStdID, kRing);
  EXPECT_EQ(titles.equipedtitlestdid, kPriest);
  world.MoveClock("8 days");
  EXPECT_EQ(titles.equipedtitlestdid, kPriest);
  EXPECT_EQ(role.RoleFrameStdID, kRing);
  // With the 8 days before, 38 have passed, which is more than a month. Both must then leave their
  // lists, and what he wears must go back to 0, so that nothing points to a thing he no longer
  // has.
  world.MoveClock("30 days");
  EXPECT_EQ(titles.equipedtitlestdid, 0u);
  EXPECT_FALSE(FindBy(titles.roletileinfo, &PROTO_ROLETITLE::RoleTitleInfo::titlestdid, kPriest));
  EXPECT_EQ(role.RoleFrameStdID, 0u);
  EXPECT_EQ(frames.size(), 1u) << "the one that came with his commission";
}

TEST_F(Newcomer, HisConfirmedNameIsRewardedOnce) {
  const auto letters = [&] { return ann.Kept(PROTO_EMAIL::SM_LIST).Emails.size(); };
  const std::size_t before = letters();
  // The same request is made twice, and the two together may add only one letter.
  for (int i = 0; i < 2; ++i) (*FindAnswer(PROTO_IDENTITY::CM_IDENTITY))(ann, "");
  EXPECT_EQ(letters(), before + 1);
}

TEST_F(Newcomer, HisPortsTasksBeginWithTheFirstChapterAndCountWhatHeDoes) {
  using namespace PROTO_NAVALPORT_TASK;
  constexpr std::uint32_t kAFullLoad = 100106;   // supplies are to be collected once
  (*FindAnswer(CM_NP_TASK_LIST))(ann, "");
  // Reads the progress without asking for the list again, so the second reading shows that
  // collecting itself brings the kept task up to date.
  const auto collected = [&] {
    return FindBy(ann.Kept(SM_NP_TASK_LIST).tasklist, &TTask::taskstdid, kAFullLoad)->progress1;
  };
  EXPECT_EQ(collected(), 0u);
  (*FindAnswer(PROTO_NAVALPORT_MONEY_BUILDING::CM_COLLECT))(ann, "");
  EXPECT_EQ(collected(), 1u);
}

TEST_F(Newcomer, HisPortsLogBeginsWithWhatHappensThere) {
  using namespace PROTO_NAVALPORT_TASK;
  constexpr std::uint32_t kPortLog = 100104, kShipyard = 1002;
  // Asks for the list anew before each reading, unlike the test above, so the count may be brought
  // up to date either by the news or by the request.
  const auto counted = [&] {
    (*FindAnswer(CM_NP_TASK_LIST))(ann, "");
    return FindBy(ann.Kept(SM_NP_TASK_LIST).tasklist, &TTask::taskstdid, kPortLog)->progress1;
  };
  EXPECT_EQ(counted(), 0u);
  Report(ann, PortNews::Opened, kShipyard, 1);
  EXPECT_EQ(counted(), 1u);
}

TEST_F(Newcomer, WhoIsThereAsADayBeginsHasComeOnItToo) {
  // Nobody reads what is sent here; having a callback is what makes him present when the day
  // changes.
  world.OfAccount("ann").send = [](Command, const std::string&) {};
  // Going to noon first puts the change of day well away from the first reading, at whatever hour
  // the test is run.
  world.MoveClock("12:00");
  world.MoveClock("1 hour");
  const std::uint32_t before = DoneSoFar(ann, Goal::LOGIN);
  world.MoveClock("tomorrow");
  world.MoveClock("1 hour");
  EXPECT_EQ(DoneSoFar(ann, Goal::LOGIN), before + 1);
}

TEST_F(Newcomer, TheMorningBringsANewDayAndItsGift) {
  std::set<std::string> told;
  world.OfAccount("ann").send = [&](Command command, const std::string&) {
    told.insert(FindCommand(Direction::FromServer, command)->name);
  };
  world.MoveClock("12:00");
  world.MoveClock("1 hour");
  const auto& days = ann.Kept(PROTO_THE7DAYACTIVITY::SM_8DAY_TASK_INFO);
  const std::uint32_t today = days.day_count;
  // The moves before this one may have sent messages, too; only what the new day itself brings is
  // to be found in the set.
  told.clear();
  world.MoveClock("tomorrow");
  world.MoveClock("1 hour");
  EXPECT_EQ(days.day_count, today + 1);
  EXPECT_TRUE(told.contains("PROTO_THE7DAYACTIVITY.SM_8DAY_TASK_INFO")) << "his page would call today tomorrow";
  EXPECT_TRUE(told.contains("PROTO_TASKMANAGE.SM_UPDATE"));
}

TEST_F(Newcomer, ATaskPaysTheGoldThatItShowsForHisLevel) {
  using namespace PROTO_TASK;
  constexpr int kMorningSortie = 1001;
  auto& role = *ann.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  // At level 3 the gold is expected to be what Stage3RewardNum1 of the task's row says.
  role.Level = 3;
  (*FindAnswer(CM_LIST))(ann, "");
  Did(ann, Goal::BATTLES);
  // Taken after the battle, so that gold which the battle may bring isn't counted as the task's.
  const auto before = role.Gold;
  Ask(CM_REWARDS, {.taskid = kMorningSortie});
  EXPECT_EQ(int(role.Gold - before), GetMetaData<StdTask>(kMorningSortie)->Stage3RewardNum1);
}

TEST_F(Newcomer, EachDayOfTheFirstWeekHasItsTraining) {
  using namespace PROTO_TASK;
  // The training of a day is task 3000 + day, so 3002 for the second. The request comes before the
  // reading so that the status is that of the present moment.
  const auto statusOf = [&](int day) {
    (*FindAnswer(CM_NEW_PLAYER))(ann, "");
    const auto& tasks = ann.Kept(SM_LIST).tasks;
    return FindBy(tasks, &TTaskInfo::taskid, std::uint32_t(3000 + day))->status;
  };
  EXPECT_EQ(statusOf(1), ETaskStatus_runing);
  // The parts of both days are done on the first. Day 1 can be rewarded at once, while day 2 stays
  // running until 24 hours have passed and then needs no further deed.
  for (const int part : {3111, 3112, 3121, 3122}) {   // of the first two days
    const auto row = GetMetaData<StdTask>(part);
    Did(ann, Goal(row->completeCondition), std::uint32_t(row->ConditionP1));
  }
  EXPECT_EQ(statusOf(1), ETaskStatus_waitReward);
  EXPECT_EQ(statusOf(2), ETaskStatus_runing) << "it hasn't begun";
  world.MoveClock("24 hours");
  EXPECT_EQ(statusOf(2), ETaskStatus_waitReward);
  // This makes 72 hours in all, so the third day is over with nothing done for it.
  world.MoveClock("48 hours");
  EXPECT_EQ(statusOf(3), ETaskStatus_expire);
  EXPECT_EQ(statusOf(1), ETaskStatus_waitReward) << "an earned prize stays";
}

// He was made after midnight, and plays again and again.
TEST_F(Newcomer, AllThatCountsHisDaysNamesTheSameOne) {
  using namespace PROTO_RECHARGE_LOGIN;
  using namespace PROTO_THE7DAYACTIVITY;
  // The hour matters for the role that is made next, so the test needs a captain of its own: the
  // fixture's was created before the clock was moved.
  world.MoveClock("1:05");
  Captain& account = world.OfAccount("bea");
  account.send = [](Command, const std::string&) {};
  Room bea = world.RoomOf(account);
  world.Meet(account);
  (*FindAnswer(PROTO_ROLE::CM_CREATE_ROLE))(bea, Encode(PROTO_ROLE::TCM_CREATE_ROLE{.RoleName = "Bea"}));
  world.Enter(account);
  const auto gifts = SortedBy(&StdRechargeLogin::Day, EveryRow<StdRechargeLogin>());
  // Asks for the gift of a day and tells whether it counts as taken afterwards. It really takes
  // the gift, so asking again on the same day still gives true. Sorted by Day, the gift of day 1
  // is at index 0.
  const auto canTake = [&](std::uint32_t day) {
    const auto id = std::uint32_t(gifts[day - 1]->Id);
    (*FindAnswer(CM_RECHARGE_LOGIN_GET_REWARD))(bea, Encode(TCM_RECHARGE_LOGIN_GET_REWARD{.RechargeLoginStdID = id}));
    return FindBy(bea.Kept(SM_RECHARGE_LOGIN_INFO).RewardStatus, &TRewardStatus::RechargeLoginStdID, id)
        ->IsGetFreeReward;
  };
  // MoveClock goes on to the next time the clock shows this hour. From 1:05 to 0:30 is less than
  // 24 hours and yet makes it day 2, so it is midnight that counts and not the time since he was
  // made. All three counters must agree at each step.
  for (const auto& [time, day] :
       {std::pair("1:10", 1u), {"14:00", 1u}, {"0:30", 2u}, {"6:00", 2u}, {"23:50", 2u}, {"5:00", 3u}}) {
    world.MoveClock(time);
    EXPECT_EQ(bea.Kept(SM_8DAY_TASK_INFO).day_count, day) << time;
    EXPECT_EQ(bea.Kept(SM_CREATE_ROLE_DAYTIME).daytime, day) << time;
    EXPECT_TRUE(canTake(day) && !canTake(day + 1)) << time;
  }
}

TEST_F(Newcomer, WhatHeLeftAtTheHarbourGiftsFollowsHim) {
  const auto last = SortedBy(&StdRechargeLogin::Day, EveryRow<StdRechargeLogin>()).back();
  const auto isSent = [&] {
    return AnyOf(ann.Kept(PROTO_EMAIL::SM_LIST).Emails, [&](auto& letter) {
      return bool(FindBy(letter->items, &PROTO_EMAIL::TItemInfo::id, std::uint32_t(last->FreeAwardId1)));
    });
  };
  // Six days on he is in his seventh day and can still fetch the gift; two days later the week is
  // over and the letter must have come.
  world.MoveClock("6 days");
  EXPECT_FALSE(isSent()) << "he may still take it himself";
  world.MoveClock("2 days");
  EXPECT_TRUE(isSent());
}

TEST_F(Newcomer, ANewMonthDoesNotTakeHisDaysOfSigningIn) {
  using namespace PROTO_SIGN_IN;
  (*FindAnswer(CM_SIGNIN))(ann, "");
  const auto& calendar = *ann.Kept(SM_SIGNIN_INFO).SignInData[0];
  const auto& month = ann.Kept(SM_UPDATE_MONTH_SIGN).MonthSign;
  // The month is remembered and the days go by one at a time until it changes, so the test works
  // from any date.
  const std::uint32_t before = month->Cur_Month;
  while (month->Cur_Month == before) world.MoveClock("tomorrow");
  EXPECT_EQ(month->MonthSignCount, 0u);
  // The monthly count has gone back to 0, but the other calendar still has his one day signed and
  // the second open.
  EXPECT_TRUE(calendar.Data[0]->bSignIn && !calendar.Data[1]->bSignIn);
}

TEST_F(Newcomer, GoldOfPassesThatHeDidNotTakeComesWithALetterThatSaysSo) {
  constexpr std::uint32_t kOfPasses = 68;
  const std::uint32_t gold = AmountOf(ann, WARSHIP::ECurrencyType_Gold);
  world.MoveClock("tomorrow");   // he has logged in, which some of them pay for
  // The gold must not go into his purse unasked; it waits in the letter.
  EXPECT_EQ(AmountOf(ann, WARSHIP::ECurrencyType_Gold), gold);
  const auto letters = [&] {
    return AllBy(ann.Kept(PROTO_EMAIL::SM_LIST).Emails, &PROTO_EMAIL::TEmail::Template, kOfPasses);
  };
  ASSERT_EQ(letters().size(), 1u);
  // Copied as a number, because the same letter is expected to grow: if it holds 8000 now, it must
  // hold at least 16000 after the next day.
  const std::uint32_t first = letters()[0]->items[0]->count;
  EXPECT_GE(first, 8000u);
  Did(ann, Goal::LOGIN);
  world.MoveClock("tomorrow");
  ASSERT_EQ(letters().size(), 1u) << "it holds yesterday's, too";
  EXPECT_GE(letters()[0]->items[0]->count, first + 8000u);   // a pass may begin or end that day
}

TEST_F(Newcomer, FuelComesBackAndCanBeBought) {
  const auto fuel = [&] { return ann.Kept(PROTO_STAMINA::SM_STAMINA).Value; };
  world.Pass();
  Burn(ann, 150);
  EXPECT_EQ(fuel(), 50u);
  (*FindAnswer(PROTO_STAMINA::CM_STAMINA_BUY))(ann, "");
  EXPECT_EQ(fuel(), 110u);
  world.Pass();
  world.MoveClock("1 hour");
  // Of a full 200 he burnt 150, which left 50, and buying added 60. An hour gives 12, so 110
  // becomes 122; nine more would give 108 and make 230, but it stops at 200.
  EXPECT_EQ(fuel(), 122u);
  world.MoveClock("9 hours");
  EXPECT_EQ(fuel(), 200u);
}

TEST_F(Newcomer, TheBottleHoldsSomethingEveryTwoHours) {
  using namespace PROTO_COLOR_EGG;
  // Judges by his gold and not by the reply. Each call opens the bottle, so the second one, right
  // after the first, is itself the test that it is empty.
  const auto found = [&] {
    const auto before = ann.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Gold;
    (*FindAnswer(CSM_EGG_OPEN))(ann, "");
    return ann.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Gold > before;
  };
  EXPECT_TRUE(found());
  EXPECT_FALSE(found());
  world.MoveClock("2 hours");
  EXPECT_TRUE(found());
}

TEST_F(Newcomer, ADeletedRoleIsGoneAndTheLastOneStays) {
  using namespace PROTO_ROLE;
  auto& roles = ann.Kept(SM_ROLE_LIST).Roles;
  // Writes two roles straight into the list the room keeps, which the handler then works on.
  // Deleting "a" leaves "b"; deleting "b" must change nothing, since it is the only one left.
  roles = {TRoleDigest{.RoleID = "a"}, TRoleDigest{.RoleID = "b"}};
  Ask(CM_DELETE_ROLE, {.RoleID = "a"});
  Ask(CM_DELETE_ROLE, {.RoleID = "b"});
  ASSERT_EQ(roles.size(), 1u);
  EXPECT_EQ(roles[0]->RoleID, "b");
}
