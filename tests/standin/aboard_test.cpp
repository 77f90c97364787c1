// What a captain takes to sea of all that he has in port.
#include <gtest/gtest.h>

#include "core/lookups/match_modes.h"
#include "data/gains/gains.h"
#include "data/gains/property_values.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_ITEM.h"
#include "messages/PROTO_CLIENT_ARENA_SPECIAL_EFFECT.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CW_CUP.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_SKILL.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "messages/PROTO_STARMAP.h"
#include "messages/PROTO_SUPPORT_OFFICER.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WARSHIP_INCREASE.h"
#include "messages/PROTO_WEAPON.h"
#include "messages/PROTO_WORLDBOSS.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;

namespace {
// Records are written into a player's room as a server would keep them, and GoAboard then turns
// them into what the captain has at sea. Board does this for one ship and one kind of match, and
// the tests look at the skills, gains or figures that come out. Since the records are read at that
// moment, they have to be written before Board is called. A table of improvements tries one source
// of strength after another by comparing the ship before and after it is given. What belongs to a
// fleet is kept in the fleet's own room, which the player's record leads to by its id.
struct GoingAboard : testing::Test {
  GoingAboard() { OpenMetaData(); }
  // Each call begins with a new captain, so nothing of an earlier boarding is carried over. It
  // reads the member room, which is why a test that wants another player has to replace that
  // member first.
  SeaCaptain Board(int ship, int match = emMatchMode_Normal) {
    SeaCaptain captain{.ship = ship};
    GoAboard(room, match, captain);
    return captain;
  }
  // The result points into the captain's own list, or is null if he lacks the skill. With a
  // captain who is just a temporary, as in Find(Board(...), id), it may be tested for null in the
  // same expression but not kept.
  const SeaSkill* Find(const SeaCaptain& captain, std::uint32_t skill) {
    const auto found = std::ranges::find(captain.skills, skill, &SeaSkill::id);
    return found == captain.skills.end() ? nullptr : &*found;
  }
  // The order of these three matters: the world is made from the scenario and the room from the
  // world, and members are built in the order in which they are declared.
  Scenario nothing;
  World world{nothing};
  Room room = world.RoomOf(world.OfUser(""));
};
}

