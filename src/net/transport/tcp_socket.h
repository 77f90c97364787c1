// A session's TCP connection.
#pragma once
#include "net/transport/socket_base.h"

// Carries a session's stream over TCP; the reading thread sets the atomic mIsConnected after the
// handshake, and Send on the writing thread checks it.
class TCPSocket : public SocketBase {
 public:
  explicit TCPSocket(Address address) : mAddress(std::move(address)) {}
  void Send(std::string_view stream) override;

 private:
  void Connect(ISocketOwner& owner) override;
  void Receive(ISocketOwner& owner) override;
  void OnClose(int reason) override;
  const Address mAddress;
  std::atomic<bool> mIsConnected = false;
};
