// Small movements that templates give to scenes and screens; nothing drives them from outside.
//   SceneAnim(target=@Whale min=20 max=60 shown=4 from=-200,0,300 to=200,0,600)
//   TweenerPlayMono(interval=5)    ParticleTimeControl(time=120)    SpriteBreathe(from=1 to=0.2 time=0.8 delay=1)
#pragma once
#include "engine/scene/scene_object.h"

struct TweenRotation;

// Shows an object now and then, each time at another place inside a box.
class SceneAnim : public Component {
 public:
  Weak<SceneObject> targetObject;
  float minShowTime = 0, maxShowTime = 0, hideTime = 2;   // seconds until it comes, and that it stays
  glm::vec3 minPosition{0}, maxPosition{0};               // in the scene
  bool enableLoop = true;                                 // false: it comes once, at the start

  void Start() override;
  void Update() override;
  void Relink(const Relinker& relink) override { relink(targetObject); }

 private:
  void ShowObject();
  void HideObject();
  double mNextTime = 0;   // when it comes or goes
  bool mIsOver = false;
};

// Plays the rotation tween beside it again and again.
class TweenerPlayMono : public Component {
 public:
  float interval = 0;   // seconds; 0: never
  void OnEnable() override;
  void Update() override;

 private:
  void RotationFinished();
  Weak<TweenRotation> mRotation;
  float RotationTime = -1;   // counts up to the next replay
  bool RotationBegin = false;
};

// Plays everything below it from the beginning, every so many seconds.
class ParticleTimeControl : public Component {
 public:
  float time = 120;
  void Update() override;

 private:
  float mWaited = 0;
};

// The widgets below it fade from one opacity to another and back, then rest.
class SpriteBreathe : public Component {
 public:
  float alphaFrom = 1, alphaTo = 0, time = 1, delayTime = 0;   // seconds of a way, and of the rest before it
  void Reset() { mSeconds = 0; }                               // to the rest
  void Update() override;

 private:
  float mSeconds = 0;   // in this round
};

// Cutscenes hide what lies below it ("Start") and play it from the beginning ("Replay").
class TimelineReplayparticleReceiver : public Component {
 public:
  void Test(const std::string& parameter);
};
