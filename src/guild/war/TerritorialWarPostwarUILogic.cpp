/*
 * Shows the outcome of a battle: who owns the sea, the best fleets, and the player's own rank,
 * score and awards. ShowUI asks the server for two rankings and the battle score, and the page
 * redraws as each answer arrives. The fleet ranking is kept in the shared ClanWar data, the
 * captain ranking in mMyRankinginfo, and both are cleared on opening. Until they are back the page
 * shows an empty fleet list and an unlisted rank.
 */
#include "guild/war/TerritorialWarPostwarUILogic.h"

#include "data/global/matches/clan_war.h"
#include "data/global/matches/rank_rewards.h"
#include "engine/lang/localise.h"
#include "guild/war/TerritorialWarManager.h"
#include "guild/war/war_rules.h"
#include "handlers/matches/rankings.h"
#include "messages/PROTO_RANKING.h"
#include "tables/StdClanWarsArea.h"
using namespace PROTO_FLEET_CLANWARS;

const TemplateOf<TerritorialWarPostwarUILogic> kTemplate{"TerritorialWarPostwarFrame"};

TerritorialWarPostwarUILogic::TerritorialWarPostwarUILogic()
    : WarPage("ID_TerritorialWarPostWarTitle", "ID_TerritorialWarPostwarHelpInfo"),
      mRankings(this, &TerritorialWarPostwarUILogic::OnReceiveRankData, NetDataReceiver_Depot::OnReceiveRankData) {}

// Relies on the order of the states: each value after ShowAfter ends this page, and the manager
// then picks the next one.
bool TerritorialWarPostwarUILogic::IsOver() const { return WarState() > EClanWarsState_ShowAfter; }
void TerritorialWarPostwarUILogic::GoOn() { TerritorialWarManager::ShowTerriotrialWarWnd(); }

void TerritorialWarPostwarUILogic::OnOpen(const Any&) {   // what is known is of the war before
  Datas<ClanWar>().mClanWarFleetRankData = nullptr;
  mMyRankinginfo = nullptr;
}
void TerritorialWarPostwarUILogic::ShowUI(const Any& param) {
  constexpr int kFleets = 10;
  WarPage::ShowUI(param);
  SendToServerHeadRankingData(FleetRanking(SignedArea()), 1, kFleets);
  // Of this answer only own_rank is used, so a single row is enough.
  SendToServerHeadRankingData(CaptainRanking(SignedArea()), 1, 1);
  SendToServerClanWarBattleScore();
}
void TerritorialWarPostwarUILogic::ReloadDatas() {
  mTarget->UpdataInfo();
  // Without a row for the sea the label keeps the text it had.
  if (const auto row = AreaRow(SignedArea())) mAreaInfo->text = ToText(row->AreaDesc2);
  mResult->text = Localise(Datas<ClanWar>().IsClanWarAreanOwner(SignedArea()) ? "ID_TerritorialWar_IsOwer"
                                                                              : "ID_TerritorialWar_IsNotOwer");
  const auto& fleets = Datas<ClanWar>().mClanWarFleetRankData;
  // No ranking yet means no cells; a null answer is never looked into.
  mFleets.Fill(fleets ? fleets->rows.size() : 0, [&](Fleet& cell, int i) {
    const auto& row = *fleets->rows[std::size_t(i)];
    cell.mRank->text = ToText(row.rank);
    cell.mName->text = ToText(row.role_name);
    cell.mMembers->text = ToText(row.value3);
    cell.mScore->text = ToText(row.value1);
  });
  ShowOwnResult();
}

void TerritorialWarPostwarUILogic::OnReceiveRankData(const PROTO_RANKING::TSM_RANKING_RESULT& result) {
  // The receiver gets rankings of other kinds too, so each answer is matched by type against the
  // two for the signed sea.
  const int type = int(result.ranking_type);
  if (type == FleetRanking(SignedArea())) Datas<ClanWar>().mClanWarFleetRankData = result;
  if (type == CaptainRanking(SignedArea())) mMyRankinginfo = result;
  ReloadDatas();
}
void TerritorialWarPostwarUILogic::Fact::UpdateInfo(const char* title, const std::string& info) {
  mTitle->text = Localise(title);
  mInfo->text = info;
}
// Also runs alone when battle scores arrive, so it must cope with a missing score, ranking or area
// row; missing numbers show as 0.
void TerritorialWarPostwarUILogic::ShowOwnResult() {
  const auto& score = Datas<ClanWar>().ClanWarsBattleScore;
  const std::uint32_t rank = mMyRankinginfo ? mMyRankinginfo->own_rank : 0;
  // Rank 0 means not listed and shows a text in place of the number.
  mRank->UpdateInfo("ID_Rank_Ranking", rank ? ToText(rank) : Localise("ID_Rank_NotListed"));
  mScore->UpdateInfo("ID_TerritorialWar_FleetScore", ToText(score ? score->score : 0));
  mKills->UpdateInfo("ID_Kill", ToText(score ? score->kill : 0));
  mDamage->UpdateInfo("ID_Hurt", ToText(score ? score->damage : 0));
  const auto row = AreaRow(SignedArea());
  // The awards follow the captain rank within the sea's preview_personal ranking; without an area
  // row the ranking type itself is used. Rank 0 gives no band, and so an empty award grid.
  const auto band =
      rank ? Datas<RankRewards>().GetStdRankReward(rank, row ? row->preview_personal : CaptainRanking(SignedArea()))
           : nullptr;
  mAwards.Fill(band ? band->Reward.size() : 0, [&](SimpleItemBase& cell, int i) {
    cell.UpdateData(band->Reward[std::size_t(i)]->StdItemId, ToText(band->Reward[std::size_t(i)]->Count));
  });
}
void TerritorialWarPostwarUILogic::OnClickRank() { ShowCaptainRanking(SignedArea()); }
void TerritorialWarPostwarUILogic::OnClickFleetRank() { ShowFleetRanking(SignedArea()); }
