// Marks pets, and tells what they would leave.
#include "crew/pets/gains/PetFreeWndUILogic.h"

#include <tuple>

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/player_names.h"
#include "crew/pets/PetUILogic.h"
#include "data/global/pets/pet_release.h"
#include "data/global/pets/pet_rules.h"
#include "data/global/pets/pet_sheet.h"
#include "data/global/pets/pets.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdWarship.h"

// The page lists pets through two filters, kind and stars, and lets the player mark some to let
// go. ReloadDatas drops marks of pets that no longer exist, applies the filters and ends in
// UpdatePetFreeItems, which redraws the rows and adds up what the marked ones would leave. A mark
// alone needs only that last step. Nothing is sent until the player agrees in the dialog.
const TemplateOf<PetFreeWndUILogic> kTemplate{"PetFrameSub/PetFreeWnd"};
const TabOf<PetUILogic> kTab{Type_FreeButton, "FreeButton", "ID_Pet_FreeButtonName", typeid(PetFreeWndUILogic)};

// The limit on marks, also shown as the second number of the counter.
constexpr std::size_t kMostAtOnce = 20;

void PetFreeWndUILogic::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  mPetNameScreening->onChosen = [this](int kind) { SetPetScreeningType(kind); };
}

// Those ashore come first, the plainest of them before all.
static List<Ref<PROTO_POKEMON::TPokemonData>> InOrder(int kind) {
  auto pets = PetsInOrder(std::uint32_t(kind));
  // Splits off the pets with no ship. The partition is stable, so those aboard keep the order of
  // PetsInOrder; the sort below touches only the ones ashore.
  const auto aboard = std::stable_partition(pets.begin(), pets.end(), [](auto& pet) { return pet->warshipid == 0; });
  std::sort(pets.begin(), aboard, [](auto& a, auto& b) {
    // Stars rise, but kind and uid fall, because a and b change sides for those two. One star
    // comes before three, and at equal stars kind 40 comes before kind 30. The uid settles the
    // remaining ties.
    return std::tuple(a->pokemon_starlv, b->pokemon_stdid, b->pokemon_uid) <
           std::tuple(b->pokemon_starlv, a->pokemon_stdid, a->pokemon_uid);
  });
  return pets;
}

void PetFreeWndUILogic::OnOpen(const Any&) {
  // Opening starts clean: marks go as well as both filters, while changing a filter later leaves
  // the marks.
  mTPetList.clear();
  mShownStars.clear();
  mCurScreeningTypeId = 0;
}
void PetFreeWndUILogic::Begin() { ShowUI(nullptr); }

void PetFreeWndUILogic::ReloadDatas() {
  // Done first, because the gains, the counter and the request all use this list as it stands; a
  // uid without a pet would be counted and sent with the others.
  std::erase_if(mTPetList, [](auto uid) { return !ValueAt(Datas<Pets>().PokemonDataDic, uid); });   // they have gone
  // InOrder has already applied the kind, so only the stars are left to test. No chosen stars
  // means that all pass.
  mPokemonDatas = Where(InOrder(mCurScreeningTypeId), [this](auto& pet) {
    return mShownStars.empty() || mShownStars.Contains(int(pet->pokemon_starlv));
  });
  mPetNameScreening->InitPetScreening(mCurScreeningTypeId);
  ShowStars();
  mNoPets.SetActive(mPokemonDatas.empty());
  UpdatePetFreeItems();
}
void PetFreeWndUILogic::ShowRow(FreePetItem& cell, int row) {
  const Pet& pet = *mPokemonDatas[std::size_t(row)];
  cell.UpdatePetFreeItem(pet, mTPetList.Contains(pet.pokemon_uid));
}
void PetFreeWndUILogic::FreePetItem::UpdatePetFreeItem(const Pet& pet, bool isMarked) {
  // Ship id 0 means that she is ashore; no row is looked up and the label is emptied, which also
  // clears what the cell showed for an earlier pet.
  const auto ship = pet.warshipid ? FindMetaData<StdWarship>(int(pet.warshipid)) : Row<StdWarship>();
  mUid = pet.pokemon_uid;
  mPetIcon->path = PathManager::GetPokemonPath(GetPokemonHeadIcon(pet));
  mPetName->text = PetNameOf(pet);
  mPetLevel->text = Localise("ID_UtilityLV_1", pet.pokemon_lv);
  mPetStar.SetActive(pet.pokemon_starlv > 0);
  mPetStar->spriteName = GameUtil::GetLevelStarSprint(int(pet.pokemon_starlv), false);
  mGround->spriteName = pet.pokemon_israre ? "S_orange" : "S_white";
  mPetEquip->text = ship ? Localise("ID_PetFreeItemEquipShip", ToText(ship->name)) : "";
  mRare.SetActive(pet.pokemon_israre);
  mIsLock.SetActive(pet.IsLock);
  mSelect.SetActive(isMarked);
  const auto props = PetPropsShown(pet);
  mPropertys.Fill(props.size(), [&](PetRandomAttrItem& line, int i) { line.UpdateInfo(*props[i]); });
}

