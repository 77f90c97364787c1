// Sends pets aboard. A ship has room for one.
#include "crew/pets/growing/PetSelectGoOnShipUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/pets.h"
#include "core/doors/toasts.h"
#include "data/global/pets/pets.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_POKEMON.h"

// Puts a pet aboard a given ship or takes it ashore. ShowPetsForShip opens the screen only if
// there are pets, and the button asks first where something would be undone. The request carries
// the pet, the direction and the ship; the pet's own data is not touched here.
const TemplateOf<PetSelectGoOnShipUILogic> kTemplate{"PetFrameSub/PetSelectWnd"};

void ShowPetsForShip(std::uint32_t ship) {
  if (PetsInOrder().empty()) return ShowToast(Localise("ID_PetWarehouseNotPets"), Refusal);
  Open<PetSelectGoOnShipUILogic>(ship);
}

void PetSelectGoOnShipUILogic::OnOpen(const Any& param) {
  // Set before the base runs, because the base fetches the list at once and the list is ordered by
  // this ship.
  if (const int* ship = param.TryGet<int>()) mShipId = std::uint32_t(*ship);
  PetSelectBaseUILogic::OnOpen(param);
}
List<Ref<PROTO_POKEMON::TPokemonData>> PetSelectGoOnShipUILogic::UpdatePetListData() const {
  auto pets = PetsInOrder();
  // The pet already aboard comes first and is therefore the one selected on opening; the others
  // keep their order.
  std::stable_partition(pets.begin(), pets.end(), [this](auto& pet) { return pet->warshipid == mShipId; });
  return pets;
}
void PetSelectGoOnShipUILogic::UpdateButtonName(const Pet& pet) {
  mGoOnBoardButton.SetText(Localise(pet.warshipid == mShipId ? "ID_PetGoOnBoardUnload" : "ID_PetGoOnBoardUp"));
}

void PetSelectGoOnShipUILogic::OnClickGoOnBoardButton() {
  const auto pet = Selected();
  if (!pet) return;
  const auto ask = [this](const char* question, void (PetSelectGoOnShipUILogic::*answer)()) {
    ShowDialog(DialogData(Localise(question), Localise("ID_OK"), {this, answer}, Localise("ID_Cancel")));
  };
  // The order matters, since a pet on this ship also has a warshipid that is not 0. With mShipId
  // 4, a pet on ship 4 may go ashore and one on ship 7 is refused. One on no ship goes aboard,
  // after a question if ship 4 already has a pet.
  if (pet->warshipid == mShipId)
    ask("ID_PetSelectGoOnShipDownDesc", &PetSelectGoOnShipUILogic::PutAshore);
  else if (pet->warshipid)
    ShowToast(Localise("ID_PokemonChangeThePetIsEquip"), Refusal);
  else if (Datas<Pets>().GetPokemonByShipId(mShipId))
    ask("ID_PetSelectGoOnShipDownDesc1", &PetSelectGoOnShipUILogic::PutAboard);
  else
    PutAboard();
}
void PetSelectGoOnShipUILogic::Send(bool isDown) {
  // Looked up again, as the pet may have gone while the dialog stood open.
  if (const auto pet = Selected()) SendToServerPokemonChange(pet->pokemon_uid, isDown, mShipId);
}
void PetSelectGoOnShipUILogic::OnAddIntimacyButton() {
  // Needs no test for a ship, because ShowPetAddIntimacy itself turns away a pet that is on none.
  if (const auto pet = Selected()) ShowPetAddIntimacy(pet->pokemon_uid);
}
