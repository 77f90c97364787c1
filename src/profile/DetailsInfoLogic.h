// What stands on a captain's page. Buttons that change something are the owner's alone.
#pragma once
#include "handlers/player/battle_totals.h"
#include "handlers/player/frames.h"
#include "handlers/player/role.h"
#include "handlers/player/role_titles.h"
#include "handlers/worldmap/country_roles.h"
#include "profile/FrameShip.h"
#include "profile/RankStrip.h"
#include "profile/ShipTypeRecords.h"
#include "profile/TitlePlate.h"
#include "ui/framework/screen.h"
#include "ui/sharing/SNSShareUILogic.h"

// Holds the nodes of a captain's page, each tied to its place by a path, and the methods that
// write and answer them. Show brings the data and may be called again for another captain; OnOpen
// only chooses the tab. Some nodes have two members, one to write the text and one to take the
// touch, as RoleIdLabel has mId and mCopyId. The ladders, the tabs and the owner's buttons are
// switched on and off, never built anew.
struct UserInfoData;

class DetailsInfoLogic : public Screen {
 public:
  void Show(const UserInfoData& profile);
  // Each opening begins with the combat data, whichever tab was left open before. It writes no
  // figures; those come with Show.
  void OnOpen(const Any&) override { ShowTab(false); }

 private:
  // The whole cell takes the touch. ShowFlags has to set mFlagID when it fills the grid, since
  // that id is what goes to the server.
  struct FlagItem : GUIGridCell {   // a country whose flag the player may show
    Child<Sprite> mIcon{this, "Flag"};
    Click mClick{this, ".", &FlagItem::OnClickItem};
    void OnClickItem();
    int mFlagID = 0;
  };
  // Filled by brace lists further down, so the order of the members counts: badge, division,
  // score, rate.
  struct LadderSide {   // the two ladders differ in the names of their nodes
    Child<Sprite> mBadge, mDivision;
    Child<Label> mScore, mRate;
  };
  void ShowPerson(const UserInfoData& profile);
  void ShowRank(const PROTO_ROLE::TcltRoleInfo& role);
  void ShowFleet(const UserInfoData& profile);
  void ShowNobility(const PROTO_ROLE::TcltRoleInfo& role);
  void ShowCollection(const PROTO_ROLE::TcltRoleInfo& role);
  void ShowDeeds(const UserInfoData& profile);
  void ShowLadder(const PROTO_ROLE::TcltRoleInfo& role);
  // kind must match side, since it chooses the badge, the division and the wording.
  void ShowSide(const LadderSide& side, std::int64_t score, std::uint32_t battles, std::uint32_t wins, int kind);
  void ShowOwnButtons(bool isOwn);
  void ShowFlags();

  void ShowTab(bool isOfShips);   // his battles by type of ship, or all together
  void OnStatistics();
  void OnCombatData();
  void OnRename();
  void OnNextRanks();
  void OnFlag();
  void OnFrame();
  void OnShipCollection();
  void OnCopyId();
  void OnCopyServer();
  // Only the owner's touch means something:
  void OnPortrait();
  // These nodes also tell a visitor something, so they aren't hidden from him; the handlers test
  // mIsOwn instead.
  void OnTitle();
  void OnFlowers();
  void OnEggs();

  // Who he is
  Child<Texture> mHeadIcon{this, "HeadIconButton/HeadIcon"}, mRankIcon{this, "MilitaryRankIcon"};
  Child<Texture> mFleetBanner{this, "FleetBanner"};
  Child<Label> mRankName{this, "MRankLabel"}, mName{this, "Superman"}, mNobility{this, "NobleDetails"};
  Child<Sprite> mStars{this, "CurStar"}, mNextStar{this, "NextStar"};
  Slot<TitlePlate> mTitle{this, "RoleTitleBG"};
  Child<Label> mFleetTitle{this, "FleetTitle"}, mFleetName{this, "FleetName"};
  Child<Label> mJobLabel{this, "JobLabel"}, mJob{this, "FleetMemberLabel"};
  Child<Label> mFlowers{this, "Flower"}, mEggs{this, "Egg"}, mSince{this, "ServiceTime"};
  Child<Label> mId{this, "RoleIdLabel"}, mServer{this, "RoleServerLabel"};
  Child<Label> mCollected{this, "ShipCollectValue"}, mCollectedPart{this, "ShipCollectPer"};
  Child<Sprite> mCollectedBar{this, "ShipCollectProcess"};

