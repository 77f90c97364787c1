// What a ship's page offers: each button with what must be true for it, judged for the ship that is shown.
#pragma once
#include <string>

class AWarship;

enum class ShipCommand {
  Raise,
  BattleList,
  ChangeWeapons,
  Share,
  Loadouts,
  BreakUp,
  Increase,
  Leap,
  LeapLevels,
  Upgrade,   // to six stars, in the shipyard
  Tasks,
  SpecialDevice,
  ScoreRank,
  // For other players' ships too
  Compare,
  TryDrive,
  StarMap
};
bool IsOffered(ShipCommand command, const AWarship& ship, bool isAnothers = false);

std::string RaiseTextOf(const AWarship& ship);   // the key on the button: raise, research, or just look
int MissingPart(const AWarship& ship);           // the first one that she lacks; kParts: none
bool IsBuiltOfParts(const AWarship& ship);   // a beginner's first ships are his as soon as their four parts are there
bool IsPartMissing(const AWarship& ship, int part);   // and this one comes first
bool IsPriceShown(const AWarship& ship);
bool IsOnLoan(const AWarship& ship);   // buttons to raise her and to take her along can't be pressed
