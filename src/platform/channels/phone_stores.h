// Stores and publishers on phones. The maker's program logs the player in and takes his payments: the client calls its
// class there by name (native_class.h), and hears what came of it.
#pragma once
#include "core/doors/payments.h"
#include "platform/channels/reported_login.h"
#include "platform/native_class.h"

inline constexpr NativeClass kNativeStore("com.games.Zunq.SDK.SDKConnector");

// Opens the store's window. Until the platform has heard that, nothing else is bought: there would be two of them.
template <class... Values>
void OpenPayment(const Values&... values) {
  kNativeStore.DoHolding(HoldOrder(), "Pay", values...);
}

struct PhoneStore {
  const char* channel;   // as the login server knows it
  LoginForm login;
  void (*pay)(const Purchase& purchase, const ReportedLogin& login);
  const char* channelCode = "";   // empty: the maker's program knows it
  const char* appChannel = "";
};

class AndroidSDKConnector : public SDKConnectorBase {
 public:
  explicit AndroidSDKConnector(const PhoneStore& store) : mStore(&store), mLogin(store.login) {}
  void Login(E_LoginChannel) override { kNativeStore.Do("Login"); }
  void Logout() override { kNativeStore.Do("Logout"); }
  void Quit(bool isCertain) override;
  void Pay(const Purchase& purchase) override { mStore->pay(purchase, mLogin); }
  void Report(Moment moment, const RoleFacts& role) override;
  void Tell(const char* method, const std::string& value) override;
  std::string Ask(const char* method) const override { return kNativeStore.Ask<std::string>(method); }
  bool IsVisitorLogin() const override { return kNativeStore.Ask<bool>("IsVisitorLogin"); }
  void OnLogin(const std::string& content) override;
  LoginParameters GetLoginParamter() override { return mLogin.Parameters(); }
  std::string ChannelName() const override { return mStore->channel; }
  std::string PackageName() const override;
  std::string GetChannelCode() const override;
  std::string GetAppChannelID() const override;

 protected:
  void Use(const PhoneStore& store) {
    mStore = &store;
    mLogin = ReportedLogin(store.login);
  }
  const PhoneStore* mStore;
  ReportedLogin mLogin;
};

// How most of them pay. `notify`: where the store tells the game's servers; `version`: what these get back with it.
void PayInNativeStore(const Purchase& purchase, const std::string& notify, const std::string& version);
std::string RechargeCallback();   // where the lobby's server wants to be told
