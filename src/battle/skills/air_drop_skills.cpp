// What planes let go over a place, and how they fly beside each other.
#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/angles.h"
#include "battle/control/battle_events.h"
#include "battle/control/controller_manager.h"
#include "battle/hud/chart/BattleMapController.h"
#include "battle/projectiles/PlaneDropManager.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/strike_group_skills.h"
#include "core/random.h"
#include "core/scenes/geometry.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_SKILL;

// Lets a strike group in the air drop supplies or mines and change its formation. Fire sends a
// request for the planes that Group finds; once the server answers, DoFireSkill has them drop
// through DropAt, and ChangeFormation rearranges them. Group gives none unless the current group
// is flying, so what uses it must allow for planes that have landed or been lost since the press.
Weak<ShipAirforceManager> StrikeGroupSkill::Group() const {
  const auto group = CurrentStrikeGroup(*OwnerShip());
  return group && group->GetAirforceState() == AirforceState_Fly ? group : nullptr;
}
bool StrikeGroupSkill::IsWatched() const { return !OwnerShip()->IsCameraLookAtShip(); }
bool StrikeGroupSkill::IsLed() const {
  const auto player = dynamic_cast<const PlayerShipController*>(OwnerShip().Get());
  return player && player->IsCameraAirforceView() && !player->IsCameraLookAtFighter();
}
bool StrikeGroupSkill::Allowed() const {
  constexpr float kLowest = 10;   // units: not while they dip
  const auto group = Group();
  if (!group || !IsWatched()) return false;
  const auto planes = group->AirforceCanFireTransform();
  // One low plane holds back all: heights of 40, 35 and 8 are refused. The test for an empty list
  // is needed because none_of is true for one.
  return !planes.empty() && std::ranges::none_of(planes, [](auto& plane) { return plane->GetPosition().y < kLowest; });
}

std::string StrikeGroupSkill::WhyNot() const {
  // Follows the order of Allowed: first the usual reasons, then no group, then the view. If the
  // planes are watched, what remains is that they fly too low or none can fire.
  const std::string usual = CycleSkill::WhyNot();
  if (!usual.empty()) return usual;
  if (!Group()) return Localise("ID_Guns_LaunchFirst");
  return Localise(IsWatched() ? "ID_Guns_Manoeuvring" : "ID_Guns_OnBoard");
}

static void Splash(glm::vec3 place) {
  constexpr float kRadius = 10;
  for (int i = 0; i < 5; ++i) {
    const glm::vec2 off = RandomInCircle() * kRadius;
    ParticleManager::Spawn("YRLA_fx_jishui_zhong", place + glm::vec3(off.x, 0, off.y));
  }
}
void StrikeGroupSkill::DropAt(glm::vec3 place, float seconds, Callback dropped) const {
  constexpr float kSpeed = 50;
  const auto group = Group();
  // Without planes there is no fall to show, but what should follow it, such as the circle of a
  // supply drop, comes at once.
  if (!group) return dropped();
  // The fall starts on the ship's side, as far off as it travels in the time given: 2 s at 50
  // units a second make 100 units.
  const glm::vec3 from = place + Normalized(Flat(Owner()->GetPosition() - place)) * (kSpeed * seconds);
  group->AirforceTriggerDrop(
      [=] {
        PlaneDropManager::Manager().StartDrop(kSpeed, from, place, [place] { Splash(place); });
        dropped();
      },
      seconds);
}

// Each asks, and waits for the server.

template <class Body>
static void AskForDrop(ToServer<Body> command, const Weak<ShipAirforceManager>& group, int skill) {
  // Sends nothing if the group is gone, so callers can pass Group() unchecked.
  if (group)
    Send(command, Body{.CltTime = float(gClock.seconds),
                       .AttackPos = GameUtil::ToServerSkillVec3(group->GetDropTargetPos()),
                       .skill_stdid = std::uint32_t(skill)});
}
void ZTDDZSkill::Fire() { AskForDrop(CM_SKILL_BUFF_CIRCLE, Group(), Id()); }
void CatelinaWaterBombSkill::Fire() { AskForDrop(CM_SKILL_THROW_WATERMINE, Group(), Id()); }
void CatelinaWaterBombSkill::DoFireSkill(const TSM_SKILL_THROW_WATERMINE& drop) {
  DropAt(GameUtil::ToEngineVec3(*drop.AttackPos), drop.throw_time / 1000.f, {});
}

