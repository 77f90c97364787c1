// The servers obey whoever talks to them: it must be the player.
#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <httplib.h>
#include <sys/fsuid.h>
#include <sys/socket.h>
#include <unistd.h>

#include "tools/standin/servers/host/standin.h"
#include "tools/standin/transport/neighbours.h"
#include "tools/standin/transport/transport.h"

// Puts the question of who is calling to real sockets and HTTP requests. One test connects to a
// listening Transport and looks for a greeting; two hand IsOfOtherUser a peer's address, the local
// port and the protocol; the last posts to the servers with a browser's headers. The cases with a
// second user need root and are skipped without it.
TEST(Neighbours, OtherUsersAreRefused) {
  constexpr uid_t kNobody = 65534;
  if (getuid() != 0) GTEST_SKIP() << "only root can be somebody else";
  standin::Transport transport;
  auto& server = transport.Listen({}, {});
  const sockaddr_in address{
      .sin_family = AF_INET, .sin_port = htons(server.Port()), .sin_addr = {htonl(INADDR_LOOPBACK)}};
  for (const uid_t user : {uid_t(0), kNobody}) {
    // Linux gives a socket to the filesystem user id its thread has as socket() is called, so the
    // id changes for that call alone.
    setfsuid(user);   // whose the socket is
    const int client = socket(AF_INET, SOCK_STREAM, 0);
    setfsuid(0);
    ASSERT_EQ(connect(client, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
    char greeting;
    // The kernel lets even a stranger connect, so refusal shows in reading: a greeting gives 1, a
    // closed connection 0, an error -1.
    EXPECT_EQ(recv(client, &greeting, 1, 0) == 1, user == 0);
    close(client);
  }
}

TEST(Neighbours, WhoHasGoneIsNobodysFriend) {
  const int server = socket(AF_INET, SOCK_STREAM, 0), client = socket(AF_INET, SOCK_STREAM, 0);
  sockaddr_in here{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}}, own{};
  socklen_t length = sizeof here;
  ASSERT_EQ(bind(server, reinterpret_cast<const sockaddr*>(&here), length), 0);
  getsockname(server, reinterpret_cast<sockaddr*>(&here), &length);
  listen(server, 1);
  ASSERT_EQ(connect(client, reinterpret_cast<const sockaddr*>(&here), length), 0);
  getsockname(client, reinterpret_cast<sockaddr*>(&own), &length);
  EXPECT_FALSE(standin::IsOfOtherUser(own, ntohs(here.sin_port), "tcp"));
  close(client);   // what it has said can be read still, and the system calls it root's
  // True is expected though root may be running this: user 0 on a closed socket must not pass for
  // the owner.
  EXPECT_TRUE(standin::IsOfOtherUser(own, ntohs(here.sin_port), "tcp"));
  close(server);
  EXPECT_TRUE(standin::IsOfOtherUser(own, ntohs(here.sin_port), "tcp")) << "he is in no list any more";

  const int datagrams = socket(AF_INET, SOCK_DGRAM, 0);
  sockaddr_in far{.sin_family = AF_INET, .sin_port = htons(9), .sin_addr = {htonl(0xC0000201)}};   // nothing is sent
  // Connecting a datagram socket makes the kernel choose a route and thereby the local address
  // read next. Without a route this part is left out.
  if (connect(datagrams, reinterpret_cast<const sockaddr*>(&far), sizeof far) == 0) {
    getsockname(datagrams, reinterpret_cast<sockaddr*>(&own), &length);
    close(datagrams);
    EXPECT_TRUE(standin::IsOfOtherUser(own, 7, "udp")) << "this machine has other addresses, too";
  }
}

TEST(Neighbours, WhoseADatagramIsItsPortTells) {
  constexpr uid_t kNobody = 65534;
  constexpr std::uint16_t kOurs = 9;
  if (getuid() != 0) GTEST_SKIP() << "only root can be somebody else";
  // 0 leaves the socket unconnected, 7 connects it elsewhere, 9 to the port asked about: in all
  // six cases the user alone must decide.
  for (const uid_t user : {uid_t(0), kNobody})
    for (const std::uint16_t connectedTo : {0, 7, int(kOurs)}) {
      setfsuid(user);
      const int client = socket(AF_INET, SOCK_DGRAM, 0);
      setfsuid(0);
      sockaddr_in own{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}}, other = own;
      socklen_t length = sizeof own;
      ASSERT_EQ(bind(client, reinterpret_cast<const sockaddr*>(&own), length), 0);
      getsockname(client, reinterpret_cast<sockaddr*>(&own), &length);
      other.sin_port = htons(connectedTo);
      if (connectedTo) connect(client, reinterpret_cast<const sockaddr*>(&other), sizeof other);
      EXPECT_EQ(standin::IsOfOtherUser(own, kOurs, "udp"), user != 0) << connectedTo;
      close(client);
      EXPECT_TRUE(standin::IsOfOtherUser(own, kOurs, "udp")) << "it's gone";
    }
}

TEST(Neighbours, PagesOfTheWebGiveNoOrders) {
  const standin::Standin servers({.launcher = "{}"});
  const std::string own = servers.LauncherUrl();
  httplib::Client browser(own);
  // Neither header is required, but either one alone, if it names another site, is enough for 403.
  const struct {
    httplib::Headers headers;
    int status;
  } cases[] = {{{}, 200},
               {{{"Origin", own}, {"Sec-Fetch-Site", "same-origin"}}, 200},
               {{{"Origin", "https://elsewhere.example"}}, 403},
               {{{"Sec-Fetch-Site", "cross-site"}}, 403}};
  for (const auto& [headers, status] : cases) {
    const auto answer = browser.Post("/", headers, "", "text/plain");
    ASSERT_TRUE(answer);
    EXPECT_EQ(answer->status, status);
  }
}
