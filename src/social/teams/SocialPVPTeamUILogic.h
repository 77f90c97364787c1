// The room of the player's team: its members with their ships, what they say, and the captain's choices. What the
// server tells changes Datas<SocialTeam>(), and the room draws itself anew.
#pragma once
#include "handlers/player/role_queries.h"
#include "handlers/social/social_team.h"
#include "social/teams/Chat.h"
#include "social/teams/SocialTeamMemberItem.h"
#include "ui/cells/DropDown.h"
#include "ui/cells/ShipLimitRule.h"
#include "ui/framework/screen.h"

struct StdTeamMode;

class SocialPVPTeamUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void LoadResource() override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;

  void ShowInvitePlayerFrame();
  void ShowSelectShipFrame();
  void ShowTeamMemberInfo(const std::string& roleId);
  void ChatPrivateFriend(const std::string& name);

 private:
  struct Berth : SocialTeamMemberItem {
    void OnClickInviteButton() override { Owner<SocialPVPTeamUILogic>().ShowInvitePlayerFrame(); }
    void OnClickSelectShipButton() override;
  };
  void UpdateMemberInfo();
  void RefreshShipLimit();
  void UpdateTopMenu();
  void UpdateOtherButton();

  void OnReceiveTeamInfo();
  void OnReceiveTeamJoin(const Ref<PROTO_SOCIAL_TEAM::stTeamMember>& member);
  void OnReceiveTeamQuit(const std::string&) { ReloadDatas(); }
  void OthersUserInfo() { UpdateMemberInfo(); }

  void OnClickReadyButton();
  void OnClickExitButton();
  void QuitTeam();
  void OnClickSendInviteButton();
  void OnClickFindMemberButton();
  void OnClickPreparation();
  void ChangeTeamName();
  void UpdateCD();
  void UpdateFindMember();

  // Newcomers cross the room one after the other.
  void Welcome(const std::string& roleId);
  void GreetNext();
  List<std::string> mNewcomers;
  float mGreetingLeft = 0, mUnknownFor = 0;   // seconds

  Click mHideButton{this, "HideButton", &SocialPVPTeamUILogic::OnClose};
  Child<Label> mTeamTitle{this, "TeamTitle", "ID_SocialTeamPVETeamMemberTitle"};
  Child<Label> mMemberNumber{this, "TeamNumber"}, mTeamMaxNumber{this, "TeamMaxNumber"};
  Slot<DropDown> mTeamBattleMode{this, "BattleType"}, mTeamSelectLevel{this, "SelectLevel"};
  Slot<ShipLimitRule> mShipRule{this, "ShipNumberGrid"};
  Child<InputField> mTeamNameChange{this, "ChangeTeamName"};
  Slot<Berth> mCaptainItem{this, "CaptainItem"};
  GUIGrid<Berth> mMembers{this, "MembersGrid", "MemberItem"};
  Slot<Chat> mChatUI{this, "Chat"};
  Node mFindMemberIng{this, "FindMemberIng"}, mGreeting{this, "Greeting"}, mGreetingEffect{this, "GreetingEffect"};
  Child<Label> mFindText{this, "FindMemberIng/Label", "ID_SocialTeamPVEFindMemberIng"};
  Child<Label> mFindTimeValue{this, "FindTimeValue"}, mGreetingText{this, "GreetingText"};
  Child<Texture> mGreetingFace{this, "GreetingFace"};
  Node mButtonGrid{this, "ButtonGrid"};
  Click mExitButton{this, "ExitButton", &SocialPVPTeamUILogic::OnClickExitButton, "ID_Team_ExitTeam"};
  Click mSendInviteButton{this, "SendInviteButton", &SocialPVPTeamUILogic::OnClickSendInviteButton};
  Click mFindMemberButton{this, "FindMemberButton", &SocialPVPTeamUILogic::OnClickFindMemberButton};
  Click mReadyUIShow{this, "ReadyUIShow", &SocialPVPTeamUILogic::OnClickPreparation, "ID_zhanqianzhunbei"};
  Click mReadyButton{this, "ReadyButton", &SocialPVPTeamUILogic::OnClickReadyButton};

  List<Row<StdTeamMode>> mLevels;   // that the captain may choose
  List<std::uint32_t> mModes;       // MATCH_MODE
  double mInvitedAt = -1;           // seconds of the clock; -1: he may call out again
  double mSearchBegan = -1;         // -1: the team looks for nobody
  bool mIsLongWaitTold = false, mWasNameSelected = false;
  WhileShown mInfo{this, &SocialPVPTeamUILogic::OnReceiveTeamInfo, OnDelegateReceiveSocialTeamTeamInfo};
  WhileShown mChanges{this, &SocialPVPTeamUILogic::ReloadDatas, OnDelegateReceiveSocialTeamChange};
  WhileShown mJoin{this, &SocialPVPTeamUILogic::OnReceiveTeamJoin, OnDelegateReceiveSocialTeamJoin};
  WhileShown mQuit{this, &SocialPVPTeamUILogic::OnReceiveTeamQuit, OnDelegateReceiveSocialTeamQuit};
  WhileShown mRoles{this, &SocialPVPTeamUILogic::OthersUserInfo, OnReceiveQueryRoleInfoBat};
};
