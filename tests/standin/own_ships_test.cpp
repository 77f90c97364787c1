// What a captain has aboard his ships, and what happens to it when they go or become others.
#include <gtest/gtest.h>

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NAVALPORT_SHIPYARD.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "messages/PROTO_STARMAP.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "messages/WARSHIP.h"
#include "tables/StdNPWarshipPromote.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tables/StdWeapon.h"
#include "tables/StdWeaponChange.h"
#include "tables/StdZoom.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;
using namespace PROTO_WARSHIP;
using namespace PROTO_WEAPON;

namespace {
// These tests call the message handlers directly: Ask looks up the answer to a command and runs it
// on a room, with no network between. A test first writes the captain's state into the messages
// that the room keeps, sends a command or two, and reads the outcome from the same kept messages,
// which are thus the state shared by all steps. LadenShip adds a ship with one thing of each kind
// tied to her by her id, so a promotion or a breaking-up shows in who carries them. The tables
// have to be open before a fixture is built, since LadenShip looks up rows while its members are
// initialised.
struct OwnShips : testing::Test {
  static void SetUpTestSuite() { OpenMetaData(); }
  // Body is deduced from the command alone; type_identity_t keeps the second parameter out of it,
  // so callers can pass a bare braced list.
  template <class Body>
  void Ask(ToServer<Body> command, const std::type_identity_t<Body>& body) {
    (*FindAnswer(command))(room, Encode(body));
  }
  std::size_t Weapons() { return room.Kept(SM_WEAPON_LIST).Weapons.size(); }

  // Members are initialised in the order of declaration: the world needs the scenario, and the
  // room needs the world.
  Scenario nothing;
  World world{nothing};
  Room room = world.RoomOf(world.OfUser(""));
};

// A ship of five stars with one of everything; the shipyard has raised her.
struct LadenShip : OwnShips {
  // The fields step and from are declared further down, but they are initialised before this body
  // runs.
  LadenShip() {
    // The device has to suit the type of the ship: type 3, for example, gives 50000 + 300 + 1 =
    // 50301.
    const int device = 50000 + GetMetaData<StdWarship>(step->FormWarship1)->type * 100 + 1;
    // The tie to the keepsake is held on both sides: "k" here, and her id in the keepsake below.
    room.Kept(SM_WARSHIP_LIST).Warships = {TWarshipData{.StdWarshipID = from, .Rank = 10, .KeepsakeSID = "k"}};
    room.Kept(SM_WEAPON_LIST).Weapons = {
        TWeaponData{.WeaponID = 1, .StdWeaponID = 21005, .EquipedWarshipStdID = from, .EquipedSlot = 1}};
    room.Kept(PROTO_EXTRAPART::SM_EXTRAPART_LIST).list = {
        PROTO_EXTRAPART::ExtraPartUnit{.partid = "p", .stdpartid = 41105, .warshipid = from, .rank = 1}};
    room.Kept(PROTO_POKEMON::SM_POKEMON_LIST).pokemon_list = {
        PROTO_POKEMON::TPokemonData{.pokemon_uid = 1, .warshipid = from}};
    room.Kept(PROTO_SPECIAL_DEVICE::SM_SPECIAL_DEVICE_INFO).deviceinfo = {
        PROTO_SPECIAL_DEVICE::TDevice_info{.deviceUid = 1, .deviceId = std::uint32_t(device), .warshipId = from}};
    room.Kept(PROTO_KEEPSAKE::SCM_KEEPSAKE_LIST).KeepsakeList = {
        PROTO_KEEPSAKE::TKeepsake{.KeepsakeID = "k", .WarshipStdID = from}};
    room.Kept(PROTO_STARMAP::SM_STARMAP_INFO).StarMapData = {
        PROTO_STARMAP::TStarMapData{.StarMapStdID = 1, .StarMapLv = 1, .WarshipId = {from}}};
    // For this kind of work produceid is the row of the promotion, and producenum holds the id of
    // the ship given up for it, not a number of pieces.
    room.Kept(PROTO_NAVALPORTBUILDING::SM_NP_WORK_INFO).works = {
        PROTO_NAVALPORTBUILDING::NPWorkData{.workid = "w",
                                            .buildingid = 1003,
                                            .worktype = PROTO_NAVALPORTBUILDING::WorkType_11,
                                            .status = PROTO_NAVALPORTBUILDING::WorkStatus_finish,
                                            .produceid = std::uint32_t(step->Id),
                                            .producenum = from}};
  }
  // Reads the first entry of each list, so all six things must still exist, whoever carries them.
  // A star map has a list of ships; an empty one is given as 0, the value the other things have
  // when nobody carries them.
  List<std::uint32_t> Carriers() {   // of each thing
    const auto& maps = room.Kept(PROTO_STARMAP::SM_STARMAP_INFO).StarMapData;
    return {room.Kept(SM_WEAPON_LIST).Weapons[0]->EquipedWarshipStdID,
            room.Kept(PROTO_EXTRAPART::SM_EXTRAPART_LIST).list[0]->warshipid,
            room.Kept(PROTO_POKEMON::SM_POKEMON_LIST).pokemon_list[0]->warshipid,
            room.Kept(PROTO_SPECIAL_DEVICE::SM_SPECIAL_DEVICE_INFO).deviceinfo[0]->warshipId,
            room.Kept(PROTO_KEEPSAKE::SCM_KEEPSAKE_LIST).KeepsakeList[0]->WarshipStdID,
            maps[0]->WarshipId.empty() ? 0 : maps[0]->WarshipId[0]};
  }
  // The ship must be one that may be broken up, or the tests that send CM_DISASSEMBLY would prove
  // nothing. The id is compared with 0 first because the row found by it is dereferenced at once.
  const Row<StdNPWarshipPromote> step = FirstRow<StdNPWarshipPromote>(
      [](auto& row) { return row.FormWarship1 > 0 && GetMetaData<StdWarship>(row.FormWarship1)->can_break == 1; });
  const std::uint32_t from = std::uint32_t(step->FormWarship1), to = std::uint32_t(step->WarshipStdID);
};
}

