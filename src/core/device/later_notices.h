// Notices that the device is to show later, whether or not the game runs then.
#pragma once
#include <string>

#include "engine/lang/list.h"

struct LaterNotice {
  int id = 0;
  std::string text;
  std::int64_t delay = 0;   // seconds, as it was asked for
};
inline List<LaterNotice> gLaterNotices;
inline void (*gTellNotice)(const LaterNotice& notice) = nullptr;   // to the platform, if it shows them
inline void ForgetLaterNotice(int id) {
  std::erase_if(gLaterNotices, [=](const LaterNotice& notice) { return notice.id == id; });
}
inline void SetLaterNotice(const LaterNotice& notice) {   // in place of one with the same id
  ForgetLaterNotice(notice.id);
  gLaterNotices.push_back(notice);
  if (gTellNotice) gTellNotice(notice);
}
