// The e-sports season: Datas<EsportsSeason>(). The player looks for a match by himself, or his fleet sends a team.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateEsportSeasonInfo;          // his record, or his search for a match
inline Notification<> OnDelegateReceiveEpsortsFleetInfo;   // anything about the fleet's team
inline Notification<std::uint32_t, std::uint32_t>
    OnDelegateReceiveEpsortsFleetMatchNull;   // the team had no opponent: points won, and in all

void SendEsportSeasonInfo();
void SendEsprotBattleStartMatch();
void SendEsportBattleCancelMatch();
void SendEsportBattleMatchStatusInfo();

void SendGetFleetEsportsInfo();
void SendGetFleetEsportsJoinList();   // he waits with the others of his fleet
void SendGetFleetEsportsQuitList();
void SendGetFleetEsportsJoinTeam();
void SendGetFleetEsportsLeaveTeam();
void SendGetFleetEsportsTeamReady();
void SendGetFleetEsportsTeamUnReady();
void SendGetFleetEsportsApplyTeamCaptain();
void SendGetFleetEsportsApplyTeamCaptainAgree(const std::string& role);
}
