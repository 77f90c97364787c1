// Measures frames by the clock.
#include "core/frame_rate.h"

#include <nlohmann/json.hpp>

#include "core/assets/resources.h"
#include "core/device/game_prefs.h"
#include "core/device/game_quality.h"
#include "core/device/machine.h"
#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "engine/lang/json.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"

namespace FrameRate {
constexpr float kWindow = 0.5f, kPatience = 10;   // seconds
constexpr float kSlow = 15;                       // frames a second
constexpr int kMostWindows = 20000;               // then the average begins anew

static int gBattleRate = DEFAULT_FPS;
static struct {
  float seconds = 0, rate = 0;
  int frames = 0;
} gNow;
static struct {
  float sum = 0, rate = 0;
  int windows = 0;
} gAverage;
static float gSlowTime = 0;

List<int> RatesOfDevice(const std::string& setting, const std::string& model) {
  List<int> rates;
  const auto table = ParseJson(setting);
  // A missing table, an unknown model or a list without usable rates all lead to 30 and 60, so the
  // result is never empty.
  if (!table.is_object() || !table.contains(model)) return {30, 60};
  Guard("the table of frame rates", [&] {
    for (const int rate : table[model])
      if (rate > 0 && !rates.Contains(rate)) rates.push_back(rate);
  });
  return rates.empty() ? List<int>{30, 60} : rates;
}

static List<int>& Rates() {
  static List<int> rates =
      RatesOfDevice(ResourceManagerSubsystem::LoadText("Datas/Setting/FrameSetting"), GetDeviceModel());
  return rates;
}
const List<int>& SupportFps() { return Rates(); }
std::string NameOf(int rate) {
  // With 30 and 60 the key for 60 is "ID_FPS_set_normal_60"; a third rate switches to the other
  // names.
  const std::string key = Format("ID_FPS_set_{0}_{1}", SupportFps().size() > 2 ? "hongmo" : "normal", rate);
  return HasLocalText(key) ? Localise(key) : ToText(rate);
}
// `rates` must not be empty: InitSupportFPS takes its first entry as the default.
void UseRates(const List<int>& rates) {
  Rates() = rates;
  InitSupportFPS();
}

int BattleFPS() { return gBattleRate; }
void InitSupportFPS() {
  const int first = SupportFps()[0], chosen = GamePrefs::GetIntValue(PrefsType_FPS, first);
  // A stored choice that this device doesn't offer gives way to the first rate.
  gBattleRate = SupportFps().Contains(chosen) ? chosen : first;
  if (const auto stages = GameManager::Find<StageManagerSubsystem>(SubSystemType::StageManager))
    UpdateCurFPS(stages->GetCurStageType());
}
void UpdateCurFPS(StageType stage) { gTarget = stage == StageType_Arena ? gBattleRate : DEFAULT_FPS; }

float FPS() { return gNow.rate; }
float AverageFPS() { return gAverage.rate; }
// AverageFPS keeps its old value until the next window ends.
void ResetFpsUpdate() {
  gAverage.windows = 0;
  gAverage.sum = 0;
}

static void LowerQuality() {
  const EQuality quality = GameQuality::Quality();
  if (quality > Quality_Low) GameQuality::SetQuality(EQuality(quality - 1));
}

static void EndWindow() {
  const float seconds = gNow.seconds;
  // This also sets seconds and frames back to 0, which is why the seconds were copied first.
  gNow = {.rate = float(gNow.frames) / seconds};
  gAverage.sum += gNow.rate;
  // Each window weighs the same, whatever its length: 30 and then 60 give 45.
  gAverage.rate = gAverage.sum / float(++gAverage.windows);
  // Slowness must be unbroken: one faster or unwatched window starts the count again. At a steady
  // 15 frames a second a window lasts 8 frames, about 0.53 s, so the quality drops after 19 of
  // them.
  gSlowTime = gIsWatched && gNow.rate <= kSlow ? gSlowTime + seconds : 0;
  if (gSlowTime >= kPatience) {
    gSlowTime = 0;
    LowerQuality();
  }
  if (gAverage.windows > kMostWindows) ResetFpsUpdate();
}

void UpdateFps() {
  if (gClock.delta <= 0) return;   // a frame without time says nothing
  // Real time is summed, so slowed or hastened game time doesn't distort the rate.
  gNow.seconds += gClock.unscaledDelta;
  ++gNow.frames;
  // Windows end on an even count, so that they hold as many full frames as light ones.
  const bool isWhole = gNow.frames % 2 == 0;   // where drawing is slow, every second frame does without the scene
  if (isWhole && gNow.seconds >= kWindow) EndWindow();
}
}
