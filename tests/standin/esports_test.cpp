// E-sports rooms that somebody else owns.
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "tests/fixtures/captains_at_sea.h"
using namespace standin;
using namespace PROTO_SOCIAL_ESPORTS;

TEST_F(CaptainsAtSea, AnOwnerWhomNobodyPlaysStartsOnceAllAreReady) {
  Room ann = RoomOf("ann");
  Ask(ann, CSM_ESPORTS_ENTER_QUICK);
  Ask(ann, CSM_ESPORTS_CAMP_POS_GOTO, {.CampID = ESportsCamp_Blue});
  Pass(30);
  EXPECT_TRUE(ann.State<Seats>().byCode.empty()) << "she isn't ready";
  Ask(ann, CSM_ESPORTS_READY, {.Is_Ready = true});
  for (int second = 0; second < 120 && ann.State<Seats>().byCode.empty(); ++second) Pass(1);   // bans and picks
  ASSERT_FALSE(ann.State<Seats>().byCode.empty());
  EXPECT_EQ(Battle().State().ships.size() % 2, 0u);
}
