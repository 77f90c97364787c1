// What captains give together, and to each other, isn't lost to anybody.
#include <gtest/gtest.h>

#include "data/global/records.h"
#include "data/tables/market.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_BOURSE.h"
#include "messages/PROTO_CANNONBALL.h"
#include "messages/PROTO_CASTING_WARSHIPS.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "messages/PROTO_SOCIAL_PRESENT.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "messages/PROTO_WEAPON.h"
#include "messages/WARSHIP.h"
#include "tables/StdBourseItem.h"
#include "tables/StdCastReward.h"
#include "tables/StdCastingWarshipsStage.h"
#include "tables/StdCastitem.h"
#include "tables/StdCastship.h"
#include "tables/StdCastsys.h"
#include "tables/StdClanWarsBuff.h"
#include "tables/StdClanWarsBuffLevel.h"
#include "tables/StdFleetScience.h"
#include "tables/StdFleetScienceDonate.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSLGCargo.h"
#include "tables/StdSLGEscortParam.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/market/market.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;

namespace {
// Two captains who have entered one world act on shared rooms and on each other's. The tests bring
// the kept messages just short of a limit or an end, then send a request or move the clock, and
// compare purses, goods and letters with what they were. Kept gives access to a room's own state,
// so a change made through it counts at once, and later reads show what the answers did. Costs and
// limits mostly come from the tables, so the tests hold when those numbers change.
struct GivenTogether : testing::Test {
  static void SetUpTestSuite() { OpenMetaData(); }
  GivenTogether() {
    for (const char* login : {"ann", "ben"}) {
      world.Meet(world.OfAccount(login));
      world.Enter(world.OfAccount(login));
    }
  }
  // The command alone decides the type of the body, so a braced list is enough for the second
  // argument.
  template <class Body>
  static void Ask(Room& room, ToServer<Body> command, const std::type_identity_t<Body>& body) {
    (*FindAnswer(command))(room, Encode(body));
  }
  // The world is built from the scenario and the rooms from the world, so these three lines must
  // keep their order.
  const Scenario scenario = ReadScenario(SCENARIOS "/player.txt");
  World world{scenario};
  Room ann = world.RoomOf(world.OfAccount("ann")), ben = world.RoomOf(world.OfAccount("ben"));
};
}

TEST_F(GivenTogether, AShipThatIsWholePaysAllWhoHelped) {
  using namespace PROTO_ACTIVITY;
  using namespace PROTO_CASTING_WARSHIPS;
  constexpr std::uint32_t kCommonShip = 2020;
  // The ship is common to the captains and lives in a room of its own, which is reached through
  // Ann's.
  auto& ship = ann.To("common-ship").Kept(SM_TOTAL_CONTRIBUTE);
  // A stage equal to the number of rows means that the ship is whole, so there is something to pay
  // out when it begins again.
  ship.stage = std::uint32_t(EveryRow<StdCastingWarshipsStage>().size());
  ben.Kept(SM_OWN_CONTRIBUTE).contribute = 1'000'000;
  auto& letters = ben.Kept(PROTO_EMAIL::SM_LIST).Emails;
  // Leaves only the letters that this test causes.
  letters.clear();
  RemoveBy(ann.Kept(SM_ACTIVITY).Activitys, &TActivity::id, kCommonShip);   // her month is over, his isn't
  // Beginning the activity anew in Ann's room resets the common ship, and it is then that Ben must
  // be paid for what he gave to the old one.
  BeginActivity(ann, kCommonShip, ID_CastingShip);
  ASSERT_EQ(ship.stage, 0u);
  ASSERT_EQ(letters.size(), 1u);
  // Remembered because a second payment could hide in the same letter without changing the number
  // of letters.
  const std::size_t prizes = letters[0]->items.size();
  // The new ship has reached its first stage, but Ben's gifts went to the old one and are paid, so
  // asking for the award must bring him nothing more.
  ship.stage = 1;
  Ask(ben, CM_GET_STAGE_AWARD, {.get_stage = 1});
  EXPECT_EQ(letters.size(), 1u);
  EXPECT_EQ(letters[0]->items.size(), prizes) << "once";
}

