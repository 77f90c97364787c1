// What is won depends on the kind of mission: for passing it, for each round, or for how far they came.
#include "reports/pve_reports.h"

#include "core/lookups/feature_switches.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/report_fields.h"
#include "core/text/durations.h"
#include "data/global/battle/battle_state.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/matches/rooms.h"
#include "data/global/matches/team.h"
#include "data/tables/queries.h"
#include "data/tables/switch_ids.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "messages/PROTO_MATCH.h"
#include "messages/WARSHIP.h"
#include "reports/TeamReport.h"
#include "tables/StdFestivalPVEDetail.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdPVE.h"
#include "tables/StdPVERoundAward.h"
using namespace PROTO_MATCH;

// Turns a battle report into prizes, a ranking and the player's own figures. The shared Fill asks
// a subclass for a Result and for an order of the players, and draws both. The subclasses call it
// first in their own Fill, and then set the operations of the rows it has made. Expeditions and
// raids choose their Result by the mission's AwardType, and where it matters by comparing the
// player's camp with the winning one.
const TemplateOf<BattlePveRepotUILogic> kTemplate{"BattlePveReportFrame"};
const TemplateOf<BattleSocialPveRepotUILogic> kSocialTemplate{"BattleSocialPveReportFrame"};

void PveReport::ShowFirstPage() {
  // OnTab follows directly, so the panes match the toggles whether or not Set has reported a
  // change.
  mJieSuanButton->Set(true);
  OnTab();
}
// Visibility is read from the toggles themselves, so no field has to remember which tab is open.
void PveReport::OnTab() {
  mJieSuanObject.SetActive(mJieSuanButton->Value());
  mBattlePersnalTotal.SetActive(mTongjiButton->Value());
}

void PveReport::Group::Show(const Prizes& prizes) {
  // The line for no prizes and the count of cells both go by these sums, so a group never shows
  // the two together.
  const AwardItems sums = SumsOf(prizes.items);
  mTitle->text = prizes.title;
  mNone->text = sums.empty() ? prizes.none : "";
  mHot.SetActive(prizes.isHot);
  mItems.Fill(sums.size(), [&](AwardItem& cell, int i) {
    cell.InitDrop(sums[i]->stdId, sums[i]->num);
    cell.PlayEffect();
  });
}

// Makes the rows of the ranking, so subclasses must call it before they go over mReportList. The
// player's own record may be null, as for somebody who isn't among the players.
void PveReport::Fill(const Report& report, const Ref<ReportPlayer>& own) {
  Result result = ResultOf(report, own);
  // A group goes only if it has neither items nor a line to say instead. An expedition's empty
  // FleetAward vanishes, while an empty group with a text in none stays and explains itself.
  std::erase_if(result.prizes, [](const Prizes& prizes) { return prizes.items.empty() && prizes.none.empty(); });
  mBanner->Show(result.outcome);
  mText->text = result.text;
  mTime->text = GameUtil::FormatTimerStringMinuteSecond(report.FightTime);
  // Nothing may be left, as after a defeat on a map that the mission table doesn't have.
  mGroups->SetActive(!result.prizes.empty());
  mGroups.Fill(result.prizes.size(), [&](Group& group, int i) { group.Show(result.prizes[i]); });
  const auto players = Ranking(report);
  // Places count from 1, so players[0] gets place 1. Without an own record the camp is given as
  // -1.
  mReportList.Fill(players.size(),
                   [&](ReportItem& row, int i) { row.InitReport(players[i], own ? int(own->Camp) : -1, i + 1); });
  for (const Node* head : {&mKillHead, &mDeathHead, &mAssistsHead})   // guards aren't told by what they sank
    head->SetActive(report.BattleType != WARSHIP::emBattleType_MobaPVE);
  mBattlePersnalTotal->Show(own);
}
// Derives the outcome afresh from ResultOf, so it can't disagree with the banner. Over counts as
// good too: a raid paid by rounds keeps that default whatever the count, while Lost and Failed
// don't pass.
bool PveReport::HasGoneWell(const Report& report, const Ref<ReportPlayer>& own) const {
  const ReportBanner::Outcome outcome = ResultOf(report, own).outcome;
  return outcome == ReportBanner::Won || outcome == ReportBanner::Over;
}
// Goes over all rows, so that marking one role takes the mark from the others. An id that no row
// has clears them all.
void PveReport::HighlightSelectRole(const std::string& roleId) {
  for (int i = 0; i < mReportList.Size(); ++i) mReportList[i].SetHighlight(mReportList[i].RoleId() == roleId);
}

