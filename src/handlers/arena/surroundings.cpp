// Weather and smoke on the sea of a battle.
#include "battle/surroundings/ShipSmoke.h"
#include "battle/surroundings/WeatherControl.h"
#include "core/game_manager.h"
#include "core/scenes/CameraEffectManager.h"
#include "core/timers.h"
#include "handlers/arena/session.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "messages/WARSHIP.h"
#include "net/codec/handlers.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

inline namespace NetDataReceiver_Arena {
static bool ChangeWeather(std::uint32_t weather) {
  const auto control = WeatherControl::Instance();
  if (!control) return false;
  control->WeatherChange(weather);
  GameManager::HandleMessage(MsgType_Arena, MsgCmd_ChangeWeather, weather);
  return true;
}

static void OnReceiveHandleAdjustEnvValue(const TSM_ADJUST_ENV_VALUE& msg) {
  if (msg.type == WARSHIP::ArenaEnvironment) return void(ChangeWeather(msg.id));
  if (msg.type == WARSHIP::TimeTips) return OnReceiveHandleAdjustEnvValueTimeTips(msg);
  if (msg.type == WARSHIP::ZombieTimes) return OnReceiveHandleAdjustEnvValueZombieTime(msg);
  NOT_BUILT_YET(Format("value {0} of a battle's surroundings", msg.type));
}

// Those that hold already when the player comes: a short blur hides the change.
static void OnReceiveHandleEnvValueList(const TSM_ENV_VALUE_LIST& msg) {
  for (const auto& value : msg.envvalue) {
    if (value->ID != WARSHIP::ArenaEnvironment || !ChangeWeather(std::uint32_t(value->Value))) continue;
    CameraEffectManager::EnableCameraBlur();
    GameManager::TimeManager().RegisteTime(0.5f, CameraEffectManager::DisableCameraBlur);
  }
}

static void OnReceiveHandleSkillFog(const TSM_SKILL_FOG& msg) {
  const glm::vec3 place{msg.AttackPos->px, msg.AttackPos->py, msg.AttackPos->pz};
  ShipSmokeEffectManager::CreateShipSmokeEffect(int(msg.UnitIndex), place, float(msg.R) / 100);
}
static void OnReceiveHandleSkillFogDisappear(const TSM_SKILL_FOG_DISAPPEAR& msg) {
  ShipSmokeEffectManager::FreeShipSmokeEffect(int(msg.UnitIndex));
}

const Handlers kArenaSurroundings{
    {SM_ADJUST_ENV_VALUE, OnReceiveHandleAdjustEnvValue},
    {SM_ENV_VALUE_LIST, OnReceiveHandleEnvValueList},
    {SM_SKILL_FOG, OnReceiveHandleSkillFog},
    {SM_SKILL_FOG_DISAPPEAR, OnReceiveHandleSkillFogDisappear},
};
}
