// What the port wears and asks for, who comes by, and what is written down about it.
#include "data/global/port/building_tasks.h"
#include "data/global/port/port_messages.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_NAVALPORTMESSAGE.h"
#include "messages/PROTO_NAVALPORTSKIN.h"
#include "port/looks/NavalPortDecorationUILogic.h"
#include "port/people/NavalPortBuildingFriendsUILogic.h"
#include "port/people/NavalPortBuildingMessageUILogic.h"
#include "tests/fixtures/home_port.h"
#include "tools/standin/servers/topics/port/port.h"
#include "tools/standin/servers/world/purse.h"

TEST_F(HomePort, ABuildingWearsWhatWasBought) {
  room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond = 100;
  // The server's record and the client's are set separately: the first pays for the look, the
  // second is what the screen counts with.
  room.Send(PROTO_DIAMOND::SM_DIAMOND, {.Diamond = 100});
  Enter();
  auto& screen = Open<NavalPortDecorationUILogic>();
  Pass(1);
  screen.ShowDecorateUI(YI_SHI_TING);
  Pass(2);
  EXPECT_FALSE(Eye().GetCameraStateFree());
  // Taken before the news arrive, so that the check below asks about the very body that is being
  // tried on and not about one built anew.
  const auto tried = Eye().GetBuilding(YI_SHI_TING)->GetBodyTransform();
  OnPortWorksChanged();
  Frame();
  EXPECT_TRUE(tried) << "other news of the port leave alone what is tried on";
  OpenByName("CollectingShipsUILogic");
  Pass(1);
  EXPECT_FALSE(screen.IsVisible());
  CloseByName("CollectingShipsUILogic");
  Pass(1);
  EXPECT_TRUE(IsShown(screen, "Decoration")) << "a page that covered it leads back to the same building";
  EXPECT_FALSE(Eye().GetCameraStateFree());
  // The first UseButton can't put on a look that he doesn't own, and leads to Renewal instead.
  // Buying there makes 10011 his but leaves the building at 0; only the second UseButton puts it
  // on.
  Tap(screen, "Decoration/UseButton");
  Tap(screen, "Renewal/AddButton");
  Tap(screen, "Renewal/GoButton");
  EXPECT_TRUE(Datas<PortBuildings>().HaveNavalportSkin(10011));
  EXPECT_EQ(Datas<PortBuildings>().GetPlayerBuildSkin(YI_SHI_TING), 0u);
  Tap(screen, "Decoration/UseButton");
  EXPECT_EQ(Datas<PortBuildings>().GetPlayerBuildSkin(YI_SHI_TING), 10011u);
  screen.OnClose();
  screen.OnClose();
  Pass(2);
  EXPECT_FALSE(screen.IsVisible());
  EXPECT_TRUE(Eye().GetCameraStateFree());
}

TEST_F(HomePort, ABuildingChangesBackWhenItsRentedLookEnds) {
  using namespace PROTO_NAVALPORTSKIN;
  constexpr std::uint32_t kTriumph = 10014, kLanterns = 10011, kTriumphCard = 1702001;
  Enter();
  standin::Give(room, kTriumphCard, 1);
  const auto end = std::uint32_t(room.time()) + 60;
  // The lanterns run out in 60 seconds, while the look from the card has to outlast them.
  room.Kept(SM_NP_SKINLIST).skins.push_back(NPSkin{.skinid = kLanterns, .duetime = end});
  const auto worn = [] { return Datas<PortBuildings>().GetPlayerBuildSkin(YI_SHI_TING); };
  // The order matters: the lanterns come second, so the triumph is what they push aside and what
  // must return.
  for (const std::uint32_t look : {kTriumph, kLanterns}) {
    (*standin::FindAnswer(CM_NP_SKIN_EQUIP))(room, Encode(TCM_NP_SKIN_EQUIP{.skinid = look}));
    EXPECT_EQ(worn(), look);
  }
  // The clock stands exactly at duetime, not a second later, so a look has to count as over at
  // that very moment.
  room.time = [=] { return std::int64_t(end); };
  standin::Happen(standin::EachSecond, room);
  EXPECT_EQ(worn(), kTriumph);

  room.Kept(SM_NP_SKINLIST).skins.push_back(NPSkin{.skinid = kLanterns, .duetime = end + 60});
  const auto wear = [&] {
    (*standin::FindAnswer(CM_NP_SKIN_EQUIP))(room, Encode(TCM_NP_SKIN_EQUIP{.skinid = kLanterns}));
  };
  // The first wear pushes the triumph aside, the unwield leaves the building bare, and the second
  // wear pushes nothing aside. So nothing may come back at the end; a triumph remembered from the
  // first wear would show up here as 10014.
  wear();
  (*standin::FindAnswer(CM_NP_SKIN_UNWIELD))(room, Encode(TCM_NP_SKIN_UNWIELD{.skinid = kLanterns}));
  wear();
  room.time = [=] { return std::int64_t(end) + 60; };
  standin::Happen(standin::EachSecond, room);
  EXPECT_EQ(worn(), 0u) << "he had taken everything off himself";
}

