// Values that change over time: places, sizes, colours. They drive how screens come and go.
#pragma once
#include "engine/widgets/widget.h"

class Tweener : public Component {
 public:
  enum class Style { Once, Loop, PingPong };
  enum class Method { Linear, EaseIn, EaseOut, EaseInOut, BounceIn, BounceOut };

  Style style = Style::Once;
  Method method = Method::Linear;
  float duration = 1, delay = 0;
  bool ignoreTimeScale = true;
  int tweenGroup = 0;
  Notification<> onFinished;

  void Play(bool forward = true);
  void PlayForward() { Play(true); }
  void PlayReverse() { Play(false); }
  void ResetToBeginning();
  float Factor() const { return mFactor; }              // 0 at the start, exactly 1 at the end
  void Update() override;

 protected:
  virtual void Apply(float factor) = 0;                 // 0 to 1, eased

 private:
  float mFactor = 0, mWaited = 0;
  bool mForward = true;
};

struct TweenPosition : Tweener {
  glm::vec3 from{0}, to{0};
  void Apply(float factor) override;
};
struct TweenScale : Tweener {
  glm::vec3 from{1}, to{1};
  void Apply(float factor) override;
};
struct TweenRotation : Tweener {
  glm::vec3 from{0}, to{0};                             // degrees
  void Apply(float factor) override;
};
struct TweenAlpha : Tweener {
  float from = 1, to = 1;                               // of the widget, or of the panel
  void Apply(float factor) override;
};
struct TweenColor : Tweener {
  Colour4 from, to;
  void Apply(float factor) override;
};
struct TweenWidth : Tweener {
  float from = 100, to = 100;
  void Apply(float factor) override;
};
struct TweenHeight : Tweener {
  float from = 100, to = 100;
  void Apply(float factor) override;
};

// Starts the tweeners of a group on an object, or on all below it, and tells when the last one is done.
class PlayTween : public Component {
 public:
  Weak<SceneObject> tweenTarget;                        // none: its own object
  int tweenGroup = 0;
  bool includeChildren = false, resetOnPlay = false;
  Notification<> onFinished;

  void Play(bool forward);
  void Relink(const Relinker& relink) override { relink(tweenTarget); }
};
