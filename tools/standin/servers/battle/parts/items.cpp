// Battle items: each use takes one from the captain's store.
#include "battle/skills/skill_types.h"
#include "data/tables/queries.h"
#include "tables/StdArenaItem.h"
#include "tools/standin/servers/battle/parts/air.h"
#include "tools/standin/servers/battle/parts/skills.h"
#include "tools/standin/servers/battle/taken.h"

namespace standin {
namespace {
class Items : public Part {
 public:
  using Part::Part;
  void Use(Ship& ship, SeaSkill& skill);
  bool Allows(Ship& ship, const SeaSkill& skill) override;
};
const SkillRows kItemSkills{{ST_ArenaItemSkill, OnPress(&Items::Use)}};
}

enum Kind { kExtinguisher = 2, kAirFlask = 8 };   // StdArenaItem.item_type
// Null where no item has this skill; KindOf then gives 0, which is none of the kinds above.
static Row<StdArenaItem> ItemOf(const SeaSkill& skill) { return FirstRow(&StdArenaItem::skill_buffid, int(skill.id)); }
static int KindOf(const SeaSkill& skill) {
  const auto item = ItemOf(skill);
  return item ? item->item_type : 0;
}

bool Items::Allows(Ship& ship, const SeaSkill& skill) {   // no flask is emptied for nothing
  // Other skills pass at the first test, and other items at the second. Only a flask asks for the
  // state of her air.
  return skill.Type() != ST_ArenaItemSkill || KindOf(skill) != kAirFlask || !mBattle.The<Air>().IsFull(ship);
}
void Items::Use(Ship& ship, SeaSkill& skill) {
  // A ship without a captain, or one whose captain has no store to take from, still gets the
  // effects below.
  if (const SeaCaptain* captain = mBattle.CaptainOf(ship.index); captain && captain->takeItem) {
    captain->takeItem(skill.id);
    const auto item = ItemOf(skill);
    if (item && captain->home) NoteTaken(mBattle, *captain->home, std::uint32_t(item->item_id), 1);
  }
  if (KindOf(skill) == kExtinguisher) mBattle.Take(ship, {kFire, kLeak});
  if (KindOf(skill) == kAirFlask) mBattle.The<Air>().FillShare(ship, skill.Value(1) / kWhole);
  // Done for every kind. Items that are neither extinguisher nor flask work through this alone.
  mBattle.The<Skills>().Apply(ship, skill);
}
}
