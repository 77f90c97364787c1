// Lines that came as they were spoken. A touch plays them, and their button puts them into words.
#pragma once
#include "engine/lang.h"

struct ChatRow;
inline namespace GlobalDatas {
struct MessageAdapter;
}

void ShowClip(ChatRow& row, const MessageAdapter& message);   // nothing for a line that was written
inline Notification<> OnClipChanged;                          // one was heard, or has its words now
