// The way into a battle, past gateways that are near, far or dead.
#include <gtest/gtest.h>

#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_PING_PONG.h"
#include "net/codec/handlers.h"
#include "net/session/net_subsystem.h"
#include "net/session/ping_socket_manager.h"
#include "net/session/room_ping.h"
#include "tools/standin/transport/transport.h"

using namespace std::chrono_literals;
using namespace PROTO_MATCH;

struct Gateways : testing::Test {
  Gateways() {
    gOnLog = [](const LogLine&) {};
    NetSubSystem::Init();
    gLink.send = [this](Command command, const std::string& body) { sent.push_back({command, body}); };
  }
  ~Gateways() override {
    PingSocketManager::Clear();
    NetSubSystem::Exit();
    gLink = {};
    gOnLog = nullptr;
  }

  CacheAddress Gateway(standin::Milliseconds delay, bool silent = false, std::string type = "1") {
    const auto pong = [this, delay](standin::Client& client, const standin::Frame& frame) {
      // The frame is copied, because the answer leaves after this call has returned. The count
      // rises after sending, so Await doesn't return before the answer is on its way.
      transport.After(delay, [this, &client, frame] {
        client.Send(9, 1, frame.body);
        ++answers;
      });
    };
    auto& server = transport.Listen({.weather = {.silent = silent}},
                                    {.ready = [](standin::Client& client) { client.Send(150, 1); }, .received = pong});
    return {"127.0.0.1", server.Port(), type};
  }
  void Await(int wanted) const {   // of answers: a busy machine takes its time
    while (answers < wanted) std::this_thread::sleep_for(1ms);
  }
  // Frames of a tenth of a second, with a little real time for the network.
  float Until(std::size_t reports) {
    float seconds = 0;
    // Each turn is 0.1 seconds for the game but about 8 ms in reality, so game time runs roughly
    // twelve times faster. The result is in game seconds and starts from 0 in each call; 60
    // seconds end a wait for a report that never comes.
    for (; sent.size() < reports && seconds < 60; seconds += 0.1f) {
      std::this_thread::sleep_for(8ms);
      NetSubSystem::Update();
      PingSocketManager::Update(0.1f);
    }
    return seconds;
  }

  // Atomic because Await only sleeps while the count rises elsewhere. Declared before transport,
  // so it is destroyed after it and a late answer still finds it.
  std::atomic<int> answers = 0;
  standin::Transport transport;
  List<std::pair<Command, std::string>> sent;
};

TEST_F(Gateways, TheFastestIsTakenAndReported) {
  const List<CacheAddress> gateways{Gateway(300ms), Gateway(0ms, true), Gateway(10ms), Gateway(0ms, false, "3")};
  PingSocketManager::ConnectArenaServer(gateways);
  // Two gateways of type "1" answer. Without this wait the fast game clock could run out before
  // the 300 ms have really passed.
  Await(2);
  EXPECT_NEAR(Until(1), 1.1, 0.15);
  const auto report = Decode<TCM_PING_ARENA_RESULT>(sent[0].second);
  EXPECT_TRUE(report.ok);
  EXPECT_EQ(report.port, static_cast<std::uint32_t>(gateways[2].port));
  EXPECT_EQ(NetSubSystem::SERVER_ARENA_PORT, gateways[2].port);
  const auto& infos = PingSocketManager::GetGateWayInfo();
  ASSERT_EQ(infos.size(), 4u);
  EXPECT_GE(infos[0]->ping_value, 290u);
  // 9999 is the value of a gateway that hasn't answered.
  EXPECT_EQ(infos[1]->ping_value, 9999u);
  // Type "3" is listed but not measured unless the caller's types say so.
  EXPECT_FALSE(infos[3]->is_tested);
}

TEST_F(Gateways, TheEditionSaysWhichAreMeasured) {
  const List<CacheAddress> near{Gateway(0ms), Gateway(0ms, false, "2"), Gateway(0ms, false, "4")},
      silent{Gateway(0ms, true), Gateway(0ms, true, "2"), Gateway(0ms, true, "4")};
  // In turn: the measured type wins when it answers; the spare is taken when it doesn't; without a
  // spare the preferred type is taken; and with nothing to go by, the first address.
  const struct {
    const List<CacheAddress>& gateways;
    GatewayTypes types;
    int chosen;
  } cases[] = {{near, {.measured = {"2"}, .spare = "4"}, 1},
               {silent, {.measured = {"2"}, .spare = "4"}, 2},
               {silent, {.measured = {"1", "2"}, .spare = "", .preferred = "2"}, 1},
               {silent, {.measured = {}, .spare = ""}, 0}};
  for (const auto& [gateways, types, chosen] : cases) {
    // Without this the report of the case before would end Until at once.
    sent.clear();
    PingSocketManager::ConnectArenaServer(gateways, types);
    Until(1);
    EXPECT_EQ(NetSubSystem::SERVER_ARENA_PORT, gateways[std::size_t(chosen)].port);
  }
}

