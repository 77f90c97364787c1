// Light, sky and waves of each weather, and what falls from the sky.
#include "battle/surroundings/WeatherControl.h"

#include <cmath>

#include "battle/projectiles/ParticleManager.h"
#include "battle/ships/ship_model.h"
#include "core/device/game_quality.h"
#include "core/game_manager.h"
#include "core/timers.h"
#include "data/global/matches/arena.h"
#include "data/tables/meta_data.h"
#include "engine/assets/templates.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/world/camera.h"
#include "engine/world/model.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "tables/StdPveWeather.h"
#include "tables/StdWarWeather.h"

// Fields that a weather leaves out keep the defaults of view::Weather, and "clear" is nothing but
// those. The keys are in lower case, as NameOf makes them.
static const Dict<std::string, view::Weather>& Weathers() {
  static const Dict<std::string, view::Weather> all{
      {"clear", {}},
      {"dawn",
       {.sun = {0.8f, 0.27f, -0.42f},
        .sunLight = {4.1f, 3.1f, 2.1f},
        .zenith = {0.12f, 0.27f, 0.58f},
        .horizon = {0.98f, 0.7f, 0.5f},
        .waves = 0.7f}},
      {"dusk",
       {.sun = {-0.605f, 0.2f, -0.775f},
        .sunLight = {4.4f, 2.7f, 1.4f},
        .zenith = {0.11f, 0.21f, 0.47f},
        .horizon = {1.0f, 0.56f, 0.3f},
        .waves = 0.6f}},
      {"overcast",
       {.sunLight = {1.7f, 1.75f, 1.8f},
        .zenith = {0.2f, 0.27f, 0.36f},
        .horizon = {0.5f, 0.56f, 0.62f},
        .clouds = 0.85f,
        .haze = 0.0003f,
        .waves = 1.2f}},
      {"fog",
       {.sunLight = {1.5f, 1.5f, 1.5f},
        .zenith = {0.5f, 0.55f, 0.6f},
        .horizon = {0.68f, 0.72f, 0.75f},
        .clouds = 0.8f,
        .haze = 0.0009f,
        .waves = 0.45f}},
      {"rain",
       {.sunLight = {1.1f, 1.15f, 1.25f},
        .zenith = {0.15f, 0.2f, 0.27f},
        .horizon = {0.36f, 0.42f, 0.48f},
        .clouds = 0.95f,
        .haze = 0.0005f,
        .waves = 1.2f}},
      {"storm",
       {.sunLight = {0.7f, 0.75f, 0.85f},
        .zenith = {0.07f, 0.1f, 0.15f},
        .horizon = {0.2f, 0.25f, 0.31f},
        .clouds = 1,
        .haze = 0.0006f,
        .waves = 1.9f}},
      {"snow",
       {.sunLight = {1.5f, 1.6f, 1.75f},
        .zenith = {0.42f, 0.49f, 0.58f},
        .horizon = {0.66f, 0.72f, 0.8f},
        .clouds = 0.9f,
        .haze = 0.0006f,
        .waves = 0.9f}},
      {"night",
       {.sun = {0.3f, 0.5f, -0.6f},
        .sunLight = {0.35f, 0.42f, 0.6f},
        .zenith = {0.012f, 0.02f, 0.05f},
        .horizon = {0.05f, 0.08f, 0.15f},
        .waves = 0.8f,
        .lamps = 1}},
  };
  return all;
}

Weak<WeatherControl> WeatherControl::Instance() {
  const auto found = Scene().Top().GetBelow<WeatherControl>();
  return found.empty() ? nullptr : found[0];
}

void WeatherControl::Show(const std::string& name) {
  // An unknown name returns before anything is touched, so the light stays as it was.
  const view::Weather* weather = Weathers().TryGet(name);
  if (!weather) return LogWarn(Assets, "there is no weather {0}", name);
  Object().GetOrAdd<WeatherSetting>().weather = mUsual = *weather;
  // Also ends any fade to a weather of the battle's own, at once.
  mFactor = mTarget = 0;
}

