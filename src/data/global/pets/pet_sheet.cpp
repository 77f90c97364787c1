// Reads a pet's record with the rules of its kind.
#include "data/global/pets/pet_sheet.h"

#include <cmath>
#include <tuple>

#include "core/device/game_prefs.h"
#include "core/text/numbers.h"
#include "data/global/pets/pet_rules.h"
#include "data/global/pets/pets.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdPokemonLvlExper.h"
#include "tables/StdPokemonRanProp.h"
#include "tables/StdPokemonRanPropLib.h"
#include "tables/StdPokemonSpe.h"
#include "tables/StdPropShow.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
using GameUtil::Round, GameUtil::RoundEx;
using namespace PROTO_POKEMON;

// Turns one pet's record and the table rows of its kind into names, order and texts for display.
// KindOf finds the row by pokemon_stdid, and a missing row leads to empty texts or zeros instead
// of a failure. The order is made from a key per pet, which also reads the ship it is aboard and
// the pinned uid kept in GamePrefs. Properties go through ReadingOf first, so a single property
// and the ranges of a whole library are written from the same reading.
static Row<StdPokemonSpe> KindOf(const TPokemonData& pet) {
  return FindMetaData<StdPokemonSpe>(int(pet.pokemon_stdid));
}
std::string GlobalDatas::PetKindName(int kind) {
  const auto row = FindMetaData<StdPokemonSpe>(kind);
  return row ? ToText(row->name) : "";
}
std::string GlobalDatas::PetNameOf(const TPokemonData& pet) {
  const std::string own = ToText(pet.pokemon_name);
  return own.empty() ? PetKindName(int(pet.pokemon_stdid)) : own;
}

// Handed to Growth as a function, so that it can ask for the need of other levels too. A level
// without a row needs 0.
static std::int64_t NeedAt(int level) {
  const auto row = FindMetaData<StdPokemonLvlExper>(level);
  return row ? row->needexper : 0;
}
Growth GlobalDatas::GrowthOf(const TPokemonData& pet) {
  const auto kind = KindOf(pet);
  return {int(pet.pokemon_lv), pet.pokemon_exp, kind ? kind->UpLimitLevel : 0, NeedAt, 1};
}

// The order

std::uint32_t GlobalDatas::PinnedPet() {
  // A negative stored value reads as 0, which stands for no pinned pet.
  return std::uint32_t(std::max(0, GamePrefs::GetIntValue(PrefsType_PetTopUId, 0)));
}
void GlobalDatas::PinPet(std::uint32_t uid) { GamePrefs::SetIntValue(PrefsType_PetTopUId, int(uid)); }

// Tuples compare from left to right, so a later field counts only when all before it are equal: a
// pet aboard goes before a free one however many stars that has. A ship that can't be found gives
// level -1, which puts its pet after those on ships of level 0 and up. The uid comes last and
// differs for each pet, so no two places are equal.
static auto PlaceOf(const TPokemonData& pet) {   // the highest comes first
  const auto ship = pet.warshipid ? Datas<Warships>().GetWarship(int(pet.warshipid)) : nullptr;
  const auto row = ship ? ship->GetStdWarship() : Row<StdWarship>();
  return std::tuple(pet.pokemon_uid == PinnedPet(), pet.warshipid != 0, row ? row->level : -1, pet.pokemon_starlv,
                    pet.pokemon_stdid, pet.pokemon_lv, pet.pokemon_israre, pet.pokemon_uid);
}
List<Ref<TPokemonData>> GlobalDatas::PetsInOrder(std::uint32_t kind) {
  using Place = decltype(PlaceOf(std::declval<const TPokemonData&>()));
  // Each place is worked out once, before sorting, so that comparisons don't look up ships and the
  // stored pin again and again.
  List<std::pair<Place, Ref<TPokemonData>>> places;
  for (const auto& [uid, pet] : Datas<Pets>().PokemonDataDic)
    if (kind == 0 || pet->pokemon_stdid == kind) places.push_back({PlaceOf(*pet), pet});
  Sort(places, [](auto& a, auto& b) { return a.first > b.first; });
  List<Ref<TPokemonData>> pets;
  for (const auto& [place, pet] : places) pets.push_back(pet);
  return pets;
}

