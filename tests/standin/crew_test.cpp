// Who may be engaged, who rises, and what can be bought for them only once.
#include <gtest/gtest.h>

#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_LABORATORY.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_SHOP.h"
#include "tables/StdItem_Stuff.h"
#include "tools/standin/servers/topics/crew/crew.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;
using namespace PROTO_MEMBER;

namespace {
// Each test gets a world of its own with one user's room. It writes records straight into what the
// room keeps, sends a command as a client would or lets an event happen, and then reads the same
// kept records again.
struct CrewAshore : testing::Test {
  static void SetUpTestSuite() { OpenMetaData(); }
  // Body is deduced from the command alone, so that a caller can pass a plain braced list. The
  // answer is called without a check: the command must have one.
  template <class Body>
  void Ask(ToServer<Body> command, const std::type_identity_t<Body>& body) {
    (*FindAnswer(command))(room, Encode(body));
  }
  // Looks the member up anew at each call and gives an empty Ref when there is none. Tests also
  // write through it, as with the stage and the level below.
  Ref<TMemberProp> Has(std::uint32_t commander) {
    return FindBy(room.Kept(SM_MEMBER_LIST).members, &TMemberProp::std_id, commander);
  }
  // Members are built in the order they are declared: the world needs the scenario, and the room
  // needs the world.
  const Scenario nothing;
  World world{nothing};
  Room room = world.RoomOf(world.OfUser(""));
};
}

// Each is asked for twice, first one day short of the goal and then with the goal reached. LOGIN
// is told of one more day, 13 + 1 = 14, while FIRST_WEEK is told the whole figure, 23 and then 24.
TEST_F(CrewAshore, CommandersComeToWhomTheyAreDue) {
  constexpr std::uint32_t kMaeveQuinn = 401, kGuChangfeng = 101;
  for (const auto& [commander, goal, days] :
       {std::tuple{kMaeveQuinn, Goal::LOGIN, 14u}, {kGuChangfeng, Goal::FIRST_WEEK, 24u}}) {
    Did(room, goal, days - 1);
    Ask(CM_MEMBER_COMMANDER_BUY, {.std_id = commander});
    EXPECT_FALSE(Has(commander)) << commander;
    Did(room, goal, goal == Goal::LOGIN ? 1 : days);
    Ask(CM_MEMBER_COMMANDER_BUY, {.std_id = commander});
    EXPECT_TRUE(Has(commander)) << commander;
  }
}

// A card is its commander's number added to kCards, and giving it is enough to bring him. The
// second card of 101 must add no sixth member but leave 20 commissions. The seals come only with
// 106, the last of the six.
TEST_F(CrewAshore, ACommanderComesOnceAndAWholeCountryIsRewarded) {
  constexpr std::uint32_t kCards = 1400000, kCommissions = 1490021, kSeals = 1490005;
  for (std::uint32_t commander = 101; commander <= 105; ++commander) Give(room, kCards + commander, 1);
  Give(room, kCards + 101, 1);
  EXPECT_EQ(room.Kept(SM_MEMBER_LIST).members.size(), 5u);
  EXPECT_EQ(HeldOf(room, kCommissions), 20u);
  EXPECT_EQ(HeldOf(room, kSeals), 0u);
  Give(room, kCards + 106, 1);
  EXPECT_EQ(HeldOf(room, kSeals), 10u);
}

// At 84 per cent, forty promotions in a row would succeed about once in a thousand runs, so a
// medal without effect hardly goes unnoticed. With a fifth more the chance is 84 * 1.2 = 100.8,
// which is certain. The tries eat 40 * 14 = 560 of the 1000 orders.
TEST_F(CrewAshore, TheGloryMedalMakesPromotionsSurer) {
  using namespace PROTO_DIAMOND;
  constexpr std::uint32_t kOrders = 1316, kEightyFourPerCent = 14;
  room.Kept(SM_CARD_LIST).Cards = {TCard{.Id = ECardId_Member, .Remain = 1}};   // a fifth more is certain
  room.Kept(SM_MEMBER_LIST).members = {
      TMemberProp{.std_id = 15, .obj_id = "gull", .member_type = kCommander, .ship_type = 7, .level = 7}};
  Give(room, kOrders, 1000);
  for (int i = 0; i < 40; ++i) {
    // Back to stage 2, so that each try is the same step at the same odds.
    Has(15)->stage = 2;
    Ask(CM_MEMBER_RANK_UP, {.obj_id = "gull", .food = MEMBER_EXPEND_ITEM{kOrders, kEightyFourPerCent}});
    ASSERT_EQ(Has(15)->stage, 3u);
  }
}

TEST_F(CrewAshore, CommandersFromBeforeLevel100KeepTheirWorthAndOthersTheirLevel) {
  struct Case {
    std::uint32_t before, exp, now;
  };
  for (const auto& [before, exp, now] :
       {Case{1, 0, 1}, Case{1, 59, 2}, Case{30, 0, 50}, Case{59, 0, 99}, Case{60, 0, 100}}) {
    // Without the room's numbers nothing tells that the levels were already converted, so each
    // case begins as an old record would.
    room.numbers->clear();
    room.Kept(SM_MEMBER_LIST).members = {
        TMemberProp{.std_id = 15, .obj_id = "gull", .member_type = kCommander, .level = before, .level_exp = exp},
        TMemberProp{.std_id = 10105, .obj_id = "sailor", .member_type = 1, .level = 50}};
    // The second start must change nothing: a commander raised from 30 to 50 may not be raised
    // again from 50.
    for (int starts = 0; starts < 2; ++starts) Happen(EachStart, room);
    EXPECT_EQ(Has(15)->level, now) << before;
    EXPECT_EQ(Has(10105)->level, 50u);
  }
  // A captain whose first login comes now has levels of the new kind from the beginning, so his 30
  // has to stay 30 at the next start.
  room.numbers->clear();
  Happen(FirstLogin, room);
  Has(15)->level = 30;
  Happen(EachStart, room);
  EXPECT_EQ(Has(15)->level, 30u);
}

