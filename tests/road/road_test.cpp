// From the title screen into the lobby, over good and bad networks: the program itself against stand-in servers.
#include <gtest/gtest.h>

#include <fstream>
#include <mutex>
#include <random>
#include <thread>

#include "engine/device/files.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ACTION.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_MAIN.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SVRLIST.h"
#include "net/codec/codec.h"
#include "net/transport/frame.h"
#include "tests/road/player.h"
#include "tools/standin/transport/transport.h"

using namespace PROTO_ROOM_MAIN;
using standin::Standin;

namespace {
// Leads the client from the title into the lobby and a battle while servers lose, delay, cut or
// withhold what they say. A test changes the scenario, starts the client on a script, and judges
// by the messages the servers heard, the client's log, its printed trees and its exit status.
// Where the moment matters, it waits with Until for a message or a log line before it interferes.
// Servers are declared before the player, so the client is gone before they are. The fixture
// silences the log callback for the length of a test.
struct Road : testing::Test {
  Road() {
    gOnLog = [](const LogLine&) {};
  }   // the servers'
  ~Road() override { gOnLog = nullptr; }
};
}

static const std::string kIntoLobby = "click QuickLoginButton\nwait-for MainFrame 100\n";

static std::minstd_rand& Random() {
  // Seeded once per process, so the values differ from run to run.
  static std::minstd_rand random{std::random_device{}()};
  return random;
}
// Both bounds are included. With the defaults the result can hold zero bytes, quotes and line
// breaks.
static std::string RandomBytes(int count, int least = 0, int most = 255) {
  std::string bytes;
  while (count--) bytes += char(std::uniform_int_distribution(least, most)(Random()));
  return bytes;
}
static std::string RandomWord() { return RandomBytes(24, 'a', 'z'); }
static std::string Quoted(const std::string& text) {
  // Backslashes come first; otherwise those added before quotes and line breaks would be doubled
  // too.
  return "\"" + Replace(Replace(Replace(text, "\\", "\\\\"), "\"", "\\\""), "\n", "\\n") + "\"";
}

static List<std::string> Heard(const Standin& servers, const std::string& server, Command wanted) {
  List<std::string> bodies;
  for (const auto& [command, body] : servers.Received(server))
    if (command == wanted) bodies.push_back(body);
  return bodies;
}
// Two occurrences cut a text into three pieces, hence the 1 taken off.
static int Count(const std::string& text, const std::string& part) { return int(Split(text, part).size()) - 1; }

static bool IsAnywhere(const std::filesystem::path& folder, const std::string& text) {
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
    if (entry.is_regular_file() && ReadFile(entry.path())->find(text) != std::string::npos) return true;
  return false;
}

TEST_F(Road, WhoeverDrawsAsHisLineBreaksReadsWhatHeGot) {
  Standin servers(Changed(""));
  servers.Fault("lobby", "lose", 0);
  PlayerProgram player(servers,
                       kIntoLobby + "click ShopButton\nclick BuyButtonItem\nwait-for CommonGetGoodsFrame 100\n");
  EXPECT_EQ(player.Wait(), 0) << player.Log();
  // The first connection and one more after the loss.
  EXPECT_EQ(Count(player.Log(), "Connect --- CON_Depot : "), 2);
}