TEST_F(GivenTogether, AFriendsPresentIsHisHoweverLongHeIsAway) {
  using namespace PROTO_SOCIAL_PRESENT;
  constexpr std::uint32_t kPostcard = 1600101;
  // Emptied first, so that the check at the end speaks of Ann's present alone.
  ben.Kept(SCM_PRESENT_LIST_GIVE_RECV).PresentGives.clear();
  const std::uint32_t had = HeldOf(ben, kPostcard);
  Ask(ann, CSM_PRESENT_GIVE_SEND, {.To_RoleID = ben.role, .PresentStdID = 1});
  // Ben asks for nothing in these weeks; the present has to reach his goods by itself, once, and
  // leave the waiting list.
  world.MoveClock("3 weeks");
  EXPECT_EQ(HeldOf(ben, kPostcard), had + 1);
  EXPECT_TRUE(ben.Kept(SCM_PRESENT_LIST_GIVE_RECV).PresentGives.empty());
}

TEST_F(GivenTogether, EachDayACountryTakesDonationsAnew) {
  using namespace PROTO_SOCIAL_SLG_COUNTRY;
  (*FindAnswer(CSM_COUNTRY_ROLE_MYSELF))(ann, "");
  // Refers to the kept state itself, so the counters read at the end are those that the new day
  // has written.
  const auto& self = ann.Kept(SCM_COUNTRY_ROLE_MYSELF).Role_Myself;
  // Both counters stand at their limit, as after a day on which nothing more may be given.
  self->Counter_DayDonate_Money = self->MaxCounter_DayDonate_Money;
  self->Counter_DayDonate_Item = self->MaxCounter_DayDonate_Item;
  world.MoveClock("tomorrow");
  // The counters are unsigned, so a sum of 0 means that each of them was reset.
  EXPECT_EQ(self->Counter_DayDonate_Money + self->Counter_DayDonate_Item, 0u);
}

TEST_F(GivenTogether, NobodyPaysForStrengthThatAFleetHasAlready) {
  using namespace PROTO_FLEET_CLANWARS;
  constexpr std::uint32_t kRally = 1;
  Room fleet = FleetOf(ann);
  // The fleet is entered for the war by hand, as strength is bought for a fleet that takes part.
  fleet.Kept(SM_CLANWARS_CHANGESIGN) = {.signup = true, .areaid = 1};
  const auto rally = GetMetaData<StdClanWarsBuff>(int(kRally));
  const auto money = std::uint32_t(rally->BuyMoneyType), price = std::uint32_t(rally->BuyMoneyNum);
  Earn(ann, money, 1000 * price);
  // The first purchase puts the entry into the fleet's list; the next lines then change that
  // entry.
  Ask(ann, CM_CLANWARS_BUYBUFF, {.buffstdid = kRally, .num = 1});
  const auto buff = FindBy(fleet.Kept(SM_CLANWARS_READYINFO).buff, &TBuff::buffstdid, kRally);
  ASSERT_TRUE(buff);
  buff->level = std::uint32_t(rally->MaxLevel - 1);
  // Leaves room for just one more purchase below the highest level. If the level needs 100 and a
  // purchase gives 10, the experience is set to 90, so the first of the ten bought below fills it.
  buff->exp = std::uint32_t(GetMetaData<StdClanWarsBuffLevel>(int(buff->level))->Exp - rally->BuybuffExp);
  const std::uint32_t before = AmountOf(ann, money);
  Ask(ann, CM_CLANWARS_BUYBUFF, {.buffstdid = kRally, .num = 10});
  EXPECT_EQ(int(buff->level), rally->MaxLevel);
  // Ten were asked for and one was of use, so one price is gone and not ten.
  EXPECT_EQ(AmountOf(ann, money), before - price);
}

TEST_F(GivenTogether, NobodyPaysForAScienceThatHisFleetHasFinished) {
  using namespace PROTO_CLIENT_FLEET;
  constexpr std::uint32_t kManySteps = 50;
  Room fleet = FleetOf(ann);
  // High enough that the fleet's own level doesn't hold the science back.
  InfoOf(fleet).level = 100;
  const auto science = InfoOf(fleet).ScienceData[0];
  const auto row = GetMetaData<StdFleetScience>(int(science->ScienceID));
  const auto gifts = GetMetaData<StdFleetScienceDonate>(row->upgrade_Id);
  while (NumberedColumn(row, "exp", int(science->ScienceLevel) + 2) > 0) ++science->ScienceLevel;
  // The loop above stops where only one step is left: with five filled exp columns it ends at
  // level 4, because the sixth gives nothing. One point short of that last step, a single donation
  // finishes the science.
  science->ScienceExp = std::uint32_t(NumberedColumn(row, "exp", int(science->ScienceLevel) + 1)) - 1;
  const auto item = std::uint32_t(NumberedColumn(gifts, "donate_type_value", 1)),
             step = std::uint32_t(NumberedColumn(gifts, "donate_type_num", 1));
  // The test counts items, so it makes sense only if the first way to donate is by item.
  ASSERT_EQ(NumberedColumn(gifts, "donate_type", 1), int(EDonateTYpe_Item));
  Give(ann, item, kManySteps * step);
  const std::uint32_t before = HeldOf(ann, item);
  // DonateNum counts items and not steps: 50 steps of 10 would be sent as 500, of which only 10
  // may be taken.
  Ask(ann, CM_FleetScience_AddExp,
      {.ScienceID = science->ScienceID,
       .DonateTypeValue = item,
       .DonateNum = kManySteps * step,
       .DonateType = EDonateTYpe_Item});
  // The first step finishes the science, so the other 49 stay with her.
  EXPECT_EQ(HeldOf(ann, item), before - step);
}

