// Texts that nobody can turn back.
#pragma once
#include <string>
#include <string_view>

namespace standin {
std::string Digest(std::string_view text);     // SHA-256, 64 digits
std::string HexText(std::string_view bytes);   // two digits a byte
}
