/*
 * Builds ships out of simple solids, from a spec that says how long, how armed and how painted
 * they are. TypicalShip gives the spec of a class, ShipById varies it by number, and BuildShip
 * turns a spec into a model or copies one it has kept. ShipBuilder works from the hull to the
 * small parts, and its later steps use the deckhouse's ends and roof and the radars that earlier
 * ones have noted. The bow lies towards +z, port is +x, and y is 0 at the waterline.
 */
#include "engine/view/ships.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <string>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/view/planes.h"

namespace view {

using glm::mix, glm::smoothstep;

// Fields left out keep ShipSpec's defaults, and the cruiser is nothing but these: changing a
// default changes cruisers and each class that doesn't set that field.
ShipSpec TypicalShip(ShipClass kind) {
  switch (kind) {
    case ShipClass::Destroyer:
      return {.kind = kind,
              .length = 118,
              .beam = 12,
              .draft = 4,
              .freeboard = 3.8f,
              .flare = 0.6f,
              .sheer = 0.75f,
              .barrels = 2,
              .gun = 0.58f,
              .tower = 12,
              .sideGuns = 1,
              .torpedoTubes = 2,
              .paint = {0.41f, 0.47f, 0.51f},
              .deck = {0.30f, 0.33f, 0.35f}};
    case ShipClass::Cruiser: return {.kind = kind};
    case ShipClass::Battleship:
      return {.kind = kind,
              .length = 250,
              .beam = 35,
              .draft = 9,
              .freeboard = 8,
              .flare = 0.55f,
              .sheer = 0.5f,
              .turretsAft = 1,
              .gun = 1.75f,
              .funnels = 1,
              .tower = 34,
              .sideGuns = 5,
              .paint = {0.35f, 0.38f, 0.41f}};
    case ShipClass::Carrier:
      return {.kind = kind,
              .length = 255,
              .beam = 29,
              .draft = 8,
              .freeboard = 9,
              .flare = 0.7f,
              .sheer = 0.2f,
              .turretsFore = 0,
              .turretsAft = 0,
              .funnels = 1,
              .tower = 16,
              .sideGuns = 6,
              .deck = {0.36f, 0.34f, 0.32f}};
    case ShipClass::Submarine:
      return {.kind = kind,
              .length = 92,
              .beam = 8.6f,
              .draft = 5,
              .freeboard = 2.3f,
              .turretsFore = 0,
              .turretsAft = 0,
              .funnels = 0,
              .tower = 9,
              .sideGuns = 0,
              .deck = {0.27f, 0.26f, 0.25f}};
  }
  return {};
}

ShipSpec ShipById(ShipClass kind, int country, int id) {
  struct Livery {
    vec3 paint, band;
  };
  static constexpr Livery liveries[] = {
      {{0.33f, 0.39f, 0.46f}, {0.60f, 0.39f, 0.10f}}, {{0.24f, 0.27f, 0.36f}, {0.70f, 0.72f, 0.80f}},
      {{0.44f, 0.38f, 0.36f}, {0.66f, 0.12f, 0.08f}}, {{0.32f, 0.38f, 0.35f}, {0.12f, 0.36f, 0.24f}},
      {{0.56f, 0.60f, 0.63f}, {0.14f, 0.30f, 0.54f}}, {{0.52f, 0.46f, 0.36f}, {0.34f, 0.17f, 0.11f}}};
  // The same id and salt give the same number, so a ship looks alike whenever it is asked for.
  // Nothing runs on between calls: a new trait with a salt of its own changes no old one, while a
  // shared salt would tie two traits together. The last shift leaves 24 bits, so the int can't be
  // negative and the result lies from 0 to sides - 1.
  const auto dice = [id](int salt, int sides) {
    std::uint32_t h = std::uint32_t(id) * 2654435761u + std::uint32_t(salt) * 40503u;
    h = (h ^ (h >> 15)) * 2246822519u;
    return int((h ^ (h >> 13)) >> 8) % sides;
  };
  ShipSpec spec = TypicalShip(kind);
  const Livery& livery = liveries[std::clamp(country, 1, 6) - 1];
  spec.paint = livery.paint * (0.88f + 0.08f * dice(1, 4));
  spec.band = spec.flag = livery.band;
  spec.stripe = vec3(0.85f);
  spec.dazzle = dice(2, 3) == 0;
  spec.style = TowerStyle(dice(3, 3));
  spec.length *= 0.90f + 0.05f * dice(4, 5);
  spec.tower *= 0.85f + 0.12f * dice(5, 4);
  // From 11 to 98, so there are two digits, the width that HullNumber is laid out for.
  spec.number = 11 + dice(6, 88);
  // These two keep the funnels and turrets of their class; the rolls below would give a submarine
  // a funnel.
  if (kind == ShipClass::Carrier || kind == ShipClass::Submarine) return spec;
  spec.funnels = 1 + dice(7, kind == ShipClass::Battleship ? 2 : 3);
  spec.barrels = kind == ShipClass::Destroyer ? 1 + dice(8, 2) : 2 + dice(8, 2);
  if (kind != ShipClass::Destroyer) spec.turretsAft = 1 + dice(9, 2);
  return spec;
}

namespace {

constexpr float SIDES[] = {1, -1};   // port, starboard
constexpr vec3 GLASS{0.05f, 0.07f, 0.09f};

class ShipBuilder {
 public:
  explicit ShipBuilder(const ShipSpec& spec)
      : s(spec), l(spec.length), b(spec.beam), dark(spec.paint * 0.72f), light(spec.paint * 1.18f) {}

