// Each event once, whatever comes in between.
#include "guild/log/EventPages.h"

#include "messages/PROTO_CLIENT_FLEET.h"
using namespace PROTO_CLIENT_FLEET;

// Joins pages of events into one list although new events shift the server's numbering between
// question and answer. AskForMore fixes the start number, Push counts what arrives after that, and
// Receive uses the count to cut the overlap. Only one page is awaited at a time.
constexpr int kPage = 20;

void EventPages::Begin() {
  mEvents.clear();
  mAskedFrom = 0;
  mPushed = 0;
  mIsWhole = false;
  AskForMore();
}
void EventPages::AskForMore() {
  if (mIsWhole) return;
  if (!mAskedFrom) {
    // Numbers start at 1, so 20 events held ask from 21. While an answer is awaited the old number
    // is asked again.
    mAskedFrom = int(mEvents.size()) + 1;
    mPushed = 0;
  }
  mAsk(mAskedFrom, kPage);
}

static bool IsSame(const TDynamicNode& a, const TDynamicNode& b) {
  return a.event_time == b.event_time && a.type == b.type && a.operater_name.Get() == b.operater_name.Get() &&
         a.param == b.param;
}
// Those at the head of the page that stand at the end of the list already.
static std::size_t KnownAtHead(const List<EventPages::Event>& events, const List<EventPages::Event>& page,
                               std::size_t most) {
  // The longest overlap is tried first. If two events were pushed after asking from 21, the page
  // may begin with the last two already held, and both are cut.
  for (std::size_t known = std::min({most, events.size(), page.size()}); known > 0; --known) {
    std::size_t same = 0;
    while (same < known && IsSame(*events[events.size() - known + same], *page[same])) ++same;
    if (same == known) return known;
  }
  return 0;
}
void EventPages::Receive(std::uint32_t start, const List<Event>& page) {
  const bool isOfBefore = start && int(start) != mAskedFrom;   // servers may leave the number out
  if (!mAskedFrom || isOfBefore) return;
  const List<Event> added(page.begin() + std::ptrdiff_t(KnownAtHead(mEvents, page, mPushed)), page.end());
  const auto isKnown = [this](const Event& event) {
    return std::ranges::any_of(mEvents, [&](const Event& one) { return IsSame(*one, *event); });
  };
  // The request stays open, since the awaited page may still come.
  if (!added.empty() && std::ranges::all_of(added, isKnown)) return;   // a page that came already
  mAskedFrom = 0;
  // Only an empty page ends the list; a short one doesn't.
  mIsWhole = page.empty();
  mEvents.insert(mEvents.end(), added.begin(), added.end());
}
void EventPages::Push(const Event& event) {
  mEvents.insert(mEvents.begin(), event);
  ++mPushed;
}
List<EventPages::Event> EventPages::NewestFirst() const {
  List<Event> events = mEvents;
  Sort(events, [](const Event& a, const Event& b) { return a->event_time > b->event_time; });
  return events;
}
