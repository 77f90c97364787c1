// Seats of a team, and the ships that it has banned. Fragments `DuelSeat`, `DuelBan`.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/cells/ShipFace.h"
#include "ui/framework/gui_grid.h"

// Cells that are filled by camp and place, or by ship id, and remember what they drew last. The
// room's grids call UpdateItem again and again on the same cell, and the difference from the
// remembered values decides whether an effect plays. The stored role id also decides what a touch
// does: the player's own seat leads to his choices, another's to the panel for that member.
struct Companion;
namespace PROTO_SOCIAL_ESPORTS {
struct stESMember;
}

class MatchMemberItem : public GUIGridCell {
 public:
  void UpdateItem(int camp, int pos);   // whoever sits there

 private:
  using stESMember = PROTO_SOCIAL_ESPORTS::stESMember;
  bool IsOwn() const;
  void ShowFree();
  void ShowName(const stESMember& member);
  void ShowGear(const stESMember& member);
  void PlayEffect(int camp);
  void OnClick();
  void OnClickSkill();
  void OnClickCommander();
  void OnClickPet();
  void OnClickDevice();
  void OnClickSwitch();

  std::string mRoleId;   // of its member; empty: it is free
  // The ship at the last drawing, 0 if none; it is compared to find out whether she has changed.
  std::uint32_t mShip = 0;
  bool mWasReady = false;

  Click mTouch{this, ".", &MatchMemberItem::OnClick};
  Child<Sprite> mBg{this, "Bg"};
  Child<Label> mMemberName{this, "MemberName"}, mCommonderName{this, "CommonderName"};
  // Two members share "ShipItem": this node switches it on and off, and mMatchShip fills it.
  Node mNoShip{this, "ZShipItem_New"}, mShipItem{this, "ShipItem"}, mMember{this, "Taken"}, mGear{this, "Gear"};
  Slot<ShipFace> mMatchShip{this, "ShipItem"};
  Child<Texture> mPokenmon{this, "Pokenmon"}, mSpecial{this, "Special"};
  Node mPokcenAdd{this, "PokenmonAdd"}, mSpecialAdd{this, "SpecialAdd"};
  Child<Sprite> mSkill{this, "Skill"};
  // The node called "Online" is shown while the member is not online.
  Node mReady{this, "Ready"}, mOffline{this, "Online"}, mCapation{this, "Capation"}, mSweep{this, "Sweep"};
  Click mCommanderButton{this, "CommonderName", &MatchMemberItem::OnClickCommander};
  Click mPetButton{this, "PokenmonNull", &MatchMemberItem::OnClickPet};
  Click mDeviceButton{this, "SpecialNull", &MatchMemberItem::OnClickDevice};
  Click mSkillButton{this, "Skill", &MatchMemberItem::OnClickSkill};
  Click mSwitchRedPoint{this, "SwitchRedPoint", &MatchMemberItem::OnClickSwitch};
};

struct MatchBanShipItem : GUIGridCell {
  void UpdateItem(std::uint32_t ship);   // 0: none yet

 private:
  // The id drawn last, kept so that the same ban is not stamped again at each redraw.
  std::uint32_t mShip = 0;
  Node mNoShip{this, "ZShipItem_New"}, mShipItem{this, "ShipItem"};
  Slot<ShipFace> mMatchShip{this, "ShipItem"};
};
