/*
 * Paints a sheet of 4 by 3 pictures, 512 by 384 pixels, from many overlapping soft balls, and
 * uploads it as a texture. Each Picture throws the balls of its row with its own seeded dice,
 * gathers their bulge and density in texels, and At turns those into a facing, a height and an
 * opacity. The seeds are fixed, so the same code gives the same sheet each time; changing the
 * table or the order of the Dice calls changes the pictures.
 */
#include "engine/view/puff_map.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>

#include "engine/view/kept_files.h"
#include "engine/view/sizes.h"

namespace view {

namespace {

constexpr int kEdge = 128, kColumns = 4, kRows = 3;   // pixels of a picture; pictures

struct Lumps {   // some of the soft balls that make up a picture, which reaches from -1 to 1
  int row, count;
  float away;          // from the middle, at most
  vec2 radius;         // least and most
  float tall, dense;   // height for a width of one
};
constexpr Lumps kLumps[] = {{0, 9, 0.34f, {0.30f, 0.46f}, 1, 0.75f},     {0, 26, 0.58f, {0.13f, 0.25f}, 1, 0.55f},
                            {0, 60, 0.72f, {0.05f, 0.12f}, 1, 0.35f},    {1, 60, 0.42f, {0.09f, 0.20f}, 2.6f, 0.6f},
                            {1, 80, 0.66f, {0.02f, 0.06f}, 3.5f, 0.6f},  {2, 16, 0.6f, {0.10f, 0.20f}, 1, 0.16f},
                            {2, 120, 0.86f, {0.012f, 0.05f}, 1.3f, 0.8f}};

struct Texel {
  float bulge = 0, clear = 1;   // `bulge` to the fourth power; how much shines through
};

class Picture {
 public:
  Picture(int row, int column) : mTexels(kEdge * kEdge), mSeed(row * 7919 + column * 104729 + 1) {
    for (const Lumps& lumps : kLumps)
      for (int i = 0; lumps.row == row && i < lumps.count; ++i) AddOne(lumps);
  }
  glm::u8vec4 At(int x, int y) const {
    // Differences between the neighbours at both sides. They lie 1/32 apart in the picture's
    // units, so 32 would give the true slope; 48 makes it half as steep again. Where the bulge
    // falls by 0.02 to the right, across is 0.96 and red about 0.85; flat ground gives 0.5.
    const float slant = 0.5f * kEdge * 0.75f, across = (Bulge(x - 1, y) - Bulge(x + 1, y)) * slant,
                up = (Bulge(x, y - 1) - Bulge(x, y + 1)) * slant;
    const vec3 faces = glm::normalize(vec3(across, up, 1));
    return vec4(faces.x * 0.5f + 0.5f, faces.y * 0.5f + 0.5f, std::min(Bulge(x, y), 1.f), 1 - One(x, y).clear) * 255.f;
  }

 private:
  float Dice() {
    mSeed = mSeed * 1664525u + 1013904223u;
    // The upper 24 bits fit a float exactly, so the result is at least 0 and always below 1.
    return float(mSeed >> 8) / (1 << 24);
  }
  const Texel& One(int x, int y) const {
    return mTexels[std::clamp(y, 0, kEdge - 1) * kEdge + std::clamp(x, 0, kEdge - 1)];
  }
  // The fourth root of summed fourth powers is a soft maximum: the highest ball prevails, and
  // seams are rounded. Two balls of 0.5 give 0.59, not 1.
  float Bulge(int x, int y) const { return std::sqrt(std::sqrt(One(x, y).bulge)); }

  void AddOne(const Lumps& lumps) {
    // The root spreads the balls evenly over the disc; without it they would crowd in the middle.
    const float angle = Dice() * glm::two_pi<float>(), away = std::sqrt(Dice()) * lumps.away;
    vec2 middle{std::cos(angle) * away, std::sin(angle) * away},
        radius(glm::mix(lumps.radius.x, lumps.radius.y, Dice()));
    radius.y *= lumps.tall;
    if (lumps.row == 1) {   // thick below, ragged above
      const float height = Dice();
      // Only the sideways part of the thrown place is used. A height of 0.5 gives x times 0.675, y
      // = -0.075 and a radius times 0.825.
      middle = {middle.x * (1.05f - 0.75f * height), height * 1.75f - 0.95f};
      radius *= 1.1f - 0.55f * height;
      middle.y = std::min(middle.y, 0.95f - radius.y);
    }
    // Balls near the middle stand higher, which makes the whole a dome. Some middles in the water
    // row lie further out than 1, hence the max.
    const float out = glm::length(middle), high = 0.5f * std::sqrt(std::max(0.f, 1 - out * out));
    // From -1..1 to pixels, 0 being 64. The clamp leaves a rim of two pixels empty, so neighbours
    // on the sheet don't touch.
    const auto pixel = [](float at) { return std::clamp(int((at * 0.5f + 0.5f) * kEdge), 2, kEdge - 3); };
    for (int y = pixel(middle.y - radius.y); y <= pixel(middle.y + radius.y); ++y)
      for (int x = pixel(middle.x - radius.x); x <= pixel(middle.x + radius.x); ++x) {
        const vec2 off = ((vec2(x, y) + 0.5f) * 2.f / float(kEdge) - 1.f - middle) / radius;
        const float inside = 1 - glm::dot(off, off);
        if (inside <= 0) continue;
        Texel& texel = mTexels[y * kEdge + x];
        const float bulge = (high + radius.x) * std::sqrt(inside);
        texel.bulge += bulge * bulge * bulge * bulge;
        // Each ball lets a part of the light through, whatever their order: two middles with a
        // density of 0.75 leave 0.25, then 0.0625. The last factor softens the rim.
        texel.clear *= 1 - lumps.dense * inside * std::min(1.f, inside * 2);
      }
  }

  std::vector<Texel> mTexels;
  std::uint32_t mSeed;
};

std::vector<glm::u8vec4> MakeTexels() {
  std::vector<glm::u8vec4> texels(kEdge * kColumns * kEdge * kRows);
  // Picture 6 is in row 1, column 2, so its first pixel is texel 128 * 512 + 256.
  for (int i = 0; i < kColumns * kRows; ++i) {
    const Picture picture(i / kColumns, i % kColumns);
    for (int y = 0; y < kEdge; ++y)
      for (int x = 0; x < kEdge; ++x)
        texels[(i / kColumns * kEdge + y) * kEdge * kColumns + i % kColumns * kEdge + x] = picture.At(x, y);
  }
  return texels;
}

}

GlTexture MakePuffMap() {
  // Static, so further textures in the same run are filled from the same texels.
  static const std::vector<glm::u8vec4> texels = KeptTexels("puffs", kEdge * kColumns * kEdge * kRows, MakeTexels);
  GlTexture texture = MakeTexture({kEdge * kColumns, kEdge * kRows}, GL_RGBA8, Filter::NearestMipmap);
  BindTexture(WORK_UNIT, texture);
  // At size 4 a picture is still 128 >> 4 = 8 pixels wide.
  constexpr int kLast = 4;   // smaller ones would run into each other
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, kLast);
  FillSizes(texels, {kEdge * kColumns, kEdge * kRows, 1}, kLast);
  return texture;
}

}
