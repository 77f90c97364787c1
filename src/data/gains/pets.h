// What pets give: one to the ship that it is aboard, and their collection to all of them.
#pragma once
#include <functional>

#include "data/tables/meta_data.h"

struct StdPokemonChangeProp;
struct StdPokemonCollect;
struct StdPokemonRanPropLib;
struct StdSkill;
namespace PROTO_POKEMON {
enum EnPropType : std::int32_t;
struct TPokemonData;
struct TPropInfo;
}

inline namespace GlobalDatas {
struct PetSkillUnLockData {
  Row<StdSkill> skill;
  int unlockStar = 0;
  bool isHighlit = false;   // by the skin that the pet wears
};
List<PetSkillUnLockData> PetSkillsOf(const PROTO_POKEMON::TPokemonData& pet);
List<PetSkillUnLockData> PetSkillsOfKind(int kind);
int GetPetSkillLevel(const PROTO_POKEMON::TPokemonData& pet, int skill);   // with what its intimacy adds
struct PetStarStep {   // what each star takes from the one before, and from the pet
  int star = 0, needExp = 0, needLevel = 0;
};
List<PetStarStep> PetStarSteps(int kind);

using PetProps = List<Ref<PROTO_POKEMON::TPropInfo>>;
PetProps GetProps(const PROTO_POKEMON::TPokemonData& pet, const List<PROTO_POKEMON::EnPropType>& types);
PetProps PetPropsShown(const PROTO_POKEMON::TPokemonData& pet);                    // the extra one if earned
int GetStdPokemonChangePropColor(const StdPokemonChangeProp& prop, float value);   // 3 to 6; 7: beyond them
bool HaveExtraProp(
    const PROTO_POKEMON::TPokemonData& pet);   // all of its properties, four or more, are of the best grade
Ref<PROTO_POKEMON::TPropInfo> GetExtraProp(const PROTO_POKEMON::TPokemonData& pet);   // aptitudevalue 1: it has it
struct PetPropReading {   // how the value of a property is to be read
  int property = 0, passiveSkill = 0, kind = 0;
  bool isRare = false;
  float least = 0, most = 0;
};
PetPropReading ReadingOf(const PROTO_POKEMON::TPropInfo& prop);
PetPropReading ReadingOf(const StdPokemonRanPropLib& row);

struct PetGain {
  int property = 0;
  float value = 0;            // not converted yet
  int skill = 0, level = 1;   // in place of a property
};
List<PetGain> GainsOfPet(const PROTO_POKEMON::TPokemonData& pet);

struct PetReward {   // what it adds to the pay of a battle
  enum { Experience = 1, Gold, Points, Honour };
  int kind = 0;
  float percent = 0;
};
List<PetReward> PetRewardsOf(const PROTO_POKEMON::TPokemonData& pet);

// Groups of kinds give properties when enough of them have enough stars. `starsOf` is the best pet of a kind.
using StarsOfKind = std::function<int(int kind)>;
struct PetCollectProp {
  int NeedStar = 0, NeedNum = 0, PropID = 0, PropMode = 0, PropValue = 0;
  bool IsVaild = false;   // he has it
};
List<int> StarsOfPetGroup(const Row<StdPokemonCollect>& group, const StarsOfKind& starsOf);
bool HasPetGroupProp(const Row<StdPokemonCollect>& group, const StarsOfKind& starsOf, int needStar, int needNum);
List<PetCollectProp> PropsOfPetGroup(const Row<StdPokemonCollect>& group, const StarsOfKind& starsOf);
List<PetCollectProp> PetGroupPropsInForce(const StarsOfKind& starsOf);   // each property once with the sum
}
