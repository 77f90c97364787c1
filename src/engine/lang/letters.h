// UTF-8 letter by letter, for code that counts, cuts or replaces letters. Damaged bytes give U+FFFD.
#pragma once
#include <string>
#include <string_view>

char32_t NextLetter(std::string_view text, std::size_t& at);
std::u32string ToLetters(std::string_view text);
std::string ToBytes(std::u32string_view letters);
