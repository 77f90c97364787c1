// Lets the player choose a pet.
#include "crew/pets/growing/PetSelectBaseUILogic.h"

#include "data/global/pets/pets.h"
#include "data/global/records.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdWarship.h"

// Runs a screen where one pet is picked from a list and acted on with a button that the subclass
// supplies. OnOpen fetches the list and clears the selection; ReloadDatas drops pets that have
// gone, mends the selection and redraws the list, face and attributes. A click on a pet only sets
// its uid and reloads.
PetSelectBaseUILogic::PetSelectBaseUILogic(const char* title, const char* action)
    : mGoOnBoardButton(this, "GoOnBoardButton", &PetSelectBaseUILogic::OnClickGoOnBoardButton, action),
      mAddIntimacyButton(this, "AddIntimacyButton", &PetSelectBaseUILogic::OnAddIntimacyButton),
      mTitle(this, "PetGoOnShipTitle", title) {}

void PetSelectBaseUILogic::OnOpen(const Any&) {
  // The subclass makes the list, so whatever its UpdatePetListData reads must be set before this
  // runs.
  mPokemonDatas = UpdatePetListData();
  mCurSelectPetuId = 0;
  mPetAttr->mShowsUnearned = false;
  mPetAttr->ShowUI();
}
Ref<PROTO_POKEMON::TPokemonData> PetSelectBaseUILogic::Selected() const {
  return ValueAt(Datas<Pets>().PokemonDataDic, mCurSelectPetuId);
}

void PetSelectBaseUILogic::ReloadDatas() {
  // Must come before Fill, because ShowPetItem uses the pet it looks up without a test.
  std::erase_if(mPokemonDatas, [](auto& pet) { return !ValueAt(Datas<Pets>().PokemonDataDic, pet->pokemon_uid); });
  if (!Selected()) mCurSelectPetuId = mPokemonDatas.empty() ? 0 : mPokemonDatas[0]->pokemon_uid;
  mPetItems.Fill(mPokemonDatas.size());
  const auto pet = Selected();
  mHasPets.SetActive(bool(pet));
  mNoPets.SetActive(!pet);
  if (!pet) return;
  mPetFace->Show(*pet);
  mPetAttr->Show(*pet);
  UpdateButtonName(*pet);
}
void PetSelectBaseUILogic::ShowPetItem(PetItem& cell, int place) {
  const auto pet = ValueAt(Datas<Pets>().PokemonDataDic, mPokemonDatas[std::size_t(place)]->pokemon_uid);
  const auto ship = pet->warshipid ? FindMetaData<StdWarship>(int(pet->warshipid)) : Row<StdWarship>();
  cell.UpdateInfo(*pet, pet->pokemon_uid == mCurSelectPetuId);
  cell.ShowShip(ship ? ToText(ship->name) : "");
  // Without the first test, a screen that is about no ship would mark each pet that is on none,
  // since 0 equals 0.
  cell.UpdateIsEquip(Ship() && pet->warshipid == Ship());
}
void PetSelectBaseUILogic::OnClickPetItem(std::uint32_t uid) {
  mCurSelectPetuId = uid;
  ReloadDatas();
}
