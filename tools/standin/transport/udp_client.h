// A stand-in server's client over reliable UDP.
#pragma once
#include "tools/standin/transport/listener.h"
#include "tools/standin/transport/udp_peer.h"

namespace standin {

// A session whose outgoing stream goes into mPeer and leaves as datagrams on a later Tick, while
// Takes tells the caller whether an arriving datagram belonged to this client.
class UdpClient : public ServedClient {
 public:
  UdpClient(Listener& listener, const Syn& syn, const sockaddr_in& address);
  void Tick();
  bool Takes(const std::string& bytes, const sockaddr_in& sender) override;

 private:
  void SendStream(std::string bytes) override { mPeer.Send(bytes); }
  void Close() override;
  void SendDatagrams();
  UdpPeer mPeer;
  sockaddr_in mAddress;
};

}   // namespace standin
