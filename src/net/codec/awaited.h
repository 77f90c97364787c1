// What was asked and has no answer yet.
#pragma once
#include <optional>
#include <string>

#include "net/codec/registry.h"

// The request that the player waits for, until a handler with HideWaiting hears an answer.
inline std::optional<std::pair<Command, std::string>> gAwaited;

// A request that takes money, goods or attempts waits for the answer to the last one: handlers/paid_once.cpp says which
// to hold back, and is told of each message that comes.
struct PaidOnce {
  bool (*maySend)(Command, const std::string& body);
  void (*hear)(Command);
};
inline PaidOnce gPaidOnce{[](Command, const std::string&) { return true; }, [](Command) {}};
