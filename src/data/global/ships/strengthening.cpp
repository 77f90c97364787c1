// Adds up what was developed, and what could be.
#include "data/global/ships/strengthening.h"

#include "data/gains/member_properties.h"
#include "data/global/crew/commander_equips.h"
#include "data/global/crew/members.h"
#include "data/global/items/extra_parts.h"
#include "data/global/items/part_properties.h"
#include "data/global/pets/pets.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/ship_skills.h"
#include "data/global/ships/skill_runes.h"
#include "data/global/ships/special_devices.h"
#include "data/global/ships/star_maps.h"
#include "data/tables/queries.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_SKILL.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "messages/PROTO_STARMAP.h"
#include "tables/StdExtraPart.h"
#include "tables/StdKeepsake.h"
#include "tables/StdMemberCEquip.h"
#include "tables/StdMemberCEquipItem.h"
#include "tables/StdMemberProp.h"
#include "tables/StdPokemonSpe.h"
#include "tables/StdRunesSkill.h"
#include "tables/StdRunesSkillParam.h"
#include "tables/StdSkill.h"
#include "tables/StdSpecialDevice.h"
#include "tables/StdStarAtlas.h"
#include "tables/StdStarCardQuality.h"
#include "tables/StdStarCardSpecies.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"
using Progress = CapacityProgress;

// Measures development as a pair of sums: the most that can be reached and what is reached now.
// The functions take the limit from a table row and the current value from the player's own data,
// and a missing row gives a limit of 0. Those that end in OrStillToBeHad turn an empty sum into 0
// of 1. Share gives 0 for both, but a caller that looks at Max can tell nothing to develop from
// something not yet had.
static void Add(Progress& sum, float most, float current) {
  sum.Max += most;
  sum.Cur += current;
}
// Cur is dropped together with the empty Max, so the result is exactly 0 of 1 even if Cur had
// grown while the limits were missing.
static Progress OrStillToBeHad(const Progress& sum) { return sum.Max > 0 ? sum : Progress{.Max = 1}; }

Progress GlobalDatas::GetShipCapacityProgress(const AWarship& ship) {
  // Without a row the rank is still reported, but Max stays 0 and Share gives 0 instead of
  // dividing by it.
  const auto row = ship.GetStdWarship();
  return {float(row ? row->rank_max : 0), float(ship.Rank())};
}

constexpr int kGreatWeapon = 6;   // stars
// One rank weighs as much as ten levels, so level 7 at rank 2 gives 27. Limits and current values
// must both go through here to stay comparable.
static float StepsOf(int level, int rank) { return float(level + 10 * rank); }
Progress GlobalDatas::GetShipWeaponCapacity(const AWarship& ship) {
  Progress sum;
  for (const auto& weapon : ship.GetInstalledWeapons()) {
    // An empty place in the list gives an empty row and adds to neither sum.
    const auto row = weapon ? weapon->GetStdWeapon() : Row<StdWeapon>();
    if (!row) continue;
    const float most = StepsOf(row->max_level10, row->rank10);
    // A six-star weapon adds its limit to both sums whatever its level, so it never pulls the
    // share down. What it really reached is counted by GetShipWeaponRebuildCapacity.
    Add(sum, most, row->star == kGreatWeapon ? most : StepsOf(weapon->Level(), weapon->Rank()));
  }
  return sum;
}
Progress GlobalDatas::GetShipWeaponRebuildCapacity(const AWarship& ship) {   // of all, what the great ones reached
  // Max covers every weapon that has a row, while only six-star ones add to Cur. With two weapons
  // of 110 steps each, one of them six-star at level 5 and rank 3, the result is 35 of 220.
  Progress sum{.Max = GetShipWeaponCapacity(ship).Max};
  for (const auto& weapon : ship.GetInstalledWeapons()) {
    const auto row = weapon ? weapon->GetStdWeapon() : Row<StdWeapon>();
    if (row && row->star == kGreatWeapon) sum.Cur += StepsOf(weapon->Level(), weapon->Rank());
  }
  return sum;
}

