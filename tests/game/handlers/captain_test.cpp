// The client and the stand-in's lobby server in one process: what the client asks for comes back into its store.
#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/global/player/player.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapons.h"
#include "handlers/items.h"
#include "handlers/role.h"
#include "handlers/weapons.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "messages/WARSHIP.h"
#include "net/codec/schema.h"
#include "ships/AWarship.h"
#include "ships/AWeapon.h"
#include "tests/game/ui/lobby.h"
#include "tools/standin/servers/standin.h"
using namespace PROTO_ITEM;
using namespace PROTO_ROLE;
using namespace PROTO_WARSHIP;
using namespace PROTO_WEAPON;

namespace {
struct Captain : Lobby, testing::Test {
  Captain() {
    room.send = [](Command command, const std::string& body) { Dispatch(command, body); };
    room.said = [this](Command command, const Schema& schema) {
      // The reference matters: a message made on first use is stored in the map, and later calls
      // for the same command get that same object, with all changes made to it.
      auto& record = mSaid[command];
      if (!record) record = MakeMessage(schema);
      return record;
    };
    gLink.send = [this](Command command, const std::string& body) {
      const auto* answer = standin::FindAnswer(command);
      // A command without an answer fails the test instead of vanishing silently.
      answer ? (*answer)(room, body) : void(ADD_FAILURE() << "no answer");
    };
    room.Said(SM_ROLE_INFO).RoleInfo =
        TcltRoleInfo{.Name = "Mara", .Gold = 500, .Change_Name_Cost = TCost{.currency_type = 2, .currency_count = 100}};
    room.Said(SM_ITEM_PACK).Items = {TCltItemInfo{.ItemID = 1, .StdItemId = 7, .Count = 3}};
    room.Said(SM_WEAPON_LIST).Weapons = {TWeaponData{.WeaponID = 5, .Rank = 1, .Level = 1}};
    room.Said(SM_WARSHIP_LIST).Warships = {TWarshipData{.StdWarshipID = 11, .Rank = 1, .Equiped = 1}};
    Login();
  }
  void Login() {
    ForgetPlayer();
    room.Send(SM_ROLE_INFO, room.Said(SM_ROLE_INFO));
    room.Send(SM_ITEM_PACK, room.Said(SM_ITEM_PACK));
    room.Send(SM_WEAPON_LIST, room.Said(SM_WEAPON_LIST));
    room.Send(SM_WARSHIP_LIST, room.Said(SM_WARSHIP_LIST));
  }
  static std::uint32_t Held(std::uint32_t kind) { return Datas<Storage>().GetStuffCountByStdID(kind); }
  static int Gold() { return Datas<Currencies>().GetCurrencyNum(WARSHIP::ECurrencyType_Gold); }

  standin::Room room;

 private:
  std::map<Command, std::shared_ptr<void>> mSaid;
};
}

TEST_F(Captain, UsedItemsShrinkAndBoughtOnesArrive) {
  // Items have two numbers: 1 is this stack's own id, 7 its kind. Two of three are used, so one is
  // left.
  OnSendToServerUseItem(*Datas<Storage>().GetStuffCountByStdUID(1), 2);
  EXPECT_EQ(Held(7), 1u);
  // Ten at 30 cost 300 of his 500 gold. The 200 left can't pay for the same again.
  OnSendToServerQuickBuyItem(8, WARSHIP::ECurrencyType_Gold, 30, 10);
  EXPECT_EQ(Held(8), 10u);
  EXPECT_EQ(Gold(), 200);
  OnSendToServerQuickBuyItem(8, WARSHIP::ECurrencyType_Gold, 30, 10);   // more than he has
  EXPECT_EQ(Held(8), 10u);
  OnSendToServerUseItemConfirm(1, 1);
  // With its last item the stack itself is gone, not just its count.
  EXPECT_FALSE(Datas<Storage>().GetStuffCountByStdUID(1));
}

TEST_F(Captain, WhatChangedIsStillSoAtTheNextLogin) {
  SendToServerUpdateRole("Nora");
  OnSendToServerEquipSlotChangeWeapon(3, 5, 11);
  OnSendToServerLevelUpWeapon(5, {});
  // The first round sees what the answers changed, the second what a fresh login brings. The new
  // name cost 100 of the 500 gold.
  for (int login = 0; login < 2; ++login) {
    EXPECT_EQ(Datas<Player>().PlayerInfo->Name, "Nora");
    EXPECT_EQ(Gold(), 400);
    const auto weapon = Datas<Warships>().GetWarship(11)->GetWeaponBySlot(3);
    EXPECT_EQ(weapon->Level(), 2u);
    EXPECT_EQ(weapon->Weapon->EquipedWarshipStdID, 11u);
    Login();
  }
}
