// Who rises ashore.
#include <gtest/gtest.h>

#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_MEMBER.h"
#include "tools/standin/servers/topics/crew/crew.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;
using namespace PROTO_MEMBER;

namespace {
struct CrewAshore : testing::Test {
  static void SetUpTestSuite() { OpenMetaData(); }
  template <class Body>
  void Ask(ToServer<Body> command, const std::type_identity_t<Body>& body) {
    (*FindAnswer(command))(room, Encode(body));
  }
  Ref<TMemberProp> Has(std::uint32_t commander) {
    return FindBy(room.Kept(SM_MEMBER_LIST).members, &TMemberProp::std_id, commander);
  }
  const Scenario nothing;
  World world{nothing};
  Room room = world.RoomOf(world.OfUser(""));
};
}

TEST_F(CrewAshore, TheGloryMedalMakesPromotionsSurer) {
  using namespace PROTO_DIAMOND;
  constexpr std::uint32_t kOrders = 1316, kEightyFourPerCent = 14;
  room.Kept(SM_CARD_LIST).Cards = {TCard{.Id = ECardId_Member, .Remain = 1}};   // a fifth more is certain
  room.Kept(SM_MEMBER_LIST).members = {
      TMemberProp{.std_id = 15, .obj_id = "gull", .member_type = kCommander, .ship_type = 7, .level = 7}};
  Give(room, kOrders, 1000);
  for (int i = 0; i < 40; ++i) {
    Has(15)->stage = 2;
    Ask(CM_MEMBER_RANK_UP, {.obj_id = "gull", .food = MEMBER_EXPEND_ITEM{kOrders, kEightyFourPerCent}});
    ASSERT_EQ(Has(15)->stage, 3u);
  }
}
