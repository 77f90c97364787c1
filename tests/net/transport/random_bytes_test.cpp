// Whatever arrives, nothing breaks, nothing piles up, and the next good connection works.
#include <gtest/gtest.h>
#include <malloc.h>

#include <random>

#include "engine/lang.h"
#include "net/transport/byte_util.h"
#include "net/transport/gateway_channel.h"
#include "net/transport/reliable_udp.h"

struct RandomBytes : testing::Test {
  std::string Bytes(std::size_t most) {
    std::string bytes(random() % (most + 1), '\0');
    for (char& byte : bytes) byte = static_cast<char>(random());
    return bytes;
  }
  // Seeded anew for each run, so a failure need not come back in the next.
  std::mt19937 random{std::random_device{}()};
};

constexpr int kRounds = 100'000;

TEST_F(RandomBytes, AsFrames) {
  std::size_t frames = 0;
  for (int connection = 0; connection < kRounds / 50; ++connection) {
    GatewayChannel channel;
    for (int i = 0; i < 50; ++i) {
      const std::string bytes = Bytes(200);
      const Frame frame{static_cast<std::uint8_t>(random() % 3), static_cast<std::uint8_t>(random() % 4), bytes};
      // i % 9 is 0 for 6 of the 50 pieces: those go in raw and may leave the channel waiting for
      // the rest of a frame that isn't one.
      channel.Receive(i % 9 ? FrameBytes(frame) : bytes, [&](const Frame&) { ++frames; });
    }
  }
  EXPECT_GT(frames, 0u);
}

// Datagrams that pass all checks, with nonsense inside: as bad as a server can be.
TEST_F(RandomBytes, AsDatagrams) {
  constexpr UDPCommandType kRare[] = {UDP_DATA, UDP_KEEP, UDP_KEEP_ACK, UDP_SM_SYN2, UDP_CM_SYN, UDP_FIN};
  std::size_t inUse = 0;
  for (int i = 0; i < 1'000; ++i) {
    ReliableUdp connection(0, false);
    const std::string syn = connection.TakeDatagrams()[0];
    DatagramRoad none, toClient;
    // The nonsense has to get past the checks, so the road takes its id and check number from the
    // client's own SYN.
    const std::string payload = ReadDatagram(none, syn)->payload;
    toClient.id = ByteUtil::ReadAt<std::uint16_t>(payload, 4);
    toClient.checkNumber = ByteUtil::ReadAt<std::uint16_t>(payload, 6);
    for (int datagram = 0; datagram < kRounds / 1'000; ++datagram) {
      std::string bytes = Bytes(480);
      if (random() % 4) {   // a segment of this conversation, or nearly one
        // The commands 81 to 84 are 0x51 to 0x54: push, acknowledge, ask and tell. The three words
        // are mostly below 9, near the numbers a young conversation expects, and the length is
        // mostly right, though cutting at 480 can leave less than it says.
        std::string segment;
        ByteUtil::Append<std::uint32_t>(segment, toClient.id);
        ByteUtil::Append<std::uint8_t>(segment, static_cast<std::uint8_t>(81 + random() % 4));
        ByteUtil::Append<std::uint8_t>(segment, static_cast<std::uint8_t>(random() % 3));
        ByteUtil::Append<std::uint16_t>(segment, static_cast<std::uint16_t>(random()));
        for (int word = 0; word < 3; ++word)
          ByteUtil::Append<std::uint32_t>(segment, random() % 3 ? random() % 9 : random());
        ByteUtil::Append<std::uint32_t>(segment, random() % 9 ? static_cast<std::uint32_t>(bytes.size()) : random());
        bytes = (segment + bytes).substr(0, 480);
      }
      if (random() % 4)
        bytes = WriteDatagram(toClient, random() % 20 ? KCP_DATA : kRare[random() % std::size(kRare)], bytes);
      connection.Receive(bytes, datagram * 10);
      connection.Send(Bytes(20));
      connection.Update(datagram * 10);
      for (const std::string& out : connection.TakeDatagrams()) EXPECT_LE(out.size(), kLongestDatagram);
    }
    // Measured once 101 connections have warmed up the heap; the 899 after them may add less than
    // 1 MB in all, so a leak of some 1.2 kB each would show.
    if (i == 100) inUse = mallinfo2().uordblks;
  }
  EXPECT_LT(mallinfo2().uordblks, inUse + 1'000'000);
}
