// Keeps players from flooding the chat: a line that is too much like one of the last is refused.
#pragma once
#include <string>

namespace ChatAdChecker {
bool CheckAd(const std::string& line);   // true: it may be sent, and is remembered
void Clear();
}
