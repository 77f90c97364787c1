// Two buttons of a team's chat: speak, and listen. `Slot<TeamVoiceRecordPlay> mVoice{this, "VoiceButton"};`
// Where there are sides, he speaks to his own at first, then to all.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class TeamVoiceRecordPlay : public GUIGridCell {
 public:
  void JoinVoiceChannel(const std::string& channel);   // stays in the one that he is in
  void JoinVoiceChannels(const std::string& ownSide, const std::string& all);   // takes his voice along
  void UpdateRecord();                                 // in each frame

 private:
  void Join();
  bool SpeaksToAll() const;
  void OnVoiceClick();
  void OnListenClick();
  double mSwitchedAt = -1000;   // when he last began or ended to speak
  std::string mChannel, mAll;   // mAll: empty where there are no sides

  Click mSpeak{this, ".", &TeamVoiceRecordPlay::OnVoiceClick};
  Click mListen{this, "ListenButton", &TeamVoiceRecordPlay::OnListenClick};
  Child<Sprite> mPause{this, "CD"}, mListenPause{this, "ListenButton/CD"};
  Node mIsSilent{this, "CloseLine"}, mIsDeaf{this, "ListenButton/CloseLine"};
  Child<Label> mTips{this, "Tips"};
  Child<Sprite> mIcon{this, "Sprite"};
};