TEST_F(GoingAboard, CrewOfficerPetAndItemsBringTheirSkills) {
  constexpr int kShip = 11012, kCruisers = 1;
  // Two skills that differ in what comes of them: the first keeps its learnt level 9, while the
  // second, learnt up to 5, comes aboard at level 1.
  room.Kept(PROTO_SKILL::SM_SKILL_LIST).skills = {
      PROTO_SKILL::TSkillData{.skill_std_id = 20101, .skill_rank = 4, .skill_level = 9},
      PROTO_SKILL::TSkillData{.skill_std_id = 20107, .skill_rank = 1, .skill_level = 5}};
  room.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members = {PROTO_MEMBER::TMemberProp{
      .std_id = 306, .obj_id = "a", .member_type = 10, .ship_type = 7, .level = 30, .stage = 3}};
  // The commander is in the list of members, but what puts him aboard is this group, which names
  // him by his obj_id "a".
  room.Kept(PROTO_MEMBER::SM_MEMBER_GET_2).groups = {
      PROTO_MEMBER::TShipGroup{.ship_unit = {PROTO_MEMBER::TGroup{.unit = {PROTO_MEMBER::TGroupUnit{.obj_id = "a"}}}}}};
  room.Kept(PROTO_SUPPORT_OFFICER::SM_SUPPORT_OFFICER_LIST).SuOfficerList = {
      PROTO_SUPPORT_OFFICER::TSupportOfficerData{.SuOfficerStdid = 2, .SuOfficerStar = 3, .WarshipType = kCruisers}};
  room.Kept(PROTO_POKEMON::SM_POKEMON_LIST).pokemon_list = {
      PROTO_POKEMON::TPokemonData{.pokemon_uid = 1, .pokemon_stdid = 4, .warshipid = kShip}};
  // There are more in store than fit aboard: of the first item 9 are owned and 2 go to sea, of the
  // second 2 are owned and 1 goes.
  room.Kept(PROTO_ARENA_ITEM::SM_ARENA_ITEM_LIST).ArenaItems = {PROTO_ARENA_ITEM::TArenaItem{.ID = 1, .Num = 9},
                                                                PROTO_ARENA_ITEM::TArenaItem{.ID = 4, .Num = 2}};
  // Items are chosen for each kind of match, so owning them isn't enough. The numbers here are
  // those of the items, while aboard they appear as the skills 71001 and 71004.
  room.Kept(PROTO_ARENA_ITEM::SM_ARENA_ITEM_MODE_LIST).ArenaItemModes = {
      PROTO_ARENA_ITEM::TArenaItemMode{.Mode = emMatchMode_Normal, .ArenaItemID = {1, 4}}};

  const SeaCaptain captain = Board(kShip);
  ASSERT_TRUE(Find(captain, 20101));
  EXPECT_EQ(Find(captain, 20101)->level, 9u);
  ASSERT_TRUE(Find(captain, 20107));
  EXPECT_EQ(Find(captain, 20107)->level, 1u) << "of the other team: as everybody can do it";
  EXPECT_EQ(Find(captain, 20107)->left, 3u);
  EXPECT_GT(Find(captain, 20101)->left, 3u) << "who has learnt it isn't counted";
  EXPECT_TRUE(Find(captain, 70053)) << "the ship's own";
  EXPECT_TRUE(Find(captain, 1440023)) << "of the officer's star";
  EXPECT_TRUE(Find(captain, 70033)) << "the seagull's";
  ASSERT_TRUE(Find(captain, 71001));
  EXPECT_EQ(Find(captain, 71001)->left, 2u) << "what a cruiser has room for";
  EXPECT_EQ(Find(captain, 71004)->left, 1u);
  // The skills of the commander are told by their leading digits: an id such as 1400001 divided by
  // 10000 gives 140. The officer's 1440023 gives 144 and isn't counted.
  int ofCommander = 0, passive = 0;
  for (const SeaSkill& skill : captain.skills)
    if (skill.id / 10000 == 140 || skill.id / 10000 == 142) {
      ++ofCommander;
      // What can't be fired is passive. Two in all and two passive mean that no active skill is
      // left in these ranges.
      passive += !skill.IsFired();
    }
  EXPECT_EQ(passive, 2) << "the third comes with a higher stage";
  EXPECT_EQ(ofCommander, 2) << "his art takes the place of the active one";
  // His art consists of two skills with numbers outside the ranges counted above, so both are
  // looked for by themselves.
  EXPECT_TRUE(Find(captain, 70030) && Find(captain, 70031));

  EXPECT_FALSE(Find(Board(kShip, emMatchMode_DiamondBattle), 71001)) << "not allowed there";
  EXPECT_FALSE(Find(Board(12010), 1440023)) << "he serves on cruisers";
  // The item is named by its skill and not by its own number. Using one at sea takes it from the
  // store at once: 9 become 8, although just 2 had been brought along.
  captain.takeItem(71001);
  EXPECT_EQ(room.Kept(PROTO_ARENA_ITEM::SM_ARENA_ITEM_LIST).ArenaItems[0]->Num, 8u);
}

