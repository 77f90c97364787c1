/*
 * Shows a titled grid of items, as a preview or as the result of a draw. OnOpen turns either kind
 * of argument into mPrizes, from which ReloadDatas sizes the grid and ShowPrize fills each cell.
 */
#include "events/paint_draws/PrintLuckDrawItemUILogic.h"

#include "engine/lang/localise.h"

const TemplateOf<PrintLuckDrawItemUILogic> kTemplate{"PrintLuckDraw/PrintLuckDrawItemFrame"};

void PrintLuckDrawItemUILogic::OnOpen(const Any& param) {
  if (const auto* prizes = param.TryGet<Prizes>()) mPrizes = *prizes;
  if (const auto* items = param.TryGet<List<CostItem>>())
    mPrizes = {Localise("ID_PeaksCombat_PreviewReward"), *items, {}};
}
void PrintLuckDrawItemUILogic::ReloadDatas() {
  mTitle->text = mPrizes.title;
  mGrid.Fill(mPrizes.items.size());
}
void PrintLuckDrawItemUILogic::Cell::Show(const CostItem& prize, bool isWon) {
  mMarksOwn = !isWon;   // he has it by then
  UpdateData(std::uint32_t(prize.itemId), ToText(prize.mCount));
}
void PrintLuckDrawItemUILogic::ShowPrize(Cell& cell, int i) {
  cell.Show(mPrizes.items[i], mPrizes.isWon);
  // `rare` holds places in the item list, so whoever builds Prizes must not reorder the items
  // afterwards.
  cell.mGlow.SetActive(mPrizes.rare.contains(i));
}
