// Reliable UDP beside TCP over the same bad road: how long to connect, how much gets through, how late small frames
// are.
//   bench_net [loss in percent] [delay each way in ms] [jitter in ms]
#include <cstdio>
#include <fstream>
#include <map>

#include "engine/lang/parse.h"
#include "net/session/net_hooks.h"
#include "net/session/net_subsystem.h"
#include "tools/bench/net/bad_road.h"
#include "tools/standin/transport/transport.h"

using namespace std::chrono_literals;
constexpr int kSeconds = 20;
constexpr Command kLarge{9, 200}, kSmall{9, 201};   // no message of the game

// One Run serves all nine sessions of a protocol: connected is overwritten each time, so Measure
// copies it, while delays and sent come from the first session and bytes from the second.
struct Run {
  std::int64_t connected = 0, bytes = 0;
  List<std::int64_t> delays;
  int sent = 0;
};

// Updates and asks about once a millisecond. A condition that stays false turns it into a wait of
// the full time during which the network still runs.
static bool Until(const std::function<bool()>& happened, int seconds) {
  for (const std::int64_t end = SteadyMilliseconds() + seconds * 1000; SteadyMilliseconds() < end;) {
    NetSubSystem::Update();
    if (happened()) return true;
    std::this_thread::sleep_for(1ms);
  }
  return false;
}

static std::uint16_t Serve(standin::Transport& transport, std::uint32_t protocol) {
  const auto answer = [](standin::Client& client, const standin::Frame& frame) {
    if (Command{frame.module, frame.command} == kSmall) return client.Send(frame.module, frame.command);
    // One large request brings 200 times 60,000 bytes, 12,000,000 in all, so over 20 s the printed
    // throughput can reach 600 kB/s at most.
    for (int i = 0; i < 200; ++i) client.Send(frame.module, frame.command, std::string(60'000, 'x'));
  };
  // The server speaks first: this message is what sets isReady in Connect.
  const auto ready = [](standin::Client& client) { client.Send(2, 1); };
  return transport.Listen({.address = "0.0.0.0", .protocols = protocol}, {.ready = ready, .received = answer}).Port();
}

// A session of its own for each measurement: nothing waits behind the large frames.
static bool Connect(standin::Transport& transport, std::uint32_t protocol, Run& run) {
  bool isReady = false;
  gNetHooks.handleMessage = [&](const MessageObject&) { isReady = true; };
  const std::int64_t start = SteadyMilliseconds();
  const Address server{kFarAddress, Serve(transport, protocol)};
  const auto tryUntilReady = [&] {
    NetSubSystem::ConnectTo(CON_Login, server, protocol, {}, {});
    return isReady;
  };
  if (!Until(tryUntilReady, 60)) return false;
  run.connected = SteadyMilliseconds() - start;
  NetSubSystem::SetNetSessionReady(CON_Login, true);
  return true;
}

static void MeasureDelays(Run& run) {
  // Answers carry no number of their own. The first one is taken for the first request, the second
  // for the second, which holds only as long as they arrive in order.
  std::map<std::uint32_t, std::int64_t> sent;
  std::uint32_t next = 0;
  gNetHooks.handleMessage = [&](const MessageObject&) { run.delays.push_back(SteadyMilliseconds() - sent[next++]); };
  for (; run.sent < kSeconds * 20; Until([] { return false; }, 0), std::this_thread::sleep_for(50ms)) {
    NetSubSystem::Update();
    sent[run.sent++] = SteadyMilliseconds();
    NetSubSystem::SendNetMessage(CON_Login, kSmall, "small");
  }
  // Late answers get up to 20 s more. Those still missing don't enter the delays and show only in
  // the count at the end of the row.
  Until([&] { return int(run.delays.size()) == run.sent; }, kSeconds);
}

static void MeasureThroughput(Run& run) {
  gNetHooks.handleMessage = [&](const MessageObject&) { run.bytes += 60'000; };
  NetSubSystem::SendNetMessage(CON_Login, kLarge, "");
  Until([] { return false; }, kSeconds);
}

static void Measure(const char* name, std::uint32_t protocol) {
  Run run;
  standin::Transport transport;
  List<std::int64_t> connects;
  for (int i = 0; i < 9; ++i, NetSubSystem::Exit()) {
    if (!Connect(transport, protocol, run)) return void(std::printf("%-13s no connection within 60 s\n", name));
    connects.push_back(run.connected);
    if (i == 0) MeasureDelays(run);
    if (i == 1) MeasureThroughput(run);
  }
  std::sort(connects.begin(), connects.end());
  std::sort(run.delays.begin(), run.delays.end());
  // Of 400 sorted delays, 0.5 picks index 199, 0.95 index 379 and 1 the last, 399; the fraction is
  // cut off. Without any answer it gives -1.
  const auto delay = [&](double share) {
    return run.delays.empty() ? -1 : run.delays[std::size_t((run.delays.size() - 1) * share)];
  };
  std::printf("%-13s %9lld ms %9.1f kB/s %9lld ms %9lld ms %9lld ms %6zu of %d\n", name, (long long)connects[4],
              run.bytes / 1000.0 / kSeconds, (long long)delay(0.5), (long long)delay(0.95), (long long)delay(1),
              run.delays.size(), run.sent);
}

int main(int count, char** words) {
  const auto word = [&](int index, int fallback) { return index < count ? ParseStrict<int>(words[index]) : fallback; };
  const int loss = word(1, 20), delay = word(2, 100), jitter = word(3, 50);
  const BadRoad road({loss / 100.0, delay, jitter});
  gOnLog = [](const LogLine&) {};
  std::printf("%d %% loss, %d to %d ms, each way\n", loss, delay, delay + jitter);
  std::printf("%-13s %12s %14s %12s %12s %12s\n", "", "connected", "throughput", "round trip", "95 %", "longest");
  Measure("reliable UDP", NetSessionProtocol::KCP);
  for (const char* control : {"reno", "bbr"}) {   // one gives way at every loss, the other measures the road
    // The setting applies to TCP sockets made afterwards, so it is written before Measure opens
    // its own.
    std::ofstream("/proc/sys/net/ipv4/tcp_congestion_control") << control;
    Measure(Format("TCP, {0}", control).c_str(), NetSessionProtocol::TCP);
  }
}
