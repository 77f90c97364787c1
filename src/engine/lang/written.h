// What others have typed is read letter for letter, also within a text with marks.
#pragma once
#include <string>
#include <string_view>

// A letter that is nothing: behind a "[" it keeps what follows from being read as a mark.
inline constexpr std::string_view kNoMark = "\xF3\xBF\xBF\xBD";

std::string AsWritten(std::string_view text);
std::string WithoutNoMarks(std::string_view written);   // back to what was typed
