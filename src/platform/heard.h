// What the platform wants to know of: runs after the game's own handlers of a message.
//   const Heard kTold{{PROTO_ROOM_MAIN::SM_DATA_END, TellRole}};
#pragma once
#include "net/codec/registry.h"

struct Heard {
  Heard(std::initializer_list<std::pair<Command, void (*)()>> steps);
};
void TellHeard(Command command);
