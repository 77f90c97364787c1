// Pages of news after the login.
#include "core/stages/run_flags.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/player/player.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_ROLE.h"
#include "tests/fixtures/lobby.h"
#include "ui/common/QuickUI.h"
#include "ui/notices/AnnouncementUILogic.h"
using namespace PROTO_ACTIVITY;

// Opens the board of news pages with three pages given out of order, and checks which are shown,
// in what order, and where a page's button leads. The jump registered below writes its argument
// here, so the test can see that the touch arrived.
static std::string gWent;
static const QuickUI::Jump kJump{777002, [](const Any& argument) { gWent = QuickUI::TextIn(argument); }};

TEST(Announcements, StandInTheirOrderForWhomTheyAreMeant) {
  Lobby lobby;
  gRunFlags = {};
  lobby.EnterStage(StageType_Depot);
  Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Level = 5};
  const TJumpButton button{.btn_id = "go", .x = 5000, .width = 100, .height = 40, .jumpid = 777002, .param = "3"};
  Datas<Activities>().jUMP_PHOTO = TSM_JUMP_PHOTO{
      .jump_photo_list = {
          TJumpPhoto{.photo_id = "b", .label_name = "Later", .sort_value = 30},
          TJumpPhoto{.photo_id = "a", .label_name = "First", .sort_value = 10, .jump_btns = {button, TJumpButton{}}},
          TJumpPhoto{.photo_id = "c", .label_name = "Masters", .sort_value = 20, .lv_min = 6}}};
  auto& board = Open<AnnouncementUILogic>();
  lobby.Frame();
  lobby.Frame();
  EXPECT_EQ(TextsOf(board, "Label"), "First, Later, ID_LoginAD_TodayNoPopup");
  const auto picture = GetUIComponet<Texture>(*board.GetGameObject(), "texBackGround");
  EXPECT_EQ(picture->path, "Announcement/a");
  auto& cell = CellOf(board, "JumpButtons", 0);
  // An x of 5000 is pulled back until the button's right edge meets the picture's: 350 for a
  // picture 800 wide.
  EXPECT_EQ(cell.position.x, (picture->width - 100) / 2) << "it stays on the page";
  Touch(&cell);
  EXPECT_EQ(gWent, "3");
  board.OnClose();
  EXPECT_FALSE(gRunFlags.ShowAnnouncement);
}
