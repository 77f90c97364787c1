// What something brings, a cell for each item:
//   GUIGrid<SimpleItemBase> mPrizes{this, "RewardGrid", "RewardItem"};   then   ShowPrizes(mPrizes, ItemsIn(*row,
//   "reward", "num"));
#pragma once
#include "data/global/items/cost.h"
#include "data/global/player/money.h"
#include "ui/cells/SimpleItemBase.h"

template <class Cell>
void ShowPrizes(GUIGrid<Cell>& cells, const List<CostItem>& prizes) {
  cells.Fill(prizes.size(), [&](Cell& cell, int i) {
    const int count = prizes[i].mCount;
    cell.UpdateData(std::uint32_t(prizes[i].itemId), count > 0 ? GameUtil::SpiltMoney(std::uint32_t(count)) : "");
    cell.SetActive(bool(cell.Item()));   // newer cells keep the look of another item when the rules lack one
  });
}
