// Reads the rules of draws, and writes properties as the workshop shows them.
#include "data/global/pets/pet_workshop.h"

#include "core/text/colours.h"
#include "core/text/numbers.h"
#include "data/gains/property_values.h"
#include "data/global/pets/pet_rules.h"
#include "data/global/player/money.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdPokemonChangeExpend.h"
#include "tables/StdPokemonChangeProp.h"
#include "tables/StdPokemonItem.h"
#include "tables/StdPokemonRanPropLib.h"
#include "tables/StdPokemonSpe.h"
#include "tables/StdPropShow.h"
#include "tables/StdSkill.h"
#include "tables/StdTap.h"
using namespace PROTO_POKEMON;

// Works out what a draw of properties costs and writes properties as lines for display. Refit and
// refinery share their code: a PetRoll holds member pointers to the columns of StdPokemonItem in
// which the two differ, and CostOfPetRoll reads the card through them. PetLineOf writes one
// property that a pet has, PetLineBook the whole range of those its card allows. Both go through
// DrawnName and DrawnValue, so drawn properties look alike in either.
const PetRoll GlobalDatas::kPetRefit{"Refine",
                                     EnPropType_TemRefine,
                                     PROTO_WARSHIP::PokemonRefineProp,
                                     &StdPokemonItem::LockMaxNum,
                                     &StdPokemonItem::AttributeMaxNum,
                                     &StdPokemonItem::Change_Expend_Logic_id};
// The values are matched to the fields of PetRoll by position. The last three have the same type,
// so swapping two of them would compile and read the wrong column.
const PetRoll GlobalDatas::kPetRefinery{"Refinery",
                                        EnPropType_Refinery,
                                        PROTO_WARSHIP::PokemonRefineryProp,
                                        &StdPokemonItem::AttributeLockMaxNum,
                                        &StdPokemonItem::AttributeLockMaxNum,
                                        &StdPokemonItem::RefineAttribute_Expend_Logic_id};

// Goes from the pet to its kind and from there to the item of that kind, as the pet's record is
// only asked for its kind. The result is empty if either row is missing, so callers test it.
Row<StdPokemonItem> GlobalDatas::PetCardOf(const TPokemonData& pet) {
  const auto kind = FindMetaData<StdPokemonSpe>(int(pet.pokemon_stdid));
  return kind ? FindMetaData<StdPokemonItem>(kind->itemid) : Row<StdPokemonItem>();
}
Cost GlobalDatas::CostOfPetRoll(const PetRoll& roll, const TPokemonData& pet, int locks) {
  const auto card = PetCardOf(pet);
  const auto row =
      card ? FindMetaData<StdPokemonChangeExpend>(locks + (*card).*roll.costs * 1000) : Row<StdPokemonChangeExpend>();
  if (!row) return {};
  const CostItem items[] = {{row->ChangeItem1ID, row->ChangeItem1Num},
                            {row->ChangeItem2ID, row->ChangeItem2Num},
                            {row->ChangeItem3ID, row->ChangeItem3Num},
                            {row->ChangeItem4ID, row->ChangeItem4Num},
                            {row->ChangeItem5ID, row->ChangeItem5Num}};
  List<CostItem> needed;
  for (const CostItem& item : items) {
    // The first place without an item ends the list, so places after a gap are not counted.
    if (item.itemId < 1) break;
    needed.push_back(item);
  }
  return Cost(row->ChangeCurrencyType, row->ChangeCurrencyNum, needed);
}

// Lines

static Colour4 OrdinaryColour(bool isRare) { return isRare ? ColourOf(0xfc, 0xda, 0x88) : ColourOf(0xdd, 0xf1, 0xfb); }
// A range of no width counts as full, as there is nothing better to get. Otherwise, from 10 to 50,
// a value of 40 gives 30 / 40 = 0.75, and values outside the range are held to 0 or 1.
static float ShareOf(float value, float least, float most) {
  return most > least ? std::clamp((value - least) / (most - least), 0.f, 1.f) : 1;
}

