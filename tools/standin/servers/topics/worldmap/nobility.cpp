// Ranks of nobility: merit raises them, and each pays once.
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_SOCIAL_SLG_PEERAGE.h"
#include "tables/StdSLGEffect.h"
#include "tables/StdSLGNobilityRank.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/topics/social/letters.h"
#include "tools/standin/servers/topics/worldmap/countries.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/strangers.h"
using namespace PROTO_SOCIAL_SLG_PEERAGE;

namespace standin {
static TPeerageInfo& PeerageOf(Room& captain) {
  auto& info = captain.Kept(SCM_PEERAGE_INFO).PersionInfo;
  // Made at the first use, with rank 1 and its reward unclaimed. What is returned is the kept one,
  // so changes to it stay.
  if (!info) info = TPeerageInfo{.PeerageID = 1, .status = RewardStatus_NotGet};
  return *info;
}
std::uint32_t TitleOf(Room& captain) { return PeerageOf(captain).PeerageID; }
static Row<StdSLGNobilityRank> TitleRow(Room& captain) {
  return FindMetaData<StdSLGNobilityRank>(int(TitleOf(captain)));
}
static std::map<std::uint32_t, std::uint32_t> GoodsOf(const Row<StdSLGNobilityRank>& title, const char* items,
                                                      const char* counts) {
  const auto kinds = GetPropertyList<std::int32_t>(title, items),
             numbers = GetPropertyList<std::int32_t>(title, counts);
  std::map<std::uint32_t, std::uint32_t> goods;
  // Items and counts go by the same position, and an item of 0 is a gap. Items 7, 0, 7 with counts
  // 2, 0, 3 make five of item 7.
  for (std::size_t i = 0; i < kinds.size(); ++i)
    if (kinds[i] > 0) goods[std::uint32_t(kinds[i])] += std::uint32_t(numbers[i]);
  return goods;
}
static void TellPeerage(Room& captain) {
  // Called for what it does: without it a new captain's message would have no PersionInfo.
  PeerageOf(captain);
  captain.Send(SCM_PEERAGE_INFO, captain.Kept(SCM_PEERAGE_INFO));
}
void EarnMerit(Room& captain, std::uint32_t merit) {
  constexpr std::uint32_t kPromoted = 4;   // a letter, with what he hasn't claimed in time
  TPeerageInfo& own = PeerageOf(captain);
  // Raised once, for him and his country alike, so callers pass the plain amount.
  merit = Raised(captain, Boost::Merit, merit);
  own.Exp += merit;
  CountForCountry(captain, merit);
  // Exp isn't set back, and much merit at once can pass several ranks: with MaxExp of 100 and then
  // 300, 350 goes up two. The last rank has no row after it and stays.
  for (auto title = TitleRow(captain);
       title && int(own.Exp) >= title->MaxExp && FindMetaData<StdSLGNobilityRank>(title->Id + 1);
       title = TitleRow(captain)) {
    // Has to come before the rank goes up: this is the reward of the rank he leaves, which
    // RewardPeer will no longer give.
    if (own.status == RewardStatus_NotGet) WriteLetter(captain, kPromoted, {}, GoodsOf(title, "RewardItem", "Count"));
    ++own.PeerageID;
    own.status = RewardStatus_NotGet;
  }
  captain.Send(SCM_PEERAGE_UPDATE, {.PersionInfo = own});
}
static void RewardPeer(Room& captain, const TCSM_PEERAGE_GETREWARD& ask) {
  TPeerageInfo& own = PeerageOf(captain);
  const auto rank = FindMetaData<StdSLGNobilityRank>(int(own.PeerageID));
  // Only the present rank's reward can be claimed, and only once.
  if (!rank || ask.PeerageID != own.PeerageID || own.status != RewardStatus_NotGet)
    return captain.Send(SCM_PEERAGE_ERROR, {.Error = PROTO_ERROR::eError_Peerage_GetedReward});
  GiveAll(captain, rank, "RewardItem", "Count");
  own.status = RewardStatus_Geted;
  captain.Send(SCM_PEERAGE_GETREWARD, {.PeerageID = own.PeerageID, .status = own.status});
}

static void PayStipend(Room& captain) {
  constexpr std::uint32_t kStipend = 55;   // a letter
  const auto title = TitleRow(captain);
  if (!CountryOf(captain) || !title) return;
  auto goods = GoodsOf(title, "DayRewardItem", "DayCount");
  for (auto& [item, count] : goods) count = Raised(captain, Boost::Stipend, count);
  WriteLetter(captain, kStipend, {ToText(title->Id)}, goods);
}
static int RaisedByTitle(Room& captain, Boost kind) {
  // For other boosts, or without a country, the rank adds nothing and isn't looked up.
  const auto title = kind == Boost::WarOrders && CountryOf(captain) ? TitleRow(captain) : Row<StdSLGNobilityRank>();
  const auto effect = title ? FindMetaData<StdSLGEffect>(title->Addition1) : Row<StdSLGEffect>();
  return effect && effect->EffectType == int(kind) ? effect->EffectValue : 0;
}
const Boosts kTitles{RaisedByTitle};

static void TellRanking(Room& captain, const TCSM_PEERAGE_RANK& ask) {   // his own place goes by his merit, too
  using PROTO_SOCIAL_SLG_PEERAGE::TRankRow;                              // countries have one, too
  constexpr std::uint32_t kLength = 40, kMost = 12000;
  List<TRankRow> all{{.PlayerId = captain.role, .Exp = PeerageOf(captain).Exp}};
  // Merit falls from 12000 for the first stranger to 6000 for the thirteenth and 2823 for the
  // last.
  for (std::uint32_t i = 1; i <= kLength; ++i)
    all.push_back({.PlayerId = Stranger(i % 40).role_id, .Exp = kMost * 12 / (11 + i)});
  // He was put in first and the sort is stable, so he comes before a stranger with equal merit.
  std::ranges::stable_sort(all, std::greater(), &TRankRow::Exp);
  TSCM_PEERAGE_RANK page;
  // Rank_Start is the place before the first one wanted: 0 and 10 give places 1 to 10. With him
  // there are 41 in the list, and whoever is last isn't shown.
  const std::uint32_t before = std::min(ask.Rank_Start, kLength), last = std::min(ask.Rank_Stop, kLength);
  for (std::uint32_t place = before + 1; place <= last; ++place) {
    all[place - 1].RankId = place;
    page.Row.push_back(all[place - 1]);
  }
  captain.Send(SCM_PEERAGE_RANK, page);
}

const Event kStipends{EachMorning, PayStipend};
const Answers kNobility{
    {CSM_PEERAGE_INFO, TellPeerage}, {CSM_PEERAGE_GETREWARD, RewardPeer}, {CSM_PEERAGE_RANK, TellRanking}};
}
