// Both ends of a reliable-UDP session over a road of the test's own making, in its own time.
#include <gtest/gtest.h>

#include <random>

#include "engine/lang.h"
#include "net/transport/gateway_channel.h"
#include "net/transport/reliable_udp.h"
#include "tools/standin/transport/server_channel.h"
#include "tools/standin/transport/udp_peer.h"

namespace {
// Each Step moves the time on by 5 ms, hands over the datagrams that are due and lets both ends
// send. The callbacks hold this, so a Road has to stay where it was built.
struct Road {
  double loss = 0.2;
  std::int64_t delay = 600, jitter = 200;   // each way
  // It stands before client, which is built from it: members are initialised in this order.
  std::int64_t now = 1000;
  // By time of arrival: jitter lets a later datagram overtake an earlier one, while those due at
  // the same time keep their order.
  std::multimap<std::int64_t, std::function<void()>> underway;
  std::mt19937 random{11};

  ReliableUdp client{now, true};
  GatewayChannel channel;
  std::optional<standin::UdpPeer> server;
  standin::ServerChannel serverChannel{
      true,
      true,
      {
          .send = [this](std::string bytes) { server->Send(bytes); },
          .ready = [this] { serverChannel.Send(FrameBytes({2, 1, {}})); },
          .received = [this](const Frame& frame) { serverChannel.Send(FrameBytes(frame)); },
      }};
  List<std::string> received;

  // A datagram that isn't dropped arrives 600 to 800 ms later by default. The closure needs its
  // own copy of the bytes, since the list is gone when they arrive.
  void Travel(const std::vector<std::string>& datagrams, void (Road::*arrive)(const std::string&)) {
    for (const std::string& bytes : datagrams)
      if (std::uniform_real_distribution()(random) >= loss)
        underway.emplace(now + delay + random() % (jitter + 1), [=, this] { (this->*arrive)(bytes); });
  }
  void AtClient(const std::string& bytes) {
    for (const std::string& piece : client.Receive(bytes, now).stream)
      EXPECT_TRUE(channel.Receive(piece, [this](const Frame& frame) { received.push_back(std::string(frame.body)); }));
  }
  // The server is built from the first SYN; a repeated one finds it there and is received like any
  // other datagram.
  void AtServer(const std::string& bytes) {
    if (const auto syn = standin::ReadSyn(bytes); syn && !server) server.emplace(*syn, now);
    const auto arrival = server->Receive(bytes, now);
    if (arrival.isFirst) serverChannel.Begin();
    for (const std::string& piece : arrival.stream) EXPECT_TRUE(serverChannel.Receive(piece));
  }
  void Step() {
    now += 5;
    for (; !underway.empty() && underway.begin()->first <= now; underway.erase(underway.begin()))
      underway.begin()->second();
    EXPECT_TRUE(channel.KeepAlive(now));
    for (const std::string& frame : channel.TakeOutgoing()) client.Send(frame);
    client.Update(now);
    Travel(client.TakeDatagrams(), &Road::AtServer);
    if (!server) return;
    server->Update(now);
    Travel(server->TakeDatagrams(), &Road::AtClient);
  }
  // The count is of everything received since the start. Time passes only in Step, so a minute
  // here is at most 12,000 steps and no waiting.
  bool Until(std::size_t count, std::int64_t milliseconds) {
    for (const std::int64_t end = now + milliseconds; received.size() < count && now < end;) Step();
    return received.size() >= count;
  }
};
}

TEST(Road, LossDelayAndReorderingHurtNothing) {
  Road road;
  ASSERT_TRUE(road.Until(1, 60'000));   // the ready message
  const std::string large(60'000, 'L');
  EXPECT_TRUE(road.channel.Send(FrameBytes({3, 1, large})));
  for (int i = 0; i < 200; ++i) road.channel.Send(FrameBytes({3, 1, std::to_string(i)}));
  ASSERT_TRUE(road.Until(202, 120'000)) << road.received.size();
  EXPECT_TRUE(road.received[1] == large);
  for (int i = 0; i < 200; ++i) EXPECT_EQ(road.received[i + 2], std::to_string(i));
  // The finishes are counted exactly, so none may be lost; 200 steps make 1000 ms, enough for the
  // 600 ms of the way.
  road.loss = 0;
  road.jitter = 0;
  road.client.Finish();
  for (int i = 0; i < 200; ++i) road.Step();
  EXPECT_EQ(road.server->Finishes(), 3);
}

// Whoever overhears a datagram may send a copy from elsewhere: nothing shows then where the server is.
TEST(Road, OnlyANewNumberShowsWhereTheServerIs) {
  Road road{.loss = 0};
  ASSERT_TRUE(road.Until(1, 60'000));
  road.server->Send("stream");
  road.server->Update(road.now + 1000);
  road.server->Finish();
  int numbered = 0, copies = 0;
  // They go to the client directly, each twice: the first time some count as new, the copy never
  // does.
  for (const std::string& datagram : road.server->TakeDatagrams()) {
    numbered += road.client.Receive(datagram, road.now).isNumbered;
    copies += road.client.Receive(datagram, road.now).isNumbered;
  }
  EXPECT_GT(numbered, 0);
  EXPECT_EQ(copies, 0);
}
