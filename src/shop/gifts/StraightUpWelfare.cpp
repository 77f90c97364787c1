// Each tab is a gift; its group says what it looks like, and whether it can still be bought.
#include "shop/gifts/StraightUpWelfare.h"

#include "core/device/path_manager.h"
#include "data/global/items/item_columns.h"
#include "data/global/records.h"
#include "data/global/shops/gifts.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_NEW_PLAYER_GIFT.h"
#include "shop/gifts/NewAllWelfareUILogic.h"
#include "shop/gifts/ShopNewPlayerGift.h"
#include "tables/StdGiftGroup.h"
#include "tables/StdGiftPackShow.h"
#include "tables/StdNewPlayGift.h"
#include "ui/cells/prizes.h"

const TemplateOf<StraightUpWelfare> kTemplate{"LimitedTimeGift/StraightUpWelfareFrame"};
const GiftPage kPage{GiftKind::StraightUpWelfare, typeid(StraightUpWelfare)};

constexpr GiftClock kClock{"ID_StraightUpWelfareTimeLimit", "ID_StraightUpWelfareResetting", 40};

void StraightUpWelfare::ShowUI(const Any& param) {
  mIsNewOnly = param.TryGet<NewGiftsOnly>() != nullptr;
  if (const int* wished = param.TryGet<int>()) {
    const auto gifts = OnOffer();
    const auto found = std::ranges::find(gifts, *wished, [](auto& gift) { return gift->GiftID; });
    if (found != gifts.end()) mPages.SetCurTagIndex(int(found - gifts.begin()));
  }
  Screen::ShowUI(param);
  SendNewGifInfo();   // a pack may have been filled again
}
List<Row<StdNewPlayGift>> StraightUpWelfare::OnOffer() const {
  return mIsNewOnly ? Where(StraightUpGifts(), IsNew) : StraightUpGifts();
}
Row<StdNewPlayGift> StraightUpWelfare::Chosen() const {
  const auto gifts = OnOffer();
  const int chosen = mPages.CurTagIndex();
  return chosen >= 0 && chosen < int(gifts.size()) ? gifts[chosen] : Row<StdNewPlayGift>();
}
Ref<PROTO_NEW_PLAYER_GIFT::TGiftGroup> StraightUpWelfare::Group() const {
  return ValueAt(Datas<Gifts>().GiftGroupMap, std::uint32_t(Chosen()->Group));
}

void StraightUpWelfare::ReloadDatas() {
  const auto gifts = OnOffer();
  mPages.Fill(gifts.size(), [&](PrefabPage& tab, int i) {
    tab.mName->text = ToText(gifts[i]->listname);
    tab.mState->text = BadgeOf(*GetMetaData<StdGiftGroup>(gifts[i]->Group));
  });
  if (Chosen())
    ShowGift();
  else if (!gifts.empty())
    mPages.Selected(0);
}
void StraightUpWelfare::ShowGift() {
  Datas<Gifts>().mHasSeenStraightUp = true;
  const auto gift = Chosen();
  if (const auto look = GetMetaData<StdGiftPackShow>(gift->Group)) {
    mPicture->path = PathManager::GetChainPackPicPath(look->ShowDetails);
    mBackground->path = PathManager::GetChainPackPicPath(look->Background);
    mTitle->text = Localise(look->Title);
    mAbout->text = Localise(look->Describe);
  }
  const auto rules = GetMetaData<StdGiftGroup>(gift->Group);
  mKind->text = KindOf(*rules);
  mLimit->text = Localise("ID_StraightUpWelfareLimitBuyNum", rules->RevolvingPurchase);
  ShowPrizes(mPrizes, WithItem(ItemColumns(*gift, "reward", "rewardnum")));
  ShowPrice(*gift, *mPrice, *mMoneyIcon);
  const auto group = Group();
  mBuyButton->isEnabled = group->IsGrey;   // it can be bought, despite the name
  mTime->text = TimeLeftText(*group, kClock);
}
void StraightUpWelfare::OnUpdate() {
  if (gClock.seconds < mTickAt || !Chosen()) return;
  mTickAt = gClock.seconds + 1;
  mTime->text = TimeLeftText(*Group(), kClock);
}
void StraightUpWelfare::OnBuy() { BuyNewGift(*Chosen()); }
