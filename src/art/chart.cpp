/*
 * Paints a sea chart pixel by pixel from noise and a list of sites. The ChartPainter constructor
 * samples Height on a coarse grid with a margin, and Measure turns those heights into distances
 * from the coast; both grids must be filled before Paint asks for a pixel. Ground reads them, lays
 * the tones over one another, lets Owned tint the countries' areas and adds foam. Scatter and
 * Stamp come last, since they blend small pictures into finished pixels. Noise and dice depend on
 * the place on the whole chart, so pictures of neighbouring parts show the same features.
 */
#include "art/chart.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "art/places.h"
#include "engine/view/brushes/tones.h"
#include "engine/view/mesh.h"

namespace view {

namespace {

// In rising order. Seven steps need eight tones, because Ground lays mTones[i + 1] above STEPS[i];
// the step at 0 is the coast.
constexpr float STEPS[] = {-0.34f, -0.19f, -0.075f, 0, 0.045f, 0.17f, 0.31f};   // where the next tone begins
// The margin is 10 * 4 = 40 pixels, more than the 30 over which foam fades, so a coast just
// outside the picture still draws its lines inside.
constexpr int CELL = 4, EDGE = 10;   // pixels between two soundings, soundings beyond the picture

// Rises from 0 at step - soft to 1 at step + soft and is 0.5 at the step itself, so `soft` must
// not be 0.
float Over(float height, float step, float soft) { return std::clamp((height - step) / soft * 0.5f + 0.5f, 0.f, 1.f); }

class ChartPainter {
 public:
  ChartPainter(const Chart& chart, vec2 corner, ivec2 size)
      : mChart(chart), mCorner(corner), mSize(size), mWide(size.x / CELL + 2 * EDGE), mImage{size, {}} {
    for (int y = -EDGE; y < size.y / CELL + EDGE; ++y)
      for (int x = -EDGE; x < mWide - EDGE; ++x) mHeights.push_back(Height(corner + vec2(x, y) * float(CELL)));
    Measure();
    for (const std::uint32_t tone : chart.tones.steps) mTones.push_back(Rgb(tone));
  }

  Image Paint() {
    mImage.pixels.reserve(std::size_t(mSize.x) * mSize.y);
    for (int y = 0; y < mSize.y; ++y)
      for (int x = 0; x < mSize.x; ++x) {
        // The shading noise can push a channel above 1, which wouldn't fit into a byte without the
        // clamp. Red goes into the lowest byte.
        const glm::u8vec3 c = glm::clamp(Ground(vec2(x, y)), 0.f, 1.f) * 255.f;
        mImage.pixels.push_back(c.r | c.g << 8 | c.b << 16 | 0xff000000u);
      }
    // Hills come from the same pass as woods, so an empty name for the wood leaves out both.
    if (!mChart.tones.wood.empty()) Scatter(30, 0);
    if (mChart.monsters) Scatter(210, 1);
    if (mChart.rose != vec2(0)) Stamp("chart_compass", mChart.rose, 170);
    // This empties the member, so a painter can paint once.
    return std::move(mImage);
  }

 private:
  float Height(vec2 p) const {
    float height = Layered(p * 0.0052f + mChart.seed, 5) * 0.95f - 0.2f + mChart.dry;
    for (const ChartSite& site : mChart.sites) {
      const float d = glm::distance(p, site.place);
      // Adds 0.5 at the site itself and still 0.18 at the distance `land`.
      if (site.land > 0) {
        height += 0.5f * std::exp(-d * d / (site.land * site.land));
      } else if (d < site.ring * 1.8f) {   // open water
        // With a ring of 50, the height is held at -0.11 or lower up to 35 pixels away and goes
        // back to its former value by 90.
        height = glm::mix(std::min(height, -0.11f), height, glm::smoothstep(site.ring * 0.7f, site.ring * 1.8f, d));
      }
    }
    return height;
  }

