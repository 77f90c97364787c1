// Two lists, or one when everybody fought for himself.
#include "reports/BattleTotal.h"

#include "core/lookups/global_variables.h"
#include "core/lookups/report_fields.h"
#include "core/text/server_time.h"
#include "data/global/battle/battle_state.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/records.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MATCH.h"
#include "messages/WARSHIP.h"
#include "reports/TeamReport.h"
using namespace PROTO_MATCH;

// Fills the page that compares the teams: a score bar or towers, ranked lines, and the mode in
// which the lines' buttons work. Show sorts the players into lists and ends by applying the mode
// again, because the lines have just been refilled. mOperation keeps that mode, and ForEachLine
// carries modes, highlights and effects to the lines. A field that a side's list lacks is read as
// 0.
static int ValueIn(const List<Ref<TReportField>>& fields, int id) {
  const auto field = FindBy(fields, &TReportField::id, id);
  return field ? field->value : 0;
}

// Scores

void ReportScores::Init() { mJianTouSouX = mJianTou->position.x; }
// Negative scores count as 0 for the bar but are printed as they are. With 300 against 100 the
// part is 0.75, and the pointer stands 0.75 * 870 = 652.5 from its start.
void ReportScores::Show(const TeamScores& scores) {
  constexpr float kBar = 870;   // long
  const int own = std::max(scores.own, 0), other = std::max(scores.other, 0);
  // Testing the own score first also keeps 0 against 0 from dividing by zero.
  const float part = own ? float(own) / float(own + other) : 0;
  mTeamScore->text = ToText(scores.own);
  mEnemyScore->text = ToText(scores.other);
  mTeam->fillAmount = part;
  // Full rather than the remaining part, since the own bar covers it; at 0 against 0 both are
  // empty.
  mEnemy->fillAmount = own || other ? 1 : 0;   // behind it
  mJianTou.SetActive(own && other);
  // Measured from the place stored in Init, not from the current one, or each Show would push the
  // pointer further.
  mJianTou->position.x = mJianTouSouX + part * kBar;
}

// Towers

void ReportTowers::PvpTowerCell::Show(int left, int whole) {
  // A fallen tower is darkened to about 0.39 of its brightness.
  constexpr float kFallen = 100.f / 255;
  const float bright = left < 1 ? kFallen : 1;
  mLabel->text = Format("{0}/{1}", left, whole);
  // A whole of 0, as when the field is absent, leaves the bar empty instead of dividing by zero.
  mFg->fillAmount = whole ? float(left) / float(whole) : 0;
  mTowerIcon->color = {bright, bright, bright, 1};
}
void ReportTowers::Show(const List<Ref<TReportField>>& fields) {
  // Each pair names the field for what is left; the whole is read from the next id, so the two ids
  // must stay neighbours.
  for (const auto& [tower, field] : {std::pair{&mMain, EReportField_HPMiddleTower},
                                     {&mLeft, EReportField_HPBottomTower},
                                     {&mRight, EReportField_HPTopTower}})
    (*tower)->Show(ValueIn(fields, field), ValueIn(fields, field + 1));
}

// Lines

static bool HasGifts() { return GameUtil::GetStdGlobalVariablesInt(Variable::HasFlowersAndEggs) == 1; }
void BattleTotal::Init() {
  // Without gifts complaining is the one mode left, so there is nothing to choose and all three
  // buttons go.
  for (const Click* mode : {&mReportBtn, &mFlowerBtn, &mEggBtn}) mode->SetActive(HasGifts());
}

void BattleTotal::ForEachLine(const std::function<void(ReportItem&, bool isOfTeam)>& call) {
  // Only the bottom list counts as the other side; lines of the zombie list are treated like those
  // of his own team.
  for (auto* lines : {&mTopReportList, &mBottomReportList, &mZombieReportList})
    for (int i = 0; i < lines->Size(); ++i) call((*lines)[i], lines != &mBottomReportList);
}

void BattleTotal::Show(const TSM_ROOM_BATTLE_REPORT& report, const Ref<TReportPlayer>& own) {
  // -1 is meant to match no camp, so without an own entry the players of a team battle land in the
  // bottom list.
  const int camp = own ? int(own->Camp) : -1;
  const bool isOfGhosts = report.BattleType == WARSHIP::emBattleType_Zombie;
  const bool isOfTowers = report.BattleType == WARSHIP::emBattleType_Moba;
  mTianTiScore->Show(TeamScoresOf(report.Camps, camp));
  mTianTiScore.SetActive(!isOfGhosts && !isOfTowers);
  mTowers.SetActive(isOfTowers);
  mTeamTower->Show(Datas<BattleReports>().GetTeamTowerFields());
  mEnemyTower->Show(Datas<BattleReports>().GetEnemyTowerFields());
  mLeftTianTi->mTitle->text = Localise("ID_MyTeam_TianTiScore");
  mLeftTianTi->mValue->text = ToText(Datas<BattleState>().TianTiMyTeamScore);
  mRightTianTi->mTitle->text = Localise("ID_EnemyTeam_TianTiScore");
  mRightTianTi->mValue->text = ToText(Datas<BattleState>().TianTiEnemyTeamScore);
  mPvpReportObj.SetActive(!isOfGhosts);
  mZombieReportObj.SetActive(isOfGhosts);

  struct Line {
    Ref<TReportPlayer> player;
    int rank;
  };
  List<Line> top, bottom, all;
  for (const auto& player : Ranked(report.Players)) {
    // The rank counts the players placed so far in all lists, so it runs across both sides: own,
    // other, own gives 1 and 3 above and 2 below.
    const int rank = int(top.size() + bottom.size() + all.size()) + 1;
    (isOfGhosts ? all : int(player->Camp) == camp ? top : bottom).push_back({player, rank});
  }
  // All three lists are filled, even with no lines, so none keeps players from an earlier report.
  for (const auto& [grid, lines] :
       {std::pair{&mTopReportList, &top}, {&mBottomReportList, &bottom}, {&mZombieReportList, &all}})
    grid->Fill(lines->size(),
               [&](ReportItem& cell, int i) { cell.InitReport((*lines)[i].player, camp, (*lines)[i].rank); });
  SetOperation(mOperation);
}

void BattleTotal::SetOperation(ReportItem::Operation operation) {
  // Titles are picked by the operation's number, so their order must follow the enum.
  static constexpr const char* kTitles[] = {"ID_BattleReport", "ID_FlowerButton", "ID_SlipperButton"};
  mOperation = operation;
  for (const auto* title : {&mTopReport, &mZombieReport}) title->Set(&Label::text, Localise(kTitles[operation]));
  mReportMode->mSelect.SetActive(operation == ReportItem::Complain);
  mFlowerMode->mSelect.SetActive(operation == ReportItem::GiveFlowers);
  mEggMode->mSelect.SetActive(operation == ReportItem::ThrowEggs);
  RefreshOperation();
}
void BattleTotal::RefreshOperation() {
  ForEachLine([&](ReportItem& line, bool isOfTeam) {
    line.SetOperation(isOfTeam ? mOperation : ReportItem::NoOperation, AreComplaintsTaken());
  });
}

void BattleTotal::HighlightSelectRole(const std::string& roleId) {
  ForEachLine([&](ReportItem& line, bool) { line.SetHighlight(line.RoleId() == roleId); });
}
void BattleTotal::Begin() {   // whatever he gave last time: each costs an item
  SetOperation(HasGifts() ? ReportItem::GiveFlowers : ReportItem::Complain);
  ForEachLine([](ReportItem& line, bool) { line.PlayEffect(); });
}
