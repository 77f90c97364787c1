// Skills that one press uses, and that need no state of their own.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/mines.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
class OnePressSkills : public Part {
 public:
  using Part::Part;
  void DropMine(Ship& ship, SeaSkill& skill);
  void Blind(Ship& ship, SeaSkill& skill);
  void Enter(Ship& ship, SeaSkill& skill);
  void Leave(Ship& ship, SeaSkill& skill, const TCM_SKILL_WATERFORTRESS_CANCEL&) { mBattle.Take(ship, {skill.id}); }
  void OnBuffOver(Ship& ship, std::uint32_t buff) override;
  void Revive(Ship& ship, SeaSkill& skill, const TCM_SKILL_REVIVE_SELECT& ask);

 private:
  void TellFortress(const Ship& ship, std::uint32_t skill, bool isOn);
};
const SkillRows kOnePressSkills{{ST_QuZhuVarWaterBombSkill, OnPress(&OnePressSkills::DropMine)},
                                {ST_QianTingLightBombSkill, OnPress(&OnePressSkills::Blind)},
                                {ST_WaterFortressSkill, OnPress(&OnePressSkills::Enter)},
                                {ST_SelectReviveSkill, OnPress(CM_SKILL_REVIVE_SELECT, &OnePressSkills::Revive)}};
const SkillWords kOnePressWords{{CM_SKILL_WATERFORTRESS_CANCEL, &OnePressSkills::Leave}};
}

void OnePressSkills::DropMine(Ship& ship, SeaSkill& skill) {
  mBattle.The<Mines>().Lay(ship, ship.place - Ahead2(ship.heading) * (ship.figures.length / 2), skill.id);
  mBattle.The<Skills>().Apply(ship, skill);
}

void OnePressSkills::Blind(Ship& ship, SeaSkill& skill) {
  constexpr float kNear = 40;   // units
  for (Ship* enemy : mSea.EnemiesOf(ship, kNear)) Give(*enemy, skill, ship);
}

// A fortress, which she may leave before its time

void OnePressSkills::Enter(Ship& ship, SeaSkill& skill) {
  mBattle.The<Skills>().Apply(ship, skill);
  TellFortress(ship, skill.id, true);
}
void OnePressSkills::OnBuffOver(Ship& ship, std::uint32_t buff) {
  if (SeaSkill{.id = buff}.Type() == ST_WaterFortressSkill) TellFortress(ship, buff, false);
}
void OnePressSkills::TellFortress(const Ship& ship, std::uint32_t skill, bool isOn) {
  Tell(SM_SKILL_WATER_FORTRESS_INFO,
       {.time = Now(), .skill_stdid = skill, .Skill_State = isOn, .UnitIndex = ship.index});
}

void OnePressSkills::Revive(Ship& ship, SeaSkill& skill, const TCM_SKILL_REVIVE_SELECT& ask) {
  Ship* mate = mSea.Find(ask.target_index);
  if (!mate || mate->IsAfloat() || mate->camp != ship.camp) return;
  Tell(SM_SKILL_FIRE, {.skill_stdid = skill.id, .UnitIndex = ship.index});
  mBattle.Raise(*mate);
}
}
