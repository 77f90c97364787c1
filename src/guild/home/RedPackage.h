// A red package that all members fill together, and each opens for himself. Fragment `GuildPacket`.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class RedPackage : public GUIGridCell {
 public:
  void Show(int kind);   // eFleet_RedPackageType
  void ShowOpened();

 private:
  void OnClickPackage();
  Child<Label> mTitle{this, "BgLabel"}, mValue{this, "Progress/Label"};
  Child<ProgressBar> mProgress{this, "Progress"};
  Click mPackage{this, "RedPackage", &RedPackage::OnClickPackage};
  Node mHint{this, "Hint"}, mBurst{this, "Burst"};
  std::uint32_t mId = 0;
  bool mIsShaking = false;
};