  // The order counts. FlightDeck or Superstructure puts up the masts, and Radars then makes mounts
  // of what they carry; so radars come last among the mounts, and their count is enough to find
  // them. SmallParts needs the deckhouse's measures, and runs after m.coarse is set, so that the
  // vertices before that mark are a ship without its small parts.
  ShipModel Build() {
    Hull();
    if (s.kind == ShipClass::Carrier)
      FlightDeck();
    else
      Superstructure();
    Radars();
    HullNumber();
    m.coarse = m.vertices.size();
    SmallParts();
    return {s, Finish(m), mounts, int(radars.size()), sideGuns, tubes, funnels, DeckHeight(0.5f)};
  }

 private:
  // t runs from the stern (0) to the bow (1)
  float Z(float t) const { return (t - 0.5f) * l; }

  // The deck rises by `sheer` towards the bow and by 0.12 at the stern, and a destroyer's steps up
  // by 0.45 from t 0.585. With freeboard 3.8 and sheer 0.75 its bow lies at 3.8 * (1 + 0.75 +
  // 0.45) = 8.36, while amidships it is about 3.82.
  float DeckHeight(float t) const {
    const float rise =
        s.sheer * powf(std::max(t - 0.45f, 0.f) / 0.55f, 2) + 0.12f * powf(std::max(1 - t / 0.25f, 0.f), 2);
    const float forecastle = s.kind == ShipClass::Destroyer ? 0.45f * smoothstep(0.585f, 0.59f, t) : 0;
    return s.freeboard * (1 + rise + forecastle);
  }

  // Blends two outlines, one at the waterline and one at the deck. Both are at full width at t
  // 0.45, so the formulas for stern and bow meet without a step, and both shrink to nothing at t
  // 1; more flare keeps the deck broad further forward. Under water the sides draw in until the
  // keel, at -draft, has no width. The max keeps powf from a negative base, which would give NaN.
  float HalfWidth(float t, float y) const {
    const float aft = smoothstep(-0.12f, 0.42f, t), fore = std::max((t - 0.45f) / 0.55f, 0.f);
    const float atWater = t < 0.45f ? mix(0.30f, 1.f, aft) : 1 - powf(fore, 1.9f);
    const float atDeck = t < 0.45f ? mix(0.52f, 1.f, aft) : 1 - powf(fore, mix(2.2f, 4.2f, s.flare));
    if (y < 0) return b / 2 * atWater * powf(std::max(1 + y / s.draft, 0.f), 0.3f);
    return b / 2 * mix(atWater, atDeck, powf(y / DeckHeight(t), 1.5f));
  }

  // Ahead of t 0.72 points above the water move forward and those below it aft, which slants the
  // stem. With length 250 and freeboard 8, the point at t 1 and y 8 moves by 13.75 * 0.55, about
  // 7.6. So near the bow a point's z is not Z(t).
  vec3 HullPoint(float t, float y, float side) const {
    const float rake = 0.055f * l * smoothstep(0.72f, 1.f, t) * (y / s.freeboard) * (y > 0 ? 0.55f : 0.9f);
    return {side * HalfWidth(t, y), y, Z(t) + rake};
  }

  vec3 DeckEdge(float t, float side) const { return HullPoint(t, DeckHeight(t), side); }

