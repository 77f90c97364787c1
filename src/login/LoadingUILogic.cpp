/*
 * Puts up the loading screen and, when no stage came before, plays an opening over it. ReloadDatas
 * then starts two routines side by side: one moves the picture, and the other only keeps time and
 * sends the message that the light is done. Both reckon with the same constants, so a change to
 * the sweep or the hops shifts the two together.
 */
#include "login/LoadingUILogic.h"

#include <chrono>

#include "core/doors/login.h"
#include "core/event_points.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/stages/stage_manager.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/tween.h"
#include "ui/framework/lookup.h"

void ShowLoadingScreen() {
  // The static flag is swapped for false at the first call, so the event is sent once per run of
  // the program.
  if (static bool isFirst = true; std::exchange(isFirst, false)) PointEvent("进入第一个界面");
  PutLoadingScreen("LoadingUIFrame", std::make_unique<LoadingUILogic>());
}

void LoadingUILogic::ReloadDatas() {
  const bool isFirst = GameManager::StageManager().GetLastStageType() == StageType_None;
  mCommonTrans.SetActive(!isFirst);
  mLoginTrans.SetActive(isFirst);
  LoadingProgress::ReloadDatas();
  if (isFirst) {
    TellLight();
    PlayLight();
  }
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
  // Starting from 0 rather than from the watch draws at least one frame of the line, however long
  // that frame takes.
  for (float part = 0; part < 1; part = watch.Seconds() / kSweep) {
    mLightLine->width = width * part;
    // Moving the centre keeps the left end still while the line grows: at half, it spans from
    // -width/2 to 0, and the tip is at 0.
    mLightLine.Object().position.x = width * (part - 1) / 2;
    mLightTip->position.x = width * (part - 0.5f);
    co_await NextFrame();
  }
  mLightLine.SetActive(false);
  mLightTip.SetActive(false);
  // Both halves move by the top one's height, in opposite directions, while the marker below hops
  // on.
  const float away = mLoginTopBg->height;
  TweenPosition::Begin(mLoginTopBg.Object(), kOpening, mLoginTopBg.Object().position + glm::vec3(0, away, 0));
  TweenPosition::Begin(mLoginBottomBg.Object(), kOpening, mLoginBottomBg.Object().position - glm::vec3(0, away, 0));
  for (int point = 1; point <= kPoints; ++point) {
    mLightCurrent->position.x = GetUIGameObject(*mLoginTrans, Format("Point{0}", point))->position.x;
    co_await Seconds(kHop);
  }
}
