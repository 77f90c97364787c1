// Draws the offers from the store, which the server fills anew for each event.
#include "social/friends/presents/FriendGiftItemsInfoLogic.h"

#include "core/text/dates.h"
#include "data/global/items/cost.h"
#include "data/global/shops/exchange.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/label.h"
#include "handlers/social/friends.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_EXCHANGE.h"
#include "tables/StdDropDisplay.h"
#include "tables/StdDropTap.h"
#include "ui/cells/prizes.h"
using namespace PROTO_EXCHANGE;

// Runs a screen with two parts: what an exchange event offers, and which battles drop the things
// it takes. OnOpen sets the toggles and calls OnTab, which hides one part before it shows the
// other. Offers are filtered out of the shared exchange data, and each row keeps its offer for its
// buttons. The drop lists come from tables alone, with ship types that bring the same items drawn
// together.
const TemplateOf<FriendGiftItemsInfoLogic> kTemplate{"FriendGiftItemsInfoFrame"};

void FriendGiftItemsInfoLogic::OnOpen(const Any&) {
  mBtnExchange->SetQuietly(true);
  mBtnItemInfo->SetQuietly(false);
  OnTab();
}
void FriendGiftItemsInfoLogic::ShowUI(const Any& param) {
  // Asked for on each showing, since the offers are drawn from whatever the store holds at that
  // time.
  AskForExchanges();
  Screen::ShowUI(param);
}
void FriendGiftItemsInfoLogic::ReloadDatas() {
  const auto activity = GetNewExchangeActivity();
  mClock.SetActive(bool(activity));
  // Without an activity the text is emptied as well, so that no earlier span stays behind.
  mLblLimitTime->text = activity ? SpanText(activity->StartTime, activity->StopTime) : "";
}
void FriendGiftItemsInfoLogic::OnTab() {
  const bool isExchange = mBtnExchange->Value();
  isExchange ? mInfo->HideUI() : mExchange->HideUI();
  isExchange ? mExchange->ShowUI() : mInfo->ShowUI();
}

// Offers

void GiftItemExchangeSubLogic::ReloadDatas() {
  const auto activity = GetNewExchangeActivity();
  // The list is rebuilt before the grid is filled, because ShowOffer looks offers up by index.
  // Without an activity it stays empty and the grid gets no rows.
  mOffers.clear();
  for (const auto& [id, offer] : Datas<Exchange>().StdTExchangeDatas)
    if (activity && offer->ActivityID == activity->id && !offer->IsDelete) mOffers.push_back(offer);
  mRows.Fill(mOffers.size());
}
void GiftItemExchangeSubLogic::FriendExchangeItem::SetInfo(const Ref<TExchangeData>& data) {
  constexpr std::uint32_t kDaily = 4;
  mExchangeData = data;
  List<CostItem> costs, prizes;
  for (const auto& item : data->ItemFrom) costs.push_back({int(item->StdItemId), int(item->Count)});
  // Money is one more cost beside the items: two items and an amount of money make three cells. An
  // id of 0 adds none.
  if (data->MoneyItemStdID) costs.push_back({int(data->MoneyItemStdID), int(data->MoneyNum)});
  for (const auto& item : data->ItemTo) prizes.push_back({int(item->StdItemId), int(item->Count)});
  // The callback refers to a local list, so Fill has to run it before SetInfo returns.
  mCosts.Fill(costs.size(), [&](CostCell& cell, int i) { cell.Show(costs[i]); });
  ShowPrizes(mPrizes, prizes);
  mLbl1->text =
      Localise(data->ResetCycle == kDaily ? "ID_FriendGift_ExchangeTimes_Daily" : "ID_FriendGift_ExchangeTimes");
  mLblCount->text = Format("{0}/{1}", Datas<Exchange>().TimesTaken(*data), data->LimitCount);
  // A limit of 0 hides the caption and the count. With 1 taken of 3 the count reads 1/3.
  mLbl1.SetActive(data->LimitCount != 0);
  mLblCount.SetActive(data->LimitCount != 0);
  mBtnExchange->normalSprite = Datas<Exchange>().CanExchange(*data) ? "primary" : "secondary";
  mSprRemindSelect.SetActive(GetFriendExchangeRedmine(ToText(data->ExchangeID)));
}
void GiftItemExchangeSubLogic::FriendExchangeItem::OnClickmBtnExchange() {
  SendToServerExChange(mExchangeData->ExchangeID, 1);
}
void GiftItemExchangeSubLogic::FriendExchangeItem::OnClickBtnRemind() {
  const std::string id = ToText(mExchangeData->ExchangeID);
  SetFriendExchangeRedmine(id, GetFriendExchangeRedmine(id) ? 0 : 1);
  // Reads the stored value back, so the mark shows what was kept and not what was wanted.
  mSprRemindSelect.SetActive(GetFriendExchangeRedmine(id));
}

// Where things come from

constexpr std::size_t kShipClasses = 5;
// Types 1 to 5 have names. Type 0, negative types and those from 6 up give an empty text, which
// also keeps the index inside the table.
static std::string ShipClass(int type) {
  static constexpr const char* kNames[] = {
      "", "ID_Ship_XunYangJian", "ID_Ship_QuZhuJian", "ID_Ship_ZhanLieJian", "ID_Ship_HangMu", "ID_Ship_QianTing"};
  return type > 0 && type < int(std::size(kNames)) ? Localise(kNames[type]) : "";
}
void GiftItemInfoSubLogic::ReloadDatas() {
  const auto modes = RowsWhere<StdDropTap>([](const StdDropTap& mode) { return mode.DropTap_Display != 0; });
  mModes.Fill(modes.size(), [&](GiftItemInfo2& row, int i) { row.ReFreshInfo4(*modes[i]); });
}
void GiftItemInfoSubLogic::GiftItemInfo2::ReFreshInfo4(const StdDropTap& mode) {
  struct Drops {
    std::string ships, items;
  };
  List<Drops> groups;
  const auto rows = SortedBy(&StdDropDisplay::ShipType, RowsWhere(&StdDropDisplay::WarModeId, mode.ModeId));
  for (const auto& row : rows) {
    const std::string items = ToText(row->ItemDisplay);
    // Only neighbours are merged, and the sort by ship type decides who they are. If types 1 and 2
    // bring 10|11 and type 3 brings 12, there are two groups, the first with two names. If types 1
    // and 3 match but 2 differs, there are three.
    if (!groups.empty() && groups.back().items == items)
      groups.back().ships += " · " + ShipClass(row->ShipType);
    else
      groups.push_back({ShipClass(row->ShipType), items});
  }
  // One group left from five or more rows gets a general text in place of the names; four rows
  // with equal items still list theirs.
  if (groups.size() == 1 && rows.size() >= kShipClasses) groups[0].ships = Localise("ID_NewExchange_ExchangeItemDes");
  mLblModel->text = mode.WarType_Text;
  mGroups.Fill(groups.size(), [&](Group& group, int i) {
    // The joined text is cut again here: 10|11 becomes two cells.
    const List<std::string> items = Split(groups[i].items, "|");
    group.mShips->text = groups[i].ships;
    group.mItems.Fill(items.size(),
                      [&](SimpleItemBase& cell, int k) { cell.UpdateData(std::uint32_t(ParseOrZero(items[k])), ""); });
  });
}
