// War funds: diamonds for gold, the first times of a day for less. What they gave is kept until the next login.
#pragma once
#include "data/global/store.h"
#include "data/prices/shops.h"

namespace PROTO_EXCHANGE_GOLD {
struct TExchangeData;
struct TSM_INFO;
struct TSM_SHOOT_UPDATA;
}

inline namespace GlobalDatas {
struct GoldExchangeRecords : Facet {
  Ref<PROTO_EXCHANGE_GOLD::TSM_INFO> Info;                            // how often today; none: not told yet
  Ref<PROTO_EXCHANGE_GOLD::TSM_SHOOT_UPDATA> Party;                   // how far the next turn of the wheel is
  List<Ref<PROTO_EXCHANGE_GOLD::TExchangeData>> TExchangeDataItems;   // in order
  List<std::uint32_t> PartyResults;                                   // of StdGoldRaiseMeeting, the newest last
};

GoldExchangeOffer NextGoldExchanges(int times);
int GoldPartyNeeds();              // exchanges for a turn of the wheel
bool MayExchangeGold(int times);   // while a store looks at the client it has a limit
}