// Whatever makes ships stronger, a line for each: how a captain comes by it, and what its page says that it gives.
struct Improvement {
  const char* name;
  // A plain function pointer: the lambdas in the table can't capture anything, so whatever they
  // need is a constant or comes from the room.
  void (*give)(Room&);
  int property;   // of StdPropShow
  // In the unit that players read, mostly per cent; 1.5 means one and a half per cent more.
  float shown;
  // The ship boards for this kind of match both before and after, so what the match itself changes
  // isn't taken for the improvement.
  int match = emMatchMode_Normal;
  bool isOfHerOwn = false;   // so many per cent of her own figure
};
constexpr int kShip = 11012, kHull = 1, kSpeed = 5, kRange = 24;
// A gun's figure is divided by the places: one that shows 15 adds 15 / 9, about 1.67, to the ship.
constexpr float kGuns = 9;   // she has places for: each gives its share
constexpr int kDamage = 201, kProtected = 202, kCritical = 203, kRepairs = 205, kSooner = 210, kLearns = 211;
// One sabre serves two lines of the table, since it improves two things: damage by the sabre
// itself and the critical figure by its main property.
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
// Replaces all weapons by this one and then assigns it to the ship, so the callers describe just
// the gun itself.
static void Mount(Room& room, const PROTO_WEAPON::TWeaponData& gun) {
  room.Kept(PROTO_WEAPON::SM_WEAPON_LIST).Weapons = {gun};
  room.Kept(PROTO_WEAPON::SM_WEAPON_LIST).Weapons[0]->EquipedWarshipStdID = kShip;
}
// The guns and their suit are separate records, and both are needed: four guns give 4 * 15 / 9,
// about 6.67, and the skill of the suit adds 8, which makes 14.67.
static void MountSuit(Room& room) {
  using namespace PROTO_WEAPON;
  for (int i = 0; i < 4; ++i)
    room.Kept(SM_WEAPON_LIST)
        .Weapons.push_back(TWeaponData{.StdWeaponID = 21005, .Rank = 10, .Level = 1, .EquipedWarshipStdID = kShip});
  room.Kept(SM_WEAPON_SUIT_LIST).WeaponSuits = {TWeaponSuit{.StdID = 21005}};
}
// The medal is reached over three ids: the group puts commander "a" aboard, the slot of "a" holds
// "m", and "m" is the medal. The commander is of level 1 here, and what is measured is the
// critical figure.
static void WearMedal(Room& room) {
  using namespace PROTO_MEMBER;
  constexpr std::uint32_t kMedal = 107;
  room.Kept(SM_MEMBER_LIST).members = {
      TMemberProp{.std_id = 306, .obj_id = "a", .member_type = 10, .ship_type = 7, .level = 1}};
  room.Kept(SM_MEMBER_GET_2).groups = {TShipGroup{.ship_unit = {TGroup{.unit = {TGroupUnit{.obj_id = "a"}}}}}};
  room.Kept(SM_MEMBER_EQUIP_LIST).MemberEquipInfo = {
      TMemberEquipInfo{.EquipStdID = kMedal, .EquipSID = "m", .EquipStar = 1}};
  room.Kept(SM_MEMBER_EQUIP_SLOT_LIST).MemEquipSlotInfo = {
      TMemberEquipSlotInfo{.MemberSID = "a", .EquipInfo = {TMemberSlot{.SlotID = 1, .EquipSID = "m"}}}};
}
// Adds to the list instead of replacing it, because a collection needs two pets at once.
static void AddPet(Room& room, const PROTO_POKEMON::TPokemonData& pet) {
  room.Kept(PROTO_POKEMON::SM_POKEMON_LIST).pokemon_list.push_back(pet);
}
// With no cards the map alone is left, which is how its own gain is measured. Several cards of one
// suit lie in the same map, so three of them can work together.
static void Inlay(Room& room, std::uint32_t suit, int cards) {   // green ones, into the map of that ship
  using namespace PROTO_STARMAP;
  room.Kept(SM_STARMAP_INFO).StarMapData = {TStarMapData{.StarMapStdID = 1, .StarMapLv = 1, .WarshipId = {kShip}}};
  for (int i = 0; i < cards; ++i)
    room.Kept(SM_STARMAP_STARCARD_INFO)
        .StarCardData.push_back(
            TStarCardData{.StarMapId = 1, .StarSlotId = 1, .CardType = 1, .CardQuality = 1, .CardSuit = suit});
}
// Takes its own copy and fills in who the officer is and on which ships he serves. Each line of
// the table thus names only the thing that is being tried.
static void Invite(Room& room, PROTO_SUPPORT_OFFICER::TSupportOfficerData officer) {
  officer.SuOfficerStdid = 1;
  officer.WarshipType = 1;
  room.Kept(PROTO_SUPPORT_OFFICER::SM_SUPPORT_OFFICER_LIST).SuOfficerList = {officer};
}
static void LightAllLanterns(Room& room) { room.Kept(PROTO_FESTIVAL_PVE::SCM_FESTIVAL_PVE_INFO).ScoreGet = 40'000; }
// Each line is tried in a world of its own, so a give function must write everything that its
// improvement needs; only the ship is already there. Where one source improves two figures, it has
// two lines.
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
    {"a gun of rank 9", [](Room& room) { Mount(room, {.StdWeaponID = 21005, .Rank = 9, .Level = 1}); }, kDamage,
     15 / kGuns},
    {"a refit of a gun",
     [](Room& room) {
       // The record holds hundredths of a per cent: 300 is 3 per cent for the gun, and a ninth of
       // that for the ship.
       Mount(room, {.StdWeaponID = 21005,
                    .Rank = 1,
                    .Level = 1,
                    .ChangeProps = {PROTO_WEAPON::TChangeProp{.StdID = 108, .Value = 300}}});
     },
     kSooner, 3 / kGuns},
    {"special ammunition in a gun",
     [](Room& room) {
       using namespace PROTO_WEAPON;
       Mount(room, {.StdWeaponID = 21005,
                    .Rank = 1,
                    .Level = 1,
                    .InstalledCannonBalls = {TInstalledCannonBall{.CannonBallStdID = 31011}}});
     },
     kDamage, 0.8f / kGuns},
    {"four equal guns at their best, and the skill of their suit", MountSuit, kDamage, 4 * 15 / kGuns + 8},
    {"the last skill of an enhanced ship",
     [](Room& room) {
       using namespace PROTO_WARSHIP_INCREASE;
       // None of the four properties written here is the one that is measured. So the 3 per cent
       // can't come from these figures themselves but must come from the skill that they open when
       // taken together.
       auto& gains = room.Kept(SM_WARSHIP_INCREASE_PROP, kShip).IncreaseProp;
       for (const auto& [property, most] : {std::pair{1u, 6000.f}, {24u, 1800.f}, {201u, 800.f}, {203u, 800.f}})
         gains.push_back(TIncreaseProp{.PropID = property, .PropValue = most});
     },
     kProtected, 3},
    {"an effect for sunk ships that is in use",
     [](Room& room) {
       using namespace PROTO_CLIENT_ARENA_SPECIAL_EFFECT;
       // One effect is equipped and the other is merely shown. The half per cent is to come from
       // the first.
       room.Kept(SCM_ARENA_SPECIAL_EFFECT_LIST).SpecialEffects = {TSpecialEffect{.ID = 2, .IsEquip = true},
                                                                  TSpecialEffect{.ID = 5, .IsShow = true}};
     },
     kDamage, 0.5f},
    {"the skill of a medal that her commander wears", WearMedal, kCritical, 1.4f},
    {"gunnery, a science of his fleet",
     [](Room& room) {
       // The player's record just names the fleet. Its sciences are in a message of the same type
       // that is kept in the fleet's room, so both must be written.
       room.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO).fleetid = "fleet-7";
       Room fleet = room.To("fleet-7");
       fleet.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO).ScienceData = {
           PROTO_CLIENT_FLEET::TScienceData{.ScienceID = 104, .ScienceLevel = 3}};
     },
     kDamage, 2},
    {"a pet's skill",
     [](Room& room) { AddPet(room, {.pokemon_uid = 1, .pokemon_stdid = 1, .pokemon_starlv = 1, .warshipid = kShip}); },
     kRepairs, 4},
    {"a pet's stat",
     [](Room& room) {
       // Unlike a share in hundredths, a hull figure is read as it stands: 300 in the record are
       // 300 more for the ship.
       AddPet(room, {.pokemon_uid = 1,
                     .pokemon_stdid = 1,
                     .warshipid = kShip,
                     .pokemon_prop = {PROTO_POKEMON::TPropInfo{.propid = 301, .propvalue2 = 300}}});
     },
     kHull, 300},
    {"a pet's skin",
     [](Room& room) {
       AddPet(room, {.pokemon_uid = 1, .pokemon_stdid = 1, .warshipid = kShip, .pokemon_skinid = 101});
     },
     kRepairs, 3},
    {"two pets of a collection, ashore",
     [](Room& room) {
       // Neither pet has a warshipid. A collection counts by being owned, while the pets in the
       // lines above have to be aboard.
       AddPet(room, {.pokemon_uid = 1, .pokemon_stdid = 1, .pokemon_starlv = 1});
       AddPet(room, {.pokemon_uid = 2, .pokemon_stdid = 2, .pokemon_starlv = 1});
     },
     kHull, 80},
    {"a star map", [](Room& room) { Inlay(room, 1, 0); }, kSpeed, 0.2f},
    {"a star card", [](Room& room) { Inlay(room, 2, 1); }, kDamage, 0.4f},
    {"three hearts in a star map", [](Room& room) { Inlay(room, 1, 3); }, kDamage, 2},
    {"what an officer has learnt",
     [](Room& room) { Invite(room, {.SuOfficerProp = {PROTO_SUPPORT_OFFICER::TPropInfo{.propid = 12, .proplv = 2}}}); },
     kCritical, 0.6f},
    {"an officer's friendship", [](Room& room) { Invite(room, {.Intimacy = 100}); }, kLearns, 3.2f},
    {"an officer's skin", [](Room& room) { Invite(room, {.SkinID = 9001}); }, kCritical, 2},
    {"six commanders of one country",
     [](Room& room) {
       // None of the six is put into a group, so it is the owning of them that counts and not who
       // commands the ship. Each obj_id is made from the number to keep them apart.
       for (std::uint32_t id = 101; id <= 106; ++id)
         room.Kept(PROTO_MEMBER::SM_MEMBER_LIST)
             .members.push_back(PROTO_MEMBER::TMemberProp{
                 .std_id = id, .obj_id = ToText(id), .member_type = 10, .ship_type = 7, .level = 1});
     },
     kDamage, 2},
    {"two commanders of one country",
     [](Room& room) {
       for (std::uint32_t id = 101; id <= 102; ++id)
         room.Kept(PROTO_MEMBER::SM_MEMBER_LIST)
             .members.push_back(PROTO_MEMBER::TMemberProp{
                 .std_id = id, .obj_id = ToText(id), .member_type = 10, .ship_type = 7, .level = 1});
     },
     kHull, 2, emMatchMode_Normal, true},
    {"an extra part of one colour",
     [](Room& room) {
       using namespace PROTO_EXTRAPART;
       // The four properties are put into one group, and the critical figure isn't among them.
       // What is measured is therefore the bonus for their being alike and not one of the four
       // values.
       ExtraPartUnit part{.partid = "p", .stdpartid = 41101, .warshipid = kShip, .rank = 1};
       for (const std::uint32_t property : {204, 208, 11, 19})
         part.props.push_back(PropUnit{.propid = property, .propval = 30'000, .propgroup = 1});
       room.Kept(SM_EXTRAPART_LIST).list = {part};
       // The login has to come after the part is stored, so that what is done at a login finds it
       // there.
       Happen(EachLogin, room);
     },
     kCritical, 3},
    {"an album, one of its ships raised to six stars",
     [](Room& room) {
       // These ships are added behind the one that sails, which stays in the list. The login
       // afterwards is again what lets the complete album be noticed.
       for (const std::uint32_t ship : {11011, 12012, 14007, 15014, 15026, 16005})
         room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST)
             .Warships.push_back(PROTO_WARSHIP::TWarshipData{.StdWarshipID = ship, .Rank = 1});
       Happen(EachLogin, room);
     },
     kSooner, 0.5f},
    {"the festival's lanterns, doubled", LightAllLanterns, kDamage, 12},
    {"the same", LightAllLanterns, kHull, 12, emMatchMode_Normal, true},
    {"encouragement against the world boss",
     [](Room& room) {
       // The 400 is in hundredths and reads as 4 per cent. The match is named too, since this
       // encouragement is meant for the boss alone.
       room.Kept(PROTO_WORLDBOSS::SM_WORLDBOSS_INFO).encourage_info = {PROTO_WORLDBOSS::TEncourageInfo{1, 400}};
     },
     kDamage, 4, emMatchMode_WorldBoss},
    {"a fleet's rally for the war",
     [](Room& room) {
       // Rallies are kept by the fleet, so the player needs its id first. The line asks for the
       // war's match, where the buff belongs.
       room.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO).fleetid = "fleet-7";
       room.To("fleet-7").Kept(PROTO_FLEET_CLANWARS::SM_CLANWARS_READYINFO).buff = {
           PROTO_FLEET_CLANWARS::TBuff{.buffstdid = 1, .level = 2}};
     },
     kDamage, 4, kWarMatch},
    {"the glory of the cup's champions",
     [](Room& room) {
       room.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO).fleetid = "fleet-7";
       room.To("fleet-7").Kept(PROTO_CW_CUP::SM_CWCUP_RANK).rank = 1;
     },
     kDamage, 3},
};

