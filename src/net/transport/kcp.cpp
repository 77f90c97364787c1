// Numbering, acknowledging and sending again.
#include "net/transport/kcp.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "net/transport/byte_util.h"

// Turns messages into numbered segments and back. Send cuts them into mWaiting; a flush moves them
// to mUnderway as the peer's window allows, where they stay until Input sees them acknowledged.
// Arriving segments go through mEarly into mArrived, from which Receive joins whole messages.
// Update paces the flushes, and their output collects in mPackets until TakePackets. There is no
// lock, so callers must not overlap.
constexpr std::uint32_t kSendWindow = 256, kReceiveWindow = 2048;
// Between two flushes, in milliseconds like all here. With 20, a fifth of the packets lost and 250 ms of way, answers
// come a quarter sooner, for two and a half times the packets.
constexpr std::int64_t kInterval = 100;
constexpr std::int64_t kLeastPatience = 50, kMostPatience = 60'000;
constexpr std::int64_t kFirstAsking = 7'000, kLastAsking = 120'000;
constexpr int kOvertakenLimit = 2;   // then a segment counts as lost...
constexpr int kFastResends = 5;      // ...but only so often

// Fragments count down to 0: 1000 bytes become pieces of 458, 458 and 84 with fragments 2, 1 and
// 0. An empty message sends nothing.
void Kcp::Send(std::string_view message) {
  while (!message.empty()) {
    std::string_view piece = message.substr(0, kLongestMessage);
    message.remove_prefix(piece.size());
    for (auto left = (piece.size() - 1) / kSegment + 1; left-- > 0;
         piece.remove_prefix(std::min(kSegment, piece.size())))
      mWaiting.push_back({static_cast<std::uint8_t>(left), std::string(piece.substr(0, kSegment))});
  }
}

Kcp::Head Kcp::ReadHead(std::string_view packet) {
  std::size_t at = 0;
  Head head;
  head.conversation = ByteUtil::Read<std::uint32_t>(packet, at);
  head.command = ByteUtil::Read<std::uint8_t>(packet, at);
  head.fragment = ByteUtil::Read<std::uint8_t>(packet, at);
  head.window = ByteUtil::Read<std::uint16_t>(packet, at);
  head.time = ByteUtil::Read<std::uint32_t>(packet, at);
  head.number = ByteUtil::Read<std::uint32_t>(packet, at);
  head.next = ByteUtil::Read<std::uint32_t>(packet, at);
  head.length = ByteUtil::Read<std::uint32_t>(packet, at);
  return head;
}

// A packet may hold several segments; those before a damaged one have already taken effect when
// this returns false.
bool Kcp::Input(std::string_view packet, std::int64_t now) {
  std::uint32_t latest = 0;
  bool acknowledges = false;
  while (packet.size() >= kHead) {
    const Head head = ReadHead(packet);
    packet.remove_prefix(kHead);
    if (head.conversation != mConversation || head.length > packet.size()) return false;
    if (head.command < kPush || head.command > kTellWindow) return false;
    mPeerWindow = head.window;
    // Each head confirms all numbers before next, which makes up for lost single acknowledgements.
    mUnderway.erase(mUnderway.begin(), mUnderway.lower_bound(head.next));
    if (head.command == kPush) OnPush(head, packet.substr(0, head.length));
    if (head.command == kAskWindow) mTellsWindow = true;
    if (head.command == kAck) {
      OnAcknowledged(head.number, head.time, now);
      latest = std::max(latest, head.number);
      acknowledges = true;
    }
    packet.remove_prefix(head.length);
  }
  // Counts once for the whole packet, after its acknowledged segments are gone: 5, 7 and 8
  // together overtake a missing 6 once.
  if (acknowledges) OnOvertaken(latest);
  return packet.empty();
}

void Kcp::OnAcknowledged(std::uint32_t number, std::uint32_t time, std::int64_t now) {
  mUnderway.erase(number);
  // An acknowledgement echoes the time of the sending it answers, so resends do not distort the
  // measurement. Unsigned subtraction survives the wrap at 32 bits.
  const auto roundTrip = static_cast<std::int32_t>(static_cast<std::uint32_t>(now) - time);
  if (roundTrip >= 0) MeasureRoundTrip(roundTrip);
}

void Kcp::MeasureRoundTrip(std::int64_t milliseconds) {
  // A first 200 gives a deviation of 100 and a patience of 200 + 400 = 600. Then 280 gives (300 +
  // 80) / 4 = 95, (1400 + 280) / 8 = 210 and a patience of 590.
  if (!mRoundTrip) {
    mRoundTrip = milliseconds;
    mDeviation = milliseconds / 2;
  } else {
    mDeviation = (3 * mDeviation + std::abs(milliseconds - mRoundTrip)) / 4;
    mRoundTrip = std::max<std::int64_t>(1, (7 * mRoundTrip + milliseconds) / 8);
  }
  // At least one interval is added, since acknowledgements wait for a flush.
  mPatience = std::clamp(mRoundTrip + std::max(kInterval, 4 * mDeviation), kLeastPatience, kMostPatience);
}

void Kcp::OnOvertaken(std::uint32_t latest) {
  for (auto segment = mUnderway.begin(); segment != mUnderway.lower_bound(latest); ++segment)
    ++segment->second.overtaken;
}

