// The device's settings as the game reads them; each is kept in the preferences.
#pragma once
#include <memory>
#include <string>

enum EQuality { Quality_None = -1, Quality_Low, Quality_Middle, Quality_High, Quality_Ultra };

namespace GameQuality {
EQuality Quality();
void SetQuality(EQuality level);

bool SoundSwitch();
void SetSoundSwitch(bool isOn);
// 0 to 1; 0 while sound is off, and then a new value is not taken.
float AudioUIVolum();
float AudioBGMVolum();
float AudioBattleVolum();
void SetAudioUIVolum(float volume);
void SetAudioBGMVolum(float volume);
void SetAudioBattleVolum(float volume);

// The music of the scene comes from the object "BGM" at the main camera. Without one, these do nothing.
void UpdateAudioBGMVolum();
void PauseAudioBGMusic();
void ResumeAudioBGMusic();
void ChangeAudioBGMMusic(const std::string& name);   // "bgm1"
void ResumeOldAudioBGMMusic();                       // what the latest change took away
}
