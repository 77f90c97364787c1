// A special device as its page and panels show it: icon, name, level, rank and stars. Fragment `DeviceCell`.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

inline namespace GlobalDatas {
struct SpecialDevicesData;
}

class SpecialDeviceItem : public GUIGridCell {
 public:
  void Show(const Ref<SpecialDevicesData>& device);   // hidden when there is none, or the rules don't know it

 protected:
  Child<Label> mLblDes{this, "LblDes"}, mLblShipName{this, "LblShipName"};
  Node mSprSelect{this, "SprSelect"}, mMask{this, "Mask"};

 private:
  Child<Label> mLblName{this, "LblName"}, mLblLV{this, "LblLV"};
  Child<Texture> mTexIcon{this, "TexIcon"};
  Child<Sprite> mSprBG{this, "SprBG"}, mSprStar{this, "SprStar"}, mSprDeviceRank{this, "SprDeviceRank"};
};
