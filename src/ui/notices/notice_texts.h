// What an announcement says. Most come as a template of the rules and values for its places.
#pragma once
#include <string>

#include "engine/lang.h"

class Text;

inline namespace GlobalDatas {
struct NoticeItem;
}
std::string FormatContent(const NoticeItem& notice);
// A template of StdNotice with its places filled. The news that the social server sends to the chat know more kinds.
std::string FormatNotice(std::uint32_t id, const List<Text>& params, bool isNews = false);
