// Properties of pets that are rolled anew. The old ones count until the captain keeps the others.
#include "data/tables/queries.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdPokemonChangeExpend.h"
#include "tables/StdPokemonChangeProp.h"
#include "tables/StdPokemonItem.h"
#include "tables/StdPokemonRanPropLib.h"
#include "tables/StdPokemonSpe.h"
#include "tools/standin/servers/topics/crew/pets.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/once.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_POKEMON;
using namespace PROTO_ERROR;

namespace standin {
using Lines = List<Ref<TPropInfo>>;

// Lines that a pet came with are None, and kept ones are Refine. The other two types are offers
// that wait for his decision and do not count.
static bool IsCurrent(const TPropInfo& line) {
  return line.proptype == EnPropType_None || line.proptype == EnPropType_Refine;
}
static Lines LinesOf(const TPokemonData& pet, EnPropType type) {   // None: those that count, of both types
  Lines lines;
  // The list shares the pet's own lines instead of copying them, so a change to one of them shows
  // in the pet. Their order stays.
  for (const auto& line : pet.pokemon_prop)
    if (type == EnPropType_None ? IsCurrent(*line) : line->proptype == type) lines.push_back(line);
  return lines;
}

// Scores

static float ScoreOf(const TPropInfo& line) {
  constexpr float kOrdinary = 10, kRare = 25;   // as the rules' book says
  if (line.proptype == EnPropType_None) {
    const auto row = GetMetaData<StdPokemonRanPropLib>(int(line.propid));
    // Lines it came with have a table of their own and reach half of an ordinary score: 100 of at
    // most 200 is worth 2.5. A missing row or maximum gives 0.
    return row && row->max > 0 ? kOrdinary / 2 * line.propvalue2 / row->max : 0;
  }
  const auto row = GetMetaData<StdPokemonChangeProp>(int(line.propid));
  if (!row || row->MaxValue <= 0) return 0;
  // At 80 of at most 100 a rare line is worth 20 and an ordinary one 8.
  return (row->RareProp ? kRare : kOrdinary) * line.propvalue2 / float(row->MaxValue);
}
static Ref<PROTO_WARSHIP::TCapacityDetail> Score(const TPokemonData& pet, PROTO_WARSHIP::EFIGHT_CAPACITY_DETAIL type,
                                                 EnPropType lines) {
  float sum = 0;
  for (const auto& line : LinesOf(pet, lines)) sum += ScoreOf(*line);
  // Rounding waits for the sum, so small parts of several lines are not lost: 2.4 and 2.4 make 5.
  return PROTO_WARSHIP::TCapacityDetail{.Type = type, .FightCapacity = std::uint32_t(std::lround(sum))};
}
void TellPetScores(Room& room, std::uint32_t uid) {
  using namespace PROTO_WARSHIP;
  const auto pet = Pet(room, uid);
  if (!pet) return;
  // The total is the score of the lines that count. Both offers appear in the details alone, so
  // that he can compare, and an offer that is not there scores 0.
  const auto now = Score(*pet, PokemonRandProp, EnPropType_None);
  room.Send(SM_FIGHT_CAPACITY_WARSHIP_DETAIL,
            {.PokemonCapatitys = {
                 TPokemonCapatity{.PokemonUID = uid,
                                  .FightCapacity = now->FightCapacity,
                                  .CapacityDetails = {now, Score(*pet, PokemonRefineProp, EnPropType_TemRefine),
                                                      Score(*pet, PokemonRefineryProp, EnPropType_Refinery)}}}});
}
static void Tell(Room& room, const TPokemonData& pet) {
  room.Send(SM_POKEMON_UPDATE_CHANGE_PROP, {.pokemon_uid = pet.pokemon_uid, .Props = pet.pokemon_prop});
  // The scores follow the new lines, as they are reckoned from them.
  TellPetScores(room, pet.pokemon_uid);
}

// Rolls

static float ValueOf(const StdPokemonChangeProp& row) {   // low ones are likelier
  const float luck = std::uniform_real_distribution<float>(0, 1)(gChance);
  // Luck is raised to the power of one and a half, which pulls it down. A luck of 0.25 becomes
  // 0.125, so between 100 and 200 it gives 113. The result stays within the row's limits.
  return float(row.MinValue) + std::round(float(row.MaxValue - row.MinValue) * luck * std::sqrt(luck));
}
static Ref<TPropInfo> AnyLine(const StdPokemonItem& card) {
  const auto rows = RowsWhere<StdPokemonChangeProp>(
      [&](auto& row) { return row.PropLibraryID == card.AttributeWareID && row.IsShow == 0; });
  const auto& row = Drawn(rows);
  // The type is left open here, and OfferLines sets it.
  return TPropInfo{.propid = std::uint32_t(row->ID), .propvalue2 = ValueOf(*row)};
}
static bool PayForRoll(Room& room, int scheme, std::size_t locks) {
  // The row's number joins the scheme and the number of locks: scheme 2 with 3 locks is row 2003.
  // A number of locks without a row is refused.
  const auto cost = FindMetaData<StdPokemonChangeExpend>(scheme * 1000 + int(locks));
  if (!cost) {
    RefusePet(room, eError_Pokemon_DataError);
    return false;
  }
  // Money is checked before the items go, or he could lose them on a roll that he can't pay for.
  if (!CanPay(room, std::uint32_t(cost->ChangeCurrencyType), std::uint32_t(cost->ChangeCurrencyNum))) {
    RefusePet(room, eError_GoldLack);
    return false;
  }
  std::map<std::uint32_t, std::uint32_t> items{{cost->ChangeItem1ID, cost->ChangeItem1Num}};
  if (cost->ChangeItem2ID > 0) items[std::uint32_t(cost->ChangeItem2ID)] = std::uint32_t(cost->ChangeItem2Num);
  return TakeForPet(room, items, eError_ItemStuffLack) &&
         Pay(room, std::uint32_t(cost->ChangeCurrencyType), std::uint32_t(cost->ChangeCurrencyNum));
}
static Row<StdPokemonItem> CardOf(const TPokemonData& pet) {
  const auto kind = GetMetaData<StdPokemonSpe>(int(pet.pokemon_stdid));
  // An empty row, for an unknown kind, stops both kinds of roll.
  return kind ? GetMetaData<StdPokemonItem>(kind->itemid) : Row<StdPokemonItem>();
}
static bool IsLocked(const TPokemonData& pet, const Ref<TPropInfo>& line, const List<std::uint32_t>& places) {
  // Places count through the pet's whole list, offers included. They are not checked here, so
  // AreThere must have passed them.
  return std::ranges::any_of(places, [&](auto place) { return pet.pokemon_prop[place] == line; });
}
// Locked lines are in the roll too, at their places.
static void OfferLines(Room& room, TPokemonData& pet, Lines roll, EnPropType type) {
  // An earlier offer of the same type gives way, so there is one at most. The lines that count and
  // an offer of the other type stay.
  std::erase_if(pet.pokemon_prop, [=](auto& line) { return line->proptype == type; });
  for (const auto& line : roll) {
    line->proptype = type;
    pet.pokemon_prop.push_back(line);
  }
  Tell(room, pet);
}
static bool AreThere(Room& room, const TPokemonData& pet, const List<std::uint32_t>& places, int most) {
  // Repeated places count towards the limit here, though the price counts them once. No locks at
  // all is sound too.
  const bool isSound = int(places.size()) <= most &&
                       std::ranges::all_of(places, [&](auto place) { return place < pet.pokemon_prop.size(); });
  if (!isSound) RefusePet(room, eError_Pokemon_LockPropNotExist);
  return isSound;
}

static void Refit(Room& room, const TCM_POKEMON_REFINE& ask) {
  const auto pet = Pet(room, ask.pokemon_uid);
  const auto card = pet ? CardOf(*pet) : Row<StdPokemonItem>();
  // The card is empty if the pet is, so testing it covers both before the pet is used.
  if (!card || !AreThere(room, *pet, ask.LockPropIndex, card->LockMaxNum)) return;
  if (!PayForRoll(room, card->Change_Expend_Logic_id, Once(ask.LockPropIndex).size())) return;
  // The roll has a line for each one that counts, and fresh ones fill it up to the card's number:
  // three lines with a maximum of five get two more.
  Lines roll;
  for (const auto& line : LinesOf(*pet, EnPropType_None)) {
    line->islock = IsLocked(*pet, line, ask.LockPropIndex);
    // A locked line goes in as a copy. OfferLines marks the lines of the roll as an offer, and the
    // original must go on counting.
    roll.push_back(line->islock ? Ref<TPropInfo>(TPropInfo(*line)) : AnyLine(*card));
  }
  while (int(roll.size()) < card->AttributeMaxNum) roll.push_back(AnyLine(*card));
  OfferLines(room, *pet, roll, EnPropType_TemRefine);
}
static void Refine(Room& room, const TCM_POKEMON_REFINERY& ask) {
  const auto pet = Pet(room, ask.pokemon_uid);
  const auto card = pet ? CardOf(*pet) : Row<StdPokemonItem>();
  if (!card || !AreThere(room, *pet, ask.LockPropIndex, card->AttributeLockMaxNum)) return;
  const Lines now = LinesOf(*pet, EnPropType_None);
  // A line that the pet came with has its number from another table, so there is no range here to
  // roll it in. He must keep a refit first.
  if (std::ranges::any_of(now, [](auto& line) { return line->proptype == EnPropType_None; }))
    return RefusePet(room, eError_Pokemon_DataError);
  if (!PayForRoll(room, card->RefineAttribute_Expend_Logic_id, Once(ask.LockPropIndex).size())) return;
  Lines roll;
  for (const auto& line : now) {
    // The property itself stays and only its value is rolled, over the row's whole range, so it
    // can also turn out lower. A locked line keeps its value.
    TPropInfo rolled = *line;
    if (!IsLocked(*pet, line, ask.LockPropIndex))
      rolled.propvalue2 = ValueOf(*GetMetaData<StdPokemonChangeProp>(int(line->propid)));
    roll.push_back(rolled);
  }
  OfferLines(room, *pet, roll, EnPropType_Refinery);
}

static void Keep(Room& room, std::uint32_t uid, EnPropType type) {
  const auto pet = Pet(room, uid);
  if (!pet) return;
  const Lines roll = LinesOf(*pet, type);
  // There is nothing to keep if no roll of this type is waiting.
  if (roll.empty()) return RefusePet(room, eError_Pokemon_DataError);
  // The roll becomes the whole list, so the old lines go, and so does an offer of the other type.
  // The lines are shared, so marking them Refine below makes them count in the pet.
  pet->pokemon_prop = roll;
  for (const auto& line : roll) line->proptype = EnPropType_Refine;
  Tell(room, *pet);
}
static void KeepRefit(Room& room, const TCM_POKEMON_CHANGE_PROP_REPLACE& ask) {
  Keep(room, ask.pokemon_uid, EnPropType_TemRefine);
}
static void KeepRefined(Room& room, const TCM_POKEMON_CHANGE_PROP_REFINERY& ask) {
  Keep(room, ask.pokemon_uid, EnPropType_Refinery);
}

const Answers kPetsWorkshop{{CM_POKEMON_REFINE, Refit},
                            {CM_POKEMON_CHANGE_PROP_REPLACE, KeepRefit},
                            {CM_POKEMON_REFINERY, Refine},
                            {CM_POKEMON_CHANGE_PROP_REFINERY, KeepRefined}};
}