  void Hull() {
    const auto shell = [this](float side) {
      return [this, side](float u, float v) {
        const float t = 1 - (1 - u) * (1 - u * 0.35f);   // finer towards the bow
        return HullPoint(t, mix(-s.draft, DeckHeight(t), v), side);
      };
    };
    const auto port = shell(1), starboard = shell(-1);
    m.Brush(s.paint, s.dazzle ? Surface::Dazzle : Surface::Hull);
    // Port mirrors starboard, which would turn its faces inside out; running u backwards turns
    // them round again.
    m.Sheet(72, 12, [&](float u, float v) { return port(1 - u, v); });
    m.Sheet(72, 12, starboard);
    // The hull is still broad at t 0 and needs a wall there, in twelve slices like the sheets so
    // that the edges meet. At the bow both sides come together by themselves.
    for (int i = 0; i < 12; ++i)   // flat stern
      m.Quad(port(0, i / 12.f), starboard(0, i / 12.f), starboard(0, (i + 1) / 12.f), port(0, (i + 1) / 12.f));

    constexpr int STEPS = 90;
    for (int i = 0; i < STEPS; ++i) {
      const float from = float(i) / STEPS, to = float(i + 1) / STEPS;
      m.Brush(s.deck, s.kind == ShipClass::Destroyer ? Surface::Paint : Surface::Planks);
      m.Quad(DeckEdge(from, -1), DeckEdge(to, -1), DeckEdge(to, 1), DeckEdge(from, 1));
    }
    Flag({0, DeckHeight(0) + 5.8f, Z(0)});
  }

  void Flag(vec3 top) {
    constexpr float kHeight = 2, kStripes = 3;
    const vec3 out(0.45f, -0.2f, -3.4f);
    for (int i = 0; i < kStripes; ++i) {
      m.Brush(i == 1 ? s.stripe : s.flag);
      const vec3 high = top - vec3(0, kHeight * i / kStripes, 0), low = high - vec3(0, kHeight / kStripes, 0);
      // Laid twice with the corners in opposite order, so that the flag is seen from both sides.
      m.Quad(high, high + out, low + out, low);
      m.Quad(low, low + out, high + out, high);
    }
  }

  void HullNumber() {
    // the seven bars of a digit (left, low, right, high), and which of them each digit uses
    static constexpr vec4 bars[] = {{0, 0.84f, 0.6f, 1},     {0, 0.5f, 0.16f, 1}, {0.44f, 0.5f, 0.6f, 1},
                                    {0, 0.42f, 0.6f, 0.58f}, {0, 0, 0.16f, 0.5f}, {0.44f, 0, 0.6f, 0.5f},
                                    {0, 0, 0.6f, 0.16f}};
    static constexpr std::uint8_t digits[] = {0x77, 0x24, 0x5d, 0x6d, 0x2e, 0x6b, 0x7b, 0x25, 0x7f, 0x6f};
    const float size = s.freeboard * 0.42f;
    m.Brush(vec3(0.82f));
    for (const float side : SIDES) {
      // Each corner is taken from the hull's own surface, so that the digits follow its curve, and
      // then moved 0.08 outwards, or hull and digit would flicker through each other.
      const auto at = [&](float x, float y) {   // read from outside, so port runs aft
        return HullPoint(0.85f - side * x * size / l, s.freeboard * 0.62f + y * size, side) + vec3(side * 0.08f, 0, 0);
      };
      // Two digits, 0.6 wide and 0.85 apart, reach from -0.7 to 0.75, about evenly round t 0.85.
      float x = -0.7f;
      for (const char digit : std::to_string(s.number)) {
        for (int i = 0; i < 7; ++i)
          if (digits[digit - '0'] >> i & 1) {
            const vec4 bar = bars[i] + vec4(x, 0, x, 0);
            m.Quad(at(bar.x, bar.y), at(bar.z, bar.y), at(bar.z, bar.w), at(bar.x, bar.w));
          }
        x += 0.85f;
      }
    }
  }

  void SmallParts() {
    m.Brush(light);
    constexpr int STEPS = 90;
    for (int i = 0; i < STEPS; ++i)
      for (const float side : SIDES) {
        const vec3 inwards(side * 0.35f, 0, 0);
        Railing(DeckEdge(float(i) / STEPS, side) - inwards, DeckEdge(float(i + 1) / STEPS, side) - inwards);
      }
    const float bow = DeckHeight(0.93f);
    m.Brush(dark);
    m.Tube({0, DeckHeight(0), Z(0.01f)}, {0, DeckHeight(0) + 6, Z(0)}, 0.1f, 0.06f, 4);   // flagstaff
    for (const float side : SIDES) {                                                      // anchors, capstans, chains
      const vec3 hawse = HullPoint(0.945f, bow * 0.72f, side), capstan(side * 1.6f, bow, Z(0.91f));
      m.Tube(hawse + vec3(side * 0.2f, 0.9f, 0), hawse - vec3(0, 0.9f, 0), 0.22f, 0.3f);
      m.Tube(hawse + vec3(side * 0.1f, -0.9f, -1), hawse + vec3(side * 0.1f, -0.9f, 1), 0.25f, 0.25f);
      m.Tube(capstan - vec3(0, 0.3f, 0), capstan + vec3(0, 1, 0), 0.7f, 0.6f);
      m.Tube(capstan + vec3(0, 0.15f, 0), {side, DeckHeight(0.97f) + 0.1f, Z(0.975f)}, 0.15f, 0.15f, 4);
    }
    // A carrier has no deckhouse: front, back and roof are still 0 there, and the fittings are
    // placed by them.
    if (s.kind != ShipClass::Carrier) DeckFittings();
  }

