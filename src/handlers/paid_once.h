// Requests that schema/registry.txt marks as paid are sent once for a double touch.
#pragma once
#include "net/codec/handlers.h"

bool IsJustPaid(Command command, const std::string& body);   // the same, a moment ago, and without an answer yet
bool IsPaidAnswerAwaited();                                  // to any of them
// He can't have seen yet what a roll has brought, and so can't decide about it: he reads that he has to wait.
bool IsStillRolling(Command roll);
