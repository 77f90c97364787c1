/*
 * Drives a loading screen from its placing to the removal of its scene. Messages from the scene
 * set a target, and the bar glides towards it frame by frame; messages from the lobby's queue
 * start a countdown in a second label. Once the scene is there after a login, the lobby's
 * connection is watched, and the login is offered again if the data take too long. What Init
 * registers, OnDestory must take away.
 */
#include "login/LoadingProgress.h"

#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/random.h"
#include "core/scenes/layers.h"
#include "core/stages/stage_manager.h"
#include "core/stages/where.h"
#include "data/tables/meta_data.h"
#include "engine/assets/templates.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "handlers/player/lobby_entry.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "net/session/net_subsystem.h"
#include "net/session/network_reconnect.h"
#include "tables/StdLoading.h"
#include "ui/framework/ui_manager.h"

void PutLoadingScreen(const char* templateName, std::unique_ptr<LoadingScreen> screen) {
  // The template hangs under the loading layer's camera before the UI manager takes over the
  // screen.
  GetUICameraByLayer(LAYER_UI_LOADING)->Object().Adopt(NewFromTemplate(templateName));
  GameManager::UIManager().ShowLoadingUI(std::move(screen));
}

void LoadingScreen::OnDestory() { Destroy(GetGameObject()->Parent()); }   // the loading scene

void LoadingProgress::Init(Weak<UIBase> owner, Weak<SceneObject> object) {
  GameManager::RegisteMsgFunc({this, &LoadingProgress::OnUpdateSceneProcess}, MsgType_Scene, MsgCmd_Scene_Progress);
  GameManager::RegisteMsgFunc({this, &LoadingProgress::OnSceneLoadFinished}, MsgType_Scene, MsgCmd_Scene_Finished);
  OnReceiveServerLoginWait = {this, &LoadingProgress::UpdateWaitInfo};
  Screen::Init(owner, object);
}

// Each handler is removed with the same method and message pair that Init gave, or a later message
// would reach a dead object. The base class comes last because it destroys the scene around this
// screen.
void LoadingProgress::OnDestory() {
  GameManager::UnRegisteMsgFunc({this, &LoadingProgress::OnUpdateSceneProcess}, MsgType_Scene, MsgCmd_Scene_Progress);
  GameManager::UnRegisteMsgFunc({this, &LoadingProgress::OnSceneLoadFinished}, MsgType_Scene, MsgCmd_Scene_Finished);
  OnReceiveServerLoginWait.Clear();
  LoadingScreen::OnDestory();
}

// The usual tip replaces the text of rows with an id below 1, and stands in when the table is
// empty and there is nothing to draw from.
static std::string AnyTip() {
  constexpr const char* kUsual = "ID_TIP_ANDROID_INDF";
  List<std::string> tips;
  for (auto [id, row] : GetMetaDataMap<StdLoading>()) {
    tips.push_back(row->prompt_text);
    if (id < 1) tips.back() = kUsual;
  }
  return Localise(tips.empty() ? kUsual : tips[RandomRange(0, int(tips.size()))]);
}

void LoadingProgress::ReloadDatas() {
  mNewData.HasBegun();   // earlier ones don't count
  UpdateLoadingBar(0);
  mHitLabel->text = AnyTip();
  mWaitInfo->text = "";
}

// Takes a part from 0 to 1: 0.256 is shown as 25.6%.
void LoadingProgress::UpdateLoadingBar(float progress) {
  const bool isLobby = IsInLobby();
  const std::string what = isLobby ? Localise("ID_Loading_Last") + "..." : Localise("ID_Resrouce_Loding_Prograss1");
  mLabel->text = Format("{0}{1:00.0}%", what, progress * 100);
  mSlider->Set(progress);
  mSlider->Show();   // in its first frame, too
}

void LoadingProgress::OnUpdate() {
  Screen::OnUpdate();
  // Each frame closes a share of the gap: 10% at 0.02 seconds. The clamp makes a frame longer than
  // 0.2 seconds land on the target instead of beyond it.
  mProgress += (mTargetProgress - mProgress) * std::clamp(gClock.delta * 5, 0.f, 1.f);
  UpdateLoadingBar(mProgress);
  // Comes before the test of mIsWaiting, which it clears when the data begin; the countdown then
  // stops in the same frame.
  WatchLobby();
  if (!mIsWaiting) return;
  mWaitTime = std::max(0.f, mWaitTime - gClock.delta);
  ShowWaitInfo();
}

// After a login the player's data come behind the scene. A lobby that falls silent among them is as good as lost, and
// so is one that goes on about others.
void LoadingProgress::WatchLobby() {
  constexpr float kSilence = 21, kWhole = 60;   // seconds; a lost lobby is tried again for as long as the first
  if (mNewData.HasBegun()) {
    mIsWaiting = false;
    mWaitInfo->text = "";
  }
  const auto lobby = NetSubSystem::GetConnect(CON_Depot);
  const StageManagerSubsystem& stages = GameManager::StageManager();
  const bool isAwaited = mIsSceneThere && !mIsWaiting && stages.GetCurStageType() == StageType_Depot &&
                         stages.GetLastStageType() == StageType_Login;
  // Both timers start over while any condition fails, so time spent in the queue or in loading the
  // scene doesn't count against the lobby.
  if (!isAwaited || !lobby) return void(mSilence = mDataTime = 0);
  // The exchange stores the new count and returns that of the last frame; equal counts mean that
  // nothing arrived in between.
  const bool isSilent = std::exchange(mHeard, lobby->MessagesHeard()) == lobby->MessagesHeard();
  mSilence = isSilent ? mSilence + gClock.delta : 0;
  mDataTime += gClock.delta;
  // Either limit is enough. A message every 10 seconds keeps the silence short, yet at 60 seconds
  // the wait still ends. The flag lets the log line and the offer happen once per screen.
  if (mIsGivenUp || (mSilence < kSilence && mDataTime < kWhole)) return;
  mIsGivenUp = true;
  LogError(Net, "PROTO_ROOM_MAIN.SM_DATA_END never came from the lobby server ({0})", lobby->Description());
  if (gReconnectHooks.offerLogin) gReconnectHooks.offerLogin();
}

void LoadingProgress::UpdateWaitInfo(const PROTO_ROOM_MAIN::TSM_WAIT& msg) {
  mIsWaiting = true;
  mWaitCount = msg.waitcount;
  mWaitTime = msg.waittime;
  ShowWaitInfo();
}
void LoadingProgress::ShowWaitInfo() { mWaitInfo->text = Localise("ID_WaitInfo", mWaitCount, int(mWaitTime)); }
