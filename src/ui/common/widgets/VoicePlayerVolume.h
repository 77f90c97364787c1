// The little microphone beside a player's name: heard or not, off, and how loud. Without live voice it hides itself.
#pragma once
#include "engine/widgets/picture.h"

class VoicePlayerVolume : public Component {
 public:
  void SetClose(bool endable);    // true: the player isn't listened to
  void SetMute(bool mute);        // the player's own microphone is off
  void SetVolume(float volume);   // 0 to 1, each time a level is reported
  bool IsClosed() const { return mIsClosed; }
  bool IsMute() const { return mIsMute; }

  void Awake() override;
  void Update() override;

 private:
  void MoveBar(float step);
  void ShowLevel(float level);
  void ShowIcon(const char* name);

  bool mIsClosed = false, mIsMute = false;
  enum class Bar { Stands, Rises, Falls };
  Bar mBar = Bar::Stands;              // it rises to each new level and falls again
  float mVolume = 0, mCurVolume = 0;   // reported, shown
};
