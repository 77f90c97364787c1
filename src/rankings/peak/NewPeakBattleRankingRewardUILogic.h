// What each place of a peak season's list pays, and who holds it.
#pragma once
#include "data/global/matches/ranking.h"
#include "ui/cells/Common2023Item.h"
#include "ui/framework/screen.h"

struct PeakPrizes {
  int type = 0;   // ERankingType
  List<Ref<Ranking::Row>> rows;
};

class NewPeakBattleRankingRewardUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;   // a PeakPrizes
  void ReloadDatas() override;

 private:
  struct PrefabRank : GUIGridCell {
    Child<Label> mRank{this, "lblRank"}, mName{this, "lblName"};
    Child<Texture> mHead{this, "texHead"};
    GUIGrid<Common2023Item> mItems{this, "grdReward", "prefabItemLittle"};
  };
  void ShowPlace(PrefabRank& line, int row);
  Click mClose{this, "btnClose", &NewPeakBattleRankingRewardUILogic::Close};
  GUIGrid<PrefabRank> mPlaces{this, "grdRankingReward", &NewPeakBattleRankingRewardUILogic::ShowPlace, "prefabRank"};
  PeakPrizes mPrizes;   // rows of places that pay
};
