// Ranks of nobility: merit raises them, and each pays once.
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_SOCIAL_SLG_PEERAGE.h"
#include "tables/StdSLGNobilityRank.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/strangers.h"
using namespace PROTO_SOCIAL_SLG_PEERAGE;

namespace standin {
static TPeerageInfo& PeerageOf(Room& captain) {
  auto& info = captain.Kept(SCM_PEERAGE_INFO).PersionInfo;
  if (!info) info = TPeerageInfo{.PeerageID = 10, .Exp = 5100, .ActivityValue = 0, .status = RewardStatus_NotGet};
  return *info;
}
static void TellPeerage(Room& captain) {
  PeerageOf(captain);
  captain.Send(SCM_PEERAGE_INFO, captain.Kept(SCM_PEERAGE_INFO));
}
void EarnMerit(Room& captain, std::uint32_t merit) {
  TPeerageInfo& own = PeerageOf(captain);
  own.Exp += merit;
  const auto rank = GetMetaData<StdSLGNobilityRank>(int(own.PeerageID), false);
  if (rank && int(own.Exp) >= rank->MaxExp && GetMetaData<StdSLGNobilityRank>(int(own.PeerageID) + 1, false))
    ++own.PeerageID, own.status = RewardStatus_NotGet;
  captain.Send(SCM_PEERAGE_UPDATE, {.PersionInfo = own});
}
static void RewardPeer(Room& captain, const TCSM_PEERAGE_GETREWARD& ask) {
  TPeerageInfo& own = PeerageOf(captain);
  const auto rank = GetMetaData<StdSLGNobilityRank>(int(own.PeerageID), false);
  if (!rank || ask.PeerageID != own.PeerageID || own.status != RewardStatus_NotGet)
    return captain.Send(SCM_PEERAGE_ERROR, {.Error = PROTO_ERROR::eError_Peerage_GetedReward});
  GiveAll(captain, rank, "RewardItem", "Count");
  own.status = RewardStatus_Geted;
  captain.Send(SCM_PEERAGE_GETREWARD, {.PeerageID = own.PeerageID, .status = own.status});
}

static void TellRanking(Room& captain, const TCSM_PEERAGE_RANK& ask) {
  constexpr std::uint32_t kLength = 40, kOwnPlace = 23;
  TSCM_PEERAGE_RANK page;
  for (std::uint32_t place = ask.Rank_Start + 1; place <= std::min(ask.Rank_Stop, kLength); ++place) {
    const bool isOwn = place == kOwnPlace;
    const std::uint32_t exp = PeerageOf(captain).Exp;
    page.Row.push_back(TRankRow{
        .PlayerId = isOwn ? captain.role : ToText(Stranger(place % 40).role_id),
        .RankId = place,
        .Exp = place < kOwnPlace ? exp + (kOwnPlace - place) * 830 : exp - std::min(exp, (place - kOwnPlace) * 210)});
  }
  captain.Send(SCM_PEERAGE_RANK, page);
}

const Answers kNobility{
    {CSM_PEERAGE_INFO, TellPeerage}, {CSM_PEERAGE_GETREWARD, RewardPeer}, {CSM_PEERAGE_RANK, TellRanking}};
}