// Writes a property of type None. Hundredths of a per cent are divided by 100 here, so 1250
// becomes 12.5; other values are converted by the helpers that know the property.
static PetLine FoundLine(const StdPokemonRanPropLib& row, float value) {
  constexpr int kHundredths = 2;   // PropType: hundredths of a per cent
  const auto show = FindMetaData<StdPropShow>(row.propid);
  return {.name = show ? ToText(show->Name) : "",
          .value = row.PropType == kHundredths
                       ? Format("{0}%", GameUtil::Round(value / 100, 2))
                       : Format("{0}{1}", GameUtil::PropShownValue(row.propid, value), GameUtil::PropUnit(row.propid)),
          .share = ShareOf(value, row.min, row.max),
          .isRare = row.israre == 1,
          .colour = OrdinaryColour(row.israre == 1)};
}
static std::string DrawnValue(const StdPokemonChangeProp& row, float value) {
  // A row with a Type holds a skill level instead of an amount, so it gets no conversion and no
  // unit.
  if (row.Type) return Format("LV{0}", std::lrint(value));
  const auto show = FindMetaData<StdPropShow>(row.PropID);
  if (!show) return "";
  // A Conversion of 0 is taken as 1, as multiplying by it would show each value as 0.
  return Format("{0}{1}", GameUtil::Round(value * (show->Conversion ? show->Conversion : 1), 2), show->Display);
}
static std::string DrawnName(const StdPokemonChangeProp& row) {
  // The skill is looked up only for rows with a Type. If there is none, the name of the property
  // is used instead.
  if (const auto skill = row.Type ? FindMetaData<StdSkill>(row.AddPassiveID1) : Row<StdSkill>())
    return ToText(skill->name);
  const auto show = FindMetaData<StdPropShow>(row.PropID);
  return show ? ToText(show->Name) : "";
}
static Colour4 GetAttrColor(const StdPokemonChangeProp& row, float value) {
  // The first colour belongs to grade 3, so grade 5 takes the entry at 5 - 3 = 2. The list covers
  // grades 3 to 7; a new grade needs a colour here as well.
  constexpr int kFirst = 3;
  static constexpr Colour4 kGrades[] = {ColourOf(0x64, 0xd9, 0xff),
                                        ColourOf(0xf7, 0xa3, 0xff),
                                        ColourOf(0xff, 0xa4, 0x43),
                                        ColourOf(0xff, 0x37, 0x37),
                                        {1, 1, 1, 1}};
  return kGrades[GetStdPokemonChangePropColor(row, value) - kFirst];
}
PetLine GlobalDatas::PetLineOf(const TPropInfo& prop) {
  const float value = prop.propvalue2;
  // The type decides which table propid belongs to, so it must be tested before any lookup. An
  // unknown id gives a default line with empty texts.
  if (prop.proptype == EnPropType_None) {
    const auto row = FindMetaData<StdPokemonRanPropLib>(int(prop.propid));
    return row ? FoundLine(*row, value) : PetLine();
  }
  const auto row = FindMetaData<StdPokemonChangeProp>(int(prop.propid));
  if (!row) return {};
  return {.name = DrawnName(*row),
          .value = DrawnValue(*row, value),
          .share = ShareOf(value, float(row->MinValue), float(row->MaxValue)),
          .isRare = row->RareProp == 1,
          .colour = GetAttrColor(*row, value)};
}

// Scales the best score by MinValue / MaxValue to get the lowest one. With 30, 40 and a best score
// of 200, least is 30 * 10000 / 40 = 7500, and the range runs from 150 to 200. The product is made
// in 64 bits, since a MinValue above 214748 would overflow 32. A MaxValue of 0 gives a lower end
// of 0 instead of a division by zero.
static std::string ScoreRange(const StdPokemonChangeProp& row) {
  constexpr int kOrdinary = 60002, kRare = 60102;
  const auto tap = FindMetaData<StdTap>(row.RareProp == 1 ? kRare : kOrdinary);
  constexpr int kWhole = 10000;
  const float best = tap ? tap->value : 0;
  const std::int64_t least = row.MaxValue ? std::int64_t(row.MinValue) * kWhole / row.MaxValue : 0;
  return Format("{0}~{1}", int(best * float(least) / kWhole), best);
}
List<PetLine> GlobalDatas::PetLineBook(const TPokemonData& pet) {
  const auto card = PetCardOf(pet);
  if (!card) return {};
  auto rows = RowsWhere<StdPokemonChangeProp>(
      [&](auto& row) { return row.PropLibraryID == card->AttributeWareID && row.IsShow == 0; });
  Sort(rows, [](auto& a, auto& b) { return a->RareProp > b->RareProp; });
  List<PetLine> lines;
  for (const auto& row : rows)
    lines.push_back(
        {.name = DrawnName(*row),
         .value = Format("{0}~{1}", DrawnValue(*row, float(row->MinValue)), DrawnValue(*row, float(row->MaxValue))),
         .score = ScoreRange(*row),
         .isRare = row->RareProp == 1,
         .colour = OrdinaryColour(row->RareProp == 1)});
  return lines;
}
