// What operators type, and the lists of what they can.
#pragma once
#include <string>

#include "engine/lang/list.h"

void SendOperatorLine(const std::string& line);   // as chat, in the lobby and in battles

struct CommandSet {
  std::string name;
  List<std::string> words;   // the command, then what its values are called
};
// <config><CmdSet Name="Gold" Desc="/gold amount"/></config>; anything else gives none.
List<CommandSet> ReadCommandSets(const std::string& xml);
