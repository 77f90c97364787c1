// Draws the shared parts from the rules, and the buttons from what a draw costs right now.
#include "events/supply_office/SupplyPage.h"

#include "core/device/path_manager.h"
#include "core/doors/ships.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "core/scenes/effects_over.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/draw_price.h"
#include "data/global/activities/lottery_core.h"
#include "data/global/activities/supply_office.h"
#include "data/global/items/cost.h"
#include "data/global/player/money.h"
#include "data/global/shops/chosen_draws.h"
#include "data/global/shops/shelves.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "data/tables/queries.h"
#include "data/tables/shop_ids.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "events/supply_office/LotteryShipJackpotPreviewUILogic.h"
#include "events/supply_office/MilitarySuppliesRaffleAssembleUILogic.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/PROTO_SHOP.h"
#include "shop/draws/ShopDraw.h"
#include "shop/preview/ShopDisplayUILogic.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreConsume.h"
#include "tables/StdLotteryShop.h"
#include "tables/StdLotteryShopPage.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"
#include "ui/cells/CellLotteryDrawBtn.h"
#include "ui/cells/prices.h"
#include "ui/common/help.h"
using namespace PROTO_LOTTERY_CORE;

// Draws what the supply office's pages have in common, and the two ways a page can sell draws: by
// a lottery's rules or as a shop's goods. A page takes its id through ShowUI and keeps that table
// row. Each reload then redraws the row of pages, the posters and the tips, before the virtual
// ShowPage fills in money and buttons. The open tab is asked of the owning office, and draws and
// changes of page are handed to it as well. Whether animations are skipped is kept in shared
// lottery data, so it outlasts the page.
constexpr int kTouched = 131;   // of StdUiSound

MilitarySuppliesRaffleAssembleUILogic& SupplyPage::Office() const {
  return Owner<MilitarySuppliesRaffleAssembleUILogic>();
}
// Looked up anew at each call, so the answer follows the office when another tab opens.
Row<StdLotteryShop> SupplyPage::Tab() const { return GetMetaData<StdLotteryShop>(Office().OneType()); }

// A parameter without a page id keeps the row from before, so the page comes back as it was. The
// row is set ahead of Screen::ShowUI, so whatever that draws already reads the new page.
void SupplyPage::ShowUI(const Any& param) {
  if (const int* page = param.TryGet<int>()) mPage = GetMetaData<StdLotteryShopPage>(*page);
  Screen::ShowUI(param);
}
// The page's own pictures; where it has none, its kind's lies below them.
void SupplyPage::ShowPosters() {
  const auto pictures = GetPropertyList<std::string>(mPage, "BigRes"),
             overlays = GetPropertyList<std::string>(mPage, "BigResLv"),
             effects = GetPropertyList<std::string>(mPage, "res_particle");
  // Holds places in the original lists, not the pictures themselves, so each poster still finds
  // its own overlay and effect after empty pictures are left out. Pictures "a", "", "c" give 0 and
  // 2, and the second poster takes overlays[2]. Both other lists need an entry wherever there is a
  // picture.
  List<std::size_t> shown;
  for (std::size_t n = 0; n < pictures.size(); ++n)
    if (!pictures[n].empty()) shown.push_back(n);
  mPosters.Fill(shown.size(), [&](Poster& poster, int i) {
    const std::size_t n = shown[i];
    poster.Show(i, int(shown.size()), pictures[n], overlays[n], effects[n]);
  });
}
void SupplyPage::Poster::Show(int place, int count, const std::string& picture, const std::string& over,
                              const std::string& effect) {
  constexpr float kWidth = 1032;
  // Equal shares of the full width, placed around the middle. Two posters are 516 wide and stand
  // at -258 and 258; three are 344 wide and stand at -344, 0 and 344.
  const float width = kWidth / float(count);
  GetGameObject()->position.x = (float(place) + 0.5f) * width - kWidth / 2;
  mPicture->width = mOver->width = mEffect->width = int(width);
  mPicture->path = PathManager::Get2048MilitarySuppliesRaffleAssemble(picture);
  mOver.SetActive(!over.empty());
  mOver->path = PathManager::Get2048MilitarySuppliesRaffleAssemble(over);
  GameUtil::ShowEffectOver(*mEffect, effect);
}

