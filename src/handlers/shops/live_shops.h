// Three shops that all servers share while they are open: a lottery, crowd-funding, an auction. Who has one open hears
// of everything that happens there. The lottery sells boxes into his storage: whoever opens the right one has the
// prize. What is there stands in data/global/shops/special_shops.h.
#pragma once
#include "engine/lang.h"

enum class LiveShop : std::uint32_t { Lottery, Funding, Auction };   // as the servers count them

inline namespace NetDataReceiver_Depot {
inline Notification<LiveShop> OnLiveShopChange;
inline Notification<LiveShop, std::uint32_t, const std::string&> OnLiveShopWinner;   // StdIndexId, his name
inline Notification<LiveShop, bool> OnLiveShopOffer;   // one is another now; true: it ended

void SendToServerOpenLiveShop(LiveShop shop);
void SendToServerCloseLiveShop(LiveShop shop);
void SendToServerBuyBoxes(std::uint32_t stdIndexId, int mode);   // lottery_mode… of StdGlobalShopLibrary
void SendToServerBuyShares(std::uint32_t stdIndexId, int count);
void SendToServerBid(std::uint32_t stdIndexId, std::uint32_t price);
}
