// The bytes of the sessions' protocol: ciphers, frames, the gateway's channel.
#include <gtest/gtest.h>

#include "engine/lang.h"
#include "net/transport/byte_util.h"
#include "net/transport/gateway_channel.h"

static std::string FromHex(std::string_view hex) {
  std::string bytes;
  for (std::size_t at = 0; at < hex.size(); at += 2)
    bytes += static_cast<char>(std::stoi(std::string(hex.substr(at, 2)), nullptr, 16));
  return bytes;
}

static std::string ToHex(std::string_view bytes) {
  std::string hex;
  for (const char byte : bytes) hex += Format("{0:x2}", static_cast<std::uint8_t>(byte));
  return hex;
}

TEST(ByteUtil, ReadsWhatItWroteAndNothingPastTheEnd) {
  std::size_t offset = 0;
  // The low byte comes first: 78 56 34 12 is 0x12345678 = 305419896, and 00 00 80 3f is
  // 0x3f800000, the float 1. The text carries its length, 3, in four bytes before it.
  const std::string bytes = FromHex("78563412") + FromHex("0000803f") + FromHex("03000000616263") + FromHex("ffff");
  EXPECT_EQ(ByteUtil::BytesToInt(bytes, offset), 305'419'896);
  EXPECT_EQ(ByteUtil::BytesToFloat(bytes, offset), 1.f);
  EXPECT_EQ(ByteUtil::ToUTF8String(bytes, offset), "abc");
  EXPECT_EQ(ByteUtil::BytesToShort(bytes, offset), -1);
  // At the very end a text reads as empty, but a number throws. A text also throws when its length
  // is cut short, negative or more than what follows.
  EXPECT_EQ(ByteUtil::ToUTF8String(bytes, offset), "");
  EXPECT_THROW(ByteUtil::BytesToShort(bytes, offset), GameError);
  for (const char* broken : {"ffffffff61", "0400000061", "01"})
    EXPECT_THROW(ByteUtil::ToUTF8String(FromHex(broken), offset = 0), GameError);
}

TEST(RC4, EnciphersTheKeyFirst) {
  const struct {
    std::uint32_t key;
    const char* stream;
  } cases[] = {{0x04030201, "7ca705e0f5667bbf"}, {0x08070605, "c9fffa565b562dcb"}};
  for (const auto& [key, stream] : cases) {
    RC4 cipher;
    cipher.Init(key);
    // Enciphering zeros gives the key stream itself. Two calls of 3 and 5 bytes have to go on in
    // one stream, not start anew.
    std::string first(3, '\0'), rest(5, '\0');
    cipher.Works(first);
    cipher.Works(rest);
    EXPECT_EQ(ToHex(first + rest), stream);
  }
}

TEST(FrameSplitter, TakesFramesFromAnyPieces) {
  const std::string longest(kLongestFrame - kFrameHead, 'x');
  const std::string stream = FrameBytes({10, 1, ""}) + FrameBytes({11, 3, "body"}) + FrameBytes({12, 2, longest});
  // Pieces of one byte cut even the heads apart; the whole stream at once needs Next to be asked
  // until it has no more.
  for (const std::size_t piece : {std::size_t{1}, std::size_t{3}, std::size_t{1000}, stream.size()}) {
    FrameSplitter splitter;
    std::string seen;
    for (std::size_t at = 0; at < stream.size(); at += piece) {
      splitter.Push(std::string_view(stream).substr(at, piece));
      for (Frame frame; splitter.Next(frame) == FrameSplitter::kFrame;) seen += FrameBytes(frame);
    }
    EXPECT_TRUE(seen == stream) << piece;
  }
  EXPECT_THROW(FrameBytes({12, 2, longest + "x"}), GameError);
}

