// Aircraft carriers.
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

#include "art/planes.h"
#include "art/shipyard/shipwright.h"

namespace view {

using glm::mix;

namespace {

// Builds a carrier on the common hull: a hangar stands on the hull's deck, the flight deck lies on
// the hangar, and island, guns and planes take their heights from it. The heights at the end of
// the class are shared by all these steps.
class Carrier : public Shipwright {
 public:
  using Shipwright::Shipwright;

 private:
  // Moves the kerb from the hull to the flight deck, 1.5 inside its narrower ends, so that what is
  // set along it does not hang over the edge.
  vec3 Kerb(float t, float side) const override { return {side * (w * 0.86f - 1.5f), deck, hull.Z(t)}; }
  void Compose() override {
    Hull();
    DeckPlan(Surface::Steel);
    HullNumber();
    Ensign({0, hull.Deck(0.004f), hull.Z(0.008f)});
    Hangar();
    FlightDeck();
    Island();
    Sponsons();
    Moorings();
    HullSides();
    if (s.planesOnDeck) Planes();
    for (int i = 0; i < 16; ++i) Sailor({w * (i % 2 ? 0.82f : -0.55f), deck, -l * 0.4f + l * 0.05f * i}, i);
  }

  void Hangar() {
    const float high = floor - s.freeboard;
    m.Brush(s.paint, Surface::Steel);
    // Sunk 0.3 into the deck and made 0.3 higher to match, so that its top meets the underside of
    // the flight deck.
    m.Prism(Bullet(b * 0.94f, l * 0.86f, 9), {0, s.freeboard - 0.3f, -l * 0.02f}, high + 0.3f);
    for (int i = 0; i < 7; ++i)   // doors, open to the sea
      for (const float side : SIDES) {
        // Lies 0.04 outside the hangar wall, so that door and wall do not flicker into each other.
        const vec3 at(side * (b * 0.47f + 0.04f), s.freeboard + 0.9f, l * (-0.34f + 0.10f * i));
        const vec3 half(0, 0, l * 0.032f), up(0, high * 0.62f, 0);
        // Lights doors 0, 3 and 6 on one side and 2 and 5 on the other, so the two sides differ.
        const bool isLit = (i + (side > 0)) % 3 == 0;
        m.Brush(isLit ? vec3(0.36f, 0.25f, 0.14f) : GLASS, isLit ? Surface::Lamp : Surface::Paint);
        // The corners run the other way round on each side, so that both doors face the sea.
        if (side > 0)
          m.Quad(at - half, at - half + up, at + half + up, at + half);
        else
          m.Quad(at - half, at + half, at + half + up, at - half + up);
        const OnlyWhen near(m, Seen::Near);
        m.Brush(dark);
        for (int bar = 0; bar < 5; ++bar)
          m.Tube(at + half * (bar * 0.5f - 1.f), at + half * (bar * 0.5f - 1.f) + up, 0.12f, 0.12f, 4);
      }
    m.Brush(dark);
    for (const float side : SIDES)   // carry the ends of the flight deck
      for (const float t : {0.025f, 0.06f, 0.90f, 0.935f, 0.965f}) {
        const vec3 foot = hull.Edge(t, side, 1.2f);
        // Struts lean out by up to 2 from the hull, but their tops stop at 0.66 of the half width
        // to stay beneath the deck.
        m.Tube(foot, {side * std::min(w * 0.66f, std::abs(foot.x) + 2), floor, foot.z}, 0.35f, 0.35f, 6);
      }
  }

  void FlightDeck() {
    const float z = l * 0.49f, bow = yard.hasRoundStern ? 0.72f : 0.84f;
    const float angled = IsAngled() ? 1.32f : 1;
    // Only the +x side widens for an angled deck, opposite the island. The order of the points
    // matters: the nets below find the outside from the direction of each edge, and a reversed
    // outline would lay them over the deck.
    const Outline plan{{w * 0.86f, -z},  {w, -z * 0.92f}, {w * angled, -z * 0.1f}, {w * angled, z * 0.28f},
                       {w, z * 0.55f},   {w * bow, z},    {-w * bow, z},           {-w, z * 0.55f},
                       {-w, -z * 0.92f}, {-w * 0.86f, -z}};
    m.Brush(dark);
    // Slightly smaller than the deck above, which therefore overhangs it.
    m.Slab(Grown(plan, -0.4f), {0, floor - 0.5f, 0}, 0.5f);
    m.Brush(s.deck, Surface::FlightDeck);
    m.Slab(plan, {0, floor, 0}, deck - floor);
    const OnlyWhen close(m, Seen::Close);
    for (std::size_t i = 0; i < plan.size(); ++i) {   // nets, and lamps along the edge
      const vec2 from = plan[i], to = plan[(i + 1) % plan.size()];
      const vec2 way = glm::normalize(to - from), out(way.y, -way.x);
      // Pieces are at least 4 long: an edge of 42 gets ten of 4.2. An edge shorter than 4 gets
      // none, and the loop then never divides by its zero count.
      const int count = int(glm::distance(from, to) / 4);
      for (int j = 0; j < count; ++j) {
        const vec2 a = mix(from, to, float(j) / count), c = mix(from, to, (j + 1.f) / count);
        const auto at = [&](vec2 p, float off) {
          // The net rises a little outwards, yet its rim at 1.5 is still 0.07 below the deck.
          return vec3(p.x + out.x * off, deck - 0.25f + off * 0.12f, p.y + out.y * off);
        };
        m.Brush(light);
        m.Wire(at(a, 1.5f), at(c, 1.5f), 0.05f);
        m.Wire(at(a, 0), at(a, 1.5f), 0.045f);
        m.Wire(at(a, 0.75f), at(c, 0.75f), 0.03f);
        m.Wire(at(a, 0), at(c, 1.5f), 0.025f);
        m.Brush(j % 2 ? vec3(0.95f, 0.62f, 0.25f) : vec3(0.35f, 0.75f, 0.95f), Surface::Lamp);
        m.Box({a.x, deck, a.y}, {0.25f, 0.12f, 0.25f});
      }
    }
  }
  // Goes by the last two digits of the id: 216 has an angled deck, 115 a straight one.
  bool IsAngled() const { return s.id % 100 >= 16 && s.id > 0; }

