// Packages of a platform: who may take which, and one button for all of them.
#include "events/privileges/PrivilegeScreen.h"

#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_VIVUDEZBLUEVIP.h"
#include "messages/PROTO_VIVUDEZQGAMEGIFT.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
using P = PrivilegePackage;

namespace {
struct Privileges : Lobby, testing::Test {
  Privileges() {
    OpenMetaData();
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .MilitaryRank = 12};
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    Datas<Player>().HaveArriveDepotSence = true;
  }
  standin::LobbyHere server;
  standin::Room& room = server.room;
};
}   // namespace

TEST_F(Privileges, AMemberTakesWhatIsHisAtOnceAndOnce) {
  OpenByName("BlueDiamondUILogic");
  Pass(0.3f);
  UIBase& screen = *GameManager::UIManager().GetTopUI();
  // Touched before the two requests below, the button finds nothing to take and brings only a
  // toast. Afterwards the same touch records four packages.
  Touch(screen, "OnKeyGetButton");
  EXPECT_EQ(Toasts().back(), Localise("ID_NoRaward"));
  SendToServerBlueDiamondRenew();
  SendToServerBlueDiamondPowerOpen();
  Pass(0.1f);
  Touch(screen, "OnKeyGetButton");
  const auto& record = Datas<PlatformPrivileges>().BluePowerData()->record;
  EXPECT_EQ(record.size(), 4u);   // of his level, two ranks that he has, and for newcomers
  EXPECT_EQ(GetUIComponet<Button>(*screen.GetGameObject(), "OnKeyGetButton")->GetState(), Button::State::Disabled);
  // WhyNot gives a text id as a C string, so the characters have to be compared and not the
  // pointers.
  EXPECT_STREQ(WhyNot(MemberPackages(P::Super, P::Daily)[0]), "ID_QQ_BlueDiamond_NotSuperBlue");
  EXPECT_STREQ(WhyNot(MemberPackages(P::Normal, P::Growth)[2]), "ID_QQ_GuildLow");
}

TEST_F(Privileges, TheGameHallAsksForARankOnly) {
  OpenByName("QQGamePowerUILogic");
  Pass(0.3f);
  UIBase& screen = *GameManager::UIManager().GetTopUI();
  Touch(screen, "OnKeyGetButton");
  EXPECT_EQ(Datas<PlatformPrivileges>().QQPowerData->record.size(), 4u);
}
