// What players tell each other during a battle.
#pragma once
#include <string>

#include "engine/lang.h"

inline namespace NetDataReceiver_Arena {
void SendToServerPlayerQuickVoice(int EffectID);                               // a line of StdEffectNotify
void SendToServerPlayerVoice(std::uint32_t Camp, const std::string& Buffer);   // as he speaks himself
void SendToServerPlayerVoiceSwitch();                                          // whether he wants to hear others
void SendToServerMapNotice(glm::vec3 MapPos);                                  // a mark on the map, by its x and y
void SendBattleChat(int chatChannel, const std::string& text);                 // EChatChannel
}
