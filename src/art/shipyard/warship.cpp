// Destroyers, cruisers, battleships.
#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>

#include "art/shipyard/shipwright.h"

namespace view {

using glm::mix;

namespace {

// Places the parts of a gun-armed ship by her spec and hull lines. Superstructure has to run
// before Fittings and Clutter: front, back and roof stay 0 until it has set them, and these later
// steps place their things by them.
class Warship : public Shipwright {
 public:
  using Shipwright::Shipwright;

 private:
  void Compose() override {
    Hull();
    DeckPlan(isSmall ? Surface::Steel : Surface::Planks);
    HullNumber();
    Ensign({0, hull.Deck(0.004f), hull.Z(0.012f)});
    Superstructure();
    Moorings();
    HullSides();
    Railings();
    Fittings();
    Clutter();
    // The sailors stand from t 0.06 to 0.921, one in three to port. Their distance from the deck's
    // edge varies between 3.4 and 4.9, so they don't form a line.
    for (int i = 0; i < 22; ++i) Sailor(hull.Edge(0.06f + 0.041f * i, i % 3 ? -1 : 1, 3.4f + (i * 7 % 4) * 0.5f), i);
  }

  void Superstructure() {
    const float storey = isSmall ? 2.2f : 2.6f, k = l / TypicalShip(s.kind).length;
    front = isSmall ? 0.66f : 0.635f;
    // Turrets aft need room, so they push the end of the deckhouse forward: 0.2 without any, 0.27
    // with one, 0.31 with two or more.
    back = s.turretsAft > 1 ? 0.31f : s.turretsAft > 0 ? 0.27f : 0.2f;
    // The block starts 0.1 below the deck near its after end, so it leaves no gap there. The
    // height passed on makes up for this, so the roof lies one storey above the deck at t 0.45.
    const float low = hull.Deck(back + 0.01f) - 0.1f, deck = hull.Deck(0.45f), run = (front - back) * l,
                middle = hull.Z((front + back) / 2);
    roof = Storey(Block(b * 0.6f, run, b * 0.13f), {0, low, middle}, deck + storey - low, Ports);
    if (isLarge) roof = Storey(Block(b * 0.44f, run * 0.8f, b * 0.1f), {0, roof, middle + run * 0.04f}, storey, Ports);

    const float towerZ = hull.Z(front) - (isSmall ? 5 : isLarge ? 12 : 9) * k;
    // A destroyer's tower stands on her forecastle, not on the roof: t 0.64 is ahead of her deck
    // step at 0.587.
    const float towerFoot = isSmall ? hull.Deck(0.64f) - 0.2f : roof;
    const float width = std::max(b * (isSmall ? 0.48f : 0.42f), 4.4f), length = l * (isSmall ? 0.095f : 0.072f);
    const float top = Tower({0, towerFoot, towerZ}, width, length, s.tower * 0.74f);
    if (s.style != TowerStyle::Round) Director({0, top, towerZ - 1}, isSmall ? 2.2f : isLarge ? 4.4f : 3.2f);
    // A mast that starts behind the tower has the tower's height added to its own, so it still
    // ends 0.34 of s.tower above the top.
    if (s.style == TowerStyle::Tripod || s.style == TowerStyle::Obelisk)
      Mast({0, top, towerZ - 1.2f}, s.tower * 0.46f, isSmall ? 2.6f : 4);
    else   // behind a broad tower
      Mast({0, towerFoot, towerZ - length * 0.58f - 1}, top - towerFoot + s.tower * 0.34f, isSmall ? 2.8f : 5);

    const float first = towerZ - l * 0.085f, last = hull.Z(back) + l * 0.105f;
    const float wide = b * (isLarge ? 0.22f : 0.27f), high = s.tower * (isSmall ? 0.62f : 0.52f);
    const float deep = wide * (s.funnels == 1 ? 2.0f : s.funnels == 2 ? 1.55f : 1.2f);
    for (int i = 0; i < s.funnels; ++i) {
      // A lone funnel gets a fixed place, because funnels - 1 would be a division by zero. Three
      // funnels get 0, 0.5 and 1, counted from the tower aft.
      const float part = s.funnels > 1 ? i / (s.funnels - 1.f) : 0.18f;
      Funnel({0, roof - 0.1f, mix(first, last, part)}, wide, deep, high * (Dice(30, 3) ? 1 : 1 - 0.14f * i));
    }
    // The room between two neighbouring funnels is the distance of their middles less the depth of
    // one.
    Amidships(mix(first, last, s.funnels > 1 ? 0.5f : 0.62f),
              s.funnels > 1 ? (first - last) / (s.funnels - 1) - deep : (first - last) * 0.6f);
    After(storey);
    // Turrets go outwards from the deckhouse in steps of 11 times s.gun: at s.gun 1, two stand
    // 11.5 and 22.5 ahead of it. The second argument is true for each but the outermost.
    for (int i = 0; i < s.turretsFore; ++i)
      Turret(hull.Z(front) + s.gun * (11.5f + 11 * i), i + 1 < s.turretsFore, false);
    for (int i = 0; i < s.turretsAft; ++i) Turret(hull.Z(back) - s.gun * (11 + 11 * i), i + 1 < s.turretsAft, true);
    Armament();
  }

