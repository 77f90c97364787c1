// Prizes lie in pools; a shop names those that it draws from.
#include "events/paint_draws/PrintLuckDrawUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/random.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/records.h"
#include "data/global/ships/paint_suits.h"
#include "data/global/ships/skins.h"
#include "data/global/shops/paint_draws.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "events/paint_draws/PrintLuckDrawItemUILogic.h"
#include "messages/PROTO_PAINTING_SHOP.h"
#include "messages/PROTO_SKIN.h"
#include "messages/WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPainting.h"
#include "tables/StdPaintingParam.h"
#include "tables/StdPaintingShop.h"
#include "tables/StdPaintingShopBox.h"
#include "tables/StdPaintingShopGift.h"
#include "ui/common/QuickUI.h"
using namespace PROTO_PAINTING_SHOP;

const TemplateOf<PrintLuckDrawUILogic> kTemplate{"PrintLuckDraw/PrintLuckDrawFrame"};

// Both kinds of gift share one table and its ShopGarage column, so a lookup by pool has to filter
// by type as well.
enum PrizeType { kOfDraws = 1, kOfBoxes };   // StdPaintingShopGift.Type
static List<Row<StdPaintingShopGift>> ById(const List<Row<StdPaintingShopGift>>& gifts) {
  return SortedBy(&StdPaintingShopGift::id, gifts);
}
// Joins the main pool with those in SandGarage, leaving out zeros and repeats: a ShopGarage of 5
// with 0, 5 and 7 gives the pools 5 and 7. One query covers them all, so the prizes are sorted by
// id across the pools.
static List<CostItem> PrizesOf(const StdPaintingShop& shop) {
  List<int> pools{shop.ShopGarage};
  for (const int pool : GetPropertyList<std::int32_t>(Row<StdPaintingShop>(&shop), "SandGarage"))
    if (pool > 0 && !pools.Contains(pool)) pools.push_back(pool);
  List<CostItem> prizes;
  const auto isDrawn = [&](auto& row) { return row.Type == kOfDraws && pools.Contains(row.ShopGarage); };
  for (const auto& gift : ById(RowsWhere<StdPaintingShopGift>(isDrawn)))
    prizes.push_back({gift->ItemID, gift->ItemNum});
  return prizes;
}
// Here the pool is the box's Library, and the rows of type kOfBoxes remain.
static List<CostItem> PrizesOf(const StdPaintingShopBox& box) {
  List<CostItem> prizes;
  for (const auto& gift : ById(RowsWhere(&StdPaintingShopGift::ShopGarage, box.Library)))
    if (gift->Type == kOfBoxes) prizes.push_back({gift->ItemID, gift->ItemNum});
  return prizes;
}

static Row<StdPainting> PaintOf(int itemId) {   // none: it is something else
  const auto item = FindMetaData<StdItem_Stuff>(itemId);
  // item_to_xxx_param1 is read as a paint id for skins alone, because other item types use the
  // same column for something else.
  return item && item->item_type == EItemType_Skin ? FindMetaData<StdPainting>(item->item_to_xxx_param1)
                                                   : Row<StdPainting>();
}

static bool Draws(const StdPaintingShop& shop, int paint) {
  // Compares paint ids rather than item ids, so any item that stands for the paint counts.
  return AnyOf(PrizesOf(shop), [=](auto& prize) {
    const auto found = PaintOf(prize.itemId);
    return found && found->id == paint;
  });
}

void PrintLuckDrawUILogic::OnOpen(const Any& param) {
  mShops.SetCurTagIndex(0);
  if (const int* paint = param.TryGet<int>()) {
    // The position found here becomes a tab index, so this query must stay the same as the one
    // that fills mRows in ReloadDatas. mRows itself may still be empty at this point.
    const auto shops = RowsWhere(&StdPaintingShop::IfShow, 1);
    const auto shop = std::ranges::find_if(shops, [=](auto& row) { return Draws(*row, *paint); });
    // A paint that no listed workshop draws leaves the first tab selected.
    if (shop != shops.end()) mShops.SetCurTagIndex(int(shop - shops.begin()));
  }
}
void PrintLuckDrawUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mMoney->SetAllCurrency({WARSHIP::ECurrencyType_SuperDiamond, WARSHIP::ECurrencyType_Diamond});
  AskPaintDraws();
}
void PrintLuckDrawUILogic::OnClose() { mChoice->IsVisible() ? mChoice->HideUI() : Close(); }
Row<StdPaintingShop> PrintLuckDrawUILogic::Shop() const {
  const int tab = mShops.CurTagIndex();
  // The row is empty before the first ReloadDatas, or when the tab lies beyond the rows. Callers
  // have to test for that.
  return tab < int(mRows.size()) ? mRows[tab] : Row<StdPaintingShop>();
}

