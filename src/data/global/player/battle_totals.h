// What the server counts of the player's battles: in all, by type of ship, and by mode.
#pragma once
#include <array>

#include "data/global/store.h"

namespace PROTO_WARSHIP {
struct TSM_QUERY_ADEPT;
struct TSM_TOTAL;
struct TSM_TOTAL_CLASSIFY;
}

inline namespace GlobalDatas {
struct BattleTotals : Facet {
  using Classified = PROTO_WARSHIP::TSM_TOTAL_CLASSIFY;

  Dict<int, std::array<std::int64_t, 52>> UserInfoTotals;   // by ETotalType, then by EWarshipFightTotal
  void Update(const PROTO_WARSHIP::TSM_TOTAL& msg);
  std::int64_t GetTotal(int totalType, int total) const;   // 0: not told

  List<Ref<Classified>> TotalClassifyList;   // one for each type, kind of match and kind of battle
  void AddTotalClassifyItem(const Ref<Classified>& item);
  std::uint64_t GetPVPRankNum() const;   // ranked battles today

  Ref<PROTO_WARSHIP::TSM_QUERY_ADEPT> AdeptWarship;   // the player's best ship; none: not asked for yet
};
}
