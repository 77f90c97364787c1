#include "handlers/worldmap/war_shop.h"

#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "net/codec/handlers.h"

void NetDataReceiver_SLG::SendSLGWarShopBuy(std::uint32_t StdShopBuyID, std::uint32_t count) {
  Send(PROTO_SOCIAL_SLG_WAR::CSM_SLGWAR_BUY, {.StdShopBuyID = StdShopBuyID, .BuyNum = count});
}
