// Where the flags of the battle are: over each of them that is in view, or at the side where the next one lies.
// The chart has the others.
#pragma once
#include "engine/widgets/widget.h"
#include "ui/framework/screen.h"

class CampFlag;
Colour4 FlagColour(int camp);   // ours, theirs, nobody's: 0

class FlagMarkers : public Screen {
 public:
  ~FlagMarkers() override;
  void LoadResource() override;
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }

 private:
  struct Marker : GUIGridCell {
    void Show(const CampFlag& flag, glm::vec2 place, const List<Bounds>& panels, List<Bounds>& taken);
    Child<Sprite> mFace{this, "Face"}, mFill{this, "Fill"};
    Child<Label> mName{this, "Name"}, mDistance{this, "Distance"}, mContention{this, "ContentionLabel"};
    float mMoved = 0;   // out of the way of others
  };
  Node mTemplate{this, "FlagMarker"};
  List<std::unique_ptr<Marker>> mMarkers;
};
