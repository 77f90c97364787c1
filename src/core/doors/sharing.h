// Other networks, as far as this platform has their programs.
#pragma once
#include <string>

namespace SDKConnectorManager {
void ShowShare(int type, const std::string& title, const std::string& text, const std::string& url,
               const std::string& picture);   // type: SNSShareUILogic::SNS_TYPE; picture: a file
}

// The network of the editions abroad. It gives gifts for what is shared.
namespace FacebookConnectorManager {
enum E_GiftType { FightWin = 9, Achievement, WarshipInfo, Other };   // StdFacebook's ids; nothing for others
bool IsThere();
void FBImageShare(const std::string& picture, E_GiftType type);      // the file is deleted when it is done
}
