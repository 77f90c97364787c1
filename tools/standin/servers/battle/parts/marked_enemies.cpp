// Commanders' skills that make the locked enemy an easier mark: for a while, or as long as all friends see her sign.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
// LayBare gives the enemy an effect and forgets her. Mark keeps a record as well, one enemy for
// each ship, and friends are told of every change to it. The effect's end clears the record,
// whatever ended it.
class MarkedEnemies : public Part {
 public:
  using Part::Part;
  void LayBare(Ship& ship, SeaSkill& skill, const TCM_SKILL_ADD_BUFF_TARGET& ask);
  void Mark(Ship& ship, SeaSkill& skill, const TCM_SKILL_RALLY_FIRE& ask);
  void TellMark(Ship& ship, SeaSkill& skill);
  void OnBuffOver(Ship& ship, std::uint32_t buff) override;

 private:
  Ship* EnemyOf(const Ship& ship, std::uint32_t index) {   // null: she is none
    Ship* enemy = mBattle.AfloatShip(index);
    return enemy && enemy->camp != ship.camp ? enemy : nullptr;
  }
  std::map<std::uint32_t, std::uint32_t> mMarks;   // whom ships have marked
};
const SkillRows kMarkedEnemies{
    {ST_ADDBuffTargetSkill, OnPress(CM_SKILL_ADD_BUFF_TARGET, &MarkedEnemies::LayBare)},
    {ST_RallyInfoSkill, OnPress(CM_SKILL_RALLY_FIRE, &MarkedEnemies::Mark), AtStart(&MarkedEnemies::TellMark)}};
}

void MarkedEnemies::LayBare(Ship& ship, SeaSkill& skill, const TCM_SKILL_ADD_BUFF_TARGET& ask) {
  Ship* enemy = EnemyOf(ship, ask.Index);
  // No enemy to work on, so the skill is ready again at once.
  if (!enemy) return mBattle.The<Skills>().SetReady(ship, skill, 0);
  Tell(SM_SKILL_FIRE, {.time = Now(), .skill_stdid = skill.id, .UnitIndex = ship.index});
  Give(*enemy, skill, ship);
}

// Pressed again on the same one, it takes the mark away.
void MarkedEnemies::Mark(Ship& ship, SeaSkill& skill, const TCM_SKILL_RALLY_FIRE& ask) {
  const auto old = mMarks.find(ship.index);
  Ship* enemy = EnemyOf(ship, ask.dest_index);
  // A ship has one mark at a time: the old one goes if another enemy is named, or none at all. If
  // the old one has sunk there is nobody to take it from.
  if (Ship* marked = old == mMarks.end() ? nullptr : mBattle.AfloatShip(old->second); marked && marked != enemy)
    mBattle.Take(*marked, {skill.id});
  if (enemy && ask.state) {
    Tell(SM_SKILL_FIRE, {.time = Now(), .skill_stdid = skill.id, .UnitIndex = ship.index});
    mMarks[ship.index] = enemy->index;
    Give(*enemy, skill, ship);
  } else if (enemy)
    mBattle.Take(*enemy, {skill.id});
  TellMark(ship, skill);
}
void MarkedEnemies::TellMark(Ship& ship, SeaSkill& skill) {
  const auto mark = mMarks.find(ship.index);
  const bool isOn = mark != mMarks.end();
  // Goes to her own camp only; without a mark the target is 0 and the state off.
  Tell(SM_SKILL_RALLY_FIRE_INFO,
       {.time = Now(),
        .OwnerIndex = ship.index,
        .skill_stdid = skill.id,
        .targetindex = isOn ? mark->second : 0,
        .state = isOn},
       0, ship.camp);
}
void MarkedEnemies::OnBuffOver(Ship& marked, std::uint32_t buff) {
  // Effects go by the id of the skill that gave them, so a skill made of the id alone is enough to
  // learn the type.
  if (SeaSkill{.id = buff}.Type() != ST_RallyInfoSkill) return;
  // Over a copy, since marks are erased on the way. Several ships may have marked her, and each of
  // them loses the mark.
  for (const auto& [by, index] : std::map(mMarks)) {
    if (index != marked.index) continue;
    mMarks.erase(by);
    Ship& ship = *mSea.Find(by);
    // After the erasing, so that TellMark finds no mark and reports it as off.
    if (SeaSkill* skill = mBattle.The<Skills>().OfType(ship, ST_RallyInfoSkill)) TellMark(ship, *skill);
  }
}
}
