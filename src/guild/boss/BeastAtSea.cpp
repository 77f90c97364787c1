/*
 * Replaces the ship on show in the harbour with the hull of a guild boss, places and turns it, and
 * lets it fire at a fixed interval. Show() needs a ship already there and keeps the new controller
 * in mShip; Update() and Hide() do nothing while that is empty. Hide() drops it and brings the
 * selected ship back.
 */
#include "guild/boss/BeastAtSea.h"

#include "core/scenes/geometry.h"
#include "data/global/ships/AWarship.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "lobby/showcase/showcase.h"
#include "tables/StdFleetBossRandom.h"
#include "tables/StdWarshipAI.h"
#include "tables/StdWarshipAIObject.h"

constexpr double kBetweenSalvos = 10;   // seconds

static int HullOf(const StdFleetBossRandom& beast) {   // StdWarship; 0: nobody knows
  // The hull is two steps away: the boss names an AI object, which names an AI row, which names
  // the hull. A gap at either step gives 0.
  const auto captain = FindMetaData<StdWarshipAIObject>(beast.WarShipID);
  const auto ship = captain ? FindMetaData<StdWarshipAI>(captain->warshipID) : Row<StdWarshipAI>();
  return ship ? ship->warshipID : 0;
}

static bool IsPlace(const std::string& numbers) { return Split(numbers, "|").size() == 3; }
void BeastAtSea::Show(const StdFleetBossRandom& beast) {
  constexpr int kPartRank = 10;
  const auto current = DepotShipController::GetDepotShipController();
  const int hull = HullOf(beast);
  // The same hull shown again is left alone, so its salvo timer runs on. If another controller has
  // taken the place, the ship is built anew even for an equal hull.
  if (!current || !hull || (current.Get() == mShip.Get() && hull == mHull)) return;
  mHull = hull;
  mShip =
      DepotShipController::NewDepotShipController(AWarship::CreateDefaultWarship(std::uint32_t(hull), true, kPartRank));
  if (!mShip) return;
  mShip->SetBatteryAngle({0, -90, 0}, false);
  const bool isPlaced = IsPlace(beast.Position) && IsPlace(beast.Angle);   // one doesn't fit without the other
  mShip->SetRotation(GameUtil::StringToVector('|', isPlaced ? beast.Angle : "", {0, -60, 0}));
  mShip->SetPosition(GameUtil::StringToVector('|', isPlaced ? beast.Position : "", {176, 0, 16}));
  mShip->SetGuildBossTarget(true);
  mNextSalvo = gClock.seconds + kBetweenSalvos;
}

void BeastAtSea::Update() {
  constexpr int kShells = 1119;   // StdBullet
  if (!mShip || gClock.seconds < mNextSalvo) return;
  // Counted from now, so a long pause brings one salvo and no burst: due at 10 but called at 25,
  // the next comes at 35.
  mNextSalvo = gClock.seconds + kBetweenSalvos;
  mShip->DoFire(kShells, Ship_Weapon_MainWeapon);
}

void BeastAtSea::Hide() {
  if (!mShip) return;
  mShip = nullptr;
  DepotShipController::DestoryDepotShipController();   // it may have the hull of the player's ship, far from the quay
  ShowSelectedShip();
}
