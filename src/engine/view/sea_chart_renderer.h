// Draws a sea chart, sharp at every zoom: coasts come from a table of heights, colours and borders from a texel a grid.
#pragma once
#include "engine/view/gl.h"
#include "engine/view/sea_chart.h"

namespace view {

class SeaChartRenderer {
 public:
  // `sight`: the middle of what is seen, and half its height. `asLight`: for passes that take a scene's light.
  void Draw(Programs& programs, const SeaChart& chart, vec3 sight, float seconds, bool asLight, const Target& target);

 private:
  void PaintGround(const SeaChart& chart);
  void SendGrids(const SeaChart& chart);

  std::vector<float> mHeights;   // of which mGround was made
  GlTexture mGround, mGrids;
  GlArray mEmpty = GlArray::Make();
};

}
