// Keeps to the gift in view as long as it is there.
#include "shop/gifts/WelfareLimitedTimeGift.h"

#include "core/device/game_prefs.h"
#include "core/device/path_manager.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/records.h"
#include "data/global/shops/limit_time_gifts.h"
#include "data/tables/meta_data.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_MYSTERY_GIFT.h"
#include "shop/gifts/LimitedTimeGift.h"
#include "shop/gifts/NewAllWelfareUILogic.h"
#include "tables/StdGiftResource.h"
#include "tables/StdMysteryReward.h"

const TemplateOf<WelfareLimitedTimeGift> kTemplate{"LimitedTimeGift/GiftStrip"};
const GiftPage kPage{GiftKind::LimitTimeGifts, typeid(WelfareLimitedTimeGift)};

// Leaves out gifts without a reward row, whose name GiftTag::Show reads unchecked. Tag indexes
// count in this filtered list, so the methods below must use it and not GiftInfo.
static auto GiftsThatCanBeShown() {
  return Where(Datas<LimitTimeGifts>().GiftInfo,
               [](auto& gift) { return bool(FindMetaData<StdMysteryReward>(int(gift->GiftID))); });
}

void WelfareLimitedTimeGift::OnOpen(const Any&) { mGift = 0; }   // what ends first
void WelfareLimitedTimeGift::ShowUI(const Any& Param) {
  // Showing the page counts as having seen the gifts: the time is stored in the preferences, and
  // the mark for new ones is cleared.
  GamePrefs::SetIntValue(PrefsType_LimitTimeGiftRedPoint, int(CurServerTime()));
  Datas<LimitTimeGifts>().IsNewLimitTimeGift = false;
  Screen::ShowUI(Param);
  OnSendToServerMYSTERY_GIFT_LIST();
}
// Finds the gift in view again by its ID, since its place may change. With IDs 7, 9 and 4 and
// mGift 9, tag 1 is chosen; if 9 is gone, the choice falls back to tag 0.
void WelfareLimitedTimeGift::ReloadDatas() {
  const auto gifts = GiftsThatCanBeShown();
  int chosen = 0;
  for (int i = 0; i < int(gifts.size()); ++i)
    if (int(gifts[i]->GiftID) == mGift) chosen = i;
  mTags.SetCurTagIndex(chosen);
  mTags.Fill(gifts.size(), [&](GiftTag& tag, int i) { tag.Show(gifts[i]); });
  // OnTag reads the list at the index, so an empty list must close the screens instead.
  gifts.empty() ? PopAllUI() : OnTag(chosen);
}
void WelfareLimitedTimeGift::OnTag(int index) {
  const int gift = int(GiftsThatCanBeShown()[index]->GiftID);
  // The exchange stores the new ID and yields the old one. A reload with the same gift therefore
  // does not push its page again, unless no page is open.
  if (std::exchange(mGift, gift) != gift || !GetSubTopUI()) PushUIBase(&*mGiftPage, gift);
}
void WelfareLimitedTimeGift::OnUpdate() {
  if (gClock.seconds < mTickAt) return;
  mTickAt = gClock.seconds + 1;
  // Ended gifts go first, so that the count below differs from the number of tags and leads to a
  // reload, which also renews the times.
  ForgetEndedGifts();
  if (int(GiftsThatCanBeShown().size()) != mTags.Size()) return ReloadDatas();
  for (int i = 0; i < mTags.Size(); ++i) mTags[i].ShowTime();
}
void WelfareLimitedTimeGift::GiftTag::Show(const Ref<PROTO_MYSTERY_GIFT::TGiftInfo>& gift) {
  mGift = gift;
  mName->text = ToText(GetMetaData<StdMysteryReward>(int(gift->GiftID))->GiftName);
  const auto look = FindMetaData<StdGiftResource>(int(gift->GiftID));
  mPicture.SetActive(bool(look));
  // The picture needs only the resource row; the frame also needs a name in LimitFrame.
  mFrame.SetActive(look && !look->LimitFrame.empty());
  if (look) mPicture->path = PathManager::GetTimeGiftIconPath(look->Change_Resource);
  if (look) mFrame->path = PathManager::GetTimeGiftIconPath(look->LimitFrame);
  ShowTime();
}
void WelfareLimitedTimeGift::GiftTag::ShowTime() {
  mTime->text = mGift ? GameUtil::TimeLeft(std::int64_t(mGift->EndTime) - CurServerTime()) : "";
}
