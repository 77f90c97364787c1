// Collects what the server gives in one go, and chooses the screen that shows it.
#include "ui/common/rewards/item_batch.h"

#include "core/device/path_manager.h"
#include "core/doors/lobby.h"
#include "data/global/pets/pet_rules.h"
#include "data/tables/meta_data.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_SUPPORT_OFFICER.h"
#include "tables/StdMemberCEquipItem.h"
#include "tables/StdPokemonSpe.h"
#include "tables/StdSupportOfficer.h"
#include "ui/common/rewards.h"
#include "ui/framework/screen.h"

// Pets go before everything else and take the other rewards along. Equipment or an officer gets
// its own screen only if it is the sole reward; one officer among three toasts is shown in the
// common list.
static void ShowBox(const ItemBatch& batch) {
  const bool isOne = batch.toasts.size() == 1;
  if (!batch.pets.empty())
    OpenByName("PetGetUILogic", NewPets{batch.pets, batch.toasts});
  else if (isOne && batch.equips.size() == 1)
    OpenByName("CommanderGetUILogic", batch.equips);
  else if (isOne && batch.officers.size() == 1)
    OpenByName("SupportOfficerGetUILogic", batch.officers);
  else
    ShowItemToast(batch.toasts);
}

// A type other than these three shows nothing.
static void Show(const ItemBatch& batch, EItemShowType type) {
  if (type == EShowType_All) ShowItemToast(batch.toasts);
  if (type == EShowType_Box) ShowBox(batch);
  if (type == EShowType_Pokemon) OpenByName("PetOpenDoorUILogic", NewPets{batch.pets, batch.toasts});
}

// The start opens the batch, and the ShowNew functions add to it instead of opening screens. The
// end closes it and shows it by the given type.
void OnReceiveItemShow(bool is_start, EItemShowType type) {
  ItemBatch& collected = Datas<ItemBatch>();
  collected.isOpen = is_start;
  if (is_start) {
    collected.pets.clear();
    return collected.equips.clear();
  }   // it may begin twice: the rest stays
  // The batch is taken out whole before anything is shown, so that what comes from now on can't
  // mix with it.
  const ItemBatch batch = std::exchange(collected, ItemBatch());
  // This type shows nothing by itself: the toasts are put aside with their time, for whoever calls
  // TakeItemsLeft() soon enough.
  if (type == EShowType_NULL) {
    Datas<ItemsLeft>().toasts = batch.toasts;
    Datas<ItemsLeft>().at = gClock.seconds;
    return;
  }
  // The batch is captured by value, since the screen may open long after this function has
  // returned.
  if (!batch.toasts.empty()) WhenAshore([=] { Show(batch, type); });
}
// Start and end both throw away what was collected, so whatever comes between them is never shown.
void OnReceiveItemRemoveShow(bool is_start) {
  Datas<ItemBatch>() = ItemBatch();
  Datas<ItemBatch>().isOpen = is_start;
}
// What was put aside is removed in any case, but given only within a second: left at 12.0, it is
// returned at 12.8 and lost at 13.5.
List<ToastData> TakeItemsLeft() {
  constexpr double kTogether = 1;   // seconds: the answer comes right behind its items
  const ItemsLeft left = std::exchange(Datas<ItemsLeft>(), ItemsLeft());
  return gClock.seconds - left.at <= kTogether ? left.toasts : List<ToastData>();
}
void ShowItemsLeft() {
  const List<ToastData> toasts = TakeItemsLeft();
  if (!toasts.empty()) WhenAshore([=] { ShowItemToast(toasts); });
}
// The server won't tell any more: what has come is shown.
void EndItemShow() {
  if (Datas<ItemBatch>().isOpen) OnReceiveItemShow(false, EShowType_All);
}

static ToastData OneOf(int itemId) { return {.mItemToastData = ItemToastData{.itemId = itemId, .mNumber = 1}}; }

// The pet must have a row in StdPokemonSpe, which is read unasked here; ShowNewPet() tests for it
// first.
ToastData PrizeOf(const PROTO_POKEMON::TPokemonData& pet) {
  ToastData prize = OneOf(GetMetaData<StdPokemonSpe>(pet.pokemon_stdid)->itemid);
  prize.mItemToastData->picture = PathManager::GetPokemonPath(GetPokemonHeadIcon(pet));
  return prize;
}
void ShowNewPet(const PROTO_POKEMON::TPokemonData& pet) {
  ItemBatch& batch = Datas<ItemBatch>();
  if (!batch.isOpen) return WhenAshore([id = pet.pokemon_uid] { OpenByName("PetGetUILogic", NewPets{{id}, {}}); });
  // The batch gets the pet twice: its id for the pets' own screens, and a toast for the list of
  // rewards.
  batch.pets.push_back(pet.pokemon_uid);
  if (GetMetaData<StdPokemonSpe>(pet.pokemon_stdid)) batch.toasts.push_back(PrizeOf(pet));
}

// One has a screen of its own, several are shown as rewards.
template <class Thing>
static void ShowNew(const List<Ref<Thing>>& things, List<Ref<Thing>>& collected, const char* screen,
                    int (*itemOf)(const Thing&)) {
  List<ToastData> toasts;
  // A thing without an item makes no toast, though it is still collected or given to its own
  // screen below.
  for (const Ref<Thing>& thing : things)
    if (const int item = itemOf(*thing)) toasts.push_back(OneOf(item));
  ItemBatch& batch = Datas<ItemBatch>();
  // collected must be a list of this same batch, so that things and toasts are gathered, and later
  // taken out, together.
  if (batch.isOpen) {
    collected.insert(collected.end(), things.begin(), things.end());
    batch.toasts.insert(batch.toasts.end(), toasts.begin(), toasts.end());
  } else if (things.size() < 2) {
    // The things are copied into the lambda, as the caller's list may be gone when the player is
    // ashore.
    WhenAshore([=] { OpenByName(screen, things); });
  } else {
    WhenAshore([=] { ShowItemToast(toasts); });
  }
}

// 0 says that there is no item to show, and ShowNew() then leaves out the toast; ItemOfOfficer()
// keeps to the same.
static int ItemOfEquip(const PROTO_MEMBER::TMemberEquipInfo& equip) {
  const auto kind = GetMetaData<StdMemberCEquipItem>(equip.EquipStdID);
  return kind ? kind->PropID : 0;
}
void ShowNewCommanderEquips(const List<Ref<PROTO_MEMBER::TMemberEquipInfo>>& equips) {
  ShowNew(equips, Datas<ItemBatch>().equips, "CommanderGetUILogic", ItemOfEquip);
}

static int ItemOfOfficer(const PROTO_SUPPORT_OFFICER::TSupportOfficerData& officer) {
  const auto kind = GetMetaData<StdSupportOfficer>(officer.SuOfficerStdid);
  return kind ? kind->Itemid : 0;
}
void ShowNewSupportOfficers(const List<Ref<PROTO_SUPPORT_OFFICER::TSupportOfficerData>>& officers) {
  ShowNew(officers, Datas<ItemBatch>().officers, "SupportOfficerGetUILogic", ItemOfOfficer);
}