void PrintLuckDrawUILogic::ReloadDatas() {
  // Comes before Shop(), which looks up the current tab in these rows.
  mRows = RowsWhere(&StdPaintingShop::IfShow, 1);
  mShops.Fill(mRows.size(), [&](LabelledTag& tag, int i) { tag.mLabel->text = mRows[i]->name; });
  const auto shop = Shop();
  if (!shop) return;
  const auto state = FindBy(Datas<PaintDraws>().shops, &TShopInfo::StdPaintingShopId, std::uint32_t(shop->id));
  mName->text = shop->name;
  mToday->text = Localise("ID_PaintDraw_1", state ? state->LotteryCnt : 0);
  const auto items = GetPropertyList<std::int32_t>(shop, "ShowItemID");
  List<int> places;   // those before may be free
  // The place is kept rather than the item, because the IfUp columns are numbered by place. With
  // ShowItemID at 0, 40, 41 the places are 1 and 2, so the first cell shows item 40 and reads
  // column 2 of IfUp.
  for (int place = 0; place < int(items.size()); ++place)
    if (items[place] > 0) places.push_back(place);
  mBest.Fill(places.size(), [&](Best& cell, int i) {
    const int item = items[places[i]];
    cell.mItem->UpdateData(std::uint32_t(item), "");
    cell.mIsUp.SetActive(NumberedColumn(shop, "IfUp", places[i] + 1) == 1);
    const auto paint = PaintOf(item);
    cell.mIsOwned.SetActive(paint && Datas<Skins>().GetSkinItemByID(std::uint32_t(paint->id)));
  });
  // A type of 1 marks a currency id and any other value an item id; the icon has to be looked up
  // accordingly.
  const auto showPrice = [](Texture& icon, Label& label, int isMoney, int id, int price) {
    if (isMoney == 1)
      GameUtil::SetCurrency(&icon, id);
    else
      icon.path = GameUtil::GetItemIcon(id);
    label.text = ToText(price);
    label.color = GameUtil::GetPriceColorWhiteAndRed(price, id);
  };
  showPrice(*mOnceIcon, *mOncePrice, shop->OnceConsumeType, shop->OnceConsumeId, shop->OnceConsumeNum);
  showPrice(*mTenIcon, *mTenPrice, shop->TenConsumeType, shop->TenConsumeId, shop->TenConsumeNum);
  mOnce.SetText(Localise("ID_HeartLotteryBuyTimes", 1));
  mTen.SetText(Localise("ID_HeartLotteryBuyTimes", 10));

  const auto period = FindMetaData<StdPaintingParam>(shop->id);
  const auto timeText = [](std::int64_t time) { return GameUtil::FormatTimeToStr(time, TimeFormat::YMDHMS); };
  // The opening moment counts as open, the closing one doesn't. A workshop without a
  // StdPaintingParam row is closed.
  const bool isOpen = period && period->OpenTimes <= CurServerTime() && CurServerTime() < period->CloseTimes;
  mPeriod->text = isOpen
                      ? Localise("ID_PaintingShop_baodi001", timeText(period->OpenTimes), timeText(period->CloseTimes))
                      : Localise("ID_PaintingShop_baodi002");
  const auto boxes = RowsWhere<StdPaintingShopBox>(
      [&](auto& box) { return isOpen && box.PaintingShopid == shop->id && box.AddDrawCount > 0; });
  // Boxes go by SectionLotteryCnt, not by the LotteryCnt that is shown above.
  const int draws = state ? int(state->SectionLotteryCnt) : 0;
  mBoxes.Fill(boxes.size(), [&](Box& box, int i) { box.Show(boxes[i], draws, isOpen); });
}
void PrintLuckDrawUILogic::Box::Show(const Row<StdPaintingShopBox>& row, int draws, bool isOpen) {
  const auto state = FindBy(Datas<PaintDraws>().boxes, &TExtraRewardInfo::BoxId, std::uint32_t(row->id));
  mRow = row;
  mIsTaken = state && state->IsGeted;
  mIsDue = isOpen && !mIsTaken && draws >= row->AddDrawCount;
  // The count shown stops at the goal: 30 draws towards 20 read (20/20).
  mCount->text = Format("({0}/{1})", std::min(draws, row->AddDrawCount), row->AddDrawCount);
  mGlow.SetActive(mIsDue);
  mDone.SetActive(mIsTaken);
}
void PrintLuckDrawUILogic::Box::OnClick() {
  auto& screen = Owner<PrintLuckDrawUILogic>();
  // Tested first, so an optional box opens the choice whether or not it is due. Any other box is
  // claimed when due and just previewed otherwise, also once it has been taken.
  if (mRow->IfOptional == 1) return screen.mChoice->Show(mRow, !mIsDue);
  if (mIsDue) return ClaimPaintBox(std::uint32_t(mRow->id));
  Open<PrintLuckDrawItemUILogic>(PrizesOf(*mRow));
}
void PrintLuckDrawUILogic::OnPreview() {
  if (const auto shop = Shop()) Open<PrintLuckDrawItemUILogic>(PrizesOf(*shop));
}