// Searches the keys of the report's arena_env; the first match counts. A stored 0 and a missing
// key look alike to the callers.
template <class List>
static int ValueIn(const List& environment, int key) {   // 0: it isn't there
  const auto found = std::ranges::find_if(environment, [&](auto& entry) { return int(entry->key) == key; });
  return found == environment.end() ? 0 : int((*found)->value);
}
// The round that was reached last isn't counted: EnemyRound 5 gives 4. For 1 it gives 0, and so it
// does for a missing entry, where -1 would come out without the limit.
static int RoundsOf(const TSM_ROOM_BATTLE_REPORT& report) {   // that were survived
  return std::max(ValueIn(report.arena_env, WARSHIP::EnemyRound) - 1, 0);
}
static std::string RoundsText(int rounds) {
  return rounds > 0 ? Localise("ID_Pve_RoundAward", rounds) : Localise("ID_Pve_RoundAwardfail");
}
static std::string Title(const char* key) { return Localise(key); }
// FailDescribe goes into none of a group without items, so Fill keeps the group and Group::Show
// writes the advice where prizes would be. If the table has no advice, the group is dropped.
template <class Mission>
PveReport::Result PveReport::LostAt(const Row<Mission>& mission) {   // with advice in place of prizes
  if (!mission) return {.outcome = ReportBanner::Lost};
  return {.outcome = ReportBanner::Lost,
          .text = mission->Name,
          .prizes = {{.title = Title("ID_Pve_Battle_Fall_Introduce"), .none = mission->FailDescribe}}};
}

// Expeditions of a fleet

static List<Ref<TItem>> ItemsOf(const Row<StdPVERoundAward>& award, const char* whose) {
  List<Ref<TItem>> items;
  // Columns are found by name, from Personal1Reward and Personal1RewardNum up to 6. A missing row
  // ends the loop at once.
  for (int i = 1; award && i <= 6; ++i) {
    const int id = GetProperty(award, Format("{0}{1}Reward", whose, i)).template Get<int>(),
              count = GetProperty(award, Format("{0}{1}RewardNum", whose, i)).template Get<int>();
    // The first slot without an id or a count ends the list, so the table must fill its slots
    // without gaps. It also keeps negative numbers from the casts below, which would make them
    // huge.
    if (id < 1 || count < 1) break;
    items.push_back(TItem{.stdId = std::uint32_t(id), .num = std::uint32_t(count)});
  }
  return items;
}

List<Ref<TReportPlayer>> BattlePveRepotUILogic::Ranking(const Report& report) const { return Ranked(report.Players); }

