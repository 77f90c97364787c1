// Lines from her middle outwards.
#include "battle/weapons/LaunchSectors.h"

#include "battle/projectiles/ParticleManager.h"
#include "battle/ships/ShipController.h"

// Keeps four effects as the edges of the sectors from 30 to 150 degrees on either side. Show
// spawns those it lacks, trying again at the next call if that failed, and moves them all; Hide
// hands them back, also when the ship dies with the indicator on.
constexpr float kEdges[] = {30, 150, -150, -30};   // degrees off her bow

void LaunchSectors::Show(const ShipController& ship, const char* effect) {
  const glm::vec3 middle = ship.GetCenterPos();
  for (int i = 0; i < 4; ++i) {
    if (!mEdges[i]) mEdges[i] = ParticleManager::Spawn(effect, middle, Play_NotRecycleSelf);
    if (!mEdges[i]) continue;
    mEdges[i]->position = {middle.x, 0.1f, middle.z};
    mEdges[i]->SetAngles({0, ship.GetBodyRotation().y + kEdges[i], 0});
  }
}
void LaunchSectors::Hide() {
  for (auto& edge : mEdges) ParticleManager::RecycleParticle(edge);
}

void MissileIndicator::Update() {
  mIsOn && !mController->IsDie() ? mSectors.Show(*mController, "missile_sector") : mSectors.Hide();
}
