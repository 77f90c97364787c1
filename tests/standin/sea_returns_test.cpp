// How the sunk come back, and what it costs.
#include "data/tables/queries.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "messages/PROTO_CLIENT_ARENA_RANDOM_TASK.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "messages/WARSHIP.h"
#include "tables/StdArenaItem.h"
#include "tests/fixtures/battle_at_sea.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_CLIENT_ARENA_RANDOM_TASK;
using namespace standin;
using namespace WARSHIP;
using PROTO_FLEET_CLANWARS::SM_CLANWARS_SUPPORCOUNT;

namespace {
// Sinks ships in different kinds of battle and checks when they return and what it costs in money,
// supports or items. The fixture keeps a world and a captain's room, which outlive the battle, so
// that purse and belongings can be compared before and after. Begin sets the wishes, builds the
// battle and passes the first 12 seconds; after that Sink, Wait and Say drive it. LoseLine makes
// the captain absent, and LogIn brings him back.
struct Returning : testing::Test {
  Returning() { Earn(room, ECurrencyType_Diamond, 1000); }
  // gWishes is global, so it is emptied here, or the next test would begin with this one's mode.
  ~Returning() override { gWishes = {}; }
  Battle& Begin(const Wishes& wishes) {
    gWishes = wishes;
    const List<SeaCaptain> captains{{.name = "Ann", .ship = 13013, .home = room, .mayWin = mayWin}};
    // Ann's ship is number 1, her helper Bob 2 and the enemy Cid 3. mayWin is read here, so a test
    // has to set it before this call.
    battle = std::make_unique<Battle>(
        captains, Fleets{.friends = {{.name = "Bob", .ship = 13013}}, .enemies = {{.name = "Cid", .ship = 13013}}});
    Wait(12);
    return *battle;
  }
  // Pass wants the time of the battle, so the span is added to now.
  void Wait(double seconds) { battle->sea.Pass(battle->sea.State().now + seconds); }
  void Sink(std::uint32_t index = 1) { battle->sea.Harm({.victim = *battle->sea.AfloatShip(index), .damage = 1e9f}); }
  void WinRaid(bool isThere = true) {   // its loot comes next
    constexpr std::uint32_t kRaid = 1011;
    Begin({.mode = emBattleType_PVE, .map = kRaid});
    if (!isThere) LoseLine();
    for (int wave = 0; wave < 3; ++wave) {
      // Goes over a copy, since sinking changes the ships of the battle. The 8 seconds after each
      // wave let the next one come.
      for (const Ship& ship : List<Ship>(battle->sea.State().ships))
        if (ship.camp == 2 && ship.IsAfloat()) Sink(ship.index);
      Wait(8);
    }
  }
  void LoseLine() {
    battle->sea.CaptainOf(1)->isThere = [] { return false; };
  }
  bool IsAfloat(std::uint32_t index = 1) { return battle->sea.AfloatShip(index); }
  std::uint32_t Diamonds() { return AmountOf(room, ECurrencyType_Diamond); }
  Scenario nothing;
  World world{nothing};
  // Members are made in this order and destroyed in reverse: the world needs the scenario, the
  // room needs the world, and the battle goes first while the room still exists.
  Room room = world.RoomOf(world.OfUser(""));
  bool mayWin = true;   // loot that is rolled for
  std::unique_ptr<Battle> battle;
};
}

TEST(Returns, ComeNoLaterWhenOthersAreSunkToo) {
  Battle battle;
  battle.sea.Pass(12);
  const auto sink = [&](std::uint32_t index) {
    battle.sea.Harm({.victim = *battle.sea.AfloatShip(index), .damage = 1e9f});
  };
  const std::uint32_t own = battle.sea.IndexOf(0);
  sink(own);
  EXPECT_EQ(battle.Told(SM_RELIVE_CD).back().time, 5u);
  // Four of the five seconds are over, so 1 is left. Another ship's sinking mustn't set this back
  // to 5, and neither may a new login.
  battle.sea.Pass(16);
  // Picks a ship other than the captain's own, whichever number he has.
  sink(own == 1 ? 2 : 1);
  EXPECT_EQ(battle.Told(SM_RELIVE_CD).back().time, 1u);
  battle.LogIn(0);
  EXPECT_EQ(battle.Told(SM_RELIVE_CD).back().time, 1u);
}