// Missions paid by rounds are dealt with first and never look at the player's own record. For the
// others a null record or another camp than WinCamp means defeat; that check must stay ahead of
// the last return, which reads own->PVEAwardItems.
PveReport::Result BattlePveRepotUILogic::ResultOf(const Report& report, const Ref<ReportPlayer>& own) const {
  constexpr int kForRounds = 2;   // AwardType
  const auto mission = FindMetaData<StdPVE>(int(report.MapId));
  if (mission && mission->AwardType == kForRounds) {
    const int rounds = RoundsOf(report), held = ValueIn(report.arena_env, WARSHIP::DefenTime);
    // Row ids join group and rounds: group 3 with 12 rounds survived gives 30012. Without such a
    // row both lists stay empty, and Fill drops both groups.
    const auto award = FindMetaData<StdPVERoundAward>(mission->RoundAwardGroupId * 10000 + rounds);
    // The time is in seconds: 125 is written with 2 and 5.
    const std::string time = Localise("ID_Timer_Minute", held / 60, held % 60);
    // A time held goes before the rounds in the text, but the prizes follow the rounds in either
    // case.
    return {.text = held ? Localise("ID_WuJian_ReportResultTips", time) : RoundsText(rounds),
            .prizes = {{.title = Title("ID_Pve_PersonalAward"), .items = ItemsOf(award, "Personal")},
                       {.title = Title("ID_Pve_FleetAward"), .items = ItemsOf(award, "Fleet")}}};
  }
  if (!own || own->Camp != report.WinCamp) return LostAt(mission);
  // Names the player who got the random prize, after the title of its group. Only the first id of
  // PVE_RandRoleId is looked for; if there is none, or no player has it, the title stands alone.
  std::string lucky;
  for (const auto& player : report.Players)
    if (!report.PVE_RandRoleId.empty() && player->RoleID.Get() == report.PVE_RandRoleId[0].Get())
      lucky = Format(" · {0} {1}", Localise("ID_BattleReport_Owner"), Localise(player->RoleName.Get()));
  return {.outcome = ReportBanner::Won,
          .text = mission ? std::string(mission->Name) : "",
          .prizes = {{.title = Title("ID_Pve_RandomReward") + lucky, .items = report.PVE_RandItems},
                     {.title = Title("ID_Rank_TeamsRewards"), .items = report.FleetAward},
                     {.title = Title("ID_BattleReport_FristKill"), .items = own->PVEAwardItems}}};
}

void BattlePveRepotUILogic::Fill(const Report& report, const Ref<ReportPlayer>& own) {
  PveReport::Fill(report, own);
  // Must be set before ShowComplaints, which reads from this heading whether complaints are on.
  mReportHead.SetActive(GameUtil::IsFunctionActive(FunctionSwitch::Complaints));
  ShowComplaints();
}
// Also run when onReceiveReportPlayer comes, so that the rows learn anew whether complaints are
// taken.
void BattlePveRepotUILogic::ShowComplaints() {
  const auto operation = mReportHead.IsActive() ? ReportItem::Complain : ReportItem::NoOperation;
  for (int i = 0; i < mReportList.Size(); ++i) mReportList[i].SetOperation(operation, AreComplaintsTaken());
}

// Raids

template <class List>
static List Together(const List& one, const List& other) {
  // Adds to a copy, so that the lists in the report stay as they are.
  List all = one;
  all.insert(all.end(), other.begin(), other.end());
  return all;
}

