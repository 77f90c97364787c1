// Puts the sights where the world's points appear on the interface.
#include "battle/hud/sights/Collimation.h"

#include "battle/control/angles.h"
#include "battle/projectiles/ArcBullet.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/weapons/ShipBattery.h"
#include "engine/scene/clock.h"
#include "engine/world/camera.h"
#include "ui/hud/HUDContent.h"

// Decides in each frame which sight is shown: none, the plain one, the zoomed one or that of the
// anti-aircraft gun. While the ship lives, it then moves the sights towards the projected world
// points and sets colours, reload and range. ShowCollimations must run first: a change of view
// sets mCollimationAlpha to 0, and UpdateCollimationGUI raises it again and fades the parts in
// with it. Hits on aircraft only start timers, which run down in the gun's view.
constexpr glm::vec2 kRangeOnRim{0.45f, -0.9f}, kHalfRange{69, -15};   // where it stands: ships lie on the sight's row
constexpr float kOutermost = 0.975f;                                  // of the guns' range: the number turns orange
constexpr Colour4 kOrange{1, 0.6078f, 0, 1};
constexpr float kMetresPerKilometre = 20;   // units of the scene that count as one

void Collimation::OnUpdate() {
  const auto ship = PlayerShipController::GetMainPlayerController();
  // Also called without a ship or with a sunk one, since this is what hides the sights then.
  ShowCollimations(ship);
  if (ship && !ship->IsDie()) UpdateCollimationGUI(*ship);
}

static bool IsAtHull(const PlayerShipController& ship) {   // not along with a shell
  return ship.GetCamFollow()->GetTarget() == ship.MeshComponent()->GetCachedLookAt();
}

// Nothing is aimed from above, or through the eyes of others.
void Collimation::ShowCollimations(Weak<PlayerShipController> ship) {
  // The later conditions reach into ship only behind isAlive or a test of their own, so an empty
  // one simply gives view 0.
  const bool isAlive = ship && !ship->IsDie() && !ship->GetGameWatchTargetController() && !ship->StandsBack(),
             isGunView = isAlive && ship->IsCameraAntiAircraftGun(),
             isOwnView = isAlive && !isGunView && IsAtHull(*ship) && !ship->GetCamFollow()->CameraTopViewMode(),
             isZoomed = ship && ship->GetCamFollow()->CameraKickoffMode();
  const int view = isGunView ? 3 : !isOwnView ? 0 : isZoomed ? 2 : 1;
  // The exchange stores the new view while comparing, so this happens once per change. If the
  // timers weren't cleared, a hit mark left from an earlier view could show up again.
  if (std::exchange(mShownView, view) != view)
    mCollimationAlpha = hittedShowTime = shootdieTime = 0;   // comes up afresh
  mCamViewColl.SetActive(isOwnView && !isZoomed);
  mCamZoomLineColl.SetActive(isOwnView && isZoomed);
  for (const NodeMember* part : {static_cast<const NodeMember*>(&mCamTargetColl),
                                 static_cast<const NodeMember*>(&mReload), static_cast<const NodeMember*>(&mDistance)})
    part->SetActive(isOwnView);
  mCamViewAntiAirGunColl.SetActive(isGunView);
  // Stretches mReload from the plain sight's size to the zoomed one's: widths of 200 and 300 would
  // give 1.5.
  mReload.Object().scale = glm::vec3(isZoomed ? mCamZoomLineColl->width / mCamViewColl->width : 1);
}

void Collimation::UpdateCollimationGUI(PlayerShipController& ship) {
  const Camera& camera = ActorController::GetCachedCamera();
  mCollimationAlpha = std::min(mCollimationAlpha + gClock.delta, 1.f);
  const float part = mCollimationAlpha == 0 ? 1 : gClock.smoothDelta * 20;
  const ShipAnimedTargetSmoothFollow& aim = ship.GetHeadFollow();
  const auto follow = [part](glm::vec3& place, glm::vec3 wanted) {   // from behind the camera it jumps
    place = std::abs(place.y) > 5000 || std::abs(wanted.y) > 5000 ? wanted : Ease(place, wanted, part);
  };
  const bool isGunView = ship.IsCameraAntiAircraftGun();
  follow(mView,
         PlaceInView(camera, isGunView ? aim.CamAntiAirGunCollimationWorldPos() : aim.CamVisualCollimationWorldPos()));
  follow(mTarget, PlaceInView(camera, isGunView ? aim.TargetAntiAirGunColimationWorldPos()
                                                : aim.TargetVisualColimationWorldPos()));
  for (const Child<Sprite>* sight : {&mCamViewColl, &mReload, &mCamZoomLineColl, &mCamViewAntiAirGunColl}) {
    sight->Object().position = mView;
    (*sight)->SetAlpha(mCollimationAlpha);
  }
  mCamTargetColl.Object().position = mTarget;
  const float rim = (mCamZoomLineColl.IsActive() ? mCamZoomLineColl : mCamViewColl)->width / 2;
  // With a rim of 100 the number stands (45 + 69, -90 - 15), so (114, -105), from the sight. The
  // first part grows with the sight, the second doesn't.
  mDistance.Object().position = mView + glm::vec3(kRangeOnRim * rim + kHalfRange, 0);
  SetCollimationState(ship);
  ShowDistance(ship);
  if (ship.IsCameraAntiAircraftGun()) UpdateAntiAircraftGunAimShoot();
}

