// Courses for each type of ship: unlocking them, their battles and their prizes.
#pragma once
#include "engine/lang.h"

struct StdNoviceGuidanceRound;

inline namespace NetDataReceiver_Depot {
inline Notification<> OnGuidanceWarShipUpdate;     // which types are unlocked
inline Notification<> OnGuidanceGetRewardInfo;     // all prizes of a type
inline Notification<> OnGuidanceGetRewardUpdate;   // one was taken

void OnSendToServerGuidanceWarShipInfo();
void OnSendToServerGuidanceUnlockWarShip(int shipType);
void OnSendToServerGuidanceWarShipGetRewardInfo(int shipType);
void OnSendToServerGuidanceWarShipGetReward(const StdNoviceGuidanceRound& round);
void SendServerPVEGuideBattleStart(const StdNoviceGuidanceRound& round);
}