// Filters

void PetFreeWndUILogic::ShowStars() {
  // The 0 is the toggle for all, and sorting keeps it in front since the others are above 0. Pets
  // with stars 2, 0, 5 and 2 give 0, 2, 5. The stars come from all pets of the kind, not the
  // filtered list, or choosing one star would remove the other toggles.
  List<int> stars{0};
  for (const auto& pet : PetsInOrder(std::uint32_t(mCurScreeningTypeId)))
    if (const int star = int(pet->pokemon_starlv); star > 0 && !stars.Contains(star)) stars.push_back(star);
  Sort(stars, std::less());
  mStars.Fill(stars.size(), [&](StarToggle& toggle, int i) {
    toggle.mStar = stars[i];
    toggle.mLabel->text = stars[i] ? Format("{0}★", stars[i]) : Localise("ID_ALL");
    toggle.mChosen.SetActive(stars[i] ? mShownStars.Contains(stars[i]) : mShownStars.empty());
  });
}
// Several stars can be chosen at once, and a second touch takes one out: with 2 and 3 chosen,
// touching 3 leaves 2. Taking out the last shows all again.
void PetFreeWndUILogic::OnStar(int star) {
  if (star == 0)
    mShownStars.clear();
  else if (std::erase(mShownStars, star) == 0)
    mShownStars.push_back(star);
  ReloadDatas();
}
void PetFreeWndUILogic::SetPetScreeningType(int kind) {
  mCurScreeningTypeId = kind;
  // Stars chosen for the former kind may not occur in the new one, so they are cleared; OnStar
  // also does the reload.
  OnStar(0);
}

// Marks

void PetFreeWndUILogic::Mark(std::uint32_t uid) {
  // Only a new mark can be refused. With 20 marked, a touch on a marked pet still takes her mark
  // away.
  if (!mTPetList.Contains(uid) && mTPetList.size() >= kMostAtOnce)
    return ShowToast(Localise("ID_PetFreeIsMax"), Refusal);
  // erase returns how many it removed, so 0 means that she wasn't marked and is added now.
  if (std::erase(mTPetList, uid) == 0) mTPetList.push_back(uid);
  UpdatePetFreeItems();
}
void PetFreeWndUILogic::UpdatePetFreeItems() {
  mPetGrid.Fill(mPokemonDatas.size());
  // Adds up every marked pet, including those that the filters hide at the moment.
  const auto items = GetDecomposeAllItem(mTPetList);
  mPetFreeGrid.Fill(items.size(), [&](SimpleItemBase& cell, int i) {
    cell.UpdateData(std::uint32_t(items[i].itemId), ToText(items[i].mCount));
  });
  mCount->text = Format("{0}/{1}", mTPetList.size(), kMostAtOnce);
  mStartFreeButton->isEnabled = !mTPetList.empty();
}
void PetFreeWndUILogic::OnClickStartFreeButton() {
  if (mTPetList.empty()) return;
  // Only the agreeing button is given Send; the marks stay as they are if the player cancels.
  ShowDialog(DialogData(Localise("ID_PetFreeWndFreeDesc", mTPetList.size()), Localise("ID_OK"),
                        {this, &PetFreeWndUILogic::Send}, Localise("ID_Cancel")));
}
