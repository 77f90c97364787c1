// One server's round trip, measured over a TCP connection of its own.
#pragma once
#include "engine/lang/thread.h"
#include "net/transport/gateway_channel.h"
#include "net/transport/tcp_socket.h"

class PingSocket : private ISocketOwner {
 public:
  explicit PingSocket(const Address& address);
  ~PingSocket();   // also ends a measurement that is under way
  bool IsOver() const { return mIsOver; }
  std::string Error() const;                           // why nothing was measured; empty as long as it may be
  float ConnectTime() const { return mConnectTime; }   // milliseconds; kNoPing: not measured
  static constexpr float kNoPing = 9999;
  const Address mAddress;

 private:
  void SocketConnected() override {}
  bool SocketRecevied(std::string bytes, bool reliable) override;
  void OnFrame(const Frame& frame);

  TCPSocket mSocket;
  GatewayChannel mChannel;
  std::chrono::steady_clock::time_point mBeginConnectTime;
  std::atomic<float> mConnectTime = kNoPing;
  std::atomic<bool> mIsOver = false;
  std::atomic<int> mEnd = NetworkDisconnectReason::Normal;
  Thread mThread;   // last: it uses all the others
};
