// What fleets get for their place in the fight for a sea.
#pragma once
#include "guild/war/WarAreaList.h"
#include "ui/cells/SimpleItemBase.h"

class TerritorialWarGuildRewardUILogic : public WarAreaList {
 private:
  struct GuildRankItem : GUIGridCell {
    Child<Label> mRank{this, "RankLevel"};
    GUIGrid<SimpleItemBase> mPrizes{this, "RewardGrid", "RewardItem"};
  };
  void ShowPrizesOf(const StdClanWarsArea& area) override;

  Child<Label> mTitle{this, "TitleLabel", "ID_Territorial_GuildAwards"},
      mDesc{this, "Desc", "ID_Territorial_GuildAwardsDesc"};
  GUIGrid<GuildRankItem> mRanks{this, "RankGrid", "RankRewardItem"};
};
