// The trading market: what the lobby's server tells of it, and all that players do there. Goods themselves are listed
// by its gateway: gateway.h
#pragma once
#include "engine/lang.h"

namespace PROTO_BOURSE {
struct TSCM_BOURSE_RESULT;
}

inline namespace NetDataReceiver_Depot {
// The state is in Datas<Bourse>(); these say what has changed.
inline Notification<> OnDelegateReceiveourseBourseInfo, OnDelegateReceiveourseBourseGatewayURL;
inline Notification<> OnDelegateReceiveourseBourseFollowGoods;   // what the player watches: told, longer or shorter
inline Notification<> OnDelegateReceiveourseBourseRemoveOnShelfGoods;   // something of his is on the market now
inline Notification<const PROTO_BOURSE::TSCM_BOURSE_RESULT&> OnDelegateReceiveourseBourseResult;   // of what he did

void SendToServerBourseGatewayURL();
void SendToServerBourseShelfCDGoods();
void SendToServerBourseInfo();
void SendToServerBourseFollowGoodsList();
struct ShelfOrder {
  std::uint32_t type = 0, price = 0, count = 0;   // type: of StdBourseItem; price: of one
  std::string sid;
  std::uint32_t uid = 0, item = 0;
  bool isOneOfAKind = false;
};
void SendToServerBourseOnShelfGoods(const ShelfOrder& order);
void SendToServerBourseOffShelfGoods(const std::string& goodsNo);
void SendToServerBourseBuyGoods(const std::string& goodsNo);
void SendToServerBourseAUCTIONGoods(const std::string& goodsNo, std::uint32_t price);
// By what the gateway said of each (BourseGoodsInfo::JsonData)
void SendToServerBourseFollowGoods(const List<std::string>& jsonDatas);
void SendToServerBourseDisFollowGoods(const List<std::string>& jsonDatas);
}
