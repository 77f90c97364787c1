// The player's money and items: what the server says, what the store keeps, what the player is told.
#include "data/global/port/port_works.h"
#include "tests/fixtures/lobby.h"

#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/port/port_buildings.h"
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"
#include "handlers/player/lobby_entry.h"
#include "handlers/port/port_earnings.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_NAVALPORTROLE.h"
#include "messages/PROTO_NAVALPORT_MONEY_BUILDING.h"
#include "messages/PROTO_NAVALPORT_MONEY_GOLD.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_STAMINA.h"
#include "tables/StdItem_Stuff.h"
using namespace PROTO_DIAMOND;
using namespace PROTO_ITEM;
using namespace PROTO_ROLE;

namespace {
// Checks that amounts and items from the server reach the store and that the player reads the
// right change, once or not at all. The constructor sets short texts, so that a toast shows little
// more than its number. The tests send amounts with Receive and ask Told what has been shown since
// they last asked. A change is worked out against the amount held before, so the order of the
// messages decides what is told.
struct Money : Lobby, testing::Test {
  Money() {
    for (const char* key : {"ID_Info_GainDiamond", "ID_Info_GainMoney", "ID_Info_GainPower", "ID_Info_GainSuperDiamond",
                            "ID_Info_GainRongYu", "ID_GainAthletics_Point", "ID_WarShipTask_GainMoney"})
      SetLocalText(key, "+{0}");
    for (const char* key : {"ID_Info_UseDiamond", "ID_Info_UseMoney", "ID_Info_UsePower"}) SetLocalText(key, "-{0}");
    SetLocalText("ID_UpdateCurrency_GetCurrency", "{0} +{1}");
    SetLocalText("ID_Info_GainStuff", "{0} +{1}");
    SetLocalText("ID_Info_UseStuff", "{0} -{1}");
    SetLocalText("ID_Drum", "Drum");
    // Both kinds have the same name and differ only in their flags: 7 may be used quickly, 8 is a
    // consumable.
    SetMetaData(StdItem_Stuff{.id = 7, .item_name = {"ID_Drum"}, .IfQuickUse = 1});
    SetMetaData(StdItem_Stuff{.id = 8, .item_name = {"ID_Drum"}, .consumablegoods = 1});
  }
  std::string Told() {   // since the last question
    std::string told;
    // The comma goes before each toast but the first new one. With mSeen at 2 and four toasts, the
    // third and fourth are joined as "third, fourth".
    for (std::size_t i = mSeen; i < Toasts().size(); ++i) told += (i > mSeen ? ", " : "") + Toasts()[i];
    mSeen = Toasts().size();
    return told;
  }
  static Ref<TCltItemInfo> Item(std::uint32_t id, std::uint32_t kind, std::uint32_t count) {
    return TCltItemInfo{.ItemID = id, .StdItemId = kind, .Count = count};
  }

 private:
  std::size_t mSeen = 0;
};
}

TEST_F(Money, EachCurrencyIsKeptAndItsChangeIsTold) {
  Datas<Player>().HaveArriveDepotSence = true;
  const auto receive = [&](std::uint32_t amount) {
    Receive(SM_DIAMOND, {.Diamond = amount});
    Receive(SM_GOLD, {.gold = amount});
    // The total is 1000 higher than the amount, so mixing up the two would show.
    Receive(SM_SUPER_DIAMOND, {.Super_Diamond = amount, .Super_DiamondTotal = amount + 1000});
    Receive(SM_CURRENCY_HONOR, {.currency_honor = amount});
    Receive(SM_UPDATE_ATHLETICS_POINT, {.Athletics_Point = amount});
    Receive(SM_UPDATE_WARSHIPTASK_CURRENCY, {.warshiptask_currency = amount});
    Receive(PROTO_STAMINA::SM_STAMINA, {.Value = amount});
  };
  receive(100);
  EXPECT_EQ(Told(), "");   // the first amounts are no news
  receive(100);
  EXPECT_EQ(Told(), "");
  // Each of the seven goes from 100 to 130, so there are seven toasts of +30.
  receive(130);
  EXPECT_EQ(Told(), "+30, +30, +30, +30, +30, +30, +30");
  for (const int type : {0, 1, 2, 7, 8, 10, 11}) EXPECT_EQ(Datas<Currencies>().GetCurrencyNum(type), 130) << type;
  EXPECT_EQ(Datas<Currencies>().PlayerTotalSuperDiamond, 1130u);
  Receive(SM_DIAMOND, {.Diamond = 90});
  EXPECT_EQ(Told(), "-40");
}

