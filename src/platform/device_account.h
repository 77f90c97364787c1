// The secret behind this device's guest account: made when first asked for, then the same in every run.
#pragma once
#include <string>

namespace SDKConnectorManager {
std::string GuestSecret();
// Before a guest logs in: false when he would be somebody else at the next start. The player reads why, and may try again.
bool KeepGuest();
}
