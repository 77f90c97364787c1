// What a ship throws at another with a skill flies on every client; the thrower's tells whom it strikes.
#include "battle/skills/skill_types.h"
#include "data/tables/property_ids.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdBuffer.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
// Throwing and landing are two messages from the thrower's client. The first is shown to the
// clients and noted in mFlying; the second counts only if HasCome finds that note, and then
// strikes the enemies it names or changes their buffs. Heavy torpedoes go another way: they are
// entered among the sea's shells and need no note here. EnemyOf stands between each report and its
// victims, so friends and sunk ships are passed over.
class Thrown : public Part {
 public:
  using Part::Part;
  void ThrowMissile(Ship& ship, SeaSkill& skill, const TCM_SKILL_MISSILE_ATTACK& ask) {
    Throw(SM_SKILL_MISSILE_ATTACK, ship, skill, ask);
  }
  void ThrowJammer(Ship& ship, SeaSkill& skill, const TCM_SKILL_STEAL_BUFF& ask) {
    Throw(SM_SKILL_STEAL_BUFF, ship, skill, ask);
  }
  void ThrowFire(Ship& ship, SeaSkill& skill, const TCM_SKILL_DOT_IMMEDIATE& ask) {
    Throw(SM_SKILL_DOT_IMMEDIATE, ship, skill, ask);
  }
  void ThrowCharges(Ship& ship, SeaSkill& skill, const TCM_SKILL_DEPTHCHARGE_LAUNCH& ask);
  void LaunchHeavyTorpedo(Ship& ship, SeaSkill& skill, const TCM_SKILL_HETorpedo& shot);
  void OnMissileDown(Ship& ship, SeaSkill& skill, const TCM_SKILL_MISSILE_ATTACK_OK& hit);
  void OnJammerDown(Ship& ship, SeaSkill& skill, const TCM_SKILL_STEAL_BUFF_OK& hit);
  void OnFireDown(Ship& ship, SeaSkill& skill, const TCM_SKILL_DOT_IMMEDIATE_OK& hit);
  void OnChargesDown(Ship& ship, SeaSkill& skill, const TCM_SKILL_DEPTHCHARGE_ATTACK& hits);

 private:
  template <class Notice, class Ask>
  void Throw(FromServer<Notice> command, const Ship& ship, const SeaSkill& skill, const Ask& ask) {
    // The first shell's UID stands for the whole throw, so there has to be one.
    if (ask.Shells.empty()) return;
    // A set holds one note for a ship and skill: throwing again before the landing adds none.
    mFlying.insert({ship.index, skill.id});
    Tell(command, Notice{.UnitIndex = ship.index,
                         .UID = ask.Shells[0]->UID,
                         .skill_stdid = skill.id,
                         .Shells = ask.Shells,
                         .BeAttackIndex = ask.BeAttackIndex});
  }
  // Asking uses the note up, so a handler must ask just once for a whole report, before it goes
  // through the targets.
  bool HasCome(const Ship& ship, const SeaSkill& skill) { return mFlying.erase({ship.index, skill.id}) > 0; }
  Ship* EnemyOf(const Ship& ship, std::uint32_t target);   // null: she is none, or sunk
  void Strike(Ship& by, const SeaSkill& skill, std::uint32_t target, int kind, std::uint32_t shell);
  std::set<std::pair<std::uint32_t, std::uint32_t>> mFlying;   // by ship and skill
};
const SkillRows kThrown{{ST_XunYangMissileAttackSkill, OnPress(CM_SKILL_MISSILE_ATTACK, &Thrown::ThrowMissile)},
                        {ST_JammingBombSkill, OnPress(CM_SKILL_STEAL_BUFF, &Thrown::ThrowJammer)},
                        {ST_TouchAndBurnSkill, OnPress(CM_SKILL_DOT_IMMEDIATE, &Thrown::ThrowFire)},
                        {ST_DepthBombSkill, OnPress(CM_SKILL_DEPTHCHARGE_LAUNCH, &Thrown::ThrowCharges)},
                        {ST_QianTingHETorpedoSkill, OnPress(CM_SKILL_HETorpedo, &Thrown::LaunchHeavyTorpedo)}};
const SkillWords kThrownWords{{CM_SKILL_MISSILE_ATTACK_OK, &Thrown::OnMissileDown},
                              {CM_SKILL_STEAL_BUFF_OK, &Thrown::OnJammerDown},
                              {CM_SKILL_DOT_IMMEDIATE_OK, &Thrown::OnFireDown},
                              {CM_SKILL_DEPTHCHARGE_ATTACK, &Thrown::OnChargesDown}};
}

