/*
 * Puts the adjutant's words over a screen, and hints beside controls. Show and Explain put the
 * words up; OnUpdate waits until they are read, takes the speech away and then calls the stored
 * continuation once. Point leaves the speech off and sets a hint, which OnUpdate keeps up while
 * its control is active.
 */
#include "guide/tasks/UIGuideUILogic.h"

const TemplateOf<UIGuideUILogic> kTemplate{"UIGuideFrame"};

void UIGuideUILogic::Show(const std::string& story, std::function<void()> next) {
  ShowUI();
  HideTiniTips();
  mBeside = mSpokenOf = nullptr;
  mTween.SetActive(true);
  mShade->SetAlpha(1);
  mSpeech->MakeRoomFor(nullptr);
  mNext = std::move(next);
  Tell(story);
}
void UIGuideUILogic::Explain(const std::string& story, Weak<SceneObject> spokenOf, bool isAsked) {
  constexpr float kClear = 0.01f;   // it goes on taking the touches
  // Has to come first: Show makes the shade opaque and forgets what was spoken of, which would
  // undo the lines below.
  Show(story, [this] { mFinger.Hide(); });
  mShade->SetAlpha(kClear);
  mSpeech->MakeRoomFor(spokenOf);
  mFinger.Light(spokenOf);
  mSpokenOf = spokenOf;
  mIsAsked = isAsked;
}
void UIGuideUILogic::OnClickShade() {
  const Weak<SceneObject> touched = mSpokenOf;
  const bool canReadOn = NextButton()->IsActiveInHierarchy();
  // A touch beside the lit control, or before the next button is there, does nothing.
  if (!canReadOn || !touched || !BoundsOnScreen(*touched).Has(LastHitPoint())) return;
  mSpeech->onNext();
  if (mIsAsked) EventListener::Get(*touched).Click();
}
void UIGuideUILogic::Point(const std::string& hint, Weak<SceneObject> beside) {
  if (!IsVisible()) ShowUI();
  mTween.SetActive(false);
  mHint = hint;
  mBeside = beside;
}
void UIGuideUILogic::HideUI() {
  GuideUILogic::HideUI();
  mFinger.Hide();
  mBeside = nullptr;
}

void UIGuideUILogic::OnUpdate() {
  GuideUILogic::OnUpdate();
  if (mBeside && mBeside->IsActiveInHierarchy())
    ShowTiniTips(mHint, *mBeside);   // it may still be on its way
  else
    HideTiniTips();
  if (!ISVisible() || !HasRead()) return;
  mTween.SetActive(false);
  if (const auto next = std::exchange(mNext, nullptr)) next();   // it may show the next words
}