// The figure is read from a real battle with this one captain in it, so whatever the battle does
// with the gains is included. Some properties are figures of the ship and are turned into what a
// page would show; the others are mere gains, where a share of 0.015 reads as 1.5.
static float AtSea(const SeaCaptain& captain, int property) {   // as players read it
  const SeaBattle battle("Dawnmist", {captain}, 0, 1);
  const Ship& ship = battle.State().ships[0];
  const auto figure = ship.figures.props.find(property);
  return figure == ship.figures.props.end() ? 100 * ship.Gain(property)
                                            : GameUtil::PropShownValue(property, float(figure->second));
}
TEST_F(GoingAboard, EachImprovementMakesHerStrongerByWhatItsPageSays) {
  for (const auto& [name, give, property, shown, match, isOfHerOwn] : kImprovements) {
    // A new world for each line keeps the improvements apart; in a common one each would be
    // measured on top of those before it. The member room is replaced because Board reads that
    // one.
    World his{nothing};
    room = his.RoomOf(his.OfUser(""));
    room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships = {
        PROTO_WARSHIP::TWarshipData{.StdWarshipID = kShip, .Rank = 1}};
    // Must be taken before give, since the records are read at boarding and there is no way back
    // to the ship without the improvement.
    const float before = AtSea(Board(kShip, match), property);
    give(room);
    const float more = AtSea(Board(kShip, match), property) - before;
    // For gains upon her own figure the difference is turned into per cent of what she had: 100
    // more upon 5000 read as 2. The tolerance of 0.02 allows for rounding and is still well below
    // the smallest gain in the table, 0.8 / 9 or about 0.09, so a missing one is noticed.
    EXPECT_NEAR(isOfHerOwn ? 100 * more / before : more, shown, 0.02f) << name;
  }
}

