// What rankings pay: a reward for each band of ranks.
#pragma once
#include "data/global/store.h"

namespace PROTO_RANKING {
struct TRankRewardData;
}

inline namespace GlobalDatas {
struct RankRewards : Facet {
  using Band = PROTO_RANKING::TRankRewardData;

  Dict<std::uint32_t, Ref<Band>> StdRankingDatas;   // by ID

  // rankingType: ERankingType. Without activity, or with -1: of any.
  Ref<Band> GetStdRankReward(std::uint32_t rank, int rankingType) const;
  Ref<Band> GetStdRankReward(std::uint32_t rank, int rankingType, int activityId) const;
  int GetStdRankRewardRankMax(int rankingType) const;   // where its last band begins; 0: there is none
  int GetStdRankRewardRankMax(int rankingType, int activityId) const;
  List<Ref<Band>> GetStdRankRewardsByType(int rankingType, int activityId = -1) const;
};
}
