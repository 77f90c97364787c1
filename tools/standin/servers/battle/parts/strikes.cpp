// Aircraft from afar: captains call them, and their bombs come down some seconds later.
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdSkill.h"
#include "tools/standin/servers/battle/parts/bombs.h"
#include "tools/standin/servers/battle/ship_skills.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {
constexpr std::uint32_t kBombFlies = 5000;   // ms

namespace {
class CalledStrikes : public Part {
 public:
  using Part::Part;
  void OnBomber(Ship& ship, const TCM_SKILL_SKY_BOMB& call);
  void OnBarrage(Ship& ship, const TCM_SKILL_AIRCARRIER_BOMB_ATK& call);

 private:
  std::map<std::uint32_t, std::uint32_t> mBarrages;   // that a ship has called
};
const Words kCalledStrikes{{CM_SKILL_SKY_BOMB, &CalledStrikes::OnBomber},
                           {CM_SKILL_AIRCARRIER_BOMB_ATK, &CalledStrikes::OnBarrage}};
}

void CalledStrikes::OnBomber(Ship& ship, const TCM_SKILL_SKY_BOMB& call) {
  if (!IsPlace(call.AttackPos)) return;
  const auto row = GetMetaData<StdSkill>(int(call.skill_stdid), false);
  const auto diameter = std::uint32_t(row ? row->propid2_par1 : 1200);   // fiftieths of a unit
  const float half = float(diameter) / 100;
  mBattle.The<Bombs>().Drop({ship.index, At(call.AttackPos), {half, half}}, kBombFlies / 1000.);
  Tell(SM_SKILL_SKY_BOMB, {.time = Now(),
                           .AttackPos = call.AttackPos,
                           .ShipIndex = ship.index,
                           .skill_stdid = call.skill_stdid,
                           .FlyTime = kBombFlies,
                           .R = diameter});
}

void CalledStrikes::OnBarrage(Ship& ship, const TCM_SKILL_AIRCARRIER_BOMB_ATK& call) {
  constexpr glm::vec2 kStrip{30, 50};   // units, across and along, as the captain sees it
  if (!IsPlace(call.centrePosition)) return;
  mBattle.The<Bombs>().Drop({ship.index, At(call.centrePosition), kStrip / 2.f, call.fAngle}, kBombFlies / 1000.);
  Tell(SM_SKILL_FIRE, {.skill_stdid = call.Skill_Stdid, .UnitIndex = ship.index});
  const auto row = GetMetaData<StdSkill>(int(call.Skill_Stdid), false);
  if (const std::uint32_t uses = row ? UsesOf(*row) : ~0u; uses != ~0u)   // her client waits for that
    Tell(SM_SKILL_COUNTLEFT, {.UnitIndex = ship.index,
                              .skill_id = call.Skill_Stdid,
                              .count_left = uses - std::min(++mBarrages[ship.index], uses)});
  Tell(SM_SKILL_RECTANGLES_BOMB, {.time = Now(),
                                  .AttackPos = call.centrePosition,
                                  .ShipIndex = ship.index,
                                  .skill_stdid = call.Skill_Stdid,
                                  .FlyTime = kBombFlies,
                                  .fAngle = call.fAngle,
                                  .fWight = kStrip.x,
                                  .fHight = kStrip.y});
}
}
