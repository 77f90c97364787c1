// The client and the stand-in's lobby server in one process: what the client asks for comes back into its store.
#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapon_steps.h"
#include "data/global/ships/weapon_suits.h"
#include "data/global/ships/weapons.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "data/global/social/friends.h"
#include "data/tables/meta_data.h"
#include "data/tables/queries.h"
#include "handlers/items/items.h"
#include "handlers/player/role.h"
#include "handlers/ships/weapons.h"
#include "handlers/shops/shops.h"
#include "handlers/social/friends.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "messages/WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWeapon.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/topics/ships/raises.h"
using namespace PROTO_ITEM;
using namespace PROTO_ROLE;
using namespace PROTO_WARSHIP;
using namespace PROTO_WEAPON;

namespace {
// Lets the client's own senders talk to a lobby server in the same process. The answers are in the
// store when a sender returns, so the tests read it on the next line. The room keeps the server's
// side as messages: Kept gives access to one of them, and Tell sends it to the client. A change
// made through Kept is unknown to the client until it is told, which is what Login is for.
constexpr std::uint32_t kCan = 1200101;   // of fuel

struct Captain : Lobby, testing::Test {
  Captain() {
    OpenMetaData();
    // Five hundred gold and a new name for 100 are the sums that the tests below reckon with.
    room.Kept(SM_ROLE_INFO).RoleInfo =
        TcltRoleInfo{.Name = "Mara", .Gold = 500, .Change_Name_Cost = TCost{.currency_type = 2, .currency_count = 100}};
    room.Kept(SM_ITEM_PACK).Items = {TCltItemInfo{.ItemID = 1, .StdItemId = kCan, .Count = 3}};
    room.Kept(SM_WEAPON_LIST).Weapons = {TWeaponData{.WeaponID = 5, .Rank = 1, .Level = 1}};
    room.Kept(SM_WARSHIP_LIST).Warships = {TWarshipData{.StdWarshipID = 11, .Rank = 1, .Equiped = 1}};
    Login();
  }
  void Login() {
    // The client's records go first, so whatever is there after a login has come from the server.
    ForgetPlayer();
    room.Tell(SM_ROLE_INFO);
    room.Tell(SM_ITEM_PACK);
    room.Tell(SM_WEAPON_LIST);
    room.Tell(SM_WARSHIP_LIST);
  }
  static std::uint32_t Held(std::uint32_t kind) { return Datas<Storage>().GetStuffCountByStdID(kind); }
  static int Gold() { return Datas<Currencies>().GetCurrencyNum(WARSHIP::ECurrencyType_Gold); }

  // Has to stand before the reference below, which points into it: members are made in the order
  // of their declaration, and both are ready when the constructor's body runs.
  standin::LobbyHere server;
  standin::Room& room = server.room;
};
}

TEST_F(Captain, UsedItemsShrinkAndBoughtOnesArrive) {
  SetMetaData(StdItem_Stuff{
      .id = 8, .can_quick_buy = 1, .quick_buy_currency_type = WARSHIP::ECurrencyType_Gold, .quick_buy_price = 30});
  // Storage is asked by the item's own number here, while Held asks by its kind. Two of the three
  // cans are used and one is left.
  OnSendToServerUseItem(*Datas<Storage>().GetStuffCountByStdUID(1), 2);
  EXPECT_EQ(Held(kCan), 1u);
  // Ten at 30 cost 300, which leaves 200 of the 500 gold.
  OnSendToServerQuickBuyItem(8, WARSHIP::ECurrencyType_Gold, 30, 10);
  EXPECT_EQ(Held(8), 10u);
  EXPECT_EQ(Gold(), 200);
  // Another 300 is more than the 200 left. The next request would cost only 10 and could be paid,
  // so it is the price differing from the row's 30 that has it refused.
  OnSendToServerQuickBuyItem(8, WARSHIP::ECurrencyType_Gold, 30, 10);   // more than he has
  OnSendToServerQuickBuyItem(8, WARSHIP::ECurrencyType_Gold, 1, 10);    // another price than the rules'
  EXPECT_EQ(Held(8), 10u);
  ForgetSetMetaData();
  // With the last can used, the item itself leaves the storage instead of staying with a count of
  // zero.
  OnSendToServerUseItemConfirm(1, 1);
  EXPECT_FALSE(Datas<Storage>().GetStuffCountByStdUID(1));
}

