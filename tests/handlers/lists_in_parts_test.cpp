// What a captain has may take more than one message.
#include "data/global/items/extra_parts.h"
#include "data/global/ships/keepsakes.h"
#include "data/global/ships/star_maps.h"
#include "data/global/ships/weapons.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_STARMAP.h"
#include "tests/fixtures/captain_here.h"
#include "tools/standin/servers/host/frames.h"

namespace {
constexpr std::size_t kMany = 6000;

struct ListsInParts : CaptainHere {
  template <class Body, class Thing>
  void Tell(FromServer<Body> list, List<Ref<Thing>> Body::* things, auto number) {
    auto& all = room.Kept(list).*things;
    // Copied by value before the list grows, since push_back may move its storage. The list must
    // already hold one entry.
    const Thing first = *all[0];
    for (std::size_t i = all.size(); i < kMany; ++i) {
      Thing one = first;
      // Each copy gets its own id, so that no entry can pass for another and the count can reach
      // 6000.
      number(one, i);
      all.push_back(one);
    }
    const auto frames = standin::InFrames(list, Encode(room.Kept(list)));
    // With a single frame the counts would pass without any joining.
    EXPECT_GT(frames.size(), 1u);
    for (const std::string& frame : frames) Dispatch(list, frame);
  }
};
}

TEST_F(ListsInParts, AreJoined) {
  using namespace PROTO_EXTRAPART;
  using namespace PROTO_KEEPSAKE;
  using namespace PROTO_STARMAP;
  using namespace PROTO_WEAPON;
  Tell(SM_EXTRAPART_LIST, &TSM_EXTRAPART_LIST::list,
       [](ExtraPartUnit& part, std::size_t i) { part.partid = Format("part {0}", i); });
  EXPECT_EQ(Datas<ExtraParts>().mExtraPartList.size(), kMany);
  Tell(SCM_KEEPSAKE_LIST, &TSCM_KEEPSAKE_LIST::KeepsakeList,
       [](TKeepsake& keepsake, std::size_t i) { keepsake.KeepsakeID = Format("keepsake {0}", i); });
  EXPECT_EQ(Datas<Keepsakes>().KeepsakeList.Count(), kMany);
  Tell(SM_STARMAP_STARCARD_INFO, &TSM_STARMAP_STARCARD_INFO::StarCardData,
       [](TStarCardData& card, std::size_t i) { card.StarCardSId = Format("card {0}", i); });
  EXPECT_EQ(Datas<StarMaps>().StarMapCardInfo.Count(), kMany);
  Tell(SM_WEAPON_LIST, &TSM_WEAPON_LIST::Weapons,
       [](TWeaponData& weapon, std::size_t i) { weapon.WeaponID = std::uint32_t(100'000 + i); });
  EXPECT_EQ(Datas<Weapons>().mWeaponList.size(), kMany);
}