void SupplyPage::ReloadDatas() {
  // Before ShowUI has brought a first id there is no row to draw from.
  if (!mPage) return;
  const List<int> pages = PagesOf(*Tab());
  const auto chosen = std::find(pages.begin(), pages.end(), mPage->LotteryShopPage);
  mPages.SetCurTagIndex(int(chosen - pages.begin()));
  // A single page leaves nothing to choose, so the row is hidden.
  mPages->SetActive(pages.size() > 1);
  mPages.Fill(pages.size(), [&](PageTag& tag, int i) {
    tag.Show(*Tab(), *GetMetaData<StdLotteryShopPage>(pages[i]));
    tag.mRedPoint.SetActive(HasFreeDraw(*Tab(), pages[i]));
  });
  ShowPosters();
  ShowTips();
  ShowPage();
}
void SupplyPage::PageTag::Show(const StdLotteryShop& tab, const StdLotteryShopPage& page) {
  constexpr int kOthers = 6;   // special ships; what is unknown counts as cruisers
  // The meaning of propid1 depends on the tab. On featured tabs it only marks the novice page with
  // 1, on guaranteed ones it isn't read here, and on the others it is a type of ship that gets an
  // icon.
  const bool isFeatured = tab.Type == Supply_Featured, hasType = !isFeatured && tab.Type != Supply_Guaranteed;
  mLabel->text = Localise(page.PageName);
  mShipType.SetActive(hasType && page.propid1 > 0);
  mShipType->spriteName = GameUtil::GetUIShipType(page.propid1 > kOthers ? Ship_Type_XunYangJian : page.propid1, 0);
  mPicture.SetActive(isFeatured && !page.PageIcon.empty());
  mPicture->path = PathManager::Get2048MilitarySuppliesRaffleAssemble(page.PageIcon);
  mNovice.SetActive(isFeatured && page.propid1 == 1);
}
void SupplyPage::PageTag::Selected(bool isChosen) {
  mGround->spriteName = isChosen ? "tabOn" : "pill";
  mLabel->color = isChosen ? ColourOf(7, 17, 28) : ColourOf(243, 247, 251);
}
// The index counts in the same list that ReloadDatas fills the row from. mPage stays as it is
// here; a new one arrives only through ShowUI.
void SupplyPage::OnPage(int index) {
  UISoundPlayer::PlayUISound(kTouched);
  Office().OnClickLotteryTypeMember(PagesOf(*Tab())[index]);
}

void SupplyPage::ShowTips() {
  // A reference into the shared data: what is written here holds for the other pages too, and
  // stays until OnSkip or another page changes it.
  auto& skips = Datas<LotteryCore>().MilitarySuppliesIsSkipAnimation;
  const std::string texts[] = {Localise(mPage->Text1), Localise(mPage->Text2), Localise(mPage->Text3)};
  const Child<Label>* labels[] = {&mTips1, &mTips2, &mTips3};
  for (int i = 0; i < 3; ++i) {
    labels[i]->SetActive(!texts[i].empty());
    (*labels[i])->text = texts[i];
  }
  if (texts[2].empty()) skips = true;   // nobody could turn it off
  mTick.SetActive(skips);
}
void SupplyPage::OnSkip() {
  auto& skips = Datas<LotteryCore>().MilitarySuppliesIsSkipAnimation;
  UISoundPlayer::PlayUISound(kTouched);
  mTick.SetActive(skips = !skips);
}

// The shop and the group go into the shared shop data before the screen opens, so they are in
// place from its first moment.
static void OpenPreview(int shop, int item, const ShopPreview& preview) {
  UISoundPlayer::PlayUISound(kTouched);
  Datas<Shops>().ShowShopDisplayID = shop;
  Datas<Shops>().ShowShopDisplayGroupID = item;
  Open<ShopDisplayUILogic>(preview);
}

// Prizes

