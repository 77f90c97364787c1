#include "engine/view/noise_map.h"

#include <algorithm>
#include <cmath>

namespace view {

GlTexture MakeNoiseMap() {
  constexpr int N = 64;
  const auto random = [](int x, int y, int z, int n) {
    std::uint32_t h = std::uint32_t((x + n) % n) * 73856093u ^ std::uint32_t((y + n) % n) * 19349663u ^
                      std::uint32_t((z + n) % n) * 83492791u ^ std::uint32_t(n) * 2654435761u;
    h = (h ^ (h >> 15)) * 2246822519u;
    h = (h ^ (h >> 13)) * 3266489917u;
    return vec3(h & 1023, (h >> 10) & 1023, (h >> 20) & 1023) / 1023.f;
  };
  const auto cells = [&](vec3 p, int n) {   // 1 at a cell's point, 0 far from all points
    const vec3 at = p * float(n), cell = glm::floor(at);
    float nearest = 2;
    for (int i = 0; i < 27; ++i) {
      const vec3 c = cell + vec3(i % 3 - 1, i / 3 % 3 - 1, i / 9 - 1),
                 d = c + random(int(c.x), int(c.y), int(c.z), n) - at;
      nearest = std::min(nearest, glm::dot(d, d));
    }
    return std::max(1 - std::sqrt(nearest), 0.f);
  };
  const auto smooth = [&](vec3 p, int n) {
    const vec3 at = p * float(n), cell = glm::floor(at), f = at - cell, s = f * f * (3.f - 2.f * f);
    float sum = 0;
    for (int i = 0; i < 8; ++i) {
      const vec3 corner(i & 1, i >> 1 & 1, i >> 2), w = glm::mix(1.f - s, s, corner), c = cell + corner;
      sum += w.x * w.y * w.z * random(int(c.x), int(c.y), int(c.z), n).x;
    }
    return sum;
  };
  std::vector<glm::u8vec2> texels;
  for (int i = 0; i < N * N * N; ++i) {
    const vec3 p = vec3(i % N, i / N % N, i / N / N) / float(N);
    const float web = cells(p, 4) * 0.62f + cells(p, 9) * 0.25f + cells(p, 18) * 0.13f;
    const float soft = smooth(p, 4) * 0.5f + smooth(p, 8) * 0.27f + smooth(p, 16) * 0.15f + smooth(p, 32) * 0.08f;
    const float billows = glm::clamp((soft * 0.62f + web * 0.38f - 0.5f) * 1.9f + 0.5f, 0.f, 1.f);
    texels.push_back(vec2(billows, glm::clamp(web * 1.25f, 0.f, 1.f)) * 255.f);
  }
  GlTexture texture = GlTexture::Make();
  BindTexture(WORK_UNIT, texture, GL_TEXTURE_3D);
  glTexImage3D(GL_TEXTURE_3D, 0, GL_RG8, N, N, N, 0, GL_RG, GL_UNSIGNED_BYTE, texels.data());
  glTexParameteri(GL_TEXTURE_3D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
  glGenerateMipmap(GL_TEXTURE_3D);
  return texture;
}

}
