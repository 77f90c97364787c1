// Ships of the maritime centre: how well a team does, what it finds, and that nobody sails twice.
#include "data/global/port/voyages.h"
#include "data/global/items/storage.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "handlers/port/ocean_centre.h"
#include "messages/PROTO_NAVALPORT_OCEANCENTRE.h"
#include "messages/PROTO_WARSHIP.h"
#include "port/maritime/NavalPortMaritimeCenterExploreUI.h"
#include "tables/StdNPExplore.h"
#include "tests/fixtures/home_port.h"

namespace {
struct Voyages : HomePort {
  Voyages() {
    auto& ships = room.Said(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships;
    for (const std::uint32_t id : {13013u, 11003u, 15011u, 11012u})
      ships.push_back(PROTO_WARSHIP::TWarshipData{.StdWarshipID = id, .Rank = 1});
    room.Send(PROTO_WARSHIP::SM_WARSHIP_LIST, room.Said(PROTO_WARSHIP::SM_WARSHIP_LIST));
  }
};
}

TEST_F(Voyages, ATeamSailsAndUnloads) {
  auto& screen = Open<NavalPortMaritimeCenterExploreUI>();
  Pass(0.5f);
  ASSERT_EQ(Datas<OceanCentre>().mOceanCentreExploreId, 101) << "the first that is open";
  Tap(screen, "ExploreButton");
  EXPECT_FALSE(WorkAt(HAI_SHI_ZHONG_XIN)) << "three ships make a team";
  Tap(screen, "RecommandButton");
  Tap(screen, "ExploreButton");
  ASSERT_TRUE(WorkAt(HAI_SHI_ZHONG_XIN));
  EXPECT_EQ(WorkAt(HAI_SHI_ZHONG_XIN)->ocshipstdid.size(), 3u);
  EXPECT_EQ(MaritimeHelper::FreeShips().size(), 1u);
  EXPECT_EQ(TextOf(screen, "RemainTime"), Localise("ID_NavalPortOC_RemainTime", 4));
  PassUntilDue(HAI_SHI_ZHONG_XIN);
  Frame();
  Tap(screen, "ExploreButton");
  EXPECT_FALSE(WorkAt(HAI_SHI_ZHONG_XIN));
  EXPECT_EQ(MaritimeHelper::FreeShips().size(), 4u);
  EXPECT_GT(Datas<Storage>().GetStuffCountByStdID(MaritimeHelper::FindsAt(101, 10).usual[0].mItemId), 0u);
}

TEST_F(Voyages, BetterTeamsFindMore) {
  const auto voyage = GetMetaData<StdNPExplore>(105);
  List<Ref<AWarship>> team;
  for (const int id : {13013, 11003, 15011}) team.push_back(Datas<Warships>().GetWarship(id));
  const float alone = MaritimeHelper::FullDegree(*voyage, {});
  EXPECT_EQ(alone, float(voyage->baseValue));
  EXPECT_GT(MaritimeHelper::FullDegree(*voyage, team), alone);
  EXPECT_EQ(MaritimeHelper::DegreeText(64.59f), "64.5%");
  EXPECT_TRUE(MaritimeHelper::FindsAt(105, 59).better.empty());
  EXPECT_EQ(MaritimeHelper::FindsAt(105, 60).better.size(), 2u);
  EXPECT_EQ(MaritimeHelper::FindsAt(105, 100).better.size(), 3u);
}
