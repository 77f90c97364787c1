// What a ship's page promises, she has at sea.
#include "data/gains/AProperty.h"
#include "data/gains/property_values.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_gains.h"
#include "data/global/ships/warships.h"
#include "messages/PROTO_AMENDPART.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_HEAD_ICON.h"
#include "messages/PROTO_MEDAL_WALL.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_ROLETITLE.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_WARSHIP_INCREASE.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/captain_here.h"
#include "tools/standin/servers/topics/matches/aboard.h"

namespace {
// Compares the values on a ship's page with those she has in a simulated battle. The constructor
// tells the client of crew, skins, parts, titles and medals, whose gains the page adds up. For
// each usable ship the server then builds a captain from the same room, and both sides are brought
// to shown values before they are compared.
struct ShipsAtSea : CaptainHere {
  ShipsAtSea() {
    room.Tell(PROTO_MEMBER::SM_MEMBER_GET_2);
    room.Tell(PROTO_MEMBER::SM_MEMBER_LIST);
    room.Tell(PROTO_MEMBER::SM_MEMBER_EQUIP_SLOT_LIST);
    room.Tell(PROTO_MEMBER::SM_MEMBER_EQUIP_LIST);
    room.Tell(PROTO_MEMBER::SM_MEMBER_SKIN_INFO);
    room.Tell(PROTO_SKIN::SM_SKIN_LIST);
    room.Tell(PROTO_SKIN::SM_SKIN_INLAY_LIST);
    room.Tell(PROTO_EXTRAPART::SM_EXTRAPART_LIST);
    room.Tell(PROTO_AMENDPART::SM_AMENDPART_LIST);
    room.Tell(PROTO_ROLETITLE::SM_ROLETITLE_LIST);
    room.Tell(PROTO_HEAD_ICON::SM_HEAD_SKIN_USED);
    room.Tell(PROTO_MEDAL_WALL::SCM_HOROR_LIST);
    room.Tell(PROTO_WARSHIP::SM_WARSHIP_INIT_SHIPCOLLECT);
  }
  static float PageOf(const AWarship& ship, const AProperty& own, int property) {
    float sum = 0;
    // Adds up the gains of one property, leaving out those given in another unit than the
    // property's own, which can't be summed with it.
    for (const ShipGain& gain : GetShipGains(ship, own))
      if (gain.property == property && gain.unit == GameUtil::PropUnit(property)) sum += gain.value;
    return sum;
  }
};
}

TEST_F(ShipsAtSea, HaveWhatTheirPagesShow) {
  int raised = 0;
  for (const auto& ship : Datas<Warships>().GetWarshipList()) {
    if (!ship->IsUsable()) continue;
    const int id = int(ship->StdWarshipID());
    // Increases are told ship by ship, so this must come before her gains are read.
    room.Tell(PROTO_WARSHIP_INCREASE::SM_WARSHIP_INCREASE_PROP, id);
    standin::SeaCaptain captain{.ship = id, .rank = int(ship->Rank())};
    standin::GoAboard(room, 0, captain);
    // Unlisted gains would count at sea but not on the page. They are dropped before the battle is
    // made from the captain.
    std::erase_if(captain.gains, [](const ShipGain& gain) { return gain.source == ShipGain::Unlisted; });
    const standin::SeaBattle battle("Dawnmist", {captain}, 0, 1);
    const auto& props = battle.State().ships[0].whole.props;
    const Ref<AProperty> own = ship->GetWarShipProperty();
    for (const auto& [place, detail] : own->MProperDic) {
      const float page = PageOf(*ship, *own, detail->mId),
                  sea = GameUtil::PropShownValue(detail->mId, float(props.at(detail->mId)));
      // Allows two raw steps of the property, but at least 0.02, for the rounding on both sides.
      EXPECT_NEAR(sea, page, std::max(0.02f, 2 * GameUtil::PropShownValue(detail->mId, 1))) << id << " " << detail->mId;
      raised += page > ShownValueOf(*detail);
    }
  }
  // Without enough values raised above the bare ship, the comparison could pass with no gains at
  // work.
  EXPECT_GT(raised, 10);
}
