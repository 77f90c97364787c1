// Listening, and what all clients have in common.
#include "tools/standin/transport/listener.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "net/transport/socket_base.h"
#include "tools/standin/transport/tcp_client.h"

namespace standin {

ServedClient::ServedClient(Listener& listener)
    : mListener(listener),
      mChannel(listener.mSettings.cipher, listener.mSettings.answersKeepAlive,
               {.send = [this](std::string bytes) { SendStream(std::move(bytes)); },
                .ready =
                    [this] {
                      if (mListener.mCallbacks.ready) mListener.mCallbacks.ready(*this);
                    },
                .received =
                    [this](const ::Frame& frame) {
                      if (mListener.mCallbacks.received)
                        mListener.mCallbacks.received(*this, {frame.module, frame.command, std::string(frame.body)});
                    }}) {}

void ServedClient::Begin() {
  mChannel.Begin();
  if (mListener.mSettings.keepAliveEvery.count()) KeepAlive();
}

void ServedClient::KeepAlive() {
  const std::int64_t now = SteadyMilliseconds();
  mChannel.KeepAlive(static_cast<std::uint32_t>(now));
  mListener.mLoop.At(now + mListener.mSettings.keepAliveEvery.count(), IfStillThere([this] { KeepAlive(); }));
}

void ServedClient::Send(std::uint8_t module, std::uint8_t command, std::string_view body) {
  SendBytes(FrameBytes({module, command, body}));
}

void ServedClient::OnStream(std::string bytes) {
  if (!mIsCut && !mChannel.Receive(std::move(bytes))) Cut();
}

Step ServedClient::IfStillThere(Step step) {
  return [self = weak_from_this(), step = std::move(step)] {
    const auto client = self.lock();
    if (client && !client->mIsCut) step();
  };
}

// It goes away once whatever calls this has returned.
void ServedClient::Cut() {
  if (std::exchange(mIsCut, true)) return;
  Close();
  mListener.mLoop.Post([self = shared_from_this()] { self->mListener.Remove(self); });
}

Listener::Listener(Loop& loop, ServerSettings settings, Callbacks callbacks)
    : mLoop(loop), mSettings(std::move(settings)), mCallbacks(std::move(callbacks)) {
  Open();
}

Listener::~Listener() { StopListening(); }

void Listener::Open() {
  mLoop.Run([this] {
    if (mTcp >= 0) return;
    sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(mSettings.port)};
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t length = sizeof address;
    mTcp = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    const int reuse = 1;
    setsockopt(mTcp, SOL_SOCKET, SO_REUSEADDR, &reuse, sizeof reuse);
    if (bind(mTcp, reinterpret_cast<sockaddr*>(&address), length) != 0 || listen(mTcp, 64) != 0)
      throw GameError(Format("cannot listen on port {0}", mSettings.port));
    getsockname(mTcp, reinterpret_cast<sockaddr*>(&address), &length);
    mSettings.port = ntohs(address.sin_port);
    mLoop.Watch(mTcp, [this] { AcceptTcp(); });
  });
}

void Listener::AcceptTcp() {
  const int socket = accept4(mTcp, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
  if (socket < 0) return;
  const auto client = std::make_shared<TcpClient>(*this, socket);
  Add(client);
  client->Start();
}

void Listener::StopListening() {
  if (mTcp < 0) return;
  mLoop.Forget(mTcp);
  close(std::exchange(mTcp, -1));
}

void Listener::Close() {
  mLoop.Run([this] { StopListening(), CutAll(); });
}

void Listener::CutAll() {
  mLoop.Run([this] {
    for (const auto& client : List<std::shared_ptr<ServedClient>>(mClients)) client->Cut();
  });
}

void Listener::Change(const Weather& weather) {
  mLoop.Run([&] { mSettings.weather = weather; });
}

void Listener::Add(const std::shared_ptr<ServedClient>& client) { mClients.push_back(client); }

void Listener::Remove(const std::shared_ptr<ServedClient>& client) {
  if (mCallbacks.left) mCallbacks.left(*client);
  std::erase(mClients, client);
}

}   // namespace standin
