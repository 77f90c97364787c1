// Weather that the server sends, and smoke that hides ships.
#include "tests/fixtures/sea_battle.h"

#include "battle/surroundings/ShipSmoke.h"
#include "battle/surroundings/WeatherControl.h"
#include "core/device/game_quality.h"
#include "engine/world/camera.h"
#include "engine/world/model.h"
#include "engine/world/particle_effect.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdPveWeather.h"

namespace {
struct Surroundings : SeaBattle, testing::Test {};
}   // namespace

TEST_F(Surroundings, TheServerChangesTheWeather) {
  Receive(TSM_ADJUST_ENV_VALUE{.type = 80, .id = 7});   // a sea without weather
  Scene().NewObject("Sky").Add<WeatherControl>().Show("clear");
  Datas<Arena>().ArenaLoadingInfo->map_id = 102;
  const auto weather = WeatherControl::Instance();
  const auto lamps = [&] { return weather->Object().Get<WeatherSetting>()->weather.lamps; };
  Receive(TSM_ADJUST_ENV_VALUE{.type = 80, .id = 7});   // night
  EXPECT_EQ(lamps(), 1);
  EXPECT_NEAR(weather->Object().Get<WeatherSetting>()->weather.haze, 0.000214f, 1e-6f) << "fog from 1.2 to 7.6 km";
  Receive(TSM_ADJUST_ENV_VALUE{.type = 80, .id = 99});   // no row: the light stays
  EXPECT_EQ(lamps(), 1);
  EXPECT_EQ(weather->Weather, 99u);
  Receive(TSM_ADJUST_ENV_VALUE{.type = 80, .id = 1}), Pass(0.1f);   // day breaks
  EXPECT_GT(lamps(), 0.9f);
  Pass(3);
  EXPECT_NEAR(lamps(), 0.5f, 0.1f);
  Pass(4);
  EXPECT_EQ(lamps(), 0);
}

TEST_F(Surroundings, AfterAStorysWeatherTheScenesOwnRainIsBack) {
  GameQuality::SetQuality(Quality_High);
  Scene().NewObject("Sky").Add<WeatherControl>().Show("clear");
  Datas<Arena>().ArenaLoadingInfo->map_id = 104;
  const auto falls = [] {
    std::string names;
    for (const auto& effect : Camera::Main()->Object().Children())
      if (effect->IsActive() && effect->Get<ParticleEffect>()) names += effect->name + " ";
    return names;
  };
  Receive(TSM_ADJUST_ENV_VALUE{.type = 80, .id = 4});   // rain
  const std::string usual = falls();
  EXPECT_FALSE(usual.empty());
  SetMetaData(StdPveWeather{.Id = 77, .WeatherResource = "camera_snow", .SkyBoxChangeTime = 5, .WeatherKeepTime = 3});
  WeatherControl::Instance()->ChangePveWeather(77), Pass(2);
  EXPECT_NE(falls(), usual);
  Pass(4);
  EXPECT_EQ(falls(), usual);
  ForgetSetMetaData();
}

TEST_F(Surroundings, SmokeHidesEnemiesFromAfar) {
  const auto foe = Ship(2);
  const glm::vec3 place = foe->GetDectectionPostion();
  const auto lay = [&](std::uint32_t unit) {
    Receive(PROTO_ARENA_SKILL::TSM_SKILL_FOG{.AttackPos = PROTO_ARENA_SKILL::Coordinate3D{place.x, place.y, place.z}, .UnitIndex = unit, .R = 1500});
  };
  Pass(0.5f);
  EXPECT_TRUE(foe->IsVisible());
  lay(50), lay(51), Pass(2);
  EXPECT_FALSE(foe->IsVisible());
  EXPECT_FALSE(ShipSmokeEffectManager::IsInShipSmoke(Own()));
  Receive(PROTO_ARENA_SKILL::TSM_SKILL_FOG_DISAPPEAR{.UnitIndex = 50}), Pass(2);
  EXPECT_FALSE(foe->IsVisible());
  Receive(PROTO_ARENA_SKILL::TSM_SKILL_FOG_DISAPPEAR{.UnitIndex = 51}), Pass(2);
  EXPECT_TRUE(foe->IsVisible());
}
