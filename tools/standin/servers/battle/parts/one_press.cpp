// Skills that one press uses, and that need no state of their own.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdBuffer.h"
#include "tools/standin/servers/battle/parts/mines.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
class OnePressSkills : public Part {
 public:
  using Part::Part;
  void DropMine(Ship& ship, std::uint32_t skill);
  void Blind(Ship& ship, std::uint32_t skill);
  void Enter(Ship& ship, std::uint32_t skill);
  void OnLeave(Ship& ship, const TCM_SKILL_WATERFORTRESS_CANCEL& ask) { mBattle.Take(ship, {ask.skill_stdid}); }
  void OnBuffOver(Ship& ship, std::uint32_t buff) override;
  void OnRevive(Ship& ship, const TCM_SKILL_REVIVE_SELECT& ask);

 private:
  void TellFortress(const Ship& ship, std::uint32_t skill, bool isOn);
};
const SkillRows kOnePressSkills{{ST_QuZhuVarWaterBombSkill, &OnePressSkills::DropMine},
                                {ST_QianTingLightBombSkill, &OnePressSkills::Blind},
                                {ST_WaterFortressSkill, &OnePressSkills::Enter}};
const Words kOnePressWords{{CM_SKILL_WATERFORTRESS_CANCEL, &OnePressSkills::OnLeave},
                           {CM_SKILL_REVIVE_SELECT, &OnePressSkills::OnRevive}};
}

void OnePressSkills::DropMine(Ship& ship, std::uint32_t skill) {
  mBattle.The<Mines>().Lay(ship, ship.place - Ahead2(ship.heading) * (ship.figures.length / 2), skill);
  mBattle.The<Skills>().Apply(ship, skill);
}

void OnePressSkills::Blind(Ship& ship, std::uint32_t skill) {
  constexpr float kNear = 40;   // units
  for (Ship* enemy : mSea.EnemiesOf(ship, kNear)) Give(*enemy, skill, ship);
}

// A fortress, which she may leave before its time

void OnePressSkills::Enter(Ship& ship, std::uint32_t skill) {
  mBattle.The<Skills>().Apply(ship, skill);
  TellFortress(ship, skill, true);
}
void OnePressSkills::OnBuffOver(Ship& ship, std::uint32_t buff) {
  if (TypeOf(buff) == ST_WaterFortressSkill) TellFortress(ship, buff, false);
}
void OnePressSkills::TellFortress(const Ship& ship, std::uint32_t skill, bool isOn) {
  Tell(SM_SKILL_WATER_FORTRESS_INFO,
       {.time = Now(), .skill_stdid = skill, .Skill_State = isOn, .UnitIndex = ship.index});
}

void OnePressSkills::OnRevive(Ship& ship, const TCM_SKILL_REVIVE_SELECT& ask) {
  Ship* mate = mSea.Find(ask.target_index);
  if (!mate || mate->IsAfloat() || mate->camp != ship.camp) return;
  Tell(SM_SKILL_FIRE, {.skill_stdid = ask.skill_stdid, .UnitIndex = ship.index});
  mBattle.Raise(*mate);
}
}
