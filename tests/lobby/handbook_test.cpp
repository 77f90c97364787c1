// The handbook's pages, chapters and rewards.
#include "data/global/guides/handbook.h"
#include "engine/scene/scene_tree.h"
#include "handlers/guides/handbook.h"
#include "lobby/handbook/HandBookUILogic.h"
#include "messages/PROTO_MANUAL.h"
#include "tables/StdManualPage.h"
#include "tables/StdTaskManage.h"
#include "tests/fixtures/captain_here.h"

namespace {
// Drives the handbook screen by taps and compares what its pages show. The server's handbook data
// is asked for in the constructor, so the request comes before a test's own steps. Spreads are
// told apart by the texts of their Bottomd labels, which Shown joins. Tests that need another
// layout change the page rows through ChangePages before they open the book.
struct HandbookHere : CaptainHere {
  HandbookHere() { SendServerGetManualInfo(); }
  static std::string Shown(const UIBase& book) { return TextsOf(book, "Bottomd"); }
};

TEST_F(HandbookHere, BackwardsOneSeesTheSameSpreads) {
  auto& book = Open<HandBookUILogic>();
  Pass(1);
  TapCell(book, "Catalog", 0);   // the first catalogue
  Tap(book, "PreviousPage");
  List<std::string> seen{Shown(book)};
  // The loop ends where the forward button is hidden, so seen runs from the cover to the last
  // spread.
  while (IsShown(book, "NextPage")) {
    Tap(book, "NextPage");
    seen.push_back(Shown(book));
  }
  EXPECT_EQ(seen.size(), 5u);   // cover, three catalogues, end
  // The book already stands at the last spread, seen[4], so the way back starts at seen[3] and
  // ends at seen[0].
  for (int i = int(seen.size()) - 2; i >= 0; --i) {
    Tap(book, "PreviousPage");
    EXPECT_EQ(Shown(book), seen[i]);
  }
}

TEST_F(HandbookHere, ARewardLeadsToTheNextSection) {
  auto& book = Open<HandBookUILogic>();
  Pass(1);
  EXPECT_EQ(Datas<Handbook>().CurManualID, 1101);
  Tap(book, "RightPage/ReciveBtn");
  EXPECT_TRUE(Datas<Handbook>().IsManualAwardRecived(1101, ManualAward_Normal));
  EXPECT_EQ(Datas<Handbook>().CurManualID, 1102);
  EXPECT_EQ(TextOf(book, "RightPage/GoldNum"), "100  [7c93a8][s]200[/s][-]");
}

// Hands a copy of each row to the callback and stores it only if that returns true, so a callback
// has to change the page and report it.
static void ChangePages(auto change) {
  for (const auto& page : GetManualPages()) {
    StdManualPage changed = *page;
    if (change(changed)) SetMetaData(std::move(changed));
  }
}
TEST_F(HandbookHere, PagesKeepTheirSidesWhereNoGoldFollowsAReward) {
  ChangePages([](StdManualPage& page) {
    const bool isForGold = KindOf(page) == BookPage::GoldReward;
    if (isForGold) page.chapter_id = 99;
    return isForGold;
  });
  // Writes each spread as its two page ids, with 0 for an empty right side, so that whole layouts
  // compare as one string.
  const auto pages = [] {
    std::string all;
    for (const Spread& one : SpreadsOfChapter(1, 11))
      all += Format("{0}-{1} ", one.left->page_id, one.right ? one.right->page_id : 0);
    return all;
  };
  const std::string before = pages();
  SendServerGetManualAward(ManualAward_Normal, 1101);
  // Without the reward nothing would have changed, and equal layouts would prove nothing.
  ASSERT_TRUE(Datas<Handbook>().IsManualAwardRecived(1101, ManualAward_Normal));
  EXPECT_EQ(pages(), before);
}

TEST_F(HandbookHere, ItOpensAtTheTasksThatAreLeft) {
  using namespace PROTO_MANUAL;
  ChangePages([](StdManualPage& page) {   // so that the two task pages of the second section lie on two spreads
    const bool isReward = KindOf(page) == BookPage::Reward || KindOf(page) == BookPage::GoldReward;
    const bool goes = page.manual_id == 1101 && isReward;
    if (goes) page.chapter_id = 99;
    return goes;
  });
  // Answers with section 1102 and returns the spread at which the book then opens. With true, the
  // tasks of group 11021 have reached their ConditionP1 while those of 11022 stay at 0.
  const auto spreadAfter = [&](bool isFirstPageDone) {
    TSM_SM_MANUALINFO section{.manualstdid = 1102};
    for (const int group : {11021, 11022})
      for (const auto& task : GetManaualTaskList(group))
        section.tasklist.push_back(
            TTask{.taskid = ToText(task->protoID),
                  .taskstdid = std::uint32_t(task->protoID),
                  .progress = isFirstPageDone && group == 11021 ? std::uint32_t(task->ConditionP1) : 0});
    room.Kept(SM_MANUALINFO) = section;
    SendServerGetManualInfo();
    auto& book = Open<HandBookUILogic>();
    Pass(1);
    const std::string shown = Shown(book);
    // The book has to be gone before the second call, which must choose its spread afresh.
    book.Close();
    Pass(0.5f);
    return shown;
  };
  EXPECT_EQ(spreadAfter(false), "- 9 -, - 12 -");
  EXPECT_EQ(spreadAfter(true), "- 13 -, - 14 -");
}

TEST_F(HandbookHere, TextsThatStandInTheRulesHaveLines) {
  ChangePages([](StdManualPage& page) {
    // The doubled backslash leaves two characters in the row, a backslash and an n, which the
    // label has to turn into a real line break.
    page.content = {"One\\nTwo"};
    return true;
  });
  auto& book = Open<HandBookUILogic>();
  Pass(1);
  EXPECT_EQ(TextOf(book, "LeftPage/Content"), "One\nTwo");
}

TEST_F(HandbookHere, AnOpenedChapterBeginsAtItsTasks) {
  auto& book = Open<HandBookUILogic>();
  Pass(1);
  const std::string tasks = Shown(book);
  TapCell(book, "Catalog", 0);
  TapCell(book, "RightPage/Lines", 0);
  EXPECT_EQ(Shown(book), tasks);
}

TEST_F(HandbookHere, WhatAChapterLeadsToIsNoneOfASectionsRewards) {
  auto& book = Open<HandBookUILogic>();
  Pass(1);
  EXPECT_EQ(TextOf(book, "RightPage/MainItem/lblNumber"), "100");
  for (int i = 0; i < 3; ++i)
    EXPECT_NE(GetUIComponet<Label>(CellOf(book, "RightPage/SectionGrid", i), "lblNumber")->text, "100");
}

TEST_F(HandbookHere, NewlyFinishedTasksAreNewUntilHeHasSeenThem) {
  auto& record = Datas<Handbook>();
  for (const auto& task : record.mCurManualTask) record.AddManualFinishedTask(task->taskid);
  auto& book = Open<HandBookUILogic>();
  Pass(0.3f);
  // Closing it after 0.3 seconds must not count as having seen the tasks, so the list keeps its
  // full size.
  book.OnClose();   // before it was open
  Pass(3);
  ASSERT_EQ(record.GetManualFinishedTaskList().size(), record.mCurManualTask.size());
  Open<HandBookUILogic>();
  Pass(1);
  EXPECT_TRUE(GetUIGameObject(CellOf(book, "LeftPage/Lines", 0), "YRLA_fx_ui_HandBookUIFrame_tisheng")->IsActive());
  Pass(2);
  EXPECT_TRUE(record.GetManualFinishedTaskList().empty());
}

TEST_F(HandbookHere, TwiceTheCoverShowsHowToBegin) {
  auto& book = Open<HandBookUILogic>();
  Pass(1);
  // The hand shows on the first two visits to the cover and not on the third; at the catalogue in
  // between it is gone.
  for (const bool isHelped : {true, true, false}) {
    TapCell(book, "Catalog", 0);
    EXPECT_FALSE(Scene().Find("GuideHand/Hand"));
    Tap(book, "PreviousPage");
    EXPECT_EQ(bool(Scene().Find("GuideHand/Hand")), isHelped);
  }
}
}
