// What ships, parts and weapons give in battle, worked out from the rules.
#include "data/gains/AProperty.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/weapons.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdBuffer.h"
#include "tables/StdFightProp.h"
#include "tables/StdFightparts.h"
#include "tables/StdPropShow.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"
#include "tests/fixtures/lobby.h"

namespace {
// A cruiser (type 1) of ranks up to 3, whose hull adds to her armour. Property 7 suits cruisers, 8 doesn't.
struct Properties : Lobby, testing::Test {
  // Sets up small tables whose results can be worked out by hand. A ship's value is the row's
  // figure times her own factor: at rank 1 property 7 gives 0, 100, 0 times 2, shown as 200 0
  // without the leading zero. Property 1 gives 10 times 1.27, cut down to 12. Property 8 is filled
  // in to show that it is left out, because its list of types lacks 1.
  Properties() {
    SetMetaData(StdPropShow{
        .Id = 7, .Name = {"ID_Armour"}, .SuitShipType = "3|1", .SuitWeaponType = "2", .AttrIcon = "shield"});
    SetMetaData(StdPropShow{.Id = 8, .SuitShipType = "3"});
    SetMetaData(StdPropShow{.Id = 1, .SuitShipType = "1"});
    SetMetaData(StdWarship{.id = 11,
                           .type = 1,
                           .rank_max = 3,
                           .levelup_std_fight_prop_id = 5,
                           .fight_prop_id1 = 7,
                           .param1 = 2,
                           .fight_prop_id2 = 1,
                           .param2 = 1.27f,
                           .fight_prop_id3 = 8,
                           .param3 = 1});
    // The keys are 59901 to 59903, one row for each rank. A property number of -1 ends the row.
    for (int rank = 1; rank <= 3; ++rank)
      SetMetaData(StdFightProp{.stdfightpropid = 5 * 10000 + 9900 + rank,
                               .propid1 = 7,
                               .param1 = 0,
                               .param2 = 100 * rank,
                               .param3 = 0,
                               .propid2 = 1,
                               .param21 = 10,
                               .param22 = 0,
                               .param23 = 0,
                               .propid3 = 8,
                               .param31 = 4,
                               .param32 = 4,
                               .param33 = 4,
                               .propid4 = -1});
    SetMetaData(
        StdFightparts{.id = 1100, .type = 1, .rank_max = 9, .std_fight_prop_id = 6, .fight_prop_id1 = 7, .param1 = 1});
    // Rows exist just for the hull ranks the tests reach: 0, 2 and 3 as set, and 9 as the highest.
    // The hull's figure is 10 plus its rank, and the -1 behind it ends the values.
    for (int rank : {0, 2, 3, 9})
      SetMetaData(StdFightProp{
          .stdfightpropid = 6 * 10000 + rank, .propid1 = 7, .param1 = 10 + rank, .param2 = -1, .propid2 = -1});
  }
  // Writes properties in the order of their places, so one comparison covers numbers, order and
  // the count of values.
  static std::string Shown(const Ref<AProperty>& property) {   // "7: 200 0, 1: 12 0 0"
    std::string text;
    for (auto& [place, prop] : property->MProperDic) {
      text += (text.empty() ? "" : ", ") + std::to_string(prop->mId) + ":";
      for (const float value : prop->mList) text += " " + ToText(value);
    }
    return text;
  }
  static Ref<AWarship> Ship(std::uint32_t rank, int hull) {
    using namespace PROTO_WARSHIP;
    return New<AWarship>(
        TWarshipData{.StdWarshipID = 11, .Rank = rank, .Parts = {TWarshipPartData{.Index = 0, .Rank = hull}}}, false);
  }
};
}

TEST_F(Properties, LeaveOutWhatDoesNotSuitAndLeadingZeros) {
  EXPECT_EQ(Shown(AProperty(GetMetaData<StdWarship>(11), 1)), "7: 200 0, 1: 12 0 0");
  // Made from the number of a row alone, without ship or factor, so nothing is multiplied and the
  // leading zero stays. The -1 in the third value ends the list after two.
  SetMetaData(StdFightProp{.stdfightpropid = 900, .propid1 = 7, .param1 = 0, .param2 = 5, .param3 = -1, .propid2 = -1});
  EXPECT_EQ(Shown(AProperty(900u)), "7: 0 5");   // a paint's are told as they are
  // No ship 12 is set up here, so the result is an empty set of properties.
  EXPECT_EQ(Shown(AProperty(GetMetaData<StdWarship>(12), 1)), "");
}

