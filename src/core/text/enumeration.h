// Things named in a row, as the player's language sets them apart: "主炮、鱼雷", "Main gun, Torpedo".
#pragma once
#include <string>

#include "engine/lang/list.h"

std::string Enumerate(const List<std::string>& names);
