// Each screen of offers that is opened before its lists have come fills by itself, and then reads as it always does.
#include "core/lookups/shop_panels.h"
#include "core/text/server_time.h"
#include "data/global/player/whole_datas.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_VIP.h"
#include "tables/StdItem_Stuff.h"
#include "tests/fixtures/refusals.h"
#include "tools/standin/servers/lobby_here.h"
#include "ui/common/QuickUI.h"

namespace {
// Opens the same screen twice, once with its data arriving late and once with everything there,
// and compares the texts. The room keeps the player's role and diamonds, so both visits start from
// the same values.
struct LateLists : Lobby, testing::Test {
  LateLists() {
    if (!FindMetaData<StdItem_Stuff>(2101)) OpenMetaData();
    GameUtil::ShopShowDataType = EShowPanel_Shop;
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo =
        PROTO_ROLE::TcltRoleInfo{.Id = "1", .Gold = 20000, .CreateTime = 1700000000, .MilitaryRank = 21};
    room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond = 1000;
    standin::Happen(standin::FirstLogin, room);
  }
  // Forgets the player first, or the second visit would find the lists that the first one
  // received.
  void Enter() {   // he knows who he is, and nothing else
    ForgetPlayer();
    Datas<WholeDatas>().GuideFinish = true;
    SetServerTime(room.time());
    room.Send(PROTO_ROLE::SM_ROLE_INFO, room.Kept(PROTO_ROLE::SM_ROLE_INFO));
    room.Send(PROTO_DIAMOND::SM_DIAMOND, room.Kept(PROTO_DIAMOND::SM_DIAMOND));
  }
  // Opens a screen and returns its id and texts. When late, requests are held back and the login's
  // data comes three seconds after the screen; otherwise the data comes first and requests are
  // answered as they are made.
  std::string Read(const std::string& jump, bool isLate) {
    Enter();
    List<std::pair<Command, std::string>> held;
    const auto answers = gLink.send;
    if (isLate)
      gLink.send = [&](Command command, const std::string& body) { held.push_back({command, body}); };
    else
      standin::Happen(standin::EachLogin, room);
    QuickUI::ShowQuickUI(jump);
    Pass(3);
    if (isLate) standin::Happen(standin::EachLogin, room);
    // Put back before the held requests are delivered, so that they reach the servers and aren't
    // held again.
    gLink.send = answers;
    for (auto& [command, body] : held) gLink.send(command, body);
    Pass(1);
    const auto screen = GameManager::UIManager().GetTopUI();
    std::string texts = screen ? screen->GetUIID() : "no screen";
    // Lines that begin with "Time" are left out, as they could differ between two visits.
    for (const std::string& line : Split(screen ? AllTextsOf(*screen) : "", "\n"))
      if (!line.starts_with("Time")) texts += "\n" + line;
    // Closes whatever is open, so the next visit can't read a screen left by this one.
    while (GameManager::UIManager().GetTopUI()) {
      GameManager::UIManager().GetTopUI()->OnClose();
      Frame();
      Frame();
    }
    return texts;
  }
  standin::LobbyHere server;
  standin::Room& room = server.room;
};
}

TEST_F(LateLists, ScreensFillByThemselves) {
  for (const char* jump :
       {"1", "102", "32", "33", "87_1", "87_2", "87_4", "8", "7_26", "7_12", "7_4", "7_13", "7_8899"}) {
    const std::string late = Read(jump, true);
    EXPECT_EQ(late, Read(jump, false)) << jump;
    // Two screens that stayed equally empty would match, so more than 200 characters are asked for
    // as well.
    EXPECT_GT(late.size(), 200u) << jump << ": " << late;
  }
}
