// What players tell each other during a battle.
#pragma once
#include <glm/glm.hpp>
#include <string>

#include "engine/lang.h"

inline namespace NetDataReceiver_Arena {
void SendToServerPlayerQuickVoice(int effectID);   // a line of StdEffectNotify
// One of the computer's captains may say a line, on this client only, so that he seems to take part.
enum class VoiceOf { All, Team, Enemies };
void RandomPlayQuickVoice(int effectID, VoiceOf who);
void SendToServerPlayerVoiceSwitch();                            // whether he wants to hear others
void SendToServerMapNotice(glm::vec3 mapPos);                    // a mark on the map, by its x and y
void SendBattleChat(int chatChannel, const std::string& text);   // EChatChannel
}