SupplyPage::ShowItem::ShowItem()
    : ItemCell({"ItemIcon", "ItemName", "Count?", "Star?", "LimitTime?", "LimitTimeValue?"}) {
  mListsContents = false;
}
// Fills the cell for a known prize, or with a notice in place of the name when the id is 0 or the
// item can't be shown. A picture of the page's own replaces the icon, and appears even when the
// prize isn't known.
void SupplyPage::ShowItem::Refresh(int item, int best, const std::string& picture) {
  mBest = best;
  const bool isKnown = item > 0 && ShowItem::ItemCell::ShowItem(std::uint32_t(item), "");
  if (!isKnown) {
    ForgetItem();
    mStar.SetActive(false);
    mName->text = Localise("ID_MilitarySuppliesLotteryNotYetEnabled");
  }
  mNothing.SetActive(!isKnown);
  mIcon.SetActive(isKnown && picture.empty());
  mPicture.SetActive(!picture.empty());
  if (!picture.empty()) mPicture->path = PathManager::Get2048MilitarySuppliesRaffleAssemble(picture);
  // The item's type is checked first because param1 means different things: for a weapon it leads
  // to StdWeapon, for a ship to StdWarship.
  const auto weapon = isKnown && Item()->item_type == EItemType_Weapon
                          ? FindMetaData<StdWeapon>(Item()->item_to_xxx_param1)
                          : Row<StdWeapon>();
  mWeaponType->text = weapon ? PlayerShipHelper::GetWeaponTypeName(weapon->Type) : "";
  mTags->SetActive(isKnown && Item()->item_type == EItemType_Warship);
  if (mTags->Active()) mTags->InitFlage(Item()->item_to_xxx_param1, 2, Pivot::TopLeft);
}
void SupplyPage::ShowItem::OnClick() {
  // The best version comes first, then the item itself. The first of them that is a ship with a
  // row of her own opens at her highest rank; if neither is, the touch does nothing.
  for (const int id : {mBest, Item() ? Item()->id : 0})
    if (const auto item = id > 0 ? FindMetaData<StdItem_Stuff>(id) : Row<StdItem_Stuff>();
        item && item->item_type == EItemType_Warship)
      if (const auto ship = FindMetaData<StdWarship>(item->item_to_xxx_param1))
        return ShipResearchMax::ShipMax(std::uint32_t(ship->id), std::uint32_t(ship->rank_max));
}
void SupplyPage::ShowItems(const List<Slot<ShowItem>*>& cells) {
  const List<int> items = GetPropertyList<int>(mPage, "Item");
  // One prize is enough to show all the cells, and those without an item then carry the notice.
  // With no prize at all, every cell is hidden.
  const bool hasAny = std::ranges::any_of(items, [](int item) { return item > 0; });
  for (int n = 1; n <= int(cells.size()); ++n) {
    const int item = NumberedColumn(mPage, "Item", n);
    (*cells[n - 1])->SetActive(hasAny);
    // Cell n reads item n, the best version under the prefix "Item{n}_" and the picture at n - 1,
    // so the second cell uses "Item2_" and SmallRes[1]. SmallRes needs an entry for each cell that
    // has an item.
    if (item > 0)
      (*cells[n - 1])
          ->Refresh(item, NumberedColumn(mPage, Format("Item{0}_", n), n),
                    GetPropertyList<std::string>(mPage, "SmallRes")[n - 1]);
    else
      (*cells[n - 1])->Refresh(0, 0, "");
  }
}

// Draws of a lottery

SupplyPage::ModelItem::ModelItem()
    : ItemCell({"ItemIcon", "ItemName", "ItemNum", "Star?", "LimitTime?", "LimitTimeValue?"}) {}
// The cell hides itself when the item can't be shown. A count of 0 or less leaves the number blank
// instead of writing "x0".
void SupplyPage::ModelItem::Refresh(int item, int count) {
  SetActive(ItemCell::ShowItem(std::uint32_t(item), count > 0 ? Format("x{0}", count) : ""));
  if (Item()) mFrame->spriteName = GameUtil::GoodsFrame(Item()->item_quality);
}

// Without a price row the list is empty. Currency ids are turned into item ids because the cells
// can only show items.
List<CostItem> ExtrasAt(const Row<StdLotteryCoreConsume>& price) {
  List<CostItem> extras = price ? ItemsIn(*price, "RebateItemID", "RebateItemCnt") : List<CostItem>();
  for (CostItem& extra : extras) extra.itemId = GameUtil::GetCurrencyItemID(extra.itemId);   // money, too
  return extras;
}
void SupplyPage::ShowExtras(const List<CostItem>& items) {
  mModel.SetActive(!items.empty());
  mExtras.Fill(items.size(), [&](ModelItem& cell, int i) { cell.Refresh(items[i].itemId, items[i].mCount); });
}

