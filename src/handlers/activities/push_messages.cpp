// Notices that the server wants devices to show later, each to some players only.
#include "core/device/later_notices.h"
#include "core/text/StringMessageLoc.h"
#include "data/global/player/player.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_ROLE.h"
#include "net/codec/handlers.h"
using namespace PROTO_ACTIVITY;

inline namespace NetDataReceiver_Depot {
static bool IsForHim(const TPushMessage& notice) {
  constexpr std::uint32_t kAnyLanguage = 9999;
  const auto role = Datas<Player>().PlayerInfo;
  // Without the player's record there is nothing to compare, so the notice counts as not meant for
  // him.
  if (!role) return false;
  // Both ends belong to the range: 10 to 20 takes in 10 and 20 but not 21. The 64-bit parameters
  // let levels and creation times share one test.
  const auto isWithin = [](std::int64_t value, std::int64_t least, std::int64_t most) {
    return least <= value && value <= most;
  };
  return isWithin(role->Level, notice.lv_min, notice.lv_max) &&
         isWithin(Datas<Player>().PlayerVIPLevel, notice.vip_min, notice.vip_max) &&
         isWithin(role->CreateTime, notice.tm_create_min, notice.tm_create_max) &&
         std::ranges::all_of(notice.language, [](std::uint32_t language) {
           return language == kAnyLanguage || int(language) == StringMessageLoc::LangType;
         });
}
static void OnReceivePushMessage(const TSM_PUSH_MESSAGE& msg) {
  for (const auto& notice : msg.push_message) {
    const int id = int(notice->id);
    // This test stands before isopen, so a closing notice, too, acts only for players within its
    // ranges.
    if (!IsForHim(*notice)) continue;
    // A closed notice is forgotten by its id. An open one without a push time is neither set nor
    // forgotten.
    if (!notice->isopen)
      ForgetLaterNotice(id);
    else if (notice->push_time)
      SetLaterNotice({id, notice->content, std::int64_t(notice->push_time)});
  }
}
const Handlers kPushMessages{{SM_PUSH_MESSAGE, OnReceivePushMessage}};
}
