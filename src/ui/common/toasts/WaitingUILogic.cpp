// The spinner, and the notice of a lost connection.
#include "ui/common/toasts/WaitingUILogic.h"

#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "data/global/store.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "ui/common/toasts/free_place.h"

// Runs two small screens that free functions open and close. The spinner lives on a deadline that
// ShowUI and Keep both set to five seconds from now; OnUpdate hides it once that has passed, so a
// request without an answer can't leave it standing. The outage notice gets its type through
// ShowUI, OnOpen turns that into words, icon and places, and OnUpdate then either animates the
// attempts or closes the good news.
const TemplateOf<WaitingUILogic> kWaiting{"WaitingFrame"};
const TemplateOf<NetWorkOutageUILogic> kOutage{"NetWorkOutageFrame"};

namespace {
struct WaitingSign : Facet {
  bool canHide = true;
};
}

// On other stages showing and hiding the spinner do nothing, and it counts as not visible.
static bool HasWaiting() {
  const StageType stage = GameManager::StageManager().GetCurStageType();
  return stage == StageType_Login || stage == StageType_Depot || stage == StageType_SLG;
}
void ShowWaitingUI() {
  if (HasWaiting()) GetUI<WaitingUILogic>().ShowUI(nullptr);
}
void HideWaitingUI() {
  if (HasWaiting() && Datas<WaitingSign>().canHide) GetUI<WaitingUILogic>().HideUI();
}
// A spinner that is already up only gets a later end; ShowUI doesn't run again.
void KeepWaitingUI() { IsWaitingUIVisible() ? GetUI<WaitingUILogic>().Keep() : ShowWaitingUI(); }
bool IsWaitingUIVisible() { return HasWaiting() && GetUI<WaitingUILogic>().IsVisible(); }
void IsCanHideWaitingUI(bool isCan) { Datas<WaitingSign>().canHide = isCan; }

WaitingUILogic::WaitingUILogic() = default;
void WaitingUILogic::ShowUI(const Any& Param) {
  Keep();
  // Zero is already past, so the first OnUpdate looks for a place without waiting for the
  // interval.
  mNextLook = 0;
  Screen::ShowUI(Param);
}
void WaitingUILogic::Keep() { mEnd = gClock.seconds + 5; }
void WaitingUILogic::OnUpdate() {
  constexpr double kBetweenLooks = 0.2;   // seconds: what has arrived meanwhile isn't covered
  Screen::OnUpdate();
  // The deadline doesn't ask canHide: that flag holds back HideWaitingUI alone.
  if (gClock.seconds > mEnd) return HideUI();
  if (gClock.seconds < mNextLook) return;
  mNextLook = gClock.seconds + kBetweenLooks;
  StandBeside(mWheel.Object());
}

void ShowNetWorkOutageUI(int Type) {
  if (Type != Reconnected) EndItemShow();
  auto& screen = GetUI<NetWorkOutageUILogic>();
  if (Type != Reconnected || screen.IsVisible()) screen.ShowUI(Type);   // "back" is news only to those who saw it go
}
void HideNetWorkOutageUI() {
  auto& screen = GetUI<NetWorkOutageUILogic>();
  if (screen.IsVisible() && !screen.IsGoodNews()) screen.HideUI();
}

NetWorkOutageUILogic::NetWorkOutageUILogic() = default;
bool NetWorkOutageUILogic::IsGoodNews() const { return mType == Reconnected; }

void NetWorkOutageUILogic::ShowUI(const Any& param) {
  if (mRoot) Screen::ShowUI(param);
}
void NetWorkOutageUILogic::OnOpen(const Any& param) {
  // Without an int the type of the last opening stays.
  if (const int* type = param.TryGet<int>()) mType = *type;
  mRefreshTime = 0;
  mFrame = 0;
  if (mType == Disconnected) mTips->text = Localise("ID_NetWorkOutageTips");
  if (mType == Reconnecting) ShowAttempt();
  if (mType != Reconnected) return Place(-160, -200);
  Place(-80, -130);
  mTips->text = Localise("ID_NetWorkConnecttedTips");
  mIcon->spriteName = "信号4";
}

void NetWorkOutageUILogic::Place(float textX, float iconX) {
  mTips.Object().position.x = textX;
  mIcon.Object().position.x = iconX;
}

void NetWorkOutageUILogic::ShowAttempt() {
  std::string attempt;
  if (gConnectTime > 0) attempt = Localise("ID_NetWorkLessTimeTips", Format("[FF0000]{0}[-]", gConnectTime));
  // Frame 0 shows one dot and icon 1, frame 5 six dots and icon 3; with frame 6 both start over.
  mTips->text = Localise("ID_NetWorkOutageTips") + attempt + std::string(mFrame % 6 + 1, '.');
  mIcon->spriteName = Format("信号{0}", mFrame % 3 + 1);
  ++mFrame;
}

void NetWorkOutageUILogic::OnUpdate() {
  Screen::OnUpdate();
  // Counts the time since opening for the good news, but the time since the last step while
  // reconnecting.
  mRefreshTime += gClock.delta;
  if (mType == Reconnected && mRefreshTime >= 4) HideUI();
  if (mType != Reconnecting || mRefreshTime < 0.2f) return;
  mRefreshTime = 0;
  ShowAttempt();
}

void NetWorkOutageUILogic::HideUI() {
  Screen::HideUI();
  // The next notice then names no remaining time until a new one has been set.
  gConnectTime = 0;
}
