// Holding out together: the player looks for a team, founds one, or follows a call in the chat. A page of the festival.
#pragma once
#include "handlers/activities/festival_pve.h"
#include "handlers/social/social_team.h"
#include "handlers/social/team_pve.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"

struct StdFestivalPVEDetail;

// Several signals lead to one full redraw, so a new piece of data needs only a place in
// ReloadDatas and its signal in the list below. No handler has to patch a single label.
class FestivalPVETeamBeginUILogic : public Screen {
 public:
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  // A row can answer a touch alone, without its index or its page, because it holds the
  // invitation. mData is empty until ShowInvitations fills the row, and OnClick relies on it.
  struct Invitation : GUIGridCell {
    void OnClick();
    Child<Sprite> mGround{this, "sprBg"};
    Child<Label> mText{this, "lblPveName"}, mBattle{this, "lblBattle"};
    Click mJoin{this, "lblAddTeam", &Invitation::OnClick, "ID_JoinTeam"};
    Ref<PROTO_SOCIAL_TEAM::TSCM_TEAM_CHAT_INVITE> mData;
  };
  // It differs from an ordinary item cell only in what a touch does.
  struct Award : NewSimpleItemBase {
    void Init() override;
    void OnClickPrizes();
  };
  bool IsSearchingHere() const;
  void ShowTeamButtons();
  void ShowInvitations();
  // Takes the signal's number only to match its signature; the redraw doesn't need it.
  void OnTeamOver(int) { ReloadDatas(); }
  void OnHelp();
  void OnAddTimes();
  void BuyEntry();
  void OnFindTeam();
  void OnCreateTeam();

  // Empty until ReloadDatas has found the battle, and fetched anew on each run of it. The handlers
  // read this copy and don't search the table again.
  Row<StdFestivalPVEDetail> mBattle;
  Child<Label> mTitle{this, "lblUITitle", "ID_FestivalPveTeam_Title"},
      mLevelTitle{this, "lblLevelTitle", "ID_FestivalPveTeam_LevelTitle"},
      mAwardTitle{this, "lblAwardTitle", "ID_FestivalPveTeam_AwardTitle"},
      mDescTitle{this, "lblPveDescTitle", "ID_FestivalPveTeam_DescTitle"};
  Child<Label> mDesc{this, "lblPveDesc"}, mEntries{this, "lblAddButton"}, mTeams{this, "lblCurTeamCount"},
      mRewardsLeft{this, "lblRewardCount"}, mSearchState{this, "lblSearchState"};
  GUIGrid<Award> mAwards{this, "grdAward", "prefabAwardItem"};
  GUIGrid<Invitation> mInvitations{this, "grdPveInvitation", "prefabInvitationItem"};
  Click mClose{this, "btnUIClose", &FestivalPVETeamBeginUILogic::Close};
  Click mHelp{this, "btnClampDesc", &FestivalPVETeamBeginUILogic::OnHelp, "ID_FestivalPveTeam_SkillDes"};
  Click mAddTimes{this, "btnAddTimes", &FestivalPVETeamBeginUILogic::OnAddTimes};
  // This button and the next have no fixed text id, since ShowTeamButtons words them by the state
  // of search and team.
  Click mFindTeam{this, "btnFindTeam", &FestivalPVETeamBeginUILogic::OnFindTeam};
  Click mCreateTeam{this, "btnCreateTeam", &FestivalPVETeamBeginUILogic::OnCreateTeam};
  WhileShown mChanges{this,
                      &FestivalPVETeamBeginUILogic::ReloadDatas,
                      OnDelegateReceiveSpringFestivalPVEInfo,
                      OnDelegateReceiveSocialTeamPVESearchNum,
                      OnDelegateReceiveGlobalPveInfo,
                      OnDelegateReceiveSocialTeamTeamInfo,
                      OnDelegateReceiveSocialMemberMatchInfo};
  WhileShown mOver{this, &FestivalPVETeamBeginUILogic::OnTeamOver, OnDelegateReceiveSocialTeamDelete};
  // A new call in the chat redraws the whole page too, which brings it into the list of
  // invitations.
  WhileShown mCalls{this, &FestivalPVETeamBeginUILogic::ReloadDatas, OnDelegateReceivePveChatInvite};
};
