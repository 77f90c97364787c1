// A captain's favourite ship, inside the frame that he wears: `Slot<FrameShip> mShip{this, "ShipItem"};`. Fragment
// `FrameShip`.
#pragma once
#include "ui/cells/PlayerFrame.h"
#include "ui/cells/ShipFace.h"

struct UserInfoData;

class FrameShip : public GUIGridCell {
 public:
  void UpdateInfo(const UserInfoData& profile);
  void UpdataFrameInfo(std::uint32_t frameId) { mFrame->Show(frameId); }

 private:
  Slot<ShipFace> mHaveShip{this, "HaveShip"};
  Node mNotShip{this, "NotShip"};
  Slot<PlayerFrame> mFrame{this, "."};
};
