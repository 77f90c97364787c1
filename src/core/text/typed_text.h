// What players type, before it stands in lists that others read: a client of one's own sends whatever it likes.
#pragma once
#include <string>
#include <string_view>

// What breaks a line becomes a blank, and blanks in a row become one: many would push the rest to a new line, where it
// looks like somebody else's.
std::string OnOneLine(std::string_view text, std::size_t most = 500);   // letters
