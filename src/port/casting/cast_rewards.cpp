// Both lists show bars of rewards; those on the way can be taken.
#include "port/casting/cast_rewards.h"

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "tables/StdCastReward.h"
#include "tables/StdCastship.h"

// Fills two pop-ups with bars, each a title and the items of one group in StdCastReward. The
// owner's stages also show whether a reward is taken or can be taken now; the helpers' tiers are
// only for reading. Both start from the StdCastship row of the ship given to OnOpen, and without
// such a row the list is empty.
const TemplateOf<NavalPortCastShipStageReward> kStages{"NavalPortCastShipStageReward"};
const TemplateOf<NavalPortCastShipRewardUILogic> kTiers{"NavalPortCastShipRewardIntroduce"};

void CastRewardBar::ShowRewards(const std::string& name, int group) {
  mRewardName->text = name;
  const auto rewards = RowsWhere(&StdCastReward::CastRewardGroupId, group);
  // The lambda holds references to locals, so it may only be called before Fill returns.
  mRewards.Fill(rewards.size(), [&](SimpleItemBase& cell, int i) {
    cell.UpdateData(std::uint32_t(rewards[i]->ItemId), ToText(rewards[i]->ItemCount));
  });
}

void NavalPortCastShipStageReward::OnOpen(const Any& param) {
  if (const int* id = param.TryGet<int>()) mCurSelectCastShipId = *id;
}
void NavalPortCastShipStageReward::ReloadDatas() {
  const auto row = FindMetaData<StdCastship>(mCurSelectCastShipId);
  const List<CastStage> stages = row ? StagesOf(*row) : List<CastStage>();
  mStages.Fill(stages.size(),
               [&](NavalPortCastShipStageRewardBar& bar, int i) { bar.Show(mCurSelectCastShipId, stages[i]); });
}
void NavalPortCastShipStageReward::NavalPortCastShipStageRewardBar::Show(int ship, const CastStage& stage) {
  mShip = ship;
  mIndex = stage.index;
  // The share is in hundredths of a percent: 2500 is shown as 25%.
  ShowRewards(Localise("ID_CastShipStageAwardDesc1", Format("{0}%", float(stage.share) / 100)), stage.rewards);
  const auto& ships = Datas<CastShips>();
  const bool isTaken = ships.CastShipHaveGetStageAward(std::uint32_t(ship), std::uint32_t(stage.index));
  const auto own = ValueAt(ships.CastShipSelfShipDic, std::uint32_t(ship));
  mRewarded.SetActive(isTaken);
  mReceiveButton.SetActive(!isTaken);
  // Progress is compared in the same unit as the share, so at a share of 2500 a progress of 2499
  // is not enough. Without a record of the player's own ship the button stays disabled.
  mReceiveButton->isEnabled = own && CashShipAllProgressPer(own) >= stage.share;
}

void NavalPortCastShipRewardUILogic::OnOpen(const Any& param) {
  if (const int* id = param.TryGet<int>()) mCurSelectCastShipId = *id;
}
void NavalPortCastShipRewardUILogic::ReloadDatas() {
  struct Tier {
    std::string name;
    int group;
  };
  List<Tier> tiers;
  const auto row = FindMetaData<StdCastship>(mCurSelectCastShipId);
  // Columns are numbered from 1, and the first incomplete tier ends the list: if tier 3 is empty,
  // tier 4 isn't shown even if it is filled. The loop has no other bound, so NumberedColumn must
  // give less than 1 past the last column.
  for (int n = 1; row; ++n) {
    const int least = NumberedColumn(row, "FansRewardmin", n), most = NumberedColumn(row, "FansRewardmax", n),
              group = NumberedColumn(row, "RewardGroupID", n);
    if (least < 1 || most < 1 || group < 1) break;
    tiers.push_back({Localise("ID_CastShipFansRewardTitle2", least, most), group});
  }
  // Comes after the numbered tiers and has no range in its title.
  if (row && row->FansExRewardGroupID > 0)
    tiers.push_back({Localise("ID_CastShipFansRewardTitle1"), row->FansExRewardGroupID});
  mTiers.Fill(tiers.size(), [&](CastRewardBar& bar, int i) { bar.ShowRewards(tiers[i].name, tiers[i].group); });
}
