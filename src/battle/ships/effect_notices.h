// Cues of a battle: a horn, a voice, an alarm. Rows of StdEffectNotify name their sounds; one of them is drawn.
//   ship.AddLocEffectNotify(kAfloatNotice);
#pragma once
#include "engine/world/audio_source.h"

class ShipController;

constexpr int kOwnShipHitNotice = 1001, kSpyglassNotice = 1003, kDiveNotice = 1007, kSurfaceNotice = 1008,
              kLandAheadNotice = 1017, kCrunchNotice = 1022, kHullLossNotice = 1023, kNearMissNotice = 1029,
              kShipInSightNotice = 2001, kTorpedoToPortNotice = 2004, kTorpedoToStarboardNotice = 2005,
              kSpottedNotice = 2003, kSubmarineNotice = 2008, kMineNotice = 2009, kAircraftNotice = 2057,
              kBattleStationsNotice = 2032, kAfloatNotice = 2038, kShellHitsNotice = 2045, kTorpedoHitsNotice = 2046,
              kMineHitsNotice = 2047, kBattleEndsNotice = 4001, kShipSinksNotice = 4002, kStartNotice = 5003,
              kAttackNotice = 6001, kDefendNotice = 6002, kMissileHitsNotice = 7025, kMissileDodgedNotice = 7026;

// What captains call to each other: rows of StdEffectNotify, too. The player chooses among the first ones and those
// that ask for help; the computer's captains say the others.
namespace CaptainsCall {
enum : int {
  Greeting = 2048,
  Understood,
  Charge,
  Defend,
  WellDone,
  Laugh,
  Provocation,
  GoodLuck = 7001,   // as a battle begins
  FirstBlood = 7003,
  FirstLoss,
  TwoDown,
  ThreeDown,
  NotBad,           // an enemy has sunk two
  Monster,          // an enemy has sunk three
  HoldOn,           // a captain of the same side has sunk
  WithYou = 7013,   // answers Charge, like the next two what follows it
  Holding,
  AsIf,
  Help = 7017,
  Gather,
  Surround,
  HelpUpperWay,
  HelpMiddleWay,
  HelpLowerWay
};
}

class ShipEffectNotifyManager {
 public:
  Weak<AudioSource> PlayLocEffectNotify(ShipController& ship, int effectID);   // none: it has no sound

 private:
  Weak<AudioSource> GetBufferSource(ShipController& ship, const std::string& name);
  Dict<std::string, Weak<AudioSource>> mCachedAudioSources;   // by sound, each on the ship
};
