// What a guild may be called.
#pragma once
#include <string>

std::string FaultOfGuildName(const std::string& trimmed);   // as the player reads it; empty: it will do
