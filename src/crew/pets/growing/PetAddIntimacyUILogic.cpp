// Gives presents.
#include "crew/pets/growing/PetAddIntimacyUILogic.h"

#include "core/doors/pets.h"
#include "core/doors/toasts.h"
#include "data/global/pets/pet_rules.h"
#include "data/global/pets/pet_sheet.h"
#include "data/global/pets/pets.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPokemonIntimacy.h"
#include "tables/StdWarship.h"
#include "ui/framework/objects.h"
using namespace PROTO_POKEMON;

// Lets the player give items to a pet that is aboard a ship, to raise the intimacy between the
// two. ShowPetAddIntimacy is the way in; OnOpen stores the uid, and ReloadDatas looks the pet up
// by it and offers the items named in the rules. The use button only sends the chosen items. The
// screen refreshes when the server's update for that pet comes back.
const TemplateOf<PetAddIntimacyUILogic> kTemplate{"PetFrameSub/PetAddIntimacy"};

// All settings sit in row 1. The row can be empty, so callers test it before they read a field.
static Row<StdPokemonIntimacy> Rules() { return FindMetaData<StdPokemonIntimacy>(1); }

void ShowPetAddIntimacy(std::uint32_t uid) {
  const auto pet = ValueAt(Datas<Pets>().PokemonDataDic, uid);
  if (!pet) return;
  // A warshipid of 0 means the pet is on no ship. The player is told so, whereas an unknown uid is
  // dropped without a word.
  if (!pet->warshipid) return ShowToast(Localise("ID_PetEquipShipCanAddIntimacy"), Refusal);
  Open<PetAddIntimacyUILogic>(uid);
}

void PetAddIntimacyUILogic::LoadResource() {
  // Keeps a second call from adding ShowExp to onChange again.
  if (IsInitUI()) return;
  Screen::LoadResource();
  mItems->expText = "ID_AddIntimacyExpItem";
  mItems->whyNoMore = [this](std::int64_t exp) { return WhyNoMore(exp); };
  mItems->onChange += {this, &PetAddIntimacyUILogic::ShowExp};
}
void PetAddIntimacyUILogic::OnOpen(const Any& param) {
  // Opening without an id keeps the pet from last time; the chosen items are forgotten either way.
  if (const int* uid = param.TryGet<int>()) mCurSelectPetuId = std::uint32_t(*uid);
  mItems->Forget();
}
void PetAddIntimacyUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mHearts.SetActive(false);
}

void PetAddIntimacyUILogic::ReloadDatas() {
  const auto pet = ValueAt(Datas<Pets>().PokemonDataDic, mCurSelectPetuId);
  if (!pet) return Close();
  const auto ship = FindMetaData<StdWarship>(int(pet->warshipid));
  mPetName->text = PetNameOf(*pet);
  mPetIcon->figure =
      GetPokemonBigPic(pet->pokemon_stdid, pet->pokemon_sex, pet->pokemon_israre, pet->pokemon_skinid).ResName;
  mPetShip->text = ship ? Localise("ID_PetAddIntimacyEquip", ToText(ship->name)) : "";
  mIntimacyValue->text = Rules() ? Format("{0}/{1}", pet->warship_intimacy, Rules()->limithigh) : "";
  // Without rules, or with a limit of 0, the bar is full, which also avoids a division by zero. 30
  // of 120 gives 0.25.
  mIntimacyBar->Set(Rules() && Rules()->limithigh ? float(pet->warship_intimacy) / float(Rules()->limithigh) : 1);
  List<FosterItemData> items;
  for (const int id : Rules() ? GetPropertyList<int>(Rules(), "IntimacyItem") : List<int>()) {
    // An id below 1 ends the list and is not merely skipped: 5, 7, 0, 9 offers 5 and 7 only.
    if (id < 1) break;
    if (const auto item = FindMetaData<StdItem_Stuff>(id)) items.push_back({.Id = id, .Exp = item->item_to_xxx_param1});
  }
  Sort(items, [](auto& a, auto& b) { return a.Id < b.Id; });
  mItems->Show(items);
}
std::string PetAddIntimacyUILogic::WhyNoMore(std::int64_t exp) const {
  const auto pet = ValueAt(Datas<Pets>().PokemonDataDic, mCurSelectPetuId);
  // Counts exp on top of what the pet already has. With a limit of 100 and 90 reached, 10 more is
  // full and 9 is not. An empty text means there is no reason to stop.
  const bool isFull = pet && Rules() && pet->warship_intimacy + exp >= Rules()->limithigh;
  return isFull ? Localise("ID_PetAddIntimacyIsFull") : "";
}
void PetAddIntimacyUILogic::ShowExp() { mAllItemExpLabel->text = Localise("ID_AddIntimacyItemAllExp", mItems->Exp()); }

void PetAddIntimacyUILogic::OnClickUseButton() {
  const auto gifts = mItems->Chosen<TExpendItem>();
  if (gifts.empty()) return ShowToast(Localise("ID_PetAddIntimacyWndItemIsNull"), Refusal);
  SendToServerPokemonIntimacyItemUse(mCurSelectPetuId, gifts);
}
void PetAddIntimacyUILogic::OnReceivePokemonIntimacyUpdate(const TSM_POKEMON_INTIMACY_UPDATE& msg) {
  if (msg.pokemon_uid != mCurSelectPetuId) return;
  // Comes before ReloadDatas, so that the item list is built without the choice that was just
  // spent.
  mItems->Forget();
  ReloadDatas();
  // Played after ReloadDatas, because that sets the figure anew.
  mPetIcon->Play("happy", false);
  Replay(mHearts);
}
