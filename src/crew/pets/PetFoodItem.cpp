// Counts while it is held.
#include "crew/pets/PetFoodItem.h"

#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "crew/pets/PetWarehouseUILogic.h"
#include "data/global/items/storage.h"
#include "data/global/pets/pet_sheet.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdItem_Stuff.h"
#include "ui/framework/touch.h"

void PetFoodItem::Init() {
  AddPressCallback(mRoot, {this, &PetFoodItem::OnPressItem});
  AddRepreatedCallback(mRoot, {this, &PetFoodItem::OnRepeated});
}
int PetFoodItem::Held() const { return int(Datas<Storage>().GetStuffCountByStdID(std::uint32_t(mId))); }
void PetFoodItem::ReloadData(int itemId, int exp) {
  mId = itemId, mExp = exp;
  const auto item = GetMetaData<StdItem_Stuff>(itemId, false);
  mName->text = item ? ToText(item->item_name) : "";
  mNum->text = ToText(Held());
  mIcon->path = GameUtil::GetItemIcon(itemId);
}
void PetFoodItem::SayNoneLeft() const { ShowToast(Localise("ID_Pet_NoEnoughExpItem", mName->text), Refusal); }

// A click comes right after the release, if that was over the cell.
void PetFoodItem::OnClickItem() {
  const auto pet = Owner<PetWarehouseUILogic>().SelectedPet();
  const int held = std::exchange(mItemNum, 0);
  const int count = std::exchange(mIsRepeated, false) ? held : 1;
  if (!pet) return;
  if (Held() == 0) return SayNoneLeft();
  if (GrowthOf(*pet).IsFull()) return ShowToast(Localise("ID_PetLevelEnough"), Refusal);
  if (count > 0) Owner<PetWarehouseUILogic>().Feed(mId, count);
}
void PetFoodItem::OnPressItem(SceneObject&, bool isPressed) {
  if (isPressed)
    mItemNum = 0, mIsRepeated = false;
  else if (mIsRepeated)
    DropUnlessClicked();
}
Routine PetFoodItem::DropUnlessClicked() {
  co_await NextFrame();
  if (!std::exchange(mIsRepeated, false)) co_return;
  mItemNum = 0;
  Owner<PetWarehouseUILogic>().ReloadDatas();
}

// The last one before its highest level takes a touch of its own.
void PetFoodItem::OnRepeated() {
  mIsRepeated = true;
  if (mItemNum >= Held() || Owner<PetWarehouseUILogic>().Preview(std::int64_t(mItemNum + 1) * mExp)) return;
  ++mItemNum;
  mNum->text = ToText(Held() - mItemNum);
}