TEST_F(Returning, TakesASupportEachInAWarAndThenHasAPrice) {
  room.Kept(SM_CLANWARS_SUPPORCOUNT).supportcount = 1;
  Begin({.mode = emBattleType_FightDeath, .kind = PROTO_BATTLE_MANAGER::EMatch_Type_ClanWars, .area = 1});
  EXPECT_EQ(battle->Told(SM_SELF_HERO).back().SuppertTimes, 1u);
  // The single support pays for this return, which takes the count from 1 to 0. The next time
  // there is none left, so waiting doesn't help and she has to be bought back.
  Sink();
  Wait(16);
  EXPECT_TRUE(IsAfloat());
  EXPECT_EQ(room.Kept(SM_CLANWARS_SUPPORCOUNT).supportcount, 0u);
  EXPECT_EQ(battle->Told(SM_SELF_HERO).back().SuppertTimes, 0u);
  Sink();
  Wait(60);
  EXPECT_FALSE(IsAfloat()) << "she stays down";
  const auto offer = battle->Told(SM_RELIVE_INFO).back();
  EXPECT_TRUE(offer.canbuy_flag);
  const std::uint32_t before = Diamonds();
  battle->Say(0, CM_RELIVE, {});
  EXPECT_TRUE(IsAfloat());
  EXPECT_EQ(before - Diamonds(), offer.support_price);
  // Spends whatever is left, so that the same order is now refused for want of money.
  Pay(room, ECurrencyType_Diamond, Diamonds());
  Sink();
  battle->Say(0, CM_RELIVE, {});
  EXPECT_FALSE(IsAfloat()) << "he can't pay";
}

TEST_F(Returning, WaitsInAWarUntilHeIsThere) {
  room.Kept(SM_CLANWARS_SUPPORCOUNT).supportcount = 1;
  Begin({.mode = emBattleType_FightDeath, .kind = PROTO_BATTLE_MANAGER::EMatch_Type_ClanWars, .area = 1});
  LoseLine();
  Sink();
  Wait(30);
  // While he is away she stays down and the support isn't used, though half a minute has passed.
  // It takes the login to bring her back.
  EXPECT_EQ(room.Kept(SM_CLANWARS_SUPPORCOUNT).supportcount, 1u);
  battle->LogIn(0);
  Wait(1);
  EXPECT_TRUE(IsAfloat());
}

TEST_F(Returning, CostsNothingInABattleThatEndsWithoutHim) {
  constexpr std::uint32_t kOwnShip = 2, kEnemy = 3;
  Begin({.mode = emBattleType_WorldBoss});
  const std::uint32_t before = Diamonds();
  Sink();
  battle->Say(0, CM_RELIVE_WORLDBOSS, {.Relivetype = kOwnShip});
  ASSERT_LT(Diamonds(), before);
  // The enemy is sent far off, so that the battle runs out without a fight while the captain is
  // away.
  battle->sea.AfloatShip(kEnemy)->place += glm::vec2(1e6f);
  LoseLine();
  Wait(90);
  ASSERT_TRUE(battle->sea.IsOver());
  // The test makes the calls for the end of the battle itself; after them the price that was paid
  // must be back.
  for (const auto& tell : battle->sea.onOver) tell();
  EXPECT_EQ(Diamonds(), before);
}

TEST_F(Returning, BringsTheItemsThatWereUsedInABattleThatEndsWithoutHim) {
  const auto item = FirstRow(&StdArenaItem::skill_buffid, 71001);
  const auto skill = std::uint32_t(item->skill_buffid);
  battle = std::make_unique<Battle>(List<SeaCaptain>{{.name = "Ann",
                                                      .ship = 13013,
                                                      .skills = {{.id = skill, .left = 1}},
                                                      .takeItem = [](std::uint32_t) {},   // the last one
                                                      .home = room}},
                                    Fleets{.enemies = {{.name = "Cid", .ship = 13013}}});
  Wait(12);
  battle->sea.AfloatShip(2)->place += glm::vec2(1e6f);
  battle->Press(0, skill);
  LoseLine();
  Wait(90);
  for (const auto& tell : battle->sea.onOver) tell();
  EXPECT_EQ(HeldOf(room, std::uint32_t(item->item_id)), 1u);
}

TEST_F(Returning, BringsTheLootThatHeRolledFor) {
  WinRaid();
  const auto loot = battle->Told(SM_ROLL_REWARD_LIST).at(0).RewardList;
  std::map<std::uint32_t, std::uint32_t> had, won;
  // Noted before the first roll. An item may come in more than one round; the map keeps one
  // starting count for it, while won adds up the rounds.
  for (const auto& round : loot) had[round->Reward->Item_id] = HeldOf(room, round->Reward->Item_id);
  for (const auto& round : loot) {
    battle->Say(0, CM_ROLL_REWARD, {.Round = round->Round, .RollType = EmRollType_Start});
    // Waits a second longer than the round lasts, so that it is settled before the next roll.
    Wait(round->RollTime + 1);
  }
  for (const auto& news : battle->Told(SM_ROLL_UPDATE_REWARD))
    if (news.Reward->RollType == ReportFromType_Over && news.Reward->RoleID == "me")
      won[news.Reward->Reward->Item_id] += news.Reward->Reward->Item_count;
  Wait(3);
  EXPECT_TRUE(battle->sea.IsOver());
  // An item he didn't win has no entry in won, and the lookup then gives 0. With 2 held before and
  // 3 won, he must hold 5.
  for (const auto& [item, count] : had) EXPECT_EQ(HeldOf(room, item) - count, won[item]);
}

