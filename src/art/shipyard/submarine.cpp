// Submarines on the surface.
#include <cmath>
#include <glm/gtc/constants.hpp>

#include "art/shipyard/shipwright.h"

namespace view {

using glm::mix, glm::smoothstep;

namespace {

// Draws a submarine lying on the surface, with the shared tools of Shipwright but a body of its
// own. A round pressure hull lies mostly under water, a narrow casing on top of it carries the
// deck, and the fin, guns and fittings stand on that. Deck and Edge give the height and outline of
// the casing, and most of what is placed on deck asks them, so a change there moves hull and
// fittings together. Compose also records a radar and a mast top, which Build uses once it has
// returned.
class Submarine : public Shipwright {
 public:
  using Shipwright::Shipwright;

 private:
  void Compose() override {
    PressureHull();
    Casing();
    Fin();
    DeckGun({0, Deck(0.72f), hull.Z(0.72f)});
    if (l > 95) DeckGun({0, Deck(0.37f), hull.Z(0.37f)});
    Fittings();
    // Five sailors stand forward, from t = 0.80 to 0.872, and four aft of the fin, from 0.37 to
    // 0.46. Odd ones go to port, even ones to starboard.
    for (int i = 0; i < 9; ++i)
      Sailor({(i % 2 ? 0.5f : -0.6f) * b * 0.2f, Deck(0.2f), hull.Z(i < 5 ? 0.80f + 0.018f * i : 0.22f + 0.03f * i)},
             i);
  }

  // Level at the freeboard up to t = 0.78, then rising smoothly to 1.45 times that at the bow.
  // Halfway, at 0.89, it is 1.225 times.
  float Deck(float t) const { return s.freeboard * (1 + 0.45f * smoothstep(0.78f, 1.f, t)); }
  // How much of her full width she has at t: 1 between 0.42 and 0.62, falling to 0 at both ends.
  // At 0.21 the aft term is about 0.22, which leaves 0.88. The inner max keeps powf from a
  // negative base, which has no real result with these exponents.
  float Fullness(float t) const {
    const float aft = powf(std::max(1 - t / 0.42f, 0.f), 2.2f), fore = powf(std::max((t - 0.62f) / 0.38f, 0.f), 2.6f);
    return sqrtf(std::max(1 - std::max(aft, fore), 0.f));
  }
  vec3 Edge(float t, float side, float up) const {   // of the casing, from its foot (0) to the deck (1)
    // The added 0.12 m keeps the casing from closing to a line where Fullness is 0, so the bow
    // stays 0.24 m wide. A side of 0 gives the centreline.
    const float width = b * mix(0.38f, 0.27f, up) * powf(Fullness(t), 1.5f) + 0.12f;
    // The rake grows with `up` and starts only at t = 0.8, so the foot stays in place while the
    // deck reaches forward. With l = 100 and a stem of 0 or less, the tip moves 1.6 m.
    const float rake = up * l * (0.016f + std::max(yard.stem, 0.f) * 0.25f) * smoothstep(0.8f, 1.f, t);
    return {side * width, mix(-s.draft * 0.1f, Deck(t), up), hull.Z(t) + rake};
  }

  void PressureHull() {
    m.Brush(s.paint * 0.42f, Surface::Paint);
    m.Sheet(56, 20, [this](float u, float v) {
      // v goes once round from the keel, with the top at 0.5. `middle` is set so that the top
      // amidships lies at 0.55 of the freeboard, beneath the casing's deck.
      const float around = v * glm::two_pi<float>(), full = Fullness(u), middle = s.freeboard * 0.55f - b / 2;
      return vec3(-sinf(around) * b / 2 * full,
                  middle - cosf(around) * b / 2 * mix(0.35f, 1.f, full) * std::min(full * 4, 1.f), hull.Z(u));
    });
    m.Brush(s.paint * 0.5f, Surface::Paint);
    for (const float side : SIDES) {   // ballast tanks, bow planes
      m.Prism(Ellipse(b * 0.34f, l * 0.5f, 20), {side * b * 0.42f, -b * 0.42f, 0}, b * 0.46f, 0.72f, {-side * 0.4f, 0},
              true);
      m.Slab(Block(b * 0.6f, 2.6f, 0.5f), {side * b * 0.40f, s.freeboard * 0.62f, hull.Z(0.90f)}, 0.24f);
    }
    m.Prism({{0.14f, -2.2f}, {0.14f, 1.2f}, {-0.14f, 1.2f}, {-0.14f, -2.2f}}, {0, -1, hull.Z(0.035f)},
            s.freeboard + 2.2f, 0.7f);   // rudder
  }

