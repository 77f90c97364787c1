// Moves one line of text from the right to the left.
#include "ui/notices/NoticeUILogic.h"

#include "core/game_manager.h"
#include "core/stages/depot_stage.h"
#include "core/stages/slg_stage.h"
#include "core/stages/stage_manager.h"
#include "data/global/player/server_settings.h"
#include "data/global/social/notices.h"
#include "engine/lang/parse.h"
#include "ui/notices/notice_texts.h"

// Runs the announcements that wait in Datas<Notices>().Items, one at a time. ShowNoticeUILogic is
// the gate: a pausing screen, a hold, an empty list or the wrong stage keeps the banner away.
// ReloadDatas takes the first entry and starts the tween, whose end leads through OnTweenFinished
// to the next entry or hides the banner.
const TemplateOf<NoticeUILogic> kTemplate{"NoticeParme", Made::AtOnce};

// Who hears of them

static Weak<UIBase> gPausedBy;   // a battle ends it without hiding it
static int gRooms = 0;           // that hold them back

static bool MayShow() {   // not over the login, a battle or the tutorial
  const StageType stage = GameManager::StageManager().GetCurStageType();
  if (stage == StageType_SLG) return SLGStage::DepotReady;
  return DepotStage::DepotReady && AreFirstGuidesOver();
}

void ShowNoticeUILogic() {
  NoticeUILogic& banner = GetUI<NoticeUILogic>();   // from now on it hears of later ones
  if (!gPausedBy && !gRooms && !Datas<Notices>().Items.empty() && MayShow()) banner.ShowUI();
}
void PauseNotices(Weak<UIBase> screen) {
  // Set before the branch, since ShowNoticeUILogic reads it. The weak reference doesn't keep the
  // screen alive.
  gPausedBy = screen;
  screen ? GetUI<NoticeUILogic>().ForceFinished() : ShowNoticeUILogic();
}

void HoldNotices() { ++gRooms; }
void ReleaseNotices() {
  // Stops at 0: a surplus release would otherwise give -1, which the tests of gRooms would take
  // for a hold.
  gRooms = std::max(gRooms - 1, 0);
  if (!gRooms && !Datas<Notices>().Items.empty()) ShowNoticeUILogic();
}

// The banner itself

NoticeUILogic::NoticeUILogic() { OnReceiveNotice += {this, &NoticeUILogic::OnNotice}; }

void NoticeUILogic::OnNotice() { ShowNoticeUILogic(); }

void NoticeUILogic::LoadResource() {
  // A second pass would subscribe OnTweenFinished twice.
  if (IsInitUI()) return;
  Screen::LoadResource();
  mNoticeContent->overflow = Label::Overflow::ResizeFreely;
  mTweenPosition->from = mNoticeContent.Object().position;
  mTweenPosition->onFinished += {this, &NoticeUILogic::OnTweenFinished};
}

void NoticeUILogic::ReloadDatas() {
  constexpr float kSpeed = 80;   // units a second
  auto& waiting = Datas<Notices>().Items;
  if (mIsRunning || waiting.empty()) return;
  // A copy, because the entry is erased before its text is read.
  const NoticeItem notice = waiting[0];
  waiting.erase(waiting.begin());
  mIsRunning = true;
  mNoticeContent->text = Trim(Replace(FormatContent(notice), "\n", ""));
  mNoticeContent->Fit();
  // With a start at 400 and a text 240 wide, way is 640: the tween ends at -640 after 640 / 80 = 8
  // seconds.
  const float way = mTweenPosition->from.x + mNoticeContent->width;
  mTweenPosition->to = {-way, 0, 0};
  mTweenPosition->duration = way / kSpeed;
  mTweenPosition->ResetToBeginning();
  mTweenPosition->PlayForward();
}

void NoticeUILogic::Clear() {
  mIsRunning = false;
  mNoticeContent->text.clear();
}
void NoticeUILogic::OnTweenFinished() {
  // Must come first, as ReloadDatas does nothing while mIsRunning is set.
  Clear();
  if (gRooms || Datas<Notices>().Items.empty())
    HideUI();
  else
    ReloadDatas();
}
void NoticeUILogic::ForceFinished() {
  if (!IsInitUI()) return;
  // The announcement cut short left the list when it started, so it doesn't run again.
  Clear();
  mTweenPosition->SetEnabled(false);
  HideUI();
}
