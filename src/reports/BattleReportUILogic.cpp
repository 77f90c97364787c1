// Fills the report's three tabs.
#include "reports/BattleReportUILogic.h"

#include "core/lookups/report_fields.h"
#include "core/text/colours.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/player/battle_totals.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "messages/PROTO_MATCH.h"
#include "messages/WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdRandomWarshipTaskTask.h"
using namespace PROTO_MATCH;
using PROTO_BATTLE_MANAGER::EMatch_Type_ESports_Season;

static const TemplateOf<BattleReportUILogic> kTemplate{"BattleReportFrame"};

// Tabs

void BattleReportUILogic::ShowFirstPage() {
  mJieSuanButton->Set(true);
  OnTab();
  const int battles = Datas<BattleTotals>().GetTotal(WARSHIP::E_TOTAL_TYPE_Global, WARSHIP::E_WARSHIP_TOTAL_FightCount);
  mGuildClose.SetActive(battles <= 1);
  mSNSShareButton.SetActive(IsBuilt("SNSShareUILogic"));
}

void BattleReportUILogic::OnTab() {
  const bool isOpening = mZCTongJiButton->Value() && !mZCTongJiObject.IsActive();
  mJieSuanObject.SetActive(mJieSuanButton->Value());
  mZCTongJiObject.SetActive(mZCTongJiButton->Value());
  if (mTongJiButton->Value())
    mBattlePersnalTotal->Show(Datas<BattleReports>().GetReportPlayer(Datas<Player>().RoleId()));
  else
    mBattlePersnalTotal->Hide();
  if (isOpening)
    for (int i = 0; i < mReportList.Size(); ++i) mReportList[i].PlayEffect();
}

void BattleReportUILogic::OnShare() { OpenByName("SNSShareUILogic"); }

void BattleReportUILogic::Fill(const Report& report, const Ref<ReportPlayer>& own) {
  const bool isOfSeason = report.BattleManagerBattleType == EMatch_Type_ESports_Season;
  mAwardGroup.SetActive(!isOfSeason), mSeasonInfoObj.SetActive(isOfSeason);
  ShowBest();
  ShowPlayers(report, own);
  if (!own) return mBanner->Hide(), mTaskAwardObj.SetActive(false);
  mBanner->Show(own->Camp == report.WinCamp);
  ShowShip(*own), ShowAwards(*own), ShowTask(*own);
  isOfSeason ? ShowSeason(*own) : ShowDrops(*own);
}

// What the player did

static void ShowFigure(const Child<Label>& count, const Child<Label>& caption, int value) {
  constexpr Colour4 kNone = ColourOf(140, 140, 140), kSome = ColourOf(218, 236, 236),
                    kCaption = ColourOf(157, 192, 230);
  count->text = GameUtil::SpiltMoney(std::uint32_t(std::max(value, 0)));
  count->color = value ? kSome : kNone, caption->color = value ? kCaption : kNone;
}

