// Keeps the player's pets.
#include "handlers/crew/pets.h"

#include "core/doors/toasts.h"
#include "core/text/text_filter.h"
#include "data/global/pets/pet_sheet.h"
#include "data/global/pets/pets.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdPokemonSpe.h"
#include "ui/common/rewards.h"
using namespace PROTO_POKEMON;

// Pets live in Datas<Pets>().PokemonDataDic under their pokemon_uid, and the server's answers add,
// change or remove them there. A handler typically finds the pet with Held, writes the new values
// into it and then raises a Notification with the message, so listeners see the updated pet.
// Requests send and touch nothing kept; even a new name waits for the answer. Skins, awards and
// locks are passed to Datas<Pets>() to store, and the shop is kept there as the last message
// received.
inline namespace NetDataReceiver_Depot {
// Callers must test the result, as the uid may not be held. The update handlers write through it
// and never put the pet back, so they rely on it referring to the kept pet and not to a copy.
static Ref<TPokemonData> Held(std::uint32_t uid) { return ValueAt(Datas<Pets>().PokemonDataDic, uid); }
// A pet already held under the same uid is replaced whole. The pet must not be null.
static void Keep(const Ref<TPokemonData>& pet) { Datas<Pets>().PokemonDataDic[pet->pokemon_uid] = pet; }

static void OnReceivePokemonList(const TSM_POKEMON_LIST& msg) {
  // The list is complete, so the old pets go first; otherwise ones that are gone would linger.
  Datas<Pets>().PokemonDataDic.Clear();
  for (const auto& pet : msg.pokemon_list) Keep(pet);
  OnReceivePokemonAll();
}
static void OnReceivePokemonInfo(const TSM_POKEMON_INFO& msg) {
  // A message without a pet is ignored. Listeners are not told of this update.
  if (msg.pokemon_data) Keep(msg.pokemon_data);
}
// Besides storing the pets, notes each uid in NewPokemonId. Nothing checks whether a uid is there
// already, so a repeated one is noted again.
static void KeepNew(const List<Ref<TPokemonData>>& pets) {
  for (const auto& pet : pets) {
    Keep(pet);
    Datas<Pets>().NewPokemonId.push_back(pet->pokemon_uid);
  }
}
// The pets are stored before they are shown, and listeners hear last.
static void OnReceivePokemonAppend(const TSM_POKEMON_APPEND& msg) {
  KeepNew(msg.pokemon_data);
  for (const auto& pet : msg.pokemon_data) ShowNewPet(*pet);
  OnDelegateReceivePokemonAppend(msg);
}
// A pet without a row in StdPokemonSpe is left out of the toast, though KeepNew has already stored
// it.
static void ShowTogether(const List<Ref<TPokemonData>>& pets) {
  List<ToastData> rewards;
  for (const auto& pet : pets)
    if (FindMetaData<StdPokemonSpe>(int(pet->pokemon_stdid))) rewards.push_back(PrizeOf(*pet));
  ShowItemToast(rewards, false);
}
static void OnReceivePokemonComposeMul(const TSM_POKEMON_APPEND_MULT& msg) {
  KeepNew(msg.pokemon_data);
  // One pet gets its own display and several share a toast. An empty list also takes the second
  // way, with no rewards in it.
  if (msg.pokemon_data.size() == 1)
    ShowNewPet(*msg.pokemon_data[0]);
  else
    ShowTogether(msg.pokemon_data);
  // Repacked as a TSM_POKEMON_APPEND, so listeners handle one message type however the pets
  // arrived.
  OnDelegateReceivePokemonAppend({.pokemon_data = msg.pokemon_data});
}
static void OnReceivePokemonDel(const TSM_POKEMON_DEL& msg) {
  for (const std::uint32_t uid : msg.pokemon_uid)
    if (const auto pet = Held(uid)) {
      ShowToast(Localise("ID_PetDecDesc", PetNameOf(*pet)));
      Datas<Pets>().PokemonDataDic.Remove(uid);
    }
  OnDelegateReceivePokemonDel(msg);
}

// Sets the pattern for the updates below: the pet is changed if held, and the Notification is
// raised either way.
static void OnReceivePokemonLvUpdate(const TSM_POKEMON_LV_UPDATE& msg) {
  if (const auto pet = Held(msg.pokemon_uid)) {
    pet->pokemon_lv = msg.pokemon_lv;
    pet->pokemon_exp = msg.pokemon_exp;
  }
  OnDelegatePokemonLvUpdate(msg);
}
static void OnReceivePokemonStarUpdate(const TSM_POKEMON_STAR_UPDATE& msg) {
  if (const auto pet = Held(msg.pokemon_uid)) {
    pet->pokemon_starlv = msg.pokemon_star;
    pet->pokemon_starexp = msg.pokemon_starexp;
  }
  OnDelegatePokemonStarUpdate(msg);
}
static void OnReceivePokemonIntimacyUpdate(const TSM_POKEMON_INTIMACY_UPDATE& msg) {
  if (const auto pet = Held(msg.pokemon_uid)) {
    pet->warshipid = msg.warshipid;
    pet->warship_intimacy = msg.warship_intimacy;
  }
  OnDelegatePokemonIntimacyUpdate(msg);
}
static void OnReceivePokemonNameUpdate(const TSM_POKEMON_NAME_UPDATE& msg) {
  if (const auto pet = Held(msg.pokemon_uid)) pet->pokemon_name = msg.pokemon_name;
  OnDelegatePokemonNameUpdate(msg);
}
static void OnReceivePOKEMON_LOCK_UPDATE(const TSM_POKEMON_LOCK_UPDATE& msg) {
  Datas<Pets>().UpdatePOKEMON_Lock(msg);
  OnReceiveServerPOKEMON_LOCK_UPDATE(msg);
}
static void OnReceivePokemonChange(const TSM_POKEMON_CHANGE& msg) {
  if (const auto pet = Held(msg.pokemon_uid)) {
    pet->warshipid = msg.warshipid;
    pet->warship_intimacy = msg.warship_intimacy;
    // A warshipid other than 0 means the pet went aboard, 0 that it came down: 7 picks
    // ID_PokemonChangeUp, 0 picks ID_PokemonChangeDown.
    ShowToast(Localise(msg.warshipid ? "ID_PokemonChangeUp" : "ID_PokemonChangeDown", PetNameOf(*pet)));
  }
  OnDelegatePokemonChange(msg);
}
static void OnReceivePokemonInherit(const TSM_POKEMON_INHERIT& msg) {
  // Replaces the receiving pet only if it is already held, so this message never adds one. The
  // giving pet is not touched here.
  if (msg.to_pokemon_data && Held(msg.to_pokemon_data->pokemon_uid)) Keep(msg.to_pokemon_data);
  OnDelegatePokemonInherit(msg);
}
static void OnReceivePOKEMON_UPDATE_CHANGE_PROP(const TSM_POKEMON_UPDATE_CHANGE_PROP& msg) {
  Datas<Pets>().UpdatePOKEMON_UPDATE_CHANGE_PROP(msg);
  OnReceivePokemonProps(msg);
}

static void OnReceivePOKEMON_SKIN(const TSM_POKEMON_SKIN& msg) {
  Datas<Pets>().UpdatePokemonSkin(msg);
  OnReceiveServerPOKEMON_SKIN(msg);
}
static void OnReceivePOKEMON_SKIN_LIST(const TSM_POKEMON_SKIN_LIST& msg) { Datas<Pets>().UpdatePOKEMON_SKIN_LIST(msg); }
static void OnReceivePOKEMON_GOT_AWARD_INFO(const TSM_POKEMON_GOT_AWARD_INFO& msg) {
  Datas<Pets>().UpdatePOKEMON_GOT_AWARD_INFO(msg);
}
static void OnReceivePOKEMON_GET_AWARD(const TSM_POKEMON_GET_AWARD& msg) {
  if (msg.is_success) Datas<Pets>().UpdatePOKEMON_GET_AWARD(msg);   // refused, it can still be claimed
  // Raised for refusals as well, so listeners must look at is_success themselves.
  OnReceiveServerPOKEMON_GET_AWARD(msg);
}
static void OnReceivePokemonLotteryInfo(const TSM_POKEMON_LOTTERY_INFO& msg) {
  // The whole message is the shop's state; each new one overwrites the last before listeners are
  // told.
  Datas<Pets>().PokemonShop = msg;
  OnDelegatePokemonLotteryInfo(msg);
}
static void OnReceivePokemonError(const TSM_POKEMON_ERROR& msg) {
  ShowErrorMsg(msg.error);
  OnReceivePokemonRefused(msg);
}

void SendToServerPokemonChange(std::uint32_t pet, bool isDown, std::uint32_t ship) {
  Send(CM_POKEMON_CHANGE, {.pokemon_uid = pet, .isdown = isDown, .warshipid = ship});
}
void SendToServerPokemonChangeName(std::uint32_t pet, const std::string& name) {
  // The name is filtered before it leaves. The kept pet is renamed only by SM_POKEMON_NAME_UPDATE,
  // so what is shown is the server's version.
  Send(CM_POKEMON_CHANGE_NAME, {.pokemon_uid = pet, .pokemon_name = TextContentFilter::Instance().Replace(name)});
}
void SendToServerPokemonUpstart(std::uint32_t pet, const PetItems& items) {
  Send(CM_POKEMON_UPSTART, {.pokemon_uid = pet, .itemlist = items});
}
void SendToServerPokemonEat(std::uint32_t pet, const PetItems& items) {
  Send(CM_POKEMON_EAT, {.pokemon_uid = pet, .itemlist = items});
}
void SendServerPOKEMON_LOCK(std::uint32_t pet) { Send(CM_POKEMON_LOCK, {.pokemon_uid = pet}); }
void SendToServerPokemonInherit(std::uint32_t from, std::uint32_t to) {
  Send(CM_POKEMON_INHERIT, {.from_pokemon_uid = from, .to_pokemon_uid = to});
}
void SendToServerPokemonComposite(std::uint32_t kind) { Send(CM_POKEMON_COMPOSITE, {.pokemon_stdid = kind}); }
void SendToServerPokemonFree(const List<std::uint32_t>& pets) { Send(CM_POKEMON_FREE, {.pokemon_uid = pets}); }
void SendToServerPokemonCompositeAll(const List<std::uint32_t>& kinds) {   // the field is misnamed
  Send(CM_POKEMON_COMPOSITE_MULT, {.pokemon_uid = kinds});
}
void SendServerPOKEMON_REFINE(const TCM_POKEMON_REFINE& ask) { Send(CM_POKEMON_REFINE, ask); }
void SendServerPOKEMON_CHANGE_PROP_REPLACE(std::uint32_t pet) {
  Send(CM_POKEMON_CHANGE_PROP_REPLACE, {.pokemon_uid = pet});
}
void SendServerPOKEMON_REFINERY(const TCM_POKEMON_REFINERY& ask) { Send(CM_POKEMON_REFINERY, ask); }
void SendServerPOKEMON_CHANGE_PROP_REFINERY(std::uint32_t pet) {
  Send(CM_POKEMON_CHANGE_PROP_REFINERY, {.pokemon_uid = pet});
}
void SendServerPOKEMON_SKIN(std::uint32_t pet, std::uint32_t skin) {
  Send(CM_POKEMON_SKIN, {.pokemon_uid = pet, .pokemon_skin_stdid = skin});
}
void SendServerPOKEMON_GOT_AWARD_INFO() { Send(CM_POKEMON_GOT_AWARD_INFO); }
void SendServerPOKEMON_GET_AWARD(std::uint32_t kind) { Send(CM_POKEMON_GET_AWARD, {.pokemon_stdid = kind}); }
void SendToServerPokemonLotteryInfo() { Send(CM_POKEMON_LOTTERY_INFO); }
void SendToServerPokemonLottery(ELotteryWay way, std::uint32_t currency, std::uint32_t item) {
  // The one request here that waits; the rows with HideWaiting, for the lottery info and for
  // errors, end the wait. The fields are named in a different order from the parameters, so match
  // them by name.
  SendAndWait(CM_POKEMON_LOTTERY, {.lottery_way = way, .itemid = item, .currencytype = currency});
}
void SendToServerPokemonIntimacyItemUse(std::uint32_t pet, const PetItems& items) {
  Send(CM_POKEMON_INTIMACY_ITEM_USE, {.itemlist = items, .pokemonUid = pet});
}

const Handlers kPets{
    {SM_POKEMON_LIST, OnReceivePokemonList},
    {SM_POKEMON_INFO, OnReceivePokemonInfo},
    {SM_POKEMON_APPEND, OnReceivePokemonAppend},
    {SM_POKEMON_DELETE, OnReceivePokemonDel},
    {SM_POKEMON_LV_UPDATE, OnReceivePokemonLvUpdate},
    {SM_POKEMON_STAR_UPDATE, OnReceivePokemonStarUpdate},
    {SM_POKEMON_INTIMACY_UPDATE, OnReceivePokemonIntimacyUpdate},
    {SM_POKEMON_NAME_UPDATE, OnReceivePokemonNameUpdate},
    {SM_POKEMON_LOCK_UPDATE, OnReceivePOKEMON_LOCK_UPDATE},
    {SM_POKEMON_APPEND_MULT, OnReceivePokemonComposeMul},
    {SM_POKEMON_CHANGE, OnReceivePokemonChange},
    {SM_POKEMON_INHERIT, OnReceivePokemonInherit},
    {SM_POKEMON_UPDATE_CHANGE_PROP, OnReceivePOKEMON_UPDATE_CHANGE_PROP},
    {SM_POKEMON_SKIN, OnReceivePOKEMON_SKIN},
    {SM_POKEMON_SKIN_LIST, OnReceivePOKEMON_SKIN_LIST},
    {SM_POKEMON_GOT_AWARD_INFO, OnReceivePOKEMON_GOT_AWARD_INFO},
    {SM_POKEMON_GET_AWARD, OnReceivePOKEMON_GET_AWARD},
    {SM_POKEMON_LOTTERY_INFO, OnReceivePokemonLotteryInfo, HideWaiting},
    {SM_POKEMON_ERROR, OnReceivePokemonError, HideWaiting},
};
}
