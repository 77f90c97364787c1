/*
 * Computes a 64-texel cube of noise on the processor and loads it into a 3D texture. Cells
 * scatters one point in each cell of a repeating grid and offers two readings of them, which
 * MakeTexels layers at several grid sizes into two channels. MakeNoiseMap keeps the texels for the
 * life of the program and makes a new texture from them at each call.
 */
#include "engine/view/noise_map.h"

#include <algorithm>
#include <cmath>

#include "engine/lang/thread.h"
#include "engine/view/kept_files.h"
#include "engine/view/sizes.h"

namespace view {

namespace {

constexpr int kEdge = 64;

// Random points, one in each of `n` cells along each axis.
class Cells {
 public:
  explicit Cells(int n) : mCount(n) {
    for (int i = 0; i < n * n * n; ++i) mPoints.push_back(Random(i % n, i / n % n, i / n / n));
  }

  // 1 at a cell's point, 0 far from all points.
  float Web(vec3 p) const {
    const vec3 at = p * float(mCount), cell = glm::floor(at), part = at - cell;
    float nearest = 2;
    // A point less than one cell edge away must lie in these 27 cells; those further off would
    // give 0 anyway.
    for (int z = -1; z <= 1; ++z)
      for (int y = -1; y <= 1; ++y)
        for (int x = -1; x <= 1; ++x) {
          const vec3 d = vec3(x, y, z) + Point(cell, x, y, z) - part;
          nearest = std::min(nearest, d.x * d.x + d.y * d.y + d.z * d.z);
        }
    return std::max(1 - std::sqrt(nearest), 0.f);
  }

  float Smooth(vec3 p) const {
    // s eases the blend between corners, so no creases show at cell borders: f = 0.25 becomes
    // 0.156.
    const vec3 at = p * float(mCount), cell = glm::floor(at), f = at - cell, s = f * f * (3.f - 2.f * f);
    float sum = 0;
    for (int i = 0; i < 8; ++i) {
      const int x = i & 1, y = i >> 1 & 1, z = i >> 2;
      sum += (x ? s.x : 1 - s.x) * (y ? s.y : 1 - s.y) * (z ? s.z : 1 - s.z) * Point(cell, x, y, z).x;
    }
    return sum;
  }

 private:
  vec3 Random(int x, int y, int z) const {
    // The grid size enters the hash, so that grids of different sizes don't repeat each other's
    // points.
    std::uint32_t h = std::uint32_t(x) * 73856093u ^ std::uint32_t(y) * 19349663u ^ std::uint32_t(z) * 83492791u ^
                      std::uint32_t(mCount) * 2654435761u;
    h = (h ^ (h >> 15)) * 2246822519u;
    h = (h ^ (h >> 13)) * 3266489917u;
    return vec3(h & 1023, (h >> 10) & 1023, (h >> 20) & 1023) / 1023.f;
  }
  const vec3& Point(vec3 cell, int x, int y, int z) const {
    // Wraps by one grid length only, which suffices for p from 0 up to but not including 1. This
    // wrapping is what makes the opposite faces fit.
    const auto wrapped = [this](int i) { return i < 0 ? i + mCount : i >= mCount ? i - mCount : i; };
    return mPoints[(wrapped(int(cell.z) + z) * mCount + wrapped(int(cell.y) + y)) * mCount + wrapped(int(cell.x) + x)];
  }
  int mCount;
  std::vector<vec3> mPoints;
};

using Texels = std::vector<glm::u8vec2>;

Texels MakeTexels() {
  const Cells c4(4), c8(8), c9(9), c16(16), c18(18), c32(32);
  Texels texels(kEdge * kEdge * kEdge);
  const auto slice = [&](int z) {
    for (int i = 0; i < kEdge * kEdge; ++i) {
      const vec3 p = vec3(i % kEdge, i / kEdge, z) / float(kEdge);
      const float web = c4.Web(p) * 0.62f + c9.Web(p) * 0.25f + c18.Web(p) * 0.13f;
      const float soft = c4.Smooth(p) * 0.5f + c8.Smooth(p) * 0.27f + c16.Smooth(p) * 0.15f + c32.Smooth(p) * 0.08f;
      // Raises contrast around the middle: a mix of 0.6 becomes 0.69, and below about 0.24 or
      // above 0.76 it is cut off.
      const float billows = glm::clamp((soft * 0.62f + web * 0.38f - 0.5f) * 1.9f + 0.5f, 0.f, 1.f);
      texels[z * kEdge * kEdge + i] = vec2(billows, glm::clamp(web * 1.25f, 0.f, 1.f)) * 255.f;
    }
  };
  constexpr int kThreads = 8;
  std::vector<Thread> threads;
  for (int first = 0; first < kThreads; ++first)
    threads.emplace_back([&, first] {
      // Each thread takes every eighth slice, so no two write the same texel and no lock is
      // needed.
      for (int z = first; z < kEdge; z += kThreads) slice(z);
    });
  threads.clear();   // waits
  return texels;
}

}

GlTexture MakeNoiseMap() {
  static const Texels texels = KeptTexels("noise", kEdge * kEdge * kEdge, MakeTexels);
  GlTexture texture = GlTexture::Make();
  BindTexture(WORK_UNIT, texture, GL_TEXTURE_3D);
  glTexParameteri(GL_TEXTURE_3D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
  FillSizes(texels, glm::ivec3(kEdge));
  return texture;
}

}
