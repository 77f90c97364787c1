// What messages do to the fleet, and who hears of it.
#include "data/global/ships/warships.h"
#include "core/device/game_prefs.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "data/global/matches/rooms.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/fight_capacity.h"
#include "data/global/ships/skins.h"
#include "data/global/ships/star_maps.h"
#include "data/tables/meta_data.h"
#include "handlers/ships/fight_capacity.h"
#include "handlers/ships/warships.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_STARMAP.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPainting.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/lobby.h"
#include "ui/common/reminders.h"
using namespace PROTO_WARSHIP;

namespace {
// The fixture sets up two ships of type 2 that share item 5, short texts that make toasts easy to
// compare, and listeners for the three fleet delegates. Tests play messages with Receive, then
// compare the stores with what they expect, and often also the toasts or the calls gathered in
// mHeard. The order of messages is part of each test, since every one builds on the state that the
// last has left.
struct Fleet : Lobby, testing::Test {
  Fleet() {
    for (const auto& [key, text] :
         std::initializer_list<std::pair<const char*, const char*>>{{"ID_Aurora", "Aurora"},
                                                                    {"ID_Lion", "Lion"},
                                                                    {"ID_Info_GainWarship", "+{0}"},
                                                                    {"ID_Ship_Tip_ShipLevelUp", "{0} {1}"},
                                                                    {"ID_RepeatGetShip", "{0}!"},
                                                                    {"ID_StdStrong_zhanlibianhua01", "skills {0}"},
                                                                    {"ID_StdStrong_zhanlibianhua04", "ship {0}"}})
      SetLocalText(key, text);
    SetMetaData(StdItem_Stuff{.id = 5});
    SetMetaData(StdWarship{.id = 1, .type = 2, .name = {"ID_Aurora"}, .item_id = 5});
    SetMetaData(StdWarship{.id = 2, .type = 2, .name = {"ID_Lion"}, .item_id = 5});
    Datas<Warships>().GetWarShipControl = true;
    OnDelegateReceiveWarShipUpdate = {this, &Fleet::OnUpdate};
    OnDelegateReceiveWarShipDelete = {this, &Fleet::OnDelete};
    OnDelegateReceiveWarShipRankUp = {this, &Fleet::OnRankUp};
  }
  // A dueTime of 0 means a ship without a time limit; any other value makes her a ship on loan.
  static Ref<TWarshipData> Ship(std::uint32_t id, std::uint32_t rank, std::uint32_t dueTime = 0) {
    return TWarshipData{.StdWarshipID = id, .Rank = rank, .Equiped = 1, .DueTime = dueTime};
  }
  // Gives "id:rank " for each ship in the order of mWarships, so one comparison checks order,
  // ranks and number, trailing space included.
  static std::string Ids() {
    std::string ids;
    for (auto& ship : Datas<Warships>().mWarships) ids += Format("{0}:{1} ", ship->StdWarshipID(), ship->Rank());
    return ids;
  }
  // Empties the record as it reads it, so each check covers only what was heard since the last
  // one.
  std::string Heard() { return std::exchange(mHeard, ""); }

 private:
  void OnUpdate(const Ref<AWarship>& ship) { mHeard += Format("update {0} ", ship->StdWarshipID()); }
  void OnDelete(int id) { mHeard += Format("delete {0} ", id); }
  void OnRankUp() { mHeard += "rank "; }
  std::string mHeard;
};
}

