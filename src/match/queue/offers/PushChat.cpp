// It grows upwards: the line to write stays where it is.
#include "match/queue/offers/PushChat.h"

#include "engine/widgets/layout.h"
#include "engine/widgets/tween.h"

constexpr float kMore = 220;   // pixels that it grows by

void PushChat::Init() {
  Chat::Init();
  UpdatePanelRange();
}
void PushChat::OnClickShowOrHide() {
  mIsOpen = !mIsOpen;
  const float more = mIsOpen ? kMore : -kMore;
  Panel& lines = *mScroll->Get<Panel>();
  lines.baseClipRegion.w += more;
  lines.baseClipRegion.y += more / 2;
  mGround->height += more;
  mGround.Object().position.y += more / 2;
  UpdatePanelRange();
}
void PushChat::UpdatePanelRange() {
  TweenRotation::Begin(*mArrow, 0.2f, {0, 0, mIsOpen ? 180.f : 0.f});
  UpdateChatData();
}
