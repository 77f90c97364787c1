// What a ship throws at another with a skill flies on every client; the thrower's tells whom it strikes.
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdBuffer.h"
#include "tools/standin/servers/battle/part.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
class Thrown : public Part {
 public:
  using Part::Part;
  void OnMissile(Ship& ship, const TCM_SKILL_MISSILE_ATTACK& ask) { TellThrown(SM_SKILL_MISSILE_ATTACK, ship, ask); }
  void OnMissileDown(Ship& ship, const TCM_SKILL_MISSILE_ATTACK_OK& hit);
  void OnThief(Ship& ship, const TCM_SKILL_STEAL_BUFF& ask) { TellThrown(SM_SKILL_STEAL_BUFF, ship, ask); }
  void OnThiefDown(Ship& ship, const TCM_SKILL_STEAL_BUFF_OK& hit);
  void OnCharges(Ship& ship, const TCM_SKILL_DEPTHCHARGE_LAUNCH& ask);
  void OnChargesDown(Ship& ship, const TCM_SKILL_DEPTHCHARGE_ATTACK& hits);
  void OnHeavyTorpedo(Ship& ship, const TCM_SKILL_HETorpedo& shot);

 private:
  template <class Notice, class Ask>
  void TellThrown(FromServer<Notice> command, const Ship& ship, const Ask& ask) {
    if (!ask.Shells.empty())
      Tell(command, Notice{.UnitIndex = ship.index,
                           .UID = ask.Shells[0]->UID,
                           .skill_stdid = ask.skill_stdid,
                           .Shells = ask.Shells,
                           .BeAttackIndex = ask.BeAttackIndex});
  }
  void Strike(Ship& by, std::uint32_t target, std::uint32_t shell);
};
const Words kThrown{
    {CM_SKILL_MISSILE_ATTACK, &Thrown::OnMissile},     {CM_SKILL_MISSILE_ATTACK_OK, &Thrown::OnMissileDown},
    {CM_SKILL_STEAL_BUFF, &Thrown::OnThief},           {CM_SKILL_STEAL_BUFF_OK, &Thrown::OnThiefDown},
    {CM_SKILL_DEPTHCHARGE_LAUNCH, &Thrown::OnCharges}, {CM_SKILL_DEPTHCHARGE_ATTACK, &Thrown::OnChargesDown},
    {CM_SKILL_HETorpedo, &Thrown::OnHeavyTorpedo}};
}

void Thrown::Strike(Ship& by, std::uint32_t target, std::uint32_t shell) {
  constexpr float kShare = 0.15f;   // of a fresh ship's strength
  Ship* victim = mBattle.AfloatShip(target);
  if (victim && by.camp != victim->camp)
    mBattle.Harm({*victim, &by, victim->figures.hitPoints * kShare, shell ? kMissile : kBomber, shell});
}
void Thrown::OnMissileDown(Ship& ship, const TCM_SKILL_MISSILE_ATTACK_OK& hit) {
  for (auto& target : hit.Targets) Strike(ship, target->Index, hit.UID);
}

// Takes from an enemy what helps her, and troubles her.
void Thrown::OnThiefDown(Ship& ship, const TCM_SKILL_STEAL_BUFF_OK& hit) {
  for (auto& target : hit.Targets) {
    Ship* victim = mBattle.AfloatShip(target->Index);
    if (!victim || ship.camp == victim->camp) continue;
    List<std::uint32_t> helpers;
    for (const auto& [id, buff] : victim->buffs)
      if (const auto row = GetMetaData<StdBuffer>(int(id), false); row && !row->bad) helpers.push_back(id);
    mBattle.Take(*victim, helpers);
    Give(*victim, hit.skill_stdid, ship);
  }
}

void Thrown::OnCharges(Ship& ship, const TCM_SKILL_DEPTHCHARGE_LAUNCH& ask) {
  constexpr std::uint32_t kCircle = 16000;   // 2,000 to a unit
  if (IsPlace(ask.AttackPos))
    Tell(SM_SKILL_DEPTHCHARGE_LAUNCH, {.AttackPos = ask.AttackPos,
                                       .BulltPos = ask.BulltPos,
                                       .keeptime = 3,
                                       .UnitIndex = ship.index,
                                       .Radii = kCircle});
}
void Thrown::OnChargesDown(Ship& ship, const TCM_SKILL_DEPTHCHARGE_ATTACK& hits) {
  for (auto& charge : hits.BulltPos)
    if (charge->effect) Strike(ship, charge->dest_index, charge->index);
}

void Thrown::OnHeavyTorpedo(Ship& ship, const TCM_SKILL_HETorpedo& shot) {
  constexpr float kSpeed = 25, kBlow = 3000, kRuns = 60;   // units a second, hit points, seconds
  for (const auto& shell : shot.Shells)
    mSea.shells[shell->UID] = {.shooter = ship.index,
                               .kind = kTorpedo,
                               .damage = kBlow,
                               .from = ship.place,
                               .speed = kSpeed,
                               .fired = mSea.now,
                               .ends = mSea.now + kRuns};
  Tell(SM_SKILL_HETorpedo, {.UnitIndex = ship.index,
                            .Shells = shot.Shells,
                            .time = Now(),
                            .skill_stdid = shot.skill_stdid,
                            .speed = kSpeed * 100});
}
}
