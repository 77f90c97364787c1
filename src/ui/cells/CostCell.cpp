// Compares what is needed with what the player has.
#include "ui/cells/CostCell.h"

#include "core/lookups/items.h"
#include "core/text/colours.h"
#include "data/global/items/cost.h"
#include "data/global/player/money.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "tables/StdItem_Stuff.h"

// Turns a CostItem into a caption, lets ItemCell's ShowItem draw it, then picks the frame by
// quality. The public variants differ only in their caption and meet in the private Show: currency
// gets its amount alone, marked by IsInStore, and other items get held of needed. ShowCosts makes
// one list from a Cost and gives each entry a cell.
CostCell::CostCell() : ItemCell({"TexIcon", "LblName", "LblNum", "SprStar?", "LimitTime?", "LimitTimeValue?"}) {}

static bool IsMoney(const CostItem& item) {
  const auto row = GetMetaData<StdItem_Stuff>(item.itemId);
  return row && row->item_type == EItemType_Currency;
}
void CostCell::Show(const CostItem& item) {
  Show(item,
       IsMoney(item) ? Marked(item.IsInStore(), GameUtil::SpiltMoney(std::uint32_t(item.mCount))) : HeldOfNeeded(item));
}
void CostCell::ShowHeld(const CostItem& item) { Show(item, HeldOfNeeded(item)); }
void CostCell::ShowReturn(const CostItem& item) { Show(item, GameUtil::SpiltMoney(std::uint32_t(item.mCount))); }
void CostCell::Show(const CostItem& item, const std::string& amount) {
  const auto row = GetMetaData<StdItem_Stuff>(item.itemId);
  ShowItem(std::uint32_t(item.itemId), amount);
  // An item without a row in the rules gets the frame of quality 1.
  mFrame->spriteName = GameUtil::GoodsFrame(row ? row->item_quality : 1);
}

void ShowCosts(GUIGrid<CostCell>& cells, const Cost& cost) {
  List<CostItem> items;
  // Money of 0 takes no cell: 500 and two items fill three cells, 0 and two items fill two.
  if (cost.money > 0) items.push_back({GameUtil::GetCurrencyItemID(cost.currency), cost.money});
  for (const CostItem& item : cost.items) items.push_back(item);
  cells.Fill(items.size(), [&](CostCell& cell, int i) { cell.Show(items[i]); });
}
