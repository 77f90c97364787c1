/*
 * Chooses the sea to show first and fills the preview with what that sea pays. Personal prizes
 * come from rank bands looked up by the sea's reward type, while fleet and daily prizes come from
 * numbered columns of its table row. The lists of both tabs are filled on each pass, and the
 * current tab only decides which panel is visible.
 */
#include "guild/war/TerritorialWarRewardPreviewLogic.h"

#include "data/global/matches/rank_rewards.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "guild/prize_columns.h"
#include "guild/war/war_rules.h"
#include "messages/PROTO_RANKING.h"
#include "tables/StdClanWarsArea.h"
#include "ui/cells/prizes.h"

const TemplateOf<TerritorialWarRewardPreviewLogic> kTemplate{"TerritorialWarRewardPreview"};

// Tries the fleet's own sea if it is open, then the first open sea in the table, and leaves the
// choice to the base list only when none is open.
int TerritorialWarRewardPreviewLogic::FirstChoice() const {
  const auto own = AreaRow(OwnArea());
  if (own && own->IsOpen > 0) return own->Id;
  const auto open = FirstRow<StdClanWarsArea>([](const StdClanWarsArea& area) { return area.IsOpen > 0; });
  return open ? open->Id : WarAreaList::FirstChoice();
}

static std::string PlacesOf(const PROTO_RANKING::TRankRewardData& band) {
  // RankMax is written first: RankMax 4 with RankMin 10 gives "4 ~ 10", and equal ends give a
  // single number.
  return band.RankMin == band.RankMax ? ToText(band.RankMax) : Format("{0} ~ {1}", band.RankMax, band.RankMin);
}
void TerritorialWarRewardPreviewLogic::ShowPrizesOf(const StdClanWarsArea& area) {
  constexpr const char* kTabs[] = {"ID_PersonalRewardPreview", "ID_LordRewardPreview"};
  mTabs.Fill(std::size(kTabs), [&](LabelledTag& tab, int i) { tab.mLabel->text = Localise(kTabs[i]); });
  mPersonal.SetActive(mTabs.CurTagIndex() == 0);
  mLord.SetActive(mTabs.CurTagIndex() == 1);

  const auto bands = Datas<RankRewards>().GetStdRankRewardsByType(area.preview_personal);
  mBands.Fill(bands.size(), [&](Band& cell, int i) {
    List<CostItem> prizes;
    // Entries without an item or a count are left out, so a band with five entries of which two
    // are filled shows two cells.
    for (const auto& item : bands[i]->Reward)
      if (item->StdItemId && item->Count) prizes.push_back({int(item->StdItemId), int(item->Count)});
    cell.mRank->text = PlacesOf(*bands[i]);
    ShowPrizes(cell.mPrizes, prizes);
  });

  const Row<StdClanWarsArea> row = GetMetaData<StdClanWarsArea>(area.Id);
  List<CostItem> fleet = PrizesIn(row, "FleetCurrency{0}", "FleetCurrencyNum{0}");
  // Items are appended to the currencies, since both share one grid and the currencies are to
  // stand first.
  for (const CostItem& item : PrizesIn(row, "FleetItem{0}", "FleetItemNum{0}")) fleet.push_back(item);
  ShowPrizes(mFleetPrizes, fleet);
  ShowPrizes(mDailyPrizes, PrizesIn(row, "RoleRewardItemId{0}", "RoleRewardItemCount{0}"));
  mEffect->text = ToText(area.zonebufftest);
}
