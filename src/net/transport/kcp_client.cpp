// Datagrams from and to the network.
#include "net/transport/kcp_client.h"

#include <arpa/inet.h>
#include <poll.h>

#include <cerrno>

using namespace NetworkDisconnectReason;

// Carries one ReliableUdp connection over a real UDP socket. ReliableUdp turns datagrams and clock
// readings into events and new datagrams, while the methods here do the socket work. The reading
// thread runs Connect, Receive and OnClose; the writing thread calls Send and Update. Both sides
// need mConnection and mServer, so they take mLock around them, and the owner hears of arrivals
// only after it is released.
KCPClient::KCPClient(Address address, bool encrypts)
    : mAddress(std::move(address)), mConnection(SteadyMilliseconds(), encrypts) {
  mServer.sin_port = htons(static_cast<std::uint16_t>(mAddress.port));
}

void KCPClient::Connect(ISocketOwner&) {
  const std::string host = LookUp(mAddress.ip);
  const std::lock_guard lock(mLock);
  if (!inet_pton(AF_INET, host.c_str(), &mServer.sin_addr)) return Close(InitException);
  if (OpenSocket(SOCK_DGRAM)) SendDatagrams();
}

void KCPClient::Receive(ISocketOwner& owner) {
  if (!Wait(POLLIN, -1)) return;
  char buffer[kLongestDatagram + 1];   // longer ones are cut, and then refused
  sockaddr_in sender;
  socklen_t length = sizeof sender;
  const ssize_t count = recvfrom(mSocket, buffer, sizeof buffer, 0, reinterpret_cast<sockaddr*>(&sender), &length);
  if (count <= 0 || count > ssize_t{kLongestDatagram}) return;   // errors report that the server was not there yet
  ReliableUdp::Arrival arrival;
  {
    const std::lock_guard lock(mLock);
    arrival = mConnection.Receive(std::string(buffer, count), SteadyMilliseconds());
    // Later datagrams go to whoever sent this one. KCP_DATA leaves isNumbered false, and so does a
    // datagram that ReadDatagram rejects, so neither moves the address.
    if (arrival.isNumbered) mServer = sender;
    if (mConnection.EndReason()) Close(*mConnection.EndReason());
  }
  HandOn(arrival, owner);
}

void KCPClient::HandOn(const ReliableUdp::Arrival& arrival, ISocketOwner& owner) {
  if (arrival.isConnected) owner.SocketConnected();
  if (!arrival.loose.empty()) owner.SocketRecevied(arrival.loose, false);
  for (const std::string& bytes : arrival.stream)
    if (!owner.SocketRecevied(bytes, true)) return Close(InvalidPackage);
}

void KCPClient::Send(std::string_view stream) {
  const std::lock_guard lock(mLock);
  mConnection.Send(stream);
}

void KCPClient::Update() {
  const std::lock_guard lock(mLock);
  // Connect opens the socket under the same lock. Until then the SYN queued by the connection's
  // constructor waits.
  if (mSocket < 0) return;
  mConnection.Update(SteadyMilliseconds());
  SendDatagrams();
  if (mConnection.EndReason()) Close(*mConnection.EndReason());
}

void KCPClient::SendDatagrams() {
  for (const std::string& datagram : mConnection.TakeDatagrams())   // one that finds no room is as good as lost
    sendto(mSocket, datagram.data(), datagram.size(), MSG_NOSIGNAL, reinterpret_cast<sockaddr*>(&mServer),
           sizeof mServer);
}

void KCPClient::OnClose(int reason) {
  const std::lock_guard lock(mLock);
  // Finish only queues its FINs, so it must come before the flush. For other reasons the flush
  // still sends what is left, such as the FIN_ACK that answers the server's FIN.
  if (reason == Normal) mConnection.Finish();
  SendDatagrams();
}
