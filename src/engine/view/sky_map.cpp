/*
 * Bakes one weather's sky into a half-float texture, then derives from it the smaller sizes and
 * six light colours. Bake takes the texels from a kept file if it fits, or else draws them, and
 * reads them back for filtering and measuring. Keep writes that file later, and only after a slow
 * draw.
 */
#include "engine/view/sky_map.h"

#include <chrono>
#include <cmath>

#include "engine/device/files.h"
#include "engine/lang/format.h"
#include "engine/view/kept_files.h"
#include "engine/view/sizes.h"

namespace view {

static std::size_t SizeInBytes(ivec2 size) { return std::size_t(size.x) * size.y * sizeof(glm::u16vec4); }

SkyMap::SkyMap(ivec2 size, Filter filter, const Weather& weather)
    : mMap(MakeTarget(size, GL_RGBA16F, false, filter)), mLook(LookOf(weather)) {
  BindTexture(WORK_UNIT, mMap.colour);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_REPEAT);
}

std::string SkyMap::File() const {
  // The raw bytes of the look are hashed, so the smallest change of weather gives another file
  // name.
  const std::string_view look(reinterpret_cast<const char*>(&mLook), sizeof mLook);
  return KeptFile(Format("{0}x{1} {2}.sky", mMap.size.x, mMap.size.y, std::hash<std::string_view>()(look)));
}

bool SkyMap::TakeKept() {
  const auto texels = ReadFile(File());
  // A file of another length is refused, since the upload reads 8 bytes for each texel whatever
  // the file holds.
  if (!texels || texels->size() != SizeInBytes(mMap.size)) return false;
  BindTexture(WORK_UNIT, mMap.colour);
  glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, mMap.size.x, mMap.size.y, GL_RGBA, GL_HALF_FLOAT, texels->data());
  return true;
}

void SkyMap::Keep() {
  // Clearing the flag makes a second call do nothing; a sky taken from a file never sets it.
  if (!std::exchange(mTookLong, false)) return;
  std::string texels(SizeInBytes(mMap.size), '\0');
  BindTexture(WORK_UNIT, mMap.colour);
  glGetTexImage(GL_TEXTURE_2D, 0, GL_RGBA, GL_HALF_FLOAT, texels.data());
  WriteFileAtomically(File(), texels);
}

void SkyMap::Draw(Programs& programs) {
  using namespace std::chrono;
  const auto start = steady_clock::now();
  mMap.Begin();
  programs.Use("sky", "BAKE");
  glBindVertexArray(mEmpty);
  glDrawArrays(GL_TRIANGLES, 0, 3);
  // Waits for the drawing itself; without this the clock would measure little more than the
  // queuing of commands.
  glFinish();
  mTookLong = steady_clock::now() - start > milliseconds(50);   // without a graphics card
}

void SkyMap::Bake(Programs& programs) {
  if (!TakeKept()) Draw(programs);
  BindTexture(WORK_UNIT, mMap.colour);
  std::vector<vec4> texels(std::size_t(mMap.size.x) * mMap.size.y);
  glGetTexImage(GL_TEXTURE_2D, 0, GL_RGBA, GL_FLOAT, texels.data());
  FillSizes(std::move(texels), {mMap.size, 1});
  mMap.frame = {};   // it would hold the texels of before
  MeasureLight();
}

// Reads a tiny copy of the map once, so that shaders need no look-up for each pixel.
void SkyMap::MeasureLight() {
  // Reads from the texture that Bake left bound to the work unit, after its smaller sizes are
  // filled.
  int level = 0;
  ivec2 size = mMap.size;
  // A map 256 high is halved six times, so level 6 with 4 rows is read.
  for (; size.y > 4; size /= 2) ++level;
  std::vector<vec4> texels(std::size_t(size.x) * size.y);
  glGetTexImage(GL_TEXTURE_2D, level, GL_RGBA, GL_FLOAT, texels.data());
  const auto texel = [&](int x, int y) {
    return vec3(texels[std::size_t(glm::clamp(y, 0, size.y - 1)) * size.x + (x + size.x) % size.x]);
  };
  const auto skyAt = [&](vec3 d) {
    // Adding 1 keeps u between 0.5 and 1.5, so x stays positive before it wraps. Directions below
    // the horizon clamp to v = 0.
    const vec2 uv(std::atan2(d.x, d.z) / 6.2831853f + 1, std::sqrt(glm::clamp(d.y, 0.f, 1.f)));
    const vec2 at = uv * vec2(size) - 0.5f, cell = glm::floor(at), part = at - cell;
    const int x = int(cell.x), y = int(cell.y);
    return glm::mix(glm::mix(texel(x, y), texel(x + 1, y), part.x),
                    glm::mix(texel(x, y + 1), texel(x + 1, y + 1), part.x), part.y);
  };
  const vec3 sides[] = {{1, 0, 0}, {-1, 0, 0}, {0, 1, 0}, {0, -1, 0}, {0, 0, 1}, {0, 0, -1}};
  for (int i = 0; i < 6; ++i) {
    // The lift turns a level side into a height of 0.6: (1, 0.75, 0) / 1.25. The lower side still
    // points down and reads the lowest row.
    const vec3 light = skyAt(glm::normalize(sides[i] + vec3(0, 0.75f, 0)));
    mLight[i] = vec4(glm::mix(light, vec3(glm::dot(light, vec3(0.3f, 0.5f, 0.2f))), 0.5f),
                     0);   // half grey: pure sky light looks too blue
  }
}

}
