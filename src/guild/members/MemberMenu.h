// What the player may do about one member, beside his row.
#pragma once
#include "engine/widgets/layout.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

class MemberMenu : public GUIGridCell {
 public:
  void Show(const std::string& roleId, const SceneObject& row);
  void Refresh();   // the member's post or the player's has changed; he may have gone
  void Hide();
  const std::string& RoleId() const { return mRoleId; }   // whose it is; empty: it is closed

 private:
  int ShowButtons();   // how many there are
  void OnClickUserInfo();
  void OnClickChat();
  void OnClickFriend();
  void OnClickCaptainTransfer();
  void OnClickGoods();
  void OnClickChangePost();
  void OnClickMoney();
  void OnClickKick();

  Click mBeside{this, "Beside", &MemberMenu::Hide};
  Node mBox{this, "Box"};
  Child<Sprite> mBombBackground{this, "BombBackground"};
  Child<Grid> mBombBoxGrid{this, "BombBoxGrid"};
  Click mUserInfoButton{this, "UserInfoButton", &MemberMenu::OnClickUserInfo, "ID_Friends_UserInfo"};
  Click mChatButton{this, "ChatButton", &MemberMenu::OnClickChat, "ID_Friends_Chat"};
  Click mFriendButton{this, "FriendButton", &MemberMenu::OnClickFriend, "ID_Rank_ApplyFriend"};
  Click mCaptainTransferButton{this, "CaptainTransferButton", &MemberMenu::OnClickCaptainTransfer,
                               "ID_Guild_CaptainTransfer"};
  Click mUpgradeViceCaptainButton{this, "UpgradeViceCaptainButton", &MemberMenu::OnClickGoods, "ID_Distribution_Items"};
  Click mDemoteMemberButton{this, "DemoteMemberButton", &MemberMenu::OnClickChangePost, "ID_Guild_Job_Change"};
  Click mDistributionMoneyButton{this, "DistributionMoneyButton", &MemberMenu::OnClickMoney,
                                 "ID_Guild_DistributionMoney"};
  Click mTeamButton{this, "TeamButton", &MemberMenu::OnClickKick, "ID_Guild_Kick"};
  std::string mRoleId;
};