TEST_F(Returning, FindsTheRaidWonThatHisMatesHaveWon) {   // though nobody is there who could roll for its loot
  // Has to come before WinRaid, whose Begin passes it on to the captain.
  mayWin = false;
  WinRaid(false);
  std::map<std::uint32_t, std::uint32_t> had;
  const auto loot = battle->Told(SM_ROLL_REWARD_LIST).at(0).RewardList;
  for (const auto& round : loot) had[round->Reward->Item_id] = HeldOf(room, round->Reward->Item_id);
  // Nobody rolls, so the rounds have to run out by themselves before the battle can end as
  // decided.
  Wait(70);
  for (const auto& [item, count] : had) EXPECT_EQ(HeldOf(room, item), count) << "he has had his share of the day";
  EXPECT_TRUE(battle->sea.IsOver());
  EXPECT_TRUE(battle->sea.IsDecided());
}

TEST_F(Returning, IsSoonerForMoneyBeforeTowers) {
  Begin({.mode = emBattleType_MobaPVE});
  const std::uint32_t before = Diamonds();
  Sink();
  const auto offer = battle->Told(SM_RELIVE_INFO_MOBA).back();
  EXPECT_GT(offer.time, 5u);
  // Money brings her back at once, without the wait that the offer names. The second time she
  // waits and pays nothing, yet the price has gone up.
  battle->Say(0, CM_RELIVE, {});
  EXPECT_TRUE(IsAfloat());
  EXPECT_EQ(before - Diamonds(), offer.support_price);
  Sink();
  Wait(16);
  EXPECT_TRUE(IsAfloat()) << "by herself";
  EXPECT_GT(battle->Told(SM_RELIVE_INFO_MOBA).back().support_price, offer.support_price);
}

TEST_F(Returning, BringsTheHelpersAlongAgainstTheWorldsBoss) {
  // The two are equal by chance: one is the kind of return that is ordered, the other the number
  // of the helper's ship.
  constexpr std::uint32_t kOwnShip = 2, kHelper = 2;
  Begin({.mode = emBattleType_WorldBoss});
  Sink();
  EXPECT_TRUE(battle->Told(SM_RELIVE_INFO_WORLDBOSS).back().player_die);
  const std::uint32_t before = Diamonds();
  battle->Say(0, CM_RELIVE, {});
  EXPECT_FALSE(IsAfloat()) << "it isn't free";
  battle->Say(0, CM_RELIVE_WORLDBOSS, {.Relivetype = kOwnShip});
  EXPECT_TRUE(IsAfloat());
  EXPECT_LT(Diamonds(), before);
  Sink(kHelper);
  EXPECT_EQ(battle->Told(SM_RELIVE_INFO_WORLDBOSS).back().die_aicount, 1u) << "he may buy her back while he fights on";
  // Kind 1 brings back the helpers, and the count of sunk ones drops to 0.
  battle->Say(0, CM_RELIVE_WORLDBOSS, {.Relivetype = 1});
  EXPECT_TRUE(IsAfloat(kHelper));
  EXPECT_EQ(battle->Told(SM_RELIVE_INFO_WORLDBOSS).back().die_aicount, 0u);
}

TEST_F(Returning, FindsHisTaskAsFarAsItWas) {
  gWishes = {.mode = emBattleType_Die};
  for (int i = 0; i < 3; ++i)   // every third battle has one
  {
    // Each battle replaces the one before but shares the room, so the third is the one that gives
    // a task, and Told reads that battle's messages alone.
    battle = std::make_unique<Battle>(List<SeaCaptain>{{.name = "Ann", .ship = 13013, .home = room}});
    Wait(12);
  }
  const auto given = battle->Told(SM_RANDOM_TASK_INIT);
  ASSERT_EQ(given.size(), 1u);
  // Forgets the first card, so that what follows comes from the login: the same task under another
  // message.
  battle->heard[0].clear();
  battle->LogIn(0);
  EXPECT_TRUE(battle->Told(SM_RANDOM_TASK_INIT).empty()) << "he has read the card";
  const auto again = battle->Told(SM_RANDOM_TASK_RELOGION);
  ASSERT_EQ(again.size(), 1u);
  EXPECT_EQ(again[0].task_id, given[0].task_id);
  EXPECT_EQ(again[0].condition_info.size(), 1u);
}