TEST_F(Money, WhoeverHasMoreThanAnybodyIsntPoor) {
  // The largest 32-bit number, 4294967295. Read as a signed int it would be -1, and the player
  // would seem unable to pay for anything.
  constexpr std::uint32_t kMost = ~0u;
  Receive(SM_GOLD, {.gold = kMost});
  EXPECT_GT(GameUtil::GetCurrencyNum(2), 1'000'000);
  EXPECT_EQ(Datas<Currencies>().GetAmount(2), std::int64_t(kMost));
  Receive(SM_ITEM_PACK, {.Items = {Item(1, 7, kMost)}});
  EXPECT_GT(GameUtil::GetCurrencyOrItemNum(7), 1'000'000);
}

TEST_F(Money, NewsMayBeHeldBackForAReveal) {
  Receive(SM_DIAMOND, {.Diamond = 100});
  Receive(SM_GOLD, {.gold = 500});
  // From here on changes are held back, not lost: diamonds by 150 - 100, gold by 200 - 500 and
  // then by 210 - 200.
  Receive(SM_CURRENCY_CLOSE_TIPS, {.close_tips = 0});
  Receive(SM_DIAMOND, {.Diamond = 150});
  Receive(SM_GOLD, {.gold = 200});
  SendToServerCollectEarnings(NavalPortHelper::SHANG_HUI);
  Receive(SM_GOLD, {.gold = 210});
  Receive(PROTO_NAVALPORT_MONEY_GOLD::SM_COLLECT, {.collect_count = 10});
  EXPECT_EQ(Told(), "");
  Receive(SM_CURRENCY_CLOSE_TIPS, {.close_tips = 2});
  // Tells what was held back, in the order it came, and empties the queue. That is why a second
  // call tells nothing.
  UpdateCurrencyTips();
  EXPECT_EQ(Told(), "+50, -300, +10");
  UpdateCurrencyTips();
  EXPECT_EQ(Told(), "");
}

TEST_F(Money, TheTableOfCurrenciesTellsOnlyWhenAsked) {
  const auto receive = [&](std::uint32_t amount, EInformType inform) {
    Receive(SM_UPDATE_CURRENCY_INFO,
            {.Currencys = {TCurrency{.CurrencyType = 7000, .CurrencyNum = amount}}, .InformType = inform});
  };
  receive(5, EInformType_Tips);
  // The amount is stored even when no hint is wanted. The next change is therefore 8 - 6 = 2, not
  // 8 - 5 = 3.
  receive(6, EInformType_NoHint);
  EXPECT_EQ(Told(), "");
  receive(8, EInformType_Tips);
  EXPECT_EQ(Told(), " +2");   // a currency that the rules don't name
}

