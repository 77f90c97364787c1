// What a step costs, and the entries of the storage that pay it.
#include "data/global/items/cost.h"

#include "data/global/activities/draw_price.h"
#include "data/global/items/storage.h"
#include "data/global/pets/pet_draws.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/research_costs.h"
#include "data/global/ships/skill_growth.h"
#include "data/global/ships/star_cards.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapon_steps.h"
#include "data/global/ships/weapons.h"
#include "data/tables/have_type_ids.h"
#include "data/tables/queries.h"
#include "handlers/activities/lottery_core.h"
#include "handlers/crew/pets.h"
#include "handlers/ships/skills.h"
#include "handlers/ships/star_maps.h"
#include "handlers/ships/warships.h"
#include "handlers/ships/weapons.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_SKILL.h"
#include "messages/PROTO_STARMAP.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdExpend.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreConsume.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"
#include "tests/fixtures/captain_here.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/purse.h"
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
  // Item 7 lies in two entries, of 5 and of 7. The 90 of item 8 are there to show that another
  // item never helps to pay.
  client.Receive(PROTO_ITEM::SM_ITEM_PACK, {.Items = {TCltItemInfo{.ItemID = 1, .StdItemId = 7, .Count = 5},
                                                      TCltItemInfo{.ItemID = 2, .StdItemId = 7, .Count = 7},
                                                      TCltItemInfo{.ItemID = 3, .StdItemId = 8, .Count = 90}}});
  // Piles looks for one entry that covers the whole count, and splits only if there is none. Six
  // don't fit into entry 1, so entry 2 pays them all, while PilesInOrder empties entry 1 first and
  // takes one more from entry 2. Eight fit into neither, so both ways give 5 and 3.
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
  // An item id of 0 is passed over and a negative one ends the list, so item4 is never reached
  // although it is filled in.
  const StdExpend row{
      .moneytype = 2, .moneynum = 1000, .item1 = 7, .itemnum1 = 15, .item2 = 0, .item3 = -1, .item4 = 8, .itemnum4 = 1};
  // A row's id is the logic id followed by two pairs of digits. Step 2 of the ship is 800, 99, 02;
  // part 1 at step 3 is 801, 01, 03; the gun's rank 4 is 803, 04, 00; its level 4 is 802, 04, 04.
  for (const int id : {8009902, 8010103, 8030400, 8020404}) {
    StdExpend step = row;
    step.stdexpendid = id;
    SetMetaData(step);
  }
  EXPECT_TRUE(ShipResearchUtil::GetWarshipStdExpend(ship, 2));
  EXPECT_TRUE(ShipResearchUtil::GetWarshipPartStdExpend(ship, 1, 3));
  EXPECT_TRUE(ShipResearchUtil::GetWarshipWeaponRankupStdExpend(gun, 4));
  EXPECT_TRUE(ShipResearchUtil::GetWarshipWeaponLevelupStdExpend(gun, 4));
  const Cost cost = PriceIn(ShipResearchUtil::GetWarshipStdExpend(ship, 2), 1.5f);
  EXPECT_EQ(cost.money, 1500);
  ASSERT_EQ(cost.items.size(), 1u) << "a negative id ends them";
  // 15 times 1.5 is 22.5, and a fraction counts as a whole item.
  EXPECT_EQ(cost.items[0].mCount, 23);
  EXPECT_FALSE(cost.HasMoney());
  // No row 8009903 was planted, and a cost made from a missing row is false.
  EXPECT_FALSE(Cost(ShipResearchUtil::GetWarshipStdExpend(ship, 3)));
}

TEST(Costs, AWeaponsStepWithoutAPriceStaysFree) {
  Lobby client;
  SetMetaData(StdWeapon{.weapon_id = 9, .levelup_expend_logic_id = 802, .expend_ratio = 1.5f});
  const AWeapon gun(PROTO_WEAPON::TWeaponData{.StdWeaponID = 9, .Rank = 1, .Level = 1});
  // The ratio of 1.5 turns 1000 into 1500 but must leave 0 at 0, with no smallest price put in its
  // place. Each turn plants the row anew under the same id.
  for (const auto& [price, cost] : std::initializer_list<std::pair<int, int>>{{0, 0}, {1000, 1500}}) {
    SetMetaData(StdExpend{.stdexpendid = 8020101, .moneytype = 2, .moneynum = price});
    EXPECT_EQ(CostOfWeaponStep(gun, true).money, cost);
  }
}