  // What he has done
  Slot<FrameShip> mFrameShip{this, "ShipItem"};
  Child<Label> mShipRecord{this, "StrongestShipRecordValue"};
  // ShowDeeds fills these by position, so a label moved here would show another figure. Go by the
  // order and not by the node names: DamageNumValue, the sixth, gets the total of
  // E_WARSHIP_TOTAL_Die.
  Child<Label> mDeeds[13]{{this, "CombatAmountValue"},       {this, "SuccessAmountValue"},
                          {this, "FailAmountValue"},         {this, "MVPValue"},
                          {this, "WreckNumValue"},           {this, "DamageNumValue"},
                          {this, "HitProbabilityValue"},     {this, "SingleFieldWreckValue"},
                          {this, "FieldAvgWreckValue"},      {this, "SingleFieldHarmValue"},
                          {this, "IndividualIntegralValue"}, {this, "SeasonIntegralValue"},
                          {this, "DiamondBattleValue"}};
  // At most one of the two is active; with the two ladders switched off and no battles fought,
  // neither is.
  Node mLadder{this, "LadderInfo"}, mDoubleLadder{this, "DoubleLadderInfo"};
  Child<Sprite> mLadderBadge{this, "DuanWeiSprite"};
  Child<Label> mLadderScore{this, "LadderValueLabel"}, mLadderRate{this, "SuccessValue"};
  LadderSide mTeam{{this, "TeamLadderSprite"},
                   {this, "TeamLadderParagraphSprite"},
                   {this, "TeamLadderValue"},
                   {this, "TeamSuccessValue"}};
  LadderSide mSingle{{this, "SingerLadderSprite"},
                     {this, "SingerLadderParagraphSprite"},
                     {this, "SingerLadderValue"},
                     {this, "SingerSuccessValue"}};
  // ShowRank shifts this to make room for mRanks, which is there only on the player's own page.
  Node mPanels{this, "Contants"};
  Slot<RankStrip> mRanks{this, "Ranks"};

  // What he may change
  Click mHeadIconButton{this, "HeadIconButton", &DetailsInfoLogic::OnPortrait};
  Click mRenameButton{this, "UserRenameButton", &DetailsInfoLogic::OnRename};
  Click mTitleButton{this, "RoleTitleBG", &DetailsInfoLogic::OnTitle};
  Click mFlowerButton{this, "Flower", &DetailsInfoLogic::OnFlowers}, mEggButton{this, "Egg", &DetailsInfoLogic::OnEggs};
  Click mFrameButton{this, "SetFrameButton", &DetailsInfoLogic::OnFrame};
  Node mFrameNews{this, "SetFrameRedPoint"};
  // Opened by name, so this header needs no include for the screen; a wrong name would not be
  // caught when compiling.
  Click mSkinButton{this, "SkinButton", [] { OpenByName("HeadSkinUILogic"); }};
  Click mEffectsButton{this, "ArenaSpecialEffectButton", [] { OpenByName("ArenaSpecialEffectUILogic"); }};
  Click mShareButton{this, "SNSShareButton",
                     [] { SNSShareUILogic::CaptureScreenAndShowShare(SNSShareUILogic::FIGHTOVER); }};
  Click mFlagButton{this, "FlagButton", &DetailsInfoLogic::OnFlag};
  // Lies below the flag button in the tree, and so is seen only together with it.
  Child<Sprite> mFlag{this, "FlagButton/Background"};
  Node mFlagPanel{this, "Flag"};
  GUIGrid<FlagItem> mFlags{this, "FlagGrid", "FlagItem"};
  Click mRewardButton{this, "MRankRewardButton", &DetailsInfoLogic::OnNextRanks};
  Click mStatisticsButton{this, "WarShipStatisticsButton", &DetailsInfoLogic::OnStatistics};
  Click mCombatDataButton{this, "CombatDataButton", &DetailsInfoLogic::OnCombatData};
  Child<Label> mDataTitle{this, "DataTitleLabel"};
  // ShowTab keeps exactly one of these active.
  Node mCombatData{this, "UserCombatDataPanel"}, mStatistics{this, "WarshipStatisticsPanel"};
  GUIGrid<WarshipStatisticsItem> mShipTypes{this, "WarshipStatisticsGrid", "WarshipStatisticsItem"};
  Click mShipCollection{this, "ScanIcon", &DetailsInfoLogic::OnShipCollection};
  Click mCopyId{this, "RoleIdLabel", &DetailsInfoLogic::OnCopyId};
  Click mCopyServer{this, "RoleServerLabel", &DetailsInfoLogic::OnCopyServer};
  // Show sets it before anything else is written. Until the first Show it is true, so touches
  // count as the owner's.
  bool mIsOwn = true;
};
