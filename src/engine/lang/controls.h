// Letters that end lines, command terminals, or turn the way in which a text runs. A text from outside does harm by
// them.
#pragma once
#include <string>
#include <string_view>

std::string WithoutControls(std::string_view text, std::u32string_view but = {});   // each becomes a blank
bool IsBlank(char32_t letter);                                                      // or drawn as nothing
