// What the client knows of the player: clock, voice, titles and what pops up.
#include "core/stages/run_flags.h"
#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/global/activities/digger.h"
#include "data/global/activities/sign_in.h"
#include "data/global/player/lock_function.h"
#include "data/global/player/role_titles.h"
#include "data/global/player/servers.h"
#include "data/tables/feature_ids.h"
#include "messages/PROTO_ROLETITLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SIGN_IN.h"
#include "tables/StdFunctionUnlock.h"
#include "tables/StdMonthsign.h"
#include "tables/StdRoleTitle.h"
#include "tables/StdVip.h"
#include "tests/fixtures/state.h"
#include "ui/notices/pop_up_queue.h"

using PlayerState = State;

// Server time and GameTime() run on the same gClock but answer to different events. Each
// SetServerTime moves the server's time, while GameTime() goes on counting through a second call
// within one login, so an end reckoned from it stays valid.
TEST_F(PlayerState, WhatEndsByTheClockStaysWhenTheServerTellsTheTimeAgain) {
  gClock.seconds = 100;
  SetServerTime(1000);
  // The 2.7 seconds since the server told its time count as whole seconds only: 1000 + 2.7 gives
  // 1002, cut off and not rounded up to 1003.
  gClock.seconds += 2.7;
  EXPECT_EQ(CurServerTime(), 1002);
  gClock.seconds = 112;
  const float end = GameTime() + 600;
  gClock.seconds = 400;
  // The clock has gone 300 seconds since the first time was told, yet the server now says 5000.
  // CurServerTime() must jump to that, and GameTime() must not: at 712 exactly 600 seconds have
  // passed since 112, so it equals end.
  SetServerTime(5000);
  EXPECT_EQ(CurServerTime(), 5000);
  gClock.seconds = 712;
  EXPECT_EQ(GameTime(), end);
  // A login followed by the first time from the server starts GameTime() again at 0, though gClock
  // still stands at 712. An end kept from the login before has no meaning after this.
  Login();
  SetServerTime(9000);
  EXPECT_EQ(GameTime(), 0);
}

TEST_F(PlayerState, AVoiceIsTheMomentWhenTheRoleWasMade) {
  // Either of the last two groups alone gives 1, but both together give 10000001, so they are not
  // simply added. A role with a group too few, with letters, or with no text gives 0 instead of
  // failing, and a well-formed role can give 0 too.
  const std::pair<const char*, std::uint32_t> voices[] = {{"1-1-20140101-000001-0000000", 1},
                                                          {"1-1-20140101-000000-0000001", 1},
                                                          {"1-1-20140101-000001-0000001", 10000001},
                                                          {"1-1-20140101-000000-0000000", 0},
                                                          {"1-1-20240102-030405", 0},
                                                          {"a-b-c-d-e", 0},
                                                          {"", 0}};
  for (auto [role, voice] : voices) EXPECT_EQ(GetPlayerVoiceId(role), voice) << role;
}

TEST_F(PlayerState, TheLobbysVersionDecidesWhatItKnows) {
  const std::pair<const char*, int> versions[] = {{"2.0.0", ZuiXin},
                                                  {"1.0.1.7", ZuiXin},
                                                  {"1.0.0", YiDianSanDianEr},
                                                  {"1.0", YiDianErDianSan},
                                                  {"0.9.9", YiDianErDianSan}};
  for (auto [version, known] : versions) {
    Datas<Servers>().ServerVersionInfo = PROTO_ROOM_MAIN::TSM_READY{.version = version};
    EXPECT_EQ(Datas<Servers>().GetCurClientVersion(), known) << version;
  }
}

TEST_F(PlayerState, PopUpsWaitForEachOther) {
  using Kind = MainUIElasticFrameEnum;
  auto& queue = Datas<PopUpQueue>();
  std::string opened;
  queue.AddMainUIElasticFrame({Kind::GameNotice, [&] { opened += "notice "; }});
  // A kind that already waits isn't taken a second time, so this callback never runs and "again "
  // is missing from opened.
  queue.AddMainUIElasticFrame({Kind::GameNotice, [&] { opened += "again "; }});
  queue.AddMainUIElasticFrame({Kind::LimitedTimeGift, [&] { opened += "gift "; }});
  for (const Kind kind : {Kind::GameNotice, Kind::LimitedTimeGift}) {
    // In the second round this also shows that the extra removal of GameNotice in the first left
    // the gift waiting.
    EXPECT_FALSE(queue.MainUIElasticFramAllEnd);
    queue.OpenMainUIElasticFrame();
    queue.RemoveMainUIElasticFrame(kind);
    // GameNotice is already gone here in both rounds. Removing a kind that isn't waiting must
    // change nothing.
    queue.RemoveMainUIElasticFrame(Kind::GameNotice);   // which he has read once more by himself
  }
  EXPECT_FALSE(queue.IsOpenMainUIElasticFrame());
  EXPECT_EQ(opened, "notice gift ");
  EXPECT_TRUE(queue.MainUIElasticFramAllEnd);
}

