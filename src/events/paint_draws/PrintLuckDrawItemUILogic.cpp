#include "events/paint_draws/PrintLuckDrawItemUILogic.h"

#include "engine/lang/localise.h"

const TemplateOf<PrintLuckDrawItemUILogic> kTemplate{"PrintLuckDraw/PrintLuckDrawItemFrame"};

void PrintLuckDrawItemUILogic::ShowUI(const Any& param) {
  if (const auto* prizes = param.TryGet<Prizes>()) mPrizes = *prizes;
  if (const auto* items = param.TryGet<List<CostItem>>())
    mPrizes = {Localise("ID_PeaksCombat_PreviewReward"), *items, {}};
  PopUp::ShowUI(param);
  mTitle->text = mPrizes.title;
  mGrid.Fill(mPrizes.items.size());
}
void PrintLuckDrawItemUILogic::ShowPrize(Cell& cell, int i) {
  const CostItem& prize = mPrizes.items[i];
  cell.UpdateData(std::uint32_t(prize.itemId), ToText(prize.mCount));
  cell.mGlow.SetActive(mPrizes.rare.contains(i));
}
