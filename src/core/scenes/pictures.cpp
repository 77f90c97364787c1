// Cuts, and the slant of a picture on a book. Places count from the lower left, as the rules for icons do.
#include "core/scenes/pictures.h"

#include <cmath>

using glm::ivec2, glm::vec2, view::Image;

// Pixels are copied or cleared one at a time, and PixelAt is where places counted from the lower
// left become indices into the rows. Fusion shrinks the upper picture with ScaleTexture and lays
// it slanted on a copy of the lower one. Both mask functions share CutAway and differ in the test
// that picks a pixel.
constexpr std::uint32_t kAlpha = 0xff000000, kWhite = 0xffffffff;

static std::uint32_t* PixelAt(Image& image, ivec2 place) {   // none outside
  if (place.x < 0 || place.y < 0 || place.x >= image.size.x || place.y >= image.size.y) return nullptr;
  // Rows are stored from the top: in a picture 4 high, y = 0 is row 3.
  return &image.pixels[std::size_t(image.size.y - 1 - place.y) * image.size.x + place.x];
}

Image GameUtil::ScaleTexture(const Image& source, float width, float height) {
  return source ? view::Scaled(source, {int(width), int(height)}) : Image();
}

Image GameUtil::Texture2DFusion(const Image& below, const Image& above, vec2 scale) {
  if (!below || !above) return {};
  if (scale == vec2(0)) scale = vec2(0.5f);
  const vec2 size = vec2(above.size) * scale;
  Image result = below, small = ScaleTexture(above, std::ceil(size.x), std::ceil(size.y));
  // On 100x100 with an upper picture of 60x60 at half scale, the corner is 50 - 15 + (5, 2), so
  // (40, 37).
  const ivec2 corner = ivec2(vec2(below.size / 2) - size / 2.f) + ivec2(5, 2);
  for (int i = 0; i < small.size.x; ++i)
    for (int j = 0; j < small.size.y; ++j) {
      const std::uint32_t colour = *PixelAt(small, {i, j});
      // Every two rows up shift one to the left, every three columns one up: (9, 4) lands at (7,
      // 7) from the corner.
      std::uint32_t* pixel = PixelAt(result, corner + ivec2(i - j / 2, j + i / 3));
      // There is no blending: a pixel with any alpha replaces the one below.
      if (pixel && (colour & kAlpha)) *pixel = colour;
    }
  return result;
}

static Image CutAway(Image image, Image mask, bool (*isCut)(std::uint32_t)) {
  if (!image || !mask) return {};
  for (int x = 0; x < mask.size.x; ++x)
    for (int y = 0; y < mask.size.y; ++y) {
      const std::uint32_t colour = *PixelAt(mask, {x, y});
      std::uint32_t* pixel = PixelAt(image, {x, y});
      // The mask isn't scaled; what lies outside it stays untouched.
      if (pixel && isCut(colour)) *pixel = colour & ~kAlpha;
    }
  return image;
}
Image GameUtil::GetMaskTex(Image image, const Image& mask) {
  return CutAway(std::move(image), mask, [](std::uint32_t colour) { return colour == kWhite; });
}
Image GameUtil::GetMaskTex2(Image image, const Image& mask) {
  return CutAway(std::move(image), mask, [](std::uint32_t colour) { return (colour & kAlpha) == 0; });
}