// "SkyDusk" in the rules is "dusk" here.
static std::string NameOf(const StdWarWeather& row) {
  // Without the prefix the name is only put in lower case.
  std::string name = row.SkyMaterial.starts_with("Sky") ? row.SkyMaterial.substr(3) : row.SkyMaterial;
  for (char& letter : name) letter = char(std::tolower(letter));
  return name;
}

// The map's fog: the air hides more than half of what stands midway between its start and its end.
static void AddFog(const StdWarWeather& row, view::Weather& weather) {
  // 0.94 divided by the distance of the midpoint in metres: a start of 100 and an end of 300 put
  // it at 200 units. The sum is at least 1, so empty columns don't divide by zero. Without fog the
  // haze becomes 0, even where the named weather has some.
  weather.haze = row.IsFog == 1 ? 0.94f * 2 / (std::max(float(row.FogStart + row.FogEnd), 1.f) * kMetresPerUnit) : 0;
  const List<std::string> parts = Split(row.FogColor, "|");
  if (row.IsFog != 1 || parts.size() < 3) return;
  const glm::vec3 colour{ParseOrZero(parts[0]), ParseOrZero(parts[1]), ParseOrZero(parts[2])};
  // From the 0 to 255 of a screen colour to linear light: 128 becomes about 0.22.
  const glm::vec3 light = glm::pow(colour / 255.f, glm::vec3(2.2f));
  // Takes only the tint of the fog and keeps the horizon as bright as the weather has it. Black
  // has no tint to scale, so it changes nothing.
  if (const float strength = glm::length(light)) weather.horizon = light * (glm::length(weather.horizon) / strength);
}

void WeatherControl::WeatherChange(std::uint32_t type) {
  // The type is kept even if no row is found below, so a later change counts as a second one and
  // fades.
  const bool isFirst = std::exchange(Weather, type) == 0;
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  if (!battle) return;
  // Rows are numbered by map and type: map 12 with type 3 is row 12003.
  const auto row = FindMetaData<StdWarWeather>(int(battle->map_id * 1000 + type));
  if (!row) return;
  view::Weather& shown = Object().GetOrAdd<WeatherSetting>().weather;
  // Taken before Show, which overwrites it. It is the light as seen now, even halfway through a
  // fade, so the next fade starts without a jump.
  mOld = shown;
  Show(NameOf(*row));
  AddFog(*row, mUsual);
  mOldPart = isFirst ? 0 : 1;
  // Show has already put the new weather in place. Except for the first, the old one goes back,
  // and Update leads over to the new as mOldPart falls from 1 to 0.
  shown = isFirst ? mUsual : mOld;
  mUsualFall = row->IsSpecialEffect > 0 ? row->CameraEffect : "";
  LetFall(mUsualFall);
}

static view::Weather Between(const view::Weather& one, const view::Weather& other, float part) {
  const auto mix = [part](auto from, auto to) { return from + (to - from) * part; };
  return {.sun = mix(one.sun, other.sun),
          .sunLight = mix(one.sunLight, other.sunLight),
          .zenith = mix(one.zenith, other.zenith),
          .horizon = mix(one.horizon, other.horizon),
          .deepWater = mix(one.deepWater, other.deepWater),
          .clouds = mix(one.clouds, other.clouds),
          .haze = mix(one.haze, other.haze),
          .waves = mix(one.waves, other.waves),
          .lamps = mix(one.lamps, other.lamps)};
}

void WeatherControl::ChangePveWeather(int id) {
  const auto row = GetMetaData<StdPveWeather>(id);
  // A rate of 0 would never bring the sky nearer, and Update would go on for ever.
  if (!row || row->SkyBoxChangeTime <= 0) return;
  static const std::string fromCamera = "camera_";   // "camera_rain" comes with the sky "rain"
  const std::string& effect = row->WeatherResource;
  const std::string sky = effect.starts_with(fromCamera) ? effect.substr(fromCamera.size()) : "dusk";
  // "camera_rain" gives "rain", an effect without the prefix gives "dusk", and one whose sky is
  // not in the table gives "overcast".
  mChanged = Weathers().Contains(sky) ? Weathers().At(sky) : Weathers().At("overcast");
  mPveWeather = id;
  mFactor = 0;
  mTarget = 1;
}

