// Shows pets, and asks for what the player wants for them.
#include "crew/pets/PetWarehouseUILogic.h"

#include "core/doors/pets.h"
#include "core/doors/toasts.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/ui_sound_player.h"
#include "crew/pets/PetChangeNameUILogic.h"
#include "crew/pets/PetUILogic.h"
#include "crew/pets/growing/PetFosterWndUILogic.h"
#include "crew/pets/growing/PetInheritWndUILogic.h"
#include "data/global/pets/pet_rules.h"
#include "data/global/pets/pets.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdPokemonGlobel.h"
#include "tables/StdPokemonUpLevelItem.h"
#include "tables/StdWarship.h"
#include "ui/framework/objects.h"
#include "ui/framework/touch.h"
using namespace PROTO_POKEMON;

// Everything on the page hangs on mCurSelectPetuId: ReloadDatas rebuilds the list, settles which
// pet is selected and then draws her, and clicks, filters and server events all come back to it.
// The right side holds either attributes or skins, switched by ShowSkins. Feeding is previewed
// locally through Preview, while Feed, the lock and the skins send requests whose answers arrive
// as events. Selected pets are looked up by uid each time, so one that has gone is simply not
// found.
const TemplateOf<PetWarehouseUILogic> kTemplate{"PetFrameSub/PetWarehouseFrame"};
const TabOf<PetUILogic> kTab{Type_PetButton, "PetButton", "ID_Pet_PetButtonName", typeid(PetWarehouseUILogic)};

constexpr int kLevelUpSound = 107;

void PetWarehouseUILogic::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  mPetNameScreening->onChosen = [this](int kind) { SetPetScreeningType(kind); };
  mLevelUpEffect.SetActive(false);
  mFoodList.SetActive(false);
  ShowSkins(false);
}
void PetWarehouseUILogic::OnOpen(const Any&) {
  mCurScreeningTypeId = 0;
  // No pet has uid 0, so the next ShowPetList selects the first in the list. Until then ShowSkins
  // can only switch the panels, as it finds no pet to draw.
  mCurSelectPetuId = 0;
  mFoodList.SetActive(false);
  ShowSkins(false);
}

Ref<TPokemonData> PetWarehouseUILogic::SelectedPet() const {
  return ValueAt(Datas<Pets>().PokemonDataDic, mCurSelectPetuId);
}

void PetWarehouseUILogic::ReloadDatas() {
  // Must come first: it may change the selected uid, on which the rest of this method depends.
  ShowPetList();
  const bool hasPets = !mPokemonDatas.empty();
  mPethouse.SetActive(hasPets);
  mPetSimpleInfo.SetActive(hasPets);
  mViews.SetActive(hasPets);
  mNoPets.SetActive(!hasPets);
  StandsFor(*mRoot, mCurSelectPetuId);
  if (const auto pet = SelectedPet()) ShowPet(*pet);
}

// The list

void PetWarehouseUILogic::ShowPetList() {
  mPokemonDatas = PetsInOrder(std::uint32_t(mCurScreeningTypeId));
  // A filter that matches nothing falls back to all pets, so the list is empty only when the
  // player has none. The filter is reset before InitPetScreening is told of it.
  if (mPokemonDatas.empty()) {
    mPokemonDatas = PetsInOrder();
    mCurScreeningTypeId = 0;
  }   // the last of its kind has gone
  // The test looks among all pets, not just the listed ones. A selected pet of kind 3 therefore
  // stays on show while the list is filtered to kind 5; only a missing one is replaced by the
  // first listed.
  if (!SelectedPet()) mCurSelectPetuId = mPokemonDatas.empty() ? 0 : mPokemonDatas[0]->pokemon_uid;
  std::erase(Datas<Pets>().NewPokemonId, mCurSelectPetuId);   // he has seen it now
  mPetNameScreening->InitPetScreening(mCurScreeningTypeId);
  const auto rules = FindMetaData<StdPokemonGlobel>(1);
  if (rules) mPethouseTitleLabel->text = Localise("ID_MyPethouseTitle", mPokemonDatas.size(), rules->NumUpLimit);
  mPetItems.Fill(mPokemonDatas.size());
}
void PetWarehouseUILogic::ShowPetItem(PetItem& cell, int place) {
  const TPokemonData& pet = *mPokemonDatas[std::size_t(place)];
  cell.UpdateInfo(pet, pet.pokemon_uid == mCurSelectPetuId);
}
void PetWarehouseUILogic::OnClickPetItem(std::uint32_t uid) {
  mCurSelectPetuId = uid;
  // The food list folds up when another pet is chosen, so it has to be opened anew for her.
  mFoodList.SetActive(false);
  ReloadDatas();
}
void PetWarehouseUILogic::SetPetScreeningType(int kind) {
  mCurScreeningTypeId = kind;
  ReloadDatas();
}

// The chosen one

