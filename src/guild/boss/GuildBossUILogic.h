// The beast that the guild hunts: how it stands, who fights it, and what its layers bring.
#pragma once
#include "guild/boss/BeastAtSea.h"
#include "guild/boss/GuildBossPersonalSelectShipUILogic.h"
#include "handlers/guild/guild_boss.h"
#include "ui/cells/ShipUpgradeSKillItem.h"
#include "ui/lists/TabPage.h"

namespace PROTO_FLEET_BOSS {
struct TPERSONAINFO;
struct TSM_BOSS_UPDATE_HP;
struct TTeamInfoSimp;
}

// The server's news reaches the page through the two WhileShown members, and ReloadDatas then
// draws every section from Datas<GuildBoss>(). The points are the exception, fetched and compared
// in OnUpdate. The page itself keeps little: the selected team, the points last drawn and the time
// of the next question.
class GuildBossUILogic : public TabPage {
 public:
  void LoadResource() override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  // The cell keeps the team's id and leaves the deciding to the page, through Owner. UpdateInfo
  // must have set mTeamId before a click can mean anything.
  struct GuildBossTeamItem : GUIGridCell {
    void UpdateInfo(const PROTO_FLEET_BOSS::TTeamInfoSimp& team, bool isSelected);
    void OnClickItem() { Owner<GuildBossUILogic>().SelectBossTeam(mTeamId); }
    void OnClickJoinTeamButton() { Owner<GuildBossUILogic>().JoinBossTeam(mTeamId); }
    // The path "." binds the click to the cell itself, so a touch on the row selects, while the
    // button within it joins.
    Click mRow{this, ".", &GuildBossTeamItem::OnClickItem};
    Click mJoinTeam{this, "JoinTeam", &GuildBossTeamItem::OnClickJoinTeamButton};
    Child<Label> mName{this, "Name"};
    Node mSelect{this, "Select"};
    std::string mTeamId;
  };
  struct GuildBossRankItem : GUIGridCell {
    // The place is counted from 0; the cell adds 1 for the number shown.
    void UpdateInfo(const PROTO_FLEET_BOSS::TPERSONAINFO& member, int place);
    Child<Label> mSort{this, "Sort"}, mName{this, "Name"}, mHurt{this, "Hurt"};
    Child<Sprite> mBG{this, "BG"};
  };
  struct GuildBossSkillItem : SixStarGain {
    using SixStarGain::Init;
    // An Init declared here would hide those of SixStarGain; the using above keeps them callable
    // beside it.
    void Init(Row<StdSkill> skill);
    void OnPress(SceneObject& pressed, bool isPressed) override;
    // Empty until Init has run, and a press then shows no tip.
    Row<StdSkill> mStdSkill;
  };

  void UpdateBoss();
  // The one section that is also refreshed on each frame; keep it light.
  void UpdateTimeInfo();
  void UpdateButton();
  void UpdateBossTeamList();
  void UpdateFleetMember();
  void UpdateAwardInfo();
  void OnStateChange();   // a window opens or closes
  // Sends the question for the points and puts off the next one.
  void AskForPoints();

  void SelectBossTeam(const std::string& teamId);
  // Selects the team as well as asking to join it, unless an unopened box or a team he already has
  // stands in the way.
  void JoinBossTeam(const std::string& teamId);
  void OnClickCreatePerson();
  void OnClickSinglePersonButton();
  void OnClickReturnButton();
  void OnClickHelpButton();
  void OnClickFleetButton();
  void OnClickMemberRankButton();
  void OnClickFleetHelpButton();
  void OnClickReceive();
  void OnClickReceiveLayer2();
  void OnBossStatePress(SceneObject& pressed, bool isPressed);

