// The first thing a member sees: what his guild is called, how it stands, and what it fills together.
#pragma once
#include "engine/scene/routine.h"
#include "engine/widgets/layout.h"
#include "guild/home/GuildExpBar.h"
#include "guild/home/RedPackage.h"
#include "guild/home/WarPanels.h"
#include "handlers/guild/guild.h"
#include "handlers/guild/guild_cup.h"
#include "handlers/matches/clan_wars.h"
#include "ui/lists/TabPage.h"

// A tab page whose controls are bound by name to nodes of its panel, and whose listeners decide
// how much is drawn again. mChanges redraws the whole page from the stores, mWars only the war and
// cup panels, while mNews, mLevelUps and mOpened can add an animation. Beside its controls the
// page keeps just two things: which ranking is on show and when it flips next. The listeners are
// bound to the page being shown, and ShowUI sends its requests anew each time.
class GuildHomeUILogic : public TabPage {
 public:
  void ShowUI(const Any& param) override;
  void OnUpdate() override;
  void ReloadDatas() override;

 private:
  void ShowMembers();
  void ShowButtons();
  void SetRank();
  // OnUpdate starts it and doesn't wait for it, so the countdowns go on during a flip.
  Routine FlipRank();
  void ShowWarOrCup(bool isCup);
  // IsCupOn picks the panel here; the player's own switches call ShowWarOrCup directly and don't
  // ask it.
  void ChooseWarOrCup() { ShowWarOrCup(IsCupOn()); }
  // Unlike ChooseWarOrCup it leaves alone which of the two panels is on show.
  void RefreshWars();
  // If detail is set, the bar runs up to the new exp; otherwise the page is only reloaded.
  void RefreshUI(ERefreshUI what, const Any& detail);
  void OnReceiveGuildLevelUp();
  void OnPackageOpened(const PROTO_CLIENT_FLEET::TSM_FLEET_REDPACKAGE& package);

  void OnClickQuitButton();
  void OnClickDissolveButton();
  void OnClickNoticeButton();
  void OnClickDeclarationButton();
  void OnClickRenameButton();
  void OnClickApproveButton();
  void OnClickDynamicButton();
  void OnClickStorgeButton();
  void OnClickAuthorityButton();
  void OnClickMemberInvitationButton();

  Child<Texture> mArms{this, "Arms"};
  Child<Label> mGuildName{this, "GuildName"}, mLevelValue{this, "LevelValue"}, mExpValue{this, "ExpValue"};
  // It remembers its goal, so ReloadDatas may call Show repeatedly without disturbing a run to the
  // same value.
  Slot<GuildExpBar> mExp{this, "Exp"};
  Child<Label> mCaptainNameValue{this, "CaptainNameValue"}, mNumberValue{this, "NumberValue"},
      mEstablishTime{this, "EstablishTime"}, mPreparatoryMembersValue{this, "PreparatoryMembersValue"};
  // Hidden while max_member_ready is 0.
  Node mPreparatoryMembers{this, "PreparatoryMembers"};
  Child<Label> mNotice{this, "Notice"}, mDeclaration{this, "Declaration"};
  Child<Label> mGoldValue{this, "GoldValue"}, mSilverCoinValue{this, "SilverCoinValue"};

  Node mRankPenel{this, "RankPenel"};
  Child<Sprite> mRankBackground{this, "RankBackground"}, mRankSprite{this, "RankSprite"};
  Child<Label> mRankLabel{this, "RankLabel"}, mRankValue{this, "RankValue"}, mIntegralLabel{this, "IntegralLabel"},
      mIntegralValue{this, "IntegralValue"};
  // The order matters: ReloadDatas fills slot kind - 1, and OnPackageOpened takes slot 0 for
  // Active. Swapped, each package would appear in the other's place.
  Slot<RedPackage> mPackages[2]{{this, "PointPackage"}, {this, "RechargePackage"}};

