// The frame that a player wears, round whatever shows him: `Slot<PlayerFrame> mFrame{this, "Frame"};`
#pragma once
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

class PlayerFrame : public GUIGridCell {
 public:
  void Show(std::uint32_t frameId);   // of StdFrame; 0: none

 private:
  Child<Texture> mSides[2]{{this, "UserFrameT"}, {this, "UserFrameB"}};
  Child<Texture> mCorners[4]{
      {this, "UserFrameLT"}, {this, "UserFrameLB"}, {this, "UserFrameRT"}, {this, "UserFrameRB"}};
};
