/*
 * Lists the goods of the voyage shop and sells them after a question. ReloadDatas takes the table
 * rows meant for display and fills one cell with each; a cell's button opens
 * RichManGameShopCompose with the ID of its row. That dialog looks the row up again by ID in each
 * override that needs it, and SendShopBuy sends the order once the player agrees. ItemOf and
 * CurrencyOf serve both the list and the dialog, so the two agree on item and currency.
 */
#include "minigames/voyage/RichManGameShopUILogic.h"

#include "core/doors/dialogs.h"
#include "core/lookups/items.h"
#include "data/global/items/cost.h"
#include "data/global/player/money.h"
#include "data/global/ships/warships.h"
#include "data/global/worldmap/rich_man.h"
#include "data/global/worldmap/voyage_ring.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SOCIAL_RICH_MAN.h"
#include "messages/WARSHIP.h"
#include "tables/StdRichManBoxCard.h"
#include "tables/StdRichManBoxShop.h"
#include "ui/cells/prices.h"

const TemplateOf<RichManGameShopUILogic> kTemplate{"RichManGameShopFrame"};
const TemplateOf<RichManGameShopCompose> kComposeTemplate{"ComposeExchangeFrame"};

// A card's ItemID is a row of StdRichManBoxCard, and the item shown for it is that row's
// ItemContrast. A card without a row gives 0.
static int ItemOf(const StdRichManBoxShop& goods) {   // cards stand for items
  if (goods.ItemType != PROTO_SOCIAL_RICH_MAN::EShopBuyItemType_CardItem) return goods.ItemID;
  const auto card = FindMetaData<StdRichManBoxCard>(goods.ItemID);
  return card ? card->ItemContrast : 0;
}

static int CurrencyOf(const StdRichManBoxShop& goods) { return Voyage::CurrencyOf(goods.IsUseScore, goods.BuyType); }

void RichManGameShopUILogic::ReloadDatas() {
  const auto goods = SortedBy(&StdRichManBoxShop::ID, RowsWhere(&StdRichManBoxShop::Display, 1));
  // A negative score is shown as 0.
  mScore->text = ToText(std::max(Datas<RichMan>().PlayerRichManGameScore, 0));
  // Goods paid with score are left out, as the score has its own label. Others add their currency
  // once, in row order: BuyTypes 3, 3, 1 give 3, 1.
  List<int> currencies;   // beside the score
  for (const auto& row : goods)
    if (!row->IsUseScore && !currencies.Contains(row->BuyType)) currencies.push_back(row->BuyType);
  mMoney->SetAllCurrency(currencies);
  mGoods.Fill(goods.size(), [&](ItemMember& cell, int i) { cell.Show(*goods[i]); });
}
void RichManGameShopUILogic::ItemMember::Show(const StdRichManBoxShop& goods) {
  // Kept for OnBuyItem, which knows its goods only by this ID.
  mStdID = goods.ID;
  ShowItem(std::uint32_t(ItemOf(goods)), ToText(goods.ItemCnt));
  ShowPrice(Cost(CurrencyOf(goods), goods.Price), *mPrice, *mPriceIcon);
  // A ship he already has can't be bought again.
  mBuy->isEnabled = !Datas<Warships>().HasShipOf(ItemOf(goods));
}
void RichManGameShopUILogic::ItemMember::OnBuyItem() { Open<RichManGameShopCompose>(mStdID); }

ComposeExchangeUILogic::ShopStruct RichManGameShopCompose::ShopData(int row) const {
  const auto goods = FindMetaData<StdRichManBoxShop>(row);
  return goods ? ShopStruct{ItemOf(*goods), -1} : ShopStruct{};
}
List<ComposeExchangeUILogic::ItemStruct> RichManGameShopCompose::Costs(int row) const {
  const auto goods = FindMetaData<StdRichManBoxShop>(row);
  if (!goods) return {};
  return {{Money, CurrencyOf(*goods), goods->Price}};
}
// A card is counted by its card ID, not by the item ItemOf gives for it. Other goods, and rows
// that aren't found, are left to the base class.
int RichManGameShopCompose::HeldOf(int row) const {   // cards aren't in the storage
  const auto goods = FindMetaData<StdRichManBoxShop>(row);
  return goods && goods->ItemType == PROTO_SOCIAL_RICH_MAN::EShopBuyItemType_CardItem
             ? int(Datas<RichMan>().GetRichManItemNum(std::uint32_t(goods->ItemID)))
             : ComposeExchangeUILogic::HeldOf(row);
}
// The row must exist, as it is used unchecked. Totals are put into the question: 3 lots of 10
// pieces at 50 read as 150 for 30. Row and count are copied into the answer, which runs after this
// call has returned.
void RichManGameShopCompose::SendShopBuy(std::uint32_t row, std::uint32_t count) {
  const auto goods = GetMetaData<StdRichManBoxShop>(int(row));
  ShowDialog(DialogData(
      Localise("ID_RichManBuyBagShopCard", goods->Price * int(count), GameUtil::GetCurrencyText(CurrencyOf(*goods)),
               goods->ItemCnt * int(count), GameUtil::GetItemName(ItemOf(*goods))),
      Localise("ID_OK"), [row, count] { OnSendToServerRICH_MAN_GRID_SHOP(row, count); }, Localise("ID_Cancel")));
}
