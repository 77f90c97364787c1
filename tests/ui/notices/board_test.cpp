// The notice board: its tabs, its pictures, and where it leads.
#include "tests/fixtures/lobby.h"

#include "data/global/activities/activity_entries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "ui/common/QuickUI.h"
#include "ui/notices/GameNoticeUILogic.h"
using namespace PROTO_ACTIVITY;

namespace {
struct Board : Lobby, testing::Test {
  static Ref<TNotice> Notice(std::uint32_t id, const char* name, ENoticeStatus status = emNoticeStatus_NORMAL) {
    return TNotice{.id = id, .name = name, .title = name, .Content = "Words", .status = status};
  }
  GameNoticeUILogic& Shown(const Any& param = nullptr) {
    Open<GameNoticeUILogic>(param);
    Pass(0.5f);
    return GetUI<GameNoticeUILogic>();
  }
};
std::string gJump;
const QuickUI::Jump kJump{777001, [](const Any& argument) { gJump = "went " + QuickUI::TextIn(argument); }};
}   // namespace

TEST_F(Board, ShowsTheFirstListAfterItWasOpened) {
  auto top = Notice(1, "Top");
  top->top = true;
  auto elsewhere = Notice(9, "Elsewhere");
  elsewhere->channel = {"another.package"};
  const TSM_NOTICE list{.Notices = {Notice(2, "Old"), elsewhere, Notice(5, "New", emNoticeStatus_NEW), top,
                                    Notice(7, "Poster", emNoticeStatus_BigImage)}};
  auto& board = Shown();
  EXPECT_FALSE(IsShown(board, "Info"));
  EXPECT_TRUE(IsShown(board, "NoNews"));
  Receive(SM_NOTICE, list);
  EXPECT_FALSE(IsShown(board, "NoNews"));
  EXPECT_EQ(TextsOf(board, "TEXTValue"), "Top, New, Old");
  EXPECT_EQ(Datas<Activities>().CackLoginAds.size(), 1u);
  EXPECT_EQ(TextOf(board, "NoticeTitle"), "Top");
  EXPECT_FALSE(IsShown(board, "GotoButton"));
  Receive(SM_NOTICE, {.Notices = {Notice(3, "Later")}});
  EXPECT_EQ(TextsOf(board, "TEXTValue"), "Top, New, Old");
  board.OnClose();
  Pass(0.5f);
  Shown(std::uint32_t(5));
  EXPECT_EQ(TextOf(board, "NoticeTitle"), "Later") << "what is known until the server answers";
  Receive(SM_NOTICE, list);
  EXPECT_EQ(TextOf(board, "NoticeTitle"), "New");
}

TEST_F(Board, TheButtonLeadsWhereTheNoticeSays) {
  auto notice = Notice(1, "Sale");
  notice->strGuideId = "777001,abc,def";
  auto& board = Shown();
  Receive(SM_NOTICE, {.Notices = {notice}});
  Touch(board, "GotoButton");
  Pass(0.6f);
  EXPECT_EQ(gJump, "went abc");
  EXPECT_FALSE(board.IsVisible());
}
