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
#include "ui/framework/touch.h"

const TemplateOf<StraightUpWelfare> kTemplate{"LimitedTimeGift/StraightUpWelfareFrame"};
const GiftPage kPage{GiftKind::StraightUpWelfare, typeid(StraightUpWelfare)};

constexpr GiftClock kClock{"ID_StraightUpWelfareTimeLimit", "ID_StraightUpWelfareResetting", 40};

// The filter must be set before the wished gift is sought, because OnOffer depends on it. A wished
// gift that is not on offer leaves the chosen group as it was. Both are settled before the base
// call, so that it finds them ready.
void StraightUpWelfare::ShowUI(const Any& param) {
  mIsNewOnly = param.TryGet<NewGiftsOnly>() != nullptr;
  if (const int* wished = param.TryGet<int>())
    for (const auto& gift : OnOffer())
      if (gift->GiftID == *wished) mGroup = gift->Group;
  Screen::ShowUI(param);
  SendNewGifInfo();   // a pack may have been filled again
}
// ReloadDatas and OnUpdate must both take the list from here, since OnUpdate compares it with the
// stored one to notice changes.
List<Row<StdNewPlayGift>> StraightUpWelfare::OnOffer() const {
  return mIsNewOnly ? Where(StraightUpGifts(), IsNew) : StraightUpGifts();
}
// Searches by group and not by gift, so the choice holds when another gift of the same group takes
// the place of the old one. The row is empty if the group is no longer in mGifts.
Row<StdNewPlayGift> StraightUpWelfare::Chosen() const {
  const auto found = std::ranges::find(mGifts, mGroup, [](auto& gift) { return gift->Group; });
  return found == mGifts.end() ? Row<StdNewPlayGift>() : *found;
}
Ref<PROTO_NEW_PLAYER_GIFT::TGiftGroup> StraightUpWelfare::Group() const {
  return ValueAt(Datas<Gifts>().GiftGroupMap, std::uint32_t(mGroup));
}

// The list is renewed first, because Chosen searches it. With groups 3, 5 and 8 and mGroup 5, tab
// 1 is chosen; once 5 is gone, mGroup becomes 3 and tab 0 is chosen.
void StraightUpWelfare::ReloadDatas() {
  mGifts = OnOffer();
  if (!mGifts.empty() && !Chosen()) mGroup = mGifts[0]->Group;
  for (int i = 0; i < int(mGifts.size()); ++i)
    if (mGifts[i]->Group == mGroup) mPages.SetCurTagIndex(i);
  mPages.Fill(mGifts.size(), [&](PrefabPage& tab, int i) {
    tab.mName->text = ToText(mGifts[i]->listname);
    tab.mState->text = BadgeOf(*GetMetaData<StdGiftGroup>(mGifts[i]->Group));
  });
  // Chosen is empty here only if the list is, and ShowGift reads the row without a check.
  if (Chosen()) ShowGift();
}
void StraightUpWelfare::OnPage(int page) {
  mGroup = mGifts[page]->Group;
  ShowGift();
}
// Needs a chosen gift whose group the server has sent. ReloadDatas tests for the gift, and OnPage
// takes the group straight from the list.
void StraightUpWelfare::ShowGift() {
  Datas<Gifts>().mHasSeenStraightUp = true;
  const auto gift = Chosen();
  if (const auto look = GetMetaData<StdGiftPackShow>(gift->Group)) {
    mPicture->path = PathManager::GetChainPackPicPath(look->ShowDetails);
    // The pop-up and the gifts' screen have separate backgrounds, and an empty name hides the
    // picture. The tag is for the pop-up alone: a PopupTag of 2 shows the sprite word_2, and 0
    // shows none.
    const std::string& ground = mIsNewOnly ? look->PopupBackground : look->Background;
    mBackground.SetActive(!ground.empty());
    mBackground->path = PathManager::GetChainPackPicPath(ground);
    mTag.SetActive(mIsNewOnly && look->PopupTag > 0);
    mTag->spriteName = Format("word_{0}", look->PopupTag);
    mTitle->text = Localise(look->Title);
    mAbout->text = Localise(look->Describe);
  }
  const auto rules = GetMetaData<StdGiftGroup>(gift->Group);
  mKind->text = KindOf(*rules);
  mLimit->text = Localise("ID_StraightUpWelfareLimitBuyNum", rules->RevolvingPurchase);
  ShowPrizes(mPrizes, WithItem(ItemColumns(*gift, "reward", "rewardnum")));
  ShowPrice(*gift, *mPrice, *mMoneyIcon);
  StandsFor(mBuyButton.Object(), gift->GiftID);
  const auto group = Group();
  mBuyButton->isEnabled = group->IsGrey;   // it can be bought, despite the name
  mTime->text = TimeLeftText(*group, kClock);
}
void StraightUpWelfare::OnUpdate() {
  if (gClock.seconds < mTickAt) return;
  mTickAt = gClock.seconds + 1;
  // Comes before the test below, because a reload may move the choice to another gift or leave
  // none at all.
  if (OnOffer() != mGifts) ReloadDatas();   // some end by the clock
  if (!Chosen()) return;
  mTime->text = TimeLeftText(*Group(), kClock);
}
void StraightUpWelfare::OnBuy() {
  if (const auto gift = Chosen()) BuyNewGift(*gift);
}
