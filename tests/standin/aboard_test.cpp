// What a captain takes to sea of all that he has in port.
#include <gtest/gtest.h>

#include "core/lookups/match_modes.h"
#include "data/gains/gains.h"
#include "data/gains/property_values.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/device/files.h"
#include "messages/PROTO_ARENA_ITEM.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_SKILL.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "messages/PROTO_SUPPORT_OFFICER.h"
#include "messages/PROTO_WEAPON.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;

static const bool kAboardFolder = (SetPersistentFolder(testing::TempDir() + "standin_test/"), true);

namespace {
struct GoingAboard : testing::Test {
  GoingAboard() { OpenMetaData(); }
  SeaCaptain Board(int ship, int match = emMatchMode_Normal) {
    SeaCaptain captain{.ship = ship};
    GoAboard(room, match, captain);
    return captain;
  }
  const SeaSkill* Find(const SeaCaptain& captain, std::uint32_t skill) {
    const auto found = std::ranges::find(captain.skills, skill, &SeaSkill::id);
    return found == captain.skills.end() ? nullptr : &*found;
  }
  Scenario nothing;
  World world{nothing};
  Room room = world.RoomOf(world.OfUser(""));
};
}

TEST_F(GoingAboard, CrewOfficerPetAndItemsBringTheirSkills) {
  constexpr int kShip = 11012, kCruisers = 1;
  room.Kept(PROTO_SKILL::SM_SKILL_LIST).skills = {
      PROTO_SKILL::TSkillData{.skill_std_id = 20101, .skill_rank = 4, .skill_level = 9},
      PROTO_SKILL::TSkillData{.skill_std_id = 20107, .skill_rank = 1, .skill_level = 1}};
  room.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members = {PROTO_MEMBER::TMemberProp{
      .std_id = 306, .obj_id = "a", .member_type = 10, .ship_type = 7, .level = 20, .stage = 3}};
  room.Kept(PROTO_MEMBER::SM_MEMBER_GET_2).groups = {
      PROTO_MEMBER::TShipGroup{.ship_unit = {PROTO_MEMBER::TGroup{.unit = {PROTO_MEMBER::TGroupUnit{.obj_id = "a"}}}}}};
  room.Kept(PROTO_SUPPORT_OFFICER::SM_SUPPORT_OFFICER_LIST).SuOfficerList = {
      PROTO_SUPPORT_OFFICER::TSupportOfficerData{.SuOfficerStdid = 2, .SuOfficerStar = 3, .WarshipType = kCruisers}};
  room.Kept(PROTO_POKEMON::SM_POKEMON_LIST).pokemon_list = {
      PROTO_POKEMON::TPokemonData{.pokemon_uid = 1, .pokemon_stdid = 4, .warshipid = kShip}};
  room.Kept(PROTO_ARENA_ITEM::SM_ARENA_ITEM_LIST).ArenaItems = {PROTO_ARENA_ITEM::TArenaItem{.ID = 1, .Num = 9},
                                                                PROTO_ARENA_ITEM::TArenaItem{.ID = 4, .Num = 2}};
  room.Kept(PROTO_ARENA_ITEM::SM_ARENA_ITEM_MODE_LIST).ArenaItemModes = {
      PROTO_ARENA_ITEM::TArenaItemMode{.Mode = emMatchMode_Normal, .ArenaItemID = {1, 4}}};

  const SeaCaptain captain = Board(kShip);
  ASSERT_TRUE(Find(captain, 20101));
  EXPECT_EQ(Find(captain, 20101)->level, 9u);
  EXPECT_FALSE(Find(captain, 20107)) << "of the other team";
  EXPECT_TRUE(Find(captain, 70053)) << "the ship's own";
  EXPECT_TRUE(Find(captain, 1440023)) << "of the officer's star";
  EXPECT_TRUE(Find(captain, 70033)) << "the seagull's";
  ASSERT_TRUE(Find(captain, 71001));
  EXPECT_EQ(Find(captain, 71001)->left, 2u) << "what a cruiser has room for";
  EXPECT_EQ(Find(captain, 71004)->left, 1u);
  int ofCommander = 0, passive = 0;
  for (const SeaSkill& skill : captain.skills)
    if (skill.id / 10000 == 140 || skill.id / 10000 == 142) ++ofCommander, passive += !skill.IsFired();
  EXPECT_EQ(passive, 2) << "the third comes with a higher stage";
  EXPECT_EQ(ofCommander, 2) << "his art takes the place of the active one";
  EXPECT_TRUE(Find(captain, 70030) && Find(captain, 70031));

  EXPECT_FALSE(Find(Board(kShip, emMatchMode_DiamondBattle), 71001)) << "not allowed there";
  EXPECT_FALSE(Find(Board(12010), 1440023)) << "he serves on cruisers";
  captain.takeItem(71001);
  EXPECT_EQ(room.Kept(PROTO_ARENA_ITEM::SM_ARENA_ITEM_LIST).ArenaItems[0]->Num, 8u);
}