  // Boats and cranes, or an aircraft, where there is room between the funnels.
  void Amidships(float z, float room) {
    if (isSmall) return;
    // The catapult is an addition: the cranes and boats below are placed with or without it.
    if (room > 12 && Dice(31, 3)) Catapult({0, roof, z}, Dice(32, 2) ? 1.1f : 0.5f);
    for (const float side : SIDES) {
      Crane({side * b * 0.25f, roof, z + 6}, s.tower * 0.42f, s.tower * 0.6f, side * 2.3f);
      for (int i = 0; i < (isLarge ? 3 : 2); ++i)
        Boat({side * b * (isLarge ? 0.17f : 0.24f), roof + 1.1f, z - 8 - 10.5f * i}, i % 2 ? 7.5f : 9, false);
    }
  }

  // The second control position, with a mast.
  void After(float storey) {
    const float z = hull.Z(back) + l * 0.034f;
    // Each storey starts at the top of the one before, so the director sits on the last one built,
    // whatever the dice leave out.
    float top = Storey(Bullet(b * 0.36f, l * 0.055f), {0, roof, z}, storey, Ports);
    if (!isSmall || Dice(33, 2))
      top = Storey(Bullet(b * 0.27f, l * 0.036f), {0, top, z}, storey, Dice(34, 2) ? Windows : Ports);
    if (isLarge && Dice(35, 2)) top = Storey(Ellipse(b * 0.2f, b * 0.2f, 14), {0, top, z}, storey * 1.4f, Blind);
    Director({0, top, z}, isSmall ? 1.8f : isLarge ? 3.6f : 2.6f);
    if (!isSmall)
      Mast({0, roof, z + l * 0.044f}, s.tower * (0.7f + 0.12f * Dice(36, 4)), 3.6f, Dice(37, 2));
    else if (Dice(36, 2))
      Mast({0, roof, z + l * 0.05f}, s.tower * 0.7f, 1.8f, false);
    // A point 13 times s.gun aft of the outermost turret's middle: with two turrets, 35 times
    // s.gun behind the deckhouse. The stern catapult is built only if this point stays ahead of t
    // 0.09.
    const float muzzles = hull.Z(back) - s.gun * (s.turretsAft > 0 ? 13 + 11 * s.turretsAft : 0);
    if (isLarge && Dice(38, 3) && muzzles > hull.Z(0.09f)) {   // scouts are launched from her stern
      Catapult({0, hull.Deck(0.06f), hull.Z(0.058f)}, 1.9f);
      Crane({0, hull.Deck(0.03f), hull.Z(0.03f)}, 8, 9, 0.6f);
    }
  }

