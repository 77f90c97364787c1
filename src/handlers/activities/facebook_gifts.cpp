// Keeps the gifts of Facebook.
#include "handlers/activities/facebook_gifts.h"

#include "core/doors/toasts.h"
#include "data/global/activities/facebook_gifts.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_FACEBOOK.h"
using namespace PROTO_FACEBOOK;

inline namespace NetDataReceiver_Depot {
static void OnReceiveFBGiftList(const TSM_FB_GIFT_LIST& msg) {
  // The store takes the whole list before the notification goes out, so a listener that reads
  // Datas<FacebookData>() already finds the new gifts.
  Datas<FacebookData>().ReloadDataGift(msg.giftList);
  OnReceiveServerFBGiftList();
}
static void OnReceiveUpdateGift(const TSM_UPDATE_GIFT& msg) {
  // Hands over a single gift where the list handler hands over all of them; listeners get the same
  // signal and must read the store again.
  Datas<FacebookData>().UpdateGiftState(msg.gift);
  OnReceiveServerFBGiftList();
}
static void OnReceiveFBError(const PROTO_FACEBOOK::TSM_ERROR& msg) { ShowErrorMsg(msg.error_code); }

// This request goes through SendAndWait, while the others here use plain Send. The handlers of the
// list, of an update and of an error are all paired with HideWaiting, so a refusal ends the wait
// too.
void SendToServerAskFBGiftList() { SendAndWait(CM_AKS_FB_GIFT_LIST); }
void SendToServerAskGetReward(std::uint32_t gift) { Send(CM_ASK_GET_AWARD, {.gift_id = gift}); }
void SendToServerLikeOK(std::uint32_t likes) { Send(CM_LIKE_OK, {.like_num = likes}); }
void SendToServerShareOK(std::uint32_t gift) { Send(CM_SHARE_OK, {.gift_id = gift}); }
void SendToServerLoginFB(const std::string& token, const std::string& user) {
  Send(CM_LOGIN_FB, {.fb_token = token, .facebook_id = user});
}

const Handlers kFacebookGifts{{SM_FB_GIFT_LIST, OnReceiveFBGiftList, HideWaiting},
                              {SM_UPDATE_GIFT, OnReceiveUpdateGift, HideWaiting},
                              {PROTO_FACEBOOK::SM_ERROR, OnReceiveFBError, HideWaiting}};
}