TEST_F(LadenShip, TakesAllAlongToSixStars) {
  // This has to be refused: a work in the port still names her, and breaking her up would leave
  // the promotion without its ship.
  Ask(CM_DISASSEMBLY, {.StdWarshipID = from});
  ASSERT_EQ(room.Kept(SM_WARSHIP_LIST).Warships.size(), 1u) << "the shipyard has her";
  Ask(PROTO_NAVALPORT_SHIPYARD::CM_GET_6STAR_WARSHIP, {.workid = "w"});
  EXPECT_EQ(room.Kept(SM_WARSHIP_LIST).Warships[0]->StdWarshipID, to);
  // Six copies of the new id, one for each thing that Carriers reads.
  EXPECT_EQ(Carriers(), List<std::uint32_t>(6, to));
}
// Many have a gun more then, and all places behind it have moved on.
TEST_F(LadenShip, IsNoWeakerWithSixStars) {
  Ask(PROTO_NAVALPORT_SHIPYARD::CM_GET_6STAR_WARSHIP, {.workid = "w"});
  const auto& ship = *room.Kept(SM_WARSHIP_LIST).Warships[0];
  EXPECT_EQ(ship.Rank, 10u);
  // More than five places must be open, and the next check wants a weapon for each of them, so
  // that a new place doesn't stay empty.
  EXPECT_GT(ship.UnlockEquipSlot.size(), 5u);
  EXPECT_EQ(ship.InstalledWeapons.size(), ship.UnlockEquipSlot.size());
  for (const auto& weapon : room.Kept(SM_WEAPON_LIST).Weapons) {
    // A place is found by ship and slot together: slot 2 of ship 12003 is row 1200302. A weapon
    // left at its old slot number after the places moved would meet a row that wants another type.
    const auto place = GetMetaData<StdWarshipEquipSlot>(int(to * 100 + weapon->EquipedSlot));
    EXPECT_EQ(GetMetaData<StdWeapon>(int(weapon->StdWeaponID))->Type, place->equip_weapontype_vec_weapontype1);
  }
}
TEST_F(LadenShip, StaysAsSheIsWhenTheBetterOneHasComeAlready) {
  // Two ships with the same id can't stand side by side, so this one blocks the promotion.
  room.Kept(SM_WARSHIP_LIST).Warships.push_back(TWarshipData{.StdWarshipID = to, .Rank = 1});
  Ask(PROTO_NAVALPORT_SHIPYARD::CM_GET_6STAR_WARSHIP, {.workid = "w"});
  EXPECT_EQ(room.Kept(SM_WARSHIP_LIST).Warships.size(), 2u);
  EXPECT_EQ(room.Kept(SM_WARSHIP_LIST).Warships[0]->StdWarshipID, from);
  // The work is used up even though no promotion took place, so it can't be claimed for a second
  // refund.
  EXPECT_TRUE(room.Kept(PROTO_NAVALPORTBUILDING::SM_NP_WORK_INFO).works.empty());
  EXPECT_FALSE(room.Kept(PROTO_ITEM::SM_ITEM_PACK).Items.empty()) << "the price comes back";
}
TEST_F(LadenShip, LeavesAllBehindWhenSheIsBrokenUp) {
  // With the finished work still in the list the shipyard would hold her and the command would be
  // refused.
  room.Kept(PROTO_NAVALPORTBUILDING::SM_NP_WORK_INFO).works.clear();
  Ask(CM_DISASSEMBLY, {.StdWarshipID = from});
  EXPECT_TRUE(room.Kept(SM_WARSHIP_LIST).Warships.empty());
  // The things themselves stay with the captain; only their carrier becomes 0.
  EXPECT_EQ(Carriers(), List<std::uint32_t>(6, 0));
}

