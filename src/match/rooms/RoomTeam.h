// The people in a room: a side with its seats, and those who look on. Fragments `RoomTeamColumn`, `RoomSeat`.
#pragma once
#include "engine/widgets/controls.h"
#include "teams/voice_marks.h"
#include "ui/framework/gui_grid.h"

namespace PROTO_CLIENT_GLOBAL_ROOM {
// Declares the cells for a room's people: a seat, which draws one member, and a side, which owns a
// grid of such seats. FillSeats stands outside both, so that a grid of onlookers can be filled by
// the same rules. A seat takes no member's data from the voice service, only updates that it
// matches to its own role.
struct TMemberInfo;
struct TTeamInfo;
}

class RoomTeamMember : public GUIGridCell {   // a seat
 public:
  using Member = PROTO_CLIENT_GLOBAL_ROOM::TMemberInfo;
  // Bits to be combined: a captain whose ship is secret has 1 | 4 = 5. A further mark would have
  // to be 8.
  enum Mark { NoMark = 0, Captain = 1, Watches = 2, ShipIsSecret = 4 };
  void ShowMember(const Ref<Member>& member, int marks);   // none: it is free
  void ShowClosed();                                       // nobody may sit there
  const std::string& GetTeamMemberRoleID() const { return mRoleId; }

 private:
  void ShowShip(const Member& member, bool isSecret);
  void ShowVoice();
  void ShowVolume();
  void OnClickMemberButton();
  // Empty while the seat is free or closed; the voice methods test for this.
  std::string mRoleId;
  // Readiness at the last drawing, so that a redraw doesn't repeat the effect.
  bool mWasReady = false;

  Node mMember{this, "Member"}, mNotMember{this, "NotMember"}, mMySelf{this, "Self"}, mOwner{this, "Owner"};
  // Sits on the same node as mMember, which is switched off for a free or closed seat.
  Click mTouch{this, "Member", &RoomTeamMember::OnClickMemberButton};
  Child<Label> mFree{this, "NotMember/Label", "ID_Room_NotMember"}, mOwnerLabel{this, "OwerLabel", "ID_RoomOwner"};
  Child<Texture> mHeadIcon{this, "HeadIcon"};
  Child<Label> mName{this, "Name"}, mShipName{this, "ShipName"}, mDuties{this, "Duties", "ID_Room_Captain"},
      mReady{this, "Ready"};
  Child<Sprite> mStar{this, "Star"}, mVipIcon{this, "VipIcon"}, mShipIcon{this, "ShipIcon"}, mLadder{this, "Sports"},
      mElite{this, "ShipElite"};
  Child<VoicePlayerVolume> mVoice{this, "PlayerVoice"};
  // Voice changes come apart from changes of the room, so the seat listens for them itself while
  // it is shown.
  WhileShown mVoices{this, &RoomTeamMember::ShowVoice, LiveVoice::OnActUpdateInChannelPlayerState};
  WhileShown mVolumes{this, &RoomTeamMember::ShowVolume, LiveVoice::OnActVolumeIndicationCallback};
};

class RoomTeam : public GUIGridCell {
 public:
  void UpdataInfo(int side, const PROTO_CLIENT_GLOBAL_ROOM::TTeamInfo& team, int seats, bool showsShips);

 private:
  void OnClickJoinButton();
  // 0 until UpdataInfo has set it; the join button sends this number.
  int mSide = 0;
  Child<Label> mTeamName{this, "TeamNameLabel"};
  Click mJoinButton{this, "JoinButton", &RoomTeam::OnClickJoinButton, "ID_JoinTeam"};
  GUIGrid<RoomTeamMember> mSeats{this, "MemberGrid", "MemberItem"};
};
// The marks given here hold for the whole grid, and Captain is added for a single seat.
void FillSeats(GUIGrid<RoomTeamMember>& seats, const PROTO_CLIENT_GLOBAL_ROOM::TTeamInfo& team, int open, int marks);
