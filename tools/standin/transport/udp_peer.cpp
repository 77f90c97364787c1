// The server's half of the handshake, and the reliable stream.
#include "tools/standin/transport/udp_peer.h"

#include <utility>

#include "net/transport/byte_util.h"

namespace standin {

// Answers a client's SYN with SYN2 and then carries a reliable stream over datagrams. Receive
// sorts what arrives and returns the finished stream pieces, Update lets KCP send and repeats the
// check for silence, and both queue datagrams in mOut until TakeDatagrams fetches them. The caller
// passes in the time in milliseconds.
constexpr std::int64_t kLongestSilence = 10'000;

std::optional<Syn> ReadSyn(const std::string& datagram) {
  DatagramRoad fromStranger;
  const auto syn = ReadDatagram(fromStranger, datagram);
  // 32 is what the reads below need: 4 bytes skipped, 2 for the id, 2 for the check number, 8 for
  // the time and 16 for the key.
  if (!syn || syn->command != UDP_CM_SYN || syn->payload.size() < 32) return {};
  std::size_t at = 4;
  Syn read;
  read.id = ByteUtil::Read<std::uint16_t>(syn->payload, at);
  read.checkNumber = ByteUtil::Read<std::uint16_t>(syn->payload, at);
  read.time = ByteUtil::Take(syn->payload, at, 8);
  for (std::uint32_t& word : read.key) word = ByteUtil::Read<std::uint32_t>(syn->payload, at);
  return read;
}

UdpPeer::UdpPeer(const Syn& syn, std::int64_t now)
    : mSyn(syn), mToClient{syn.id, syn.checkNumber, syn.key}, mKcp(syn.id), mLastArrival(now) {
  // The lowest bit is set, so the id is never 0.
  mFromClient.id = static_cast<std::uint16_t>(RandomNumber() | 1);
  mFromClient.checkNumber = static_cast<std::uint16_t>(RandomNumber());
  if (syn.key != TeaKey{})
    for (std::uint32_t& word : mFromClient.key) word = RandomNumber();
  SendSyn2();
}

void UdpPeer::SendSyn2() {
  std::string payload(8, '\0');   // version, result: welcome
  ByteUtil::Append<std::uint16_t>(payload, mFromClient.id);
  ByteUtil::Append<std::uint16_t>(payload, mFromClient.checkNumber);
  payload += "anytoken";
  for (const std::uint32_t word : mFromClient.key) ByteUtil::Append<std::uint32_t>(payload, word);
  Write(UDP_SM_SYN2, payload + mSyn.time);
}

UdpPeer::Arrival UdpPeer::Receive(const std::string& bytes, std::int64_t now) {
  if (const auto syn = ReadSyn(bytes); syn && syn->id == mSyn.id && syn->checkNumber == mSyn.checkNumber) {
    // A repeated SYN means that SYN2 may have been lost. Once other datagrams have come, the
    // client has it, and a late SYN is accepted without an answer.
    if (!mHasBegun) SendSyn2();
    return {.isAccepted = true};
  }
  const auto datagram = ReadDatagram(mFromClient, bytes);
  // Not readable with this client's id, check number and key: the caller learns that it isn't this
  // client's, and the silence goes on counting.
  if (!datagram) return {};
  mLastArrival = now;
  // True once, for the first datagram after the handshake.
  Arrival arrival{.isAccepted = true, .isFirst = !std::exchange(mHasBegun, true)};
  if (datagram->command == UDP_KEEP) Write(UDP_KEEP_ACK, datagram->payload);
  if (datagram->command == UDP_FIN) ++mFinishes;
  if (datagram->command == KCP_DATA) mKcp.Input(datagram->payload, now);
  // One datagram can fill a gap and so release several messages; all that are complete are taken
  // now.
  for (std::string message; mKcp.Receive(message);) arrival.stream.push_back(std::move(message));
  return arrival;
}

void UdpPeer::Update(std::int64_t now) {
  mKcp.Update(now);
  for (const std::string& packet : mKcp.TakePackets()) Write(KCP_DATA, packet);
  // Exactly 10,000 ms are still allowed, 10,001 are not.
  mIsSilent = now - mLastArrival > kLongestSilence;
}

void UdpPeer::Finish() {
  for (int i = 0; i < 3; ++i) Write(UDP_FIN, "");   // nobody repeats it
}

void UdpPeer::Write(UDPCommandType command, std::string_view payload) {
  mOut.push_back(WriteDatagram(mToClient, command, payload));
}

}   // namespace standin
