// The sky of one weather, baked into a map, and the light that it gives to rough surfaces.
#pragma once
#include <array>
#include <string>

#include "engine/view/gl.h"
#include "engine/view/world.h"

namespace view {

class SkyMap {
 public:
  SkyMap(ivec2 size, Filter filter, const Weather& weather);
  bool Shows(const Weather& weather) const { return mLook == LookOf(weather); }
  void Bake(Programs& programs);   // the frame's constants are sent already
  void Keep();                     // for the next start, if it took long
  GLuint Texture() const { return mMap.colour; }
  const std::array<vec4, 6>& Light() const { return mLight; }   // see common.glsl

 private:
  using Look = std::array<vec3, 5>;   // what it depends on; water and air near by don't count
  static Look LookOf(const Weather& w) { return {w.sun, w.sunLight, w.zenith, w.horizon, vec3(w.clouds)}; }
  std::string File() const;
  bool TakeKept();
  void Draw(Programs& programs);
  void MeasureLight();

  Target mMap;
  GlArray mEmpty = GlArray::Make();
  Look mLook;
  bool mTookLong = false;
  std::array<vec4, 6> mLight{};
};

}
