// The team on servers whose teams have no battles of their own: it goes into the usual matches. Drawn from
// Datas<Team>().
#pragma once
#include "handlers/player/role_queries.h"
#include "handlers/social/team.h"
#include "social/teams/SocialPVPTeamSelectShipFrame.h"
#include "social/teams/SocialTeamMemberItem.h"
#include "social/teams/TeamModeChoice.h"
#include "teams/Chat.h"
#include "teams/TeamInviteUILogic.h"
#include "ui/cells/ShipLimitRule.h"

// Declares the team's room and the two windows opened from it, the choice of ship and the
// invitation of friends. The room keeps no copy of the team: each signal in mChanges makes
// ReloadDatas read the store again. Its berths derive from SocialTeamMemberItem and translate this
// team's records for it. The two windows reuse general ones and supply only what belongs to this
// kind of team.
class TeamMainUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void LoadResource() override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;   // the team stays together

 private:
  struct MemberItem : SocialTeamMemberItem {
    // Does the whole drawing of a berth. Use it instead of UpdateItemData, which knows nothing of
    // the kick button or the level.
    void ShowMember(const PROTO_CLIENT_TEAM::TMemberInfo* member);   // null: the place is free
    Looks LooksOfMember() const override;
    void OnClickInviteButton() override;
    void OnClickSelectShipButton() override;
    // The member stays in sight until OnReceiveRemoveMember brings the new list.
    void OnClickCloseButton() { SendToServerKickTeam(GetTeamMemberRoleID()); }
    Click mCloseButton{this, "KickButton", &MemberItem::OnClickCloseButton, "ID_Team_Kick"};
  };
  void ShowMembers();
  void RefreshShipLimit();
  void UpdateBattleButtonStatus();
  void UpdateCD();
  void OnClickReadyButton();
  void OnClickExitButton();
  void OnClickChatInviteBtn();
  void OnReceiveResult(const PROTO_CLIENT_TEAM::TSM_RESULT& result);

  // Concerns the captain's start only: his own ship and the others' readiness.
  bool CanStart() const;
  // When the last chat invitation was sent; -1 while a new one may be.
  double mInvitedAt = -1;   // by the game's clock
  Click mHideButton{this, "HideButton", &TeamMainUILogic::OnClose};
  Child<Label> mTitle{this, "TeamTitle", "ID_Team_Members"}, mMemberNumber{this, "TeamNumber"},
      mTeamMaxNumber{this, "TeamMaxNumber"}, mModeDesc{this, "ModeDesc"};
  Slot<TeamModeChoice> mChoice{this, "TopMenu"};
  Slot<ShipLimitRule> mShipRule{this, "ShipNumberGrid"};
  // Stands outside the grid, which therefore has one cell fewer than the team has places.
  Slot<MemberItem> mCaptainItem{this, "CaptainItem"};
  GUIGrid<MemberItem> mMembers{this, "MembersGrid", "MemberItem"};
  Slot<Chat> mChatUI{this, "Chat"};
  Click mExitButton{this, "ExitButton", &TeamMainUILogic::OnClickExitButton, "ID_Team_ExitTeam"};
  Click mChatInviteButton{this, "SendInviteButton", &TeamMainUILogic::OnClickChatInviteBtn, "ID_Team_ChatInvite"};
  Click mReadyButton{this, "ReadyButton", &TeamMainUILogic::OnClickReadyButton};
  // Whatever changed, everything is drawn anew, so a signal needs no handling of its own.
  WhileShown mChanges{this,
                      &TeamMainUILogic::ReloadDatas,
                      OnReceiveTeamInfo,
                      OnReceiveAddMember,
                      OnReceiveRemoveMember,
                      OnReceiveUpdateMemberInfo,
                      OnReceiveUpdateWarship,
                      OnReceiveUpdateReady,
                      OnReceiveTeamChangeCpatain,
                      OnReceiveUpdateMode,
                      OnReceiveQueryRoleInfoBat};
  // The :: is needed: inside the class the bare name would mean the method and not the signal.
  WhileShown mResults{this, &TeamMainUILogic::OnReceiveResult, ::OnReceiveResult};
};

// Gives the general window this team's mode and the ship now taken, and sends the new choice in
// this team's own message.
class TeamSelecrShipUILogic : public SocialPVPTeamSelectShipFrame {
 private:
  void OnClickSureOk() override;
  std::uint32_t OwnTeamMode() const override;
  std::uint32_t OwnShip() const override;
  // A new mode may take other ships, so the window doesn't outlive a change of mode.
  EndsWith mOver{this, OnReceiveUpdateMode, OnReceiveDisbandTeam};
};

class TeamMainInviteFrame : public TeamInviteUILogic {
 private:
  // The friends are chosen in the general window; only the message that invites them differs.
  void SendToServerInvite(const List<std::string>& roles) override { SendToServerInviteMember(roles); }
  EndsWith mOver{this, OnReceiveDisbandTeam};
};
