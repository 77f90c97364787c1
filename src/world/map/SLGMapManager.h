// The view over the chart: where it looks and how close. Points of the screen are units from its middle, y upwards.
#pragma once
#include "core/callback.h"
#include "data/global/worldmap/war_grids.h"

class Camera;

class SLGMapManager : public Tracked {
 public:
  static constexpr float kNearest = 1.5f, kFarthest = 2.8f;   // half the height that is seen; a grid is 1 wide

  explicit SLGMapManager(Weak<Camera> camera);
  float GetZoom() const;
  glm::vec2 Place() const;
  glm::vec2 PointToScreen(glm::vec2 point) const;
  glm::vec2 ScreenToPoint(glm::vec2 screen) const;

  void SetPosXY(glm::vec2 point);                   // slides along the border
  void Zoom(float zoom, glm::vec2 screen);          // what lies under that point stays there
  void ZoomSoftly(float by, glm::vec2 screen);      // the same, within a moment
  void Glide(glm::vec2 speed) { mSpeed = speed; }   // after a flick: units of the chart a second, which die away
  void MoveToPosXY(glm::vec2 point, float zoom, const Callback& then = {});   // half a second at most
  bool IsAutoMove() const { return mFlight.seconds > 0; }
  void Hold() {
    mSpeed = {};
    mZoomLeft = 0;
  }
  void Update();

  struct Range {
    Cell low, high;
    bool operator==(const Range&) const = default;
  };
  Range GetLastConstritPoint() const;   // all grids in view, and one more at each side

 private:
  void Fly();
  struct Flight {
    glm::vec2 from{0}, to{0};
    float zoomFrom = 0, zoomTo = 0, seconds = 0, passed = 0;   // 0 seconds: none
    Callback then;
  };
  Weak<Camera> mCamera;
  Flight mFlight;
  glm::vec2 mSpeed{0}, mZoomPoint{0};
  float mZoomLeft = 0;   // of a soft zoom
};