TEST_F(Captain, WhatChangedIsStillSoAtTheNextLogin) {
  SendToServerUpdateRole("Nora");
  OnSendToServerEquipSlotChangeWeapon(3, 5, 11);
  OnSendToServerLevelUpWeapon(5, {});
  // The first round checks the answers to the requests, the second what the server tells after a
  // login. The gold is 400 both times: the new name cost 100 and the weapon's level none.
  for (int login = 0; login < 2; ++login) {
    EXPECT_EQ(Datas<Player>().PlayerInfo->Name, "Nora");
    EXPECT_EQ(Gold(), 400);
    const auto weapon = Datas<Warships>().GetWarship(11)->GetWeaponBySlot(3);
    EXPECT_EQ(weapon->Level(), 2u);
    EXPECT_EQ(weapon->Weapon->EquipedWarshipStdID, 11u);
    Login();
  }
}

TEST_F(Captain, ARaisedWeaponIsWorthMoreAtOnce) {
  const auto worth = [] { return Datas<WeaponSuits>().GetTWeaponFightCapacity(5); };
  // A reference into the room's record, so raising the gun changes what the server keeps and not a
  // copy.
  TWeaponData& gun = *room.Kept(SM_WEAPON_LIST).Weapons[0];
  gun.StdWeaponID = 21001;
  OnSendToServerEquipSlotChangeWeapon(3, 5, 11);
  // Two raises, to levels 2 and 3, each without a login: the worth must follow the weapon's news
  // by itself.
  for (std::uint32_t level = 2; level < 4; ++level) {
    const std::uint32_t before = worth();
    standin::RaiseWeapon(room, gun, 1, level);
    EXPECT_GT(worth(), before);
  }
}

TEST_F(Captain, AWeaponsPageHasRoomForAllThatAStepCosts) {
  // Two steps make a rank: step 1 is rank 1 at level 1, step 2 is rank 1 at the highest level,
  // step 3 is rank 2 at level 1. The loop ends with the highest rank at level 1, as nothing
  // follows its last level.
  for (const auto& row : EveryRow<StdWeapon>())
    for (std::uint32_t step = 1; step < AWeapon::kMaxRank * 2; ++step) {
      const AWeapon weapon(TWeaponData{.StdWeaponID = std::uint32_t(row->weapon_id),
                                       .Rank = (step + 1) / 2,
                                       .Level = step % 2 ? 1u : AWeapon::kMaxLevel});
      EXPECT_LE(CostOfWeaponStep(weapon, true).items.size(), 1u) << row->weapon_id << ", rank " << weapon.Rank();
    }
}