TEST_F(Road, TheLobbyHearsWhatTheLoginServerSaidAndNobodyElseDoes) {
  // The digits leave out 0, so the user's number has no leading zero. The words are plain letters
  // that can be searched for in files as they are; the 300 arbitrary bytes need Quoted to get
  // through the scenario.
  const std::string user = RandomBytes(9, '1', '9'), token = RandomWord(), sign = RandomWord(), info = RandomBytes(300);
  const std::uint32_t server = Random()();
  Standin servers(Changed(Format(R"(
server login
on PROTO_SVRLIST.CM_LOGIN2
  PROTO_SVRLIST.SM_LOGIN2 Error: 1 UserID: "{0}" NickName: "Ann" UserInfo: {1} inside_token: "{2}" sign_all: "{3}"
server lobby
ready
  PROTO_ROOM_MAIN.SM_READY serverid: {4} version: "1.0"
)",
                                 user, Quoted(info), token, sign, server)));
  PlayerProgram player(servers, kIntoLobby + "wait 100");

  // Cut at once, the client notices before it does anything else: its log tells what it had done by then.
  ASSERT_TRUE(Until([&] { return !Heard(servers, "lobby", CM_READY).empty(); })) << player.Log();
  // The first CM_READY has been heard, so this hits a connection that the client has already begun
  // to use.
  servers.Fault("lobby", "cut", 0);
  ASSERT_TRUE(Until([&] { return Heard(servers, "lobby", CM_READY).size() == 2; })) << player.Log();
  const std::string log = player.Log();
  EXPECT_EQ(Count(log, "Connect --- CON_Depot : "), 2) << "by the first attempt";
  // If the scene's line is missing, find gives npos, the largest value, and the comparison fails
  // as well.
  EXPECT_LT(log.find("Scene Load Finished : LevelChoujiang"), log.find("SocketDisconnect")) << log;
  // Coming back mustn't enter the stage a second time.
  EXPECT_EQ(Count(log, "StageType_Depot follows"), 1);

  const auto logins = Heard(servers, "lobby", CM_LOGIN_INSIDE2);
  EXPECT_EQ(logins.size(), 2u);
  // The login after the cut must carry the same values as the one before it. The server's number
  // comes from SM_READY, the others from the login server's answer.
  for (const std::string& bytes : logins) {
    const auto login = Decode<TCM_LOGIN_INSIDE2>(bytes);
    EXPECT_EQ(login.Server_ID, server);
    EXPECT_EQ(login.UserID.Get(), user);
    EXPECT_EQ(login.inside_token.Get(), token);
    EXPECT_EQ(login.sign.Get(), sign);
    EXPECT_EQ(login.UserInfo.Get(), info);
  }
  const auto account =
      Decode<PROTO_SVRLIST::TCM_LOGIN2>(Heard(servers, "login", PROTO_SVRLIST::CM_LOGIN2).at(0)).logindata.Get();
  // Takes what stands between the key and the next quote: {"secret":"abc"} gives abc. Without the
  // key, at(1) throws and the test fails.
  const std::string secret = Split(Split(account, "\"secret\":\"").at(1), "\"").at(0);
  // The folder holds the client's data, output and log, so this covers whatever it wrote there.
  for (const std::string& marker : {token, sign, secret}) EXPECT_FALSE(IsAnywhere(player.Folder(), marker)) << marker;
}

TEST_F(Road, ARefusedTokenLeadsToANewLogin) {
  // The request is listed without a reply, so the lobby stays silent until the test answers by
  // hand.
  Standin servers(Changed("server lobby\non PROTO_ROOM_MAIN.CM_LOGIN_INSIDE2\n"));
  PlayerProgram player(servers, kIntoLobby);
  const auto tokens = [&] { return Heard(servers, "lobby", CM_LOGIN_INSIDE2).size(); };
  ASSERT_TRUE(Until([&] { return tokens() == 1; })) << player.Log();
  servers.Send("lobby", SM_LOGIN_INSIDE2, {.Error = EInsideLoginError_Invalid, .UserID = "70001"});
  ASSERT_TRUE(Until([&] { return tokens() == 2; })) << player.Log();
  // The second token has reached the lobby by now, so the login server must have heard the second
  // login already.
  EXPECT_EQ(Heard(servers, "login", PROTO_SVRLIST::CM_LOGIN2).size(), 2u);
  // Only this lets the script reach MainFrame and end.
  servers.Send("lobby", SM_LOGIN_INSIDE2, {.Error = EInsideLoginError_Sccess, .UserID = "70001"});
  EXPECT_EQ(player.Wait(), 0) << player.Log();
}

// What protoc makes of a message, knowing nothing of ours: field numbers and values.
static std::string Undescribed(const PlayerProgram& player, const std::string& body) {
  const std::string file = player.Folder() / "message", text = player.Folder() / "fields";
  std::ofstream(file) << body;
  if (std::system(("protoc --decode_raw < " + file + " > " + text).c_str()) != 0) return "";
  // The line break in front lets the first field be found like the others. A search for a break
  // and "1: " then matches neither field 11 nor the indented fields of a nested message.
  return "\n" + ReadFile(text).value_or("");
}

