// Packs that are sold for a time: gifts for new players, packs of which each opens the next, one for a higher rank.
#pragma once
#include "data/global/store.h"

struct StdGiftGroup;
struct StdNewPlayGift;
namespace PROTO_CHAIN_PACK {
struct TPack;
}
namespace PROTO_LEVELUP_PACK {
struct TPack;
}
namespace PROTO_NEW_PLAYER_GIFT {
struct TGiftGroup;
}
namespace PROTO_RECHARGE {
struct TItemInfo;
}

inline namespace GlobalDatas {
struct Gifts : Facet {
  Dict<std::uint32_t, Ref<PROTO_NEW_PLAYER_GIFT::TGiftGroup>> GiftGroupMap;   // by GiftGroupID
  void InitGiftGroupMap(const List<Ref<PROTO_NEW_PLAYER_GIFT::TGiftGroup>>& giftlist);
  void RefreshGiftGroup(const Ref<PROTO_NEW_PLAYER_GIFT::TGiftGroup>& gift);   // a known one
  bool IsOpenGift() const;
  bool mHasSeenStraightUp = false;   // their page, in this run

  Dict<std::uint32_t, Ref<PROTO_CHAIN_PACK::TPack>> ChainPackDic;   // by StdID

  Ref<PROTO_LEVELUP_PACK::TPack> NowLevelUpPackData;   // none, or ID 0: there is none
};

Ref<PROTO_LEVELUP_PACK::TPack> RunningRankPack();   // what the last promotion brought on offer; none: it is over

// New players' gifts: groups that are open, in the rules' order. Each sells one gift after another.
List<Ref<PROTO_NEW_PLAYER_GIFT::TGiftGroup>> GiftGroupsOnOffer();
bool IsFreeGiftWaiting();                                             // in one of them
std::int64_t EndOf(const PROTO_NEW_PLAYER_GIFT::TGiftGroup& group);   // Unix seconds; 0: it stays
struct GiftClock {
  const char *ends, *resets;   // texts
  int hiddenFrom;              // days
};
// Until it ends, or is filled again; empty: that is far away.
std::string TimeLeftText(const PROTO_NEW_PLAYER_GIFT::TGiftGroup& group, const GiftClock& clock);
Ref<PROTO_RECHARGE::TItemInfo> ProductOf(const StdNewPlayGift& gift);   // none: it isn't for real money
std::string BadgeOf(const StdGiftGroup& group);                         // "Bestseller"
std::string KindOf(const StdGiftGroup& group);                          // "One-time offer"

// Those that are also offered all together. The new ones pop up once for each role, until a day after their date.
List<Row<StdNewPlayGift>> StraightUpGifts();
bool IsStraightUpWelfareOpen();
bool IsNew(const Row<StdNewPlayGift>& gift);
}
