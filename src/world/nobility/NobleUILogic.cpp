/*
 * Shows the player's rank of nobility, the way to the next one, and the ranks of one tier with the
 * bonuses and rewards of the chosen rank. ShowUI asks the server for fresh numbers, and their
 * arrival calls ReloadDatas, which redraws tiers, progress and choice. Touching a tier or a rank
 * goes through SetSelect and redraws the choice alone. ReceiveReward claims for the rank that the
 * player holds, whichever one is chosen.
 */
#include "world/nobility/NobleUILogic.h"

#include "data/global/records.h"
#include "data/global/worldmap/escort_bonuses.h"
#include "data/global/worldmap/nobility.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "handlers/worldmap/nobility.h"
#include "messages/PROTO_SOCIAL_SLG_PEERAGE.h"
#include "net/codec/handlers.h"
#include "tables/StdSLGEffect.h"
#include "tables/StdSLGNobilityRank.h"
#include "ui/common/help.h"
#include "world/nobility/NobleOverviewUILogic.h"
#include "world/nobility/NobleRankingListUILogic.h"
using namespace PROTO_SOCIAL_SLG_PEERAGE;

const TemplateOf<NobleUILogic> kTemplate{"NobleUIFrame"};

NobleUILogic::NobleUILogic() : mNews(this, &NobleUILogic::ReloadDatas, OnReceiveServerPEERAGE_INFO) {}

// Below 1 while the player has no rank, so whoever calls RankRow(Own()) must be ready for an empty
// row.
static int Own() { return int(Datas<Nobility>().PeerageInfo->PeerageID); }
static Row<StdSLGNobilityRank> RankRow(int id) { return FindMetaData<StdSLGNobilityRank>(id); }

void NobleUILogic::OnOpen(const Any&) {
  mSelect = std::max(Own(), 1);   // who has no rank yet begins with the lowest
  // Turns to the tier whose RankType matches the chosen rank; without a match the current tag is
  // left alone.
  const auto tiers = NobilityTiers();
  for (std::size_t i = 0; i < tiers.size(); ++i)
    if (const auto rank = RankRow(mSelect); rank && rank->RankType == tiers[i].first->RankType)
      mTiers.SetCurTagIndex(int(i));
}
void NobleUILogic::ShowUI(const Any& param) {
  Send(CSM_PEERAGE_INFO);
  // Set before the base call, so that a bar drawn during it already counts from this moment.
  mShownAt = gClock.seconds;
  Screen::ShowUI(param);
}

void NobleUILogic::ReloadDatas() {
  const auto own = RankRow(Own());
  const auto tiers = NobilityTiers();
  mTiers.Fill(tiers.size(), [&](Tier& tier, int i) {
    tier.mIcon->spriteName = tiers[i].first->icon;
    tier.mLabel->text = tiers[i].name;
    tier.mOwn.SetActive(own && own->RankType == tiers[i].first->RankType);
  });
  ShowProgress();
  ShowChosen();
}

void NobleUILogic::End::Show(const Row<StdSLGNobilityRank>& rank) const {
  mIcon->spriteName = rank ? rank->icon : "";
  mName->text = rank ? GetNobleRankName(std::uint32_t(rank->Id)) : "";
}
void NobleUILogic::ShowProgress() {
  const auto& peerage = *Datas<Nobility>().PeerageInfo;
  const auto own = RankRow(Own());
  mNow.Show(own);
  // The next rank is simply the id above. Past the highest there is no such row, and End::Show
  // leaves icon and name blank.
  mNext.Show(RankRow(Own() + 1));
  ShowBar();
  mReceive.SetText(
      Localise(peerage.status == RewardStatus_Geted ? "ID_Activity_Signin_Received" : "ID_Activity_GetGoods"));
  // A status that is neither of the two named here keeps the claim text, but the button is
  // disabled.
  mReceive->isEnabled = peerage.status == RewardStatus_NotGet;
}

