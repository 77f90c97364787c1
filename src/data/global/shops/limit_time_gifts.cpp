// Keeps gifts by the time when they end.
#include "data/global/shops/limit_time_gifts.h"

#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/records.h"
#include "messages/PROTO_MYSTERY_GIFT.h"
using PROTO_MYSTERY_GIFT::TGiftInfo;

// Two lists are kept side by side: gifts on offer, sorted by end time, and ids whose pop-up waits.
// New gifts are added here by id, and a known one keeps its entry. The button's text and
// ForgetEndedGifts look only at the first gift, so they rely on the sort made here.
void LimitTimeGifts::UpDateTGiftInfo(const List<Ref<TGiftInfo>>& gifts) {
  for (const auto& gift : gifts) {
    if (GetTGiftInfo(gift->GiftID)) continue;
    GiftInfo.push_back(gift);
    IsNewLimitTimeGift = true;
  }
  Sort(GiftInfo, [](auto& a, auto& b) { return a->EndTime < b->EndTime; });
}
Ref<TGiftInfo> LimitTimeGifts::GetTGiftInfo(std::uint32_t id) const { return FindBy(GiftInfo, &TGiftInfo::GiftID, id); }
void LimitTimeGifts::RemoveTGiftInfo(std::uint32_t id) { RemoveBy(GiftInfo, &TGiftInfo::GiftID, id); }
void LimitTimeGifts::AddGiftInfoQueue(std::uint32_t id) {
  // The welfare offer has no entry in GiftInfo, so its id is let in without a lookup.
  const bool isOffered = id == kWelfareOffer || GetTGiftInfo(id);
  if (isOffered && !GiftInfoQueue.Contains(int(id))) GiftInfoQueue.push_back(int(id));
}

std::string LimitTimeGiftTime() {
  const auto& gifts = Datas<LimitTimeGifts>().GiftInfo;
  return gifts.empty() ? "" : GameUtil::TimeLeft(std::int64_t(gifts[0]->EndTime) - CurServerTime());
}
int NextGiftToPopUp() {
  using namespace FunctionPreviewHelper;
  const auto& waiting = Datas<LimitTimeGifts>().GiftInfoQueue;
  return waiting.empty() || !GetIsFunctionVisible(LimitTimeGift) ? 0 : waiting[0];
}
void ForgetEndedGifts() {
  auto& gifts = Datas<LimitTimeGifts>();
  // The sort lets this stop at the first gift still running; one that ends this very second goes
  // too.
  while (!gifts.GiftInfo.empty() && gifts.GiftInfo[0]->EndTime <= CurServerTime())
    gifts.RemoveTGiftInfo(gifts.GiftInfo[0]->GiftID);
}
