// The player's weapons, and what a reconnection does to what he owns.
#include "data/global/ships/weapons.h"
#include "core/stages/depot_stage.h"
#include "core/text/server_time.h"
#include "data/global/items/storage.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/warships.h"
#include "data/tables/meta_data.h"
#include "handlers/items/items.h"
#include "handlers/ships/weapons.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdWeapon.h"
#include "tests/fixtures/lobby.h"
using namespace PROTO_WEAPON;

namespace {
// The fixture notes storage updates and weapon rises in one string, so that their order can be
// compared as well. Tests play messages with Receive and read the Weapons, Storage and Warships
// stores; where time matters, Pass moves the clock on.
struct WeaponMessages : Lobby, testing::Test {
  WeaponMessages() {
    OnReceiveStorageUpdate = {this, &WeaponMessages::OnStorage};
    OnDelegateReceiveWeaponRankUp = {this, &WeaponMessages::OnRise};
  }
  // All weapons are alike but for their id: kind 21, rank 1 and level 1. Tests that change a level
  // start from there.
  static Ref<TWeaponData> Weapon(std::uint32_t id) {
    return TWeaponData{.WeaponID = id, .StdWeaponID = 21, .Rank = 1, .Level = 1};
  }
  static std::string Ids() {
    std::string ids;
    for (const auto& weapon : Datas<Weapons>().GetWeaponList()) ids += Format("{0} ", weapon->WeaponID());
    return ids;
  }
  std::string Heard() { return std::exchange(mHeard, ""); }

 private:
  // Writes "id:state" with the state as a number. In the texts expected below, 1 goes with an
  // append, 0 with a change and 2 with a deletion.
  void OnStorage(const StorageUpdataDate& news) {
    mHeard += Format("{0}:{1} ", news.ItemID, int(news.UpdataStateValue));
  }
  void OnRise(int kind) { mHeard += Format("rise {0} ", kind); }
  std::string mHeard;
};
}

TEST_F(WeaponMessages, ComeRiseAndGo) {
  for (const std::uint32_t id : {1, 2, 3, 4}) Receive(SM_WEAPON_APPEND, {.Weapon = Weapon(id)});
  EXPECT_EQ(Heard(), "1:1 2:1 3:1 4:1 ");
  Receive(SM_WEAPON_LEVELUP, {.WeaponID = 2, .Level = 5});
  Receive(SM_WEAPON_LEVELUP, {.WeaponID = 2, .Level = 1});
  // Level 1 to 5 is told as kind 2, and back from 5 to 1 as kind 3, each before its storage
  // update.
  EXPECT_EQ(Heard(), "rise 2 2:0 rise 3 2:0 ");
  Receive(SM_WEAPON_DELETEBATCH, {.WeaponID = {1}});
  Receive(SM_WEAPON_DELETEBATCH, {.WeaponID = {2, 3}});
  Receive(SM_WEAPON_DELETEBATCH, {});
  // One deleted weapon is told by its id, several are told once with id 0, and an empty batch
  // isn't told at all.
  EXPECT_EQ(Heard(), "1:2 0:2 ");
  Receive(SM_WEAPON_STDID_1_TO_2, {.from_WeaponID = 4, .to_Weapon = TWeaponData{.WeaponID = 4, .StdWeaponID = 22}});
  // The conversion tells the storage at once, but its rise comes later: it is heard only after 0.4
  // seconds have passed.
  EXPECT_EQ(Heard(), "4:0 ");
  Pass(0.4f);
  EXPECT_EQ(Heard(), "rise 2 ");
  EXPECT_EQ(Datas<Weapons>().GetWeapon(4)->StdWeaponID(), 22u);
}

TEST_F(WeaponMessages, AMountedWeaponIsTold) {
  SetLocalText("ID_ChangeWeaponResult", "mounted {0}");
  SetMetaData(StdWeapon{.weapon_id = 21, .name = {"gun"}});
  // The weapon has to be known before it is mounted, because the toast gets its name from there
  // through kind 21.
  Receive(SM_WEAPON_APPEND, {.Weapon = Weapon(5)});
  Receive(PROTO_WARSHIP::SM_WARSHIP_LIST, {.Warships = {PROTO_WARSHIP::TWarshipData{.StdWarshipID = 1}}});
  Receive(PROTO_WARSHIP::SM_CHANGE_WEAPON, {.StdWarshipID = 1, .EquipSlot = 2, .WeaponID = 5});
  // Stops the test here if there is no toast, since back() on an empty list is undefined.
  ASSERT_FALSE(Toasts().empty());
  EXPECT_EQ(Toasts().back(), "mounted gun");
}

