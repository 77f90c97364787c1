// Message bodies as people read them. Bodies hold tokens and passwords: never for the client's own log.
#pragma once
#include "net/codec/registry.h"

// One line a field, in the words of protoc's text format; unknown fields stand by their numbers. Of damaged bytes it
// shows what stands before the damage.
std::string ShowMessage(const Schema& schema, std::string_view body);
std::string ShowMessage(Direction direction, Command command, std::string_view body);
