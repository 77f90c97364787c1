// Where a ship has room, and what the server is asked for.
#include "battle/skills/SummonSkill.h"

#include "battle/control/MapSetter.h"
#include "battle/control/masks.h"
#include "battle/hud/chart/BattleMapController.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "core/scenes/geometry.h"
#include "core/scenes/layers.h"
#include "core/text/server_time.h"
#include "data/tables/variable_ids.h"
#include "engine/scene/clock.h"
#include "engine/sim/ray_cast.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdSkill.h"

// Lets the player aim for a place on the sea and sends it to the server, first to summon a ship
// and, while she is there, to give her a course. SkillState tells the two uses apart and decides
// the name, the obstacles, the marker and the message. Launch only asks; it is SetSummonSkillInfo,
// with the server's news, that switches between them.
constexpr std::uint32_t kNoShip = 999999;
constexpr std::uint32_t kForHerWay = MaskOf(LAYER_GROUND, LAYER_BUNKER, LAYER_BUNKER_NO_REFLECTION);

static float Room() {   // units round her
  return GameUtil::GetStdGlobalVariablesFloat(Variable::SummonedShipRoom, 15);
}

void SummonSkill::SetSummonSkillInfo(const PROTO_ARENA_SKILL::TSM_SKILL_SUMMON_WARSHIP_INFO& info) {
  // Both are needed: a status of 1 without a real unit still leaves the skill ready to summon.
  const bool isThere = info.status == 1 && info.summon_unitindex != kNoShip;
  // Must come before mSummoned changes, as it compares the old state with the new. If the player
  // aims to summon while unit 7 is reported, the aim ends; later news of the same ship leaves an
  // aim for her course alone.
  if (info.summon_unitindex == kNoShip || isThere != SkillState()) EndAim();   // what is aimed for is another thing now
  if (const auto ship = PlayersShip(); ship && info.status == 1) {
    ship->Player().UnLockFiringRange();
    ship->OnLockFiringRange();
  }
  mIsKnown = true;
  mRange = float(info.radii) / 20;   // told in 20ths of a unit
  mSummoned = isThere ? int(info.summon_unitindex) : -1;
  // At least 1, so that a share of this time can be worked out without dividing by zero.
  mMaxLiveTime = std::max(float(info.deletetime) - float(info.createtime), 1.f);
  mEnd = info.deletetime;
}
std::string SummonSkill::SkillName() const { return SkillState() ? SkillInfo()->name1 : SkillInfo()->name; }
float SummonSkill::ShipSurplusTime() const {
  // Widened to a signed number first, so that an end already past gives less than zero, which
  // becomes 0, and doesn't wrap round to a huge time.
  return SkillState() ? std::max(float(std::int64_t(mEnd) - CurServerTime()), 0.f) : 0;
}
void SummonSkill::ResetSkill() {
  SkillBase::ResetSkill();
  --Times;
}
// Nothing can be aimed before the server's first news, which brings the range.
bool SummonSkill::Allowed() const { return mIsKnown && OwnerShip()->InBatteryRange(); }

// She needs room at all four corners.
bool SummonSkill::IsBlocked(glm::vec3 place) const {
  const std::uint32_t mask = SkillState() ? kForHerWay : kShellMask;
  const float room = Room();
  // The middle counts too. With a room of 15, the place (100, 40) is tested there and at (85, 25),
  // (115, 25), (85, 55) and (115, 55), each by a line straight down through the sea's surface.
  for (const glm::vec2 corner : {glm::vec2(0), {-1, -1}, {1, -1}, {-1, 1}, {1, 1}}) {
    const float x = place.x + corner.x * room, z = place.z + corner.y * room;
    if (LineCast({x, 500, z}, {x, -100, z}, mask)) return true;
  }
  return false;
}
void SummonSkill::ShowMarker(PlayerShipController& ship, bool show) {
  // The circle is as wide as the square that IsBlocked tests, and takes its colour from the same
  // test that OnTriggerSkill makes.
  ship.GetHeadFollow().ShowTargetCircleCheckSummon(show, 2 * Room(), kAimGreen, kAimRed,
                                                   [this](glm::vec3 place) { return IsBlocked(place); });
  BattleMapController& chart = BattleMapController::MapInstance();
  if (show) chart.SetAimTargetSize(ship, Room() / 20);
  chart.SetAimCircleVisable(ship, show);
  // The range is locked only while she is being summoned; aiming for her course, or hiding the
  // marker, frees it.
  show && !SkillState() ? ship.Player().LockFiringRange(mRange) : ship.Player().UnLockFiringRange();
  ship.OnLockFiringRange();
}

bool SummonSkill::OnTriggerSkill(bool all) {   // its clock is the server's
  const auto ship = PlayersShip();
  if (!ship || !IsAiming()) return AimedSkill::OnTriggerSkill(all);
  if (!CanTrigger()) return false;
  const glm::vec3 place = ship->GetFireTargetPos(false);
  if (IsBlocked(place)) {
    ShowMessageError(SkillState() ? "ID_CurPostionCanNotChangeShip" : "ID_CurPostionCanNotSummonShip");
    // The aim goes on, so the player can move it and press again.
    return false;
  }
  EndAim();
  Launch(place);
  // Launch doesn't change mSummoned, so this still tells which use it was: true for a summons,
  // false for a course.
  return !SkillState();
}
void SummonSkill::Launch(glm::vec3 aim) {
  const glm::vec3 place = MapSetter::CheckMapEdgeA(aim);
  if (SkillState())
    return Send(PROTO_ARENA_LOGIC::CM_AI_MOVE, {.summon_unitindex = std::uint32_t(mSummoned),
                                                .position_x = place.x,
                                                .position_z = place.z,
                                                .CltTime = float(gClock.seconds)});
  ApplyServerSkillEffect();
  Send(PROTO_ARENA_SKILL::CM_SKILL_SUMMON_USE,
       {float(gClock.seconds), std::uint32_t(Id()), GameUtil::ToServerSkillVec3(place)});
}

const SkillKind kSummon{ST_SummonSkill, &NewSkill<SummonSkill>};
