// The room of the player's team: its members with their ships, what they say, and the captain's choices. What the
// server tells changes Datas<SocialTeam>(), and the room draws itself anew. Each kind of battle has a room of its own.
#pragma once
#include "handlers/player/role_queries.h"
#include "handlers/social/social_team.h"
#include "social/teams/SocialTeamMemberItem.h"
#include "teams/Chat.h"
#include "ui/framework/screen.h"
#include "ui/framework/told_while_shown.h"
#include "ui/notices/NoticeUILogic.h"

namespace PROTO_SOCIAL_TEAM {
struct stTeam;
}

class TeamRoom : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;

  void ShowInvitePlayerFrame();
  void ShowTeamMemberInfo(const std::string& roleId);
  void ChatPrivateFriend(const std::string& name);

 protected:
  using stTeam = PROTO_SOCIAL_TEAM::stTeam;
  static Ref<stTeam> OwnTeam();   // none: it is over
  static bool IsCaptain();

  virtual void ShowBattle(const stTeam& team) = 0;   // that they gather for
  virtual void ShowSelectShipFrame() = 0;
  virtual void Prepare(int ship) = 0;
  virtual void StartBattle(const stTeam& team) = 0;
  virtual bool MayGetReady(const stTeam&) { return true; }   // else he has been told why not
  virtual bool IsOpenToOthers() const { return true; }       // he may call out for company
  virtual float PauseBetweenCalls() const;                   // seconds
  virtual const char* ScreenBelow() const { return "DepotMainUILogic"; }

 private:
  struct Berth : SocialTeamMemberItem {
    void OnClickInviteButton() override { Owner<TeamRoom>().ShowInvitePlayerFrame(); }
    void OnClickSelectShipButton() override;
  };
  void UpdateMemberInfo();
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
  void BeginSearch();
  void UpdateFindMember();

  // Newcomers cross the room one after the other.
  void Welcome(const std::string& roleId);
  void GreetNext();
  List<std::string> mNewcomers;
  float mGreetingLeft = 0, mUnknownFor = 0;   // seconds

  Click mHideButton{this, "HideButton", &TeamRoom::OnClose};
  Child<Label> mTeamTitle{this, "TeamTitle", "ID_SocialTeamPVETeamMemberTitle"};
  Child<Label> mMemberNumber{this, "TeamNumber"}, mTeamMaxNumber{this, "TeamMaxNumber"};
  Child<InputField> mTeamNameChange{this, "ChangeTeamName"};
  Slot<Berth> mCaptainItem{this, "CaptainItem"};
  GUIGrid<Berth> mMembers{this, "MembersGrid", "MemberItem"};
  Slot<Chat> mChatUI{this, "Chat"};
  Node mFindMemberIng{this, "FindMemberIng"}, mGreeting{this, "Greeting"}, mGreetingEffect{this, "GreetingEffect"};
  Child<Label> mFindText{this, "FindMemberIng/Label", "ID_SocialTeamPVEFindMemberIng"};
  Child<Label> mFindTimeValue{this, "FindTimeValue"}, mGreetingText{this, "GreetingText"};
  Child<Texture> mGreetingFace{this, "GreetingFace"};
  Click mGreetingSkip{this, "GreetingSkip", [this] { mGreetingLeft = 0; }, "ID_Sundrel_HeadSkin_Skip"};
  Node mButtonGrid{this, "ButtonGrid"};
  Click mExitButton{this, "ExitButton", &TeamRoom::OnClickExitButton, "ID_Team_ExitTeam"};
  Click mSendInviteButton{this, "SendInviteButton", &TeamRoom::OnClickSendInviteButton};
  Click mFindMemberButton{this, "FindMemberButton", &TeamRoom::OnClickFindMemberButton};
  Click mReadyUIShow{this, "ReadyUIShow", &TeamRoom::OnClickPreparation, "ID_zhanqianzhunbei"};
  Click mReadyButton{this, "ReadyButton", &TeamRoom::OnClickReadyButton};

  std::string mTeamId;        // whose search it is
  double mInvitedAt = -1;     // seconds of the clock; -1: he may call out again
  double mSearchBegan = -1;   // -1: the team looks for nobody
  double mLastCame = 0;       // or the search began
  bool mIsLongWaitTold = false, mWasNameSelected = false;
  std::string mNameToldLast;   // of the team: other news leave alone what he writes
  ToldWhileShown mQuiet{this, HoldNotices, ReleaseNotices};
  WhileShown mInfo{this, &TeamRoom::OnReceiveTeamInfo, OnDelegateReceiveSocialTeamTeamInfo};
  WhileShown mChanges{this, &TeamRoom::ReloadDatas, OnDelegateReceiveSocialTeamChange};
  WhileShown mJoin{this, &TeamRoom::OnReceiveTeamJoin, OnDelegateReceiveSocialTeamJoin};
  WhileShown mQuit{this, &TeamRoom::OnReceiveTeamQuit, OnDelegateReceiveSocialTeamQuit};
  WhileShown mRoles{this, &TeamRoom::OthersUserInfo, OnReceiveQueryRoleInfoBat};
};
