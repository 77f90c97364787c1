// Battles against the computer: the player chooses one, and founds a team for it or looks for one. Opened with their
// type to begin with; none: the last one.
#pragma once
#include "core/doors/login.h"
#include "core/type_events.h"
#include "handlers/activities/festival_pve.h"
#include "handlers/social/social_team.h"
#include "handlers/social/team_pve.h"
#include "social/teams/operations/Attempts.h"
#include "social/teams/operations/operations.h"
#include "ui/cells/DropDown.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/cells/ShipLimitRule.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"

// Declares a screen built around one chosen type and one chosen battle, with its widgets bound to
// child nodes by path. A tap on a tab or a battle goes through Owner to UpdatePveTag or
// UpdatePveItemSelect, so the choice is kept by the screen and not by the cells. News from the
// server and from downloads comes in by the WhileShown members, which call either ReloadDatas or a
// narrower method for the part concerned.
struct StdGlobalPVEType;
struct StdGlobalTypeAll;

class SocialPveUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;

 private:
  struct SocialPveTagItem : GUIGridCell {
    // Passes mType on as it stands, so whoever fills the grid must set it first; an unfilled tab
    // would report 0, which no OperationType has.
    void OnClickItem() { Owner<SocialPveUILogic>().UpdatePveTag(mType); }
    int mType = 0;
    Click mTouch{this, ".", &SocialPveTagItem::OnClickItem};
    Child<Label> mLabel{this, "Label"};
    Node mSelect{this, "Select"};
  };
  struct SocialPveItem : GUIGridCell {
    // The cell can't tell by itself whether it is the chosen one, so the caller passes isChosen
    // along with the row.
    void UpdateInfo(const StdGlobalPVE& battle, bool isChosen);
    void OnClickItem() { Owner<SocialPveUILogic>().UpdatePveItemSelect(mSocialPveId); }

   private:
    // Private even to the enclosing screen, which has no special access to its nested types: only
    // the cell's own code can set it, and it is 0 until then.
    std::uint32_t mSocialPveId = 0;
    Click mTouch{this, ".", &SocialPveItem::OnClickItem};
    Child<Texture> mPveIcon{this, "PveIcon"};
    Child<Sprite> mQualityBg{this, "QualityBg"}, mLimitShipType{this, "LimitShipType"};
    Child<Label> mPveName{this, "PveName"}, mCostNum{this, "CostNum"}, mLockLabel{this, "UnLock/LockLabel"};
    Node mSelect{this, "Select"}, mFinish{this, "Finish"}, mUnLock{this, "UnLock"};
    Node mNeedDownload{this, "goNeedDownload"};
  };
  struct SocialPveTeamInviteChat : GUIGridCell {   // a team that calls out for company
    void OnClickLink();
    Ref<PROTO_SOCIAL_TEAM::TSCM_TEAM_CHAT_INVITE> mData;
    Child<Label> mTeamInfo{this, "TeamInfo"};
    Click mLink{this, "Link", &SocialPveTeamInviteChat::OnClickLink, "ID_JoinTeam"};
  };
  void ChooseType(int type);
  void Choose(std::uint32_t id);
  // Private, yet the cells can call it, because a nested type has the access rights of the class
  // around it.
  void UpdatePveTag(int type);
  void UpdatePveItemSelect(std::uint32_t id);
  void AskForSeekers();
  void ShowTags();
  void ShowBattles();
  void ShowChosen();
  void ShowChart();
  void ShowSeekers();
  void InitPveTeamInviteChat();
  void UpdateTeamButton();
  // The event hands over a message that InitPveTeamInviteChat doesn't take; the invitation itself
  // is dropped here and the whole list is set up anew.
  void OnInvitation(const PROTO_SOCIAL_TEAM::TSCM_TEAM_CHAT_INVITE&) { InitPveTeamInviteChat(); }
  bool IsSearching() const;   // for the chosen battle

  void OnClickCreateTeam();
  void OnClickSearchTeam();
  void OnClickReturnTeam();
  void OnClickAward();
  void ClickClampDetials();

  // OperationType begins at kRaids = 1, so the starting 0 matches none of the types.
  int mCurSelectPveTagType = 0;
  std::uint32_t mCurSelectItemId = 0;
  bool mIsLevelChosen = false;
  Row<StdGlobalPVE> mStdGlobalPVE;
  // NamesOf keeps the order of such a list and PlaceAmong gives an index into it, so names and
  // levels can be matched by place as long as the list isn't reordered between the two.
  List<OperationLevel> mLevels;   // to choose from
  float mUpdateServerListTime = 0;

  Child<Label> mTitle{this, "Title", "ID_SocialPveUITitle"};
  Slot<PlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  GUIGrid<SocialPveTagItem> mTags{this, "FunctionTypeGrid", "PveTagItem"};
  GUIGrid<SocialPveItem> mItems{this, "PveGrid", "PveItem"};
  Child<Label> mPveName{this, "PveInfo/PveName"}, mPveDesc{this, "PveDesc"}, mHelpAwardCount{this, "HelpAwardCount"};
  Child<Label> mHotTimeDesc1{this, "HotTimeDesc1", "ID_SocialPveHotTimeDesc"}, mHotTimeDesc2{this, "HotTimeDesc2"};
  Slot<DropDown> mDifficulty{this, "Difficulty"};
  GUIGrid<NewSimpleItemBase> mRewards{this, "AwardGrid", "AwardItem"};
  Click mAward{this, "Award", &SocialPveUILogic::OnClickAward, "ID_SocialPveAward"};
  Click mCalmpDescBtn{this, "ClampDescBtn", &SocialPveUILogic::ClickClampDetials, "ID_ClampDesc_BtnText"};
  Slot<ShipLimitRule> mSeekers{this, "ShipNumberGrid"};
  Child<Label> mCurPlayerNum{this, "CurPlayerNum"};
  Child<Label> mCurTeamNumLabel{this, "CurTeamNumLabel", "ID_SocialPVECurTeamNum"},
      mCurTeamNum{this, "CurTeamNumValue"};
  Slot<NewSimpleItemBase> mChart{this, "TiggerItem"};   // that opens the battle
  GUIGrid<SocialPveTeamInviteChat> mInvitations{this, "TeamGrid", "TeamItemRecord"};
  Slot<Attempts> mAttempts{this, "Attempts"};
  Child<Label> mSearchState{this, "SearchState"}, mLockLabel{this, "Operations/LockLabel", "ID_SocialTeamPVENotUnLock"};
  Click mCreateTeam{this, "CreateTeam", &SocialPveUILogic::OnClickCreateTeam, "ID_SocialTeamPVECreateTeam"};
  Click mSearchTeam{this, "SearchTeam", &SocialPveUILogic::OnClickSearchTeam, "ID_SocialTeamPVESearchTeam"};
  Click mReturnTeam{this, "ReturnTeam", &SocialPveUILogic::OnClickReturnTeam, "ID_SocialTeamPVEReturnTeam"};
  // The tap goes straight to the sending function and changes nothing on the screen by itself;
  // UpdateTeamButton runs when mSearch hears of a change.
  Click mCancelSearch{this, "CancelSearch", SendToServerSocialTeamCreateSearchTeamCancel,
                      "ID_SocialTeamPVECancelSearch"};
  Click mHelpButton{this, "HelpButton", &SocialPveUILogic::OnHelp};
  Click mCloseButton{this, "CloseButton", &SocialPveUILogic::OnClose};
  void OnHelp();
  // This and the next two events lead to the full ReloadDatas; those after them concern one part
  // of the screen and are bound to the method for that part.
  WhileShown mInfo{this, &SocialPveUILogic::ReloadDatas, OnDelegateReceiveGlobalPveInfo};
  WhileShown mMaps{this, &SocialPveUILogic::ReloadDatas, TypeEvent<PakDownloadOver>()};
  WhileShown mWeek{this, &SocialPveUILogic::ReloadDatas, OnReceiveServerFESTIVAL_PVE};
  WhileShown mSearch{this, &SocialPveUILogic::UpdateTeamButton, OnDelegateReceiveSocialMemberMatchInfo,
                     OnDelegateReceiveSocialTeamDelete};
  WhileShown mNumbers{this, &SocialPveUILogic::ShowSeekers, OnDelegateReceiveSocialTeamPVESearchNum};
  WhileShown mCalls{this, &SocialPveUILogic::OnInvitation, OnDelegateReceivePveChatInvite};
};
