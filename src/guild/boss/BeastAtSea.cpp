#include "guild/boss/BeastAtSea.h"

#include "data/global/ships/AWarship.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "lobby/showcase/DepotShipController.h"
#include "lobby/showcase/showcase.h"
#include "tables/StdFleetBossRandom.h"

constexpr double kBetweenSalvos = 10;   // seconds

static glm::vec3 Three(const std::string& text, glm::vec3 usual) {   // "176|0|16"
  const auto parts = Split(text, "|");
  if (parts.size() != 3) return usual;
  glm::vec3 numbers{0};
  for (int i = 0; i < 3; ++i) TryParse(parts[i], numbers[i]);
  return numbers;
}

void BeastAtSea::Show(const StdFleetBossRandom& beast) {
  constexpr int kPartRank = 10;
  if (!DepotShipController::GetDepotShipController() || std::exchange(mShip, beast.WarShipID) == beast.WarShipID)
    return;
  const auto ship = DepotShipController::NewDepotShipController(
      AWarship::CreateDefaultWarship(std::uint32_t(beast.WarShipID), true, kPartRank));
  if (!ship) return;
  ship->SetBatteryAngle({0, -90, 0}, false);
  ship->SetRotation(Three(beast.Angle, {0, -60, 0}));
  ship->SetPosition(Three(beast.Position, {176, 0, 16}));
  ship->SetGuildBossTarget(true);
  mNextSalvo = gClock.seconds + kBetweenSalvos;
}

void BeastAtSea::Update() {
  constexpr int kShells = 1119;   // StdBullet
  const auto ship = DepotShipController::GetDepotShipController();
  if (!mShip || !ship || gClock.seconds < mNextSalvo) return;
  mNextSalvo = gClock.seconds + kBetweenSalvos;
  ship->DoFire(kShells, Ship_Weapon_MainWeapon);
}

void BeastAtSea::Hide() {
  if (!std::exchange(mShip, 0)) return;
  if (const auto ship = DepotShipController::GetDepotShipController()) ship->SetGuildBossTarget(false), ShowSelectedShip();
}