  void Railing(vec3 from, vec3 to) {
    m.Tube(from, to, 0.2f, 0.2f, 4);   // waterway at its foot
    if (s.kind == ShipClass::Carrier) return;
    for (const vec3 height : {vec3(0, 0.65f, 0), vec3(0, 1.15f, 0)})
      m.Tube(from + height, to + height, 0.035f, 0.035f, 3);
    m.Tube(from, from + vec3(0, 1.15f, 0), 0.05f, 0.05f, 3);
  }

  // `raised` turrets fire over their neighbour.
  void Turret(float z, bool raised, bool aft) {
    // The gun's size scales the whole turret. z / l + 0.5 undoes Z, to find the deck's height at
    // this place. With gun 1.75 a raised turret has its pivot 5.4 above the deck instead of 0.6.
    const float g = s.gun, foot = DeckHeight(z / l + 0.5f), lift = raised ? 3.1f * g : 0.6f;
    const float w = g * (0.95f + 0.78f * s.barrels), d = g * 4.1f, reach = g * 13;   // half width, half depth, muzzle
    m.Brush(dark);
    m.Prism(Ellipse(w * 1.9f, w * 1.9f, 24), {0, foot - 0.3f, z}, lift + 0.7f, 1, {}, true);
    // From here on parts belong to the turret and not to its fixed base: they are placed from the
    // pivot, and m.mount names the mount that turns them, from 1 on, as 0 is the ship itself. The
    // guns are modelled looking forward even in turrets aft, whose half turn stands in the mount
    // alone.
    mounts.push_back({{0, foot + lift, z}, aft ? glm::pi<float>() : 0.f, reach});
    m.mount = std::uint32_t(mounts.size());
    m.place = glm::translate(mat4(1), mounts.back().pivot);   // the shader turns it about this point
    m.Brush(s.paint * 1.04f);
    m.Prism({{w, -d * 0.9f},
             {w, d * 0.25f},
             {w * 0.72f, d * 0.85f},
             {-w * 0.72f, d * 0.85f},
             {-w, d * 0.25f},
             {-w, -d * 0.9f},
             {-w * 0.7f, -d * 1.15f},
             {w * 0.7f, -d * 1.15f}},
            {0, 0.4f, 0}, g * 2.5f, 0.86f, {0, -d * 0.12f});
    m.Brush(dark);
    m.Tube({-w * 1.12f, g * 2.1f, -d * 0.6f}, {w * 1.12f, g * 2.1f, -d * 0.6f}, g * 0.42f, g * 0.42f);   // rangefinder
    m.Prism(Block(g * 1.2f, g * 1.2f, g * 0.3f), {w * 0.4f, g * 2.8f, -d * 0.4f}, g * 0.5f, 0.8f);
    for (int i = 0; i < s.barrels; ++i) {
      // Three barrels stand at -1.6, 0 and 1.6 times g, two at -0.8 and 0.8.
      const float x = (i - (s.barrels - 1) / 2.f) * g * 1.6f;
      const vec3 root(x, g * 1.5f, d * 0.55f), muzzle(x, g * 2.6f, reach);
      m.Brush({0.62f, 0.60f, 0.55f});   // canvas cover
      m.Tube(root, mix(root, muzzle, 0.16f), g * 0.62f, g * 0.42f, 10);
      m.Brush(dark);
      m.Tube(root, muzzle, g * 0.38f, g * 0.23f, 10);
      m.Tube(mix(root, muzzle, 0.97f), muzzle, g * 0.29f, g * 0.29f, 10);
    }
    // Without this, whatever is built next would be shifted and turned along with the turret.
    m.place = mat4(1);
    m.mount = 0;
  }

  // This gun is fixed to the ship: `yaw` turns its shape here, a positive one towards port, and no
  // mount is made. It leaves m.place at identity, so a shift set by the caller is gone afterwards.
  void SmallGun(vec3 at, float yaw, float size) {
    m.place = glm::rotate(glm::translate(mat4(1), at), yaw, vec3(0, 1, 0));
    m.Brush(light);
    m.Prism(Block(size * 2.4f, size * 2.8f, size * 0.6f), vec3(0), size * 1.7f, 0.75f, {0, -size * 0.15f});
    m.Brush(dark);
    for (const float x : {-0.45f, 0.45f})
      m.Tube({x * size, size, 0}, {x * size, size * 2, size * 4.4f}, size * 0.14f, size * 0.1f, 5);
    m.place = mat4(1);
  }

