// Other networks, as far as this platform has their programs.
#pragma once
#include <string>

namespace SDKConnectorManager {
void ShowShare(int type, const std::string& title, const std::string& text, const std::string& url,
               const std::string& picture);   // type: SNSShareUILogic::SNS_TYPE; picture: a file
}
