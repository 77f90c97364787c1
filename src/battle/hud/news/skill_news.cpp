#include "battle/hud/news/skill_news.h"

#include "battle/control/battle_events.h"

constexpr float kStays = 5, kLeast = 2, kTick = 0.1f;   // seconds; the least when another one waits
constexpr float kTooLate = 3;                           // seconds: then it is told when it happens again

void SkillNews::Init() {
  OnNewToPlayer += {this, &SkillNews::OnExplained};
  OnAskedByPlayer += {this, &SkillNews::Show};
  mCard.SetActive(false);
}

void SkillNews::OnExplained(const std::string& name, const std::string& says) {
  if (says.empty() || !mTold.insert(name).second) return;
  for (const Text& older : std::exchange(mWaiting, {})) mTold.erase(older.name);   // told when it is used again
  mWaiting.push_back({name, says});
}

void SkillNews::Show(const std::string& name, const std::string& says) {
  if (!says.empty()) {
    mName->text = name;
    mSays->text = says;
    mStays = kStays;
  }
}

void SkillNews::FitCard() {   // as high as its text; below the chart, or beside a list of his ships
  constexpr float kTitle = 27, kEdge = 8;
  const float height = kTitle + std::min(mSays->PrintedSize().y, mSays->height) + 2 * kEdge;
  mCard->height = height;
  mCard.Object().position = mVictory.Object().position + glm::vec3(0, (mVictory->height - height) / 2, 0);
  mName.Object().position.y = height / 2 - kEdge - kTitle / 2 + 2;
  mSays.Object().position.y = -kTitle / 2;
}

void SkillNews::Update(bool isSunk) {
  std::erase_if(mWaiting, [this](Text& text) {
    const bool isOld = (text.waits += kTick) > kTooLate;
    if (isOld) mTold.erase(text.name);
    return isOld;
  });
  if (mVictory.IsActive() || isSunk) return mCard.SetActive(false);
  mStays = std::max(mStays - kTick, 0.f);
  if (mStays <= kStays - kLeast && !mWaiting.empty()) {
    Show(mWaiting[0].name, mWaiting[0].says);
    mWaiting.erase(mWaiting.begin());
  }
  FitCard();
  mCard.SetActive(mStays > 0);
}
