// The player's ship from her making to her end, and the order of each frame.
#include "battle/ships/PlayerShipController.h"

#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/BattleCameraController.h"
#include "battle/control/NetPlayerInfo.h"
#include "battle/control/controller_manager.h"
#include "battle/handlers/voices.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/projectiles/BulletBase.h"
#include "battle/projectiles/ParticleManager.h"
#include "battle/ships/GameWatchController.h"
#include "battle/skills/BufferEffectManager.h"
#include "battle/surroundings/WeatherControl.h"
#include "core/device/game_quality.h"
#include "core/doors/battle.h"
#include "core/scenes/layers.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/sound_player.h"
#include "core/stages/stage_manager.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "tables/StdWarship.h"

// Builds the player's ship with her camera, weapons and screen, runs her frames and takes her down
// again. Init enters her as the one main ship, through which other code finds her;
// DestroyController takes her out. In each frame orders and movement come first, then aim, camera
// and weapons, which depend on them. When the app pauses, her automatic course is changed, and
// pauses in quick succession lead to the login.
constexpr int kMostPauses = 3;       // within kPauseWindow of each other: then the login is the way back
constexpr double kPauseWindow = 8;   // seconds

bool HasOwnShip() { return bool(PlayerShipController::GetMainPlayerController()); }

PlayerShipController::PlayerShipController(const Ref<NetPlayerInfo>& player, Row<StdWarship> ship) {
  CreatePlayer(player, ship);
}
PlayerShipController::~PlayerShipController() = default;

// The order matters: the camera component has to exist before SwitchShipCamera uses it, and the
// battle screen opens once ship, weapons and camera are there.
void PlayerShipController::Init(Weak<ShipController> owner, Weak<SceneObject> model, const std::string& path) {
  ShipController::Init(owner, model, path);
  sMainController = this;
  SetMeshComponent(model->Add<PlayerShipVisualComponent>());
  ABufferManager().SetDataChangeNotify(true);
  CreateWeapons(*Player().NetInfo, false);
  CreateBuffList(*Player().NetInfo);
  SetHullLayer(LAYER_PLAYER);
  CreateStartSkills(*Player().NetInfo);
  if (IsQianTing()) TriggerTorpedoIndicator();   // they launch without a look first
  mCameraFollower = &model->Add<CameraSmoothFollow>();
  mHeadFollow.CreateVisualColimation();
  SwitchShipCamera();
  for (const std::string& effect : {ShipData()->relive_particle, ShipData()->die_particle})
    ParticleManager::Prespawn(effect);
  AddWake();
  SoundPlayer::SetEngine(BySize(*this, "engine_medium", "engine_light", "engine_heavy"));
  SetPosition(GetPosition());
  Battle().OnShipRemoved += {this, &PlayerShipController::OnShipRemoved};
  OnScrolledPast += {this, &PlayerShipController::OnWheel};
  CreateScreenParticles();
  OpenBattleScreen();
  SendToServerPlayerVoiceSwitch();
}

void PlayerShipController::DestroyController() {
  SoundPlayer::PlayMoveSound(false, true, 1);
  mEnvParticle.Hide();
  ShipController::DestroyController();
  // Without the comparison, a late end of the old ship would wipe out the entry of her successor.
  if (sMainController.Get() == this) sMainController = nullptr;   // a newer one may be there already
}

// Without a ship of his own it is the one that the spectator follows, or none if there is no
// spectator. With one, a watched ship goes before her.
Weak<ShipController> PlayerShipController::GetActivePlayerController() {
  const auto spectator = GameWatchController::GetGameWatchController();
  if (!sMainController) return spectator ? spectator->GetTargetShipController() : nullptr;
  const auto watched = sMainController->mGameWatchTargetController;
  return watched ? watched : Weak<ShipController>(sMainController.Get());
}

void PlayerShipController::PlayerAddLocEffectNotify(int id) {
  if (sMainController)
    sMainController->AddLocEffectNotify(id);
  else if (const auto spectator = GameWatchController::GetGameWatchController())
    spectator->AddLocEffectNotify(id);
}

// Camera and guns read what the steps before them wrote.
void PlayerShipController::OnUpdate() {
  UpdateFightFlags();
  mInputController.UpdateFireRotate();
  // A sunk ship is no longer steered by her strategy, but the rest of the frame goes on.
  if (!IsDie()) mMovStrategy.UpdateStrategy();
  mInputController.UpdateMove();
  // Comes after the move, so the sight is cast from her new place and a lock is tested against it.
  mAim.UpdateAimedTarget();
  mHeadFollow.UpdateShipBatteryFollower();
  UpdateLine();
  UpdateAirGroups();
  UpdateAircraftView();
  // Dropped before its update, so that it can't steer a camera that already follows something
  // else.
  if (!Follows(ControlTheCamera_Type)) mFreeCamera = nullptr;
  if (mFreeCamera) mFreeCamera->Update();
  mCameraFollower->UpdateCamera();
  UpdateSurroundings();
  UpdateShipWeapons();
  mTorpedoIndicator.Update();
  mMissileIndicator.Update();
  // Acts only in the frame in which the hold begins: false then true gives the order to stop, true
  // then true gives none. The exchange stores the new state in either case.
  if (const bool isHeld = WaterFortressStopShip(); isHeld != std::exchange(mWasHeld, isHeld) && isHeld)
    SetAutoMoveDirectionStop();
  // In the view of the guns against aircraft her visibility is left as it is.
  if (!IsCameraAntiAircraftGun()) SetVisible(!NetFlagEnable(kHidden), false);
}

// Runs on leaving and on coming back. The window counts from the return after the first pause, as
// later returns don't move mPauseEnd. Back at 10, pauses at 12, 15 and 17 count 1, 2 and 3, and
// the third leads to the login; a pause at 19 instead would set the count to 0.
void PlayerShipController::ApplicationPause(bool pause) {
  const double since = gClock.seconds - mPauseEnd;
  if (pause)
    mCutOutCount = since < kPauseWindow ? mCutOutCount + 1 : 0;
  else if (mCutOutCount < 1)
    mPauseEnd = gClock.seconds;
  if (mCutOutCount >= kMostPauses) {
    mCutOutCount = 0;
    StageManagerSubsystem::EnterLoginStage();
  } else if (GameQuality::AutoCtlMode())
    SetAutoMoveDirectionStop();
  else
    StopAutoMove();
}
