// Progress texts, and what is on.
#include "tasks/secretary/errands.h"

#include "core/lookups/global_variables.h"
#include "core/lookups/player_names.h"
#include "core/text/calendar.h"
#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/challenges.h"
#include "data/global/activities/cycle_activities.h"
#include "data/global/battle/diamond_battle.h"
#include "data/global/guild/bosses.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/player/prompted_task.h"
#include "data/global/player/tasks.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/fight_capacity.h"
#include "data/global/ships/keepsakes.h"
#include "data/global/ships/ship_collections.h"
#include "data/global/ships/ship_lists.h"
#include "data/global/ships/warships.h"
#include "data/global/shops/monday_shop.h"
#include "data/global/social/social_team.h"
#include "data/tables/queries.h"
#include "data/tables/switch_ids.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_RANKING.h"
#include "messages/PROTO_SPECIALTASK.h"
#include "messages/PROTO_TASK.h"
#include "tables/StdKeepsake.h"
#include "tables/StdKeepsakeTask.h"
#include "tables/StdLiveness.h"
#include "tables/StdWarship.h"
#include "tables/StdWorldBoss.h"
#include "tables/StdshipLimit.h"
using namespace Secretary;

// Works out, for each kind of entry, a progress text, whether it is listed and whether it is on at
// this moment. Three switches over TaskType, in GetTaskProgress, IsDue and IsHot, share the small
// helpers above them. Nearly everything is read afresh from the player's data and the tables; only
// the place of honour and the keepsake count come from the answers passed in. A kind that a switch
// doesn't name has no text, is listed and isn't hot.
constexpr int kTrialActivity = 4007;   // "Something different"

// The entry splits this text at the slash again to fill its bar, so the form matters beyond its
// looks.
static std::string PartOf(int done, int all) { return Format("{0}/{1}", done, all); }
// Gives 0 when no ship is chosen, and the callers look that up like any other id.
static int ChosenShip() {
  const auto ship = Datas<Warships>().SelectPlayerShip();
  return ship ? int(ship->StdWarshipID()) : 0;
}

static std::string GetPveCareerProgress() {
  const auto task = PromptedTask();
  if (!task || !IsOfCareer(*task)) return "";
  const std::string stage = CareerStageOf(*task);
  // A career task without a stage of its own gets a general text, so the entry isn't left blank.
  return stage.empty() ? Localise("ID_Sundrel_Task_10001weizhandou") : stage;
}

static std::string GetEveryDayTaskProgress() {
  const auto& tasks = Datas<Tasks>();
  int most = 0;
  // The dearest chest is the goal: chests at 20, 60 and 100 with a liveness of 45 give "45/100".
  // With no chests and no liveness the text is "0/0", which the entry draws as an empty bar.
  for (const auto& chest : tasks.GetEveryDayLivenessData()) most = std::max(most, chest->need_liveness);
  return PartOf(tasks.MLiveness ? int(tasks.MLiveness->Liveness) : 0, most);
}

static std::string GetDayTaskProgress() {
  // Challenges the player may not do are left out of both numbers. If none remain the text is
  // empty, not "0/0".
  const auto mine = Where(Datas<Tasks>().ListSpecialTask, [](auto& challenge) { return MayDo(*challenge); });
  const auto done = std::ranges::count_if(mine, [](auto& challenge) { return challenge->status != 0; });
  return mine.empty() ? "" : PartOf(int(done), int(mine.size()));
}

static std::string GetExclusiveProgress(const Ref<PROTO_KEEPSAKE::TSCM_TASK_INFO>& task) {
  // A keepsake already owned is shown by name and needs no answer from the server.
  if (const auto own = Datas<Keepsakes>().GetKeepsakeByShipID(std::uint32_t(ChosenShip()))) {
    const auto row = GetMetaData<StdKeepsake>(int(own->KeepsakeStdID));
    return row ? ToText(row->Name) : "";
  }
  const auto row = FindMetaData<StdKeepsakeTask>(ChosenShip());
  // The text stays empty until the answer has come, and also if the answer's LastKeepsakeProgress
  // is below its KeepsakeProgress.
  const bool isKnown = row && task && task->LastKeepsakeProgress >= task->KeepsakeProgress;
  return isKnown ? PartOf(int(task->KeepsakeProgress), row->TotalTaskNum) : "";
}

// A ship that has become one of six stars is still collected.
static bool IsCollected(const Ref<AWarship>& ship) {
  const auto risen = GetSixShip(ship);
  // The six-star ship stands in only if it has a rank itself; otherwise the original ship is
  // judged.
  const Ref<AWarship>& now = risen && risen->Rank() != 0 ? risen : ship;
  return now->GetStdWarship() && now->Rank() != 0;
}
static std::string GetConllectShipProgress() {
  int collected = 0, all = 0;
  for (const auto& group : GetAllShipGroupType())
    for (const int id : GetCollectShips(group)) {
      const auto ship = GetAwarShip(id);
      // Counted before the ship is checked, so an id without a ship still raises the total. An id
      // that is in two groups counts twice.
      ++all;
      collected += ship && IsCollected(ship);
    }
  return PartOf(collected, all);
}

