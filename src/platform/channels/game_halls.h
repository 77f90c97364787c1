// Game halls on a PC. Their launcher starts the client and passes on what the hall knows of the player: the words
// LOGIN_DATA=…, or the service of that name.
#pragma once
#include "core/callback.h"
#include "platform/connector.h"

struct GameHall {
  const char* channel;   // as the login server knows it
  const char* channelCode;
  const char* packageName;
  const char* systemType;
  List<const char*> needed;   // without them it can't log in; the first is the token
};

class PCSDKConnectorBase : public SDKConnectorBase, public Tracked {
 public:
  explicit PCSDKConnectorBase(const GameHall& hall);
  void Login(E_LoginChannel) override;
  void Logout() override { ReceiveSDKCallback("2|"); }
  std::string ChannelName() const override { return mHall->channel; }
  std::string GetChannelCode() const override { return mHall->channelCode; }
  std::string PackageName() const override { return mHall->packageName; }
  std::string SystemType() const override { return mHall->systemType; }
  std::string DeviceOS() const override { return "web"; }
  LoginParameters GetLoginParamter() override { return {{"token", Value(mHall->needed[0])}, {"uid", Value("uid")}}; }

 protected:
  std::string Value(const std::string& name) const;   // of what the launcher told
  std::string LoginData() const;                      // all of it, as it came; empty: none
  bool HasLogin() const;
  static void ReportLogin(bool isIn);
  // Pages and windows for payments are the hall's. Whoever sees two of them may pay both, so he is asked before `order`
  // opens the next one.
  void OpenPayPage(Callback order);
  void ForgetPage();   // he has paid there, or there is none

 private:
  std::string PageKey() const;
  const GameHall* mHall;
};

std::string LauncherWord(const std::string& name);   // what it passed on, or the service of that name
void TellStartFailure(const std::string& text);      // and the client ends
std::map<std::string, std::string> PairsIn(const std::string& text,
                                           const char* separator);   // "key=value,…"; the first of a repeated key wins
