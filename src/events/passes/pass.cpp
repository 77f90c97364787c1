// Names, times and prices of passes; their cells.
#include "events/passes/pass.h"

#include "core/device/edition.h"
#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/scenes/effects_over.h"
#include "core/text/dates.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/carnival/carnival_rewards.h"
#include "data/global/carnival/carnival_rules.h"
#include "data/global/items/cost.h"
#include "data/global/records.h"
#include "data/global/shops/recharge.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "events/passes/PassScreen.h"
#include "handlers/activities/carnival.h"
#include "handlers/shops/mall.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_RECHARGE.h"
#include "tables/StdInvitation.h"
#include "tables/StdInvitationAward.h"
#include "tables/StdInvitationGroup.h"
#include "tables/StdItem_Stuff.h"

// Answers what screens ask about a pass by its group number, and fills the cells that show its
// tracks. Names, dates and prices are looked up afresh in the tables and the server's data at each
// call, and a missing row mostly gives an empty text. The cells go by IsTrackLocked and
// StateOfLevel: a track's head offers it for sale through the PassScreen that owns the cell, a
// step lets its prizes be claimed when they are due, and a row sums up a span of levels.
static Ref<PROTO_ACTIVITY::TActivity> ActivityOf(int group) {
  const auto row = GetStdInvitationGroup(group);
  return row ? Datas<Activities>().GetActivityEntryByActivityId(row->ActivityID) : nullptr;
}
std::string NameOfPass(int group) {
  const auto row = GetStdInvitationGroup(group);
  return row ? Localise(row->Names) : "";
}
std::string DatesOfPass(int group, std::string_view pattern) {
  const auto row = GetStdInvitationGroup(group);
  // A negative ActivityID has its own text, so it is answered before the activity is looked up.
  if (row && row->ActivityID < 0) return Localise("ID_ThemeWarStageActivityTimeError");
  const auto activity = ActivityOf(group);
  return activity ? SpanText(activity->StartTime, activity->StopTime, pattern) : "";
}
std::string TimeLeftOfPass(int group) {
  const auto activity = ActivityOf(group);
  if (!activity) return "";
  return Localise("ID_PeaksCombat_LeftTime",
                  GameUtil::FormatVavUzTimerString(std::int64_t(activity->StopTime) - CurServerTime()));
}
bool IsSoldForCurrency(const StdInvitation& track) {
  return VeridaSDKTypeDefine::IsVerIdaSDK() && track.isOverseas > 0;
}
// For real money the store's own price comes first; showPrice stands in while the product isn't
// known.
std::string PriceOfTrack(const StdInvitation& track, bool isForCurrency) {
  if (isForCurrency)
    return Format("{0} {1}", GameUtil::SpiltMoney(std::uint32_t(track.currencyNum)),
                  GameUtil::GetCurrencyText(track.currencyType));
  const auto product = Datas<Recharge>().GetRechargeById(track.recharge);
  return product ? PriceText(*product) : ToText(track.showPrice);
}
// The first locked track in the list decides, and open ones are passed over. With the first open
// and the second and third locked, it is the second's price. Goods of the mall go before the
// track's own price, and the text is empty when no track is locked.
std::string PriceToUnlock(int group) {
  for (const auto& track : GetCarnivalInvitationsByLimitPreview(std::uint32_t(group))) {
    if (!IsTrackLocked(*track)) continue;
    const auto goods = Datas<WebShop>().GetWebShopGoodsUnit(track->BDCrecharge1);
    return goods ? MallPriceText(*goods) : PriceOfTrack(*track, IsSoldForCurrency(*track));
  }
  return "";
}
// True means that the request has gone out, not that the track is open. Nothing is sent when the
// check fails, so the caller has to tell the player.
bool BuyTrack(const StdInvitation& track, bool isForCurrency) {
  const bool canPay = isForCurrency ? Cost(track.currencyType, track.currencyNum).HasMoney()
                                    : bool(Datas<Recharge>().GetRechargeById(track.recharge));
  if (!canPay) return false;
  isForCurrency ? SendServerBuyCarnival(std::uint32_t(track.ID)) : SendServerBuyRecharge(std::uint32_t(track.ID));
  return true;
}
void BestPrize::Show(const List<Row<StdInvitation>>& tracks) {
  // back() needs a track, hence the test for an empty list. Of the awards found for the last
  // track, the first one is shown.
  const auto best = tracks.empty() ? List<CarnivalBigSignData>()
                                   : GetStdInvitationAwardsAndBigSing(tracks.back()->awardGroup, 1, false);
  const auto item = best.empty() ? Row<StdItem_Stuff>() : GetMetaData<StdItem_Stuff>(best[0].itemid);
  // The cell hides itself when there is no track, no such award or no row for the item.
  SetRootActive(bool(item));
  if (!item) return;
  mName->text = ToText(item->item_name);
  mPicture->path = GameUtil::GetItemTexture2DPath(*item);
}
// One track with any of the three goods is enough to send the whole pass to the mall's screen.
bool IsPassInMall(int group) {
  return AnyOf(GetCarnivalInvitations(group), [](auto& track) {
    return track->BDCrecharge1 > 0 || track->BDCrecharge2 > 0 || track->BDCrecharge3 > 0;
  });
}
void OpenPassPurchase(int group) {
  OpenByName(IsPassInMall(group) ? "IntegrationWarorderBuyUILogic" : "PeaksCombatBuyUILogic", group);
}

