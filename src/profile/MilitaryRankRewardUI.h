// The ranks that are still ahead, and what each will bring.
#pragma once
#include "lobby/level_up/military_ranks.h"
#include "ui/cells/ItemCell.h"
#include "ui/framework/screen.h"

// Shows the player's rank as a heading and below it a grid of the ranks to come, each with a
// nested grid of prizes; ReloadDatas fills it all.
class MilitaryRankRewardUI : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  struct Prize : ItemCell {
    Prize();
    void ReloadData(const MilitaryRankItem& item);
    Child<Sprite> mBg{this, "RewardBg"};
  };
  // One background of the two is active at a time, and one caption serves both rewards and
  // unlocked ships.
  struct MRRankCell : GUIGridCell {
    void ReloadData(int militaryRank);
    Node mItemBgNormal{this, "ItemBgNormal"}, mItemBgSpecial{this, "ItemBgSpecial"};
    Child<Label> mMilitaryLabel{this, "MilitaryLabel"}, mUnlockOrReward{this, "UnlockOrReward"};
    Child<Texture> mMilitaryIcon{this, "MilitaryIcon"};
    GUIGrid<Prize> mItemGrid{this, "ItemGrid"};
    Node mFeature{this, "UnLockFunc"};
    Child<Label> mFeatureName{this, "UnLockFunc/Label"};
  };
  void ShowRank(MRRankCell& cell, int row);

  Child<Label> mTitleLabel{this, "TitleLabel"};
  Child<Texture> mTitleTexture{this, "TitleTexture"};
  Click mCloseButton{this, "CloseButton", &MilitaryRankRewardUI::Close};
  // Tied to ShowRank here, so ReloadDatas passes only a number of rows.
  GUIGrid<MRRankCell> mMRankGrid{this, "MRankGrid", &MilitaryRankRewardUI::ShowRank};
};
