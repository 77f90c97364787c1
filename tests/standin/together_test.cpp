// What captains give together, and to each other, isn't lost to anybody.
#include <gtest/gtest.h>

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CASTING_WARSHIPS.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "messages/PROTO_SOCIAL_PRESENT.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/WARSHIP.h"
#include "tables/StdCastingWarshipsStage.h"
#include "tables/StdClanWarsBuff.h"
#include "tables/StdClanWarsBuffLevel.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;

namespace {
struct GivenTogether : testing::Test {
  static void SetUpTestSuite() { OpenMetaData(); }
  GivenTogether() {
    for (const char* login : {"ann", "ben"}) {
      world.Meet(world.OfAccount(login));
      world.Enter(world.OfAccount(login));
    }
  }
  template <class Body>
  static void Ask(Room& room, ToServer<Body> command, const std::type_identity_t<Body>& body) {
    (*FindAnswer(command))(room, Encode(body));
  }
  const Scenario scenario = ReadScenario(SCENARIOS "/player.txt");
  World world{scenario};
  Room ann = world.RoomOf(world.OfAccount("ann")), ben = world.RoomOf(world.OfAccount("ben"));
};
}

TEST_F(GivenTogether, AShipThatIsWholePaysAllWhoHelped) {
  using namespace PROTO_ACTIVITY;
  using namespace PROTO_CASTING_WARSHIPS;
  constexpr std::uint32_t kCommonShip = 2020;
  auto& ship = ann.To("common-ship").Kept(SM_TOTAL_CONTRIBUTE);
  ship.stage = std::uint32_t(EveryRow<StdCastingWarshipsStage>().size());
  ben.Kept(SM_OWN_CONTRIBUTE).contribute = 1'000'000;
  auto& letters = ben.Kept(PROTO_EMAIL::SM_LIST).Emails;
  letters.clear();
  RemoveBy(ann.Kept(SM_ACTIVITY).Activitys, &TActivity::id, kCommonShip);   // her month is over, his isn't
  BeginActivity(ann, kCommonShip, ID_CastingShip);
  ASSERT_EQ(ship.stage, 0u);
  ASSERT_EQ(letters.size(), 1u);
  const std::size_t prizes = letters[0]->items.size();
  ship.stage = 1;
  Ask(ben, CM_GET_STAGE_AWARD, {.get_stage = 1});
  EXPECT_EQ(letters.size(), 1u);
  EXPECT_EQ(letters[0]->items.size(), prizes) << "once";
}

TEST_F(GivenTogether, AFriendsPresentIsHisHoweverLongHeIsAway) {
  using namespace PROTO_SOCIAL_PRESENT;
  constexpr std::uint32_t kPostcard = 1600101;
  ben.Kept(SCM_PRESENT_LIST_GIVE_RECV).PresentGives.clear();
  const std::uint32_t had = HeldOf(ben, kPostcard);
  Ask(ann, CSM_PRESENT_GIVE_SEND, {.To_RoleID = ben.role, .PresentStdID = 1});
  world.MoveClock("3 weeks");
  EXPECT_EQ(HeldOf(ben, kPostcard), had + 1);
  EXPECT_TRUE(ben.Kept(SCM_PRESENT_LIST_GIVE_RECV).PresentGives.empty());
}

TEST_F(GivenTogether, EachDayACountryTakesDonationsAnew) {
  using namespace PROTO_SOCIAL_SLG_COUNTRY;
  (*FindAnswer(CSM_COUNTRY_ROLE_MYSELF))(ann, "");
  const auto& self = ann.Kept(SCM_COUNTRY_ROLE_MYSELF).Role_Myself;
  self->Counter_DayDonate_Money = self->MaxCounter_DayDonate_Money;
  self->Counter_DayDonate_Item = self->MaxCounter_DayDonate_Item;
  world.MoveClock("tomorrow");
  EXPECT_EQ(self->Counter_DayDonate_Money + self->Counter_DayDonate_Item, 0u);
}

TEST_F(GivenTogether, NobodyPaysForStrengthThatAFleetHasAlready) {
  using namespace PROTO_FLEET_CLANWARS;
  constexpr std::uint32_t kRally = 1;
  Room fleet = FleetOf(ann);
  fleet.Kept(SM_CLANWARS_CHANGESIGN) = {.signup = true, .areaid = 1};
  const auto rally = GetMetaData<StdClanWarsBuff>(int(kRally));
  const auto money = std::uint32_t(rally->BuyMoneyType), price = std::uint32_t(rally->BuyMoneyNum);
  Earn(ann, money, 1000 * price);
  Ask(ann, CM_CLANWARS_BUYBUFF, {.buffstdid = kRally, .num = 1});
  const auto buff = FindBy(fleet.Kept(SM_CLANWARS_READYINFO).buff, &TBuff::buffstdid, kRally);
  ASSERT_TRUE(buff);
  buff->level = std::uint32_t(rally->MaxLevel - 1);
  buff->exp = std::uint32_t(GetMetaData<StdClanWarsBuffLevel>(int(buff->level))->Exp - rally->BuybuffExp);
  const std::uint32_t before = AmountOf(ann, money);
  Ask(ann, CM_CLANWARS_BUYBUFF, {.buffstdid = kRally, .num = 10});
  EXPECT_EQ(int(buff->level), rally->MaxLevel);
  EXPECT_EQ(AmountOf(ann, money), before - price);
}
