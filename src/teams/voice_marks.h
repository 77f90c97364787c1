// What the little microphone beside somebody's name says, and whether the player wants to hear him.
#pragma once
#include "teams/live_voice.h"
#include "ui/common/widgets/VoicePlayerVolume.h"

void ShowVoice(VoicePlayerVolume& mark, const std::string& roleId);
void ShowVolume(VoicePlayerVolume& mark, const std::string& roleId);
void SilenceOrHear(const std::string& roleId, const std::string& name);   // the other than now; the player is told
