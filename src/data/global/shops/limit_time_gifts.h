// Gifts that are on offer for a short time, and those whose pop-up the player has yet to see.
#pragma once
#include "data/global/store.h"

namespace PROTO_MYSTERY_GIFT {
struct TGiftInfo;
}

inline namespace GlobalDatas {
struct LimitTimeGifts : Facet {
  static constexpr int kWelfareOffer = 999999;   // no gift, but it pops up like one

  List<Ref<PROTO_MYSTERY_GIFT::TGiftInfo>> GiftInfo;   // what ends first comes first
  List<int> GiftInfoQueue;                             // ids whose pop-up waits; the handlers keep it between runs
  bool IsNewLimitTimeGift = false;                     // the welfare screen hasn't shown them all

  void UpDateTGiftInfo(const List<Ref<PROTO_MYSTERY_GIFT::TGiftInfo>>& info);
  Ref<PROTO_MYSTERY_GIFT::TGiftInfo> GetTGiftInfo(std::uint32_t giftID) const;
  void RemoveTGiftInfo(std::uint32_t giftID);
  void AddGiftInfoQueue(std::uint32_t giftID);
};
}

// For the lobby's button, and whoever else asks
std::string LimitTimeGiftTime();
int NextGiftToPopUp();     // 0: none, or his rank hears nothing of such gifts yet
void ForgetEndedGifts();   // once a second: the next one's time follows
