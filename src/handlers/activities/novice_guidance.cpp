/*
 * Keeps the ships and rewards of the beginners' guidance in Datas<NoviceGuidance>() and sends the
 * requests about them. A full list and a single update go through the same store method, once for
 * each entry or just once, so both are merged by the same rules. Notifications follow the store,
 * and the ships share one while the rewards have two. The start of a guidance battle is sent as a
 * message of PROTO_MATCH, and no handler in this table takes an answer to it.
 */
#include "handlers/activities/novice_guidance.h"

#include "core/doors/toasts.h"
#include "data/global/activities/beginners.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_NOVICE_GUIDANCE.h"
#include "net/codec/handlers.h"
#include "tables/StdNoviceGuidanceRound.h"
using namespace PROTO_NOVICE_GUIDANCE;

inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleGuidanceWarShipInfo(const TSM_NOVICE_GUIDANCE_WARSHIP_INFO& msg) {
  // Entries are merged one at a time and not swapped in as a whole list. The notification waits
  // for the end of the loop, so listeners see all ships updated at once.
  for (const auto& info : msg.WarshipInfo) Datas<NoviceGuidance>().UpdateGuidanceWarshipInfo(info);
  OnGuidanceWarShipUpdate();
}
static void OnReceiveHandleGuidanceWarShipUpdate(const TSM_NOVICE_GUIDANCE_WARSHIP_UPDATE& msg) {
  Datas<NoviceGuidance>().UpdateGuidanceWarshipInfo(msg.WarshipInfo);
  OnGuidanceWarShipUpdate();
}
static void OnReceiveHandleGuidanceGetRewardInfo(const TSM_NOVICE_GUIDANCE_GETREWARD_INFO& msg) {
  // Same pattern as for the ships, but a list of rewards and a single change raise different
  // notifications. A screen that shows rewards has to listen to both.
  for (const auto& status : msg.RewardStatus) Datas<NoviceGuidance>().UpdateGuidanceRewardInfo(status);
  OnGuidanceGetRewardInfo();
}
static void OnReceiveHandleGuidanceGetRewardUpdate(const TSM_NOVICE_GUIDANCE_GETREWARD_UPDATE& msg) {
  Datas<NoviceGuidance>().UpdateGuidanceRewardInfo(msg.RewardStatus);
  OnGuidanceGetRewardUpdate();
}
static void OnReceiveHandleGuidanceWarShipError(const TSM_NOVICE_GUIDANCE_WARSHIP_ERROR& msg) {
  ForceErrorMsg(msg.Error);
}

void OnSendToServerGuidanceWarShipInfo() { Send(CM_NOVICE_GUIDANCE_WARSHIP_INFO); }
// The type is an int here but unsigned in the message, and braces do not allow that narrowing
// without the cast. It must not be negative: -1 would be sent as 4294967295.
void OnSendToServerGuidanceUnlockWarShip(int shipType) {
  Send(CM_NOVICE_GUIDANCE_WARSHIP_UNLOCK, {.WarshipTypeID = std::uint32_t(shipType)});
}
void OnSendToServerGuidanceWarShipGetRewardInfo(int shipType) {
  Send(CM_NOVICE_GUIDANCE_GETREWARD_INFO, {.WarshipTypeID = std::uint32_t(shipType)});
}
// Type and round id are taken from the same row, so they cannot contradict each other in the
// request.
void OnSendToServerGuidanceWarShipGetReward(const StdNoviceGuidanceRound& round) {
  Send(CM_NOVICE_GUIDANCE_GETREWARD,
       {.WarshipTypeID = std::uint32_t(round.type), .StdGuidanceRoundStdId = std::uint32_t(round.Id)});
}
// The round's Id travels as map_id, and the ship is named by WarshipID and not by type. A round
// with Id 7, type 2 and WarshipID 301 sends 7 and 301, and the 2 is not sent.
void SendServerPVEGuideBattleStart(const StdNoviceGuidanceRound& round) {
  Send(PROTO_MATCH::CM_GUIDE_BATTLE_MATCH_ENTER,
       {.map_id = std::uint32_t(round.Id), .warship_std_id = std::uint32_t(round.WarshipID)});
}

// Only the error is paired with HideWaiting; the requests above use plain Send and start no wait
// themselves.
const Handlers kNoviceGuidance{{SM_NOVICE_GUIDANCE_WARSHIP_INFO, OnReceiveHandleGuidanceWarShipInfo},
                               {SM_NOVICE_GUIDANCE_WARSHIP_UPDATE, OnReceiveHandleGuidanceWarShipUpdate},
                               {SM_NOVICE_GUIDANCE_GETREWARD_INFO, OnReceiveHandleGuidanceGetRewardInfo},
                               {SM_NOVICE_GUIDANCE_GETREWARD_UPDATE, OnReceiveHandleGuidanceGetRewardUpdate},
                               {SM_NOVICE_GUIDANCE_WARSHIP_ERROR, OnReceiveHandleGuidanceWarShipError, HideWaiting}};
}
