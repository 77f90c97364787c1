// Shows what is in a box.
#include "handlers/box_contents.h"

#include "messages/PROTO_SHOP.h"
#include "net/codec/handlers.h"
#include "ui/common/tips.h"
using namespace PROTO_SHOP;

inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleShopAllItem(const TSM_SHOP_ALLITEM& msg) {
  ShowBoxContents(msg);
  OnReceiveTipsAllItem(msg);
}

void SendToServerShopAllItem(int itemId) { Send(CM_SHOP_GET_ALLITEM, {.ItemID = std::uint32_t(itemId)}); }

const Handlers kBoxContents{{SM_SHOP_ALLITEM, OnReceiveHandleShopAllItem}};
}
