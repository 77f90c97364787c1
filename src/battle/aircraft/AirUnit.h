// Whatever flies and has a number of its own on the server: a carrier's group, a seaplane, a submarine's aircraft. Guns
// fire at it, buffs sit on it, and a display floats over it.
#pragma once
#include "battle/aircraft/air_types.h"
#include "battle/control/ActorController.h"

class AirUnit : public ActorController {
 public:
  AirUnit();
  ~AirUnit() override;
  static const List<AirUnit*>& All();        // also those aboard
  static Weak<AirUnit> Find(int unit);       // aboard or in the air; none: no flight has that number
  static Weak<AirUnit> InTheAir(int unit);   // to fire at; none also while it is aboard
  bool IsAirforce() const override { return true; }
  virtual Weak<ShipController> Ship() const = 0;
  virtual EAirforceType GetAirforceType() const = 0;
  virtual bool IsUp() const = 0;
  // A flight has a number from the server's first word of it until it has landed.
  void BeginFlight(int unit, bool isAboard);
  void EndFlight() { mHasNumber = false; }
  // After a lost line the server tells of each flight anew.
  static void AwaitNews();
  static List<Weak<AirUnit>> WithoutNews();     // since then
  virtual List<float> Strength() const = 0;     // of each plane, 0 to 1; 0: lost
  virtual int HitPoints() const { return 0; }   // shown in figures; 0: not
  virtual int MaxHitPoints() const { return 0; }
  virtual float Loaded() const { return 1; }   // 0 to 1: how far it is before the next attack

 protected:
  void UpdateVisible();   // enemies' as far as the player's ship can see

 private:
  bool mHasNumber = false, mAwaitsNews = false;
};
