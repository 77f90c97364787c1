// Weather that the server sends, and smoke that hides ships.
#include "tests/fixtures/sea_battle.h"

#include "battle/surroundings/RaidSite.h"
#include "battle/surroundings/ShipSmoke.h"
#include "battle/surroundings/WeatherControl.h"
#include "core/device/game_quality.h"
#include "core/doors/battle.h"
#include "core/scenes/CameraEffectManager.h"
#include "core/scenes/scene_objects.h"
#include "engine/world/audio_source.h"
#include "engine/world/camera.h"
#include "engine/world/model.h"
#include "engine/world/particle_effect.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdPveWeather.h"
#include "tables/StdSceneChange.h"
#include "tables/Stdpvevideo.h"

namespace {
// Each test plays the server's part: it passes messages in with Receive, lets time run with Pass,
// and then reads the scene, the ships or the camera. The empty fixture joins the sea battle to the
// test framework, and Raided adds a place to be bombed. Some effects are expected at once and
// others after a Pass, so the durations between the expectations are part of what is tested, and
// changing one means working out the others again.
struct Surroundings : SeaBattle, testing::Test {};
}   // namespace

TEST_F(Surroundings, TheServerChangesTheWeather) {
  // Comes before the test adds a WeatherControl, so the message has to pass without one to take
  // it.
  Receive(TSM_ADJUST_ENV_VALUE{.type = 80, .id = 7});   // a sea without weather
  Scene().NewObject("Sky").Add<WeatherControl>().Show("clear");
  Datas<Arena>().ArenaLoadingInfo->map_id = 102;
  const auto weather = WeatherControl::Instance();
  const auto lamps = [&] { return weather->Object().Get<WeatherSetting>()->weather.lamps; };
  Receive(TSM_ADJUST_ENV_VALUE{.type = 80, .id = 7});   // night
  EXPECT_EQ(lamps(), 1);
  // The tolerance is about half a percent of the expected haze.
  EXPECT_NEAR(weather->Object().Get<WeatherSetting>()->weather.haze, 0.000214f, 1e-6f) << "fog from 1.2 to 7.6 km";
  Receive(TSM_ADJUST_ENV_VALUE{.type = 80, .id = 99});   // no row: the light stays
  EXPECT_EQ(lamps(), 1);
  // The number is taken over although no row was found, so Weather alone does not tell which light
  // is shown.
  EXPECT_EQ(weather->Weather, 99u);
  Receive(TSM_ADJUST_ENV_VALUE{.type = 80, .id = 1});
  // The lamps go out gradually: nearly full after 0.1 seconds, about half after 3.1, none after
  // 7.1. An even fade over six seconds gives 0.98, 0.48 and 0.
  Pass(0.1f);   // day breaks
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
  // Joins the names of the main camera's active particle effects in the order of its children, so
  // equal strings mean the same weather and an empty one means none.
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
  WeatherControl::Instance()->ChangePveWeather(77);
  // Two seconds lie within the row's WeatherKeepTime of 3. The next four make six, which is past
  // both that and the SkyBoxChangeTime of 5.
  Pass(2);
  EXPECT_NE(falls(), usual);
  Pass(4);
  EXPECT_EQ(falls(), usual);
  SetMetaData(StdPveWeather{.Id = 78, .SkyBoxChangeTime = 5});
  WeatherControl::Instance()->ChangePveWeather(77);
  Pass(2);
  // Row 78 names no WeatherResource and cuts 77 short while the snow still falls. What returns
  // must be the rain from before 77, not the snow that 78 found.
  WeatherControl::Instance()->ChangePveWeather(78);
  Pass(4);
  EXPECT_EQ(falls(), usual) << "also when a dry one has followed";
}

namespace {
struct Raided : Surroundings {   // a place with what bombs leave of it; the second piece is missing
  Raided() {
    for (const char* part : {"Siren", "Whole", "Damage1", "Damage3"}) place.NewChild(part);
    for (const char* part : {"Damage1", "Damage3"}) Part(part).SetActive(false);
    // Added last, when the pieces are in place and the damaged ones already hidden.
    place.Add<RaidSite>();
  }
  // Writes row 900 with the given number of bombs and starts the change. With isPlayed false the
  // ruin is expected at once; with true the flight needs time to pass first.
  void Raid(int bombs, bool isPlayed) {
    SetMetaData(StdSceneChange{.id = 900,
                               .fiy_first_x = -60,
                               .fiy_first_y = 30,
                               .fiy_speed = 40,
                               .pelt = bombs,
                               .raid_sound = "air_raid_siren",
                               .change_map_mini = 1,
                               .first_res1 = "Whole",
                               .rootbase_res = "Site",
                               .sound_pos_res = "Siren",
                               .change_res1 = "Damage1",
                               .change_res2 = "Damage2",
                               .change_res3 = "Damage3"});
    ChangeBattleScene(900, isPlayed);
  }
  // The result is dereferenced unchecked, so ask for a piece the constructor has made, not for
  // Damage2.
  SceneObject& Part(const char* name) { return *GameUtil::FindSubGameObject(&place, name); }
  // Names the visible pieces in a fixed order without a separator, so two at once read as
  // "Damage1Damage3".
  std::string Stands() {
    std::string parts;
    for (const char* part : {"Whole", "Damage1", "Damage3"})
      if (Part(part).IsActive()) parts += part;
    return parts;
  }
  // Set up before the constructor's body runs, which already hangs the pieces on it.
  SceneObject& place = Scene().NewObject("Site");
};
}