TEST_F(Properties, OfAShipIncludeHerPartsAndFollowHerRanks) {
  const Ref<AWarship> ship = Ship(1, 2);
  // The ship's 200 and the hull's 10 + 2 make 212. The hull's single value lands on the 200
  // because the leading zero has gone before the two are added.
  EXPECT_EQ(Shown(ship->GetWarShipProperty()), "7: 212 0, 1: 12 0 0");
  // The next rank raises the ship alone: 400 from rank 2 and still 12 from the hull.
  EXPECT_EQ(Shown(ship->GetWarShipNextProperty()), "7: 412 0, 1: 12 0 0");
  // At the top both are at their highest: 600 from rank 3 and 10 + 9 from a hull of rank 9.
  EXPECT_EQ(Shown(ship->GetWarShipMaxProperty()), "7: 619 0, 1: 12 0 0");
  // Writing the rank directly doesn't change the figures, because they were worked out before and
  // are kept. They follow only after the ship is told that her parts have changed: 200 + 13 = 213.
  ship->Warship->Parts[0]->Rank = 3;
  EXPECT_EQ(Shown(ship->GetWarShipProperty()), "7: 212 0, 1: 12 0 0");
  ship->SetWarShipPartsChanged(0);
  EXPECT_EQ(Shown(ship->GetWarShipProperty()), "7: 213 0, 1: 12 0 0");
  // A ship at her last rank gives her present figures as the next ones: 600 + 10, not an empty
  // set.
  EXPECT_EQ(Shown(Ship(3, 0)->GetWarShipNextProperty()), "7: 610 0, 1: 12 0 0");   // there is nothing above
}

TEST_F(Properties, OfAWeaponRiseWithLevelThenRank) {
  SetMetaData(StdWeapon{.weapon_id = 21,
                        .Type = 2,
                        .levelup_std_fight_prop_id = 3,
                        .fight_prop_id1 = 7,
                        .param1 = 1,
                        .unlock_buff = "5",
                        .unlock_buffid = "7|8",
                        .unlock_buffattr = "1250|"});
  // These pairs name the rank first, while the helper below takes the level first. The figure
  // repeats the end of the key, so a result tells which row was read: 401 is rank 4, level 1.
  for (const auto& [rank, level] :
       std::initializer_list<std::pair<int, int>>{{3, 4}, {3, 5}, {3, 10}, {4, 1}, {10, 10}})
    SetMetaData(StdFightProp{.stdfightpropid = 30000 + rank * 100 + level,
                             .propid1 = 7,
                             .param1 = rank * 100 + level,
                             .param2 = -1,
                             .propid2 = -1});
  const auto next = [](std::uint32_t level, std::uint32_t rank) {
    return Shown(AWeapon::CreateWeapon(21, 0, 0, level, rank)->GetWeaponNextProperty());
  };
  EXPECT_EQ(next(4, 3), "7: 305");
  // Level 10 is the last of a rank, so the step after it is level 1 of the following rank. At rank
  // 10 and level 10 there is no further step and the figures stay.
  EXPECT_EQ(next(10, 3), "7: 401");
  EXPECT_EQ(next(10, 10), "7: 1010");
  const auto buffs = AWeapon::CreateWeapon(21, 0, 0, 1, 1)->GetWeaponBuff().MWeaponBuffs;
  // The three columns are split at the bar and matched by position. The first bonus has 1250, told
  // as 12.5%, and the icon of property 7. The second has no figure, which must give an empty text
  // and still leave the bonus in the list.
  ASSERT_EQ(buffs.size(), 2u);
  EXPECT_EQ(buffs[0].MBuffAtt + buffs[0].MBuffIcon, "12.5%shield");
  EXPECT_EQ(buffs[0].MBuffUnlockId, 5);
  EXPECT_EQ(buffs[1].MBuffId, 8);
  EXPECT_EQ(buffs[1].MBuffAtt, "");
}