TEST_F(GivenTogether, NobodyPaysForAWarThatIsOver) {
  using namespace PROTO_FLEET_CLANWARS;
  constexpr std::uint32_t kRally = 1, kFree = 3, kBought = 2;
  // Signed up and rich, so the refusal below can only come from the state of the war.
  FleetOf(ann).Kept(SM_CLANWARS_CHANGESIGN) = {.signup = true, .areaid = 1};
  const auto money = std::uint32_t(GetMetaData<StdClanWarsBuff>(int(kRally))->BuyMoneyType);
  Earn(ann, money, 1'000'000);
  const std::uint32_t before = AmountOf(ann, money);
  // The state of the war is shared and has its own room, while the supports further down belong to
  // Ann.
  auto& war = ann.To("territorial-war").Kept(SM_CLANWARS_INFO);
  war.state = EClanWarsState_Stop;
  Ask(ann, CM_CLANWARS_BUYBUFF, {.buffstdid = kRally, .num = 1});
  EXPECT_EQ(AmountOf(ann, money), before);
  auto& supports = ann.Kept(SM_CLANWARS_SUPPORCOUNT);
  // Her free supports are used up and the two bought ones are left.
  supports = {.supportcount = kBought, .supportbuycount = kBought};
  for (int wars = 0; wars < 3; ++wars) {
    war.state = EClanWarsState_Stop;
    // An end in the distant past makes the next war due as soon as the clock moves.
    war.endtime = 1;
    world.MoveClock("1 minute");
    // The free ones are filled up to 3 and the bought ones kept, so 2 becomes 5 after the first
    // war and stays 5 after the second and third, with nothing added twice.
    EXPECT_EQ(supports.supportcount, kFree + kBought) << "what he has bought is good until he uses it";
  }
}

// Its owner or somebody else was quicker than he who had chosen what to give.
TEST_F(GivenTogether, NobodyPaysMoreThanAPartOfAShipNeeds) {
  using namespace PROTO_SOCIAL_CASTSHIP;
  const auto part = EveryRow<StdCastsys>()[0];
  const auto ship = std::uint32_t(part->CastsysGroupId), id = std::uint32_t(part->Id);
  const auto all = std::uint32_t(part->CastValueAll), fans = std::uint32_t(part->CastValueFans);
  constexpr std::uint32_t kGiven = 5;
  // A finished part takes nothing. A helper is limited by CastValueFans and also by what the owner
  // has done, so one missing point takes one gift of five and a part the owner has filled takes
  // none. The owner is limited by CastValueAll, and a full share of the helpers doesn't stop him.
  const struct {
    bool isHis;
    TCastsys before;
    std::uint32_t taken;   // of five
  } cases[] = {{false, {.Castsys_Status = ECastsysStatus_Castend}, 0},
               {false, {.Castsys_Status = ECastsysStatus_Casting, .CastValue_Fans = fans - 1}, 1},
               {false, {.Castsys_Status = ECastsysStatus_Casting, .CastValue_Self = all}, 0},
               {true, {.Castsys_Status = ECastsysStatus_Casting, .CastValue_Self = all - 1}, 1},
               {true, {.Castsys_Status = ECastsysStatus_Casting, .CastValue_Fans = fans}, kGiven}};
  for (const auto& [isHis, before, taken] : cases) {
    // Owner and helpers give from different groups of items, so the gift depends on who gives.
    const auto gift = FirstRow(&StdCastitem::CastitemGroupId, isHis ? part->SelfItemGroupid : part->FansItemGroupId);
    Room giver = isHis ? ben : ann;
    TCastsys system = before;
    system.CastshipStdID = ship;
    system.CastsysStdID = id;
    // Ben's ship is set up afresh for each case, since the gifts of the case before have changed
    // it.
    ben.Kept(SCM_CASTSHIP_SELF_SHIP_LIST).Castships = {
        TCastship{.CastshipStdID = ship, .Castship_Status = ECastshipStatus_Casting, .Castsys = {system}}};
    // Ann follows Ben's ship before she helps with it, also in the cases where he gives himself.
    Ask(ann, CSM_CASTSHIP_SELF_CARE_SHIP_APPEND, {.Master_RoleID = ben.role, .CastshipStdID = ship});
    const auto item = std::uint32_t(gift->linkitem), unit = std::uint32_t(gift->CostCountUnit);
    Give(giver, item, 1000);
    const std::uint32_t held = HeldOf(giver, item);
    // A gift is counted in units of CostCountUnit: with a unit of 10 the giver offers 50 items,
    // and where only one gift is needed 10 of them leave him.
    const List<Ref<TCastitem>> gifts{TCastitem{std::uint32_t(gift->Id), kGiven * unit}};
    if (isHis)
      Ask(ben, CSM_CASTSHIP_SELF_CASTING, {.CastshipStdID = ship, .CastsysStdID = id, .Castitems = gifts});
    else
      Ask(ann, CSM_CASTSHIP_FANS_CASTING,
          {.Master_RoleID = ben.role, .CastshipStdID = ship, .CastsysStdID = id, .Castitems = gifts});
    // Measures what left the giver's goods, which must match what the part took and not what was
    // offered.
    EXPECT_EQ(held - HeldOf(giver, item), taken * unit)
        << isHis << " " << before.CastValue_Self << " " << before.CastValue_Fans;
  }
}

