// What stands on a hull: houses, towers, masts, funnels, boats, cranes, sailors.
#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "art/planes.h"
#include "art/shipyard/shipwright.h"

namespace view {

using glm::mix;

// Returns the height of the roof's upper face, so that the next storey can stand on it: a base at
// 10 m and a height of 2.6 m give 12.8 m.
float Shipwright::Storey(const Outline& plan, vec3 base, float height, Fit fit) {
  constexpr float kRoof = 0.2f;
  m.Brush(s.paint, Surface::Steel);
  m.Prism(plan, base, height);
  if (fit == Windows) {
    m.Brush(GLASS, Surface::Glass);
    // The glass is a band round the whole plan, 5 cm outside the wall so that the wall does not
    // hide it.
    m.Prism(Grown(plan, 0.05f), base + UP * height * 0.45f, height * 0.34f);
  }
  const vec3 roof = base + UP * height;
  m.Brush(light);
  m.Slab(Grown(plan, 0.42f), roof, kRoof);
  // This holds until the function ends, so the rails, ports, doors and pipes below are all for
  // close views.
  const OnlyWhen close(m, Seen::Close);
  RailRound(Grown(plan, 0.34f), roof + UP * kRoof);
  for (std::size_t i = 0; i < plan.size() && fit == Ports; ++i) {
    const vec2 from = plan[i], to = plan[(i + 1) % plan.size()], way = to - from;
    const float length = glm::length(way);
    // A wall gets one place for each 2.3 m. Shorter walls get none, so the divisions by count
    // below are never reached with 0.
    const int count = int(length / 2.3f);
    // out points away from the house only if the plan's corners run in the expected turn, as those
    // from Bullet and Block have to.
    const vec3 out = vec3(way.y, 0, -way.x) / length, beside = vec3(way.x, 0, way.y) / length;
    if (count > 1) {   // a pipe, a fire hose
      m.Brush(dark);
      m.Wire(base + vec3(from.x, height * 0.86f, from.y) + out * 0.08f,
             base + vec3(to.x, height * 0.86f, to.y) + out * 0.08f, 0.06f);
      m.Brush({0.52f, 0.12f, 0.09f});
      // The box hangs just past the border between the first and second places, so it covers
      // neither port.
      const vec2 p = mix(from, to, 1.02f / count);
      m.Box(base + vec3(p.x, 0.8f, p.y) + out * 0.06f, {0.3f, 0.42f, 0.3f});
    }
    for (int j = 0; j < count; ++j) {
      const vec2 p = mix(from, to, (j + 0.5f) / count);
      const vec3 at = base + vec3(p.x, height * 0.58f, p.y) + out * 0.03f;
      // Places 2, 8, 14 and so on become doors. The height of the port is taken off again so that
      // the sill is 0.25 m above the base, and no port is drawn there.
      if (j % 6 == 2) {   // a door
        const vec3 half = beside * 0.42f, low = at - UP * (height * 0.58f - 0.25f), high = low + UP * 1.75f;
        m.Brush(dark);
        m.Quad(low - half, low + half, high + half, high - half);
        m.Brush(light);
        for (const float side : SIDES) m.Wire(low + half * side * 1.1f, high + half * side * 1.1f, 0.05f);
        continue;
      }
      m.Brush(light);
      m.Disc(at, out, 0.29f, 8);
      // Whether a port is lit follows from its place alone, so the same lights burn each time the
      // ship is built.
      const bool isLit = (int(at.z * 3) + j) % 3 == 0;
      m.Brush(isLit ? vec3(0.50f, 0.34f, 0.17f) : GLASS, isLit ? Surface::Lamp : Surface::Paint);
      m.Disc(at + out * 0.02f, out, 0.2f, 8);
    }
  }
  return roof.y + kRoof;
}

// The bridge and what rises above it, as her country builds; returns the height of its top.
float Shipwright::Tower(vec3 base, float width, float length, float height) {
  constexpr float kStorey = 2.6f;
  const float z = base.z, peak = base.y + height;
  // Positive aft moves a part towards the stern, so the negative values below move it towards the
  // bow.
  const auto at = [&](float y, float aft = 0) { return vec3(base.x, y, z - aft); };
  // top is the running height: each storey starts there and moves it up, and the bridge changes it
  // too. The order of the calls is therefore the order of the floors.
  float top = base.y;
  const auto bridge = [&](float wide, float deep) {   // with wings from side to side
    // The deck height is kept before Storey raises top, because the wings, lamps and sailor belong
    // at the foot of the bridge.
    const float y = top;
    top = Storey(Bullet(width * wide, length * deep), at(top), kStorey, Windows);
    m.Brush(dark);
    m.Slab(Block(width * wide + 5, 2.4f, 0.6f), at(y - 0.1f, -length * deep * 0.12f), 0.2f);
    const OnlyWhen close(m, Seen::Close);
    RailRound(Block(width * wide + 4.8f, 2.2f, 0.6f), at(y + 0.1f, -length * deep * 0.12f));
    for (const float side : SIDES)
      Searchlight(at(y + 0.1f, -length * deep * 0.12f) + vec3(side * (width * wide / 2 + 1.6f), 0, 0), side * 0.9f);
    Sailor(at(y + 0.1f, -length * deep * 0.12f) + vec3(width * wide / 2 + 0.7f, 0, 0.3f), 5);
  };
  switch (s.style) {
    case TowerStyle::Stepped:
      top = Storey(Bullet(width * 1.1f, length), at(top), kStorey, Ports);
      bridge(1, 0.86f);
      // Floors are added until less than 0.6 of a storey is missing, so the tower can end a little
      // above or below peak; the height returned is the one reached.
      for (int i = 0; top < peak - kStorey * 0.6f; ++i) {
        // Whole division makes floors shrink in pairs: 0.80 for the first, 0.67 for the next two,
        // then 0.56 for two more.
        const float size = 0.80f * powf(0.84f, float((i + 1) / 2));
        if (i % 3 == 1) {   // a platform for lamps and light guns
          const Outline platform = Block(width * size + 4.4f, length * size * 0.6f, 1);
          m.Brush(dark);
          m.Slab(platform, at(top, 0.8f), 0.22f);
          // Platforms come at i = 1, 4, 7 and so on. The first carries light guns and those above
          // it searchlights.
          for (const float side : SIDES)
            i < 3 ? Flak(at(top + 0.2f, 0.8f) + vec3(side * (width * size * 0.5f + 0.95f), 0, 0), 0.95f)
                  : Searchlight(at(top + 0.2f, 0.8f) + vec3(side * (width * size * 0.5f + 1), 0, 0), side);
          const OnlyWhen close(m, Seen::Close);
          RailRound(Grown(platform, -0.1f), at(top + 0.2f, 0.8f));
        }
        top = Storey(Bullet(width * size, length * size * 0.8f), at(top, 0.4f), kStorey, i % 3 == 2 ? Windows : Ports);
      }
      break;
    case TowerStyle::Round: {
      top = Storey(Bullet(width * 1.1f, length), at(top), kStorey, Ports);
      bridge(1, 0.8f);
      const float drum = width * 0.66f;
      m.Brush(s.paint, Surface::Steel);
      m.Prism(Ellipse(drum, drum, 20), at(top), peak - top, 0.84f, {}, true);
      for (const float part : {0.30f, 0.72f}) {
        const float y = mix(top, peak, part);
        m.Brush(light);
        m.Slab(Ellipse(drum * 1.5f, drum * 1.5f, 20), at(y), 0.25f);
        m.Brush(GLASS, Surface::Glass);
        m.Prism(Ellipse(drum * 1.04f, drum * 1.04f, 20), at(y + 1.1f), 0.9f);
        const OnlyWhen close(m, Seen::Close);
        RailRound(Ellipse(drum * 1.46f, drum * 1.46f, 14), at(y + 0.25f));
      }
      m.Brush({0.80f, 0.82f, 0.85f});   // an observatory
      m.Prism(Ellipse(drum * 1.12f, drum * 1.12f, 18), at(peak), 0.9f, 1, {}, true);
      m.Dome(at(peak + 0.9f), vec3(drum * 0.56f), 16);
      m.Brush(SOOT);
      m.Box(at(peak + 0.9f, -drum * 0.34f), {drum * 0.17f, drum * 0.46f, drum * 0.3f});
      // A little less than the dome's 0.56 of the drum, so what is set on this height sinks
      // slightly into the curve instead of floating.
      return peak + 0.9f + drum * 0.5f;
    }
    case TowerStyle::Tripod: {
      top = Storey(Bullet(width * 1.25f, length * 1.15f), at(top), kStorey, Ports);
      bridge(1.05f, 0.9f);
      // The head is one storey below peak, which leaves room for the top house, and moves aft with
      // the yard's rake. All three legs meet in it.
      const vec3 head = at(peak - kStorey, height * yard.rake * 0.5f);
      m.Brush(s.paint, Surface::Steel);
      m.Tube(at(top), head, 0.8f, 0.6f, 10);
      for (const float side : SIDES)
        m.Tube(at(base.y, length * 0.62f) + vec3(side * width * 0.46f, 0, 0), head, 0.62f, 0.46f, 8);
      m.Brush(light);
      m.Slab(Ellipse(width * 0.62f, width * 0.62f, 14), mix(at(top), head, 0.5f), 0.25f);
      return Storey(Bullet(width * 0.78f, width * 0.86f), head, kStorey, Windows);
    }
    case TowerStyle::Pagoda:
      top = Storey(Block(width * 1.15f, length, width * 0.25f), at(top), kStorey, Ports);
      bridge(1, 0.8f);
      for (int i = 0; top < peak - 1; ++i) {   // each floor juts out under a roof of its own
        // Each floor is narrower than the one below by 0.045 of the width and stands 0.2 m further
        // aft.
        const float size = 0.80f - 0.045f * i;
        top = Storey(Block(width * size, length * size * 0.72f, width * 0.18f), at(top, 0.2f * i), kStorey * 0.72f,
                     i % 2 ? Windows : Ports);
        // A band of pure black means that she has none. Odd floors have dark eaves and even ones
        // her band dimmed, or dark too without a band.
        m.Brush(i % 2 ? dark : s.band == vec3(0) ? dark : s.band * 0.8f);
        const Outline eaves = Block(width * size + 2.6f, length * size * 0.72f + 2.6f, width * 0.22f);
        m.Loft(eaves, Grown(eaves, -1.1f), at(top - 0.2f, 0.2f * i), 0.42f);
        m.Slab(eaves, at(top - 0.3f, 0.2f * i), 0.1f);
      }
      break;
    case TowerStyle::Block: {
      // Both outlines come from Bullet with the same number of corners. slice and Loft pair corner
      // i of one with corner i of the other, so this must stay so.
      const Outline foot = Bullet(width * 1.3f, length * 1.2f), crown = Grown(Bullet(width * 0.78f, length * 0.66f), 0);
      const float shoulder = mix(top, peak, 0.62f);
      const auto slice = [&](float part) {
        Outline outline;
        for (std::size_t i = 0; i < foot.size(); ++i) outline.push_back(mix(foot[i], crown[i], part));
        return outline;
      };
      m.Brush(s.paint, Surface::Steel);
      m.Loft(foot, crown, at(top), shoulder - top);
      for (const float part : {0.26f, 0.56f}) {   // galleries round the cone
        const float y = mix(top, shoulder, part);
        m.Brush(light);
        m.Slab(Grown(slice(part), 1.1f), at(y), 0.2f);
        m.Brush(GLASS, Surface::Glass);
        // One metre as a share of the cone's height. With it the glass, from 1 to 1.9 m above the
        // gallery, is cut from the cone at those heights and leans with its wall.
        const float high = 1.0f / (shoulder - top);
        m.Loft(Grown(slice(part + high), 0.05f), Grown(slice(part + high * 1.9f), 0.05f), at(y + 1), 0.9f);
        // 0.65 and 0.39 are half of the 1.3 and 0.78 that foot and crown are wide, so the guns
        // stand half a metre outside the wall at any height.
        for (const float side : SIDES)
          Flak(at(y + 0.2f, length * 0.1f) + vec3(side * (width * mix(0.65f, 0.39f, part) + 0.5f), 0, 0), 1.0f);
        const OnlyWhen close(m, Seen::Close);
        RailRound(Grown(slice(part), 1.05f), at(y + 0.2f));
      }
      // bridge builds at top, so this has to be set first or the bridge would sit inside the cone.
      top = shoulder;
      bridge(1.02f, 0.82f);
      while (top < peak - 1) top = Storey(Bullet(width * 0.62f, length * 0.5f), at(top, 0.6f), kStorey, Ports);
      break;
    }
    case TowerStyle::Obelisk: {
      top = Storey(Block(width * 1.2f, length, width * 0.2f), at(top), kStorey, Ports);
      bridge(1, 0.82f);
      const float shaft = width * 0.72f;
      m.Brush(s.paint, Surface::Steel);
      m.Prism(Block(shaft, shaft, shaft * 0.16f), at(top), peak - top, 0.62f);
      for (const float part : {0.04f, 0.38f, 0.70f}) {
        m.Brush(BRASS);
        // The factor 1 - 0.38 * part follows the shaft, which tapers to 0.62 at its top. If the
        // taper changes, this and the pane below must change with it.
        const float size = shaft * (1 - 0.38f * part) + 0.5f;
        m.Slab(Block(size, size, size * 0.16f), at(mix(top, peak, part)), 0.3f);
        m.Brush(GLASS, Surface::Glass);
        const float pane = shaft * (1 - 0.38f * (part + 0.1f)) + 0.08f;
        m.Prism(Block(pane, pane, pane * 0.16f), at(mix(top, peak, part + 0.08f)), 1.1f, 0.985f);
      }
      top = Storey(Block(shaft, shaft, shaft * 0.2f), at(peak), kStorey * 0.8f, Windows);
      m.Brush(BRASS);
      m.Prism(Block(shaft * 1.05f, shaft * 1.05f, shaft * 0.2f), at(top), shaft * 0.5f, 0.2f);
      return top + shaft * 0.42f;
    }
  }
  return top;
}

void Shipwright::Ladder(vec3 foot, vec3 top) {
  const OnlyWhen close(m, Seen::Close);
  // Rungs are about 0.42 m apart and at least two: 8.4 m gives 20. The rails are set apart along
  // x, so a ladder is meant to be climbed facing fore or aft.
  const int steps = std::max(2, int(glm::distance(foot, top) / 0.42f));
  m.Brush(light);
  for (const float side : SIDES) m.Wire(foot + vec3(side * 0.36f, 0, 0), top + vec3(side * 0.36f, 0, 0), 0.04f);
  for (int i = 0; i < steps; ++i) {
    const vec3 at = mix(foot, top, (i + 0.5f) / steps);
    m.Wire(at - vec3(0.36f, 0, 0), at + vec3(0.36f, 0, 0), 0.035f);
  }
}

void Shipwright::Director(vec3 base, float size) {
  m.Brush(s.paint, Surface::Steel);
  m.Prism(Ellipse(size * 1.1f, size * 1.1f, 12), base, size * 0.35f, 0.95f, {}, true);
  m.Prism(Bullet(size * 1.15f, size * 1.4f, 5), base + UP * size * 0.35f, size * 0.62f, 0.86f);
  m.Brush(dark);
  const vec3 eyes = base + UP * size * 0.68f, arm(size * 1.15f, 0, 0);
  m.Tube(eyes - arm, eyes + arm, size * 0.15f, size * 0.15f, 8);
  const OnlyWhen near(m, Seen::Near);
  // Short thicker sleeves sit on the outer 18% of each arm.
  for (const float side : SIDES) m.Tube(eyes + arm * side, eyes + arm * side * 0.82f, size * 0.21f, size * 0.21f, 8);
  m.Brush(GLASS);
  m.Box(base + vec3(0, size * 0.62f, size * 0.62f), {size * 0.5f, size * 0.16f, 0.1f});
}

void Shipwright::Searchlight(vec3 base, float yaw) {
  const OnlyWhen near(m, Seen::Near);
  // Yaw 0 looks to the bow and positive yaw to port. The slight upward tilt makes way longer than
  // 1, so it is normalized where it serves as a normal.
  const vec3 way(sinf(yaw), 0.12f, cosf(yaw)), eye = base + UP * 1.1f;
  m.Brush(dark);
  m.Tube(base, eye, 0.16f, 0.12f, 5);
  m.Tube(eye - way * 0.5f, eye + way * 0.4f, 0.5f, 0.62f, 10);
  m.Brush({0.72f, 0.70f, 0.58f}, Surface::Lamp);
  m.Disc(eye + way * 0.43f, glm::normalize(way), 0.5f, 10);
}

// The top leans aft with the yard's rake. Yards, platform, radar and flags are all placed by their
// share of the line from foot to top, so they lean along with it.
void Shipwright::Mast(vec3 foot, float height, float spread, bool hasRadar) {
  const vec3 top = foot + vec3(0, height, -height * yard.rake * 0.35f);
  // Only the shift of m.place is added, not a turn, so masts are to be built while the place is
  // merely moved. The same goes for radars and for funnels.
  mastTops.push_back(vec3(m.place[3]) + top);
  m.Brush(dark);
  m.Tube(foot, top, 0.38f, 0.14f, 7);
  for (const float side : SIDES)
    m.Tube(foot + vec3(side * spread * 0.5f, 0, -spread * 0.8f), mix(foot, top, 0.66f), 0.24f, 0.16f, 5);
  for (const float part : {0.62f, 0.84f}) {
    // The lower yard, at 0.62, reaches 1.08 of the spread to each side and the upper one, at 0.84,
    // only 0.86.
    const vec3 yardarm = mix(foot, top, part), arm(spread * (1.7f - part), 0.25f, 0);
    for (const float side : SIDES) m.Tube(yardarm, yardarm + arm * vec3(side, 1, 1), 0.12f, 0.05f, 4);
  }
  m.Slab(Ellipse(2.4f, 2.4f, 10), mix(foot, top, 0.66f), 0.25f);
  if (hasRadar) radars.push_back(vec3(m.place[3]) + mix(foot, top, 0.9f) + vec3(0, 0, 0.5f));
  const OnlyWhen close(m, Seen::Close);
  RailRound(Ellipse(2.3f, 2.3f, 8), mix(foot, top, 0.66f) + UP * 0.25f);
  m.Brush({0.9f, 0.16f, 0.1f}, Surface::Lamp);
  m.Dome(top, vec3(0.2f), 6);
  static constexpr vec3 signals[] = {{0.85f, 0.16f, 0.12f},
                                     {0.92f, 0.90f, 0.84f},
                                     {0.12f, 0.26f, 0.60f},
                                     {0.94f, 0.76f, 0.16f},
                                     {0.08f, 0.08f, 0.09f}};
  const vec3 high = mix(foot, top, 0.84f);
  for (const float side : SIDES) {   // halyards with signal flags
    const vec3 from = high + vec3(side * spread * 0.7f, 0.1f, 0), to = foot + vec3(side * spread * 0.9f, 0.3f, -1.5f);
    m.Brush(dark);
    m.Wire(from, to, 0.02f);
    // Flags fly from the port halyard only, and masts below 7 m carry none.
    if (side < 0 || height < 7) continue;
    for (int i = 0; i < 4; ++i) {
      // Flags 0.85 m deep hang 1.15 m apart along the halyard, and fly points aft, as if she were
      // under way.
      const vec3 at = from + glm::normalize(to - from) * (0.5f + 1.15f * i), down = glm::normalize(to - from) * 0.85f,
                 fly(0.25f, -0.12f, -1.05f);
      m.Brush(signals[Dice(60 + i, 5)]);
      m.Quad(at, at + fly, at + fly + down, at + down);
      // The same corners in the opposite order give the flag its other face.
      m.Quad(at + down, at + fly + down, at + fly, at);
    }
  }
}

void Shipwright::Funnel(vec3 base, float width, float length, float height) {
  // Negative, so a raked funnel leans aft. The recorded point is the middle of its rim.
  const float lean = -height * yard.rake;
  funnels.push_back(vec3(m.place[3]) + base + vec3(0, height, lean));
  // from and size are shares of the funnel's height, and the lean is shared out in the same way,
  // so rings stacked on each other stay in one line. At 10 m, ring(1, 0, 0.87f) ends at 8.7 m.
  const auto ring = [&](float scale, float from, float size, float taper = 1) {
    m.Prism(Ellipse(width * scale, length * scale, 24), base + vec3(0, height * from, lean * from), height * size,
            taper, {0, lean * size}, true);
  };
  m.Brush(s.paint, Surface::Steel);
  ring(1.10f, 0, 0.10f, 0.93f);
  ring(1, 0, 0.87f, 0.94f);
  m.Brush(s.band == vec3(0) ? light : s.band);
  ring(0.985f, 0.56f, s.band == vec3(0) ? 0.03f : 0.17f, 0.99f);
  m.Brush(SOOT);
  // The cap starts at 0.86, slightly below the end of the painted part at 0.87, so no slit opens
  // between them.
  ring(0.96f, 0.86f, 0.14f, yard.cap == Yard::Cowl ? 0.86f : 1.0f);
  if (yard.cap == Yard::Lip) ring(1.06f, 0.94f, 0.03f);
  if (yard.cap == Yard::Crown) {
    m.Brush(BRASS);
    ring(1.07f, 0.87f, 0.035f);
    ring(1.05f, 0.965f, 0.04f);
  }
  const vec3 rim = base + vec3(0, height, lean);
  const OnlyWhen near(m, Seen::Near);
  if (yard.cap == Yard::Cage) {
    m.Brush(SOOT);
    for (int i = 0; i < 5; ++i) {
      // The root follows the funnel's oval, so the bars start near the rim. For i = 0, z is 0.76
      // of the half length and x is 0.65 of its middle value. i must keep z within the half
      // length, or the root fails.
      const float z = (i - 2) * length * 0.19f, x = width * 0.45f * sqrtf(1 - powf(z / (length * 0.5f), 2)),
                  up = height * 0.1f;
      m.Wire(rim + vec3(x, 0, z), rim + vec3(x * 0.5f, up, z), 0.1f);
      m.Wire(rim + vec3(x * 0.5f, up, z), rim + vec3(-x * 0.5f, up, z), 0.1f);
      m.Wire(rim + vec3(-x * 0.5f, up, z), rim + vec3(-x, 0, z), 0.1f);
    }
  }
  m.Brush(light);
  for (const float side : SIDES)   // steam pipes
    for (const float end : SIDES)
      m.Tube(base + vec3(side * width * 0.2f, 0, end * length * 0.54f),
             rim + vec3(side * width * 0.18f, end > 0 ? 0.3f : -height * 0.1f, end * length * 0.50f), width * 0.035f,
             width * 0.035f, 5);
  const vec3 gallery = base + vec3(0, height * 0.42f, lean * 0.42f);
  m.Brush(dark);
  m.Slab(Ellipse(width + 1.9f, length + 1.9f, 18), gallery, 0.16f);
  Searchlight(gallery + vec3(width / 2 + 0.45f, 0.16f, 0), 1.2f);
  Searchlight(gallery + vec3(-width / 2 - 0.45f, 0.16f, 0), -1.2f);
  const OnlyWhen close(m, Seen::Close);
  RailRound(Ellipse(width + 1.8f, length + 1.8f, 14), gallery + UP * 0.16f);
  Ladder(base + vec3(0, 0, -length * 0.52f), rim + vec3(0, -height * 0.12f, -length * 0.50f));
  m.Brush(BRASS);
  const vec3 whistle = base + vec3(0, height * 0.8f, lean * 0.8f + length * 0.53f);
  m.Tube(whistle, whistle + UP * 0.9f, 0.17f, 0.17f, 6);
  m.Brush(dark);
  for (const float side : SIDES)   // stays
    for (const float end : SIDES)
      m.Wire(rim + vec3(side * width * 0.4f, -height * 0.1f, end * length * 0.25f),
             base + vec3(side * (width * 0.5f + 3), 0, end * length * 0.8f), 0.025f);
}

void Shipwright::Boat(vec3 place, float length, bool hangs) {
  const OnlyWhen near(m, Seen::Near);
  const float width = length * 0.3f;
  Outline gunwale, keel;
  for (const vec2 p : {vec2(0, 1),
                       {-0.6f, 0.66f},
                       {-1, 0.1f},
                       {-0.92f, -0.6f},
                       {-0.6f, -1},
                       {0.6f, -1},
                       {0.92f, -0.6f},
                       {1, 0.1f},
                       {0.6f, 0.66f}}) {
    // Inserting at the front turns the order of the list round. Both outlines need the same order
    // and number of corners, because Loft joins them one to one.
    gunwale.insert(gunwale.begin(), p * vec2(width, length) * 0.5f);
    keel.insert(keel.begin(), p * vec2(width * 0.45f, length * 0.82f) * 0.5f);
  }
  const float height = length * 0.14f;
  m.Brush(WHITE);
  m.Loft(keel, gunwale, place, height, true);
  m.Brush({0.62f, 0.58f, 0.48f});   // canvas
  m.Prism(Grown(gunwale, -0.12f), place + UP * height, height * 0.45f, 0.55f, {}, true);
  const OnlyWhen close(m, Seen::Close);
  m.Brush({0.45f, 0.26f, 0.14f});
  for (std::size_t i = 0; i < gunwale.size(); ++i) {
    const vec2 a = gunwale[i], c = gunwale[(i + 1) % gunwale.size()];
    m.Wire(place + vec3(a.x, height, a.y), place + vec3(c.x, height, c.y), 0.07f);
  }
  // A boat on the centre line, at x = 0, counts as starboard.
  const float side = place.x > 0 ? 1 : -1;
  m.Brush(light);
  for (const float end : {-0.34f, 0.34f}) {
    // Davits stand inboard of a hanging boat by 0.75 of its width, and the arm comes back by 0.7,
    // so the falls end almost over its middle. Without davits the boat rests on two chocks.
    const vec3 foot = place + vec3(hangs ? -side * width * 0.75f : 0, -0.9f, end * length);
    if (!hangs) {
      m.Box(foot, {width * 0.8f, 1.1f, 0.25f});
      continue;
    }
    const vec3 knee = foot + UP * (height + 2.1f), arm = knee + vec3(side * width * 0.7f, 0.8f, 0);   // davits
    m.Tube(foot, knee, 0.14f, 0.12f, 5);
    m.Tube(knee, arm, 0.12f, 0.08f, 5);
    m.Wire(arm, place + vec3(0, height, end * length), 0.03f);
  }
}

void Shipwright::Crane(vec3 foot, float height, float reach, float yaw) {
  const OnlyWhen near(m, Seen::Near);
  // way is level and across lies at right angles to it, so the whole crane turns with yaw.
  const vec3 way(sinf(yaw), 0, cosf(yaw)), across(way.z, 0, -way.x), top = foot + UP * height,
                                                                     tip = foot + way * reach + UP * (height * 0.86f);
  m.Brush(dark);
  m.Tube(foot, top, 0.42f, 0.28f, 8);
  const vec3 heel = foot + UP * height * 0.22f;
  m.Brush(s.band == vec3(0) ? light : s.band);
  for (const float side : SIDES) m.Tube(heel + across * side * 0.55f, tip + across * side * 0.12f, 0.12f, 0.09f, 4);
  m.Tube(heel + UP * 1.0f, tip + UP * 0.2f, 0.1f, 0.08f, 4);
  m.Wire(top, tip, 0.04f);
  m.Wire(tip, tip - UP * height * 0.45f, 0.035f);
  m.Brush(SOOT);
  m.Box(tip - UP * (height * 0.45f + 0.5f), {0.3f, 0.5f, 0.3f});
  const OnlyWhen close(m, Seen::Close);
  m.Brush(s.band == vec3(0) ? light : s.band);
  for (int i = 0; i < 10; ++i) {
    // The lattice narrows like the beams it joins: up falls from 1 to 0.235 over the ten bays,
    // close to the 0.2 between the upper beam and the tip.
    const vec3 at = mix(heel, tip, i / 10.f), next = mix(heel, tip, (i + 1) / 10.f), up = UP * (1 - i * 0.085f);
    m.Wire(at + across * (0.55f - 0.043f * i), next + up, 0.045f);
    m.Wire(next + up, next - across * (0.5f - 0.04f * i), 0.045f);
  }
}

void Shipwright::Catapult(vec3 foot, float yaw) {
  // The place is kept and put back at the end, since everything drawn later would otherwise turn
  // with the catapult.
  const mat4 before = m.place;
  m.place = before * glm::rotate(glm::translate(mat4(1), foot), yaw, UP);
  {
    // The inner braces end this limit before the cradle and plane are drawn, so those two are not
    // bound to near views.
    const OnlyWhen near(m, Seen::Near);
    m.Brush(dark);
    m.Prism(Ellipse(3.2f, 3.2f, 12), vec3(0), 1.1f, 0.8f, {}, true);
    for (const float x : SIDES)
      for (const float y : {1.2f, 2.1f}) m.Tube({x * 0.7f, y, -8.5f}, {x * 0.7f, y, 8.5f}, 0.11f, 0.11f, 4);
    for (int i = 0; i < 12; ++i)
      for (const float x : SIDES)
        m.Wire({x * 0.7f, i % 2 ? 1.2f : 2.1f, -8.5f + i * 1.42f}, {x * 0.7f, i % 2 ? 2.1f : 1.2f, -7.08f + i * 1.42f},
               0.06f);
  }
  m.Brush(light);
  m.Box({0, 2.1f, 0}, {1.3f, 0.3f, 5});
  AddPlane(m, {0, 2.4f, 0}, 0);
  m.place = before;
}

void Shipwright::Sailor(vec3 feet, int look) {
  const OnlyWhen close(m, Seen::Close);
  // Every fifth look is an officer, all in blue. Of the others, odd looks wear blue trousers with
  // a white top and even ones white throughout.
  const bool isOfficer = look % 5 == 0;
  const mat4 before = m.place;
  // look also turns the figure by 1.7 radians a step, so sailors with successive looks face
  // different ways.
  m.place = before * glm::rotate(glm::translate(mat4(1), feet), look * 1.7f, UP);
  m.Brush(isOfficer || look % 2 ? vec3(0.10f, 0.14f, 0.26f) : WHITE);
  m.Prism(Block(0.42f, 0.28f), vec3(0), 0.82f, 1.05f);
  m.Brush(isOfficer ? vec3(0.10f, 0.14f, 0.26f) : WHITE);
  m.Prism(Block(0.46f, 0.3f, 0.07f), {0, 0.82f, 0}, 0.62f, 1.1f);
  for (const float side : SIDES) m.Wire({side * 0.3f, 1.38f, 0}, {side * 0.34f, 0.8f, look % 3 ? 0.05f : 0.3f}, 0.08f);
  m.Brush({0.86f, 0.64f, 0.50f});
  m.Prism(Ellipse(0.25f, 0.26f, 6), {0, 1.46f, 0}, 0.24f, 1, {}, true);
  m.Brush(WHITE);
  m.Prism(Ellipse(0.34f, 0.34f, 7), {0, 1.69f, 0}, 0.09f);
  m.place = before;
}

void Shipwright::Lines(vec3 from, vec3 to, int count) {
  const OnlyWhen near(m, Seen::Near);
  static constexpr vec3 colours[] = {{0.88f, 0.18f, 0.13f}, {0.94f, 0.92f, 0.86f}, {0.14f, 0.30f, 0.66f},
                                     {0.96f, 0.78f, 0.18f}, {0.16f, 0.50f, 0.34f}, {0.92f, 0.48f, 0.14f}};
  const auto at = [&](float part) {
    // The line sags as a parabola that is 0 at both ends and deepest in the middle, at 0.04 of the
    // span: 2 m over 50 m.
    return mix(from, to, part) - UP * glm::distance(from, to) * 0.16f * part * (1 - part);
  };
  for (int i = 0; i < count; ++i) {
    const vec3 a = at(float(i) / count), c = at((i + 1.f) / count);
    m.Brush(SOOT);
    m.Wire(a, c, 0.03f);
    // Lanterns take the place of the flags, while the line itself is drawn either way.
    if (s.livery.dress == Dress::Lanterns) {
      m.Brush(i % 3 == 1 ? vec3(0.62f, 0.17f, 0.09f)
              : i % 3    ? vec3(0.62f, 0.38f, 0.13f)
                         : vec3(0.24f, 0.46f, 0.50f),
              Surface::Lamp);
      m.Prism(Ellipse(0.75f, 0.75f, 6), a - UP * 0.9f, 0.75f, 1, {}, true);
      continue;
    }
    m.Brush(colours[(i * 7 + i / 5) % 6]);
    // A flag takes 82% of its stretch, which leaves a gap before the next.
    const vec3 down(0.12f, -1.7f, 0), end = mix(a, c, 0.82f);
    // Every fourth flag is a pennant with one point.
    if (i % 4 == 3) {
      m.Triangle(a, end, mix(a, end, 0.5f) + down, {1, 0, 0}, {1, 0, 0}, {1, 0, 0});
      m.Triangle(a, end, mix(a, end, 0.5f) + down, {-1, 0, 0}, {-1, 0, 0}, {-1, 0, 0});
    } else {
      m.Quad(a, end, end + down, a + down);
      // Drawn again in the opposite order, so that the flag shows from both sides.
      m.Quad(a + down, end + down, end, a);
    }
  }
}

}
