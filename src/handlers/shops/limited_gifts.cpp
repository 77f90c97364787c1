// Keeps the gifts, and which of them have yet to pop up; those are remembered between runs.
#include "handlers/shops/limited_gifts.h"

#include "core/device/game_prefs.h"
#include "core/doors/toasts.h"
#include "data/global/shops/limit_time_gifts.h"
#include "messages/PROTO_MYSTERY_GIFT.h"
#include "net/codec/handlers.h"
using namespace PROTO_MYSTERY_GIFT;

inline namespace NetDataReceiver_Depot {
static void TellGifts() {
  GamePrefs::SetArrayInt(PrefsType_LimitTimeGiftGiftID, Datas<LimitTimeGifts>().GiftInfoQueue);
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
static void OnReceiveMYSTERY_GIFT_BUY(const TSCM_MYSTERY_GIFT_BUY& msg) { OnDelegateReceiveGIFT_BUY(msg); }
static void OnReceiveMYSTERY_GIFT_BUY_SUCCESS(const TSCM_MYSTERY_GIFT_BUY_SUCCESS& msg) {
  Datas<LimitTimeGifts>().RemoveTGiftInfo(msg.GiftID);
  OnDelegateReceiveGIFT_BUYSuccess();
}
static void OnReciveMYSTERY_GIFTEscortError(const TSCM_MYSTERY_GIFT_ERROR& msg) { ShowErrorMsg(msg.error); }

const Handlers kLimitedGifts{
    {SCM_MYSTERY_GIFT_LIST, OnReceiveMYSTERY_GIFT_LIST},
    {SCM_MYSTERY_GIFT_APPEND, OnReceiveMYSTERY_GIFT_APPEND},
    {SCM_MYSTERY_GIFT_BUY, OnReceiveMYSTERY_GIFT_BUY},
    {SCM_MYSTERY_GIFT_BUY_SUCCESS, OnReceiveMYSTERY_GIFT_BUY_SUCCESS},
    {SCM_MYSTERY_GIFT_ERROR, OnReciveMYSTERY_GIFTEscortError},
};
}
