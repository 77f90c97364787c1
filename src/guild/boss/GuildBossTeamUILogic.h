// The room of a team that hunts the guild's boss: a berth for each who may come, what they say, and their captain's
// start. What the server tells changes Datas<GuildBoss>(), and the room draws itself anew.
#pragma once
#include "handlers/guild/guild_boss.h"
#include "handlers/player/role_queries.h"
#include "social/teams/SocialTeamMemberItem.h"
#include "teams/Chat.h"
#include "ui/framework/screen.h"
#include "ui/framework/told_while_shown.h"
#include "ui/notices/NoticeUILogic.h"

namespace PROTO_FLEET_BOSS {
// Declared ahead because this header takes it just through Ref and a reference.
struct TMemberInfo;
}

// News does not carry its change into the drawing: the handlers here ignore what a message holds
// and let ReloadDatas read Datas<GuildBoss>() again. So the data must be up to date before a
// delegate fires.
class GuildBossTeamUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;

 private:
  // One berth of mBossTeamMemberItem. It takes its layout from SocialTeamMemberItem and overrides
  // the invite and ship clicks and the looks; the close button is its own addition.
  struct GuildBossTeamMemberItem : SocialTeamMemberItem {
    void Show(const Ref<PROTO_FLEET_BOSS::TMemberInfo>& member);
    void OnClickInviteButton() override;
    void OnClickSelectShipButton() override;
    void OnClickCloseButton();
    Looks LooksOfMember() const override;
    Click mCloseButton{this, "Member/CloseButton", &GuildBossTeamMemberItem::OnClickCloseButton};
  };
  struct GuildBossTeamChat : Chat {   // in a room of its own
    // The base asks here for what to show, and ToldLines() answers. What the player says or
    // records goes out through Say and SendClip instead.
    List<Line> Lines() override { return ToldLines(); }
    bool Say(const std::string& text) override;
    void SendClip(const std::string& clip) override { SendToServerBossTeamVoiceChat(clip); }
    void OnVoice(const PROTO_FLEET_BOSS::TSM_TEAM_VOICE& spoken);
    // Voice has its own subscription in the chat. It is not in mChanges, so a spoken clip does not
    // by itself redraw the room.
    WhileShown mVoice{this, &GuildBossTeamChat::OnVoice, OnDelegateReceiveFleetBossChatVoice};
  };
  void UpdateMemberInfo();
  void UpdateOtherButton();
  // Who left is not looked at; the redraw takes the members as they now stand.
  void OnReceiveTeamQuit(const PROTO_FLEET_BOSS::TSM_BOSS_QUIT_TEAM_MEMBER&) { ReloadDatas(); }
  void OthersUserInfo(const PROTO_COMMON::TSM_QUERY_ROLE_INFO_BAT&) { ReloadDatas(); }
  void OnClickReadyButton();
  void OnClickExitButton();
  void mOKCallback();
  void changeTeamName();

  // Hiding runs OnClose, while ExitButton goes through OnClickExitButton, so the two buttons are
  // separate ways out and must not be swapped.
  Click mHideButton{this, "HideButton", &GuildBossTeamUILogic::OnClose};
  Child<Label> mPVEName{this, "PVEName"}, mMemberNumber{this, "TeamNumber"}, mTeamMaxNumber{this, "TeamMaxNumber"};
  Child<Label> mTeamTitle{this, "TeamTitle", "ID_SocialTeamPVETeamMemberTitle"};
  Child<InputField> mTeamNameChange{this, "ChangeTeamName"};
  GUIGrid<GuildBossTeamMemberItem> mBossTeamMemberItem{this, "MembersGrid", "MemberItem"};
  Slot<GuildBossTeamChat> mChatUI{this, "Chat"};
  Click mExitButton{this, "ExitButton", &GuildBossTeamUILogic::OnClickExitButton, "ID_Team_ExitTeam"};
  Click mReadyButton{this, "ReadyButton", &GuildBossTeamUILogic::OnClickReadyButton};
  bool inputSelected = false;
  std::string mNameToldLast;   // of the team: other news leave alone what he writes
  // Notices are held and released by one member tied to the showing of the room, so the two calls
  // stay paired.
  ToldWhileShown mQuiet{this, HoldNotices, ReleaseNotices};

  // Whichever of these comes, the whole room is redrawn. News of a new kind that alters what the
  // room shows has to be added to this list, or the change waits for the next redraw.
  WhileShown mChanges{this,
                      &GuildBossTeamUILogic::ReloadDatas,
                      OnDelegateReceiveBossTeamInfo,
                      OnDelegateReceiveAddTeamMember,
                      OnDelegateReceiveBossUpdateWarship,
                      OnDelegateReceiveBossUpdateReady,
                      OnDelegateReceiveBossChangeCaptain,
                      OnDelegateReceiveChangeBossTeamName,
                      OnDelegateReceiveFleetBossChat};
  // This and mRoles stand apart from mChanges because their handlers take the message as a
  // parameter.
  WhileShown mQuit{this, &GuildBossTeamUILogic::OnReceiveTeamQuit, OnDelegateReceiveBossQuitTeamMember};
  WhileShown mRoles{this, &GuildBossTeamUILogic::OthersUserInfo, OnReceiveQueryRoleInfoBat};
};
