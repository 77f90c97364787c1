// Whom a spectator follows, and how he looks round.
#include "battle/ships/GameWatchController.h"

#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/CameraSmoothFollow.h"
#include "battle/control/LookRound.h"
#include "battle/control/NetPlayerInfo.h"
#include "battle/control/controller_manager.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/hud/watching/GameWatchPower.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/BufferEffectManager.h"
#include "data/global/matches/arena.h"
#include "data/global/records.h"
#include "engine/scene/scene_tree.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ROOM_WATCH.h"

// Weak, so it reads as null once the watcher is gone; WatchShip relies on that.
static Weak<GameWatchController> sGameWatchController;
Weak<GameWatchController> GameWatchController::GetGameWatchController() { return sGameWatchController; }

GameWatchController& GameWatchController::Create() {
  GameWatchController& watcher = Scene().NewObject("_GameWatcher_").Add<GameWatchController>();
  sGameWatchController = &watcher;
  // Must be set before ships are considered, as the methods below use the follower without a test.
  watcher.mCameraFollower = &watcher.Object().Add<CameraSmoothFollow>();
  Battle().OnShipRemoved += {&watcher, &GameWatchController::OnShipRemoved};
  OpenBattleScreen();
  return watcher;
}

// A cup match has no one player to be followed: one of those whom the loading screen named will do.
bool GameWatchController::IsWanted(const ShipController& ship) const {
  const auto watched = Datas<Arena>().GameWatch;
  // With nobody named to be followed, the first ship that is offered will do, and she is kept.
  if (!watched || !watched->battle_info) return !mTargetController;
  if (watched->watch_type != PROTO_ROOM_WATCH::EWatchType_Item)
    return ship.GetRoleID() == watched->battle_info->role_id.Get();
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  // A target that isn't among the named players gives way to the next ship offered.
  return !mTargetController || (battle && !FindBy(battle->players, &PROTO_ARENA_LOADING::ArenaPlayer::roleid,
                                                  mTargetController->GetRoleID()));
}
void GameWatchController::ConsiderShip(ShipController& ship) {
  if (IsWanted(ship)) SwitchGameWatchShipController(&ship);
}

void GameWatchController::ConsiderOthers() {
  // A fallback for when the wanted ship hasn't turned up; a target that is already there is kept.
  if (!mTargetController) SwitchGameWatchShipController(NextToWatch(nullptr));
}

void GameWatchController::SwitchGameWatchShipController(Weak<ShipController> ship) {
  // While the camera is in kickoff mode a switch is dropped, not put off, so callers have to end
  // that mode first.
  if (!ship || mCameraFollower->CameraKickoffMode()) return;
  // Off before on: if the same ship is chosen again, her notices end up switched on.
  if (mTargetController) mTargetController->ABufferManager().SetDataChangeNotify(false);
  mTargetController = ship;
  ship->ABufferManager().SetDataChangeNotify(true);
  ship->ResetGameWatch();
  mCameraFollower->FollowHull(*ship);
}

void GameWatchController::OnShipRemoved(ShipController& ship) {
  if (mTargetController.Get() != &ship) return;
  // Otherwise the switch below would be refused and the watcher would stay with a ship that is
  // gone.
  if (mCameraFollower->CameraKickoffMode()) TriggerCameraKickoffMode(true);
  SwitchGameWatchShipController(NextToWatch(&ship));
}

void GameWatchController::OnUpdate() {
  // Asked in each frame, even without a target, because the finger's state is carried from one
  // call to the next.
  const glm::vec2 delta = mFinger.Delta();
  const bool isWithAircraft = mFollowedGroup && mCameraFollower->GetCameraForwardType() == Airforce_Type;
  // Once the followed aircraft are back in their ship, the view returns to the target.
  if (isWithAircraft && mFollowedGroup->IsInShip()) AirforceViewReset();
  if (mTargetController && glm::length(delta) > 0.1f)
    isWithAircraft ? mFollowedGroup->GetAirforceCamTarget()->Get<LookRound>()->Turn(delta.x)
                   : mTargetController->OnFireRotate(delta);
  // Comes last, so the camera shows this frame's turn.
  mCameraFollower->UpdateCamera();
}
void GameWatchController::ResetCamera() { mCameraFollower->ResetWatcherCamera(); }

void GameWatchController::TriggerCameraTopViewMode() {
  // The two modes exclude each other: each is left, by the call that also enters it, before the
  // other begins.
  if (mCameraFollower->CameraKickoffMode()) TriggerCameraKickoffMode(false);
  mCameraFollower->ShowTopView();
}
void GameWatchController::TriggerCameraKickoffMode(bool rightNow) {
  if (mCameraFollower->CameraTopViewMode()) TriggerCameraTopViewMode();
  // The ship's view is reset on entering the mode, not on leaving it.
  if (!mCameraFollower->CameraKickoffMode() && mTargetController) mTargetController->ResetGameWatch();
  mCameraFollower->TriggerCameraKickoff(rightNow);
}
void GameWatchController::TriggerCameraAirforceView() {
  const auto group = mTargetController ? mTargetController->GetFlyingGroup() : nullptr;
  // The same call leads back from the aircraft. This test stands before the one for a group, so
  // the way back works even when none is flying.
  if (!mCameraFollower->IsCameraLookAtShip()) return AirforceViewReset();
  if (!group) return;
  if (mCameraFollower->CameraKickoffMode()) TriggerCameraKickoffMode(true);
  mFollowedGroup = group;
  mCameraFollower->Init(nullptr, group->GetAirforceCamTarget(), kAircraftView);
  mCameraFollower->SetCameraFollowType(Airforce_Type);
  mCameraFollower->ResetCamera(true);
}
void GameWatchController::AirforceViewReset() {
  if (!mTargetController) return;
  // FollowHull undoes what Init set for the aircraft; without a target the view stays as it is.
  mCameraFollower->FollowHull(*mTargetController);
  mCameraFollower->ResetCamera(true);
}

Weak<AudioSource> GameWatchController::AddLocEffectNotify(int id) {
  // Null when nobody is followed, so callers must test the result.
  return mTargetController ? mEffectNotifyManager.PlayLocEffectNotify(*mTargetController, id) : nullptr;
}

void WatchShip(Weak<ShipController> ship) {
  // A watcher comes first; without one, the player's own controller does the switch, and with
  // neither the call does nothing.
  if (const auto watcher = GameWatchController::GetGameWatchController())
    watcher->SwitchGameWatchShipController(ship);
  else if (const auto own = PlayerShipController::GetMainPlayerController())
    own->SwitchGameWatchShipController(ship);
}
