// What the launcher's answer lets this client do.
#pragma once
#include <string>

#include "engine/lang/list.h"
#include "engine/lang/ref.h"

namespace PROTO_SVRLIST {
struct TRoomSvrInfo;
}

// A service of the publisher's that the client asks itself, with a signature.
struct SignedService {
  std::string url, game, key;   // no url: there is none
};

struct Switches {
  bool IsReView = false;   // the client is looked at by a store: some offers are hidden
  bool NationalFlagShow = true, LandGameOpenFlag = true, CustomerServiceOpenFlag = true, UnregisterRole = false;
  bool IsUseNewChat = true, NewChatServer = true, TextShiledOpen = true;
  bool WebShopPCOpenFlag = true, WebShopH5OpenFlag = true, QRCodeOpenFlag = true, MiniClientFlag = false;
  bool IsWxHelpOpen = false;
  bool QuilletSDK = true, Subscription = true, ZhiBo = true, FBSDK = true,
       FBSDKInvite = true;        // the platform's services
  bool RecommendServer = false;   // accounts that have played nowhere yet are led to servers that aren't new
  bool Intranet = false;
  bool ClearGuest = false;                          // a guest may forget his account on this device
  bool Firecracker = false;                         // fireworks over the clouds
  bool CDNConfirm = false;                          // the player agrees to the size of an update first
  SignedService ChatReport, TextShield;             // complaints about players; bad words in what they write
  SignedService Market;                             // game: the vector of its signatures
  std::string ExamineAccounts;                      // of those who look at the client for a store
  Ref<PROTO_SVRLIST::TRoomSvrInfo> DefaultServer;   // for accounts that have played nowhere yet
  std::string LowerVersionStr;                      // the oldest version that servers take; empty: this one will do
};
inline Switches gSwitches;

// One entry of the answer. Most are on when `version` holds a "1" anywhere; unknown types do nothing.
void ApplySwitch(const std::string& type, const std::string& version, const std::string& url);

// Part by part: 1.10.0 is later than 1.9.10. What is no number counts as 0.
bool IsOlderVersion(const std::string& version, const std::string& than);
