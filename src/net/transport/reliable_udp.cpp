// Handshake, keep-alive and end of a reliable-UDP connection.
#include "net/transport/reliable_udp.h"

#include <chrono>
#include <utility>

#include "net/transport/byte_util.h"

using namespace NetworkDisconnectReason;
// Runs the connection without a socket or clock of its own: the caller passes in datagrams and the
// time. The constructor queues the first SYN, Update repeats it until a SYN2 is accepted, and from
// then on Update sends keep-alives and watches for silence. Whatever goes out passes through Write
// into mOut and stays there until TakeDatagrams empties it. Once mEndReason is set, Receive
// ignores further datagrams, and the caller has to read the reason and close.
constexpr std::int64_t kSynInterval = 1'000, kKeepInterval = 2'000, kLongestSilence = 10'000;
constexpr int kMostSyns = 11;   // the last is sent as the attempt ends

static std::uint64_t UnixMilliseconds() {
  using namespace std::chrono;
  return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

static std::string UnixTime() {
  std::string bytes;
  ByteUtil::Append<std::uint64_t>(bytes, UnixMilliseconds());
  return bytes;
}

static std::uint16_t RandomId() { return static_cast<std::uint16_t>(RandomNumber() % 32767); }

// The key is drawn once: a reply to any of the attempt's SYNs can be read.
ReliableUdp::ReliableUdp(std::int64_t now, bool encrypts) : mFromServer{RandomId(), RandomId()}, mKcp(mFromServer.id) {
  if (encrypts)
    for (std::uint32_t& word : mFromServer.key) word = RandomNumber();
  // Starts somewhere from 1000 to 9999.
  mToServer.lastNumber = 1000 + RandomNumber() % 9000;
  SendSyn(now);
}

void ReliableUdp::SendSyn(std::int64_t now) {
  mLastSyn = now;
  ++mSyns;
  std::string payload(4, '\0');   // version 0
  ByteUtil::Append<std::uint16_t>(payload, mFromServer.id);
  ByteUtil::Append<std::uint16_t>(payload, mFromServer.checkNumber);
  payload += UnixTime();
  for (const std::uint32_t word : mFromServer.key) ByteUtil::Append<std::uint32_t>(payload, word);
  Write(UDP_CM_SYN, payload);
}

// The server may accept or refuse; both tell why.
bool ReliableUdp::OnSyn2(std::string_view payload) {
  // The length is checked before the result, so a refusal shorter than 44 bytes ends as
  // InvalidPackage too.
  if (payload.size() < 44) {
    mEndReason = InvalidPackage;
    return false;
  }
  std::size_t at = 4;   // its version
  const auto result = ByteUtil::Read<std::uint32_t>(payload, at);
  if (result) {
    // A server's error 7 is reported as 107, clear of the client's own reasons.
    mEndReason = static_cast<int>(ServerErrorStartNumber + result);
    return false;
  }
  mToServer.id = ByteUtil::Read<std::uint16_t>(payload, at);
  mToServer.checkNumber = ByteUtil::Read<std::uint16_t>(payload, at);
  const std::string_view token = ByteUtil::Take(payload, at, 8);
  for (std::uint32_t& word : mToServer.key) word = ByteUtil::Read<std::uint32_t>(payload, at);
  // Write uses mToServer, so the ids and the key must be taken over before the acknowledgement is
  // made.
  Write(UDP_CM_SYN2_ACK, token);
  return mIsConnected = true;
}

ReliableUdp::Arrival ReliableUdp::Receive(std::string bytes, std::int64_t now) {
  const auto datagram = ReadDatagram(mFromServer, std::move(bytes));
  // A rejected datagram returns before mLastArrival is touched, so it can't put off the silence
  // limit.
  if (!datagram || mEndReason) return {};
  mLastArrival = now;
  Arrival arrival{.isNumbered = datagram->command != KCP_DATA};
  switch (datagram->command) {
    case UDP_SM_SYN2: arrival.isConnected = OnSyn2(datagram->payload); break;
    case UDP_FIN:
      Write(UDP_FIN_ACK, "");
      mEndReason = FIN_ACK;
      break;
    case UDP_KEEP:
      if (datagram->payload.size() < 8)
        mEndReason = InvalidPackage;
      else
        Write(UDP_KEEP_ACK, datagram->payload.substr(0, 8));
      break;
    case UDP_DATA: arrival.loose = datagram->payload; break;
    case KCP_DATA:
      mKcp.Input(datagram->payload, now);
      // One packet may complete several messages or none, so this drains whatever is ready.
      for (std::string message; mKcp.Receive(message);) arrival.stream.push_back(std::move(message));
      break;
    default: break;
  }
  return arrival;
}

void ReliableUdp::Update(std::int64_t now) {
  mKcp.Update(now);
  // Runs before the handshake is checked, because Kcp's packets must leave in either state.
  for (const std::string& packet : mKcp.TakePackets()) Write(KCP_DATA, packet);
  if (mIsConnected) return WatchConnection(now);
  if (now - mLastSyn < kSynInterval) return;
  SendSyn(now);
  // The constructor's SYN counts as the first. Ten more follow at least 1,000 ms apart, so the
  // eleventh goes out, and the attempt ends, no sooner than 10 seconds after the start.
  if (mSyns == kMostSyns) mEndReason = SYNTimeout;
}

void ReliableUdp::WatchConnection(std::int64_t now) {
  // Receive has set mLastArrival for the SYN2 itself, so the silence is counted from the handshake
  // at the earliest.
  if (now - mLastArrival >= kLongestSilence) mEndReason = HighNetworkLatency;
  if (now - mLastKeep < kKeepInterval) return;
  mLastKeep = now;
  Write(UDP_KEEP, UnixTime());
}

void ReliableUdp::Finish() {
  for (int i = 0; i < 3; ++i) Write(UDP_FIN, "");   // nobody confirms it
}

void ReliableUdp::Write(UDPCommandType command, std::string_view payload) {
  mOut.push_back(WriteDatagram(mToServer, command, payload));
}

std::vector<std::string> ReliableUdp::TakeDatagrams() { return std::exchange(mOut, {}); }
