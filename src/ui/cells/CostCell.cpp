// Money is told by what is needed: what there is stands at the top of each screen.
#include "ui/cells/CostCell.h"

#include "core/lookups/items.h"
#include "data/global/player/money.h"
#include "tables/StdItem_Stuff.h"

static bool IsMoney(const CostItem& item) {
  const auto row = GetMetaData<StdItem_Stuff>(item.itemId, false);
  return row && row->item_type == EItemType_Currency;
}
static std::string AmountOf(const CostItem& item) {
  return IsMoney(item) ? GameUtil::SpiltMoney(std::uint32_t(item.mCount)) : ToText(item.mCount);
}
void CostCell::Show(const CostItem& item) {
  const std::string amount = IsMoney(item) ? AmountOf(item) : Format("{0}/{1}", item.Held(), item.mCount);
  mItem->UpdateData(std::uint32_t(item.itemId), item.IsInStore() ? amount : Format("[FF6452]{0}[-]", amount));
}
void CostCell::ShowReturn(const CostItem& item) { mItem->UpdateData(std::uint32_t(item.itemId), AmountOf(item)); }

void ShowCosts(GUIGrid<CostCell>& cells, const Cost& cost) {
  List<CostItem> items;
  if (cost.currency) items.push_back({GameUtil::GetCurrencyItemID(cost.currency), cost.money});
  for (const CostItem& item : cost.items) items.push_back(item);
  cells.Fill(items.size(), [&](CostCell& cell, int i) { cell.Show(items[i]); });
}