  // A deckhouse; returns the height of its roof.
  float House(float z, float y, float width, float length, float height, bool windows) {
    const float chamfer = std::min(width, length) * 0.24f;
    m.Brush(s.paint);
    m.Prism(Block(width, length, chamfer), {0, y, z}, height, 0.98f);
    if (windows) {
      m.Brush(GLASS, Surface::Glass);
      m.Prism(Block(width + 0.12f, length + 0.12f, chamfer), {0, y + height * 0.5f, z}, height * 0.32f);
    }
    m.Brush(light);
    m.Prism(Block(width + 0.9f, length + 0.9f, chamfer), {0, y + height, z}, 0.22f);
    // The roof is 0.22 thick but counts as 0.2, so that what stands on it is sunk in a little and
    // shows no gap.
    return y + height + 0.2f;
  }

  void Mast(vec3 foot, float height, float spread) {
    const vec3 top = foot + vec3(0, height, -spread * 0.2f);
    m.Brush(dark);
    m.Tube(foot, top, 0.42f, 0.16f, 7);
    for (const float side : SIDES)
      m.Tube(foot + vec3(side * spread * 0.55f, 0, -spread * 0.9f), mix(foot, top, 0.72f), 0.28f, 0.18f, 6);
    for (const float part : {0.62f, 0.82f}) {
      const vec3 yard = mix(foot, top, part), arm(spread * (1.7f - part), 0, 0);
      m.Tube(yard - arm, yard + arm, 0.1f, 0.1f, 5);
    }
    m.Prism(Ellipse(2.6f, 2.6f, 10), mix(foot, top, 0.7f), 0.3f);
    // Noted in the ship's coordinates, as Radars builds them when m.place has been reset. Adding
    // its last column is enough only while m.place shifts and doesn't turn.
    radars.push_back(vec3(m.place[3]) + top - vec3(0, 1.2f, -0.4f));
  }
  void Radars() {
    m.Brush(light);
    for (const vec3 place : radars) {
      mounts.push_back({place, 0, 0});
      m.mount = std::uint32_t(mounts.size());
      m.place = glm::translate(mat4(1), place);
      m.Box(vec3(0), {4.2f, 1.7f, 0.25f});
    }
    m.place = mat4(1);
    m.mount = 0;
  }

  void Funnel(float z, float y, float width, float length, float height) {
    const float lean = -height * 0.16f;
    funnels.push_back(vec3(m.place[3]) + vec3(0, y + height, z + lean));
    // `from` and `size` are parts of the height, and the lean is shared out in the same parts, so
    // that each ring sits on the slanting pipe. With height 10 the coloured band begins 5.5 up and
    // 0.88 aft, and is 2.2 high.
    const auto ring = [&](vec3 colour, float scale, float from, float size, float taper) {
      m.Brush(colour);
      m.Prism(Ellipse(width * scale, length * scale, 28), {0, y + height * from, z + lean * from}, height * size, taper,
              {0, lean * size}, true);
    };
    ring(s.paint, 1, 0, 1, 0.9f);
    if (s.band == vec3(0))
      ring(light, 1.03f, 0.55f, 0.03f, 1);
    else
      ring(s.band, 1.0f, 0.55f, 0.22f, 0.98f);
    // The dark top runs from 0.86 to 1.06 of the height, so it stands out above the pipe's rim.
    ring(vec3(0.05f), 0.96f, 0.86f, 0.2f, 0.97f);
    m.Brush(light);
    for (const float side : SIDES)   // steam pipes
      m.Tube({side * width * 0.3f, y, z + length * 0.52f},
             {side * width * 0.27f, y + height, z + length * 0.46f + lean}, 0.2f, 0.2f, 6);
  }

  void Boat(vec3 at, float length) {
    const float w = length * 0.15f, half = length / 2;
    m.Brush({0.74f, 0.74f, 0.70f});
    m.Prism({{w, -half}, {w, half * 0.3f}, {0, half}, {-w, half * 0.3f}, {-w, -half}}, at, length * 0.16f, 1.2f);
  }

  // An open anti-aircraft mount behind a round shield.
  void Tub(vec3 at, float size) {
    constexpr int PARTS = 12;
    m.Brush(light);
    for (int i = 0; i < PARTS; ++i) {
      const float a = glm::two_pi<float>() * i / PARTS, b = glm::two_pi<float>() * (i + 1) / PARTS;
      const vec3 from = at + vec3(cosf(a), 0, sinf(a)) * size, to = at + vec3(cosf(b), 0, sinf(b)) * size,
                 up(0, size * 0.55f, 0);
      // The shield is open above, so its inner side shows too and each piece is laid twice, once
      // for either side.
      m.Quad(from, from + up, to + up, to);
      m.Quad(to, to + up, from + up, from);
    }
    m.Brush(dark);
    m.Prism(Block(size * 0.7f, size * 0.8f, size * 0.2f), at, size * 0.6f, 0.7f);
    const vec3 aim = vec3(at.x > 0 ? 0.9f : -0.9f, 1, 0.5f) * size;
    for (const float x : {-0.22f, 0.22f})
      m.Tube(at + vec3(x, 0.5f, 0) * size, at + vec3(x, 0.5f, 0) * size + aim, 0.09f, 0.06f, 4);
  }

