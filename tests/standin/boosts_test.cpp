// What raises something ashore, a line for each source: how he comes by it, and what its page says.
#include "tools/standin/servers/topics/player/boosts.h"

#include <gtest/gtest.h>

#include "data/tables/meta_data.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_SOCIAL_SLG_PEERAGE.h"
#include "messages/PROTO_VIVUDEZBLUEVIP.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;

// Makes the player a member of fleet-7 and gives that fleet a single science at the given level.
// His own record names the fleet before FleetOf is asked for its room, and the fleet's record
// carries the same id, so that both sides agree on where he belongs.
static void Research(Room& room, std::uint32_t science, std::uint32_t level) {
  room.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO).fleetid = "fleet-7";
  Room fleet = FleetOf(room);
  InfoOf(fleet) = {.level = 8, .fleetid = "fleet-7"};
  InfoOf(fleet).ScienceData = {PROTO_CLIENT_FLEET::TScienceData{.ScienceID = science, .ScienceLevel = level}};
}
// Puts the player in country 2 and lets that country follow one policy. His role, the list of
// countries and the policy box must all speak of country 2, or the policy would be another
// country's.
static void Follow(Room& room, const char* policy) {
  using namespace PROTO_SOCIAL_SLG_COUNTRY;
  room.Kept(SCM_COUNTRY_ROLE_INFO).Role_Info = TRoleInfo{.CountryID = 2};
  room.To("countries").Kept(SCM_COUNTRY_LIST).Country_List = {TCountryInfo{.CountryID = 1},
                                                              TCountryInfo{.CountryID = 2}};   // without sciences
  room.To("country-2").Kept(SCM_COUNTRY_POLICYBOX_LIST).PolicyBox_List = {
      TPolicyBox{.PolicyBoxID = 1, .CountryID = 2, .Equip_PolicyID = policy}};
}

constexpr std::uint32_t kVip = 2107;
// Each row gets a world of its own, so that no source adds to another. A source may raise by a
// share or by a fixed amount: Tax Relief turns 1000 into 1150, which is 15 percent, while Full
// Granaries turns 0 into 60, which no percentage could do.
TEST(Boosts, RaiseWhatTheirPagesSay) {
  const struct {
    const char* name;
    void (*give)(Room&);
    Boost kind;
    std::uint32_t base, raised;
  } kSources[] = {
      {"Establishment", [](Room& room) { Research(room, 101, 2); }, Boost::FleetPlaces, 50, 60},
      {"Harbour Studies", [](Room& room) { Research(room, 103, 2); }, Boost::Learning, 1000, 1040},
      {"Science of Luck", [](Room& room) { Research(room, 107, 5); }, Boost::Luck, 100, 110},
      {"Reserve System", [](Room& room) { Research(room, 102, 3); }, Boost::FleetReserves, 5, 14},
      {"Tax Relief", [](Room& room) { Follow(room, "policy-2005"); }, Boost::Gold, 1000, 1150},
      {"Free Port", [](Room& room) { Follow(room, "policy-2001"); }, Boost::EscortPay, 100, 110},
      {"Call to Arms", [](Room& room) { Follow(room, "policy-2007"); }, Boost::WarAttack, 100, 105},
      {"Full Granaries", [](Room& room) { Follow(room, "policy-2003"); }, Boost::DailyFuel, 0, 60},
      {"a knight's title",
       [](Room& room) {
         room.Kept(PROTO_SOCIAL_SLG_COUNTRY::SCM_COUNTRY_ROLE_INFO).Role_Info =
             PROTO_SOCIAL_SLG_COUNTRY::TRoleInfo{.CountryID = 2};
         room.Kept(PROTO_SOCIAL_SLG_PEERAGE::SCM_PEERAGE_INFO).PersionInfo =
             PROTO_SOCIAL_SLG_PEERAGE::TPeerageInfo{.PeerageID = 10};
       },
       Boost::WarOrders, 0, 2},
      {"the Tidal Shallows",
       [](Room& room) {
         // This is called for the membership it brings, as the area below belongs to fleet-7; the
         // science itself stays at level 0.
         Research(room, 101, 0);
         room.To("territorial-war").Kept(PROTO_FLEET_CLANWARS::SM_CLANWARS_INFO).area = {
             PROTO_FLEET_CLANWARS::TArea{.areaid = 1, .ownerfleetid = "fleet-7"}};
       },
       Boost::Gold, 1000, 1100},
      {"VIP 6", [](Room& room) { Give(room, kVip, 5000); }, Boost::PortWork, 100, 106},
      {"VIP 6", [](Room& room) { Give(room, kVip, 5000); }, Boost::BuildQueues, 1, 2},
      {"a platform's membership",
       [](Room& room) { room.Kept(PROTO_VIVUDEZBLUEVIP::SM_VIVUDEZBLUEVIP_REFRESHINFO).is_blue_vip = true; },
       Boost::Honour, 100, 110},
      {"a Double Gold Order", [](Room& room) { StartBoost(room, 1200741, 1); }, Boost::Gold, 1000, 2000},
  };
  OpenMetaData();
  const Scenario nothing;
  for (const auto& source : kSources) {
    World world{nothing};
    world.MoveClock("Monday 12:00");   // no hour at which more is paid
    Room room = world.RoomOf(world.OfUser(""));
    // Without the source the base must come back unchanged, or a raise from elsewhere could pass
    // for its work.
    EXPECT_EQ(Raised(room, source.kind, source.base), source.base) << source.name;
    source.give(room);
    EXPECT_EQ(Raised(room, source.kind, source.base), source.raised) << source.name;
  }
}

TEST(Boosts, ComeWithTheHour) {
  OpenMetaData();
  const Scenario nothing;
  World world{nothing};
  Room room = world.RoomOf(world.OfUser(""));
  // The moments run forward in time, and the player is given nothing, so the percentages come from
  // the clock alone: none at 18:59 on Monday, 100 for experience at 20:00, and on Sunday evening
  // 20 for gold instead.
  for (const auto& [moment, experience, gold] :
       {std::tuple("Monday 18:59", 0u, 0u), {"Monday 20:00", 100u, 0u}, {"Sunday 20:00", 0u, 20u}}) {
    world.MoveClock(moment);
    EXPECT_EQ(PercentOf(room, Boost::Experience), experience) << moment;
    EXPECT_EQ(PercentOf(room, Boost::Gold), gold) << moment;
  }
}
