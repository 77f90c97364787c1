// The fight of two camps: Datas<CampFight>().
#pragma once
#include "engine/lang.h"

inline Notification<> OnCampFightChange;                        // how the camps stand, or the player's score
inline Notification<bool> OnCampJoined;                         // false: he couldn't
inline Notification<std::uint32_t, std::uint32_t> OnCampLike;   // his own: the camp, and whose place, from 1 on

void SendToServerCampBaseData();   // the answer opens its screen
void SendToServerCampAskJoinCamp(std::uint32_t camp);
void SendToServerCampAskLikes(const std::string& role, std::uint32_t camp);
void SendToServerCampAskTaskReward(int task);   // of StdTaskManage
void SendToServerCampOpenUI();
void SendToServerCampCloseUI();
