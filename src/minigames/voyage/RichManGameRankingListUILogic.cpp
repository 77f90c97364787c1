/*
 * Shows the period's ranking, fetched from the server piece by piece, and beside it the rewards
 * for each tier. OnOpen empties the shared ranking and asks for the first piece; news then leads
 * to ReloadDatas, which sets the number of rows. The grid draws rows through ShowMember, which
 * raises mIsAtEnd when it reaches the last known place. OnUpdate takes that flag and asks for
 * more, and mAskedFrom stops it from repeating a request that brought nothing.
 */
#include "minigames/voyage/RichManGameRankingListUILogic.h"

#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/worldmap/rich_man.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_SOCIAL_RICH_MAN.h"
#include "tables/StdSLGRankingReward.h"
#include "ui/cells/prizes.h"
using namespace PROTO_SOCIAL_RICH_MAN;

const TemplateOf<RichManGameRankingListUILogic> kTemplate{"RichManGameRankingListFrame"};

void RichManGameRankingListUILogic::OnOpen(const Any&) {
  // Has to come before the first request: the number of known rows decides where the next piece
  // begins, so rows from an earlier visit would upset the paging.
  Datas<RichMan>().RichManPeriodRank.Clear();
  AskFrom(0);
  mPages.SetCurTagIndex(0);
  ShowPage(0);
}
void RichManGameRankingListUILogic::AskFrom(std::uint32_t first) {
  constexpr std::uint32_t kPage = 20;
  mAskedFrom = first;
  OnSendToServerRICH_MAN_DICE_RAIN(ERankType_Period, first, first + kPage);
}

void RichManGameRankingListUILogic::ReloadDatas() {
  constexpr int kVoyages = 3001;   // SLGRankingStdID
  constexpr const char* kNames[] = {"ID_RichManRank3", "ID_RichManReward"};
  mPages.Fill(std::size(kNames), [&](LabelledTag& tab, int i) { tab.mLabel->text = Localise(kNames[i]); });
  // Only the count is given, because the cells are filled by ShowMember.
  mRanks.Fill(Datas<RichMan>().RichManPeriodRank.Count());
  // Without a place the rank is null, but the role is still passed, so the player's own name can
  // appear beside the "not ranked" text.
  mSelfRank->RefreshDate(Datas<Player>().RoleId(), ValueAt(Datas<RichMan>().RichManSelfRank, ERankType_Period));
  const auto tiers = RowsWhere(&StdSLGRankingReward::SLGRankingStdID, kVoyages);
  mTiers.Fill(tiers.size(), [&](RewardItem& cell, int i) { cell.Show(*tiers[i]); });
}
void RichManGameRankingListUILogic::ShowPage(int page) {
  mPeriod.SetActive(page == 0);
  mRewards.SetActive(page == 1);
}
void RichManGameRankingListUILogic::ShowMember(Member& cell, int row) {
  const auto& ranks = Datas<RichMan>().RichManPeriodRank;
  // Places are keyed from 1, rows from 0: row 0 asks for place 1. A place that isn't there yet
  // gives an empty cell.
  const auto rank = ValueAt(ranks, std::uint32_t(row + 1));
  cell.RefreshDate(rank ? ToText(rank->PlayerId) : "", rank);
  // Adds to the flag rather than setting it, so an earlier row drawn afterwards can't clear it
  // before OnUpdate looks.
  mIsAtEnd |= row + 1 >= int(ranks.Count());
}
void RichManGameRankingListUILogic::OnUpdate() {   // pages share a row; one that brings nothing new ends it
  const auto known = std::uint32_t(Datas<RichMan>().RichManPeriodRank.Count());
  // With 20 known, the next request starts at 19. If nothing new comes, known - 1 is still 19,
  // equal to mAskedFrom, and the asking stops. The test of known keeps 0 - 1 from wrapping round
  // to a huge number.
  if (std::exchange(mIsAtEnd, false) && known && known - 1 != mAskedFrom) AskFrom(known - 1);
}

void RichManGameRankingListUILogic::Member::RefreshDate(const std::string& role, const Ref<TRankRow>& rank) {
  constexpr std::uint32_t kMedals = 3;
  const auto he = RoleInList(role);
  // Places 1 to 3 show a medal such as "place_1" and no number; from 4 on it is the number and no
  // medal.
  const bool hasMedal = rank && rank->RankId >= 1 && rank->RankId <= kMedals;
  mMedal->spriteName = hasMedal ? Format("place_{0}", rank->RankId) : "";
  mIndex->text = !rank ? Localise("ID_RichManNotOnTheRanking") : hasMedal ? "" : ToText(rank->RankId);
  mName->text = he ? ToText(he->Name) : "";
  mLevel->text = he ? ToText(he->FleetName) : "";
  mServerName->text = he ? ToText(he->SvrName) : "";
  mScore->text = rank ? ToText(rank->Score) : "";
}
void RichManGameRankingListUILogic::RewardItem::Show(const StdSLGRankingReward& tier) {
  // The order of the tests matters. Top 5 with low 0 is a tier with one bound, 1 and 1 a single
  // place, 4 and 10 a range. A top below 1 is caught first and shows both numbers as they are.
  mIndex->text = tier.RankTop < 1               ? Format("{0}:{1}", tier.RankTop, tier.RankLow)
                 : tier.RankLow < 1             ? Localise("ID_SLGRank_mingci3", tier.RankTop)
                 : tier.RankTop == tier.RankLow ? Localise("ID_SLGRank_mingci1", tier.RankTop)
                                                : Localise("ID_SLGRank_mingci2", tier.RankTop, tier.RankLow);
  ShowPrizes(mItems, ItemsIn(tier, "RewardItem", "Count"));
}
