// Between the peer's protocol and the listener's socket.
#include "tools/standin/transport/udp_client.h"

#include "net/transport/socket_base.h"

namespace standin {

// Ties a UdpPeer, which knows only datagrams and time, to the listener's socket and the session.
// Takes feeds it what arrives and passes the stream on; Tick gives it the time every 5 ms and
// sends what it has queued.
UdpClient::UdpClient(Listener& listener, const Syn& syn, const sockaddr_in& address)
    : ServedClient(listener), mPeer(syn, SteadyMilliseconds()), mAddress(address) {}

bool UdpClient::Takes(const std::string& bytes, const sockaddr_in& sender) {
  const UdpPeer::Arrival arrival = mPeer.Receive(bytes, SteadyMilliseconds());
  if (!arrival.isAccepted) return false;
  // Later datagrams go to wherever the last accepted one came from.
  mAddress = sender;
  if (arrival.isFirst) Begin();
  for (const std::string& piece : arrival.stream) OnStream(piece);
  return true;
}

void UdpClient::Tick() {
  mPeer.Update(SteadyMilliseconds());
  SendDatagrams();
  // Checked after sending, so the last answers still leave; no further Tick is planned then.
  if (mPeer.IsOver()) return Cut();
  mListener.mLoop.At(SteadyMilliseconds() + 5, IfStillThere([this] { Tick(); }));
}

void UdpClient::Close() {
  mPeer.Finish();
  // Finish only queues its datagrams, so they have to be sent here.
  SendDatagrams();
}

void UdpClient::SendDatagrams() {
  for (const std::string& datagram : mPeer.TakeDatagrams()) mListener.SendUdp(datagram, mAddress);
}

}   // namespace standin
