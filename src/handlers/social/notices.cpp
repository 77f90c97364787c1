// Queues what the lobby server announces, unless the player has switched announcements off.

#include "data/global/social/notices.h"
#include "core/device/game_prefs.h"
#include "core/lookups/feature_switches.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_SOCIAL_CHAT.h"
#include "net/codec/handlers.h"
#include "tables/StdNotice.h"

// Puts announcements from three kinds of message into one queue and then raises OnReceiveNotice.
// Each kind fills its own field of the queued item. The player's setting is checked on arrival, so
// what comes while it is off is dropped, not kept for later.
inline namespace NetDataReceiver_Depot {
static bool AreWanted() { return GamePrefs::GetBoolValue(PrefsType_PushNotification_HorseRaceLamp, true); }

static void OnReceiveHandleReceiveNotice(const PROTO_COMMON::TSM_TEMPLATE_NOTICE& msg) {
  if (!AreWanted()) return;
  // A template that StdNotice lacks is not queued, yet the notification still goes out, so
  // listeners must cope with a queue that has not grown.
  if (GetMetaData<StdNotice>(msg.TemplateId)) Datas<Notices>().Items.push_back({.mNoticeData = msg});
  OnReceiveNotice();
}
static void OnReceiveHandleReceiveNoticeContent(const PROTO_CHAT::TSM_HORSE_LAMP& msg) {
  if (!AreWanted()) return;
  Datas<Notices>().Items.push_back({.mNoticeContentData = msg});
  OnReceiveNotice();
}

static void OnReceiveHandleChatHorse(const PROTO_SOCIAL_CHAT::TSCM_CHAT_HORSE& msg) {
  // This kind is also dropped while AuditIsOpen() holds.
  if (!AreWanted() || AuditIsOpen()) return;
  if (GetMetaData<StdNotice>(msg.TemplateID)) Datas<Notices>().Items.push_back({.mNoticeSocialData = msg});
  OnReceiveNotice();
}

const Handlers kNotices{
    {PROTO_COMMON::SM_TEMPLATE_NOTICE, OnReceiveHandleReceiveNotice},
    {PROTO_CHAT::SM_HORSE_LAMP, OnReceiveHandleReceiveNoticeContent},
    {PROTO_SOCIAL_CHAT::SCM_CHAT_HORSE, OnReceiveHandleChatHorse},
};
}
