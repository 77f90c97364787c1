// Feeds the pet that is selected.
#include "crew/pets/PetFoodItem.h"

#include "core/doors/toasts.h"
#include "crew/pets/PetWarehouseUILogic.h"
#include "data/global/pets/pet_sheet.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_POKEMON.h"

void PetFoodItem::Give(int count) {
  const auto pet = Owner<PetWarehouseUILogic>().SelectedPet();
  if (!pet) return;
  if (Held() == 0) return ShowToast(Localise("ID_Pet_NoEnoughExpItem", mName->text), Refusal);
  if (GrowthOf(*pet).IsFull()) return ShowToast(Localise("ID_PetLevelEnough"), Refusal);
  if (count > 0) Owner<PetWarehouseUILogic>().Feed(mItemId, count);
}
void PetFoodItem::LetGo() { Owner<PetWarehouseUILogic>().ReloadDatas(); }

// The last one before its highest level takes a touch of its own.
int PetFoodItem::HeldOn(int count) {
  return count >= Held() || Owner<PetWarehouseUILogic>().Preview(std::int64_t(count + 1) * mExp) ? count : count + 1;
}
