// One table of arcs, and the two ways to turn.
#include "battle/weapons/traverse.h"

#include "battle/control/angles.h"

namespace {
// Turns turrets within the arc of their slot and tells whether they may fire. ArcOf gives the
// limits for a side, in degrees from the bow with starboard positive, and Traverse, Bears and
// CanBear all read them, so turning and firing follow the same table. Traverse moves the turret by
// one time step, Bears judges where the barrels point now, and CanBear judges the heading that the
// aim would need.
enum class Cross { Not, OverBow, OverStern };
// Aft arcs are written around 180 instead of 0, so that they run across the stern without a break:
// Back is 45 to 315, and a heading of -170 has to be read there as 190.
struct Arc {
  float from = -180, to = 180;   // headings that the turret may have, from the ship's bow
  Cross cross = Cross::Not;
  bool isDirect = false;                     // always turns the short way
  float leastOffBow = -1, mostOffBow = -1;   // where it may fire; below 0: where it aims
  bool IsAft() const { return cross == Cross::OverStern; }
};

constexpr Arc ArcOf(int side) {
  switch (side) {
    case ShipWeaponSide_Front: return {-135, 135, Cross::OverBow};
    case ShipWeaponSide_RightFront: return {0, 135, Cross::OverBow};
    case ShipWeaponSide_LeftFront: return {-135, 0, Cross::OverBow};
    case ShipWeaponSide_Back: return {45, 315, Cross::OverStern};
    case ShipWeaponSide_LeftBack: return {180, 315, Cross::OverStern};
    case ShipWeaponSide_RightBack: return {45, 180, Cross::OverStern};
    case ShipWeaponSide_Left: return {-135, -45};
    case ShipWeaponSide_Right: return {45, 135};
    case ShipWeaponSide_360: return {.isDirect = true};
    case ShipWeaponSide_Left_Right:
    case ShipWeaponSide_Left_Right_Front: return {.isDirect = true, .leastOffBow = 45, .mostOffBow = 135};
    case ShipWeaponSide_Front30Rotate135: return {-135, 135, Cross::OverBow, false, 20, 135};
    case ShipWeaponSide_Front30Rotate360: return {.isDirect = true, .leastOffBow = 20, .mostOffBow = 135};
    // An angle off the bow is never below 0, so -1 lets the turret fire dead ahead, while 135
    // still makes the firing sector count.
    case ShipWeaponSide_Front270Rotate360: return {.isDirect = true, .leastOffBow = -1, .mostOffBow = 135};
    // The largest angle off the bow is 180, so 181 lets dead astern pass the strict comparison.
    case ShipWeaponSide_Back30Rotate360: return {.isDirect = true, .leastOffBow = 20, .mostOffBow = 181};
    default: return {};
  }
}
}

glm::vec3 AheadOf(const SceneObject& object) { return Normalized(object.WorldMatrix()[2]); }
float HeadingOf(const SceneObject& object) { return HeadingOf(AheadOf(object)); }

void Traverse(SceneObject& turret, const SceneObject& hull, float view, glm::vec3 aim, int side, float speed,
              float seconds) {
  const Arc arc = ArcOf(side);
  const float bow = HeadingOf(hull), now = turret.Angles().y;
  const float eyes = std::sin(glm::radians(view - bow));   // above 0: to starboard
  float next = now;
  // The sines have the same sign when turret and view are on the same side; a turret on the
  // centreline gives about 0 and may go either way. With the turret at -30 and the view at 60 the
  // product is negative, so the turret has to cross first, or stays put if its arc has no
  // crossing.
  if (arc.isDirect || std::sin(glm::radians(now)) * eyes >= 0) {
    next = TurnBy(now, HeadingOf(aim - turret.WorldPosition()) - bow, speed * seconds);
  } else if (arc.cross != Cross::Not) {
    // This comes to about 0.86 of the speed: 10 degrees a second become 8.6.
    const float step = glm::degrees(speed / 2000) * seconds * 30;   // slower than the other way
    // Over the bow to starboard the heading grows, from -30 through 0. Over the stern it falls,
    // from 200 through 180.
    next += (eyes > 0) == (arc.cross == Cross::OverBow) ? step : -step;
  }
  turret.SetAngles({0, glm::clamp(Near(next, arc.IsAft() ? 180 : 0), arc.from, arc.to), 0});
}

bool Bears(const SceneObject& turret, const SceneObject& hull, glm::vec3 aim, int side) {
  const Arc arc = ArcOf(side);
  const glm::vec3 barrels = AheadOf(turret);
  // Without a firing sector the barrels must point within 5 degrees of the aim. With one, only
  // their angle to the hull counts, and the aim isn't looked at.
  if (arc.mostOffBow < 0) return AngleBetween(Flat(barrels), Flat(aim - turret.WorldPosition())) < 5;
  const float offBow = AngleBetween(barrels, AheadOf(hull));
  return offBow > arc.leastOffBow && offBow < arc.mostOffBow;
}
bool CanBear(const SceneObject& turret, const SceneObject& hull, glm::vec3 aim, int side) {
  const Arc arc = ArcOf(side);
  // A difference of 340 is 20 off the bow, but for an aft arc it stays 340, beyond the 315 that
  // Back allows.
  const float wanted = HeadingOf(aim - turret.WorldPosition()) - HeadingOf(hull), offBow = std::abs(Near(wanted, 0)),
              within = Near(wanted, arc.IsAft() ? 180 : 0);
  return within >= arc.from && within <= arc.to &&
         (arc.mostOffBow < 0 || (offBow > arc.leastOffBow && offBow < arc.mostOffBow));
}
