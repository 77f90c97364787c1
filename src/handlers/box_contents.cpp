// Shows what is in a box, or keeps it for the page of a lottery.
#include "handlers/box_contents.h"

#include "data/global/shops/shops.h"
#include "messages/PROTO_SHOP.h"
#include "net/codec/handlers.h"
#include "ui/common/tips.h"
using namespace PROTO_SHOP;

// Asks for the contents of a box and hands the answer to whoever mEItemRequestType names at the
// time when it arrives, either the tips or the lottery's store.
inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleShopAllItem(const TSM_SHOP_ALLITEM& msg) {
  Shops& shops = Datas<Shops>();
  if (shops.mEItemRequestType == EItemRequestType::ERequsetType_TipsBox) {
    ShowBoxContents(msg);
    return OnReceiveTipsAllItem(msg);
  }
  // The first answer for an item is kept and later ones don't replace it, but the notification
  // goes out each time.
  if (!shops.LotteryShopItems.Contains(int(msg.ItemID))) shops.LotteryShopItems.Add(int(msg.ItemID), msg.Items);
  DelegateOnReceiveHandleShopAllItem();
}

void SendToServerShopAllItem(int itemId) { Send(CM_SHOP_GET_ALLITEM, {.ItemID = std::uint32_t(itemId)}); }

const Handlers kBoxContents{{SM_SHOP_ALLITEM, OnReceiveHandleShopAllItem}};
}
