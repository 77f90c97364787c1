// Some battles pay by their result, others by waves, by minutes, or to whoever opened them.
#include "social/teams/operations/operation_rewards.h"

#include "core/text/durations.h"
#include "data/global/social/social_team.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_GLOBAL_PVE.h"
#include "social/teams/operations/operations.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdGlobalPVEAward.h"
#include "tables/StdGlobalPVEHelpAward.h"
#include "tables/StdGlobalPVERollAward.h"
#include "tables/StdGlobalPVERoundAward.h"

namespace {
// Turns the award tables into what a player is shown: RewardsOf gives titled groups, PreviewOf one
// flat list. Both choose their tables by the battle's AwardType, whose values are named here. Most
// prizes stand in numbered columns, read by ReadLists and ChancesOf until a number has nothing to
// offer, with Add dropping what lacks an id or a count. Which prize of a victory applies depends
// on SocialPveInfoDic of SocialTeam, which is only read here.
enum AwardType { kByResult = 1, kByRound, kByTime, kByLayer, kFirstAndLater = 6, kByOpening };
}
using Items = List<SocialPveRewardData>;

// The column's name is made at run time, so a wrong one shows up only as -1, just like a value
// that isn't a 32-bit integer. The loops below rely on this to stop after the last column.
static int ColumnAt(const auto& row, const char* name, int place) {   // -1: there is none
  const Any value = GetProperty(row, Format(name, place));
  const auto* whole = value.template TryGet<std::int32_t>();
  return whole ? *whole : -1;
}
static void Add(Items& items, int id, int count, bool isHot) {
  if (id > 0 && count > 0) items.push_back({std::uint32_t(id), count, isHot});
}
namespace {
struct Columns {
  const char *id, *count;   // "HotAwardId{0}"
};
struct TwoLists {   // side by side
  Items usual, hot;
  Items Both() const {
    Items all = usual;
    all.insert(all.end(), hot.begin(), hot.end());
    return all;
  }
};
}   // namespace
// Usual and hot columns are read in step under one number. Without a row both lists stay empty.
static TwoLists ReadLists(const auto& row, const Columns& usual, const Columns& hot) {   // they end together
  TwoLists lists;
  for (int i = 1; row; ++i) {
    const int id = ColumnAt(row, usual.id, i), hotId = ColumnAt(row, hot.id, i);
    // One empty side doesn't end the reading: with usual ids 501, 0, 0 and hot ids 0, 77, 0 the
    // loop runs through place 2, gives one item to each list and stops at 3. A place empty on both
    // sides hides all that follow it.
    if (id < 1 && hotId < 1) break;
    Add(lists.usual, id, ColumnAt(row, usual.count, i), false);
    Add(lists.hot, hotId, ColumnAt(row, hot.count, i), true);
  }
  return lists;
}

static TwoLists SureOf(int award) {
  return ReadLists(FindMetaData<StdGlobalPVEAward>(award), {"MustAwardId_{0}", "MustAwardCount_{0}"},
                   {"HotAwardId{0}", "HotAwardCount{0}"});
}
static Items ChancesOf(int award) {
  const auto row = FindMetaData<StdGlobalPVEAward>(award);
  Items items;
  for (int i = 1; row; ++i) {
    const int id = ColumnAt(row, "AccessAwardId_{0}", i), weight = ColumnAt(row, "hotweight_{0}", i);
    // A place with a weight but no id is passed over by Add without ending the list; only a place
    // with neither ends it.
    if (id < 1 && weight < 1) break;
    Add(items, id, ColumnAt(row, "AccessAwardCount_{0}", i), weight > 0);
  }
  return items;
}
static Items ForHelpers(int award) {
  // The award's number is the helper row's id without its last two digits: ids 1200 to 1299 belong
  // to award 12. Of these the first with TopAwardShow 1 is taken.
  const auto row = FirstRow<StdGlobalPVEHelpAward>(
      [=](const StdGlobalPVEHelpAward& help) { return help.Id / 100 == award && help.TopAwardShow == 1; });
  return ReadLists(row, {"AwardId{0}", "Count{0}"}, {"HotAwardId{0}", "HotCount{0}"}).Both();
}