using Enclosed = std::map<std::uint32_t, std::uint32_t>;   // how many of each kind of item
// Adds up by item, so a kind that occurs in several rows or groups is one entry with the whole
// count and the order of rows doesn't matter.
static Enclosed PrizesIn(std::initializer_list<int> groups) {
  Enclosed prizes;
  for (const int group : groups)
    for (const auto& reward : RowsWhere(&StdCastReward::CastRewardGroupId, group))
      prizes[std::uint32_t(reward->ItemId)] += std::uint32_t(reward->ItemCount);
  return prizes;
}
// Each letter gets its own entry, so the result shows both how many letters came and what was in
// each, in a form that compares directly with PrizesIn.
static List<Enclosed> Thanks(Room& helper) {   // of each letter
  constexpr std::uint32_t kThanks = 75;
  List<Enclosed> all;
  for (const auto& mail : AllBy(helper.Kept(PROTO_EMAIL::SM_LIST).Emails, &PROTO_EMAIL::TEmail::Template, kThanks)) {
    all.emplace_back();
    for (const auto& item : mail->items) all.back()[item->id] += item->count;
  }
  return all;
}
TEST_F(GivenTogether, AStrangersShipIsLaunchedAndWhoHelpedGetsHisPrizeOnce) {
  using namespace PROTO_SOCIAL_CASTSHIP;
  const auto row = EveryRow<StdCastship>()[0];
  const auto ship = std::uint32_t(row->Id);
  List<Ref<TRankNode>> owners;
  // The old send is copied into the new one before it is replaced, so Ann is still told as before
  // and the ranking is picked up on the way.
  ann.send = [&, send = ann.send](Command command, const std::string& body) {
    send(command, body);
    if (command == SCM_CASTSHIP_RANK_RESULT) owners = Decode<TSCM_CASTSHIP_RANK_RESULT>(body).RankNode_List;
  };
  Ask(ann, CSM_CASTSHIP_ASK_RANK,
      {.CastshipStdID = ship, .RankID = ECastshipRankID_Casting, .Begin_Rank = 1, .Count = 60});
  // Keeps only owners whom nobody plays, since the test is about a ship that gets finished without
  // a player's doing.
  std::erase_if(owners, [&](const auto& one) { return IsPlayed(ann, one->Role_Info->RoleID); });
  ASSERT_FALSE(owners.empty());
  // Opens the stranger's own room, where the ship and its parts are kept.
  Room owner = ann.To(owners[0]->Role_Info->RoleID);
  const auto great = FindBy(owner.Kept(SCM_CASTSHIP_SELF_SHIP_LIST).Castships, &TCastship::CastshipStdID, ship);
  Ask(ann, CSM_CASTSHIP_SELF_CARE_SHIP_APPEND, {.Master_RoleID = owner.role, .CastshipStdID = ship});
  // Ann helps with each part of the ship, taking the gift from that part's own group.
  for (const auto& system : great->Castsys) {
    const auto group = GetMetaData<StdCastsys>(int(system->CastsysStdID))->FansItemGroupId;
    const auto gift = FirstRow(&StdCastitem::CastitemGroupId, group);
    const auto count = 10 * std::uint32_t(gift->CostCountUnit);
    // She gets just what she is about to offer, ten units of it.
    Give(ann, std::uint32_t(gift->linkitem), count);
    Ask(ann, CSM_CASTSHIP_FANS_CASTING,   // where there is still something to do
        {.Master_RoleID = owner.role,
         .CastshipStdID = ship,
         .CastsysStdID = system->CastsysStdID,
         .Castitems = {TCastitem{std::uint32_t(gift->Id), count}}});
  }
  // How many days the owner needs is left open; the loop ends with the first letter of thanks, or
  // after 30 days without one.
  for (int day = 0; day < 30 && Thanks(ann).empty(); ++day) world.MoveClock("tomorrow");
  // One letter with the plain prize and nothing for the best helper.
  EXPECT_EQ(Thanks(ann), (List<Enclosed>{PrizesIn({row->RewardGroupID1})})) << "some of his friends gave more";
  for (int day = 0; day < 3; ++day) world.MoveClock("tomorrow");
  // The days after the launch must not pay her again.
  EXPECT_EQ(Thanks(ann).size(), 1u);
}
TEST_F(GivenTogether, AtALaunchTheBestHelperGetsMore) {
  using namespace PROTO_SOCIAL_CASTSHIP;
  const auto row = EveryRow<StdCastship>()[0];
  const auto ship = std::uint32_t(row->Id);
  // The ship is finished and its launch time long past, so the next second launches it.
  ben.Kept(SCM_CASTSHIP_SELF_SHIP_LIST).Castships = {
      TCastship{.CastshipStdID = ship, .DownWaterTime = 1, .Castship_Status = ECastshipStatus_Castend}};
  // The helpers are kept for each ship apart, hence the ship's id as a second key. Ann has just
  // reached the bound of the second prize and the other helper only 100, so she is the best of the
  // two.
  ben.Kept(SCM_CASTSHIP_SELF_FANS_LIST, ship).Fans = {
      TFans{.Role_Info = TRoleShowBase{.RoleID = ann.role}, .FansCastValue = std::uint32_t(row->FansRewardmin2)},
      TFans{.Role_Info = TRoleShowBase{.RoleID = "2000001"}, .FansCastValue = 100}};
  // The launch happens in the owner's room, though the letter goes to Ann.
  Happen(EachSecond, ben);
  // The second prize and the extra one for the best helper come in a single letter; kinds that are
  // in both are added together.
  EXPECT_EQ(Thanks(ann), (List<Enclosed>{PrizesIn({row->RewardGroupID2, row->FansExRewardGroupID})}));
}

