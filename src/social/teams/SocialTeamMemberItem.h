// One berth of a team's room: a member with his face and his ship, or a free place that invites somebody. Fragment
// `SocialMember`.
#pragma once
#include "core/doors/screens.h"
#include "data/tables/ladder_ids.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/effect_picture.h"
#include "teams/live_voice.h"
#include "ui/cells/PlayerFrame.h"
#include "ui/cells/ShipFace.h"
#include "ui/cells/ship_group_badges.h"
#include "ui/common/widgets/VoicePlayerVolume.h"

namespace PROTO_SOCIAL_TEAM {
// Describes one place in a team's room, for the team screens to derive from. The deriver hands a
// record to UpdateItemData whenever the store changes, and the private Show methods draw it.
// Touches go the other way: the buttons call small private methods, which pass them to the virtual
// ones the deriver has to supply. The role id and the last readiness are kept between updates, so
// that only real changes are animated.
struct stTeamMember;
}

class SocialTeamMemberItem : public GUIGridCell {
 public:
  using Member = PROTO_SOCIAL_TEAM::stTeamMember;
  void UpdateItemData(const Ref<Member>& member);   // none: the place is free
  // Empty while the place is free.
  const std::string& GetTeamMemberRoleID() const { return mRoleId; }

 protected:
  struct Looks {   // of a stranger: a plain face
    int skin = 0, head = 1, rank = 0;
    std::int64_t score = 0;
    int ladder = ELadderType_All;   // that the score is of
    std::uint32_t frame = 0;
    List<std::uint32_t> shipGroups{};
  };
  // Called in the midst of UpdateItemData, when the new role id is already stored, so an override
  // can find its own record by GetTeamMemberRoleID.
  virtual Looks LooksOfMember() const;   // a team whose records tell more than what was asked about him overrides it
  virtual void OnClickInviteButton() = 0;
  // Comes from the face, the ship and the empty ship's place alike, and for every member: the
  // override has to tell the player himself from the others.
  virtual void OnClickSelectShipButton() = 0;
  // To be called after UpdateItemData, which sets the same nodes and would undo it.
  void ShowThatHeCantSail();   // in place of his ship
  // Null while the place is free; replaced at each UpdateItemData.
  Ref<Member> mInfo;           // as it stands in the store

 private:
  void ShowPlayer();
  void ShowShip();
  void ShowGear();
  void ShowCompanions();
  void ShowState();
  void ShowVoice();
  void ShowVolume();
  void OnVoice();
  void OnInvite() { OnClickInviteButton(); }
  void OnShip() { OnClickSelectShipButton(); }
  // Compared with the next member's id to tell a newcomer from a redraw.
  std::string mRoleId;
  // The readiness as last drawn, so that the mark is stamped once.
  bool mWasReady = false;

  Click mInviteButton{this, "InviteButton", &SocialTeamMemberItem::OnInvite};
  Child<Label> mInviteText{this, "InviteEffectLabel", "ID_Team_InviteEffectText"};
  Node mMember{this, "Member"};
  // Shares its node with mFace below: this one takes the touch, that one draws the picture.
  Click mFaceTouch{this, "Member/Face", &SocialTeamMemberItem::OnShip};
  Child<SkeletalFigure> mFigure{this, "Member/SpinAnimation"};
  Child<Texture> mFace{this, "Member/Face"}, mRankIcon{this, "Member/RankIcon"};
  Child<Sprite> mLadder{this, "Member/SprotsIcon"};
  Child<Label> mPlayerName{this, "Member/PlayerName"}, mRankLevel{this, "Member/RankLevel"};
  Child<Label> mServerName{this, "Member/ServerName"};
  // This and mNoShip exclude each other in ShowShip; ShowThatHeCantSail hides both.
  Click mHaveShip{this, "Member/HaveShip", &SocialTeamMemberItem::OnShip};
  Click mNoShip{this, "Member/NoShip", &SocialTeamMemberItem::OnShip};
  Slot<ShipFace> mShip{this, "Member/HaveShip"};
  Child<Sprite> mShipType{this, "Member/HaveShip/ShipTypeIcon"};
  Child<Label> mShipName{this, "Member/HaveShip/ShipName"}, mChooseShip{this, "Member/NoShip/Choose"};
  Node mChooseRing{this, "Member/NoShip/YRLA_ui_zudui_xuanze"};
  Child<Sprite> mWeaponSuit{this, "Member/HaveShip/WeaponSuitFlag"}, mKeepsake{this, "Member/HaveShip/Keepsake"};
  Child<Label> mSuitLevel{this, "Member/HaveShip/WeaponSuitFlag/WeaponSuitLevel"};
  Node mSuitGlow{this, "Member/HaveShip/WeaponSuitFlag/Effects"};
  Slot<PlayerFrame> mFrame{this, "Frame"};
  GUIGrid<ShipGroupBadge> mShipGroups{this, "Member/ShipGroupGrid", "ShipGroupItem"};
  Node mCommander{this, "Member/goCommander"}, mPet{this, "Member/goPet"};
  Child<Sprite> mCommanderFrame{this, "Member/goCommander/sprCommanderBG"}, mPetFrame{this, "Member/goPet/sprPetBG"};
  Child<Texture> mCommanderFace{this, "Member/goCommander/texCommanderIcon"}, mPetFace{this, "Member/goPet/texPetIcon"};
  Click mSkinButton{this, "Member/SkinButton", [] { OpenByName("HeadSkinUILogic"); }};
  Child<VoicePlayerVolume> mVoice{this, "Member/PlayerVoice"};
  Click mVoiceTouch{this, "Member/PlayerVoice", &SocialTeamMemberItem::OnVoice};
  // State and loudness have signals of their own, so a change of volume redraws the level without
  // going through the whole voice mark.
  WhileShown mVoices{this, &SocialTeamMemberItem::ShowVoice, LiveVoice::OnActUpdateInChannelPlayerState};
  WhileShown mVolumes{this, &SocialTeamMemberItem::ShowVolume, LiveVoice::OnActVolumeIndicationCallback};
  Node mState{this, "Member/State"}, mCaptain{this, "Member/Captain"};
  Child<Label> mStateText{this, "Member/State/StateEffectLabel"};
};
