// The social network of the editions abroad, whose program the platform has.
#include <nlohmann/json.hpp>

#include "core/device/capture.h"
#include "core/device/services.h"
#include "core/doors/sharing.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/stages/where.h"
#include "core/switches.h"
#include "core/timers.h"
#include "data/global/store.h"
#include "engine/lang/json.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "handlers/activities/facebook_gifts.h"
#include "handlers/ships/player_share.h"
#include "handlers/shops/payments.h"
#include "platform/native_class.h"
#include "platform/network_friends.h"
#include "platform/platform_messages.h"
#include "platform/tracking.h"

// Carries shares, likes, invitations and logins between the game and the platform's own classes.
// Calls go out through two NativeClass handles; answers come back later as texts to the two
// receivers registered at the end, which take them apart and tell the game's servers, or show a
// toast. What an answer doesn't repeat is kept in between: the gift that a shared picture is for
// waits in LastShare. Payments reported by OnPaid are passed on to the platform as well.
static constexpr NativeClass kFacebook("com.games.Zunq.SDK.FBSDKConnector"),
    kShare("com.games.Zunq.SDK.SNSShareSDK.SNSShareSDKConnector");

void SDKConnectorManager::ShowShare(int type, const std::string& title, const std::string& text, const std::string& url,
                                    const std::string& picture) {
  kShare.Do("ShowShare", std::int32_t(type), title, text, url, picture);
}
// A report that lacks type, state or param is dropped whole. Only type and state go on to the
// server.
static void OnShowShareStatus(const std::string& text) {   // servers may reward it
  const nlohmann::json report = ParseJson(text);
  if (!report.is_object() || !report.contains("type") || !report.contains("state") || !report.contains("param")) return;
  SendToServerShareSNS(ParseOrZero(PlainText(report["type"])), ParseOrZero(PlainText(report["state"])));
}

bool SocialNetwork::IsThere() { return !Services::Address("platform").empty() && !Services::Address("social").empty(); }
bool SocialNetwork::CanShare() { return IsThere() && !gSwitches.IsReView; }
bool SocialNetwork::IsLoggedIn() { return kFacebook.Ask<bool>("CheckIsLogin"); }
std::string SocialNetwork::Token() { return kFacebook.Ask<std::string>("GetToken"); }
void SocialNetwork::LogIn() { kFacebook.Do("Login"); }
void SocialNetwork::Like() { kFacebook.Do("ClickLike", Services::Address("social")); }
void SocialNetwork::InviteFriends() { kFacebook.Do("InvitationFriend", Services::Address("social"), std::string()); }

namespace {
// The answer to a share names the picture but not the gift, so the gift waits here for OnShared.
// There is room for one: a newer share overwrites it.
struct LastShare : Facet {
  SocialNetwork::E_GiftType gift = SocialNetwork::Other;
};
}
// The gift is noted before the platform is asked, because OnShared reads it. Without the app
// nothing is shared and no answer will clear up, so the picture is deleted here; otherwise
// OnShared does that.
void SocialNetwork::FBImageShare(const std::string& picture, E_GiftType type) {
  Datas<LastShare>().gift = type;
  if (kFacebook.Ask<bool>("GetIsInstallApp")) return kFacebook.Do("FBShareImage", picture);
  GameUtil::DeleteCapture(picture);
  ShowToast(Localise("ID_Facebook_UnInstallApp"));
}

static void OnLoggedIn() {   // who he is there, the platform didn't know when the client started
  if (IsAtTitle()) return;   // there it is the player's account
  // Token and user id are read inside the callback, after the platform was asked anew; read
  // earlier, they could be those from before this login.
  AskPlatformAnew([] {
    constexpr float kPause = 0.7f;   // seconds that the lobby's server may take to look him up
    TrackNetworkLogin(kFacebook.Ask<std::string>("GetUserId"));
    SendToServerLoginFB(kFacebook.Ask<std::string>("GetToken"), kFacebook.Ask<std::string>("GetUserId"));
    GameManager::TimeManager().RegisteTime(kPause, SendToServerAskFBGiftList);
    FetchNetworkFriends(kFacebook.Ask<std::string>("GetToken"));
    SocialNetwork::OnLogin();
  });
}
static void OnLike(const List<std::string>& answer) {   // told in any case, liked or not
  // Exactly three parts are expected, and the middle one goes to the server as a number: "a|12|b"
  // sends 12.
  if (answer.size() == 3) SendToServerLikeOK(ParseOrZero<std::uint32_t>(answer[1]));
}
// Takes state and picture. "1|a.png" reports the gift and deletes a.png, "0|a.png" only deletes
// it. A share of kind Other is never reported.
static void OnShared(const List<std::string>& answer) {
  if (answer.size() != 2) return;
  const auto gift = Datas<LastShare>().gift;
  if (answer[0] == "1" && gift != SocialNetwork::Other) SendToServerShareOK(gift);
  GameUtil::DeleteCapture(answer[1]);
}
static void ReceiveFacebook(const std::string& text) {   // "type|content"
  enum Type { Login, ClickLike, InvitationFriend, FBShare, IsInstallFBApp };
  // Only the first bar separates: "3|1|a.png" is type 3, FBShare, with the content "1|a.png",
  // which OnShared splits further. The enum counts from 0 as the platform does, so its order must
  // stay.
  const std::size_t bar = text.find('|');
  int type = 0;
  if (bar == text.npos || !TryParse(text.substr(0, bar), type)) return;
  const std::string content = text.substr(bar + 1);
  switch (type) {
    case Login: return OnLoggedIn();
    case ClickLike: return OnLike(Split(content, "|"));
    case InvitationFriend:
      return ShowToast(
          Localise(content == "1" ? "ID_Facebook_InvitationFriendsSuccess" : "ID_Facebook_InvitationNull"));
    case FBShare: return OnShared(Split(content, "|"));
    case IsInstallFBApp: return ShowToast(Localise("ID_Facebook_UnInstallApp"));
  }
}

namespace {
struct PurchaseLog : Tracked {   // wherever he has paid
  // Building the static object below is what subscribes; nothing else has to call it.
  PurchaseLog() { OnPaid += {this, &PurchaseLog::Add}; }
  void Add(float amount) { kFacebook.Do("LogPurchase", amount, std::string("TWD")); }
} sPurchaseLog;
}   // namespace
const PlatformReceiver kReceivers[]{{"FBSDKCallbackReceiver", ReceiveFacebook},
                                    {"OnShowShareStatus", OnShowShareStatus}};
