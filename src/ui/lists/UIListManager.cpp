// Asks for the next page once, and again only when the player pulls for it.
#include "ui/lists/UIListManager.h"

#include "engine/scene/clock.h"
#include "engine/widgets/scroll_view.h"

constexpr int kAhead = 2;      // rows
constexpr double kPause = 2;   // seconds

void PageAsker::SetCount(int count) {
  const int before = std::exchange(mCount, count);
  if (count == 0 && before > 0) Restart();   // other rows will come
  if (count == 0) OnShown(0);
}

void PageAsker::OnShown(int row) {
  if (row + kAhead >= mCount && mAskedFrom != mCount) Ask();
}

void PageAsker::OnPulledPastBottom() {
  if (gClock.seconds - mAskedTime >= kPause) Ask();
}

void PageAsker::Ask() {
  mAskedFrom = mCount, mAskedTime = gClock.seconds;
  mAsk(mCount);
}

namespace {
struct FreshWhenShown : Component {
  void OnDisable() override {
    if (pages) pages->Restart();
  }
  Weak<PageAsker> pages;
};
}

void Follow(Weak<ScrollView> view, PageAsker& pages) {
  if (!view) return;
  view->Object().GetOrAdd<FreshWhenShown>().pages = &pages;
  view->onPulledPastBottom -= {&pages, &PageAsker::OnPulledPastBottom};
  view->onPulledPastBottom += {&pages, &PageAsker::OnPulledPastBottom};
}
