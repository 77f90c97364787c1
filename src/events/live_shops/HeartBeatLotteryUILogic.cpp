// A pool of boxes for all servers: whoever opens the right one gets the ship.
#include "core/doors/items.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/items/cost.h"
#include "data/global/items/storage.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/global/shops/special_shops.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "handlers/items/items.h"
#include "handlers/shops/live_shops.h"
#include "lobby/showcase/DepotShipController.h"
#include "lobby/showcase/showcase.h"
#include "messages/PROTO_GLOBAL_SHOP.h"
#include "messages/WARSHIP.h"
#include "tables/StdGlobalShopLibrary.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"
#include "ui/cells/PrizeCell.h"
#include "ui/cells/currency_bars.h"
#include "ui/cells/prices.h"
#include "ui/framework/screen.h"
#include "ui/framework/told_while_shown.h"
#include "ui/framework/touch.h"
#include "ui/lists/TagUI.h"
using PROTO_GLOBAL_SHOP::TShopInfo;

// Shows the lottery's pools of boxes as tabs and, for the chosen one, its ship or item, the
// prizes, the ways to buy and the latest winners. ShowUI asks the server to open the shop; news of
// the shop or the storage leads to ReloadDatas, which first settles mChosen and then draws tabs
// and pool from it. Buy and OnClickOpen send requests and change nothing on the screen themselves.
// A ship that is the prize is laid at the quay, and HideUI brings back the player's own.
class HeartBeatLotteryUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override {
    Screen::ShowUI(param);
    mWinner.SetActive(false);
    SendToServerOpenLiveShop(LiveShop::Lottery);
  }
  void HideUI() override {
    // The id is cleared as it is tested, so his own ship is brought back once, and only if a prize
    // had taken her place.
    if (std::exchange(mShipAtQuay, 0)) ShowSelectedShip();
    Screen::HideUI();
  }
  void ReloadDatas() override;
  void OnUpdate() override {
    // 0 means that no notice is up, which spares the comparison on all other frames.
    if (mWinnerUntil && gClock.seconds > mWinnerUntil) {
      mWinnerUntil = 0;
      mWinner.SetActive(false);
    }
  }

 private:
  struct Tab : TagItem {
    void Selected(bool isChosen) override { mChosen.SetActive(isChosen); }
    Child<Label> mName{this, "Name"}, mCount{this, "Count"};
    Child<Sprite> mStar{this, "Star"}, mType{this, "ShipType"};
    Node mChosen{this, "Chosen"};
  };
  struct Way : GUIGridCell {
    void OnBuy() { Owner<HeartBeatLotteryUILogic>().Buy(mMode, mBoxes); }
    int mMode = 0, mBoxes = 0;
    Child<Sprite> mCurrency{this, "Icon"};
    Child<Label> mPrice{this, "Number"}, mName{this, "Name"};
    Click mBuy{this, ".", &Way::OnBuy};
  };
  struct Line : GUIGridCell {
    Child<Label> mText{this, "Detail"};
  };
  List<Ref<TShopInfo>> Pools() const;
  // Searches the whole list, not just Pools(), and finds nothing once the pool is gone. Buy and
  // OnClickOpen therefore test it; ReloadDatas need not, having just taken mChosen from the pools.
  Ref<TShopInfo> Chosen() const {
    return FindBy(Datas<LotteryShop>().GetLotteryShopList(), &TShopInfo::StdIndexId, mChosen);
  }
  void OnTab(int index) {
    // The index counts in the sorted order of Pools(), in which the tabs were filled.
    mChosen = Pools()[index]->StdIndexId;
    ReloadDatas();
  }
  void ShowPool(const TShopInfo& pool, const Row<StdGlobalShopLibrary>& row);
  void ShowAtQuay(const StdWarship& ship);
  void Buy(int mode, int boxes);
  void OnClickOpen();
  void OnChange(LiveShop shop) {
    // The same event serves the other live shops, whose changes do not matter here.
    if (shop == LiveShop::Lottery) ReloadDatas();
  }
  void OnWinner(LiveShop shop, std::uint32_t id, const std::string& name);

  // An id rather than a tab number, so the choice stays with its pool when the list is sorted anew
  // or grows. 0 stands for no pool at all.
  std::uint32_t mChosen = 0;   // StdIndexId
  int mShipAtQuay = 0;         // that is the prize; 0: his own lies there
  double mWinnerUntil = 0;
  Child<Label> mTitle{this, "Title", "ID_HeartBeatLottery"},
      mHistoryTitle{this, "BgTitle", "ID_HeartBeatLotteryGetRoleList"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  TagUI<Tab> mTabs{this, "TagGrid", &HeartBeatLotteryUILogic::OnTab, "ItemButton"};
  Node mPool{this, "Pool"};
  Child<Texture> mPicture{this, "ShipPicture"};
  Child<Sprite> mStar{this, "Pool/Star"};
  Child<Label> mName{this, "ShipName"}, mDetail{this, "ShipDetail"}, mOpenDesc{this, "OpenDesc"},
      mHeld{this, "MaxCount"};
  GUIGrid<PrizeCell> mPrizes{this, "ItemGrid", "Item"};
  GUIGrid<Way> mWays{this, "BuyGrid", "BuyItem"};
  GUIGrid<Line> mHistory{this, "GotGrid", "GotItem"};
  Click mOpen{this, "OpenButton", &HeartBeatLotteryUILogic::OnClickOpen, "ID_HeartBeatLotteryClickOpen"};
  Node mWinner{this, "SpecialShipBeOpen"};
  Child<Label> mWinnerText{this, "SpecialShipBeOpen/Desc"};
  Click mCloseButton{this, "CloseButton", &HeartBeatLotteryUILogic::Close};
  WhileShown mChanges{this, &HeartBeatLotteryUILogic::OnChange, OnLiveShopChange};
  WhileShown mWinners{this, &HeartBeatLotteryUILogic::OnWinner, OnLiveShopWinner};
  // Boxes bought or opened change the storage, and with it the number held.
  WhileShown mBoxes{this, &HeartBeatLotteryUILogic::ReloadDatas, OnReceiveHeartInStorageUpdate,
                    OnReceiveRemoveItemUpdate};
  // The counterpart to the request in ShowUI: nothing is told on showing, the close on hiding.
  ToldWhileShown mClosed{this, nullptr, [] { SendToServerCloseLiveShop(LiveShop::Lottery); }};
};
const TemplateOf<HeartBeatLotteryUILogic> kTemplate{"HeartBeatLotteryFrame"};

