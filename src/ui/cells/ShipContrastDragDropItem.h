// A ship's cell that can be dragged onto a place, itself or a copy, which keeps all of this.
//   auto& drag = mRoot->Add<ShipContrastDragDropItem>();   drag.OnDragDropEndDelegate = …
#pragma once
#include <functional>

#include "engine/widgets/drag.h"

class ShipContrastDragDropItem : public DragDropItem {
 public:
  using OnDragDropDelegate = std::function<void(Weak<SceneObject>)>;
  ShipContrastDragDropItem() { closesGap = false; }
  int ShipId = 0;
  int Index = -1;                                                      // a place that the screen has given it
  OnDragDropDelegate OnDragDropStartDelegate, OnDragDropEndDelegate;   // get what is dragged
  OnDragDropDelegate OnDragDropReleaseDelegate;                        // gets what lies under the finger, if anything

  bool KeepsDrag(glm::vec2 way) const override;   // out of a list that moves sideways also slantwise
  void OnDragDropStart() override;
  void OnDragDropRelease(Weak<SceneObject> surface) override;
  void OnDragDropEnd() override;
};