void WeatherControl::Update() {
  constexpr float kTurns = 6;   // seconds from one weather to the next
  // Nothing fades, so the setting is left alone.
  if (mFactor == mTarget && mOldPart == 0) return;
  mOldPart = std::max(mOldPart - gClock.delta / kTurns, 0.f);
  const bool hasArrived = mFactor != mTarget && ComeNearer();
  // Two fades on top of each other: first from the old usual weather to the new one, then from
  // that towards the changed one. Either can run while the other does.
  Object().GetOrAdd<WeatherSetting>().weather = Between(Between(mUsual, mOld, mOldPart), mChanged, mFactor);
  if (hasArrived && mTarget > 0) ArriveAtPveWeather();
}
bool WeatherControl::ComeNearer() {
  // The row is there: the target leaves 0 only in ChangePveWeather, which has found it.
  const auto row = GetMetaData<StdPveWeather>(mPveWeather);
  // SkyBoxChangeTime works as a rate, not a length: at 0.5 and a frame of 0.02 seconds, each frame
  // covers 1% of what is left. The limit of 1 keeps a long frame from overshooting.
  mFactor += (mTarget - mFactor) * std::min(gClock.delta * row->SkyBoxChangeTime, 1.f);
  // Covering a share of the rest never quite arrives, so it snaps when near: from 0.99 on the way
  // up, below 0.11 on the way back.
  const bool isThere = std::abs(mTarget - mFactor) < (mTarget > 0 ? 0.01f : 0.11f);
  if (isThere) mFactor = mTarget;
  return isThere;
}

void WeatherControl::ArriveAtPveWeather() {
  const auto row = GetMetaData<StdPveWeather>(mPveWeather);
  const auto later = [this](float seconds, const std::function<void()>& step) {
    // Without a keep time no timer is set, and what has come stays until something else changes
    // it.
    if (seconds > 0) GameManager::TimeManager().RegisteTime(seconds, {this, step});
  };
  if (!row->WeatherResource.empty()) {   // else only the sky changes, and what falls has its own time
    LetFall(row->WeatherResource);
    // The number is this shower's own. If another has begun meanwhile, this timer does nothing and
    // leaves that one falling.
    later(row->WeatherKeepTime, [this, shower = ++mShower] {
      if (mShower == shower) LetFall(mUsualFall);
    });
  }
  later(row->SkyBoxKeepTime, [this, id = mPveWeather] {   // unless another weather has come
    if (mPveWeather == id) mTarget = 0;
  });
}

void WeatherControl::LetFall(const std::string& effect) {
  // First in any case, so an empty effect, a missing camera or low quality still ends what fell
  // before.
  ParticleManager::RecycleParticle(mFalling);
  const Weak<Camera> camera = Camera::Main();
  if (effect.empty() || !camera || GameQuality::Quality() == Quality_Low) return;
  mFalling = ParticleManager::SpawnOn(effect, camera->Object());
  if (!mFalling) return;
  mFalling->position = {0, 0, 2};   // units ahead
  // What begins while the camera is elsewhere, as under water, starts hidden until ShowFalling
  // shows it.
  mFalling->SetActive(mIsFallingSeen);
}
void WeatherControl::ShowFalling(bool isSeen) {
  mIsFallingSeen = isSeen;
  if (mFalling) mFalling->SetActive(isSeen);
}

static const ComponentWord kSky{"Sky", [](SceneObject& object, const TemplateSettings& settings) {
                                  // Before Show, which then finds this setting and changes only
                                  // its weather, not the metres.
                                  object.Add<WeatherSetting>().metres = kMetresPerUnit;
                                  WeatherControl& weather = object.Add<WeatherControl>();
                                  weather.Show(settings.Text("weather"));
                                  // Left empty when the template doesn't say, since 0 is a valid
                                  // x.
                                  if (settings.Has("showers")) weather.showersFrom = settings.Number("showers");
                                  weather.air = settings.Text("air");
                                }};
