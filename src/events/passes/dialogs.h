// Dialogs inside a pass's frame: all that its tracks bring, and levels for money.
#pragma once
#include "events/passes/pass.h"
#include "ui/common/purchases/HeldButton.h"
#include "ui/framework/screen.h"

// Two dialogs that draw tracks with the same PassRow cells. The first is filled once by ShowPass;
// the second keeps a group and a count of levels, and draws itself again through ReloadDatas
// whenever its buttons change the count.
class PeaksCombatRewardPreview : public Screen {
 public:
  void ShowPass(int group);

 private:
  Child<Label> mTitle{this, "PreviewTitle", "ID_PeaksCombat_PreviewReward"}, mDesc{this, "Desc"};
  GUIGrid<PassRow> mRows{this, "Rows", "Row"};
  Click mCloseButton{this, "Close", &PeaksCombatRewardPreview::Close};
};

class PeaksCombatRewardLevelUp : public Screen {
 public:
  void ShowPass(int group);
  void ReloadDatas() override;

 private:
  // Step 1 takes 1.25 seconds and any other 0.25, so a held button goes on at four steps a second.
  static float Pace(int step) { return step == 1 ? 1.25f : 0.25f; }   // seconds before each step of a held button
  void OnAdd();
  void OnSub();
  void OnBuy();
  // mCount is how many levels to buy, not the level to reach, and stays at 1 or more.
  int mGroup = 0, mCount = 1;
  Child<Label> mTitle{this, "PreviewTitle", "ID_PeaksCombat_QuickLevelUp"};
  Child<Label> mTip{this, "RewardLevelUpDesc", "ID_PeaksCombat_LevelUpTip"};
  GUIGrid<PassRow> mRows{this, "Rows", "Row"};
  Child<Label> mLevels{this, "LevelUpDesc"}, mNumber{this, "LevelUpLabel"}, mPrice{this, "CostLabel"};
  Child<Sprite> mCurrency{this, "CostType"};
  HeldButton mAddButton{this, "AddBtn", &PeaksCombatRewardLevelUp::OnAdd, Pace};
  HeldButton mSubButton{this, "SubBtn", &PeaksCombatRewardLevelUp::OnSub, Pace};
  Click mBuyButton{this, "BuyBtn", &PeaksCombatRewardLevelUp::OnBuy, "ID_Shop_BuyTitle"};
  Click mCloseButton{this, "Close", &PeaksCombatRewardLevelUp::Close};
};
