// The day's challenges: who may do which, and a card that is changed for another.
#include "data/global/activities/challenges.h"

#include "data/global/player/player.h"
#include "data/global/player/tasks.h"
#include "data/global/shops/cards.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SPECIALTASK.h"
#include "tables/StdDayRestrict.h"
#include "tables/StdDayTask.h"
#include "tasks/challenges/DayTaskUILogic.h"
#include "tasks/secretary/errands.h"
#include "tests/fixtures/lobby.h"
#include "ui/framework/lookup.h"
using namespace PROTO_DIAMOND;
using namespace PROTO_SPECIALTASK;

namespace {
// Checks the day's challenges from the rule that admits a player to the cards on the screen. The
// fixture makes a player of rank 10 and VIP level 2, and the tests add rows to the tables, hand
// the client messages as if from the server and read the cards or the command that was sent. Rows
// have to be set before the messages that name them. The player is shared data, so he is forgotten
// after each test.
struct Challenges : Lobby, testing::Test {
  Challenges() {
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.MilitaryRank = 10};
    Datas<Player>().PlayerVIPLevel = 2;
  }
  ~Challenges() override { ForgetPlayer(); }
};
}

TEST_F(Challenges, SomeAreForRanksOrOwnersOfACard) {
  struct Case {
    int vip, rank, category;
    bool before, after;   // the player buys something and all cards
  };
  // Rank and VIP level are lower bounds that include their own value: 2 and 10 admit this player,
  // 3 and 11 don't. Categories 0 and 5 are open from the start, 1 to 4 and 6 after the purchases.
  // The last case needs both: its category is met in the end, but VIP level 3 still isn't.
  const Case cases[] = {{0, 0, 0, true, true},    {2, 10, 0, true, true}, {3, 0, 0, false, false},
                        {0, 11, 0, false, false}, {0, 0, 1, false, true}, {0, 0, 2, false, true},
                        {0, 0, 3, false, true},   {0, 0, 4, false, true}, {0, 0, 5, true, true},
                        {0, 0, 6, false, true},   {3, 0, 3, false, false}};
  // The pointer to a member picks the column, so the same rows are checked before and after the
  // purchases. Row 1 is set anew for each case.
  const auto check = [&](bool Case::* expected) {
    for (const Case& one : cases) {
      SetMetaData(StdDayRestrict{
          .daytaskid = 1, .daytaskvip = one.vip, .daytaskrank = one.rank, .daytaskcategory = one.category});
      EXPECT_EQ(MayDo({.stdTaskRestrictId = 1}), one.*expected) << one.vip << " " << one.rank << " " << one.category;
    }
  };
  check(&Case::before);
  Datas<Cards>().mFirstRecharge = TSM_FIRST_RECHARGE{.status = ERewardStatus_finish};
  for (const ECardId id : {ECardId_Week, ECardId_Month, ECardId_NewPlayer, ECardId_Member})
    Datas<Cards>().ListCard.push_back(TCard{.Id = id, .Remain = 1, .RemainDays = 1});
  check(&Case::after);
}

TEST_F(Challenges, MasksAndTheSecretarysCountAgreeWhateverWasShownBefore) {
  const std::pair<int, int> conditions[] = {{0, 0}, {0, 1}, {0, 2}, {0, 3}, {0, 4}, {0, 5},
                                            {0, 6}, {3, 0}, {2, 0}, {3, 3}, {1, 2}, {0, 7}};   // VIP level, category
  int count = 0;
  // The rows get the ids 1 to 12 in the order of the list. The window of three below starts at 10
  // at the latest and so ends with row 12.
  for (const auto& [vip, category] : conditions)
    SetMetaData(StdDayRestrict{.daytaskid = ++count, .daytaskvip = vip, .daytaskcategory = category});
  for (int id : {1, 2, 3}) SetMetaData(StdDayTask{.protoID = id, .TaskType = 1, .level = 1, .ConditionP1 = 4});
  Open<DayTaskUILogic>();
  Frame();
  Frame();
  // The screen stays open all the while, so a mask left over from the window before would spoil
  // the count. With first = 1 the categories are 0, 1 and 2; without purchases only 0 is open,
  // which makes "0/1". With first = 2 they are 1, 2 and 3, all closed, and the text is empty, not
  // "0/0".
  for (std::uint32_t first = 1; first <= 10; ++first) {   // three cards show them in turn
    TSM_SPECIALTASK_LIST list;
    for (std::uint32_t i = 0; i < 3; ++i)
      list.list.push_back(
          stSpecialTask{.id = Format("{0}", i), .stdid = i + 1, .stdTaskRestrictId = first + i, .taskidx = i});
    Receive(SM_SPECIALTASK_LIST, list);
    int masked = 0;
    for (int card : {0, 1, 2})
      masked += GetUIGameObject(CellOf(GetUI<DayTaskUILogic>(), "TagGrid", card), "MaskBtn")->IsActive();
    const std::string count = masked < 3 ? Format("0/{0}", 3 - masked) : "";
    EXPECT_EQ(Secretary::GetTaskProgress(Secretary::TaskType::DayTask, {}), count) << first;
  }
}

