// Its rows say what it looks like, what is in it and what it costs; the server when it ends.
#include "shop/gifts/LimitedTimeGift.h"

#include "core/device/path_manager.h"
#include "core/scenes/effects_over.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/items/item_columns.h"
#include "data/global/shops/limit_time_gifts.h"
#include "data/global/shops/recharge.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_MYSTERY_GIFT.h"
#include "shop/gifts/LimitedTimeGiftUILogic.h"
#include "tables/StdGiftResource.h"
#include "tables/StdMysteryRecharge.h"
#include "tables/StdMysteryReward.h"
#include "ui/cells/prices.h"
#include "ui/cells/prizes.h"
#include "ui/framework/touch.h"

// Shows one gift with its look, price, prizes and remaining time, and lets it be bought. ShowUI
// takes the gift's id into mGift, from which the table rows and the server's offer are looked up.
// ReloadDatas fills the page, and OnUpdate refreshes the time about once a second. When the time
// has run out, ShowTime drops the offer and raises OnDelegateReceiveGIFT_LISTSuccess, which both
// the pop-up and the gifts' screen listen to.
const TemplateOf<LimitedTimeGift> kTemplate{"LimitedTimeGift/GiftPage"};

void LimitedTimeGift::ShowUI(const Any& Param) {
  mGift = Param.Get<int>();
  Screen::ShowUI(Param);
}
void LimitedTimeGift::ShowLook() {
  constexpr const char* kPlain = "1";   // AnimationType; others praise what it is worth
  const auto row = FindMetaData<StdGiftResource>(mGift);
  const StdGiftResource look = row ? *row : StdGiftResource{.AnimationType = kPlain};
  // The page is used in two places and tells them apart by its owner. The badge and ScreenEffect
  // appear in the pop-up alone; elsewhere the picture gets UiEffect and the badge is emptied.
  const bool popsUp = FindOwner<LimitedTimeGiftUILogic>();
  const auto show = [](Texture& texture, const std::string& picture, const std::string& effect) {
    texture.path = picture.empty() ? "" : PathManager::GetTimeGiftIconPath(picture);
    GameUtil::ShowEffectOver(texture, effect);
  };
  show(*mPicture, look.pictureResource, popsUp ? look.ScreenEffect : look.UiEffect);
  show(*mBadge, popsUp ? "" : look.BoxOverprintResource, popsUp ? look.BoxOverprintEffect : "");
  // Without a picture for the limit, its effect and its words are left out as well, so neither
  // hangs there by itself.
  show(*mLimitMark, look.LimitResource, look.LimitResource.empty() ? "" : look.LimitEffect);
  mLine->text = ToText(look.HomePageDescribe);
  mLimit->text = look.LimitResource.empty() ? "" : ToText(look.LimitDescribe);
  mHelp->text = ToText(look.HomePageLanguage);
  mWorth.SetActive(look.AnimationType != kPlain);
  mWorthNumber->text = look.GiftWorth;
  mWorthWords->text = ToText(look.GiftWorthDescribe);
  const std::string usual = Localise(look.PriceDescribe);
  mUsualPrice->text = usual.empty() ? "" : Format("[s]{0}[/s]", usual);
}
void LimitedTimeGift::ReloadDatas() {
  const auto gift = GetMetaData<StdMysteryReward>(mGift);
  if (!gift) return;
  StandsFor(mBuyButton.Object(), mGift);   // it may end, and the next one comes
  ShowLook();
  mTitle->text = ToText(gift->GiftName);
  enum { Money = 1, Coins };   // BuyType
  mMoneyIcon.SetActive(gift->BuyType == Coins);
  mBuyButton->isEnabled = true;
  if (gift->BuyType == Coins) {
    ShowPrice(Cost(gift->MoneyType, gift->MoneyAmount), *mPrice, *mMoneyIcon);
  } else {
    // A price in real money comes from the recharge list. Until the product is known the button
    // stays off, and mProducts reloads the page when OnReceiveRechargeItems fires.
    const auto row = FindMetaData<StdMysteryRecharge>(mGift);
    const auto product = row ? Datas<Recharge>().GetRechargeById(row->Recharge) : nullptr;
    mPrice->text = PriceText(product);
    mPrice->color = Colour4();
    mBuyButton->isEnabled = bool(product);
  }
  ShowPrizes(mPrizes, UntilNoItem(ItemColumns(*gift, "Reward", "Rewardnum")));
  ShowTime();
}

void LimitedTimeGift::OnUpdate() {
  if (gClock.seconds < mTickAt) return;
  // Counts from the present second, not from the last mTickAt, so a long pause leads to one
  // refresh and not to a run of them.
  mTickAt = gClock.seconds + 1;
  ShowTime();
}
void LimitedTimeGift::ShowTime() {
  const auto offer = Datas<LimitTimeGifts>().GetTGiftInfo(std::uint32_t(mGift));
  const std::int64_t left = offer ? std::int64_t(offer->EndTime) - CurServerTime() : 0;
  mTime->text = GameUtil::TimeLeft(left);
  if (!offer || left > 0) return;
  // The offer must go before the event is raised, because LimitedTimeGiftUILogic::OnGifts closes
  // only if the gift can no longer be found. Once it is gone, the check above returns early and
  // the event isn't raised again each second.
  Datas<LimitTimeGifts>().RemoveTGiftInfo(offer->GiftID);
  OnDelegateReceiveGIFT_LISTSuccess();   // whoever shows it turns to the next
}
