// The accounts that players abroad log in with. The platform's programs know the numbers.
#pragma once
#include <optional>

#include "core/device/edition.h"
#include "engine/lang/list.h"

enum class E_LoginChannel {
  Facebook,
  Google,
  Twitter,
  Naver,
  DroskSDK,
  Vietnam,
  Marsel,
  GameCenter,
  Tesmir,
  Guest,
  Normal,   // as the last time, or as the platform asks
  Global
};

struct LoginNetwork {
  E_LoginChannel channel;
  const char* name;
};
inline List<LoginNetwork> LoginNetworks() {   // that this edition accepts, beside the guest's account
  using enum E_LoginChannel;
  List<LoginNetwork> networks;
  if (VeridaSDKTypeDefine::IsRavelundChannel()) networks.push_back({Facebook, "Facebook"});
  if (VeridaSDKTypeDefine::HasLoginChannels()) networks.push_back({Google, "Google"});
  if (VeridaSDKTypeDefine::IsRavelundJapanChannel()) networks.push_back({Twitter, "Twitter"});
  return networks;
}

// That of the last login, which the preferences keep by its name. None: the player chooses.
std::optional<E_LoginChannel> LastLoginChannel();
void KeepLoginChannel(E_LoginChannel channel);

// Logs in there, or ties the account to it. None: there is only the guest's way.
inline void (*gVeridaLogin)(E_LoginChannel channel, bool isBind) = nullptr;
