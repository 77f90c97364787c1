// Two presses.
#include "battle/skills/AimedSkill.h"

#include "battle/control/battle_events.h"
#include "battle/hud/chart/BattleMapController.h"
#include "battle/ships/PlayerShipController.h"
#include "engine/lang/localise.h"

// Runs a skill in two presses on the player's own ship. The first press puts up the marker and
// returns false, since nothing has been used yet; the second takes it down, restarts the clock and
// hands the aim point to Launch. UpdateSkill, OnStopSkill and Destrory end an aim that wasn't
// launched. They all share mIsAiming, which decides what a press means.
Weak<PlayerShipController> AimedSkill::PlayersShip() const {
  return IsRemote() ? nullptr : dynamic_cast<PlayerShipController*>(OwnerShip().Get());
}

bool AimedSkill::OnTriggerSkill(bool) {
  if (!IsAngerFull()) return false;
  if (CanEvoSkill && OpenSkillEvo) {
    OnFireEvolutionSkill();
    return false;
  }
  const auto ship = PlayersShip();
  if (!ship || !CanTrigger()) return false;
  OnNewToPlayer(SkillName(), SkillBase::GetSkillTips());
  if (!mIsAiming) {
    BeginAim();
    return false;
  }
  EndAim();
  Restart();
  TellBarIfMoved();
  Launch(ship->GetFireTargetPos(false));
  return true;
}
void AimedSkill::UpdateSkill() {
  CycleSkill::UpdateSkill();
  if (mIsAiming && Owner()->IsDie()) EndAim();
}

std::string AimedSkill::WhatIsMissing() const {
  return mIsAiming ? Localise("ID_Skill_PressAgain") : CycleSkill::WhatIsMissing();
}

void AimedSkill::BeginAim() {
  mIsAiming = true;
  if (const auto ship = PlayersShip()) ShowMarker(*ship, true);
}
void AimedSkill::EndAim() {
  // Several callers may end the same aim; only the first finds the flag set and takes the marker
  // down.
  if (!std::exchange(mIsAiming, false)) return;
  if (const auto ship = PlayersShip()) ShowMarker(*ship, false);
}
void AimedSkill::ShowMarker(PlayerShipController& ship, bool show) {
  constexpr float kChartScale = 40;   // units of the sea for one of the chart's sizes
  const AimMarker marker = Marker();
  ship.GetHeadFollow().ShowTargetCircle(show, marker.diameter, marker.colour);
  BattleMapController& chart = BattleMapController::MapInstance();
  // A diameter of 100 units gives the chart a size of 2.5.
  if (show) chart.SetAimTargetSize(ship, marker.diameter / kChartScale);
  chart.SetAimCircleVisable(ship, show);
  if (marker.range <= 0) return;
  show ? ship.Player().LockFiringRange(marker.range) : ship.Player().UnLockFiringRange();
  ship.OnLockFiringRange();
}
