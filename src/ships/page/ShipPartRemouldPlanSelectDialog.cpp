// Finds plans in the storage.
#include "ships/page/ShipPartRemouldPlanSelectDialog.h"

#include "core/device/path_manager.h"
#include "core/lookups/ship_names.h"
#include "data/global/items/storage.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "ships/page/ShipPartResearchUILogic.h"
#include "tables/StdAmendParts.h"
#include "tables/StdAmendPartsPlan.h"
#include "tables/StdPropShow.h"

const TemplateOf<ShipPartRemouldPlanSelectDialog> kTemplate{"ShipResearchFrameSub/ShipPartsSelectPlanPanel"};

// A plan fits by its group, not by the part's own id, and at least one must be in store. The
// plan's ID is also its id as an item there. An unknown part has no plans.
List<Row<StdAmendPartsPlan>> PlansFor(std::uint32_t part) {
  const auto row = FindMetaData<StdAmendParts>(int(part));
  if (!row) return {};
  return RowsWhere<StdAmendPartsPlan>([&](const StdAmendPartsPlan& plan) {
    return plan.PlanGroupID == row->PlanGroupID && Datas<Storage>().GetStuffCountByStdID(std::uint32_t(plan.ID)) > 0;
  });
}

void ShipPartRemouldPlanSelectDialog::OnOpen(const Any& param) {
  if (const auto* plans = param.TryGet<List<Row<StdAmendPartsPlan>>>()) mPlans = *plans;
  // The list may be shorter than at the last opening, so the choice goes back to the first plan;
  // an old index could lie beyond its end.
  mSelected = 0;
}

void ShipPartRemouldPlanSelectDialog::ReloadDatas() {
  mGrid.Fill(mPlans.size(), [&](PartRemouldPlanItem& cell, int i) { cell.InitData(*mPlans[i], i == mSelected); });
  // Everything below reads the selected plan, which an empty list doesn't have. The grid has been
  // emptied by then.
  if (mPlans.empty()) return;
  List<std::string> gains;
  // propView holds ids with bars between them: "12|15" gives up to two names. An id without a row
  // is passed over and leaves no empty cell.
  for (const std::string& id : Split(mPlans[mSelected]->propView, "|"))
    if (const auto row = FindMetaData<StdPropShow>(ParseOrZero(id))) gains.push_back(row->Name);
  mSelectName->text = gains.empty() ? "" : ToText(mPlans[mSelected]->name);
  mAttrGrid.Fill(gains.size(), [&](ShipPartPlanAttr& cell, int i) { cell.mName->text = gains[i]; });
}

// Selecting shows what a plan gives and leaves the dialog open; the whole list is filled again, so
// that the mark moves from the old item to the new one. Taking a plan is OnClickPlanItem.
void ShipPartRemouldPlanSelectDialog::SelectPlanItem(int index) {
  mSelected = index;
  ReloadDatas();
}
void ShipPartRemouldPlanSelectDialog::OnClickPlanItem(int index) {
  // The row is held in a local before closing, so the callback doesn't depend on mPlans or the
  // index afterwards. The dialog is closed first, and then the page that owns it learns of the
  // choice.
  const auto plan = mPlans[index];
  Close();
  Owner<ShipPartResearchUILogic>().OnSelectPlanCallback(plan);
}

void ShipPartRemouldPlanSelectDialog::PartRemouldPlanItem::InitData(const StdAmendPartsPlan& plan, bool isSelected) {
  mSelectBg->spriteName = isSelected ? "rowface/own" : "rowface";
  mPlanIcon->path = PathManager::GetItemIconPath(plan.icon);
  mPlanName->text = plan.name;
  mPlanDesc->text = plan.des;
  mPlanCount->text = ToText(Datas<Storage>().GetStuffCountByStdID(std::uint32_t(plan.ID)));
  // Type 0 belongs to no one type of ship: the label takes the place of the type's picture.
  mPlanType.SetActive(plan.ship_type != 0);
  mPlanTypeLabel.SetActive(plan.ship_type == 0);
  mPlanType->spriteName = PlayerShipHelper::GetNewShipType_D(plan.ship_type);
}
void ShipPartRemouldPlanSelectDialog::PartRemouldPlanItem::OnClickItem() {
  // An item knows just its index, which equals the plan's place in mPlans because the grid is
  // filled in that order.
  Owner<ShipPartRemouldPlanSelectDialog>().SelectPlanItem(Index());
}
void ShipPartRemouldPlanSelectDialog::PartRemouldPlanItem::OnItemClick() {
  Owner<ShipPartRemouldPlanSelectDialog>().OnClickPlanItem(Index());
}