TEST_F(Road, LogsInOnceHoweverTheFramesArrive) {
  std::mutex lock;
  List<std::string> logins;
  // Declared after the lock and the list, which its callbacks use, so it is destroyed before them.
  standin::Transport transport;
  auto& login = transport.Listen({}, {
                                         .ready =
                                             [](standin::Client& client) {
                                               // One frame in single bytes: the client has to put
                                               // it together from many reads.
                                               for (const char byte : FrameBytes({2, 1, {}}))
                                                 client.SendBytes({&byte, 1});
                                               // The opposite case: 51 frames in one piece, which
                                               // the client has to take apart.
                                               std::string frames;
                                               for (int i = 0; i < 50; ++i) frames += FrameBytes({2, 77, "unknown"});
                                               client.SendBytes(frames + FrameBytes({2, 78, "the last"}));
                                             },
                                         .received =
                                             [&](standin::Client&, const standin::Frame& frame) {
                                               std::lock_guard guard(lock);
                                               if (frame.module == 2 && frame.command == 7)
                                                 logins.push_back(frame.body);
                                             },
                                     });
  const Standin launcher(
      {.launcher = Replace(R"({"ListSvr": {"Address": "127.0.0.1", "Port": "#", "ServerProtoType": "2"}})", "#",
                           std::to_string(login.Port()))});
  const PlayerProgram player(launcher, "wait 100");
  const auto hasAsked = [&] {
    std::lock_guard guard(lock);
    return !logins.empty();
  };
  ASSERT_TRUE(Until(hasAsked)) << player.Log();
  // Fifty frames of command 77 make one line and the single 78 makes the other, so an unknown
  // command is logged once, not per frame. The second line also shows that the client has read to
  // the end.
  ASSERT_TRUE(Until([&] { return Count(player.Log(), "no handler for") == 2; })) << player.Log();
  // Held to the end of the test, so the list can't change during the checks. hasAsked takes the
  // same lock and mustn't be called from here on.
  std::lock_guard guard(lock);
  EXPECT_EQ(logins.size(), 1u);
  // Without protoc only the look at the fields is skipped; the checks above have been made.
  if (std::system("protoc --version > /dev/null") != 0) GTEST_SKIP() << "no protoc to read the message";
  const std::string fields = Undescribed(player, logins[0]);
  for (const char* number : {"1: ", "2: ", "3: ", "4: "})
    EXPECT_NE(fields.find(std::string("\n") + number), std::string::npos) << fields;
}

TEST_F(Road, LeadsBackToTheLoginWhenTheLobbyStaysAway) {
  Standin servers(Changed(""));
  PlayerProgram player(servers, kIntoLobby + R"(
    tree
    wait-for DialogFrame 100
    key Escape
    wait 2
    tree
    click OKButton
    wait-for QuickLoginButton)");
  // The first tree is printed after MainFrame has appeared, so the lobby is taken away from a
  // client that is already in it.
  ASSERT_TRUE(Until([&] { return !player.Output().empty(); })) << player.Log();
  // Away for longer than the script runs, so no attempt to come back can succeed.
  servers.Fault("lobby", "close", 1000);
  EXPECT_EQ(player.Wait(), 0) << player.Log();
  EXPECT_NE(player.Output().find("DialogFrame"), std::string::npos) << "nothing else closes it";
  // One connection that worked, then seven attempts before the client gives up and shows the
  // dialog.
  EXPECT_EQ(Count(player.Log(), "Connect --- CON_Depot : "), 1 + 7);
}

TEST_F(Road, ALobbyThatAnswersNothingIsToldAtTheTitle) {
  Standin servers(Changed("server lobby\non PROTO_ROOM_MAIN.CM_LOGIN_INSIDE2\n"));
  PlayerProgram player(servers, R"(
    click QuickLoginButton
    wait-for DialogFrame 100)");
  EXPECT_EQ(player.Wait(), 0) << "he would wait for ever: " << player.Log();
  // The lobby accepts the connection but leaves the login unanswered, so the client has to give up
  // by itself and say what it lacked.
  EXPECT_EQ(Count(player.Log(), "hasn't said SM_READY and SM_LOGIN_INSIDE2"), 1);
}

