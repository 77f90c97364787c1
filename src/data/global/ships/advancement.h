// Which of the player's ships can be taken further with what is in store. Lists mark them.
#pragma once
#include "engine/lang.h"

class AWarship;
struct Cost;

namespace ShipAdvancement {
bool JudgeShipIsNotStageUp(const AWarship& ship);                 // a part, or her rank
bool MayRise(const AWarship& ship, int part);                     // not above its highest rank, nor ahead of the ship
bool CanLevelUpPart(const AWarship& ship, int part);              // EWarshipPartIndex
bool CanPayRank(const AWarship& ship);                            // her next rank, without her parts; true at the last
List<int> PartsToRaise(const AWarship& ship);                     // those that rise with her at one press
Cost CostOfRise(const AWarship& ship);                            // what that press takes: her next rank, and theirs
bool CanRaise(const AWarship& ship);                              // she may be had, and there is enough for it
bool CheckShipLevelUp(const AWarship& ship);                      // to her next rank, or a better weapon waits
bool HasBetterWeapon(const AWarship& ship, std::uint32_t slot);   // than the one that is mounted there
bool CanPromoteSixShip(const AWarship& ship);                     // to six stars
bool HasShipyardFor(const AWarship& ship);                        // the home port can promote her
int UpgradeState(const AWarship& ship);                           // 1: the shipyard is at it; 2: she is ready
bool CanUpgrade(const AWarship& ship);                            // it can do so now, or has done it
bool IsPermitUpZoomLv(const AWarship& ship);                      // her next leap
int GetPermitUpMaxZoomLv(const AWarship& ship);                   // how far the store reaches; 9999: all the way
int GetZoomLv(const AWarship& ship);
bool HasZoom(const AWarship& ship);   // she can leap
}   // namespace ShipAdvancement

// For the lobby's button, and whoever else asks
bool HasResearchNews();
bool HasWeaponNews();   // the chosen ship can be taken further