// Finds the lottery under the page's own id and refreshes mLottery and mInfo, which the derived
// pages read, so they have to call this before drawing their own parts.
void LotteryPage::ShowPage() {
  mLottery = FindMetaData<StdLotteryCore>(mPage->LotteryShopPage);
  Office().ShowMoney(Taken());
  if (!mLottery) {   // nothing can be drawn here
    ShowExtras({});
    mBuyOne->SetRootActive(false);
    return mBuyTwo->SetRootActive(false);
  }
  mInfo = Datas<LotteryCore>().GetLotteryInfo(std::uint32_t(mLottery->Id));
  // What comes besides is read from the price of the single draw only.
  const auto consume = FindMetaData<StdLotteryCoreConsume>(mLottery->LotteryStyleID1);
  ShowExtras(ExtrasAt(consume));
  mExtraNote->text = Localise(mPage->Text4);
  ShowButton(*mBuyOne, ELotteryWay_sigle);
  ShowButton(*mBuyTwo, ELotteryWay_ten);
}
// Money and item of both prices, the single draw's first. Empty columns are left out, but what
// both draws cost is listed twice.
List<int> LotteryPage::Taken() const {
  List<int> taken;
  if (!mLottery) return taken;
  for (const int way : {mLottery->LotteryStyleID1, mLottery->LotteryStyleID2})
    if (const auto price = FindMetaData<StdLotteryCoreConsume>(way))
      for (const int part : {price->ConsumeMoneyType1, price->ConsumeItemID1})
        if (part > 0) taken.push_back(part);
  return taken;
}
// A way without a price row loses its button. The number on the button is the price's RecycleCnt,
// not one fixed by the way.
void LotteryPage::ShowButton(MilitarySuppliesLotteryBuyButton& button, ELotteryWay way) {
  const int id = way == ELotteryWay_sigle ? mLottery->LotteryStyleID1 : mLottery->LotteryStyleID2;
  const auto consume = FindMetaData<StdLotteryCoreConsume>(id);
  button.SetRootActive(bool(consume));
  if (!consume) return;
  const DrawPrice price(*mLottery, consume, way, DrawRule::Office);
  button.Show(Localise("LotteryShop_page5_buttonDraw1", consume->RecycleCnt), price);
  // Only the way is captured; the lottery is read at the touch, so the button uses the one that
  // the page holds by then.
  button.onDraw = [this, way] { Office().Draw(*mLottery, way); };
}
void LotteryPage::OnClickShow() {
  UISoundPlayer::PlayUISound(kTouched);
  if (mLottery) Open<LotteryShipJackpotPreviewUILogic>(mLottery->Id);
}
void LotteryPage::OnClickShowShips() {
  constexpr int kSeason = 7;   // in StdPreview
  if (mLottery) OpenPreview(kSeason, 0, {.draws = mLottery->Id});
}
void LotteryPage::OnClickHelp() {
  if (mLottery) ShowHelp(Format("ID_LotteryCoreHelp{0}", mLottery->Id));
}

// Draws of a shop