bool IsTrackLocked(const StdInvitation& track) {
  // Level 1 stands for the whole track here.
  return StateOfLevel(std::uint32_t(track.invitationGroupID), std::uint32_t(track.ID), 1) == LevelReward::Locked;
}
bool MayUnlock(const StdInvitation& track) {
  // An UnlockCondition of 0, or one without a row, counts as no condition. Otherwise it is the ID
  // of a track that must be open first: if track 12 names 11 and 11 is locked, the toast names 12
  // and then 11, and the answer is false.
  const auto before = track.UnlockCondition ? FindMetaData<StdInvitation>(track.UnlockCondition) : Row<StdInvitation>();
  if (!before || !IsTrackLocked(*before)) return true;
  ShowToast(Localise("ID_ThemeWarorder_UnlockErrorTip", track.name, before->name), Refusal);
  return false;
}
void PeaksCombatPackItem::UpdateItem(const StdInvitation& track) {
  const bool isLocked = IsTrackLocked(track);
  // OnOffer has only this ID to find the track again when the button is touched.
  mTrack = track.ID;
  // The button is optional in the layout; without it a locked track shows its plain name.
  mDesc->text = isLocked && mOffer ? Localise("ID_ThemeWarorderLock", track.name) : track.name;
  mLock.SetActive(isLocked);
  mOffer.SetActive(isLocked);
  GameUtil::ShowEffectOver(*mCard, isLocked ? track.effect : "");
}

void PassExtra::Show(const std::string& text, const std::string& icon) {
  mIcon->path = icon.empty() ? "" : PathManager::GetItemIconPath(icon);
  mText->text = Localise(text);
}
// Texts and icons are matched by place after empty parts are dropped. "a|b|" gives two lines, and
// with "ship_10105" as the icons the first gets that picture and the second none. Icons beyond the
// last text are ignored.
void ShowExtras(GUIGrid<PassExtra>& extras, const std::string& texts, const std::string& icons) {
  const auto listed = [](const std::string& list) {
    auto parts = Split(list, "|");
    std::erase(parts, "");
    return parts;
  };
  const auto lines = listed(texts), pictures = listed(icons);
  extras.Fill(lines.size(), [&](PassExtra& extra, int i) {
    extra.Show(lines[std::size_t(i)], std::size_t(i) < pictures.size() ? pictures[std::size_t(i)] : "");
  });
}

void PeaksCombatPackItem::OnOffer() {
  const auto track = GetMetaData<StdInvitation>(mTrack);
  // The cell must sit inside a PassScreen, which decides how the track is sold. MayUnlock has
  // already told the player why when it refuses.
  if (MayUnlock(*track)) Owner<PassScreen>().OfferTrack(*track);
}

