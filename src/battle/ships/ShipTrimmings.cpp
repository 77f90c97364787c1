// Hangs them on the ship's model.
#include "battle/ships/ShipTrimmings.h"

#include "battle/ships/ShipController.h"
#include "core/device/game_quality.h"
#include "engine/lang/parse.h"
#include "engine/world/camera.h"
#include "engine/world/light_ring.h"
#include "tables/StdChimney.h"
#include "tables/StdWarship.h"

// Keeps a ship's smoke, ornament, turning parts and light rings in step with her state. The two
// Create methods attach effects to the model, Update decides in each frame what of them is seen
// and how large the rings are, and Clear takes all of it down. Update can follow Clear, since it
// makes the turning parts and the rings anew when they are missing.
constexpr float kSmokeSeen = 160, kSmokeSeenLow = 70;   // units from the camera

static std::string GetChimneyParticlesResourceName(const StdWarship& ship, const std::string& id) {
  const auto row = FindMetaData<StdChimney>(id.empty() ? 1 : ParseOrZero(id));
  // The id picks the row and the ship picks the size: an empty id with chimney_smoke 2 gives
  // chimney_central of row 1. Without a row the switch gets 0, so the default is taken and the row
  // isn't touched.
  switch (row ? ParseOrZero(ship.chimney_smoke) : 0) {
    case 1: return row->chimney_small;
    case 2: return row->chimney_central;
    case 3: return row->chimney_big;
    default: return "YRLA_fx_yancong_zhong";
  }
}

void ShipTrimmings::CreateAddtionParticles(const ShipController& ship, const std::string& id) {
  if (!ship.MeshComponent()) return;
  // Cleared first, so that a second call replaces the smoke instead of doubling it.
  mSmokeParticles.clear();
  const std::string smoke = GetChimneyParticlesResourceName(*ship.ShipData(), id);
  for (auto& funnel : ship.MeshComponent()->GetSmokeParticlePoses())
    mSmokeParticles.emplace_back().Show(smoke, *funnel);
}

void ShipTrimmings::CreatePendantParticles(const ShipController& ship, const std::string& name) {
  if (!ship.GetActorBody()) return;
  glm::vec3 place{0};
  const List<std::string> numbers = Split(ship.ShipData()->Pendant, "|");
  // With fewer than three numbers the ornament sits at the body's origin. The division below makes
  // up for the body's scale: "0|12|-3" at scale 2 becomes 0, 6, -1.5.
  for (int i = 0; i < 3 && numbers.size() >= 3; ++i) place[i] = ParseOrZero<float>(numbers[i]);
  mPendantParticles.Show(name, *ship.GetActorBody(), place / ship.GetActorBody()->scale);
}

void ShipTrimmings::Clear() {
  mSmokeParticles.clear();
  mPendantParticles.Hide();
  // It was made for the old model's transform; Update makes another for the next.
  mRotater.reset();
  for (Weak<LightRing>* ring :
       {&mBlockade, &mRingSkill[0], &mRingSkill[1], &mRingSkillWarning[0], &mRingSkillWarning[1]})
    if (*ring) Destroy(Weak<SceneObject>(&(*ring)->Object()));
}

void ShipTrimmings::Show(Weak<LightRing>& shown, const ShipController& ship, const Ring& wanted) {
  if (wanted.radius <= 0) {
    if (shown) Destroy(Weak<SceneObject>(&shown->Object()));
    // Forgotten at once, so that the next radius above 0 starts a new ring.
    shown = nullptr;
    return;
  }
  if (!shown) shown = &ship.GetTransform()->NewChild("SkillRing").Add<LightRing>();
  shown->radius = wanted.radius;
  shown->colour = glm::vec4(wanted.colour, 1);
}

void ShipTrimmings::Update(const ShipController& ship) {
  if (!ship.GetTransform()) return;
  const auto camera = Camera::Main();
  const float sight = GameQuality::Quality() == Quality_Low ? kSmokeSeenLow : kSmokeSeen;
  // Without a main camera nothing counts as near, and the smoke stays hidden.
  const bool isNear = camera && glm::distance(camera->Object().WorldPosition(), ship.GetPosition()) < sight;
  const bool smokes = isNear && ship.IsVisible() && !ship.IsDie() && !ship.IsShipDivingDown();
  for (Attached& smoke : mSmokeParticles) smoke.SetSeen(smokes);
  mPendantParticles.SetSeen(smokes && !mHidesPendant);
  if (!mRotater) mRotater.emplace(*ship.GetTransform());
  // Parts of other ships turn only from high quality upwards; those of the player's own ship turn
  // at any quality.
  if (ship.IsVisible() && (ship.IsMainActor() || GameQuality::Quality() >= Quality_High)) mRotater->Update();

  const glm::vec3 ours{0.25f, 1, 0.4f}, theirs{1, 0.25f, 0.2f}, violet{0.75f, 0.45f, 1}, amber{1, 0.65f, 0.15f};
  const bool isSeen = ship.IsVisible() && !ship.IsDie();
  // A radius of 0 takes the ring away, so a ship that sinks or goes out of sight loses hers in the
  // same frame.
  Show(mBlockade, ship, {isSeen ? ship.Player().SeaBlockadeSkillRadii() : 0, ship.IsTeam() ? ours : theirs});
  for (int i = 0; i < 2; ++i) {
    Show(mRingSkill[i], ship, {isSeen && ship.NetFlagEnable(kRingSkill) ? RingSkillRadii[i] : 0, violet});
    Show(mRingSkillWarning[i], ship, {isSeen && ship.NetFlagEnable(kRingSkillWarning) ? RingSkillRadii[i] : 0, amber});
  }
}
