// Components with one small trick each.
#include "ui/common/widgets/small_widgets.h"

#include "engine/assets/templates.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/label.h"
#include "engine/widgets/tween.h"

// Four components that share no state. The repeating button and the typewriter count frame time in
// Update, the one from a press, the other from Show; the link label and the option switch act only
// on a click. Buttons and links report through notifications, while the other two change their
// objects themselves.
UIButtonRepeated& UIButtonRepeated::Get(SceneObject& object) { return object.GetOrAdd<UIButtonRepeated>(); }
void UIButtonRepeated::HearPress(bool pressed) { mPressedAt = pressed ? gClock.seconds : -1; }
void UIButtonRepeated::Update() {
  if (mPressedAt < 0 || gClock.seconds - mPressedAt <= 0.3) return;
  mTimer += gClock.delta;
  if (mTimer <= mInterval) return;
  // Starting from zero again gives one call a frame at most, however long the frame was.
  mTimer = 0;
  func(Object());
}

static std::size_t LetterEnd(const std::string& text, std::size_t at) {
  // Bytes of the form 10xxxxxx continue a UTF-8 letter, so no cut falls inside one: a two-byte é
  // at 0 ends at 2.
  do ++at;
  while (at < text.size() && (text[at] & 0xC0) == 0x80);
  return at;
}

void TypewriterEffectEx::Show(const std::string& text) {
  mText = text;
  mShown = text.empty() ? 0 : LetterEnd(text, 0);
  Object().Get<Label>()->text = mText.substr(0, mShown);
}
void TypewriterEffectEx::Finish() {
  mText.clear();
  mCurrentTime = 0;
}
void TypewriterEffectEx::Update() {
  if (mText.empty()) return;
  const auto letters = std::count_if(mText.begin(), mText.end(), [](char c) { return (c & 0xC0) != 0x80; });
  mCurrentTime += gClock.delta;
  // The time is shared out by letters, not bytes: 20 letters in 1 s take 0.05 s each.
  if (mCurrentTime < seconds / float(letters)) return;
  mCurrentTime = 0;
  // The last letter has its full interval too, so IsShowing stays true that much longer.
  if (mShown == mText.size()) return Finish();
  mShown = LetterEnd(mText, mShown);
  Object().Get<Label>()->text = mText.substr(0, mShown);
}

void OnClickLabelURL::HearClick() {
  const auto label = Object().Get<Label>();
  const std::string url = label ? label->UrlAt(glm::vec3(LastHitPoint(), 0)) : "";
  if (!url.empty()) action(url);
}

void UIOptionButtonAnimation::Start() {
  if (mRotationObj) EventListener::Get(*mRotationObj).onClick += {this, &UIOptionButtonAnimation::OnClick};
}
void UIOptionButtonAnimation::OnClick() {
  // Touches during a turn are dropped; OnFinished allows the next one and reverses the direction.
  if (!bFinished) return;
  bFinished = false;
  // The first touch turns to 359 degrees and slides to -685, the second takes both back to 0. Only
  // the rotation reports its end.
  TweenRotation::Begin(*mRotationObj, mDuration, {0, 0, bToLeft ? 359.f : 0.f}).onFinished = {
      this, &UIOptionButtonAnimation::OnFinished};
  TweenPosition::Begin(*mPositionObj, mDuration, {bToLeft ? -685.f : 0.f, 0, 0});
}

const ComponentWord kRepeated{"UIButtonRepeated", AddPlain<UIButtonRepeated>};
const ComponentWord kUrl{"OnClickLabelURL", AddPlain<OnClickLabelURL>};
const ComponentWord kTypewriter{"TypewriterEffectEx", [](SceneObject& object, const TemplateSettings& settings) {
                                  object.Add<TypewriterEffectEx>().seconds = settings.Number("seconds", 1);
                                }};
const ComponentWord kOption{"UIOptionButtonAnimation", [](SceneObject& object, const TemplateSettings& settings) {
                              auto& option = object.Add<UIOptionButtonAnimation>();
                              option.mRotationObj = settings.Node("turns");
                              option.mPositionObj = settings.Node("slides");
                            }};
