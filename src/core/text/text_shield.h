// The publisher's own look at what players write to others.
#pragma once
#include <functional>
#include <string>

std::string SignatureOf(const std::string& text);   // as the publisher's services want it: MD5 in small letters

namespace TextShieldTool {
// Tells the text as it may be sent, once: the same if nobody answers in time.
void ChekShiledWordText(const std::string& text, std::function<void(const std::string& text)> checked);
}