  // Lockers, ventilators and gun tubs along both sides of a deck.
  void Fittings(float fromT, float toT, int count, const std::function<vec3(float t)>& edge) {
    for (int i = 0; i < count; ++i)
      for (const float side : SIDES) {
        // `edge` gives the port side, and `side` mirrors it. The noise depends on nothing but i,
        // side and count, so the same ship gets the same fittings each time it is built.
        const vec3 at = edge(mix(fromT, toT, (i + 0.5f) / count)) * vec3(side, 1, 1);
        const float dice = 0.5f + 0.5f * Noise(vec2(i * 3.7f, side * 5 + count)), size = 0.7f + dice * 0.9f;
        m.Brush(light);
        if (i % 3 == 1) {
          Tub(at, s.kind == ShipClass::Destroyer ? 1.2f : 1.75f);
        } else if (dice > 0.5f) {
          m.Prism(Block(size * 1.3f, size * 2, 0.15f), at, size, 0.94f);
        } else {
          m.Tube(at, at + vec3(0, size * 1.5f, 0), size * 0.24f, size * 0.24f, 7);
          m.Tube(at + vec3(0, size * 1.4f, 0), at + vec3(0, size * 1.75f, 0), size * 0.5f, size * 0.3f, 8);
        }
      }
  }

  void Superstructure() {
    const bool large = s.kind == ShipClass::Battleship, small = s.kind == ShipClass::Destroyer;
    const float storey = small ? 2.3f : 2.7f;
    // Set before all else, as the tower, funnels, turrets, side guns and later the deck fittings
    // are measured from these ends. A second turret aft needs room, so the house then ends at 0.31
    // instead of 0.27.
    front = small ? 0.66f : 0.635f;
    back = s.turretsAft > 1 ? 0.31f : 0.27f;
    // At t 0.45 the deck is at its lowest, so a level house that starts from there hovers nowhere.
    const float y = DeckHeight(0.45f), middle = Z((front + back) / 2), run = (front - back) * l;
    roof = House(middle, y - 0.2f, b * 0.62f, run, storey, false);
    if (large) roof = House(middle + run * 0.04f, roof, b * 0.46f, run * 0.78f, storey, false);

    const float towerZ = Z(front) - (small ? 5 : large ? 11.7f : 9);
    BridgeTower(towerZ, small ? DeckHeight(0.64f) - 0.3f : roof, storey);
    const float firstFunnel = towerZ - l * 0.08f, lastFunnel = Z(back) + l * 0.10f, width = b * (large ? 0.23f : 0.26f);
    // Three funnels stand at 0, 0.5 and 1 of the way aft. A single one has a place of its own,
    // 0.18, as dividing by funnels - 1 would be dividing by zero.
    for (int i = 0; i < s.funnels; ++i)
      Funnel(mix(firstFunnel, lastFunnel, s.funnels > 1 ? i / (s.funnels - 1.f) : 0.18f), roof - 0.2f, width,
             width * (large && s.funnels == 1 ? 2.1f : 1.55f), s.tower * (small ? 0.62f : 0.50f));

    const float aftZ = Z(back) + l * 0.032f;
    // The inner House is built first, and its roof is the floor of the outer one: two storeys, the
    // upper with windows.
    const float aftRoof =
        House(aftZ, House(aftZ, roof, b * 0.36f, l * 0.05f, storey, false), b * 0.26f, l * 0.032f, storey, true);
    m.Brush(dark);
    m.Prism(Ellipse(3, 3, 12), {0, aftRoof, aftZ}, 1.8f, 0.85f, {}, true);
    if (!small) Mast({0, roof, aftZ + l * 0.04f}, s.tower * 0.75f, 3.6f);

    // i counts away from the deckhouse, so of two turrets the nearer, i 0, is raised and fires
    // over the outer one.
    for (int i = 0; i < s.turretsFore; ++i) Turret(Z(front) + s.gun * (11.5f + 11 * i), i + 1 < s.turretsFore, false);
    for (int i = 0; i < s.turretsAft; ++i) Turret(Z(back) - s.gun * (11 + 11 * i), i + 1 < s.turretsAft, true);
    Armament(y);
  }