// Whatever makes ships stronger, a line for each: how a captain comes by it, and what its page says that it gives.
struct Improvement {
  const char* name;
  void (*give)(Room&);
  int property;   // of StdPropShow
  float shown;
};
constexpr int kShip = 11012, kRange = 24, kDamage = 201, kCritical = 203, kSooner = 210;
static PROTO_KEEPSAKE::TKeepsake Sabre() {
  return {.KeepsakeID = "k",
          .KeepsakeStdID = 61001,
          .Star = 1,
          .Rank = 1,
          .Level = 1,
          .MainProp = 105,
          .WarshipStdID = kShip,
          .IsActive = true};
}
static void Mount(Room& room, const PROTO_WEAPON::TWeaponData& gun) {
  room.Kept(PROTO_WEAPON::SM_WEAPON_LIST).Weapons = {gun};
  room.Kept(PROTO_WEAPON::SM_WEAPON_LIST).Weapons[0]->EquipedWarshipStdID = kShip;
}
static const Improvement kImprovements[] = {
    {"a synchroniser",
     [](Room& room) {
       room.Kept(PROTO_SPECIAL_DEVICE::SM_SPECIAL_DEVICE_INFO).deviceinfo = {PROTO_SPECIAL_DEVICE::TDevice_info{
           .deviceUid = 1, .deviceId = 50102, .deviceLv = 1, .deviceStart = 1, .deviceRank = 1, .warshipId = kShip}};
     },
     kDamage, 1.5f},
    {"a parade sabre", [](Room& room) { room.Kept(PROTO_KEEPSAKE::SCM_KEEPSAKE_LIST).KeepsakeList = {Sabre()}; },
     kDamage, 4},
    {"its main property", [](Room& room) { room.Kept(PROTO_KEEPSAKE::SCM_KEEPSAKE_LIST).KeepsakeList = {Sabre()}; },
     kCritical, 1},
    {"a gun of rank 9", [](Room& room) { Mount(room, {.StdWeaponID = 21005, .Rank = 9, .Level = 1}); }, kDamage, 15},
    {"a refit of a gun",
     [](Room& room) {
       Mount(room, {.StdWeaponID = 21005,
                    .Rank = 1,
                    .Level = 1,
                    .ChangeProps = {PROTO_WEAPON::TChangeProp{.StdID = 108, .Value = 300}}});
     },
     kSooner, 3},
    {"gunnery, a science of his fleet",
     [](Room& room) {
       room.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO).fleetid = "fleet-7";
       Room fleet = room.To("fleet-7");
       fleet.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO).ScienceData = {
           PROTO_CLIENT_FLEET::TScienceData{.ScienceID = 104, .ScienceLevel = 3}};
     },
     kDamage, 2},
};

static float AtSea(const SeaCaptain& captain, int property) {   // as players read it
  const SeaBattle battle("Dawnmist", {captain}, 0, 1);
  const Ship& ship = battle.State().ships[0];
  const auto figure = ship.whole.props.find(property);
  return figure == ship.whole.props.end() ? 100 * ship.Gain(property)
                                          : GameUtil::PropShownValue(property, float(figure->second));
}
TEST_F(GoingAboard, EachImprovementMakesHerStrongerByWhatItsPageSays) {
  for (const Improvement& improvement : kImprovements) {
    World his{nothing};
    room = his.RoomOf(his.OfUser(""));
    const float before = AtSea(Board(kShip), improvement.property);
    improvement.give(room);
    EXPECT_NEAR(AtSea(Board(kShip), improvement.property) - before, improvement.shown, 0.02f) << improvement.name;
  }
}

TEST_F(GoingAboard, ARuneTakesThePlaceOfItsSkill) {
  constexpr std::uint32_t kRangefinders = 20102;
  room.Kept(PROTO_SKILL::SM_SKILL_LIST).skills = {
      PROTO_SKILL::TSkillData{.skill_std_id = kRangefinders, .skill_rank = 1, .skill_level = 1}};
  EXPECT_TRUE(Find(Board(kShip), kRangefinders));
  auto& runes = room.Kept(PROTO_SKILL_RUNES::SM_SKILL_RUNES_INFO);
  runes.SlotInfo = {PROTO_SKILL_RUNES::TRunesSlotInfo{.SkillStdId = 1, .EquipRunesSID = "r", .SlotStar = 1}};
  runes.RunesInfo = {PROTO_SKILL_RUNES::TRunesInfo{.RunesSID = "r", .RunesStdId = 71011}};
  EXPECT_FALSE(Find(Board(kShip), kRangefinders));
  EXPECT_TRUE(
      AnyOf(Board(kShip).gains, [](const ShipGain& gain) { return gain.property == kRange && gain.value > 0; }));
}