static Row<StdGlobalShopLibrary> RowOf(const TShopInfo& pool) {
  return FindMetaData<StdGlobalShopLibrary>(int(pool.ShopLibId));
}
static Row<StdWarship> ShipOf(const StdGlobalShopLibrary& row) {   // none: the prize is an item
  constexpr int kShip = 2;                                         // item_type
  return row.item_type == kShip ? FindMetaData<StdWarship>(row.item_id) : Row<StdWarship>();
}
static void ShowStars(const StdGlobalShopLibrary& row, const Child<Sprite>& star) {
  const auto ship = ShipOf(row);
  const auto item = ship ? Row<StdItem_Stuff>() : FindMetaData<StdItem_Stuff>(row.item_id);
  // A ship's stars are her level, an item's stand in its own row. If neither row is found the
  // count is 0 and the star is hidden.
  const int stars = ship ? ship->level : item ? item->warshiporweapon_star : 0;
  star.SetActive(stars > 0);
  star->spriteName = PlayerShipHelper::GetShipStar(stars);
}

List<Ref<TShopInfo>> HeartBeatLotteryUILogic::Pools() const {
  // Pools without a library row are dropped here, which is why the sorting and the tabs can use
  // RowOf without a test.
  List<Ref<TShopInfo>> pools =
      Where(Datas<LotteryShop>().GetLotteryShopList(), [](auto& pool) { return bool(RowOf(*pool)); });
  Sort(pools, [](auto& a, auto& b) { return RowOf(*a)->sort < RowOf(*b)->sort; });
  return pools;
}
void HeartBeatLotteryUILogic::ReloadDatas() {
  const auto pools = Pools();
  mMoney->SetAllCurrency({WARSHIP::ECurrencyType_Diamond, WARSHIP::ECurrencyType_Gold});
  // The choice is kept as long as its pool is there; otherwise the first in order takes its place,
  // or 0 if there is none.
  if (!FindBy(pools, &TShopInfo::StdIndexId, mChosen)) mChosen = pools.empty() ? 0 : pools[0]->StdIndexId;
  // Finds the tab that the chosen id has now, since it may have moved: a pool that went from third
  // to first needs index 0.
  for (int i = 0; i < int(pools.size()); ++i)
    if (pools[i]->StdIndexId == mChosen) mTabs.SetCurTagIndex(i);
  mTabs.Fill(pools.size(), [&](Tab& tab, int i) {
    // Only the first entry is shown; without one the label stays empty.
    const auto count = pools[i]->LotteryCount.empty() ? nullptr : pools[i]->LotteryCount[0];
    const int left = count ? count->RemainCount : 0, all = count ? count->MaxCount : 0;
    tab.mName->text = RowOf(*pools[i])->tap_name;
    ShowStars(*RowOf(*pools[i]), tab.mStar);
    const auto ship = ShipOf(*RowOf(*pools[i]));
    tab.mType.SetActive(bool(ship));
    if (ship) tab.mType->spriteName = GameUtil::GetUIShipType(ship->type, 0);
    tab.mCount->text = count ? Format("{0}/{1}", left, all) : "";
    // Of 200 boxes, 20 or fewer left show red, 21 to 100 orange, and more the pale colour. In a
    // pool of 30 orange never comes up, as half of it is 15 and red is tested first.
    tab.mCount->color = left <= 20        ? Colour4{1, 0.2f, 0.15f, 1}
                        : left <= all / 2 ? Colour4{1, 0.47f, 0, 1}
                                          : Colour4{0.94f, 1, 1, 1};
  });
  mPool.SetActive(mChosen != 0);
  StandsFor(*mPool, mChosen ? Chosen()->ShopLibId : 0u);   // others may open all, and something else comes
  if (mChosen) ShowPool(*Chosen(), RowOf(*Chosen()));
}
void HeartBeatLotteryUILogic::ShowPool(const TShopInfo& pool, const Row<StdGlobalShopLibrary>& row) {
  const auto ship = ShipOf(*row);
  const auto item = ship ? Row<StdItem_Stuff>() : FindMetaData<StdItem_Stuff>(row->item_id);
  // A ship is seen at the quay itself, so the picture is for items only.
  mPicture.SetActive(bool(item));
  if (ship) ShowAtQuay(*ship);
  if (item) mPicture->path = GameUtil::GetItemTexture2DPath(*item);
  ShowStars(*row, mStar);
  const bool isOwn = ship && Datas<Warships>().HasShipOf(ship->item_id);
  mName->text = row->tap_name;
  mDetail->text = row->tap_desc;
  // Whoever has this ship already reads what getting her again means, in place of the shop's own
  // tip.
  mOpenDesc->text = isOwn ? Localise("ID_RepeatGetShip", ship->name) : ToText(row->shop_tip);
  // Boxes are counted by the row's drop_good_type, as in Buy and OnClickOpen, so the number shown
  // is the one the limit is tested against.
  const std::uint32_t held = Datas<Storage>().GetStorageItemByType(row->drop_good_type);
  mHeld->text = Format("{0}/{1}", held, row->limit_buy_count);
  ShowPrizes(mPrizes, row->Display_switch ? ItemsIn(*row, "Display_props", "Display_Count") : List<CostItem>());

  // Four lists side by side: entry i of each together makes one way to buy. The other three must
  // be at least as long as modes, whose size alone ends the count below.
  const auto modes = GetPropertyList<std::int32_t>(row, "lottery_mode"),
             kinds = GetPropertyList<std::int32_t>(row, "lottery_money_type"),
             prices = GetPropertyList<std::int32_t>(row, "lottery_money_count"),
             boxes = GetPropertyList<std::int32_t>(row, "lottery_times");
  // Counts the usable ways from the front and stops at the first that has a negative value or no
  // boxes. Box numbers of 1, 10, 0, 50 give two ways; the 50 is not reached.
  std::size_t ways = 0;
  while (ways < modes.size() && modes[ways] >= 0 && kinds[ways] >= 0 && prices[ways] >= 0 && boxes[ways] > 0) ++ways;
  mWays.Fill(ways, [&](Way& way, int i) {
    way.mMode = modes[i];
    way.mBoxes = boxes[i];
    way.mCurrency->spriteName = GameUtil::GetCurrencyIcon(kinds[i]);
    way.mPrice->text = GameUtil::SpiltMoney(std::uint32_t(prices[i]));
    way.mName->text = Localise("ID_HeartLotteryBuyTimes", boxes[i]);
  });
  mHistory.Fill(pool.BugLogList.size(), [&](Line& line, int i) {
    const auto& won = *pool.BugLogList[i];
    // Only the first item won is named; without one, or without its row, the line ends before the
    // name.
    const auto item = won.Items.empty() ? Row<StdItem_Stuff>() : FindMetaData<StdItem_Stuff>(int(won.Items[0]->ItemId));
    line.mText->text =
        Format("[C8DCF0]{0}[-] [969696]{1}[-]\n[489ECF]{2}[-][969696]{3}[-]{4}", won.RoleName, won.SvrName,
               Localise("ID_Heart_Get_Tips", won.SerialNumber), Localise("ID_Heart_Get_TipsShengJiBao"),
               item ? PlayerShipHelper::GetGoodsColor(item->item_quality) + ToText(item->item_name) : "");
  });
}