TEST_F(GivenTogether, AConvoyHasNoMoreThanItCarries) {
  using namespace PROTO_SOCIAL_SLG_ESCORT;
  (*FindAnswer(CSM_ESCORT_SEARCH_PLUNDERLIST))(ann, "");
  const auto convoy = ann.Kept(SCM_ESCORT_PLUNDERLIST).PlunderList[0];
  // Without ships to guard the convoy, the empty team that Ann sends below is enough to take
  // something.
  convoy->TeamData->SLGFightWarshipList.clear();
  const auto cargo = GetMetaData<StdSLGCargo>(int(convoy->CargoStdId));
  std::uint32_t taken = 0;
  int raids = 0;
  // Keeps the old send and counts on the way: each result is a raid that took place, whether or
  // not it brought the item that is added up.
  ann.send = [&, send = ann.send](Command command, const std::string& body) {
    send(command, body);
    if (command != SCM_ESCORT_PLUNDER_RESULT) return;
    ++raids;
    for (const auto& item : Decode<TSCM_ESCORT_PLUNDER_RESULT>(body).RewardItem)
      if (int(item->ItemStdID) == cargo->ItemId1) taken += item->ItemNum;
  };
  for (int raid = 0; raid < 5; ++raid)
    Ask(ann, CSM_ESCORT_PLUNDER_CARGO, {.EscortId = convoy->EscortId, .TeamData = TCltTeamData{}});
  // Five raids are tried, but a convoy can be plundered only so many times, and those beyond the
  // limit bring no result.
  EXPECT_EQ(raids, GetMetaData<StdSLGEscortParam>(1)->EscortBePlunderTimes);
  EXPECT_GT(taken, 0u);
  // The raids together may not take more of the first cargo than the convoy had, even if each by
  // itself stays within bounds.
  EXPECT_LE(int(taken), cargo->ItemNum1);
}

