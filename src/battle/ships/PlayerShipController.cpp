// The player's ship from her making to her end, and the order of each frame.
#include "battle/ships/PlayerShipController.h"

#include "battle/control/NetPlayerInfo.h"
#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/projectiles/ParticleManager.h"
#include "battle/skills/BufferEffectManager.h"
#include "battle/skills/SkillManager.h"
#include "battle/weapons/traverse.h"
#include "core/game_manager.h"
#include "core/scenes/CameraEffectManager.h"
#include "core/scenes/scene_objects.h"
#include "core/stages/stage_manager.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
#include "settings/sound_player.h"
#include "tables/StdWarship.h"
using namespace PROTO_ARENA_LOGIC;

constexpr int kMostPauses = 3;       // within kPauseWindow of each other: then the login is the way back
constexpr double kPauseWindow = 8;   // seconds
constexpr double kRotateReportGap = 1;
constexpr float kHitShake = 0.025f;

PlayerShipController::PlayerShipController(const Ref<NetPlayerInfo>& player, Row<StdWarship> ship) {
  CreatePlayer(player, ship);
}
PlayerShipController::~PlayerShipController() = default;

void PlayerShipController::Init(Weak<ShipController> owner, Weak<SceneObject> model, const std::string& path) {
  ShipController::Init(owner, model, path);
  sMainController = this;
  SetMeshComponent(model->Add<PlayerShipVisualComponent>());
  ABufferManager().SetDataChangeNotify(true);
  CreateWeapons(*Player().NetInfo, false);
  CreateBuffList(*Player().NetInfo);
  SetHullLayer(LAYER_PLAYER);
  CreateStartSkills(*Player().NetInfo);
  Player().SetCurFiringRange((Player().mMinFiringRange + Player().MaxFiringRange()) / 2);
  if (IsQianTing()) TriggerTorpedoIndicator();   // they launch without a look first
  mCameraFollower = &model->Add<CameraSmoothFollow>();
  SwitchShipCamera();
  AddWake();
  SetPosition(GetPosition());
  OpenBattleScreen();
}

void PlayerShipController::DestroyController() {
  SoundPlayer::PlayMoveSound(false, true, 1);
  ShipController::DestroyController();
  if (sMainController.Get() == this) sMainController = nullptr;   // a newer one may be there already
}

Weak<ShipController> PlayerShipController::GetActivePlayerController() {
  if (!sMainController) return nullptr;
  const auto watched = sMainController->mGameWatchTargetController;
  return watched ? watched : Weak<ShipController>(sMainController.Get());
}

// Camera and guns read what the steps before them wrote.
void PlayerShipController::OnUpdate() {
  UpdateFightFlags();
  mInputController.UpdateFireRotate();
  if (!IsDie()) mMovStrategy.UpdateStrategy();
  mInputController.UpdateMove();
  TurnGunsToView();
  mCameraFollower->UpdateCamera();
  UpdateShipWeapons();
  mTorpedoIndicator.Update();
  if (const bool isHeld = WaterFortressStopShip(); isHeld != std::exchange(mWasHeld, isHeld) && isHeld)
    SetAutoMoveDirectionStop();
  if (!IsCameraAntiAircraftGun()) SetVisible(!NetFlagEnable(kHidden), false);
}

void PlayerShipController::ApplicationPause(bool pause) {
  const double since = gClock.seconds - mPauseEnd;
  if (pause)
    mCutOutCount = since < kPauseWindow ? mCutOutCount + 1 : 0;
  else if (mCutOutCount < 1)
    mPauseEnd = gClock.seconds;
  if (mCutOutCount >= kMostPauses)
    mCutOutCount = 0, StageManagerSubsystem::EnterLoginStage();
  else
    StopAutoMove();
}

void PlayerShipController::UpdateHp(Weak<ActorController> hitter, int change, int hp, bool showTip, int type,
                                    bool showEffect) {
  ShipController::UpdateHp(hitter, change, hp, showTip, type, showEffect);
  if (change >= 0 || !showEffect || IsDie()) return;
  if (!NetFlagEnable(kSteady)) mCameraFollower->EnableShakeEffect(kHitShake);
  AddLocEffectNotify(kHullLossNotice);
}

void PlayerShipController::OnDie() {
  const bool isNew = !IsDie();
  ShipController::OnDie();
  if (!isNew) return;
  mMovStrategy.SetAutoMovePosition(AutoMove_None, glm::vec3(0));
  mMovStrategy.ShutdownNow();
  SoundPlayer::PlayMoveSound(false, true, 1);
  if (mCameraFollower->CameraKickoffMode()) TriggerCameraKickoffMode(true);
  for (const int notice : {kShipSinksNotice, kCrunchNotice}) AddLocEffectNotify(notice);
  CameraEffectManager::EnableCameraGray();
}
void PlayerShipController::OnRevive(bool init, int type) {
  const bool isNew = IsDie();
  ShipController::OnRevive(init, type);
  if (!isNew) return;
  CameraEffectManager::DisableCameraGray();
  SwitchGameWatchShipController(nullptr);
  AddLocEffectNotify(kAfloatNotice);
  ASkillManager().ClearAllSkillCD();
  RemoteSendMove(0);
}

// Aiming. The guns follow the player's eyes; how far they aim is set by hand.

glm::vec3 PlayerShipController::GetViewRotation() const { return MeshComponent()->GetCachedShipHead()->Angles(); }
glm::vec3 PlayerShipController::GetFireRotation() const { return MeshComponent()->GetCachedAimedShipHead()->Angles(); }
glm::vec3 PlayerShipController::GetFireTargetPos(bool) const {
  return GetCenterPos() + Ahead(GetFireRotation().y) * Player().CurFiringRange();
}
glm::vec3 PlayerShipController::GetMaxFireTargetPos() const {
  return GetCenterPos() + Ahead(GetFireRotation().y) * Player().MaxFiringRange();
}

void PlayerShipController::TurnGunsToView() {
  SceneObject& guns = *MeshComponent()->GetCachedAimedShipHead();
  const glm::vec3 angles = guns.Angles();
  guns.SetAngles({angles.x, EaseAngle(angles.y, GetViewRotation().y, gClock.smoothDelta * 5), angles.z});
}

void PlayerShipController::FireRotate(glm::vec2 offset) {
  const bool isZoomed = mCameraFollower->CameraKickoffMode();
  const float seconds = gClock.smoothDelta;
  SceneObject& head = *MeshComponent()->GetCachedShipHead();
  const glm::vec3 angles = head.Angles();
  const float turn = seconds * offset.x * (isZoomed ? 0.5f : 1) * Player().mCameraRotateSpeed;
  head.SetAngles({angles.x, angles.y + turn, angles.z});
  const float further = offset.y * seconds * 30 * std::min(seconds * 30 * (isZoomed ? 5 : 10), 1.f);
  if (offset.y != 0) Player().SetCurFiringRange(Player().CurFiringRange() + further);
  RemoteSendFireRotate();
}

void PlayerShipController::RemoteSendFireRotate() {
  if (sPlayMode == PlayMode_Offline || gClock.seconds - mRemoteRotateSendTime <= kRotateReportGap) return;
  mRemoteRotateSendTime = gClock.seconds;
  Send(CM_ROTATE, {.CltTime = float(gClock.seconds), .Orientation = GetFireRotation().y, .Pitch = mBatteryPitchFactor});
  const glm::vec3 view = GetViewRotation();
  Send(CM_WARSHIP_ANGLE, {.Angle = Coordinate3D{.px = view.x, .py = view.y, .pz = view.z}});
}
