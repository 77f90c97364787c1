// The computer that the client runs on.
#pragma once
#include <string>

std::string GetDeviceModel();   // as its maker calls it: "ThinkPad T480"
int GetBatteryLevel();          // per cent; 100 for one that has no battery
int GetAppPhysicMemory();       // kB that this program holds
int GetAppPssMemory();          // kB, with its part of what it shares with others
