// What a special device does before and after a step. Fragment `DeviceStep`.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

inline namespace GlobalDatas {
struct SpecialDevicesData;
}

class SpecialLevelPropertyInfo : public GUIGridCell {
 public:
  void ShowLevel(const SpecialDevicesData& device);       // as it is
  void ShowNextLevel(const SpecialDevicesData& device);   // or that there is none
  void ShowLevelsTo(const SpecialDevicesData& device, int rank);
  void ShowStar(const SpecialDevicesData& device);
  void ShowNextStar(const SpecialDevicesData& device);

 private:
  struct Facts {
    std::string title;
    int star, level, rank;
    const char* limit = nullptr;   // there is no next step: why
  };
  static Facts FactsOf(const SpecialDevicesData& device);   // as it is, without a title
  void Show(const SpecialDevicesData& device, const Facts& facts, bool showsRank);

  Child<Label> mLblTitle{this, "LblTitle"}, mLblDes{this, "LblDes"}, mLblMaxTips{this, "LblMaxTips"};
  Child<Sprite> mSprStar{this, "SprStar"}, mSprDeviceRank{this, "SprDeviceRank"};
  Node mMaxLevelTips{this, "MaxLevelTips"};
};
