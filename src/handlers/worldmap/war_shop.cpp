// Keeps what the player has bought with his medals.
#include "handlers/worldmap/war_shop.h"

#include "data/global/worldmap/nobility.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
using namespace PROTO_SOCIAL_SLG_WAR;

// Stores the goods of the war shop as the server reports them and sends the player's purchases.
// The full list and a single changed good take the same path, one good at a time, and raise the
// same notification.
inline namespace NetDataReceiver_SLG {
static void OnReceiveHandleSLGWarShopInfo(const TSCM_SLGWAR_SHOP_INFO& msg) {
  for (const auto& goods : msg.goods) Datas<WarShop>().AddSLGWarShop(goods);
  OnReceiveSLGWarShopInfo();
}
static void OnReceiveHandleSLGWarUpdateShopGood(const TSCM_SLGWAR_UPDATE_SHOP_GOOD& msg) {
  Datas<WarShop>().AddSLGWarShop(msg.goods);
  OnReceiveSLGWarShopInfo();
}

void SendSLGWarShopInfo() { Send(CSM_SLGWAR_SHOP_INFO); }
void SendSLGWarShopBuy(std::uint32_t StdShopBuyID, std::uint32_t count) {
  SendAndWait(CSM_SLGWAR_BUY, {.StdShopBuyID = StdShopBuyID, .BuyNum = count});
}

// A purchase is sent with SendAndWait, so the message for a single good also carries HideWaiting.
const Handlers kWarShop{
    {SCM_SLGWAR_SHOP_INFO, OnReceiveHandleSLGWarShopInfo},
    {SCM_SLGWAR_UPDATE_SHOP_GOOD, OnReceiveHandleSLGWarUpdateShopGood, HideWaiting},
};
}
