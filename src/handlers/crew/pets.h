// The player's pets: what they eat, wear and are called, and where they live. The state is in Datas<Pets>().
#pragma once
#include "engine/lang.h"

namespace PROTO_POKEMON {
// The fixed underlying type lets this header pass the enum by value without its definition. It
// must stay the same as in the definition, or the two declarations conflict.
enum ELotteryWay : std::int32_t;
// Declared only, which is enough for the references and Refs below. Code that reads the fields or
// builds one of these needs messages/PROTO_POKEMON.h.
struct TCM_POKEMON_REFINE;
struct TCM_POKEMON_REFINERY;
struct TExpendItem;
struct TSM_POKEMON_APPEND;
struct TSM_POKEMON_CHANGE;
struct TSM_POKEMON_DEL;
struct TSM_POKEMON_ERROR;
struct TSM_POKEMON_GET_AWARD;
struct TSM_POKEMON_INHERIT;
struct TSM_POKEMON_INTIMACY_UPDATE;
struct TSM_POKEMON_LOCK_UPDATE;
struct TSM_POKEMON_LOTTERY_INFO;
struct TSM_POKEMON_LV_UPDATE;
struct TSM_POKEMON_NAME_UPDATE;
struct TSM_POKEMON_SKIN;
struct TSM_POKEMON_STAR_UPDATE;
struct TSM_POKEMON_UPDATE_CHANGE_PROP;
}

// The Notifications are inline variables, so every source file that includes this header shares
// the same objects. They are raised after Datas<Pets>() has been updated.
inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceivePokemonAll;   // the whole list
// Raised once for a whole batch, whether the pets came singly or composed together.
inline Notification<const PROTO_POKEMON::TSM_POKEMON_APPEND&> OnDelegateReceivePokemonAppend;
// By now the pets have left PokemonDataDic, so listeners have just the uids to go by.
inline Notification<const PROTO_POKEMON::TSM_POKEMON_DEL&> OnDelegateReceivePokemonDel;
// This one and the star, intimacy, name and change Notifications come even when the uid is not
// held, so look the pet up and test it before use.
inline Notification<const PROTO_POKEMON::TSM_POKEMON_LV_UPDATE&> OnDelegatePokemonLvUpdate;
inline Notification<const PROTO_POKEMON::TSM_POKEMON_STAR_UPDATE&> OnDelegatePokemonStarUpdate;
inline Notification<const PROTO_POKEMON::TSM_POKEMON_INTIMACY_UPDATE&> OnDelegatePokemonIntimacyUpdate;
inline Notification<const PROTO_POKEMON::TSM_POKEMON_NAME_UPDATE&> OnDelegatePokemonNameUpdate;
inline Notification<const PROTO_POKEMON::TSM_POKEMON_LOCK_UPDATE&> OnReceiveServerPOKEMON_LOCK_UPDATE;
inline Notification<const PROTO_POKEMON::TSM_POKEMON_CHANGE&> OnDelegatePokemonChange;   // aboard, or ashore again
inline Notification<const PROTO_POKEMON::TSM_POKEMON_INHERIT&> OnDelegatePokemonInherit;
inline Notification<const PROTO_POKEMON::TSM_POKEMON_UPDATE_CHANGE_PROP&> OnReceivePokemonProps;
inline Notification<const PROTO_POKEMON::TSM_POKEMON_SKIN&> OnReceiveServerPOKEMON_SKIN;
// Comes for a refused claim too; is_success tells which.
inline Notification<const PROTO_POKEMON::TSM_POKEMON_GET_AWARD&> OnReceiveServerPOKEMON_GET_AWARD;
inline Notification<const PROTO_POKEMON::TSM_POKEMON_LOTTERY_INFO&> OnDelegatePokemonLotteryInfo;
// Comes after the player has been shown the error.
inline Notification<const PROTO_POKEMON::TSM_POKEMON_ERROR&> OnReceivePokemonRefused;

// `pet` is a pokemon_uid, `kind` a row of StdPokemonSpe.
using PetItems = List<Ref<PROTO_POKEMON::TExpendItem>>;
// pet and ship have the same type with a bool between them, so swapped ids would compile without
// complaint.
void SendToServerPokemonChange(std::uint32_t pet, bool isDown, std::uint32_t ship);
void SendToServerPokemonChangeName(std::uint32_t pet, const std::string& name);
void SendToServerPokemonUpstart(std::uint32_t pet, const PetItems& items);
void SendToServerPokemonEat(std::uint32_t pet, const PetItems& items);
void SendServerPOKEMON_LOCK(std::uint32_t pet);   // or unlocks it
void SendToServerPokemonInherit(std::uint32_t from, std::uint32_t to);
void SendToServerPokemonComposite(std::uint32_t kind);
void SendToServerPokemonFree(const List<std::uint32_t>& pets);
// Takes kinds where SendToServerPokemonFree takes pets, though both lists have the same type.
void SendToServerPokemonCompositeAll(const List<std::uint32_t>& kinds);
void SendServerPOKEMON_REFINE(const PROTO_POKEMON::TCM_POKEMON_REFINE& ask);
void SendServerPOKEMON_CHANGE_PROP_REPLACE(std::uint32_t pet);
void SendServerPOKEMON_REFINERY(const PROTO_POKEMON::TCM_POKEMON_REFINERY& ask);
void SendServerPOKEMON_CHANGE_PROP_REFINERY(std::uint32_t pet);
void SendServerPOKEMON_SKIN(std::uint32_t pet, std::uint32_t skin);   // 0: takes it off
void SendServerPOKEMON_GOT_AWARD_INFO();
void SendServerPOKEMON_GET_AWARD(std::uint32_t kind);
void SendToServerPokemonLotteryInfo();
// currency comes before item, and both are plain numbers, so the compiler will not catch a swap.
void SendToServerPokemonLottery(PROTO_POKEMON::ELotteryWay way, std::uint32_t currency, std::uint32_t item);
void SendToServerPokemonIntimacyItemUse(std::uint32_t pet, const PetItems& items);
}
