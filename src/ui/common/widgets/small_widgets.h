// Components with one small trick each. Templates add them by their names.
#pragma once
#include "engine/widgets/events.h"

class Label;

// Repeats a button's action while it is held: after 0.3 s, every 0.05 s.
class UIButtonRepeated : public Touchable {
 public:
  static UIButtonRepeated& Get(SceneObject& object);   // added when missing
  Notification<SceneObject&> func;
  void SetRecycleDelta(float seconds) { mInterval = seconds; }
  void HearPress(bool pressed) override;
  void Update() override;

 private:
  double mPressedAt = -1;   // -1: not held
  float mTimer = 0, mInterval = 0.05f;
};

// Writes a label's text letter by letter.
class TypewriterEffectEx : public Component {
 public:
  float seconds = 1;   // for the whole text
  void Show(const std::string& text);
  void Finish();   // leaves what is written
  bool IsShowing() const { return !mText.empty(); }
  void Update() override;

 private:
  std::string mText;
  float mCurrentTime = 0;
  std::size_t mShown = 0;   // bytes
};

// Tells which link of a label was touched.
class OnClickLabelURL : public Touchable {
 public:
  Notification<const std::string&> action;
  void HearClick() override;
};

// A switch that spins one object and slides another to the left, and back at the next touch.
class UIOptionButtonAnimation : public Component {
 public:
  Weak<SceneObject> mRotationObj, mPositionObj;
  float mDuration = 3;
  void Start() override;
  void Relink(const Relinker& relink) override {
    relink(mRotationObj);
    relink(mPositionObj);
  }

 private:
  void OnClick();
  void OnFinished() {
    bFinished = true;
    bToLeft = !bToLeft;
  }
  bool bToLeft = true, bFinished = true;
};
