// The sight shows where shells go, and the enemy sails on meanwhile.
#include "battle/hud/news/salvo_tips.h"

#include "battle/control/angles.h"
#include "battle/control/battle_events.h"
#include "battle/control/controller_manager.h"
#include "battle/projectiles/BulletBase.h"
#include "battle/ships/PlayerShipController.h"
#include "core/scenes/geometry.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"

constexpr double kSalvo = 1, kGap = 10;   // seconds: after its last shell, and between two tips
constexpr int kLearnt = 3;                // salvos that have hit

// The handlers for shells and bombs just collect; Update judges them once nothing more has come
// down for a second. Torpedoes are answered at once in OnTorpedo.
SalvoTips::SalvoTips() {
  OnOwnShellDown += {this, &SalvoTips::OnShell};
  OnOwnBombDown += {this, &SalvoTips::OnBomb};
  OnOwnTorpedoDown += {this, &SalvoTips::OnTorpedo};
}

void SalvoTips::OnShell(const glm::vec3& place, int hit) {
  mSplashes.push_back(Flat(place));
  mLastShell = gClock.seconds;
  // This relies on the order of End, Sea before Land before Ship: max keeps the best result, so
  // one hit among nine splashes makes the whole salvo a hit.
  mBest = std::max(mBest, hit == HitType_Actor ? End::Ship : hit == HitType_Bunker ? End::Land : End::Sea);
}

void SalvoTips::OnBomb(const glm::vec3& place, float course, bool isHit) {
  mBombs.push_back(Flat(place));
  mCourse = course;
  mHasBombHit |= isHit;
  mLastShell = gClock.seconds;
}

void SalvoTips::OnTorpedo(bool hasStruck) {
  constexpr double kFan = 30;   // seconds
  // A hit restarts the 30 seconds just as a told miss does: after a hit at second 100, misses stay
  // silent until 130. From the third hit on they stay silent altogether.
  if (hasStruck)
    ++mTorpedoHits;
  else if (mTorpedoHits >= kLearnt || gClock.seconds - mTorpedoesTold < kFan)
    return;
  else
    OnAskedByPlayer(Localise("ID_Salvo_Missed"), Localise("ID_Torpedo_Missed"));
  mTorpedoesTold = gClock.seconds;
}

void SalvoTips::Update() {
  // Shells and bombs share mLastShell, so a late one of either kind puts off the verdict on both.
  if (!mBombs.empty() && gClock.seconds - mLastShell >= kSalvo) {
    if (!std::exchange(mHasBombHit, false)) ExplainBombs();
    mBombs.clear();
  }
  if (mSplashes.empty() || gClock.seconds - mLastShell < kSalvo) return;
  if (mBest == End::Ship)
    ++mHits;
  else if (mHits < kLearnt && gClock.seconds - mSaid > kGap) {
    // The ten seconds run from here even if Explain then finds nothing to say. It reads mSplashes
    // and mBest, which is why they are reset after it.
    mSaid = gClock.seconds;
    Explain();
  }
  mSplashes.clear();
  mBest = End::Sea;
}

static glm::vec3 MiddleOf(const List<glm::vec3>& places) {
  glm::vec3 middle{0};
  for (const glm::vec3 place : places) middle += place / float(places.size());
  return middle;
}

// By the ship that lies nearest to them
void SalvoTips::ExplainBombs() const {
  constexpr float kFarthest = 100;   // units: they were meant for nobody
  const glm::vec3 middle = MiddleOf(mBombs), way = Ahead(mCourse);
  // It starts out as long as the limit, so a ship 100 units off or farther can't replace it, and
  // an unchanged length means that nobody was near.
  glm::vec3 off(kFarthest, 0, 0);
  for (const auto& ship : Battle().GetEnemyControllers())
    if (const glm::vec3 one = Flat(ship->GetCenterPos()) - middle;
        !ship->IsDie() && glm::length(one) < glm::length(off))
      off = one;
  if (glm::length(off) >= kFarthest) return;
  const float beyond = glm::dot(off, way);
  // The way from the bombs to the ship is split into a part along the course and a part across it.
  // A ship 30 ahead and 10 aside gives Early, one 10 ahead and 30 aside gives Beside.
  const bool isBeside = std::abs(beyond) < glm::length(off - way * beyond);
  const char* when = beyond > 0 ? "ID_Bombs_Early" : "ID_Bombs_Late";
  OnAskedByPlayer(Localise("ID_Salvo_Missed"), Localise(isBeside ? "ID_Bombs_Beside" : when));
}

static const char* HowToAim(const ShipController& enemy, glm::vec3 from, glm::vec3 splash) {
  constexpr float kUnderWay = 0.5f;   // units a second
  const glm::vec3 there = Flat(enemy.GetCenterPos()), off = splash - there, way = Normalized(there - Flat(from));
  const float beyond = glm::dot(off, way);
  const glm::vec3 aside = off - way * beyond;
  // Measured along the line of fire, negative being before the ship: a splash 20 before it and 5
  // aside is Short. Only when the sideways miss is at least as large does the enemy's course
  // matter.
  if (std::abs(beyond) > glm::length(aside)) return beyond < 0 ? "ID_Salvo_Short" : "ID_Salvo_Long";
  const glm::vec3 course = Ahead(enemy.GetBodyRotation().y) * enemy.GetShipMoveSpeed();
  if (glm::length(course) < kUnderWay) return "ID_Salvo_Beside";
  return glm::dot(aside, course) < 0 ? "ID_Salvo_Behind" : "ID_Salvo_Ahead";
}
static bool HasDone(std::string_view tip, const ShipController& own, const ShipController& enemy) {   // meanwhile
  const auto from = [&](glm::vec3 place) { return glm::distance(Flat(place), Flat(own.GetPosition())); };
  // Above 1 the player now aims beyond the enemy. After a short salvo at a ship 200 away, a sight
  // at 230 gives 1.15: he has already corrected it, and Explain stays silent.
  const float part = from(own.GetFireTargetPos(false)) / from(enemy.GetCenterPos());
  return tip == "ID_Salvo_Short" ? part > 1.1f : tip == "ID_Salvo_Long" && part < 0.9f;
}
void SalvoTips::Explain() const {
  const auto own = PlayerShipController::GetMainPlayerController();
  // A last target that isn't a ship becomes null here, and so does a missing own ship; the next
  // line therefore covers both, and own can be used below it.
  const auto enemy = own ? dynamic_cast<ShipController*>(own->GetLastTarget().Get()) : nullptr;
  if (!enemy || enemy->IsDie()) return;
  if (own->GetCamFollow()->CameraTopViewMode()) return;   // there he has no sight
  constexpr float kNearest = 20;                          // units: the sight goes no lower
  const bool isTooNear = glm::distance(Flat(enemy->GetCenterPos()), Flat(own->GetPosition())) < kNearest;
  if (isTooNear) return OnAskedByPlayer(Localise("ID_Salvo_Missed"), Localise("ID_Salvo_TooNear"));
  const std::string_view says =
      mBest == End::Land ? "ID_Salvo_Land" : HowToAim(*enemy, own->GetPosition(), MiddleOf(mSplashes));
  if (!HasDone(says, *own, *enemy)) OnAskedByPlayer(Localise("ID_Salvo_Missed"), Localise(says));
}
