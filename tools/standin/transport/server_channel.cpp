// Keys and gateway frames, seen from the server.
#include "tools/standin/transport/server_channel.h"

#include <random>

#include "net/transport/byte_util.h"

namespace standin {

// Runs the server's half of one stream: Begin sends two keys in clear, the client has to give them
// back, and from then on frames pass both ways. Incoming bytes go through the cipher, then the
// splitter, then to HandleGateway or `received`. Until the keys are back, mIsReady refuses frames
// of other modules and holds back KeepAlive.
static std::string Words(std::initializer_list<std::uint32_t> words) {
  std::string bytes;
  for (const std::uint32_t word : words) ByteUtil::Append<std::uint32_t>(bytes, word);
  return bytes;
}

ServerChannel::ServerChannel(bool cipher, bool answersKeepAlive, Events events)
    : mAnswersKeepAlive(answersKeepAlive), mEvents(std::move(events)) {
  std::random_device random;
  if (!cipher) return;
  mReceiveKey = random() | 1;
  mSendKey = random() | 1;   // 0 would mean in clear
  // The client's answer to Begin is deciphered already, so this direction starts here; the other
  // one waits for that answer.
  mFromClient.Init(mSendKey);
}

void ServerChannel::Begin() { mEvents.send(FrameBytes({0, 0, Words({mReceiveKey, mSendKey})})); }

bool ServerChannel::Receive(std::string bytes) {
  mFromClient.Works(bytes);
  mSplitter.Push(bytes);
  ::Frame frame;
  FrameSplitter::Result result;
  while ((result = mSplitter.Next(frame)) == FrameSplitter::kFrame) {
    if (frame.module == 0 ? !HandleGateway(frame) : !mIsReady) return false;
    if (frame.module) mEvents.received(frame);
  }
  // Half a frame is no error: it stays in the splitter until more bytes come.
  return result != FrameSplitter::kInvalid;
}

bool ServerChannel::HandleGateway(const ::Frame& frame) {
  if (!mIsReady) {
    if (frame.command != 0 || frame.body != Words({mReceiveKey, mSendKey, 0})) return false;
    if (mReceiveKey) mToClient.Init(mReceiveKey);
    // Set before ready() runs, so that KeepAlive already works within that callback.
    mIsReady = true;
    mEvents.ready();
  } else if (frame.command == 1 && mAnswersKeepAlive) {
    Send(FrameBytes({0, 2, frame.body}));
  } else if (frame.command == 2 && mEvents.alive) {
    mEvents.alive();
  }
  return true;
}

void ServerChannel::Send(std::string bytes) {
  mToClient.Works(bytes);
  mEvents.send(std::move(bytes));
}

bool ServerChannel::KeepAlive(std::uint32_t stamp) {
  if (mIsReady) Send(FrameBytes({0, 1, Words({stamp})}));
  return mIsReady;
}

}   // namespace standin
