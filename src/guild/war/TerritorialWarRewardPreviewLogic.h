// What each sea pays: to captains by their rank, and to the fleet that holds it.
#pragma once
#include "guild/war/WarAreaList.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/lists/TagUI.h"

// Adds two tabs and the prize lists to the list of seas in the base class. The base hands a sea to
// ShowPrizesOf, and a change of tab runs ReloadDatas to draw it again.
class TerritorialWarRewardPreviewLogic : public WarAreaList {
 public:
  // The tab is reset before the base opens, so anything drawn while opening already finds tab 0,
  // even if the page was last left on the other.
  void OnOpen(const Any& param) override {
    mTabs.SetCurTagIndex(0);
    WarAreaList::OnOpen(param);
  }

 private:
  struct Band : GUIGridCell {
    Child<Label> mRank{this, "CenterRank"};
    GUIGrid<SimpleItemBase> mPrizes{this, "RewardItemGrid", "RewardItem"};
  };
  int FirstChoice() const override;   // rather the fleet's own sea
  void ShowPrizesOf(const StdClanWarsArea& area) override;
  // The index can be ignored because ShowPrizesOf asks mTabs for the current tab.
  void OnTab(int) { ReloadDatas(); }

  Child<Label> mTitle{this, "TitleLabel", "ID_TerritorialWarRewardPreview"},
      mFleetTitle{this, "FleetRewardTitle", "ID_TerritorialWarFleetAward"},
      mDailyTitle{this, "EveryDayTitle", "ID_TerritorialWarEveryDayAward"},
      mEffectTitle{this, "ExclusiveEffectTitle", "ID_ExclusiveEffect"}, mEffect{this, "ExclusiveEffectDescLabel"};
  TagUI<LabelledTag> mTabs{this, "TabGrid", &TerritorialWarRewardPreviewLogic::OnTab};
  Node mPersonal{this, "PersonalRewardsPanel"}, mLord{this, "LordRewardsPanel"};
  GUIGrid<Band> mBands{this, "RankRewardGrid", "RankItem"};
  GUIGrid<SimpleItemBase> mFleetPrizes{this, "FleetAwardGrid", "FleetAwardItem"},
      mDailyPrizes{this, "EveryDayAwardGrid", "EveryDayAwardItem"};
};