  void Armament() {
    const float calibre = isSmall ? 0.5f : 0.6f + s.gun * 0.42f;
    for (int i = 0; i < s.sideGuns; ++i)
      for (const float side : SIDES) {
        // The half puts each gun in the middle of an equal share: on a battleship with two turrets
        // aft, two guns a side stand at about 0.411 and 0.514.
        const float t = mix(back + 0.05f, front - 0.07f, (i + 0.5f) / s.sideGuns);
        sideGuns.push_back({side * b * 0.38f, hull.Deck(t), hull.Z(t)});
        SmallGun(sideGuns.back(), side * 1.35f, calibre);
      }
    // mix doesn't clamp, so the places go on in equal steps: 0.5, 0.37, then 0.24 for a third.
    for (int i = 0; i < s.torpedoTubes; ++i) Tubes({0, roof, mix(hull.Z(0.5f), hull.Z(0.37f), float(i))});
  }

  void Railings() {
    // This has to be a named object: a temporary would end with this line instead of lasting
    // through the loop.
    const OnlyWhen near(m, Seen::Near);
    const std::vector<float> stations = hull.Stations();
    for (std::size_t i = 0; i + 1 < stations.size(); ++i)
      for (const float side : SIDES)
        if (stations[i + 1] - stations[i] > 0.001f)
          Rail(hull.Edge(stations[i], side, 0.3f), hull.Edge(stations[i + 1], side, 0.3f), i % 7 == 3);
  }

  // Lockers, ventilators and small guns along both sides of a deck.
  void Along(float fromT, float toT, int count, const std::function<vec3(float t)>& edge) {
    const OnlyWhen near(m, Seen::Near);
    for (int i = 0; i < count; ++i)
      for (const float side : SIDES) {
        // edge gives a point to port; the factor mirrors it for starboard.
        const vec3 at = edge(mix(fromT, toT, (i + 0.5f) / count)) * vec3(side, 1, 1);
        // The same dice choose the thing and its size, so lockers, above 0.62, are the big ones
        // from about 1.2 up, and ventilators lie between 1.02 and 1.2.
        const float dice = 0.5f + 0.5f * Noise(vec2(i * 3.7f + s.id % 17, side * 5 + count)), size = 0.7f + dice * 0.8f;
        m.Brush(light);
        if (i % 3 == 1) {
          Flak(at, isSmall ? 1.2f : 1.75f);
        } else if (dice > 0.62f) {
          m.Prism(Block(size * 1.2f, size * 1.9f, 0.15f), at, size * 0.9f, 0.94f);
        } else if (dice > 0.4f) {   // a ventilator looks ahead
          m.Tube(at, at + vec3(0, size * 1.5f, 0), size * 0.24f, size * 0.26f, 7);
          m.Tube(at + vec3(0, size * 1.45f, -size * 0.25f), at + vec3(0, size * 1.6f, size * 0.4f), size * 0.28f,
                 size * 0.46f, 8);
          m.Brush({0.5f, 0.12f, 0.08f});
          // Lies 0.02 of size ahead of the cowl's end, so the two faces don't coincide.
          m.Disc(at + vec3(0, size * 1.6f, size * 0.42f), {0, 0, 1}, size * 0.38f, 8);
        } else {   // rafts in their rack
          for (const float z : SIDES) {
            m.Brush({0.52f, 0.49f, 0.42f});
            m.Tube(at + vec3(0, 0.62f, z * 0.15f), at + vec3(0, 0.62f, z * 1.1f), 0.3f, 0.3f, 8);
            m.Brush(dark);
            m.Box(at + vec3(0, 0, z * 0.62f), {0.5f, 0.6f, 0.5f});
          }
        }
      }
  }

  void Fittings() {
    const auto onDeck = [&](float t) { return hull.Edge(t, 1, 2.1f); };
    // A battleship's upper roof reaches only 0.22 of the beam to each side, against 0.3 on the
    // others, so her row moves inwards to stay on it.
    const auto onRoof = [&](float t) { return vec3(b * (isLarge ? 0.19f : 0.25f), roof, hull.Z(t)); };
    Along(0.05f, back, isSmall ? 4 : 9, onDeck);
    Along(back, front, isSmall ? 5 : 15, onDeck);
    Along(front, 0.83f, isSmall ? 3 : 6, onDeck);
    Along(back + 0.03f, front - 0.1f, isSmall ? 5 : 11, onRoof);
    // Amidships returns early for destroyers, so their boats are placed here.
    for (const float side : SIDES)
      if (isSmall) Boat({side * b * 0.36f, hull.Deck(0.53f) + 1.9f, hull.Z(0.53f)}, 6.5f, true);
  }

