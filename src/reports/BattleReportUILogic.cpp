// What the player did and earned, and how everybody fought.
#include "reports/BattleReportUILogic.h"

#include "core/doors/publisher.h"
#include "data/global/matches/season.h"
#include "data/global/player/battle_totals.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "messages/PROTO_MATCH.h"
#include "messages/WARSHIP.h"
#include "reports/BattleReportLotteryUILogic.h"
#include "reports/BattleTotal.h"
#include "ui/sharing/SNSShareUILogic.h"
#include "ui/sharing/share_for_gift.h"
using namespace PROTO_MATCH;
using PROTO_BATTLE_MANAGER::EMatch_Type_ESports_Season;

// Draws the report from the battle's record and the player's own entry in it. Fill sets the
// scores, the ranked list and the tasks, then passes the earnings to ShowAwards and, by the type
// of battle, to ShowSeason or ShowDrops. ShowFirstPage adds what depends on the moment, such as
// sharing and a crate already waiting. Without an own entry the scores are hidden and the earnings
// aren't filled.
static const TemplateOf<BattleReportUILogic> kTemplate{"BattleReportFrame"};

void BattleReportUILogic::ShowFirstPage() {
  TabbedReport::ShowFirstPage();
  const std::int64_t battles =
      Datas<BattleTotals>().GetTotal(WARSHIP::E_TOTAL_TYPE_Global, WARSHIP::E_WARSHIP_TOTAL_FightCount);
  // Totals of 0 and 1 show the guide; from the second battle on it is hidden.
  mGuildClose.SetActive(battles <= 1);
  mSNSShareButton.SetActive(SocialNetwork::CanShare() || SNSShareUILogic::GetShareSDKOpen());
  if (Datas<Season>().SupplesInfo) OnSupplies();   // the offer came while the lobby was loading
  TellScoreAndMedals();
}

void BattleReportUILogic::OnClose() {
  Publisher::TrackReport();
  TabbedReport::OnClose();
}
void BattleReportUILogic::OnSupplies() {   // whether to open the crate
  OpenLater([] { Open<BattleReportLotteryUILogic>(); });
}
void BattleReportUILogic::OnShare() {
  // ShowFirstPage shows the button only if one of the two ways is open, so the second isn't
  // checked again here.
  SocialNetwork::CanShare() ? ShareForGift(SocialNetwork::FightWin)
                            : SNSShareUILogic::CaptureScreenAndShowShare(SNSShareUILogic::FIGHTOVER);
}

void BattleReportUILogic::Fill(const Report& report, const Ref<ReportPlayer>& own) {
  TabbedReport::Fill(report, own);
  const bool isOfSeason = report.BattleManagerBattleType == EMatch_Type_ESports_Season;
  mAwardGroup.SetActive(!isOfSeason);
  mSeasonInfoObj.SetActive(isOfSeason);
  mBounty.SetActive(report.BattleType == WARSHIP::emBattleType_Bounty);
  // Without an own entry the camp is passed as -1. The score labels are still written then, but
  // their node stays hidden.
  const TeamScores scores = TeamScoresOf(report.Camps, own ? int(own->Camp) : -1);
  mScores.SetActive(own && scores.areThere);
  // By its path this node lies under Scores, so it is seen only where the scores are shown too.
  mWhy.SetActive(own && own->Camp != report.WinCamp);
  mOwnScore->text = ToText(scores.own);
  mOtherScore->text = ToText(scores.other);
  mPlayerInfo->ShowBest();
  mPlayerInfo->Show(own);
  const auto players = Ranked(report.Players);
  mReportList.Fill(players.size(),
                   [&](ReportItem& row, int i) { row.InitReport(players[i], own ? int(own->Camp) : -1, i + 1); });
  mTaskAward->Show(own, true);
  // Everything below reads his entry, so a null one has to stop here.
  if (!own) return;
  ShowAwards(*own);
  isOfSeason ? ShowSeason(*own) : ShowDrops(mDropList, Stacked(own->DropItems));
}

