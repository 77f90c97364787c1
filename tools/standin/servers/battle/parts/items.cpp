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
};
const SkillRows kItemSkills{{ST_ArenaItemSkill, OnPress(&Items::Use)}};
}

void Items::Use(Ship& ship, SeaSkill& skill) {
  enum Kind { kExtinguisher = 2, kAirFlask = 8 };   // StdArenaItem.item_type
  constexpr float kFlask = 25;                      // seconds
  const auto item = FirstRow(&StdArenaItem::skill_buffid, int(skill.id));
  if (const SeaCaptain* captain = mBattle.CaptainOf(ship.index); captain && captain->takeItem)
    captain->takeItem(skill.id);
  if (item && item->item_type == kExtinguisher) mBattle.Take(ship, {kFire, kLeak});
  if (item && item->item_type == kAirFlask) mBattle.The<Air>().Fill(ship, kFlask * float(item->item_quality));
  mBattle.The<Skills>().Apply(ship, skill);
}
}