static std::string PlaceOfHonour(const Ref<PROTO_RANKING::TSheetRow>& row) {
  // An index from 0, so the row needs at least four values; a missing or shorter row gives an
  // empty text.
  constexpr std::size_t kPlace = 3;
  return row && row->value.size() > kPlace ? ToText(row->value[kPlace]) : "";
}

// The ships whose owners may keep the one that is on trial
static List<int> ShipsForTrial() {
  const int trial = GameUtil::GetStdGlobalVariablesInt(Variable::TrialShip);
  const auto row = FirstRow(&StdshipLimit::TestShipID, trial);
  List<int> ships;
  // Columns are numbered from 1 and the first one that isn't positive ends the list: 12, 15, 0, 9
  // gives 12 and 15. Without a row the list is empty.
  for (int n = 1; row && NumberedColumn(row, "InvolveShipID", n) > 0; ++n)
    ships.push_back(NumberedColumn(row, "InvolveShipID", n));
  return ships;
}
static bool IsOwned(int ship) { return bool(Datas<Warships>().GetWarship(ship)); }
static bool IsTrialOn() { return bool(Datas<Activities>().GetActivityEntryByActivityId(kTrialActivity)); }
static std::string GetDifferentProgress() {
  const auto missing = Where(ShipsForTrial(), [](int ship) { return !IsOwned(ship); });
  // Names the last ship that is missing: of 12, 15 and 18 with 15 owned, it is 18. With the trial
  // off or every ship owned there is no name.
  const auto row = IsTrialOn() && !missing.empty() ? GetMetaData<StdWarship>(missing.back()) : Row<StdWarship>();
  return row ? ToText(row->name) : "";
}

std::string Secretary::GetTaskProgress(TaskType type, const Answers& answers) {
  switch (type) {
    case TaskType::MilitaryRank: return GameUtil::GetMilitaryRankName(Datas<Player>().MilitaryRank());
    case TaskType::PveCareer: return GetPveCareerProgress();
    case TaskType::EveryDayTask: return GetEveryDayTaskProgress();
    case TaskType::DayTask: return GetDayTaskProgress();
    case TaskType::ShipAdviser:
      return GameUtil::SpiltMoney(Datas<FightCapacity>().GetShipTotalFightCapacity(std::uint32_t(ChosenShip())));
    case TaskType::Exclusive: return GetExclusiveProgress(answers.keepsake);
    case TaskType::CollectShip: return GetConllectShipProgress();
    case TaskType::PeakGlory: return PlaceOfHonour(answers.rank);
    case TaskType::Different: return GetDifferentProgress();
    default: return "";
  }
}

static bool IsDiamondBattleNear() {
  const std::uint32_t running = GetDiamondBattleCurOpenedId();
  return FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::DiamondBattle) ||
         GetDiamondBattleStatus(running ? running : GetDiamondBattleRecentOpenedId()) == EACStatus_Open;
}
static bool IsTopShip() {
  const auto ship = FindMetaData<StdWarship>(ChosenShip());
  // Without a chosen ship there is no row, and the place of honour isn't listed.
  return ship && ship->level >= kSixStars;
}

bool Secretary::IsDue(TaskType type) {
  using namespace FunctionPreviewHelper;
  switch (type) {
    // Owning a single one of these ships is enough to take the entry off the list.
    case TaskType::Different: return IsTrialOn() && !std::ranges::any_of(ShipsForTrial(), IsOwned);
    case TaskType::DiamondBattle: return IsDiamondBattleNear();
    case TaskType::Freighter:
      return GetIsFunctionUnlock(FuncitonType::MondayShop) && GetMondayShopCurStatus() == EACStatus_Open;
    case TaskType::WorldBoss:
      return GameUtil::IsFunctionActive(FunctionSwitch::WorldBoss) && GetIsFunctionVisible(FuncitonType::WorldBoss) &&
             IsWorldBossDue();
    case TaskType::PeakGlory: return IsTopShip();
    // Listed only for a ship that has a keepsake in the table, whether or not the player owns it.
    case TaskType::Exclusive: return bool(FirstRow(&StdKeepsake::ShipID, ChosenShip()));
    default: return true;
  }
}

static bool IsHotHour() {
  const int day = LocalTime(CurServerTime()).DayOfWeek();
  // The week comes with Sunday as 0 while the hotspot times count it as 7; the other days pass
  // unchanged, so 3 stays 3.
  return std::ranges::any_of(GetSocialPveHotspotTimeByWeek(day ? day : 7), [](const HotspotTimeData& time) {
    return GameUtil::TheTimeSpan(-1, time.HotSpotBeginTime, time.HotSpotEndTime, CurServerTime());
  });
}
static bool IsBossHour() {
  const auto boss = GetMetaData<StdWorldBoss>(1);
  // Uses the second pair of hours in the boss's row and the server's clock, not that of the
  // device.
  return boss && GameUtil::TheTimeSpan(-1, boss->BossStartTime2, boss->BossEndTime2, CurServerTime());
}
bool Secretary::IsHot(TaskType type) {
  switch (type) {
    case TaskType::AllBattle: return IsHotHour();
    case TaskType::WorldBoss: return IsBossHour();
    // Stricter than the test for listing, which also accepts a battle whose feature is merely
    // visible.
    case TaskType::DiamondBattle: return GetDiamondBattleCurOpenedId() != 0;
    default: return false;
  }
}
