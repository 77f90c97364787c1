// Weather and smoke on the sea of a battle.
#include "battle/control/controller_manager.h"
#include "battle/handlers/session.h"
#include "battle/handlers/units.h"
#include "battle/hud/modes.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/BufferEffectManager.h"
#include "battle/surroundings/ShipSmoke.h"
#include "battle/surroundings/WeatherControl.h"
#include "battle/surroundings/battle_areas.h"
#include "core/device/game_quality.h"
#include "core/doors/battle.h"
#include "core/game_manager.h"
#include "core/scenes/CameraEffectManager.h"
#include "core/timers.h"
#include "engine/lang/localise.h"
#include "engine/world/camera.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "messages/WARSHIP.h"
#include "net/codec/handlers.h"
#include "tables/StdPveBgMusic.h"
#include "tables/StdWarWeather.h"
#include "tables/StdWarshipAction.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;
using namespace WARSHIP;

inline namespace NetDataReceiver_Arena {
// The answer says whether there was a WeatherControl to change. The list handler below needs it to
// decide on the blur.
static bool ChangeWeather(std::uint32_t weather) {
  const auto control = WeatherControl::Instance();
  if (!control) return false;
  control->WeatherChange(weather);
  Tell(MsgCmd_ChangeWeather, weather);
  return true;
}

// Some tracks last only so long; then the one before them returns.
static void ChangeBgSound(int id) {
  const auto track = GetMetaData<StdPveBgMusic>(id);
  // An unknown track, or one without a resource, leaves the present music playing.
  if (!track || track->MusicResource.empty()) return;
  GameQuality::ChangeAudioBGMMusic(track->MusicResource);
  // With a Time of 0 no timer is set and the track simply stays.
  if (track->Time > 0)   // unless another battle's music plays by then
    GameManager::TimeManager().RegisteTime(track->Time,
                                           {&ActorController::GetCachedCamera(), GameQuality::ResumeOldAudioBGMMusic});
}

// A movement of a whole ship, by its number in StdWarshipAction.
static void ChangeShipAction(std::uint32_t index, std::uint32_t number) {
  // Each missing link, be it the ship or her row of actions, ends in an empty list of names. The
  // test below then fails for any number.
  const auto ship = Battle().GetShipController(int(index));
  const auto actions = ship ? ship->Player().AniAction : Row<StdWarshipAction>();
  const List<std::string> names =
      actions ? GetPropertyList<std::string>(actions, "TriggerAction") : List<std::string>();
  // The server counts from 1: number 2 plays names[1]. 0 and numbers past the end are ignored, and
  // the range is tested before the list is read. An entry of "-1" marks a number without an
  // action.
  if (number >= 1 && number <= names.size() && names[number - 1] != "-1") ship->PlayShipAction(names[number - 1]);
}

// Stores the new value in any case and says whether it differs from the old one. With 3 stored,
// another 3 gives false and a 4 gives true.
static bool Update(std::uint32_t& value, std::uint32_t now) { return std::exchange(value, now) != now; }

// What msg.id means depends on the type: a weather, a round, a time or the number of a row. Round
// values are stored before their handlers are called, so that those can read them from
// Battle().Rounds.
static void OnReceiveHandleAdjustEnvValue(const TSM_ADJUST_ENV_VALUE& msg) {
  BattleRounds& rounds = Battle().Rounds;
  switch (msg.type) {
    case ArenaEnvironment: return void(ChangeWeather(msg.id));
    case EnemyRound:
      // The server may repeat a round. Only a real change goes on to the handler, and DefenTime is
      // treated the same way. The times further down are passed on with each message.
      if (Update(rounds.Times, msg.id)) OnReceiveHandleAdjustEnvValueWaves(msg);
      return;
    case DefenTime:
      if (Update(rounds.MobaPveDefenTime, msg.id)) OnReceiveHandleAdjustEnvValueChange(msg);
      return;
    case NextEnemyTime: rounds.MobaPveNextWaveTime = msg.id; return OnReceiveHandleAdjustEnvValueChange(msg);
    case PubgCircleTime: rounds.PoisonRingTime = msg.id; return OnReceiveHandleAdjustEnvValueChange(msg);
    case PubgState: rounds.PoisonState = msg.id; return OnReceiveHandleAdjustEnvValueChange(msg);
    case PubgStateTime: rounds.PoisonRingAllTime = msg.id; return OnReceiveHandleAdjustEnvValueChange(msg);
    case TimeTips: return OnReceiveHandleAdjustEnvValueTimeTips(msg);
    case ZombieTimes: rounds.ZombieBegainTime = msg.id; return OnReceiveHandleAdjustEnvValueZombieTime(msg);
    case WARSHIP::Weather:
      // This weather goes to the control alone. ArenaEnvironment above also tells the listeners of
      // MsgCmd_ChangeWeather.
      if (const auto control = WeatherControl::Instance()) control->ChangePveWeather(int(msg.id));
      return;
    case Dialog: return ShowPveDialog(int(msg.id));
    case WARSHIP::Camera: return PlayPveCamera(int(msg.id));
    case BackGroundMusic: return ChangeBgSound(int(msg.id));
    // The flag is true for a change during the battle. The list that comes on arrival passes false
    // for the same kind of change.
    case SceneChange: return ChangeBattleScene(int(msg.id), true);
    case ModelActions: return ChangeShipAction(msg.index, msg.id);
    // A type that this client doesn't know is logged and otherwise has no effect.
    default: LogWarn(App, "Undefined EArenaEnvType [{0}]", msg.type);
  }
}

// Those that hold already when the player comes: a short blur hides the change.
static void OnReceiveHandleEnvValueList(const TSM_ENV_VALUE_LIST& msg) {
  // These values are only stored; the handlers that OnReceiveHandleAdjustEnvValue calls for the
  // same types are not run from here.
  BattleRounds& rounds = Battle().Rounds;
  for (const auto& value : msg.envvalue) {
    const auto now = std::uint32_t(value->Value);
    if (value->ID == PubgCircleTime) rounds.PoisonRingTime = now;
    if (value->ID == PubgState) rounds.PoisonState = now;
    if (value->ID == PubgStateTime) rounds.PoisonRingAllTime = now;
    if (value->ID == SceneChange) ChangeBattleScene(int(now), false);
    // The order matters: ChangeWeather runs only for ArenaEnvironment, as the first test cuts off
    // all other values. If it finds no control it gives false, and the blur is skipped too.
    if (value->ID != ArenaEnvironment || !ChangeWeather(now)) continue;
    CameraEffectManager::EnableCameraBlur();
    // The blur is taken off again after half a second.
    GameManager::TimeManager().RegisteTime(0.5f, CameraEffectManager::DisableCameraBlur);
  }
}

static void OnReceiveHandleWeatherWaring(const TSM_WEATHER_WARNING& msg) {
  constexpr float kSeconds = 3;
  const auto ship = PlayerShipController::GetActivePlayerController();
  const auto weather = GetMetaData<StdWarWeather>(msg.weather_id_);
  // Needs both a ship to show it on and a known weather. The line and its icon stay for three
  // seconds.
  if (ship && weather)
    ship->ABufferManager().AddLocBuffer({.mLocMsg = Localise(weather->PromptDescribe), .mIcon = weather->WeatherIcon},
                                        kSeconds);
}

// The smoke is made even if the ship is unknown here, since it has a place and an index of its
// own. The ship matters only for the effect of her skill.
static void OnReceiveHandleSkillFog(const TSM_SKILL_FOG& msg) {
  const glm::vec3 place{msg.AttackPos->px, msg.AttackPos->py, msg.AttackPos->pz};
  // The radius comes in hundredths: an R of 2500 makes smoke of radius 25. UnitIndex is the key by
  // which the smoke is later removed.
  ShipSmokeEffectManager::CreateShipSmokeEffect(int(msg.UnitIndex), place, float(msg.R) / 100);
  const auto ship = Battle().GetShipController(int(msg.ShipIndex));
  const auto skill = ship ? ship->ASkillManager().GetSkillByID(int(msg.skill_stdid)) : nullptr;
  const bool isShown = skill && skill->SkillType() == ST_QuZhuShipVeilSkill;   // since it was pressed
  // Other skills that leave smoke get their effect now, with the smoke.
  if (skill && !isShown) skill->ApplyServerSkillEffect();
}
static void OnReceiveHandleSkillFogDisappear(const TSM_SKILL_FOG_DISAPPEAR& msg) {
  // Takes the same UnitIndex that the smoke was created with.
  ShipSmokeEffectManager::FreeShipSmokeEffect(int(msg.UnitIndex));
}

static void OnReceiveHandleArea(const TSM_AREA& msg) {
  constexpr std::uint32_t kOpens = 1;
  // Only the opening action creates an area. Other actions are ignored here.
  if (msg.action == kOpens) CreateArenaManager::Create(msg.area_id);
}
// Aircraft and mines have handlers of their own for it.
static void OnReceiveHandleDisappear(const TSM_DISAPPEAR& msg) {
  // Outside a campaign this message is left to the other handlers that listen for it.
  if (IsCampaign()) CreateArenaManager::DisappearAre(msg.Index);
}
static void OnReceiveHandleSendWinGrate(const TSM_SEND_WINGRATE& msg) {
  const bool isTold = IsOneOf(BattleMode(), {emBattleType_Crystal, emBattleType_Die, emBattleType_ESportsSeason});
  const auto ship = Battle().GetShipController(int(msg.RoleIndex));
  // The rate is shown only in the three modes above, and only when it is about the ship that the
  // player sails.
  if (isTold && ship && IsSailedByPlayer(*ship)) ShowWinRate(std::uint32_t(msg.Rate));
}

const Handlers kArenaSurroundings{
    {SM_INIT_BEGIN, ShipSmokeEffectManager::FreeAllShipSmoke},   // what still hangs there is told anew
    {SM_AREA, OnReceiveHandleArea},
    {SM_DISAPPEAR, OnReceiveHandleDisappear},
    {SM_SEND_WINGRATE, OnReceiveHandleSendWinGrate},
    ToShip(SM_SKILL_RING_INFO,
           [](ShipController& ship, const TSM_SKILL_RING_INFO& msg) {
             ship.Trimmings.RingSkillRadii = {msg.radii_min / 100, msg.radii_max / 100};
           }),
    {SM_ADJUST_ENV_VALUE, OnReceiveHandleAdjustEnvValue},
    {SM_ENV_VALUE_LIST, OnReceiveHandleEnvValueList},
    {SM_WEATHER_WARNING, OnReceiveHandleWeatherWaring},
    {SM_SKILL_FOG, OnReceiveHandleSkillFog},
    {SM_SKILL_FOG_DISAPPEAR, OnReceiveHandleSkillFogDisappear},
};
}
