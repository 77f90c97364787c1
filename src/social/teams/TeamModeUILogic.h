// How to team up: a card for friends, for everybody, and for any team that has a place. A touch opens its two ways, one
// for usual battles and one for the ladder.
#pragma once
#include "handlers/social/social_team.h"
#include "ui/cells/Common2025UIShip.h"
#include "ui/framework/screen.h"

// Lays out one screen and the two windows inside it: the cards, the two ways of a touched card,
// and the wait for a team. The windows are parts of TeamModeUILogic, which shows and hides them,
// while a card or a way reaches the screen through its Owner. Fill copies into fields what a later
// touch needs, so no table row is held. Messages about searches enter through the two WhileShown
// members and decide whether the waiting window is seen.
struct StdTeamMatchMode;

class TeamModeSelectWnd : public Screen {   // the two ways of a card
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct TeamModeSelect : GUIGridCell {
    void Fill(const StdTeamMatchMode& row, int group);   // 1 or 2
    void OnClickTeamModeSelect();

   private:
    void FindMode(const std::string& description);
    bool MayShipSail() const;
    void FindTeam();
    int mTeamModeType = 0, mTeamModeId = 0;   // TeamModeType; of StdTeamMode, 0: none fits
    // The limits for the chosen ship's level, both included, copied by Fill and tested at the
    // touch.
    int mLeastStars = 0, mMostStars = 0;

    Click mSelf{this, ".", &TeamModeSelect::OnClickTeamModeSelect};
    Child<Sprite> mPicture{this, "ItemTexture"};
    Child<Label> mModeName{this, "SprModeName"}, mModeDesc{this, "ModeDesc"}, mLimitDesc{this, "LimitDesc"};
    Child<Label> mLimitDesc1{this, "LimitDesc1"}, mFuel{this, "EngeryConsumeNumber"}, mLockLabel{this, "LockLabel"};
    Node mEngeryIcon{this, "Engery"}, mLockNode{this, "LockNode"};
  };
  void OnClickMask();
  // The id of a StdTeamMatchMode row, that is of a card, not a battle mode; 0 until a card has
  // been opened.
  int mCurSelectModeType = 0;
  Child<Label> mDesc{this, "SelectWndDesc", "ID_TeamModeUISelectWndDesc"}, mShipName{this, "ShipNameLabel"};
  Child<Sprite> mShipType{this, "ShipType"}, mEliteMark{this, "JingyingType"};
  Slot<TeamModeSelect> mSelect1{this, "ModeSelect1"}, mSelect2{this, "ModeSelect2"};
  Click mMask{this, "Mask", &TeamModeSelectWnd::OnClickMask};
};

class TeamMatchWnd : public Screen {   // the server looks for a team
 public:
  void OnOpen(const Any& param) override;   // 1: for usual battles; 2: for the ladder
  void OnUpdate() override;

 private:
  // Sends the wish and leaves the window as it is. It is hidden when OnSearchChange finds no
  // search in the store any more.
  void OnClickCancelButton() { SendToServerSocialTeamCreateSearchTeamCancel(); }
  // The moment the wait began, not its length; OnUpdate subtracts it from the present time.
  float mBegan = 0;   // by GameTime()
  Child<Label> mTitle{this, "Title", "ID_TeamMatchModeFullServiceMatching"};
  Child<Label> mDesc{this, "MatchModeDesc", "ID_TeamMatchModeFullServiceDesc"};
  Child<Label> mMatchModeLabel{this, "MatchModeLabel"}, mTimeLabel{this, "TimeLabel"};
  Slot<Common2025UIShip> mMyShipItem{this, "MyShipItem"};
  Click mCancel{this, "CancelButton", &TeamMatchWnd::OnClickCancelButton, "ID_TeamMatchModeCancelButton"};
};

class TeamModeUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void ShowTeamModeSelectWnd(int mode);

 private:
  struct TeamModeItem : GUIGridCell {
    void Fill(const StdTeamMatchMode& row);
    void OnClickTeamModeItem();
    // The row's id, handed on at a touch so that the window can look the row up again.
    int mId = 0;
    Click mSelf{this, ".", &TeamModeItem::OnClickTeamModeItem};
    Child<Sprite> mPicture{this, "ItemBG"};
    Child<Label> mModeName{this, "SprModeName"}, mTip2{this, "Tip2"}, mFuel{this, "EngeryConsumeNumber"},
        mLockLabel{this, "LockLabel"};
    Node mEngeryIcon{this, "Engery"}, mLockNode{this, "LockNode"};
  };
  void OnReceiveSearchTeam(const PROTO_SOCIAL_TEAM_PVP::TSCM_TEAMPVP_SEARCH_TEAM& search);
  void OnSearchChange();

  Click mBack{this, "btnMask", &TeamModeUILogic::OnClose};
  GUIGrid<TeamModeItem> mCards{this, "ModeGridNew", "ModeItemNew"};
  Part<TeamModeSelectWnd> mSelectWnd{this, "ModeSelectWnd"};
  Part<TeamMatchWnd> mTeamMatchWnd{this, "TeamMatch"};
  // Carries the battle mode, by which the waiting window picks its title.
  WhileShown mSearch{this, &TeamModeUILogic::OnReceiveSearchTeam, OnDelegateReceiveSocialTeamPVPSearchTeam};
  // Its handler works both ways: it hides the waiting window when no search runs, and shows it
  // when one does.
  WhileShown mSearchEnds{this, &TeamModeUILogic::OnSearchChange, OnDelegateReceiveSocialMemberMatchInfo};
};
