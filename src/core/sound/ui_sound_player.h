// The short sounds of the screens. One plays at a time: a new one ends the one before. Clicks, and what panels and
// switches answer, are heard beside it.
#pragma once
#include <string>

namespace UISoundPlayer {
void PlayUISound(int uISoundID);   // by its number in the rules (StdUiSound)
void PlayUISound(const std::string& soundName);
void PlayClick(const std::string& soundName, float volume);
enum Answer { Opened = 1, Closed = 2, TabChosen = 12, SwitchedOn = 56, SwitchedOff = 57 };   // numbers of the rules
void PlayAnswer(Answer answer);
void PlayUISoundBlend(const std::string& soundName);   // a voice: other sounds are lowered while it speaks
void Stop();
void StopSoundBlend();
float GetSoundTime();   // seconds since its begin; -1: none has played yet
}