// What the player has earned

void BattleReportUILogic::ShowAwards(const ReportPlayer& own) {
  // The order counts: a group takes the first types of this list, so those with two cells show
  // gold and experience, and only the total, with three, shows points as well.
  static constexpr int kTypes[] = {AwardType_Gold, AwardType_Experience, AwardType_Points};
  const BattleAwards awards = AddUp(own);
  const auto show = [](AwardGroup& group, const BattleAwards::Amounts& amounts, const char* name,
                       BaseAwardItem::ReportAwardType kind, int count = 2) {
    group.mCells.Fill(std::size_t(count), [&](BaseAwardItem& cell, int i) {
      // Amounts are looked up by the award's type, not by the cell's position.
      cell.InitPeportAwardItem(kTypes[i], amounts[std::size_t(kTypes[i])], Localise(name), kind);
    });
  };
  show(*mAllAward, awards.all, "ID_BattleReportAllAward", BaseAwardItem::Type_AllAward, 3);
  show(*mBaseAward, awards.base, "ID_BattleReportBaseAward", BaseAwardItem::Type_BaseAward);
  show(*mMvpAward, awards.mvp, "ID_BattleReportMVPAward", BaseAwardItem::Type_MvpAward);
  show(*mOtherAward, awards.other, "ID_BattleReportOtherAward", BaseAwardItem::Type_OtherAward);
  ShowCards(awards);
}
void BattleReportUILogic::ShowCards(const BattleAwards& awards) {   // who hasn't one is led to it
  // Each card brings one kind of award under its own name, so these cells can't go through the
  // helper in ShowAwards, which gives a whole group one name.
  const struct {
    int award;
    std::uint32_t count;
    const char* name;
  } cards[] = {{AwardType_Gold, awards.memberCard, "ID_BattleReportMCardAward"},
               {AwardType_Experience, awards.yearCard, "ID_BattleReportYCardAward"}};
  mDCardAward->mCells.Fill(std::size(cards), [&](BaseAwardItem& cell, int i) {
    cell.InitPeportAwardItem(cards[i].award, cards[i].count, Localise(cards[i].name), BaseAwardItem::Type_YCardAward);
  });
}

void BattleReportUILogic::ShowSeason(const ReportPlayer& own) {
  // An entry without a season part is replaced by a default record, so the lines below need no
  // null checks.
  const TEsportsSeasonReport season = own.esports_season ? *own.esports_season : TEsportsSeasonReport();
  // The sign is written together with the colour, hence the absolute value: -15 becomes
  // [FF9C00]-15 and 15 becomes [7AF49B]+15. Zero counts as a gain and reads +0.
  const std::string gain = Format("{0}{1}", season.CurScore < 0 ? "[FF9C00]-" : "[7AF49B]+", std::abs(season.CurScore));
  mSeasonScore->text = Localise("ID_PeaksBattleReport_Score", season.SeasonScore);
  mSeasonFightNum->text = Localise("ID_PeaksBattleReport_FightCut", season.CurBattleCnt);
  // Battles beyond the number that earns score are left out: after 7 battles with a limit of 5 it
  // says 5 of 5.
  mSeasonScoreNum->text = Localise("ID_PeaksBattleReport_CurFightCut",
                                   std::min(season.CurBattleCnt, season.AddScoreBattleCnt), season.AddScoreBattleCnt);
  mCurSeasonScore->text = Localise("ID_PeaksBattleReport_CurFightScore", gain);
}

void BattleReportUILogic::OnEverybody() {
  for (int i = 0; i < mReportList.Size(); ++i) mReportList[i].PlayEffect();
}
void BattleReportUILogic::HighlightSelectRole(const std::string& roleId) {
  // Every row is set, not just the chosen one, so the earlier highlight goes out; an id that
  // matches no row clears them all.
  for (int i = 0; i < mReportList.Size(); ++i) mReportList[i].SetHighlight(mReportList[i].RoleId() == roleId);
}
