/*
 * Fetches the merit ranking page by page and draws it, with the player's own place in a separate
 * row. ShowUI asks for the first page when the store is empty, and news of the ranking calls
 * ReloadDatas, which refills the grid. Drawing the last known row sets mIsAtEnd, and the next
 * OnUpdate then asks for more.
 */
#include "world/nobility/NobleRankingListUILogic.h"

#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/worldmap/nobility.h"
#include "engine/lang/localise.h"
#include "handlers/player/role_queries.h"
#include "handlers/worldmap/nobility.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_SOCIAL_SLG_PEERAGE.h"
using PROTO_SOCIAL_SLG_PEERAGE::TRankRow;

const TemplateOf<NobleRankingListUILogic> kTemplate{"NobleRankingListFrame"};

NobleRankingListUILogic::NobleRankingListUILogic()
    : mNews(this, &NobleRankingListUILogic::ReloadDatas, OnReceiveServerPEERAGE_RANK, OnReceiveRichManGameRanking) {}

void NobleRankingListUILogic::OnOpen(const Any&) { Datas<Nobility>().NobleRank.Clear(); }
void NobleRankingListUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  if (Datas<Nobility>().NobleRank.Count() == 0) AskFrom(0);
}
void NobleRankingListUILogic::AskFrom(std::uint32_t first) {
  constexpr std::uint32_t kPage = 15;
  mAskedFrom = first;
  OnSendToServerPEERAGE_RANK(first, first + kPage);
}

void NobleRankingListUILogic::ReloadDatas() {
  mIsAtEnd = false;
  mGrid.Fill(Datas<Nobility>().NobleRank.Count());
  mSelf->Show(Datas<Player>().RoleId(), Datas<Nobility>().SelfNobleRank);
}
void NobleRankingListUILogic::ShowMember(Member& cell, int row) {
  const auto& ranks = Datas<Nobility>().NobleRank;
  // Rows count from 0 but the ranking is keyed from 1, so row 0 reads rank 1.
  const auto rank = ValueAt(ranks, std::uint32_t(row + 1));
  const std::string role = rank ? ToText(rank->PlayerId) : "";
  cell.Show(role, rank);
  mIsAtEnd |= row + 1 >= int(ranks.Count());
}
void NobleRankingListUILogic::OnUpdate() {   // a page that brings nothing new ends it
  // With 15 rows known after the call from 0, the next call starts at 15. If 15 are still known
  // then, the count equals mAskedFrom and the calls stop.
  const auto known = std::uint32_t(Datas<Nobility>().NobleRank.Count());
  if (std::exchange(mIsAtEnd, false) && known != mAskedFrom) AskFrom(known);
}

void NobleRankingListUILogic::Member::Show(const std::string& role, const Ref<TRankRow>& rank) {
  constexpr std::uint32_t kMedals = 3;
  const auto he = RoleInList(role);
  // Ranks 1 to 3 show place_1 to place_3 without a number; rank 4 shows its number alone.
  const bool hasMedal = rank && rank->RankId >= 1 && rank->RankId <= kMedals;
  mMedal->spriteName = hasMedal ? Format("place_{0}", rank->RankId) : "";
  mIndex->text = !rank ? Localise("ID_RichManNotOnTheRanking") : hasMedal ? "" : ToText(rank->RankId);
  mName->text = he ? ToText(he->Name) : "";
  mFleet->text = he ? ToText(he->FleetName) : "";
  mServer->text = he ? ToText(he->SvrName) : "";
  mExp->text = rank ? GameUtil::SpiltMoney(rank->Exp) : "";
}
