// Ships of the maritime centre: how well a team does, what it finds, and that nobody sails twice.
#include "data/global/port/voyages.h"
#include "core/text/dates.h"
#include "core/text/durations.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/items/storage.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "handlers/port/ocean_centre.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_NAVALPORT_OCEANCENTRE.h"
#include "messages/PROTO_WARSHIP.h"
#include "port/main/ShipChoiceUILogic.h"
#include "port/maritime/NavalPortMaritimeCenterExploreUI.h"
#include "tables/StdNPExplore.h"
#include "tests/fixtures/home_port.h"
#include "tools/standin/servers/world/purse.h"

namespace {
// Sends ships out from the maritime centre and checks who may sail, how well a team does and what
// it brings home. The fixture gives the captain four ships of different ranks. The chosen team
// lies in OceanCentre's mOceanCentreSelectShipDic, which the screen's buttons fill and empty; a
// started voyage becomes the work at HAI_SHI_ZHONG_XIN. MaritimeHelper's rules are also tested on
// their own, without a screen.
struct Voyages : HomePort {
  Voyages() {
    auto& ships = room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships;
    // One ship more than a team needs, so that someone is left at home. 11012 has the lowest rank
    // and serves below as the weakest.
    for (const auto& [id, rank] : {std::pair(13013u, 4u), {11003u, 7u}, {15011u, 6u}, {11012u, 1u}})
      ships.push_back(PROTO_WARSHIP::TWarshipData{.StdWarshipID = id, .Rank = rank});
    room.Tell(PROTO_WARSHIP::SM_WARSHIP_LIST);
  }
};
}

TEST_F(Voyages, ATeamSailsAndUnloads) {
  constexpr std::uint32_t kVip = 2107;   // experience
  standin::Give(room, kVip, 5000);       // works take him less time
  auto& screen = Open<NavalPortMaritimeCenterExploreUI>();
  Pass(0.5f);
  ASSERT_EQ(Datas<OceanCentre>().mOceanCentreExploreId, 101) << "the first that is open";
  // Pressed before any ship is chosen, so no work may begin.
  Tap(screen, "ExploreButton");
  EXPECT_FALSE(WorkAt(HAI_SHI_ZHONG_XIN)) << "three ships make a team";
  Tap(screen, "RecommandButton");
  // Read before the start, and then compared with the time that the server really set; a screen
  // that left out what VIP experience saves would name a longer one.
  const std::string named = TextOf(screen, "ExploreTime");
  Tap(screen, "ExploreButton");
  ASSERT_TRUE(WorkAt(HAI_SHI_ZHONG_XIN));
  const std::string taken = GameUtil::FormatTimerString(WorkAt(HAI_SHI_ZHONG_XIN)->canacctime);
  EXPECT_EQ(named, Localise("ID_NavalPortOC_ExploreTotalTime", taken)) << "also for a VIP";
  EXPECT_EQ(WorkAt(HAI_SHI_ZHONG_XIN)->ocshipstdid.size(), 3u);
  // Three of the four are at sea; the unloading below makes all four free again.
  EXPECT_EQ(MaritimeHelper::FreeShips().size(), 1u);
  EXPECT_EQ(TextOf(screen, "RemainTime"), Localise("ID_NavalPortOC_RemainTime", 4));
  PassUntilDue(HAI_SHI_ZHONG_XIN);
  Pass(0.6f);   // the button unloads by now
  Tap(screen, "ExploreButton");
  EXPECT_FALSE(WorkAt(HAI_SHI_ZHONG_XIN));
  EXPECT_EQ(MaritimeHelper::FreeShips().size(), 4u);
  // Only the item's id is taken from the finds at degree 10. Any count above zero will do, as the
  // team's own degree decides how many there are.
  EXPECT_GT(Datas<Storage>().GetStuffCountByStdID(MaritimeHelper::FindsAt(101, 10).usual[0].mItemId), 0u);
}

