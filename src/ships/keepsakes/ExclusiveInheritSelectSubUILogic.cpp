// Offers keepsakes for one side of an inheritance.
#include "ships/keepsakes/ExclusiveInheritSelectSubUILogic.h"

#include "data/global/ships/keepsakes.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "ships/keepsakes/ExclusiveInheritSubUILogic.h"
#include "ships/keepsakes/KeepsakeStrongerSubUIUILogic.h"

// Lets the player pick a keepsake for the left or right side of an inheritance. A touch on a cell
// stores the id and reloads, which moves the highlight and fills the preview; the button then
// hands the keepsake to the inheritance page and closes.
const TemplateOf<ExclusiveInheritSelectSubUILogic> kTemplate{"Exclusive/ExclusiveInheritSelectSubFrame"};

void ExclusiveInheritSelectSubUILogic::OnOpen(const Any& param) {
  if (const bool* isLeft = param.TryGet<bool>()) mIsLeft = *isLeft;
  mChosen.clear();
}

void ExclusiveInheritSelectSubUILogic::ReloadDatas() {
  mItems = KeepsakesFor(Owner<KeepsakeStrongerSubUIUILogic>().WarShipID());
  svItems.SetActive(!mItems.empty());
  lblNotHaveKeepsakeTips.SetActive(mItems.empty());
  grdItems.Fill(mItems.size());
  // Looked up by id on each reload: if the keepsake has gone, the preview hides and the button is
  // disabled.
  const auto chosen = Datas<Keepsakes>().GetKeepsakeByID(mChosen);
  goExclusiveInfoObj.SetActive(bool(chosen));
  btnSelectKeepsake->isEnabled = bool(chosen);
  if (chosen) mPreview->Show(*chosen, Ids::Down);
}
void ExclusiveInheritSelectSubUILogic::ShowItem(PrefabItem& cell, int row) {
  const TKeepsake& keepsake = *mItems[row];
  const auto& page = Owner<KeepsakeStrongerSubUIUILogic>().Inheritance();
  // A side may still be empty, so it is checked before its id is read.
  const auto isIn = [&](const Ref<TKeepsake>& side) { return side && side->KeepsakeID == keepsake.KeepsakeID; };
  cell.Show(keepsake, keepsake.KeepsakeID == mChosen);
  cell.Mark(keepsake, isIn(page.LeftKeepsake()) || isIn(page.RightKeepsake()));
}
void ExclusiveInheritSelectSubUILogic::PrefabItem::Mark(const TKeepsake& keepsake, bool isSelect) {
  mId = keepsake.KeepsakeID;
  mEquiped.SetActive(keepsake.WarshipStdID != 0);
  mSelected.SetActive(isSelect);
  // Masked if a ship carries it or if it already stands on either side.
  sprMask.SetActive(keepsake.WarshipStdID != 0 || isSelect);
}

void ExclusiveInheritSelectSubUILogic::Choose(const std::string& id) {
  mChosen = id;
  ReloadDatas();
}
void ExclusiveInheritSelectSubUILogic::OnSelect() {
  const auto chosen = Datas<Keepsakes>().GetKeepsakeByID(mChosen);
  // It may have gone since the last reload, and then nothing is handed over.
  if (!chosen) return;
  Owner<KeepsakeStrongerSubUIUILogic>().Inheritance().SetKeepsakeInfo2(chosen, mIsLeft);
  Close();
}