namespace {
struct StepsOfShips : CaptainHere {
  // Gives one more of everything than the price, so that a server which takes all he has is found
  // out, too. Holdings are noted after the gifts and before the request, in the order of
  // shown.items, since the last loop pairs them by index. A failed ASSERT leaves only this
  // function, and the calling test goes on with its next step.
  void ExpectTaken(const char* step, const Cost& shown, const std::function<void()>& ask) {   // he has it, and more
    ASSERT_TRUE(shown) << step;
    for (const CostItem& item : shown.items)
      standin::Give(room, std::uint32_t(item.itemId), std::uint32_t(item.mCount + 1), standin::Telling::Silently);
    if (shown.currency) standin::Earn(room, std::uint32_t(shown.currency), std::uint32_t(shown.money + 1));
    const int money = Money(shown.currency);
    List<std::uint32_t> held;
    for (const CostItem& item : shown.items) held.push_back(Held(std::uint32_t(item.itemId)));
    ask();
    EXPECT_EQ(money - Money(shown.currency), shown.money) << step;
    for (std::size_t i = 0; i < shown.items.size(); ++i)
      EXPECT_EQ(int(held[i] - Held(std::uint32_t(shown.items[i].itemId))), shown.items[i].mCount) << step;
  }
};
}

TEST_F(StepsOfShips, WhatIsShownIsWhatIsTaken) {
  using namespace PROTO_WARSHIP;
  constexpr std::uint32_t kAnvil = 16001, kSkill = 20103, kHull = 0;
  // The ship is put into what the server keeps and then told, so that both sides know her. Without
  // the telling, GetWarship below would have no such ship to give.
  room.Kept(SM_WARSHIP_LIST)
      .Warships.push_back(
          TWarshipData{.StdWarshipID = kAnvil, .Rank = 1, .Parts = {TWarshipPartData{.Index = kHull, .Rank = 1}}});
  room.Tell(SM_WARSHIP_LIST);
  const Cost part = ShipResearchUtil::CostOfPart(*Datas<Warships>().GetWarship(kAnvil), kHull);
  EXPECT_EQ(part.money, 1561) << "rounded up";
  // Piles is called inside the lambda, because it picks among storage entries and the goods arrive
  // only when ExpectTaken gives them.
  ExpectTaken("a part", part, [&] { OnSendToServerResearchPart(kAnvil, kHull, part.Piles<TExpendItem>()); });

  // A ship that he doesn't own yet and whose first step has a price. The row is copied, so the
  // changes below count only once SetMetaData has planted it, and the price must be read after
  // that.
  StdWarship row = *FirstRow<StdWarship>([](const StdWarship& ship) {
    return ship.rank_max > 1 && !Datas<Warships>().GetWarship(ship.id) &&
           ShipResearchUtil::GetWarshipStdExpend(ship, 0);
  });
  row.have_type = HaveType::Bought;
  row.expend_ratio = 1.2f;
  SetMetaData(row);
  const auto bought = New<AWarship>(Ref<TWarshipData>(TWarshipData{.StdWarshipID = std::uint32_t(row.id)}), false);
  const Cost price = ShipResearchUtil::CostOfRank(*bought);
  ExpectTaken("a bought ship", price, [&] { OnSendToServerBuyWarship(*bought, price.Piles<TExpendItem>()); });

  const auto& weapons = room.Kept(PROTO_WEAPON::SM_WEAPON_LIST).Weapons;
  // The weapon must be on a ship and below the highest level, or there would be no next level to
  // pay for.
  const auto aboard = std::ranges::find_if(
      weapons, [](auto& one) { return one->EquipedWarshipStdID && one->Level < AWeapon::kMaxLevel; });
  ASSERT_NE(aboard, weapons.end());
  const std::uint32_t gun = (*aboard)->WeaponID;
  const Cost level = CostOfWeaponStep(*Datas<Weapons>().GetWeapon(gun), true);
  ExpectTaken("a weapon aboard", level,
              [&] { OnSendToServerLevelUpWeapon(gun, level.Piles<PROTO_WEAPON::TExpendItem>()); });

  const Cost rank = SkillLevelUpOrJinJieUtil::CostOfRank(*GetMetaData<StdSkill>(int(kSkill)), 2);
  ExpectTaken("a skill's rank", rank, [&] { SendToServerSkillRankUp(rank.Piles<PROTO_SKILL::TExpendItem>(), kSkill); });
}

