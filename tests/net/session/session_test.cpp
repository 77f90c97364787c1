// Sessions against a stand-in server over real sockets.
#include <gtest/gtest.h>

#include <random>

#include "messages/PROTO_SVRLIST.h"
#include "net/codec/handlers.h"
#include "net/session/game_socket.h"
#include "net/session/net_data_processor.h"
#include "net/session/net_hooks.h"
#include "tools/standin/transport/transport.h"

using namespace std::chrono_literals;
using namespace PROTO_SVRLIST;

static std::string NickNameOf(const MessageObject& message) { return message.mObj.As<TSM_LOGIN2>()->NickName; }

// The hooks are global and point into the fixture, so it sets them before anything connects and
// clears them at the end. Tests drive the sessions by Until, then look at what the hooks and the
// two callbacks of Connect have left in received and reports.
struct Sessions : testing::Test {
  Sessions() {
    gNetHooks = {.handleMessage = [this](const MessageObject& message) { received.push_back(message); }};
    gOnLog = [](const LogLine&) {};
    NetSubSystem::Init();
  }
  // Sessions end first: while one lives, it may still call a hook that leads into this object.
  ~Sessions() override {
    NetSubSystem::Exit();
    gNetHooks = {};
    gOnLog = nullptr;
  }

  // Each report ends with a blank, so that the text shows order and number at once: "up down " is
  // one beginning and one end.
  void Connect(int port, std::uint32_t protocols = 2, const std::string& host = "127.0.0.1") {
    NetDataProcessor::Connect(
        CON_Login, host, port, protocols, [this] { reports += "down "; }, [this] { reports += "up "; });
  }
  // Frames of the client until something has happened; false: it never did.
  bool Until(const std::function<bool()>& happened, std::chrono::milliseconds limit = 5min) {
    // The limit is real time and is checked between frames. Each round updates before it asks, so
    // happened sees what this frame brought.
    for (const auto end = std::chrono::steady_clock::now() + limit; std::chrono::steady_clock::now() < end;) {
      NetSubSystem::Update();
      if (happened()) return true;
      std::this_thread::sleep_for(1ms);
    }
    return false;
  }

  List<MessageObject> received;
  std::string reports;
};

static void SayReady(standin::Client& client) { client.Send(2, 1); }

// Answers a login with its own data as the name, as often as told.
static std::function<void(standin::Client&, const standin::Frame&)> Echo(int times) {
  return [times](standin::Client& client, const standin::Frame& frame) {
    const std::string answer = Encode(TSM_LOGIN2{.NickName = Decode<TCM_LOGIN2>(frame.body).logindata});
    for (int i = 0; i < times; ++i) client.Send(2, 5, answer);
  };
}

