// How fighters dive, what they aim at, and their guns.
#include "battle/aircraft/FighterManager.h"

#include "battle/control/angles.h"
#include "battle/control/masks.h"
#include "battle/projectiles/BulletBase.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/ships/fight_props.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/fighter_skills.h"
#include "battle/skills/skill_ids.h"
#include "battle/weapons/traverse.h"
#include "core/device/game_quality.h"
#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "core/lookups/global_variables.h"
#include "core/random.h"
#include "core/sound/sound_player.h"
#include "core/timers.h"
#include "data/tables/property_ids.h"
#include "data/tables/variable_ids.h"
#include "engine/scene/clock.h"
#include "engine/sim/ray_cast.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_SKILL;

// One fighter

void FighterController::UpdateNetPropertys(const FightProps& props) {
  // The shared part returns early for fighters, before it reads times of return and reload, so
  // those are read here. A property that is absent leaves the old value.
  PlayerAirForceController::UpdateNetPropertys(props);
  ReliveCD = ReadProp(props, AtSea::FighterReturn).value_or(ReliveCD);
  RelodeCD = ReadProp(props, AtSea::FighterReload).value_or(RelodeCD);
  FighterBulletSpeed = ReadProp(props, AtSea::FighterShellSpeed).value_or(FighterBulletSpeed);
}
bool FighterController::IsCDReady() const {
  // Only the player's own fighters ask the skill, and without such a skill they count as ready.
  const auto control = Group().Ship()->ASkillManager().GetSkillByType<FighterSkillControl>();
  return !IsDie() && (!IsMainActor() || !control || control->IsCanFly());   // others' take off when that is reported
}
bool FighterController::HearsGuns() const {
  // The cast gives null for a ship that is not run by a player controller, and its guns stay
  // silent.
  const auto player = dynamic_cast<PlayerShipController*>(Group().Ship().Get());
  return player && player->IsCameraLookAtFighter();
}

// The group

FighterManager::FighterManager(ShipController& ship, SceneObject& deck, bool remote)
    : ShipAirforceManager(ship, deck, Fighter, remote) {}
Ref<PlayerAirForceController> FighterManager::NewPlane() { return New<FighterController>(*this); }

void FighterManager::SetAirforceState(EAirforceState state) {
  constexpr std::uint32_t kState = 2;   // what the value is
  ShipAirforceManager::SetAirforceState(state);
  // The message goes out after the state has been set, and only from a group that is not remote
  // and has been given its skill. NextHeight changes state through here too, so the server also
  // learns when a dive turns into an attack.
  if (!IsRemote() && mSkillControlId)
    Send(CM_SKILL_PLANE_FIGHT_CHANGE_STATE, {.CltTime = float(gClock.seconds),
                                             .skill_stdid = std::uint32_t(mSkillControlId),
                                             .type = kState,
                                             .value = std::uint32_t(state)});
}
void FighterManager::AnnounceTakeOff(const List<std::uint32_t>& slots) {   // the server wants to know their button
  Send(CM_SKILL_PLANE_FIGHT_EQUIPSLOT,
       {.CltTime = float(gClock.seconds), .skill_stdid = std::uint32_t(mSkillControlId), .equip_slot = slots});
}

float FighterManager::NextHeight(float height, glm::vec3 home, float seconds) {
  constexpr float kLowest = 5;
  const bool dives = GetAirforceState() == AirforceState_StartAttack || GetAirforceState() == AirforceState_DoAttack;
  if (!dives) return ShipAirforceManager::NextHeight(height, home, seconds);
  // Each frame covers a share of the height that is left. With the fallback speed of 5 and a frame
  // of 0.02 seconds that is a tenth: from 20 units down to 18.5. The dive is steep at first and
  // flattens out above the water.
  const float next =
      Ease(height, kLowest, seconds * GameUtil::GetStdGlobalVariablesFloat(Variable::FighterDiveSpeed, 5));
  // Only the approach may switch to the attack, so this happens once a dive. The firing height has
  // to lie above kLowest, because easing draws near to that height without surely arriving.
  if (GetAirforceState() == AirforceState_StartAttack &&
      next <= GameUtil::GetStdGlobalVariablesFloat(Variable::FighterFireHeight, 5.1f))
    SetAirforceState(AirforceState_DoAttack);
  return next;
}

