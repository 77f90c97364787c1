// What the battle has changed on the ladder.
#include "reports/BattleAthleticsReportUILogic.h"

#include "core/lookups/ship_grades.h"
#include "data/global/battle/battle_state.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/player/player.h"
#include "data/tables/ladder_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_ROLE.h"
#include "messages/WARSHIP.h"
#include "reports/ladder_scores.h"
using PROTO_ROLE::TcltRoleInfo;

// Adds the ladder's part to the team report: score won, standing, awards, drops and honour. Fill
// first lets TeamReport do its work, then chooses between the score, tower and ghost layouts by
// battle type, and passes the player's own entry to ShowGain, ShowStanding, ShowAwards and
// ShowHonour. Gains and awards come from that entry, but the standing is read from the role data
// in Datas<Player>.
static const TemplateOf<BattleAthleticsReportUILogic> kTemplate{"BattleAthleticsReportFrame"};

void BattleAthleticsReportUILogic::ShowFirstPage() {
  TeamReport::ShowFirstPage();
  mShareButton.SetActive(SocialNetwork::CanShare());
  Datas<FlowersAndEggs>().FlowerAndEggClear();
  TellScoreAndMedals();
}
void BattleAthleticsReportUILogic::GoBack() {
  TeamReport::GoBack();
  SendToServerROOM_TIP_LEVEL_REPORT();
}

// What comes before the test of own also works without the player's entry; everything after it
// dereferences own. ReportTask gets own even when it is null.
void BattleAthleticsReportUILogic::Fill(const Report& report, const Ref<ReportPlayer>& own) {
  TeamReport::Fill(report, own);
  const bool isOfGhosts = report.BattleType == WARSHIP::emBattleType_Zombie;
  const bool isOfTowers = report.BattleType == WARSHIP::emBattleType_Moba;
  constexpr float kHigher = 28;   // nothing stands above: in the middle of the room that is left
  mTianTiScore.SetActive(!isOfGhosts && !isOfTowers);
  mTianTiTower.SetActive(isOfTowers);
  // Among ghosts both the score and the towers are hidden, so the rest moves to y = 28. The 0 is
  // written in the other cases too, which undoes an earlier shift.
  mTianTiOther->position.y = isOfGhosts ? kHigher : 0;
  mTeamTower->Show(Datas<BattleReports>().GetTeamTowerFields());
  mEnemyTower->Show(Datas<BattleReports>().GetEnemyTowerFields());
  mDoubleSp.SetActive(isOfTowers && own && own->Camp == report.WinCamp);
  mDoubleSprite1.SetActive(isOfTowers);
  mDoubleSprite2.SetActive(isOfTowers);
  mTaskAward->Show(own, false);
  if (!own) return;
  ShowGain(*own, isOfGhosts);
  ShowStanding(*own, isOfGhosts);
  ShowAwards(*own);
  ShowDrops(mDropList, Stacked(own->DropItems));
  ShowHonour(*own);
}

// Ladder battles add two parts, so 12 and 3 show as "+15". Only gains need a sign put before them:
// a loss brings its own minus, and zero stays bare.
void BattleAthleticsReportUILogic::ShowGain(const ReportPlayer& own, bool isOfGhosts) {
  const int gain = isOfGhosts ? own.zombie_awardscore : own.Ladder_AwardScore + own.Ladder_AwardNoTeamScore;
  mJiSuanTitle->text = Localise(isOfGhosts ? "ID_Zombie_Score" : "ID_TianTiJiFen");
  mTianTiJifenValue->text =
      (gain > 0 ? "+" : "") + ToText(gain) + (own.ladderProtocetScore ? Localise("ID_eError_baofenka_5") : "");
  mSparkles.SetActive(true);
}

// His record on the ladder that the battle belonged to
namespace {
struct Standing {
  std::int64_t score = 0;
  std::uint32_t wins = 0, battles = 0;
};
}
// Type 0 means that the report names no ladder, and it reads the same totals as ELadderType_All. A
// type that isn't listed gives zeros instead of another ladder's record.
static Standing StandingOf(const TcltRoleInfo& role, int ladder) {
  constexpr int kUntold = 0;
  switch (ladder) {
    case kUntold:
    case ELadderType_All: return {role.LadderScore, role.ladderWinCount, role.LadderFightCount};
    case ELadderType_Single: return {role.LadderScore_single, role.LadderWinCount_single, role.LadderFightCount_single};
    case ELadderType_Team: return {role.LadderScore_team, role.LadderWinCount_team, role.LadderFightCount_team};
    default: return {};
  }
}

void BattleAthleticsReportUILogic::ShowStanding(const ReportPlayer& own, bool isOfGhosts) {
  // PlayerInfo must be set by now, since it is dereferenced here.
  const Standing standing = StandingOf(*Datas<Player>().PlayerInfo, own.Ladder_Score_Type);
  const int score = int(standing.score), type = own.Ladder_Score_Type;
  // For the name, every type but single and team becomes ELadderType_All, so a type of 0 still
  // gives a valid ladder.
  const int ladder = type == ELadderType_Single || type == ELadderType_Team ? type : ELadderType_All;
  mTianTiIcon->spriteName = PlayerShipHelper::GetSprotsIconName(score, own.Ladder_Score_Type);
  mTianTiIcon.SetActive(!isOfGhosts);
  mTianTiIconZombie.SetActive(isOfGhosts);
  mNameItem->mTitle->text = Localise(isOfGhosts ? "ID_Zombie_Score" : "ID_TianTiZuBie");
  // Ghost battles replace the first two values with GhostScoreOf and LadderScoreOf; wins and
  // battles still come from the standing below.
  mNameItem->mValue->text = isOfGhosts ? GhostScoreOf(own) : PlayerShipHelper::GetSprotsName(score, ladder);
  mScoreItem->mTitle->text = Localise("ID_TianTiFenShu");
  mScoreItem->mValue->text = isOfGhosts ? LadderScoreOf(own) : ToText(score);
  mWinItem->mTitle->text = Localise("ID_ShengLiChangCi");
  mWinItem->mValue->text = ToText(standing.wins);
  mPlayItem->mTitle->text = Localise("ID_BiSaiChangCi");
  mPlayItem->mValue->text = ToText(standing.battles);
}

void BattleAthleticsReportUILogic::ShowAwards(const ReportPlayer& own) {
  const BattleAwards awards = AddUp(own);
  List<int> types;
  // The order of this list is the order of the cells. The types double as indices into awards.all,
  // and those without a positive sum get no cell: with 500 gold, no experience and 20 points,
  // types holds gold and points, and cell 1 shows the points.
  for (const int type : {AwardType_Gold, AwardType_Experience, AwardType_Points, AwardType_Honour})
    if (awards.all[std::size_t(type)] > 0) types.push_back(type);
  mBaseAwardList.Fill(types.size(),
                      [&](BaseAwardItem& cell, int i) { cell.InitAward(types[i], awards.all[std::size_t(types[i])]); });
}

void BattleAthleticsReportUILogic::ShowHonour(const ReportPlayer& own) {
  // A negative TopHonorScore hides the line; 0 still shows it. The text takes a second number only
  // while TopHonorRest is above 0.
  mHonorScoreDesc.SetActive(own.TopHonorScore >= 0);
  mHonorScoreDesc->text = own.TopHonorRest > 0
                              ? Localise("ID_Rongyao_jiesuanmiaoshu01", own.TopHonorScore, own.TopHonorRest)
                              : Localise("ID_Rongyao_jiesuanmiaoshu02", own.TopHonorScore);
}
