// Where who looks on has the camera: with her aircraft, at her spyglass, from above. Fragment `WatchViews`.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class WatchViews : public GUIGridCell {
 public:
  void Update();   // in each frame

 private:
  void OnClickAircraft();
  void OnClickZoom();
  void OnClickFromAbove();
  Click mAircraft{this, "WatchAircraft", &WatchViews::OnClickAircraft};
  Click mZoom{this, "WatchZoom", &WatchViews::OnClickZoom};
  Click mFromAbove{this, "WatchFromAbove", &WatchViews::OnClickFromAbove};
};