  // The deck: a narrow light hull on top of the pressure hull, with a raked bow.
  void Casing() {
    constexpr int STEPS = 56;
    for (int i = 0; i < STEPS; ++i) {
      const float from = 0.03f + 0.97f * i / STEPS, to = 0.03f + 0.97f * (i + 1) / STEPS;
      m.Brush(s.deck, Surface::Planks);
      m.Quad(Edge(from, -1, 1), Edge(to, -1, 1), Edge(to, 1, 1), Edge(from, 1, 1));
      m.Brush(s.paint, Surface::Steel);
      m.Quad(Edge(from, -1, 0), Edge(to, -1, 0), Edge(to, -1, 1), Edge(from, -1, 1));
      // Port takes its corners in the opposite order to starboard, so both walls face outwards.
      m.Quad(Edge(to, 1, 0), Edge(from, 1, 0), Edge(from, 1, 1), Edge(to, 1, 1));
    }
    // Closes the 0.24 m gap between the two walls at the bow, with the steel brush left from the
    // loop.
    m.Quad(Edge(1, 1, 0), Edge(1, 1, 1), Edge(1, -1, 1), Edge(1, -1, 0));
    m.Brush(GLASS);
    const int slits = int(l * 0.34f), rows = yard.cap == Yard::Lip ? 1 : 2;   // where the sea runs in
    for (int i = 0; i < slits; ++i)
      for (int row = 0; row < rows; ++row)
        for (const float side : SIDES) {
          // The slits start evenly between 0.15 and 0.89, each covering 0.34 / slits. On a boat of
          // 100 m that is 34 slits of about a metre, a little over two metres apart.
          const float t = 0.15f + 0.74f * i / slits, end = t + 0.34f / slits, up = 0.78f - 0.16f * row;
          const vec3 out(side * 0.03f, 0, 0);
          m.Quad(Edge(t, side, up - 0.032f) + out, Edge(end, side, up - 0.032f) + out,
                 Edge(end, side, up + 0.032f) + out, Edge(t, side, up + 0.032f) + out);
          // The same slit in the reverse winding, so one of the two faces outwards whichever side
          // it is on.
          m.Quad(Edge(t, side, up + 0.032f) + out, Edge(end, side, up + 0.032f) + out,
                 Edge(end, side, up - 0.032f) + out, Edge(t, side, up - 0.032f) + out);
        }
  }