  // Hatches, reels, coils of rope, wherever the deck is free.
  void Clutter() {
    const OnlyWhen close(m, Seen::Close);
    for (int i = 0; i < 70; ++i) {
      const float t = 0.04f + 0.86f * (0.5f + 0.5f * Noise(vec2(i * 5.3f + s.id % 29, 1.7f))), side = i % 2 ? 1 : -1;
      const vec3 edge = hull.Edge(t, side, 3.6f),
                 at(edge.x * (0.15f + 0.85f * std::abs(Noise(vec2(i * 3.1f, 8.4f)))), edge.y, hull.Z(t));
      const bool isUnderRoof = t > back - 0.01f && t < front + 0.01f && std::abs(at.x) < b * 0.31f + 1;
      // The circle kept free grows with the barrels: three of them at s.gun 1 give 3.54 + 1.6 =
      // 5.14.
      const bool isUnderTurret = std::any_of(mounts.begin(), mounts.end(), [&](const Mount& mount) {
        return glm::distance(vec2(mount.pivot.x, mount.pivot.z), vec2(at.x, at.z)) <
               s.gun * (1.2f + 0.78f * s.barrels) + 1.6f;
      });
      // Edge stops at the centreline, so a small x means that the deck is too narrow here. A
      // skipped place isn't tried again, so 70 is an upper limit.
      if (isUnderRoof || isUnderTurret || std::abs(edge.x) < 1) continue;
      const int what = (i * 7 + s.id) % 5;
      m.Brush(what == 1 ? vec3(0.60f, 0.52f, 0.38f) : light);
      if (what == 0) {   // a hatch
        m.Prism(Block(1.5f, 1.9f, 0.15f), at, 0.45f);
        m.Brush(dark);
        m.Prism(Block(1.3f, 1.7f, 0.1f), at + vec3(0, 0.45f, 0), 0.1f);
      } else if (what == 1) {   // rope
        for (int turn = 0; turn < 3; ++turn)
          m.Prism(Ellipse(1.3f - 0.2f * turn, 1.3f - 0.2f * turn, 10), at + vec3(0, 0.14f * turn, 0), 0.12f);
        m.Brush(s.deck * 0.7f);
        m.Disc(at + vec3(0, 0.41f, 0), {0, 1, 0}, 0.25f, 8);
      } else if (what == 2) {   // a reel
        m.Tube(at + vec3(-0.7f, 0.6f, 0), at + vec3(0.7f, 0.6f, 0), 0.3f, 0.3f, 8);
        for (const float x : SIDES)
          m.Tube(at + vec3(x * 0.7f, 0.6f, 0), at + vec3(x * 0.8f, 0.6f, 0), 0.55f, 0.55f, 10);
      } else if (what == 3) {   // a mushroom ventilator
        m.Tube(at, at + vec3(0, 0.7f, 0), 0.2f, 0.2f, 7);
        m.Dome(at + vec3(0, 0.62f, 0), {0.48f, 0.26f, 0.48f}, 9);
      } else {   // a skylight
        m.Prism(Block(1.3f, 2.2f), at, 0.4f);
        m.Brush(GLASS, Surface::Glass);
        m.Prism(Block(1.2f, 2.1f), at + vec3(0, 0.4f, 0), 0.45f, 0.3f);
      }
    }
  }

  // These read s, which belongs to the base class and is therefore set before them.
  const bool isLarge = s.kind == ShipClass::Battleship, isSmall = s.kind == ShipClass::Destroyer;
  float front = 0, back = 0, roof = 0;   // ends of the deckhouse (as t), height of its roof
};

}

ShipModel BuildWarship(const ShipSpec& spec) { return Warship(spec).Build(); }

}
