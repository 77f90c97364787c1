// What they ask for.
#include "battle/skills/scout_skills.h"

#include "battle/aircraft/ScoutPlane.h"
#include "battle/control/MapSetter.h"
#include "battle/hud/chart/BattleMapController.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "core/scenes/geometry.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_SKILL;

// Seaplane

void WaterAirforceSkill::SetSkillInfo(const TSM_SKILL_DETECTWARPLANE_INFO& info) {
  AttackWidth = Across(info.Radius);
  SelectMax = info.select_max;
  SelectCur = info.select_cur;
}
bool WaterAirforceSkill::IsUp() const { return ScoutPlane::SeaplaneOf(*OwnerShip()).IsUp(); }
std::string WaterAirforceSkill::SkillIcon() const { return IsAiming() ? SkillInfo()->icon1 : SkillInfo()->icon; }
bool WaterAirforceSkill::Allowed() const {
  // A plane on its way home can be neither sent nor redirected, so this comes before the question
  // of aiming.
  if (ScoutPlane::SeaplaneOf(*OwnerShip()).State() == AirforceState_Back) return false;
  // The count is asked only when aiming begins: with SelectMax 1 and SelectCur 1 no new aim is
  // allowed. Once aiming, the place alone decides.
  if (!IsAiming()) return SelectCur < SelectMax;
  const auto ship = PlayersShip();
  if (!ship) return false;
  const glm::vec3 aim = ship->GetFireTargetPos(false);
  // The aim must keep clear of the map's edge and of the ship herself. The least distance is in
  // hundredths in the table: 5000 means 50 units.
  return !MapSetter::CheckIsMapEdge(aim) && glm::distance(aim, ship->GetCenterPos()) >= SkillInfo()->propid4_par1 / 100;
}
void WaterAirforceSkill::UpdateSkill() {
  AimedSkill::UpdateSkill();
  // The plane may turn home while the player is still aiming. Allowed would refuse the launch from
  // then on, so the aim is ended and its marker doesn't stay behind.
  if (IsAiming() && ScoutPlane::SeaplaneOf(*OwnerShip()).State() == AirforceState_Back) EndAim();
}
void WaterAirforceSkill::ShowMarker(PlayerShipController& ship, bool show) {
  constexpr float kChartScale = 40;   // units of the sea for one of the chart's sizes
  ship.GetHeadFollow().ShowWaterPlaneTargetCircle(show, AttackWidth);
  BattleMapController& chart = BattleMapController::MapInstance();
  // The size matters only while the circle is shown: a width of 100 gives 100 / 40 = 2.5 on the
  // chart.
  if (show) chart.SetAimTargetSize(ship, AttackWidth / kChartScale);
  chart.SetAimCircleVisable(ship, show);
}
void WaterAirforceSkill::Launch(glm::vec3 aim) {
  // The state of the plane shapes the message: Oper_Type is true if it is already up, so the
  // server can tell a new course from a start. The target is the way point that the plane works
  // out from the aim and the width, not the aim itself.
  const ScoutPlane& plane = ScoutPlane::SeaplaneOf(*OwnerShip());
  ClearSkillCD();   // it may be sent elsewhere at once; its clock begins when the server says so
  Send(CM_SKILL_DETECTWARPLANE_OPER, {.CltTime = float(gClock.seconds),
                                      .Skill_Stdid = std::uint32_t(Id()),
                                      .StartPosition = GameUtil::ToServerSkillVec3(plane.StartPlace()),
                                      .TargetPosition = GameUtil::ToServerSkillVec3(plane.WayPoint(aim, AttackWidth)),
                                      .GroupIndex = WaterAirforce,
                                      .Oper_Type = plane.IsUp()});
}

// Submarine's aircraft

void SubmarineAirforceSkill::SetSkillInfo(const TSM_SKILL_SUBMARINE_WARPLANE_INFO& info) {
  // The server's counts replace the local ones. mRadii stays in hundredths, as Marker converts it,
  // while add_times is turned from thousandths into seconds.
  CurrentBeans = info.beans_cur;
  MaxBeans = info.beans_max;
  mRadii = info.Radius;
  mBeanTime = info.add_times / 1000.f;
  mNext.Report(info.beans_times);
}
// With 20 seconds for a charge and 5 left it gives 1 - 5 / 20 = 0.75. The first test prevents a
// division by zero before the server has reported, the cap at 1 keeps the result from going below
// 0, and a full store shows 0.
float SubmarineAirforceSkill::RecoverProgress() const {
  return mBeanTime > 0 && CurrentBeans < MaxBeans ? 1 - std::min(mNext.Left() / mBeanTime, 1.f) : 0;
}
// CurrentBeans isn't lowered here; it changes with the server's next report. The effect is played
// at once.
void SubmarineAirforceSkill::Launch(glm::vec3 aim) {
  Send(CM_SKILL_SUBMARINE_WARPLANE_TAKEOFF, {.CltTime = float(gClock.seconds),
                                             .Skill_Stdid = std::uint32_t(Id()),
                                             .StartPosition = GameUtil::ToServerSkillVec3(Owner()->GetPosition()),
                                             .TargetPosition = GameUtil::ToServerSkillVec3(aim),
                                             .GroupIndex = SubmarineAirforce});
  ApplyServerSkillEffect();
}

// Both numbers are 0 until the first report, and Allowed wants more than 0, so the hangar can't be
// used before that.
void SpareHangarSkill::SetSkillInfo(const TSM_SKILL_SPARE_HANGAR& info) {
  RecoverNum = info.recover_num;
  MaxNum = info.max_num;
}

const SkillKind kSeaplane{ST_WaterAirforceSkill, &NewSkill<WaterAirforceSkill>},
    kSubmarineAircraft{ST_SubmarineAirforceSkill, &NewSkill<SubmarineAirforceSkill>},
    kSpareHangar{ST_SpareHangarSkill, &NewSkill<SpareHangarSkill>};