void NobleUILogic::ShowBar() {   // runs up when the screen comes
  constexpr double kRise = 1;    // seconds
  const auto own = RankRow(Own());
  // With 100 of 200 points, half a second gives a part of 0.5: the bar stands at 0.25 and the text
  // reads 50/200.
  const double part = std::min((gClock.seconds - mShownAt) / kRise, 1.);
  // Set ahead of the return below, so that the rise also ends for a player without a rank.
  mIsRising = part < 1;
  if (!own || own->MaxExp < 1) return;
  const double points = part * Datas<Nobility>().PeerageInfo->Exp;
  // Points beyond MaxExp fill the bar and no more, while the text still shows them in full.
  mBar->Set(float(std::min(points / own->MaxExp, 1.)));
  mExp->text = Format("{0}/{1}", std::uint32_t(points), own->MaxExp);
}
void NobleUILogic::OnUpdate() {
  if (mIsRising) ShowBar();
}

void NobleUILogic::ShowChosen() {
  const auto chosen = RankRow(mSelect);
  if (!chosen) return;
  const auto ranks = SortedBy(&StdSLGNobilityRank::Id, RowsWhere(&StdSLGNobilityRank::RankType, chosen->RankType));
  mRanks.Fill(ranks.size(), [&](Rank& cell, int i) {
    cell.mId = ranks[i]->Id;
    cell.mIcon->spriteName = ranks[i]->icon;
    cell.mName->text = GetNobleRankName(std::uint32_t(cell.mId));
    cell.mLimit->text = Localise("ID_NobilityRanksuoxujingyan", ranks[i]->MinExp);
    cell.mReached.SetActive(cell.mId <= Own());
    cell.mSelect.SetActive(cell.mId == mSelect);
  });
  mChosen->text = GetNobleRankName(std::uint32_t(mSelect));
  List<std::string> lines;
  // Empty Addition columns are skipped, so gaps do no harm here. In the rewards below the first
  // empty column ends the list.
  for (int i = 1; i <= 10; ++i)
    if (const int id = NumberedColumn(chosen, "Addition", i); id > 0)
      if (const auto effect = FindMetaData<StdSLGEffect>(id)) lines.push_back(ToText(effect->EffectDis1));
  for (const auto& bonus : CaclutePeerageInfoProperty(std::uint32_t(mSelect)))
    lines.push_back(EscortPropertyItem::GetPrpoerty(bonus, ""));
  mBonuses.Fill(lines.size(), [&](EscortPropertyItem& line, int i) {
    line.UpdatePrpoerty({.propertyType = EscortProperty::Other}, lines[std::size_t(i)]);
  });
  const auto show = [&](GUIGrid<NewSimpleItemBase>& cells, const char* items, const char* counts) {
    List<std::pair<int, int>> rewards;
    for (int i = 1; i <= 10 && NumberedColumn(chosen, items, i) > 0; ++i)
      rewards.push_back({NumberedColumn(chosen, items, i), NumberedColumn(chosen, counts, i)});
    cells.Fill(rewards.size(), [&](NewSimpleItemBase& cell, int i) {
      cell.UpdateData(std::uint32_t(rewards[std::size_t(i)].first), ToText(rewards[std::size_t(i)].second));
    });
  };
  show(mRewards, "RewardItem", "Count");
  show(mDailyRewards, "DayRewardItem", "DayCount");
}

void NobleUILogic::SetSelect(int rank) {
  mSelect = rank;
  ShowChosen();
}
void NobleUILogic::Rank::OnTouch() { Owner<NobleUILogic>().SetSelect(mId); }
void NobleUILogic::OnTier(int index) {   // the player's own rank, if it is in there
  const auto own = RankRow(Own()), lowest = NobilityTiers().at(std::size_t(index)).first;
  SetSelect(own && own->RankType == lowest->RankType ? own->Id : lowest->Id);
}
void NobleUILogic::ReceiveReward() {
  if (Datas<Nobility>().PeerageInfo->status == RewardStatus_NotGet) SendPeerageGetReward(std::uint32_t(Own()));
}
void NobleUILogic::OnClickOverview() { Open<NobleOverviewUILogic>(); }
void NobleUILogic::OnClickRank() { Open<NobleRankingListUILogic>(); }
void NobleUILogic::OnClickHelpButton() { ShowHelp("ID_NobilityRankHelp"); }
