// A bar that runs up with what members give.
#include "guild/home/GuildExpBar.h"

#include "engine/lang/parse.h"
#include "engine/widgets/tween.h"

// Moves a bar and lights its marks by the share of exp in what is needed. Show and ShowGain both
// end in GoTo, which sets the part at once or lets a tween carry it there. SetPart compares it in
// percent with each mark's threshold, read from the label: "30%" gives 30.
float ExpNumber::Threshold() const { return ParseOrZero<float>(Split(mLabel->text, "%")[0]); }
void ExpNumber::SetIsLight(float percent) { mSpriteLight.SetActive(percent >= Threshold()); }
void ExpNumber::PlayAnimation(float percent) {
  if (percent >= Threshold() && !mSpriteLight.IsActive()) mExpNumberAnimation->Play();
}

// 150 of 100 counts as 1, a full bar. So does needed below 1, which also keeps the division away
// from 0.
static float PartOf(std::int64_t exp, std::int64_t needed) {
  return needed < 1 ? 1 : std::min(float(double(exp) / double(needed)), 1.f);
}

void GuildExpBar::SetPart(float part) {
  mExpProgressBar->Set(part);
  for (const auto& mark : mMarks) mark->SetIsLight(part * 100);
}
void GuildExpBar::Show(std::int64_t exp, std::int64_t needed) { GoTo(PartOf(exp, needed), false); }
void GuildExpBar::ShowGain(std::int64_t exp, std::int64_t needed) { GoTo(PartOf(exp, needed), true); }
void GuildExpBar::GoTo(float part, bool runs) {
  constexpr float kTime = 0.6f;
  // A Show with the same numbers right after ShowGain returns here, so it doesn't cut the run
  // short.
  if (std::exchange(mGoal, part) == part) return;   // it stands there, or runs up to it
  // An older run would go on setting the bar against the new goal.
  if (const auto running = mRoot->Get<TweenValue>()) Destroy(Weak<Component>(&*running));
  const float from = mExpProgressBar->Value();
  // After a level up the part can drop, say from 0.9 to 0.1; the bar then jumps instead of running
  // backwards.
  if (!runs || part < from) return SetPart(part);
  TweenValue::Begin(*mRoot).Change(from, part, kTime, [this](float reached) {
    // Done before SetPart, which lights the marks: PlayAnimation does nothing on a lit one.
    for (const auto& mark : mMarks) mark->PlayAnimation(reached * 100);
    SetPart(reached);
  });
  SweepLight(part);
}
void GuildExpBar::ShowLevelUp() {
  mMarks[4]->PlayAnimation(100);
  mLevelUpAnimation->Play();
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
