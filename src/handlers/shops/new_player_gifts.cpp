// Keeps the groups.
#include "handlers/shops/new_player_gifts.h"

#include "core/doors/dialogs.h"
#include "core/doors/jumps.h"
#include "core/doors/toasts.h"
#include "data/global/player/money.h"
#include "data/global/shops/gifts.h"
#include "data/global/shops/recharge.h"
#include "engine/lang/localise.h"
#include "handlers/shops/payments.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_NEW_PLAYER_GIFT.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/WARSHIP.h"
#include "net/codec/handlers.h"
#include "tables/StdNewPlayGift.h"
using namespace PROTO_NEW_PLAYER_GIFT;

// Stores the groups of gifts that the server tells and buys single gifts in one of three ways. A
// free gift is ordered at once, one for coins after the player agrees in a dialog. A gift for
// money isn't ordered by OrderGift: the server is first asked whether it may be bought, and its
// reply goes to PayAllowed.
inline namespace NetDataReceiver_Depot {
static void OnReciveNewPlayerGiftInfo(const TSM_GIFTSHOP_INFO& msg) {
  // The map is filled before listeners are told, as they may read it.
  Datas<Gifts>().InitGiftGroupMap(msg.GiftGroupList);
  OnRefresh(msg.GiftGroupList);
}
static void OnReciveRefreshNewPlayerGiftInfo(const TSM_UPDATE_GIFTGROUP& msg) {
  Datas<Gifts>().RefreshGiftGroup(msg.GiftGroupINFO);
  OnRefreshGiftInfo(msg.GiftGroupINFO);
}

static void OnReciveCheckRecharge(const TSM_CHECK_RECHARGE_GIFT& msg) {
  if (!msg.CanBuy) ShowToast(Localise("ID_NewPlayerGift_shujucuowu"), Refusal);
  // Called for a refusal too, so that the payment which MayAskToBuy let through gets its answer
  // either way.
  PayAllowed(msg.CanBuy, Datas<Recharge>().GetRechargeByItem(ToText(msg.ItemID)));
}
static void OnReciveGiftError(const TSM_GIFTSHOP_ERROR& msg) {
  // An error may stand in place of the reply to a check, so it counts as a refusal, with no
  // product to name.
  PayAllowed(false, nullptr);
  ShowErrorMsg(msg.Error);
}

void SendNewGifInfo() { Send(CM_GIFTSHOP_INFO); }

static void OrderGift(const StdNewPlayGift& gift, EBuyType how) {
  Send(CM_BUY_GIFT, {.GiftID = std::uint32_t(gift.GiftID),
                     .BuyType = how,
                     .CurrencyType = std::uint32_t(gift.CurrencyType),
                     .CurrencyNum = std::uint32_t(gift.CurrencyCount)});
}
void BuyNewGift(const StdNewPlayGift& gift) {
  enum { Money = 1, Coins, Free = 4 };   // GiftType
  if (gift.GiftType == Free) return OrderGift(gift, eBuyType_Free);
  if (gift.GiftType == Money) {
    const auto product = ProductOf(gift);
    if (!product) return OpenCurrencyShop(WARSHIP::ECurrencyType_SuperDiamond);
    // Nothing is sent unless MayAskToBuy agrees.
    if (MayAskToBuy(product))
      Send(CM_CHECK_RECHARGE_GIFT, {.GiftID = std::uint32_t(gift.GiftID), .ItemID = product->ItemID});
    return;
  }
  // Without a currency there is no price to ask about, so nothing happens.
  if (gift.CurrencyType == 0) return;
  // The callback holds the gift by reference: the row must live at least as long as the dialog.
  ShowDialog(DialogData(
      Localise("ID_StdNewplayinggift_18", gift.CurrencyCount, GameUtil::GetCurrencyText(gift.CurrencyType),
               ToText(gift.listname)),
      Localise("ID_OK"), [&gift] { OrderGift(gift, eBuyType_Currency); }, Localise("ID_Cancel")));
}

const Handlers kNewPlayerGifts{
    {SM_GIFTSHOP_INFO, OnReciveNewPlayerGiftInfo},
    {SM_UPDATE_GIFTGROUP, OnReciveRefreshNewPlayerGiftInfo},
    {SM_CHECK_RECHARGE_GIFT, OnReciveCheckRecharge},
    {SM_GIFTSHOP_ERROR, OnReciveGiftError},
};
}
