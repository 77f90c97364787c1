// Shows a pet in small.
#include "crew/pets/PetItem.h"

#include "core/device/path_manager.h"
#include "core/lookups/player_names.h"
#include "data/global/pets/pet_rules.h"
#include "data/global/pets/pet_sheet.h"
#include "data/global/pets/pets.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "messages/PROTO_POKEMON.h"

// Fills a cell of a pet list and reports touches on it by uid. UpdateInfo sets all but the ship's
// name and the mark for being aboard here, which the list adds with ShowShip and UpdateIsEquip.
// UpdateIsEquip has to come after UpdateInfo, which would otherwise turn mIsGoShip on again.
void PetItem::UpdateInfo(const PROTO_POKEMON::TPokemonData& pet, bool isSelected) {
  mUid = pet.pokemon_uid;
  mItemIcon->path = PathManager::GetPokemonPath(GetPokemonHeadIcon(pet));
  mItemName->text = PetNameOf(pet);
  mItemLevel->text = Localise("ID_UtilityLV_1", pet.pokemon_lv);
  mBGSprite->spriteName = pet.pokemon_israre ? "S_orange" : "S_white";
  mStar.SetActive(pet.pokemon_starlv > 0);
  mStar->spriteName = GameUtil::GetLevelStarSprint(int(pet.pokemon_starlv), false);
  mIsGoShip.SetActive(pet.warshipid != 0);
  mIsNew.SetActive(Datas<Pets>().NewPokemonId.Contains(pet.pokemon_uid));
  mIsLock.SetActive(pet.IsLock);
  mTopSprite.SetActive(pet.pokemon_uid == PinnedPet());
  mSelectSprite.SetActive(isSelected);
}
void PetItem::UpdateIsEquip(bool isAboardHere) {
  mIsEquip.SetActive(isAboardHere);
  // The two marks exclude each other for a pet aboard this ship. With false, mIsGoShip keeps what
  // UpdateInfo gave it, so a pet on another ship is still marked.
  if (isAboardHere) mIsGoShip.SetActive(false);
}
void PetItem::ShowShip(const std::string& name) {
  mShipName.SetActive(!name.empty());
  mShipName->text = name;
}
void PetItem::OnClickItem() { Owner<PetChooser>().OnClickPetItem(mUid); }
