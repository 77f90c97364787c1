// How far a ship's weapons, parts and cards are developed.
#include "data/global/ships/strengthening.h"
#include "data/global/items/extra_parts.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/star_maps.h"
#include "data/global/ships/weapons.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_STARMAP.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdExtraPart.h"
#include "tables/StdExtraPartPropertyGroup.h"
#include "tables/StdStarAtlas.h"
#include "tables/StdStarCardQuality.h"
#include "tables/StdStarCardSpecies.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"
#include "tests/fixtures/ids.h"
#include "tests/fixtures/state.h"

using Adviser = State;
static std::string Text(const CapacityProgress& progress) { return Format("{0}/{1}", progress.Cur, progress.Max); }

TEST_F(Adviser, KnowsHowFarAShipIs) {
  using namespace PROTO_WARSHIP;
  SetMetaData(StdWarship{.id = kId, .PartType_1 = 4});
  for (int star : {5, 6}) SetMetaData(StdWeapon{.weapon_id = kId + star, .star = star, .rank10 = 10, .max_level10 = 8});
  TWarshipData data{.StdWarshipID = kId, .Rank = 3};
  for (std::uint32_t star : {5u, 6u}) {
    // The ship's data holds only the WeaponID and the slot; rank, level and row are found through
    // the weapons added here. The ids in both places have to agree, or the ship would seem to have
    // no such weapon.
    Datas<Weapons>().AddWeapon(
        New<AWeapon>(PROTO_WEAPON::TWeaponData{.WeaponID = star, .StdWeaponID = kId + star, .Rank = 2, .Level = 1}),
        true);
    data.InstalledWeapons.push_back(TInstalledWeapon{.WeaponID = star, .EquipSlot = star});
  }
  const AWarship ship{Ref<TWarshipData>(data), false};
  // Both figures share the same maximum of 216, but they count different progress of the same two
  // weapons, so they mustn't be swapped.
  EXPECT_EQ(Text(GetShipWeaponCapacity(ship)), "129/216");
  EXPECT_EQ(Text(GetShipWeaponRebuildCapacity(ship)), "21/216");

  SetMetaData(StdExtraPart{.id = kId, .type = 4, .qualitymax = 7, .propertypool_id1 = 1});
  // The value 6 of the part's property lies in the second range, 5 to 9, and not in the first, 1
  // to 4.
  SetMetaData(
      StdExtraPartPropertyGroup{.id = 20000302, .ColourMin1 = 1, .ColourMax1 = 4, .ColourMin2 = 5, .ColourMax2 = 9});
  // The part belongs to the ship by warshipid, and its type 4 is the one that the ship's
  // PartType_1 asks for.
  Datas<ExtraParts>().AddExtraPart(
      PROTO_EXTRAPART::ExtraPartUnit{.partid = "p",
                                     .stdpartid = kId,
                                     .warshipid = kId,
                                     .rank = 2,
                                     .props = {PROTO_EXTRAPART::PropUnit{.propid = 3, .propval = 6, .propgroup = 2}}});
  EXPECT_EQ(Text(GetShipSubPartCapacity(ship)), "4/13");
  // No pets were set up. The share must still be a plain 0; a NaN from dividing nothing by nothing
  // would fail here, since it equals no number.
  EXPECT_EQ(GetShipPetCapacity(ship).Share(), 0);
}

TEST_F(Adviser, WeighsStarCardsBySpeciesAndQuality) {
  using namespace PROTO_STARMAP;
  // The map has room for 1 + 2 cards and gets only two, so the result stays below the maximum.
  SetMetaData(StdStarAtlas{.id = kId, .supStarNumber = 1, .scattStarNumber = 2});
  // The rows run against their species: kId is species 2 and kId + 1 is species 1. Taking the
  // place of the row for the species would therefore give a wrong weight.
  SetMetaData(StdStarCardSpecies{.id = kId, .speciesId = 2});
  SetMetaData(StdStarCardSpecies{.id = kId + 1, .speciesId = 1});
  for (int quality : {2, 4}) SetMetaData(StdStarCardQuality{.id = kId + quality, .cardQualityID = quality});
  // The first argument picks the row and isn't the speciesId: card(0, 4) is species 2 with quality
  // 4, and card(1, 2) is species 1 with quality 2.
  const auto card = [](std::uint32_t species, std::uint32_t quality) {
    return TStarCardData{.CardType = kId + species, .CardQuality = kId + quality};
  };
  Datas<StarMaps>().UpdateStarMapInfo(TStarMapData{.StarMapStdID = kId, .StarCardData = {card(0, 4), card(1, 2)}});
  EXPECT_EQ(Text(GetShipStarAtlasCardCapacity(kId)), "990/1500");
}
