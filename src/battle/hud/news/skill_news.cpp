#include "battle/hud/news/skill_news.h"

#include "battle/control/battle_events.h"

constexpr float kStays = 5, kTick = 0.1f;   // seconds

void SkillNews::Init() {
  OnNewToPlayer += {this, &SkillNews::OnExplained};
  mCard.SetActive(false);
}

void SkillNews::OnExplained(const std::string& name, const std::string& says) {
  if (!says.empty() && mTold.insert(name).second) mWaiting.push_back({name, says});
}

void SkillNews::Update() {
  if (mVictory.IsActive()) return mCard.SetActive(false);
  mStays = std::max(mStays - kTick, 0.f);
  if (mStays == 0 && !mWaiting.empty()) {
    mName->text = mWaiting[0].name, mSays->text = mWaiting[0].says;
    mWaiting.erase(mWaiting.begin()), mStays = kStays;
  }
  mCard.SetActive(mStays > 0);
}
