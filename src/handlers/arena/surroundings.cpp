// Weather and smoke on the sea of a battle.
#include "battle/control/controller_manager.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/BufferEffectManager.h"
#include "battle/surroundings/ShipSmoke.h"
#include "battle/surroundings/WeatherControl.h"
#include "core/game_manager.h"
#include "core/scenes/CameraEffectManager.h"
#include "core/timers.h"
#include "engine/lang/localise.h"
#include "handlers/arena/session.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "messages/WARSHIP.h"
#include "net/codec/handlers.h"
#include "tables/StdWarWeather.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;
using namespace WARSHIP;

inline namespace NetDataReceiver_Arena {
// Without a WeatherControl nothing changes and the screen isn't told. The result lets the caller
// tie further effects to a change that was really passed on.
static bool ChangeWeather(std::uint32_t weather) {
  const auto control = WeatherControl::Instance();
  if (!control) return false;
  control->WeatherChange(weather);
  GameManager::HandleMessage(MsgType_Arena, MsgCmd_ChangeWeather, weather);
  return true;
}

// Stores the new value and says whether it differs from the old one. With 2 stored, a 3 is stored
// and gives true; a second 3 gives false.
static bool Update(std::uint32_t& value, std::uint32_t now) { return std::exchange(value, now) != now; }

static void OnReceiveHandleAdjustEnvValue(const TSM_ADJUST_ENV_VALUE& msg) {
  BattleRounds& rounds = Battle().Rounds;
  // Each case stores its value before it notifies, so listeners can read Rounds. Some values are
  // announced only when they differ, others each time they come.
  switch (msg.type) {
    // The cast drops the bool, since this function returns nothing.
    case ArenaEnvironment: return void(ChangeWeather(msg.id));
    case EnemyRound:
      // A wave number sent twice is announced once.
      if (Update(rounds.Times, msg.id)) OnReceiveHandleAdjustEnvValueWaves(msg);
      return;
    case DefenTime:
      if (Update(rounds.MobaPveDefenTime, msg.id)) OnReceiveHandleAdjustEnvValueChange(msg);
      return;
    case NextEnemyTime: rounds.MobaPveNextWaveTime = msg.id; return OnReceiveHandleAdjustEnvValueChange(msg);
    case PubgCircleTime: rounds.PoisonRingTime = msg.id; return OnReceiveHandleAdjustEnvValueChange(msg);
    case PubgState: rounds.PoisonState = msg.id; return OnReceiveHandleAdjustEnvValueChange(msg);
    case PubgStateTime: rounds.PoisonRingAllTime = msg.id; return OnReceiveHandleAdjustEnvValueChange(msg);
    // Nothing is stored for this one; the message itself is all that listeners get.
    case TimeTips: return OnReceiveHandleAdjustEnvValueTimeTips(msg);
    case ZombieTimes: rounds.ZombieBegainTime = msg.id; return OnReceiveHandleAdjustEnvValueZombieTime(msg);
    default: NOT_BUILT_YET(Format("value {0} of a battle's surroundings", msg.type));
  }
}

// Those that hold already when the player comes: a short blur hides the change.
static void OnReceiveHandleEnvValueList(const TSM_ENV_VALUE_LIST& msg) {
  // Values are only stored here, without the notifications that OnReceiveHandleAdjustEnvValue
  // sends for the same ids.
  BattleRounds& rounds = Battle().Rounds;
  for (const auto& value : msg.envvalue) {
    const auto now = std::uint32_t(value->Value);
    if (value->ID == PubgCircleTime) rounds.PoisonRingTime = now;
    if (value->ID == PubgState) rounds.PoisonState = now;
    if (value->ID == PubgStateTime) rounds.PoisonRingAllTime = now;
    // Whatever isn't weather ends its turn here, and so does weather that couldn't be set, so the
    // blur never starts without a change.
    if (value->ID != ArenaEnvironment || !ChangeWeather(now)) continue;
    CameraEffectManager::EnableCameraBlur();
    // The timer ends the blur after half a second; without it the camera would stay blurred.
    GameManager::TimeManager().RegisteTime(0.5f, CameraEffectManager::DisableCameraBlur);
  }
}

static void OnReceiveHandleWeatherWaring(const TSM_WEATHER_WARNING& msg) {
  constexpr float kSeconds = 3;
  const auto ship = PlayerShipController::GetActivePlayerController();
  const auto weather = GetMetaData<StdWarWeather>(msg.weather_id_);
  // The warning hangs on the active ship for three seconds, so it needs both that ship and a row
  // for the weather; if either is missing, none is shown.
  if (ship && weather) ship->ABufferManager().AddLocBuffer({.mLocMsg = Localise(weather->PromptDescribe)}, kSeconds);
}

static void OnReceiveHandleSkillFog(const TSM_SKILL_FOG& msg) {
  const glm::vec3 place{msg.AttackPos->px, msg.AttackPos->py, msg.AttackPos->pz};
  // The radius is sent in hundredths: 250 becomes 2.5. The cast comes before the division, which
  // would otherwise cut a whole number down to 2.
  ShipSmokeEffectManager::CreateShipSmokeEffect(int(msg.UnitIndex), place, float(msg.R) / 100);
}
static void OnReceiveHandleSkillFogDisappear(const TSM_SKILL_FOG_DISAPPEAR& msg) {
  // Smoke is freed by the unit index it was created with, so both messages must name the same
  // unit.
  ShipSmokeEffectManager::FreeShipSmokeEffect(int(msg.UnitIndex));
}

const Handlers kArenaSurroundings{
    {SM_ADJUST_ENV_VALUE, OnReceiveHandleAdjustEnvValue},       {SM_ENV_VALUE_LIST, OnReceiveHandleEnvValueList},
    {SM_WEATHER_WARNING, OnReceiveHandleWeatherWaring},         {SM_SKILL_FOG, OnReceiveHandleSkillFog},
    {SM_SKILL_FOG_DISAPPEAR, OnReceiveHandleSkillFogDisappear},
};
}
