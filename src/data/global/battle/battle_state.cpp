// Keeps rounds, hints and gifts of a battle.
#include "data/global/battle/battle_state.h"

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdBuffIcon.h"
using namespace PROTO_ARENA_LOGIC;

void RollRewards::SetRollRewardList(const List<Ref<TRollReward>>& rewards) {
  RollRewardList = rewards;
  Sort(RollRewardList, [](auto& a, auto& b) { return a->Round < b->Round; });
}
void RollRewards::UpdateRollRewardInfo(const Ref<TRollReward>& reward) {
  if (GetRollRewardInfoByRound(reward->Round)) PutBy(RollRewardList, reward, &TRollReward::Round);
}
void RollRewards::AddRollReportFrom(const TSM_ROLL_REPORTFROM& report) { RollReportFromList.push_back(report); }
Ref<TRollReward> RollRewards::GetRollRewardInfoByRound(std::uint32_t round) const {
  return FindBy(RollRewardList, &TRollReward::Round, round);
}
static Ref<TRollReward> FirstOpen(const List<Ref<TRollReward>>& rewards) {
  for (const auto& reward : rewards)
    if (reward->RollType <= ReportFromType_GiveUp) return reward;
  return nullptr;
}
std::uint32_t RollRewards::GetCurRollRewardRound() const {
  const auto open = FirstOpen(RollRewardList);
  return open ? open->Round : 1;
}
bool RollRewards::RollRewardRoundCompleted() const { return !FirstOpen(RollRewardList); }

std::uint32_t FlowersAndEggs::GetFlowerNum(const std::string& player) const { return ValueAt(Flower, player); }
std::uint32_t FlowersAndEggs::GetEggNum(const std::string& player) const { return ValueAt(Egg, player); }

List<Row<StdBuffIcon>> GlobalDatas::GetStdBuffIcons() { return EveryRow<StdBuffIcon>(); }
bool GlobalDatas::BuffIsBad(const std::string& icon) {
  const auto bad = RowsWhere(&StdBuffIcon::bad, 1);
  return std::any_of(bad.begin(), bad.end(), [&](auto& row) { return row->Icon == icon; });
}
