// The client's end of one reliable stream, whatever carries it: keys, cipher, keep-alive, frames. Bytes and time go in,
// bytes and frames come out. One thread receives, any thread may send.
#pragma once
#include <functional>
#include <mutex>

#include "engine/lang/list.h"
#include "net/transport/frame.h"
#include "net/transport/rc4.h"

class GatewayChannel {
 public:
  using FrameHandler = std::function<void(const Frame&)>;
  // Answers the gateway's own frames and hands on the others. False: the stream holds something that is no frame.
  bool Receive(std::string bytes, const FrameHandler& handle);
  static void ReceiveLoose(std::string_view bytes,
                           const FrameHandler& handle);            // whole frames beside the stream, in clear
  const Frame& LastHead() const { return mSplitter.LastHead(); }   // receiving thread

  bool Send(std::string frame);       // false while the keys are not agreed: the frame is dropped
  bool KeepAlive(std::int64_t now);   // milliseconds, now and then; false: the server stopped answering
  // Frames, enciphered in the order of sending. Over reliable UDP each is a message by itself: servers read it as one.
  List<std::string> TakeOutgoing();

 private:
  void HandleGateway(const Frame& frame);
  void AgreeOnKeys(std::string_view keys);
  void Queue(std::string frame);   // the lock is held

  FrameSplitter mSplitter;
  RC4 mReceiveCipher;

  std::mutex mLock;   // guards all below
  bool mInitialized = false;
  RC4 mSendCipher;
  List<std::string> mOutgoing;
  std::int64_t mLastKeepAlive = 0;   // 0: the first is 5 s away
  int mUnanswered = 0;
};
