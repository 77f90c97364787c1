#include "port/main/ShipChoiceUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/ship_grades.h"
#include "data/global/ships/AWarship.h"
#include "engine/lang/localise.h"
#include "tables/StdWarship.h"

const TemplateOf<ShipChoiceUILogic> kTemplate{"ShipChoiceFrame"};

void ShipChoiceUILogic::ShowUI(const Any& param) {
  constexpr std::size_t kTypes = 7;   // the first is all of them
  if (const auto* choice = param.TryGet<ShipChoice>()) mChoice = *choice;
  LoadResource();
  mTypes.SetCurTagIndex(0);
  PopUp::ShowUI(param);
  mTitle->text = Localise(mChoice.title);
  mTips->text = *mChoice.tips ? Localise(mChoice.tips) : "";
  mTypes.Fill(kTypes, [](LabelledTag& tag, int type) {
    tag.mLabel->text = type ? PlayerShipHelper::GetShipTypeName(type) : Localise("ID_ALL");
  });
}

void ShipChoiceUILogic::ReloadDatas() {
  mShown.clear();
  for (int i = 0; i < int(mChoice.ships.size()); ++i) {
    const auto row = mChoice.ships[i].ship ? mChoice.ships[i].ship->GetStdWarship() : Row<StdWarship>();
    if (row && (mTypes.CurTagIndex() == 0 || row->type == mTypes.CurTagIndex())) mShown.push_back(i);
  }
  mShips.Fill(mShown.size(), [&](Cell& cell, int i) {
    const ShipChoice::Candidate& one = mChoice.ships[mShown[i]];
    cell.mFace->Show(*one.ship);
    cell.mFace->Darken(!one.isThere);
    cell.mNote->text = one.note;
    cell.mSelect.SetActive(int(one.ship->StdWarshipID()) == mChoice.chosen);
    cell.mMark.SetActive(one.isReady);
    if (one.isReady) cell.mMarkLabel->text = Localise(mChoice.mark);
  });
}

void ShipChoiceUILogic::OnClickShip(int cell) {
  const int index = mShown[cell];
  const ShipChoice::Candidate& one = mChoice.ships[index];
  if (!one.isThere) return ShowToast(Localise(mChoice.absent));
  Close();
  if (mChoice.onChosen) mChoice.onChosen(index, int(one.ship->StdWarshipID()));
}
