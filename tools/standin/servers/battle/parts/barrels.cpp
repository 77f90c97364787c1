// What a captain throws at a place on the sea: charges that burst there, and fuel, which burns for a while.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/bombs.h"
#include "tools/standin/servers/battle/parts/skills.h"
#include "tools/standin/servers/battle/parts/zones.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
constexpr float kBarrelReach = 10;   // units round where it comes down

namespace {
class Barrels : public Part {
 public:
  using Part::Part;
  // The press only begins the aiming, so the wait is set back to 0 here: Throw still has to get
  // the same skill through Use.
  void Aim(Ship& ship, SeaSkill& skill) { mBattle.The<Skills>().SetReady(ship, skill, 0); }
  void Throw(Ship& ship, SeaSkill& skill, const TCM_SKILL_FUEL_BARREL_ATTACK& ask);
  void OnDown(Ship& ship, SeaSkill& skill, const TCM_SKILL_FUEL_BARREL_ATTACK_OK& hit);
  void TellReach(Ship& ship, SeaSkill& skill);

 private:
  void Burn(Ship& ship, const SeaSkill& skill, glm::vec2 place);
  // Throw adds a pair and OnDown takes it out, so a landing counts only after a throw, and once.
  // Being a set, it holds one entry for each ship and skill: a second throw before the first is
  // down adds no second landing.
  std::set<std::pair<std::uint32_t, std::uint32_t>> mFlying;   // by ship and skill
};
// The first press for a barrel is told, and counts for nothing.
const SkillRows kBarrels{{ST_ThrowingSkill, OnPress(), AtStart(&Barrels::TellReach)},
                         {ST_FUELBarrelSkill, OnPress(&Barrels::Aim), AtStart(&Barrels::TellReach)}};
const SkillWords kBarrelWords{{CM_SKILL_FUEL_BARREL_ATTACK, &Barrels::Throw},
                              {CM_SKILL_FUEL_BARREL_ATTACK_OK, &Barrels::OnDown}};
}

// The reach goes out in hundredths of a unit: 10 units are told as 1000.
void Barrels::TellReach(Ship& ship, SeaSkill& skill) {
  Tell(SM_SKILL_FUEL_BARREL_INFO,
       {.time = Now(), .skill_stdid = skill.id, .unitindex = ship.index, .radii = kBarrelReach * 100});
}

void Barrels::Throw(Ship& ship, SeaSkill& skill, const TCM_SKILL_FUEL_BARREL_ATTACK& ask) {
  constexpr float kSpeed = 60;
  // Use stands last, so that a request without shells or with a bad place is dropped before the
  // skill is spent.
  if (!ask.Shells || !IsPlace(ask.Shells->AttackPosition) || !mBattle.The<Skills>().Use(ship, skill)) return;
  mFlying.insert({ship.index, skill.id});
  Tell(SM_SKILL_FUEL_BARREL_ATTACK,
       {.UnitIndex = ship.index, .Shells = ask.Shells, .Speed = kSpeed, .time = Now(), .skill_stdid = skill.id});
}
void Barrels::OnDown(Ship& ship, SeaSkill& skill, const TCM_SKILL_FUEL_BARREL_ATTACK_OK& hit) {
  // The entry is erased before the place is checked: a landing with a bad place ends the throw
  // too, and another report for it finds nothing.
  if (!mFlying.erase({ship.index, skill.id}) || !IsPlace(hit.AttackPos)) return;
  if (skill.Type() == ST_FUELBarrelSkill) return Burn(ship, skill, At(hit.AttackPos));
  // With 0 seconds to fall, the charge is due at the next Step of Bombs. Its strip reaches 10
  // units each way from the centre, a square of 20 by 20.
  mBattle.The<Bombs>().Drop({ship.index, At(hit.AttackPos), {kBarrelReach, kBarrelReach}, 0, skill.Figure(), kMissile},
                            0);
}

// The zone works from the moment it is added. Its number, which Add returns, goes to the clients
// with the circle and again when the circle disappears, so both messages name the same one. The
// end callback runs after this call has returned, so it keeps the ship's index by value.
void Barrels::Burn(Ship& ship, const SeaSkill& skill, glm::vec2 place) {
  const std::uint32_t unit = mBattle.The<Zones>().Add(
      {.falls = 0,
       .lasts = skill.Lasts(),
       .by = ship.index,
       .centre = place,
       .radius = kBarrelReach,
       .buff = skill,
       .helps = false,
       .end = [this, by = ship.index](std::uint32_t unit) { Tell(SM_SKILL_BUFF_CIRCLE_DISAPPEAR, {unit, by}); }});
  constexpr std::uint32_t kForAll = 1;
  Tell(SM_SKILL_BUFF_CIRCLE, {.time = Now(),
                              .attackpos = Place{place},
                              .shipindex = ship.index,
                              .skill_stdid = skill.id,
                              .radii = std::uint32_t(kBarrelReach * 100),
                              .unitindex = unit,
                              .type = kForAll});
}
}
