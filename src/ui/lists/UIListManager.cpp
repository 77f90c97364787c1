// Asks for the next page once, and again only when the player pulls for it.
#include "ui/lists/UIListManager.h"

#include "engine/scene/clock.h"
#include "engine/widgets/scroll_view.h"

// Decides when a list requests more rows. Reaching the end during a fill is only noted, and
// EndFill then asks; outside a fill OnShown asks at once. mAskedFrom keeps the number of known
// rows at the last request, which stops repeats until that number changes or Restart is called.
constexpr int kAhead = 2;      // rows
constexpr double kPause = 2;   // seconds

void PageAsker::BeginFill(int count, int known) {
  // Otherwise a list that asked from 0, got 20 rows and was emptied before asking further wouldn't
  // ask from 0 again by itself.
  if (std::exchange(mKnown, known) > 0 && known == 0) Restart();   // other rows will come
  mCount = count;
  mIsFilling = true;
  mIsReached = count == 0;
}
void PageAsker::EndFill() {
  mIsFilling = false;
  if (mIsReached) AskOnce();
}

void PageAsker::OnShown(int row) {
  // Of 20 rows, 18 and 19 count as the end.
  if (row + kAhead < mCount) return;
  mIsReached = true;
  if (!mIsFilling) AskOnce();
}

void PageAsker::OnPulledPastBottom() {
  if (gClock.seconds - mAskedTime >= kPause) Ask();
}

void PageAsker::AskOnce() {
  if (mAskedFrom != mKnown) Ask();
}
void PageAsker::Ask() {
  // Noted before mAsk, since an answer that comes at once fills the list, and checks this, inside
  // that call.
  mAskedFrom = mKnown;
  mAskedTime = gClock.seconds;
  mAsk(mKnown);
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
  // Removed first, so that repeated fills don't add the callback twice.
  view->onPulledPastBottom -= {&pages, &PageAsker::OnPulledPastBottom};
  view->onPulledPastBottom += {&pages, &PageAsker::OnPulledPastBottom};
}
