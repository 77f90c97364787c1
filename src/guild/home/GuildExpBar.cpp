// A bar that runs up with what members give.
#include "guild/home/GuildExpBar.h"

#include "engine/lang/parse.h"
#include "engine/widgets/tween.h"
#include "ui/framework/objects.h"

float ExpNumber::Threshold() const { return ParseOrZero<float>(Split(mLabel->text, "%")[0]); }
void ExpNumber::SetIsLight(float percent) {
  const bool isNew = percent >= Threshold() && !IsLight();
  mSpriteLight.SetActive(percent >= Threshold());
  if (!isNew) mExpNumberAnimation.SetActive(false);
}
void ExpNumber::PlayAnimation() { Replay(mExpNumberAnimation); }

static float PartOf(std::int64_t exp, std::int64_t needed) {
  return needed < 1 ? 1 : std::min(float(double(exp) / double(needed)), 1.f);
}

void GuildExpBar::SetPart(float part) {
  mExpProgressBar->Set(part);
  for (const auto& mark : mMarks) mark->SetIsLight(part * 100);
}
void GuildExpBar::Show(std::int64_t exp, std::int64_t needed) {
  if (const auto running = mRoot->Get<TweenValue>()) Destroy(Weak<Component>(&*running));
  SetPart(PartOf(exp, needed));
}
void GuildExpBar::ShowGain(std::int64_t exp, std::int64_t needed) {
  constexpr float kTime = 0.6f;
  const float from = mExpProgressBar->Value(), to = PartOf(exp, needed);
  if (to <= from) return Show(exp, needed);
  if (const auto running = mRoot->Get<TweenValue>()) Destroy(Weak<Component>(&*running));
  TweenValue::Begin(*mRoot).Change(from, to, kTime, [this](float part) {
    mExpProgressBar->Set(part);
    for (const auto& mark : mMarks) {
      const bool wasLight = mark->IsLight();
      mark->SetIsLight(part * 100);
      if (!wasLight && mark->IsLight()) mark->PlayAnimation();
    }
  });
  SweepLight(to);
}
void GuildExpBar::ShowLevelUp() {
  mMarks[4]->PlayAnimation();
  Replay(mLevelUpAnimation);
  mLevelUpLabel.SetActive(true);
  SetAlphaOf(*mLevelUpLabel, 1);
  TweenAlpha::Begin(*mLevelUpLabel, 2, 0);
}

void GuildExpBar::SweepLight(float part) {
  const auto track = mExpProgressBar.Object().Get<Widget>();
  const glm::vec3 start = mExpProgressBar.Object().position;
  mGuangTiao.SetActive(true);
  mGuangTiao->position = start;
  TweenPosition::Begin(*mGuangTiao, 0.8f, start + glm::vec3(part * (track ? track->width : 0), 0, 0));
  SetAlphaOf(*mGuangTiao, 1);
  TweenAlpha::Begin(*mGuangTiao, 0.8f, 0);
}
