// What an announcement says. Most come as a template of the rules and values for its places.
#pragma once
#include <string>

inline namespace GlobalDatas {
struct NoticeItem;
}
std::string FormatContent(const NoticeItem& notice);
