// Reads the welfare screen's tabs.
#include "data/global/shops/gift_tabs.h"

#include <algorithm>

#include "core/device/game_prefs.h"
#include "core/lookups/feature_switches.h"
#include "core/text/calendar.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/records.h"
#include "data/global/shops/cards.h"
#include "data/global/shops/daily_recharge.h"
#include "data/global/shops/gifts.h"
#include "data/global/shops/limit_time_gifts.h"
#include "data/global/shops/web_shop.h"
#include "data/tables/feature_ids.h"
#include "data/tables/queries.h"
#include "data/tables/switch_ids.h"
#include "messages/PROTO_NEW_PLAYER_GIFT.h"
#include "tables/StdGiftGroup.h"
#include "tables/Std_ALLGift_Classify.h"
using Tab = Row<Std_ALLGift_Classify>;

// Reads the gift tabs from the classify table and decides for each whether it is open, has news or
// is marked new. TertiaryType, read as a GiftKind, picks the rule, and most rules ask the data of
// the shop behind the tab. The lobby's functions at the end run these checks over the primary
// tabs.
static GiftKind KindOf(const Tab& tab) { return GiftKind(tab->TertiaryType); }

List<Tab> GlobalDatas::GetAllPrimaryStd_ALLGift_Classify() {
  return SortedBy(&Std_ALLGift_Classify::sort, RowsWhere<Std_ALLGift_Classify>([](const Std_ALLGift_Classify& tab) {
    // Only top tabs: rows with a SecondaryType are shelves beneath them, and rows with a ReallyID
    // place a single pack.
    return tab.PrimaryType > 0 && tab.SecondaryType == 0 && tab.ReallyID == 0 && tab.BeginShow != 0;
  }));
}
Tab GlobalDatas::GetReallyIDStd_ALLGift_Classify(int reallyId) {
  // Ids of 0 or less must not be looked up, since 0 is what the tabs' own rows hold and would
  // match them.
  const auto tabs = reallyId > 0 ? RowsWhere(&Std_ALLGift_Classify::ReallyID, reallyId) : List<Tab>();
  const auto found = Where(tabs, [](auto& tab) { return KindOf(tab) == GiftKind::ChainPacks; });
  return found.empty() ? Tab() : found[0];
}
bool GlobalDatas::Std_ALLGift_ClassifyIsOpen(const Tab& tab) {
  // BeginShow has three meanings: 0 is never, a negative value is always, and a positive one is a
  // start time, with both BeginShow and EndShow included.
  if (!tab || tab->BeginShow == 0) return false;
  return tab->BeginShow < 0 || (tab->BeginShow <= CurServerTime() && CurServerTime() <= tab->EndShow);
}

static bool HasNewPlayerGifts() {
  return AnyOf(Datas<Gifts>().GiftGroupMap, [](auto& gift) {
    const auto& group = *gift.second;
    return FindMetaData<StdGiftGroup>(int(group.GiftGroupID)) && group.IsOpen && group.IsGrey;
  });
}
static bool IsMallOpen(int shop) {
  const auto& malls = Datas<WebShop>();
  // A tab with ShopID 0 has no entrance and so stays closed.
  const auto entrance = shop ? malls.GetWebShopEnterance(shop) : nullptr;
  return entrance && entrance->IsOpen && malls.IsOpenWebshopFunc(shop);
}
bool GlobalDatas::IsGiftTabOpen(const Tab& tab) {
  using namespace FunctionPreviewHelper;
  // The test for an empty tab must come first, as KindOf reads the row. During an audit,
  // DailyRecharge is the only kind that can be open.
  if (!tab || (AuditIsOpen() && KindOf(tab) != GiftKind::DailyRecharge)) return false;
  const auto isOn = [&](int feature) { return GetIsFunctionVisible(feature) && Std_ALLGift_ClassifyIsOpen(tab); };
  switch (KindOf(tab)) {
    case GiftKind::ChainPacks: return isOn(NewXianShiLiBao) && GetChainPackOpen();
    case GiftKind::LimitTimeGifts:
      return isOn(FuncitonType::LimitTimeGift) && !Datas<LimitTimeGifts>().GiftInfo.empty();
    case GiftKind::NewPlayerGifts: return isOn(NewEscort) && HasNewPlayerGifts();
    case GiftKind::DailyRecharge:
      return isOn(NewMeiRiChongZhi) && IsDailyRechargeDue() && GameUtil::IsFunctionActive(FunctionSwitch::DailyTopUp);
    case GiftKind::LevelUpPack: return Std_ALLGift_ClassifyIsOpen(tab) && RunningRankPack();
    // This kind and the next go by their own data alone; the tab's BeginShow and EndShow play no
    // part.
    case GiftKind::MonthCards: return IsMonthCardOpend();
    case GiftKind::StraightUpWelfare: return IsStraightUpWelfareOpen();
    // Takes the whole range from 8 to 16, so SelfChosen, Linked and numbers without a name, such
    // as 12, are malls too. Other values are closed.
    default: return KindOf(tab) >= GiftKind::FirstMall && KindOf(tab) <= GiftKind::LastMall && IsMallOpen(tab->ShopID);
  }
}
bool GlobalDatas::HasGiftTabNews(const Tab& tab) {
  switch (KindOf(tab)) {
    case GiftKind::LimitTimeGifts:
      // The setting holds a time. Once it falls on today, the point stays away until the day
      // changes; without a setting, 0 counts as a day long past.
      return Datas<LimitTimeGifts>().IsNewLimitTimeGift &&
             !GameUtil::IsSameDay(GamePrefs::GetIntValue(PrefsType_LimitTimeGiftRedPoint, 0), CurServerTime());
    case GiftKind::DailyRecharge: return HasDailyRechargeNews();
    case GiftKind::MonthCards: return GetMonthCardRedPointState();
    case GiftKind::StraightUpWelfare: return !Datas<Gifts>().mHasSeenStraightUp;
    default: return false;
  }
}

bool GlobalDatas::IsGiftTabNew(const Tab& tab) {
  if (KindOf(tab) == GiftKind::StraightUpWelfare) return AnyOf(StraightUpGifts(), IsNew);
  const auto mall = tab->ShopID > 0 ? Datas<WebShop>().GetWebShopEnterance(tab->ShopID) : nullptr;
  return mall && mall->IsNew;
}

bool GlobalDatas::IsFuliOpen() {
  return GameUtil::IsFunctionActive(FunctionSwitch::Welfare) &&
         FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::FuLi);
}
bool GlobalDatas::IsLiBaoMonthCardOpen() {
  const auto tabs = GetAllPrimaryStd_ALLGift_Classify();
  // Asks only whether such a tab is listed, not whether it is open now; IsGiftTabOpen answers
  // that.
  return std::any_of(tabs.begin(), tabs.end(), [](auto& tab) { return KindOf(tab) == GiftKind::MonthCards; });
}

bool IsLimitTimeGiftDue() { return std::ranges::any_of(GetAllPrimaryStd_ALLGift_Classify(), IsGiftTabOpen); }
bool HasLimitTimeGiftNews() {
  return AnyOf(GetAllPrimaryStd_ALLGift_Classify(),
               [](auto& tab) { return IsGiftTabOpen(tab) && HasGiftTabNews(tab); });
}