void BattleReportUILogic::ShowShip(const ReportPlayer& own) {
  const std::uint32_t id = own.Warship->StdWarShipID;
  const Ref<AWarship> owned = Datas<Warships>().GetWarship(int(id));
  const Ref<AWarship> ship = owned ? owned : AWarship::CreateDefaultWarship(id, false, int(own.Warship->Rank));
  if (ship) mReportShipItem->Show(*ship, ShipFace::Page);
  mMyInfoNameLabel->supportEncoding = false;
  mMyInfoNameLabel->text = own.RoleName;
  const Ref<ReportPlayer> entry = Datas<BattleReports>().GetReportPlayer(own.RoleID);
  ShowFigure(mMyKillCountLabel, mMyKillLabel, BattleReports::GetReportPlayerField(entry, EReportField_AtkKill));
  ShowFigure(mMyHurtCountLabel, mMyHurtLabel, BattleReports::GetReportPlayerField(entry, EReportField_AtkOut));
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

// The report's own items keep their counts: it may be shown again.
static List<TItem> Stacked(const List<Ref<TItem>>& items) {
  List<TItem> stacked;
  for (const auto& item : items) {
    const auto row = GetMetaData<StdItem_Stuff>(int(item->stdId), false);
    const auto known = std::ranges::find(stacked, item->stdId, &TItem::stdId);
    if (row && row->stack_limit >= 2 && known != stacked.end())
      known->num += item->num;
    else
      stacked.push_back(*item);
  }
  const auto order = [](const TItem& item) {
    const auto row = GetMetaData<StdItem_Stuff>(int(item.stdId), false);
    return row ? row->showsort : 0;
  };
  std::ranges::stable_sort(stacked, {}, order);
  return stacked;
}

void BattleReportUILogic::ShowDrops(const ReportPlayer& own) {
  const List<TItem> items = Stacked(own.DropItems);
  const bool isNew = mDropList.Size() != int(items.size());
  mDropList.Fill(items.size(), [&](AwardItem& cell, int i) { cell.InitDrop(items[i].stdId, items[i].num); });
  if (isNew)
    for (int i = 0; i < mDropList.Size(); ++i) mDropList[i].PlayEffect();
}

void BattleReportUILogic::ShowTask(const ReportPlayer& own) {
  constexpr std::uint32_t kDone = 1;
  const auto& task = own.random_task;
  const auto row = task ? GetMetaData<StdRandomWarshipTaskTask>(int(task->id), false) : Row<StdRandomWarshipTaskTask>();
  mTaskAwardObj.SetActive(bool(row));
  if (!row) return;
  mTaskDesc->text = ToText(row->des1);
  mTaskAwardMeritCount->text = GameUtil::SpiltMoney(task->award_value);
  mTaskAwardCurrency.SetActive(!own.RTask_Awards.empty());
  if (!own.RTask_Awards.empty()) {
    const TValueAward& award = *own.RTask_Awards[0];
    mTaskAwardCurrencySp->spriteName = GameUtil::GetCurrencyIcon(int(award.Type));
    mTaskAwardCurrencyName->text = GameUtil::GetCurrencyText(int(award.Type));
    mTaskAwardCurrencyCount->text = GameUtil::SpiltMoney(award.Count);
  }
  const List<TItem> items = Stacked(own.RTask_Item);
  mTaskAwardGrid.Fill(items.size(), [&](AwardItem& cell, int i) { cell.InitDrop(items[i].stdId, items[i].num); });
  const bool isDone = task->state == kDone;
  mTaskFinishBG->spriteName = isDone ? "印_红" : "印_白";
  mTaskFinishLabel->text =
      Format("[{0}]{1}[-]", isDone ? "ff5548" : "b4b4b4", Localise(isDone ? "ID_Task_Finished" : "ID_Task_UnFinished"));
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

// How everybody fought: the best first

static List<Ref<TReportPlayer>> Ranked(const TSM_ROOM_BATTLE_REPORT& report) {
  List<Ref<TReportPlayer>> players = report.Players;
  std::ranges::sort(players, std::greater(), [](const Ref<TReportPlayer>& player) {
    return std::tuple(BattleReports::GetReportPlayerField(player, EReportField_AtkKill),
                      BattleReports::GetReportPlayerField(player, EReportField_AtkOut), ToText(player->RoleID));
  });
  return players;
}

void BattleReportUILogic::ShowPlayers(const Report& report, const Ref<ReportPlayer>& own) {
  const auto players = Ranked(report);
  mBounty.SetActive(report.BattleType == WARSHIP::emBattleType_Bounty);
  mReportList.Fill(players.size(),
                   [&](ReportItem& row, int i) { row.InitReport(players[i], own ? int(own->Camp) : -1); });
}

void BattleReportUILogic::HighlightSelectRole(const std::string& roleId) {
  for (int i = 0; i < mReportList.Size(); ++i) mReportList[i].SetHighlight(mReportList[i].RoleId() == roleId);
}