TEST_F(Road, ALobbyWhoseDataWereCutOffOpensOnceTheyAreWhole) {
  // The data begin but have no SM_DATA_END, so the client can't take them for whole.
  Standin servers(Changed(R"(
server lobby
on PROTO_ROOM_MAIN.CM_READY
  PROTO_ROOM_MAIN.SM_DATA_BEGIN
  PROTO_ROLE.SM_ROLE_INFO RoleInfo { Id: "1000042" Name: "Ann" Level: 5 RoleNumID: 1000042 SvrID: 1 }
  PROTO_SETTING.SM_SETTING Settings { Id: 19 sValue: "1|2" }
)"));
  PlayerProgram player(servers, kIntoLobby);
  const auto askedTimes = [&](std::size_t times) {
    // The number is captured by value, because the outer call has returned by the time Until asks.
    return [&, times] { return Heard(servers, "lobby", CM_READY).size() == times; };
  };
  ASSERT_TRUE(Until(askedTimes(1))) << player.Log();
  // An unknown command serves as a marker: once the client has logged it, it has read the data
  // sent before it. Without that, the zero below could merely mean that it was too early to look.
  servers.SendBytes("lobby", {2, 78}, "");
  ASSERT_TRUE(Until([&] { return Count(player.Log(), "no handler for") == 1; })) << player.Log();
  EXPECT_EQ(Count(player.Log(), "DepotMainUILogic"), 0);
  servers.Fault("lobby", "cut", 0);
  // The second CM_READY brings the same unfinished data again; the end that the test sends next
  // completes them.
  ASSERT_TRUE(Until(askedTimes(2))) << player.Log();
  servers.SendBytes("lobby", SM_DATA_END, "");
  EXPECT_EQ(player.Wait(), 0) << player.Log();
}

// Both servers offer reliable UDP; the lobby server lets in who speaks `protocol`.
static standin::Scenario OverUdp(const std::string& protocol) {
  static const std::string scenario = R"(
launcher
  {"ListSvr": {"Address": "127.0.0.1", "Port": "$login_port", "ServerProtoType": "10"},
   "resdata": [{"Type": "ClientProtoType", "Version": "10"}]}
server login
protocol udp
weather loss=0.2 delay=100 jitter=50
on PROTO_SVRLIST.CM_GET_SVRLIST
  PROTO_SVRLIST.SM_GET_SVRLIST ServerTime: $now groups { id: 1 name: "1"
    roomsvrs { id: 1 name: "1" Status: 2 gateways { id: 1 ip: "127.0.0.1" port: $lobby_port socket_type: 10 } } }
server lobby
protocol {0}
weather loss=0.2 delay=100 jitter=50
)";
  // Only the protocol is replaced; the other braces belong to the launcher's JSON and the
  // messages. The gateway is announced in the same way for both protocols, so the client can't
  // tell beforehand that the lobby speaks TCP.
  return Changed(Replace(scenario, "{0}", protocol));
}

TEST_F(Road, LeadsThroughABadNetworkOverReliableUdp) {
  const Standin servers(OverUdp("udp"));
  PlayerProgram player(servers, kIntoLobby);
  // Status 0 means that the script got as far as MainFrame in spite of lost and late packets on
  // both connections.
  EXPECT_EQ(player.Wait(), 0) << player.Log();
}

TEST_F(Road, TakesTcpWhereUdpIsBlocked) {
  // The login server still speaks UDP; only the lobby refuses it.
  const Standin servers(OverUdp("tcp"));
  PlayerProgram player(servers, kIntoLobby);
  EXPECT_EQ(player.Wait(), 0) << player.Log();
}

// Two gateways, the first one slow. Behind them nothing happens by itself.
static standin::Scenario SlowBattle(const std::string& checkCode) {
  // The slow gateway stands first in the list, so a client that simply took the first address
  // would go to the wrong one. The battle's login gets no reply, which leaves each further step to
  // the test.
  return Changed(Replace(R"(
server far like battle
weather delay=60
server battle
on PROTO_ARENA_MAIN.CM_LOGIN
on PROTO_ARENA_LOADING.CM_LOADING_PROCESS
  PROTO_ARENA_LOGIC.SM_INIT_END
on PROTO_ACTION.CM_PING
server lobby
on PROTO_MATCH.CM_ROOM_MATCH_ENTER
  PROTO_MATCH.SM_ROOM_MATCH_START check_code: "{0}"
    address_list { address: "127.0.0.1" port: $far_port type: "1" socket_type: 2 }
    address_list { address: "127.0.0.1" port: $battle_port type: "1" socket_type: 2 }
)",
                         "{0}", checkCode));
}

