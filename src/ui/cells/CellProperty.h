// The levels that a ship has leapt to, as a row of lights, and what they give. Fragment `JumpProperty`.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

struct PropertyData;

class CellJumpLv : public GUIGridCell {
 public:
  void Flesh(int index, std::uint32_t jumpLevel);
  void PlayParEffect();   // when that level is reached

 private:
  Node goPar{this, "goPar?"}, sprLv{this, "sprLv"};
};

class CellProperty : public GUIGridCell {
 public:
  void Reload(const PropertyData& data);   // its value, and what the next level adds

 private:
  void FleshProgressBar(const PropertyData& data);
  Child<Label> lblProperty{this, "lblProperty"}, lblValue{this, "lblValue"}, lblAddValue{this, "lblAddValue"};
  Node sprAdd{this, "sprAdd"}, goEmpty{this, "goEmpty?"};
  Child<ProgressBar> sldPropertyValue{this, "sldPropertyValue?"}, sldPropertyNextValue{this, "sldPropertyNextValue?"};
};
