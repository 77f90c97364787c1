// Sends the new name; the pets at home hear of it from the server.
#include "crew/pets/PetChangeNameUILogic.h"

#include "data/global/pets/pet_sheet.h"
#include "data/global/pets/pets.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "handlers/crew/pets.h"
#include "messages/PROTO_POKEMON.h"

// Edits the name of one pet. OnOpen puts the current name into the input, or nothing if the uid
// isn't found; OK sends what the input holds and closes at once, without waiting for an answer.
const TemplateOf<PetChangeNameUILogic> kTemplate{"PetFrameSub/PetChangeName"};

void PetChangeNameUILogic::OnOpen(const Any& param) {
  // The uid travels as an int and is turned back here.
  if (const int* uid = param.TryGet<int>()) mCurSelectPetUId = std::uint32_t(*uid);
  const auto pet = ValueAt(Datas<Pets>().PokemonDataDic, mCurSelectPetUId);
  mPetNameInput->defaultText = Localise("ID_PetChangeNameDefaultText");
  mPetNameInput->SetQuietly(pet ? ToText(pet->pokemon_name) : "");
}
void PetChangeNameUILogic::OnClickOkButton() {
  SendToServerPokemonChangeName(mCurSelectPetUId, mPetNameInput->Value());
  Close();
}
