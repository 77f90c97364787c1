// Requests that schema/registry.txt marks as paid are sent once for a double touch.
#pragma once
#include "net/codec/handlers.h"

bool IsJustPaid(Command command, const std::string& body);   // the same, a moment ago, and without an answer yet
bool IsPaidAnswerAwaited();                                  // to any of them
