// A gift leaves the queue when its page is closed; until then the lobby offers it again.
#include "shop/gifts/LimitedTimeGiftUILogic.h"

#include "core/sound/ui_sound_player.h"
#include "data/global/records.h"
#include "data/global/shops/gifts.h"
#include "data/global/shops/limit_time_gifts.h"
#include "data/tables/meta_data.h"
#include "shop/gifts/LimitedTimeGift.h"
#include "shop/gifts/StraightUpWelfare.h"
#include "tables/StdGiftResource.h"
#include "tables/StdMysteryReward.h"
#include "ui/notices/pop_up_queue.h"

// Pops up with one gift, held in mGift, and shows either the welfare page or the page of a timed
// gift. ShowUI calls ShowGift, which closes at once if the gift has no look or is no longer on.
// OnGifts closes it when the offer has gone, and OnClose passes the turn to the pop-up queue.
const TemplateOf<LimitedTimeGiftUILogic> kTemplate{"LimitedTimeGiftPanel"};

void LimitedTimeGiftUILogic::OnOpen(const Any& param) {
  if (param) mGift = param.Get<int>();
}
void LimitedTimeGiftUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  ShowGift();
}
static bool IsOn(int gift) {   // it may have waited for days
  if (gift == LimitTimeGifts::kWelfareOffer) return AnyOf(StraightUpGifts(), IsNew);
  return GetMetaData<StdMysteryReward>(gift) && Datas<LimitTimeGifts>().GetTGiftInfo(std::uint32_t(gift));
}
void LimitedTimeGiftUILogic::ShowGift() {
  const auto look = GetMetaData<StdGiftResource>(mGift);
  if (!look || !IsOn(mGift)) return OnClose();
  PopAllUI();
  if (mGift == LimitTimeGifts::kWelfareOffer) return PushUIBase(&*mWelfarePage, NewGiftsOnly());
  UISoundPlayer::PlayUISound(look->MysteryVoice);
  PushUIBase(&*mGiftPage, mGift);
}

void LimitedTimeGiftUILogic::OnGifts() {
  // The welfare offer isn't looked up here, since IsOn judges it by its new packs and not by a
  // timed entry.
  if (mGift != LimitTimeGifts::kWelfareOffer && !Datas<LimitTimeGifts>().GetTGiftInfo(std::uint32_t(mGift))) OnClose();
}
void LimitedTimeGiftUILogic::OnClose() {
  // The gift and this frame are taken out of their queues before the queue is asked to open again,
  // or the same pop-up could come straight back.
  ForgetPopUp(mGift);
  PopAllUI();
  Close();
  Datas<PopUpQueue>().RemoveMainUIElasticFrame(MainUIElasticFrameEnum::LimitedTimeGift);
  Datas<PopUpQueue>().OpenMainUIElasticFrame();
}