  // How far each sounding in the water is from the coast, in pixels.
  void Measure() {
    const int count = int(mHeights.size());
    mCoast.assign(count, 1000);
    // Beside land, the coast is where a straight line between the two heights crosses 0: from
    // -0.03 to 0.01 that is 4 * 0.03 / 0.04 = 3 pixels away.
    for (int i = mWide + 1; i < count - mWide - 1; ++i)
      for (const int next : {-1, 1, -mWide, mWide})
        if (mHeights[i] > 0)
          mCoast[i] = 0;
        else if (mHeights[i + next] > 0)
          mCoast[i] = std::min(mCoast[i], CELL * mHeights[i] / (mHeights[i] - mHeights[i + next]));
    // Takes the shortest way over four neighbours that this sweep has already done. One sweep
    // forward and one backward together cover the eight directions; a diagonal step costs 1.41
    // cells.
    const auto spread = [&](int i, int side) {
      for (const auto& [next, far] :
           {std::pair(side, 1.f), {side * mWide, 1.f}, {side * (mWide - 1), 1.41f}, {side * (mWide + 1), 1.41f}})
        mCoast[i] = std::min(mCoast[i], mCoast[i + next] + far * CELL);
    };
    for (int i = mWide + 1; i < count; ++i) spread(i, -1);
    for (int i = count - mWide - 2; i >= 0; --i) spread(i, 1);
  }

  float HeightAt(vec2 p) const { return At(mHeights, p); }   // p: pixels in this picture

  float At(const std::vector<float>& values, vec2 p) const {
    // Pixel 10 lies at 10 / 4 + 10 = 12.5, halfway between soundings 12 and 13. Nothing checks the
    // range, so `p` must stay within the margin.
    p = p / float(CELL) + float(EDGE);
    const ivec2 i(p);
    const vec2 f = p - vec2(i);
    const float* at = &values[std::size_t(i.y) * mWide + i.x];
    return glm::mix(glm::mix(at[0], at[1], f.x), glm::mix(at[mWide], at[mWide + 1], f.x), f.y);
  }

  // Tones lie on each other like cut paper, each with a soft shadow.
  vec3 Ground(vec2 p) const {
    const float height = HeightAt(p), shade = HeightAt(p - vec2(4, 5));
    // The change of height per pixel. It makes the tones' edges equally sharp on steep and flat
    // ground; the lower limit keeps Over from dividing by 0.
    const float slope =
        std::max(std::hypot(HeightAt(p + vec2(2, 0)) - height, HeightAt(p + vec2(0, 2)) - height) / 2, 1e-3f);
    const vec2 place = p + mCorner;
    vec3 colour = mTones[0];
    for (int i = 0; i < int(std::size(STEPS)); ++i) {
      // The shadow has to darken what lies below before the next tone covers it. Its height is
      // read up and to the left, so it falls down and to the right.
      colour *= 1 - (i < 3 ? 0.07f : 0.2f) * Over(shade, STEPS[i], slope * 7);
      colour = glm::mix(colour, mTones[i + 1], Over(height, STEPS[i], slope * 0.8f));
    }
    colour *= 1 + 0.05f * Noise(place * 0.021f) + 0.03f * Noise(place * 0.19f);
    colour = Owned(place, height, colour);
    if (height > 0) return colour;
    float foam = 0;   // white lines along coasts, and rings round what stands in the water
    // Lines peak at 0.5, 9.5, 18.5 and 27.5 pixels and grow fainter outwards. A distance of -4
    // gives none, which keeps the inside of a site's ring clear.
    const auto lines = [&](float far) {
      if (far < 30)
        foam = std::max(foam,
                        std::clamp(1.6f - std::abs(std::fmod(far + 4, 9.f) - 4.5f), 0.f, 1.f) * (0.8f - far * 0.027f));
    };
    lines(At(mCoast, p) + 1.5f * Noise(place * 0.06f));
    for (const ChartSite& site : mChart.sites)
      if (site.land <= 0) lines(std::max(glm::length((place - site.place) * vec2(1, 1.7f)) - site.ring, -4.f));
    if (mChart.rose != vec2(0)) {
      const vec2 d = place - mChart.rose;
      // The factor is 16 / (2 * pi), so whole numbers are the sixteen rays. Dividing by it again
      // gives radians, and times `far` the distance from a ray in pixels.
      const float turn = std::atan2(d.y, d.x) * 2.5464791f, far = glm::length(d);   // sixteenths
      foam = std::max(foam, 0.16f * std::clamp(1.2f - std::abs(turn - std::round(turn)) / 2.5464791f * far, 0.f, 1.f));
    }
    return glm::mix(colour, vec3(0.93f, 0.99f, 1), foam);
  }