TEST_F(Gateways, SilenceEndsAfterThreeRoundsWithTheBackup) {
  const List<CacheAddress> gateways{Gateway(0ms, true), Gateway(0ms, true, "3")};
  PingSocketManager::ConnectArenaServer(gateways);
  // Nobody answers, so the time is that of all the rounds. The report then says that it failed,
  // but still names the port of the type "3" gateway.
  EXPECT_NEAR(Until(1), 13, 0.5);
  auto report = Decode<TCM_PING_ARENA_RESULT>(sent[0].second);
  EXPECT_FALSE(report.ok);
  EXPECT_EQ(report.port, static_cast<std::uint32_t>(gateways[1].port));
  // Ends the connection to the arena by hand, so that the second report tells of a failure to
  // connect, about 8 seconds later.
  NetSubSystem::FinishConnect(CON_Arena, "as if it had failed");
  EXPECT_NEAR(Until(2), 8, 0.5);
  EXPECT_EQ(sent[1].first, CM_CONNECT_ARENA_RESULT);
}

TEST_F(Gateways, WhatCannotBeReachedSaysWhy) {
  PingSocketManager::ConnectArenaServer({Gateway(600ms), CacheAddress{"127.0.0.1", 1}});
  // The slow answer of the first gateway also gives the refusal at port 1 time to arrive.
  Await(1);
  Until(1);
  const auto& infos = PingSocketManager::GetGateWayInfo();
  ASSERT_EQ(infos.size(), 2u);
  EXPECT_EQ(infos[0]->SocketError, "");
  EXPECT_EQ(infos[1]->SocketError, "refused");
}

TEST_F(Gateways, WithoutAddressesNothingIsConnected) {
  PingSocketManager::ConnectArenaServer(List<CacheAddress>{{""}});
  // 0 means that the report was already there when Until began, so no frame was needed to find
  // out.
  EXPECT_EQ(Until(1), 0);
  EXPECT_FALSE(NetSubSystem::IsConnected(CON_Arena));
}

TEST_F(Gateways, SingleServersAreMeasuredForWhoeverAsks) {
  const List<CacheAddress> gateways{Gateway(0ms, true), Gateway(0ms, true), Gateway(0ms), Gateway(0ms)};
  List<std::pair<int, bool>> measured;
  const auto report = [&](const Address& address, float ping) {
    // A ping of kNoPing or more counts as no answer.
    measured.push_back({address.port, ping < PingSocket::kNoPing});
  };
  for (const CacheAddress& gateway : gateways) RoomPingSocketManager::Ping({gateway.address, gateway.port}, report);
  RoomPingSocketManager::QuickSinglePing({gateways[0].address, gateways[0].port}, report);
  RoomPingSocketManager::QuickSinglePing({gateways[2].address, gateways[2].port}, report);
  // Six measurements are asked for, but the loop ends at five reports: gateway 2 is expected
  // twice, and the silent gateway 0 only once.
  for (int frame = 0; frame < 100 && measured.size() < 5; ++frame) {
    std::this_thread::sleep_for(8ms);
    RoomPingSocketManager::Update(0.1f);
  }
  const auto port = [&](int index) { return gateways[index].port; };
  ASSERT_EQ(measured.size(), 5u);
  EXPECT_EQ(measured.front(), std::pair(port(2), true));   // the quick one needn't wait for the silent ones
  List<std::pair<int, bool>> expected{
      {port(0), false}, {port(1), false}, {port(2), true}, {port(2), true}, {port(3), true}};
  // Apart from the first report, which is checked before sorting, the order isn't laid down.
  std::sort(expected.begin(), expected.end());
  std::sort(measured.begin(), measured.end());
  EXPECT_EQ(measured, expected);
}

TEST_F(Gateways, ThousandsAreNotAllTried) {
  // Gateway runs once and its address is copied 3000 times; equal addresses aren't merged, and the
  // list is cut to 16.
  PingSocketManager::ConnectArenaServer(List<CacheAddress>(3000, Gateway(0ms)));
  Until(1);
  EXPECT_EQ(PingSocketManager::GetGateWayInfo().size(), 16u);
}
