/*
 * Keeps one list of waiting notices, at most one for each id, and tells the platform of each that
 * is set or dropped. A notice leaves the list before it is shown, so it appears once, whether the
 * frame's check or ForgetLaterNotice comes first.
 */
#include "core/device/later_notices.h"

#include "core/doors/toasts.h"
#include "engine/scene/clock.h"

static void Show(const LaterNotice& notice) {
  ShowToast(notice.text, Positive);
  if (gShowNotice) gShowNotice(notice.text);
}
static LaterNotice Take(List<LaterNotice>::iterator place) {
  LaterNotice notice = std::move(*place);
  gLaterNotices.erase(place);
  return notice;
}

void SetLaterNotice(LaterNotice notice) {
  std::erase_if(gLaterNotices, [&](const LaterNotice& other) { return other.id == notice.id; });
  notice.due = gClock.seconds + double(notice.delay);
  gLaterNotices.push_back(notice);
  if (gTellNotice) gTellNotice(notice);
}

void ForgetLaterNotice(int id) {
  constexpr double kMoment = 1;   // the servers' word that it has begun may come first
  const auto place = std::ranges::find(gLaterNotices, id, &LaterNotice::id);
  if (place == gLaterNotices.end()) return;
  // Within a second of its time, a forgotten notice is shown instead of dropped.
  if (const LaterNotice notice = Take(place); notice.due <= gClock.seconds + kMoment) return Show(notice);
  if (gForgetNotice) gForgetNotice(id);
}

void ShowDueNotices() {
  const auto isDue = [](const LaterNotice& notice) { return notice.due <= gClock.seconds; };
  // Searches anew after each removal, because erasing makes iterators into the list invalid.
  for (auto due = gLaterNotices.begin(); (due = std::ranges::find_if(gLaterNotices, isDue)) != gLaterNotices.end();)
    Show(Take(due));
}