// The skill is looked for before and after, as the rune is to add a gain beside it and not to take
// its place.
TEST_F(GoingAboard, ARuneAddsToItsSkill) {
  constexpr std::uint32_t kRangefinders = 20102;
  room.Kept(PROTO_SKILL::SM_SKILL_LIST).skills = {
      PROTO_SKILL::TSkillData{.skill_std_id = kRangefinders, .skill_rank = 1, .skill_level = 1}};
  EXPECT_TRUE(Find(Board(kShip), kRangefinders));
  auto& runes = room.Kept(PROTO_SKILL_RUNES::SM_SKILL_RUNES_INFO);
  // The slot names the rune by its own id "r", and the second list tells what kind of rune that
  // is. Without either of them there would be no gain to find.
  runes.SlotInfo = {PROTO_SKILL_RUNES::TRunesSlotInfo{.SkillStdId = 1, .EquipRunesSID = "r", .SlotStar = 1}};
  runes.RunesInfo = {PROTO_SKILL_RUNES::TRunesInfo{.RunesSID = "r", .RunesStdId = 71011}};
  EXPECT_TRUE(Find(Board(kShip), kRangefinders));
  EXPECT_TRUE(
      AnyOf(Board(kShip).gains, [](const ShipGain& gain) { return gain.property == kRange && gain.value > 0; }));
}

