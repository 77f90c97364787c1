// At either end it says so, and stays.
#include "market/Pager.h"

#include "core/doors/toasts.h"
#include "engine/lang/localise.h"
#include "handlers/market/gateway.h"

// Keeps the current page within the list and asks for another through onTurn. Show rounds the page
// count up, so 21 goods at 10 a page make 3 pages and an empty list still has 1; pageSize must not
// be 0. Buttons and swipes all go through Turn, and OnAnswered takes the page back if the answer
// fails.
void Pager::Show(int goods, int pageSize) {
  mCount = std::max((goods + pageSize - 1) / pageSize, 1);
  if (mPage > mCount) return Turn(mCount);
  mLabel->text = Localise("ID_Bourse_Button_Description040", mPage, mCount);
}
void Pager::Turn(int page) {
  if (page < 1) return ShowToast(Localise("ID_Bourse_Button_Description034"));
  if (page > mCount) return ShowToast(Localise("ID_Bourse_Button_Description035"));
  // Kept from the first turn until an answer: going from 2 to 3 and on to 4 before one comes still
  // falls back to 2.
  if (!mBefore) mBefore = mPage;
  mPage = page;
  mLabel->text = Localise("ID_Bourse_Button_Description040", mPage, mCount);
  if (onTurn) onTurn();
}
void Pager::OnAnswered(bool hasCome) {
  if (const int before = std::exchange(mBefore, 0); before && !hasCome) mPage = before;
}
void Pager::Hear(SceneObject& area) {
  OnMarketAnswered += {this, &Pager::OnAnswered};
  auto& touches = EventListener::Get(area);
  touches.onDrag += {this, &Pager::OnDrag};
  touches.onDragEnd += {this, &Pager::OnDragEnd};
}
void Pager::OnDragEnd(SceneObject&) {
  constexpr float kLeast = 50;   // units
  // Emptied even when the swipe is too short, so drags do not add up across touches. A way of (60,
  // 20) turns to the front page; (60, 70) is mostly vertical and turns nothing.
  const glm::vec2 way = std::exchange(mSwipe, glm::vec2(0));
  if (std::abs(way.x) > kLeast && std::abs(way.x) > std::abs(way.y)) way.x > 0 ? ToFrontPage() : ToNextPage();
}