// Each with a voucher that leaves half of the price.
TEST(Costs, OfDrawsWhatIsShownIsWhatIsTaken) {
  constexpr std::uint32_t kDiamonds = 1, kSteel = 1190001, kTicket = 990057, kHighSkies = 105;
  Lobby client;
  OpenMetaData();
  SetMetaData(StdItem_Stuff{.id = kTicket, .item_type = 57, .item_to_xxx_param1 = 2, .item_to_xxx_param2 = 5});
  standin::LobbyHere server(standin::ReadScenario(SCENARIOS "/player.txt"));
  standin::Room& room = server.room;
  standin::Earn(room, kDiamonds, 20000);
  // With the storage emptied, the only voucher of each kind is the one given in the loop, so a
  // count of 0 at the end proves that it was used up.
  room.Kept(PROTO_ITEM::SM_ITEM_PACK).Items.clear();
  standin::Give(room, kSteel, 1);
  // The state of the pet draws is asked for first, since the price below is read straight from
  // NextPetDraw.
  SendToServerPokemonLotteryInfo();
  const auto lottery = GetMetaData<StdLotteryCore>(kHighSkies);
  const auto ten = GetMetaData<StdLotteryCoreConsume>(lottery->LotteryStyleID2);
  // Prices are kept as functions and not as numbers, because each may be read only when its
  // voucher is in hand.
  struct {
    const char* name;
    std::uint32_t voucher;
    std::function<int()> shown;
    std::function<void(std::uint32_t voucher)> ask;
  } draws[]{
      {"a lottery", 1500013,
       [&] { return DrawPrice(*lottery, ten, PROTO_LOTTERY_CORE::ELotteryWay_ten, DrawRule::Office).parts[0].count; },
       [](std::uint32_t voucher) { SendLOTTERY_CORE_WAY(kHighSkies, false, voucher); }},
      {"pets", 1490067, [] { return NextPetDraw(PROTO_POKEMON::ELotteryWay_ten)->ticketPrice; },
       [](std::uint32_t voucher) { SendToServerPokemonLottery(PROTO_POKEMON::ELotteryWay_ten, kDiamonds, voucher); }},
      {"a prayer", kTicket, [] { return Prayer(PROTO_STARMAP::ELotteryWay_ten).toPay; },
       [](std::uint32_t voucher) { SendToServerStarCardLottery(PROTO_STARMAP::ELotteryWay_ten, voucher); }}};
  for (const auto& draw : draws) {
    standin::Give(room, draw.voucher, 1);
    const int shown = draw.shown(), before = int(standin::AmountOf(room, kDiamonds));
    const auto taken = [&] { return before - int(standin::AmountOf(room, kDiamonds)); };
    // The wrong voucher goes first, while the right one is still unused. Both requests are
    // measured from the same starting amount, so anything taken here would also spoil the sum
    // after the second.
    draw.ask(kSteel);
    EXPECT_EQ(taken(), 0) << "steel is no voucher for " << draw.name;
    draw.ask(draw.voucher);
    // Without this, a price of 0 and a refused request would agree with each other and pass.
    EXPECT_GT(shown, 0) << draw.name;
    EXPECT_EQ(taken(), shown) << draw.name;
    EXPECT_EQ(standin::HeldOf(room, draw.voucher), 0u) << draw.name;
  }
}