// That shells fired now meet her, wherever she has sailed to by then.
static bool MeetsHer(const PlayerShipController& ship, const ActorController& target) {
  constexpr float kDeckAndSide = 4;   // units: what comes down a little beyond has struck her on its way
  const auto enemy = dynamic_cast<const ShipController*>(&target);
  if (!enemy || ship.MainBatterys().empty()) return false;
  const glm::vec3 aim = Flat(ship.GetFireTargetPos(false)), ahead = Ahead(enemy->GetBodyRotation().y);
  // The speed counts as at least 1, so that 0 can't divide. The first battery stands for all of
  // them.
  const float flight =
      glm::distance(aim, Flat(ship.GetPosition())) / std::max(ship.MainBatterys()[0]->BulletSpeed(), 1.f);
  // With 400 units to go at speed 100 the flight takes 4 seconds; a ship making 5 is then 20 units
  // further ahead, and an aim 20 ahead of her centre leaves off at 0.
  const glm::vec3 off = aim - Flat(enemy->GetCenterPos()) - ahead * enemy->GetShipMoveSpeed() * flight;
  // Split along her course and across it, since a hull is long and narrow: half her length is
  // allowed one way, kDeckAndSide the other.
  const float along = glm::dot(off, ahead), abeam = glm::length(off - ahead * along);
  return std::abs(along) <= enemy->GetBodySize() / 2 && abeam <= kDeckAndSide &&
         ShellsReach(ship.GetHeadFollow().TargetVisualCollimationBaseWorldPos(), enemy->GetCenterPos());
}

void Collimation::SetCollimationState(PlayerShipController& ship) {
  const auto target = ship.GetAimedAt();
  const bool isLocked = target && !(target->IsTeam() && target->IsTeammatesCanAttack());
  mCamTargetColl->color = isLocked ? Colour4{1, 0.42f, 0.33f, 1} : Colour4{1, 1, 1, 1};
  mSecondRing.SetActive(isLocked && MeetsHer(ship, *target));
  const auto aircraft = ship.IsCameraAntiAircraftGun() ? ship.GetAimedAt() : nullptr;
  const bool isFoe = aircraft && aircraft->IsAirforce() && !aircraft->IsTeam();
  mCamViewAntiAirGunColl->color = isFoe ? Colour4{0.91f, 0.447f, 0.243f, 1} : Colour4{1, 1, 1, 1};
  const auto guns = ship.ASkillManager().GetSkillByIndex(0);
  const float whole = guns ? guns->Denominator() : 0;
  // Fills up as the quotient shrinks: 3 of 12 gives 0.75. Without a skill, or with a denominator
  // of 0, it is full.
  mReload->fillAmount = whole > 0 ? 1 - std::min(guns->Numberator() / whole, 1.f) : 1;
}

// Which of her weapons reaches that far
static std::string ReachText(const ShipPlayer& stats, float range) {
  // Tested first, so the missiles' text wins even where the guns reach as far.
  if (range > stats.mMissileFiringMinRange) return Localise("ID_SpecialRange_003");
  if (range > stats.MaxFiringRange()) return Localise("ID_SpecialRange_002");
  return Localise("ID_SpecialRange_001");
}
void Collimation::ShowDistance(const PlayerShipController& ship) {
  const ShipPlayer& stats = ship.Player();
  const float range = stats.CurFiringRange(), tenths = range / kMetresPerKilometre * 10;
  const bool hasMissiles = ship.HaveMissileWeapon();
  const bool isOutermost = range > (hasMissiles ? stats.mMissileFiringMaxRange : stats.MaxFiringRange()) * kOutermost;
  mDistanceLabel->text = Format("{0}.{1}", int(tenths) / 10, int(tenths) % 10);
  mDistanceLabelUnits->text =
      hasMissiles ? ReachText(stats, range) : Localise("ID_MaxDis") + (isOutermost ? Localise("ID_UtilityMax_1") : "");
  // The colour is set before the alpha, as it carries an alpha of its own that would undo the
  // fade.
  for (const Child<Label>* label : {&mDistanceLabel, &mDistanceLabelUnits}) {
    (*label)->color = isOutermost ? kOrange : Colour4{};
    (*label)->SetAlpha(mCollimationAlpha);
  }
  mDistance->SetAlpha(mCollimationAlpha);
}

// Hits on aircraft

void Collimation::AntiAircraftGunAimShoot(bool hitted, bool shootdie) {
  // A new hit starts the time again rather than adding to it.
  if (hitted) hittedShowTime = 1.2f;
  if (shootdie) shootdieTime = 0.5f;
}
void Collimation::UpdateAntiAircraftGunAimShoot() {
  hittedShowTime -= gClock.delta;
  shootdieTime -= gClock.delta;
  mAntiAimShoot.SetActive(hittedShowTime > 0);
  // While the time left falls from 1.2 to 1 the scale goes from 1 to 0.72, with 0.86 at 1.1; after
  // that it stays.
  const float in = 1 - glm::clamp((hittedShowTime - 1) / 0.2f, 0.f, 1.f);   // the arrows close in at first
  mAntiAimShoot->scale = glm::vec3(1 - 0.28f * in);
  for (auto& arrow : mAntiAimShoot->GetBelow<Sprite>())
    arrow->color = shootdieTime > 0 ? Colour4{1, 0.3f, 0.2f, 1} : Colour4{};
}
