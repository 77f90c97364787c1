// Two skills that take turns: one for a ship alone, one for ships together.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
// Whose turn it is rests on mTogether alone: a ship outside it may use the skill for one, a ship
// inside it the skill for the group. Raid puts her in, Join takes her out, and a ship starts
// outside, so the lone skill comes first.
class PairedSkills : public Part {
 public:
  using Part::Part;
  void Raid(Ship& ship, SeaSkill& skill, const TCM_SKILL_ADDBUUF_HPCOMPARE&);
  void Join(Ship& ship, SeaSkill& skill);
  void Prepare(Ship&, SeaSkill&, const TCM_SKILL_ADDBUUF_BYPROPO&) {}   // she has raided by then
  void TellPair(Ship& ship, SeaSkill& change);
  bool Allows(Ship& ship, const SeaSkill& skill) override;

 private:
  void Use(Ship& ship, SeaSkill& skill, std::uint32_t layers);
  void TellDue(Ship& ship);
  std::set<std::uint32_t> mTogether;   // ships whose second one is due
};
// Clients press the last two along with the others.
const SkillRows kPairedSkills{
    {ST_SurpriseAttackSingleSkill, OnPress(CM_SKILL_ADDBUUF_HPCOMPARE, &PairedSkills::Raid)},
    {ST_MoraleGroupSkill, OnPress(&PairedSkills::Join)},
    {ST_ChangeABSkill, OnPress(), AtStart(&PairedSkills::TellPair)},
    {ST_SurpriseAttackSingleSkill_1, OnPress(CM_SKILL_ADDBUUF_BYPROPO, &PairedSkills::Prepare)}};
}

bool PairedSkills::Allows(Ship& ship, const SeaSkill& skill) {
  const bool isSecond = skill.Type() == ST_MoraleGroupSkill;
  // Other types pass at once. For the pair, membership must equal isSecond: a ship in mTogether
  // may use the group skill (true == true) but not the lone one (true == false), and outside it is
  // the other way round.
  return (!isSecond && skill.Type() != ST_SurpriseAttackSingleSkill) || mTogether.contains(ship.index) == isSecond;
}

void PairedSkills::Raid(Ship& ship, SeaSkill& skill, const TCM_SKILL_ADDBUUF_HPCOMPARE&) {
  Tell(SM_SKILL_FIRE, {.time = Now(), .skill_stdid = skill.id, .UnitIndex = ship.index});
  // Changed before Use, as in Join, because Use ends in TellDue, which reads the set. The other
  // order would announce the skill just used as the one due.
  mTogether.insert(ship.index);
  // Two layers if no friend is near, one if there is company: the lone skill pays more for being
  // alone.
  Use(ship, skill, mSea.FriendsOf(ship, kNearby).empty() ? 2 : 1);
}
void PairedSkills::Join(Ship& ship, SeaSkill& skill) {
  constexpr std::size_t kMost = 3;
  mTogether.erase(ship.index);
  // One layer for each friend near, within 1 and 3: none still gives 1, two give 2, five give 3.
  Use(ship, skill, std::uint32_t(std::clamp<std::size_t>(mSea.FriendsOf(ship, kNearby).size(), 1, kMost)));
}
void PairedSkills::Use(Ship& ship, SeaSkill& skill, std::uint32_t layers) {
  mBattle.Give(ship, skill, ship.index, layers);
  TellDue(ship);
}

// Run at the start. The pair is made known before the one that is due, and a ship that lacks
// either skill hears nothing. The skill passed in isn't needed, since TellDue looks it up by type.
void PairedSkills::TellPair(Ship& ship, SeaSkill&) {
  Skills& skills = mBattle.The<Skills>();
  const SeaSkill *alone = skills.OfType(ship, ST_SurpriseAttackSingleSkill),
                 *together = skills.OfType(ship, ST_MoraleGroupSkill);
  if (!alone || !together) return;
  Tell(SM_SKILL_INIT_AB_INFO,
       {.time = Now(), .skillid1 = alone->id, .skillid2 = together->id, .UnitIndex = ship.index});
  TellDue(ship);
}
void PairedSkills::TellDue(Ship& ship) {
  Skills& skills = mBattle.The<Skills>();
  const SeaSkill *change = skills.OfType(ship, ST_ChangeABSkill),
                 *due = skills.OfType(ship, ST_SurpriseAttackSingleSkill),
                 *other = skills.OfType(ship, ST_MoraleGroupSkill);
  if (!change || !due || !other) return;
  // Both pointers start as for a ship outside the set. The swap exchanges the pointers, not the
  // skills, so it changes the message and nothing else.
  if (mTogether.contains(ship.index)) std::swap(due, other);
  Tell(SM_SKILL_USE_AB_INFO, {.time = Now(),
                              .skill_stdid = change->id,
                              .useskillid = due->id,
                              .otherskillid = other->id,
                              .UnitIndex = ship.index});
}
}