TEST_F(Money, ItemsComeChangeAndGo) {
  Receive(SM_ITEM_PACK, {.Items = {Item(1, 7, 2), Item(2, 8, 9)}});
  Receive(SM_ITEM_PACK, {.Items = {Item(1, 7, 2)}});   // said twice, held once
  Receive(SM_ITEM_APPEND, {.Item = Item(3, 7, 4), .FlyWords = 1});
  EXPECT_EQ(Told(), "Drum +4");
  // Item 1 holds 2 and item 3 holds 4. Had the repeated pack been added, it would be 8.
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(7), 6u);
  // The message gives the new count and not the change: 2 to 5 reads +3, and 4 to 1 for item 3
  // reads -3. An unknown id such as 99 is passed over.
  Receive(SM_ITEM_UPDATE, {.ItemID = 1, .Count = 5, .FlyWords = 1});
  Receive(SM_ITEM_UPDATE, {.ItemID = 3, .Count = 1, .FlyWords = 1});
  Receive(SM_ITEM_UPDATE, {.ItemID = 2, .Count = 1, .FlyWords = 1});   // consumables go without a word
  Receive(SM_ITEM_UPDATE, {.ItemID = 99, .Count = 1, .FlyWords = 1});
  EXPECT_EQ(Told(), "Drum +3, Drum -3");
  // With opt 2 the item goes silently. Item 3 goes without it and is told with the count it had
  // left, 1.
  Receive(SM_ITEM_REMOVE, {.ItemID = 1, .opt = 2, .FlyWords = 1});
  Receive(SM_ITEM_REMOVE, {.ItemID = 3, .FlyWords = 1});
  EXPECT_EQ(Told(), "Drum -1");
  EXPECT_EQ(Datas<Storage>().mStorageItemsList.size(), 1u);
  Ref<TCltItemInfo> brief = Item(4, 7, 2);
  // The due time makes the removal read as expired and not as used. The text is not set here, so
  // its key is shown.
  brief->DueTime = 1;
  Receive(SM_ITEM_APPEND, {.Item = brief});
  Receive(SM_ITEM_REMOVE, {.ItemID = 4, .FlyWords = 1});
  EXPECT_EQ(Told(), "ID_Info_StuffExpired");   // nobody has used it
}

TEST_F(Money, WhatCameLastIsOfferedForUse) {
  Storage& storage = Datas<Storage>();
  const auto listed = [&] {
    std::string ids;
    for (auto& item : storage.mQuickUseItemList) ids += Format("{0}*{1} ", item.Id, item.Count);
    return ids;
  };
  storage.AddQuickUseItemList(1, 7, 2);
  storage.AddQuickUseItemList(2, 7, 1);
  storage.AddQuickUseItemList(3, 8, 5);   // not one to use quickly
  // Item 1 is known already: its count becomes 2 + 1 = 3 and it moves to the end, behind item 2.
  storage.AddQuickUseItemList(1, 7, 1);
  EXPECT_EQ(listed(), "2*1 1*3 ");
  // At 0 the entry leaves the list. Taking away from item 4, which is not listed, must not create
  // one with a negative count.
  storage.AddQuickUseItemList(1, 7, -3);
  storage.AddQuickUseItemList(4, 7, -1);
  EXPECT_EQ(listed(), "2*1 ");
  Receive(SM_ITEM_APPEND, {.Item = Item(2, 8, 1)});
  // Compares the list with the storage once the lobby's data is in. Id 2 is now of kind 8, so its
  // old entry goes.
  OnReceiveDepotServerEndNext();
  EXPECT_EQ(listed(), "") << "it was used as the line broke, and another thing has its id";
}

TEST_F(Money, AFullStoreOfTheHomePortAsksToBeCollected) {
  using namespace PROTO_NAVALPORT_MONEY_BUILDING;
  SetLocalText("ID_Info_GainMaterial", "materials +{0}");
  const auto own = [&](std::uint32_t materials) {
    Receive(PROTO_NAVALPORTROLE::SM_NP_BUILDING_MONEY, {.building_money = materials});
  };
  own(100);
  // The store is full when what it has produced reaches its limit, and only collecting clears this
  // news.
  Receive(SM_INFO, {.produce_count = 900, .storage_limit = 900});
  EXPECT_TRUE(HasPortNews());
  SendToServerCollectEarnings(NavalPortHelper::WU_ZI_ZHONG_XIN);
  // 100 + 900 from the store. The amount arrives between the request and its answer, so the
  // request must already mark it as collected. After the answer, changes are told again.
  own(1000);
  EXPECT_EQ(Told(), "") << "the port shows it";
  Receive(SM_COLLECT, {.collect_count = 900});
  EXPECT_FALSE(HasPortNews());
  own(1010);
  EXPECT_EQ(Told(), "materials +10");
}
