// Some battles pay by their result, others by waves, by minutes, or to whoever opened them.
#include "social/teams/operations/operation_rewards.h"

#include "core/text/durations.h"
#include "data/global/social/social_team.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_GLOBAL_PVE.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdGlobalPVEAward.h"
#include "tables/StdGlobalPVEHelpAward.h"
#include "tables/StdGlobalPVERollAward.h"
#include "tables/StdGlobalPVERoundAward.h"

namespace {
enum AwardType { kByResult = 1, kByRound, kByTime, kByLayer, kFirstAndLater = 6, kByOpening };
}
using Items = List<SocialPveRewardData>;

static void AddColumns(Items& items, const auto& row, const char* ids, const char* counts, bool isHot = false) {
  if (!row) return;
  for (int i = 1;; ++i) {
    const int id = NumberedColumn(row, ids, i), count = NumberedColumn(row, counts, i);
    if (id < 1) return;
    if (count > 0) items.push_back({std::uint32_t(id), count, isHot});
  }
}

static Items SureOf(int award) {
  const auto row = GetMetaData<StdGlobalPVEAward>(award, false);
  Items items;
  AddColumns(items, row, "MustAwardId_", "MustAwardCount_");
  AddColumns(items, row, "HotAwardId", "HotAwardCount", true);
  return items;
}
static Items ChancesOf(int award) {
  const auto row = GetMetaData<StdGlobalPVEAward>(award, false);
  Items items;
  AddColumns(items, row, "AccessAwardId_", "AccessAwardCount_");
  for (std::size_t i = 0; i < items.size(); ++i) items[i].isHot = NumberedColumn(row, "hotweight_", int(i) + 1) > 0;
  return items;
}
static Items ForHelpers(int award) {
  const auto row = FirstRow<StdGlobalPVEHelpAward>(
      [=](const StdGlobalPVEHelpAward& help) { return help.Id / 100 == award && help.TopAwardShow == 1; });
  Items items;
  AddColumns(items, row, "AwardId", "Count");
  AddColumns(items, row, "HotAwardId", "HotCount", true);
  return items;
}

static List<OperationReward> Rounds(const StdGlobalPVE& battle) {
  List<OperationReward> rewards;
  for (const auto& row : SortedBy(&StdGlobalPVERoundAward::PVERoundAward,
                                  RowsWhere(&StdGlobalPVERoundAward::group, battle.RoundAwardGroupId))) {
    Items items;
    AddColumns(items, row, "HotRewardId", "HotRewardCount", true);
    Items own;
    for (int i = 1; i <= 10; ++i) {
      const Any id = GetProperty(row, Format("Personal{0}Reward", i)),
                count = GetProperty(row, Format("Personal{0}RewardNum", i));
      const auto *item = id.TryGet<std::int32_t>(), *number = count.TryGet<std::int32_t>();
      if (item && number && *item > 0 && *number > 0) own.push_back({std::uint32_t(*item), *number});
    }
    own.insert(own.end(), items.begin(), items.end());
    const std::string title =
        battle.AwardType == kByTime
            ? Localise("ID_GlobalPveDefenceAwardDesc", GameUtil::FormatVavUzTimerString(row->PVERoundAward))
            : Localise("ID_GlobalPveRoundAward", row->PVERoundAward);
    const std::string about = rewards.empty() ? Localise("ID_GuardPveRoundAwardDesc") : "";
    if (!own.empty()) rewards.push_back({title, about, own});
  }
  return rewards;
}

static bool HasWon(const StdGlobalPVE& battle) {
  const auto* known = Datas<SocialTeam>().SocialPveInfoDic.TryGet(std::uint32_t(battle.Id));
  return known && (*known)->IsGetedFirstWinAwards;
}
static void AddByResult(List<OperationReward>& rewards, const StdGlobalPVE& battle) {
  const bool isFirst = !HasWon(battle);
  const int award = isFirst ? battle.FirstWinAwardPropId : battle.AwardWinPropId;
  rewards.push_back({Localise(isFirst ? "ID_SocialPveAwardTitle5" : "ID_SocialPveAwardTitle6"),
                     Localise(isFirst ? "ID_SocialPveNomalAwardDesc1" : "ID_SocialPveNomalAwardDesc3"), SureOf(award)});
  rewards.push_back({Localise("ID_SocialPveAwardTitle7"), Localise("ID_SocialPveNomalAwardDesc2"), ChancesOf(award)});
  if (battle.AwardType == kByResult)
    rewards.push_back({Localise("ID_SocialPveAwardTitle8"), battle.Helpdesc, ForHelpers(award)});
}
static void AddGuarded(List<OperationReward>& rewards, const StdGlobalPVE& battle) {   // who has held out
  rewards.push_back(
      {Localise("ID_SocialPveAwardTitle2"), Localise("ID_SocialPveNomalAwardDesc12"), SureOf(battle.AwardWinPropId)});
  rewards.push_back(
      {Localise("ID_SocialPveAwardTitle7"), Localise("ID_SocialPveNomalAwardDesc2"), ChancesOf(battle.AwardWinPropId)});
}
static void AddChart(List<OperationReward>& rewards, int award, const char* title, const char* about) {
  const auto row = GetMetaData<StdGlobalPVEAward>(award, false);
  Items sure, lucky;   // at any hour
  AddColumns(sure, row, "MustAwardId_", "MustAwardCount_");
  AddColumns(lucky, row, "HotAwardId", "HotAwardCount");
  rewards.push_back({Localise(title), Localise(about), sure});
  rewards.push_back({Localise("ID_SocialPveAwardTitle10"), Localise("ID_SocialPveNomalAwardDesc2"), lucky});
}
static void AddRolls(List<OperationReward>& rewards, const StdGlobalPVE& battle) {
  const auto row = GetMetaData<StdGlobalPVERollAward>(battle.RollAward, false);
  Items sure, lucky;
  AddColumns(sure, row, "MustAwardId_", "MustAwardCount_");
  AddColumns(lucky, row, "RollAwardId_", "RollAwardCount_");
  const auto titled = [](const char* kind) {
    return Format("{0} · {1}", Localise("ID_SocialPve_RollMode_AwardName"), Localise(kind));
  };
  const std::string about = Localise("ID_SocialPve_RollMode_AwardDesc");
  rewards.push_back({titled("ID_SocialPveAwardTitle_RollMode_Must"), about, sure});
  rewards.push_back({titled("ID_SocialPveAwardTitle_RollMode_Random"), about, lucky});
}

List<OperationReward> RewardsOf(const StdGlobalPVE& battle) {
  List<OperationReward> rewards;
  if (battle.AwardType == kByResult || battle.AwardType == kFirstAndLater) {
    AddByResult(rewards, battle);
  } else if (battle.AwardType == kByOpening) {
    AddChart(rewards, battle.OpenAwardGroupId, "ID_SocialPveAwardTitle11", "ID_SocialPveTriggerRewardDesc1");
    AddChart(rewards, battle.AwardWinPropId, "ID_SocialPveAwardTitle14", "ID_SocialPveTriggerRewardDesc2");
  } else {
    rewards = Rounds(battle);
    if (battle.AwardType == kByTime) AddGuarded(rewards, battle);
  }
  if (battle.RollSwitch) AddRolls(rewards, battle);
  std::erase_if(rewards, [](auto& reward) { return reward.items.empty(); });
  return rewards;
}
List<SocialPveRewardData> PreviewOf(const StdGlobalPVE& battle) {
  const auto steps = Rounds(battle), all = steps.empty() ? RewardsOf(battle) : steps;
  return all.empty() ? Items() : steps.empty() ? all.front().items : all.back().items;
}
