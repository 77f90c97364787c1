/*
 * Turns a chart's heights into a fine texture of height, distance to the coast and light, and
 * paints the sea with one triangle whose shader reads it. Draw makes that ground anew when the
 * heights have changed, sends the small table of grids, binds both and then sets the shader's
 * values. The ground is costly and kept between frames; the grids go up with each Draw.
 */
#include "engine/view/sea_chart_renderer.h"

#include <cmath>

#include "engine/lang/thread.h"
#include "engine/view/mesh.h"

namespace view {

namespace {

constexpr int kFine = 16;   // soundings along the edge of a grid
constexpr float kFar = 9;   // grids from a coast beyond which nobody asks

// Soundings between those of the grids, with coves and reefs of their own.
class Soundings {
 public:
  // The order matters: Measure compares the heights of neighbouring texels, so all of x must be
  // filled before it starts. Light needs x alone.
  explicit Soundings(const SeaChart& chart) : mChart(chart), mWide(chart.side * kFine), mTexels(mWide * mWide) {
    Each([this](int i, vec2 place) { mTexels[i].x = Height(place); });
    Measure();
    Each([this](int i, vec2) { mTexels[i].z = Light(i); });
  }
  // Height, grids to the nearest coast, light on the slope
  const std::vector<vec3>& Texels() const { return mTexels; }

 private:
  // Each thread takes every eighth row, so no two write the same texel as long as `sound` keeps to
  // its own i.
  void Each(const auto& sound) {
    constexpr int kThreads = 8;
    std::vector<Thread> threads;
    for (int first = 0; first < kThreads; ++first)
      threads.emplace_back([&, first] {
        for (int y = first; y < mWide; y += kThreads)
          for (int x = 0; x < mWide; ++x) sound(y * mWide + x, (vec2(x, y) + 0.5f) / float(kFine));
      });
  }

  float GridHeight(int x, int y) const {
    const int last = mChart.side - 1;
    return mChart.heights[std::clamp(y, 0, last) * mChart.side + std::clamp(x, 0, last)];
  }
  float Height(vec2 place) const {
    // The chart's heights belong to the middles of grids, hence the half taken off; the noise
    // bends coasts out of their square pattern.
    const vec2 bent = place - 0.5f + 0.7f * vec2(Noise(place * 0.8f), Noise(place * 0.8f + 31.f));
    const vec2 grid = glm::floor(bent), f = bent - grid, s = f * f * (3.f - 2.f * f);
    const int x = int(grid.x), y = int(grid.y);
    const float told = glm::mix(glm::mix(GridHeight(x, y), GridHeight(x + 1, y), s.x),
                                glm::mix(GridHeight(x, y + 1), GridHeight(x + 1, y + 1), s.x), s.y);
    return told + 0.42f * Layered(place * 0.23f + 5.f, 6);
  }

  // Passes the distance on from neighbour to neighbour, down and up again.
  void Measure() {
    const int count = int(mTexels.size());
    for (vec3& texel : mTexels) texel.y = kFar;
    // Between texels of 0.3 and -0.1 the coast lies 0.75 of a texel from the first, which gets
    // 0.75 / 16 = 0.047 grids.
    for (int i = mWide + 1; i < count - mWide - 1; ++i)
      for (const int side : {-1, 1, -mWide, mWide}) {
        const float height = mTexels[i].x, next = mTexels[i + side].x;
        if ((height > 0) != (next > 0)) mTexels[i].y = std::min(mTexels[i].y, height / (height - next) / kFine);
      }
    const auto spread = [this](int i, int side) {
      for (const auto& [next, far] :
           {std::pair(side, 1.f), {side * mWide, 1.f}, {side * (mWide - 1), 1.41f}, {side * (mWide + 1), 1.41f}})
        mTexels[i].y = std::min(mTexels[i].y, mTexels[i + next].y + far / kFine);
    };
    // Going down, a texel learns of coasts before it, going up of those after it; either pass
    // alone would miss the others.
    for (int i = mWide + 1; i < count; ++i) spread(i, -1);
    for (int i = count - mWide - 2; i >= 0; --i) spread(i, 1);
    // The mean of 25 reads from a copy, or values already smoothed would be averaged again.
    const std::vector<vec3> rough = mTexels;
    for (int i = 2 * mWide + 2; i < count - 2 * mWide - 2; ++i) {
      float sum = 0;
      for (int y = -2; y <= 2; ++y)
        for (int x = -2; x <= 2; ++x) sum += rough[i + y * mWide + x].y;
      mTexels[i].y = sum / 25;
    }
  }

  float Light(int i) const {   // the sun stands above the chart's upper edge, a little to the left
    // This step leads up and a little left once the chart lies as a diamond. Ground falling that
    // way by 0.08 reaches the brightest, 1.4.
    const int towards = std::min(i + 2 * mWide + 1, int(mTexels.size()) - 1);
    return glm::clamp(1 + (mTexels[i].x - mTexels[towards].x) * 5, 0.55f, 1.4f);
  }

  const SeaChart& mChart;
  const int mWide;
  std::vector<vec3> mTexels;
};

GlTexture MakeTable(GLint format, ivec2 size, GLenum parts, GLenum kind, const void* texels, GLint filter) {
  GlTexture texture = GlTexture::Make();
  BindTexture(WORK_UNIT, texture);
  glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
  glTexImage2D(GL_TEXTURE_2D, 0, format, size.x, size.y, 0, parts, kind, texels);
  for (const GLenum way : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) glTexParameteri(GL_TEXTURE_2D, way, filter);
  for (const GLenum way : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(GL_TEXTURE_2D, way, GL_CLAMP_TO_EDGE);
  return texture;
}

vec4 Tone(Colour colour) { return vec4(colour >> 24, colour >> 16 & 255, colour >> 8 & 255, 255) / 255.f; }

}

void SeaChartRenderer::PaintGround(const SeaChart& chart) {
  if (mHeights == chart.heights) return;
  mHeights = chart.heights;
  mGround =
      MakeTable(GL_RGB16F, ivec2(chart.side * kFine), GL_RGB, GL_FLOAT, Soundings(chart).Texels().data(), GL_LINEAR);
}

void SeaChartRenderer::SendGrids(const SeaChart& chart) {
  // A grid's owner is a place in a list: smoothing between 1 and 3 would name country 2, so texels
  // are read unblended.
  mGrids = MakeTable(GL_RGBA8, ivec2(chart.side), GL_RGBA, GL_UNSIGNED_BYTE, chart.grids.data(), GL_NEAREST);
}

void SeaChartRenderer::Draw(Programs& programs, const SeaChart& chart, vec3 sight, float seconds, bool asLight,
                            const Target& target) {
  PaintGround(chart);
  SendGrids(chart);
  BindTexture(GROUND_UNIT, mGround);
  BindTexture(GRID_UNIT, mGrids);
  target.Begin();
  // Entry 0 is for nobody, so owners count from 1.
  std::vector<vec4> countries{vec4(0)};
  for (const Colour colour : chart.colours) countries.push_back(Tone(colour));
  programs.Use("sea_chart", asLight ? "LIGHT" : "")
      .Set("size", vec2(target.size))
      .Set("sight", sight)
      .Set("seconds", seconds)
      .Set("side", float(chart.side))
      .Set("own", chart.own)
      .Set("pulse", chart.pulse)
      .Set("countries", countries);
  // The triangle has no vertex data, but core OpenGL wants an array object bound all the same.
  glBindVertexArray(mEmpty);
  glDrawArrays(GL_TRIANGLES, 0, 3);
}

}
