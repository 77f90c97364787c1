/*
 * Lists the tiers of nobility with the player's own marked, and below them the grades of his tier.
 * ReloadDatas fills both grids; a touch on a tier hands its index to NobleUILogic and closes this
 * screen.
 */
#include "world/nobility/NobleOverviewUILogic.h"

#include "data/global/worldmap/nobility.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SOCIAL_SLG_PEERAGE.h"
#include "tables/StdSLGNobilityRank.h"
#include "world/nobility/NobleUILogic.h"

const TemplateOf<NobleOverviewUILogic> kTemplate{"NobleOverviewUIFrame"};

void NobleOverviewUILogic::ReloadDatas() {
  const auto own = FindMetaData<StdSLGNobilityRank>(int(Datas<Nobility>().PeerageInfo->PeerageID));
  const auto tiers = NobilityTiers();
  mTiers.Fill(tiers.size(), [&](Tier& cell, int i) {
    const auto& [first, name, _] = tiers[i];
    cell.mIndex = i;
    cell.mIcon->spriteName = first->icon;
    cell.mName->text = Format("[{0}]{1}[-]", first->NameColour, name);
    cell.mLimit->text = Localise("ID_NobilityRanksuoxujingyan", first->MinExp);
    cell.mSelect.SetActive(own && own->RankType == first->RankType);
  });
  // Without a rank of his own the player sees the tiers alone.
  mGrades.SetActive(bool(own));
  if (!own) return;
  mLevelLabel->text = Localise("ID_NobilityRankjibie") + "  " + GetNobleRankName(std::uint32_t(own->Id));
  // The rows must be in the order of tier->grades, because index i is used for both below.
  const auto grades = SortedBy(&StdSLGNobilityRank::Leve, RowsWhere(&StdSLGNobilityRank::RankType, own->RankType));
  const auto tier = std::ranges::find(tiers, own->RankType, [](const auto& one) { return one.first->RankType; });
  // An unknown tier gives no cells, so the end iterator is never read.
  mGrades.Fill(tier == tiers.end() ? 0 : grades.size(), [&](Grade& cell, int i) {
    cell.mNumber->text = tier->grades[std::size_t(i)];
    cell.mOwn.SetActive(grades[i]->Id == own->Id);
    // Grades with a lower Id than his own count as reached.
    cell.mReached.SetActive(grades[i]->Id < own->Id);
  });
}

void NobleOverviewUILogic::Tier::OnTouch() {
  GetUI<NobleUILogic>().ShowTier(mIndex);
  Owner<NobleOverviewUILogic>().Close();
}
