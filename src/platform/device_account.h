// The secret behind this device's guest account: made when first asked for, then the same in every run.
#pragma once
#include <string>

namespace SDKConnectorManager {
std::string GuestSecret();
}
