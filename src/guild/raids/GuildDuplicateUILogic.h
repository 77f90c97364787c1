// The guild's raids: which there are, what the chosen one asks for and brings, and who sails.
#pragma once
#include "guild/raids/DuplicateChat.h"
#include "guild/raids/DuplicateItem.h"
#include "guild/raids/DuplicateMember.h"
#include "handlers/guild/guild_pve.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/told_while_shown.h"
#include "ui/lists/TabPage.h"

struct StdPVE;

class GuildDuplicateUILogic : public TabPage {
 public:
  static std::string TextOf(PROTO_PVE_ROOM::PVE_STATUS status);
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void Select(std::uint32_t raid);

 private:
  struct DuplicateShipCl : GUIGridCell {
    Child<Sprite> mShipIcon{this, "ShipIcon"};
    Child<Label> mShipNum{this, "MaxNumber"};
  };
  void UpdateDuplicateList();
  void UpdataDuplicateDesc();
  void UpdataRecommendedShipList(const std::string& advice);
  void UpdataAwardList(const StdPVE& raid, bool isPassed);
  void UpdataTeamShip();
  template <class Message>
  void OnNews(const Message&) {
    ReloadDatas();
  }
  void OnClickPlayGame();
  void OnClickQuitButton();
  void OnClickAddChallengeCount();
  void OnPressAwarde();

  GUIGrid<DuplicateItem> mRaids{this, "DuplicateGrid", "DuplicateItem"};
  Child<Texture> mPicture{this, "Picture"};
  Child<Label> mDuplicateName{this, "DuplicateDuceName"}, mPass{this, "Pass"}, mDuplicateDesc{this, "TXT"};
  Child<Label> mWaite{this, "Waite"}, mDuplicatePlayNum{this, "PlayesCount"};
  Child<Sprite> mDuplicateQT{this, "DuplicateDuceQT"};
  GUIGrid<DuplicateShipCl> mShipTypes{this, "ShipNumberGrid", "ShipNumberItem"};
  GUIGrid<SimpleItemBase> mPrizes{this, "AwardGrid", "AwardItem"};
  Click mAward{this, "Award", &GuildDuplicateUILogic::OnPressAwarde};
  Node mPlayList{this, "PlayList"};
  GUIGrid<DuplicateMember> mMembers{this, "MemberGrid", "MemberItem"};
  Slot<DuplicateChat> mDuplicateChat{this, "ChatInfo"};
  Click mAddButton{this, "AddButton", &GuildDuplicateUILogic::OnClickAddChallengeCount};
  Click mQuitButton{this, "QuitButton", &GuildDuplicateUILogic::OnClickQuitButton};
  Click mPlayeButton{this, "ReadyButton", &GuildDuplicateUILogic::OnClickPlayGame};

  WhileShown mInfos{this, &GuildDuplicateUILogic::OnNews<PROTO_PVE_ROOM::TSM_PVE_INFO>, OnReceivePVEInfoDelegate};
  WhileShown mJoined{this, &GuildDuplicateUILogic::OnNews<PROTO_PVE_ROOM::TSM_ADD_TEAM_MEMBER>,
                     OnReceivePVEAddTeamMemberDelegate};
  WhileShown mQuit{this, &GuildDuplicateUILogic::OnNews<PROTO_PVE_ROOM::TSM_QUIT_TEAM_MEMBER>,
                   OnReceivePVEQuitTeamMemberDelegate};
  WhileShown mKicked{this, &GuildDuplicateUILogic::OnNews<PROTO_PVE_ROOM::TSM_KICK_TEAM_MEMBER>,
                     OnReceivePVEKickTeamMemberDelegate};
  WhileShown mShips{this, &GuildDuplicateUILogic::OnNews<PROTO_PVE_ROOM::TSM_UPDATE_WARSHIP>,
                    OnReceivePVEUpdateWarShipDelegate};
  WhileShown mReady{this, &GuildDuplicateUILogic::OnNews<PROTO_PVE_ROOM::TSM_UPDATE_REDAY>,
                    OnReceivePveUpdateReadayDelegate};
  WhileShown mCaptains{this, &GuildDuplicateUILogic::OnNews<PROTO_PVE_ROOM::TSM_CHANGE_CAPTAIN>,
                       OnReceivePveChangeCaptainDelegate};
  WhileShown mRemoved{this, &GuildDuplicateUILogic::OnNews<PROTO_PVE_ROOM::TSM_REMOVE_TEAM>,
                      OnReceivePveRemoveTeamDelegate};
  WhileShown mRests{this, &GuildDuplicateUILogic::OnNews<PROTO_PVE_ROOM::TSM_UPDATE_PVE_CD>,
                    OnReceivePveUpdatePveCdDelegate};
  WhileShown mCounts{this, &GuildDuplicateUILogic::OnNews<PROTO_PVE_ROOM::TSM_UPDATE_CHALLEGE>,
                     OnReceivePveUpdateChallegeDelegate};
  WhileShown mStates{this, &GuildDuplicateUILogic::OnNews<PROTO_PVE_ROOM::TSM_UPDATE_PVE_STATUS>,
                     OnReceivePveUpdatePveStatusDelegate};
  WhileShown mOwnTeam{this, &GuildDuplicateUILogic::OnNews<PROTO_PVE_ROOM::TSM_UPDATE_JOIN_PVE>,
                      OnReceivePveUpdateJoinPveDelegate};
  WhileShown mRested{this, &GuildDuplicateUILogic::OnNews<PROTO_PVE_ROOM::TSM_REMOVE_CD>, OnReceivePveRemoveCDDelegate};
  ToldWhileShown mClosed{this, nullptr, SendToServerPveClosePveUI};
  std::uint32_t mSelectDulicateId = 0;   // 0: none
};
