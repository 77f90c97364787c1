// Two buttons of a team's chat: speak, and listen. `Slot<TeamVoiceRecordPlay> mVoice{this, "VoiceButton"};`
// Where there are sides, he speaks to his own at first, then to all.
#pragma once
#include "engine/scene/routine.h"
#include "engine/widgets/controls.h"
#include "engine/world/audio_source.h"
#include "ui/framework/gui_grid.h"

inline Notification<int> OnRecordClip;   // so many seconds, for the room that is open: the console's "clip 5"

class TeamVoiceRecordPlay : public GUIGridCell {
 public:
  void JoinVoiceChannel(const std::string& channel);                            // stays in another team's
  void JoinVoiceChannels(const std::string& ownSide, const std::string& all);   // takes his voice along
  void UpdateRecord();                                                          // in each frame

  // What was recorded: others' clips are heard one after the other, his own go out by the room's own message.
  std::function<void(const std::string& clip)> RecordFinishedCallback;
  void AddVoice(const std::string& roleId, const std::string& clip);
  void UpdateClips();            // by itself where nobody speaks live
  void StartClip(int seconds);   // rooms listen to OnRecordClip

 private:
  void Join();
  bool SpeaksToAll() const;
  float PauseSeconds() const;   // between two switches
  void OnVoiceClick();
  void OnListenClick();
  Routine RecordClip(int seconds);
  static constexpr double kLongAgo = -1000;
  double mSwitchedAt = kLongAgo;   // when he last began or ended to speak
  std::string mChannel, mAll;      // mAll: empty where there are no sides
  List<std::string> mPlayerVoices;
  Weak<AudioSource> mHeard;

  Click mSpeak{this, ".", &TeamVoiceRecordPlay::OnVoiceClick};
  Click mListen{this, "ListenButton", &TeamVoiceRecordPlay::OnListenClick};
  Child<Sprite> mPause{this, "CD"}, mListenPause{this, "ListenButton/CD"};
  Node mIsSilent{this, "CloseLine"}, mIsDeaf{this, "ListenButton/CloseLine"};
  Child<Label> mTips{this, "Tips"};
  Child<Sprite> mIcon{this, "Sprite"};
};