// A part counts its quality, and the colour of each property.
using PROTO_EXTRAPART::ExtraPartUnit;
// The row is read without a check, so the caller must have found it already.
static Progress OfPart(const ExtraPartUnit& part, const Row<StdExtraPart>& row) {
  constexpr int kBestColour = 6;
  Progress sum{float(row->qualitymax), float(part.rank)};
  // The columns are read from 1 upward and the first value below 1 ends the count, so a pool
  // behind a gap wouldn't be seen. A qualitymax of 5 with three pools gives 5 + 3 * 6 = 23.
  for (int i = 1; NumberedColumn(row, "propertypool_id", i) >= 1; ++i) sum.Max += kBestColour;
  for (const auto& property : part.props) sum.Cur += float(ShipUnitsUtil::QualityOf(*property, int(part.rank)));
  return sum;
}
Progress GlobalDatas::GetShipSubPartCapacity(const AWarship& ship) {
  Progress sum;
  const auto parts = Datas<ExtraParts>().GetExtraPartsSubListByShipId(ship.StdWarshipID());
  // A ship without a row fails the condition at once, which leaves the sum empty and the result at
  // 0 of 1.
  for (int slot = 1; ship.GetStdWarship() && slot <= 4; ++slot) {
    const int type = NumberedColumn(ship.GetStdWarship(), "PartType_", slot);
    const auto part = std::find_if(parts.begin(), parts.end(), [=](const Ref<ExtraPartUnit>& part) {
      const auto row = GetMetaData<StdExtraPart>(part->stdpartid);
      // Slots are matched by part type, and the first part of that type is taken. The test for
      // type > 0 keeps a slot without a type from matching a part whose type is 0.
      return type > 0 && row && row->type == type;
    });
    // An unfilled slot adds nothing to Max either, so the share speaks only of the parts that are
    // fitted.
    if (part == parts.end()) continue;
    // The search above accepted only parts with a row, so this second lookup finds one, as OfPart
    // needs.
    const Progress own = OfPart(**part, GetMetaData<StdExtraPart>((*part)->stdpartid));
    Add(sum, own.Max, own.Cur);
  }
  return OrStillToBeHad(sum);
}
Progress GlobalDatas::GetShipPetCapacity(const AWarship& ship) {
  constexpr int kMostStars = 5;
  const auto pet = Datas<Pets>().GetPokemonByShipId(ship.StdWarshipID());
  const auto row = pet ? GetMetaData<StdPokemonSpe>(pet->pokemon_stdid) : Row<StdPokemonSpe>();
  // Levels and stars weigh the same here: level 30 with 2 stars, under an UpLimitLevel of 60,
  // gives 32 of 65.
  return OrStillToBeHad(
      row ? Progress{float(row->UpLimitLevel + kMostStars), float(pet->pokemon_lv + pet->pokemon_starlv)} : Progress());
}
Progress GlobalDatas::GetShipSpecialDeviceCapacity(const AWarship& ship) {
  const auto device = Datas<SpecialDevices>().GetShipEquipedDevice(ship.StdWarshipID());
  const auto row = device ? device->GetStdSpecialDevice() : Row<StdSpecialDevice>();
  // The device is read only when its row was found, and a row can be found only through a device,
  // so no second null check is needed.
  return OrStillToBeHad(
      row ? Progress{float(row->max_level + row->max_star), float(device->Level() + device->DeviceInfo->deviceStart)}
          : Progress());
}

Progress GlobalDatas::GetShipSkillCapacity(int shipType) {   // of the chosen team
  const auto& skills = Datas<ShipSkills>();
  // The selected group is one lower than skill_team in the table: group 0 matches team 1.
  const int team = int(skills.GetCurSelectSkillGroup(shipType)) + 1;
  Progress sum;
  for (const std::uint32_t id : skills.mSkillShow) {
    const auto row = GetMetaData<StdSkill>(id);
    if (!row || row->apply_warshiptype != shipType || row->skill_team != team) continue;
    // Despite its name, the call's result is used as the player's own record of the skill, and
    // null means there is none. Such a skill still adds its limit, so it lowers the share.
    const auto own = skills.IsNotHaveSkill(id);
    Add(sum, float(row->max_level + row->max_rank), own ? float(own->skill_rank + own->skill_level) : 0);
  }
  return sum;
}
Progress GlobalDatas::GetShipSkillRunesCapacity(int shipType) {
  constexpr int kMostStars = 3;
  // The limit is the Param of this row, not the 3 itself.
  const auto stars = GetMetaData<StdRunesSkillParam>(kMostStars);
  Progress sum;
  for (const auto& row : RowsWhere(&StdRunesSkill::type, shipType)) {
    // Each rune skill of the type adds to Max, whether or not the player has a slot for it.
    const auto slot = Datas<SkillRunes>().GetSlotInfoWithSkillID(row->Skillid);
    Add(sum, float(stars ? stars->Param : 0), slot ? float(slot->SlotStar) : 0);
  }
  return sum;
}

static void AddMember(Progress& sum, const PROTO_MEMBER::TMemberProp& member) {
  const auto row = GetMetaData<StdMemberProp>(member.std_id);
  const int stages = row ? row->max_stage : 0;
  // Levels and stages are added as equals. Without a row the stages count 0, but the level limit
  // still comes from GetMemberMaxlevel.
  Add(sum, float(MemberHelp::GetMemberMaxlevel(member) + stages), float(member.level + member.stage));
}
Progress GlobalDatas::GetShipMemberCapacity(int shipType) {
  Progress sum;
  // Members are asked for with one less than the ship type, so type 1 asks for 0. The three
  // functions for the commander do the same.
  for (const auto& member : Datas<Members>().GetMemberPropList(shipType - 1, true)) AddMember(sum, *member);
  return OrStillToBeHad(sum);
}
Progress GlobalDatas::GetShipCommonderCapacity(int shipType) {
  Progress sum;
  if (const auto leader = Datas<Members>().GetServiceCommonder(shipType - 1)) AddMember(sum, *leader);
  return OrStillToBeHad(sum);
}