TEST_F(Fleet, ShipsComeRiseAndGo) {
  // A list tells no listener of its ships, and an append of a known ship changes nothing: ship 2
  // keeps rank 3 and doesn't get 9.
  Receive(SM_WARSHIP_LIST, {.Warships = {Ship(1, 0), Ship(2, 3)}});
  Receive(SM_WARSHIP_APPEND, {.Warship = Ship(2, 9)});   // is there already
  EXPECT_EQ(Ids(), "1:0 2:3 ");
  EXPECT_EQ(Heard(), "");

  // Going from rank 0 to 1 counts as gaining the ship, so the toast is the one for a new ship. The
  // next rise, to 2, is toasted as a level with its numeral.
  Receive(SM_WARSHIP_RANKUP, {.StdWarshipID = 1, .Rank = 1});
  EXPECT_EQ(Toasts().back(), "+Aurora");
  EXPECT_EQ(Datas<Warships>().CackAppendWarship->id, 1);
  Receive(SM_WARSHIP_RANKUP, {.StdWarshipID = 1, .Rank = 2});
  EXPECT_EQ(Toasts().back(), "Aurora Ⅱ");
  // For each rise the rank delegate is called before the update of the ship.
  EXPECT_EQ(Heard(), "rank update 1 rank update 1 ");

  Receive(SM_WARSHIP_DELETE, {.WarshipID = 2});
  EXPECT_EQ(Ids(), "1:2 ");
  // Appended anew with a due time of 60, ship 2 gets a running clock.
  Receive(SM_WARSHIP_APPEND, {.Warship = Ship(2, 1, 60)});
  EXPECT_GT(Datas<Warships>().GetLimitShipById(2), 0);
  // Ship 2 is turned into ship 1, who is already there with rank 2. Ship 2 goes together with her
  // clock, and the offered record of rank 7 is dropped.
  Receive(SM_WARSHIP_STDID_1_TO_2, {.from_WarshipStdID = 2, .to_WarshipStdID = 1, .to_Warship = Ship(1, 7)});
  EXPECT_EQ(Datas<Warships>().GetLimitShipById(2), 0);
  EXPECT_EQ(Ids(), "1:2 ");   // she was there before: nothing replaces her
  // One call for the deletion, one for the append and one for the conversion; ship 1 gets no
  // update, as she didn't change.
  EXPECT_EQ(Heard(), "delete 2 update 2 delete 2 ");
  // The fleet is emptied at once, whatever number of ships is announced; the lists that follow
  // fill it again.
  Receive(SM_WARSHIP_LIST_INIT, {.Warships_Count_All = 9});
  EXPECT_EQ(Ids(), "");
}

TEST_F(Fleet, APartThatHerRecordLeftOutIsBuilt) {
  Receive(SM_WARSHIP_LIST, {.Warships = {Ship(1, 0)}});
  // Ship() fills in no parts, so the handler has to add the steering part before it can set its
  // rank to 1.
  Receive(SM_PART_RANKUP, {.StdWarshipID = 1, .Index = EWarshipIndex_Steer, .Rank = 1});
  EXPECT_EQ(Datas<Warships>().GetWarship(1)->GetWarshipPartLv(EWarshipIndex_Steer), 1);
}

TEST_F(Fleet, AWeaponsPlaceThatIsToldTwiceIsThereOnce) {
  Receive(SM_WARSHIP_LIST, {.Warships = {Ship(1, 1)}});
  // The same slot is unlocked twice, and the second message must not add a second entry.
  for (int i = 0; i < 2; ++i) Receive(SM_UNLOCK_EQUIP_SLOT, {.StdWarshipID = 1, .EquipSlot = 101});
  EXPECT_EQ(Datas<Warships>().GetWarship(1)->GetUnlockWeapons().size(), 1u);
}

TEST_F(Fleet, AShipOnLoanCanBeHadForGood) {
  // Item 5 now stands for ship 2 through its first parameter, which is how HasShipOf gets from an
  // item to a ship.
  SetMetaData(StdItem_Stuff{.id = 5, .item_type = EItemType_Warship, .item_to_xxx_param1 = 2});
  Receive(SM_WARSHIP_LIST, {.Warships = {Ship(2, 1, 60)}});
  EXPECT_FALSE(Datas<Warships>().HasShipOf(5)) << "the yard builds her, shops sell her";
  // A due time of 0 ends the loan: the ship stays, loses her clock and from now on counts as
  // owned.
  Receive(SM_WARSHIP_UPDATEDUETIME, {.WarshipID = 2, .DueTime = 0});
  EXPECT_TRUE(Datas<Warships>().HasShipOf(5));
  EXPECT_EQ(Datas<Warships>().GetLimitShipById(2), 0) << "her clock is gone";
}

TEST_F(Fleet, WhatEndedWhileTheLineWasLostIsOver) {
  Receive(SM_WARSHIP_LIST, {.Warships = {Ship(1, 1), Ship(2, 1, 60)}});
  Datas<Warships>().SetSelectPlayerShip(Datas<Warships>().GetWarship(1));
  // What arrives between SM_DATA_BEGIN and SM_DATA_END is the whole new state, so whatever isn't
  // told again in between has ended.
  Dispatch(PROTO_ROOM_MAIN::SM_DATA_BEGIN, "");
  Receive(SM_WARSHIP_LIST_INIT, {.Warships_Count_All = 1});
  Receive(SM_WARSHIP_LIST, {.Warships = {Ship(2, 1)}});
  // OnUpdate reads the id of the ship it is given, so it can't stay registered for an update that
  // carries none.
  OnDelegateReceiveWarShipUpdate.Clear();   // of no certain ship
  Dispatch(PROTO_ROOM_MAIN::SM_DATA_END, "");
  // The new record of ship 2 has no due time, so the clock of 60 from before must not outlive it.
  // Ship 1, who was chosen, wasn't told again, and the choice falls to ship 2.
  EXPECT_EQ(Datas<Warships>().GetLimitShipById(2), 0) << "she is his for good";
  EXPECT_EQ(Datas<Warships>().SelectPlayerShip()->StdWarshipID(), 2u) << "the other one is gone";
}

