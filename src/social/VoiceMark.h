// The little microphone beside a player in the same voice channel: whether he speaks and how loud. A touch silences
// him, the next one lets him speak again. Fragment `VoiceMark`.
#pragma once
#include "social/live_voice.h"
#include "ui/framework/gui_grid.h"

class VoiceMark : public GUIGridCell {
 public:
  void Show(const std::string& roleId);

 private:
  void ShowState();
  void ShowVolume();
  void OnTouch();
  Node mMark{this, "."};
  Click mTouch{this, ".", &VoiceMark::OnTouch};
  WhileShown mChanges{this, &VoiceMark::ShowState, LiveVoice::OnActUpdateInChannelPlayerState};
  WhileShown mReports{this, &VoiceMark::ShowVolume, LiveVoice::OnActVolumeIndicationCallback};
  std::uint32_t mUid = 0;
};