  // ShowWarOrCup makes exactly one of mWar and mCup active.
  Slot<GuildTerritorialWar1Panel> mWar{this, "TerritoriaWar1Panel"};
  Slot<GuildTerritorialWar2Panel> mCup{this, "TerritoriaWar2Panel"};
  Slot<CupChampionBuff> mCubMatchBuff{this, "CubMatchBuff"};

  Child<Grid> mDeeds{this, "Deeds"};
  // ShowButtons never shows it together with mDissolveButton, since one is for the captain and the
  // other for everybody else.
  Click mQuitButton{this, "QuitButton", &GuildHomeUILogic::OnClickQuitButton, "ID_Guild_Quit"};
  Click mDissolveButton{this, "DissolveButton", &GuildHomeUILogic::OnClickDissolveButton, "ID_Guild_Dissolve"};
  Click mNoticeButton{this, "NoticeButton", &GuildHomeUILogic::OnClickNoticeButton};
  Click mDeclarationButton{this, "DeclarationButton", &GuildHomeUILogic::OnClickDeclarationButton};
  Click mRenameButton{this, "RenameButton", &GuildHomeUILogic::OnClickRenameButton};
  Click mApproveButton{this, "ApproveButton", &GuildHomeUILogic::OnClickApproveButton, "ID_Guild_Approval"};
  Node mApproveRedPoint{this, "ApproveRedPoint"};
  Click mDynamicButton{this, "DynamicButton", &GuildHomeUILogic::OnClickDynamicButton, "ID_Guild_Dynamic"};
  Node mDynamicRedPoint{this, "DynamicRedPoint"};
  Click mStorgeButton{this, "StorgeButton", &GuildHomeUILogic::OnClickStorgeButton, "ID_Guild_Warehouse"};
  Click mAuthorityButton{this, "AuthorityButton", &GuildHomeUILogic::OnClickAuthorityButton, "ID_Guild_Authority"};
  Click mMemberInvitationButton{this, "MemberInvitationButton", &GuildHomeUILogic::OnClickMemberInvitationButton,
                                "ID_jianduizhaomu026"};

  WhileShown mNews{this, &GuildHomeUILogic::RefreshUI, DelegateOnReceiveGuildRefreshUI};
  // ReloadDatas takes nothing from the messages themselves, so an event that changes only stored
  // data can simply be added here.
  WhileShown mChanges{this,
                      &GuildHomeUILogic::ReloadDatas,
                      DelegateOnReceiveGuildChangeName,
                      DelegateOnReceiveGuildUpdateShareItem,
                      DelegateOnReceiveGuildUpdateScience,
                      DelegateOnReceiveFleetRedPackageInfo,
                      DelegateOnReceiveGuildRank,
                      DelegateOnReceiveAddDynamic};
  WhileShown mLevelUps{this, &GuildHomeUILogic::OnReceiveGuildLevelUp, DelegateOnReceiveGuildLevelUp};
  WhileShown mOpened{this, &GuildHomeUILogic::OnPackageOpened, DelegateOnUpdateFleetRedPackageInfo};
  // ShowUI has to choose a panel before the cup info is in, so its arrival makes the choice again.
  WhileShown mCups{this, &GuildHomeUILogic::ChooseWarOrCup, OnDelegateReceiveCwcubInfoSimple};
  WhileShown mWars{this,
                   &GuildHomeUILogic::RefreshWars,
                   OnDelegateReceiveClanWarsInfo,
                   OnDelegateOnReceiveClanWarStateUpdate,
                   OnDelegateCwcubStatusUpdate,
                   OnDelegateCwcupRank};
  // Picks the entry of GuildRank together with its pictures and titles. ShowUI puts it back to
  // false.
  bool mIsSeasonRank = false;
  // In seconds of gClock, to be compared with the present time; ShowUI sets it before the first
  // flip.
  double mFlipsAt = 0;
};
