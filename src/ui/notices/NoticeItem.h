// An announcement of the server that waits for the banner: a ready text, or a template of the rules with its values.
#pragma once
#include "data/global/store.h"

enum ENoticeContentType {
  ENoticeContentType_Param,
  ENoticeContentType_Text,
  ENoticeContentType_Param1
};   // lobby, ready, social

struct NoticeItem {
  ENoticeContentType mContentType = ENoticeContentType_Text;
  std::string mText;               // a key, or plain
  std::uint32_t mTemplateId = 0;   // of StdNotice
  List<std::string> mParams;
  std::string FormatContent() const;
};

struct NoticeQueue : Facet {
  List<NoticeItem> Notices;   // the oldest first
};
