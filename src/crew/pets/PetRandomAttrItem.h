// A property that a pet was found with, or has been given since.
#pragma once
#include "ui/framework/gui_grid.h"

class Label;
class Sprite;
namespace PROTO_POKEMON {
struct TPropInfo;
}

class PetRandomAttrItem : public GUIGridCell {
 public:
  void UpdateInfo(const PROTO_POKEMON::TPropInfo& prop);

 private:
  Child<Label> mPropertyLabel{this, "PropertyLabel"}, mValueLabel{this, "ValueLabel"};
  Node mIcon{this, "Icon?"}, mProgressBar{this, "ProgressBar?"};
  Child<Sprite> mAllground{this, "Allground?"}, mIconExtra{this, "IconExtra?"};
};
