// Texts that nobody can turn back, or guess.
#pragma once
#include <string>
#include <string_view>

namespace standin {
std::string Digest(std::string_view text);     // SHA-256, 64 digits
std::string HexText(std::string_view bytes);   // two digits a byte
std::string NewSecret();                       // 32 digits that nobody can guess
}
