// Shows how good a property is.
#include "crew/pets/workshop/PropertyCell.h"

#include "crew/pets/workshop/PetAttrRefineUILogic.h"
#include "data/global/pets/pet_workshop.h"

void PropertyCell::ReloadData(const PROTO_POKEMON::TPropInfo& prop) {
  const PetLine line = PetLineOf(prop);
  mProperty->text = line.name;
  mValue->text = line.value;
  mProperty->color = mValue->color = line.colour;
  mAllground->fillAmount = line.share;
  mSpecial.SetActive(line.isRare);
  SetLockState(false, false);
}
void PropertyCell::SetLockState(bool isLocked, bool canLock) {
  mLock.SetActive(isLocked);
  mLockBg.SetActive(isLocked || canLock);
}
void PropertyCell::OnLock() { Owner<PetAttrRefineUILogic>().OnLock(Index()); }
