// What ships, weapons and aircraft can do, by its id in StdPropShow. At sea servers tell it in whole numbers: divided
// by the divisor they are units, seconds, degrees or shares.
#pragma once

// Pairs the id of each property with the number that its raw value must be divided by, so that
// neither has to be written out where a value is used. A constant stands in for its id wherever an
// int is wanted, while the divisor has to be asked for by name: a raw 3250 for Speed is 3250 /
// Speed.divisor = 32.5. The constants are listed by ascending id, and no id occurs twice. They
// hold no values of any ship; those come from elsewhere and are only looked up and scaled with
// these.
struct SeaProperty {
  int id = 0;
  // A float, so that dividing a whole number by it keeps the fraction. Entries that leave it out
  // are taken as they come.
  float divisor = 1;
  // Implicit, so a constant can be a key, a case label or one side of a comparison, and only the
  // id counts there. In arithmetic it is the id too: raw / Speed would divide by 5, not by 100.
  constexpr operator int() const { return id; }
};

namespace AtSea {
// Inline gives the whole program one object for each constant, however many sources include the
// header.
inline constexpr SeaProperty Hull{1};   // what adds to it in battle mends her
inline constexpr SeaProperty Speed{5, 100};
inline constexpr SeaProperty Acceleration{6, 1000};
// Scaled by 1000, unlike Speed itself: a raw 600 is 0.6, which for a Speed of 3000 / 100 = 30
// makes 18.
inline constexpr SeaProperty SubmergedSpeed{8, 1000};   // a share of Speed
inline constexpr SeaProperty Turning{9, 100};
inline constexpr SeaProperty RudderResponse{10, 1000};
inline constexpr SeaProperty SharedSight{11, 100};
inline constexpr SeaProperty UnderwaterSight{12, 100};
inline constexpr SeaProperty GunSpread{17, 100};
inline constexpr SeaProperty Sight{19, 100};
// Times have a divisor of 1000: a raw 45000 is 45 seconds.
inline constexpr SeaProperty DivingTime{20, 1000};
inline constexpr SeaProperty GunRange{24, 100};
inline constexpr SeaProperty SecondaryRange{25, 100};
inline constexpr SeaProperty TorpedoRange{26, 100};
inline constexpr SeaProperty FlakRange{27, 100};
inline constexpr SeaProperty TurretTurning{29, 100};
inline constexpr SeaProperty GunReload{30, 1000};
inline constexpr SeaProperty TorpedoReload{31, 1000};
inline constexpr SeaProperty SecondaryReload{32, 1000};
inline constexpr SeaProperty TorpedoPlaneReload{35, 1000};
inline constexpr SeaProperty BomberReload{36, 1000};
inline constexpr SeaProperty DepthChargeReload{39, 1000};
inline constexpr SeaProperty TorpedoPlaneReturn{40, 1000};   // until one that was shot down is replaced
inline constexpr SeaProperty BomberReturn{41, 1000};
inline constexpr SeaProperty FighterReturn{42, 1000};
inline constexpr SeaProperty SecondarySpread{44, 100};
// No divisor: a raw 120 means 120.
inline constexpr SeaProperty GunDamage{45};
inline constexpr SeaProperty Penetration{46};
inline constexpr SeaProperty ShellSpeed{47, 100};
inline constexpr SeaProperty TorpedoDamage{48};
// Chances have 10000, so the smallest step is 0.0001, and a raw 2500 is 0.25.
inline constexpr SeaProperty FloodChance{49, 10000};
inline constexpr SeaProperty TorpedoSpeed{50, 100};
inline constexpr SeaProperty SecondaryDamage{53};
inline constexpr SeaProperty SecondaryShellSpeed{55, 100};
inline constexpr SeaProperty FlakDamage{56};
inline constexpr SeaProperty FlakAccuracy{57, 10000};
inline constexpr SeaProperty FlakShellSpeed{58, 100};
inline constexpr SeaProperty BombDamage{62};
inline constexpr SeaProperty DogfightDamage{63};
inline constexpr SeaProperty AircraftHull{65};
inline constexpr SeaProperty AircraftSpeed{66, 100};
inline constexpr SeaProperty DepthChargeDamage{76};
inline constexpr SeaProperty MineDamage{77};
inline constexpr SeaProperty DepthChargeRange{78, 100};   // of a mine: how far it reaches
inline constexpr SeaProperty Armour{142};
inline constexpr SeaProperty TorpedoAngle{149, 100};   // between two of a salvo
inline constexpr SeaProperty AircraftSight{159, 100};
inline constexpr SeaProperty MoreAircraftSight{160, 100};
inline constexpr SeaProperty AircraftTurning{161, 100};
inline constexpr SeaProperty AircraftUnderwaterSight{165, 100};
inline constexpr SeaProperty BombSpread{166, 100};
inline constexpr SeaProperty HomewardSpeed{171, 100};            // of aircraft
inline constexpr SeaProperty AirTorpedoReverseAngle{175, 100};   // in the other formation, the other way
inline constexpr SeaProperty BombSpreadAcross{176, 100};         // in the other formation
inline constexpr SeaProperty BombSpreadAlong{177, 100};
inline constexpr SeaProperty HiddenTorpedoRun{179, 100};   // her torpedoes are seen that much later
inline constexpr SeaProperty AirTorpedoAngle{188, 100};    // the same of torpedo planes
inline constexpr SeaProperty IsDeepDown{195};
// From here to Mending every divisor is 10000, which makes these values shares: a raw 1500 is
// 0.15.
inline constexpr SeaProperty AllDamage{201, 10000};
inline constexpr SeaProperty Protection{202, 10000};
inline constexpr SeaProperty CriticalChance{203, 10000};
inline constexpr SeaProperty CriticalDamage{204, 10000};
inline constexpr SeaProperty RepairSpeed{205, 10000};
inline constexpr SeaProperty FireResistance{206, 10000};
inline constexpr SeaProperty FloodResistance{207, 10000};
inline constexpr SeaProperty Concealment{208, 10000};
inline constexpr SeaProperty FireChance{209, 10000};
inline constexpr SeaProperty SkillRecharge{210, 10000};
inline constexpr SeaProperty Experience{211, 10000};
inline constexpr SeaProperty Gold{212, 10000};
inline constexpr SeaProperty TorpedoProtection{213, 10000};
inline constexpr SeaProperty Mending{214, 10000};
// The ids leap from 214 to the thousands here, so anything that is indexed directly by id would be
// mostly empty.
inline constexpr SeaProperty DepthChargeSpeed{9646, 100};
inline constexpr SeaProperty MissileAcceleration{9687, 100};
// Its divisor differs from that of its neighbours: a raw 6000 is 1.5, where 100 would make it 60.
inline constexpr SeaProperty MissileBlast{9690, 4000};
inline constexpr SeaProperty MissileRange{9695, 100};
inline constexpr SeaProperty LeastMissileRange{9696, 100};
inline constexpr SeaProperty MissileTurning{9697, 100};
inline constexpr SeaProperty MissileDamage{9700};
inline constexpr SeaProperty MissileSpeed{9710, 100};
inline constexpr SeaProperty MissileClimb{9711, 100};
inline constexpr SeaProperty MissileReload{9794, 1000};
inline constexpr SeaProperty SightThroughSmoke{9795, 100};
inline constexpr SeaProperty FighterSight{9859, 100};
inline constexpr SeaProperty FighterShellSpeed{9894, 100};
inline constexpr SeaProperty FighterReload{9899, 1000};
// Steps of 0.05: a raw 50 is 2.5.
inline constexpr SeaProperty BlockadeSize{10008, 20};
}
