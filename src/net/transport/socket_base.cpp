// What all connections share: waiting, and an end that every thread notices at once.
#include "net/transport/socket_base.h"

#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>

#include "net/transport/name_lookup.h"

// Runs a connection's life on the reading thread and lets any thread end it. Run connects, calls
// Receive while the connection is open and calls OnClose last. Close moves mReason away from kOpen
// once and signals mWake, which Wait polls beside the socket.
SocketBase::SocketBase() : mWake(eventfd(0, EFD_CLOEXEC)) {}

SocketBase::~SocketBase() {
  if (mSocket >= 0) close(mSocket);
  close(mWake);
}

std::string SocketBase::LookUp(const std::string& host) {
  constexpr int kBetweenLooks = 10;   // milliseconds
  const NameLookup lookup(host);
  for (; IsOpen(); Wait(0, kBetweenLooks))
    if (const auto found = lookup.Result()) return found->empty() ? "" : found->front();
  return "";
}

bool SocketBase::OpenSocket(int type, int family) {
  mSocket = socket(family, type | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
  if (mSocket < 0) Close(NetworkDisconnectReason::InitException);
  return mSocket >= 0;
}

int SocketBase::Run(ISocketOwner& owner) {
  Connect(owner);
  while (IsOpen()) Receive(owner);
  OnClose(mReason);
  return mReason;
}

void SocketBase::Close(int reason) {
  int open = kOpen;
  if (mReason.compare_exchange_strong(open, reason)) eventfd_write(mWake, 1);
}

bool SocketBase::Wait(short events, int milliseconds) {
  // Nothing reads mWake, so once signalled it stays readable and ends later waits at once. poll
  // skips a negative descriptor, which lets LookUp wait here before there is a socket.
  pollfd waiting[] = {{mSocket, events, 0}, {mWake, POLLIN, 0}};
  return poll(waiting, 2, milliseconds) > 0 && IsOpen();
}

std::int64_t SteadyMilliseconds() {
  using namespace std::chrono;
  return duration_cast<milliseconds>(steady_clock::now().time_since_epoch()).count() + 1;
}
