// A seat in a raid's team: who sits there, with which ship, or a place to invite somebody to.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/cells/ShipFace.h"

namespace PROTO_PVE_ROOM {
struct TMemberInfo;
}

class DuplicateMember : public GUIGridCell {
 public:
  void UpdateItemData(const Ref<PROTO_PVE_ROOM::TMemberInfo>& member, std::uint32_t raid);   // none: the seat is free

 private:
  void ShowShip();
  void OnClickMemberButton();
  void OnClickKillButton();

  Click mTouch{this, ".", &DuplicateMember::OnClickMemberButton};
  Node mMember{this, "Member"}, mNotMember{this, "NotMember"}, mMySelf{this, "Member/Self"};
  Node mHaveShip{this, "Member/HaveShip"}, mClickSelectShip{this, "Member/ClickSelectShip"},
      mReady{this, "Member/Ready"};
  Child<Label> mName{this, "Member/Name"}, mNotMemberLabel{this, "NotMember/Label"};
  Child<Sprite> mSports{this, "Member/Sports"};
  Slot<ShipFace> mShip{this, "Member/HaveShip"};
  Click mKillButton{this, "Member/KillButton", &DuplicateMember::OnClickKillButton};
  Ref<PROTO_PVE_ROOM::TMemberInfo> mMemberinfo;
  std::uint32_t mPveId = 0;
};
