// Chain Shock: the first press shows where it can go, the second sends it there. Who is near is held back.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/skills.h"
#include "tools/standin/servers/battle/parts/zones.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
constexpr float kShockReach = 20, kShockAims = 15;   // units; seconds

namespace {
class ChainShock : public Part {
 public:
  using Part::Part;
  void OnAsked(Ship& ship, SeaSkill& skill, const TCM_SKILL_DEATH_CHAIN_RNAGE_ATK& ask);
  void EachSecond() override;

 private:
  void TellAim(const Ship& ship, const SeaSkill& skill, bool aims);
  void Shoot(Ship& ship, const SeaSkill& skill, glm::vec2 place);
  // The first request adds an entry; the second takes it out, or EachSecond does when the time is
  // over. A ship without an entry can't shoot.
  std::map<std::uint32_t, double> mAiming;   // until then, by ship
};
const SkillRows kChainShock{{ST_DeathChainAOESkill, OnPress()}};
const SkillWords kChainShockWords{{CM_SKILL_DEATH_CHAIN_RNAGE_ATK, &ChainShock::OnAsked}};
}

// Shows the aim when aims is true and ends it when false. Time goes out in milliseconds and reach
// in hundredths of a unit: 15000 and 2000.
void ChainShock::TellAim(const Ship& ship, const SeaSkill& skill, bool aims) {
  Tell(SM_SKILL_DEATH_CHAIN_RNAGE_INFO, {.UnitIndex = ship.index,
                                         .time = Now(),
                                         .skill_stdid = skill.id,
                                         .aim_time = std::uint32_t(kShockAims * 1000),
                                         .skill_status = aims,
                                         .radii = std::uint32_t(kShockReach * 100)});
}

void ChainShock::OnAsked(Ship& ship, SeaSkill& skill, const TCM_SKILL_DEATH_CHAIN_RNAGE_ATK& ask) {
  constexpr std::uint32_t kBegins = 0;
  // Asking to begin again while aiming starts the 15 seconds anew. The skill isn't spent yet; that
  // happens only with the shot.
  if (ask.status == kBegins) {
    mAiming[ship.index] = mSea.now + kShockAims;
    return TellAim(ship, skill, true);
  }
  // The place is checked before the entry is erased, so a request with a bad place leaves the aim
  // open for another try.
  if (!ask.Shells || !IsPlace(ask.Shells->AttackPosition) || !mAiming.erase(ship.index)) return;
  // Told before Use is asked, so the aim ends for the clients even if Use refuses the shot.
  TellAim(ship, skill, false);
  if (mBattle.The<Skills>().Use(ship, skill)) Shoot(ship, skill, At(ask.Shells->AttackPosition));
}

void ChainShock::Shoot(Ship& ship, const SeaSkill& skill, glm::vec2 place) {
  constexpr float kSpeed = 60;
  Tell(SM_SKILL_DEATH_CHAIN_RNAGE_ATK, {.time = Now(),
                                        .UID = ++mSea.lastShell,
                                        .Speed = kSpeed,
                                        .AttackPos = Place{place},
                                        .Index = ship.index,
                                        .skill_stdid = skill.id});
  // The zone takes effect when the chain arrives: at 120 units and 60 units a second, falls is
  // 2000 ms. It uses the speed that was told, so what is seen and what happens agree. The place is
  // fixed at the shot, and a ship can leave it in the meantime.
  mBattle.The<Zones>().Add({.falls = std::uint32_t(glm::distance(ship.place, place) / kSpeed * 1000),
                            .lasts = 0,
                            .by = ship.index,
                            .centre = place,
                            .radius = kShockReach,
                            .buff = skill,
                            .helps = false});
}

void ChainShock::EachSecond() {   // who takes too long
  // mAiming knows only the ship, but the message needs her skill as well, so the search goes
  // through the skills. As this runs once a second, an aim can end up to about a second late.
  mBattle.The<Skills>().ForEach(ST_DeathChainAOESkill, [&](Ship& ship, SeaSkill& skill) {
    const auto aiming = mAiming.find(ship.index);
    if (aiming == mAiming.end() || mSea.now < aiming->second) return;
    mAiming.erase(aiming);
    TellAim(ship, skill, false);
  });
}
}