// The weapons are kept by the fleet for all its members, each with the role to whom it was given.
// A captain takes just his own, and just into the fleet's war.
TEST_F(GoingAboard, WhoWasGivenWeaponsOfTheFleetsWarFiresThem) {
  using namespace PROTO_FLEET_CLANWARS;
  constexpr std::uint32_t kBarrage = 20305, kMines = 70001;
  room.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO).fleetid = "fleet-7";
  // Two weapons of one kind go to this player and one of another kind to somebody else. His two
  // become a single skill with 6 shots in all, and the mines of the other one must not come
  // aboard.
  room.To("fleet-7").Kept(SM_CLANWARS_READYINFO).weapon = {TWeapon{.weaponstdid = 1, .roleid = room.role},
                                                           TWeapon{.weaponstdid = 1, .roleid = room.role},
                                                           TWeapon{.weaponstdid = 2, .roleid = "another"}};
  // The same records in an ordinary match give him nothing, so it is the match that lets the
  // weapons in.
  EXPECT_FALSE(Find(Board(kShip), kBarrage));
  const SeaCaptain captain = Board(kShip, kWarMatch);
  ASSERT_TRUE(Find(captain, kBarrage));
  EXPECT_EQ(Find(captain, kBarrage)->left, 6u);
  EXPECT_FALSE(Find(captain, kMines));
}
