// Fills the pages of a room's battle.
#include "reports/RoomBattleAthleticsReportUILogic.h"

#include <algorithm>

#include "core/lookups/battle_names.h"
#include "core/lookups/report_fields.h"
#include "core/text/enumeration.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "messages/PROTO_MATCH.h"
#include "messages/WARSHIP.h"
#include "tables/StdWarship.h"
using namespace PROTO_MATCH;
using namespace PROTO_BATTLE_MANAGER;

static const TemplateOf<RoomBattleAthleticsReportUILogic> kTemplate{"RoomBattleAthleticsReportFrame"};

void RoomBattleAthleticsReportUILogic::Fill(const Report& report, const Ref<ReportPlayer>& own) {
  TabbedReport::Fill(report, own);
  // Only the tab depends on the kind of battle; the page behind it is filled either way.
  // ShowFirstPage opens Everybody, so a hidden tab is never the first choice.
  mJieSuanButton.SetActive(report.BattleManagerBattleType == EMatch_Type_Custom_Room_Defiance);
  mJieSuan->Show(report, own);
  mZCTongJi->Show(report, own);
}

// The stake

void JieSuan::Show(const TSM_ROOM_BATTLE_REPORT& report, const Ref<TReportPlayer>& own) {
  List<Ref<TReportPlayer>> winners;
  for (const auto& player : report.Players) {
    // Whoever isn't in WinCamp counts as beaten. Each player writes his side's label again, so the
    // name of the last one stays.
    const bool hasWon = player->Camp == report.WinCamp;
    (hasWon ? mVictoryTeamName : mFailureTeamName)->text = player->TeamName;
    if (hasWon) winners.push_back(player);
  }
  // An onlooker passes -1, which is meant to match no camp.
  ShowStakes(report, own ? int(own->Camp) : -1);
  mPlayers.Fill(winners.size(), [&](PlayerItem& row, int i) {
    const auto ship = FindMetaData<StdWarship>(int(winners[i]->Warship->StdWarShipID));
    row.mName->text = winners[i]->RoleName;
    row.mShip->text = ship ? ToText(ship->name) : Localise("ID_Data_Exception");
    row.mReward->text = GameUtil::SpiltMoney(winners[i]->stake_get_price);
    row.mMyBox.SetActive(winners[i]->RoleID == Datas<Player>().RoleId());
  });
}

void JieSuan::ShowStakes(const TSM_ROOM_BATTLE_REPORT& report, int ownCamp) {
  // The loop below writes only for players with a stake, so the texts of an earlier battle would
  // stay without this.
  for (auto* label : {&mMortgageTeamName1, &mMortgageTeamName2, &mMortgagePlayerName1, &mMortgagePlayerName2})
    (*label)->text = "";
  mMortgageNum->text = "0";
  for (const auto& player : report.Players) {
    if (!player->stake_price) continue;
    const bool isOwn = int(player->Camp) == ownCamp;
    (isOwn ? mMortgageTeamName1 : mMortgageTeamName2)->text = player->TeamName;
    (isOwn ? mMortgagePlayerName1 : mMortgagePlayerName2)->text = player->RoleName;
    // Overwritten, not added up: if both sides put in 500, this shows 500 and not 1000.
    mMortgageNum->text = GameUtil::SpiltMoney(player->stake_price);
  }
}

// The battle

