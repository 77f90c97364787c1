// One jackpot: draws from a pool that all players share, and extra rewards for many draws.
#pragma once
#include "data/global/store.h"

struct StdJackpotRewardEx;
namespace PROTO_JACKPOT {
struct TJackpotItem;
struct TLogUnit;
}

inline namespace GlobalDatas {
struct JackPotData {
  std::uint32_t ActivityID = 0, Count = 0, Rounds = 0, LuckyValue = 0;
  std::uint32_t CountOfRewardEx = 0;      // draws that count for the extra rewards
  std::uint32_t NextResetTime = 0;        // of the extra rewards, in Unix seconds
  std::uint32_t JackpotNum = 0;           // what is in the pool
  Ref<PROTO_JACKPOT::TLogUnit> TopRole;   // who won most in this period
  List<Ref<PROTO_JACKPOT::TJackpotItem>> JackpotItem;
  List<Ref<PROTO_JACKPOT::TLogUnit>> LogList;
  List<std::uint32_t> RewardExRecords;   // extra rewards that were taken

  List<Row<StdJackpotRewardEx>> JackPotRewardExs() const;   // of this activity, by index
  bool GetRewardExRecordsGetState(std::uint32_t id) const { return RewardExRecords.Contains(id); }
};
}