TEST_F(Properties, AMountedWeaponTakesTheOldOnesPlace) {
  using namespace PROTO_WEAPON;
  SetMetaData(StdWeapon{.weapon_id = 21, .name = {"gun"}});
  for (std::uint32_t id : {5u, 6u})
    Datas<Weapons>().AddWeapon(New<AWeapon>(TWeaponData{.WeaponID = id, .StdWeaponID = 21}), true);
  const Ref<AWarship> ship = Ship(1, 0);
  ship->EquipNewWeapon(2, 5);
  ship->EquipNewWeapon(2, 6);
  // The weapon that made way must be free again, with ship 0 in its record, or it would count as
  // mounted in two places.
  EXPECT_EQ(Datas<Weapons>().GetWeapon(5)->Weapon->EquipedWarshipStdID, 0u);
  EXPECT_EQ(Datas<Weapons>().GetWeapon(6)->Weapon->EquipedWarshipStdID, 11u);
  EXPECT_EQ(ship->GetWeaponBySlot(2)->WeaponID(), 6u);
  EXPECT_EQ(ship->GetInstalledWeapons().size(), 1u);
  EXPECT_FALSE(ship->EquipNewWeapon(3, 99));   // he hasn't got it: her record says so all the same
  EXPECT_EQ(ship->GetInstalledWeapons().size(), 2u);
}

TEST_F(Properties, FillASkillsDescription) {
  SetMetaData(StdPropShow{.Id = 30, .Conversion = 0.5f});
  SetMetaData(StdBuffer{.id = 70,
                        .Duration_formula = 1,
                        .Duration_par1 = 12000,
                        .propid1 = 30,
                        .propid1_formula = 2,
                        .propid1_par1 = 3,
                        .propid1_par2 = 1});
  // Writes the skill row anew with the given text and then has it filled in. The text serves as
  // description and as sketch, so the row left by the last call can also be read by other means.
  const auto told = [](const char* text, int level, int rank) {
    SetMetaData(StdSkill{.id = 9,
                         .skill_description = {text},
                         .propid1 = 30,
                         .propid1_formula = 1,
                         .propid1_par1 = 10,
                         .propid1_par2 = 2,
                         .propid1_par3 = 5,
                         .propid2 = 60,
                         .propid2_par1 = 70,
                         .skillsketch_information = {text}});
    return ASkillProperty(GetMetaData<StdSkill>(9), level, rank, 0, false).MFinalDes;
  };
  // The expected 26 agrees with 10 + 2 * 3 + 5 * 2, that is with level and rank both counted from
  // 1. The figure of a property gets a plus sign.
  EXPECT_EQ(told("Speed &Ⓢ1&%", 4, 3), "Speed +26%");
  // These marks lead to the buffer with the number 70: its property gives 3 + 1 at level 2, and
  // its duration of 12000 is told as 12, without a sign.
  EXPECT_EQ(told("&Ⓑ1|Ⓑ2& for &Ⓑ0|Ⓑ2& s", 2, 1), "+4 for 12 s");
  EXPECT_EQ(told("&Ⓢ2|Ⓑ0&", 1, 1), "12");
  // A fixed 10 and 2 for each level: at level 3 that is 10 + 6 = 16.
  EXPECT_EQ(told("&#10|Ⓛ2&", 3, 1), "16");
  // The two marks added here are a ceiling of 50 and a floor of 20. Level 1 gives 12 and is lifted
  // to 20; level 30 gives 70 and is held at 50.
  EXPECT_EQ(told("&#10|Ⓛ2|#50|≧20&", 1, 1), "20");
  EXPECT_EQ(told("&#10|Ⓛ2|#50|≧20&", 30, 1), "50");
  // A single mark without its partner is dropped, and the spaces on both sides of it remain.
  EXPECT_EQ(told("a & b", 1, 1), "a  b");
  // Called just to put this text back into the row, since the sketch below is read from there.
  told("Speed &Ⓢ1&%", 1, 1);
  EXPECT_EQ(ASkill::GetSketch(GetMetaData<StdSkill>(9), 4, 3), "Speed +26%");   // in battle
  EXPECT_EQ(ASkillArenaProperty(GetMetaData<StdSkill>(9), 4, 3, 30).GetValue(), 26);
  // The skill has no property 31, and -1 says so.
  EXPECT_EQ(ASkillArenaProperty(GetMetaData<StdSkill>(9), 4, 3, 31).GetValue(), -1);
}
