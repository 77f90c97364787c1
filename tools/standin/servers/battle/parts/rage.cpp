// An officer's skill takes the ship's rage. It rises all the time, and with hits given and taken.
#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdSkill.h"
#include "tables/StdSupportOfficer.h"
#include "tables/StdSupportOfficerAddAnger.h"
#include "tables/StdSupportOfficerStarUP.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
namespace {
// The numbers are matched with the AddAngerType columns of the table, so they can't be renumbered
// freely; kHit is 5.
enum AngerType { kPerSecond = 1, kBeHit = 4, kHit };

// One rage for each ship, fed by Add from the rules of her skills and emptied by OnUsed. Strikes
// change it silently; EachSecond tells the new value, at most once a second. An entry in mRage
// arises only for a ship with a skill that needs rage, and TellState and EachSecond use that to
// pass over the others.
class Rage : public Part {
 public:
  using Part::Part;
  void TellState(const SeaCaptain& captain) override;
  void EachSecond() override;
  void OnStruck(Ship& victim, Ship& by, int) override {
    Add(victim, kBeHit);
    Add(by, kHit);
  }
  bool Allows(Ship& ship, const SeaSkill& skill) override;
  void OnUsed(Ship& ship, const SeaSkill& skill) override;

 private:
  void Add(Ship& ship, AngerType event);
  void TellRage(std::uint32_t index);
  std::map<std::uint32_t, float> mRage, mTold;   // by ship
};
const Joins<Rage> kRage;
}

static int NeededFor(const SeaSkill& skill) { return skill.Rules() ? skill.Rules()->RageNeed : 0; }

// By the rules of the officer whose skill that is; none: it needs no rage
static Row<StdSupportOfficerAddAnger> RulesOf(const SeaSkill& skill) {
  if (!NeededFor(skill)) return Row<StdSupportOfficerAddAnger>();
  // The way goes from the skill's id to the star row that lists it, on to the officer with that
  // RankId, and then to his group of rules. If a link is missing, the row is empty and Add does
  // nothing.
  const auto stars = FirstRow<StdSupportOfficerStarUP>(
      [&](const StdSupportOfficerStarUP& row) { return GetPropertyList<int>(row, "skillID").Contains(int(skill.id)); });
  const auto officer = stars ? FirstRow(&StdSupportOfficer::RankId, stars->ID) : Row<StdSupportOfficer>();
  return officer ? FindMetaData<StdSupportOfficerAddAnger>(officer->AddAngerGroup) : Row<StdSupportOfficerAddAnger>();
}

void Rage::Add(Ship& ship, AngerType event) {
  constexpr float kHundredths = 100;
  for (const SeaSkill& skill : mBattle.The<Skills>().Of(ship)) {
    const auto rules = RulesOf(skill);
    // The columns count from 1, and the first type that isn't above 0 ends the list. A Value of
    // 250 adds 2.5, up to AngerMax.
    for (int n = 1, type; rules && (type = NumberedColumn(rules, "AddAngerType", n)) > 0; ++n)
      if (type == event)
        mRage[ship.index] = std::min(mRage[ship.index] + float(NumberedColumn(rules, "Value", n)) / kHundredths,
                                     float(rules->AngerMax));
  }
}

void Rage::EachSecond() {
  for (Ship& ship : mSea.ships) {
    if (!ship.IsAfloat()) continue;
    Add(ship, kPerSecond);
    // The comparison is of the exact floats, so a gain of a fraction is told even if the whole
    // number sent is the same.
    if (mRage.contains(ship.index) && mRage[ship.index] != mTold[ship.index]) TellRage(ship.index);
  }
}
void Rage::TellRage(std::uint32_t index) {
  mTold[index] = mRage[index];
  Tell(SM_SKILL_UPDATE_ANGER, {.UnitIndex = index, .AngerValue = std::uint32_t(mRage[index])});
}
void Rage::TellState(const SeaCaptain& captain) {
  if (mRage.contains(captain.index)) TellRage(captain.index);
}

bool Rage::Allows(Ship& ship, const SeaSkill& skill) {
  return !NeededFor(skill) || mRage[ship.index] >= float(NeededFor(skill));
}
void Rage::OnUsed(Ship& ship, const SeaSkill& skill) {
  if (NeededFor(skill)) {
    // The whole rage goes, not just the need: with 120 held and 100 needed, 0 is left. It is told
    // at once, without waiting for the next second.
    mRage[ship.index] = 0;
    TellRage(ship.index);
  }
}
}
