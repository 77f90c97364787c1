// Questions and notices that a captain has switched off until tomorrow, each by a sign of its own.
#pragma once
#include <string>

bool IsOffToday(const std::string& sign);
void SetOffToday(const std::string& sign, bool isOff);
