// Measures frames by the clock.
#include "core/frame_rate.h"

#include "core/device/game_prefs.h"
#include "engine/scene/clock.h"
#include "settings/game_quality.h"

namespace FrameRate {
constexpr float kWindow = 0.1f, kPatience = 10;   // seconds
constexpr float kSlow = 15;                       // frames a second
constexpr int kMostWindows = 20000;               // then the average begins anew

static int gBattleRate = DEFAULT_FPS;
static struct {
  float left = 0, sum = 0, rate = 0;
  int frames = 0;
} gNow;
static struct {
  float sum = 0, rate = 0;
  int windows = 0;
} gAverage;
static float gSlowTime = 0;

const List<int>& SupportFps() {
  static const List<int> rates{30, 60};
  return rates;
}

void InitSupportFPS() {
  const int chosen = GamePrefs::GetIntValue(PrefsType_FPS, DEFAULT_FPS);
  gBattleRate = SupportFps().Contains(chosen) ? chosen : DEFAULT_FPS;
}
void UpdateCurFPS(StageType stage) { gTarget = stage == StageType_Arena ? gBattleRate : DEFAULT_FPS; }

float FPS() { return gNow.rate; }
float AverageFPS() { return gAverage.rate; }
void ResetFpsUpdate() { gAverage.windows = 0, gAverage.sum = 0; }

static void LowerQuality() {
  const EQuality quality = GameQuality::Quality();
  if (quality > Quality_Low) GameQuality::SetQuality(EQuality(quality - 1));
}

static void EndWindow() {
  gNow = {.left = kWindow, .rate = gNow.sum / float(gNow.frames)};
  gAverage.sum += gNow.rate;
  gAverage.rate = gAverage.sum / float(++gAverage.windows);
  gSlowTime = gNow.rate <= kSlow ? gSlowTime + gClock.delta : 0;
  if (gSlowTime >= kPatience) gSlowTime = 0, LowerQuality();
  if (gAverage.windows > kMostWindows) ResetFpsUpdate();
}

void UpdateFps() {
  if (gClock.delta <= 0) return;   // a frame without time says nothing
  gNow.left -= gClock.delta;
  gNow.sum += gClock.timeScale / gClock.delta;
  ++gNow.frames;
  if (gNow.left < 0) EndWindow();
}
}