void FighterManager::ShowMark() {   // where their shells would come down
  constexpr float kReach = 500, kSize = 2;
  if (!IsMainActor() || IsInShip() || GetAirforceState() == AirforceState_Back || !CanControl())
    return mIndicator.Hide();
  const float pitch = glm::radians(GameUtil::GetStdGlobalVariablesFloat(Variable::FighterAimPitch, 16));
  const glm::vec3 from = GetPosition(), ahead = Normalized(Flat(AheadOf(*GetTransform())));
  const glm::vec3 way = ahead * std::cos(pitch) - glm::vec3(0, std::sin(pitch), 0);
  const RayHit hit = LineCast(from, from + way * kReach, kPlaneMask);
  // With nothing in the way, the line is followed down to height 0. From 20 units up at 16 degrees
  // that is 20 / 0.276, about 73 units along it. The lower bound of 0.1 keeps a very flat pitch
  // from dividing by almost nothing.
  const glm::vec3 place = hit ? hit.point : from + way * (from.y / std::max(-way.y, 0.1f));
  mIndicator.ShowBombs(place, HeadingOf(ahead), glm::vec2(kSize));
}

// Guns

void AirGuns::FireAt(ActorController& from, Weak<ActorController> target, bool isHeard) {
  const auto skill = FindMetaData<StdSkill>(SkillId::AircraftGun);
  const auto bullet = skill ? GetMetaData<StdBullet>(skill->bullet_id) : Row<StdBullet>();
  // Without gun data, a target or a model of its own the shot is dropped as a whole.
  if (!bullet || !target || !from.GetTransform()) return;
  const glm::vec2 chance = RandomInCircle();
  const glm::vec3 place = from.GetPosition(),
                  aim = target->GetPosition() + glm::vec3(5 * chance.x, 1.25f * chance.x, 5 * chance.y);
  mTracer.ShowAt("YRLA_fx_fangkongdandao", place, Play_NotLoop);
  const glm::vec3 way = Normalized(aim - place);
  // A level shot gives an angle of 90 and one straight up gives 0. The clamp keeps rounding from
  // pushing the sine past 1, where asin has no result.
  if (const auto tracer = mTracer.Effect())
    tracer->SetAngles({90 - glm::degrees(std::asin(glm::clamp(way.y, -1.f, 1.f))), HeadingOf(way), 0});
  // Out of the player's view the shot ends here, and the later hit with its sound is not scheduled
  // either.
  if (!IsInPlayerView(place)) return;
  // At low quality only the player's own aircraft keep their muzzle flame.
  if (GameQuality::Quality() != Quality_Low || from.IsMainActor())
    ParticleManager::Spawn(bullet->res_flame_particle, place);
  if (isHeard)
    SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(bullet->fire_sound), (place + aim) / 2.f, 0.75f, 50,
                                 SoundType::BattleSound);
  GameManager::TimeManager().RegisteTime(RandomRange(1.f, 2.f),
                                         {&*target, [target, bullet, isHeard] {
                                            // The place is read when the hit is due, one to two
                                            // seconds after the shot, so it bursts where the
                                            // target has got to and not at the scattered aim.
                                            const glm::vec3 end = target->GetPosition();
                                            ParticleManager::Spawn("YRLA_fx_fangkongmingzhong", end);
                                            if (isHeard)
                                              SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(bullet->hit_sound),
                                                                           end, 0.5f, 50, SoundType::BattleSound);
                                          }});
}
