// Keeps the lists of activities and notices, each in its order.
#include "handlers/activities/activities.h"

#include <ranges>

#include "core/doors/account.h"
#include "core/doors/notice_board.h"
#include "data/global/activities/activity_entries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_ACTIVITY.h"
#include "net/codec/handlers.h"
using namespace PROTO_ACTIVITY;

inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleActivityEntry(const TSM_ACTIVITY& msg) {
  // The message is const, so its list is copied before sorting.
  auto sorted = msg.Activitys;
  Sort(sorted, [](auto& one, auto& other) { return one->LabelPageOrder < other->LabelPageOrder; });
  // The old entries go first, so none that the server no longer lists survives. The place in the
  // sorted list becomes the key, counted from 0.
  Datas<Activities>().ClearActivityEntry();
  for (std::size_t i = 0; i < sorted.size(); ++i) Datas<Activities>().AddActivityEntry(int(i), sorted[i]);
  OnReceiveActivityMainUIEntry();
  OnReceiveDiggerActivityData();
}

static void OnReceiveHandleActivityClose(const TSM_ACTIVITY_CLOSE& msg) {
  for (auto& [place, activity] : Datas<Activities>().GetActivityEntries())
    if (activity->id == msg.id) {
      Datas<Activities>().DeleteActivityEntry(place);
      // The entries are changed while the loop walks over them, so it must not go on after the
      // deletion.
      break;
    }
  // Raised even if no entry had that id.
  OnReceiveActivityMainUIEntry();
}

// Some notices are only for players of certain channels.
static bool IsForUs(const TNotice& notice) {
  const std::string own = SDKConnectorManager::GetPackageName();
  // A notice that names no channel is for everybody; otherwise one name has to equal our package
  // name exactly.
  return notice.channel.empty() ||
         std::ranges::any_of(notice.channel, [&](const std::string& one) { return one == own; });
}

// By the number that their text is; those without one by their ids.
static bool IsAdBefore(const Ref<TNotice>& one, const Ref<TNotice>& other) {
  int first = 0, second = 0;
  const bool areNumbers =
      TryParse(Localise(one->Content.Get()), first) && TryParse(Localise(other->Content.Get()), second);
  // As numbers, "9" comes before "10", which as text it wouldn't. Equal numbers are ordered by the
  // lower id.
  return areNumbers && first != second ? first < second : one->id < other->id;
}
static bool IsNoticeBefore(const Ref<TNotice>& one, const Ref<TNotice>& other) {   // the newest comes first
  // Pinned notices precede all others, and the higher id counts as newer within each group.
  return one->top != other->top ? one->top : one->id > other->id;
}

static void OnReceiveHandleActivityNotice(const TSM_NOTICE& msg) {
  auto& lists = Datas<Activities>();
  // Each message brings the whole set, so both lists are emptied and built anew rather than added
  // to.
  lists.CackLoginAds.clear();
  lists.GameNotice.clear();
  for (const Ref<TNotice>& notice : msg.Notices)
    if (IsForUs(*notice))
      (notice->status == emNoticeStatus_BigImage ? lists.CackLoginAds : lists.GameNotice).push_back(notice);
  // This looks at the message itself, not at what was left for our channel: notices meant only for
  // others don't clear the popups.
  if (msg.Notices.empty()) lists.mPopupList.clear();
  Sort(lists.CackLoginAds, IsAdBefore);
  Sort(lists.GameNotice, IsNoticeBefore);
  // Raised after the sorting, so that listeners find both lists complete and in order.
  DelegateOnReceiveActivityNotice();
}

static void ReceiveJUMP_PHOTO(const TSM_JUMP_PHOTO& msg) { Datas<Activities>().jUMP_PHOTO = msg; }

// Waits for an answer, and the handler for SM_ACTIVITY below ends the waiting. Notices are asked
// for without waiting, so their handler has no HideWaiting.
void SendToServerHeadActivityList() { SendAndWait(CM_ACTIVITY); }
void SendToServerHeadGameNotice() { Send(CM_NOTICE); }

const Handlers kActivities{
    {SM_ACTIVITY, OnReceiveHandleActivityEntry, HideWaiting},
    {SM_ACTIVITY_CLOSE, OnReceiveHandleActivityClose, HideWaiting},
    {SM_NOTICE, OnReceiveHandleActivityNotice},
    {SM_JUMP_PHOTO, ReceiveJUMP_PHOTO},
};
}
