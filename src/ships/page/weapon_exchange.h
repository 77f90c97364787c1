// Puts the best weapons that lie free into all of a ship's places, or the weakest. One request at a time: the next one
// goes out when the last was answered.
#pragma once
#include "engine/lang.h"

class AWarship;
class AWeapon;

class WeaponExchange {
 public:
  void Begin(const AWarship& ship, bool isHighLevel);
  void OnMounted(const AWarship& ship, const AWeapon& weapon);   // continues if that was what it had asked for
  void End() { mAsked = 0; }
  bool IsRunning() const { return mAsked != 0; }

 private:
  void Continue(const AWarship& ship);
  bool mIsHighLevel = true;
  std::size_t mNext = 0;      // of her open places
  std::uint32_t mAsked = 0;   // the weapon that is on its way; 0: none
  int mCount = 0;
};
