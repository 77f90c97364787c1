// Whatever is said or broadcast, as one line.
#pragma once
#include <optional>
#include <string>

#include "engine/lang/any.h"

// None: the lobby leaves what it shows; empty: it shows nothing.
std::optional<std::string> ChatLineOf(const Any& message);
