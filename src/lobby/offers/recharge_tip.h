// The one offer that suits the player best.
#pragma once
#include <string>

bool IsRechargeTipDue();
std::string RechargeTipText();