TEST_F(HomePort, VisitsAreWrittenDown) {
  auto& screen = Open<NavalPortBuildingMessageUILogic>();
  Pass(0.5f);
  // The screen is already open, so the entry has to appear in it without opening it again.
  standin::Write(room, standin::PortNews::Liked, {"Nora"}, "nobody");
  Frame();
  EXPECT_TRUE(GetUIGameObject(CellOf(screen, "MessageGrid", 0), "VisitButton")->IsActive());
  GetUIComponet<Toggle>(*screen.GetGameObject(), "CheckBox")->Set(true);
  Frame();
  // CellOf throws where there is no such cell, which serves as proof that the list is empty.
  EXPECT_THROW(CellOf(screen, "MessageGrid", 0), GameError) << "likes are hidden";
  // Sixty entries are written and fifty stay: cell 49 is the last to exist, and asking for cell 50
  // throws. Hiding likes is still switched on and doesn't touch news of this kind.
  for (int level = 1; level <= 60; ++level) standin::Report(room, standin::PortNews::Built, 1002, level);
  Frame();
  CellOf(screen, "MessageGrid", 49);
  EXPECT_THROW(CellOf(screen, "MessageGrid", 50), GameError) << "older ones are left out";
}
TEST(PortNews, EachKindSaysWhatItMeans) {
  OpenMetaData();
  // Short patterns take the place of the real sentences, so the expected strings show just what
  // was filled in.
  SetLocalText("ID_Rule_NPMassage_1002_des", "{0}|{1}");
  SetLocalText("ID_Rule_NPMassage_1016_des", "{0}.");
  SetLocalText("ID_StdNPMassage1016_Repeated", "{0} {1}、");
  using Message = PROTO_NAVALPORTMESSAGE::NPMessageData;
  const auto said = [](std::uint32_t kind, const List<Text>& words) {
    return GetNavalPortMessageText(Message{.messageid = kind, .param = words});
  };
  EXPECT_EQ(said(999, {}), "");
  EXPECT_EQ(said(1022, {}), "");
  EXPECT_EQ(said(1002, {"1002", "6"}), GetBuildingNameWithBuildingId(1002) + "|6");
  EXPECT_EQ(said(1010, {"1"}), "") << "the rules don't know who joined";
  // The words are counts by position: 2 gives "2 ID_Three、", 0 is left out, 1 gives "1 ID_Five、".
  // The last separator is cut off before the sentence adds its full stop.
  EXPECT_EQ(said(1016, {"2", "0", "1"}), "2 ID_Three、1 ID_Five.");
  // Takes the patterns away again, or later tests would read them.
  SetLocalTexts({});
}

TEST(PortFriends, WhoIsHereComesFirst) {
  List<Ref<FriendItemData>> friends;
  // An offline_time of 0 means that he is here. The rest follow with the latest first, so 100, 0,
  // 200 becomes 0, 200, 100; a plain rising order would put 100 second.
  for (const std::uint32_t left : {100u, 0u, 200u})
    friends.push_back(FriendItemData{.Flag = PROTO_FRIEND::TFriendFlag{.offline_time = left}});
  NavalPortBuildingFriendsUILogic::ItemsDataSort(friends);
  EXPECT_EQ(friends[0]->Flag->offline_time, 0u);
  EXPECT_EQ(friends[1]->Flag->offline_time, 200u);
}