void ZCTongJi::Show(const TSM_ROOM_BATTLE_REPORT& report, const Ref<TReportPlayer>& own) {
  const int camp = own ? int(own->Camp) : -1;
  // These two types are decided by score and show ReportScores; all others show kills and the
  // condition for winning.
  const bool isForScore =
      report.BattleType == WARSHIP::emBattleType_Die || report.BattleType == WARSHIP::emBattleType_ESportsSeason;
  mTianTiScore.SetActive(isForScore);
  mDefaultScore.SetActive(!isForScore);
  mVictoryDesc.SetActive(!isForScore);
  isForScore ? ShowScores(report, camp) : ShowKills(report, camp);
  const bool isFriendly = report.BattleManagerBattleType == EMatch_Type_Custom_Room_Practice;
  mModeName->text = Localise(isFriendly ? "ID_RoomQieCuoModel" : "ID_RoomCreate_RoomMode2");
  mModeName.SetActive(report.BattleManagerBattleType != EMatch_Type_IndividualRace);
  mMapName->text = Localise(report.MapName.Get());

  List<Ref<TReportPlayer>> players = report.Players, sides[2];
  // Pairs compare kills first and damage second: 3 kills with 100 damage stand before 2 kills with
  // 900. Sorting comes before the split, so both sides keep this order.
  std::ranges::stable_sort(players, std::greater(), [](const Ref<TReportPlayer>& player) {   // equals as they came
    return std::pair(BattleReports::GetReportPlayerField(player, EReportField_AtkKill),
                     BattleReports::GetReportPlayerField(player, EReportField_AtkOut));
  });
  // The comparison is the index: 0 for the own camp, 1 for any other. For an onlooker, camp is -1
  // and everybody lands in the second list.
  for (const auto& player : players) sides[int(player->Camp) != camp].push_back(player);
  for (const int side : {0, 1})
    (side ? mRTItems : mLTItems).Fill(sides[side].size(), [&](ReportItem& row, int i) {
      // Ranks start at 1 on each side, not across the battle.
      row.InitReport(sides[side][i], camp, i + 1);
    });
}

void ZCTongJi::ShowScores(const TSM_ROOM_BATTLE_REPORT& report, int ownCamp) {
  mTianTiScore->Show(TeamScoresOf(report.Camps, ownCamp));
  // The general names come first and stay for a side where no player has a team name.
  mTeamName->text = Localise("ID_OurTeam");
  mEnemyTeamName->text = Localise("ID_EnemyTeam");
  for (const auto& player : report.Players)   // fleets in rooms have names
    if (!player->TeamName.Get().empty())
      (int(player->Camp) == ownCamp ? mTeamName : mEnemyTeamName)->text = player->TeamName;
}

void ZCTongJi::ShowKills(const TSM_ROOM_BATTLE_REPORT& report, int ownCamp) {
  int kills[2] = {};
  // Kills of everybody outside the own camp go to the enemy's sum, so for an onlooker the first
  // sum stays 0.
  for (const auto& player : report.Players)
    kills[int(player->Camp) != ownCamp] += BattleReports::GetReportPlayerField(player, EReportField_AtkKill);
  mTeamKills->text = ToText(kills[0]);
  mEnemyKills->text = ToText(kills[1]);
  const TeamScores scores = TeamScoresOf(report.Camps, ownCamp);
  // Without points from the server the labels are emptied rather than showing 0.
  mTeamPoints->text = scores.areThere ? Localise("ID_Battle_Points", scores.own) : "";
  mEnemyPoints->text = scores.areThere ? Localise("ID_Battle_Points", scores.other) : "";
  mTeamName->text = Localise("ID_OurTeam");
  mEnemyTeamName->text = Localise("ID_EnemyTeam");
  const int mode = int(report.BattleType);
  // Types after emBattleType_Head get no title, though their description is still asked for below.
  mModeTitle->text = mode <= WARSHIP::emBattleType_Head ? GameUtil::GetBattleModeName(mode) : "";
  // An onlooker's -1 is raised to 0, so he reads the condition as camp 0 has it. Line breaks
  // become dots: "a\nb" turns into "a · b", which keeps the text in one line.
  mVictoryDesc->text = Labelled(Localise("ID_WinCondition"),
                                Replace(GameUtil::GetBattleModeDesc(mode, std::max(ownCamp, 0)), "\n", " · "));
}

void ZCTongJi::HighlightSelectRole(const std::string& roleId) {
  // Each row is set, not just the one that matches, so the former highlight goes off. An id that
  // is in neither list clears them all.
  for (auto* rows : {&mLTItems, &mRTItems})
    for (int i = 0; i < rows->Size(); ++i) (*rows)[i].SetHighlight((*rows)[i].RoleId() == roleId);
}
void ZCTongJi::PlayEffect() {
  for (auto* rows : {&mLTItems, &mRTItems})
    for (int i = 0; i < rows->Size(); ++i) (*rows)[i].PlayEffect();
}
