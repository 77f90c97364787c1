// No network has a program here: what would be shared is told in the log.
#include "core/doors/sharing.h"

#include "engine/lang.h"

void SDKConnectorManager::ShowShare(int type, const std::string& title, const std::string&, const std::string& url,
                                    const std::string& picture) {
  LogInfo(App, "shared with network {0}: {1} {2} {3}", type, title, url, picture);
}
