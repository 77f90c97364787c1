// What the player did and earned, and how everybody fought.
#include "reports/BattleReportUILogic.h"

#include "core/lookups/report_fields.h"
#include "core/text/colours.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/player/battle_totals.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "messages/PROTO_MATCH.h"
#include "messages/WARSHIP.h"
using namespace PROTO_MATCH;
using PROTO_BATTLE_MANAGER::EMatch_Type_ESports_Season;

static const TemplateOf<BattleReportUILogic> kTemplate{"BattleReportFrame"};

void BattleReportUILogic::ShowFirstPage() {
  TabbedReport::ShowFirstPage();
  const int battles = Datas<BattleTotals>().GetTotal(WARSHIP::E_TOTAL_TYPE_Global, WARSHIP::E_WARSHIP_TOTAL_FightCount);
  mGuildClose.SetActive(battles <= 1);
  mSNSShareButton.SetActive(IsBuilt("SNSShareUILogic"));
}

void BattleReportUILogic::OnShare() { OpenByName("SNSShareUILogic"); }

void BattleReportUILogic::Fill(const Report& report, const Ref<ReportPlayer>& own) {
  TabbedReport::Fill(report, own);
  const bool isOfSeason = report.BattleManagerBattleType == EMatch_Type_ESports_Season;
  mAwardGroup.SetActive(!isOfSeason), mSeasonInfoObj.SetActive(isOfSeason);
  mBounty.SetActive(report.BattleType == WARSHIP::emBattleType_Bounty);
  ShowBest();
  const auto players = Ranked(report.Players);
  mReportList.Fill(players.size(),
                   [&](ReportItem& row, int i) { row.InitReport(players[i], own ? int(own->Camp) : -1, i + 1); });
  mTaskAward->Show(own);
  if (!own) return;
  ShowShip(own), ShowAwards(*own);
  isOfSeason ? ShowSeason(*own) : ShowDrops(mDropList, own->DropItems);
}

// What the player did

static void ShowFigure(const Child<Label>& count, const Child<Label>& caption, int value) {
  constexpr Colour4 kNone = ColourOf(140, 140, 140), kSome = ColourOf(218, 236, 236),
                    kCaption = ColourOf(157, 192, 230);
  count->text = GameUtil::SpiltMoney(std::uint32_t(std::max(value, 0)));
  count->color = value ? kSome : kNone, caption->color = value ? kCaption : kNone;
}

void BattleReportUILogic::ShowShip(const Ref<ReportPlayer>& own) {
  const std::uint32_t id = own->Warship->StdWarShipID;
  const Ref<AWarship> owned = Datas<Warships>().GetWarship(int(id));
  const Ref<AWarship> ship = owned ? owned : AWarship::CreateDefaultWarship(id, false, int(own->Warship->Rank));
  if (ship) mReportShipItem->Show(*ship, ShipFace::Page);
  mMyInfoNameLabel->supportEncoding = false;
  mMyInfoNameLabel->text = own->RoleName;
  ShowFigure(mMyKillCountLabel, mMyKillLabel, BattleReports::GetReportPlayerField(own, EReportField_AtkKill));
  ShowFigure(mMyHurtCountLabel, mMyHurtLabel, BattleReports::GetReportPlayerField(own, EReportField_AtkOut));
}

void BattleReportUILogic::Best::Show(const Ref<TSM_ROOM_REPORT_SHIP>& ship) {
  mName->supportEncoding = false;
  mName->text = ship ? ToText(ship->name) : "";
  mCount->text = ship ? GameUtil::SpiltMoney(ship->value) : "";
}
void BattleReportUILogic::ShowBest() {
  mMaxKill->Show(Datas<BattleReports>().MBattleKillSupplementReport);
  mMaxHurt->Show(Datas<BattleReports>().MBattleHurtSupplementReport);
}

// What he has earned

void BattleReportUILogic::ShowAwards(const ReportPlayer& own) {
  static constexpr int kTypes[] = {AwardType_Gold, AwardType_Experience, AwardType_Points};
  const BattleAwards awards = AddUp(own);
  const auto show = [](AwardGroup& group, const BattleAwards::Amounts& amounts, const char* name,
                       BaseAwardItem::ReportAwardType kind, int count = 2) {
    group.mCells.Fill(std::size_t(count), [&](BaseAwardItem& cell, int i) {
      cell.InitPeportAwardItem(kTypes[i], amounts[std::size_t(kTypes[i])], Localise(name), kind);
    });
  };
  show(*mAllAward, awards.all, "ID_BattleReportAllAward", BaseAwardItem::Type_AllAward, 3);
  show(*mBaseAward, awards.base, "ID_BattleReportBaseAward", BaseAwardItem::Type_BaseAward);
  show(*mMvpAward, awards.mvp, "ID_BattleReportMVPAward", BaseAwardItem::Type_MvpAward);
  show(*mOtherAward, awards.other, "ID_BattleReportOtherAward", BaseAwardItem::Type_OtherAward);
  mDCardAward->mCells.Fill(2, [&](BaseAwardItem& cell, int i) {
    cell.InitPeportAwardItem(kTypes[i], i == 0 ? awards.memberCard : awards.yearCard,
                             Localise(i == 0 ? "ID_BattleReportMCardAward" : "ID_BattleReportYCardAward"),
                             BaseAwardItem::Type_YCardAward);
  });
}

void BattleReportUILogic::ShowSeason(const ReportPlayer& own) {
  const TEsportsSeasonReport season = own.esports_season ? *own.esports_season : TEsportsSeasonReport();
  const std::string gain = Format("{0}{1}", season.CurScore < 0 ? "[FF9C00]-" : "[7AF49B]+", std::abs(season.CurScore));
  mSeasonScore->text = Localise("ID_PeaksBattleReport_Score", season.SeasonScore);
  mSeasonFightNum->text = Localise("ID_PeaksBattleReport_FightCut", season.CurBattleCnt);
  mSeasonScoreNum->text = Localise("ID_PeaksBattleReport_CurFightCut",
                                   std::min(season.CurBattleCnt, season.AddScoreBattleCnt), season.AddScoreBattleCnt);
  mCurSeasonScore->text = Localise("ID_PeaksBattleReport_CurFightScore", gain);
}

void BattleReportUILogic::OnEverybody() {
  for (int i = 0; i < mReportList.Size(); ++i) mReportList[i].PlayEffect();
}
void BattleReportUILogic::HighlightSelectRole(const std::string& roleId) {
  for (int i = 0; i < mReportList.Size(); ++i) mReportList[i].SetHighlight(mReportList[i].RoleId() == roleId);
}
