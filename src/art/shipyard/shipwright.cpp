// Hulls: plating, decks, numbers, moorings, rails.
#include "art/shipyard/shipwright.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <string>

namespace view {

using glm::mix;

// Builds a warship's mesh from her spec, out of parts that different kinds of ship can share.
// Build lets the subclass compose the ship, then adds what depends on the finished whole, such as
// the lines between her masts. Places along the hull are given as t, from 0 at the stern to 1 at
// the bow, and the hull lines turn them into points in metres. The parts draw into one mesh
// builder, whose brush stays set until it is changed. The spec is held by reference, so it must
// outlive the builder.
Shipwright::Shipwright(const ShipSpec& spec)
    : s(spec),
      yard(YardOf(spec.country)),
      hull(spec),
      l(spec.length),
      b(spec.beam),
      dark(spec.paint * 0.72f),
      light(spec.paint * 1.16f) {}

// Hashes the ship's id and the salt in unsigned arithmetic, where overflow simply wraps. The last
// shift leaves 24 bits, so the int is not negative and the result lies between 0 and sides - 1.
// `sides` must be above zero.
int Shipwright::Dice(int salt, int sides) const {
  std::uint32_t h = std::uint32_t(s.id) * 2654435761u + std::uint32_t(salt) * 40503u;
  h = (h ^ (h >> 15)) * 2246822519u;
  return int((h ^ (h >> 13)) >> 8) % sides;
}

ShipModel Shipwright::Build() {
  // Compose has to come first: until it has run, mastTops is empty and Rigging would know only the
  // bow and the stern.
  Compose();
  DressUp();
  Radars();
  Rigging();
  return {{Finish(m, PaintCoat(s)), mounts, int(radars.size())}, s, sideGuns, tubes, funnels, hull.Deck(0.5f)};
}

// From the bow over her masts to the stern: aerials, or on a festive day flags or lanterns.
void Shipwright::Rigging() {
  // z grows towards the bow, so descending order makes each stay lead to the next mast aft instead
  // of crossing back.
  std::sort(mastTops.begin(), mastTops.end(), [](vec3 a, vec3 b) { return a.z > b.z; });
  std::vector<vec3> stays{{0, hull.Deck(0.98f) + 4, hull.Z(0.985f)}};
  stays.insert(stays.end(), mastTops.begin(), mastTops.end());
  stays.push_back({0, hull.Deck(0) + 4, hull.Z(0.012f)});
  for (std::size_t i = 0; i + 1 < stays.size(); ++i) {
    if (s.livery.dress != Dress::Working) {
      // Flags or lanterns hang from bow to stern, one for each full 3.2 m: a stay of 32 m asks for
      // 10.
      Lines(stays[i], stays[i + 1], int(glm::distance(stays[i], stays[i + 1]) / 3.2f));
    } else if (i > 0 && i + 2 < stays.size()) {
      const OnlyWhen close(m, Seen::Close);
      m.Brush(SOOT);
      for (const float x : {-1.6f, 0.f, 1.6f})
        m.Wire(stays[i] - vec3(x, 1.5f, 0), stays[i + 1] - vec3(x, 1.5f, 0), 0.028f);
    }
  }
}

// Hull

void Shipwright::Hull() {
  const std::vector<float> stations = hull.Stations();
  const int last = int(stations.size()) - 1;
  // Turns an even u into a t that falls on a station at each column of the sheet, so that breaks
  // in the deck line stay sharp. At u = 1 the index is held to last - 1 and the fraction becomes
  // 1, which keeps stations[i + 1] inside the list.
  const auto along = [&](float u) {
    const int i = std::min(int(u * last), last - 1);
    return mix(stations[i], stations[i + 1], u * last - i);
  };
  // `high` picks the scale for the whole strake: with high = 0 the range -1 to 0 is measured in
  // drafts, otherwise in heights of the deck at t. One strake can't span the waterline, hence the
  // separate calls below.
  const auto strake = [&](float side, float low, float high, int rows) {   // parts of the height; below 0: of the draft
    m.Sheet(last, rows, [&, side, low, high](float u, float v) {
      // Port runs backwards along u. Mirroring the hull turns the winding of its faces round, and
      // this turns it back.
      const float t = along(side > 0 ? 1 - u : u), up = mix(low, high, v);
      return hull.Point(t, up * (high > 0 ? hull.Deck(t) : s.draft), side);
    });
  };
  m.Brush(s.paint, Surface::Hull);
  for (const float side : SIDES) {
    strake(side, -1, 0, 2);
    strake(side, 0, 0.74f, 6);
    strake(side, 0.74f, 1, 2);
  }
  // Without a round stern the two sides end apart at t = 0, and the rows below close the gap with
  // a flat wall from 0.4 of the draft up to the deck.
  if (yard.hasRoundStern) return;
  constexpr int kRows = 8;
  const auto stern = [&](int row, float side) {
    return hull.Point(0, mix(-s.draft * 0.4f, hull.Deck(0), float(row) / kRows), side);
  };
  for (int row = 0; row < kRows; ++row) m.Quad(stern(row, 1), stern(row, -1), stern(row + 1, -1), stern(row + 1, 1));
}

void Shipwright::DeckPlan(Surface surface) {
  constexpr float kMargin = 0.75f;   // of steel
  const std::vector<float> stations = hull.Stations();
  for (std::size_t i = 0; i + 1 < stations.size(); ++i) {
    const float from = stations[i], to = stations[i + 1];
    // Two stations at almost the same t mark a break in the deck height. The quad between them
    // stands upright as a wall, so it gets the hull's paint and steel rather than decking.
    const bool isStep = to - from < 0.001f;
    m.Brush(isStep ? s.paint : s.deck, isStep ? Surface::Steel : surface);
    m.Quad(hull.Edge(from, -1, kMargin), hull.Edge(to, -1, kMargin), hull.Edge(to, 1, kMargin),
           hull.Edge(from, 1, kMargin));
    m.Brush(isStep ? s.paint : dark, Surface::Steel);
    for (const float side : SIDES) {
      // Swaps the outer and inner edge by side, so that both strips are drawn from starboard to
      // port like the deck quad and face the same way.
      const float right = side < 0 ? 0 : kMargin, left = kMargin - right;
      m.Quad(hull.Edge(from, side, right), hull.Edge(to, side, right), hull.Edge(to, side, left),
             hull.Edge(from, side, left));
    }
  }
}

void Shipwright::Ensign(vec3 foot) {
  // A ship of 150 m has size 1; the clamp takes over below 90 m and above 165 m.
  const float size = std::clamp(l / 150, 0.6f, 1.1f);
  const vec3 top = foot + vec3(0, 7, -1.2f) * size;
  m.Brush(s.flag);
  // u runs from the staff to the free end, v downwards. The ripple is multiplied by u, so the
  // cloth stays fixed at the staff and swings more the further out it is.
  const auto cloth = [&](float u, float v) {
    return top + size * vec3(0.5f * sinf(u * 6) * u, -0.2f - v * 2.3f - 0.5f * u, -0.2f - 3.9f * u);
  };
  for (const bool isStripe : {false, true}) {
    m.Brush(isStripe ? s.stripe : s.flag);
    // The stripe fills 0.36 to 0.64 of the height, and the two flag bands fill 0 to 0.36 and 0.64
    // to 1, so the three meet without overlapping.
    for (const float part : isStripe ? std::vector<float>{0.36f} : std::vector<float>{0, 0.64f}) {
      const float high = isStripe ? 0.28f : 0.36f;
      m.Sheet(5, 1, [&](float u, float v) { return cloth(u, part + v * high); });
      // The same cloth with u reversed is its back, which makes the flag visible from both sides.
      m.Sheet(5, 1, [&](float u, float v) { return cloth(1 - u, part + v * high); });
    }
  }
  const OnlyWhen near(m, Seen::Near);
  m.Brush(WHITE);
  m.Tube(foot, top, 0.11f, 0.06f, 5);
  m.Brush(BRASS);
  m.Dome(top, vec3(0.2f), 6);
}

// `at`: where a point of the writing stands, in parts of its height, and how far off the wall.
void Shipwright::Number(const std::function<vec3(vec2, float)>& at) {
  // the seven bars of a digit (left, low, right, high), and which of them each digit uses
  static constexpr vec4 bars[] = {{0, 0.84f, 0.6f, 1},     {0, 0.5f, 0.16f, 1}, {0.44f, 0.5f, 0.6f, 1},
                                  {0, 0.42f, 0.6f, 0.58f}, {0, 0, 0.16f, 0.5f}, {0.44f, 0, 0.6f, 0.5f},
                                  {0, 0, 0.6f, 0.16f}};
  static constexpr std::uint8_t digits[] = {0x77, 0x24, 0x5d, 0x6d, 0x2e, 0x6b, 0x7b, 0x25, 0x7f, 0x6f};
  // The shadow goes a little right and down and lies 0.16 off the wall, the digit 0.24, so the
  // digit stays in front and the two never share a plane.
  for (const bool isShadow : {true, false}) {
    m.Brush(isShadow ? vec3(0.06f) : vec3(0.88f));
    const auto point = [&](float x, float y) {
      return at(vec2(x, y) + (isShadow ? vec2(0.07f, -0.07f) : vec2(0)), isShadow ? 0.16f : 0.24f);
    };
    // This start centres a number of two digits: they cover -0.7 to -0.1 and 0.15 to 0.75. Longer
    // numbers grow to the right.
    float x = -0.7f;
    // Each character is used as an index into the table, so the number must not be negative: a
    // minus sign is no digit.
    for (const char digit : std::to_string(s.number)) {
      for (int i = 0; i < 7; ++i)
        if (digits[digit - '0'] >> i & 1) {
          constexpr int kParts = 3;   // so that it follows the hull
          const vec2 low(bars[i].x + x, bars[i].y), size = vec2(bars[i].z - bars[i].x, bars[i].w - bars[i].y);
          // The bar is cut along its longer side only. The top bar measures 0.6 by 0.16, so step
          // is (0.2, 0) and each part is 0.2 by 0.16.
          const vec2 step = size.x > size.y ? vec2(size.x / kParts, 0) : vec2(0, size.y / kParts),
                     part = glm::max(step, vec2(size.x > size.y ? 0 : size.x, size.x > size.y ? size.y : 0));
          for (int j = 0; j < kParts; ++j) {
            const vec2 a = low + step * float(j), c = a + part;
            m.Quad(point(a.x, a.y), point(c.x, a.y), point(c.x, c.y), point(a.x, c.y));
          }
        }
      x += 0.85f;
    }
  }
}

void Shipwright::HullNumber() {
  const float size = s.freeboard * 0.5f;
  for (const float side : SIDES)
    Number([&](vec2 p, float off) {   // read from outside, so port runs aft
      // p.x is in digit heights and t in ship lengths, hence the factor size / l: with digits of 4
      // m on a ship of 200 m, one unit moves t by 0.02.
      return hull.Point(0.86f - side * p.x * size / l, s.freeboard * 0.58f + p.y * size, side) + vec3(side * off, 0, 0);
    });
}

// Her country's arms, in gold, on both bows.
void Shipwright::Crest() {
  const float t = 0.955f, y = hull.Deck(t) * 0.86f, size = std::clamp(s.freeboard * 0.15f, 0.5f, 1.3f);
  for (const float side : SIDES) {
    // Two short steps along the plating, forward and up, give the local directions of the hull, so
    // the arms lie flat on the flare of the bow.
    const vec3 at = hull.Point(t, y, side), along = hull.Point(t + 0.004f, y, side) - at,
               up = hull.Point(t, y + 0.4f, side) - at;
    // Forward cross up points to starboard, and multiplying by -side turns the normal outwards on
    // either side.
    const vec3 out = glm::normalize(glm::cross(along, up)) * -side, x = glm::normalize(along), z = glm::normalize(up);
    m.Brush(BRASS);
    m.Disc(at + out * 0.10f, out, size, 14);
    // A black band colour means that she has none, so a fixed blue is used.
    m.Brush(s.band == vec3(0) ? vec3(0.1f, 0.18f, 0.34f) : s.band * 0.6f);
    m.Disc(at + out * 0.15f, out, size * 0.82f, 14);
    m.Brush(BRASS * 1.15f);
    // The star has country + 3 points, and its corners alternate between a long and a short
    // radius. Country 2 gives 5 points, drawn as 10 triangles with corners 36 degrees apart.
    const int points = s.country + 3;
    const vec3 centre = at + out * 0.2f;
    for (int i = 0; i < points * 2; ++i) {
      const auto tip = [&](int corner) {
        const float angle = glm::pi<float>() * corner / points, r = size * (corner % 2 ? 0.30f : 0.72f);
        return centre + (x * sinf(angle) + z * cosf(angle)) * r;
      };
      m.Triangle(centre, tip(i), tip(i + 1), out, out, out);
    }
  }
}

void Shipwright::Moorings() {
  Crest();
  Decal();
  // Set after Crest and Decal, so those two are not limited by it. It holds until the method ends,
  // also through the early return for carriers.
  const OnlyWhen near(m, Seen::Near);
  // k scales the gear with the beam: 1 at 20 m, and never below 0.55 or above 1.4.
  const float bow = hull.Deck(0.93f), k = std::clamp(b / 20, 0.55f, 1.4f);
  for (const float side : SIDES) {
    const vec3 hawse = hull.Point(0.94f, bow * 0.74f, side), out(side, 0, 0.35f);
    m.Brush(dark);
    m.Tube(hawse - out * 0.4f, hawse + out * 0.22f, 0.75f * k, 0.6f * k, 10);
    m.Brush({0.12f, 0.12f, 0.13f});
    const vec3 crown = hull.Point(0.94f, bow * 0.74f - 1.9f * k, side) + out * 0.3f;
    m.Tube(hawse + out * 0.25f, crown, 0.17f * k, 0.21f * k, 6);
    for (const float arm : SIDES)
      m.Tube(crown, crown + vec3(side * 0.1f, 1.15f * k, arm * 0.95f * k), 0.26f * k, 0.1f, 5);
    const vec3 capstan(side * b * 0.075f, hull.Deck(0.905f), hull.Z(0.905f));
    m.Tube({side * b * 0.05f, hull.Deck(0.965f) + 0.15f, hull.Z(0.955f)}, capstan + UP * 0.3f, 0.13f * k, 0.13f * k,
           4);   // chain
    m.Brush(BRASS * 0.8f);
    m.Prism(Ellipse(1.5f * k, 1.5f * k, 10), capstan, 0.9f * k, 0.7f, {}, true);
    m.Prism(Ellipse(1.4f * k, 1.4f * k, 10), capstan + UP * 0.9f * k, 0.25f, 1, {}, true);
    m.Brush(dark);
    for (const float t : {0.03f, 0.09f, 0.86f, 0.955f}) {   // bollards
      const vec3 at = hull.Edge(t, side, 1.6f);
      for (const float z : SIDES)
        m.Tube(at + vec3(0, -0.1f, z * 0.55f), at + vec3(0, 0.75f, z * 0.55f), 0.23f, 0.27f, 6);
    }
  }
  if (s.kind == ShipClass::Carrier) return;
  const float breakwater = hull.Deck(0.86f);   // throws the seas aside
  m.Brush(light);
  for (const float side : SIDES) {
    // The wall forms a V with its point towards the bow, 1.3 m high in the middle and 0.78 m at
    // the ends. Each half is drawn in both windings, to be seen from ahead and from astern.
    const vec3 middle(0, breakwater, hull.Z(0.875f)), end = hull.Edge(0.835f, side, 1.2f), up(0, 1.3f, 0.5f);
    m.Quad(middle, middle + up, end + up * 0.6f, end);
    m.Quad(end, end + up * 0.6f, middle + up, middle);
  }
  // z is taken from the stem at deck height, not at the waterline, so the staff stands 1.5 m
  // behind the real tip of a raked bow.
  const vec3 jack(0, hull.Deck(0.985f), hull.Point(1, hull.Deck(1), 1).z - 1.5f);
  m.Brush(WHITE);
  m.Tube(jack, jack + vec3(0, 4.2f, 0.3f), 0.08f, 0.05f, 4);
  m.Brush(s.flag);
  m.Quad(jack + vec3(0, 4.1f, 0.3f), jack + vec3(0.2f, 3.9f, -1.7f), jack + vec3(0.2f, 2.8f, -1.7f),
         jack + vec3(0, 2.9f, 0.25f));
  m.Quad(jack + vec3(0, 2.9f, 0.25f), jack + vec3(0.2f, 2.8f, -1.7f), jack + vec3(0.2f, 3.9f, -1.7f),
         jack + vec3(0, 4.1f, 0.3f));
}

void Shipwright::HullSides() {
  const OnlyWhen close(m, Seen::Close);
  const std::vector<float> stations = hull.Stations();
  for (const float side : SIDES) {
    const vec3 out(side * 0.07f, 0, 0);
    const auto below = [&](float t, float metres) { return hull.Point(t, hull.Deck(t) - metres, side) + out; };
    m.Brush(dark);
    // Leaves out the first and last few stations. The bound is written as i + 4 because size() is
    // unsigned, and subtracting from a short list would wrap.
    for (std::size_t i = 3; i + 4 < stations.size(); ++i)   // the cable that keeps mines quiet
      for (const float depth : {0.75f, 0.98f}) m.Wire(below(stations[i], depth), below(stations[i + 1], depth), 0.075f);
    m.Brush(light);
    m.Tube(below(0.70f, 1.7f), below(0.62f, 1.7f), 0.17f, 0.13f, 5);   // boat boom, folded
    m.Brush(WHITE);                                                    // how deep she lies
    for (const float t : {0.035f, 0.972f})
      for (float y = 1.4f; y < hull.Deck(t) * 0.62f; y += 0.5f)
        m.Quad(hull.Point(t, y, side) + out * 2.f, hull.Point(t, y + 0.22f, side) + out * 2.f,
               hull.Point(t + side * 0.4f / l, y + 0.22f, side) + out * 2.f,
               hull.Point(t + side * 0.4f / l, y, side) + out * 2.f);
    m.Brush({0.06f, 0.05f, 0.05f});
    for (int i = 0; i < 22; ++i)
      m.Disc(below(0.08f + 0.038f * i, 0.35f) + out * 0.2f, {side, 0, 0}, 0.13f, 6);   // scuppers
    for (const float t : {0.30f, 0.52f, 0.74f}) {                                      // rungs down to the boats
      const float height = hull.Deck(t);
      m.Brush(light);
      for (float y = 1.2f; y < height; y += 0.4f)
        m.Wire(hull.Point(t, y, side) + out, hull.Point(t + 0.55f / l, y, side) + out, 0.04f);
    }
    const float t = 0.43f, foot = 1.1f, top = hull.Deck(t);   // gangway
    // The foot hangs 1.1 m above the water, and the stair runs 1.35 m aft for each metre it falls.
    // From a deck at 8 m it falls 6.9 m and runs about 9.3 m.
    const vec3 high = hull.Point(t, top, side) + out * 9.f, low = vec3(high.x, foot, high.z - (top - foot) * 1.35f);
    for (const float x : {0.f, 0.9f}) {
      const vec3 beside(side * x, 0, 0);
      m.Brush(WHITE);
      m.Tube(low + beside, high + beside, 0.09f, 0.09f, 4);
      m.Wire(low + beside + UP, high + beside + UP, 0.035f);
    }
    m.Brush(s.deck);
    // The 6.9 m of that example give 20 steps, hence 21 treads with both ends. The deck must be at
    // least 1.44 m high, since the loop divides by steps.
    const int steps = int((top - foot) / 0.34f);
    for (int i = 0; i <= steps; ++i)
      m.Box(mix(low, high, float(i) / steps) + vec3(side * 0.45f, 0.03f, 0), {0.86f, 0.05f, 0.34f});
    m.Box(low + vec3(side * 0.45f, -0.05f, -0.8f), {1.3f, 0.1f, 1.5f});
  }
}

void Shipwright::Rail(vec3 from, vec3 to, bool hasRings) {
  const float length = glm::distance(from, to);
  // Besides skipping stubs, this keeps normalize below from getting a vector of no length.
  if (length < 0.2f) return;
  // Rounds to the nearest number of bays of about 2.6 m: a rail of 7 m gets 3.
  const int parts = std::max(1, int(length / 2.6f + 0.5f));
  m.Brush(light);
  // No post is set at `to`, because in a chain or a ring of rails the next one starts there with
  // its own.
  for (int i = 0; i < parts; ++i)
    m.Wire(mix(from, to, float(i) / parts), mix(from, to, float(i) / parts) + UP * 1.08f, 0.045f);
  for (const float height : {0.55f, 1.08f}) m.Wire(from + UP * height, to + UP * height, 0.032f);
  if (!hasRings) return;
  const OnlyWhen close(m, Seen::Close);   // a life ring
  const vec3 centre = mix(from, to, 0.5f) + UP * 0.62f, way = glm::normalize(to - from);
  for (int i = 0; i < 8; ++i) {
    const float a = glm::quarter_pi<float>() * i, next = a + glm::quarter_pi<float>();
    // Segments 0 and 4, on opposite sides of the ring, are white and the other six orange.
    m.Brush(i % 4 ? vec3(0.92f, 0.36f, 0.12f) : WHITE);
    m.Wire(centre + (way * cosf(a) + UP * sinf(a)) * 0.34f, centre + (way * cosf(next) + UP * sinf(next)) * 0.34f,
           0.1f);
  }
}

void Shipwright::RailRound(const Outline& outline, vec3 base) {
  for (std::size_t i = 0; i < outline.size(); ++i) {
    // The modulo joins the last corner to the first, so the outline must not repeat its first
    // point. An empty outline draws nothing. The outline's y becomes z.
    const vec2 from = outline[i], to = outline[(i + 1) % outline.size()];
    Rail(base + vec3(from.x, 0, from.y), base + vec3(to.x, 0, to.y));
  }
}

}
