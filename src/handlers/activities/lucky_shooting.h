// Lucky shooting: wheels of fortune.
#pragma once
#include "engine/lang.h"

namespace PROTO_LUCKYSHOOTING {
struct TSM_LUCKYSHOOTING_HITITEM;
struct TSM_LUCKYSHOOTING_INFO;
struct TSM_LUCKYSHOOTING_LOG;
struct TSM_LUCKYSHOOTING_REWARDRECORDS;
}

inline namespace NetDataReceiver_Depot {
// The state is in Datas<LuckyShooting>(); these say what has changed.
inline Notification<> OnDelegateReceiveLuckyShootingFinish;   // all wheels were told
inline Notification<> OnDelegateReceiveLuckyShootingTasks;
inline Notification<const PROTO_LUCKYSHOOTING::TSM_LUCKYSHOOTING_HITITEM&> OnDelegateReceiveLuckyShootingHitItem;
inline Notification<const PROTO_LUCKYSHOOTING::TSM_LUCKYSHOOTING_INFO&> OnDelegateReceiveLuckyShootingInfo;
inline Notification<const PROTO_LUCKYSHOOTING::TSM_LUCKYSHOOTING_LOG&> OnDelegateReceiveLuckyShootingLog;
inline Notification<const PROTO_LUCKYSHOOTING::TSM_LUCKYSHOOTING_REWARDRECORDS&>
    OnDelegateReceiveLuckyShootingRewardRecord;

void SendToServerLuckShootingOpen();
void SendToServerLuckShootingClose();
void SendToServerLockShootingPage(std::uint32_t activity);
void SendToServerLuckShooting(std::uint32_t activity);
void SendToServerLuckShootingEffectEnd();   // the prize was shown
void SendToServerLuckShootingShootingAward(std::uint32_t activity, std::uint32_t award);
void SendToServerLuckShootingRefereshManual(std::uint32_t activity);   // other prizes
}
