// This device's guest account and the secret behind it: made when first asked for, then the same in every run.
#pragma once
#include <string>

namespace SDKConnectorManager {
std::string GuestAccount();
std::string GuestSecret();
// Asked before a guest logs in. False: the next start wouldn't find him. The player reads why, and may try again.
bool KeepGuest();
}
