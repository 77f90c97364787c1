// The badge of somebody's VIP level, hidden for who has none. Fragment `VIPItem`.
//   Slot<VIPItem> mVIPItem{this, "VIPPanel"};   mVIPItem->SetRechargeVIPLV(member.vip_level);
#pragma once
#include "ui/framework/gui_grid.h"

class Sprite;

class VIPItem : public GUIGridCell {
 public:
  void SetRechargeVIPLV(std::uint32_t level);
  void SetActive(bool active) { SetRootActive(active); }

 private:
  Child<Sprite> mVIPBG{this, "VIPBG"};
};
