// Other networks, as far as this platform has their programs.
#pragma once
#include <string>

#include "engine/lang.h"

namespace SDKConnectorManager {
void ShowShare(int type, const std::string& title, const std::string& text, const std::string& url,
               const std::string& picture);   // type: SNSShareUILogic::SNS_TYPE; picture: a file
}

// The network whose friends and likes bring gifts.
namespace SocialNetwork {
inline Notification<> OnLogin;
bool IsThere();    // the platform has its program, and the operator has named the game's page
bool CanShare();   // and no store looks at the client
bool IsLoggedIn();
std::string Token();   // the player's own, for those who check it
void LogIn();
void Like();
void InviteFriends();

// What is shared: StdFacebook's ids, but for others
enum E_GiftType { FightWin = 9, Achievement, WarshipInfo, Other };
void FBImageShare(const std::string& picture, E_GiftType type);   // a file, which is deleted once it was shared
}