// The rising order matters to both callers: Rounds lists the steps as they come, and PreviewOf
// takes the last one as the highest.
static List<Row<StdGlobalPVERoundAward>> StepsOf(const StdGlobalPVE& battle) {   // the highest last
  return SortedBy(&StdGlobalPVERoundAward::PVERoundAward,
                  RowsWhere(&StdGlobalPVERoundAward::group, battle.RoundAwardGroupId));
}
static TwoLists PrizesOf(const Row<StdGlobalPVERoundAward>& step) {
  return ReadLists(step, {"Personal{0}Reward", "Personal{0}RewardNum"}, {"HotRewardId{0}", "HotRewardCount{0}"});
}
static List<OperationReward> Rounds(const StdGlobalPVE& battle) {
  List<OperationReward> rewards;
  for (const auto& row : StepsOf(battle)) {
    // A step counts only if its first usual or first hot place is complete; prizes that begin at a
    // later place don't save it.
    const bool hasFirst = (row->Personal1Reward > 0 && row->Personal1RewardNum > 0) ||
                          (row->HotRewardId1 > 0 && row->HotRewardCount1 > 0);
    if (!hasFirst) continue;
    // PVERoundAward is a length of time for kByTime, and is shown as a timer; for the other types
    // it goes into the title as a plain number.
    const std::string title =
        battle.AwardType == kByTime
            ? Localise("ID_GlobalPveDefenceAwardDesc", GameUtil::FormatVavUzTimerString(row->PVERoundAward))
            : Localise("ID_GlobalPveRoundAward", row->PVERoundAward);
    // Tested on the list and not on the row's place, so the explanation lands on the first step
    // shown, even if earlier ones were skipped.
    const std::string about = rewards.empty() ? Localise("ID_GuardPveRoundAwardDesc") : "";
    rewards.push_back({title, about, PrizesOf(row).Both()});
  }
  return rewards;
}

static bool HasWon(const StdGlobalPVE& battle) {
  // A battle the server hasn't told about counts as not yet won.
  const auto* known = Datas<SocialTeam>().SocialPveInfoDic.TryGet(std::uint32_t(battle.Id));
  return known && (*known)->IsGetedFirstWinAwards;
}
static void AddByResult(List<OperationReward>& rewards, const StdGlobalPVE& battle) {
  // The one award id chosen here serves the sure prizes, the chances and the helpers' prizes
  // alike, so all three change together after the first victory.
  const bool isFirst = !HasWon(battle);
  const int award = isFirst ? battle.FirstWinAwardPropId : battle.AwardWinPropId;
  rewards.push_back({Localise(isFirst ? "ID_SocialPveAwardTitle5" : "ID_SocialPveAwardTitle6"),
                     Localise(isFirst ? "ID_SocialPveNomalAwardDesc1" : "ID_SocialPveNomalAwardDesc3"),
                     SureOf(award).Both()});
  rewards.push_back({Localise("ID_SocialPveAwardTitle7"), Localise("ID_SocialPveNomalAwardDesc2"), ChancesOf(award)});
  if (battle.AwardType == kByResult)
    rewards.push_back({Localise("ID_SocialPveAwardTitle8"), battle.Helpdesc, ForHelpers(award)});
}
static void AddGuarded(List<OperationReward>& rewards, const StdGlobalPVE& battle) {   // who has held out
  rewards.push_back({Localise("ID_SocialPveAwardTitle2"), Localise("ID_SocialPveNomalAwardDesc12"),
                     SureOf(battle.AwardWinPropId).Both()});
  rewards.push_back(
      {Localise("ID_SocialPveAwardTitle7"), Localise("ID_SocialPveNomalAwardDesc2"), ChancesOf(battle.AwardWinPropId)});
}
static void AddChart(List<OperationReward>& rewards, int award, const char* title, const char* about) {
  auto [sure, lucky] = SureOf(award);
  // SureOf marks everything from the hot columns as hot. For charts these columns hold the lucky
  // prizes, so the mark is taken off again.
  for (SocialPveRewardData& item : lucky) item.isHot = false;   // at any hour
  rewards.push_back({Localise(title), Localise(about), sure});
  rewards.push_back({Localise("ID_SocialPveAwardTitle10"), Localise("ID_SocialPveNomalAwardDesc2"), lucky});
}
static Items RollsOf(const Row<StdGlobalPVERollAward>& row, const char* idColumns, const char* countColumns) {
  if (!row) return {};
  const auto ids = GetPropertyList<std::int32_t>(row, idColumns),
             counts = GetPropertyList<std::int32_t>(row, countColumns);
  Items items;
  // Ids and counts are paired by place, up to the shorter of the two lists; a zero id is a gap and
  // doesn't end the reading, unlike in ReadLists.
  for (std::size_t i = 0; i < std::min(ids.size(), counts.size()); ++i)
    if (ids[i]) items.push_back({std::uint32_t(ids[i]), counts[i]});
  return items;
}
static void AddRolls(List<OperationReward>& rewards, const StdGlobalPVE& battle) {
  const auto row = FindMetaData<StdGlobalPVERollAward>(battle.RollAward);
  const auto titled = [](const char* kind) {
    return Format("{0} · {1}", Localise("ID_SocialPve_RollMode_AwardName"), Localise(kind));
  };
  const std::string about = Localise("ID_SocialPve_RollMode_AwardDesc");
  rewards.push_back(
      {titled("ID_SocialPveAwardTitle_RollMode_Must"), about, RollsOf(row, "MustAwardId_", "MustAwardCount_")});
  rewards.push_back(
      {titled("ID_SocialPveAwardTitle_RollMode_Random"), about, RollsOf(row, "RollAwardId_", "RollAwardCount_")});
}