static bool IsFriendNear(const ShipAirforceManager& group) {
  constexpr float kNear = 50;   // units: a friend still gets there while they float
  return std::ranges::any_of(Battle().GetAllShips(), [&](const auto& ship) {
    return ship->IsTeam() && !ship->IsDie() && glm::distance(ship->GetPosition(), Flat(group.GetPosition())) < kNear;
  });
}
void HangMuAirDropSkill::Fire() {   // by the kind of planes that drop them
  const auto group = Group();
  if (!group) return;
  // Only a hint for the player; the request goes out all the same.
  if (!IsFriendNear(*group)) OnAskedByPlayer(SkillName(), Localise("ID_Guns_NoFriendNear"));
  const bool isBomber = group->GetAirforceType() == BomberAirforce;
  // Two requests: first the drop that the row names for this kind of planes, in propid1_par1 for
  // bombers and propid1_par2 for the others, then this skill itself.
  AskForDrop(CM_SKILL_AIRDROP, group, int(isBomber ? SkillInfo()->propid1_par1 : SkillInfo()->propid1_par2));
  AskForDrop(CM_SKILL_AIRDROP, group, Id());
}
static std::optional<Colour4> ColourOfDrop(std::uint32_t skill) {   // on the chart: bombers' crates stand out
  const auto row = FindMetaData<StdSkill>(int(skill));
  // The type comes from the id in the server's message, not from the skill object, whose own type
  // is the same for both kinds of planes.
  if (!row || row->type != ST_HangMuBomberAirdropSkill) return std::nullopt;
  return Colour4{0, 1, 1, 1};
}
void HangMuAirDropSkill::DoFireSkill(const TSM_SKILL_AIRDROP& drop) {
  const glm::vec3 place = GameUtil::ToEngineVec3(*drop.AttackPos);
  const int unit = int(drop.UnitIndex);
  const float radius = drop.R / 50.f;   // told in 50ths of a unit
  const auto colour = ColourOfDrop(drop.skill_stdid);
  // Takes copies of the figures and not the message, since the planes may call this back after the
  // message is gone.
  DropAt(place, drop.throw_time / 1000.f, [=] {
    PlaneDropManager::Manager().ShowCircle({.unit = unit, .place = Flat(place), .radius = radius});
    BattleMapController::MapInstance().ShowMark(ChartMark::AirDrop, unit, {.place = place, .colour = colour});
  });
}

// Formations

void HangMuChangeQueueSkill::Ask(bool usual) const {
  const auto group = Group();
  if (!group) return;
  const StdSkill& row = *SkillInfo();
  const bool isBomber = group->GetAirforceType() == BomberAirforce;
  // The row holds four ids: bombers have the other formation in par1 and the usual in par2,
  // torpedo bombers have them in par3 and par4.
  const float id = isBomber ? (usual ? row.propid1_par2 : row.propid1_par1)
                   : usual  ? row.propid1_par4
                            : row.propid1_par3;
  Send(CM_SKILL_FIRE, {.CltTime = float(gClock.seconds), .skill_stdid = std::uint32_t(id)});
}
void HangMuChangeQueueSkill::Fire() {
  // Works as a switch: planes in the changed formation are asked to return to the usual one, and
  // the rest to change.
  if (const auto group = Group()) Ask(group->GetAirforceQueueType() == AirforceQueueType::QueueChange);
}
void HangMuChangeQueueSkill::OtherSkillFire() { Ask(true); }

// These types have no class of their own (see HasNoClass), so a plain function applies them by id.
// An unknown id or another type does nothing.
void ChangeFormation(const ShipController& ship, int skill) {
  const auto row = FindMetaData<StdSkill>(skill);
  if (!row || row->type < ST_HangMuBomberAirSwitchFormationSkill_1 ||
      row->type > ST_HangMuTorpedoAirSwitchFormationSkill_2)
    return;
  // Needs the four types to follow each other in ESkillType. The third gives 2: torpedo bombers,
  // and as 2 is even, the other formation; the fourth gives 3, their usual one.
  const int kind =
      row->type - ST_HangMuBomberAirSwitchFormationSkill_1;   // bombers, torpedo bombers; each: other, usual
  if (const auto group = ship.GetAirforceManager(kind < 2 ? BomberAirforce : TorpedoAirforce);
      group && !group->IsInShip())
    group->ChangeAirforceQueue(kind % 2 == 1);
}

const SkillKind kSupplies{ST_HangMuAirDropSkill, &NewSkill<HangMuAirDropSkill>},
    kSupplyCircle{ST_ZTDDZSkill, &NewSkill<ZTDDZSkill>},
    kAerialMines{ST_CatelinaWaterBombSkill, &NewSkill<CatelinaWaterBombSkill>},
    kFormation{ST_HangMuChangeQueueSkill, &NewSkill<HangMuChangeQueueSkill>};