// Plays the star steps forward with the experience the pet has plus what it would eat. With 3
// steps, star 1 and 150 experience, a step to star 2 for 120 leaves 30; if star 3 needs 200, that
// is too little and the text is empty, as more is still of use. The number of steps is taken as
// the highest star.
std::string GlobalDatas::WhyNoMoreStarExp(const TPokemonData& pet, std::int64_t eaten) {
  const auto steps = PetStarSteps(int(pet.pokemon_stdid));
  std::int64_t exp = pet.pokemon_starexp + eaten;
  int star = int(pet.pokemon_starlv);
  for (const PetStarStep& step : steps) {
    if (star >= int(steps.size())) break;
    // Checked before the experience, so a pet whose level is too low for the next star is refused
    // even while that star's experience isn't full.
    if (int(pet.pokemon_lv) < step.needLevel) return Localise("ID_PetFosterWndStarLevelLimit", step.needLevel);
    if (step.star != star + 1) continue;
    if (exp < step.needExp) return "";
    exp -= step.needExp;
    star = step.star;
  }
  // A kind without steps ends here with an empty text; without the first test, its 0 steps would
  // count as all stars reached.
  return !steps.empty() && star >= int(steps.size()) ? Localise("ID_PetFosterWndStarIsMax") : "";
}

// Properties

std::string GlobalDatas::PetBaseValues(const TPokemonData& pet) {
  static constexpr const char* kNames[] = {"ID_EPokemonProp_exp", "ID_EPokemonProp_coin", "ID_EPokemonProp_war",
                                           "ID_EPokemonProp_honor"};
  std::string line;
  for (const auto& [kind, percent] : PetRewardsOf(pet))
    if (kind <= int(std::size(kNames)))
      line += Format("{0} {1}%          ", Localise(kNames[kind - 1]), Round(percent, 2));
  return line;
}

constexpr int kWhole = 1,
              kHundredths = 2;   // kind: as it is; hundredths of a per cent; others: as the property is shown
static std::string PropName(const PetPropReading& reading) {
  const auto show = FindMetaData<StdPropShow>(reading.property);
  return show ? Format(reading.isRare ? "★{0}:" : "{0}:", show->Name) : "";
}

PetPropText GlobalDatas::PetPropTextOf(const TPropInfo& prop) {
  const PetPropReading reading = ReadingOf(prop);
  PetPropText text{.name = PropName(reading), .isRare = reading.isRare};
  const float value = prop.propvalue2, range = reading.most - reading.least;
  // From 100 to 300, a value of 250 gives 150 / 200 = 0.75. When both ends are equal the share
  // stays at its default of 1, which also avoids a division by zero.
  if (range > 0) text.share = std::clamp((value - reading.least) / range, 0.f, 1.f);
  // A passive skill is tested first and overrides the kind: its name replaces that of the
  // property, and the value is read as a level, rounded to a whole number.
  if (const auto skill = FindMetaData<StdSkill>(reading.passiveSkill)) {
    text.name = skill->name;
    text.value = Format("LV{0}", std::lrint(value));
  } else if (reading.kind == kHundredths)
    text.value = Format("{0}%", Round(value / 100, 2));
  else
    text.value =
        Format("{0}{1}", GameUtil::PropShownValue(reading.property, value), GameUtil::PropUnit(reading.property));
  return text;
}

static std::string RangeOf(const PetPropReading& reading) {
  if (reading.kind == kWhole) return Format("{0}~{1}", reading.least, reading.most);
  if (reading.kind == kHundredths)
    return Format("{0}%~{1}%", Round(reading.least / 100, 2), Round(reading.most / 100, 2));
  const auto show = FindMetaData<StdPropShow>(reading.property);
  if (!show) return "";
  // Both ends go through the same conversion and rounding, so they share the unit that follows
  // them.
  const auto shown = [&](float value) { return RoundEx(value * show->Conversion, 2); };
  return Format("{0}{1}~{2}{3}", shown(reading.least), show->Display, shown(reading.most), show->Display);
}
List<PetPropText> GlobalDatas::PetPropRanges(int kind, int sex) {
  List<PetPropText> ranges;
  // The key joins both numbers: kind 12 with sex 1 is row 1201. The row names the library whose
  // properties are listed, in the order of their Id.
  const auto library = FindMetaData<StdPokemonRanProp>(kind * 100 + sex);
  if (!library) return ranges;
  for (const auto& row :
       SortedBy(&StdPokemonRanPropLib::Id, RowsWhere(&StdPokemonRanPropLib::propgroupID, library->RanPropLibId))) {
    const PetPropReading reading = ReadingOf(*row);
    ranges.push_back({.name = PropName(reading), .value = RangeOf(reading), .isRare = reading.isRare});
  }
  return ranges;
}
