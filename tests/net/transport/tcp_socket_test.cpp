// Where a TCP connection goes.
#include "net/transport/tcp_socket.h"

#include <gtest/gtest.h>
#include <netinet/in.h>
#include <unistd.h>

#include <memory>

// Ends its run as soon as the connection stands: SocketConnected sets isConnected and closes the
// socket. Connect waits for Run to return and gives 0 for a connection that was made, otherwise
// Run's reason.
struct Owner : ISocketOwner {
  explicit Owner(SocketBase& socket) : socket(socket) {}
  void SocketConnected() override {
    isConnected = true;
    socket.Close(NetworkDisconnectReason::Normal);
  }
  bool SocketRecevied(std::string, bool) override { return true; }
  SocketBase& socket;
  bool isConnected = false;
};

static int Connect(const Address& address) {
  TCPSocket socket(address);
  Owner owner(socket);
  const int reason = socket.Run(owner);
  return owner.isConnected ? 0 : reason;
}

TEST(TcpSocket, ReachesAddressesOfBothVersions) {
  sockaddr_in6 anywhere{.sin6_family = AF_INET6, .sin6_addr = in6addr_any};   // over version 4 too
  socklen_t length = sizeof anywhere;
  const int server = socket(AF_INET6, SOCK_STREAM, 0);
  if (server < 0 || bind(server, reinterpret_cast<sockaddr*>(&anywhere), length) != 0) GTEST_SKIP() << "no IPv6 here";
  // Nobody calls accept: the system completes the handshakes by itself, and a backlog of 4 holds
  // the three that should succeed.
  listen(server, 4);
  // The bind left the port at 0, so the system chose one, and getsockname tells which.
  getsockname(server, reinterpret_cast<sockaddr*>(&anywhere), &length);
  const int port = ntohs(anywhere.sin6_port);
  EXPECT_EQ(Connect({"127.0.0.1", port}), 0);
  EXPECT_EQ(Connect({"::1&&ipv6", port}), 0);
  EXPECT_EQ(Connect({"::1", port}), NetworkDisconnectReason::InitException);
  EXPECT_EQ(Connect({"localhost", port}), 0);
  EXPECT_EQ(Connect({std::string(64, 'x'), port}), NetworkDisconnectReason::InitException) << "no name is that long";
  close(server);
}
