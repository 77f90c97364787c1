// What the panels that raise a special device share: what it does before and after a step, and what the step takes.
#pragma once
#include "data/global/items/cost.h"
#include "engine/widgets/label.h"
#include "ui/cells/ItemCell.h"

inline namespace GlobalDatas {
struct SpecialDevicesData;
}

// Fragment `DeviceStep`.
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
  void Show(const SpecialDevicesData& device, const Facts& facts, bool showsRank);

  Child<Label> mLblTitle{this, "LblTitle"}, mLblDes{this, "LblDes"}, mLblMaxTips{this, "LblMaxTips"};
  Child<Sprite> mSprStar{this, "SprStar"}, mSprDeviceRank{this, "SprDeviceRank"};
  Node mMaxLevelTips{this, "MaxLevelTips"};
};

// Red when the player has less. Fragment `DeviceCost`.
class SpecialDeviceUpLevelItem : public ItemCell {
 public:
  SpecialDeviceUpLevelItem();
  void RefreshData(const CostItem& item);

 private:
  Child<Sprite> mSprBG{this, "SprBG"};
};
