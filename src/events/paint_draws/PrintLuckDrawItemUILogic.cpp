#include "events/paint_draws/PrintLuckDrawItemUILogic.h"

#include "engine/lang/localise.h"

const TemplateOf<PrintLuckDrawItemUILogic> kTemplate{"PrintLuckDraw/PrintLuckDrawItemFrame"};

void PrintLuckDrawItemUILogic::ShowUI(const Any& param) {
  const auto* prizes = param.TryGet<Prizes>();
  const auto* items = param.TryGet<List<CostItem>>();
  mItems = prizes ? prizes->items : items ? *items : List<CostItem>();
  PopUp::ShowUI(param);
  mTitle->text = prizes ? prizes->title : Localise("ID_PeaksCombat_PreviewReward");
  mGrid.Fill(mItems.size());
}
void PrintLuckDrawItemUILogic::ShowPrize(PrizeCell& cell, int i) {
  cell.UpdateData(std::uint32_t(mItems[i].itemId), ToText(mItems[i].mCount));
}