TEST(FrameSplitter, RefusesLengthsThatNoFrameHas) {
  // A bare head is enough to judge a length: 0xfff0 = 65520 may still be completed, 0xfff1 never,
  // and 4 is a whole frame without a body.
  const struct {
    const char* head;
    FrameSplitter::Result result;
  } cases[] = {{"03000102", FrameSplitter::kInvalid},
               {"f1ff0102", FrameSplitter::kInvalid},
               {"f0ff0102", FrameSplitter::kIncomplete},
               {"04000102", FrameSplitter::kFrame}};
  for (const auto& [head, result] : cases) {
    FrameSplitter splitter;
    splitter.Push(FromHex(head));
    Frame frame;
    EXPECT_EQ(splitter.Next(frame), result) << head;
  }
}

// For frames that the channel must keep to itself. The module is printed as int, or it would come
// out as a character.
static bool Refuse(const Frame& frame) {
  ADD_FAILURE() << "a frame " << int(frame.module);
  return false;
}
static List<std::string> Outgoing(GatewayChannel& channel) {   // frame by frame
  List<std::string> frames;
  for (const std::string& frame : channel.TakeOutgoing()) frames.push_back(ToHex(frame));
  return frames;
}

TEST(GatewayChannel, AnswersTheKeysAndEnciphersFromThenOn) {
  GatewayChannel channel;
  EXPECT_FALSE(channel.Send(FrameBytes({2, 7, ""})));
  EXPECT_TRUE(channel.Receive(FromHex("0c0000000102030405060708"), Refuse));
  // The second key, 0x08070605, enciphers what goes out: d9fffa56 against its stream c9fffa56 is
  // 10000000, the head of a frame of 16 bytes.
  EXPECT_EQ(Outgoing(channel), (List<std::string>{"d9fffa565a542ecfbb5c373dab46eb29"}));
  List<std::string> seen;
  // The first key deciphers what comes in: 78a707e1 against its stream 7ca705e0 is 04000201.
  EXPECT_TRUE(
      channel.Receive(FromHex("78a707e1"), [&](const Frame& frame) { seen.push_back(ToHex(FrameBytes(frame))); }));
  EXPECT_EQ(seen, (List<std::string>{"04000201"}));
}

TEST(GatewayChannel, StaysInClearWithoutKeys) {
  GatewayChannel channel;
  channel.Receive(FromHex("0c0000000000000000000000"), Refuse);
  channel.Receive(FromHex("0c0000000102030405060708"), Refuse);   // a second pair counts for nothing
  channel.Receive(FromHex("0800000104030201"), Refuse);           // the server's stamp comes back
  channel.Send(FrameBytes({2, 7, "x"}));
  // The answer to the first pair, the stamp under command 2 instead of 1, and the frame itself,
  // unchanged: length 5, module 2, command 7 and 78 for x.
  EXPECT_EQ(Outgoing(channel),
            (List<std::string>{"10000000000000000000000000000000", "0800000204030201", "0500020778"}));
}

TEST(GatewayChannel, EndsWhenTheServerFallsSilent) {
  const struct {
    bool greets, answers;
    std::int64_t end;
  } cases[] = {{false, false, 31'000}, {true, false, 31'000}, {true, true, 0}};
  for (const auto& [greets, answers, end] : cases) {
    GatewayChannel channel;
    if (greets) channel.Receive(FromHex("0c0000000000000000000000"), Refuse);
    // An end of 0 means still alive when the loop stops at 200'000. The clock starts at 1000, so
    // 31'000 is 30 seconds of silence, with or without a greeting.
    std::int64_t now = 1000, ended = 0;
    for (; now < 200'000 && !ended; now += 5) {
      if (!channel.KeepAlive(now)) ended = now;
      const List<std::string> frames = Outgoing(channel);
      if (answers && std::ranges::any_of(frames, [](auto& frame) { return frame.starts_with("08000001"); }))
        channel.Receive(FromHex("0800000200000000"), Refuse);
    }
    EXPECT_EQ(ended, end);
  }
}
