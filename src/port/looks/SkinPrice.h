// What a building's skin costs, in one currency or two, and whether it lasts. Fragment `DecorPrice`.
#pragma once
#include "ui/framework/gui_grid.h"

class Label;
class Texture;
struct StdNPSkinBuild;

class SkinPrice : public GUIGridCell {
 public:
  void Show(const StdNPSkinBuild& skin, int days = 1);

 private:
  Child<Texture> mIcons[2]{{this, "Icon1"}, {this, "Icon2"}};
  Child<Label> mNumbers[2]{{this, "Number1"}, {this, "Number2"}}, mTime{this, "Time"};
};
