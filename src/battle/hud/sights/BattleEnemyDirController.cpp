// They stand on an oval round the player's ship.
#include "battle/hud/sights/BattleEnemyDirController.h"

#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/hud/hud_places.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/weapons/traverse.h"
#include "data/global/matches/arena.h"
#include "engine/scene/clock.h"
#include "engine/world/camera.h"

// Points up to three arrows at enemies that are detected but outside the camera's view. The
// targets are chosen anew once a second, while the arrows turn and move along the oval in each
// frame. Hiding comes last, for it compares the positions and mPart that UpdateDir has just set.
// Without a living ship of the player's, the targets are dropped.
constexpr float kSnap = 100;   // at once
constexpr float kArrow = 32;
constexpr glm::vec2 kReach{310, 130};

static bool IsOutOfView(const ShipController& ship) {
  const glm::vec3 place = ActorController::GetCachedCamera().WorldToViewport(ship.GetCenterPos());
  // Behind the camera x and y may still lie between 0 and 1, so z has to be tested too.
  return place.z <= 0 || place.x <= 0 || place.x >= 1 || place.y <= 0 || place.y >= 1;
}
static bool IsPointedAt(const ShipController& ship) {
  return !ship.IsDestoryed() && !ship.IsDie() && ship.IsUnderDetection() && IsOutOfView(ship);
}

void BattleEnemyDirController::ChooseTargets() {   // the farthest ones
  const glm::vec3 own = PlayerShipController::GetMainPlayerController()->GetPosition();
  List<Weak<ShipController>> enemies = Battle().GetEnemyControllers();
  std::erase_if(enemies, [](auto& ship) { return !ship || !IsPointedAt(*ship); });
  Sort(enemies,
       [&](auto& a, auto& b) { return glm::distance(a->GetPosition(), own) > glm::distance(b->GetPosition(), own); });
  for (std::size_t i = 0; i < std::size(mDirs); ++i)
    mDirs[i]->SetTarget(i < enemies.size() ? enemies[i] : Weak<ShipController>());
}

void BattleEnemyDirController::OnUpdate() {
  const auto own = PlayerShipController::GetMainPlayerController();
  const bool isAtSea = own && !own->IsDie() && !Datas<Arena>().IsGameWatch;
  if (!isAtSea) {
    for (auto& dir : mDirs) dir->SetTarget(nullptr);
    return;
  }
  mUpdateTime -= gClock.delta;
  if (mUpdateTime < 0) {
    mUpdateTime = 1;
    ChooseTargets();
  }
  for (auto& dir : mDirs) dir->UpdateDir(1);
  HideCovered();
}

void BattleEnemyDirController::HideCovered() {   // of several on one spot the first is enough
  for (std::size_t i = 0; i < std::size(mDirs); ++i) {
    bool isCovered = mDirs[i]->mPart == 0;
    // An arrow that is hidden itself still covers later ones: in a row at 0, 20 and 40 the third
    // is 40 from the first but 20 from the second, and disappears as well.
    for (std::size_t j = 0; j < i; ++j)
      isCovered |= mDirs[j]->mTarget &&
                   glm::distance(mDirs[i]->GetGameObject()->position, mDirs[j]->GetGameObject()->position) < kArrow;
    mDirs[i]->mDir->SetAlpha(isCovered ? 0 : 1);
  }
}

void BattleEnemyDirController::EnemyDir::SetTarget(Weak<ShipController> ship) {
  mDir.SetActive(bool(ship));
  // Without this, the choice made each second would snap an arrow that is still easing towards the
  // same ship.
  if (ship == mTarget) return;
  mTarget = ship;
  UpdateDir(kSnap);
}

void BattleEnemyDirController::EnemyDir::UpdateDir(float factor) {
  const auto own = PlayerShipController::GetMainPlayerController();
  if (!own || !mTarget) return;
  // SetTarget calls UpdateDir again, which returns at once because mTarget is empty by then.
  if (!IsPointedAt(*mTarget)) return SetTarget(nullptr);
  const float heading = HeadingOf(mTarget->GetCenterPos() - own->GetDectectionPostion());   // also from her aircraft
  const float wanted = HeadingOf(ActorController::GetCachedCamera().Object()) - heading;    // upwards is ahead
  SceneObject& arrow = *GetGameObject();
  const float turn = EaseAngle(arrow.Angles().z, wanted, gClock.delta * factor * 4);
  arrow.SetAngles({0, 0, turn});
  // A turn of 0 gives (0, 130), the top; 90 gives (-310, 0), the left. It is the eased angle, so
  // the arrow slides along the oval as it turns.
  const glm::vec2 rim{-kReach.x * std::sin(glm::radians(turn)), kReach.y * std::cos(glm::radians(turn))};
  const SceneObject& oval = *arrow.Parent();
  mPart = HudPlaces::Around(oval).PartForArrow(Floating::EnemyArrows, oval.position, rim, kArrow, mPart);
  arrow.position = glm::vec3(rim * mPart, 0);
}