TEST_F(Road, LeadsIntoABattleThatIsSlowToBeginAndBackAfterSilence) {
  const std::string checkCode = RandomWord();
  Standin servers(SlowBattle(checkCode));
  PlayerProgram player(servers, kIntoLobby +
                                    "click PlayButton\nclick ModeGridNew/ModeItemNew\n"
                                    "click btn_Ok\nwait 25\ntree\nwait 200");
  // Looks at the near gateway only, so a login at the far one would never satisfy the wait below.
  const auto logins = [&] { return Heard(servers, "battle", PROTO_ARENA_MAIN::CM_LOGIN); };
  ASSERT_TRUE(Until([&] { return !logins().empty(); })) << player.Log();
  const auto login = Decode<PROTO_ARENA_MAIN::TCM_LOGIN>(logins()[0]);
  EXPECT_EQ(login.token.Get(), checkCode);
  const auto choices = Heard(servers, "lobby", PROTO_MATCH::CM_PING_ARENA_RESULT);
  ASSERT_EQ(choices.size(), 1u);
  EXPECT_TRUE(Decode<PROTO_MATCH::TCM_PING_ARENA_RESULT>(choices[0]).ok);

  // The tree is printed only after the script's wait of 25, so the battle has been silent that
  // long when the logins are counted again.
  ASSERT_TRUE(Until([&] { return !player.Output().empty(); })) << player.Log();
  EXPECT_EQ(logins().size(), 1u) << "cut while it waited for the battle's data";
  using namespace PROTO_ARENA_LOADING;
  // The player carries the role from the client's own login, so that the client can find itself
  // among the players.
  servers.Send("battle", SM_LOADING_INFO,
               {.players = {ArenaPlayer{.roleid = login.roleid, .index = 1, .rolecamp = 1, .StdWarShipID = 11012}},
                .CltMapName = "Dawnmist",
                .map_type = 1});

  using namespace PROTO_ACTION;
  const auto pings = [&] { return Heard(servers, "battle", CM_PING).size(); };   // every 2 s of the client's clock
  // Four pings get an answer, then the test falls silent. Six more at 2 s each, about 12 s, pass
  // before the client logs in again, which makes the 10 pings expected below.
  constexpr std::size_t kAnswered = 4, kUntilCut = 6;
  for (std::size_t count = 1; count <= kAnswered; ++count) {
    ASSERT_TRUE(Until([&] { return pings() >= count; })) << player.Log();
    if (count == 1) {
      const auto now = std::uint64_t(std::time(nullptr));   // a battle with time left is worth coming back to
      servers.Send("battle", PROTO_ARENA_LOGIC::SM_START,
                   {.DurationTime = 600, .timestamp = now + 600, .starttimestamp = now});
    }
    // Drawn anew for each answer, so the client can return it only by reading this very SM_PONG.
    const std::uint64_t stamp = Random()();
    servers.Send("battle", SM_PONG, {.time = {0, 0}, .svr_time = stamp});
    ASSERT_TRUE(Until([&] { return Heard(servers, "battle", CM_PONG).size() == count; }));
    EXPECT_EQ(Decode<TCM_PONG>(Heard(servers, "battle", CM_PONG).back()).svr_time, stamp);
  }
  ASSERT_TRUE(Until([&] { return logins().size() == 2; })) << player.Log();
  EXPECT_EQ(pings(), kAnswered + kUntilCut);
  // Three unanswered pings on the new connection are fewer than six, so the client must still be
  // there: 13 pings in all and no third login.
  ASSERT_TRUE(Until([&] { return pings() == kAnswered + kUntilCut + 3; })) << player.Log();
  EXPECT_EQ(logins().size(), 2u);
}

