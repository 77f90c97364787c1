// Reliable UDP without a network: time and losses are the test's.
#include <gtest/gtest.h>

#include <random>

#include "engine/lang.h"
#include "net/transport/byte_util.h"
#include "net/transport/reliable_udp.h"

TEST(Tea, EnciphersWithLittleEndianWords) {
  std::string bytes;
  for (char byte = 0; byte < 0x18; ++byte) bytes += byte;
  const std::string plain = bytes;
  const TeaKey key{0x03020100, 0x07060504, 0x0B0A0908, 0x0F0E0D0C};
  TeaEncrypt(key, bytes, 0);
  std::string hex;
  for (const char byte : bytes) hex += Format("{0:x2}", static_cast<std::uint8_t>(byte));
  EXPECT_EQ(hex, "6da901760c539dce9811e94729baeb00a1c6afdfaf054a4b");
  TeaDecrypt(key, bytes, 0);
  EXPECT_EQ(bytes, plain);
}

TEST(Datagram, IsReadOnceAndOnlyByItsReceiver) {
  const DatagramRoad road{77, 88, {1, 2, 3, 4}};
  const struct {
    UDPCommandType command;
    std::size_t payload, length;
  } cases[] = {{UDP_DATA, 1, 18}, {KCP_DATA, 24, 34}, {UDP_FIN, 0, 18}, {KCP_DATA, 482, 490}};
  for (const auto& [command, payload, length] : cases) {
    DatagramRoad from = road, to = road, stranger = road;
    const std::string bytes = WriteDatagram(from, command, std::string(payload, 'p'));
    EXPECT_EQ(bytes.size(), length);
    ++stranger.checkNumber;
    EXPECT_FALSE(ReadDatagram(stranger, bytes));
    const auto read = ReadDatagram(to, bytes);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->payload, std::string(payload, 'p'));
    EXPECT_EQ(ReadDatagram(to, bytes).has_value(), command == KCP_DATA);   // its own numbers sort these out
  }
}

namespace {
// Two ends and the packets between them.
struct Link {
  double loss;
  std::int64_t delay, jitter;
  Kcp ends[2]{Kcp(5), Kcp(5)};
  std::string arrived;
  std::int64_t now = 1000;
  std::multimap<std::int64_t, std::pair<int, std::string>> underway;
  std::mt19937 random{7};

  void Run(std::int64_t milliseconds) {
    for (const std::int64_t end = now + milliseconds; now < end; now += 10)
      for (int side : {0, 1}) Step(side);
  }
  void Step(int side) {
    ends[side].Update(now);
    for (std::string& packet : ends[side].TakePackets())
      if (std::uniform_real_distribution()(random) >= loss)
        underway.emplace(now + delay + random() % (jitter + 1), std::pair(1 - side, std::move(packet)));
    for (; !underway.empty() && underway.begin()->first <= now; underway.erase(underway.begin()))
      EXPECT_TRUE(ends[underway.begin()->second.first].Input(underway.begin()->second.second, now));
    for (std::string message; ends[1].Receive(message);) arrived += message;
  }
};
}

TEST(Kcp, DeliversEverythingInOrderOverABadRoad) {
  const struct {
    double loss;
    std::int64_t delay, jitter;
  } cases[] = {{0, 0, 0}, {0.2, 200, 100}, {0.4, 600, 600}};
  for (const auto& [loss, delay, jitter] : cases) {
    Link link{loss, delay, jitter};
    std::string sent;
    for (int i = 0; i < 300; ++i) {
      const std::string message = Format("message {0};", i) + std::string(i % 7 ? i : 100 * i, 'x');
      link.ends[0].Send(message), sent += message;
      link.Run(20);
    }
    link.Run(300'000);
    EXPECT_TRUE(link.arrived == sent) << loss << ": " << link.arrived.size() << " of " << sent.size();
  }
}

TEST(Kcp, WaitsForAReceiverThatTakesNothing) {
  Link link{0, 10, 0};
  const std::string message(Kcp::kLongestMessage, 'm');
  for (int i = 0; i < 30; ++i) link.ends[1].Send(message);   // nobody reads at end 0
  link.Run(20'000);
  int messages = 0;
  for (int second = 0; second < 60; ++second, link.Run(1000))
    for (std::string got; link.ends[0].Receive(got); ++messages) EXPECT_TRUE(got == message);
  EXPECT_EQ(messages, 30);
}

static List<Datagram> Sent(ReliableUdp& connection, DatagramRoad road = {}) {
  List<Datagram> sent;
  for (const std::string& bytes : connection.TakeDatagrams())
    if (auto datagram = ReadDatagram(road, bytes)) sent.push_back(*datagram);
  return sent;
}

// The road to the client, as its SYN describes it.
static DatagramRoad RoadOf(const std::string& syn) {
  DatagramRoad road{ByteUtil::ReadAt<std::uint16_t>(syn, 4), ByteUtil::ReadAt<std::uint16_t>(syn, 6)};
  for (int i = 0; i < 4; ++i) road.key[i] = ByteUtil::ReadAt<std::uint32_t>(syn, 16 + 4 * i);
  return road;
}

TEST(ReliableUdp, AcceptsALateReplyToItsFirstSyn) {
  ReliableUdp connection(0, true);
  const List<Datagram> first = Sent(connection);
  ASSERT_EQ(first.size(), 1u);
  for (std::int64_t now = 0; now < 1200; now += 10) connection.Update(now);
  EXPECT_EQ(Sent(connection).size(), 1u);
  DatagramRoad toClient = RoadOf(first[0].payload);
  std::string welcome(44, '\0');   // version, result, id, check number, token, key, time
  welcome.replace(8, 12, "\1\2\3\4token678");
  EXPECT_TRUE(connection.Receive(WriteDatagram(toClient, UDP_SM_SYN2, welcome), 1200).isConnected);
  const List<Datagram> answer = Sent(connection, {0x0201, 0x0403});
  ASSERT_EQ(answer.size(), 1u);
  EXPECT_EQ(answer[0].command, UDP_CM_SYN2_ACK);
  EXPECT_EQ(answer[0].payload, "token678");
}

TEST(ReliableUdp, EndsWithTheReasonOfTheEnd) {
  const std::string welcome(44, '\0'), refusal = std::string(4, '\0') + '\3' + std::string(39, '\0');
  const struct {
    UDPCommandType command;
    std::string payload;
    int reason;
    std::int64_t from, to;
  } cases[] = {{UDP_FIN_ACK, "", NetworkDisconnectReason::SYNTimeout, 9'900, 11'100},
               {UDP_SM_SYN2, welcome, NetworkDisconnectReason::HighNetworkLatency, 10'000, 10'100},
               {UDP_SM_SYN2, refusal, 103, 0, 0},
               {UDP_SM_SYN2, "short", NetworkDisconnectReason::InvalidPackage, 0, 0},
               {UDP_FIN, "", NetworkDisconnectReason::FIN_ACK, 0, 0},
               {UDP_KEEP, "short", NetworkDisconnectReason::InvalidPackage, 0, 0}};
  for (const auto& [command, payload, reason, from, to] : cases) {
    ReliableUdp connection(0, true);
    DatagramRoad toClient = RoadOf(Sent(connection)[0].payload);
    connection.Receive(WriteDatagram(toClient, command, payload), 0);
    std::int64_t now = 0;
    for (; !connection.EndReason() && now < 100'000; now += 10) connection.Update(now);
    EXPECT_EQ(connection.EndReason(), reason);
    EXPECT_TRUE(now >= from && now <= to) << now << " for " << reason;
  }
}
