// Slides the column out and in.
#include "lobby/SideColumn.h"

#include "core/scenes/scene_objects.h"
#include "engine/widgets/tween.h"

void SideColumn::OnClickSwitchCIButton() {
  constexpr float kWay = 120;
  mIsFolded = !mIsFolded;
  TweenPosition::Begin(*mOffset, 0.1f, mOffset->position + glm::vec3(mIsFolded ? -kWay : kWay, 0, 0));
  TweenRotation::Begin(*mArrow, 0.2f, {0, 0, mIsFolded ? 180 : 0});
  // Folding decides whether the arrow's dot may show, so it is set at once and not left to the
  // next second's call.
  UpdateSwitchCiRedPoint();
}

void SideColumn::UpdateSwitchCiRedPoint() {
  bool hasNews = false;
  for (const auto& button : mOffset->Children()) {
    // Hidden buttons and those without a RedPoint child don't count as news.
    const auto dot = GameUtil::FindSubGameObject(button.get(), "RedPoint");
    hasNews |= button->IsActive() && dot && dot->IsActive();
  }
  mRedPoint.SetActive(mIsFolded && hasNews);
}
