// Reading, writing and holding back.
#include "tools/standin/transport/tcp_client.h"

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include "net/transport/socket_base.h"

namespace standin {

// Moves a client's bytes between its socket and the session, each direction through a DelayLine of
// its own. Read feeds mIn, which ends in OnStream; SendStream feeds mOut, which ends in mUnsent
// and Write. Tick drives both lines and repeats writes that the socket refused.
void DelayLine::Carry(std::string bytes) {
  const Weather& weather = mListener.mSettings.weather;
  mPieces.push_back({SteadyMilliseconds() + weather.delay.count(), std::move(bytes)});
  if (!weather.delay.count()) Deliver();
}

void DelayLine::Deliver() {
  // Only the front is looked at, which keeps the order: after the delay drops, a piece due at 1050
  // still waits behind one due at 1100. Silence leaves the pieces queued.
  while (!mPieces.empty() && !mListener.mSettings.weather.silent && mPieces.front().due <= SteadyMilliseconds()) {
    std::string bytes = std::move(mPieces.front().bytes);
    mPieces.pop_front();
    mArrive(std::move(bytes));
  }
}

TcpClient::TcpClient(Listener& listener, int socket)
    : ServedClient(listener),
      mSocket(socket),
      mIn(listener, [this](std::string bytes) { OnStream(std::move(bytes)); }),
      mOut(listener, [this](std::string bytes) {
        mUnsent += bytes;
        Write();
      }) {
  const int noDelay = 1;
  setsockopt(mSocket, IPPROTO_TCP, TCP_NODELAY, &noDelay, sizeof noDelay);
}

TcpClient::~TcpClient() { Close(); }

void TcpClient::Start() {
  mListener.mLoop.Watch(mSocket, [this] { Read(); });
  Tick();
  Begin();
}

void TcpClient::Tick() {
  mIn.Deliver();
  mOut.Deliver();
  Write();
  mListener.mLoop.At(SteadyMilliseconds() + 2, IfStillThere([this] { Tick(); }));
}

void TcpClient::Read() {
  char buffer[16384];
  const ssize_t count = recv(mSocket, buffer, sizeof buffer, MSG_DONTWAIT);
  // 0 means that the other side has closed; EAGAIN only that nothing is there yet.
  if (count > 0)
    mIn.Carry(std::string(buffer, count));
  else if (count == 0 || errno != EAGAIN)
    Cut();
}

void TcpClient::Write() {
  while (!mUnsent.empty() && mSocket >= 0) {
    const ssize_t count = send(mSocket, mUnsent.data(), mUnsent.size(), MSG_DONTWAIT | MSG_NOSIGNAL);
    // What a full socket didn't take stays in mUnsent for the next Tick.
    if (count <= 0) return;
    mUnsent.erase(0, count);
  }
}

void TcpClient::Close() {
  if (mSocket < 0) return;
  // Forgotten before it is closed, as the system may give the same number to a new socket at once.
  mListener.mLoop.Forget(mSocket);
  close(mSocket);
  mSocket = -1;
}

}   // namespace standin