Ship* Thrown::EnemyOf(const Ship& ship, std::uint32_t target) {
  Ship* victim = mBattle.AfloatShip(target);
  return victim && ship.camp != victim->camp ? victim : nullptr;
}
void Thrown::Strike(Ship& by, const SeaSkill& skill, std::uint32_t target, int kind, std::uint32_t shell) {
  // Only depth charges, which strike as kMine, grow with the thrower's gain: with a gain of 0.2 a
  // figure of 500 does 600.
  const float more = kind == kMine ? 1 + by.Gain(AtSea::DepthChargeDamage) : 1;
  if (Ship* victim = EnemyOf(by, target)) mBattle.Harm({*victim, &by, more * skill.Figure(), kind, shell});
}
void Thrown::OnMissileDown(Ship& ship, SeaSkill& skill, const TCM_SKILL_MISSILE_ATTACK_OK& hit) {
  // One note covers all targets of the report.
  if (HasCome(ship, skill))
    for (auto& target : hit.Targets) Strike(ship, skill, target->Index, kMissile, hit.UID);
}

// Takes from an enemy what helps her, and troubles her.
void Thrown::OnJammerDown(Ship& ship, SeaSkill& skill, const TCM_SKILL_STEAL_BUFF_OK& hit) {
  // Unlike a missile this does no harm of its own: it works through buffs alone.
  if (!HasCome(ship, skill)) return;
  for (auto& target : hit.Targets) {
    Ship* victim = EnemyOf(ship, target->Index);
    if (!victim) continue;
    // The ids are gathered before Take, so her buffs don't change while they are walked through.
    List<std::uint32_t> helpers;
    for (const auto& [id, buff] : victim->buffs)
      if (const auto row = FindMetaData<StdBuffer>(int(id)); row && !row->bad) helpers.push_back(id);
    // Has to come before Give, or a buff she had already from this skill could be taken off again
    // right after it was renewed.
    mBattle.Take(*victim, helpers);
    Give(*victim, skill, ship);
  }
}

void Thrown::OnFireDown(Ship& ship, SeaSkill& skill, const TCM_SKILL_DOT_IMMEDIATE_OK& hit) {
  if (!HasCome(ship, skill)) return;
  // The burning is left to the buff; nothing is struck here.
  for (auto& target : hit.Targets)
    if (Ship* victim = EnemyOf(ship, target->Index)) Give(*victim, skill, ship);
}

void Thrown::ThrowCharges(Ship& ship, SeaSkill& skill, const TCM_SKILL_DEPTHCHARGE_LAUNCH& ask) {
  // Charges are aimed at a place, not at a ship, and come without a list of shells, so they can't
  // go through Throw and make their own note.
  if (!IsPlace(ask.AttackPos)) return;
  mFlying.insert({ship.index, skill.id});
  Tell(SM_SKILL_DEPTHCHARGE_LAUNCH, {.AttackPos = ask.AttackPos,
                                     .BulltPos = ask.BulltPos,
                                     .keeptime = 3,
                                     .UnitIndex = ship.index,
                                     .Radii = std::uint32_t(skill.Value(3))});
}
void Thrown::OnChargesDown(Ship& ship, SeaSkill& skill, const TCM_SKILL_DEPTHCHARGE_ATTACK& hits) {
  constexpr std::uint32_t kAsks = 2;   // only how it stands
  // Answered before HasCome, since a mere question would otherwise use up the note and the real
  // report would then count for nothing.
  if (hits.type == kAsks) return mBattle.The<Skills>().TellState(ship, skill);
  if (!HasCome(ship, skill)) return;
  // Each charge that took effect strikes by itself, so a ship hit by two is harmed twice.
  for (auto& charge : hits.BulltPos)
    if (charge->effect) Strike(ship, skill, charge->dest_index, kMine, charge->index);
}

void Thrown::LaunchHeavyTorpedo(Ship& ship, SeaSkill& skill, const TCM_SKILL_HETorpedo& shot) {
  constexpr float kSpeed = 25, kRuns = 60;   // units a second, seconds
  // Every shell gets its own entry under the UID its client gave it. It does the ship's usual
  // torpedo damage with the skill's figure on top, and at 25 units a second for 60 seconds it runs
  // 1500 units.
  for (const auto& shell : shot.Shells)
    mSea.shells[shell->UID] = {.shooter = ship.index,
                               .kind = kTorpedo,
                               .damage = TorpedoOf(ship.figures) + skill.Figure(),
                               .from = ship.place,
                               .speed = kSpeed,
                               .fired = mSea.now,
                               .ends = mSea.now + kRuns};
  // Clients get the speed in hundredths of a unit: 25 goes out as 2500.
  Tell(SM_SKILL_HETorpedo,
       {.UnitIndex = ship.index, .Shells = shot.Shells, .time = Now(), .skill_stdid = skill.id, .speed = kSpeed * 100});
}
}
