// Smaller sizes of a texture. We make them: a driver without a graphics card compiles and draws for each of them.
#pragma once
#include <type_traits>

#include "engine/view/gl.h"

namespace view {

template <class Texel>
struct TexelFormat;
template <>
struct TexelFormat<vec4> {
  static constexpr GLenum stored = GL_RGBA16F, parts = GL_RGBA, type = GL_FLOAT;
};
template <>
struct TexelFormat<glm::u8vec4> {
  static constexpr GLenum stored = GL_RGBA8, parts = GL_RGBA, type = GL_UNSIGNED_BYTE;
};
template <>
struct TexelFormat<glm::u8vec2> {
  static constexpr GLenum stored = GL_RG8, parts = GL_RG, type = GL_UNSIGNED_BYTE;
};

// Half as large each way; each texel is the mean of those that it stands for.
template <int parts, class Part>
std::vector<glm::vec<parts, Part>> Halved(const std::vector<glm::vec<parts, Part>>& texels, glm::ivec3 size) {
  using Sum = glm::vec<parts, std::conditional_t<std::is_integral_v<Part>, int, Part>>;
  const glm::ivec3 half = glm::max(size / 2, 1), step = glm::min(size, 2);
  const int count = step.x * step.y * step.z;
  std::vector<glm::vec<parts, Part>> smaller(std::size_t(half.x) * half.y * half.z);
  auto* to = smaller.data();
  for (int z = 0; z < half.z; ++z)
    for (int y = 0; y < half.y; ++y)
      for (int x = 0; x < half.x; ++x) {
        Sum sum(std::is_integral_v<Part> ? count / 2 : 0);
        for (int i = 0; i < count; ++i) {
          const glm::ivec3 from =
              glm::ivec3(x, y, z) * step + glm::ivec3(i % step.x, i / step.x % step.y, i / step.x / step.y);
          sum += Sum(texels[(std::size_t(from.z) * size.y + from.y) * size.x + from.x]);
        }
        *to++ = glm::vec<parts, Part>(sum / Sum(count));
      }
  return smaller;
}

// Fills the texture that is bound for work, and its smaller sizes down to the `last`. A depth of 1: a flat one.
template <class Texel>
void FillSizes(std::vector<Texel> texels, glm::ivec3 size, int last = 32) {
  using Format = TexelFormat<Texel>;
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  const bool isFlat = size.z == 1;
  for (int level = 0;; ++level, texels = Halved(texels, size), size = glm::max(size / 2, 1)) {
    if (isFlat)
      glTexImage2D(GL_TEXTURE_2D, level, Format::stored, size.x, size.y, 0, Format::parts, Format::type, texels.data());
    else
      glTexImage3D(GL_TEXTURE_3D, level, Format::stored, size.x, size.y, size.z, 0, Format::parts, Format::type,
                   texels.data());
    if (level == last || size == glm::ivec3(1)) break;
  }
  glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
}

}
