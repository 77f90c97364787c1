// What the flags mean that the battle server sets on a unit. Their numbers are those of EFightFlag_t.
#pragma once

enum FightFlag : int {
  kCantMove = 2000,
  kCantFire = 2001,
  kConcealed = 2004,      // a dived submarine that nobody finds
  kRandomMove = 2008,     // she drifts: no turning, no way to a point
  kSteady = 2031,         // hits don't shake her player's view
  kRam = 2033,            // her ram counts
  kBossMarkBlue = 2037,   // over her, like the next
  kBossMarkRed = 2038,
  kShownOnMap = 2041,   // also without having appeared
  kMobaBoss = 2042,
  kMobaTransport = 2043,
  kShake = 2044,
  kMobaPveBoss = 2045,
  kGuildBoss = 2054,
  kPetRam = 2071,
  kReverse = 2074,   // the rudder works the wrong way round
  kWaterFortress = 2075,
  kWaterFortressStop = 2076,   // the skill that makes her a fortress holds her
  kSharedSight = 2077,
  kGhost = 2091,              // she passes through everything
  kRingSkill = 2094,          // rings of light round her tell how far a skill reaches
  kRingSkillWarning = 2097,   // and that it is about to strike
  kFallDown = 2101,
  kCanAimFriend = 2102,
  kDeathChain = 2103,
  kEagleMark = 2106,   // over her: an eagle pet watches her
  kTeammatesCanAttack = 2111,
  kBeanEaten = 2132,
  kPetsDisabled = 2133,
  kTorpedoQuickLoading = 2134,
  kAimTargetBad = 2153,
  kDeepDiving = 2197,
  kIgnoresDeepDiving = 2205,
  kOctopusBoss = 2227,
  kHidden = 2241,        // her own player doesn't see her
  kAlwaysFires = 2249,   // whatever else forbids it
  kPetsEnabled = 2256,   // whatever else disables them
  kBlinded = 2292,       // her player sees none of the others
  kSuperDeepDiving = 2298,
};