TEST_F(Captain, ShopsSellForMoneyAndCountPurchases) {
  using namespace PROTO_SHOP;
  constexpr std::uint32_t kShop = 4, kSteel = 1190001;   // twenty at 1500 gold each
  // Changed on the server only; the login after it brings the sum to the client.
  room.Kept(SM_ROLE_INFO).RoleInfo->Gold = 40000;
  Login();
  SendToServerShopGetItemList(kShop);
  std::uint32_t place = 0;
  // The place of the steel in the shop is looked up in the list that was received, as buying needs
  // it along with the kind.
  for (const auto& item : Datas<Shops>().GetShopData(kShop)->itemList->items)
    if (item->ShopGoods[0]->ItemStdID == kSteel) place = item->ShopItemID;
  // Looks the goods up at each call, so a record replaced by an update or a refresh isn't read in
  // its old state.
  const auto goods = [&] { return Datas<Shops>().GetShopGoodsData(kShop, place, kSteel); };
  ASSERT_TRUE(goods());
  const TCM_SHOP_BUY ask{.ShopID = kShop, .ShopItemID = place, .ItemID = kSteel, .BuyCount = 20, .Price = 1500};
  SendToServerShopBuy(ask);
  EXPECT_EQ(Held(kSteel), 20u);
  // Twenty at 1500 make 30000 of the 40000. The count of purchases is 1 nevertheless, as it counts
  // deals and not pieces.
  EXPECT_EQ(Gold(), 10000);
  EXPECT_EQ(goods()->CurBuyCount, 1u);
  SendToServerShopBuy({.ShopID = kShop, .ShopItemID = place, .ItemID = kSteel, .BuyCount = 20, .Price = 1});
  EXPECT_EQ(Gold(), 10000) << "a price that isn't asked";
  // A refresh also sets the count of purchases back to zero. The first takes no gold, the second
  // 5000.
  SendToServerShopRefreshItemList(kShop);
  EXPECT_EQ(goods()->CurBuyCount, 0u);
  EXPECT_EQ(Gold(), 10000) << "the first refresh is free";
  SendToServerShopRefreshItemList(kShop);
  EXPECT_EQ(Gold(), 5000);
}

TEST_F(Captain, OnlyTenDrawsAtOnceBringTheRareWeaponNearer) {
  using namespace PROTO_SHOP;
  constexpr std::uint32_t kDraws = 1, kPlace = 101, kOne = 1500111, kTen = 1500121;
  room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond = 10000;
  // This older count names only the shop and the place, not which of the two draws was bought. It
  // has to be carried over to the draw of ten, which is why a single purchase later gives 1 and 4.
  room.Number(standin::NumberName{"bought in 1: 101"}) = 4;   // by an earlier version
  Login();
  const auto bought = [](std::uint32_t draw) {
    return Datas<Shops>().GetShopGoodsData(kDraws, kPlace, draw)->CurBuyCount;
  };
  SendToServerShopGetItemList(kDraws);
  SendToServerShopBuy({.ShopID = kDraws, .ShopItemID = kPlace, .ItemID = kOne, .BuyCount = 1, .Price = 280});
  EXPECT_EQ(std::pair(bought(kOne), bought(kTen)), std::pair(1u, 4u));
  // Only the count of the draw bought goes up, from 4 to 5. The single one stays at 1 though both
  // share a place.
  SendToServerShopBuy({.ShopID = kDraws, .ShopItemID = kPlace, .ItemID = kTen, .BuyCount = 1, .Price = 2520});
  EXPECT_EQ(std::pair(bought(kOne), bought(kTen)), std::pair(1u, 5u));
}

TEST_F(Captain, FriendsGetFuelAndMayGo) {
  using namespace PROTO_FRIEND;
  room.Kept(SM_FRIEND_LIST) = {
      .friends = {TFriendData{.relation_id = 1, .role_id = "a"}, TFriendData{.relation_id = 2, .role_id = "b"}},
      .flags = {TFriendFlag{.relation_id = 1}, TFriendFlag{.relation_id = 2}}};
  room.Kept(SM_FRIEND_VIT_INFO).send_count_max = 1;
  SendToServerFriendList();
  SendToServerFriendHandselEngery(2);
  SendToServerFriendOPT(1, E_FRIEND_OPT_DELETE);
  // Friend 1 was deleted and must take his flag along. The one left at index 0 is friend 2, who
  // was sent the fuel.
  const FriendData& known = Datas<Friends>().FriendDatas;
  ASSERT_EQ(known.FriendDatas.size(), 1u);
  EXPECT_EQ(known.FriendFlags.size(), 1u);
  EXPECT_EQ(known.FriendDatas[0]->vit_status_send, E_VIT_STATUS_SEND_YES);
}
