// Gives the parts of the panel their turn.
#include "battle/hud/BattleInfoLogic.h"

#include "battle/control/controller_manager.h"
#include "battle/ships/PlayerShipController.h"
#include "engine/scene/clock.h"

constexpr float kStep = 0.1f;   // seconds

void BattleInfoLogic::Init(Weak<UIBase> owner, Weak<SceneObject> object) {
  Screen::Init(owner, object);
  LoadResource();   // flags and kills may be told of before the panel is shown
}
void BattleInfoLogic::ReloadDatas() { mUpdateTime = 0; }

void BattleInfoLogic::OnUpdate() {
  mFlags->Update();
  const auto ship = PlayerShipController::GetActivePlayerController();
  if (!ship) return;
  mOwn->Update(*ship);
  mUpdateTime -= gClock.delta;
  if (mUpdateTime >= 0) return;
  mUpdateTime = kStep;
  mScores->Update(*ship);
  mWarnings->Update(*ship);
  mRevive->Update();
}