void PrintLuckDrawUILogic::Draw(bool isTenfold) {
  const auto shop = Shop();
  if (!shop) return;
  const int id = isTenfold ? shop->TenConsumeId : shop->OnceConsumeId;
  const int price = isTenfold ? shop->TenConsumeNum : shop->OnceConsumeNum;
  const int held = (isTenfold ? shop->TenConsumeType : shop->OnceConsumeType) == 1 ? GameUtil::GetCurrencyNum(id)
                                                                                   : GameUtil::GetCurrencyOrItemNum(id);
  if (held < price) {
    const std::string jump = shop->PaintingJump;
    // The dialog's handler runs after this function has returned, so it captures its own copy of
    // the jump text.
    return ShowDialog(DialogData(
        Localise(isTenfold ? shop->unEnoughNotice : "ID_PaintingGoToGift"), Localise("ID_OK"),
        [jump] { QuickUI::ShowQuickUI(jump); }, Localise("ID_Cancel")));
  }
  // Has to be gathered before the request. By the time OnDrawn runs, the new paints may already
  // belong to the player, and each would look like a repeat.
  mOwned.clear();
  for (const CostItem& prize : PrizesOf(*shop))
    if (const auto paint = PaintOf(prize.itemId); paint && IsOwnedForEver(paint->id)) mOwned.insert(paint->id);
  DrawPaints(std::uint32_t(shop->id), isTenfold);
}
void PrintLuckDrawUILogic::OnDrawn(const List<std::uint32_t>& drawn) {
  List<std::uint32_t> gifts = drawn;
  GameUtil::Shuffle(gifts);   // the best may come at any moment
  PrintLuckDrawItemUILogic::Prizes won{Localise("ID_Period_Congratulations"), {}, {}, true};
  std::map<int, int> broken;   // what came in the place of paints that he had
  for (const std::uint32_t id : gifts) {
    const auto gift = GetMetaData<StdPaintingShopGift>(int(id));
    if (!gift) continue;
    // Read before the push, the size is the place of the prize that is about to be added. What
    // replaces repeated paints is appended after the loop, so these places stay right.
    if (gift->IfShowEffect == 1) won.rare.insert(int(won.items.size()));
    won.items.push_back({gift->ItemID, gift->ItemNum});
    const auto paint = PaintOf(gift->ItemID);
    // insert fails for a paint that he had, and also for one that came earlier in this draw. With
    // a DecomGetItemNum of 10, three copies of a new paint therefore add 20, summed up in one
    // entry per item.
    if (paint && !mOwned.insert(paint->id).second && paint->DecomGetItemID > 0)
      broken[paint->DecomGetItemID] += paint->DecomGetItemNum;
  }
  for (const auto& [item, count] : broken) won.items.push_back({item, count});
  Open<PrintLuckDrawItemUILogic>(won);
}