static PrizeCell::Mark MarkOf(LevelReward state) {
  switch (state) {
    case LevelReward::Locked: return PrizeCell::Mark::Locked;
    case LevelReward::Ahead:
    // An expired prize looks the same as one not reached yet; only Due brings up the claim button
    // in PassStep.
    case LevelReward::Expired: return PrizeCell::Mark::Ahead;
    case LevelReward::Due: return PrizeCell::Mark::Due;
    case LevelReward::Taken: return PrizeCell::Mark::Taken;
    default: return PrizeCell::Mark::None;
  }
}
static List<CostItem> PrizesOf(const StdInvitationAward& award) {   // of one level; some give nothing
  // An award has three places for items; those whose ID isn't in the item table are left out, so
  // the list may be empty.
  return Where(
      List<CostItem>{{award.item, award.itemNum}, {award.item1, award.itemNum1}, {award.item2, award.itemNum2}},
      [](const CostItem& prize) { return bool(FindMetaData<StdItem_Stuff>(prize.itemId)); });
}
void PassStep::Show(const StdInvitation& track, int level) {
  mGroup = track.invitationGroupID;
  const auto award = AwardAt(track.ID, level);
  const auto items = award ? PrizesOf(*award) : List<CostItem>();
  SetRootActive(!items.empty());
  // Past this point the award exists, since a missing one gives no items; the cells below rely on
  // that when they read it.
  if (items.empty()) return;
  const LevelReward state = StateOfLevel(std::uint32_t(mGroup), std::uint32_t(track.ID), level);
  constexpr float kRoom = 112, kPrize = 84;   // several of them share it
  // One prize keeps its full size, as 112 / 84 is above 1; two shrink to 112 / 168, about 0.67,
  // and three to 112 / 252, about 0.44.
  mPrizes->scale = glm::vec3(std::min(1.f, kRoom / (kPrize * float(items.size()))));
  mPrizes.Fill(items.size(), [&](PrizeCell& cell, int i) {
    cell.UpdateData(std::uint32_t(items[i].itemId), GameUtil::SpiltMoney(std::uint32_t(items[i].mCount)));
    cell.SetMark(MarkOf(state));
    cell.SetGreat(Owner<PassScreen>().IsGreat(*award));
    cell.MakeWay(state == LevelReward::Due);
  });
  mClaim.SetActive(state == LevelReward::Due);
}
// The request names the group and no level or track.
void PassStep::OnClaim() { SendServerGetCarnivalLevelReward(std::uint32_t(mGroup)); }

// The lock belongs to the track, so all of its prizes are marked alike, whatever the level. Prizes
// of sign 0 go to the plain grid; those of signs 1 and 2 share the special one, with sign 1 in
// front.
void PassRow::Show(const StdInvitation& track, int minLevel, int maxLevel, const std::string& title) {
  const bool isLocked = IsTrackLocked(track);
  mDesc->text = title;
  mLock.SetActive(isLocked);
  const auto itemsOf = [&](int sign) {
    return GetStdInvitationAwardsAndBigSingLevel(track.awardGroup, sign, minLevel, maxLevel, false);
  };
  auto special = itemsOf(1);
  const auto second = itemsOf(2);
  special.insert(special.end(), second.begin(), second.end());
  ShowItems(mRewards, itemsOf(0), isLocked);
  ShowItems(mSpecialRewards, special, isLocked);
  // The special part goes away as a whole when it has nothing to show.
  mSpecial.SetActive(!special.empty());
}
void PassRow::ShowItems(GUIGrid<PrizeCell>& cells, const List<CarnivalBigSignData>& items, bool isLocked) {
  cells.Fill(items.size(), [&](PrizeCell& cell, int i) {
    cell.UpdateData(std::uint32_t(items[i].itemid), GameUtil::SpiltMoney(std::uint32_t(items[i].itemNum)));
    cell.SetMark(isLocked ? PrizeCell::Mark::Locked : PrizeCell::Mark::None);
  });
}

void PeaksTaskTagItem::Show(const std::string& name, bool hasNews) {
  mLabel->text = name;
  mRedPoint.SetActive(hasNews);
}