TEST_F(GivenTogether, WhoBuysAtTheMarketGetsWhatItSays) {
  std::set<int> types;
  for (const auto& listing : MarketOf(ann).all) {
    const auto item = FindMetaData<StdItem_Stuff>(int(listing->item));
    // Goods that come in numbers have no record of their own, so only the single pieces are tried.
    if (!listing->isOneOfAKind) continue;
    // What the market shows is put among Ann's things and must be found again by the id that this
    // gives; otherwise she would have paid for something she can't use or sell.
    const std::string id = PutThing(ann, item->item_type, listing->record);
    EXPECT_FALSE(TakeThing(ann, *item, id).empty()) << item->id;
    types.insert(item->item_type);
  }
  // Guards against a market with so few kinds that the loop would prove little.
  EXPECT_GT(types.size(), 4u);
}

TEST_F(GivenTogether, WhatWasBoughtAtTheMarketIsSoldAgainAfterItsRest) {
  using namespace PROTO_BOURSE;
  constexpr std::uint32_t kWeapon = 900001, kShell = 101;
  constexpr int kWeapons = 3;   // item_type
  // The row's id carries one more digit than the request: 12341 passes here with its last digit 1,
  // and 1234 is what is sent as StdID.
  const auto offer = FirstRow<StdBourseItem>([](const StdBourseItem& row) {
    const auto item = ItemOnOffer(row);
    return row.IsShow == 1 && row.ID % 10 == 1 && item && item->item_type == kWeapons;
  });
  // The weapon comes with a shell loaded, to see later what becomes of it when the weapon is sold.
  ann.Kept(PROTO_WEAPON::SM_WEAPON_LIST)
      .Weapons.push_back(PROTO_WEAPON::TWeaponData{
          .WeaponID = kWeapon,
          .StdWeaponID = std::uint32_t(ItemOnOffer(*offer)->item_to_xxx_param1),
          .Rank = 3,
          .InstalledCannonBalls = {PROTO_WEAPON::TInstalledCannonBall{.CannonBallStdID = kShell, .EquipSlot = 1}}});
  // Marks this very weapon as bought just now, which is what keeps it from being sold for a while.
  ann.Kept(SCM_ON_SHELF_CD_GOODS).GoodsCDs = {
      TGoodsCD{.IsItemTo = true, .UID = kWeapon, .BuyTime = std::uint32_t(ann.time())}};
  // Tries to sell and then looks for a listing of hers in the market, so a refusal shows as no
  // listing at all.
  const auto isSold = [&] {
    Ask(ann, CSM_ON_SHELF_GOODS,
        {.Price = std::uint32_t(offer->PriceMin),
         .IsItemTo = true,
         .Num = 1,
         .UID = kWeapon,
         .StdID = std::uint32_t(offer->ID / 10)});
    return AnyOf(MarketOf(ann).all, [&](const auto& listing) { return listing->seller == ann.role; });
  };
  const auto& shells = ann.Kept(PROTO_CANNONBALL::SM_CANNONBALL_LIST).CannonBalls;
  const auto held = [&] {
    const auto all = FindBy(shells, &PROTO_CANNONBALL::TCannonBallData::CannonBallStdID, kShell);
    // No entry for the shell counts as holding none.
    return all ? all->CannonBallNum : 0;
  };
  const std::uint32_t before = held();
  EXPECT_FALSE(isSold());
  world.MoveClock("1 week");
  auto& kind = ann.Kept(PROTO_WEAPON::SM_WEAPON_LIST).Weapons.back()->StdWeaponID;
  // The weapon becomes another kind for one attempt, while the request still names the old one.
  // The rest is over by then, so only this difference can be the reason for the refusal.
  const std::uint32_t own = std::exchange(kind, 1);
  EXPECT_FALSE(isSold()) << "another weapon than she says";
  // Put back before the real sale, so that the weapon and the request agree again.
  kind = own;
  EXPECT_TRUE(isSold());
  // The loaded shell returns to her stock as the weapon goes, which makes one more than before.
  EXPECT_EQ(held(), before + 1) << "what was loaded stays hers";
}
