// What a step costs, and the entries of the storage that pay it.
#include "data/global/items/cost.h"

#include "data/global/items/storage.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/research_costs.h"
#include "data/global/ships/weapon_steps.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdExpend.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"
#include "tests/fixtures/lobby.h"
using PROTO_ITEM::TCltItemInfo;

namespace {
std::string PilesFor(int count, bool inOrder) {   // "1:5 2:3"
  Cost cost;
  cost.items = {{7, count}};
  const auto piles =
      inOrder ? cost.PilesInOrder<PROTO_WARSHIP::TExpendItem>() : cost.Piles<PROTO_WARSHIP::TExpendItem>();
  std::string text;
  for (const auto& pile : piles) text += Format("{0}{1}:{2}", text.empty() ? "" : " ", pile->ItemID, pile->Count);
  return text;
}
}

TEST(Costs, AreTakenFromOneEntryOrElseFromSeveral) {
  Lobby client;
  client.Receive(PROTO_ITEM::SM_ITEM_PACK, {.Items = {TCltItemInfo{.ItemID = 1, .StdItemId = 7, .Count = 5},
                                                      TCltItemInfo{.ItemID = 2, .StdItemId = 7, .Count = 7},
                                                      TCltItemInfo{.ItemID = 3, .StdItemId = 8, .Count = 90}}});
  for (const auto& [count, whole, inOrder] : std::initializer_list<std::tuple<int, const char*, const char*>>{
           {3, "1:3", "1:3"}, {5, "1:5", "1:5"}, {6, "2:6", "1:5 2:1"}, {8, "1:5 2:3", "1:5 2:3"}}) {
    EXPECT_EQ(PilesFor(count, false), whole) << count;
    EXPECT_EQ(PilesFor(count, true), inOrder) << count;
  }
}

TEST(Costs, FollowTheRowsOfTheRules) {
  Lobby client;
  const StdWarship ship{.id = 9, .warship_expend_logic_id = 800, .base_part_expend_logic_id = 801};
  const StdWeapon gun{.rankup_expend_logic_id = 803, .levelup_expend_logic_id = 802};
  const StdExpend row{
      .moneytype = 2, .moneynum = 1000, .item1 = 7, .itemnum1 = 15, .item2 = 0, .item3 = -1, .item4 = 8, .itemnum4 = 1};
  for (const int id : {8009902, 8010103, 8030400, 8020404}) {
    StdExpend step = row;
    step.stdexpendid = id;
    SetMetaData(step);
  }
  EXPECT_TRUE(ShipResearchUtil::GetWarshipStdExpend(ship, 2));
  EXPECT_TRUE(ShipResearchUtil::GetWarshipPartStdExpend(ship, 1, 3));
  EXPECT_TRUE(ShipResearchUtil::GetWarshipWeaponRankupStdExpend(gun, 4));
  EXPECT_TRUE(ShipResearchUtil::GetWarshipWeaponLevelupStdExpend(gun, 4));
  const Cost cost(ShipResearchUtil::GetWarshipStdExpend(ship, 2), 1.5f);
  EXPECT_EQ(cost.money, 1500);
  ASSERT_EQ(cost.items.size(), 1u) << "a negative id ends them";
  EXPECT_EQ(cost.items[0].mCount, 23);
  EXPECT_FALSE(cost.HasMoney());
  EXPECT_FALSE(Cost(ShipResearchUtil::GetWarshipStdExpend(ship, 3)));
}

TEST(Costs, AWeaponsStepWithoutAPriceStaysFree) {
  Lobby client;
  SetMetaData(StdWeapon{.weapon_id = 9, .levelup_expend_logic_id = 802});
  const AWeapon gun(PROTO_WEAPON::TWeaponData{.StdWeaponID = 9, .Rank = 1, .Level = 1});
  for (const auto& [price, cost] : std::initializer_list<std::pair<int, int>>{{0, 0}, {1000, 1500}}) {
    SetMetaData(StdExpend{.stdexpendid = 8020101, .moneytype = 2, .moneynum = price});
    EXPECT_EQ(CostOfWeaponStep(gun, 1.5f).money, cost);
  }
}
