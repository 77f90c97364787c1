// What operators type, and the lists of what they can.
#pragma once
#include <functional>
#include <string>

#include "engine/lang/list.h"

// As chat, in the lobby and in battles. The first line of chat that comes afterwards is taken for the reply.
void SendOperatorLine(const std::string& line, std::function<void(const std::string&)> replied = {});

struct CommandSet {
  std::string name;
  List<std::string> words;   // the command, then what its values are called
};
// <config><CmdSet Name="Gold" Desc="/gold amount"/></config>; anything else gives none.
List<CommandSet> ReadCommandSets(const std::string& xml);
