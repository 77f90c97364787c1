// All invitations that wait: a small button over whatever screen is open, and the list behind it.
#pragma once
#include "data/global/social/friend_records.h"
#include "ui/common/PopUp.h"

class InviteUILogic : public PopUp {
 public:
  void LoadResource() override;
  void ShowUI(const Any& param) override;   // in the lobby open at once
  void HideUI() override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;

 private:
  struct InviteItem : GUIGridCell {   // whatever has invited: the oldest invitation first
    void UpdateItem(const Ref<TeamInviteData>& invitation);
    void OnClickOKButton();
    void OnClickCancelButton();
    void RunOut();   // unanswered: that is a refusal
    Ref<TeamInviteData> mData;
    Child<Label> mRoleName{this, "PlayerName"}, mTeamMode{this, "Mode"}, mDesc{this, "InviteDesc"};
    Child<Label> mTeamName{this, "TeamName"};
    Child<Sprite> mStar{this, "Star"};
    Click mOKButton{this, "YesButton", &InviteItem::OnClickOKButton, "ID_Guild_Agree"};
    Click mCancelButton{this, "NoButton", &InviteItem::OnClickCancelButton, "ID_Guild_Reject"};
  };
  void OnClickInviteBtn() { Open(true); }
  void Open(bool isOpen);
  void KeepClear();   // the button, of the page's controls and texts
  void OnInvited(const Ref<TeamInviteData>&) { Open(false); }

  Node mInvitePanelObj{this, "InvitePanel"};
  GUIGrid<InviteItem> mInviteGrid{this, "InviteGrid", "TeamInviteItem"};
  Click mInviteBtn{this, "OpenInviteButton", &InviteUILogic::OnClickInviteBtn};
  Click mCloseBtn{this, "CloseButton", &InviteUILogic::OnClose};
  glm::vec2 mUsualPlace{0};   // of the button
  WhileShown mInvited{this, &InviteUILogic::OnInvited, OnReceiveTeamInvite};
  WhileShown mWithdrawn{this, &InviteUILogic::ReloadDatas, OnReceiveRemoveTeamInvite};
};
