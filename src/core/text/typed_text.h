// What players type, before it stands in lists that others read: a client of one's own sends whatever it likes.
#pragma once
#include <string>
#include <string_view>

std::string OnOneLine(std::string_view text, std::size_t most = 500);   // letters; what breaks a line becomes a blank