using Slots = List<Ref<PROTO_MEMBER::TMemberSlot>>;
static Slots FilledSlotsOf(const Ref<PROTO_MEMBER::TMemberProp>& leader) {
  const auto slots = leader ? Datas<CommanderEquips>().GetCommanderEquipSlotInfo(leader->obj_id) : nullptr;
  // A slot is filled when its EquipSID isn't empty. Without a commander or slot data the list is
  // empty, so callers needn't check for null.
  return slots ? Where(slots->EquipInfo, [](auto& slot) { return !slot->EquipSID.Get().empty(); }) : Slots();
}
Progress GlobalDatas::GetShipCommonderEauipCapacity(int shipType) {
  const auto leader = Datas<Members>().GetServiceCommonder(shipType - 1);
  // No commander gives 0 of 1, since one can still be had. A commander whose row is missing or
  // opens no slots gives a Max of 0 instead.
  if (!leader) return OrStillToBeHad({});
  const auto row = GetMetaData<StdMemberCEquip>(leader->std_id);
  return {float(row ? row->OpenSlotCnt : 0), float(FilledSlotsOf(leader).size())};
}
Progress GlobalDatas::GetShipCommonderEauipStarCapacity(int shipType) {
  Progress sum;
  // Only worn equipment is measured, so empty slots don't lower this share; they lower that of
  // GetShipCommonderEauipCapacity.
  for (const auto& slot : FilledSlotsOf(Datas<Members>().GetServiceCommonder(shipType - 1))) {
    const auto row = GetMetaData<StdMemberCEquipItem>(slot->EquipStdID);
    const auto own = Datas<CommanderEquips>().GetCommanderEquipInfo(slot->EquipSID);
    Add(sum, float(row ? row->StrNumMax : 0), own ? float(own->EquipStar) : 0);
  }
  return OrStillToBeHad(sum);
}

Progress GlobalDatas::GetShipStarAtlasLevelCapacity(int id) {
  const auto row = GetMetaData<StdStarAtlas>(id);
  const auto own = Datas<StarMaps>().GetStarMapData(id);
  return OrStillToBeHad({float(row ? row->starAtlasLevelULimit : 0), own ? float(own->StarMapLv) : 0});
}
constexpr float kMainCard = 900, kScatteredCard = 300;
static float WorthOf(const PROTO_STARMAP::TStarCardData& card) {
  constexpr int kMainSpecies = 2;
  const auto species = GetMetaData<StdStarCardSpecies>(card.CardType);
  const auto quality = GetMetaData<StdStarCardQuality>(card.CardQuality);
  // A card without a species row counts as a scattered one.
  const float worth = species && species->speciesId == kMainSpecies ? kMainCard : kScatteredCard;
  // Quality scales the worth: a main card of quality 3 gives 900 * 0.8 = 720, a scattered one of
  // quality 2 gives 90. A missing quality row falls to the lowest share, 180 or 60.
  switch (quality ? quality->cardQualityID : 0) {
    case 4: return worth;
    case 3: return worth * 0.8f;
    case 2: return worth * 0.3f;
    default: return worth * 0.2f;
  }
}
Progress GlobalDatas::GetShipStarAtlasCardCapacity(int id) {
  const auto row = GetMetaData<StdStarAtlas>(id);
  const auto own = Datas<StarMaps>().GetStarMapData(id);
  // The limit takes each place as filled with a card of quality 4, which is worth its full value.
  // A supStarNumber of 5 and a scattStarNumber of 10 make 4500 + 3000 = 7500.
  Progress sum{.Max = row ? kMainCard * row->supStarNumber + kScatteredCard * row->scattStarNumber : 0};
  if (own)
    for (const auto& card : own->StarCardData) sum.Cur += WorthOf(*card);
  return OrStillToBeHad(sum);
}

// The column with the limit is passed as a pointer to member, so stars, ranks and levels share one
// lookup. A missing row leaves Max at 0, not 0 of 1.
static Progress OfKeepsake(const PROTO_KEEPSAKE::TKeepsake& keepsake, int StdKeepsake::* most, std::uint32_t current) {
  const auto row = GetMetaData<StdKeepsake>(keepsake.KeepsakeStdID);
  return {float(row ? (*row).*most : 0), float(current)};
}
Progress GlobalDatas::GetShipKeepsakeStarCapacity(const PROTO_KEEPSAKE::TKeepsake& keepsake) {
  return OfKeepsake(keepsake, &StdKeepsake::MaxStar, keepsake.Star);
}
Progress GlobalDatas::GetShipKeepsakeRankCapacity(const PROTO_KEEPSAKE::TKeepsake& keepsake) {
  return OfKeepsake(keepsake, &StdKeepsake::MaxRank, keepsake.Rank);
}
Progress GlobalDatas::GetShipKeepsakeLevelCapacity(const PROTO_KEEPSAKE::TKeepsake& keepsake) {
  return OfKeepsake(keepsake, &StdKeepsake::MaxLevel, keepsake.Level);
}
