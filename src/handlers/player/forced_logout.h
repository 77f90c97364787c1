// The lobby server sends the player away: he was removed, refused, logged in elsewhere, or his role was frozen.
#pragma once
#include <string>

void SendAway(const std::string& reason);   // which the player reads; a touch leads to the title
void TellWhySentAway();                     // once a place is open: the change of scene may have swept the notice away
void LeadToLogin(const std::string& why);   // the same, but his sessions stay until then

inline namespace NetDataReceiver_Depot {
void SendToServerFreezeRole(const std::string& roleId);   // the player gives the role up
}
