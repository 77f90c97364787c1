// Two looks of light and fog, over whatever scene there is.
#include "core/console_command.h"
#include "core/doors/toasts.h"
#include "engine/scene/scene_tree.h"
#include "engine/world/model.h"

namespace {
struct Look {
  glm::vec3 fog;         // 0 to 255
  float end;             // units away, where nothing else is seen
  float light, clouds;   // `light`: part of the sun's on a clear day
};
}
static const Dict<std::string, Look> kLooks{{"qing", {{219, 217, 204}, 1178, 1, 0.35f}},
                                            {"yin", {{67, 83, 91}, 850, 0.6f, 0.95f}}};

static void Take(WeatherSetting& setting, const Look& look) {
  constexpr float kHidden = 2.2f;   // of haze times metres: a twentieth shows through
  view::Weather& weather = setting.weather;
  weather = {.sun = weather.sun, .waves = weather.waves};
  weather.sunLight *= look.light;
  weather.zenith *= look.light;
  weather.horizon = look.fog / 255.f * look.fog / 255.f;   // the eye's measure, as light
  weather.clouds = look.clouds;
  weather.haze = kHidden / (look.end * setting.metres);
}
const ConsoleCommand kWeather{"WeatherLook",
                              "Light and fog of a clear or a grey day: weatherlook qing, weatherlook yin",
                              [](const List<std::string>& words) {
                                const Look* look = words.empty() ? nullptr : kLooks.TryGet(words[0]);
                                if (!look) return ShowToast("weatherlook qing, weatherlook yin");
                                for (const auto& setting : Scene().Top().GetBelow<WeatherSetting>())
                                  Take(*setting, *look);
                              }};
