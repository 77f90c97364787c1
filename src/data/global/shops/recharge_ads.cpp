// Counts how often each picture was shown today.
#include "data/global/shops/recharge_ads.h"

#include "core/device/game_prefs.h"
#include "core/text/dates.h"
#include "data/global/records.h"
#include "messages/PROTO_RECHARGE_IMAGE.h"
using PROTO_RECHARGE_IMAGE::TImageInfo;

// Chooses the pictures due now and counts their showings by day. ShowRechargeAdList only reads the
// counts; AddRechargeAdTodayShowCount must be called separately to raise them.
bool GlobalDatas::IsBoughtOut(const TImageInfo& ad) {
  return ad.image_data->is_delete && ad.buy_count >= ad.image_data->buy_count;
}
static bool IsDue(const TImageInfo& ad) {
  const auto& data = *ad.image_data;
  // A show_count of 0 means no daily limit. With 3, the picture is due while the count is 0, 1 or
  // 2.
  return !IsBoughtOut(ad) && (data.show_count == 0 || GetTodayShowCount(ToText(data.id)) < int(data.show_count));
}
List<Ref<TImageInfo>> RechargeAds::ShowRechargeAdList() const {
  List<Ref<TImageInfo>> ads = Where(RechargeAdInfoList, [](const Ref<TImageInfo>& ad) { return IsDue(*ad); });
  Sort(ads, [](auto& a, auto& b) { return a->image_data->index < b->image_data->index; });
  return ads;
}
void RechargeAds::AddRechargeAdTodayShowCount() const {
  for (const Ref<TImageInfo>& ad : AllBy(RechargeAdInfoList, &TImageInfo::is_can_buy, true)) {
    const std::string id = ToText(ad->image_data->id);
    SetTodayShowCount(id, GetTodayShowCount(id) + 1);
  }
}

// The date is part of the key, so a new day starts with a fresh key and nothing has to be reset.
static std::string TodaysKey(const std::string& id) { return ToText(Now(), "yyyy-MM-dd") + "-" + id; }
int GlobalDatas::GetTodayShowCount(const std::string& id) { return GamePrefs::GetInt(TodaysKey(id)); }
void GlobalDatas::SetTodayShowCount(const std::string& id, int count) { GamePrefs::SetInt(TodaysKey(id), count); }