  vec3 Owned(vec2 p, float height, vec3 colour) const {
    const vec2 bent = p + 16.f * vec2(Noise(p * 0.017f), Noise(p * 0.017f + 40.f));
    const ChartSite* owner = nullptr;
    float least = 1, other = 1;   // distances, as parts of the reach
    for (const ChartSite& site : mChart.sites) {
      if (site.reach <= 0) continue;
      const float d = glm::distance(bent, site.place) / site.reach;
      // Starting at 1 leaves places beyond the reach of the sites without an owner. A former
      // nearest site becomes the rival if its owner differs.
      if (d < least) {
        if (owner && owner->owner != site.owner) other = least;
        least = d;
        owner = &site;
      } else if (owner && site.owner != owner->owner) {
        other = std::min(other, d);
      }
    }
    // A site with owner 0 competes like the others, but leaves its surroundings untinted.
    if (!owner || !owner->owner) return colour;
    const vec3 tone = Rgb(owner->owner);
    // One pixel towards a rival of equal reach adds 1 / reach to `least` and takes as much from
    // `other`, hence the half.
    const float inside = (other - least) * owner->reach * 0.5f;   // pixels to the border
    colour = glm::mix(colour, tone * (0.3f + 0.95f * glm::dot(colour, vec3(0.34f))),
                      (height > 0 ? 0.08f : 0.66f) + 0.25f * std::exp(-inside / 12));
    return glm::mix(colour, glm::mix(tone, vec3(1), 0.35f),
                    std::clamp(2.6f - std::abs(inside - 2.2f), 0.f, 1.f) * 0.9f);
  }

  // Hills and woods on land, monsters and currents in the deep: at most one in each square, always the same.
  void Scatter(int square, int kind) {
    // One square more on each side, for pictures that reach in from outside.
    const ivec2 from = ivec2(glm::floor(mCorner / float(square))) - 1,
                to = ivec2((mCorner + vec2(mSize)) / float(square)) + 1;
    for (int y = from.y; y <= to.y; ++y)
      for (int x = from.x; x <= to.x; ++x) {
        const unsigned dice =
            (unsigned(x) * 73856093u ^ unsigned(y) * 19349663u ^ unsigned(kind + 7) * 83492791u) * 2654435761u >> 8;
        // Between 0.2 and 0.8 of the square. Dividing by 3721 = 61 * 61 further down takes a part
        // of the dice not used here.
        const vec2 place = (vec2(x, y) + vec2(dice % 61, dice / 61 % 61) / 100.f + 0.2f) * float(square);
        const float height = Height(place);
        const auto isNear = [&](const ChartSite& site) {
          return glm::distance(site.place - vec2(0, 8), place) < (kind ? 104 : 46);
        };
        if (std::any_of(mChart.sites.begin(), mChart.sites.end(), isNear)) continue;
        static const char* const drawn[] = {"chart_serpent", "chart_current", "chart_whale", "chart_kraken",
                                            "chart_wind"};
        const auto deep = [&](vec2 side) { return Height(place + side) < -0.08f; };
        if (kind && height < -0.2f && deep({45, 0}) && deep({-45, 0}) && deep({0, 40}) && deep({0, -40}))
          Stamp(drawn[dice / 3721 % 5], place, 112);
        if (kind) continue;
        // High ground that loses this throw can still get a wood below.
        if (height > 0.31f && dice / 3721 % 2)
          Stamp("chart_hills", place, 54);
        else if (height > 0.09f && Noise(place * 0.018f + 9.f) > -0.05f)
          Stamp(mChart.tones.wood, place, 34);
      }
  }

