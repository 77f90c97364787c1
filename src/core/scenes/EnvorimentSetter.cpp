// Changes the weather setting of the scene.
#include "core/scenes/EnvorimentSetter.h"

#include "battle/projectiles/ParticleManager.h"
#include "core/random.h"
#include "core/text/calendar.h"
#include "engine/scene/scene_tree.h"
#include "engine/world/camera.h"
#include "engine/world/model.h"

static Weak<WeatherSetting> Setting() {
  const auto found = Scene().Top().GetBelow<WeatherSetting>();
  return found.empty() ? nullptr : found[0];
}

bool EnvorimentSetter::NightScene() { return Setting() && Setting()->weather.lamps > 0; }

void EnvorimentSetter::SetFog(bool isOn) {
  if (const auto setting = Setting()) setting->weather.haze = isOn ? view::Weather{}.haze : 0;
}

void EnvorimentSetter::CreateDynamicRainFX(bool random) {
  const Weak<Camera> camera = Camera::Main();
  if (!camera || GameUtil::IsNight() || (random && RandomRange(0, 2) == 0)) return;
  if (const auto rain = ParticleManager::SpawnOn("camera_rain", camera->Object())) rain->position = {0, 0, 2};
}
