// Hands the choice to the window that asked.
#include "crew/pets/growing/PetSelectInheritUILogic.h"

#include "crew/pets/growing/PetInheritWndUILogic.h"
#include "data/global/pets/pets.h"
#include "data/global/records.h"
#include "messages/PROTO_POKEMON.h"

const TemplateOf<PetSelectInheritUILogic> kTemplate{"PetFrameSub/PetSelectWnd"};

List<Ref<PROTO_POKEMON::TPokemonData>> PetSelectInheritUILogic::GiversFor(std::uint32_t uid) {
  const auto own = ValueAt(Datas<Pets>().PokemonDataDic, uid);
  if (!own) return {};
  return Where(PetsInOrder(own->pokemon_stdid),
               [&](auto& pet) { return pet->pokemon_uid != uid && pet->pokemon_sex == own->pokemon_sex; });
}
void PetSelectInheritUILogic::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  mAddIntimacyButton.SetActive(false);
}
void PetSelectInheritUILogic::OnOpen(const Any& param) {
  if (const int* uid = param.TryGet<int>()) mCurInheritPetuId = std::uint32_t(*uid);
  PetSelectBaseUILogic::OnOpen(param);
}
void PetSelectInheritUILogic::OnClickGoOnBoardButton() {
  const auto pet = Selected();
  Close();
  if (pet) GetUI<PetInheritWndUILogic>().SetNextSelectPetuId(pet->pokemon_uid);
}
