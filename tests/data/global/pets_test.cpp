// What pets are made of, and what refining them shows.
#include "data/global/pets/pets.h"
#include "data/global/carnival/week_pve.h"
#include "data/global/crew/support_officers.h"
#include "data/global/items/storage.h"
#include "data/global/pets/pet_release.h"
#include "data/global/pets/pet_rules.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_SUPPORT_OFFICER.h"
#include "tables/StdPokemonChangeProp.h"
#include "tables/StdPokemonCollect.h"
#include "tables/StdPokemonComp.h"
#include "tables/StdPokemonGlobel.h"
#include "tables/StdPokemonLvlExper.h"
#include "tables/StdPokemonUpLevelItem.h"
#include "tables/StdSupportOfficer.h"
#include "tables/StdSupportOfficerStarUP.h"
#include "tests/fixtures/ids.h"
#include "tests/fixtures/state.h"
using namespace PROTO_POKEMON;

using Animals = State;

TEST_F(Animals, ARecipeEndsWhereItAsksForNothing) {
  Datas<Storage>().AddStorageItem(PROTO_ITEM::TCltItemInfo{.ItemID = 1, .StdItemId = kId, .Count = 3});
  // A recipe ends where the number is 0, not where the id is. The first row asks for nothing and
  // its 9 further on is not read, while the last one wants 3 of item 0 and cannot be made. The 3
  // in storage cover a 3 but not a 4.
  for (auto [item, number, next, nextNumber, can] :
       {std::tuple(0, 0, 0, 9, true), {kId, 3, 0, 0, true}, {kId, 4, 0, 0, false}, {kId, 3, 0, 3, false}}) {
    SetMetaData(StdPokemonComp{.Id = kId, .consumeID1 = item, .num1 = number, .consumeID2 = next, .num2 = nextNumber});
    EXPECT_EQ(PetCanCompose(kId), can) << number << " " << nextNumber;
  }
}

TEST_F(Animals, RefiningKeepsLockedProperties) {
  SetMetaData(StdPokemonChangeProp{.ID = kId,
                                   .ColourMin3 = 0,
                                   .ColourMax3 = 9,
                                   .ColourMin4 = 10,
                                   .ColourMax4 = 19,
                                   .ColourMin6 = 30,
                                   .ColourMax6 = 40});
  TPokemonData pet;
  const auto add = [&](EnPropType type, std::initializer_list<float> values) {
    for (const float value : values)
      pet.pokemon_prop.push_back(TPropInfo{.propid = kId, .propvalue2 = value, .proptype = type});
  };
  add(EnPropType_Refine, {30, 31, 32, 40});
  add(EnPropType_Refinery, {5, 15, 99});
  const auto preview = [&](const List<int>& locked) {
    std::string text;
    for (const auto& prop : GetRefineryProps(pet, locked)) text += ToText(prop->propvalue2) + " ";
    return text;
  };
  EXPECT_EQ(preview({}), "5 15 99 ");
  // Positions 1 and 2 are locked and keep 31 and 32. The new values fill the others in order, 5 at
  // 0 and 15 at 3, and 99 finds no place left.
  EXPECT_EQ(preview({1, 2}), "5 31 32 15 ");
  // 99 lies above ColourMax6 and counts as 7. With position 2 locked that value is left out, and
  // 15, between 10 and 19, gives 4.
  EXPECT_EQ(GetMaxPokemomChangePropColor(pet, {}), 7);
  EXPECT_EQ(GetMaxPokemomChangePropColor(pet, {2}), 4);
  EXPECT_TRUE(HaveExtraProp(pet));
  // 30 and 40 are both inside the range of colour 6; one property at 29 is enough to lose it.
  pet.pokemon_prop[0]->propvalue2 = 29;
  EXPECT_FALSE(HaveExtraProp(pet));
}

