// The server's end of one reliable stream: draws the keys, deciphers, splits, answers keep-alives.
#pragma once
#include <functional>

#include "net/transport/frame.h"
#include "net/transport/rc4.h"

namespace standin {

class ServerChannel {
 public:
  struct Events {
    std::function<void(std::string)> send;   // bytes for the client
    std::function<void()> ready;             // the client gave the keys back
    std::function<void(const ::Frame&)> received;
    std::function<void()> alive = {};   // an answer to KeepAlive, in their order
  };
  ServerChannel(bool cipher, bool answersKeepAlive, Events events);
  void Begin();                      // the server speaks first
  bool Receive(std::string bytes);   // false: no frames, or the wrong keys
  void Send(std::string bytes);
  bool KeepAlive(std::uint32_t stamp);   // false: not yet

 private:
  bool HandleGateway(const ::Frame& frame);
  const bool mAnswersKeepAlive;
  const Events mEvents;
  std::uint32_t mReceiveKey = 0, mSendKey = 0;   // as the client calls them
  bool mIsReady = false;
  RC4 mToClient, mFromClient;
  FrameSplitter mSplitter;
};

}   // namespace standin
