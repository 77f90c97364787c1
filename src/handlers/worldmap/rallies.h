// Gatherings on the world map: a player calls one, others join with their teams, and it sets out when its time is over.
// They stand in Datas<WarRallies>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_SLG {
inline Notification<> OnReceiveSLGFightGroupList, OnReceiveSLGWarFightGroupInfo;
inline Notification<const std::string&> OnReceiveSLGFightGroupUpdate, OnReceiveSLGFightGroupAppend,   // of which one
    OnReceiveSLGFightGroupRemove, OnReceiveSLGWarFightGroupDepart, OnReceiveSLGWarFightGroupUpdateMapTeam;

void SendSLGGetFightGroupList();
void SendSLGwarGetFightGroupInfo();   // how many the player has called today, and where he takes part
void SendSLGStartFightGroup(std::uint32_t grid, std::uint32_t type, const List<std::string>& teams,
                            std::uint32_t action);
void SendSLGJoinFightGroup(const std::string& rally, const List<std::string>& teams);
void SendSLGWarFightGroupQuit(const std::string& rally, const List<std::string>& teams);
void SendSLGCannelFightGroup(const std::string& rally);
void SendSLGWarFightGroupKick(const std::string& rally, const List<std::string>& teams);
void SendSLGWarGetFightGroupDepart(const std::string& rally);
}
