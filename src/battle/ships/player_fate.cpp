// What happens to the player's ship: hits, death, the way back. The server decides; here the player feels it.
#include "battle/control/battle_events.h"
#include "battle/control/controller_manager.h"
#include "battle/handlers/voices.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/skill_ids.h"
#include "battle/surroundings/CameraBattleEffect.h"
#include "core/game_manager.h"
#include "core/lookups/ship_names.h"
#include "core/random.h"
#include "core/scenes/CameraEffectManager.h"
#include "core/sound/sound_player.h"
#include "core/timers.h"
#include "data/global/battle/battle_state.h"
#include "data/global/matches/arena.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdSkill.h"
#include "ui/framework/ui_manager.h"

// Carries hits, sinking and return through to the camera, the notices and the helm. UpdateHp lets
// the base class book the change before it shows anything, and hands a hit to OnBeHited, which
// deals damage of its own during a guide. OnDie and OnRevive are counterparts: one stops the ship
// and greys the picture, the other restores both view and skills. Each returns at once if she is
// already in the state it leads to.
constexpr float kHitShake = 0.025f;

void PlayerShipController::SetRotation(glm::vec3 degrees) {
  ShipController::SetRotation(degrees);
  // Until she is ready, and after her death, both heads turn with the hull. In between they belong
  // to the player's aim, which a turn of the ship mustn't overwrite.
  if (IsReady() && !IsDie()) return;
  MeshComponent()->GetCachedAimedShipHead()->SetAngles(degrees);
  MeshComponent()->GetCachedShipHead()->SetAngles(degrees);
}

void PlayerShipController::UpdateHp(Weak<ActorController> hitter, int change, int hp, bool showTip, int type,
                                    bool showEffect) {
  ShipController::UpdateHp(hitter, change, hp, showTip, type, showEffect);
  // Repairs and silent changes end here. OnBeHited depends on the second: it calls back with
  // showEffect off and so isn't entered again.
  if (change >= 0 || !showEffect) return;
  if (!IsDie()) {
    // The flag spares her the shaking, but not the notice.
    if (!NetFlagEnable(kSteady)) mCameraFollower->EnableShakeEffect(kHitShake);
    AddLocEffectNotify(kHullLossNotice);
    OnBeHited(hitter);
  }
  if (IsCameraLookAtShip()) return;   // else the player may not notice
  if (IsHangMu()) GameManager::HandleMessage(MsgType_Arena, MsgCmd_PlayerHangMuBeAttack);
  if (IsQianTing() && hitter && IsCameraOpenSkyTorpedoView())
    GameManager::HandleMessage(MsgType_Arena, MsgCmd_PlayerQiTingBeAttack);
}

// While a guide has her shot at, no server rules over the damage.
void PlayerShipController::OnBeHited(Weak<ActorController> hitter) {
  if (!Guide.BeHitted) return;
  mCameraFollower->EnableShakeEffect(kHitShake);
  if (const auto view = ScreenEffect::Instance()) view->ShowHit(*this, hitter);
  CameraBattleEffect::ShowBrokenFullScreen();
  for (const int notice : {kHullLossNotice, kOwnShipHitNotice}) AddLocEffectNotify(notice);
  // With 2000 left and a draw of 0, she loses 800 and keeps 1200. With 500 left the loss is cut to
  // 500, left is 0 and she sinks, so hit points don't fall below zero.
  const int damage = std::min(800 + 80 * RandomRange(-1, 2), Player().CurHp()), left = Player().CurHp() - damage;
  if (left < 1) OnDie();
  if (damage > 0) UpdateHp(hitter, -damage, left, true, Tip_Common, false);
  onDeleteGuideStep();
}

static void CloseAntiAircraftGun() {
  if (const auto screen = GameManager::UIManager().GetStackUI<BattleUILogic>())
    screen->GetBattleSkillLogic().OnClickCloseAircraftGun();
}

void PlayerShipController::OnDie() {
  if (IsDie()) return;   // the message may come twice
  RemoteSendMove(0);
  // The automatic course has to go as well, or it would still be set when she is afloat again.
  mMovStrategy.SetAutoMovePosition(AutoMove_None, glm::vec3(0));
  mHasLostOrder = false;
  mMovStrategy.ShutdownNow();
  SoundPlayer::PlayMoveSound(false, true, 1);
  // Gun view and zoom are closed by their own switches before the base class handles the death.
  if (IsCameraAntiAircraftGun()) CloseAntiAircraftGun();
  if (mCameraFollower->CameraKickoffMode()) TriggerCameraKickoffMode(true);
  ShipController::OnDie();
  mAim.ForgetTargets();
  mHeadFollow.ShowCollimationLine(false);
  mHeadFollow.ShowTargetCircle(false, 0, glm::vec4(1));
  for (const int notice : {kShipSinksNotice, kCrunchNotice}) AddLocEffectNotify(notice);
  CameraEffectManager::EnableCameraGray();
  CameraEffectManager::DisableCameraBloom();
  // A reference, so the count in Battle() itself goes down; it stops at 0.
  if (int& left = Battle().Relive.SupportTimes; left > 0) --left;
  GameManager::TimeManager().RegisteTime(5, [] {   // a friend is sorry
    // The battle may have ended in those five seconds, so it is asked when the time is up.
    if (!Battle().IsGameEnd()) RandomPlayQuickVoice(CaptainsCall::HoldOn, VoiceOf::Team);
  });
}

void PlayerShipController::OnRevive(bool init, int type) {
  if (!IsDie()) return;
  Datas<BattleState>().SunkBy.clear();   // the next loss may fall into a lost line, where nobody says who did it
  ShipController::OnRevive(init, type);
  // Without init, hit points and range are left as they are.
  if (init) {
    Player().SetCurHp(Player().MaxHp());
    Player().SetCurFiringRange(Player().MaxFiringRange());
  }
  ResetDamage();
  CameraEffectManager::DisableCameraGray();
  SwitchToMainCamera();
  AddLocEffectNotify(kAfloatNotice);
  ASkillManager().ClearAllSkillCD();
  RemoteSendMove(0);
  Datas<Arena>().IsGameWatch = false;
  // The first changed skill that she has is reported, and the return ends the whole method.
  // Anything that must happen on each revival belongs above this loop.
  for (const int id : SkillId::kSetChanges)
    if (const auto skill = ASkillManager().GetSkillByID(id))
      return Send(PROTO_ARENA_SKILL::CM_SKILL_SWAP_SKILL_INFO,
                  {.CltTime = float(gClock.seconds), .skill_stdid = std::uint32_t(id)});
}
