// The short sounds of the screens. One plays at a time: a new one ends the one before.
#pragma once
#include <string>

namespace UISoundPlayer {
void PlayUISound(int UISoundID);   // by its number in the rules (StdUiSound)
void PlayUISound(const std::string& soundName);
void PlayUISoundBlend(const std::string& soundName);   // a voice: other sounds are lowered while it speaks
void Stop();
void StopSoundBlend();
float GetSoundTime();   // seconds since its begin; -1: none has played yet
}