TEST_F(Challenges, AnyKindHasATab) {
  for (int id : {1, 2}) SetMetaData(StdDayTask{.protoID = id, .taskName = ToText(id), .TaskType = id - 1, .level = 1});
  Open<DayTaskUILogic>();
  Frame();
  Frame();
  // No row has the id 3, so the last challenge must appear on neither tab and must not disturb the
  // others.
  Receive(SM_SPECIALTASK_LIST, {.list = {stSpecialTask{.id = "a", .stdid = 1}, stSpecialTask{.id = "b", .stdid = 2},
                                         stSpecialTask{.id = "not in the rules", .stdid = 3}}});
  auto& screen = GetUI<DayTaskUILogic>();
  EXPECT_EQ(TextsOf(screen, "TaskNameLabel"), "1");
  Touch(&CellOf(screen, "TypeGrid", 1));
  Frame();
  EXPECT_EQ(TextsOf(screen, "TaskNameLabel"), "2");
}

TEST_F(Challenges, TheQuestionForAnotherNamesItsPrice) {
  SetLocalText("ID_Question_Price", "Price: {0}");
  SetMetaData(StdDayTask{.protoID = 1, .taskName = "Sail"});
  Receive(SM_SPECIALTASK_LIST, {.list = {stSpecialTask{.id = "a", .stdid = 1}}});
  // Of 4 changes 3 are left, so one is spent, and with it the single free one. The next costs 20,
  // and type 1 is shown as diamonds. Texts that weren't set appear as their ids.
  Receive(SM_SPECIALTASK_REFRESH_INFO, {.freerefreshtotalnum = 1,
                                        .paymentrefreshtype = 1,
                                        .paymentrefresh = 20,
                                        .refreshtotalnummax = 4,
                                        .refreshsurplusnum = 3});
  Open<DayTaskUILogic>();
  Pass(0.5f);
  Touch(GetUIGameObject(CellOf(GetUI<DayTaskUILogic>(), "TagGrid", 0), "FreshBtn"));
  Pass(0.2f);
  EXPECT_EQ(TextOf(*UIByName("DialogUILogic"), "Description"), "ID_ExtreTask_IsRefreshTaskTest\nPrice: 20 ID_Diamond");
}

TEST_F(Challenges, ACardTurnsOverWhenItsChallengeIsChanged) {
  for (int id : {1, 2, 3})
    SetMetaData(StdDayTask{.protoID = id, .taskName = ToText(id), .TaskType = 1, .level = id, .ConditionP1 = 4});
  Receive(SM_SPECIALTASK_LIST, {.list = {stSpecialTask{.id = "a", .stdid = 1, .taskidx = 0},
                                         stSpecialTask{.id = "b", .stdid = 2, .taskidx = 1}}});
  // refreshsurplusnum isn't given and so is 0, which hides the button.
  Receive(SM_SPECIALTASK_REFRESH_INFO, {.freerefreshtotalnum = 1, .refreshtotalnummax = 1});
  Open<DayTaskUILogic>();
  Frame();
  Frame();
  const auto names = [] { return TextsOf(GetUI<DayTaskUILogic>(), "TaskNameLabel"); };
  const auto button = [](int card) {
    return GetUIGameObject(CellOf(GetUI<DayTaskUILogic>(), "TagGrid", card), "FreshBtn");
  };
  EXPECT_EQ(names(), "1, 2");
  EXPECT_FALSE(button(0)->IsActive());   // no changes are left
  // The new challenge is known at once, but the card keeps the old name until it has turned; 0.6
  // seconds are enough for that.
  Receive(SM_SPECIALTASK_UPDATE, {.oldid = "a", .newtask = stSpecialTask{.id = "c", .stdid = 3}});
  EXPECT_EQ(names(), "1, 2");
  Pass(0.6f);
  EXPECT_EQ(names(), "3, 2");
  // Old and new id are the same here, so this is progress and not a change: param1 has reached the
  // 4 of ConditionP1. The button that asks for another challenge now claims the prize, without a
  // wait for the card to turn.
  Receive(SM_SPECIALTASK_UPDATE,
          {.oldid = "b", .newtask = stSpecialTask{.id = "b", .stdid = 2, .status = 1, .param1 = 4, .taskidx = 1}});
  Touch(button(1));
  EXPECT_EQ(Sent(CM_SPECIALTASK_GETAWARD).id, "b");
}
