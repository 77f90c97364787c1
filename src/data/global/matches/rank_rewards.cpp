// Finds the band that a rank falls into.
#include "data/global/matches/rank_rewards.h"

#include "messages/PROTO_RANKING.h"
using PROTO_RANKING::TRankRewardData;

// Picks the bands of one ranking type, and of one activity unless that is -1, then searches them
// for a rank or for the last band's start. BandsOf does the filtering for every public method, and
// Holds judges a single band.
constexpr int kAnyActivity = -1;

static List<Ref<TRankRewardData>> BandsOf(const RankRewards& rewards, int type, int activity) {
  List<Ref<TRankRewardData>> bands;
  for (const auto& [id, band] : rewards.StdRankingDatas)
    if (int(band->RankType) == type && (activity == kAnyActivity || int(band->ActivityID) == activity))
      bands.push_back(band);
  return bands;
}
// RankMax is the better end, and thus the smaller number.
static bool Holds(const TRankRewardData& band, std::uint32_t rank) {
  // With RankMax 4 and RankMin 10, ranks 4 to 10 fit. The equality tests matter when the ends are
  // swapped: then 4 and 10 still fit, but nothing between them.
  return (band.RankMax <= rank && rank <= band.RankMin) || rank == band.RankMin || rank == band.RankMax;
}

Ref<TRankRewardData> RankRewards::GetStdRankReward(std::uint32_t rank, int type, int activity) const {
  for (const auto& band : BandsOf(*this, type, activity))
    if (Holds(*band, rank)) return band;
  return nullptr;
}
Ref<TRankRewardData> RankRewards::GetStdRankReward(std::uint32_t rank, int type) const {
  return GetStdRankReward(rank, type, kAnyActivity);
}
int RankRewards::GetStdRankRewardRankMax(int type, int activity) const {
  // Stays 0 if no band matches. Bands 1 to 3, 4 to 10 and 11 to 50 give 11.
  std::uint32_t last = 0;
  for (const auto& band : BandsOf(*this, type, activity)) last = std::max(last, band->RankMax);
  return int(last);
}
int RankRewards::GetStdRankRewardRankMax(int type) const { return GetStdRankRewardRankMax(type, kAnyActivity); }
List<Ref<TRankRewardData>> RankRewards::GetStdRankRewardsByType(int type, int activity) const {
  return BandsOf(*this, type, activity);
}
