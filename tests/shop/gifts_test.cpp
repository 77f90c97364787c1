// All gifts in one place, as a player buys them from the stand-in's servers.
#include "core/text/server_time.h"
#include "data/global/player/currencies.h"
#include "data/global/player/player.h"
#include "engine/device/web_requests.h"
#include "messages/PROTO_ROLE.h"
#include "messages/WARSHIP.h"
#include "shop/gifts/NewAllWelfareUILogic.h"
#include "tables/StdItem_Stuff.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/captain/payments.h"
#include "tools/standin/servers/captain/purse.h"
#include "tools/standin/servers/lobby_here.h"
using namespace WARSHIP;

namespace {
struct AllGifts : Lobby, testing::Test {
  AllGifts() {
    if (!GetMetaData<StdItem_Stuff>(2101, false)) OpenMetaData();
    room.Said(PROTO_ROLE::SM_ROLE_INFO).RoleInfo =
        PROTO_ROLE::TcltRoleInfo{.Id = "1", .CreateTime = 1700000000, .MilitaryRank = 21};
    room.Send(PROTO_ROLE::SM_ROLE_INFO, room.Said(PROTO_ROLE::SM_ROLE_INFO));
    SetServerTime(room.time());
    standin::Happen(standin::EachLogin, room);
  }
  ~AllGifts() override { ForgetWebRequests(); }   // the client pays, too
  NewAllWelfareUILogic& OpenAt(const GiftPath& path) {
    Open<NewAllWelfareUILogic>(path);
    Frame(), Frame();
    return GetUI<NewAllWelfareUILogic>();
  }
  void Pay(int yuan) {   // as the store does
    const std::string order =
        Format(R"("roleId": "{0}", "itemId": "gift_{1}", "amount": {2})", room.role, yuan, yuan * 100);
    standin::TakePayment(room, "{" + order + "}");
  }
  static int Held(int currency) { return Datas<Currencies>().GetCurrencyNum(currency); }
  static bool IsEnabled(const UIBase& screen, std::string_view path) {
    return GetUIComponet<Button>(*screen.GetGameObject(), path)->isEnabled;
  }
  standin::LobbyHere server;
  standin::Room& room = server.room;
};
}

TEST_F(AllGifts, ALinkOfAChainOpensTheNext) {
  auto& gifts = OpenAt({GiftKind::ChainPacks});
  Touch(&CellOf(gifts, "MultipleChain", 1));
  EXPECT_FALSE(IsEnabled(gifts, "BuyButton")) << "the first comes first";
  Touch(&CellOf(gifts, "MultipleChain", 0));
  Touch(gifts, "BuyButton");
  Pay(1);
  EXPECT_EQ(Held(ECurrencyType_Gold), 20000);
  EXPECT_FALSE(IsEnabled(gifts, "BuyButton"));
  Touch(&CellOf(gifts, "MultipleChain", 1));
  EXPECT_TRUE(IsEnabled(gifts, "BuyButton"));
}