TEST_F(Sessions, CarryMessagesBothWays) {
  const std::string text(60'000, 't');
  const auto ready = [](standin::Client& client) {
    // The ready frame comes byte by byte: length 4 with the low byte first, then module 2 and
    // command 1. The size is given because the text holds a zero.
    for (const char byte : std::string("\x04\0\x02\x01", 4)) client.SendBytes({&byte, 1});
  };
  for (const bool cipher : {true, false}) {
    standin::Transport transport;
    auto& server = transport.Listen({.cipher = cipher, .keepAliveEvery = 5ms}, {.ready = ready, .received = Echo(50)});
    received.clear();
    Connect(server.Port());
    ASSERT_TRUE(Until([&] { return received.size() == 1; }));
    // This one must not reach the server: its 50 echoes would come ahead of those of text, and the
    // 51 awaited below are one ready message and the 50 echoes of text.
    Send(CM_LOGIN2, {.logindata = "before the server is ready"});
    NetSubSystem::SetNetSessionReady(CON_Login, true);
    Send(CM_LOGIN2, {.logindata = text});
    ASSERT_TRUE(Until([&] { return received.size() == 51; }));
    EXPECT_TRUE(NickNameOf(received.back()) == text);
    // Each round connects anew after Exit without another Init, and the fixture calls Exit once
    // more at the end: both have to work.
    NetSubSystem::Exit();
  }
}

TEST_F(Sessions, ReportEachEndOnceAndAfterTheLastMessage) {
  standin::Transport transport;
  auto& server = transport.Listen({}, {.ready = [](standin::Client& client) {
                                    client.Send(2, 1);
                                    client.Cut();
                                  }});
  gNetHooks.handleMessage = [this](const MessageObject&) { reports += "message "; };
  Connect(server.Port());
  ASSERT_TRUE(Until([&] { return reports.ends_with("down "); })) << reports;
  // The cut may be noticed before the beginning was reported; then "up" is missing, but the
  // message still comes, and before the end.
  EXPECT_TRUE(reports == "up message down " || reports == "message down ") << reports;
  server.Close();
  reports.clear();
  Connect(server.Port());
  ASSERT_TRUE(Until([&] { return !reports.empty(); }));
  EXPECT_EQ(reports, "down ");
}

TEST_F(Sessions, TellWhatWasHeardLastOfASilentServer) {
  standin::Transport transport;
  auto& server = transport.Listen({}, {.ready = SayReady});
  Connect(server.Port());
  ASSERT_TRUE(Until([&] { return !received.empty(); }));
  gNetHooks.executionEvent = [this](NetEvent event, const std::string& text) {
    // What stands before the first bar is left out of the comparison. Assigning drops the earlier
    // "up " as well.
    reports = ToText(int(event)) + text.substr(text.find('|'));
  };
  // No frame runs between this and the check, so the event has to be raised within the call. The 2
  // and 1 it names are those of the ready message.
  NetDataProcessor::DisConnect(CON_Login, "PingPong> 10 Dis");
  EXPECT_EQ(reports, "30008|CmdType: 2 - Cmd: 1 |Disconnect-CON_Login:PingPong> 10 Dis|");
}

TEST_F(Sessions, EndOnALengthThatNoFrameHas) {
  // A length counts its own head of 4 bytes: 3 is too short, 0xfff1 is one too long, and 0xfff0 =
  // 65520 is 4 + 65516, the longest there is. Only that one lets the session go on to the ready
  // frame behind it.
  const struct {
    std::string bytes;
    bool stays;
  } cases[] = {{std::string("\x03\0\x02\x01", 4), false},
               {"\xf1\xff\x02\x01", false},
               {"\xf0\xff\x02\xfe" + std::string(65516, 'x') + std::string("\x04\0\x02\x01", 4), true}};
  for (const auto& [bytes, stays] : cases) {
    standin::Transport transport;
    auto& server = transport.Listen({}, {.ready = [&](standin::Client& client) { client.SendBytes(bytes); }});
    received.clear();
    Connect(server.Port());
    EXPECT_TRUE(Until([&] { return stays ? received.size() == 2 : !NetSubSystem::IsConnected(CON_Login); }));
    EXPECT_EQ(NetSubSystem::IsConnected(CON_Login), stays);
    NetSubSystem::Exit();
  }
}

TEST_F(Sessions, SurviveNonsense) {
  standin::Transport transport;
  std::mt19937 random{std::random_device{}()};
  // Counted down by the server's callback while the loop below reads it, hence atomic.
  std::atomic<int> left = 50;
  const auto talk = [&](standin::Client& client) {
    if (left == 0) return SayReady(client);
    --left;
    std::string bytes(random() % 3000, '\0');
    for (char& byte : bytes) byte = static_cast<char>(random());
    client.SendBytes(bytes);
    client.Cut();
  };
  auto& server = transport.Listen({}, {.ready = talk});
  while (left > 0) {
    Connect(server.Port());
    ASSERT_TRUE(Until([&] { return !NetSubSystem::IsConnected(CON_Login); }));
    NetSubSystem::Update();   // until its end is reported, there can't be another session
  }
  // Random bytes may have made up frames that were handed on as messages.
  received.clear();
  Connect(server.Port());
  EXPECT_TRUE(Until([&] { return received.size() == 1; }));
}

TEST_F(Sessions, MayBeReplacedFromWithinAHandler) {
  standin::Transport transport;
  auto& server = transport.Listen({}, {.ready = SayReady});
  int left = 20;
  // There are 20 sessions in turn: each ready message ends its own session from inside the
  // handler, and all but the last start the next.
  gNetHooks.handleMessage = [&](const MessageObject&) {
    NetDataProcessor::DisConnect(CON_Login, "again");
    if (--left) Connect(server.Port());
  };
  Connect(server.Port());
  EXPECT_TRUE(Until([&] { return left == 0; }));
  EXPECT_FALSE(NetSubSystem::IsConnected(CON_Login));
  // An end that the client asked for itself isn't reported.
  EXPECT_EQ(reports.find("down"), std::string::npos);
}

TEST_F(Sessions, UseReliableUdpWhenBothEndsKnowIt) {
  gNetHooks.clientProtoType = 10;
  standin::Transport transport;
  const standin::Weather weather{.loss = 0.1, .delay = 5ms, .jitter = 20ms};
  auto& server = transport.Listen({.protocols = 10, .weather = weather}, {.ready = SayReady, .received = Echo(1)});
  Connect(server.Port(), 10, "localhost");
  ASSERT_TRUE(Until([&] { return received.size() == 1; }));
  NetSubSystem::SetNetSessionReady(CON_Login, true);
  const std::string text(60'000, 't');
  Send(CM_LOGIN2, {.logindata = text});
  ASSERT_TRUE(Until([&] { return received.size() == 2; }));
  EXPECT_TRUE(NickNameOf(received.back()) == text);
  server.CutAll();
  EXPECT_TRUE(Until([&] { return reports == "up down "; })) << reports;
}

TEST_F(Sessions, TakeTcpAfterUdpWasCutWhileConnecting) {
  gNetHooks.clientProtoType = 10;
  standin::Transport transport;
  auto& server = transport.Listen({}, {.ready = SayReady});
  Connect(server.Port(), 10);   // nobody listens to datagrams there
  EXPECT_FALSE(Until([&] { return !received.empty(); }, 50ms));
  NetDataProcessor::DisConnect(CON_Login, "Connecting Time is too long");
  // The same protocols are asked for as before; it is the cut while connecting that makes this
  // session take TCP and get through.
  Connect(server.Port(), 10);
  EXPECT_TRUE(Until([&] { return !received.empty(); }));
}

TEST_F(Sessions, APlainLineCarriesMessagesAndReportsItsEndOnce) {
  standin::Transport transport;
  auto& server = transport.Listen({.keepAliveEvery = 5ms}, {.ready = SayReady, .received = Echo(2)});
  GameSocket line({"127.0.0.1", server.Port()}, [this] { reports += "down "; }, [this] { reports += "up "; });
  EXPECT_FALSE(line.SendMessage(CM_LOGIN2, "too early"));
  // Until updates only the sessions of NetSubSystem; this line stands apart from them and has to
  // be updated here.
  const auto until = [&](auto happened) {
    return Until([&] {
      line.Update();
      return happened();
    });
  };
  ASSERT_TRUE(until([&] { return received.size() == 1; }));
  EXPECT_TRUE(line.SendMessage(CM_LOGIN2, Encode(TCM_LOGIN2{.logindata = "Mara"})));
  ASSERT_TRUE(until([&] { return received.size() == 3; }));
  EXPECT_EQ(NickNameOf(received.back()), "Mara");
  server.Close();
  ASSERT_TRUE(until([&] { return line.State() == SessionState::Disconnected; }));
  line.Update();
  line.Update();
  EXPECT_EQ(reports, "up down ");
  EXPECT_FALSE(line.SendMessage(CM_LOGIN2, ""));
}

TEST_F(Sessions, AServerWaitsForFramesToPass) {
  constexpr std::size_t kMessages = 400;   // 24 MB
  const auto flood = [](standin::Client& client) {
    for (std::size_t i = 0; i < kMessages; ++i)
      client.Send(2, 5, Encode(TSM_LOGIN2{.NickName = std::string(60'000, 'x')}));
  };
  standin::Transport transport;
  auto& server = transport.Listen({}, {.ready = flood});
  Connect(server.Port());
  std::this_thread::sleep_for(500ms);   // a long loading
  NetSubSystem::Update();
  // Messages that nobody takes have to wait at the server: after half a second, one frame gets
  // fewer than 200 of the 400, so what is read ahead has a bound.
  EXPECT_LT(received.size(), kMessages / 2);
  EXPECT_TRUE(Until([&] { return received.size() == kMessages; }));
}
