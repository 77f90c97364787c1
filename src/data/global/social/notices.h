// Announcements that wait to run across the screen.
#pragma once
#include "data/global/store.h"

namespace PROTO_CHAT {
struct TSM_HORSE_LAMP;
}
namespace PROTO_COMMON {
struct TSM_TEMPLATE_NOTICE;
}
namespace PROTO_SOCIAL_CHAT {
struct TSCM_CHAT_HORSE;
}

inline namespace GlobalDatas {
struct NoticeItem {                                            // one of these is there
  Ref<PROTO_COMMON::TSM_TEMPLATE_NOTICE> mNoticeData;          // the text stands in StdNotice
  Ref<PROTO_CHAT::TSM_HORSE_LAMP> mNoticeContentData;          // brings its text along
  Ref<PROTO_SOCIAL_CHAT::TSCM_CHAT_HORSE> mNoticeSocialData;   // as the first, from the social server
};

struct Notices : Facet {
  List<NoticeItem> Items;   // the next one is the first
};
inline Notification<> OnReceiveNotice;   // one more waits
}
