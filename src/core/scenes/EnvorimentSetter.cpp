// Changes the weather setting of the scene.
#include "core/scenes/EnvorimentSetter.h"

#include "engine/scene/scene_tree.h"
#include "engine/world/model.h"

static Weak<WeatherSetting> Setting() {
  // Searched anew at each call, so nothing has to be reset when the scene changes.
  const auto found = Scene().Top().GetBelow<WeatherSetting>();
  return found.empty() ? nullptr : found[0];
}

bool EnvorimentSetter::NightScene() { return Setting() && Setting()->weather.lamps > 0; }

void EnvorimentSetter::SetFog(bool isOn) {
  // Fog that comes back has the default haze, not what the scene had before.
  if (const auto setting = Setting()) setting->weather.haze = isOn ? view::Weather{}.haze : 0;
}