TEST_F(WeaponMessages, TakeSpecialAmmunition) {
  Receive(SM_WEAPON_APPEND, {.Weapon = Weapon(1)});
  const auto loaded = [] {
    std::string text;
    for (const auto& ball : Datas<Weapons>().GetWeapon(1)->Weapon->InstalledCannonBalls)
      text += Format("{0}={1} ", ball->EquipSlot, ball->CannonBallStdID);
    return text;
  };
  // Slot 1 takes 7 and then 9 in its place, slot 2 takes 8 and is emptied by 0, and a 0 for slot
  // 3, which held nothing, must not leave an entry. So only "1=9" remains.
  for (const auto& [slot, ball] :
       std::initializer_list<std::pair<std::uint32_t, std::uint32_t>>{{1, 7}, {2, 8}, {1, 9}, {2, 0}, {3, 0}})
    Receive(SM_WEAPON_CHANGE_CANNONBALL, {.WeaponID = 1, .EquipSlot = slot, .CannonBallStdID = ball});
  EXPECT_EQ(loaded(), "1=9 ");
}

TEST_F(WeaponMessages, AfterAReconnectionOnlyTheNewDataCount) {
  using namespace PROTO_ITEM;
  using namespace PROTO_WARSHIP;
  const auto item = [](std::uint32_t id, std::uint32_t count) -> Ref<TCltItemInfo> {
    return TCltItemInfo{.ItemID = id, .StdItemId = 1, .Count = count};
  };
  const auto ship = [](std::uint32_t id) -> Ref<TWarshipData> {
    return TWarshipData{.StdWarshipID = id, .Rank = 1, .Equiped = 1};
  };
  // Plays all that a login brings, between its begin and end messages. Each item comes in a pack
  // of its own, so the packs of one login have to add up and must not replace each other.
  const auto login = [&](std::initializer_list<Ref<TCltItemInfo>> items) {
    Dispatch(PROTO_ROOM_MAIN::SM_DATA_BEGIN, "");
    for (const auto& one : items) Receive(SM_ITEM_PACK, {.Items = {one}});
    for (std::uint32_t id : {1, 2, 1}) Receive(SM_WEAPON_LIST, {.Weapons = {Weapon(id)}});   // one is told twice
    Receive(SM_WARSHIP_LIST_INIT, {});
    Receive(SM_WARSHIP_LIST, {.Warships = {ship(1), ship(2)}});
    Dispatch(PROTO_ROOM_MAIN::SM_DATA_END, "");
  };
  login({item(7, 5), item(8, 1)});
  Datas<Warships>().SetSelectPlayerShip(Datas<Warships>().GetWarship(2));
  EnterStage(StageType_Arena);
  // Item 7 is told again with 9 in place of 5, item 8 isn't told and must go, and item 9 is new,
  // which leaves two.
  login({item(7, 9), item(9, 1)});
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdUID(7)->Count, 9u);
  EXPECT_FALSE(Datas<Storage>().GetStuffCountByStdUID(8));
  EXPECT_EQ(Datas<Storage>().mStorageItemsList.size(), 2u);
  EXPECT_EQ(Ids(), "1 2 ");
  EXPECT_EQ(Datas<Warships>().mWarships.size(), 2u);
  // Ship 2 was told again, so the choice made before the reconnection holds.
  EXPECT_EQ(Datas<Warships>().SelectPlayerShipID(), 2);

  DepotStage::DepotReady = true;
  // Once the depot is ready, a list outside a login is ignored, so weapon 3 isn't added.
  Receive(SM_WEAPON_LIST, {.Weapons = {Weapon(1), Weapon(3)}});
  EXPECT_EQ(Ids(), "1 2 ") << "a list that comes late";
  login({});
  EXPECT_EQ(Ids(), "1 2 ") << "another reconnection";
  // The flag is static and would otherwise stay set for later tests.
  DepotStage::DepotReady = false;
}

TEST_F(WeaponMessages, TimesOfItemsCountFromTheirArrival) {
  using namespace PROTO_COMMON;
  Receive(SM_SERVER_TIME, {.ServerTime = 1000});
  Pass(2.7f);
  // 1000 and 2.7 seconds make 1002, as fractions are cut off.
  EXPECT_EQ(CurServerTime(), 1002);
  Pass(9.3f);
  Receive(PROTO_ITEM::SM_ITEM_APPEND, {.Item = PROTO_ITEM::TCltItemInfo{.ItemID = 1, .DueTime = 600}});
  // The due time arrives as seconds left and is kept as a moment of the game's clock: about 12 +
  // 600.
  const float end = GameTime() + 600;
  Receive(SM_SERVER_TIME, {.ServerTime = 5000});
  // The server's clock has jumped to 5000, which must not move the end of the item, nor the game's
  // own clock.
  EXPECT_NEAR(Datas<Storage>().GetStuffCountByStdUID(1)->DueTime, end, 1);
  EXPECT_NEAR(GameTime(), 12, 0.1);
}
