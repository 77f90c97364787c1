// The microphone of the battle's screen: a tap opens it in the channel of the player's side, the next one closes it.
#pragma once
#include "ui/framework/gui_grid.h"

class Label;
class Sprite;

class BattleVoiceRecordPlay : public GUIGridCell {
 public:
  ~BattleVoiceRecordPlay() override;
  void ReloadDatas();    // joins and leaves as the settings say
  void UpdateRecord();   // in each frame

 private:
  static std::string ChannelOfBattle();
  void OnVoiceClick();
  Click mButton{this, "VoiceButton", &BattleVoiceRecordPlay::OnVoiceClick};
  Child<Label> mTip{this, "Tips"};
  Child<Sprite> mSpeaks{this, "Speaks"};
};
