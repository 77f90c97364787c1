// The player's e-sports room: Blue sits on the left, Red on the right; between them the map, then the ships to ban and
// to pick. The server leads it from one state to the next (ESportsStatus); the room draws itself anew at each change.
#pragma once
#include "handlers/matches/esports.h"
#include "match/esports/BanPickSelectUILogic.h"
#include "match/esports/MatchMap.h"
#include "match/esports/MatchMemberItem.h"
#include "match/esports/MatchPanels.h"
#include "match/esports/MatchTurn.h"
#include "match/rooms/RoomMemberMenu.h"
#include "ui/chat/NewSocialChatShowItem.h"
#include "ui/framework/screen.h"

void OpenMatchRoom();   // the player has come into it

class MatchBattleRoomUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void HideUI() override;
  void OnClose() override;   // he stays in the room

  // What he takes along himself
  void OpenPetSelect();
  void OpenCommanderSelect();
  void OpenSpecialDevice();
  void SwitchSkill();

  void ShowOperatePanel(const std::string& roleId, const SceneObject& seat);
  void ShowChosePanel(std::uint32_t ship) { mChoseMemberUI->Show(ship); }
  void ShowSwitchShipPanel();

 private:
  struct Gear : GUIGridCell {   // below his team
    void Show(bool isShown);
    Click mPet{this, "PokenmonSelect", [this] { Owner<MatchBattleRoomUILogic>().OpenPetSelect(); },
               "ID_ESports_jiemiam01"};
    Click mCommander{this, "CommonderSelect", [this] { Owner<MatchBattleRoomUILogic>().OpenCommanderSelect(); },
                     "ID_ESports_jiemiam02"};
    Click mDevice{this, "SpecialSelect", [this] { Owner<MatchBattleRoomUILogic>().OpenSpecialDevice(); },
                  "ID_ESports_jiemiam03"};
    Click mSkill{this, "SkillSelect", [this] { Owner<MatchBattleRoomUILogic>().SwitchSkill(); }};
  };
  struct MatchPlayerItem : GUIGridCell {
    void OnClick();
    std::string mRoleId;
    Click mTouch{this, ".", &MatchPlayerItem::OnClick};
    Child<Label> mName{this, "Name"};
  };
  void ShowStatus();
  void ShowTeams();
  void ShowWaiting();
  void ShowPlace();
  void ShowShipToWatchers();
  void UpdateCountdown();
  void OnClickStop();
  void OpenWatchPanel() { mWatchUILogic->ShowUI(); }

  int mCamp = -1;   // where the player sat last; -1: not known yet
  std::uint32_t mLastTurn = 0;
  std::uint32_t mWatchedShip = 0;   // in the harbour behind the room, for those who look on
  float mTurned = -1;               // degrees that the camera has gone round her; -1: it rests

  Child<Texture> mBackGround{this, "BackGroundBG"};
  Child<Sprite> mShade{this, "Shade"};
  Node mBanPickMain{this, "BanPickMain"}, mWaiting{this, "PlayerScrollView"};
  Child<Label> mRoomNumber{this, "RoomNumber"}, mStatus{this, "BanPickWaiting"};
  Child<Sprite> mStatusSp{this, "BanPickWaitingSp"};
  Slot<MatchTurn> mTurn{this, "."};
  Slot<MatchMap> mMapState{this, "."};
  GUIGrid<MatchMemberItem> mMemberTeamA{this, "MemberGridA", "MemberItemA"},
      mMemberTeamB{this, "MemberGridB", "MemberItemB"};
  GUIGrid<MatchBanShipItem> mTeamABanList{this, "TeamABanGrid", "BanShipItemA"},
      mTeamBBanList{this, "TeamBBanGrid", "BanShipItemB"};
  Slot<Gear> mComponentsSelectL{this, "ComponentsSelectL"}, mComponentsSelectR{this, "ComponentsSelectR"};
  GUIGrid<MatchPlayerItem> mWatingPlayers{this, "PlayerScrollView/Grid", "PlayerItem"};
  Slot<BanPickSelectUILogic> mSelectUILogic{this, "BanPickMain"};
  Slot<NewSocialChatShowItem> mSocialChatItem{this, "NewSocialChatObj"};
  Child<Label> mLogoShipName{this, "LogoShipName"};

  Click mReturn{this, "ReturnButton", &MatchBattleRoomUILogic::OnClose};
  Click mQuitRoom{this, "QuitRoom", [this] { mQuitPanel->ShowUI(); }, "ID_StdESportsLanguage_021"};
  Click mStopButton{this, "QuitRoomButton", &MatchBattleRoomUILogic::OnClickStop, "ID_Esports_ForceStop"};
  Click mOpenWatchButton{this, "OpenWatchButton", &MatchBattleRoomUILogic::OpenWatchPanel, "ID_Esports_OpenWatch"};
  Part<MatchRoomWatchTeam> mWatchUILogic{this, "WatchingPanel"};
  Part<MatchRoomChoseMember> mChoseMemberUI{this, "ChoseMemberPanel"};
  Part<MatchRoomQuitRoom> mQuitPanel{this, "QuitPanel"};
  Slot<RoomMemberMenu> mOperatePanel{this, "OperatingPanel"};
  WhileShown mChanges{this, &MatchBattleRoomUILogic::ReloadDatas, OnDelegateReciveEsportRoomUpdate};
};
