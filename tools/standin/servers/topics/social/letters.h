// Letters that the servers write themselves: mail.cpp
#pragma once
#include <map>

#include "tools/standin/servers/world/room.h"

namespace standin {
// From a template of assets/rules/social/recipes/mail.py, whose places the values fill. What comes with it waits there
// until he takes it, also when he is away.
void WriteLetter(Room& room, std::uint32_t letter, const List<Text>& values = {},
                 const std::map<std::uint32_t, std::uint32_t>& goods = {});   // how many of each kind of item
// One that comes each day: what earlier ones still hold comes with it, and they go.
void RenewLetter(Room& room, std::uint32_t letter, std::map<std::uint32_t, std::uint32_t> goods);
}