  // Each country has her own: a plain oval, an observatory, a raked blade, steps, a block, an oval with a crown.
  void Fin() {
    const float z = hull.Z(0.55f), deck = Deck(0.55f), width = b * 0.44f, length = l * 0.135f, height = s.tower * 0.62f;
    const float lean = yard.rake * height * 0.8f;
    const bool isBox = s.style == TowerStyle::Block || s.style == TowerStyle::Stepped;
    const Outline plan = isBox ? Bullet(width, length, 9) : Ellipse(width, length, 24);
    Outline crown;
    // The crown is the plan drawn in and moved aft by the lean. It keeps the number and order of
    // the points, which the loft and the band below need to pair them.
    for (const vec2 p : plan)
      crown.push_back(p * vec2(0.82f, s.style == TowerStyle::Block ? 0.95f : 0.82f) - vec2(0, lean));
    m.Brush(s.paint, Surface::Steel);
    m.Loft(plan, crown, {0, deck - 0.3f, z}, height, !isBox);
    // The fin starts 0.3 m below the deck, so no gap shows at its foot, and the roof loses the
    // same 0.3 m. A tower of 10 gives a height of 6.2 and a roof 5.9 m above the deck.
    const float roof = deck + height - 0.3f;
    // A point on the centreline, `part` fin lengths ahead of the middle of the leaning roof and
    // `up` metres above it.
    const auto above = [&](float part, float up) { return vec3(0, roof + up, z - lean + length * part); };
    m.Brush(s.band == vec3(0) ? light : s.band);
    Outline band[2];
    for (std::size_t i = 0; i < plan.size(); ++i)
      for (const int edge : {0, 1}) band[edge].push_back(mix(plan[i], crown[i], 0.83f + 0.08f * edge));
    m.Loft(Grown(band[0], 0.04f), Grown(band[1], 0.04f), {0, deck - 0.3f + height * 0.83f, z}, height * 0.08f, !isBox);
    m.Brush(dark);
    m.Slab(Grown(crown, 0.12f), {0, roof, z}, 0.15f);
    m.Brush(GLASS, Surface::Glass);
    m.Prism(Bullet(width * 0.74f, length * 0.24f, 7), above(0.24f, 0.1f), 0.62f, 0.9f);
    if (s.style == TowerStyle::Pagoda || s.style == TowerStyle::Obelisk) {
      m.Brush(s.paint, Surface::Steel);
      m.Prism(Ellipse(width * 0.72f, length * 0.5f, 16), above(0.08f, 0.1f), s.tower * 0.13f, 0.9f, {}, true);
    }
    if (s.style == TowerStyle::Round) {
      m.Brush({0.80f, 0.82f, 0.85f});
      m.Dome(above(-0.16f, 0.1f), vec3(width * 0.26f), 12);
    }
    m.Brush(s.paint, Surface::Steel);
    if (s.style == TowerStyle::Tripod || s.style == TowerStyle::Block ||
        s.style == TowerStyle::Round)   // planes on the fin
      for (const float side : SIDES)
        m.Slab({{1.7f, -0.9f}, {1.7f, 0.6f}, {-1.7f, 1.2f}, {-1.7f, -1.2f}},
               {side * (width * 0.44f + 1.3f), deck + height * 0.55f, z - lean * 0.5f + length * 0.12f}, 0.2f);
    for (int i = 0; i < 3; ++i) {   // periscopes
      // Each one stands further aft and is shorter than the one before: with a tower of 10 they
      // are 5.2, 4.2 and 3.2 m long.
      const vec3 foot = above(0.08f - 0.12f * i, 0);
      m.Brush(i ? dark : vec3(0.55f, 0.56f, 0.55f));
      m.Tube(foot, foot + vec3(0, s.tower * (0.52f - i * 0.1f), 0), 0.22f, 0.13f, 8);
      m.Brush(dark);
      m.Box(foot + vec3(0, s.tower * (0.52f - i * 0.1f), 0.05f), {0.3f, 0.4f, 0.4f});
    }
    radars.push_back(above(-0.3f, s.tower * 0.3f));
    m.Brush(dark);
    m.Tube(above(-0.3f, 0), above(-0.3f, s.tower * 0.3f), 0.16f, 0.12f, 6);
    // The only mast top recorded here. In working dress Rigging therefore draws nothing, and the
    // aerials come from Fittings; in festive dress its lines run from bow to fin to stern.
    mastTops.push_back(above(0.08f, s.tower * 0.5f));
    const vec3 platform(0, deck + s.tower * 0.26f, z - length * 0.66f);   // guns against aircraft
    m.Slab(Ellipse(width * 1.25f, length * 0.44f, 18), platform, 0.18f);
    m.Tube({0, deck, platform.z}, platform, width * 0.32f, width * 0.36f, 10);
    Flak(platform + vec3(0, 0.18f, 0), 1.2f);
    const float size = s.tower * 0.2f;
    for (const float side : SIDES)
      Number([&](vec2 p, float off) {
        // `up` is the part of the fin's height. The digits reach from 0.5 to about 0.82, as 0.2 /
        // 0.62 is 0.32, and so end just below the band at 0.83. x narrows with the wall.
        const float up = 0.5f + p.y * size / height, x = std::abs(mix(width, width * 0.82f, up)) * 0.5f;
        // The minus makes the number run aft on port and forward on starboard, so it reads
        // correctly from outside.
        const float along = -side * (p.x + 0.1f) * size - length * 0.17f,
                    curve = isBox ? 1 : sqrtf(std::max(1 - powf(along / (length * 0.5f), 2), 0.f));
        return vec3(side * (x * curve + off), deck - 0.3f + up * height, z - lean * up + along);
      });
    // Applies to the rest of the method, so the rails, ladder, sailors and lamp go with it, while
    // the number above does not.
    const OnlyWhen close(m, Seen::Close);
    RailRound(Grown(crown, -0.1f), {0, roof + 0.15f, z});
    RailRound(Ellipse(width * 1.2f, length * 0.42f, 12), platform + vec3(0, 0.18f, 0));
    Ladder({width * 0.36f, deck, z - length * 0.5f}, {width * 0.3f, roof, z - length * 0.42f - lean});
    Sailor(above(0.22f, 0.1f), 5);
    Sailor(above(0.16f, 0.1f) + vec3(0.6f, 0, 0), 2);
    m.Brush({0.9f, 0.16f, 0.1f}, Surface::Lamp);
    m.Dome({width * 0.5f, deck + height * 0.7f, z}, vec3(0.2f), 6);
  }