TEST_F(Raided, AMissingPieceKeepsItsPlace) {
  // Three bombs lead to the third piece. If the missing Damage2 were dropped from the list,
  // Damage3 would move up to second and the third would find nothing.
  Raid(3, false);
  EXPECT_EQ(Stands(), "Damage3");
  EXPECT_TRUE(place.Get<RaidSite>()->isRuined);
}

TEST_F(Raided, WithoutBombsTheAlarmEndsOverTheTargetAndTheBomberFliesOn) {
  Raid(0, true);
  // From -60 at 40 a second the bomber needs 1.5 seconds to the target: now it is 40 short of it,
  // and at the next check, after 2 seconds, 20 beyond.
  Pass(0.5f);
  EXPECT_TRUE(Part("Siren").Get<AudioSource>()->IsPlaying());
  Pass(1.5f);
  EXPECT_FALSE(Part("Siren").Get<AudioSource>()->IsPlaying());
  EXPECT_EQ(Stands(), "Whole");
  EXPECT_TRUE(place.Get<RaidSite>()->isRuined) << "the chart changes all the same";
  Pass(3);
  EXPECT_TRUE(Scene().Find("_BombForRoadManager_"));
  Pass(3);
  EXPECT_FALSE(Scene().Find("_BombForRoadManager_"));
}

TEST_F(Raided, WhatItHasNoBombForStaysAsItIs) {
  // Shown beforehand, so that a raid which reset more pieces than it has bombs would be noticed.
  // One bomb swaps Whole for Damage1 and goes no further.
  Part("Damage3").SetActive(true);
  Raid(1, true);
  Pass(3);
  EXPECT_EQ(Stands(), "Damage1Damage3");
}

TEST_F(Surroundings, SmokeHidesEnemiesFromAfar) {
  const auto foe = Ship(2);
  const glm::vec3 place = foe->GetDectectionPostion();
  const auto lay = [&](std::uint32_t unit) {
    Receive(PROTO_ARENA_SKILL::TSM_SKILL_FOG{
        .AttackPos = PROTO_ARENA_SKILL::Coordinate3D{place.x, place.y, place.z}, .UnitIndex = unit, .R = 1500});
  };
  Pass(0.5f);
  EXPECT_TRUE(foe->IsVisible());
  // Two clouds on the same spot under different unit numbers: taking away 50 must not uncover the
  // ship while 51 still lies there.
  lay(50);
  lay(51);
  Pass(2);
  EXPECT_FALSE(foe->IsVisible());
  EXPECT_FALSE(ShipSmokeEffectManager::IsInShipSmoke(Own()));
  Receive(PROTO_ARENA_SKILL::TSM_SKILL_FOG_DISAPPEAR{.UnitIndex = 50});
  Pass(2);
  EXPECT_FALSE(foe->IsVisible());
  Receive(PROTO_ARENA_SKILL::TSM_SKILL_FOG_DISAPPEAR{.UnitIndex = 51});
  Pass(2);
  EXPECT_TRUE(foe->IsVisible());
  lay(52);
  Pass(2);
  EXPECT_FALSE(foe->IsVisible());
  // Cloud 52 gets no message of its end; the beginning of a new state has to clear it.
  Dispatch(SM_INIT_BEGIN, "");   // after a reconnection, with no word of it
  Pass(2);
  EXPECT_TRUE(foe->IsVisible());
}

TEST_F(Surroundings, AHeldShotOfAFilmEndsInABlurThatTheNextCutShares) {
  const auto blursOf = [this](float firstHold, int secondCuts, float secondHold) {   // milliseconds
    Stdpvevideo first{.id = 1, .lookx = 40, .looky = 30, .zoomscale = 30, .finishzoomtime = 9000, .next = 2};
    Stdpvevideo second{.id = 2, .lookx = 80, .looky = 30, .zoomscale = 50, .finishzoomtime = 9000};
    first.rotateEndTime = firstHold;
    second.change_effect = secondCuts;
    second.rotateEndTime = secondHold;
    SetMetaData(first);
    SetMetaData(second);
    PlayPveCamera(1);
    int blurs = 0;
    bool wasBlurred = false;
    for (int i = 0; i < 300; ++i) {
      Pass(0.1f);
      const bool isBlurred = CameraEffectManager::Blur() > 0;
      // Counts the steps from clear to blurred, so a blur that lasts over several steps is one,
      // and two that run into each other are one as well.
      blurs += isBlurred && !wasBlurred;
      wasBlurred = isBlurred;
    }
    return blurs;
  };
  EXPECT_EQ(blursOf(0, 0, 0), 0);
  EXPECT_EQ(blursOf(2000, 0, 0), 1);
  EXPECT_EQ(blursOf(0, 1, 0), 1);
  EXPECT_EQ(blursOf(2000, 1, 0), 1) << "one for both";
  EXPECT_EQ(blursOf(2000, 0, 2000), 2);
  ForgetSetMetaData();
}
