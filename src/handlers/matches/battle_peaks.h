// The tournament of single players.
#pragma once
#include "engine/lang.h"

namespace PROTO_INDIVIDUAL_RACE {
struct TSM_IRM_TEAM_VOICE;
}

inline namespace NetDataReceiver_Depot {
// The state is in Datas<BattlePeaksData>(); these say what has changed.
inline Notification<> OnDelegateReceiveBattlePeaks_CreditChange, OnDelegateReceiveBattlePeaks_INDIVIDUAL;
inline Notification<> OnDelegateReceiveBattlePeaks_TEAM_INFO, OnDelegateReceiveBattlePeaks_TEAMROLE_UPDATE;
inline Notification<> OnDelegateReceiveBattlePeaks_RANKUPDATE, OnDelegateReceiveBattlePeaks_UpdateLogList;
inline Notification<const PROTO_INDIVIDUAL_RACE::TSM_IRM_TEAM_VOICE&> OnDelegateReceiveBattlePeaks_IRM_TEAM_VOICE;

void SendToBattlePeaksCreditValue();
void SendToBattlePeaksGetInfo();
void SendToBattlePeaksJOIN_IRACE();
void SendToBattlePeaksJieShouYaoQing();   // accepts the invitation to a fight
void SendToBattlePeaksJuJueYaoQing();     // refuses it
void SendToBattlePeaksChuanAndSkill(std::uint32_t warship, std::uint32_t skillGroup);
void SendToBattlePeaksChat(const std::string& text);
void SendToBattlePeaksVoice(const std::string& clip);
void SendToBattlePeaksOpen();   // its screen is shown
void SendToBattlePeaksClose();
}