TEST_F(Fleet, ADamagedListChangesNothing) {
  Receive(SM_WARSHIP_LIST, {.Warships = {Ship(1, 1)}});
  // Dispatch takes the raw bytes, which allows a message that Receive would not build from a
  // complete structure.
  Dispatch(SM_WARSHIP_APPEND, "\x10\x01");   // without its ship
  ExpectFault("");
  // The fault must come before the fleet is touched, so ship 1 is still there alone.
  EXPECT_EQ(Ids(), "1:1 ");
}

TEST_F(Fleet, TheChosenShipIsRememberedAndReplacedWhenSheIsGone) {
  // The preference is there before any ship is known, and the choice is made from it once the list
  // arrives.
  GamePrefs::SetIntValue(PrefsType_PlayerSelectShipID, 2);   // by an earlier version
  Receive(SM_WARSHIP_LIST, {.Warships = {Ship(1, 1), Ship(2, 1)}});
  EXPECT_EQ(Datas<Warships>().SelectPlayerShip()->StdWarshipID(), 2u);
  // The second list brings a new record for ship 2. The choice has to follow it, or the old rank 1
  // would still be shown.
  Receive(SM_WARSHIP_LIST, {.Warships = {Ship(1, 1), Ship(2, 4)}});   // again, after a reconnection
  EXPECT_EQ(Datas<Warships>().SelectPlayerShip()->Rank(), 4u);
  Receive(SM_WARSHIP_DELETE, {.WarshipID = 2});
  // The order of these checks matters: right after the deletion the remembered id is still 2, and
  // only then is the chosen ship asked for, which gives ship 1.
  EXPECT_EQ(Datas<Warships>().SelectPlayerShipID(), 2);
  EXPECT_EQ(Datas<Warships>().SelectPlayerShip()->StdWarshipID(), 1u);
  ForgetPlayer();
  // With the player's data forgotten, the id can only come from what was stored, so the
  // replacement was saved too.
  EXPECT_EQ(Datas<Warships>().SelectPlayerShipID(), 1);
}

TEST_F(Fleet, EachCaptainOfAMachineFindsTheShipAndTheQuestionsThatHeHasLeft) {
  // The role has to be known before the ships come, because the remembered choice belongs to a
  // role and is looked up for the list.
  const auto logIn = [this](const char* role) {
    ForgetPlayer();
    Receive(PROTO_ROLE::SM_ROLE_INFO, {.RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = role}});
    Receive(SM_WARSHIP_LIST, {.Warships = {Ship(1, 1), Ship(2, 1)}});
  };
  logIn("veteran");
  Datas<Warships>().SetSelectPlayerShip(Datas<Warships>().GetWarship(2));
  SetOffToday("dear", true);
  logIn("newcomer");
  Datas<Warships>().SetSelectPlayerShip(Datas<Warships>().GetWarship(1));
  EXPECT_FALSE(IsOffToday("dear"));
  logIn("veteran");
  EXPECT_EQ(Datas<Warships>().SelectPlayerShip()->StdWarshipID(), 2u);
  // The battle room has to take up the restored ship as well.
  EXPECT_EQ(Datas<BattleRoom>().RoomSelectShip()->StdWarshipID(), 2u);
  EXPECT_TRUE(IsOffToday("dear"));
  // The setting outlives ForgetPlayer, so it is put back for the tests that come after.
  SetOffToday("dear", false);
}