TEST_F(Animals, AGroupHasTheStarsOfItsWeakest) {
  const StdPokemonCollect collect{.RealId1 = 7, .RealId2 = 8};
  const Row group(&collect);
  auto& pets = Datas<Pets>();
  const auto add = [&](std::uint32_t uid, std::uint32_t kind, std::uint32_t stars) {
    pets.PokemonDataDic[uid] = TPokemonData{.pokemon_uid = uid, .pokemon_stdid = kind, .pokemon_starlv = stars};
  };
  EXPECT_TRUE(VaildPetGroupProp(0, 2, group)) << "owned or not";
  add(1, 7, 4);
  add(2, 7, 2);
  // There is no pet of kind 8 yet, so the stars of kind 7 do not help.
  EXPECT_EQ(GetPetGroupMaxStar(group), 0);
  add(3, 8, 3);
  // The best pet of each kind counts, 4 stars for kind 7 and 3 for kind 8, and the lower of the
  // two is the group's.
  EXPECT_EQ(GetPetGroupMaxStar(group), 3);
  // The first number is the stars asked for, the second how many kinds must have them: 4 stars are
  // met by one kind but not by two.
  EXPECT_TRUE(VaildPetGroupProp(3, 2, group) && VaildPetGroupProp(4, 1, group));
  EXPECT_FALSE(VaildPetGroupProp(4, 2, group));
}

TEST_F(Animals, WhatAWellFedOneLeavesIsCountedInFull) {
  SetMetaData(StdPokemonGlobel{.id = 1, .FreeExpItemCoe = 100});
  SetMetaData(StdPokemonLvlExper{.level = kId, .TotalExper = 2'000'000'000});
  SetMetaData(StdPokemonUpLevelItem{.Id = kId, .exper = 1'000'000});
  // 2'000'000'000 for the level and 500'000'000 on top exceed a signed 32-bit integer, so the sum
  // needs a wider type. At 1'000'000 an item that makes 2500.
  Datas<Pets>().PokemonDataDic[1] = TPokemonData{.pokemon_uid = 1, .pokemon_lv = kId, .pokemon_exp = 500'000'000};
  const auto left = GetDecomposeAllItem({1});
  ASSERT_EQ(left.size(), 1u);
  EXPECT_EQ(left[0].mCount, 2500);
}

TEST_F(Animals, AnOfficerShowsTheEffectOfHisHighestStarThatHasOne) {
  SetMetaData(StdSupportOfficerStarUP{.ID = kId, .SpeciaEffect1 = "glow", .SpeciaEffect2 = "fire", .needexper3 = 50});
  const StdSupportOfficer row{.ID = kId, .Picture = "anne", .RankId = kId};
  const Row officer(&row);
  auto& officers = Datas<SupportOfficers>();
  EXPECT_EQ(officers.GetSupportOfficerShow(officer).Param, "");
  officers.UpdateSUPPORT_OFFICER_INFO(
      {.SuOfficerData = PROTO_SUPPORT_OFFICER::TSupportOfficerData{.SuOfficerStdid = kId, .SuOfficerStar = 3}});
  // The row names no effect for star 3, so the one of star 2 is shown.
  EXPECT_EQ(officers.GetSupportOfficerShow(officer).Param, "fire");
  EXPECT_EQ(officers.GetSupportStarUpData(officer, GetMetaData<StdSupportOfficerStarUP>(kId), false).needexper, 50);
}

TEST_F(Animals, AShipFightsInOneOfTheWeeksBattles) {
  using PROTO_FESTIVAL_PVE::TWeekPveInfo;
  auto& week = Datas<WeekPve>();
  week.UpdateWeekPve(
      {.WeekPveInfo = {TWeekPveInfo{.WeekPveID = 1, .UseWarshipStdID = 5}, TWeekPveInfo{.WeekPveID = 2}}});
  EXPECT_TRUE(week.WeekPveCanUseShip(1, 5));
  // Ship 5 is already bound to battle 1: it may go on there but not enter battle 2, though that
  // one names no ship.
  EXPECT_FALSE(week.WeekPveCanUseShip(2, 5));
}
