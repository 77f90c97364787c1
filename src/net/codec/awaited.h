// The request that the player waits for, until a handler with HideWaiting hears an answer.
#pragma once
#include <optional>
#include <string>

#include "net/codec/message.h"

inline std::optional<std::pair<Command, std::string>> gAwaited;
