/*
 * Carries the rolls for rewards between the server and the RollRewards store. Server messages are
 * written to the store first and listeners are notified after, so a listener that reads the store
 * finds the new state. The player's answer goes the other way, as a round with either a start or a
 * give-up, and sending it changes nothing in the store.
 */
#include "battle/handlers/rolls.h"

#include "core/doors/battle.h"
#include "data/global/battle/battle_state.h"
#include "data/global/player/player.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
using namespace PROTO_ARENA_LOGIC;

inline namespace NetDataReceiver_Arena {
void OnSendToServerRollReward(std::uint32_t round, bool wantsIt) {
  Send(CM_ROLL_REWARD, {.Round = round, .RollType = wantsIt ? EmRollType_Start : EmRollType_GiveUp});
}

static void OnReceiveRollRewardList(const TSM_ROLL_REWARD_LIST& msg) {
  Datas<RollRewards>().SetRollRewardList(msg.RewardList);
  OnRollRewardsChanged();
}
static void OnReceiveUpdateRollReward(const TSM_ROLL_UPDATE_REWARD& msg) {   // who comes late finds the rounds open
  Datas<RollRewards>().UpdateRollRewardInfo(msg.Reward);
  if (!Datas<RollRewards>().RollRewardRoundCompleted()) ShowRollRewards(true);
  OnRollRewardsChanged();
}
static void OnReceiveRollReportFrom(const TSM_ROLL_REPORTFROM& msg) {
  const bool isOwn = msg.RoleId.Get() == Datas<Player>().RoleId();
  // Another player's daily limit is dropped; the player's own limit and other kinds of report are
  // kept.
  if (msg.ReportFromType == ReportFromType_DailyCntLimit && !isOwn) return;
  Datas<RollRewards>().AddRollReportFrom(msg);
  OnUpdateRollReportFrom();
}

const Handlers kRolls{{SM_ROLL_REWARD_LIST, OnReceiveRollRewardList},
                      {SM_ROLL_UPDATE_REWARD, OnReceiveUpdateRollReward},
                      {SM_ROLL_REPORTFROM, OnReceiveRollReportFrom}};
}
