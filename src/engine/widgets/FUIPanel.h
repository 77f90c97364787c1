// The displays that float over ships: dozens at once, which move in every frame and change rarely. What stands below
// such a panel is drawn once; then the panel repeats that at its new place, until something in it looks different.
//
// They are templates like any other, with the word FUIPanel and a size on their root. Their widgets are the usual ones.
//   hud.position = PlaceInView(camera, mast);   hud.SetActive(isSeen);   hud.Get<FUIPanel>()->depth = order;
#pragma once
#include "engine/view/shape.h"
#include "engine/widgets/controls.h"

using FUIWidget = Widget;
using FUILabel = Label;
using FUISprite = Sprite;
using FUITexture = Texture;
using FUIProgressBar = ProgressBar;

class FUIPanel : public Widget {
 public:
  FUIPanel() { takesRoom = false; }
  bool DrawsChildren() const override { return true; }
  void Draw(view::Canvas& canvas, const view::Rect& place) override;
  static inline int sDrawnAnew = 0;   // how often, all panels together

 private:
  Fingerprint mLook;   // of what mShapes holds
  List<view::Shape> mShapes;
};
