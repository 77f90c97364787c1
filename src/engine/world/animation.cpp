// Counts the time of clips.
#include "engine/world/animation.h"

#include <cmath>

#include "engine/scene/clock.h"

// A hidden player ignores this and keeps its old clip. Counting mBegun up is how TellCues notices
// that a listener has begun another clip.
void ClipPlayer::Begin(const Clip& clip) {
  if (!IsRunning()) return;
  mClip = clip;
  mSeconds = 0;
  mIsPlaying = true;
  ++mBegun;
}

bool ClipPlayer::TellCues(float from, float to) {
  const int begun = mBegun;
  // Walks over a copy, since a listener may call Begin, which replaces mClip and its cues.
  for (const Clip::Cue& cue : List<Clip::Cue>(mClip.cues)) {
    if (cue.time < from || cue.time >= to) continue;
    onCue(cue.text);
    if (!mIsPlaying || mBegun != begun) return false;
  }
  return true;
}

void ClipPlayer::Update() {
  if (!mIsPlaying) return;
  const float from = mSeconds, to = from + gClock.delta * speed;
  const bool isOver = to >= mClip.length;
  mSeconds = std::min(to, mClip.length);
  if (!TellCues(from, isOver ? mClip.length + 0.001f : to) || !isOver) return;   // the last cue may stand at the end
  if (mClip.loop && mClip.length > 0) {
    // With a length of 2 and `to` at 2.3, the clip goes on at 0.3, and the cues from 0 up to 0.3
    // are told too.
    mSeconds = std::fmod(to, mClip.length);
    TellCues(0, mSeconds);
    return;
  }
  mIsPlaying = false;
  onFinished();
}

void AnimationPlayer::Play(const std::string& name) {
  const Clip* clip = clips.TryGet(name);
  if (!clip) LogWarn(Assets, "{0} has no animation {1}", Object().name, name);
  mName = name;
  // The empty clip has length 0, so the next Update finds it over and calls onFinished.
  Begin(clip ? *clip : Clip{.length = 0});
}
float AnimationPlayer::Length(const std::string& name) const {
  const Clip* clip = clips.TryGet(name);
  return clip ? clip->length : 0;
}
void AnimationPlayer::OnEnable() {
  Stop();
  if (!playOnAwake.empty()) Play(playOnAwake);
}

void Cutscene::OnEnable() {
  Stop();
  if (playOnAwake) Play();
}
