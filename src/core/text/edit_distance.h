// How much two texts differ.
#pragma once
#include <string_view>

int EditDistance(std::string_view one, std::string_view other);   // letters to insert, to take out or to exchange
