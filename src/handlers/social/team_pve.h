// Battles of the player's team against the computer: which are open, and how often he may still try.
// Datas<SocialTeam>() keeps both.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveGlobalPveInfo;            // SocialPveInfoDic or SocialPveChallent
inline Notification<> OnDelegateReceiveSocialTeamPVESearchNum;   // who looks for company

void SendToServerSocialTeamPVECreate(std::uint32_t instance);
void SendToServerSocialTeamPVESearchNum(std::uint32_t instance);
void SendToServerSocialTeamPveSearchTeam(std::uint32_t ship, std::uint32_t instance, std::uint32_t replaceShipType = 0);
void SendToServerSocialTeamPVEBattleEnter(std::uint32_t instance);   // the captain's: the others are asked
void SendToServerGlobalPveChallenge(std::uint32_t group);            // buys another attempt
}