// Goes into the lobby, opens a screen there, and prints once a second what is shown.
static std::string LookAround() {
  std::string script = kIntoLobby + "click StorageButton\nwait-for StorageFrame\n";
  // One tree a second makes the output a clock that runs with the client, which CutOften reads by
  // counting trees.
  for (int i = 0; i < 1000; ++i) script += "tree\nwait 1\n";
  return script;
}

struct Return {
  float closed;   // seconds: the server was away
  int after;      // from its return to the client's, by the client's clock
};

// Takes the lobby server away again and again, at any moment, also while the client is coming back.
static List<Return> CutOften(int times, float longest) {
  Standin servers(Changed("server lobby\nafter 12\nafter 15\n"));
  PlayerProgram player(servers, LookAround());
  // This line occurs once in each tree, so its count is the number of trees.
  const auto looks = [&] { return Count(player.Output(), "_GameManager_ object\n"); };
  List<Return> returns;
  EXPECT_TRUE(Until([&] { return !player.Output().empty(); })) << player.Log();
  // Ends early after a failure, so the result can be shorter than asked for.
  while (std::ssize(returns) < times && !::testing::Test::HasFailure()) {
    const auto drawn = [](float most) { return std::uniform_real_distribution<float>(0, most)(Random()); };
    // The pause can be close to 0, so a cut may also hit a client that is still setting itself up
    // again.
    std::this_thread::sleep_for(std::chrono::duration<float>(drawn(3)));
    const float closed = drawn(longest);
    servers.Fault("lobby", "close", closed);
    // Once nobody is connected, no CM_READY of the old connection can arrive after the count below
    // and pass for the return.
    Until([&] { return servers.Clients("lobby") == 0; });
    const std::size_t before = Heard(servers, "lobby", CM_READY).size();
    std::this_thread::sleep_for(std::chrono::duration<float>(closed));
    const int open = looks();
    EXPECT_TRUE(Until([&] { return Heard(servers, "lobby", CM_READY).size() > before; })) << player.Log();
    // Trees printed since the server came back: 40 then and 43 now make 3 s.
    returns.push_back({closed, looks() - open});
  }
  const auto asked = [&] { return Heard(servers, "lobby", PROTO_POKEMON::CM_POKEMON_LIST).size(); };
  const std::size_t before = asked();
  EXPECT_TRUE(Until([&] { return asked() > before; })) << "what he won as the line broke isn't shown";
  const List<std::string> pictures = Split(player.Output(), "_GameManager_ object\n");
  // The first piece lies before the first tree and the last may be half printed, so both are left
  // out. Each tree between them must show the storage screen, which therefore has to stay open
  // through the cuts.
  for (std::size_t i = 1; i + 1 < pictures.size(); ++i)
    EXPECT_NE(pictures[i].find("StorageFrame"), std::string::npos) << pictures[i];
  EXPECT_EQ(Count(player.Log(), "StageType_Depot follows"), 1);
  return returns;
}

TEST_F(Road, IsFoundAgainAfterEachCut) {
  // At most five trees may be printed between the server's return and the client's.
  for (const Return& one : CutOften(5, 2)) EXPECT_LT(one.after, 6) << "after " << one.closed << " s";
}

// Ten clients at once, ten cuts each.
TEST_F(Road, DISABLED_HundredCuts) {
  // Guards the list and keeps the printed lines in step with it.
  std::mutex lock;
  List<int> returns;
  List<std::jthread> clients;
  for (int i = 0; i < 10; ++i)
    clients.emplace_back([&] {
      for (const Return& one : CutOften(10, 15)) {
        std::lock_guard guard(lock);
        std::printf("away %5.2f s, back after %d s\n", one.closed, one.after);
        returns.push_back(one.after);
      }
    });
  // Destroying the threads joins them, so the list is complete and can be read without the lock
  // from here on.
  clients.clear();
  Sort(returns, std::less());
  // Ten clients with ten cuts each; fewer results mean that one of them broke off after a failure,
  // and the indices below would be out of range.
  ASSERT_EQ(returns.size(), 100u);
  std::printf("median %d s, longest %d s\n", returns[50], returns[99]);
  EXPECT_LT(returns[99], 6);
}
