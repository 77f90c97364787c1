// Keeps the gifts, and which of them have yet to pop up; those are remembered between runs.
#include "handlers/shops/limited_gifts.h"

#include "core/device/game_prefs.h"
#include "core/doors/toasts.h"
#include "data/global/shops/limit_time_gifts.h"
#include "data/global/shops/recharge.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "handlers/shops/payments.h"
#include "messages/PROTO_MYSTERY_GIFT.h"
#include "messages/PROTO_RECHARGE.h"
#include "net/codec/handlers.h"
#include "tables/StdMysteryRecharge.h"
#include "tables/StdMysteryReward.h"
using namespace PROTO_MYSTERY_GIFT;

static bool IsForCoins(int gift) {
  constexpr int kCoins = 2;   // BuyType
  const auto reward = FindMetaData<StdMysteryReward>(gift);
  return reward && reward->BuyType == kCoins;
}
static Ref<PROTO_RECHARGE::TItemInfo> ProductOfGift(int gift) {   // none: it costs coins, or the store lacks it
  if (IsForCoins(gift)) return nullptr;
  const auto row = FindMetaData<StdMysteryRecharge>(gift);
  return row ? Datas<Recharge>().GetRechargeById(row->Recharge) : nullptr;
}

void OnSendToServerMYSTERY_GIFT_LIST() { Send(CSM_MYSTERY_GIFT_LIST); }

namespace {
struct LimitedGiftAsked : Facet {
  std::optional<double> at;
};
}
void BuyLimitedGift(int gift) {
  constexpr double kPause = 3;   // seconds: a second touch isn't meant for a second gift
  const auto product = ProductOfGift(gift);
  if (!product && !IsForCoins(gift)) return;
  auto& asked = Datas<LimitedGiftAsked>();
  if (asked.at && gClock.seconds - *asked.at < kPause) return ShowToast(Localise("ID_MysteryRechargeSpace"));
  if (product && !MayAskToBuy(product)) return;
  asked.at = gClock.seconds;
  Send(CSM_MYSTERY_GIFT_BUY, {.GiftID = std::uint32_t(gift), .RechargeID = product ? product->ItemID : Text("0")});
}

static void KeepQueue() {
  GamePrefs::SetArrayInt(PrefsType_LimitTimeGiftGiftID, Datas<LimitTimeGifts>().GiftInfoQueue);
}
void ForgetPopUp(int gift) {
  std::erase(Datas<LimitTimeGifts>().GiftInfoQueue, gift);
  KeepQueue();
}

inline namespace NetDataReceiver_Depot {
static void TellGifts() {
  KeepQueue();
  OnDelegateReceiveGIFT_LISTSuccess();
}
static void OnReceiveMYSTERY_GIFT_LIST(const TSCM_MYSTERY_GIFT_LIST& msg) {
  auto& gifts = Datas<LimitTimeGifts>();
  gifts.GiftInfo.clear();
  gifts.UpDateTGiftInfo(msg.GiftInfo);
  for (const int id : GamePrefs::GetArrayInt(PrefsType_LimitTimeGiftGiftID)) gifts.AddGiftInfoQueue(std::uint32_t(id));
  TellGifts();
}
static void OnReceiveMYSTERY_GIFT_APPEND(const TSCM_MYSTERY_GIFT_APPEND& msg) {
  auto& gifts = Datas<LimitTimeGifts>();
  gifts.UpDateTGiftInfo(msg.GiftInfo);
  for (const auto& gift : msg.GiftInfo) gifts.AddGiftInfoQueue(gift->GiftID);
  TellGifts();
}
static void OnReceiveMYSTERY_GIFT_BUY(const TSCM_MYSTERY_GIFT_BUY& msg) {
  PayAllowed(msg.IsCanBuy, ProductOfGift(int(msg.GiftID)));
}
static void OnReceiveMYSTERY_GIFT_BUY_SUCCESS(const TSCM_MYSTERY_GIFT_BUY_SUCCESS& msg) {
  Datas<LimitTimeGifts>().RemoveTGiftInfo(msg.GiftID);
  ShowToast(Localise("ID_MysteryRechargeInformation"));
  OnDelegateReceiveGIFT_BUYSuccess(int(msg.GiftID));
}
static void OnReciveMYSTERY_GIFTEscortError(const TSCM_MYSTERY_GIFT_ERROR& msg) {
  PayAllowed(false, nullptr);
  ShowErrorMsg(msg.error);
}

const Handlers kLimitedGifts{
    {SCM_MYSTERY_GIFT_LIST, OnReceiveMYSTERY_GIFT_LIST},
    {SCM_MYSTERY_GIFT_APPEND, OnReceiveMYSTERY_GIFT_APPEND},
    {SCM_MYSTERY_GIFT_BUY, OnReceiveMYSTERY_GIFT_BUY},
    {SCM_MYSTERY_GIFT_BUY_SUCCESS, OnReceiveMYSTERY_GIFT_BUY_SUCCESS},
    {SCM_MYSTERY_GIFT_ERROR, OnReciveMYSTERY_GIFTEscortError},
};
}
