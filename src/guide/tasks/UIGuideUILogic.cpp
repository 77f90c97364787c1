#include "guide/tasks/UIGuideUILogic.h"

const TemplateOf<UIGuideUILogic> kTemplate{"UIGuideFrame"};

void UIGuideUILogic::Show(const std::string& story, std::function<void()> next) {
  ShowUI();
  HideTiniTips();
  mTween.SetActive(true);
  mNext = std::move(next);
  Tell(story);
}
void UIGuideUILogic::Point(const std::string& hint, const SceneObject& beside) {
  ShowUI();
  mTween.SetActive(false);
  ShowTiniTips(hint, beside);
}

void UIGuideUILogic::OnUpdate() {
  GuideUILogic::OnUpdate();
  if (!ISVisible() || !HasRead()) return;
  mTween.SetActive(false);
  if (const auto next = std::exchange(mNext, nullptr)) next();   // it may show the next words
}
