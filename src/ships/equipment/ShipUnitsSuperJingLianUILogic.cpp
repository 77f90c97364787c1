// Lets the player choose the property.
#include "ships/equipment/ShipUnitsSuperJingLianUILogic.h"

#include "core/doors/dialogs.h"
#include "data/global/items/extra_parts.h"
#include "data/global/items/part_places.h"
#include "data/global/items/part_properties.h"
#include "engine/lang/localise.h"
#include "handlers/items/extra_parts.h"
#include "messages/PROTO_EXTRAPART.h"
#include "tables/StdExtraPart.h"
using namespace ShipUnitsUtil;

// Refines one property that the player picks. The part is kept by its id and looked up on each
// redraw, and the choice is kept as a property id. A click on a property changes mChosen and
// redraws; the refine button asks first, and OnClickSure sends the request and closes without
// waiting for the answer.
const TemplateOf<ShipUnitsSuperJingLianUILogic> kTemplate{"ShipUnitsSuperJingLianFrame"};

Ref<PROTO_EXTRAPART::ExtraPartUnit> ShipUnitsSuperJingLianUILogic::Part() const {
  return Datas<ExtraParts>().GetExtraPart(mPart);
}
void ShipUnitsSuperJingLianUILogic::OnOpen(const Any& param) {
  if (const auto* part = param.TryGet<std::string>()) mPart = *part;
  // A choice made for another part must not carry over.
  mChosen = "";
}
void ShipUnitsSuperJingLianUILogic::ReloadDatas() {
  const auto part = Part();
  const auto row = part ? FindMetaData<StdExtraPart>(int(part->stdpartid)) : Row<StdExtraPart>();
  // The part may be gone by now; then there is nothing left to choose from.
  if (!row) return Close();
  mTitle->text = row->name;
  const List<int> closed = LockedRanksOf(*part);
  const std::size_t open = part->props.size();
  mProperties.Fill(open + closed.size(), [&](Choice& cell, int i) {
    const bool isOpen = std::size_t(i) < open;
    cell.mProperty->SetPlace(i + 1);
    if (isOpen)
      cell.mProperty->ShowProperty(*part->props[i], int(part->rank));
    else
      cell.mProperty->ShowLocked(closed[i - int(open)]);
    // Closed places and properties that are already Red can't be picked.
    cell.mSelect.SetActive(isOpen && QualityOf(*part->props[i], int(part->rank)) < Red);
    // Compared by id, not by place, so the mark stays with its property if the order changes.
    cell.mSelected.SetActive(isOpen && ToText(part->props[i]->szpropid) == mChosen);
  });
  ShowCosts(mCosts, CostOfSuperRefine(*part));
  mRefine->isEnabled = !mChosen.empty();
}
void ShipUnitsSuperJingLianUILogic::UpdateSelectList(int property) {
  const std::string id = ToText(Part()->props[property]->szpropid);
  // A second click on the same property takes the choice back, which also disables the refine
  // button.
  mChosen = mChosen == id ? "" : id;
  ReloadDatas();
}
void ShipUnitsSuperJingLianUILogic::OnClickJingLian() {
  if (!mChosen.empty())
    ShoConfirmDialog(Localise("ID_UnitSuperJingLianNotice"), {this, &ShipUnitsSuperJingLianUILogic::OnClickSure}, 0);
}
void ShipUnitsSuperJingLianUILogic::OnClickSure() {
  SendToServerExtraPartSuperReFine(mPart, {mChosen});
  Close();
}
