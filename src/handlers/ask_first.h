// Before a touch takes money or goods that he can't have read about, or that a page had lit, he is asked.
#pragma once
#include "net/codec/registry.h"

bool MustAskFirst();                                       // what goes out now
bool AskFirst(Command command, const std::string& body);   // true: he is asked, and his yes sends it
