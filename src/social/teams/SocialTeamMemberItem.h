// One berth of a team's room: a member with his face and his ship, or a free place that invites somebody. Fragment
// `SocialMember`.
#pragma once
#include "engine/widgets/controls.h"
#include "social/VoiceMark.h"
#include "ui/cells/ShipFace.h"

namespace PROTO_SOCIAL_TEAM {
struct stTeamMember;
}

class SocialTeamMemberItem : public GUIGridCell {
 public:
  using Member = PROTO_SOCIAL_TEAM::stTeamMember;
  void UpdateItemData(const Ref<Member>& member);   // none: the place is free
  const std::string& GetTeamMemberRoleID() const { return mRoleId; }

 protected:
  virtual void OnClickInviteButton() = 0;
  virtual void OnClickSelectShipButton() = 0;
  Ref<Member> mInfo;   // as it stands in the store

 private:
  void ShowPlayer();
  void ShowShip();
  void ShowState();
  void OnInvite() { OnClickInviteButton(); }
  void OnShip() { OnClickSelectShipButton(); }
  std::string mRoleId;
  bool mWasReady = false;

  Click mInviteButton{this, "InviteButton", &SocialTeamMemberItem::OnInvite};
  Child<Label> mInviteText{this, "InviteEffectLabel", "ID_Team_InviteEffectText"};
  Node mMember{this, "Member"};
  Click mFaceTouch{this, "Member/Face", &SocialTeamMemberItem::OnShip};
  Child<Texture> mFace{this, "Member/Face"}, mRankIcon{this, "Member/RankIcon"};
  Child<Sprite> mLadder{this, "Member/SprotsIcon"};
  Child<Label> mPlayerName{this, "Member/PlayerName"}, mRankLevel{this, "Member/RankLevel"};
  Child<Label> mServerName{this, "Member/ServerName"};
  Slot<VoiceMark> mVoice{this, "Member/Voice"};
  Click mHaveShip{this, "Member/HaveShip", &SocialTeamMemberItem::OnShip};
  Click mNoShip{this, "Member/NoShip", &SocialTeamMemberItem::OnShip};
  Slot<ShipFace> mShip{this, "Member/HaveShip"};
  Child<Sprite> mShipType{this, "Member/HaveShip/ShipTypeIcon"};
  Child<Label> mChooseShip{this, "Member/NoShip/Choose"};
  Node mState{this, "Member/State"}, mCaptain{this, "Member/Captain"};
  Child<Label> mStateText{this, "Member/State/StateEffectLabel", "ID_SocialTeamPVEReady"};
};
