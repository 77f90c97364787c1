// What carriers' aircraft drop: supplies, circles of help, mines, firebombs, rockets; and themselves, at the end.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/bombs.h"
#include "tools/standin/servers/battle/parts/flights.h"
#include "tools/standin/servers/battle/parts/mines.h"
#include "tools/standin/servers/battle/parts/skills.h"
#include "tools/standin/servers/battle/parts/zones.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
// Each press comes with a message that says where things fall. The methods check the place,
// announce the drop, and leave what follows to Zones, Mines, Bombs or Flights.
class Drops : public Part {
 public:
  using Part::Part;
  void DropSupplies(Ship& ship, SeaSkill& skill, const TCM_SKILL_AIRDROP& drop);
  void DropCircle(Ship& ship, SeaSkill& skill, const TCM_SKILL_BUFF_CIRCLE& drop);
  void DropMines(Ship& ship, SeaSkill& skill, const TCM_SKILL_THROW_WATERMINE& drop);
  void FireRockets(Ship& ship, SeaSkill& skill, const TCM_SKILL_CLUSTER_ROCKETS_ATTACK& salvo);
  void OnRocketDown(Ship& ship, SeaSkill& skill, const TCM_SKILL_CLUSTER_ROCKETS_ATTACK_OK& hit);
  void OnWreck(Ship& ship, const TCM_SKILL_PLANE_WRECK& ask);
  void OnExplosion(Ship& ship, const TCM_SKILL_PLANE_EXPLODE& ask);
  // Sets the flags at once, so that they are right before the first second has passed.
  void Begin() override { EachSecond(); }
  void EachSecond() override;
};
const SkillRows kDrops{{ST_HangMuAirDropSkill, OnPress(CM_SKILL_AIRDROP, &Drops::DropSupplies)},
                       {ST_ZTDDZSkill, OnPress(CM_SKILL_BUFF_CIRCLE, &Drops::DropCircle)},
                       {ST_CatelinaWaterBombSkill, OnPress(CM_SKILL_THROW_WATERMINE, &Drops::DropMines)},
                       {ST_HangMuFireArrowSkill, OnPress(CM_SKILL_CLUSTER_ROCKETS_ATTACK, &Drops::FireRockets)}};
const SkillWords kDropWords{{CM_SKILL_CLUSTER_ROCKETS_ATTACK_OK, &Drops::OnRocketDown}};
const Words kAircraftWords{{CM_SKILL_PLANE_WRECK, &Drops::OnWreck}, {CM_SKILL_PLANE_EXPLODE, &Drops::OnExplosion}};
}

// Clients have one place for mines and for what a carrier calls her friends with. Mines fall from aircraft.
void Drops::EachSecond() {
  constexpr int kShowsMines = 2069;
  Skills& skills = mBattle.The<Skills>();
  const Flights& flights = mBattle.The<Flights>();
  skills.ForEach(ST_CatelinaWaterBombSkill, [&](Ship& ship, SeaSkill&) {
    // A carrier with both skills shows mines while her bombers or torpedo planes are up, and
    // otherwise the call for friends. One without ST_CatelinaSkill always shows mines.
    const bool isFlying = flights.IsUp({ship.index, BomberAirforce}) || flights.IsUp({ship.index, TorpedoAirforce});
    mBattle.SetFlag(ship, kShowsMines, isFlying || !skills.OfType(ship, ST_CatelinaSkill));
  });
}

void Drops::DropSupplies(Ship& ship, SeaSkill& skill, const TCM_SKILL_AIRDROP& drop) {
  // Clients get 500, while the zone gets 500 / 50 = 10 units. The two have to describe the same
  // circle.
  constexpr std::uint32_t kRadius = 500;   // fiftieths of a unit
  // The place comes from a client, so it is tested before anything is laid or told.
  if (!IsPlace(drop.AttackPos)) return;
  // Zones hands out the unit number. The same number goes into the announcement and, when the zone
  // ends, into the message that removes the supplies, which is how clients match the two.
  const std::uint32_t unit = mBattle.The<Zones>().Add(
      {.by = ship.index,
       .centre = At(drop.AttackPos),
       .radius = kRadius / 50.f,
       .buff = skill,
       .end = [this](std::uint32_t unit) { Tell(SM_SKILL_AIRDROP_DISAPPEAR, {.UnitIndex = unit}); }});
  Tell(SM_SKILL_AIRDROP, {.time = Now(),
                          .AttackPos = drop.AttackPos,
                          .ShipIndex = ship.index,
                          .skill_stdid = skill.id,
                          .R = kRadius,
                          .UnitIndex = unit,
                          .throw_time = kFalls});
}