// The second request comes when the first pet has already handed on its levels. Copying or
// exchanging them blindly would then bring the other one down from 60.
TEST_F(CrewAshore, APetThatHandsOnItsLevelsTwiceLosesNone) {
  using namespace PROTO_POKEMON;
  auto& pets = room.Kept(SM_POKEMON_LIST).pokemon_list;
  pets = {TPokemonData{.pokemon_uid = 1, .pokemon_stdid = 3, .pokemon_lv = 60, .pokemon_starlv = 5},
          TPokemonData{.pokemon_uid = 2, .pokemon_stdid = 3, .pokemon_lv = 1}};
  for (int i = 0; i < 2; ++i) Ask(CM_POKEMON_INHERIT, {.from_pokemon_uid = 1, .to_pokemon_uid = 2});
  EXPECT_EQ(pets[1]->pokemon_lv, 60u);
  EXPECT_EQ(pets[1]->pokemon_starlv, 5u);
}

TEST_F(CrewAshore, WhatOneHasForGoodIsSoldOut) {
  room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond = 5000;
  // The item's first parameter is the number of what it brings. It is looked for in three lists,
  // as the items tried here end up in different ones.
  const auto has = [&](std::uint32_t item) {
    const auto skin = std::uint32_t(GetMetaData<StdItem_Stuff>(int(item))->item_to_xxx_param1);
    return room.Kept(SM_MEMBER_SKIN_INFO).SkinList.Contains(skin) ||
           room.Kept(PROTO_POKEMON::SM_POKEMON_SKIN_LIST).skin_list.Contains(skin) ||
           FindBy(room.Kept(PROTO_LABORATORY::SM_LABORATORY_LIST).TrainingChart,
                  &PROTO_LABORATORY::TTrainingChart::ChartID, skin);
  };
  for (const std::uint32_t item : {1485001u, 1481301u, 1484002u})   // skins of a commander and of a cat, a map
    for (const ServerRow& row : ServerList("shops/server/goods"))
      if (row.Number("ItemStdID") == item) {
        // Gives back the diamonds left, so that a refused purchase shows as an unchanged sum.
        const auto buy = [&] {
          Ask(PROTO_SHOP::CM_SHOP_BUY, {.ShopID = row.Number("ShopID"),
                                        .ShopItemID = row.Number("ShopItemID"),
                                        .ItemID = item,
                                        .BuyCount = 1,
                                        .Price = row.Number("Price")});
          return room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond;
        };
        EXPECT_FALSE(has(item)) << item;
        const std::uint32_t left = buy();
        EXPECT_TRUE(has(item)) << item;
        // On another day a limit that is counted by the day would no longer hold, so a refusal now
        // means that he owns it for good.
        world.MoveClock("tomorrow");
        EXPECT_EQ(buy(), left) << item;
      }
  // Each price is paid once, though each thing was asked for twice: 3540 are left.
  EXPECT_EQ(room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond, 5000u - 880 - 280 - 300);
}

// His client may know of more than there is: then nothing is taken.
TEST_F(CrewAshore, WhoLacksSomeOfWhatTheyEatKeepsTheRest) {
  using namespace PROTO_POKEMON;
  constexpr std::uint32_t kSailor = 10001, kSword = 101, kManual = 1350, kFish = 1490051;   // the next ones are lacking
  room.Kept(SM_MEMBER_LIST).members = {TMemberProp{.std_id = kSailor, .obj_id = "gull", .level = 1}};
  room.Kept(SM_MEMBER_EQUIP_LIST).MemberEquipInfo = {
      TMemberEquipInfo{.EquipStdID = kSword, .EquipSID = "sword", .EquipStar = 1}};
  room.Kept(SM_POKEMON_LIST).pokemon_list = {TPokemonData{.pokemon_uid = 1, .pokemon_stdid = 3, .pokemon_lv = 1}};
  for (const std::uint32_t item : {kManual, kFish}) Give(room, item, 5);
  // Five that he has and one that he lacks. The first entry alone could be paid, so taking entry
  // by entry would lose the five before the second one fails.
  const List<Ref<MEMBER_EXPEND_ITEM>> manuals{MEMBER_EXPEND_ITEM{kManual, 5}, MEMBER_EXPEND_ITEM{kManual + 1, 1}};
  Ask(CM_MEMBER_LEVEL_UP, {.obj_id = "gull", .food_instead = manuals});
  EXPECT_EQ(HeldOf(room, kManual), 5u);
  // Fills up to five again, so that the next check does not depend on how the one before went.
  Give(room, kManual, 5 - HeldOf(room, kManual));
  Ask(CM_MEMBER_EQUIP_STAR_UP, {.EquipSID = "sword", .EatItem = manuals});
  EXPECT_EQ(HeldOf(room, kManual), 5u);
  Ask(CM_POKEMON_EAT, {.pokemon_uid = 1, .itemlist = {TExpendItem{kFish, 5}, TExpendItem{kFish + 1, 1}}});
  EXPECT_EQ(HeldOf(room, kFish), 5u);
}
