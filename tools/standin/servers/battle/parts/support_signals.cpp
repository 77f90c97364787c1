// A charge buys a time of support. Meanwhile each signal shell mends a friend, or harms an enemy.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdSkill.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
// A press spends a charge and opens a time of support, in which the ship's client sends signals
// one by one and then reports whom they struck. Begin opens that time, Send counts the signals
// out, OnDown turns a report into mending or harm, and EachSecond refills charges and closes a
// time that has run out. All of them work on one Support for each ship, and TellCharges passes its
// state on to the clients.
constexpr std::uint32_t kSignals = 5;   // in each time of support

namespace {
class SupportSignals : public Part {
 public:
  using Part::Part;
  bool Allows(Ship& ship, const SeaSkill& skill) override;
  void Begin(Ship& ship, SeaSkill& skill);
  void Send(Ship& ship, SeaSkill& skill, const TCM_SKILL_FRIENDLYASSIST_ATK& ask);
  void OnDown(Ship& ship, SeaSkill& skill, const TCM_SKILL_FRIENDLYASSIST_ATK_OK& hit);
  void TellCharges(Ship& ship, SeaSkill& skill);
  void EachSecond() override;

 private:
  struct Support {
    Charges charges;
    // Support is open while this lies after mSea.now, so Send closes it early by setting it to the
    // present.
    double until = 0;                     // the time that was bought
    // left counts signals still to be sent, flying those sent whose landing hasn't been reported.
    std::uint32_t left = 0, flying = 0;   // signals
  };
  Support& Of(const Ship& ship, const SeaSkill& skill);
  std::map<std::uint32_t, Support> mSupport;   // by ship
};
const SkillRows kSupport{{ST_KestrovaneSkill, OnPress(&SupportSignals::Begin), AtStart(&SupportSignals::TellCharges)}};
const SkillWords kSupportWords{{CM_SKILL_FRIENDLYASSIST_ATK, &SupportSignals::Send},
                               {CM_SKILL_FRIENDLYASSIST_ATK_OK, &SupportSignals::OnDown}};
}

SupportSignals::Support& SupportSignals::Of(const Ship& ship, const SeaSkill& skill) {
  // Only a ship's first call makes an entry; later ones find it as it stands. The table's figure
  // is divided by a thousand: 20000 there gives Charges 20.
  return mSupport.try_emplace(ship.index, Charges(3, skill.Rules()->propid7_par1 / 1000)).first->second;
}

void SupportSignals::TellCharges(Ship& ship, SeaSkill& skill) {
  const Support& support = Of(ship, skill);
  // Time here, not signals. A time that is over would be negative and mustn't reach the unsigned
  // field below; 2.5 seconds go out as 2500.
  const double left = std::max(support.until - mSea.now, 0.);
  Tell(SM_SKILL_FRIENDLYASSIST_INFO, {.time = Now(),
                                      .skill_stdid = skill.id,
                                      .unitindex = ship.index,
                                      .state = left > 0,
                                      .endtime = std::uint32_t(left * 1000),
                                      .cur_beans = support.charges.Count(),
                                      .max_beans = support.charges.Most(),
                                      .cd_add_beans = support.charges.Wait(mSea.now),
                                      .cost_beans = 1});
}

bool SupportSignals::Allows(Ship& ship, const SeaSkill& skill) {
  // Other skills are asked about here too, and must not be held back.
  if (skill.Type() != ST_KestrovaneSkill) return true;
  const Support& support = Of(ship, skill);
  // A press while support is open would spend another charge and start the count of signals anew.
  return support.charges.Count() > 0 && support.until <= mSea.now;
}
void SupportSignals::Begin(Ship& ship, SeaSkill& skill) {
  Support& support = Of(ship, skill);
  support.charges.Spend(mSea.now);
  support.until = mSea.now + skill.Lasts();
  support.left = kSignals;
  Give(ship, skill, ship);
  TellCharges(ship, skill);
}

void SupportSignals::Send(Ship& ship, SeaSkill& skill, const TCM_SKILL_FRIENDLYASSIST_ATK& ask) {
  Support& support = Of(ship, skill);
  // Open support has at least one signal left, so the count below can't fall under zero and wrap
  // round.
  if (ask.Shells.empty() || support.until <= mSea.now || !mBattle.AfloatShip(ask.BeAttackIndex)) return;
  // One message counts as one signal, however many shells it lists.
  ++support.flying;
  Tell(SM_SKILL_FRIENDLYASSIST_ATK, {.time = Now(),
                                     .UnitIndex = ship.index,
                                     .UID = ask.Shells[0]->UID,
                                     .skill_stdid = skill.id,
                                     .Shells = ask.Shells,
                                     .BeAttackIndex = ask.BeAttackIndex});
  // The fifth signal takes left from 1 to 0 and ends the time at once, so the next charge needn't
  // wait for it.
  if (--support.left) return;
  support.until = mSea.now;
  TellCharges(ship, skill);
}
void SupportSignals::OnDown(Ship& ship, SeaSkill& skill, const TCM_SKILL_FRIENDLYASSIST_ATK_OK& hit) {
  Support& support = Of(ship, skill);
  // Each signal sent pays for one report. The count outlives the time of support, so a late shell
  // still works.
  if (!support.flying) return;
  --support.flying;
  for (auto& struck : hit.Targets) {
    Ship* target = mBattle.AfloatShip(struck->Index);
    // Mend gets a share of the target's full hull, Harm gets points: a figure of 500 mends 0.05 of
    // 10000.
    if (target && target->camp == ship.camp)
      mBattle.Mend(*target, skill.Figure() / target->figures.hitPoints);
    else if (target)
      mBattle.Harm({*target, &ship, skill.Figure(), kMissile, hit.UID});
  }
}

void SupportSignals::EachSecond() {
  mBattle.The<Skills>().ForEach(ST_KestrovaneSkill, [&](Ship& ship, SeaSkill& skill) {
    Support& support = Of(ship, skill);
    // True once for a time that ran out with signals left. After the fifth signal left is 0, and
    // Send has told the clients already.
    const bool isOver = support.left && support.until <= mSea.now;
    if (isOver) support.left = 0;
    // Refill stands first so that it runs even in the second in which support ends.
    if (support.charges.Refill(mSea.now) || isOver) TellCharges(ship, skill);
  });
}
}
