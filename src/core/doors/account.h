// The player's account on this device, and what servers are told about the device. On Linux there is one channel,
// "local": an account with a name and a password, or else a guest account whose secret is made at the first start. Both
// are kept encrypted.
#pragma once
#include "engine/lang.h"

namespace SDKConnectorManager {
inline bool mIsSvrReady = false;      // the login server listens
inline bool mIsInitSuccess = false;   // the launcher has answered
void Login();                         // as soon as both are true
bool IsLoginSuccess();
bool IsVisitorLogin();   // with this device's guest account: the player has named none
void Logout();           // the title follows
void Quit();             // he wants to end the game: he is asked first, here or by his store
// What the platform does by itself, by the names that it knows: "SwitchAccout", "OpenUrl", "ExtendApiOpenBBS". Others
// than it do nothing, and answer "".
void TellPlatform(const char* method, const std::string& value = "");
std::string AskPlatform(const char* method);
std::string LoginDataOf(const std::string& user, const std::string& password);   // as the login server wants it
bool HasCustomerService();
void OpenCustomerServies();
bool IsExamineAccounts();   // it looks at the client for a store

// Names and links of what players have to agree to: "userAgrName", "userAgrUrl", "priAgrName" … "local" has none.
inline Dict<std::string, std::string> ProtocalResult;
inline Notification<> OnAgreed;   // or not: he was asked in the store's own window

inline std::string gChannelCode;         // once it was asked for
std::string GetChannelCode();            // of the store that this client comes from
bool IsFromQQHall();                     // a game hall that sells memberships with privileges
inline bool gIsFromGameCentre = false;   // started by the store's own list of games, as the platform says
bool HasGameCentre();                    // its address is known
void OpenGameCentre();                   // at the game's page
std::string GetPackageName();
std::string GetDeviceInfo();   // the device's id: random, the same in every run
struct CltParam {
  std::string name, value;
};
List<CltParam> GetCltParam();
}
