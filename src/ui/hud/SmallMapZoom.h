// The battle's minimap in its two sizes: in its place, or large at a second one. Also tells which clicks mean what.
#pragma once
#include "engine/scene/scene_object.h"

class SmallMapZoom : public Component {
 public:
  static Weak<SmallMapZoom> Instance() { return sSmallMapZoom; }   // the one that started last

  Weak<SceneObject> TargetA, TargetB;   // the whole map; where it stands while it is large
  // Places are those of the touch on the screen.
  Notification<bool> mClickCallback;                    // it has become large, or small again
  Notification<glm::vec2> mCallback, mDoubleCallback;   // one click, or two, on the large map
  Notification<glm::vec2> mSmallMapClick;               // a click while the battle is watched from above
  static inline bool (*IsWatchedFromAbove)() = nullptr;
  static inline bool (*onDeleteGuideStep)() = nullptr;   // the tutorial: true keeps the map as it is

  void SetMapBGEventListener(SceneObject& background);
  void DoOnZoomClick(bool notify);
  bool GetZoom() const { return bZoom; }

  void Start() override;
  void Update() override;
  void Relink(const Relinker& relink) override {
    relink(TargetA);
    relink(TargetB);
  }

 private:
  enum class Pending { Nothing, Zoom, MapClick };
  void OnZoomClick();
  void OnZoomDoubleClick();
  void ZoomIn();
  void ZoomOut();
  Weak<SceneObject> MapNode() const;   // below it lie the map's marks

  static inline Weak<SmallMapZoom> sSmallMapZoom;
  bool bZoom = false;
  Pending mPending = Pending::Nothing;   // until it is clear that no second click follows
  double mLastClickTime = 0;
  glm::vec2 mOnClickPos{0};
  glm::vec3 mHome{0}, mNodeHome{0}, mNodeScale{1};   // from before the last zoom
  glm::vec3 mBoxCenter{0}, mBoxSize{0};
};
