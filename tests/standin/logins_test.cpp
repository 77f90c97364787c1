// Whoever names another captain, without what only that one's client knows, does nothing in his name.
#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_MAIN.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_DDZ_ARENA_LOGIN.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SETTING.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_SOCIAL_DDZ.h"
#include "messages/PROTO_SOCIAL_IM.h"
#include "messages/PROTO_SVRLIST.h"
#include "net/transport/gateway_channel.h"
#include "tables/StdDDZMatchQueue.h"
#include "tools/standin/servers/host/standin.h"
#include "tools/standin/servers/topics/matches/seats.h"
#include "tools/standin/servers/world/chat_accounts.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/told_again.h"
using namespace standin;

namespace {
// A blocking client over one loopback socket. Say frames a body and sends it at once; Hears reads
// until the wanted kind has come. The constructor returns only after the server's first bytes have
// gone through the channel, so nothing is said before them.
class OwnClient {   // of somebody's own making
 public:
  explicit OwnClient(int port) {
    const sockaddr_in address{
        .sin_family = AF_INET, .sin_port = htons(std::uint16_t(port)), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    // A recv that waits longer than 20 seconds fails, and Receive throws; a missing answer ends
    // the test instead of hanging it.
    const timeval patience{.tv_sec = 20};
    setsockopt(mSocket, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
    if (connect(mSocket, reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0)
      throw GameError("nobody listens");
    Receive();   // the keys
  }
  OwnClient(const OwnClient&) = delete;
  ~OwnClient() { close(mSocket); }

  // type_identity_t leaves Body to be deduced from the command alone, so a caller can pass a bare
  // braced list.
  template <class Body>
  void Say(ToServer<Body> command, const std::type_identity_t<Body>& body) {
    SayBytes(command, Encode(body));
  }
  void Say(ToServer<> command) { SayBytes(command, ""); }
  // Messages are taken in the order of their coming, and those of other kinds before the wanted
  // one are dropped for good. So ask in the order in which the servers answer.
  template <class Body>
  Body Hears(FromServer<Body> command) {   // the next of its kind
    for (;; Receive())
      while (!mHeard.empty()) {
        const auto [next, body] = mHeard.front();
        mHeard.erase(mHeard.begin());
        if (next == command) return Decode<Body>(body);
      }
  }

 private:
  void SayBytes(Command command, const std::string& body) {
    mChannel.Send(FrameBytes({command.module, command.number, body}));
    Flush();
  }
  void Receive() {
    char bytes[4096];
    const ssize_t count = recv(mSocket, bytes, sizeof bytes, 0);
    if (count <= 0) throw GameError("no answer");
    // One read may bring part of a frame or several; the channel calls back for each whole one,
    // and Hears reads on when there was none.
    mChannel.Receive({bytes, std::size_t(count)}, [this](const ::Frame& frame) {
      mHeard.push_back({Command{frame.module, frame.command}, std::string(frame.body)});
    });
    Flush();
  }
  void Flush() {
    // Without MSG_NOSIGNAL, writing to a socket that the server has closed would raise SIGPIPE and
    // end the whole test program.
    for (const std::string& bytes : mChannel.TakeOutgoing()) send(mSocket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
  }

  const int mSocket = socket(AF_INET, SOCK_STREAM, 0);
  GatewayChannel mChannel;
  List<std::pair<Command, std::string>> mHeard;
};

// Each test starts with ann at a lobby: the login gives her UserID and inside_token, and the lobby
// is shown both. Tests that open another lobby line show the same pair again.
struct Logins : testing::Test {
  static void SetUpTestSuite() { OpenMetaData(); }
  Logins() {
    gOnLog = [](const LogLine&) {};
    OwnClient login(PortOf("login"));
    login.Say(PROTO_SVRLIST::CM_LOGIN2,
              {.logindata = R"({"account":"ann","secret":"hers"})", .deviceid = "her computer"});
    account = login.Hears(PROTO_SVRLIST::SM_LOGIN2);
    lobby.Say(PROTO_ROOM_MAIN::CM_LOGIN_INSIDE2, {.UserID = account.UserID, .inside_token = account.inside_token});
    lobby.Say(PROTO_ROOM_MAIN::CM_READY);
    servers.Act("", [this](Room& anyone) { ann = anyone.roles().at(0); });
  }
  ~Logins() override { gOnLog = nullptr; }

  int PortOf(const char* server) {
    int port = 0;
    servers.Act("", [&](Room& anyone) { port = anyone.port(server); });
    return port;
  }
  // What the lobby would do for her, said to any of the servers.
  bool ActsAsAnn(OwnClient& client) {
    constexpr std::uint32_t kOwn = 900;
    client.Say(PROTO_SETTING::CM_SETTING, {.Settings = {PROTO_SETTING::TCltSetting{.Id = kOwn, .sValue = "his"}}});
    // This second command is there for its answer: once that comes, the setting before it has been
    // dealt with, whether it was obeyed or not.
    client.Say(PROTO_SETTING::CM_SETTING_OPT, {.toptSetting = PROTO_SETTING::TOptSetting{}});
    client.Hears(PROTO_SETTING::SM_SETTING_OPT);   // so he has been heard
    bool isDone = false;
    servers.Act(ann, [&](Room& room) {
      auto& settings = room.Kept(PROTO_SETTING::SM_SETTING).Settings;
      // Erasing does two things: it tells whether the setting reached ann's record, and it leaves
      // none behind that would make the next client seem to act as her.
      isDone = std::erase_if(settings, [](auto& one) { return one->Id == kOwn; }) > 0;
    });
    return isDone;
  }

  // Declared before lobby, which needs a port from it while being built, and so destroyed after
  // it.
  Standin servers{ReadScenario(SCENARIOS "/player.txt"), "", "her computer"};
  OwnClient lobby{PortOf("lobby")};
  PROTO_SVRLIST::TSM_LOGIN2 account;
  std::string ann;
};
}

TEST_F(Logins, OnlyWhoWasToldComesInAnothersName) {
  lobby.Say(PROTO_SOCIAL_DDZ::CSM_DDZ_MATCH_ENTER,
            {.StdMatchQueueID = std::uint32_t(EveryRow<StdDDZMatchQueue>()[0]->Id)});
  const std::string place = lobby.Hears(PROTO_SOCIAL_DDZ::SCM_DDZ_ARENA_SVR_ENTER).token;
  lobby.Say(PROTO_MATCH::CM_ROOM_MATCH_ENTER, {.ShipID = 11001});
  const std::string seat = lobby.Hears(PROTO_MATCH::SM_ROOM_MATCH_START).check_code;
  lobby.Say(PROTO_SOCIAL_IM::CSM_IM_ACC_INFO);
  const std::string talk = lobby.Hears(PROTO_SOCIAL_IM::SCM_IM_ACC_INFO).im_token;

  // The guesses go first, on connections of their own; the second pass shows that the true tokens
  // still work after them.
  for (const bool isHers : {false, true}) {
    const auto shown = [&](const std::string& hers, const char* guess) { return isHers ? hers : std::string(guess); };
    OwnClient battle(PortOf("battle")), cards(PortOf("cards")), chat(PortOf("chat"));
    battle.Say(PROTO_ARENA_MAIN::CM_LOGIN, {.roleid = ann, .token = shown(seat, "battle-1-0")});
    cards.Say(PROTO_DDZ_ARENA_LOGIN::CM_LOGIN, {.roleid = ann, .token = shown(place, "hand")});
    chat.Say(CHAT_SERVICE::CM_LOGIN, {.Account = ChatAccountOf(ann), .Token = shown(talk, "0")});
    for (OwnClient* client : {&battle, &cards, &chat}) EXPECT_EQ(ActsAsAnn(*client), isHers);
  }
}

// His lobby's line alone may break, too: then he is still at sea.
TEST_F(Logins, FromAnotherDeviceLeadBackToHisBattle) {
  lobby.Say(PROTO_MATCH::CM_ROOM_MATCH_ENTER, {.ShipID = 11001});
  OwnClient battle(PortOf("battle"));
  battle.Say(PROTO_ARENA_MAIN::CM_LOGIN,
             {.roleid = ann, .token = lobby.Hears(PROTO_MATCH::SM_ROOM_MATCH_START).check_code});
  // Waited for, so that she is in the battle before another lobby line opens.
  battle.Hears(PROTO_ARENA_LOADING::SM_LOADING_INFO);
  // First only the lobby line is new, and HasLost must stay false for her ship. Then a login from
  // another device comes before it: HasLost must be true, and the lobby must name the battle to
  // her again.
  for (const bool isOther : {false, true}) {
    if (isOther) {
      OwnClient login(PortOf("login"));
      login.Say(PROTO_SVRLIST::CM_LOGIN2,
                {.logindata = R"({"account":"ann","secret":"hers"})", .deviceid = "her telephone"});
      login.Hears(PROTO_SVRLIST::SM_LOGIN2);
    }
    OwnClient again(PortOf("lobby"));
    again.Say(PROTO_ROOM_MAIN::CM_LOGIN_INSIDE2, {.UserID = account.UserID, .inside_token = account.inside_token});
    again.Say(PROTO_ROOM_MAIN::CM_READY);
    again.Hears(PROTO_ROLE::SM_ROLE_INFO);
    servers.Act(ann, [&](Room& room) {
      const Seat* seat = SeatAtSea(room);
      ASSERT_TRUE(seat);
      EXPECT_EQ(seat->battle->HasLost(seat->ship), isOther);
    });
    if (isOther) EXPECT_NE(ToText(again.Hears(PROTO_MATCH::SM_ROOM_MATCH_START).check_code), "");
  }
}

TEST_F(Logins, BringAllThatACaptainHasHoweverMuchItIs) {
  using namespace PROTO_EXTRAPART;
  constexpr std::size_t kMany = 4000;
  servers.Act(ann, [](Room& room) {
    auto& parts = room.Kept(SM_EXTRAPART_LIST).list;
    while (parts.size() < kMany) parts.push_back(ExtraPartUnit(*parts[0]));
  });
  OwnClient again(PortOf("lobby"));
  again.Say(PROTO_ROOM_MAIN::CM_LOGIN_INSIDE2, {.UserID = account.UserID, .inside_token = account.inside_token});
  again.Say(PROTO_ROOM_MAIN::CM_READY);
  std::size_t heard = 0;
  while (heard < kMany) heard += again.Hears(SM_EXTRAPART_LIST).list.size();
  // The loop stops at 4000 or beyond. Too few would end in a timeout, and this equality rules out
  // parts sent twice.
  EXPECT_EQ(heard, kMany);
}

TEST_F(Logins, NameWhatAnAnswerGaveThatWasLostWithTheLine) {
  using namespace PROTO_SHOP;
  const ServerRow& goods = ServerList("shops/server/goods")[0];
  const auto buy = [&](OwnClient& client) {
    client.Say(CM_SHOP_BUY, {.ShopID = goods.Number("ShopID"),
                             .ShopItemID = goods.Number("ShopItemID"),
                             .ItemID = goods.Number("ItemStdID"),
                             .BuyCount = 1,
                             .Price = goods.Number("Price")});
  };
  // A gain that isn't 0 is one that the server doesn't yet take as read by the client.
  const auto isUnheard = [&] {
    bool is = false;
    servers.Act(ann, [&](Room& room) { is = LatestGain(room) != 0; });
    return is;
  };
  servers.Act(ann, [](Room& room) {
    // A million of each of 30 currencies, so that the price can be paid whichever of them it is
    // in.
    for (std::uint32_t currency = 1; currency <= 30; ++currency) Earn(room, currency, 1'000'000);
  });
  buy(lobby);
  lobby.Hears(SM_SHOP_BUY_SUCCESS);
  // Each round speaks and reads, which lets the server learn that the purchase was heard; the
  // sleeps add up to 100 × 50 ms = 5 seconds at most.
  for (int i = 0; i < 100 && isUnheard(); ++i) {
    lobby.Say(CM_SHOP_GET, {.ShopID = goods.Number("ShopID")});
    lobby.Hears(SM_SHOP_ITEM_LIST);
    usleep(50'000);
  }
  EXPECT_FALSE(isUnheard()) << "he has had the time to read it";
  buy(lobby);   // and reads no more
  // Nothing is read here. Only the server's record is watched, for about 2000 × 1 ms = 2 seconds,
  // until the second gain is noted.
  for (int i = 0; i < 2000 && !isUnheard(); ++i) usleep(1000);
  OwnClient again(PortOf("lobby"));
  again.Say(PROTO_ROOM_MAIN::CM_LOGIN_INSIDE2, {.UserID = account.UserID, .inside_token = account.inside_token});
  again.Say(PROTO_ROOM_MAIN::CM_READY);
  EXPECT_FALSE(again.Hears(SM_SHOP_SHOW_ITEM).lottery.empty());
}

TEST_F(Logins, ANameIsTiedToACaptainByHisOwnClientAlone) {
  using namespace PROTO_SVRLIST;
  const auto bind = [&](const Text& token) {
    OwnClient login(PortOf("login"));
    login.Say(CM_ACCOUNT_BIND, {.logindata = R"({"username":"thief","password":"secret"})",
                                .bind_userid = account.UserID,
                                .bind_inside_token = token});
    return login.Hears(SM_ACCOUNT_BIND).Error;
  };
  // The wrong token goes first, so the success after it shows that a refusal doesn't stand in her
  // own client's way.
  EXPECT_EQ(bind("standin"), std::uint32_t(EBindError_TokenInvalid));
  EXPECT_EQ(bind(account.inside_token), std::uint32_t(EBindError_Sccess));
}

TEST_F(Logins, WhoeverHasNotLoggedInMovesNobodysClock) {
  // Gives back the lobby's reply in chat. A refusal has to be said as well, or Hears would throw
  // after its 20 seconds.
  const auto tomorrow = [&](OwnClient& client) {
    client.Say(PROTO_CHAT::CM_CHAT_PUBLIC, {.Text = "/clock tomorrow"});
    return ToText(client.Hears(PROTO_CHAT::SM_CHAT).Text);
  };
  // Connected just as lobby is, but it never sends the login, which is the one difference between
  // the two checks.
  OwnClient stranger(PortOf("lobby"));
  EXPECT_FALSE(tomorrow(stranger).starts_with("Done"));
  EXPECT_TRUE(tomorrow(lobby).starts_with("Done"));
}