  // The bridge; on top stand the gun director and the mast.
  void BridgeTower(float z, float top, float storey) {
    const bool small = s.kind == ShipClass::Destroyer;
    const float peak = top + s.tower * 0.72f;
    float width = b * (small ? 0.52f : 0.44f), length = l * (small ? 0.10f : 0.072f);
    if (s.style == TowerStyle::Stepped) {
      // Storeys are added until the tower is within half a storey of its peak. With tower 34 and
      // storey 2.7, which is 2.9 with its roof, the aim is 24.5 and eight storeys reach 23.2.
      for (int i = 0; top < peak - storey * 0.5f; ++i) {
        top = House(z - i * 0.25f, top, width, length, storey, i % 2 == 1 || small);
        width *= i % 2 ? 0.94f : 0.84f;
        length *= i % 2 ? 0.92f : 0.80f;
      }
    } else {
      top = House(z, House(z, top, width * 1.15f, length, storey, false), width, length * 0.8f, storey, true);
      width *= 0.5f;
      top = s.style == TowerStyle::Round ? Column(z, top, peak, width * 1.25f)
                                         : Tripod(z, top, peak + storey, width * 1.5f);
    }
    m.Brush(dark);
    m.Prism(Ellipse(width * 0.9f, width * 0.9f, 14), {0, top, z - 1}, 2.2f, 0.85f, {}, true);
    m.Tube({-width * 0.95f, top + 1.3f, z - 1}, {width * 0.95f, top + 1.3f, z - 1}, 0.42f, 0.42f);
    const bool isStepped = s.style == TowerStyle::Stepped;   // behind it, or on the roof of a slim one
    // At a stepped tower the mast starts a storey below the roof and behind the walls, so that it
    // doesn't grow out of the director.
    const vec3 foot = isStepped ? vec3(0, top - storey, z - length - 1.5f) : vec3(0, top, z - 1);
    Mast(foot, s.tower * (small ? 0.62f : 0.45f), small ? 2.6f : std::min(4.2f, width));
  }

  // A round tower with galleries; returns the height of its roof.
  float Column(float z, float top, float peak, float width) {
    m.Brush(s.paint);
    m.Prism(Ellipse(width, width, 20), {0, top, z}, peak - top, 0.82f, {}, true);
    for (const float part : {0.42f, 0.86f}) {
      const float y = mix(top, peak, part);
      m.Brush(light);
      m.Prism(Ellipse(width * 1.5f, width * 1.5f, 20), {0, y, z}, 0.35f);
      m.Brush(GLASS, Surface::Glass);
      m.Prism(Ellipse(width * 1.12f, width * 1.12f, 20), {0, y + 0.7f, z}, 1.1f);
    }
    return peak;
  }

  // Three heavy legs that carry a top; returns the height of its roof.
  float Tripod(float z, float top, float peak, float width) {
    // All three legs meet here, 3 below the peak; the cabin of 2.8 and its roof of 0.2 then end at
    // the peak exactly.
    const vec3 head(0, peak - 3, z - 1);
    m.Brush(s.paint);
    m.Tube({0, top - 1, z}, head, 0.9f, 0.7f, 10);
    for (const float side : SIDES) m.Tube({side * width * 0.8f, top - 1, z - width * 1.3f}, head, 0.7f, 0.5f, 8);
    House(head.z, mix(top, peak, 0.45f), width * 0.75f, width * 0.7f, 1.2f, false);
    return House(head.z, peak - 3, width, width * 0.8f, 2.8f, true);
  }

  void Armament(float y) {
    const bool small = s.kind == ShipClass::Destroyer;
    const float calibre = small ? 0.55f : 0.6f + s.gun * 0.42f;
    for (int i = 0; i < s.sideGuns; ++i)
      for (const float side : SIDES) {
        // The half keeps the guns off both ends: five of them stand at 0.1, 0.3, 0.5, 0.7 and 0.9
        // of the stretch. They are noted in pairs, port first.
        sideGuns.push_back({side * b * 0.37f, y, Z(mix(back + 0.05f, front - 0.07f, (i + 0.5f) / s.sideGuns))});
        SmallGun(sideGuns.back(), side * 1.35f, calibre);
      }
    for (int i = 0; i < s.torpedoTubes; ++i) {
      // The first set stands at t 0.5, the second at 0.36; a third would follow at 0.22.
      const float z = mix(Z(0.5f), Z(0.36f), float(i));
      tubes.push_back({0, roof + 1.3f, z});
      m.Brush(light);
      m.Prism(Ellipse(3.4f, 3.4f, 14), {0, roof, z}, 0.8f);
      for (int tube = -2; tube <= 2; ++tube)
        m.Tube({tube * 0.72f - 2, roof + 1.3f, z - 3.6f}, {tube * 0.72f + 1, roof + 1.3f, z + 3.8f}, 0.34f, 0.34f, 7);
    }
  }

