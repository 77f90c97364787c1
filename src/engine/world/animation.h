// Movements and cutscenes as the code meets them: how long each takes, and what it tells on the way.
#pragma once
#include "engine/scene/scene_object.h"

struct Clip {
  struct Cue {
    float time;   // seconds from the begin
    std::string text;
  };
  float length = 1;   // seconds
  bool loop = false;
  List<Cue> cues;
};

// Plays one clip at a time. A hidden one stands still, and begins anew when it is shown.
class ClipPlayer : public Component {
 public:
  float speed = 1;
  Notification<const std::string&> onCue;
  Notification<> onFinished;   // not when it is stopped

  void Stop() { mIsPlaying = false; }
  bool IsPlaying() const { return mIsPlaying; }
  float Seconds() const { return mSeconds; }   // into the clip

  void OnDisable() override { Stop(); }
  void Update() override;

 protected:
  void Begin(const Clip& clip);

 private:
  bool TellCues(float from, float to);   // false: a listener stopped it, or began another clip
  Clip mClip;
  float mSeconds = 0;
  int mBegun = 0;   // clips so far
  bool mIsPlaying = false;
};

class AnimationPlayer : public ClipPlayer {
 public:
  Dict<std::string, Clip> clips;
  std::string playOnAwake;   // name of a clip

  void Play(const std::string& name);   // one that isn't there is over in the next frame
  using ClipPlayer::IsPlaying;
  bool IsPlaying(const std::string& name) const { return IsPlaying() && name == mName; }
  const std::string& State() const { return mName; }   // the clip that was played last
  float Length(const std::string& name) const;         // 0 for one that isn't there

  void OnEnable() override;

 private:
  std::string mName;
};

class Cutscene : public ClipPlayer {
 public:
  Clip clip;
  bool playOnAwake = false;

  void Play() { Begin(clip); }   // from its begin
  void OnEnable() override;
};
