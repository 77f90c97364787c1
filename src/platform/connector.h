// The store, game hall or publisher that the player comes from. It logs him in and takes his payments; how, is the
// affair of each (channels/). The service "channel" names it (core/device/services.h); nobody named: "local".
#pragma once
#include <map>
#include <memory>
#include <string>

#include "core/device/login_channels.h"
#include "engine/lang.h"

namespace PROTO_RECHARGE {
struct TItemInfo;
}

struct RoleFacts {   // all as texts, as stores want them
  std::string roleId, roleNumId, name, level, vipLevel, serverId, serverName, fleetName, createTime;
  std::string superDiamonds, diamonds, totalSuperDiamonds;
};
RoleFacts WhoPlays();

struct Purchase {
  std::string orderId, itemId, itemName, describe;
  float price = 0;           // of one unit: diamonds are counted. Bills name the amount
  float amount = 0;          // what he pays, in whole units of money
  std::uint32_t cents = 0;   // the same, exactly
  std::string currency;      // as the game's servers name it
  int count = 0;
  std::string quantifier, payVersion;   // the word for a unit; what the game's servers get back with the payment
  RoleFacts role;
  std::string token;   // of the order, for halls that want one
};
Purchase PurchaseOf(const std::string& orderId, const PROTO_RECHARGE::TItemInfo& product);
Ref<PROTO_RECHARGE::TItemInfo> LastOrdered();   // what the store was asked for; none in this run
std::string ShortNumber(float number);          // "6", "0.1"
std::string PayExtra(const Purchase& purchase,
                     bool hasOrder = true);   // "##VERSION##002,package,server,role,item,order"

using LoginParameters = std::map<std::string, std::string>;   // for the login server

class SDKConnectorBase {
 public:
  enum Moment { RoleMade, RoleEntered, RoleChanged };

  virtual ~SDKConnectorBase() = default;
  virtual void Login(E_LoginChannel) {}
  virtual void Logout() {}               // it reports when that is done
  virtual void Quit(bool isCertain);     // the player wants to end the client; not certain: he is asked first
  virtual void OnApplicationQuit() {}    // the client has ended
  virtual void StartResourceUpdater();   // the client starts anew, for its newest files
  virtual bool IsStoreSafe() const { return true; }   // nobody on the way to it can change an order
  virtual void Pay(const Purchase&) {}
  virtual void Report(Moment, const RoleFacts&) {}
  virtual void Tell(const char* /*method*/, const std::string& /*value*/ = "") {}   // "SwitchAccout", "OpenUrl"
  virtual std::string Ask(const char* /*method*/) const { return ""; }              // "GetProtocalResult"
  virtual bool IsVisitorLogin() const { return false; }
  virtual bool IsBinding() const { return false; }   // the next login that it reports is tied to the player's account

  // What it reports
  virtual void OnLogin(const std::string& content) { (void)content; }
  virtual void OnLogout(const std::string& content);
  virtual void OnPay(const std::string& content);
  virtual void OnSetAgreeProtocal(const std::string& content);

  virtual LoginParameters GetLoginParamter() { return {}; }
  virtual std::string ChannelName() const = 0;   // for the login server
  virtual std::string GetChannelCode() const { return ""; }
  virtual std::string PackageName() const { return "brackmoor.linux"; }
  virtual std::string SystemType() const { return "linux"; }
  virtual std::string DeviceOS() const;
  virtual std::string GetAppChannelID() const { return "0"; }
  std::string GetImgChannelId() const {   // whose pictures it has; "0": it doesn't tell
    const std::string told = Ask("GetImgChannelId");
    return told.empty() ? "0" : told;
  }
};

SDKConnectorBase& Connector();   // there is always one

// Beside each connector: const Channel kFlash{"PCFlash", [] { return std::make_unique<PCFlashSDKConnector>(); }};
struct Channel {
  Channel(const char* name, std::unique_ptr<SDKConnectorBase> (*make)());
};

// From connectors: the player is logged in there, or isn't.
void OnLoginSuccess();
std::string LoginText();   // of its login, as the login server wants it
void OnLoginError(const std::string& why);
void AskToQuit();                               // over everything; a second time takes the question away
void OnPaymentFailed(const std::string& why);   // the player reads that he paid nothing
void OnPaymentUnknown(const Purchase& purchase,
                      const std::string& why);      // he reads that he may have paid, and should look first
void ReceiveSDKCallback(const std::string& text);   // "type|content"; what a platform reports, or a connector by itself
void TakePlatformFacts();                           // once the platform has told what it knows
void UseChannel(const std::string& name);           // for tests; empty: the one that is named
