/*
 * Turns lines of text into flat picture layers. A known first word picks the method that projects
 * a solid's points and hands layer texts to the painter; a line with another first word goes on
 * unchanged. A solid starts as one outline in its plain paint, often the hull of its projected
 * points. Layers that start with '|' then put light, shadow and detail on that outline, so they
 * must follow it before the next solid is painted. Nothing here sorts by depth: what stands behind
 * has to be added first.
 */
#include "art/block_painter.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <sstream>

namespace view {

// Project takes the sideways place from x - y, which on a circle of radius 1 runs from -1.414 to
// 1.414.
static constexpr float ROUND = 1.4142136f;   // half the width of a circle with radius 1

// Each number gets a space before it, so `start` can end in a command letter: "red O" with 1, 2
// and 3 gives "red O 1 2 3".
static std::string Numbered(const std::string& start, std::initializer_list<float> numbers) {
  std::ostringstream text;
  text << start;
  for (const float number : numbers) text << ' ' << number;
  return text.str();
}

// The text begins with a space and its own M, so it can follow a paint directly, and several paths
// can be joined into one layer, as the tiles, ribs and panes are.
static std::string Path(const std::vector<vec2>& points, bool closed = true) {
  std::ostringstream path;
  for (std::size_t i = 0; i < points.size(); ++i) path << (i ? " L " : " M ") << points[i].x << ' ' << points[i].y;
  if (closed) path << " Z";
  return path.str();
}

static float Cross(vec2 a, vec2 b) { return a.x * b.y - a.y * b.x; }

// A monotone chain: one pass over the sorted points builds one side of the outline, a second pass
// in reverse order builds the other. It needs at least one point, since each pass ends with a
// pop_back.
static std::vector<vec2> Hull(std::vector<vec2> points) {
  std::sort(points.begin(), points.end(), [](vec2 a, vec2 b) { return a.x < b.x || (a.x == b.x && a.y < b.y); });
  std::vector<vec2> hull;
  for (const bool upper : {false, true}) {
    // The second chain may only drop points of its own; without `start` it would eat into the
    // finished first one.
    const std::size_t start = hull.size();
    for (const vec2 p : points) {
      // Zero counts as a wrong turn too, so points on a straight edge and repeated points drop
      // out. A cone relies on that: the 28 points of its tip are all the same.
      while (hull.size() >= start + 2 && Cross(hull.back() - hull[hull.size() - 2], p - hull.back()) <= 0)
        hull.pop_back();
      hull.push_back(p);
    }
    // The last point of each chain is the first of the other, so it would appear twice.
    hull.pop_back();
    if (!upper) std::reverse(points.begin(), points.end());
  }
  return hull;
}

// Marks can pile up: Pine passes a shaded paint to Tower, and Round shades it again, which gives
// texts like "|green^12^-52".
static std::string Shade(const std::string& paint, int shade) { return paint + '^' + std::to_string(shade); }

static std::string Soft(float reach) { return '~' + std::to_string(reach); }

// "blue:cream": the paint, and that of the other part.
static std::pair<std::string, std::string> Both(const std::string& paints) {
  // Without a colon the second paint is empty. The test is needed because npos + 1 wraps to 0 and
  // would return the whole text again.
  const std::size_t colon = paints.find(':');
  return {paints.substr(0, colon), colon == paints.npos ? "" : paints.substr(colon + 1)};
}

// The middle of the plot, (5, 5, 0), lands on (50, 67.5) for every unit. With a unit of 4, (10,
// 10, 0) lands on (50, 87.5), and a height of 5 lifts a point by 24. Tower, Dome and the other
// round solids repeat these scales by hand, so a change here must reach them as well.
vec2 BlockPainter::Project(vec3 p) const {
  return {50 + (p.x - p.y) * mUnit, 67.5f + (p.x + p.y - 10) * mUnit / 2 - p.z * mUnit * 1.2f};
}

std::vector<vec2> BlockPainter::Seen(const std::vector<vec3>& points) const {
  std::vector<vec2> seen;
  for (const vec3 p : points) seen.push_back(Project(p));
  return seen;
}

// The methods index the numbers directly, so a line must bring at least as many as its solid
// reads; only a few trailing ones are optional.
void BlockPainter::Add(const std::string& line) {
  static const std::map<std::string, void (BlockPainter::*)(const std::string&, const Numbers&)> solids = {
      {"box", &BlockPainter::Box},       {"tower", &BlockPainter::Tower}, {"dome", &BlockPainter::Dome},
      {"gable", &BlockPainter::Gable},   {"vault", &BlockPainter::Vault}, {"slab", &BlockPainter::Slab},
      {"ship", &BlockPainter::Ship},     {"ball", &BlockPainter::Ball},   {"dish", &BlockPainter::Dish},
      {"awning", &BlockPainter::Awning}, {"crane", &BlockPainter::Crane}, {"gantry", &BlockPainter::Gantry},
      {"panes", &BlockPainter::Panes},   {"line", &BlockPainter::Line},   {"face", &BlockPainter::Face},
      {"disc", &BlockPainter::Disc},     {"tree", &BlockPainter::Tree},   {"pine", &BlockPainter::Pine},
      {"flag", &BlockPainter::Flag},     {"smoke", &BlockPainter::Smoke}, {"lamp", &BlockPainter::Lamp}};
  std::istringstream text(line);
  std::string solid, paint;
  text >> solid;
  const auto found = solids.find(solid);
  if (found == solids.end()) return mPainter.Add(line);
  text >> paint;
  Numbers numbers;
  // Reading stops at the first word that is not a number, and the rest of the line is ignored.
  for (float number; text >> number;) numbers.push_back(number);
  (this->*found->second)(paint, numbers);
}

// x y z, size in x, y and z; how far the upper edges lean in along x and y: half the size makes a ridge.
void BlockPainter::Box(const std::string& paint, const Numbers& n) {
  const vec3 low(n[0], n[1], n[2]), size(n[3], n[4], n[5]);
  // One lean value serves both directions, two are taken as x and y, and none means upright walls.
  const vec2 lean(n.size() > 6 ? n[6] : 0, n.size() > 7 ? n[7] : n.size() > 6 ? n[6] : 0);
  vec3 corners[8];   // bit 0: x, 1: y, 2: z
  std::vector<vec2> seen;
  for (int i = 0; i < 8; ++i) {
    const vec3 part(i & 1, i >> 1 & 1, i >> 2);
    // Only the upper corners move, as part.z is 0 below. With a size of 4 and a lean of 2 along x,
    // they go from 0 to 2 and from 4 to 2, and meet in a ridge.
    corners[i] = low + size * part + vec3((vec2(1) - 2.f * vec2(part)) * lean * part.z, 0);
    seen.push_back(Project(corners[i]));
  }
  mPainter.Add(paint + Path(Hull(seen)));
  // Corner numbers as in the bits above. The walls start with their lower edge, which the tiles
  // below rely on, and all faces run the same way round as seen from outside, which makes the sign
  // of the next test mean something. The underside is left out.
  constexpr int sides[][4] = {{2, 3, 7, 6}, {3, 1, 5, 7}, {0, 2, 6, 4}, {1, 0, 4, 5}, {6, 7, 5, 4}};
  for (const auto& side : sides) {
    const std::vector<vec2> face = {seen[side[0]], seen[side[1]], seen[side[2]], seen[side[3]]};
    // The cross product of the diagonals is twice the signed area, negative for faces towards the
    // viewer. Diagonals still work where two corners coincide, as at a gable's end, and the small
    // margin also drops a top that has shrunk to a ridge.
    if (Cross(face[2] - face[0], face[3] - face[1]) > -0.1f) continue;   // turned away
    const vec3 normal = glm::normalize(
        glm::cross(corners[side[3]] - corners[side[1]], corners[side[2]] - corners[side[0]]) + vec3(0, 0, 1e-5f));
    // The light comes from the left and above. A flat top gets 0.86 and so a shade of 27, an
    // upright left wall 0.36 and -3, an upright right wall -0.36 and -48.
    const float light = glm::dot(normal, vec3(-0.36f, 0.36f, 0.86f));
    const int shade = int(std::clamp((light - 0.42f) * 62, -60.f, 30.f));
    mPainter.Add(Shade('|' + paint, shade) + Path(face));
    // Only slopes get tiles: upright walls have a normal.z of 0, flat tops of 1. A roof that rises
    // 1 over a lean of 1 has 0.71.
    if (normal.z < 0.4f || normal.z > 0.99f) continue;
    std::string tiles;
    // Four lines parallel to the eaves, at one to four fifths of the way up the slope.
    for (int i = 1; i < 5; ++i)
      tiles += Path({glm::mix(face[0], face[3], i / 5.f), glm::mix(face[1], face[2], i / 5.f)}, false);
    mPainter.Add(Shade('|' + paint, shade - 45) + "/0.5%55" + tiles);
  }
}

// A roof with its ridge along the longer side, and the wall at its end.
void BlockPainter::Gable(const std::string& paints, const Numbers& n) {
  const auto& [roof, wall] = Both(paints);
  const vec3 low(n[0], n[1], n[2]), size(n[3], n[4], n[5]);
  // A square plan counts as along x. The visible end is then on the right side, otherwise on the
  // left, and the wall's shade of -48 or -4 follows what Box gives an upright wall there.
  const bool along = size.x >= size.y;
  Box(roof, {n[0], n[1], n[2], n[3], n[4], n[5], along ? 0 : size.x / 2, along ? size.y / 2 : 0});
  const auto corner = [&](float side, float high) {
    return low + size * (along ? vec3(1, side, high) : vec3(1 - side, 1, high));
  };
  // The triangle is a little smaller than the end of the box, so the roof's paint stays visible as
  // a rim around it.
  mPainter.Add(Shade('|' + wall, along ? -48 : -4) +
               Path(Seen({corner(0.86f, 0), corner(0.14f, 0), corner(0.5f, 0.84f)})));
}

// A half barrel that lies along x, and its end wall: x y z, size.
void BlockPainter::Vault(const std::string& paints, const Numbers& n) {
  const auto& [skin, end] = Both(paints);
  // 13 points in steps of 15 degrees, from the near foot (largest y) over the top to the far one.
  // `part` shrinks the arch towards the middle of its base.
  const auto arch = [&](float x, float part) {
    std::vector<vec3> points;
    for (int i = 0; i <= 12; ++i) {
      const float a = i * 0.2617994f;
      points.push_back({x, n[1] + n[4] * (0.5f + 0.5f * part * std::cos(a)), n[2] + n[5] * part * std::sin(a)});
    }
    return points;
  };
  std::vector<vec3> all = arch(n[0], 1), front = arch(n[0] + n[3], 1);
  const std::vector<vec3> back = all;
  all.insert(all.end(), front.begin(), front.end());
  mPainter.Add(skin + Path(Hull(Seen(all))));
  for (int i = 0; i < 3; ++i) {   // lighter towards the top
    // Each strip spans two steps of the arch: 30 to 60 degrees, then up to 90 and 120, with shades
    // 10, 19 and 28.
    const std::vector<vec3> strip = {back[2 + i * 2], front[2 + i * 2], front[4 + i * 2], back[4 + i * 2]};
    mPainter.Add(Shade('|' + skin, 10 + i * 9) + "~0.8" + Path(Seen(strip)));
  }
  std::string ribs;
  for (int i = 1; i < 6; ++i) {
    std::vector<vec3> rib = arch(n[0] + n[3] * i / 6, 1);
    // Nine points reach from 0 to 120 degrees.
    rib.resize(9);   // the rest is behind
    ribs += Path(Seen(rib), false);
  }
  mPainter.Add(Shade('|' + skin, -50) + "/0.5%60" + ribs);
  mPainter.Add(Shade('|' + end, -42) + Path(Seen(arch(n[0] + n[3], 0.9f))));
}

// Six points for each quarter circle, both ends included, so the edges between them stay straight.
// The radius must not exceed half of either size, or the corners would overlap.
static std::vector<vec3> RoundedPlan(const std::vector<float>& n, float z) {
  std::vector<vec3> points;
  const float r = n[6];
  for (int i = 0; i < 4; ++i)
    for (int k = 0; k <= 5; ++k) {
      const float a = (i + k / 5.f) * 1.5707963f;
      const vec2 middle(i == 0 || i == 3 ? n[0] + n[3] - r : n[0] + r, i < 2 ? n[1] + n[4] - r : n[1] + r);
      points.push_back({middle + r * vec2(std::cos(a), std::sin(a)), z});
    }
  return points;
}

// A plate with round corners: x y z, size, radius. Without height it only paints the last solid.
void BlockPainter::Slab(const std::string& paint, const Numbers& n) {
  std::vector<vec3> top = RoundedPlan(n, n[2] + n[5]), all = RoundedPlan(n, n[2]);
  if (n[5] <= 0) return mPainter.Add('|' + paint + Path(Seen(top)));
  all.insert(all.end(), top.begin(), top.end());
  mPainter.Add(paint + Path(Hull(Seen(all))));
  // Darkens everything to the right of the nearest corner, where the right side begins. Height
  // does not change a point's x in the picture, so 0 will do. The top is painted afterwards
  // because this shadow falls on it too.
  mPainter.Add(
      Numbered(Shade('|' + paint, -45) + "~1.5 R", {Project({n[0] + n[3], n[1] + n[4], 0}).x, 0, 100, 100, 0}));
  mPainter.Add(Shade('|' + paint, 20) + Path(Seen(top)));
}

// A hull along x and its deck: x y z of the keel's stern, length (negative: bow to the upper left), beam, height.
void BlockPainter::Ship(const std::string& paints, const Numbers& n) {
  const auto& [side, deck] = Both(paints);
  // Runs from the stern along one side to the bow and back along the other: k goes 0 to 5 and down
  // to 0. `halves` holds the half width at each place in `along`, with 0 at the bow. n[1] is the
  // centre line, and `length` and `beam` shrink the plan around its middle.
  const auto plan = [&](float z, float length, float beam, float bow) {
    static constexpr float halves[] = {0.7f, 0.95f, 1, 0.9f, 0.5f, 0}, along[] = {0, 0.1f, 0.35f, 0.65f, 0.86f, 1};
    std::vector<vec3> points;
    for (int i = -5; i <= 5; ++i) {
      const int k = 5 - std::abs(i);
      points.push_back({n[0] + n[3] * (0.5f + (along[k] - 0.5f) * length),
                        n[1] + n[4] / 2 * halves[k] * beam * (i < 0 ? -1 : 1),
                        z + bow * std::max(along[k] - 0.8f, 0.f) * 5});
    }
    return points;
  };
  // The edge stays level up to 0.8 of the length and then climbs to the full `bow` at the tip. For
  // a height of 2 that is 0.5, with 0.15 at the point before it.
  const float height = n[2] + n[5], bow = n[5] * 0.25f;
  std::vector<vec3> all = plan(n[2], 0.86f, 0.7f, 0);
  const std::vector<vec3> top = plan(height, 1, 1, bow);
  all.insert(all.end(), top.begin(), top.end());
  mPainter.Add(side + Path(Hull(Seen(all))));
  mPainter.Add(Shade('|' + side, 40) + Path(Seen(top)));
  // Smaller than the edge painted before it, which remains as a rim.
  mPainter.Add('|' + deck + Path(Seen(plan(height, 0.94f, 0.84f, 0))));
}

// x y z of the middle, radius.
void BlockPainter::Ball(const std::string& paint, const Numbers& n) {
  const vec2 p = Project({n[0], n[1], n[2]});
  const float r = n[3] * mUnit * 1.3f;
  mPainter.Add(Numbered(paint + " O", {p.x, p.y, r}));
  // The shadow's circle reaches beyond the ball to the lower right; the '|' keeps it inside.
  mPainter.Add(Numbered(Shade('|' + paint, -48) + Soft(r * 0.2f) + " O", {p.x + r * 0.7f, p.y + r * 0.7f, r * 0.8f}));
  mPainter.Add(Numbered("|white%80" + Soft(r * 0.1f) + " O", {p.x - r * 0.38f, p.y - r * 0.42f, r * 0.24f}));
}

// x y z, radius: a radar dish that looks up to the left.
void BlockPainter::Dish(const std::string& paint, const Numbers& n) {
  const vec2 p = Project({n[0], n[1], n[2]});
  const float r = n[3] * mUnit * 1.3f;
  mPainter.Add(Numbered(paint + " T -35", {p.x, p.y}) + Numbered(" O", {p.x, p.y, r, r * 0.78f}));
  mPainter.Add(Numbered(Shade('|' + paint, -40) + " O", {p.x, p.y - r * 0.08f, r * 0.82f, r * 0.6f}));
  mPainter.Add(Numbered("red T 0 O", {p.x - r * 0.3f, p.y - r * 0.45f, r * 0.16f}));
}

// Striped cloth over a shop front on the left side: x y z, length.
void BlockPainter::Awning(const std::string& paint, const Numbers& n) {
  const auto strip = [&](float from, float to) {
    return Path(Seen(
        {{from, n[1], n[2]}, {to, n[1], n[2]}, {to, n[1] + 0.9f, n[2] - 0.55f}, {from, n[1] + 0.9f, n[2] - 0.55f}}));
  };
  mPainter.Add("white" + strip(n[0], n[0] + n[3]));
  // Stripes are stretched to fill the length: 2.3 gives 4 of 0.575 each. Every second one is
  // coloured, the white cloth below shows between them.
  const int stripes = std::max(2, int(n[3] * 2));
  std::string path;
  for (int i = 0; i < stripes; i += 2) path += strip(n[0] + n[3] * i / stripes, n[0] + n[3] * (i + 1) / stripes);
  mPainter.Add('|' + paint + path);
}

// x y z of the foot, height, reach along x (negative: to the upper left).
void BlockPainter::Crane(const std::string& paint, const Numbers& n) {
  const vec3 foot(n[0], n[1], n[2]), head = foot + vec3(0, 0, n[3]), tip = head + vec3(n[4], 0, 0.5f);
  // The counterweight's arm is 0.35 of the reach, on the other side of the mast, so a negative
  // reach turns the whole crane around.
  const vec3 back = head - vec3(n[4] * 0.35f, 0, 0), peak = head + vec3(0, 0, 1.1f),
             load = tip - vec3(n[4] * 0.15f, 0, 0.5f);
  mPainter.Add("dark/0.5" + Path(Seen({back, peak, tip}), false));
  mPainter.Add("dark/0.5" + Path(Seen({load, load - vec3(0, 0, n[3] * 0.4f)}), false));
  mPainter.Add(paint + "/2.2" + Path(Seen({foot, peak}), false));
  mPainter.Add(paint + "/1.7" + Path(Seen({back, head, tip}), false));
  // Centres the load under its rope and puts its top at the rope's end: with a height of 5 the
  // rope is 2 long and the box hangs from 2 to 2.5 below `load`.
  const vec3 low = load - vec3(0.35f, 0.35f, n[3] * 0.4f + 0.5f);
  Box("red", {low.x, low.y, low.z, 0.7f, 0.7f, 0.5f});
  Box("iron", {back.x - 0.3f, back.y - 0.3f, back.z - 0.5f, 0.6f, 0.6f, 0.7f});
}

// A portal across y: x y z, span, height.
void BlockPainter::Gantry(const std::string& paint, const Numbers& n) {
  for (const float y : {n[1], n[1] + n[3]}) {
    const vec3 top(n[0], y, n[2] + n[4]);
    mPainter.Add(paint + "/1.7" + Path(Seen({{n[0] - 0.6f, y, n[2]}, top, {n[0] + 0.6f, y, n[2]}}), false));
  }
  // The beam sticks out 0.5 beyond the far leg and 1.1 beyond the near one.
  Box(paint, {n[0] - 0.25f, n[1] - 0.5f, n[2] + n[4], 0.5f, n[3] + 1.6f, 0.6f});
  const float y = n[1] + n[3] * 0.55f;
  mPainter.Add("dark/0.5" + Path(Seen({{n[0], y, n[2] + n[4]}, {n[0], y, n[2] + n[4] * 0.62f}}), false));
  Box("iron", {n[0] - 0.4f, y - 0.4f, n[2] + n[4] - 0.3f, 0.8f, 0.8f, 0.5f});
}

// Lit on the left, dark on the right, whatever its outline.
void BlockPainter::Round(const std::string& paint, const std::vector<vec2>& outline, float left, float right) {
  const float wide = right - left;
  const std::string soft = Soft(std::max(wide * 0.07f, 0.6f)) + " R";
  mPainter.Add(paint + Path(outline));
  // For a solid from 40 to 60 the shadow starts at 53.2, and the light band after it runs from
  // 42.8 to 46.8.
  mPainter.Add(Numbered(Shade('|' + paint, -52) + soft, {right - wide * 0.34f, 0, wide, 100, 0}));
  mPainter.Add(Numbered(Shade('|' + paint, 34) + soft, {left + wide * 0.14f, 0, wide * 0.2f, 100, 0}));
}

// Half as high as wide, since Project halves x + y. 28 steps make the full turn.
static std::vector<vec2> Ellipse(vec2 centre, float radius) {
  std::vector<vec2> points;
  for (int i = 0; i < 28; ++i)
    points.push_back(centre + radius * vec2(std::cos(i * 0.2243995f), 0.5f * std::sin(i * 0.2243995f)));
  return points;
}

// x y z of the foot's middle, radius, height, upper radius.
void BlockPainter::Tower(const std::string& paint, const Numbers& n) {
  // Without a sixth number the tower is straight; an upper radius of 0 makes a cone, whose top is
  // too small to be painted below.
  const float unit = mUnit * ROUND, radius = n[3] * unit, upper = (n.size() > 5 ? n[5] : n[3]) * unit;
  const vec2 foot = Project({n[0], n[1], n[2]}), head = Project({n[0], n[1], n[2] + n[4]});
  std::vector<vec2> points = Ellipse(foot, radius), top = Ellipse(head, upper);
  points.insert(points.end(), top.begin(), top.end());
  const float wide = std::max(radius, upper);
  Round(paint, Hull(points), foot.x - wide, foot.x + wide);
  if (upper > 1) mPainter.Add(Shade('|' + paint, 22) + Path(top));
}

// x y z of the foot's middle, radius, height.
void BlockPainter::Dome(const std::string& paint, const Numbers& n) {
  const float radius = n[3] * mUnit * ROUND, high = n[4] * mUnit * 1.2f;
  const vec2 foot = Project({n[0], n[1], n[2]});
  std::vector<vec2> points = Ellipse(foot, radius);
  // The upper half of an ellipse over the foot; the hull joins it to the front edge of the base.
  for (int i = 0; i <= 16; ++i)
    points.push_back(foot + vec2(std::cos(i * 0.1963495f) * radius, -std::sin(i * 0.1963495f) * high));
  Round(paint, Hull(points), foot.x - radius, foot.x + radius);
}

// Windows on the last solid: side (0: left, 1: right), x y z of the lower left corner, width, height, columns, rows.
void BlockPainter::Panes(const std::string& paint, const Numbers& n) {
  const bool right = n[0] > 0;
  // Seen from outside, going right along the right side means a falling y.
  const vec3 start(n[1], n[2], n[3]), along = right ? vec3(0, -1, 0) : vec3(1, 0, 0);
  const float wide = n[4] / n[6], high = n[5] / n[7];
  std::string path;
  for (int i = 0; i < int(n[6]) * int(n[7]); ++i) {
    // Each pane takes the middle of its cell, 0.2 to 0.8 across and 0.18 to 0.82 up. A width of 4
    // in 2 columns puts the first from 0.4 to 1.6.
    const vec3 corner =
        start + along * wide * (i % int(n[6]) + 0.2f) + vec3(0, 0, high * (float(i / int(n[6])) + 0.18f));
    const vec3 across = along * wide * 0.6f, up(0, 0, high * 0.64f);
    path += Path({Project(corner), Project(corner + across), Project(corner + across + up), Project(corner + up)});
  }
  mPainter.Add('|' + paint + path);
}

static std::vector<vec3> Triples(const std::vector<float>& n) {
  std::vector<vec3> points;
  // One or two numbers left over are dropped. Adding to i, rather than subtracting from the
  // unsigned size, keeps short lists from wrapping around.
  for (std::size_t i = 0; i + 2 < n.size(); i += 3) points.push_back({n[i], n[i + 1], n[i + 2]});
  return points;
}

// x y z of each point.
void BlockPainter::Line(const std::string& paint, const Numbers& n) {
  mPainter.Add(paint + Path(Seen(Triples(n)), false));
}
void BlockPainter::Face(const std::string& paint, const Numbers& n) { mPainter.Add(paint + Path(Seen(Triples(n)))); }

// x y z, radius: lies flat.
void BlockPainter::Disc(const std::string& paint, const Numbers& n) {
  mPainter.Add(paint + Path(Ellipse(Project({n[0], n[1], n[2]}), n[3] * mUnit * ROUND)));
}

// x y z, size.
void BlockPainter::Tree(const std::string& paint, const Numbers& n) {
  const vec2 p = Project({n[0], n[1], n[2]});
  const float s = n[3] * mUnit;
  // Places and radii are in parts of the tree's size, with negative y upwards. Later blobs cover
  // earlier ones, so the trunk comes first and the lightest crown last.
  const auto blob = [&](const std::string& tone, float x, float y, float r) {
    mPainter.Add(Numbered(tone + " O", {p.x + x * s, p.y + y * s, r * s}));
  };
  blob("wood^-40", 0, -0.15f, 0.2f);
  blob(Shade(paint, -30), 0.3f, -0.75f, 0.55f);
  blob(paint, -0.25f, -0.8f, 0.6f);
  blob(Shade(paint, 14), 0, -1.25f, 0.55f);
}

// Two cones, the upper one narrower, lighter and painted over the lower. For a size of 2 they
// stand at 0.4 and 1.6 and end at 2.6 and 3.8 above z.
void BlockPainter::Pine(const std::string& paint, const Numbers& n) {
  for (int i = 0; i < 2; ++i)
    Tower(Shade(paint, i * 12),
          {n[0], n[1], n[2] + n[3] * (0.2f + 0.6f * i), n[3] * (0.5f - 0.12f * i), n[3] * 1.1f, 0});
}

// x y z of the pole's foot, its height, size of the cloth.
void BlockPainter::Flag(const std::string& paint, const Numbers& n) {
  const float s = n[4] * mUnit;
  const vec2 foot = Project({n[0], n[1], n[2]}), top = Project({n[0], n[1], n[2] + n[3]});
  const auto wave = [&](float y, float rise) {   // an edge of the cloth, from the pole outwards
    return std::vector<vec2>{top + s * vec2(0, y), top + s * vec2(0.5f, y - rise), top + s * vec2(1.1f, y + rise),
                             top + s * vec2(1.6f, y + 0.05f)};
  };
  std::vector<vec2> cloth = wave(0, 0.14f), lower = wave(0.97f, 0.14f);
  // The lower edge is added backwards, so the outline goes round the cloth instead of crossing it.
  cloth.insert(cloth.end(), lower.rbegin(), lower.rend());
  mPainter.Add("cream/" + std::to_string(std::max(s * 0.16f, 0.9f)) + Path({foot, top}, false));
  mPainter.Add(paint + Path(cloth));
}

// x y z, size: puffs that drift to the right.
void BlockPainter::Smoke(const std::string& paint, const Numbers& n) {
  const vec2 p = Project({n[0], n[1], n[2]});
  const float s = n[3] * mUnit;
  // From the farthest and largest puff to the nearest, which ends up on top; the value after '%'
  // climbs from 29 to 95.
  for (int i = 3; i >= 0; --i) {
    const float r = s * (0.3f + 0.14f * i), x = p.x + s * (0.1f + 0.42f * i), y = p.y - s * (0.2f + 0.5f * i);
    const std::string air = "*%" + std::to_string(95 - i * 22) + Soft(r * 0.2f) + " O";
    mPainter.Add(Numbered(Shade(paint, -22) + air, {x, y, r}));
    mPainter.Add(Numbered(paint + air, {x - r * 0.15f, y - r * 0.2f, r * 0.75f}));
  }
}

// x y z, size.
void BlockPainter::Lamp(const std::string& paint, const Numbers& n) {
  const vec2 p = Project({n[0], n[1], n[2]});
  // Large to small, so that the white core is not covered by the wider rings.
  for (const float part : {1.f, 0.6f, 0.25f}) {
    const float r = n[3] * mUnit * part;
    mPainter.Add(
        Numbered((part < 0.5f ? "white" : paint) + "*%" + std::to_string(78 - part * 48) + Soft(r * 0.4f) + " O",
                 {p.x, p.y, r}));
  }
}

}