TEST_F(Fleet, ScoresAddUpAndTheirChangesAreToasted) {
  const auto part = [](EFIGHT_CAPACITY_TYPE type, std::uint32_t score) -> Ref<TWarshipFightCapacity> {
    return TWarshipFightCapacity{.Type = type, .FightCapacity = score};
  };
  // What param means depends on the type: for skills it is a type of ship, for star maps the id of
  // the map.
  const auto shared = [](EFIGHT_CAPACITY_TYPE type, std::uint32_t score,
                         std::uint32_t param) -> Ref<TPublicFightCapacity> {
    return TPublicFightCapacity{.Type = type, .FightCapacity = score, .Param = param};
  };
  // Scores marked IsInit are the starting values, so they cause no toasts.
  Receive(SM_FIGHT_CAPACITY_WARSHIP,
          {.StdWarshipID = 1, .IsInit = true, .WarshipFightCapacitys = {part(EFIGHT_CAPACITY_Warship, 100)}});
  Receive(SM_FIGHT_CAPACITY_PUBLIC,
          {.IsInit = true,
           .PublicFightCapacitys = {shared(EFIGHT_CAPACITY_Skill, 30, 2), shared(EFIGHT_CAPACITY_Skill, 7, 1),
                                    shared(EFIGHT_CAPACITY_Title, 5, 0), shared(EFIGHT_CAPACITY_StarMap, 1000, 3)}});
  EXPECT_EQ(Toasts().size(), 0u);
  const auto& scores = Datas<FightCapacity>();
  // 100 for the ship, 30 for skills of her type 2 and 5 for the title. The 7 belongs to type 1,
  // and the 1000 waits until she is on star map 3.
  EXPECT_EQ(scores.GetShipTotalFightCapacity(1), 135u);
  Receive(SM_FIGHT_CAPACITY_WARSHIP,
          {.StdWarshipID = 1,
           .WarshipFightCapacitys = {part(EFIGHT_CAPACITY_Warship, 90), part(EFIGHT_CAPACITY_Weapon, 20)}});
  Receive(SM_FIGHT_CAPACITY_PUBLIC, {.PublicFightCapacitys = {shared(EFIGHT_CAPACITY_Skill, 40, 2)}});
  // Toasts show the difference from the last score: 100 to 90 is a red -10, a weapon that had no
  // score gives a green +20, and skills from 30 to 40 give +10.
  EXPECT_EQ(Toasts(), (List<std::string>{"ship [ff0000]-10[-]", "ship [00ff00]+20[-]", "skills [00ff00]+10[-]"}));
  EXPECT_EQ(scores.GetShipCapacityNum(1, EFIGHT_CAPACITY_Skill), 40u);
  // 90 + 20 + 40 + 5.
  EXPECT_EQ(scores.GetShipTotalFightCapacity(1), 155u);
  // Ship 1 now stands on star map 3, so its 1000 is added to the 155.
  Datas<StarMaps>().UpdateStarMapInfo(PROTO_STARMAP::TStarMapData{.StarMapStdID = 3, .WarshipId = {1}});
  EXPECT_EQ(scores.GetShipTotalFightCapacity(1), 1155u);
  // A total from the server is used only for a ship whose parts aren't known: ship 1 keeps her own
  // sum.
  Receive(SM_FIGHT_CAPACITY_WARSHIP_LIST, {.WarshipCapatitys = {TWarshipCapacity{.StdWarshpID = 1, .Score = 900},
                                                                TWarshipCapacity{.StdWarshpID = 2, .Score = 900}}});
  EXPECT_EQ(scores.GetShipTotalFightCapacity(1), 1155u);
  EXPECT_EQ(scores.GetShipTotalFightCapacity(2), 900u) << "her parts aren't known";
}

TEST_F(Fleet, AShipWearsOnePaintingOfEachType) {
  using namespace PROTO_SKIN;
  // Paintings 7 and 8 are of type 1 and 9 is of type 2, so 8 can replace 7 but not 9.
  for (const int id : {7, 8, 9}) SetMetaData(StdPainting{.id = id, .type = id == 9 ? 2 : 1});
  Receive(SM_WARSHIP_LIST, {.Warships = {Ship(1, 1)}});
  const auto wear = [&](std::uint32_t type, std::uint32_t skin) {
    Receive(SM_CHANGE_SKIN, {.StdWarshipID = 1, .SkinType = type, .StdSkinID = skin});
    return Datas<Warships>().GetWarship(1)->Warship->Skins;
  };
  wear(1, 7);
  wear(2, 9);
  // The new painting takes the place of the old one of its type, and the order of the list stays.
  EXPECT_EQ(wear(1, 8), (List<std::uint32_t>{8, 9}));
  // Painting 0 takes off the one of the given type and leaves the other.
  EXPECT_EQ(wear(2, 0), (List<std::uint32_t>{8}));
  Receive(SM_SKIN_LIST, {.skins = {TSkinData{.skin_std_id = 8, .over_time = 5}}});
  // A painting that is known already must take over the new time and not keep 5.
  Receive(SM_SKIN_LIST, {.skins = {TSkinData{.skin_std_id = 8, .over_time = 9}}});   // it was rented for longer
  EXPECT_EQ(Datas<Skins>().GetSkinItemByID(8)->over_time, 9u);
}
