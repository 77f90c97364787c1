// Reliable UDP without a network: time and losses are the test's.
#include <gtest/gtest.h>

#include <random>

#include "engine/lang.h"
#include "net/transport/byte_util.h"
#include "net/transport/reliable_udp.h"

static std::string Hex(std::string_view bytes) {
  std::string hex;
  for (const char byte : bytes) hex += Format("{0:x2}", static_cast<std::uint8_t>(byte));
  return hex;
}

TEST(Tea, EnciphersWithLittleEndianWords) {
  std::string bytes;
  for (char byte = 0; byte < 0x18; ++byte) bytes += byte;
  const std::string plain = bytes;
  // The bytes 00 to 0f, read four at a time with the low byte first. The 24 bytes of text are
  // three blocks of 8.
  const TeaKey key{0x03020100, 0x07060504, 0x0B0A0908, 0x0F0E0D0C};
  TeaEncrypt(key, bytes, 0);
  EXPECT_EQ(Hex(bytes), "6da901760c539dce9811e94729baeb00a1c6afdfaf054a4b");
  TeaDecrypt(key, bytes, 0);
  EXPECT_EQ(bytes, plain);
}

TEST(Datagram, IsReadOnceAndOnlyByItsReceiver) {
  const DatagramRoad road{77, 88, {1, 2, 3, 4}};
  // Each length less 2 is a multiple of 8, the block of the cipher: 482 bytes of KCP_DATA make 490
  // = 2 + 61 * 8, and even an empty UDP_FIN takes 18 = 2 + 2 * 8.
  const struct {
    UDPCommandType command;
    std::size_t payload, length;
  } cases[] = {{UDP_DATA, 1, 18}, {KCP_DATA, 24, 34}, {UDP_FIN, 0, 18}, {KCP_DATA, 482, 490}};
  for (const auto& [command, payload, length] : cases) {
    // Each party has a copy of the road, since reading changes it: that is how the second reading
    // of the same bytes can fail. The stranger differs by the check number alone.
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
  // Sending comes before arriving, so without delay a packet is taken in within the same step.
  // Either side's turn delivers to both ends.
  void Step(int side) {
    ends[side].Update(now);
    for (std::string& packet : ends[side].TakePackets())
      if (std::uniform_real_distribution()(random) >= loss)
        underway.emplace(now + delay + random() % (jitter + 1), std::pair(1 - side, std::move(packet)));
    for (; !underway.empty() && underway.begin()->first <= now; underway.erase(underway.begin()))
      EXPECT_TRUE(ends[underway.begin()->second.first].Input(underway.begin()->second.second, now));
    // Only end 1 is read from; what arrives at end 0 stays there until a test takes it.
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
      // Every seventh message is long, up to 29,400 bytes for i = 294, and so goes in many
      // fragments among short ones.
      const std::string message = Format("message {0};", i) + std::string(i % 7 ? i : 100 * i, 'x');
      link.ends[0].Send(message);
      sent += message;
      link.Run(20);
    }
    link.Run(300'000);
    EXPECT_TRUE(link.arrived == sent) << loss << ": " << link.arrived.size() << " of " << sent.size();
  }
}

// Servers read these bytes.
TEST(Kcp, WritesTheHeadThatOthersRead) {
  Kcp end(0x01020304);
  // A push of one byte that the end has to acknowledge: window 128, time 0x0a0b0c0d, number 0. The
  // acknowledgement gives that time back and names 1 as the next to arrive.
  end.Input(std::string("\4\3\2\1\x51\0\x80\0\x0d\x0c\x0b\x0a\0\0\0\0\0\0\0\0\1\0\0\0x", 25), 0x1000);
  // Two bytes more than a segment make two packets: the first, with 1 fragment to follow, holds
  // 0x1ca = 458 bytes, the second only the 2.
  end.Send(std::string(Kcp::kSegment, 'a') + "hi");
  end.Update(0x1234);
  const std::vector<std::string> packets = end.TakePackets();
  ASSERT_EQ(packets.size(), 3u);
  // conversation, command, fragments that follow, window, time, number, next to arrive, length
  EXPECT_EQ(Hex(packets[0]),
            "04030201"
            "52"
            "00"
            "ff07"
            "0d0c0b0a"
            "00000000"
            "01000000"
            "00000000");
  EXPECT_EQ(Hex(packets[1].substr(0, 24)),
            "04030201"
            "51"
            "01"
            "ff07"
            "34120000"
            "00000000"
            "01000000"
            "ca010000");
  EXPECT_EQ(Hex(packets[2]),
            "04030201"
            "51"
            "00"
            "ff07"
            "34120000"
            "01000000"
            "01000000"
            "02000000"
            "6869");
}

namespace {
// An acknowledgement made by hand: number is the one segment it confirms, while next says that
// everything before it has arrived.
struct Acknowledged {
  std::uint32_t number, next = 0, conversation = 7;
  std::uint16_t window = 128;

  std::string Packet() const {
    std::string packet;
    ByteUtil::Append<std::uint32_t>(packet, conversation);
    packet += std::string("\x52\0", 2);
    ByteUtil::Append<std::uint16_t>(packet, window);
    for (const std::uint32_t field : {0u, number, next, 0u}) ByteUtil::Append<std::uint32_t>(packet, field);
    return packet;
  }
};
}
static std::string TakeWritten(Kcp& end) {   // "push 0 push 1"
  static const std::map<int, std::string> names{{0x51, "push"}, {0x52, "acknowledge"}, {0x53, "ask"}, {0x54, "tell"}};
  std::string written;
  // A packet may hold several segments: each is a head of 24 bytes with the length of its body at
  // 20, so the next one starts at 24 plus that.
  for (const std::string& packet : end.TakePackets())
    for (std::size_t at = 0; at < packet.size(); at += 24 + ByteUtil::ReadAt<std::uint32_t>(packet, at + 20))
      written += Format("{0}{1} {2}", written.empty() ? "" : " ", names.at(packet[at + 4]),
                        ByteUtil::ReadAt<std::uint32_t>(packet, at + 12));
  return written;
}

TEST(Kcp, SendsAgainWhatWasLostAndNothingElse) {
  // The messages a, b and c go out at 0 as 0, 1 and 2; acknowledgements arrive at 50; d follows at
  // 100 as 3. What is missing goes out again by 200, or already at 100, ahead of d, once two later
  // ones were acknowledged. A window of 0 holds d back, and after 7000 the end asks whether there
  // is room.
  const struct {
    const char* why;
    std::vector<Acknowledged> arrived;
    std::int64_t until;
    std::string written;
  } cases[] = {
      {"all may still arrive", {}, 100, "push 3"},
      {"lost", {}, 200, "push 3 push 0 push 1 push 2"},
      {"lost twice, with more patience", {}, 500, "push 3 push 0 push 1 push 2 push 3 push 0 push 1 push 2"},
      {"all but one", {{0}, {2}}, 200, "push 3 push 1"},
      {"all", {{.number = 2, .next = 3}}, 200, "push 3"},
      {"overtaken once", {{1}}, 100, "push 3"},
      {"overtaken twice", {{1}, {2}}, 100, "push 0 push 3"},
      {"another conversation's", {{.number = 1, .conversation = 8}, {.number = 2, .conversation = 8}}, 100, "push 3"},
      {"a full window", {{.number = 2, .next = 3, .window = 0}}, 7000, ""},
      {"still full", {{.number = 2, .next = 3, .window = 0}}, 7100, "ask 0"},
  };
  for (const auto& [why, arrived, until, written] : cases) {
    Kcp end(7);
    for (const char* message : {"a", "b", "c"}) end.Send(message);
    end.Update(0);
    EXPECT_EQ(TakeWritten(end), "push 0 push 1 push 2");
    for (const Acknowledged& one : arrived) EXPECT_EQ(end.Input(one.Packet(), 50), one.conversation == 7) << why;
    end.Send("d");
    for (std::int64_t now = 100; now <= until; now += 100) end.Update(now);
    EXPECT_EQ(TakeWritten(end), written) << why;
  }
}

TEST(Kcp, WaitsForAReceiverThatTakesNothing) {
  Link link{0, 10, 0};
  const std::string message(Kcp::kLongestMessage, 'm');
  for (int i = 0; i < 30; ++i) link.ends[1].Send(message);   // nobody reads at end 0
  // Step reads only at end 1, so what end 1 sends piles up for 20 seconds. The reading that starts
  // then, once a second, has to bring all 30 messages whole.
  link.Run(20'000);
  int messages = 0;
  for (int second = 0; second < 60; ++second, link.Run(1000))
    for (std::string got; link.ends[0].Receive(got); ++messages) EXPECT_TRUE(got == message);
  EXPECT_EQ(messages, 30);
}

// The default road is the one a first SYN is read with, before any numbers are agreed on.
// Datagrams that the road refuses are left out in silence, so callers check the count.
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
  // By 1200 the connection has sent a second SYN, while the reply below answers the first and uses
  // its numbers.
  for (std::int64_t now = 0; now < 1200; now += 10) connection.Update(now);
  EXPECT_EQ(Sent(connection).size(), 1u);
  DatagramRoad toClient = RoadOf(first[0].payload);
  std::string welcome(44, '\0');   // version, result, id, check number, token, key, time
  // Place 8 follows version and result, 4 bytes each: id 0x0201, check number 0x0403 and 8 bytes
  // of token. The client then has to address the server by these numbers and give the token back.
  welcome.replace(8, 12, "\1\2\3\4token678");
  EXPECT_TRUE(connection.Receive(WriteDatagram(toClient, UDP_SM_SYN2, welcome), 1200).isConnected);
  const List<Datagram> answer = Sent(connection, {0x0201, 0x0403});
  ASSERT_EQ(answer.size(), 1u);
  EXPECT_EQ(answer[0].command, UDP_CM_SYN2_ACK);
  EXPECT_EQ(answer[0].payload, "token678");
}

TEST(ReliableUdp, EndsWithTheReasonOfTheEnd) {
  // The result stands at place 4: 0 accepts, while 3 refuses and ends the connection with reason
  // 100 + 3 = 103.
  const std::string welcome(44, '\0'), refusal = std::string(4, '\0') + '\3' + std::string(39, '\0');
  const struct {
    UDPCommandType command;
    std::string payload;
    int reason;
    std::int64_t from, to;
  } cases[] = {{UDP_FIN_ACK, "", NetworkDisconnectReason::SYNTimeout, 10'000, 10'100},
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
    // The time moves on after each Update, so an end found at 10'000 shows as 10'010; a reason
    // given by the datagram itself stops the loop before its first round, at 0.
    for (; !connection.EndReason() && now < 100'000; now += 10) connection.Update(now);
    EXPECT_EQ(connection.EndReason(), reason);
    EXPECT_TRUE(now >= from && now <= to) << now << " for " << reason;
  }
}
