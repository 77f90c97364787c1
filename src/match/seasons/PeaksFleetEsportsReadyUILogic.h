// Where a fleet puts its e-sports team together: who waits, the ten seats, and what they say to each other.
#pragma once
#include "handlers/matches/esports_season.h"
#include "teams/Chat.h"
#include "ui/framework/screen.h"
#include "ui/framework/told_while_shown.h"

namespace PROTO_SOCIAL_ESPORTS {
struct stRole;
}

// Only the source of the lines and the way to send one differ from the common chat.
class EsportsFleetChatUILogic : public Chat {
  List<Line> Lines() override;
  bool Say(const std::string& text) override;
};

// Keeps no copy of the team. The buttons send requests, the answers are stored in EsportsSeason,
// and mChanges then runs ReloadDatas, which draws everything from there. Only the countdown is
// renewed in each frame.
class PeaksFleetEsportsReadyUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  struct EsportsFleetMemberItem : GUIGridCell {
    Child<Label> mName{this, "Name"}, mState{this, "State"};
    Node mBG{this, "BG"};
  };
  // mMemberObj and mNotMemeber are opposites: ShowSeats switches on exactly one of them.
  struct EsprotsFleetTeamMemberItem : GUIGridCell {
    Child<Label> mName{this, "Name"}, mReady{this, "Ready"}, mNullDesc{this, "Label", "ID_FleetEsports_MemberNull"};
    Node mCpatain{this, "Captain"}, mNotMemeber{this, "NotMember"}, mMemberObj{this, "Member"};
  };
  void ShowMember(EsportsFleetMemberItem& row, int index);
  void ShowSeats();
  void ShowButtons();
  void ClickHelp();
  void OnMatchNull(std::uint32_t won, std::uint32_t all);

  Click mExitButton{this, "ExitButton", &PeaksFleetEsportsReadyUILogic::OnClose};
  Click mHelpButton{this, "HelpButton", &PeaksFleetEsportsReadyUILogic::ClickHelp};
  Child<Label> mTimeTitle{this, "ReadyTimeTitle", "ID_FleetEsports_TimeLeft"}, mLeftTime{this, "ReadyTimeValue"};
  Child<Label> mWaiting{this, "MemberTipLabel", "ID_FleetEsports_Waiting"}, mScore{this, "Score"};
  // The grid knows its drawing method, so Fill needs only a number of rows. mSeats has none, and
  // ShowSeats hands it a function at each Fill.
  GUIGrid<EsportsFleetMemberItem> mFleetMembers{this, "FleetMemberGrid", &PeaksFleetEsportsReadyUILogic::ShowMember,
                                                "FleetMemberItem"};
  GUIGrid<EsprotsFleetTeamMemberItem> mSeats{this, "MemberGrid", "MemberItem"};
  Slot<EsportsFleetChatUILogic> mChat{this, "Chat"};
  // These send their request and change nothing on the screen themselves; which of them are
  // visible is decided in ShowButtons once new info is there.
  Click mJoinTeamBtn{this, "JoinTeamButton", SendGetFleetEsportsJoinTeam, "ID_JoinTeam"},
      mLeaveTeamBtn{this, "LeaveTeamButton", SendGetFleetEsportsLeaveTeam, "ID_Team_ExitTeam"},
      mReadyBtn{this, "ReadyButton", SendGetFleetEsportsTeamReady, "ID_StdESportsLanguage_022"},
      mUnReadyBtn{this, "UnReadyButton", SendGetFleetEsportsTeamUnReady, "ID_StdESportsLanguage_023"},
      mChangeCaptionBtn{this, "ChangeCaptainButton", SendGetFleetEsportsApplyTeamCaptain, "ID_FleetEsports_AskCaptain"},
      mShowCaptionListBtn{this, "ChangeCaptainList", [] { OpenByName("PeaksFleetsSwitchCaptainUILogic"); },
                          "ID_FleetEsports_CaptainRequests"};
  // Lies beneath the button that opens the requests, so it can be seen only while that button is
  // shown, which means to the captain.
  Node mNews{this, "ChangeCaptainList/RedPoint"};
  // The two requests are a pair: the player enters the fleet's waiting list when the screen is
  // shown and leaves it when the screen goes.
  ToldWhileShown mList{this, SendGetFleetEsportsJoinList, SendGetFleetEsportsQuitList};
  WhileShown mChanges{this, &PeaksFleetEsportsReadyUILogic::ReloadDatas, OnDelegateReceiveEpsortsFleetInfo};
  WhileShown mNoOpponent{this, &PeaksFleetEsportsReadyUILogic::OnMatchNull, OnDelegateReceiveEpsortsFleetMatchNull};
};

// Lists the requests held in EsportsSeason, one cell for each, in the same order. Answering one
// removes it there and redraws the list.
class PeaksFleetsSwitchCaptainUILogic : public Screen {   // who wants to lead the team
 public:
  // The team's screen stays visible behind this one.
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  // A cell hands on only its position, which Answer uses as an index into the requests. That fits
  // as long as the grid is filled again after each change to the list, which mChanges sees to.
  struct FleetPeaksSwitchItem : GUIGridCell {
    void ClickAgree() { Owner<PeaksFleetsSwitchCaptainUILogic>().Answer(Index(), true); }
    void ClickRefause() { Owner<PeaksFleetsSwitchCaptainUILogic>().Answer(Index(), false); }
    Child<Label> mDesc{this, "SwitchDesc"};
    Click mAgreeBtn{this, "OKBtn", &FleetPeaksSwitchItem::ClickAgree, "ID_StdESportsLanguage_015"};
    Click mRefuseBtn{this, "RefuseBtn", &FleetPeaksSwitchItem::ClickRefause, "ID_StdESportsLanguage_016"};
  };
  void Answer(int index, bool isAgreed);
  Child<Label> mTitle{this, "PetGoOnShipTitle", "ID_FleetEsports_CaptainRequests"};
  GUIGrid<FleetPeaksSwitchItem> mItems{this, "PreviewGrid", "SwitchlItem"};
  Click mCloseButton{this, "CloseButton", &PeaksFleetsSwitchCaptainUILogic::Close};
  // Answer raises this same event, so a local answer and news from the server redraw the list in
  // the same way.
  WhileShown mChanges{this, &PeaksFleetsSwitchCaptainUILogic::ReloadDatas, OnDelegateReceiveEpsortsFleetInfo};
};
