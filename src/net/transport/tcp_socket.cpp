// Connecting, reading and writing over TCP.
#include "net/transport/tcp_socket.h"

#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <poll.h>

#include <cerrno>

using namespace NetworkDisconnectReason;
constexpr int kConnectLimit = 10'000;   // milliseconds; the system alone would try for two minutes
constexpr int kSendLimit = 30'000;      // without a single byte accepted

void TCPSocket::Connect(ISocketOwner& owner) {
  sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(static_cast<std::uint16_t>(mAddress.port))};
  if (!inet_pton(AF_INET, mAddress.ip.c_str(), &address.sin_addr)) return Close(InitException);
  if (!OpenSocket(SOCK_STREAM)) return;
  const int noDelay = 1;
  setsockopt(mSocket, IPPROTO_TCP, TCP_NODELAY, &noDelay, sizeof noDelay);
  if (connect(mSocket, reinterpret_cast<sockaddr*>(&address), sizeof address) != 0 && errno != EINPROGRESS)
    return Close(OnConnectException);
  if (!Wait(POLLOUT, kConnectLimit)) return Close(ConnectFail);
  int error = 0;
  socklen_t length = sizeof error;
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
