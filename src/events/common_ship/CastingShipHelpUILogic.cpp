// The rules of the great ship, and what the places by contribution are paid.
#include "data/global/matches/rank_rewards.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_RANKING.h"
#include "tables/StdGlobalRankLimit.h"
#include "ui/cells/PrizeCell.h"
#include "ui/framework/screen.h"

// A list with one row for each band of ranks in StdGlobalRankLimit. The band gives the places and
// the least contribution, but its prizes come from RankRewards under the contribution ranking, so
// the two sets of data must agree.
class CastingShipHelpUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  struct HRankItem : GUIGridCell {
    void Show(const StdGlobalRankLimit& band);
    Child<Label> mHRankValue{this, "HRankValue"}, mHContributionValue{this, "HContributionValue"};
    GUIGrid<PrizeCell> mRewards{this, "Rewards", "RewardItem"};
  };
  Child<Label> mContentLabel{this, "ContentLabel", "ID_CastingShip_Help"};
  Child<Label> mRankTitle{this, "HRankingLabel", "ID_Rank_Ranking"},
      mLeastTitle{this, "HLowestContributeLabel", "ID_CastingShip_LowestContribute"},
      mRewardTitle{this, "HRewardLabel", "ID_Rank_Rewards"};
  GUIGrid<HRankItem> mRanks{this, "HRankGrid", "HRankItem"};
  Click mCloseButton{this, "HelpCloseButton", &CastingShipHelpUILogic::Close};
};
const TemplateOf<CastingShipHelpUILogic> kTemplate{"CastingShipHelpFrame"};

void CastingShipHelpUILogic::ReloadDatas() {
  const auto bands = EveryRow<StdGlobalRankLimit>();
  // Nothing is sorted here: the rows come in the order that EveryRow gives.
  mRanks.Fill(bands.size(), [&](HRankItem& row, int i) { row.Show(*bands[std::size_t(i)]); });
}
void CastingShipHelpUILogic::HRankItem::Show(const StdGlobalRankLimit& band) {
  // A band of one place reads as a single number, as 1, and a wider one as a span, as 4-10.
  const bool isOne = band.rankMini == band.rankMax;
  mHRankValue->text =
      Localise("ID_Rank_DiJiMing", isOne ? ToText(band.rankMax) : Format("{0}-{1}", band.rankMini, band.rankMax));
  mHContributionValue->text = ToText(band.joinMinScore);
  List<CostItem> prizes;
  // The first place of the band stands for all of it, so the places within one band are expected
  // to be paid alike. Without a reward row the list stays empty, and the cells are still filled
  // from it.
  if (const auto paid = Datas<RankRewards>().GetStdRankReward(std::uint32_t(band.rankMini),
                                                              PROTO_RANKING::eRankingType_CastingWarships_Contribute))
    for (const auto& item : paid->Reward) prizes.push_back({int(item->StdItemId), int(item->Count)});
  ShowPrizes(mRewards, prizes);
}