// Known ones are acknowledged again: the first acknowledgement may be lost.
void Kcp::OnPush(const Head& head, std::string_view bytes) {
  // Nothing is kept beyond the window, so it must not be acknowledged either.
  if (head.number >= mNextToArrive + kReceiveWindow) return;
  mAcknowledgements.push_back({head.number, head.time});
  if (head.number >= mNextToArrive) mEarly.try_emplace(head.number, Segment{head.fragment, std::string(bytes)});
  // With 6 and 7 early, the arrival of 5 moves all three and makes 8 the next.
  while (!mEarly.empty() && mEarly.begin()->first == mNextToArrive && FreeWindow() > 0) {
    mArrived.push_back(std::move(mEarly.begin()->second));
    mEarly.erase(mEarly.begin());
    ++mNextToArrive;
  }
}

bool Kcp::Receive(std::string& message) {
  // A front segment with fragment 2 needs two more behind it.
  if (mArrived.empty() || mArrived.size() <= mArrived.front().fragment) return false;
  const bool wasFull = FreeWindow() == 0;
  message.clear();
  for (std::size_t left = mArrived.front().fragment + 1; left-- > 0; mArrived.pop_front())
    message += mArrived.front().bytes;
  // A sender that saw a window of 0 numbers nothing new until it hears of room.
  mTellsWindow |= wasFull;
  return true;
}

std::uint16_t Kcp::FreeWindow() const {
  return static_cast<std::uint16_t>(kReceiveWindow - std::min<std::size_t>(kReceiveWindow, mArrived.size()));
}

void Kcp::Update(std::int64_t now) {
  if (now < mNextFlush) return;
  mNextFlush = now + kInterval;
  Flush(now);
}

void Kcp::Flush(std::int64_t now) {
  for (const Acknowledgement& arrived : std::exchange(mAcknowledgements, {}))
    Write(kAck, arrived.number, arrived.time, {});
  AskForWindow(now);
  if (std::exchange(mTellsWindow, false)) Write(kTellWindow, 0, 0, {});
  SendSegments(now);
}

// The other end tells when it has room again; should that get lost, it is asked.
void Kcp::AskForWindow(std::int64_t now) {
  if (mPeerWindow > 0) {
    mAskingInterval = 0;
  } else if (!mAskingInterval) {
    mAskingInterval = kFirstAsking;
    mNextAsking = now + mAskingInterval;
  } else if (now >= mNextAsking) {
    // The first asking comes after 7 seconds, the next 10.5 later, then 15.75, up to 120.
    mAskingInterval = std::min(mAskingInterval * 3 / 2, kLastAsking);
    mNextAsking = now + mAskingInterval;
    Write(kAskWindow, 0, 0, {});
  }
}

void Kcp::SendSegments(std::int64_t now) {
  const std::uint32_t oldest = mUnderway.empty() ? mNextToSend : mUnderway.begin()->first;
  // The window counts from the oldest unacknowledged number: if that is 10 and the peer has room
  // for 4, 13 is the last to go.
  for (; !mWaiting.empty() && mNextToSend < oldest + std::min(kSendWindow, mPeerWindow); mWaiting.pop_front())
    mUnderway.emplace(mNextToSend++, std::move(mWaiting.front()));
  for (auto& [number, segment] : mUnderway)
    if (IsDue(segment, now, mPatience)) Write(kPush, number, static_cast<std::uint32_t>(now), segment);
}

// Patience grows by half at each timeout, say 600, 900, 1350, but not when a segment goes again
// for being overtaken. After six sendings only the clock counts.
bool Kcp::IsDue(Segment& segment, std::int64_t now, std::int64_t patience) {
  if (segment.sendings == 0)
    segment.patience = patience;
  else if (now >= segment.resendAt)
    segment.patience += segment.patience / 2;
  else if (segment.overtaken < kOvertakenLimit || segment.sendings > kFastResends)
    return false;
  segment.overtaken = 0;
  ++segment.sendings;
  segment.resendAt = now + segment.patience;
  return true;
}

void Kcp::Write(Command command, std::uint32_t number, std::uint32_t time, const Segment& segment) {
  // A full segment fills a packet alone, 458 + 24 = 482; of bare heads 20 fit.
  if (mPackets.empty() || mPackets.back().size() + kHead + segment.bytes.size() > kMtu) mPackets.emplace_back();
  std::string& packet = mPackets.back();
  ByteUtil::Append<std::uint32_t>(packet, mConversation);
  ByteUtil::Append<std::uint8_t>(packet, command);
  ByteUtil::Append<std::uint8_t>(packet, segment.fragment);
  ByteUtil::Append<std::uint16_t>(packet, FreeWindow());
  ByteUtil::Append<std::uint32_t>(packet, time);
  ByteUtil::Append<std::uint32_t>(packet, number);
  ByteUtil::Append<std::uint32_t>(packet, mNextToArrive);
  ByteUtil::Append<std::uint32_t>(packet, static_cast<std::uint32_t>(segment.bytes.size()));
  packet += segment.bytes;
}

// Packets are not kept here; a lost push is written anew from mUnderway.
std::vector<std::string> Kcp::TakePackets() { return std::exchange(mPackets, {}); }
