// Passes: groups with levels that reward the player, their tasks, levels for sale and wheels. What has changed also
// comes as local events: MsgCmd_Carnival_LevelUp with the group's number, MsgCmd_Carnival_RewardShow with a
// List<CarnivalBigSignData>, MsgCmd_Carnival_UnLockShow with the Ref<TInvitation> that opened.
#pragma once
#include "engine/lang.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"

inline namespace NetDataReceiver_Depot {
// All; what changed
inline Notification<> OnDelegateCarnivalInvationInfo, OnDelegateCarnivalInvationInfoUpdate;
inline Notification<> OnDelegateCarnivalTaskInfo, OnDelegateCarnivalTaskInfoUpdate;
inline Notification<> OnDelegateCarnivalBuyLevelInfo, OnDelegateCarnivalBuyLevelInfoUpdate;
inline Notification<> OnDelegateCarnivalLotteryInfo;
inline Notification<const PROTO_CARNIVAL_PARTY::TSM_LOTTERY&> OnDelegateCarnivalLotteryInfoUpdate;   // a draw
inline Notification<> OnDelegateThemeWarStageInfo, OnReceiveServerWarorderRewardsInfo, OnReceiveServerWarorderPlayerNum;

void SendServerCarnivalListInfo(PROTO_CARNIVAL_PARTY::eActivityDataType type, std::uint32_t param = 0);
void SendServerBuyCarnivalBuyLevel(std::uint32_t package, std::uint32_t count);
void SendServerGetCarnivalLevelReward(std::uint32_t group);   // all that is due
void SendServerGetCarnivalLottery(std::uint32_t wheel);
void SendServerBuyRecharge(std::uint32_t invitation);   // for real money: the payment opens by itself
void SendServerBuyCarnival(std::uint32_t invitation);   // for a currency of the game
void SendServerThemeWarorderGetGlobalReward(const List<Ref<PROTO_CARNIVAL_PARTY::TGlobalReward>>& rewards);
void SendServerThemeWarorderPlayerNum(std::uint32_t group);
}
