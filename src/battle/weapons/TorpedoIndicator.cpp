// Lines on the water.
#include "battle/weapons/TorpedoIndicator.h"

#include "battle/control/angles.h"
#include "battle/projectiles/ParticleManager.h"
#include "battle/ships/ShipController.h"
#include "battle/weapons/ShipTorpedo.h"
#include "battle/weapons/traverse.h"
#include "engine/scene/clock.h"

// Draws up to two lines on the water and the sectors of the side tubes while the player has the
// indicator switched on. Update picks the tubes to draw from, lays the course line along them,
// then shows sectors and lead. The lead line points to where a torpedo and the last target would
// meet. When the indicator is off, the ship is dead or she has no tubes, all of it is hidden.
constexpr int kLeadFlag = 2039;

TorpedoIndicator::TorpedoIndicator(ShipController& owner) : mController(&owner) {}
TorpedoIndicator::~TorpedoIndicator() = default;

void TorpedoIndicator::TriggerTorpedoIndicator() {
  bShowYuLeiCollimation = !bShowYuLeiCollimation;
  if (bShowYuLeiCollimation) onDeleteGuideStep();
}

void TorpedoIndicator::Lay(Weak<SceneObject>& line, const char* effect, glm::vec3 from, float heading) const {
  // The effect is spawned once and then moved, so Lay can be called in each frame. If the spawn
  // fails, the next call tries again.
  if (!line) line = ParticleManager::Spawn(effect, from, Play_NotRecycleSelf);
  if (line) {
    line->position = {from.x, 0.1f, from.z};
    line->SetAngles({0, heading, 0});
  }
}

void TorpedoIndicator::Update() {
  const auto& all = mController->Torpedos();
  if (!bShowYuLeiCollimation || all.empty() || mController->IsDie()) return Hide();
  // Tubes once chosen are kept while they are ready, so the line doesn't jump between mounts. If
  // none is ready it stays with the last ones, or takes the first mount when there were none.
  if (!mCurAttachedTorpedo || !mCurAttachedTorpedo->IsSkillReady()) {
    const auto isReady = [](auto& one) { return dynamic_cast<const ShipTorpedo&>(*one).IsSkillReady(); };
    if (const auto next = std::find_if(all.begin(), all.end(), isReady); next != all.end())
      mCurAttachedTorpedo = dynamic_cast<ShipTorpedo*>(&**next);
    if (!mCurAttachedTorpedo) mCurAttachedTorpedo = dynamic_cast<ShipTorpedo*>(&*all[0]);
  }
  const ShipTorpedo& tubes = *mCurAttachedTorpedo;
  Lay(mYuLeiDirCollmation, "torpedo_course", tubes.GetPosition(), HeadingOf(tubes.GetTorpedoDirection()));
  ShowSectors();
  ShowLead(tubes);
}

void TorpedoIndicator::ShowSectors() {   // tubes at the ends have none
  if (mCurAttachedTorpedo->IsAtBow() || mCurAttachedTorpedo->IsAtStern())
    mSectors.Hide();
  else
    mSectors.Show(*mController, "torpedo_sector");
}

// Where a torpedo and the ship would meet; where she lies, if it can't catch her.
static glm::vec3 MeetingPoint(const ShipController& ship, glm::vec3 from, float speed) {
  const glm::vec3 place = ship.GetCenterPos(), way = Ahead(ship.GetBodyRotation().y) * ship.GetShipMoveSpeed();
  const glm::vec3 off = Flat(place - from);
  // Solves |off + way * t| = speed * t as a quadratic. A ship 100 units off that runs straight
  // away at 5, with a torpedo at 15, gives a = -200, b = 1000, c = 10000 and a root of 3000, so t
  // = -4000 / -400 = 10 seconds: both are then 150 units out.
  const float a = glm::dot(way, way) - speed * speed, b = 2 * glm::dot(off, way), c = glm::dot(off, off);
  const float root = b * b - 4 * a * c;
  if (root < 0) return place;
  // At nearly equal speeds a is close to 0 and can't be divided by. What is left is linear, with a
  // meeting only if the ship comes closer, b below 0.
  const float seconds = std::abs(a) < 0.01f ? (b < 0 ? -c / b : 0) : (-b - std::sqrt(root)) / (2 * a);
  return place + way * std::max(seconds, 0.f);
}
void TorpedoIndicator::ShowLead(const ShipTorpedo& tubes) {
  const auto target = dynamic_cast<ShipController*>(mController->GetLastTarget().Get());
  if (!target || target->IsMobaTower() || !mController->NetFlagEnable(kLeadFlag))
    return ParticleManager::RecycleParticle(mYuLeiPreDircollmation);
  const glm::vec3 from = tubes.GetPosition();
  const float wanted = HeadingOf(MeetingPoint(*target, from, tubes.TorpedoSpeed()) - from);
  // A new line starts on the wanted heading; one already there eases towards it, so that it
  // doesn't twitch when the target turns or changes.
  Lay(mYuLeiPreDircollmation, "torpedo_lead", from,
      mYuLeiPreDircollmation ? EaseAngle(HeadingOf(*mYuLeiPreDircollmation), wanted, 3 * gClock.delta) : wanted);
}

void TorpedoIndicator::Hide() {
  ParticleManager::RecycleParticle(mYuLeiDirCollmation);
  ParticleManager::RecycleParticle(mYuLeiPreDircollmation);
  mSectors.Hide();
}
