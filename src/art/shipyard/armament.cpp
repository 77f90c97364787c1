// Turrets, smaller guns, torpedo tubes, radars.
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "art/shipyard/shipwright.h"

namespace view {

using glm::mix;

namespace {
struct Gunhouse {                   // parts of its half width, half depth and the gun's size
  float face, roof, brow, height;   // width of the front; width and front edge of the roof
};
// In the order of Yard::Gunhouse
constexpr Gunhouse kGunhouses[] = {{0.74f, 0.88f, 0.45f, 2.6f}, {0.62f, 0.80f, 0.10f, 2.7f},
                                   {0.80f, 0.90f, 0.28f, 2.2f}, {0.80f, 0.84f, 0.55f, 2.6f},
                                   {0.94f, 0.96f, 0.84f, 2.8f}, {0.80f, 0.80f, 0.60f, 2.0f}};
}

// `isRaised`: fires over her neighbour.
void Shipwright::Turret(float z, bool isRaised, bool isAft) {
  // Works in two stages: the fixed base is built in ship coordinates, then the gunhouse and
  // barrels around the pivot of a new mount, always facing +z. The mount's angle of pi is what
  // points an aft turret astern. With gun size 1 and three barrels, the half width is 3.29.
  const float g = s.gun, foot = hull.Deck(hull.T(z)), lift = isRaised ? 3.1f * g : 0.6f;
  const float w = g * (0.95f + 0.78f * s.barrels), d = g * 4.1f, reach = g * 13;   // half width, half depth, muzzle
  // A gunhouse chosen in the spec goes before the yard's own; 0 means no choice.
  const Yard::Gunhouse style = (s.guns ? YardOf(s.guns) : yard).gunhouse;
  const Gunhouse& house = kGunhouses[style];
  const bool isRound = style == Yard::Round || style == Yard::Dome;
  m.Brush(s.paint, Surface::Steel);
  // Starts 0.3 below the deck, so that no gap shows where the deck slopes.
  m.Prism(Ellipse(w * 1.9f, w * 1.9f, 24), {0, foot - 0.3f, z}, lift + 0.55f, 1, {}, true);
  m.Brush(dark);
  m.Prism(Ellipse(w * 2.02f, w * 2.02f, 24), {0, foot + lift + 0.05f, z}, 0.32f, 1, {}, true);
  mounts.push_back({{0, foot + lift, z}, isAft ? glm::pi<float>() : 0.f, reach});
  // Taken after the push, so mounts count from 1 and 0 is left for parts that do not turn.
  m.mount = std::uint32_t(mounts.size());
  m.place = glm::translate(mat4(1), mounts.back().pivot);   // the shader turns it about this point

  Outline low, high;
  if (isRound) {
    low = Ellipse(w * 2.05f, d * 2.1f, 18);
    // Shortens the front half and lengthens the rear, so the round house is heavier behind the
    // pivot.
    for (vec2& p : low) p.y = p.y > 0 ? p.y * 0.92f : p.y * 1.12f;
  } else {
    low = {{w, -d * 0.95f}, {w, d * 0.3f},    {w * house.face, d * 0.95f}, {-w * house.face, d * 0.95f},
           {-w, d * 0.3f},  {-w, -d * 0.95f}, {-w * 0.7f, -d * 1.2f},      {w * 0.7f, -d * 1.2f}};
  }
  // The roof outline comes from the lower one point by point, which keeps their counts equal for
  // the loft. Points ahead of half the depth are drawn back to the brow, which slopes the face: in
  // the first row of the table it leans from 0.95 of the depth to 0.45. The other points only
  // shrink a little.
  for (const vec2 p : low)
    high.push_back({p.x * house.roof, p.y > d * 0.5f ? std::min(p.y, d * house.brow) : p.y * 0.94f});
  const float top = 0.4f + g * house.height;
  m.Brush(s.paint, Surface::Steel);
  m.Loft(low, high, {0, 0.4f, 0}, g * house.height, isRound);
  if (style == Yard::Dome) {
    m.Dome({0, top, -d * 0.1f}, {w * 0.74f, g * 0.95f, d * 0.66f}, 14);
    m.Brush(BRASS);
    m.Prism(Grown(low, 0.05f), {0, 0.4f + g * 0.25f, 0}, g * 0.16f, 1, {}, true);
  }
  if (style == Yard::Box) m.Prism(Block(w * 1.3f, d * 1.1f, g * 0.4f), {0, top, -d * 0.25f}, g * 0.45f, 0.9f);
  m.Brush(dark);   // range finder
  // The arms reach 1.16 half widths, so their ends stick out of both walls.
  const vec3 eyes(0, 0.4f + g * house.height * 0.74f, -d * 0.68f), arm(w * 1.16f, 0, 0);
  m.Tube(eyes - arm, eyes + arm, g * 0.36f, g * 0.36f);

  for (int i = 0; i < s.barrels; ++i) {
    // Centres the row on the pivot: three barrels stand at -1.6, 0 and 1.6 gun sizes, two at -0.8
    // and 0.8.
    const float x = (i - (s.barrels - 1) / 2.f) * g * 1.6f;
    // The muzzle lies at the same `reach` that was stored in the mount, so the two must change
    // together. It is 1.1 gun sizes higher than the root, which raises the barrels by nearly 6
    // degrees.
    const vec3 root(x, g * 1.5f, d * 0.5f), muzzle(x, g * 2.6f, reach);
    const auto along = [&](float part) { return mix(root, muzzle, part); };
    m.Brush({0.70f, 0.67f, 0.58f});   // canvas
    // The cover swells and narrows again around the joint, hiding where the barrel begins at a
    // tenth of its way.
    m.Tube(along(0), along(0.10f), g * 0.52f, g * 0.66f, 10);
    m.Tube(along(0.10f), along(0.18f), g * 0.66f, g * 0.42f, 10);
    m.Brush(s.paint * 0.9f);
    m.Tube(along(0.1f), along(0.46f), g * 0.40f, g * 0.34f, 10);
    m.Tube(along(0.46f), muzzle, g * 0.29f, g * 0.19f, 10);
    m.Tube(along(0.965f), muzzle, g * 0.25f, g * 0.26f, 10);
    const OnlyWhen near(m, Seen::Near);
    m.Brush(SOOT);
    const vec3 way = glm::normalize(muzzle - root);
    // Set just ahead of the muzzle, so that the dark bore does not flicker against the tube's end.
    m.Disc(muzzle + way * 0.02f, way, g * 0.17f, 8);
    // A black band colour means none was chosen, and then every barrel gets brass.
    m.Brush(i % 2 ? BRASS : s.band == vec3(0) ? BRASS : s.band);
    m.Tube(along(0.9f), along(0.92f), g * 0.235f, g * 0.235f, 10);
  }
  {
    // The block limits how long the two distance guards last; what follows it is not bound to
    // them.
    const OnlyWhen near(m, Seen::Near);
    m.Brush(light);
    for (const float side : SIDES) {
      m.Tube(eyes + arm * side, eyes + arm * side * 0.86f, g * 0.46f, g * 0.46f, 8);
      m.Prism(Block(g * 0.9f, g * 1.0f, g * 0.2f), {side * w * 0.5f, top - 0.05f, -d * 0.1f}, g * 0.3f,
              0.8f);   // sighting hoods
    }
    const OnlyWhen close(m, Seen::Close);
    m.Brush(dark);
    m.Prism(Ellipse(g * 1.0f, g * 1.0f, 10), {0, top, -d * 0.55f}, g * 0.18f);   // hatch
    for (const float side : SIDES) {
      m.Prism(Ellipse(g * 0.45f, g * 0.45f, 8), {side * w * 0.25f, top, -d * 0.82f}, g * 0.5f, 0.8f, {},
              true);   // ventilators
      Ladder({side * w * 0.35f, 0.4f, -d * 1.2f - 0.05f}, {side * w * 0.33f, top, -d * 1.12f - 0.05f});
      m.Brush(light);
      m.Wire({side * w * 0.84f, top + 0.5f, -d * 0.85f}, {side * w * 0.84f, top + 0.5f, d * 0.1f},
             0.035f);   // grab rail
      for (const float z : {-0.85f, -0.4f, 0.1f})
        m.Wire({side * w * 0.84f, top, d * z}, {side * w * 0.84f, top + 0.5f, d * z}, 0.035f);
      m.Brush({0.66f, 0.60f, 0.47f});   // rafts
      m.Tube({side * (w * 0.98f + 0.2f), g * 1.3f, -d * 0.55f}, {side * (w * 0.98f + 0.2f), g * 1.3f, -d * 0.15f}, 0.3f,
             0.3f, 7);
    }
    m.Brush(dark);
  }
  // Back to ship coordinates and to no mount, or the next parts built would turn with this turret.
  m.place = mat4(1);
  m.mount = 0;
}

void Shipwright::SmallGun(vec3 place, float yaw, float size) {
  // Replaces the current placement and ends with the identity, so call it only while ship
  // coordinates are in force. Flak and Tubes add to the placement instead and restore it.
  m.place = glm::rotate(glm::translate(mat4(1), place), yaw, UP);
  m.Brush(s.paint, Surface::Steel);
  Outline low = Bullet(size * 2.4f, size * 3, 5), high;
  // Narrows the roof and cuts its front at half the size, which gives the shield a sloping face.
  for (const vec2 p : low) high.push_back({p.x * 0.8f, std::min(p.y * 0.8f, size * 0.5f)});
  m.Loft(low, high, vec3(0), size * 1.75f);
  m.Brush(dark);
  for (const float x : {-0.45f, 0.45f})
    m.Tube({x * size, size, 0.5f * size}, {x * size, size * 1.9f, size * 4.6f}, size * 0.16f, size * 0.1f, 6);
  const OnlyWhen close(m, Seen::Close);
  for (const float x : {-0.45f, 0.45f})
    m.Tube({x * size, size * 1.05f, size}, {x * size, size * 1.22f, size * 1.9f}, size * 0.26f, size * 0.2f, 7);
  m.Prism(Block(size * 0.6f, size * 0.6f, 0.1f), {size * 0.4f, size * 1.75f, -size * 0.5f}, size * 0.3f, 0.8f);
  m.Brush(light);
  m.Prism(Ellipse(size * 3.3f, size * 3.3f, 14), vec3(0), 0.12f);
  m.place = mat4(1);
}

void Shipwright::Flak(vec3 place, float size) {
  constexpr int kParts = 12;
  const OnlyWhen near(m, Seen::Near);
  m.Brush(s.paint, Surface::Steel);
  for (int i = 0; i < kParts; ++i) {
    // A low wall of twelve pieces round `place`, built before the placement turns with the gun.
    const float a = glm::two_pi<float>() * i / kParts, c = glm::two_pi<float>() * (i + 1) / kParts;
    const vec3 from = place + vec3(cosf(a), 0, sinf(a)) * size, to = place + vec3(cosf(c), 0, sinf(c)) * size,
               up(0, size * 0.5f, 0);
    m.Quad(from, from + up, to + up, to);
    // The same piece in the opposite winding, so the tub can be seen from inside as well as
    // outside.
    m.Quad(to, to + up, from + up, from);
  }
  const float side = place.x > 0 ? 1 : -1;
  const mat4 before = m.place;
  // Aims outboard and forward, 0.7 to 1.1 radians from the bow. The sine of z varies this along
  // the ship, so that neighbours do not stand in exact parallel, yet the same ship always comes
  // out alike.
  m.place = before * glm::rotate(glm::translate(mat4(1), place), side * (0.9f + 0.2f * sinf(place.z)), UP);
  m.Brush(dark);
  m.Prism(Block(size * 0.9f, size * 0.6f, size * 0.15f), vec3(0), size * 0.55f, 0.8f);
  for (const float x : {-0.24f, 0.24f}) m.Tube(vec3(x, 0.55f, 0) * size, vec3(x, 1.35f, 1.1f) * size, 0.1f, 0.06f, 4);
  const OnlyWhen close(m, Seen::Close);
  // Two inner barrels join the outer pair only at close range, making four.
  for (const float x : {-0.12f, 0.12f}) m.Tube(vec3(x, 0.55f, 0) * size, vec3(x, 1.35f, 1.1f) * size, 0.07f, 0.05f, 4);
  m.Brush(light);
  m.Quad(vec3(-0.5f, 0.5f, 0.35f) * size, vec3(0.5f, 0.5f, 0.35f) * size, vec3(0.42f, 1.05f, 0.2f) * size,
         vec3(-0.42f, 1.05f, 0.2f) * size);
  // The shield again with its corners reversed, to be visible from behind.
  m.Quad(vec3(-0.42f, 1.05f, 0.2f) * size, vec3(0.42f, 1.05f, 0.2f) * size, vec3(0.5f, 0.5f, 0.35f) * size,
         vec3(-0.5f, 0.5f, 0.35f) * size);
  for (const float x : SIDES)
    m.Tube(vec3(x * 0.42f, 0.3f, -0.1f) * size, vec3(x * 0.42f, 0.75f, 0.1f) * size, size * 0.16f, size * 0.16f, 6);
  m.place = before;
}

void Shipwright::Tubes(vec3 place) {
  // Recorded in the list of torpedo mounts, above the base at about the height of the tubes.
  tubes.push_back(place + UP * 1.3f);
  m.Brush(dark);
  m.Prism(Ellipse(3.6f, 3.6f, 14), place, 0.8f, 0.9f, {}, true);
  const mat4 before = m.place;
  // Turned about 24 degrees off the middle line, tubes and shield together.
  m.place = before * glm::rotate(glm::translate(mat4(1), place), 0.42f, UP);
  const int count = s.beam > 10 ? 4 : 3;
  for (int i = 0; i < count; ++i) {
    // Four tubes stand at -1.23, -0.41, 0.41 and 1.23. Being 0.74 thick they leave a narrow gap,
    // which the wider bands below close.
    const float x = (i - (count - 1) / 2.f) * 0.82f;
    m.Brush(light);
    m.Tube({x, 1.25f, -3.8f}, {x, 1.25f, 3.6f}, 0.37f, 0.37f, 8);
    const OnlyWhen near(m, Seen::Near);
    m.Brush(BRASS);
    m.Tube({x, 1.25f, 3.5f}, {x, 1.25f, 4.1f}, 0.31f, 0.08f, 8);
    m.Brush(dark);
    for (const float z : {-2.4f, 0.f, 2.4f}) m.Tube({x, 1.25f, z}, {x, 1.25f, z + 0.2f}, 0.42f, 0.42f, 8);
  }
  m.Brush(s.paint, Surface::Steel);
  m.Prism(Bullet(count * 0.9f, 2, 4), {0, 1.4f, -1.4f}, 1.1f, 0.85f);
  m.place = before;
}

// Reads the places gathered in `radars`, so it has to run after the parts that add to them. Each
// aerial gets a mount of its own, numbered on after those already there, and can thus turn by
// itself.
void Shipwright::Radars() {
  for (const vec3 place : radars) {
    mounts.push_back({place, 0, 0});
    m.mount = std::uint32_t(mounts.size());
    m.place = glm::translate(mat4(1), place);
    m.Brush(light);
    if (yard.aerial == Yard::Ball) {
      m.Brush({0.80f, 0.82f, 0.84f});
      m.Dome({0, 0.9f, 0}, vec3(1.25f), 12);
      m.Prism(Ellipse(2.5f, 2.5f, 12), {0, 0.1f, 0}, 0.8f, 1, {}, true);
    } else {
      const float half = yard.aerial == Yard::Grid ? 2.3f : 1.7f, height = yard.aerial == Yard::Grid ? 1.7f : 2;
      // Maps u across and v upwards, both 0 to 1, to a point on the aerial. Only a Dish is bent:
      // its ends lie 0.8 behind its middle, while the factor 0 keeps the others flat.
      const auto bent = [&](float u, float v) {
        return vec3((u - 0.5f) * 2 * half, v * height, -1.6f * powf(u - 0.5f, 2) * (yard.aerial == Yard::Dish ? 2 : 0));
      };
      // Each rail is two straight pieces joined in the middle, enough to show the bend of a Dish.
      for (int i = 0; i < 4; ++i) {
        m.Tube(bent(0, i / 3.f), bent(0.5f, i / 3.f), 0.075f, 0.075f, 4);
        m.Tube(bent(0.5f, i / 3.f), bent(1, i / 3.f), 0.075f, 0.075f, 4);
      }
      for (int i = 0; i < 5; ++i) m.Tube(bent(i / 4.f, 0), bent(i / 4.f, 1), 0.065f, 0.065f, 4);
      const OnlyWhen close(m, Seen::Close);
      for (int i = 1; i < 16; ++i) m.Wire(bent(i / 16.f, 0), bent(i / 16.f, 1), 0.025f);
      m.Wire(bent(0.5f, 0.5f), {0, height / 2, 1.3f}, 0.05f);
    }
  }
  m.place = mat4(1);
  m.mount = 0;
}

}