  void DeckFittings() {
    const bool small = s.kind == ShipClass::Destroyer;
    // Both functions give the port side alone, since Fittings mirrors it; 1.9 inwards leaves the
    // railing free.
    const auto onDeck = [&](float t) { return vec3(HalfWidth(t, DeckHeight(t)) - 1.9f, DeckHeight(t), Z(t)); };
    const auto onRoof = [&](float t) { return vec3(b * (s.gun > 1 ? 0.19f : 0.24f), roof, Z(t)); };
    Fittings(0.04f, back, small ? 5 : 10, onDeck);
    Fittings(back, front, small ? 6 : 17, onDeck);
    Fittings(front, 0.86f, small ? 5 : 9, onDeck);
    Fittings(back + 0.02f, front - 0.09f, small ? 7 : 13, onRoof);
    for (const float t : {0.355f, 0.395f, 0.46f})
      for (const float side : SIDES)
        if (!small) Boat(vec3(side * b * 0.11f, roof + 1.2f, Z(t)), 8.5f);
  }

  void FlightDeck() {
    // w is half the deck's width, so the deck juts out over the hull: a beam of 29 gives 17.4
    // against 14.5. With freeboard 9 the planes stand at 9 + 5.58 + 1.1 = 15.68.
    const float hangar = s.freeboard * 0.62f, y = s.freeboard + hangar, w = b * 0.6f, z = l * 0.49f, deck = y + 1.1f;
    m.Brush(s.paint, Surface::Hull);
    m.Prism(Block(b * 0.96f, l * 0.84f, 4), {0, s.freeboard - 0.3f, -l * 0.02f}, hangar + 0.4f);
    m.Brush(s.deck, Surface::FlightDeck);
    m.Prism({{w * 0.9f, -z},
             {w, -z * 0.9f},
             {w, z * 0.55f},
             {w * 0.72f, z},
             {-w * 0.72f, z},
             {-w, z * 0.55f},
             {-w, -z * 0.9f},
             {-w * 0.9f, -z}},
            {0, y, 0}, deck - y);

    const float islandZ = l * 0.06f;
    // House, Funnel and Mast build round the centre line, and this shift carries them to the edge.
    // It has to be undone before the guns and planes, whose places are counted from the ship's
    // middle.
    m.place = glm::translate(mat4(1), vec3(-w + 2.6f, 0, 0));   // on the starboard edge
    float top = House(islandZ, deck, 5.6f, l * 0.13f, 3, false);
    top = House(islandZ + 3, top, 5, l * 0.085f, 2.8f, true);
    top = House(islandZ + 7, top, 4.4f, l * 0.045f, 2.8f, true);
    Funnel(islandZ - 7, top - 3, 4.4f, 11, s.tower * 0.55f);
    Mast({0, top, islandZ + 5}, s.tower * 0.9f, 3.2f);
    m.place = mat4(1);

    for (int i = 0; i < s.sideGuns; ++i)
      for (const float side : SIDES) {
        const vec3 platform(side * (w + 1.2f), y - 2.4f, mix(-l * 0.42f, l * 0.42f, (i + 0.5f) / s.sideGuns));
        m.Brush(dark);
        m.Prism(Ellipse(5.5f, 5.5f, 12), platform, 0.7f);
        sideGuns.push_back(platform + vec3(0, 0.7f, 0));
        SmallGun(sideGuns.back(), side * 1.5f, 0.8f);
      }
    if (!s.planesOnDeck) return;
    // Four rows of three, 13 apart from the stern forwards, with columns at -8, 1.5 and 11.
    for (int i = 0; i < 12; ++i)
      AddPlane(m, {(i % 3 - 1) * 9.5f + 1.5f, deck, -l * 0.43f + (i / 3) * 13.f}, 0.25f * (i % 3 - 1));
    AddPlane(m, {2, deck, l * 0.24f}, 0);
  }

  // The caller's own spec, not a copy: it must outlive the builder.
  const ShipSpec& s;
  const float l, b;
  const vec3 dark, light;
  float front = 0, back = 0, roof = 0;   // ends of the deckhouse (as t), height of its roof
  MeshBuilder m;
  std::vector<Mount> mounts;
  std::vector<vec3> sideGuns, tubes, funnels, radars;
};

}

ShipModel BuildShip(const ShipSpec& spec) {
  constexpr std::size_t kKept = 32;   // about 1 MB each
  // Kept in the order of building: the oldest goes when a 33rd is needed, however often it was
  // asked for. Callers get copies, so theirs outlast that. All calls share this list without a
  // lock, so they mustn't overlap.
  static std::vector<ShipModel> known;
  const auto found = std::find_if(known.begin(), known.end(), [&](const ShipModel& ship) { return ship.spec == spec; });
  if (found != known.end()) return *found;
  if (known.size() == kKept) known.erase(known.begin());
  return known.emplace_back(spec.kind == ShipClass::Submarine ? BuildSubmarine(spec) : ShipBuilder(spec).Build());
}

}
