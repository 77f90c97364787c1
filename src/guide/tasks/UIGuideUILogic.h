// The adjutant over a screen of the lobby: she explains a step of a guide task, or what a screen wants to tell.
#pragma once
#include "guide/GuideFinger.h"
#include "guide/lesson/GuideUILogic.h"

class UIGuideUILogic : public GuideUILogic {
 public:
  void HideUI() override;
  void OnUpdate() override;
  void Show(const std::string& story, std::function<void()> next = nullptr);   // `next`: the player has read it
  // Which stays in view and is lit. A touch on it reads on as the button does, and counts if he is asked for it.
  void Explain(const std::string& story, Weak<SceneObject> spokenOf, bool isAsked = false);
  void Point(const std::string& hint, Weak<SceneObject> beside);        // a hint stays beside a control
  bool ISVisible() const { return IsVisible() && mTween.IsActive(); }   // somebody speaks

 private:
  void OnClickShade();

  Node mTween{this, "Tween"};
  Child<Sprite> mShade{this, "Tween/Shade"};
  std::function<void()> mNext;
  GuideFinger mFinger;
  std::string mHint;
  Weak<SceneObject> mBeside;   // none: there is no hint
  Weak<SceneObject> mSpokenOf;
  bool mIsAsked = false;   // to touch it
  Click mClickShade{this, "Tween/Shade", &UIGuideUILogic::OnClickShade, nullptr, ""};
};
