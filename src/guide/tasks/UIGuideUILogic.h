// The adjutant over a screen of the lobby: she explains a step of a guide task, or what a screen wants to tell.
#pragma once
#include "guide/lesson/GuideUILogic.h"

class UIGuideUILogic : public GuideUILogic {
 public:
  void OnUpdate() override;
  void Show(const std::string& story, std::function<void()> next = nullptr);   // `next`: the player has read it
  void Point(const std::string& hint, const SceneObject& beside);              // a hint stays beside a control
  bool ISVisible() const { return IsVisible() && mTween.IsActive(); }          // somebody speaks

 private:
  Node mTween{this, "Tween"};
  std::function<void()> mNext;
};
