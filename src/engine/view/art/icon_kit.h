// The drawings of the icon kit, by name.
#pragma once
#include <map>
#include <string_view>
#include <vector>

namespace view {

extern const std::map<std::string_view, std::vector<const char*>> kIconArt;   // see icon_kit.cpp

}
