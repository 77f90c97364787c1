// The loading screen. It stands under a camera of its own while scenes come and go.
#include "login/LoadingUILogic.h"

#include <chrono>

#include "core/doors/login.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/random.h"
#include "core/scenes/layers.h"
#include "core/stages/stage_manager.h"
#include "data/tables/meta_data.h"
#include "engine/assets/templates.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/tween.h"
#include "handlers/player/lobby_entry.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "tables/StdLoading.h"
#include "ui/framework/ui_manager.h"

void ShowLoadingScreen() {
  GetUICameraByLayer(LAYER_UI_LOADING)->Object().Adopt(NewFromTemplate("LoadingUIFrame"));
  GameManager::UIManager().ShowLoadingUI(std::make_unique<LoadingUILogic>());
}

void LoadingUILogic::Init(Weak<UIBase> owner, Weak<SceneObject> object) {
  GameManager::RegisteMsgFunc({this, &LoadingUILogic::OnUpdateSceneProcess}, MsgType_Scene, MsgCmd_Scene_Progress);
  GameManager::RegisteMsgFunc({this, &LoadingUILogic::OnSceneLoadFinished}, MsgType_Scene, MsgCmd_Scene_Finished);
  OnReceiveServerLoginWait = {this, &LoadingUILogic::UpdateWaitInfo};
  Screen::Init(owner, object);
}

void LoadingUILogic::OnDestory() {
  GameManager::UnRegisteMsgFunc({this, &LoadingUILogic::OnUpdateSceneProcess}, MsgType_Scene, MsgCmd_Scene_Progress);
  GameManager::UnRegisteMsgFunc({this, &LoadingUILogic::OnSceneLoadFinished}, MsgType_Scene, MsgCmd_Scene_Finished);
  OnReceiveServerLoginWait.Clear();
  Destroy(GetGameObject()->Parent());   // the loading scene
}

static std::string AnyTip() {
  List<std::string> tips;
  for (auto [id, row] : GetMetaDataMap<StdLoading>()) tips.push_back(row->prompt_text);
  return Localise(tips.empty() ? "ID_TIP_ANDROID_INDF" : tips[RandomRange(0, int(tips.size()))]);
}

void LoadingUILogic::ReloadDatas() {
  const bool isFirst = GameManager::StageManager().GetLastStageType() == StageType_None;
  mCommonTrans.SetActive(!isFirst), mLoginTrans.SetActive(isFirst);
  UpdateLoadingBar(0);
  mHitLabel->text = AnyTip();
  mWaitInfo->text = "";
  if (isFirst) TellLight(), PlayLight();
}

constexpr float kSweep = 0.4f, kOpening = 0.4f, kHop = 0.13f;   // seconds
constexpr int kPoints = 5;

// The first frames are long, and the game's clock cuts them short: the machine's counts, too.
class Stopwatch {
 public:
  float Seconds() const {
    const std::chrono::duration<double> real = std::chrono::steady_clock::now() - mStart;
    return float(std::max(real.count(), gClock.seconds - mGameStart));
  }

 private:
  std::chrono::steady_clock::time_point mStart = std::chrono::steady_clock::now();
  double mGameStart = gClock.seconds;
};

Routine LoadingUILogic::TellLight() {
  const Stopwatch watch;
  while (watch.Seconds() < kSweep + kHop * kPoints) co_await NextFrame();
  GameManager::HandleMessage(MsgType_Scene, MsgCmd_Scene_Light);
}

Routine LoadingUILogic::PlayLight() {
  const float width = InterfaceSize().width;
  const Stopwatch watch;
  for (float part = 0; part < 1; part = watch.Seconds() / kSweep) {
    mLightLine->width = width * part;
    mLightLine.Object().position.x = width * (part - 1) / 2;
    mLightTip->position.x = width * (part - 0.5f);
    co_await NextFrame();
  }
  mLightLine.SetActive(false), mLightTip.SetActive(false);
  const float away = mLoginTopBg->height;
  TweenPosition::Begin(mLoginTopBg.Object(), kOpening, mLoginTopBg.Object().position + glm::vec3(0, away, 0));
  TweenPosition::Begin(mLoginBottomBg.Object(), kOpening, mLoginBottomBg.Object().position - glm::vec3(0, away, 0));
  for (int point = 1; point <= kPoints; ++point) {
    mLightCurrent->position.x = GetUIGameObject(*mLoginTrans, Format("Point{0}", point))->position.x;
    co_await Seconds(kHop);
  }
}

void LoadingUILogic::UpdateLoadingBar(float progress) {
  const bool isLobby = GameManager::StageManager().GetCurStageType() == StageType_Depot;
  const std::string what = isLobby ? Localise("ID_Loading_Last") + "..." : Localise("ID_Resrouce_Loding_Prograss1");
  mLabel->text = Format("{0}{1:00.0}%", what, progress * 100);
  mSlider->Set(progress);
  mSlider->Show();   // in its first frame, too
}

void LoadingUILogic::OnUpdate() {
  Screen::OnUpdate();
  mProgress += (mTargetProgress - mProgress) * std::clamp(gClock.delta * 5, 0.f, 1.f);
  UpdateLoadingBar(mProgress);
  if (!mIsWaiting) return;
  mWaitTime = std::max(0.f, mWaitTime - gClock.delta);
  ShowWaitInfo();
}

void LoadingUILogic::UpdateWaitInfo(const PROTO_ROOM_MAIN::TSM_WAIT& msg) {
  mIsWaiting = true, mWaitCount = msg.waitcount, mWaitTime = msg.waittime;
  ShowWaitInfo();
}
void LoadingUILogic::ShowWaitInfo() { mWaitInfo->text = Format(Localise("ID_WaitInfo"), mWaitCount, int(mWaitTime)); }