// Settles the plain case of passing first, then builds the two groups of prizes that the other
// kinds draw on, and lets the switch pick among them along with outcome and text.
PveReport::Result BattleSocialPveRepotUILogic::ResultOf(const Report& report, const Ref<ReportPlayer>& own) const {
  // Counts up from 1, so kRounds is 2 and kGuardedOnly is 7. The order must match the numbers in
  // the table's AwardType column.
  enum { kPassed = 1, kRounds, kGuarded, kStoreys, kFestival, kWeek, kGuardedOnly };   // AwardType
  const auto mission = FindMetaData<StdGlobalPVE>(int(report.MapId));
  // The default Result is Over without text or prizes, so the rest of the screen is still filled.
  if (!own || !mission) return {};
  const bool hasWon = own->Camp == report.WinCamp;
  const std::string passed = Title(own->isFirstPass ? "ID_SocialPveAwardTitle1" : "ID_SocialPveAwardTitle2");
  const Items prizes = Together(own->PVEAwardItems, own->PVE_HotItems),
              guards = Together(own->PVE_GuardPassItems, own->PVE_GuardHotItems);
  // Explains an empty group only while isUseChallageTimes is not set. Otherwise the text is empty,
  // and Fill drops the group if it has no items.
  const auto none = [&](const char* key) { return own->isUseChallageTimes ? "" : Localise(key); };
  // Passing is all or nothing: after a defeat advice takes the place of all three groups, those
  // for help included.
  if (mission->AwardType == kPassed && !hasWon) return LostAt(mission);
  // The line for help works the other way round from the two above it: it is said when
  // isUseHelpTimes is set.
  if (mission->AwardType == kPassed)
    return {.outcome = ReportBanner::Won,
            .text = mission->Name,
            .prizes = {{.title = Title("ID_Pve_RandomReward"),
                        .items = own->PVE_RandItems,
                        .none = none("ID_ReportHaveNotReward1")},
                       {.title = passed,
                        .items = prizes,
                        .none = none("ID_ReportHaveNotReward2"),
                        .isHot = !own->PVE_HotItems.empty()},
                       {.title = Title("ID_PVE_Help_Award"),
                        .items = Together(own->PVE_HelpItems, own->PVE_HotHelpItems),
                        .none = own->isUseHelpTimes ? Localise("ID_ReportHaveNotReward3") : "",
                        .isHot = !own->PVE_HotHelpItems.empty()}}};

  // These two kinds leave isUseChallageTimes out of account. Their empty group explains itself
  // after a victory and vanishes after a defeat.
  const bool isOfFestival = mission->AwardType == kFestival || mission->AwardType == kGuardedOnly;
  const char* noPrize = mission->AwardType == kFestival ? "ID_ReportHaveNotReward_Festival" : "ID_ReportHaveNotReward2";
  Prizes personal{.title = Title("ID_Pve_PersonalAward"),
                  .items = prizes,
                  .none = isOfFestival ? (hasWon ? Localise(noPrize) : "") : none(noPrize),
                  .isHot = !own->PVE_HotItems.empty()},
      guarded{.title = Title(hasWon || mission->AwardType != kGuardedOnly ? "ID_SocialPveAwardTitle2"
                                                                          : "ID_SocialPveAwardTitle11"),
              .items = guards,
              .none = mission->AwardType == kGuardedOnly && hasWon ? Localise(noPrize) : "",
              .isHot = !own->PVE_GuardHotItems.empty()};
  // Negative values are raised to 0 because storeys is tested as a yes or no below, where -1 would
  // pass for a storey completed.
  const int held = ValueIn(report.arena_env, WARSHIP::DefenTime),
            storeys = std::max(BattleReports::GetReportPlayerField(own, EReportField_Climbing_CompleteLayer), 0);
  const auto ending = hasWon ? ReportBanner::Over : ReportBanner::Failed;
  const std::string outcome =
      Format("{0} · {1}", ToText(mission->Name), Localise(hasWon ? "ID_BattleReport_Win" : "ID_BattleReport_Lose"));
  switch (mission->AwardType) {
    case kRounds: return {.text = RoundsText(RoundsOf(report)), .prizes = {personal}};
    // Here the guards' group has no line of its own, so without items it disappears, while the
    // personal one may stay to explain itself.
    case kGuarded:
      return {.text = held ? Localise("ID_WuJian_ReportResultTips", GameUtil::FormatVavUzTimerString(held))
                           : Localise("ID_Pve_RoundAwardfail"),
              .prizes = {personal, guarded}};
    // The storeys decide, not the winning camp: one is enough for Over, and none is Failed even on
    // the winner's side.
    case kStoreys:
      return {.outcome = storeys ? ReportBanner::Over : ReportBanner::Failed,
              .text = storeys ? Localise("ID_Pve_PassTowerCampLayer", storeys) : Localise("ID_Pve_RoundAwardfail"),
              .prizes = {personal}};
    case kWeek:
      // Only a victory is titled as a first or a later pass; otherwise the title for personal
      // prizes stays.
      if (hasWon) personal.title = passed;
      return {.outcome = ending, .text = outcome, .prizes = {personal}};
    case kGuardedOnly: return {.outcome = ending, .text = outcome, .prizes = {guarded}};
    case kFestival:
      // A time held goes before the question of who won, and leaves the outcome at Over. Only at 0
      // do the camps decide.
      if (held)
        return {.text = Localise("ID_WuJian_ReportResultTips", GameUtil::FormatVavUzTimerString(held)),
                .prizes = {personal}};
      return {.outcome = ending, .text = outcome, .prizes = {personal}};
    // Kinds that the enum doesn't know still show the personal prizes, as Over and without text.
    default: return {.prizes = {personal}};
  }
}

