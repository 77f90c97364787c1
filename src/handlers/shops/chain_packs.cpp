// Keeps the packs, and pays for those that the server allows.
#include "handlers/shops/chain_packs.h"

#include "core/doors/toasts.h"
#include "data/global/shops/gifts.h"
#include "data/global/shops/recharge.h"
#include "data/tables/meta_data.h"
#include "handlers/shops/payments.h"
#include "messages/PROTO_CHAIN_PACK.h"
#include "messages/PROTO_RECHARGE.h"
#include "net/codec/handlers.h"
#include "tables/StdChainPack.h"
#include "tables/StdFeelPack.h"
using namespace PROTO_CHAIN_PACK;

static Ref<PROTO_RECHARGE::TItemInfo> ProductOf(std::uint32_t pack) {
  const auto row = GetMetaData<StdChainPack>(int(pack));
  return row ? Datas<Recharge>().GetRechargeById(row->recharge) : nullptr;
}

void SendToServerPackList() { Send(CM_PACK_LIST); }
void BuyChainPack(std::uint32_t pack, const List<std::pair<int, Row<StdFeelPack>>>& choices) {
  const auto product = ProductOf(pack);
  if (!product || !MayAskToBuy()) return;
  TCM_PACK_BUY ask{.StdID = pack, .ItemID = product->ItemID};
  for (const auto& [place, choice] : choices)
    ask.choiceReward.push_back(
        TRewardInfo{.StdFeelPackId = std::uint32_t(choice->id), .GroupIdx = std::uint32_t(place)});
  Send(CM_PACK_BUY, ask);
}

inline namespace NetDataReceiver_Depot {
static void OnReceiveChainPackList(const TSM_PACK_LIST& msg) {
  for (const auto& pack : msg.packs) Datas<Gifts>().ChainPackDic[pack->StdID] = pack;
  OnDelegateReceiveChainPackPackList();
}
static void OnReceiveChainPackInfo(const TSM_PACK_INFO& msg) {
  Datas<Gifts>().ChainPackDic[msg.pack->StdID] = msg.pack;
  OnDelegateReceiveChainPackPackList();
}
static void OnReceiveChainPackBuy(const TSM_PACK_BUY& msg) { PayAllowed(msg.CanBuy, ProductOf(msg.StdID)); }
static void OnReceiveChainPackError(const TSM_ERROR& msg) {
  PayAllowed(false, nullptr);
  ShowErrorMsg(msg.error);
}

const Handlers kChainPacks{{SM_PACK_LIST, OnReceiveChainPackList},
                           {SM_PACK_INFO, OnReceiveChainPackInfo},
                           {SM_PACK_BUY, OnReceiveChainPackBuy},
                           {SM_ERROR, OnReceiveChainPackError}};
}
