// Connecting, reading and writing over TCP.
#include "net/transport/tcp_socket.h"

#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <poll.h>

#include <cerrno>
#include <optional>

using namespace NetworkDisconnectReason;
// Moves a session's stream over a nonblocking TCP socket. On the reading thread Connect finds the
// address and waits for the handshake, then Receive hands on bytes as they come. On the writing
// thread Send holds its caller until all bytes are accepted or the connection closes. mIsConnected
// joins the two: it is set once the handshake has succeeded, and before that Send returns without
// writing.
constexpr int kConnectLimit = 10'000;   // milliseconds; the system alone would try for two minutes
constexpr int kSendLimit = 30'000;      // without a single byte accepted

// None when it isn't numeric.
static std::optional<sockaddr_storage> ReadAddress(const Address& address) {
  sockaddr_storage read{};
  auto& version4 = reinterpret_cast<sockaddr_in&>(read);
  auto& version6 = reinterpret_cast<sockaddr_in6&>(read);
  // In "::1&&ipv6" the mark is at 3, so the number parsed below is "::1". Without a mark, npos
  // takes the whole text.
  const std::size_t mark = address.ip.find("&&ipv6");
  read.ss_family = mark == std::string::npos ? AF_INET : AF_INET6;
  version4.sin_port = htons(static_cast<std::uint16_t>(address.port));   // the same place in both
  void* const number = read.ss_family == AF_INET ? static_cast<void*>(&version4.sin_addr) : &version6.sin6_addr;
  if (!inet_pton(read.ss_family, address.ip.substr(0, mark).c_str(), number)) return {};
  return read;
}

void TCPSocket::Connect(ISocketOwner& owner) {
  const auto address = ReadAddress({LookUp(mAddress.ip), mAddress.port});
  if (!address) return Close(InitException);
  if (!OpenSocket(SOCK_STREAM, address->ss_family)) return;
  const int noDelay = 1;
  setsockopt(mSocket, IPPROTO_TCP, TCP_NODELAY, &noDelay, sizeof noDelay);
  if (connect(mSocket, reinterpret_cast<const sockaddr*>(&*address), sizeof *address) != 0 && errno != EINPROGRESS)
    return Close(OnConnectException);
  if (!Wait(POLLOUT, kConnectLimit)) return Close(ConnectFail);
  int error = 0;
  socklen_t length = sizeof error;
  // A failed handshake makes the socket writable too, so only SO_ERROR tells success from failure.
  getsockopt(mSocket, SOL_SOCKET, SO_ERROR, &error, &length);
  if (error) return Close(OnConnectException);
  mIsConnected = true;
  owner.SocketConnected();
}

void TCPSocket::Receive(ISocketOwner& owner) {
  if (!Wait(POLLIN, -1)) return;
  char buffer[16384];
  const ssize_t count = recv(mSocket, buffer, sizeof buffer, 0);
  if (count == 0)
    Close(ZeroSize);
  else if (count > 0 && !owner.SocketRecevied(std::string(buffer, count), true))
    Close(InvalidPackage);
  else if (count < 0 && errno != EAGAIN && errno != EINTR)
    Close(OnReceiveException);
}

void TCPSocket::Send(std::string_view stream) {
  while (!stream.empty() && mIsConnected && IsOpen()) {
    const ssize_t count = send(mSocket, stream.data(), stream.size(), MSG_NOSIGNAL);
    // The system may take only part of the stream; the rest goes round again. Each wait has the
    // full kSendLimit, so a slow peer that keeps accepting bytes isn't cut off.
    if (count > 0)
      stream.remove_prefix(count);
    else if (errno != EAGAIN && errno != EINTR && errno != ENOBUFS)
      Close(SendSocketException);
    else if (!Wait(POLLOUT, kSendLimit))
      Close(SendRetryError);
  }
}

// The peer hears of the end although the writing thread may still hold the descriptor.
void TCPSocket::OnClose(int) {
  if (mSocket >= 0) shutdown(mSocket, SHUT_RDWR);
}
