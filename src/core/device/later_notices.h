// Notices that the device is to show later, whether or not the game runs then. Nothing on this system shows them yet.
#pragma once
#include <string>

#include "engine/lang/list.h"

struct LaterNotice {
  int id = 0;
  std::string text;
  std::int64_t delay = 0;   // seconds, as it was asked for
};
inline List<LaterNotice> gLaterNotices;
