// Raids on other captains' convoys, and how they were fought: Datas<Escorts>().
#pragma once
#include "engine/lang.h"

namespace PROTO_SOCIAL_SLG_ESCORT {
struct TSCM_ESCORT_PLUNDER_RESULT;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReciveSLGPlunderList;       // convoys that can be raided
inline Notification<> OnDelegateReciveSLGPlunderIdentify;   // one of them is known better
inline Notification<const PROTO_SOCIAL_SLG_ESCORT::TSCM_ESCORT_PLUNDER_RESULT&> OnDelegateReciveSLGPlunderResult;
inline Notification<> OnDelegateReciveSLGPlunderRecord;            // reports
inline Notification<> OnDelegateReciveSLGPlunderRecordAdd;         // one more
inline Notification<> OnDelegateReciveSLGPlunderRecordFightData;   // a fight, round by round; of voyages, too

void SendSLGGetPlunderInfoList();
void SendSLGGetPlunderRefershList();   // other convoys than those listed
void SendSLGPlunderIdentify(const std::string& escort);
void SendSLGPlunderItem(const std::string& escort, std::uint32_t commander, const List<std::uint32_t>& ships);
void SendToServerBuyRobberyNum();   // one more raid today
void SendGetSLGPlunderHistoryInfo();
void SendSLGGetEscortENEMY_LIST();
void SendGetSLGFight(const std::string& fight);
}
