// One row a rank: items, or else the ships that may be had from then on, and the first feature that it opens.
#include "profile/MilitaryRankRewardUI.h"

#include "core/lookups/items.h"
#include "core/lookups/player_names.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "tables/StdFunctionUnlock.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdRoleRank.h"
using namespace MilitaryRankHelper;

// Lists the ranks above the player's own. ReloadDatas writes the heading and gives the grid a
// number of rows; ShowRank turns each row into a rank, and the cell looks up what that rank
// brings. An unknown rank of his own leaves the heading as it was.
void MilitaryRankRewardUI::ReloadDatas() {
  const int rank = Datas<Player>().MilitaryRank();
  if (const auto row = FindMetaData<StdRoleRank>(rank)) {
    mTitleLabel->text = Localise("ID_Military_MyRank", row->rankname);
    mTitleTexture->path = GameUtil::GetMilitaryRankIcon(rank);
  }
  // At the highest rank this is 0 rows. A negative difference would turn into a huge size, hence
  // the max.
  mMRankGrid.Fill(std::size_t(std::max(GetMaxMilitaryRank() - rank, 0)));
}
void MilitaryRankRewardUI::ShowRank(MRRankCell& cell, int row) {
  // Row 0 is the next rank: at rank 17 the rows stand for 18, 19 and so on.
  cell.ReloadData(Datas<Player>().MilitaryRank() + 1 + row);
}

void MilitaryRankRewardUI::MRRankCell::ReloadData(int rank) {
  const auto row = FindMetaData<StdRoleRank>(rank);
  const bool isKey = row && row->iskey != 0;
  mItemBgNormal.SetActive(!isKey);
  mItemBgSpecial.SetActive(isKey);
  mMilitaryLabel->text = row ? ToText(row->rankname) : "";
  mMilitaryIcon->path = GameUtil::GetMilitaryRankIcon(rank);

  const List<int> features = FunctionPreviewHelper::GetAllUnlockFunction(rank);
  mFeature.SetActive(!features.empty());
  if (!features.empty()) mFeatureName->text = ToText(GetMetaData<StdFunctionUnlock>(features[0])->funcName);

  List<MilitaryRankItem> gains = GetRewardItems(rank);
  // Noted before gains is replaced by ships, because the caption depends on it.
  const bool hasItems = !gains.empty();
  if (!hasItems) gains = GetUnlockShipItems(rank);
  mUnlockOrReward->text = gains.empty() ? "" : Localise(hasItems ? "ID_Military_Reward" : "ID_Military_Unlock");
  mItemGrid.Fill(gains.size(), [&](Prize& cell, int i) { cell.ReloadData(gains[i]); });
}

MilitaryRankRewardUI::Prize::Prize()
    : ItemCell({"RewardIcon", "RewardName", "RewardNum", "RewardLevel", "LimitTime", "LimitTimeValue"}) {}
void MilitaryRankRewardUI::Prize::ReloadData(const MilitaryRankItem& item) {
  // A count of 0 shows no number, and an item that can't be shown hides the cell.
  SetActive(ShowItem(std::uint32_t(item.itemId), item.itemCount ? ToText(item.itemCount) : ""));
  if (Item()) mBg->spriteName = GameUtil::GoodsFrame(Item()->item_quality);
}
