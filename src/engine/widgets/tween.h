// Values that change over time: places, sizes, colours. They drive how screens come and go.
#pragma once
#include <functional>

#include "engine/widgets/widget.h"

struct CurvePoint {
  float time, value, inTangent = 0, outTangent = 0;
};
float ValueOf(const List<CurvePoint>& curve, float time);   // smooth between the points, level outside

class Tweener : public Component {
 public:
  enum class Style { Once, Loop, PingPong };
  enum class Method { Linear, EaseIn, EaseOut, EaseInOut, BounceIn, BounceOut };

  Style style = Style::Once;
  Method method = Method::Linear;
  List<CurvePoint> animationCurve;   // on top of the method; empty: a straight line
  float duration = 1, delay = 0;
  bool ignoreTimeScale = true;
  int tweenGroup = 0;
  Notification<> onFinished;

  // One that is enabled runs by itself. Playing continues from where it stands.
  void Play(bool forward = true);
  void PlayForward() { Play(true); }
  void PlayReverse() { Play(false); }
  void ResetToBeginning();                   // of the direction in which it played last
  float Factor() const { return mFactor; }   // 0 at the start, exactly 1 at the end
  void Update() override;

 protected:
  virtual void Apply(float factor) = 0;   // 0 to 1, eased

 private:
  void ApplyEased();
  void Turn(float over);
  float mFactor = 0, mWaited = 0;
  bool mForward = true;
};
float Eased(Tweener::Method method, float part);

// Each has a short form for code: `TweenPosition::Begin(object, 0.3f, to)` starts from the present value.
struct TweenPosition : Tweener {
  glm::vec3 from{0}, to{0};
  static TweenPosition& Begin(SceneObject& object, float duration, glm::vec3 to);
  void Apply(float factor) override;
};
struct TweenScale : Tweener {
  glm::vec3 from{1}, to{1};
  static TweenScale& Begin(SceneObject& object, float duration, glm::vec3 to);
  void Apply(float factor) override;
};
struct TweenRotation : Tweener {
  glm::vec3 from{0}, to{0};   // degrees; turns through all between them
  static TweenRotation& Begin(SceneObject& object, float duration, glm::vec3 to);
  void Apply(float factor) override;
};
struct TweenAlpha : Tweener {
  float from = 1, to = 1;   // of the panel, or else of the widget, or of the first one below
  static TweenAlpha& Begin(SceneObject& object, float duration, float to);
  void Apply(float factor) override;
};
struct TweenColor : Tweener {
  Colour4 from, to;
  static TweenColor& Begin(SceneObject& object, float duration, Colour4 to);
  void Apply(float factor) override;
};
struct TweenWidth : Tweener {
  float from = 100, to = 100;
  static TweenWidth& Begin(SceneObject& object, float duration, float to);
  void Apply(float factor) override;
};
struct TweenHeight : Tweener {
  float from = 100, to = 100;
  static TweenHeight& Begin(SceneObject& object, float duration, float to);
  void Apply(float factor) override;
};
void SetAlphaOf(SceneObject& object, float alpha);   // as TweenAlpha finds it
float AlphaOf(const SceneObject& object);

// Starts the tweeners of a group on an object, or on all below it, and tells when the last one is done.
class PlayTween : public Component {
 public:
  Weak<SceneObject> tweenTarget;   // none: its own object
  int tweenGroup = 0;
  bool includeChildren = false, resetOnPlay = false;
  Notification<> onFinished;

  void Play(bool forward);
  void Relink(const Relinker& relink) override { relink(tweenTarget); }

 private:
  void OneFinished();
  List<Weak<Tweener>> mPlaying;
};

// Movements that code puts together, one step after another:
//   TweenValue::Begin(*card).Scale(*card, glm::vec3(1), 0.2f).Move(*left, {}, 0.2f).With().Fade(*panel, 1, 0.2f);
// It lives on an object and ends with it. Destroy() stops it where it stands, without a word.
class TweenValue : public Component {
 public:
  using Setter = std::function<void(float)>;
  static TweenValue& Begin(SceneObject& host);

  TweenValue& Wait(float seconds);
  TweenValue& Move(SceneObject& object, glm::vec3 to, float seconds);   // local places
  TweenValue& Scale(SceneObject& object, glm::vec3 to, float seconds);
  TweenValue& Fade(SceneObject& object, float to, float seconds);
  TweenValue& Change(float from, float to, float seconds, Setter set);
  TweenValue& With();                                       // the next step starts together with the last one
  TweenValue& At(float seconds);                            // the next step starts then, counted from the beginning
  TweenValue& Ease(Tweener::Method method);                 // of all steps from here on; EaseOut unless told
  TweenValue& Loop(int times = 0, bool pingPong = false);   // 0: for ever
  TweenValue& Scaled();                                     // stands still while the game's time does

  void Update() override;

 private:
  struct Step {
    float start, seconds;
    Tweener::Method method;
    std::function<Setter()> prepare;   // asked for the present values when the step begins
    Setter set;
  };
  TweenValue& Add(float seconds, std::function<Setter()> prepare);
  void Show(float seconds);

  List<Step> mSteps;
  Tweener::Method mMethod = Tweener::Method::EaseOut;
  float mNext = 0, mSeconds = 0;
  int mTimes = 1;
  bool mPingPong = false, mIsScaled = false;
};
