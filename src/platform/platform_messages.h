// What the platform reports while the client runs, as it does on every platform: a message for one of the receivers on
// the object "_GameManager_", by name. Whoever serves one registers beside its code:
//   const PlatformReceiver kPaid{"OnGooglePurchase", OnPaid};
#pragma once
#include <string>

void ReceivePlatformMessage(const std::string& receiver, const std::string& text);   // an unknown one is logged

struct PlatformReceiver {
  PlatformReceiver(const char* name, void (*receive)(const std::string& text));
};
