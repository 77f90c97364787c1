// A session's reliable-UDP connection on a real socket.
#pragma once
#include <netinet/in.h>

#include <mutex>

#include "net/transport/reliable_udp.h"

class KCPClient : public SocketBase {
 public:
  KCPClient(Address address, bool encrypts);
  void Send(std::string_view stream) override;
  void Update() override;

 private:
  void Connect(ISocketOwner& owner) override;
  void Receive(ISocketOwner& owner) override;
  void OnClose(int reason) override;
  void HandOn(const ReliableUdp::Arrival& arrival, ISocketOwner& owner);
  void SendDatagrams();   // the lock is held

  const Address mAddress;
  std::mutex mLock;   // guards the two below
  ReliableUdp mConnection;
  sockaddr_in mServer{.sin_family = AF_INET};   // follows the server when its address changes
};