  void Stamp(const std::string& art, vec2 place, int edge) {
    // Kept by name alone, so one name must come with the same edge in each call; the pixels are
    // found by that edge.
    Image& image = mDrawn[art];
    if (!image) image = DrawPlace(art, edge);
    const ivec2 corner = ivec2(glm::round(place - mCorner)) - edge / 2;
    for (int y = std::max(-corner.y, 0); y < std::min(edge, mSize.y - corner.y); ++y)
      for (int x = std::max(-corner.x, 0); x < std::min(edge, mSize.x - corner.x); ++x) {
        const std::uint32_t from = image.pixels[std::size_t(y) * edge + x], part = from >> 24;
        std::uint32_t& to = mImage.pixels[std::size_t(corner.y + y) * mSize.x + corner.x + x];
        std::uint32_t mixed = 0xff000000u;
        for (int bit = 0; bit < 24; bit += 8)
          mixed |= ((from >> bit & 255) * part + (to >> bit & 255) * (255 - part)) / 255 << bit;
        to = mixed;
      }
  }

  const Chart& mChart;
  vec2 mCorner;
  ivec2 mSize;
  int mWide;
  std::vector<float> mHeights, mCoast;
  std::vector<vec3> mTones;
  std::map<std::string, Image> mDrawn;
  Image mImage;
};

}

ChartTones SeaTones(int sea) {
  static const ChartTones tones[] = {
      {{0x4f86ad, 0x6a9dbd, 0x8bb8cd, 0xb4d6da, 0xf6e3c4, 0xb5cf95, 0x98bd82, 0xb0c898}, "chart_woods"},
      {{0x12706f, 0x1d8a82, 0x35a694, 0x6ac7ae, 0xefe0a4, 0x9ccb62, 0x74b054, 0x94c062}, "chart_palms"},
      {{0x7c4468, 0xa35c70, 0xcc7c76, 0xeda98a, 0xffe0b0, 0xe0b268, 0xc9964e, 0xd8a860}, "chart_woods"},
      {{0x1b8a9e, 0x33a6b2, 0x5cc2c0, 0x9cdcc8, 0xfbe6a8, 0xf0cf84, 0xe2b968, 0xd8ab5c}, "chart_palms"},
      {{0x1f2b6c, 0x2d3e8c, 0x4157aa, 0x687dcc, 0xd2c9ea, 0x9a97d2, 0x7f7cbe, 0x9c98d4}, "chart_pines"},
      {{0x2d6d9b, 0x4c8eb8, 0x7eb6d3, 0xb8deeb, 0xe2f0f7, 0xf8fcff, 0xe6f1f8, 0xffffff}, "chart_pines"},
      {{0x0b1426, 0x111e38, 0x1a2c4c, 0x26405f, 0x4a5674, 0x303a56, 0x3a4562, 0x465270}, ""},
      {{0x3a1f55, 0x522a70, 0x713c8c, 0x9d5caa, 0xffe2a0, 0xe8bc5e, 0xcf9c48, 0xe0b058}, ""}};
  // Numbers outside 1 to 8 get the nearest row.
  return tones[std::clamp(sea, 1, 8) - 1];
}

Image PaintChart(const Chart& chart, vec2 corner, ivec2 size) { return ChartPainter(chart, corner, size).Paint(); }

}