TEST_F(OwnShips, ALeapComesBackWhenSheIsBrokenUp) {
  // FindMetaData is used here because a row may name a ship that has no row of her own; the
  // pointer is tested before can_break is read.
  const auto ladder = FirstRow<StdZoom>([](auto& row) {
    const auto ship = FindMetaData<StdWarship>(row.ShipId);
    return row.Allow > 0 && ship && ship->can_break == 1;
  });
  // Puts a fresh ship in the list for each call, but leaves the pack as it is. Only the growth of
  // the total count is returned, so what an earlier call brought doesn't matter.
  const auto brings = [&](std::uint32_t leaps) {
    room.Kept(SM_WARSHIP_LIST).Warships = {
        TWarshipData{.StdWarshipID = std::uint32_t(ladder->ShipId), .Rank = 1, .ZoomLv = leaps}};
    std::uint32_t before = 0, after = 0;
    for (const auto& item : room.Kept(PROTO_ITEM::SM_ITEM_PACK).Items) before += item->Count;
    Ask(CM_DISASSEMBLY, {.StdWarshipID = std::uint32_t(ladder->ShipId)});
    for (const auto& item : room.Kept(PROTO_ITEM::SM_ITEM_PACK).Items) after += item->Count;
    return after - before;
  };
  const std::uint32_t bare = brings(0);
  EXPECT_GT(brings(2), bare);
}

TEST_F(OwnShips, AResearchedOneCountsForHerOwnStars) {
  constexpr std::uint32_t kRampart = 13002, kOther = 11012;
  room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Gold = 9'000'000};
  room.Kept(SM_WARSHIP_LIST).Warships = {TWarshipData{.StdWarshipID = kRampart},   // her parts were begun before
                                         TWarshipData{.StdWarshipID = kOther, .Rank = 1}};
  Ask(CM_RANKUP_WARSHIP, {.StdWarshipID = kRampart});
  EXPECT_EQ(DoneSoFar(room, Goal::RESEARCH), 1u);
  // The level in the sum is that of the ship just finished: at level 4 it would be 15 * 4 = 60.
  // The other ship adds nothing.
  EXPECT_EQ(room.Kept(SM_COLLECTION_INFO).CollectionExp, 15u * std::uint32_t(GetMetaData<StdWarship>(kRampart)->level));
}

TEST_F(OwnShips, WeaponsInTheWorksAreNeitherBrokenUpNorSpent) {
  // IsBreak marks the weapon as being in the works. If the request below were granted, the count
  // would fall to 0.
  room.Kept(SM_WEAPON_LIST).Weapons = {TWeaponData{.WeaponID = 1, .StdWeaponID = 21005, .Rank = 10, .IsBreak = true}};
  Ask(CM_WEAPON_BREAK, {.BreakType = EBREAKTYPE_Item, .WeaponIDVec = {1}});
  EXPECT_EQ(Weapons(), 1u);
}

TEST_F(OwnShips, RefitsOfABrokenWeaponAreWorthSomething) {
  const auto kind = FirstRow<StdWeapon>([](auto& row) { return row.weapon_star == 6; });
  const auto break_ = [&](std::size_t refits) {
    TWeaponData weapon{.WeaponID = 1, .StdWeaponID = std::uint32_t(kind->weapon_id), .Rank = 1, .Level = 1};
    // Each refit is one more entry in ChangeProps, all alike, so that the yield depends on their
    // number only.
    for (; refits > 0; --refits) weapon.ChangeProps.push_back(TChangeProp{.StdID = 108, .Value = 300});
    room.Kept(SM_WEAPON_LIST).Weapons = {weapon};
    // The purse isn't emptied between calls, so the difference is what counts.
    const std::uint32_t before = AmountOf(room, WARSHIP::ECurrencyType_Skin);
    Ask(CM_WEAPON_BREAK, {.BreakType = EBREAKTYPE_Item, .WeaponIDVec = {1}});
    return AmountOf(room, WARSHIP::ECurrencyType_Skin) - before;
  };
  EXPECT_EQ(break_(0), 0u);
  // Three refits bring 60, which is 20 for each; the weapon by itself brings none of this
  // currency.
  EXPECT_EQ(break_(3), 60u);
}
