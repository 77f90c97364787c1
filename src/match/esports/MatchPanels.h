// Windows of an e-sports room: who looks on, who sails the ship that was picked, and who wants to change ships.
#pragma once
#include "ui/framework/screen.h"

namespace PROTO_SOCIAL_ESPORTS {
// Four windows around the room, built on Screen and drawn by their ReloadDatas. Two of them pass
// touches from a cell to the window through Owner and Index, so the index of a cell has to fit the
// list that filled the grid. The window for exchanging ships listens to the room's changes by its
// own subscription and closes when no request is left. The one for leaving shows a text that
// depends on the player's role.
struct TSCM_ESPORTS_SWAP_WARSHIP_ASK;
struct stESMember;
}

class MatchRoomWatchTeam : public Screen {   // referees first, then spectators
 public:
  void ReloadDatas() override;

 private:
  struct MatchWatchPlayerItem : GUIGridCell {
    void UpdateItem(int camp, int pos);
    void OnClick();
    std::string mRoleId;
    Click mTouch{this, ".", &MatchWatchPlayerItem::OnClick};
    Child<Label> mName{this, "Name"}, mRolePos{this, "PosLabel"};
    // Shares its node with mMasterLabel: this one switches it, the label writes its text.
    Node mMaster{this, "RolePos1"};
    Child<Label> mMasterLabel{this, "RolePos1", "ID_Esports_Camp_Master"};
  };
  Child<Label> mTitle{this, "WatchingTilte", "ID_StdESportsLanguage_004"},
      mDesc{this, "WatchingDesc", "ID_StdESportsLanguage_005"};
  GUIGrid<MatchWatchPlayerItem> mSeats{this, "MemberGrid", "MemberItem"};
  Click mCloseButton{this, "WatchCloseButton", &MatchRoomWatchTeam::HideUI};
};

// Needs a ship before it makes sense, so it is opened through Show, which sets mShip and clears
// the old choice.
class MatchRoomChoseMember : public Screen {
 public:
  void Show(std::uint32_t ship);   // of StdESportsWarship
  void ReloadDatas() override;
  void OnClose() override;   // asks whether chance shall decide

 private:
  using stESMember = PROTO_SOCIAL_ESPORTS::stESMember;
  struct MatchRoomChoseMemberItem : GUIGridCell {
    void OnClick() { Owner<MatchRoomChoseMember>().ClickItem(Index()); }
    Click mTouch{this, ".", &MatchRoomChoseMemberItem::OnClick};
    Child<Label> mName{this, "Name"};
    Node mSelected{this, "Selected"}, mPicked{this, "Mask"};
  };
  // Takes the place in mTeaminfo, which is also the order of the cells.
  void ClickItem(int index);
  void OnClickSure();
  void Give(const stESMember& member);
  void GiveToFirst();
  // Set by Show to a ship that has a row; Give sends it to the server.
  std::uint32_t mShip = 0;
  std::string mChosen;   // role id; empty: nobody
  // The team as it was at the last ReloadDatas. Its members' ships tell who may still be chosen,
  // and GiveToFirst searches it in this order.
  List<Ref<stESMember>> mTeaminfo;

  Child<Label> mTitle{this, "WatchingTilte"};
  GUIGrid<MatchRoomChoseMemberItem> mMembers{this, "MemberGrid", "MemberItem"};
  Click mSureButton{this, "SureBtn", &MatchRoomChoseMember::OnClickSure, "ID_StdESportsLanguage_011"};
  Click mCloseButton{this, "WatchCloseButton", &MatchRoomChoseMember::OnClose};
};

class MatchRoomQuitRoom : public Screen {   // whoever is the last one closes the room
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  void OnClickOkButton();
  Child<Label> mQuitDesc{this, "QuitDesc"};
  Click mQuitCloseButton{this, "QuitCloseButton", &MatchRoomQuitRoom::HideUI};
  Click mQuitNoButton{this, "QuitNoButton", &MatchRoomQuitRoom::HideUI, "ID_Room_QuitTeam_Cancel"};
  Click mQuitOkButton{this, "QuitOkButton", &MatchRoomQuitRoom::OnClickOkButton, "ID_Room_QuitTeam_Ok"};
};

// Answers other members who want to exchange ships with the player. Agreeing only sends the
// answer; the request stays listed until the room's data change.
class MatchShipSwitchUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  using Ask = PROTO_SOCIAL_ESPORTS::TSCM_ESPORTS_SWAP_WARSHIP_ASK;
  struct MatchShipSwitchItem : GUIGridCell {
    void ClickAgree() { Owner<MatchShipSwitchUILogic>().Answer(Index(), true); }
    void ClickRefause() { Owner<MatchShipSwitchUILogic>().Answer(Index(), false); }
    Child<Label> mDesc{this, "SwitchDesc"};
    Click mAgreeBtn{this, "OKBtn", &MatchShipSwitchItem::ClickAgree, "ID_StdESportsLanguage_015"};
    Click mRefuseBtn{this, "RefuseBtn", &MatchShipSwitchItem::ClickRefause, "ID_StdESportsLanguage_016"};
  };
  void Answer(int index, bool isAgreed);
  // Requests addressed to this player, in the order of the cells; rebuilt at each ReloadDatas.
  List<Ref<Ask>> mAsks;
  Child<Label> mTitle{this, "PetGoOnShipTitle", "ID_StdESportsLanguage_013"};
  GUIGrid<MatchShipSwitchItem> mItems{this, "PreviewGrid", "SwitchlItem"};
  Click mCloseButton{this, "CloseButton", &MatchShipSwitchUILogic::Close};
  // Declared after the list and the grid, so both exist before the subscription that redraws them
  // is made, and it is destroyed before them.
  WhileShown mChanges;

 public:
  MatchShipSwitchUILogic();
};
