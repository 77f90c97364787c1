// What the player typed into the storage's search narrows all lists of things that the player owns.
#pragma once
#include <string>

inline namespace GlobalDatas {
bool IsSearchedFor(const std::string& shownName);   // blanks and capitals don't count; without a search all are
}
