#include "engine/view/icons.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <sstream>
#include <vector>

#include "engine/lang/fault.h"
#include "engine/view/icon_kit.h"
#include "engine/view/icon_pen.h"

namespace view {

namespace {

const std::map<std::string_view, std::pair<std::uint32_t, std::uint32_t>> kPaints = {
    // 0xRRGGBB at the top and at the bottom
    {"white", {0xffffff, 0xcfdce8}},   {"cream", {0xfff6dc, 0xe8d3a4}},  {"steel", {0xd5e0ea, 0x7f95aa}},
    {"iron", {0x5d7084, 0x2c3a49}},    {"black", {0x2a333d, 0x11171d}},  {"gold", {0xffe58a, 0xf0a52a}},
    {"amber", {0xffb53d, 0xd9701a}},   {"brass", {0xf2cf7a, 0xa8742c}},  {"copper", {0xe59a62, 0x97502a}},
    {"yellow", {0xfff07a, 0xffc02e}},  {"orange", {0xffa04a, 0xe85a1c}}, {"red", {0xff6b57, 0xc92c2c}},
    {"crimson", {0xd23c3c, 0x8c1d28}}, {"pink", {0xffb0d8, 0xe070b8}},   {"violet", {0xb48cff, 0x6a3fd0}},
    {"blue", {0x5aa6ff, 0x2160c8}},    {"navy", {0x35537a, 0x182c48}},   {"sky", {0xbfe6ff, 0x6cb4ea}},
    {"cyan", {0x7df0f5, 0x1fa3c4}},    {"green", {0x5fd98a, 0x1f8f58}},  {"lime", {0xc9f57a, 0x66bf3a}},
    {"wood", {0xcf9a62, 0x8a5a32}},    {"brown", {0x9a683c, 0x5c3a20}},  {"skin", {0xffdcbc, 0xe8ab82}},
};

vec3 Rgb(std::uint32_t c) { return vec3(c >> 16 & 255, c >> 8 & 255, c & 255) / 255.f; }

// Layers of paint with lit and shaded edges, then a dark rim that holds the shape together on any ground.
class IconPainter {
 public:
  explicit IconPainter(int size) : mSize(size), mPen(size), mPixels(std::size_t(size) * size), mCover(mPixels.size()) {}

  void Add(const std::string& layer) {
    std::istringstream text(layer);
    std::string paint;
    text >> paint;
    const std::size_t slash = paint.find('/');
    const auto& [top, bottom] = kPaints.at(std::string_view(paint).substr(0, slash));
    Paint(mPen.Cover(text, slash == paint.npos ? 0 : std::stof(paint.substr(slash + 1))), Rgb(top), Rgb(bottom));
  }

  Image Finish() {
    const std::vector<Weight> weights = RimWeights(std::clamp(int(std::lround(mSize * 0.032f)), 1, 5));
    Image image{ivec2(mSize), {}};
    image.pixels.reserve(mPixels.size());
    for (int i = 0; i < mSize * mSize; ++i) {
      vec4 pixel = mPixels[i];
      if (pixel.a < 0.999f) pixel += vec4(0.035f, 0.075f, 0.13f, 1) * Rim(i, weights) * 0.92f * (1 - pixel.a);
      const glm::uvec4 c = vec4(vec3(pixel) / std::max(pixel.a, 1e-4f), pixel.a) * 255.f;
      image.pixels.push_back(c.r | c.g << 8 | c.b << 16 | c.a << 24);
    }
    return image;
  }

 private:
  struct Weight {
    ivec2 offset;
    float part;
  };

  float At(const std::vector<float>& mask, int x, int y) const {
    return x < 0 || y < 0 || x >= mSize || y >= mSize ? 0 : mask[std::size_t(y) * mSize + x];
  }

  void Paint(const std::vector<float>& mask, vec3 top, vec3 bottom) {
    const auto covered = [](float cover) { return cover > 0; };
    const int first = int(std::find_if(mask.begin(), mask.end(), covered) - mask.begin()) / mSize;
    const int last = mSize - 1 - int(std::find_if(mask.rbegin(), mask.rend(), covered) - mask.rbegin()) / mSize;
    for (int y = first; y <= last; ++y)
      for (int x = 0; x < mSize; ++x) {
        const std::size_t i = std::size_t(y) * mSize + x;
        if (mask[i] <= 0) continue;
        const vec3 colour = Bevelled(mask, x, y, glm::mix(top, bottom, float(y - first) / std::max(last - first, 1)));
        mPixels[i] = mPixels[i] * (1 - mask[i]) + vec4(colour, 1) * mask[i];
        mCover[i] = std::max(mCover[i], mask[i]);
      }
  }

  // Lighter near the upper left edge, darker near the lower right one.
  vec3 Bevelled(const std::vector<float>& mask, int x, int y, vec3 colour) const {
    const int wide = std::max(1, mSize / 42);
    float lit = 0, shaded = 0;
    for (int i = 1; i <= wide; ++i) {
      lit += std::max(At(mask, x, y) - At(mask, x - i, y - i), 0.f) / wide;
      shaded += std::max(At(mask, x, y) - At(mask, x + i, y + i), 0.f) / wide;
    }
    return glm::mix(colour, vec3(1), 0.55f * lit) * (1 - 0.38f * shaded);
  }

  static std::vector<Weight> RimWeights(int reach) {
    std::vector<Weight> weights;
    for (int y = -reach; y <= reach; ++y)
      for (int x = -reach; x <= reach; ++x) {
        const float part = std::min(reach + 0.5f - std::hypot(float(x), float(y)), 1.f);
        if (part > 0) weights.push_back({{x, y}, part});
      }
    return weights;
  }

  float Rim(int i, const std::vector<Weight>& weights) const {
    float rim = 0;
    for (const Weight& w : weights)
      rim = std::max(rim, At(mCover, i % mSize + w.offset.x, i / mSize + w.offset.y) * w.part);
    return rim;
  }

  int mSize;
  IconPen mPen;
  std::vector<vec4> mPixels;   // premultiplied
  std::vector<float> mCover;   // of all layers together
};

bool HasArrow(std::string_view name) { return name.ends_with('+') || name.ends_with('-'); }

std::vector<const char*> Layers(std::string_view name) {
  const auto art = kIconArt.find(name);
  if (art != kIconArt.end()) return art->second;
  static const char* const grounds[] = {"navy R 8 8 84 84 18", "violet R 8 8 84 84 18", "green R 8 8 84 84 18",
                                        "crimson R 8 8 84 84 18"};
  std::uint32_t sum = 0;
  for (const char c : name) sum = sum * 31 + static_cast<unsigned char>(c);
  return {grounds[sum / 7 % 4], "white M 18 56 H 82 L 72 74 H 28 Z M 38 56 V 42 H 62 V 56 Z M 47 42 V 26 H 53 V 42 Z"};
}

}

bool HasIcon(std::string_view name) {
  if (HasArrow(name)) name.remove_suffix(1);
  return kIconArt.contains(name);
}

Image DrawIcon(std::string_view name, int edge) {
  IconPainter painter(edge);
  for (const char* layer : Layers(HasArrow(name) ? name.substr(0, name.size() - 1) : name)) painter.Add(layer);
  if (name.ends_with('+')) painter.Add("lime T 0 M 76 50 L 99 76 H 86 V 99 H 66 V 76 H 53 Z");
  if (name.ends_with('-')) painter.Add("red T 0 M 76 99 L 99 73 H 86 V 50 H 66 V 73 H 53 Z");
  return painter.Finish();
}

}
