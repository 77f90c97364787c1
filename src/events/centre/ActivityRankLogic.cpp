// A race against all others: who leads, by columns that the server chooses, and what each place brings.
#include "data/global/matches/rank_rewards.h"
#include "data/tables/item_ids.h"
#include "engine/lang/localise.h"
#include "events/rankings/SheetRanking.h"
#include "messages/PROTO_RANKING.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/common/QuickUI.h"
#include "ui/lists/ActivityPage.h"
using namespace PROTO_RANKING;

// Shows one race: a ranking sheet and the prize bands that belong to the current activity. Bands()
// gathers the bands anew from the tables each time, for asking, for drawing and for the button, so
// no copy can grow stale here. Ask takes the ranking's type from the first band, while Draw and
// the button take Link from the last one. Draw hides the button when there is no band or Link is
// 0, and OnClickGoToButton relies on that.
class ActivityRankLogic : public ActivityPage {
  struct ActRankRewardsItem : GUIGridCell {
    void Show(const TRankRewardData& band);
    Child<Label> mRankRewards{this, "RankRewardsLabel"};
    GUIGrid<NewSimpleItemBase> mRewards{this, "TaskItemGrid", "TaskContentItem"};
  };
  void Ask() override;
  void Draw() override;
  void OnClickGoToButton();
  List<Ref<TRankRewardData>> Bands() const;   // what this race pays; empty: it has no prizes, and no list

  Part<SheetRanking> mRanking{this, "Ranking"};
  Child<Label> mRewardLabel{this, "RewardLabel", "ID_Rank_Rewards"};
  GUIGrid<ActRankRewardsItem> mRewards{this, "RewardsGrid", "RewardsItem"};
  Click mGoToButton{this, "GoToButton", &ActivityRankLogic::OnClickGoToButton, "ID_Check"};
};
const TemplateOf<ActivityRankLogic> kTemplate{"ActivityFrameSub/RankPanel"};
const ActivityPageOf<ActivityRankLogic> kPage{PROTO_ACTIVITY::ID_TimingRank};

// The bands keep the order of the table. Nothing sorts them, so the first and last band that the
// callers read are simply the first and last matching rows.
List<Ref<TRankRewardData>> ActivityRankLogic::Bands() const {
  List<Ref<TRankRewardData>> bands;
  for (const auto& [id, band] : Datas<RankRewards>().StdRankingDatas)
    if (band->ActivityID == Activity().id) bands.push_back(band);
  return bands;
}
void ActivityRankLogic::Ask() {
  const auto bands = Bands();
  mRanking->ShowRanking(bands.empty() ? 0 : int(bands[0]->RankType));
}
void ActivityRankLogic::Draw() {
  const auto bands = Bands();
  mRewards.Fill(bands.size(), [&](ActRankRewardsItem& row, int i) { row.Show(*bands[std::size_t(i)]); });
  // The test for an empty list must come first, because back() needs at least one band.
  mGoToButton.SetActive(!bands.empty() && bands.back()->Link != 0);
}

void ActivityRankLogic::ActRankRewardsItem::Show(const TRankRewardData& band) {
  constexpr std::uint32_t kGold = ItemId::Gold, kDiamonds = ItemId::Diamonds;
  // With RankMax 4 and RankMin 10 the text gets "4-10"; when both are 3 it is just "3".
  mRankRewards->text =
      Localise("ID_Rank_DiJiMing",
               band.RankMax == band.RankMin ? ToText(band.RankMax) : Format("{0}-{1}", band.RankMax, band.RankMin));
  List<std::pair<Ref<TItem>, bool>> items;   // true: to share among the fleet
  for (const auto& item : band.Reward) items.push_back({item, false});
  for (const auto& item : band.ShareReward) items.push_back({item, true});
  // Entries without an item or a count go before the grid is filled, so they leave no blank cells.
  // The flag is paired with its item and can't slip to another one here.
  std::erase_if(items, [](auto& item) { return !item.first->StdItemId || !item.first->Count; });
  mRewards.Fill(items.size(), [&](NewSimpleItemBase& cell, int i) {
    const auto& [item, isShared] = items[std::size_t(i)];
    cell.UpdateData(item->StdItemId, ToText(item->Count));
    // Among shared items only diamonds and gold get a name of their own.
    if (isShared && item->StdItemId == kDiamonds) cell.SetItemName(Localise("ID_Fleet_Gold_Coin"));
    if (isShared && item->StdItemId == kGold) cell.SetItemName(Localise("ID_Fleet_SilverCoin"));
  });
}
void ActivityRankLogic::OnClickGoToButton() {
  constexpr int kScreens[] = {QuickUI_FenLei, QuickUI_ZuiQiangWanjia, QuickUI_ZuiQiangJianDui, QuickUI_GeRenSaiJi,
                              QuickUI_ZuiQiangJianDui};   // by Link
  const std::uint32_t link = Bands().back()->Link;
  // Link is used as an index: 3 opens QuickUI_GeRenSaiJi, while 2 and 4 open the same screen. A
  // Link of 5 or more falls back to the first entry instead of reading past the array.
  QuickUI::ShowQuickUI(link < std::size(kScreens) ? kScreens[link] : kScreens[0]);
}
