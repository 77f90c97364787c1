// The ranks of nobility by tiers, what each adds to war teams and pays, and how far the player is from the next.
#pragma once
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"
#include "world/teams/EscortPropertyItem.h"

struct StdSLGNobilityRank;

class NobleUILogic : public Screen {
 public:
  NobleUILogic();
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void OnUpdate() override;
  void ReloadDatas() override;
  // Lets another screen turn to a tier; the index counts as in NobilityTiers().
  void ShowTier(int index) { mTiers.Selected(index); }

 private:
  struct Tier : LabelledTag {
    Child<Sprite> mIcon{this, "Icon"};
    Node mOwn{this, "Own"};
  };
  struct Rank : GUIGridCell {
    void OnTouch();
    Child<Sprite> mIcon{this, "Icon"};
    Child<Label> mName{this, "Name"}, mLimit{this, "ExpLimit"}, mReached{this, "reach", "ID_Fund_Active_Task_Finsh"};
    Node mSelect{this, "Select1"};
    Click mTouch{this, ".", &Rank::OnTouch, nullptr, "SLGClick"};
    // Id of the rank last drawn in this cell. A touch hands it to SetSelect, so it must be set
    // whenever the cell is filled.
    int mId = 0;
  };
  struct End {   // of the bar
    // Both names are looked up on the screen itself: an end of the bar has no node of its own.
    End(NobleUILogic* owner, const char* icon, const char* name) : mIcon(owner, icon), mName(owner, name) {}
    void Show(const Row<StdSLGNobilityRank>& rank) const;
    Child<Sprite> mIcon;
    Child<Label> mName;
  };
  // Redraws what belongs to the chosen rank; the tiers' own marks, the bar and the claim button
  // stay as they are.
  void SetSelect(int rank);
  void ShowProgress();
  // Called by ShowProgress when numbers change and by OnUpdate while the bar rises.
  void ShowBar();
  void ShowChosen();
  void OnTier(int index);
  void ReceiveReward();
  void OnClickOverview();
  void OnClickRank();
  void OnClickHelpButton();

  Child<Label> mTitle{this, "Title", "ID_SLG_nobilityRank001"}, mExp{this, "Exp"}, mChosen{this, "Chosen"},
      mDescribe{this, "Describe", "ID_SLG_youxiajiaomiaoshu"}, mOnce{this, "Text1", "ID_NobilityRankjiangli001"},
      mDaily{this, "Text2", "ID_NobilityRankjiangli002"};
  const End mNow{this, "LevelLeft", "LevelLeftName"}, mNext{this, "LevelRight", "LevelRightName"};
  Child<ProgressBar> mBar{this, "ExpProgressBar"};
  TagUI<Tier> mTiers{this, "TierGrid", &NobleUILogic::OnTier, "Tier"};
  GUIGrid<Rank> mRanks{this, "Grid", "member"};
  GUIGrid<EscortPropertyItem> mBonuses{this, "CommonderGrid", "CommonderPropertyItem"};
  GUIGrid<NewSimpleItemBase> mRewards{this, "RewardItemGrid", "Item"}, mDailyRewards{this, "DayRewardItemGrid", "Item"};
  Click mClose{this, "CloseButton", &NobleUILogic::OnClose, nullptr, "SLGClick"},
      mHelp{this, "Help", &NobleUILogic::OnClickHelpButton, nullptr, "SLGClick"},
      mOverview{this, "AllNobleButton", &NobleUILogic::OnClickOverview, nullptr, "SLGClick"},
      mRanking{this, "Rank", &NobleUILogic::OnClickRank, nullptr, "SLGClick"},
      mReceive{this, "ReceiveButton", &NobleUILogic::ReceiveReward, nullptr, "SLGClick"};
  WhileShown mNews;
  // Value of gClock.seconds when ShowUI ran. The rise is measured from it, so a reload later on
  // does not start the bar again.
  double mShownAt = 0;
  bool mIsRising = false;
  // Starts as the rank held, or 1 without one, and then follows touches on tiers and ranks. It
  // need not be the player's own.
  int mSelect = 1;   // a StdSLGNobilityRank
};
