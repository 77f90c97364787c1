// Adds up what is sure and what is possible.
#include "ships/keepsakes/DecomposeUILogic.h"

#include "data/global/ships/keepsake_growth.h"
#include "messages/PROTO_KEEPSAKE.h"

// Shows what a list of keepsakes would yield, the sure gains apart from the possible ones, and
// sends their ids when the player agrees. OnOpen stores the list that both the display and the
// request read.
void DecomposeUILogic::OnOpen(const Any& param) {
  if (const auto* keepsakes = param.TryGet<List<Ref<PROTO_KEEPSAKE::TKeepsake>>>()) mKeepsakes = *keepsakes;
}
static void Fill(GUIGrid<GainCell>& cells, const List<CostItem>& items) {
  cells.Fill(items.size(), [&](GainCell& cell, int i) {
    cell.ReloadData(std::uint32_t(items[i].itemId), std::uint32_t(items[i].mCount));
  });
}
void DecomposeUILogic::ReloadDatas() {
  const KeepsakeRemains remains = RemainsOf(mKeepsakes);
  Fill(grdSureItem, remains.sure);
  Fill(grdMayItem, remains.possible);
}
void DecomposeUILogic::ClickSure() {
  List<std::string> ids;
  for (const auto& keepsake : mKeepsakes) ids.push_back(keepsake->KeepsakeID);
  // This only asks; the window stays until the removal is reported.
  SendServerKeepsakeDeCompose(ids);
}