  // Who fights it
  GUIGrid<GuildBossTeamItem> mTeams{this, "TeamGrid", "TeamItem"};
  GUIGrid<GuildBossRankItem> mRanks{this, "RankGrid", "RankItem"};
  Node mTeamIsNull{this, "TeamIsNull"}, mFleetRankIsNull{this, "FleetRankIsNull"};
  Click mHelpButton{this, "HelpButton", &GuildBossUILogic::OnClickHelpButton};
  Click mRankButton{this, "RankButton", &GuildBossUILogic::OnClickFleetButton};
  Click mMemberRankButton{this, "MemberRankButton", &GuildBossUILogic::OnClickMemberRankButton};
  // The boss
  BeastAtSea mBeast;
  Child<Label> mBossName{this, "BossName"}, mLayerLabel{this, "LayerLabel"}, mTimeLabel{this, "TimeLabel"};
  Child<Label> mAllProgressValue{this, "AllProgressValue"}, mBossStateLabel{this, "BossStateLabel"};
  Child<ProgressBar> mAllProgressBar{this, "AllProgressBar"};
  Child<Sprite> mTimeBg{this, "TimeBg"}, mBossState{this, "BossState"};
  GUIGrid<GuildBossSkillItem> mSkills{this, "SkillGrid", "SkillItem"};
  // These exclude each other, since one needs the player to be without a team and the other to
  // have one; both may be hidden.
  Node mNoTeam{this, "NoTeam"}, mTeamIng{this, "TeamIng"};
  Click mSinglePersonButton{this, "SinglePersonButton", &GuildBossUILogic::OnClickSinglePersonButton};
  Click mCreatePersonButton{this, "CreatePersonButton", &GuildBossUILogic::OnClickCreatePerson};
  Click mReturnButton{this, "ReturnButton", &GuildBossUILogic::OnClickReturnButton};
  // Pushed by OnClickSinglePersonButton once the box and the boss have been checked.
  Page<GuildBossPersonalSelectShipUILogic> mShips{this, "CenterAnchor"};
  // What it brings
  Child<Texture> mCurBoxIcon{this, "CurBoxIcon"}, mNextBoxIcon{this, "Box2/BoxIcon"};
  Child<Label> mCurBoxName{this, "CurBoxName"}, mCurBoxLabel{this, "CurBoxLabel"}, mNextBoxName{this, "Box2/BoxName"};
  Node mCurBoxNull{this, "CurBoxNull"}, mIsAward{this, "IsAward"}, mNextBox{this, "Box2"};
  Node mGlow{this, "YRLA_fx_ui_GuildBoss_baoxiang"};
  // Bound to the same node as the picture mCurBoxIcon, so hiding the picture when there is no box
  // takes the click away with it. mBox2 is likewise inside mNextBox.
  Click mCurBox{this, "CurBoxIcon", &GuildBossUILogic::OnClickReceive};
  Click mBox2{this, "Box2/BoxIcon", &GuildBossUILogic::OnClickReceiveLayer2};
  Click mFleetHelpButton{this, "FleetHelpButton", &GuildBossUILogic::OnClickFleetHelpButton};

  // These need a redraw and no more. The change of a window is in mWindows instead, because it
  // must also ask the server for fresh data.
  WhileShown mNews{this,
                   &GuildBossUILogic::ReloadDatas,
                   OnDelegateReceiveTeamInfoSimp,
                   OnDelegateReceiveTeamInfoSimpUpdate,
                   OnDelegateReceiveBossAwardInfo,
                   OnDelegateReceiveBossPersonalInfo,
                   OnDelegateReceiveBossPveInfo,
                   OnDelegateReceiveBossFightTeamInfo,
                   OnDelegateReceiveBossTeamInfo};
  WhileShown mWindows{this, &GuildBossUILogic::OnStateChange, OnDelegateReceiveBossUpdateState};
  // An id, compared as text with those in the list; empty until a team is chosen, so no row is
  // marked at first.
  std::string mTeamId;   // the selected one
  // The points message that the page has drawn; OnUpdate redraws when Datas holds another.
  Ref<PROTO_FLEET_BOSS::TSM_BOSS_UPDATE_HP> mShownPoints;
  // On the scale of gClock.seconds. ShowUI sets it through AskForPoints, so the 0 does not lead to
  // a second question.
  double mNextAsk = 0;
};