TEST_F(Voyages, WhoLendsAShipDoesNotSailWithHer) {
  for (auto& building : room.Kept(SM_NP_BUILDING_INFO).buildings) building->sciencelevel = 9;
  room.Tell(SM_NP_BUILDING_INFO);
  auto& screen = Open<NavalPortMaritimeCenterExploreUI>();
  Pass(0.5f);
  Tap(screen, "RecommandButton");
  // A reference to the living dictionary, so the later counts see what the buttons do: 3 after the
  // recommendation, 0 after the two touches of AssistButton. The team has to be recommended again
  // before it can sail.
  const auto& team = Datas<OceanCentre>().mOceanCentreSelectShipDic;
  EXPECT_EQ(team.Count(), 3);
  Tap(screen, "AssistButton");
  Tap(screen, "AssistButton");
  EXPECT_EQ(team.Count(), 0);
  Tap(screen, "RecommandButton");
  Tap(screen, "ExploreButton");
  EXPECT_TRUE(WorkAt(HAI_SHI_ZHONG_XIN));
}

TEST_F(Voyages, AnEventTellsBothItsDates) {
  constexpr int kVoyages = 29, kEvent = 7;   // EActivityType
  SetLocalText("ID_NavalPortOC_ActivityTime", "From {0} until {1}");
  SetLocalText("ID_Carnival_TimeString", "d.M.");
  // A changed copy of voyage 101: openType ties it to an event, and activityid has to match the id
  // of the entry added below.
  auto row = *GetMetaData<StdNPExplore>(101);
  row.openType = 1;
  row.activityid = kEvent;
  SetMetaData(row);
  // Noon keeps the day the same when the time is converted by less than twelve hours either way.
  const auto time = [](int day) { return std::uint32_t(UnixSecondsOf({2026, 12, day, 12})); };
  Datas<Activities>().AddActivityEntry(
      1, PROTO_ACTIVITY::TActivity{.id = kEvent, .type = kVoyages, .StartTime = time(24), .StopTime = time(31)});
  auto& screen = Open<NavalPortMaritimeCenterExploreUI>();
  Pass(0.5f);
  // The pattern "d.M." turns the two days into "24.12." and "31.12.", which then fill {0} and {1}.
  EXPECT_EQ(TextOf(screen, "ActivityTimeLabel"), "From 24.12. until 31.12.");
  ForgetSetMetaData();
}

TEST_F(Voyages, WhoHoldsThePlaceStandsFirstWhateverIsShown) {
  Open<NavalPortMaritimeCenterExploreUI>();
  Pass(0.5f);
  // Written straight into the first place, which is cell 0 of the ship grid. A list ordered by
  // strength would hardly begin with her, so finding her marked in front shows that holding the
  // place counts for more.
  Datas<OceanCentre>().mOceanCentreSelectShipDic[1] = 11012;   // the weakest
  auto& screen = GetUI<NavalPortMaritimeCenterExploreUI>();
  Touch(&CellOf(screen, "ShipGrid", 0));
  Pass(0.7f);
  auto& choice = GetUI<ShipChoiceUILogic>();
  EXPECT_TRUE(GetUIGameObject(CellOf(choice, "Grid", 0), "SelectSprite")->IsActive());
  Touch(&CellOf(choice, "TypeGrid", 3));
  Pass(0.7f);   // she is of another type
  EXPECT_TRUE(GetUIGameObject(CellOf(choice, "Grid", 0), "SelectSprite")->IsActive());
}

TEST_F(Voyages, BetterTeamsFindMore) {
  const auto voyage = GetMetaData<StdNPExplore>(105);
  List<Ref<AWarship>> team;
  for (const int id : {13013, 11003, 15011}) team.push_back(Datas<Warships>().GetWarship(id));
  // Without ships only the voyage's base value remains.
  EXPECT_EQ(MaritimeHelper::FullDegree(*voyage, {}), float(voyage->baseValue));
  EXPECT_EQ(MaritimeHelper::DegreeText(MaritimeHelper::FullDegree(*voyage, team)), "64.5%");
  // The team's 64.5 is asked for here as a whole 64.
  const auto finds = MaritimeHelper::FindsAt(105, 64);
  EXPECT_EQ(finds.usual[0].mItemId, 1201161u);
  EXPECT_EQ(finds.usual[0].mItemNum, 16u);
  EXPECT_TRUE(
      std::ranges::any_of(finds.better, [](auto& item) { return item.mItemId == 1201162 && item.mItemNum == 6; }));
  // Better finds come in steps: none at 59, two at 60, three at 100. The two sides of 60 show that
  // the limit itself already counts.
  EXPECT_TRUE(MaritimeHelper::FindsAt(105, 59).better.empty());
  EXPECT_EQ(MaritimeHelper::FindsAt(105, 60).better.size(), 2u);
  EXPECT_EQ(MaritimeHelper::FindsAt(105, 100).better.size(), 3u);
}
