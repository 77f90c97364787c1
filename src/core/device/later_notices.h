// Notices of what begins later. The platform shows them while nobody plays; while the game runs, it does so itself.
#pragma once
#include <functional>
#include <string>

#include "engine/lang/list.h"

struct LaterNotice {
  int id = 0;
  std::string text;
  std::int64_t delay = 0;            // seconds, as it was asked for
  std::string headline, statusBar;   // on phones; empty: the usual ones
  double due = 0;                    // by the client's clock
};
inline List<LaterNotice> gLaterNotices;
inline void (*gTellNotice)(const LaterNotice& notice) = nullptr;   // to the platform, if it shows them
inline void (*gForgetNotice)(int id) = nullptr;
inline std::function<void(const std::string& text)> gShowNotice;   // on the desktop, if the player looks elsewhere

void SetLaterNotice(LaterNotice notice);   // in place of one with the same id
void ForgetLaterNotice(int id);
void ShowDueNotices();   // each frame
