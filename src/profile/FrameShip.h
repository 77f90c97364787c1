// A captain's favourite ship, inside the frame that he wears: `Slot<FrameShip> mShip{this, "ShipItem"};`. Fragment
// `FrameShip`.
#pragma once
#include "ui/cells/ShipFace.h"

struct UserInfoData;

class FrameShip : public GUIGridCell {
 public:
  void UpdateInfo(const UserInfoData& profile);
  void UpdataFrameInfo(std::uint32_t frameId);   // of StdFrame; 0: none

 private:
  Slot<ShipFace> mHaveShip{this, "HaveShip"};
  Node mNotShip{this, "NotShip"};
  Child<Texture> mSides[2]{{this, "UserFrameT"}, {this, "UserFrameB"}};
  Child<Texture> mCorners[4]{
      {this, "UserFrameLT"}, {this, "UserFrameLB"}, {this, "UserFrameRT"}, {this, "UserFrameRB"}};
};
