// The player's pets (the servers call them pokemon), each aboard a ship or free; what they wear and which gave rewards.
#pragma once
#include "data/global/store.h"

namespace PROTO_POKEMON {
enum ELotteryWay : std::int32_t;
struct TLotteryInfo;
struct TPokemonData;
struct TSM_POKEMON_GET_AWARD;
struct TSM_POKEMON_GOT_AWARD_INFO;
struct TSM_POKEMON_LOCK_UPDATE;
struct TSM_POKEMON_LOTTERY_INFO;
struct TSM_POKEMON_SKIN;
struct TSM_POKEMON_SKIN_LIST;
struct TSM_POKEMON_UPDATE_CHANGE_PROP;
}
namespace PROTO_WARSHIP {
enum EFIGHT_CAPACITY_DETAIL : std::int32_t;
struct TPokemonCapatity;
}

inline namespace GlobalDatas {
struct Pets : Facet {
  using TPokemonData = PROTO_POKEMON::TPokemonData;

  Dict<std::uint32_t, Ref<TPokemonData>> PokemonDataDic;      // by pokemon_uid
  Ref<PROTO_POKEMON::TSM_POKEMON_LOTTERY_INFO> PokemonShop;   // draws; none: not told yet
  List<std::uint32_t> NewPokemonId;                           // gained since the warehouse last showed them
  Ref<PROTO_POKEMON::TSM_POKEMON_GOT_AWARD_INFO> PokemonGotAwardInfo;
  Dict<std::uint32_t, Ref<PROTO_WARSHIP::TPokemonCapatity>> PokemonCapatity;   // what each adds to fight capacity

  void UpdatePOKEMON_Lock(const PROTO_POKEMON::TSM_POKEMON_LOCK_UPDATE& msg);
  void UpdatePOKEMON_SKIN_LIST(const PROTO_POKEMON::TSM_POKEMON_SKIN_LIST& msg);
  void UpdatePokemonSkin(const PROTO_POKEMON::TSM_POKEMON_SKIN& msg);
  void UpdatePOKEMON_GOT_AWARD_INFO(const PROTO_POKEMON::TSM_POKEMON_GOT_AWARD_INFO& msg);
  void UpdatePOKEMON_GET_AWARD(const PROTO_POKEMON::TSM_POKEMON_GET_AWARD& msg);
  void UpdatePOKEMON_UPDATE_CHANGE_PROP(const PROTO_POKEMON::TSM_POKEMON_UPDATE_CHANGE_PROP& msg);
  void UpdatePokemonCapatity(const List<Ref<PROTO_WARSHIP::TPokemonCapatity>>& pets);

  // Kinds are StdPokemonSpe.
  Ref<TPokemonData> GetPokemonByShipId(std::uint32_t shipId) const;
  bool HavePetByStdId(std::uint32_t kind) const;
  List<std::uint32_t> GetHavePetStdIdList() const;   // each once
  int GetPetMaxStar(int kind) const;                 // of the best one; 0: the player has none
  int PokemonStdIDMaxStar(std::uint32_t kind) const { return GetPetMaxStar(kind); }
  bool PokemonClaimedReward(std::uint32_t kind) const;
  bool IsHavePokemonSkin(int skin) const { return mSkins.Contains(skin); }
  Ref<PROTO_POKEMON::TLotteryInfo> GetPokemonLotteryInfoByWay(PROTO_POKEMON::ELotteryWay way) const;
  int GetPokemonPropCapatity(std::uint32_t petUid, PROTO_WARSHIP::EFIGHT_CAPACITY_DETAIL type) const;

 private:
  List<std::uint32_t> mSkins;   // that the player owns
};
}
