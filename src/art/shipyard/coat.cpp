// Paints as patches over a ship: camouflage, ornaments, deck marks, rust.
#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>

#include "art/shipyard/shipwright.h"

namespace view {

using glm::mix, glm::smoothstep;

namespace {

// The same pair gives the same number on each run, from 0 to 1 with both ends possible, so a ship
// painted again looks the same. Sums wrap in unsigned arithmetic, which makes negative x and y
// usable.
float Hash(int x, int y) {
  std::uint32_t h = std::uint32_t(x) * 374761393u + std::uint32_t(y) * 668265263u + 7;
  h = (h ^ (h >> 13)) * 1274126177u;
  return float((h ^ (h >> 16)) & 0xffff) / 65535.f;
}
float Part(float x) { return x - std::floor(x); }
// Metres from an edge; the shader sharpens it
float Inside(float distance) { return std::clamp(0.5f - distance * 1.8f, 0.f, 1.f); }

// The coat is 1.14 times as long as the ship, so aft runs from about -0.01 to 1.13 of her length,
// and up can lie above deck.
struct Spot {                    // of a side
  float aft, up, deck, length;   // metres behind the bow, above the water; height of the deck there
};

// The nearest of scattered points, and how much nearer it is than the next.
struct Cell {
  float gap;
  int hash, next;
};
// Each unit square holds one point, moved about by Hash, so the square of p and its eight
// neighbours are searched. Distance is summed along slanted axes: an offset of (1, 0) counts 1,
// (0, 1) counts 1.4 and (-0.4, 1) counts 1, which makes the borders straight. On a border gap
// falls to 0.
Cell NearestCell(vec2 p) {
  float first = 1e9f, second = 1e9f;
  int hash = 0, next = 0;
  const ivec2 middle = glm::floor(p);
  for (int y = middle.y - 1; y <= middle.y + 1; ++y)
    for (int x = middle.x - 1; x <= middle.x + 1; ++x) {
      const vec2 to = vec2(x, y) + vec2(Hash(x, y), Hash(y + 91, x)) - p;
      const float distance = std::abs(to.x + to.y * 0.4f) + std::abs(to.y);
      const int own = int(Hash(x + 17, y) * 1000);
      if (distance < first) {
        // The old nearest point must move to second place before it is overwritten, or gap would
        // be 0.
        second = first;
        next = hash;
        first = distance;
        hash = own;
      } else if (distance < second) {
        second = distance;
        next = own;
      }
    }
  return {second - first, hash, next};
}

// The three parts are shares of the livery's three tones. 2 m below the deck the first distance is
// -1.2 and the belt is full; at the deck it is 0.8 and the belt is gone.
vec3 Belt(const Spot& at) {   // a hull of another colour, with a line above it
  const float below = at.deck - at.up;
  return {Inside(0.8f - below), Inside(std::abs(below - 0.95f) - 0.16f), 0};
}
// x counts periods; multiplying by period turns the distance back into metres, which Inside
// expects. With part 0.46 and period 17 a stripe is 7.8 m wide.
float Stripe(float x, float part, float period) {   // the first part of each period
  return Inside((std::abs(Part(x) - part / 2) - part / 2) * period);
}
vec3 Dazzle(const Spot& at) {
  // Leaning zones 24 m long, with the stripes slanted the other way in the next one: 30 m aft and
  // 2 m up gives 1.34, so part 1 and slant 1, while 10 m aft gives part 0 and slant -1.
  const float part = std::floor(at.aft / 24 + at.up * 0.045f), slant = std::fmod(part, 2.f) * 2 - 1;
  // The second tone repeats the phase of the first and shows only past 0.48 of it, clear of the
  // first stripe, which ends at 0.46. Change both expressions together.
  return {Stripe(at.aft / 17 + slant * at.up * 0.095f + part * 0.37f, 0.46f, 17),
          Stripe(at.aft / 9.5f - slant * at.up * 0.07f + part * 0.61f, 0.3f, 9.5f) *
              float(Part(at.aft / 17 + slant * at.up * 0.095f + part * 0.37f) > 0.48f),
          0};
}
vec3 Splinter(const Spot& at) {
  const Cell cell = NearestCell(vec2(at.aft * 13 / at.length + at.up * 0.05f, at.up * 22 / at.length));
  const int tone = cell.hash % 4, next = cell.next % 4;
  // On a border either tone gets half, so the cells meet without a jump. Away from it the share
  // climbs to 1, on a ship of 260 m at a gap of 0.05. Tone 0 is dropped on return and leaves all
  // three parts at 0.
  const float inside = tone == next ? 1 : std::min(0.5f + cell.gap * at.length / 26, 1.f);
  vec4 parts(0);
  // The neighbour is written first, so that with equal tones the cell's own 1 stays.
  parts[next] = 1 - inside;
  parts[tone] = inside;
  return {parts.y, parts.z, parts.w};
}
vec3 Patches(const Spot& at) {
  // The second field is read elsewhere in the noise, so its patches do not follow the first one's.
  // The factor 14 sets how sharp the edges are: the first tone begins at a = 0.04 and is full at
  // 0.08.
  const float a = Layered(vec2(at.aft * 0.042f, at.up * 0.10f), 3),
              c = Layered(vec2(at.aft * 0.05f + 40, at.up * 0.11f + 9), 3);
  return {Inside((0.06f - a) * 14), Inside((0.13f - c) * 14), Inside((0.20f + a * 0.8f + c * 0.4f) * 14)};
}
vec3 Waves(const Spot& at) {
  const float swell = at.up + 1.1f * sinf(at.aft * 0.115f) + 0.5f * sinf(at.aft * 0.27f + 1), top = at.deck * 0.52f;
  if (at.up > at.deck + 0.3f) return vec3(0);
  return {Inside(swell - top), Inside(std::abs(swell - top - 0.55f) - 0.2f),
          Inside(std::abs(swell - top - 1.3f) - 0.1f) + Inside(std::abs(swell - top * 0.5f) - 0.16f)};
}
vec3 Trim(const Spot& at) {   // lines along the deck, a coloured belt, scrolls at the bow
  if (at.up > at.deck + 0.3f) return vec3(0);
  // With its edges given backwards, smoothstep falls as aft grows: the belt's top is 3.8 m at the
  // bow, 3 m at 13 m aft and 2.2 m from 26 m on.
  const float below = at.deck - at.up, belt = 2.2f + 1.6f * smoothstep(26.f, 0.f, at.aft);
  float scroll = 0;
  // Past 34 m size would turn negative and the scrolls would grow again.
  if (at.aft < 34) {
    const float middle = at.deck * 0.55f, size = at.deck * 0.2f * (1 - at.aft / 34);
    scroll = std::max(Inside(std::abs(at.up - middle - size * sinf(at.aft * 0.42f)) - 0.13f),
                      Inside(std::abs(at.up - middle + size * sinf(at.aft * 0.42f)) - 0.13f));
  }
  return {std::max({Inside(std::abs(below - 1.5f) - 0.2f), Inside(std::abs(below - 2.05f) - 0.07f), scroll}),
          Inside(at.up - belt), Inside(std::abs(at.up - belt - 0.2f) - 0.12f)};
}
float Sparkle(vec2 p, float cell, float size, int salt) {   // a star with four points in some of the cells
  const vec2 scaled = p / cell, corner = glm::floor(scaled);
  const int x = int(corner.x), y = int(corner.y) + salt * 131;
  if (Hash(x, y) < 0.45f) return 0;
  const float r = size * (0.5f + Hash(y, x));
  const vec2 off = glm::abs((scaled - corner - 0.5f - 0.4f * (vec2(Hash(x + 5, y), Hash(x, y + 5)) - 0.5f)) * cell);
  // On the axes this outline lies r from the middle, but at a diagonal only r / 4 along each axis,
  // which draws out the four points.
  return Inside((std::sqrt(off.x) + std::sqrt(off.y) - std::sqrt(r)) * 0.9f);
}
vec3 Stars(const Spot& at) {
  const vec2 p(at.aft, at.up);
  const float river = std::abs(at.up - at.deck * 0.62f - 2.6f * sinf(at.aft * 0.045f)) / 3.2f +
                      Layered(p * vec2(0.12f, 0.3f), 2) * 0.9f;
  return {std::max(Sparkle(p, 3.4f, 0.7f, 1), Sparkle(p + 1.3f, 9, 2.6f, 2)), Inside((river - 0.42f) * 2) * 0.99f,
          Sparkle(p + 3.f, 14, 4.4f, 3)};
}
vec3 Petals(const Spot& at) {
  const vec2 p(at.aft, at.up);
  const auto bloom = [&](float cell, float size, int salt, bool isHeart) {
    const vec2 scaled = p / cell, corner = glm::floor(scaled);
    const int x = int(corner.x), y = int(corner.y) + salt * 77;
    // Flowers thin out towards the stern: about 30% of the cells stay empty at the bow and 80% at
    // her full length.
    if (Hash(x, y) < 0.3f + at.aft / at.length * 0.5f) return 0.f;
    const vec2 off = (scaled - corner - 0.5f) * cell;
    // The absolute sine of 2.5 times the angle swells five times in a turn and agrees at both ends
    // of the range of atan2, so five petals close without a seam.
    const float angle = std::atan2(off.y, off.x) + Hash(y, x) * 6,
                r = size * (0.65f + 0.35f * std::abs(sinf(angle * 2.5f)));
    return Inside(glm::length(off) - (isHeart ? size * 0.24f : r));
  };
  // The first and last calls must agree in cell, size and salt, or the hearts would leave their
  // flowers.
  return {std::max(bloom(5.2f, 1.7f, 1, false), bloom(2.6f, 0.5f, 2, false)),
          Inside(at.up - at.deck * 0.24f - 0.8f * sinf(at.aft * 0.2f)) * float(at.up < at.deck),
          bloom(5.2f, 1.7f, 1, true)};
}
vec3 Scales(const Spot& at) {
  constexpr float kWide = 2.6f, kHigh = 1.3f;
  const int row = int(std::floor(at.up / kHigh));
  // The scale of the row above goes first because it hangs over this one: it reaches 1.66 m down
  // from the top of its own row, so 0.36 m into this row.
  for (int above = 1; above >= 0; --above) {   // each scale covers a part of those below it
    const float x = at.aft / kWide + (row + above) % 2 * 0.5f, off = (Part(x) - 0.5f) * kWide,
                down = (row + above + 1) * kHigh - at.up;
    const float edge = std::sqrt(off * off * 1.25f + down * down) - kHigh * 1.28f;
    if (edge > 0 && above) continue;
    // Tones go in groups of three scales: column 7 in row 2 gives 7 / 3 + 2 = 4, so tone 1. Tone 2
    // stays bare.
    const int tone = (int(std::floor(x)) / 3 + row + above) % 3;
    return edge > -0.2f ? vec3(0, 0, 1) : vec3(tone == 0, tone == 1, 0);
  }
  return vec3(0);
}
vec3 Cracks(const Spot& at) {
  const Cell cell = NearestCell(vec2(at.aft / 9, at.up / 5.5f));
  // The borders are the cracks, full up to a gap of 0.045 and gone at 0.125. A cell can carry both
  // other tones, as hash 6 does.
  return {Inside((cell.gap - 0.085f) * 7), cell.hash % 3 == 0, cell.hash % 5 == 1};
}
vec3 Flames(const Spot& at) {
  const float tongue = std::abs(Part(at.up / 3.4f + 0.16f * sinf(at.aft * 0.13f)) - 0.5f) * 2,
              wobble = Noise(vec2(at.up * 0.35f, 3));
  // Where tongue is 0 on a ship of 200 m, reach is 20 m and the tones end at 20, 13.2 and 7.2 m,
  // each within the one before.
  const float reach = at.length * (0.10f + 0.34f * powf(tongue, 1.4f) * (0.75f + 0.5f * wobble));
  if (at.up > at.deck + 0.3f) return vec3(0);
  return {Inside((at.aft - reach) * 0.4f), Inside((at.aft - reach * 0.66f) * 0.4f),
          Inside((at.aft - reach * 0.36f) * 0.4f)};
}
vec3 Sparks(const Spot& at) {   // rockets burst
  const vec2 p(at.aft / 19, at.up / 11), corner = glm::floor(p);
  const int x = int(corner.x), y = int(corner.y);
  const vec2 off = (p - corner - vec2(0.35f + 0.3f * Hash(x, y), 0.35f + 0.3f * Hash(y, x))) * vec2(19, 11);
  // ray is the distance in metres from the middle line of the nearest of 14 rays. Their number
  // must be whole for the circle to close.
  const float r = glm::length(off), size = 4.4f + 1.6f * Hash(x + 3, y),
              ray = std::abs(Part(std::atan2(off.y, off.x) / glm::two_pi<float>() * 14) - 0.5f) * r *
                    glm::two_pi<float>() / 14;
  const float burst =
      r < size && r > size * 0.16f ? Inside(ray - 0.08f - 0.16f * r / size) * float(Part(r * 0.62f) < 0.72f) : 0;
  const int tone = int(Hash(x, y + 7) * 3);
  return {burst * (tone == 0), burst * (tone == 1),
          std::max(burst * (tone == 2), Sparkle({at.aft, at.up}, 4, 0.5f, 5))};
}

using Painter = vec3 (*)(const Spot&);
// Indexed by the livery's pattern, so the order must follow that enumeration. The null entry means
// no pattern, and PaintCoat tests for it before calling.
constexpr Painter kPainters[] = {nullptr, Belt,   Dazzle, Splinter, Patches, Waves, Trim,
                                 Stars,   Petals, Scales, Cracks,   Flames,  Sparks};

std::uint32_t Packed(vec3 parts, float rust) {
  // Clamping comes before the shifts, since a part above 1 would run into the next byte. Rust has
  // the top byte, where AddRust reads it.
  const glm::uvec4 c = glm::clamp(vec4(parts, rust), 0.f, 1.f) * 255.f;
  return c.r | c.g << 8 | c.b << 16 | c.a << 24;
}

// A number of two digits, one high, about its middle.
float Digits(int number, vec2 p) {
  static constexpr std::uint8_t bars[] = {0x77, 0x24, 0x5d, 0x6d, 0x2e,
                                          0x6b, 0x7b, 0x25, 0x7f, 0x6f};   // as on the hull
  // Tens stand left of 0 and units right; hundreds are dropped, so 107 shows as 07.
  const int digit = p.x < 0 ? number / 10 % 10 : number % 10;
  const vec2 at(p.x < 0 ? p.x + 0.7f : p.x - 0.1f, p.y);
  if (at.x < 0 || at.x > 0.6f || at.y < 0 || at.y > 1) return 0;
  const bool left = at.x < 0.15f, right = at.x > 0.45f, high = at.y > 0.5f;
  const int set = bars[digit];
  return ((set & 1) && at.y > 0.85f) || ((set & 8) && std::abs(at.y - 0.5f) < 0.075f) || ((set & 64) && at.y < 0.15f) ||
         ((set & 2) && left && high) || ((set & 4) && right && high) || ((set & 16) && left && !high) ||
         ((set & 32) && right && !high);
}

// Marks of a flight deck: white, yellow, dark. x to port, z to the bow.
vec3 DeckMarks(const ShipSpec& s, vec2 p) {
  const float half = s.beam * 0.6f, l = s.length, z = p.y / l;
  const auto line = [](float distance, float width) { return Inside(std::abs(distance) - width); };
  float white = line(p.x, 0.4f) * float(Part(p.y / 14) < 0.55f && std::abs(z) < 0.44f), yellow = 0, black = 0;
  white = std::max(white, line(std::abs(p.x) - half * 0.78f, 0.22f) * float(std::abs(z) < 0.46f));
  for (const float lift : {-0.18f, 0.22f}) {
    const vec2 off = glm::abs(vec2(p.x, p.y - lift * l)) - vec2(6.2f);
    const float edge = std::max(off.x, off.y);
    black = std::max(black, line(edge, 0.2f));
    yellow = std::max(yellow, line(edge + 0.9f, 0.16f) * float(Part((p.x + p.y) / 1.6f) < 0.6f));
    // White drawn so far is wiped from the lift and 1 m around it, so this has to follow the long
    // lines.
    if (edge < 1) white = 0;
  }
  if (z < -0.46f) white = Part(p.x / 3) < 0.5f;   // the round-down
  if (z > -0.40f && z < -0.20f)
    black = std::max(black, line(Part(p.y / 7) * 7 - 3.5f, 0.1f));                     // wires that catch aircraft
  if (z > 0.27f) black = std::max(black, line(std::abs(p.x) - half * 0.42f, 0.16f));   // catapults
  black = std::max(black, 0.4f * smoothstep(0.1f, 0.5f, Noise(vec2(p.x * 0.8f, p.y * 0.02f))) *
                              float(z < 0.1f && std::abs(p.x) < 7));   // rubber
  if (s.country == 6) {                                                // a carpet's border
    const float border = std::abs(p.x) - half * 0.60f, wave = std::abs(Part(p.y / 6) - 0.5f) * 3;
    yellow = std::max(yellow, line(border - wave + 0.75f, 0.3f) * float(std::abs(z) < 0.45f));
  }
  // x runs to port, so it is negated to put the tens on the left for a reader who faces the bow.
  if (z > 0.30f && z < 0.43f)
    white = std::max(white, Digits(s.number, vec2(-p.x, p.y - 0.33f * l) / (half * 0.62f)));   // read from astern
  if (s.country == 6) {                                                                        // and its middle
    const vec2 off = glm::abs(vec2(p.x, (Part(p.y / 16) - 0.5f) * 16));
    if (std::abs(z) < 0.2f) {
      yellow = std::max(yellow, line(off.x + off.y * 0.6f - 3.4f, 0.22f));
      white = std::max(white * 0, line(off.x + off.y * 0.6f - 1.8f, 0.4f));
    }
  }
  if (s.id % 100 >= 16)
    yellow =
        std::max(yellow, line(p.x - half * 0.25f - (p.y + l * 0.1f) * 0.13f, 0.3f) * float(z > -0.42f && z < 0.17f));
  return {white, yellow, black};
}

// Only the top byte of a texel changes and the larger value stays, so crossing streaks do not add
// up and the paint below is kept.
void AddRust(Coat& coat, const HullLines& hull, const ShipSpec& s) {
  const bool isNeat = s.livery.pattern == Livery::Trim || s.livery.dress != Dress::Working;
  const auto streak = [&](float t, float from, float length, float strength) {
    // Columns are measured as in PaintCoat, so coat.length must be set by now, and from has to lie
    // below Coat::kTop.
    const int x = int((hull.Point(t, from, 1).z / coat.length + 0.5f) * Coat::kLength),
              top = int(from / Coat::kTop * Coat::kHeight);
    for (int y = top; y >= 0 && top - y < length / Coat::kTop * Coat::kHeight; --y) {
      const float part = (top - y) / (length / Coat::kTop * Coat::kHeight);
      for (int side = -1; side <= 1; ++side) {
        if (x + side < 0 || x + side >= Coat::kLength) continue;
        std::uint32_t& texel = coat.parts[std::size_t(y) * Coat::kLength + x + side];
        // Rust fades down the streak. Half way down at strength 0.5, a neat ship gets 0.3 * 0.5 *
        // 0.5 = 0.075 in the middle column, stored as 19.
        const float rust = (isNeat ? 0.3f : 1) * strength * (1 - part) * (side ? 0.4f : 1);
        texel = (texel & 0xffffff) | std::uint32_t(std::max(float(texel >> 24), rust * 255)) << 24;
      }
    }
  };
  for (int i = 0; i < 60; ++i) {
    const float t = 0.04f + 0.9f * Hash(i, s.id), deck = hull.Deck(t);
    streak(t, deck - 0.5f - deck * 0.5f * Hash(i, 3), 1.2f + 4.5f * Hash(i, 4), 0.2f + 0.5f * Hash(i, 5));
  }
  for (int i = -2; i <= 2; ++i)
    streak(0.945f + i * 0.0016f, hull.Deck(0.945f) * 0.72f, 6, 0.85f - 0.2f * std::abs(i));   // below the anchors
}

}

// The side takes the first half of the rows and the flight deck the second, which stays 0 unless
// she is a carrier. Both share their columns, so one z serves both.
std::shared_ptr<const Coat> PaintCoat(const ShipSpec& s) {
  Coat coat{
      .length = s.length * 1.14f, .width = s.beam * 1.7f, .tones = {s.livery.first, s.livery.second, s.livery.third}};
  const HullLines hull(s);
  const Painter painter = kPainters[s.livery.pattern];
  coat.parts.resize(std::size_t(Coat::kLength) * Coat::kHeight * 2);
  for (int x = 0; x < Coat::kLength; ++x) {
    // The coat is longer than the ship, so the columns beyond her take the deck height of her
    // ends.
    const float z = ((x + 0.5f) / Coat::kLength - 0.5f) * coat.length,
                deck = hull.Deck(std::clamp(hull.T(z), 0.f, 1.f));
    for (int y = 0; y < Coat::kHeight; ++y) {
      if (painter)
        coat.parts[std::size_t(y) * Coat::kLength + x] =
            Packed(painter({s.length * 0.56f - z, (y + 0.5f) / Coat::kHeight * Coat::kTop, deck, s.length}), 0);
      if (s.kind == ShipClass::Carrier)
        coat.parts[std::size_t(y + Coat::kHeight) * Coat::kLength + x] =
            Packed(DeckMarks(s, {((y + 0.5f) / Coat::kHeight - 0.5f) * coat.width, z}), 0);
    }
  }
  // Rust comes last, because painting a texel sets its rust byte to 0.
  AddRust(coat, hull, s);
  return std::make_shared<const Coat>(std::move(coat));
}

}
