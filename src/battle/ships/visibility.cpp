// How a ship is shown and hidden, sinks and comes back.
#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/angles.h"
#include "battle/projectiles/ParticleManager.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "core/game_manager.h"
#include "core/lookups/ship_names.h"
#include "core/random.h"
#include "core/timers.h"
#include "data/global/matches/arena.h"
#include "engine/scene/clock.h"
#include "messages/WARSHIP.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipAction.h"
using namespace WARSHIP;

// Keeps a ship's visible state, fading and sinking in step with what happens to her. SetVisible
// stores the wanted state, and DoVisibleShip applies it to the mesh, at once or after the fade.
// OnDie picks the manner of sinking, UpdateDieAnimation then moves her a little at each call, and
// OnRevive sets her upright again.
constexpr float kFadeSeconds = 1;

// In these battles who is sunk still sees what fought near her.
static bool StaysDrawn() {
  const auto own = PlayerShipController::GetMainPlayerController();
  const int mode = Datas<Arena>().ArenaBattleMode();
  return own && own->IsDie() &&
         (mode == emBattleType_Die || mode == emBattleType_PVE || mode == emBattleType_MyCareer ||
          mode == emBattleType_ESportsSeason);
}

// A hidden enemy dissolves within a second, unless she is found again meanwhile.
void ShipController::SetVisible(bool visible, bool fadeOut) {
  const int wanted = visible ? 1 : -1;
  const bool fades = !visible && fadeOut && !IsTeam();
  // Leaving before the state is stored matters: a ship that stays drawn still counts as visible,
  // so a later call to hide her is weighed anew.
  if (wanted == bCachedVisible || (fades && bCachedVisible == 1 && StaysDrawn())) return;
  bCachedVisible = wanted;
  if (!fades) return DoVisibleShip(visible);
  mFadesTo = 0;
  // The timer reads the state when it fires, not when it was set, so a ship found again in the
  // meantime stays visible.
  GameManager::TimeManager().RegisteTime(kFadeSeconds, {this, [this] { DoVisibleShip(bCachedVisible == 1); }});
}
void ShipController::DoVisibleShip(bool visible) {
  if (mMeshComponent) mMeshComponent->SetBodyVisible(visible);
  mFadesTo = visible ? 1 : 0;
}

// Lasting steps only when the state changes: the message may come twice.
void ShipController::OnDie() {
  if (std::exchange(bDie, true) || !mMeshComponent) return;
  for (auto& group : mAirGroups) group->OnOwnerShipDie();
  SetDivingDown(false);
  SetTarget(nullptr, glm::vec3(0));
  if (IsVisible()) ParticleManager::SpawnOn(ShipData()->die_particle, *GetActorBody(), Play_NotLoop);
  ShowWreck(true);
  if (mPlayer->AniAction) DirectPlayShipAction(mPlayer->AniAction->Death);
  mSinksSideways = RandomRange(0, 2) == 0;
  mTargetDieRotate = RandomRange(0, 2) ? 75 : -75;
  mMeshComponent->ActiveBodyCollider(false);
}

void ShipController::OnRevive(bool, int) {
  if (!std::exchange(bDie, false) || !mMeshComponent) return;
  for (auto& group : mAirGroups) group->OnOwnerShipRelive();
  ShowWreck(false);
  if (IsVisible()) ParticleManager::Spawn(ShipData()->relive_particle, GetPosition());
  // Only her heading survives; the pitch and roll from sinking are dropped.
  GetActorBody()->SetAngles({0, GetActorBody()->Angles().y, 0});
  SetPosition(GetPosition());
  mMeshComponent->ActiveBodyCollider(true);
  for (int i = 0; i < ASkillManager().GetSkillCount(); ++i)   // special shells went down with her
    if (const auto skill = ASkillManager().GetSkillByIndex(i)) skill->SetSkillRepaceBulletInfo(Row<StdBullet>());
}

static float SinkingDepth(int type) {
  return type == Ship_Type_QuZhuJian ? -0.8f : type == Ship_Type_XunYangJian ? -1.8f : -3;
}

void ShipController::UpdateDieAnimation() {
  if (!IsDie() || IsMobaTower() || IsQianTing() || !mMeshComponent) return;
  SceneObject &body = *GetActorBody(), &root = *GetTransform();
  // Easing follows the frame time: a frame of 0.02 s gives 0.01 sideways and 0.005 otherwise.
  const float part = gClock.delta * (mSinksSideways ? 0.5f : 0.25f);
  const glm::vec3 angles = body.Angles();
  // Sideways she keeps her pitch and rolls towards 75 degrees to either side; otherwise she
  // pitches towards 15 and rolls towards 20.
  const float pitch = mSinksSideways ? angles.x : EaseAngle(angles.x, 15, part);
  body.SetAngles({pitch, angles.y, EaseAngle(angles.z, mSinksSideways ? mTargetDieRotate : 20, part)});
  const float depth = mSinksSideways ? mPlayer->mWaterHeight - 0.2f : SinkingDepth(GetShipType());
  // On her side she settles 0.2 below the water height, at twice the rate of her roll; otherwise
  // the depth depends on her type and keeps pace with the turning.
  root.position.y = Ease(root.position.y, depth, mSinksSideways ? gClock.delta : part);
}
