/*
 * Feeds the tower panels from two sides: messages store moments by the clock, and OnUpdate turns
 * them into what is shown.
 */
#include "battle/hud/panels/guard_panels.h"

#include "battle/control/controller_manager.h"
#include "battle/ships/ShipController.h"
#include "core/text/durations.h"
#include "data/global/matches/arena.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"

const TemplateOf<BattlePvpInfoGuardLogic> kTemplate{"PvPInfoGuard"};
const TemplateOf<BattlePveInfoGuardLogic> kGuardTemplate{"PveInfoGuard"};

void GuardPanel::OnUpdateTowerHpReduce(const Any& body) {
  const auto tower = body.Get<Weak<ShipController>>();
  // A hit that comes while the panel is hidden is dropped, not kept for later.
  if (IsVisible() && tower && tower->IsTeam()) mTeamTower->SoundAlarm(*tower);
}

void BattlePveInfoGuardLogic::LoadResource() {   // it may have been told before there was a screen
  // Taken only while bInitUI is unset, so loading again does not overwrite a time that OnNextWave
  // stored since.
  if (!bInitUI) mNextWave = gClock.seconds + Battle().Rounds.MobaPveNextWaveTime;
  GuardPanel::LoadResource();
}
void BattlePveInfoGuardLogic::OnNextWave(const PROTO_ARENA_LOGIC::TSM_ADJUST_ENV_VALUE& value) {
  if (value.type == WARSHIP::NextEnemyTime) mNextWave = gClock.seconds + value.id;
}
void BattlePveInfoGuardLogic::OnUpdate() {
  GuardPanel::OnUpdate();
  ShowWayOut(*mWayOut, bool(Datas<Arena>().GameWatch));
  // Cut to whole seconds and held at zero: 4.9 left shows as 4, and an overdue wave as 0.
  const auto left = std::int64_t(std::max(mNextWave - gClock.seconds, 0.));
  const std::string time = GameUtil::FormatTimerStringMinuteSecond(left);
  mNextWaveLabel->text = Battle().IsGameStart() ? Localise("ID_Moba_PVE_NextWave", time) : "";
}
