// Battle items: each use takes one from the captain's store.
#include "battle/skills/skill_types.h"
#include "data/tables/queries.h"
#include "tables/StdArenaItem.h"
#include "tools/standin/servers/battle/parts/air.h"
#include "tools/standin/servers/battle/parts/skills.h"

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
static int KindOf(const SeaSkill& skill) {
  const auto item = FirstRow(&StdArenaItem::skill_buffid, int(skill.id));
  return item ? item->item_type : 0;
}

bool Items::Allows(Ship& ship, const SeaSkill& skill) {   // no flask is emptied for nothing
  return skill.Type() != ST_ArenaItemSkill || KindOf(skill) != kAirFlask || !mBattle.The<Air>().IsFull(ship);
}
void Items::Use(Ship& ship, SeaSkill& skill) {
  if (const SeaCaptain* captain = mBattle.CaptainOf(ship.index); captain && captain->takeItem)
    captain->takeItem(skill.id);
  if (KindOf(skill) == kExtinguisher) mBattle.Take(ship, {kFire, kLeak});
  if (KindOf(skill) == kAirFlask) mBattle.The<Air>().FillShare(ship, skill.Value(1) / kWhole);
  mBattle.The<Skills>().Apply(ship, skill);
}
}
