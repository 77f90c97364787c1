// Tells the player of a new military rank: what it brings, which features it opens, or what the next one will bring.
#pragma once
#include "lobby/level_up/military_ranks.h"
#include "ui/cells/Common2023Item.h"
#include "ui/cells/GainedItem.h"
#include "ui/framework/screen.h"

class MilitaryRankLeveUpUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnClose() override;   // leads to what that rank may buy now

 private:
  struct FunctionCell : GUIGridCell {
    Click mFuncButton{this, "FuncButton", &FunctionCell::OnClickFuncitonButton};
    void OnClickFuncitonButton();
    int mFunctionId = 0;
  };
  void EndNews();
  void ShowGains(const List<int>& ranks);
  void ShowNext(const List<int>& ranks);

  Child<Label> mTitleEffectLabel{this, "TitleEffectLabel", "ID_EffectText_RankUp"};
  Child<Texture> mRankIcon{this, "MRIcon"};
  Child<Label> mRankTextLabel{this, "RankTextLabel", "ID_MilitaryRankLevelUp_RankUP"}, mRankLabel{this, "RankLabel"};
  Child<Label> mBoxlTextLabel{this, "BoxTextLabel"}, mBoxlTextLabel1{this, "BoxTextLabel1"};
  GUIGrid<GainedItem<Common2023Item>> mRewardGrid{this, "RewardGrid"};
  GUIGrid<Common2023Item> mNextRewardGrid{this, "NextRewardGrid"};
  GUIGrid<FunctionCell> mFunctionGrid{this, "LockFuncGrid"};
  Child<Label> mNextRewardLabel{this, "NextRewardLabel"};
  Click mMask{this, "Mask", &MilitaryRankLeveUpUILogic::OnClose, "ID_OK"};
};
