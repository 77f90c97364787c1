// The gateway's own frames: module 0.
#include "net/transport/gateway_channel.h"

#include <utility>

#include "net/transport/byte_util.h"

namespace {
// Runs the gateway's protocol on one stream: agrees on keys, exchanges keep-alives and passes
// other frames to the caller. Receive deciphers, splits and sorts what arrives; Queue enciphers
// what is to be sent, and TakeOutgoing collects it. Splitter and receive cipher belong to the
// receiving thread, while the sending side is shared under mLock.
enum GatewayCommand : std::uint8_t { kKeys = 0, kKeepAlive = 1, kKeepAliveResult = 2 };
}   // namespace
constexpr std::int64_t kKeepAliveInterval = 5000;
constexpr int kMaxUnanswered = 5;
constexpr std::int64_t kKeysLimit = 30'000;   // a server that never greets is none

static std::string GatewayFrame(GatewayCommand command, std::initializer_list<std::uint32_t> words) {
  std::string body;
  for (const std::uint32_t word : words) ByteUtil::Append<std::uint32_t>(body, word);
  return FrameBytes({0, command, body});
}

bool GatewayChannel::Receive(std::string bytes, const FrameHandler& handle) {
  mReceiveCipher.Works(bytes);
  mSplitter.Push(bytes);
  Frame frame;
  FrameSplitter::Result result;
  // The handler runs without the lock, so it may call Send.
  while ((result = mSplitter.Next(frame)) == FrameSplitter::kFrame)
    if (frame.module == 0)
      HandleGateway(frame);
    else
      handle(frame);
  return result != FrameSplitter::kInvalid;
}

void GatewayChannel::ReceiveLoose(std::string_view bytes, const FrameHandler& handle) {
  FrameSplitter splitter;
  splitter.Push(bytes);
  // A torn frame at the end is lost with this splitter, and module 0 is ignored here.
  for (Frame frame; splitter.Next(frame) == FrameSplitter::kFrame;)
    if (frame.module != 0) handle(frame);
}

void GatewayChannel::HandleGateway(const Frame& frame) {
  const std::lock_guard lock(mLock);
  if (frame.command == kKeys) return AgreeOnKeys(frame.body);
  // ReadAt below would throw on a shorter body.
  if (frame.body.size() < 4) return;
  if (frame.command == kKeepAlive)
    Queue(GatewayFrame(kKeepAliveResult, {ByteUtil::ReadAt<std::uint32_t>(frame.body, 0)}));
  if (frame.command == kKeepAliveResult) --mUnanswered;
}

// Only the first keys of a connection count.
void GatewayChannel::AgreeOnKeys(std::string_view keys) {
  if (mInitialized || keys.size() < 8) return;
  const auto receiveKey = ByteUtil::ReadAt<std::uint32_t>(keys, 0), sendKey = ByteUtil::ReadAt<std::uint32_t>(keys, 4);
  if (receiveKey || sendKey) {
    mReceiveCipher.Init(receiveKey);
    mSendCipher.Init(sendKey);
  }
  mInitialized = true;
  // Zero lets the next KeepAlive begin a fresh 5 seconds, however long the greeting took.
  mLastKeepAlive = 0;
  // This has to follow Init, as the answer already goes through the send cipher.
  Queue(GatewayFrame(kKeys, {receiveKey, sendKey, 0}));
}

bool GatewayChannel::Send(std::string frame) {
  const std::lock_guard lock(mLock);
  if (mInitialized) Queue(std::move(frame));
  return mInitialized;
}

void GatewayChannel::Queue(std::string frame) {
  // RC4's key stream moves on with each byte, so enciphering and appending must happen under one
  // lock.
  mSendCipher.Works(frame);
  mOutgoing.push_back(std::move(frame));
}

bool GatewayChannel::KeepAlive(std::int64_t now) {
  const std::lock_guard lock(mLock);
  if (!mLastKeepAlive) mLastKeepAlive = now;
  if (!mInitialized) return now - mLastKeepAlive < kKeysLimit;
  if (now - mLastKeepAlive < kKeepAliveInterval) return true;
  mLastKeepAlive = now;
  Queue(GatewayFrame(kKeepAlive, {static_cast<std::uint32_t>(now)}));
  // Without answers the sixth keep-alive returns false, about 30 seconds after the first call with
  // keys.
  return ++mUnanswered <= kMaxUnanswered;
}

List<std::string> GatewayChannel::TakeOutgoing() {
  const std::lock_guard lock(mLock);
  return std::exchange(mOutgoing, {});
}
