// Groups of gifts for new players: Datas<Gifts>().GiftGroupMap.
#pragma once
#include "engine/lang.h"

struct StdNewPlayGift;
namespace PROTO_NEW_PLAYER_GIFT {
struct TGiftGroup;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const List<Ref<PROTO_NEW_PLAYER_GIFT::TGiftGroup>>&> OnRefresh;     // all groups
inline Notification<const Ref<PROTO_NEW_PLAYER_GIFT::TGiftGroup>&> OnRefreshGiftInfo;   // one of them

void SendNewGifInfo();                         // asks for them
void BuyNewGift(const StdNewPlayGift& gift);   // asks first what it costs, unless it is free
}
