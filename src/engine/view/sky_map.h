// The sky of one weather, baked into a map, and the light that it gives to rough surfaces.
#pragma once
#include <array>

#include "engine/view/gl.h"
#include "engine/view/world.h"

namespace view {

class SkyMap {
 public:
  SkyMap(ivec2 size, Filter filter, const Weather& weather);
  bool Shows(const Weather& weather) const { return mWeather == weather; }
  void Bake(Programs& programs);   // the frame's constants are sent already
  GLuint Texture() const { return mMap.colour; }
  const std::array<vec4, 6>& Light() const { return mLight; }   // see common.glsl

 private:
  void MeasureLight();

  Target mMap;
  GlArray mEmpty = GlArray::Make();
  Weather mWeather;
  std::array<vec4, 6> mLight{};
};

}
