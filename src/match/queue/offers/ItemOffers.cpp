// An offer is active, in the player's storage, or to be bought; the same request serves the last two.
#include "match/queue/offers/ItemOffers.h"

#include "core/device/path_manager.h"
#include "core/lookups/player_names.h"
#include "core/text/durations.h"
#include "core/text/numbers.h"
#include "core/text/server_time.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/port/port_messages.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/layout.h"
#include "handlers/matches/match_search.h"
#include "lobby/level_up/military_ranks.h"
#include "messages/PROTO_MATCH.h"
#include "tables/StdItem_Buff.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMatchBuyItem.h"
#include "tables/StdMatchBuyItemEffect.h"
#include "tables/StdWarship.h"
#include "ui/cells/prices.h"

// With a rank to look forward to there is room for one offer; else for two.
void NomalMatchItemPush::UpdataPushItemInfo(const List<Ref<Offer>>& offers, int ship) {
  SetRootActive(!offers.empty());
  if (offers.empty()) return;
  // The call fills the rank cell and also tells whether it has anything to show, so it must run
  // before the layout is chosen.
  const bool isAlone = mNextRank->ShowNextRank();
  mNextRank.SetActive(isAlone);
  mItem1->UpdataInfo(offers, 0, ship, isAlone);
  // The second cell starts at index 1. With a single offer that lies past the end of the list, and
  // the cell hides itself.
  isAlone ? mItem2.SetActive(false) : mItem2->UpdataInfo(offers, 1, ship, false);
  // Laid out last, once it is settled which cells are shown.
  mGrid->Get<Grid>()->Reposition();
}
void NomalMatchItemPush::UpdataItemUseTime() {
  mItem1->UpdataItemUseTime();
  mItem2->UpdataItemUseTime();
}

bool NomalMatchItemPush::MMilitaryRankInfoPush::ShowNextRank() {
  const int rank = Datas<Player>().MilitaryRank(), next = rank + 1;
  // At the highest rank there is no next one to look up, so this returns before anything is
  // filled.
  if (MilitaryRankHelper::GetIsMaxMilitaryRank(rank)) return false;
  List<MilitaryRankItem> gains = MilitaryRankHelper::GetRewardItems(next);
  const bool hasRewards = !gains.empty();
  // Ships are listed only if the rank gives no rewards. If both lists are empty the result is
  // false and the caller hides the cell.
  if (!hasRewards) gains = MilitaryRankHelper::GetUnlockShipItems(next);
  mMilitaryRankIcon->path = GameUtil::GetMilitaryRankIcon(next);
  mName->text = GetRoleRankName(next);
  mNextMilitaryRankUnLock->text =
      Localise(hasRewards ? "ID_NextMilitaryRankUnLockReward" : "ID_NextMilitaryRankUnLockShip");
  mRewards.Fill(gains.size(), [&](NewSimpleItemBase& cell, int i) {
    cell.UpdateData(std::uint32_t(gains[i].itemId), gains[i].itemCount ? ToText(gains[i].itemCount) : "");
  });
  return !gains.empty();
}

// One offer

using Item = NomalMatchItemPush::Offer;
static Row<StdMatchBuyItem> RowOf(const Item& offer) { return FindMetaData<StdMatchBuyItem>(int(offer.buy_std_id)); }
void NomalMatchItemPush::NomalPushItem::UpdataInfo(const List<Ref<Offer>>& offers, int index, int ship, bool isAlone) {
  // Must be compared before mOffers is replaced. At index 2 of 3, a new list of 3 keeps index 2,
  // while a list of 2 goes back to the given index. Equal sizes also mean that the kept index
  // still fits.
  const bool staysInView = isAlone && offers.size() == mOffers.size();   // what he has just bought
  mOffers = offers;
  mIndex = staysInView ? mIndex : index;
  mShip = ship;
  mShowSwitch.SetActive(isAlone && offers.size() > 1);
  UpdataItem();
}
void NomalMatchItemPush::NomalPushItem::Turn(int step) {
  const int count = int(mOffers.size());
  if (count) {
    // Adding count keeps the remainder from going negative. With 3 offers, index 0 and step -1
    // give 2, and index 2 and step 1 give 0. The check above avoids a division by zero.
    mIndex = (mIndex + step + count) % count;
    UpdataItem();
  }
}

