// The rules of pets: what their properties are worth, what they are made of, and how they look.
#pragma once
#include "core/lookups/ui_source_data.h"
#include "data/gains/pets.h"
#include "data/global/store.h"

struct CostItem;
struct StdPokemonCollect;
struct StdPokemonSkinBase;
namespace PROTO_POKEMON {
enum EPokemonSex : std::int32_t;
enum EnPropType : std::int32_t;
struct TPokemonData;
struct TPropInfo;
}

inline namespace GlobalDatas {
// Refining a pet replaces its properties, but for those whose places are locked. None of these changes the pet.
int GetMaxPokemomChangePropColor(const PROTO_POKEMON::TPokemonData& pet, const List<int>& lockIndex);   // 0: no result
PetProps GetRefineryProps(const PROTO_POKEMON::TPokemonData& pet, const List<int>& lockIndex);
int FindPropIndex(const PROTO_POKEMON::TPokemonData& pet,
                  const PROTO_POKEMON::TPropInfo& prop);   // -1: it has none like it
int IsRare(const PROTO_POKEMON::TPropInfo& prop);
int SortProps(const PROTO_POKEMON::TPropInfo& a, const PROTO_POKEMON::TPropInfo& b);   // below 0: a is rarer

CostItem PetTokens(int kind);   // that it is composed of; mCount 0: it can't be
bool PetCanCompose(std::uint32_t kind);
bool HavePetCanCom();             // of any kind that is shown
bool PetShopHaveCostFreeItem();   // a ticket for a draw

List<Row<StdPokemonSkinBase>> GetPokemonSkins(std::uint32_t kind);
std::string GetPokemonHeadIcon(const PROTO_POKEMON::TPokemonData& pet);
UISourceData GetPokemonBigPic(std::uint32_t kind, PROTO_POKEMON::EPokemonSex sex, bool isRare, std::uint32_t skinId);

List<PetCollectProp> PokemonPropDatas(int groupId);
List<PetCollectProp> PokemonPropsInForce();   // of all groups, each property once with the sum
std::string TextOf(const PetCollectProp& prop, const std::string& format = "{0} {1}{2}");   // name, value, unit
bool VaildPetGroupProp(int needStar, int needNum, const Row<StdPokemonCollect>& group);
int GetPetGroupMaxStar(const Row<StdPokemonCollect>& group);   // that all of them have
}

// For the lobby's button, and whoever else asks
bool HasPetNews();