  void DeckGun(vec3 at) {
    m.Brush(dark);
    m.Prism(Ellipse(1.9f, 1.9f, 14), at, 0.8f, 0.8f, {}, true);
    m.Prism(Block(0.9f, 1.7f, 0.2f), at + vec3(0, 0.8f, 0), 0.8f, 0.8f);
    m.Tube(at + vec3(0, 1.4f, 0.3f), at + vec3(0, 1.55f, 2.4f), 0.25f, 0.2f, 8);
    // Overlaps the thicker tube before it by 0.2 m, so no gap shows. The barrel points to the bow
    // wherever the gun stands.
    m.Tube(at + vec3(0, 1.5f, 2.2f), at + vec3(0, 1.8f, 5.6f), 0.16f, 0.11f, 8);
    const OnlyWhen close(m, Seen::Close);
    m.Brush(light);
    RailRound(Ellipse(4.2f, 4.6f, 10), at - vec3(0, 0.1f, 0));
    for (const float side : SIDES)
      m.Tube(at + vec3(side * 0.6f, 1.1f, -0.2f), at + vec3(side * 0.75f, 1.1f, -0.2f), 0.3f, 0.3f, 8);   // handwheels
  }

  void Fittings() {
    const OnlyWhen near(m, Seen::Near);
    const vec3 bow = Edge(0.985f, 0, 1) + vec3(0, 1.6f, 0), top{0, Deck(0.55f) + s.tower * 0.92f, hull.Z(0.555f)};
    const vec3 stern{0, Deck(0.05f) + 0.8f, hull.Z(0.06f)};
    m.Brush(light);
    m.Wire(bow, top, 0.035f);
    m.Wire(top, stern, 0.035f);   // aerials
    // Begins 0.1 m below the deck, so the post that holds the aerial doesn't float.
    m.Tube(bow - vec3(0, 1.7f, 0), bow, 0.08f, 0.06f, 4);
    if (yard.cap != Yard::Cage) {   // teeth that cut nets
      m.Brush(dark);
      for (int i = 0; i < 6; ++i) m.Prism(Block(0.14f, 0.6f), Edge(0.955f + 0.007f * i, 0, 1), 0.75f, 0.1f);
    }
    for (int i = 0; i < 34; ++i)
      for (const float side : SIDES) {
        const float t = 0.10f + i * 0.0235f, next = t + 0.0235f;
        // Leaves the deck open beside the fin: the rails stop at 0.476 and go on from 0.6405. Life
        // rings fall to panels 4, 13, 22 and 31, but 22 lies in the gap, so each side shows three.
        // The factor 0.9 sets the rails in from the edge.
        if (t < 0.47f || t > 0.63f)
          Rail(Edge(t, side, 1) * vec3(0.9f, 1, 1), Edge(next, side, 1) * vec3(0.9f, 1, 1), i % 9 == 4);
      }
    const OnlyWhen close(m, Seen::Close);
    for (const float t : {0.16f, 0.30f, 0.66f, 0.80f, 0.88f}) {
      m.Brush(dark);
      m.Prism(Ellipse(1.1f, 1.1f, 10), {0, Deck(t), hull.Z(t)}, 0.16f, 0.9f, {}, true);
      for (const float side : SIDES)
        m.Tube({side * b * 0.17f, Deck(t), hull.Z(t + 0.02f)}, {side * b * 0.17f, Deck(t) + 0.4f, hull.Z(t + 0.02f)},
               0.12f, 0.16f, 6);
    }
    m.Brush(GLASS);
    for (int i = 0; i < 3; ++i)   // doors of the tubes
      for (const float side : SIDES)
        m.Disc(Edge(0.955f, side, 0.24f + 0.22f * i) + vec3(side * 0.04f, 0, 0), glm::normalize(vec3(side, 0, 0.5f)),
               0.27f, 10);
  }
};

}

ShipModel BuildSubmarine(const ShipSpec& spec) { return Submarine(spec).Build(); }

}
