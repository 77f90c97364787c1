// Recruiting, from both sides: captains whom the guild may invite, or guilds that have invited the player.
#pragma once
#include "handlers/guild/guild.h"
#include "handlers/guild/guild_recruiting.h"
#include "handlers/player/role_queries.h"
#include "ui/cells/DropDown.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/cells/VIPItem.h"
#include "ui/framework/screen.h"

namespace PROTO_CLIENT_FLEET {
// Declares a screen with two panels, one for captains to invite and one for guilds that have sent
// an invitation; mMode says which is shown. The cells keep only the id they stand for: a recruit
// hands its id to the screen's Tick, while an inviter answers the server by itself. Answers reach
// the screen through the WhileShown members: one fills the found captains, one closes the screen,
// and the others just redraw. The message types are only named here, so code that looks into them
// belongs in the source file.
struct TFleetInfo;
struct TMemberInfo;
}

class MemberInvitationUILogic : public Screen {
 public:
  // Starts at 1, so 0 is no mode. ReloadDatas treats whatever isn't Invite as BeInvited, but
  // ShowUI asks for invitations only if the mode is exactly BeInvited.
  enum InviteOrBeInvited { Invite = 1, BeInvited };
  MemberInvitationUILogic();
  ~MemberInvitationUILogic() override;
  void LoadResource() override;
  void OnOpen(const Any& param) override;   // as an int
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct Recruit : GUIGridCell {
    void RefreshDate(const PROTO_CLIENT_FLEET::TMemberInfo& who, bool isTicked);
    // The cell doesn't change its own tick; the screen changes the list and draws the cells again.
    void OnSelectTop() { Owner<MemberInvitationUILogic>().Tick(mRoleId); }
    // The path "." makes the row itself the button, not a child of it.
    Click mRow{this, ".", &Recruit::OnSelectTop};
    Child<Sprite> mSelect{this, "Select"}, mStars{this, "Stars"};
    Slot<VIPItem> mVip{this, "VIP"};
    Child<Label> mName{this, "Name"}, mRank{this, "Rank"}, mSingle{this, "Single"}, mTeam{this, "Team"},
        mScore{this, "Score"}, mShipType{this, "ShipType"};
    std::string mRoleId;
  };
  struct Inviter : GUIGridCell {
    void RefreshDate(const PROTO_CLIENT_FLEET::TFleetInfo& guild);
    void OnAgreeButton();
    void OnRefuseButton();
    Child<Texture> mArms{this, "Arms"};
    Child<Label> mName{this, "Name"}, mLevel{this, "Level"}, mCaptain{this, "Captain"}, mScore{this, "Score"},
        mMembers{this, "Members"}, mRank{this, "Rank"};
    Click mAgree{this, "AgreeButton", &Inviter::OnAgreeButton, "ID_jianduizhaomu016"};
    Click mRefuse{this, "RefuseButton", &Inviter::OnRefuseButton, "ID_jianduizhaomu015"};
    std::string mGuildId;
  };
  void ShowRecruit(Recruit& cell, int row);
  void ShowInviter(Inviter& cell, int row);
  void ShowFilters();
  void Tick(const std::string& roleId);
  void OnReceiveFleetRecruitList(const PROTO_CLIENT_FLEET::TSM_FLEET_RECRUIT_LIST& answer);
  void OnRefreshButton();   // asks for others, as the filters say
  void OnInviteButton();
  void OnAcceptInviteTop();

  Click mCloseButton{this, "CloseButton", &MemberInvitationUILogic::OnClose};
  Slot<PlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Node mInvitePanel{this, "InvitePanel"}, mBeInvitedPanel{this, "BeInvitedPanel"};
  Slot<DropDown> mStars{this, "JungangStar"}, mShipType{this, "ShipType"};
  // The grid is given a way to draw one cell, so ReloadDatas passes it only the number of rows.
  // The same goes for mInviters.
  GUIGrid<Recruit> mRecruits{this, "RecruitGrid", &MemberInvitationUILogic::ShowRecruit, "Member"};
  GUIGrid<Inviter> mInviters{this, "InviterGrid", &MemberInvitationUILogic::ShowInviter, "Member"};
  Click mRefreshButton{this, "RefreshButton", &MemberInvitationUILogic::OnRefreshButton, "ID_jianduizhaomu021"};
  Click mInviteButton{this, "InviteButton", &MemberInvitationUILogic::OnInviteButton, "ID_jianduizhaomu022"};
  Click mAcceptInviteTop{this, "AcceptInviteTop", &MemberInvitationUILogic::OnAcceptInviteTop};
  // More than a mark: OnAcceptInviteTop reads from it which setting to ask for next.
  Node mAccepts{this, "AcceptInviteTop/Select"};
  // An answer that comes while the screen is hidden isn't taken. mFound is then still empty, and
  // ShowUI asks again.
  WhileShown mAnswers{this, &MemberInvitationUILogic::OnReceiveFleetRecruitList, DelegateOnReceiveFleetRecruitList};
  WhileShown mJoined{this, &MemberInvitationUILogic::Close, DelegateOnReceiveFleetRecruitMemberAgree};
  // Role data is among these because captains' names may come later than the invitations. The
  // guild's own refresh is there too, since it may mean that the player can no longer invite.
  WhileShown mChanges{this,
                      &MemberInvitationUILogic::ReloadDatas,
                      DelegateOnReceiveFleetRecruitInviteList,
                      DelegateOnReceiveFleetRecruitMemberRefuse,
                      DelegateOnReceiveFleetRecruitChooseAccept,
                      OnReceiveQueryRoleInfoBat,
                      DelegateOnReceiveGuildRefreshUI};

  // The filters are places in the drop-down lists and go to the server as they are.
  int mMode = BeInvited, mStarFilter = 0, mTypeFilter = 0;   // 0: all
  List<Ref<PROTO_CLIENT_FLEET::TMemberInfo>> mFound;
  // Holds ids and not rows, as a row may stand for someone else after the next answer.
  List<std::string> mSelectArray;   // who will be invited, by role
};