void HeartBeatLotteryUILogic::ShowAtQuay(const StdWarship& ship) {   // as she is built, without paints
  // ReloadDatas comes with every change of shop or storage; the ship is built anew only when her
  // id differs from the one lying there.
  if (std::exchange(mShipAtQuay, ship.id) != ship.id)
    DepotShipController::NewDepotShipController(AWarship::CreateDefaultWarship(std::uint32_t(ship.id), true, 0));
}

void HeartBeatLotteryUILogic::Buy(int mode, int boxes) {
  const auto row = Chosen() ? RowOf(*Chosen()) : Row<StdGlobalShopLibrary>();
  if (!row) return;
  // Reaching the limit is allowed, passing it is not: with a limit of 100 and 95 held, 5 more
  // boxes go through and 10 are refused.
  if (int(Datas<Storage>().GetStorageItemByType(row->drop_good_type)) + boxes > row->limit_buy_count)
    return ShowToast(Localise("ID_HeartGotGoosMaxCount"), Refusal);
  // The request names the pool and the mode; the number of boxes served only for the test above.
  SendToServerBuyBoxes(mChosen, mode);
}
void HeartBeatLotteryUILogic::OnClickOpen() {
  const auto row = Chosen() ? RowOf(*Chosen()) : Row<StdGlobalShopLibrary>();
  // No box is found either when the pool has gone or when he holds none; both lead to the same
  // refusal. Otherwise one box is opened for each press.
  const auto box = row ? Datas<Storage>().GetStorageItemInfoByType(row->drop_good_type) : nullptr;
  if (!box) return ShowToast(Localise("ID_Heart_LotteryBuyFirst"), Refusal);
  OnSendToServerUseItem(*box, 1);
}
void HeartBeatLotteryUILogic::OnWinner(LiveShop shop, std::uint32_t id, const std::string& name) {
  constexpr int kFanfare = 81;   // of StdUiSound
  constexpr double kShown = 3;   // seconds
  // Only a named winner in the pool now on view is announced.
  if (shop != LiveShop::Lottery || id != mChosen || name.empty()) return;
  UISoundPlayer::PlayUISound(kFanfare);
  mWinnerText->text = Localise("ID_HeartBeat_AuctionReward", name);
  mWinner.SetActive(true);
  // A second winner within the three seconds replaces the text and starts the time again.
  mWinnerUntil = gClock.seconds + kShown;
}