  void Island() {   // on the starboard edge
    const float z = l * 0.06f, width = std::min(w * 0.38f, 6.4f), run = l * 0.14f;
    // Puts the island's centre line at x = 0 for the calls below, with its outer wall 0.2 inside
    // the deck's edge. The crane comes after the reset because it is placed in ship coordinates.
    m.place = glm::translate(mat4(1), vec3(-w + width * 0.5f + 0.2f, 0, 0));
    float top = Storey(Block(width, run, width * 0.25f), {0, deck, z}, 2.8f, Ports);
    top = Storey(Block(width * 0.9f, run * 0.8f, width * 0.25f), {0, top, z + run * 0.06f}, 2.6f, Ports);
    // Keeps the roof of the second storey, where funnels and mast stand, before `top` moves up to
    // the tower's.
    const float foot = top, towerZ = z + run * 0.26f;
    top = Tower({0, top, towerZ}, width * 0.8f, run * 0.42f, s.tower * 0.6f);
    if (s.style != TowerStyle::Round) Director({0, top, towerZ}, 2);
    for (int i = 0; i < s.funnels; ++i)
      Funnel({0, foot - 0.1f, z - run * (0.08f + 0.3f * i)}, width * 0.7f, run * (s.funnels > 1 ? 0.2f : 0.34f),
             s.tower * 0.6f);
    Mast({0, foot, z + run * 0.05f}, s.tower * 1.15f, 2.8f);
    // The 2.8 repeats the height of the first storey, on whose roof this mast stands; change both
    // together.
    if (Dice(40, 2)) Mast({0, deck + 2.8f, z - run * 0.44f}, s.tower * 0.7f, 1.8f);
    m.place = mat4(1);
    Crane({-w + 1, deck, z - run * 0.75f}, 7, 9, 2.6f);
  }

  void Sponsons() {
    for (int i = 0; i < s.sideGuns; ++i)
      for (const float side : SIDES) {
        // Spreads the guns evenly: with six, the first stands at -0.35 of the length and the
        // others follow at steps of 0.14.
        const vec3 platform(side * (w + 1.2f), floor - 2.4f, mix(-l * 0.42f, l * 0.42f, (i + 0.5f) / s.sideGuns));
        m.Brush(dark);
        m.Slab(Ellipse(5.6f, 5.6f, 12), platform, 0.6f);
        m.Tube(platform + vec3(-side * 3.5f, -3, 0), platform + vec3(side * 0.8f, 0.05f, 0), 0.5f, 0.3f, 6);
        sideGuns.push_back(platform + vec3(0, 0.6f, 0));
        SmallGun(sideGuns.back(), side * 1.5f, 0.8f);
        // Halfway to the next gun. The last gun has no such gap, hence the `continue`; the others
        // hold boats and pairs of flak by turns, starting with a boat.
        const vec3 next(side * (w + 0.6f), floor - 1.6f, platform.z + l * 0.42f / s.sideGuns);
        if (i + 1 == s.sideGuns) continue;
        const OnlyWhen near(m, Seen::Near);
        if (i % 2) {
          m.Brush(dark);
          for (const float off : {-2.6f, 2.6f}) {
            m.Slab(Ellipse(3.6f, 3.6f, 10), next + vec3(0, 0, off), 0.3f);
            Flak(next + vec3(0, 0.3f, off), 1.6f);
          }
        } else {
          Boat({side * (b * 0.5f + 2.3f), s.freeboard + 1.4f, next.z}, 9, true);
        }
      }
  }

  void Planes() {
    const int across = w > 21 ? 3 : 2, rows = std::clamp(int(l / 58), 2, 5);
    for (int i = 0; i < rows * across; ++i) {
      // Three abreast stand at -14.6, 0 and 14.6, and every other row is shifted by 2 to stagger
      // them. The integer division gives the row.
      const float x = (i % across - (across - 1) / 2.f) * 14.6f + (i / across % 2 ? 1.5f : -0.5f);
      AddPlane(m, {x, deck, -l * 0.43f + float(i / across) * 12.5f}, 0.1f * (i % across - 1), s.planes);
    }
    AddPlane(m, {w * 0.2f, deck, l * 0.29f}, 0, s.planes);
    AddPlane(m, {w * 0.42f, deck, l * 0.19f}, -0.1f, s.planes);
  }

  // Set after the Shipwright base, whose values they use, and in this order, since `deck` needs
  // `floor`. A freeboard of 9 gives 14.58 and 15.68.
  const float floor = s.freeboard * 1.62f, deck = floor + 1.1f,
              w = b * 0.6f;   // of the flight deck: underside, top, half its width
};

}

ShipModel BuildCarrier(const ShipSpec& spec) { return Carrier(spec).Build(); }

}
