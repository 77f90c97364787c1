// Lists the kinds.
#include "crew/pets/PetNameScreening.h"

#include "data/global/pets/pet_sheet.h"
#include "data/global/pets/pets.h"
#include "engine/lang/localise.h"

// Runs a drop-down list of pet kinds, where 0 stands for all of them. ShowPetScreening draws both
// the open and the closed state, and reads the player's kinds anew at each opening. A touched item
// goes to Choose, which stores the kind and closes the panel before it calls onChosen.
static std::string NameOf(int kind) { return kind ? PetKindName(kind) : Localise("ID_PetScreenAll"); }

void PetNameScreening::InitPetScreening(int kind) {
  mCurSelectPetTypeId = kind;
  ShowPetScreening(false);
}
void PetNameScreening::Choose(int kind) {
  InitPetScreening(kind);
  if (onChosen) onChosen(kind);
}
void PetNameScreening::ShowPetScreening(bool isOpen) {
  mPetScreeningPanel.SetActive(isOpen);
  mPetScreeningMark.SetActive(isOpen);
  mPetScreeningName->text = NameOf(mCurSelectPetTypeId);
  mPetScreeningButtonArrow->spriteName = isOpen ? "下箭头" : "上箭头";
  if (!isOpen) return;
  List<std::uint32_t> kinds = Datas<Pets>().GetHavePetStdIdList();
  // 0 is below every other unsigned id, so the entry for all sorts to the top.
  kinds.push_back(0);
  Sort(kinds, std::less());
  mPetScreenItems.Fill(kinds.size(), [&](PetScreenItem& item, int i) {
    item.mId = int(kinds[i]);
    item.mItemName->text = NameOf(item.mId);
    item.mSelect.SetActive(item.mId == mCurSelectPetTypeId);
  });
}