TEST_F(PlayerState, TheWornTitleComesFirstAndFeatureTitlesAreListedOnce) {
  using namespace PROTO_ROLETITLE;
  for (int id : {901, 902, 903})
    SetMetaData(
        StdRoleTitle{.id = id, .type = id == 901 ? 1 : 4, .time = 60, .customidChange = 1, .customidNoChanged = 1});
  auto& titles = Datas<RoleTitles>();
  // The player owns 901 and 902 but not 903. The list shows 903 all the same, for its type 4, and
  // 902, which is both owned and of that type, must not come twice.
  titles.mRoleTitleInfos = {RoleTitleInfo{.titleid = "a", .titlestdid = 901},
                            RoleTitleInfo{.titleid = "b", .titlestdid = 902}};
  titles.mQuipedTitleID = 902;
  List<std::uint32_t> listed;
  // The list may hold titles from other rows too, so only the ids from 901 to 909 are compared.
  for (auto& title : titles.GetRleiTitleSortList(0))
    if (title->titlestdid > 900 && title->titlestdid < 910) listed.push_back(title->titlestdid);
  EXPECT_EQ(listed, (List<std::uint32_t>{902, 901, 903}));
  // No owned title stands behind 903, so its data is made from the table row, and duetime is the
  // row's time of 60.
  EXPECT_EQ(titles.GetRoleTitleData(903u)->duetime, 60u);
  const auto changes = titles.GetCanChangeTitles(901);
  ASSERT_EQ(changes.size(), 5u);
  EXPECT_EQ(changes[1]->id, 902);
  // Places in this list can be empty, so whoever walks through it has to test each entry before
  // using it.
  EXPECT_FALSE(changes[2]);
}

TEST_F(PlayerState, AMonthsRewardWaitsOnceItsDaysAreThere) {
  using namespace PROTO_SIGN_IN;
  SetMetaData(StdMonthsign{.Monthsign = 77, .SignCount1 = 3, .SignCount2 = 7, .SignCount3 = 15, .SignCount4 = 28});
  auto& days = Datas<SignIn>();
  EXPECT_FALSE(days.bIsMonthSignInCanAward());
  // Eight days reach the steps at 3 and 7 but not the one at 15. Only the step at 3 is recorded as
  // awarded, so the one at 7 still waits.
  days.MonthSignInfo = TMonthSign{
      .Cur_Month = 77, .MonthSignCount = 8, .MonthSignRecord = {TMonthRecord{.SignCount = 3, .bAward = true}}};
  EXPECT_TRUE(days.bIsMonthSignInCanAward());
  days.MonthSignInfo->MonthSignRecord.push_back(TMonthRecord{.SignCount = 7, .bAward = true});
  EXPECT_FALSE(days.bIsMonthSignInCanAward());
}

TEST_F(PlayerState, TheDiggerPopsUpOnceADayThatBeginsAtFour) {
  SetTimeZone("UTC");
  // Asking also counts as showing: a second call on the same day answers false, so the order of
  // the checks below matters.
  const auto isShown = [](int month, int day, int hour) {
    SetServerTime(UnixSecondsOf({2026, month, day, hour, 30}));
    return IsShowDiggerFrame();
  };
  // Half past three still belongs to the day before, so the frame may show again an hour later, at
  // 4:30. At 23:30 that same day isn't over.
  EXPECT_TRUE(isShown(3, 5, 3));
  EXPECT_TRUE(isShown(3, 5, 4));
  EXPECT_FALSE(isShown(3, 5, 23));
  // The day of the month is 5 again, so comparing that number alone would wrongly keep the frame
  // hidden.
  EXPECT_TRUE(isShown(4, 5, 23)) << "a month later";
  SetTimeZone(nullptr);
}

TEST_F(PlayerState, TheDiggersRecordKeepsFiftyLinesForEachRole) {
  // Of 52 lines the two oldest are dropped, which leaves 3 to 52 with the oldest in front.
  for (int line = 1; line <= 52; ++line) UpdateDigRecord(Format("{0} @ 3", line));
  EXPECT_EQ(ReadDigRecord().size(), 50u);
  EXPECT_EQ(ReadDigRecord()[0], "3 @ 3");
  Login("other");
  EXPECT_TRUE(ReadDigRecord().empty());
}

TEST_F(PlayerState, ALockedFeatureTellsWhichLevelOpensIt) {
  SetMetaData(StdFunctionUnlock{.ID = FunctionPreviewHelper::TuZhuang, .unlockLevel = 7});
  // The list of functions holds a word and an empty piece between its numbers. Neither may keep
  // the search from finding LockEsports, and the answer is vipLv, not vipIndex.
  SetMetaData(StdVip{.vipIndex = 900, .vipLv = 44, .open_function1 = "x||12|6"});
  EXPECT_EQ(LockFunction::GetLockdFunLevel(LockPaint), 7);
  // A feature that no row opens gives -1, for the level as for the VIP level.
  EXPECT_EQ(LockFunction::GetLockdFunLevel(LockedFunc(99)), -1);
  EXPECT_EQ(LockFunction::GetLockdFunVIPLevel(LockEsports), 44);
  EXPECT_EQ(LockFunction::GetLockdFunVIPLevel(LockSkill), -1);
}
