// Codes that the player types in. The answer is a toast; what they bring comes by mail.
#pragma once
#include <string>

void SendToServerCDKey(const std::string& code);