std::uint32_t GoodsPage::Shop() const {
  return Tab()->Type == Supply_Chosen ? ShopId::ChosenDraws : ShopId::Requisitions;
}
// The page is drawn from the goods already held, and the list is then asked for. While no list is
// held, Draws is empty and both buttons are off.
void GoodsPage::ShowUI(const Any& param) {
  SupplyPage::ShowUI(param);
  SendToServerShopGetItemList(Shop());
}
List<ShopDraw> GoodsPage::Draws() const {   // of the page's type of ship; one and ten, or the kind that the tab gives
  List<ShopDraw> draws;
  const auto shop = Datas<Shops>().GetShopData(Shop());
  if (!shop || !shop->itemList) return draws;
  const bool isChosen = Tab()->Type == Supply_Chosen;
  // An item belongs to the page when its GoodsName, read as a number, equals propid1: "3" matches
  // a page with 3. Of its goods, the chosen tab keeps only those of kind Target and the other tabs
  // everything but those; unknown kinds are dropped.
  for (const auto& item : shop->itemList->items)
    if (ParseOrZero(ToText(item->GoodsName)) == mPage->propid1)
      for (const auto& goods : item->ShopGoods)
        if (const ShopDraw draw{Shop(), item->ShopItemID, goods->ItemStdID};
            draw.GetKind() != ShopDraw::Unknown && (draw.GetKind() == ShopDraw::Target) == isChosen)
          draws.push_back(draw);
  // The tab's propid1 picks a single draw, held within the list: of three draws, 5 gives the last
  // and -1 the first.
  if (isChosen && !draws.empty()) return {draws[std::clamp(Tab()->propid1, 0, int(draws.size()) - 1)]};
  return draws;
}
// The buttons follow the order of Draws: the first draw on the left slot, the second on the other.
// The grid is laid out again after they are switched, since a hidden button changes the places.
void GoodsPage::ShowPage() {
  const List<ShopDraw> draws = Draws();
  List<int> taken;
  for (const ShopDraw& draw : draws) taken.push_back(draw.QuoteNow().currency);
  Office().ShowMoney(taken);
  mBuyOne->SetRootActive(!draws.empty());
  mBuyTwo->SetRootActive(draws.size() > 1);
  if (!draws.empty()) ShowButton(*mBuyOne, draws[0]);
  if (draws.size() > 1) ShowButton(*mBuyTwo, draws[1]);
  mButtons->Reposition();
  mLeft.Fill(draws.size(), [&](Left& left, int i) { left.mText->text = LeftText(*draws[i].Goods()); });
  ShowDiscount();
}
// Goods without a limit show no text. While the review variable is above 0, a fixed text stands in
// for the number left.
std::string GoodsPage::LeftText(const PROTO_SHOP::TShopGoods& goods) {
  const std::int64_t left = PurchasesLeft(goods);
  if (left == kNoLimit) return "";
  return GameUtil::GetStdGlobalVariablesInt(Variable::DrawsUnderReview) > 0 ? Localise("ID_ShenHe_Four_Count1")
                                                                            : Localise("ID_Shop_BuyNumber", left);
}
// Shows the first draw that costs less than ten tenths; a Discount of 8 counts, 10 doesn't.
// Further discounts on the page are not shown.
void GoodsPage::ShowDiscount() {
  constexpr std::uint32_t kFull = 10;   // tenths
  Ref<PROTO_SHOP::TShopGoods> cheaper;
  for (const ShopDraw& draw : Draws())
    if (!cheaper && draw.Goods()->Discount < kFull) cheaper = draw.Goods();
  mDiscount.SetActive(bool(cheaper));
  if (!cheaper) return;
  const auto activity = Datas<Activities>().GetActivityEntryByActivityId(cheaper->Discount_ActivityID);
  // No activity counts as no time left. That, or a stop that has passed, leaves the time blank
  // while the size of the discount still shows.
  const std::int64_t left = activity ? std::int64_t(activity->StopTime) - CurServerTime() : 0;
  mDiscountSize->text = DiscountText("ID_QuartermasterDiscount", int(cheaper->Discount));
  mDiscountTime->text =
      left > 0 ? Localise("ID_QuartermasterDiscountTime", GameUtil::RefreshTimeString(left, true)) : "";
}
void GoodsPage::OnUpdate() {
  // Runs on every update, but redraws only when the server's time has moved on since the last
  // look.
  if (std::exchange(mTimeShown, CurServerTime()) != CurServerTime()) ShowDiscount();
}
void GoodsPage::ShowButton(MilitarySuppliesLotteryBuyButton& button, const ShopDraw& draw) {
  constexpr int kTen = 10;
  button.Show(Localise("LotteryShop_page5_buttonDraw1", draw.GetKind() == ShopDraw::Ten ? kTen : 1), draw.QuoteNow(),
              int(draw.Goods()->Discount));
  // The draw is captured by value, because the list it came from is gone when ShowPage returns.
  button.onDraw = [this, draw] { Office().Draw(draw); };
}
// The preview opens on the group of the first draw. Only the chosen tab narrows it, by the same
// propid1 that picks its draw.
void GoodsPage::OnClickShow() {
  const List<ShopDraw> draws = Draws();
  if (draws.empty()) return;
  const bool isChosen = Tab()->Type == Supply_Chosen;
  const ShopPreview chosen{.draws = 2, .newType = Tab()->propid1};
  OpenPreview(int(Shop()), int(draws[0].item), isChosen ? chosen : ShopPreview());
}
