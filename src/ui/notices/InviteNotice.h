// A card in the lobby: another player invites to a team, a room or a fight. After ten seconds in view without an answer
// it turns into a small button that opens the list of invitations.
#pragma once
#include "data/global/social/friend_records.h"
#include "ui/framework/gui_grid.h"

class Label;
class Sprite;
struct InvitationWords;

class InviteNotice : public GUIGridCell {
 public:
  using Invitation = Ref<TeamInviteData>;
  void Init() override;
  void Show(const Invitation& invitation);   // one that has just come; the card is told of each
  void Refresh();                            // from the store: the lobby reloads its data
  void DisplayTimer();                       // in each frame
  bool IsOpen() const { return mDisplay; }

 private:
  void UpdateData();
  void ShowInviteInfo(const InvitationWords& words);
  void IsOpenItem(bool open);
  void CloseInviteUI();
  void OnClickYesBtn();
  void OnClickNoBtn();
  void OnClickInviteBtn();
  void OnClickCloseBtn();

  Node mItem{this, "InvitePoint"};
  Click mBtn{this, "InviteBtn", &InviteNotice::OnClickInviteBtn};
  Click mYesBtn{this, "YesButton", &InviteNotice::OnClickYesBtn, "ID_Guild_Agree"};
  Click mNoBtn{this, "NoButton", &InviteNotice::OnClickNoBtn, "ID_Guild_Reject"};
  Click mCloseBtn{this, "InvitePointCloseButton", &InviteNotice::OnClickCloseBtn};
  Node mTeamInviteObj{this, "TeamInvite"}, mRoomInviteObj{this, "RoomInvite"}, mPveInviteObj{this, "PveInvite"};
  Child<Label> mTeamInviteTitleLabel{this, "TeamInviteTitleLabel", "ID_Quillet_Spread"};
  Child<Label> mTeamInviteDesc{this, "TeamInviteDesc", "ID_InviteTeam"};
  Child<Label> mTeamRoleName{this, "TeamRoleName"}, mTeamModeName{this, "TeamModeName"},
      mTeamStarDesc{this, "TeamStarDesc"};
  Child<Label> mRoomRoleName{this, "RoomRoleName"}, mRoomModeInfo{this, "RoomModeInfo"},
      mRoomInviteDesc{this, "RoomInviteDesc"};
  Child<Label> mPveRolaName{this, "PveRoleName"}, mPveModeInfo{this, "PveModeName"},
      mPveInviteDesc{this, "PveInviteDesc"};
  Child<Label> mTeamName{this, "TeamName"};
  Child<Sprite> mTeamStar{this, "TeamStar"};
  WhileShown mInvited{this, &InviteNotice::Show, OnReceiveTeamInvite};
  WhileShown mWithdrawn{this, &InviteNotice::Refresh, OnReceiveRemoveTeamInvite};
  Invitation mData;   // none: the card is empty
  float mDisplayTime = 0;
  bool mHasShone = false;   // the phone, for the first one
  bool mDisplay = false;
};
