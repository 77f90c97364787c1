// Shows what a keepsake gives, and switches its skill on and off.
#include "ships/keepsakes/ExclusiveMainSubUILogic.h"

#include "data/global/ships/keepsake_growth.h"
#include "data/global/ships/keepsakes.h"
#include "data/global/ships/property_texts.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "ships/keepsakes/ExclusiveRefineUILogic.h"
#include "tables/StdKeepsake.h"
#include "tables/StdKeepsakeProp.h"

// Looks up the keepsake of one ship and draws its properties, its skills and its switch. The
// ship's id is all that is kept, so drawing and clicking look the keepsake up afresh. The switch
// just sends a request: its text changes at the next ReloadDatas, such as the one that mChanges
// runs.
const TemplateOf<ExclusiveMainSubUILogic> kTemplate{"Exclusive/ExclusiveMainSubFrame"};

Ref<PROTO_KEEPSAKE::TKeepsake> ExclusiveMainSubUILogic::Keepsake() const {
  return Datas<Keepsakes>().GetKeepsakeByShipID(mShipId);
}

void ExclusiveMainSubUILogic::OnOpen(const Any& param) {
  // A parameter that isn't an int leaves the ship as it was.
  if (const int* ship = param.TryGet<int>()) mShipId = std::uint32_t(*ship);
}
void ExclusiveMainSubUILogic::ShowUI(const Any& param) {
  TabPage::ShowUI(param);
  CloseMainProps();
}

void ExclusiveMainSubUILogic::ReloadDatas() {
  const auto keepsake = Keepsake();
  // Without a keepsake the page stays as last drawn.
  if (!keepsake) return;
  const auto kind = KindOf(*keepsake);
  const auto hers = KeepsakeOfShip(mShipId);
  mDetails->Show(*keepsake, Ids::Up);
  btnPropUp.SetActive(kind && kind->IsCanRefine == 1);
  mSkills.SetActive(bool(hers));
  if (hers) mSkills->Show(*hers, keepsake->Star, true);
  mSkills->ShowActive(keepsake->IsActive);
  btnActive.SetText(Localise(keepsake->IsActive ? "ID_Exclusive_Desc_15" : "ID_Exclusive_Desc_16"));
}

void ExclusiveMainSubUILogic::ClickActive() {
  if (const auto keepsake = Keepsake()) SendServerKeepsakeActive(keepsake->KeepsakeID, !keepsake->IsActive);
}
void ExclusiveMainSubUILogic::ClickPropUp() {
  // The refine page takes the id as text and ignores a parameter of another type.
  if (const auto keepsake = Keepsake()) Open<ExclusiveRefineUILogic>(ToText(keepsake->KeepsakeID));
}

// What keepsakes of this kind can have, as good as it gets.
void ExclusiveMainSubUILogic::ClickMainProp() {
  constexpr int kTopLevel = 100;
  const auto keepsake = Keepsake();
  const auto kind = keepsake ? KindOf(*keepsake) : Row<StdKeepsake>();
  // No keepsake or an unknown kind gives an empty list, and the panel still opens.
  const auto rows =
      kind ? RowsWhere(&StdKeepsakeProp::PropLibraryID, kind->MainPropLibrary) : List<Row<StdKeepsakeProp>>();
  prefabMainProps.SetActive(true);
  grdMainProp.Fill(rows.size(), [&](MainProp& cell, int i) {
    // Emptied first, so that a label which the call leaves alone shows no older text.
    cell.lblProp->text = "";
    cell.lblValue->text = "";
    GameUtil::GetKeepsakeMainPropDesc(*rows[i], kTopLevel, &*cell.lblProp, &*cell.lblValue);
  });
}