void NomalMatchItemPush::NomalPushItem::UpdataItem() {
  // An index past the end and an offer without a table row are treated alike: the cell is hidden.
  const bool isThere = mIndex < int(mOffers.size());
  const auto row = isThere ? RowOf(*mOffers[mIndex]) : Row<StdMatchBuyItem>();
  SetRootActive(bool(row));
  if (!row) return;
  mItemIcon->path = PathManager::GetItemIconPath(row->iconname);
  mItemName->text = row->itemname;
  mCurrencyIcon->spriteName = GameUtil::GetCurrencyIcon(row->currencytype);
  mCurrencyValue->text = ToText(row->price);
  const bool isActive = mOffers[mIndex]->is_activity;
  // An active offer without a due time ahead shows as active but has no countdown.
  mCountsDown = isActive && mOffers[mIndex]->due_time > CurServerTime();
  mUseTime->text = "";
  mItemActive.SetActive(isActive);
  mUseTime.SetActive(isActive);
  mActiveButton->isEnabled = !isActive;
  // Runs for active offers too, since the count in store is written only there. ShowActive then
  // overwrites the price, button and description, so the order matters; without a row for the ship
  // the idle description stays.
  ShowIdle(*row);
  if (isActive) ShowActive(*row);
}

static std::string DurationOf(int item) {
  const auto stuff = FindMetaData<StdItem_Stuff>(item);
  const auto buff = stuff ? FindMetaData<StdItem_Buff>(stuff->item_to_xxx_param1) : Row<StdItem_Buff>();
  return buff ? GameUtil::FormatVavUzTimerString(buff->time) : "";
}
void NomalMatchItemPush::NomalPushItem::ShowIdle(const StdMatchBuyItem& row) {
  std::uint32_t held = 0;
  int first = row.item1;   // the one that would be used
  for (const int item : {row.item1, row.item2, row.item3, row.item4, row.item5, row.item6}) {
    // A negative id ends the list, so later columns are not looked at.
    if (item < 0) break;
    const std::uint32_t count = Datas<Storage>().GetStuffCountByStdID(std::uint32_t(item));
    // Keeps the first kind that is in store. With counts 0, 3 and 2 the second item is chosen and
    // held ends at 5. With none in store it stays item1, whose duration is then the one described.
    if (count && !held) first = item;
    held += count;
  }
  mItemCount->text = Localise("ID_Match_ItemPush_HasCount", held);
  mItemDesc->text = Localise(held ? "ID_Matchbuy_Item_NoUse" : "ID_Matchbuy_Item_NoStock", DurationOf(first));
  mCurrency.SetActive(!held);
  mActiveButton.SetText(Localise(held ? "ID_Matchbuy_Item_yijihuo" : "ID_Matchbuy_Item_NoHaveNojihuo"));
}
void NomalMatchItemPush::NomalPushItem::ShowActive(const StdMatchBuyItem& row) {
  // These are the values of the row's type, from 1 to 3; another type yields an amount of 0.
  enum { Experience = 1, Silver, Military };
  mCurrency.SetActive(false);
  mActiveButton.SetText(Localise("ID_Matchbuy_Item_HaveNojihuo"));
  const auto ship = FindMetaData<StdWarship>(mShip);
  if (!ship) return;
  // The gain depends on the type and level of the ship that will fight.
  const auto effect = FirstRow<StdMatchBuyItemEffect>(
      [&](const StdMatchBuyItemEffect& one) { return one.shiptype == ship->type && one.shiprating == ship->level; });
  const int amount = !effect                  ? 0
                     : row.type == Experience ? effect->exp
                     : row.type == Silver     ? effect->silver
                     : row.type == Military   ? effect->military
                                              : 0;
  // The coefficient is a percentage: 50 with an amount of 300 gives 150. The cast to float comes
  // before the division, else 50 / 100 would be cut to 0.
  mItemDesc->text = Localise("ID_Matchbuy_Item_Used", GameUtil::Round(float(row.coefficient) / 100 * float(amount), 2));
}

void NomalMatchItemPush::NomalPushItem::UpdataItemUseTime() {
  // Called in each frame for both cells, so cells that are hidden or have nothing to count leave
  // at once.
  if (!mCountsDown || !mRoot->IsActive() || mIndex >= int(mOffers.size())) return;
  Offer& offer = *mOffers[mIndex];
  const std::int64_t left = offer.due_time - CurServerTime();
  mUseTime->text = left > 0 ? Localise("ID_NavaPortRemainingTime", GameUtil::FormatTimerStringClock(left)) : "";
  if (left > 0) return;
  // This writes to the offer that the search data shares, so a later redraw from the same data
  // shows it as idle too. UpdataItem then clears mCountsDown, and the expiry is handled once.
  offer.is_activity = false;
  offer.due_time = 0;   // its time is over, without a word from the server
  UpdataItem();
}
void NomalMatchItemPush::NomalPushItem::OnClickActive() {
  const auto row = RowOf(*mOffers[mIndex]);
  // If the check reports a change, this click sends nothing. ShowIdle is handed over so that the
  // description can be written anew from the present stock.
  if (!row || HasPriceChanged(*mItemDesc, [&] { ShowIdle(*row); })) return;   // without one in store it costs money
  SendToServerRoomMatchBuy(std::uint32_t(row->id), PROTO_MATCH::EBuyType_Item);
}
