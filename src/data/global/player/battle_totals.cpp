// Adds up what the server counts of battles.
#include "data/global/player/battle_totals.h"

#include <ranges>

#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
using namespace WARSHIP;

// Keeps two sets of counts. Those by type sit in arrays indexed by id, where a message overwrites
// just the ids it names and ids from 52 on are dropped. The classified ones stay as the server's
// own records, and news for a type, match and battle already in the list is merged into the record
// held there, so that GetPVPRankNum can sum over the list without counting a combination twice.
void BattleTotals::Update(const PROTO_WARSHIP::TSM_TOTAL& msg) {
  auto& totals = UserInfoTotals[msg.TotalType];
  for (const auto& total : msg.Totals)
    if (total->total_id < totals.size()) totals[total->total_id] = std::int64_t(total->total_value);
}
std::int64_t BattleTotals::GetTotal(int type, int total) const {
  const auto* totals = UserInfoTotals.TryGet(type);
  // The total must be below 52, as at() throws beyond the array.
  return totals ? totals->at(total) : 0;
}

static void Merge(const PROTO_WARSHIP::TSM_TOTAL_CLASSIFY& news, PROTO_WARSHIP::TSM_TOTAL_CLASSIFY& known) {
  for (const auto& total : news.Totals) {
    const auto same = std::ranges::find_if(known.Totals, [&](auto& old) { return old->total_id == total->total_id; });
    if (same != known.Totals.end())
      *same = total;
    else
      known.Totals.push_back(total);
  }
}
void BattleTotals::AddTotalClassifyItem(const Ref<Classified>& item) {
  for (const Ref<Classified>& known : TotalClassifyList)
    if (known->TotalType == item->TotalType && known->MatchMode == item->MatchMode &&
        known->BattleType == item->BattleType)
      return Merge(*item, *known);
  TotalClassifyList.push_back(item);
}

constexpr std::uint32_t kRanked = 2;   // MatchMode
std::uint64_t BattleTotals::GetPVPRankNum() const {
  std::uint64_t count = 0;
  for (const Ref<Classified>& known : TotalClassifyList)
    if (known->TotalType == E_TOTAL_TYPE_Global && known->MatchMode == kRanked)
      for (const auto& total : known->Totals)
        if (total->total_id == E_WARSHIP_TOTAL_Today_Fight_Normal) count += total->total_value;
  return count;
}