// Sorts a copy of the list, from the greatest down. Players with damage 500 and repairs 20 stand
// before those with 500 and 10. The role's id settles full ties, so the places don't depend on the
// order in the report; it is compared as text, so "9" stands before "10".
List<Ref<TReportPlayer>> BattleSocialPveRepotUILogic::Ranking(const Report& report) const {
  List<Ref<ReportPlayer>> players = report.Players;
  std::ranges::stable_sort(players, std::greater(), [](const Ref<ReportPlayer>& player) {
    return std::tuple(BattleReports::GetReportPlayerField(player, EReportField_AtkOut),
                      BattleReports::GetReportPlayerField(player, EReportField_AddHP), ToText(player->RoleID));
  });
  return players;
}

void BattleSocialPveRepotUILogic::ShowFirstPage() {
  PveReport::ShowFirstPage();
  Datas<FlowersAndEggs>().FlowerAndEggClear();   // of the battle before
  // Starts each report with flowers; Fill overrules this only where there are no gifts.
  mOperation = ReportItem::GiveFlowers;
}
void BattleSocialPveRepotUILogic::Fill(const Report& report, const Ref<ReportPlayer>& own) {
  PveReport::Fill(report, own);
  const bool hasGifts = GameUtil::GetStdGlobalVariablesInt(Variable::HasFlowersAndEggs) == 1;
  mFlowerBtn.SetActive(hasGifts);
  mEggBtn.SetActive(hasGifts);
  // Gifts and complaints share the one operation of a row, so complaints are offered only where
  // gifts are off.
  const bool hasComplaints = !hasGifts && GameUtil::IsFunctionActive(FunctionSwitch::Complaints);
  mReportHead.SetActive(hasComplaints);
  // With gifts the choice is left alone, so eggs stay chosen if the report is filled again.
  if (!hasGifts) mOperation = hasComplaints ? ReportItem::Complain : ReportItem::NoOperation;
  ShowOperation();
}
void BattleSocialPveRepotUILogic::ShowOperation() {
  mFlowerSelect.SetActive(mOperation == ReportItem::GiveFlowers);
  mEggSelect.SetActive(mOperation == ReportItem::ThrowEggs);
  for (int i = 0; i < mReportList.Size(); ++i) mReportList[i].SetOperation(mOperation, AreComplaintsTaken());
}

// Needs both the festival's match type and a table row that lists this map as a tower. Without a
// report the answer is no.
static bool IsOfFestivalTower() {   // which is sailed alone
  constexpr int kTower = 1;         // PVEType
  const auto report = Datas<BattleReports>().MBattleReport;
  return report && report->BattleManagerBattleType == PROTO_BATTLE_MANAGER::EMatch_Type_Festival_PVE &&
         FirstRow<StdFestivalPVEDetail>([&](const StdFestivalPVEDetail& row) {
           return row.LogicMapID == std::int32_t(report->MapId) && row.PVEType == kTower;
         });
}
// In the tower the call is dropped, and the marks stay as they were.
void BattleSocialPveRepotUILogic::HighlightSelectRole(const std::string& roleId) {
  if (!IsOfFestivalTower()) PveReport::HighlightSelectRole(roleId);
}

// Leads back to the festival's screen only after a festival battle, and only if the player has
// neither team nor room. Otherwise the base decides where to go.
void BattleSocialPveRepotUILogic::GoBack() {
  const auto report = Datas<BattleReports>().MBattleReport;
  const bool isAwaited = Datas<Team>().IsTheTeam() || Datas<BattleRoom>().RoomData;   // by those he fought with
  if (!report || report->BattleManagerBattleType != PROTO_BATTLE_MANAGER::EMatch_Type_Festival_PVE || isAwaited)
    return PveReport::GoBack();
  // The map tells which PVEType to open; a map that the table lacks opens with 0.
  const auto detail = FirstRow(&StdFestivalPVEDetail::LogicMapID, std::int32_t(report->MapId));
  OpenByName("FestivalPVEMainUILogic", detail ? detail->PVEType : 0);
}