List<OperationReward> RewardsOf(const StdGlobalPVE& battle) {
  List<OperationReward> rewards;
  if (battle.AwardType == kByResult || battle.AwardType == kFirstAndLater) {
    AddByResult(rewards, battle);
  } else if (battle.AwardType == kByOpening) {
    AddChart(rewards, battle.OpenAwardGroupId, "ID_SocialPveAwardTitle11", "ID_SocialPveTriggerRewardDesc1");
    AddChart(rewards, battle.AwardWinPropId, "ID_SocialPveAwardTitle14", "ID_SocialPveTriggerRewardDesc2");
  } else if (battle.AwardType >= kByRound && battle.AwardType <= kByLayer) {
    rewards = Rounds(battle);
    // Added after the steps, so the prizes for holding out stand below those for the minutes.
    if (battle.AwardType == kByTime) AddGuarded(rewards, battle);
  }
  // Rolls don't depend on AwardType: a battle of a type not handled above can still show them.
  if (battle.RollSwitch) AddRolls(rewards, battle);
  // The helpers above add their groups without looking whether anything is in them; here the empty
  // ones go, so that no title stands alone.
  std::erase_if(rewards, [](auto& reward) { return reward.items.empty(); });
  return rewards;
}

static Items FixedPreview(int award) {   // what may be won, where nothing is sure
  const auto row = FindMetaData<StdGlobalPVEAward>(award);
  // Only the first place is looked at. If it is filled, the usual sure prizes are shown without
  // the hot ones; otherwise the chances are.
  const bool isSure = row && row->MustAwardId_1 > 0 && row->MustAwardCount_1 > 0;
  return isSure ? SureOf(award).usual : ChancesOf(award);
}
static bool AwaitsFirstVictory(const StdGlobalPVE& battle) {
  const bool paysMoreAtFirst =
      battle.PVEType == kRaids || battle.PVEType == kLeaderOfTheWeek || battle.PVEType == kMasters;
  // Contains is needed because HasWon is also false for an unknown battle. Until the server has
  // told of it, the preview shows the usual prize, while RewardsOf already shows the one for a
  // first victory.
  return paysMoreAtFirst && Datas<SocialTeam>().SocialPveInfoDic.Contains(std::uint32_t(battle.Id)) && !HasWon(battle);
}
List<SocialPveRewardData> PreviewOf(const StdGlobalPVE& battle) {
  switch (battle.AwardType) {
    case kByResult:
    case kFirstAndLater:
      return FixedPreview(AwaitsFirstVictory(battle) ? battle.FirstWinAwardPropId : battle.AwardWinPropId);
    case kByOpening: return FixedPreview(battle.OpenAwardGroupId);
    case kByRound:
    case kByTime:
    case kByLayer: {
      const auto steps = StepsOf(battle);
      return steps.empty() ? Items() : PrizesOf(steps.back()).usual;
    }
    default: return {};
  }
}
