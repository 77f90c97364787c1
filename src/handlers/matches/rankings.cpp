// Passes rankings on to whoever shows them, and keeps what they pay.
#include "handlers/matches/rankings.h"

#include "core/doors/toasts.h"
#include "data/global/matches/clan_war.h"
#include "data/global/matches/rank_rewards.h"
#include "data/global/matches/season.h"
#include "data/global/social/red_packets.h"
#include "handlers/send_and_wait.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_RANKING.h"
#include "messages/PROTO_RED_PACKET.h"
using namespace PROTO_RANKING;

// Turns questions about rankings into commands and hands the answers to the screens by
// notifications. Most results pass straight through; a few kinds leave a copy in the season or
// clan war data first. Reward bands and the award time are stored without a notification. Most
// questions put up the waiting window, and the handlers marked HideWaiting at the end take it away
// again, also after an error.
inline namespace NetDataReceiver_Depot {
// Body is deduced from the command alone. type_identity_t keeps the second argument out of the
// deduction, which lets callers pass a plain braced list.
template <class Body>
static void Ask(ToServer<Body> command, const std::type_identity_t<Body>& body, bool showWaitingUI) {
  showWaitingUI ? SendAndWait(command, body) : Send(command, body);
}
void SendToServerHeadRankingData(int Type, int BeginRank, int Count, bool showWaitingUI) {
  // The numbers become unsigned on the way: a BeginRank of -1 would be sent as 4294967295, so
  // callers must keep them at 0 or above.
  Ask(CM_RANKING_ASK,
      {.ranking_type = std::uint32_t(Type), .begin_rank = std::uint32_t(BeginRank), .count = std::uint32_t(Count)},
      showWaitingUI);
}
// Chosen by the number of arguments: two ask for a part of a list, three or four for a range of
// places.
void SendToServerHeadRankingData(int Type, int childID) {
  SendAndWait(CM_RANKING_ASK_TEMPLATE_1, {.ranking_type = std::uint32_t(Type), .child_id = std::uint32_t(childID)});
}
void SendToServerHeadRankingDataSimple2(int Type, int BeginRank, int Count) {
  SendAndWait(
      CM_RANKING_ASK_TEMPLATE_2,
      {.ranking_type = std::uint32_t(Type), .begin_rank = std::uint32_t(BeginRank), .count = std::uint32_t(Count)});
}
void SendToServerHeadRankingDataSimple3(int Type, int BeginRank, int Count, const List<std::uint32_t>& param) {
  SendAndWait(CM_RANKING_ASK_TEMPLATE_3, {.ranking_type = std::uint32_t(Type),
                                          .begin_rank = std::uint32_t(BeginRank),
                                          .count = std::uint32_t(Count),
                                          .params = param});
}
void SenToServerModifyCustomContent(int type, const std::string& customValue, std::uint32_t index) {
  SendAndWait(CM_MODIFY_CUSTOM_CONTENT,
              {.ranking_type = ERankingType(type), .index = index, .custom_value = customValue});
}

static void OnReceiveHandleRankData(const TSM_RANKING_RESULT& msg) {
  // What is kept is written before the notification below, so listeners can rely on it. The three
  // ladder kinds share one field, so the latest answer replaces the one before. Other kinds match
  // no case and are only passed on.
  switch (msg.ranking_type) {
    case eRankingType_Ladder_Match_Rank:
    case eRankingType_Ladder_Match_Rank_Role:
    case eRankingType_Ladder_Match_Rank_Team: Datas<Season>().MatchPushRankResult = msg; break;
    case eRankingType_FleetClanWars_Role_Mix_1: Datas<ClanWar>().ClanWarsBattleRank = msg.own_rank; break;
  }
  OnReceiveRankData(msg);
}
static void OnReceiveHandleRoleRankData() {}   // nobody asks for it
static void OnReceiveHandleRankDataSimple(const TSM_RANKING_RESULT_TEMPLATE_1& msg) { OnReceiveRankDataSimple(msg); }
static void OnReceiveHandleRankDataSimple2(const TSM_RANKING_RESULT_TEMPLATE_2& msg) { OnReceiveRankDataSimple2(msg); }
static void OnReceiveHandleRankDataSimple3(const TSM_RANKING_RESULT_TEMPLATE_3& msg) { OnReceiveRankDataSimple3(msg); }
static void OnReceiveHandleRankUpdateCustomContent(const TSM_UPDATE_CUSTOM_CONTENT& msg) {
  OnReceiveRankUpdateCustomContent(msg);
}
static void OnReceiveHandleRankRewardData(const TSM_RANK_REWARD_DATA& msg) {
  // Bands are stored by ID: a repeated ID replaces the old band, and bands that the message
  // doesn't name stay.
  for (const auto& band : msg.RewardDatas) Datas<RankRewards>().StdRankingDatas[band->ID] = band;
}
static void OnReceiveHandleRankAwardTime(const PROTO_RED_PACKET::TSM_RANKAWARDTIME& msg) {
  Datas<RedPackets>().RankAwardTime = std::int64_t(msg.time);
}
static void OnReceiveHandleRankError(const TSM_RANKING_ERROR& msg) {
  // RankEnd brings no message to the player, but the notification still goes out, so a screen that
  // waits for more places learns that none will come.
  if (msg.error != PROTO_ERROR::eError_Ranking_RankEnd) ShowErrorMsg(msg.error);
  OnReceiveRankError();
}

// An answer to a question sent with SendAndWait needs HideWaiting here, or the waiting window
// would stay. The reward bands and the award time have no such question.
const Handlers kRankings{
    {SM_RANKING_RESULT, OnReceiveHandleRankData, HideWaiting},
    {SM_RANKING_RESULT_ROLE, OnReceiveHandleRoleRankData, HideWaiting},
    {SM_RANKING_RESULT_TEMPLATE_1, OnReceiveHandleRankDataSimple, HideWaiting},
    {SM_RANKING_RESULT_TEMPLATE_2, OnReceiveHandleRankDataSimple2, HideWaiting},
    {SM_RANKING_RESULT_TEMPLATE_3, OnReceiveHandleRankDataSimple3, HideWaiting},
    {SM_UPDATE_CUSTOM_CONTENT, OnReceiveHandleRankUpdateCustomContent, HideWaiting},
    {SM_RANK_REWARD_DATA, OnReceiveHandleRankRewardData},
    {PROTO_RED_PACKET::SM_RANKAWARDTIME, OnReceiveHandleRankAwardTime},
    {SM_RANKING_ERROR, OnReceiveHandleRankError, HideWaiting},
};
}
