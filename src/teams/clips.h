// Lines that came as they were spoken: they can be heard, and put into words.
#pragma once
#include <functional>
#include <optional>

#include "engine/lang.h"

inline namespace GlobalDatas {
struct MessageAdapter;
}

struct SpokenLine {
  std::string length;   // "12' "
  std::string mark;     // of one that wasn't heard yet
  std::string words;    // once they are known
  std::function<void()> play, putIntoWords;
};
std::optional<SpokenLine> ClipOf(const MessageAdapter& message);   // none: it was written
inline Notification<> OnClipChanged;                               // one was heard, or has its words now
