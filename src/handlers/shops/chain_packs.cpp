// Keeps the packs, and pays for those that the server allows.
#include "handlers/shops/chain_packs.h"

#include "core/doors/toasts.h"
#include "core/event_points.h"
#include "data/global/player/player.h"
#include "data/global/shops/chain_packs.h"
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

static Ref<PROTO_RECHARGE::TItemInfo> ProductOfPack(std::uint32_t pack) {
  const auto row = GetMetaData<StdChainPack>(int(pack));
  return row ? Datas<Recharge>().GetRechargeById(row->recharge) : nullptr;
}

void SendToServerPackList() { Send(CM_PACK_LIST); }
void BuyChainPack(std::uint32_t pack, const List<std::pair<int, Row<StdFeelPack>>>& choices) {
  const auto product = ProductOfPack(pack);
  if (!product || !MayAskToBuy(product)) return;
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
static void MarkChoice(const StdChainPack& pack, const PROTO_RECHARGE::TItemInfo& product) {
  const ChainChoices choices = ChoicesFor(pack);
  std::string things;
  for (int place = 0; place < int(choices.size()); ++place)
    if (choices[place] >= 0) {
      const auto option = OptionsFor(pack, place)[choices[place]];
      things += Format("{0}\"{1}\":{2}", things.empty() ? "" : ",", option->Itemid, option->Num);
    }
  PointEvent("自选礼包点击购买", Format("{0}|{1}|{2}|{3}|", Datas<Player>().MilitaryRank(), Datas<Recharge>().CurVIPLV,
                                        product.Type_ID, product.ItemID) +
                                     "{" + things + "}");
}
static void OnReceiveChainPackBuy(const TSM_PACK_BUY& msg) {
  const auto product = ProductOfPack(msg.StdID);
  PayAllowed(msg.CanBuy, product);
  const auto pack = FindMetaData<StdChainPack>(int(msg.StdID));
  if (msg.CanBuy && product && pack && pack->type == int(ChainPackKind::Choice)) MarkChoice(*pack, *product);
}
static void OnReceiveChainPackError(const PROTO_CHAIN_PACK::TSM_ERROR& msg) {
  PayAllowed(false, nullptr);
  ShowErrorMsg(msg.error);
}

const Handlers kChainPacks{{SM_PACK_LIST, OnReceiveChainPackList},
                           {SM_PACK_INFO, OnReceiveChainPackInfo},
                           {SM_PACK_BUY, OnReceiveChainPackBuy},
                           {PROTO_CHAIN_PACK::SM_ERROR, OnReceiveChainPackError}};
}