void PetWarehouseUILogic::ShowPet(const TPokemonData& pet) {
  mPetFace->Show(pet);
  const auto ship = pet.warshipid ? FindMetaData<StdWarship>(int(pet.warshipid)) : Row<StdWarship>();
  mPetEquip->text = ship ? Localise("ID_PetWarehouseEquip", ToText(ship->name)) : "";
  mIsLocked.SetActive(pet.IsLock);
  // Set directly and not through PlayPetUpLevel, so moving from a pet of level 5 to one of level
  // 30 makes no level-up sound.
  mPetLevel = int(pet.pokemon_lv);
  ShowExp(GrowthOf(pet));
  ShowFood();
  // The worn skin is drawn first, because the skins panel may then draw the one being tried on
  // over it. In the other order each refresh would undo the preview.
  RefreshPetBigIcon(pet.pokemon_skinid);
  mPetSkin.IsActive() ? mPetSkin->Show(pet) : mPetAttr->Show(pet);
}
void PetWarehouseUILogic::RefreshPetBigIcon(std::uint32_t skin) {
  const auto pet = SelectedPet();
  if (!pet) return;
  const UISourceData picture = GetPokemonBigPic(pet->pokemon_stdid, pet->pokemon_sex, pet->pokemon_israre, skin);
  mPetFigure->figure = picture.ResName;
  mPetBg->path = "Gui/Textures/" + picture.Param;
  // Only some pictures name a full-screen background in Param2; without one the node is hidden, so
  // that the last pet's background doesn't linger.
  mFullScreen.SetActive(!picture.Param2.empty());
  mFullScreen->path = "Gui/Textures/2048/PetSkinBg/" + picture.Param2;
  GameUtil::CreateParticle2(mSkinEffect, picture.Param1);
}
void PetWarehouseUILogic::ShowSkins(bool isShown) {
  // Panels and buttons are switched even when there is no pet; only the drawing below needs one.
  // The worn skin is restored to the big picture on the way, which ends a preview when the player
  // leaves the skins.
  isShown ? mPetAttr->HideUI() : mPetSkin->HideUI();
  isShown ? mPetSkin->ShowUI() : mPetAttr->ShowUI();
  mSkinButton.SetActive(!isShown);
  mRecycleButton.SetActive(isShown);
  const auto pet = SelectedPet();
  if (!pet) return;
  RefreshPetBigIcon(pet->pokemon_skinid);
  isShown ? mPetSkin->Show(*pet) : mPetAttr->Show(*pet);
}
void PetWarehouseUILogic::OnPetSkin(const TSM_POKEMON_SKIN& msg) {
  // Forgetting comes before the reload, so that Show takes her for another pet and selects what
  // she now wears. News of a different pet leaves the current preview alone.
  if (msg.pokemon_uid == mCurSelectPetuId) mPetSkin->ForgetChoice();
  ReloadDatas();
}

// Feeding

void PetWarehouseUILogic::ShowFood() {
  const auto food = EveryRow<StdPokemonUpLevelItem>();
  mFoodItems.Fill(food.size(), [&](PetFoodItem& cell, int i) { cell.ShowItem(food[i]->Id, food[i]->exper); });
}
void PetWarehouseUILogic::ShowExp(const Growth& growth) {
  // A need of 0 stands for a full pet: the label says so and the bar is filled, without a division
  // by zero. Otherwise 30 of 120 reads 30/120 and fills the bar to 0.25.
  const std::int64_t need = growth.IsFull() ? 0 : growth.need(growth.level);
  mPetLevelValue->text = Localise("ID_UtilityLV_1", growth.level);
  mProgressBarValue->text = need ? Format("{0}/{1}", growth.exp, need) : Localise("ID_PetLevelFull");
  mProgressBar->Set(need ? float(growth.exp) / float(need) : 1);
}
bool PetWarehouseUILogic::Preview(std::int64_t exp) {
  const auto pet = SelectedPet();
  if (!pet) return true;
  // Counted from her stored growth and not from the last preview, so exp is the whole gain so far:
  // after 100 and then 50 more, pass 150. With no pet the answer is true, as if she could take no
  // more.
  const Growth then = GrowthOf(*pet).After(exp);
  ShowExp(then);
  PlayPetUpLevel(then.level);
  return then.IsFull();
}
void PetWarehouseUILogic::PlayPetUpLevel(int level) {
  // Each new level sounds once. If a preview has already gone from 5 to 6, the server's 6 finds no
  // change and stays silent.
  if (std::exchange(mPetLevel, level) == level) return;
  UISoundPlayer::PlayUISound(kLevelUpSound);
  Replay(mLevelUpEffect);
}
void PetWarehouseUILogic::Feed(int item, int count) {
  // She shows her joy at once, without waiting for the server's answer.
  mPetFigure->Play("happy", false);
  SendToServerPokemonEat(mCurSelectPetuId, {TExpendItem{.ItemID = std::uint32_t(item), .Count = std::uint32_t(count)}});
}
void PetWarehouseUILogic::OnPetLevel(const TSM_POKEMON_LV_UPDATE& msg) {
  // Before the reload, since ShowPet overwrites mPetLevel with the stored level and the comparison
  // would then find nothing new.
  if (msg.pokemon_uid == mCurSelectPetuId) PlayPetUpLevel(int(msg.pokemon_lv));
  ReloadDatas();
}

// Buttons

void PetWarehouseUILogic::OnClickFoodButton() { mFoodList.SetActive(!mFoodList.IsActive()); }
void PetWarehouseUILogic::OnClickPetLock() { SendServerPOKEMON_LOCK(mCurSelectPetuId); }
void PetWarehouseUILogic::OnClickSetTopButton() {
  PinPet(mCurSelectPetuId);
  // The list is fetched and filled again after the pin; the selection stays on the same pet.
  ReloadDatas();
  ShowToast(Localise("ID_PetWarehouseHasSetTop"));
}
void PetWarehouseUILogic::OnClickCollect() { OpenByName("PetCollectUILogic"); }
void PetWarehouseUILogic::OnClickChangeNameButton() { Open<PetChangeNameUILogic>(int(mCurSelectPetuId)); }
void PetWarehouseUILogic::OnAddIntimacyButton() { ShowPetAddIntimacy(mCurSelectPetuId); }
void PetWarehouseUILogic::OnClickInheritButton() { Open<PetInheritWndUILogic>(mCurSelectPetuId); }
void PetWarehouseUILogic::OnClickFosterButton() { Open<PetFosterWndUILogic>(mCurSelectPetuId); }
