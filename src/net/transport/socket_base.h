// One connection of a session, from its opening to its end: never opened twice. One thread reads, another writes, any
// may close.
#pragma once
#include <sys/socket.h>

#include <atomic>
#include <cstdint>
#include <string>
#include <string_view>

// Why a connection ended, as logs and reports carry it.
namespace NetworkDisconnectReason {
enum : int {
  Normal = 0,
  InitException = 1,
  ConnectFail = 2,
  OnConnectException = 3,
  ZeroSize = 4,
  OnReceiveException = 5,
  InvalidPackage = 6,
  CreateKCPFail = 7,
  FIN_ACK = 8,
  SendSocketException = 9,
  SendException = 10,
  SYNTimeout = 11,
  HighNetworkLatency = 12,
  KeepActiveTimeout = 13,
  SendPackageLengthOverflow = 14,
  SendThreadException = 15,
  SendRetryError = 16,
  ReceiveDataInvalid = 17,
  ServerErrorStartNumber = 100,   // plus the server's own number
};
}

// "10.1.1.1", "play.example", or "::1&&ipv6" for TCP over IPv6.
struct Address {
  std::string ip;
  int port = 0;
  auto operator<=>(const Address&) const = default;
};

// What a connection tells its session, on the reading thread.
class ISocketOwner {
 public:
  virtual ~ISocketOwner() = default;
  virtual void SocketConnected() = 0;
  virtual bool SocketRecevied(std::string bytes, bool reliable) = 0;   // false: refused, the connection ends
};

class SocketBase {
 public:
  SocketBase();
  SocketBase(const SocketBase&) = delete;
  virtual ~SocketBase();          // only here the descriptors close: their numbers get reused
  int Run(ISocketOwner& owner);   // reading thread: connects, reads until the end, tells why
  void Close(int reason);         // the first reason counts
  bool IsOpen() const { return mReason == kOpen; }

  // Writing thread.
  virtual void Send(std::string_view stream) = 0;   // a frame, the next of the reliable stream
  virtual void Update() {}                          // every few milliseconds

 protected:
  virtual void Connect(ISocketOwner& owner) = 0;   // each returns early once closed
  virtual void Receive(ISocketOwner& owner) = 0;
  virtual void OnClose(int) {}                   // reading thread, last of all
  std::string LookUp(const std::string& host);   // numeric; empty: there is no such host, or closed meanwhile
  bool OpenSocket(int type, int family = AF_INET);
  bool Wait(short events, int milliseconds);   // true: the socket is ready; false: time is up, or closed

  int mSocket = -1;

 private:
  static constexpr int kOpen = -1;
  std::atomic<int> mReason = kOpen;
  int mWake;   // readable once closed
};

std::int64_t SteadyMilliseconds();   // never jumps, never 0