void Drops::DropCircle(Ship& ship, SeaSkill& skill, const TCM_SKILL_BUFF_CIRCLE& drop) {
  // Another scale than for supplies: 1500 / 100 = 15 units.
  constexpr std::uint32_t kRadius = 1500, kDropped = 1;   // hundredths of a unit
  if (!IsPlace(drop.AttackPos)) return;
  // The ship's index is copied into the closing call, because the end comes after this method has
  // returned and its message names her too.
  const std::uint32_t unit = mBattle.The<Zones>().Add(
      {.by = ship.index,
       .centre = At(drop.AttackPos),
       .radius = kRadius / 100.f,
       .buff = skill,
       .end = [this, by = ship.index](std::uint32_t unit) { Tell(SM_SKILL_BUFF_CIRCLE_DISAPPEAR, {unit, by}); }});
  Tell(SM_SKILL_BUFF_CIRCLE, {.time = Now(),
                              .attackpos = drop.AttackPos,
                              .shipindex = ship.index,
                              .skill_stdid = skill.id,
                              .radii = kRadius,
                              .unitindex = unit,
                              .throwtime = kFalls,
                              .type = kDropped});
}

void Drops::DropMines(Ship& ship, SeaSkill& skill, const TCM_SKILL_THROW_WATERMINE& drop) {
  if (!IsPlace(drop.AttackPos)) return;
  // Clients learn of the throw before Mines lays anything, so they hear of the fall ahead of the
  // mines.
  Tell(SM_SKILL_THROW_WATERMINE, {.time = Now(),
                                  .ShipIndex = ship.index,
                                  .skill_stdid = skill.id,
                                  .throw_time = kFalls,
                                  .AttackPos = drop.AttackPos});
  mBattle.The<Mines>().Lay(ship, At(drop.AttackPos), skill);
}

// Just shows the salvo, with the shells as the client gave them. Harm is done in OnRocketDown,
// once for each hit that is reported.
void Drops::FireRockets(Ship& ship, SeaSkill& skill, const TCM_SKILL_CLUSTER_ROCKETS_ATTACK& salvo) {
  constexpr float kSpeed = 100;
  Tell(SM_SKILL_CLUSTER_ROCKETS_ATTACK,
       {.UnitIndex = ship.index, .Shells = salvo.Shells, .Speed = kSpeed, .time = Now(), .skill_stdid = skill.id});
}
void Drops::OnRocketDown(Ship& ship, SeaSkill& skill, const TCM_SKILL_CLUSTER_ROCKETS_ATTACK_OK& hit) {
  constexpr float kReach = 3;   // units
  // The blow is as strong as the skill's own Figure() and reaches 3 units; a report without a
  // proper place does nothing.
  if (IsPlace(hit.AttackPos))
    mBattle.The<Bombs>().Drop({ship.index, At(hit.AttackPos), {kReach, kReach}, 0, skill.Figure()}, 0);
}

// Aircraft that come down on purpose

void Drops::OnWreck(Ship& ship, const TCM_SKILL_PLANE_WRECK& ask) {
  constexpr float kFloats = 20;   // seconds
  if (!IsPlace(ask.AttackPos)) return;
  // This zone has no radius and no buff. It serves as a clock: it gives the wreck a unit number
  // and, after 20 seconds, calls for its removal.
  const std::uint32_t unit =
      mBattle.The<Zones>().Add({.lasts = kFloats, .by = ship.index, .radius = 0, .end = [this](std::uint32_t unit) {
                                  Tell(SM_SKILL_PLANE_WRECK_DISAPPEAR, {.UnitIndex = unit});
                                }});
  Tell(SM_SKILL_PLANE_WRECK, {.time = Now(),
                              .AttackPos = ask.AttackPos,
                              .ShipIndex = ship.index,
                              .plane_type = ask.plane_type,
                              .skill_stdid = ask.skill_stdid,
                              .UnitIndex = unit});
  // The group that crashes is the ship's own, whatever type the message names, as the key is made
  // with her index.
  mBattle.The<Flights>().Crash({ship.index, ask.plane_type});
}
// Unlike a wreck, an explosion leaves nothing to remove later, so it needs no zone and no unit
// number.
void Drops::OnExplosion(Ship& ship, const TCM_SKILL_PLANE_EXPLODE& ask) {
  constexpr float kReach = 8, kShare = 0.12f;   // units; of her own strength
  if (!IsPlace(ask.AttackPos)) return;
  Tell(SM_SKILL_PLANE_EXPLODE, {.time = Now(),
                                .AttackPos = ask.AttackPos,
                                .ShipIndex = ship.index,
                                .plane_type = ask.plane_type,
                                .skill_stdid = ask.skill_stdid});
  // The blast takes its strength from the carrier: with 50000 whole hit points it is 50000 * 0.12
  // = 6000.
  mBattle.The<Bombs>().Drop({ship.index, At(ask.AttackPos), {kReach, kReach}, 0, ship.whole.hitPoints * kShare}, 0);
  mBattle.The<Flights>().Crash({ship.index, ask.plane_type});
}
}
