// Listening, and what all clients have in common.
#include "tools/standin/transport/listener.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include "net/transport/socket_base.h"
#include "tools/standin/transport/neighbours.h"
#include "tools/standin/transport/tcp_client.h"
#include "tools/standin/transport/udp_client.h"

namespace standin {

// Listens for TCP and UDP on one port and makes a client for each sender it lets in. Bytes that
// come reach OnStream, the channel makes frames of them, and the callbacks get a copy of each;
// Send goes the other way and ends in SendStream. All this runs on the loop's thread without a
// lock; Open, Close, CutAll and Change go through Loop::Run, so that other threads may call them.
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
                    },
                .alive = [this] { OnAlive(); }}) {}

void ServedClient::Begin() {
  mChannel.Begin();
  if (mListener.mSettings.keepAliveEvery.count()) KeepAlive();
}

void ServedClient::Ask(Step heard) {
  if (mChannel.KeepAlive(static_cast<std::uint32_t>(SteadyMilliseconds()))) mAsked.push_back(std::move(heard));
}
void ServedClient::OnAlive() {
  if (mAsked.empty()) return;
  // An answer doesn't say which question it belongs to, so the oldest is taken: after two calls of
  // Ask, the first answer runs the first step.
  const Step heard = std::move(mAsked.front());
  mAsked.pop_front();
  heard();
}
void ServedClient::KeepAlive() {
  // The empty step holds a place in the queue; without it, this answer would run the step of a
  // later Ask.
  Ask([] {});
  mListener.mLoop.At(SteadyMilliseconds() + mListener.mSettings.keepAliveEvery.count(),
                     IfStillThere([this] { KeepAlive(); }));
}

void ServedClient::Send(std::uint8_t module, std::uint8_t command, std::string_view body) {
  SendBytes(FrameBytes({module, command, body}));
}

void ServedClient::OnStream(std::string bytes) {
  if (!mIsCut && !mChannel.Receive(std::move(bytes))) Cut();
}

Step ServedClient::IfStillThere(Step step) {
  // A waiting timer keeps no client alive, but the lock holds him until the step is over. Once he
  // is cut, the step is dropped, which also ends the chain of KeepAlive.
  return [self = weak_from_this(), step = std::move(step)] {
    const auto client = self.lock();
    if (client && !client->mIsCut) step();
  };
}

// It goes away once whatever calls this has returned.
void ServedClient::Cut() {
  if (std::exchange(mIsCut, true)) return;
  Close();
  // One of this client's methods may still be running, so the removal waits for a later step, and
  // the captured pointer keeps him until then.
  mListener.mLoop.Post([self = shared_from_this()] { self->mListener.Remove(self); });
}

Listener::Listener(Loop& loop, ServerSettings settings, Callbacks callbacks)
    : mLoop(loop), mSettings(std::move(settings)), mCallbacks(std::move(callbacks)) {
  Open();
}

Listener::~Listener() { StopListening(); }

void Listener::Open() {
  mLoop.Run([this] {
    ListenTcp();   // always: it finds the free port for both
    if (mSettings.protocols & kReliableUdp) ListenUdp();
  });
}

// The port goes in and comes out: 0 lets the system choose, say 40001, and getsockname tells
// which. ListenUdp then asks for the same number, as does Open after a Close.
static int Bind(int type, const std::string& where, std::uint16_t& port) {
  const int bound = socket(AF_INET, type | SOCK_NONBLOCK | SOCK_CLOEXEC, 0), reuse = 1;
  // Lets TCP take its port again while old connections linger in the system; with UDP, two sockets
  // could then share one port.
  if (type == SOCK_STREAM) setsockopt(bound, SOL_SOCKET, SO_REUSEADDR, &reuse, sizeof reuse);
  sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(port)};
  inet_pton(AF_INET, where.c_str(), &address.sin_addr);
  socklen_t length = sizeof address;
  if (bind(bound, reinterpret_cast<sockaddr*>(&address), length) != 0) {
    close(bound);
    throw GameError(Format("port {0} is taken", port));
  }
  getsockname(bound, reinterpret_cast<sockaddr*>(&address), &length);
  port = ntohs(address.sin_port);
  return bound;
}

void Listener::ListenTcp() {
  if (mTcp >= 0) return;
  mTcp = Bind(SOCK_STREAM, mSettings.address, mSettings.port);
  if (!(mSettings.protocols & kTcp)) return;   // refuses connections
  listen(mTcp, 64);
  mLoop.Watch(mTcp, [this] { AcceptTcp(); });
}

void Listener::ListenUdp() {
  if (mUdp >= 0) return;
  mUdp = Bind(SOCK_DGRAM, mSettings.address, mSettings.port);
  mLoop.Watch(mUdp, [this] { ReadUdp(); });
}

void Listener::AcceptTcp() {
  sockaddr_in sender{};
  socklen_t length = sizeof sender;
  const int socket = accept4(mTcp, reinterpret_cast<sockaddr*>(&sender), &length, SOCK_NONBLOCK | SOCK_CLOEXEC);
  if (socket < 0) return;
  if (IsOfOtherUser(sender, mSettings.port, "tcp")) return void(close(socket));
  const auto client = std::make_shared<TcpClient>(*this, socket);
  Add(client);
  client->Start();
}

void Listener::ReadUdp() {
  char buffer[kLongestDatagram];
  sockaddr_in sender;
  socklen_t length = sizeof sender;
  const ssize_t count = recvfrom(mUdp, buffer, sizeof buffer, 0, reinterpret_cast<sockaddr*>(&sender), &length);
  if (count > 0) Travel([this, bytes = std::string(buffer, count), sender] { OnDatagram(bytes, sender); });
}

void Listener::OnDatagram(const std::string& bytes, const sockaddr_in& sender) {
  for (const auto& client : List<std::shared_ptr<ServedClient>>(mClients))
    if (client->Takes(bytes, sender)) return;
  // Only what no client takes can begin a new one, and only if it reads as a SYN; anything else is
  // dropped.
  const auto syn = ReadSyn(bytes);
  if (!syn || IsOfOtherUser(sender, mSettings.port, "udp")) return;
  const auto client = std::make_shared<UdpClient>(*this, *syn, sender);
  Add(client);
  client->Tick();
}

void Listener::SendUdp(const std::string& bytes, const sockaddr_in& receiver) {
  Travel([=, this] {
    sendto(mUdp, bytes.data(), bytes.size(), 0, reinterpret_cast<const sockaddr*>(&receiver), sizeof receiver);
  });
}

void Listener::Travel(Step arrive) {
  const Weather& weather = mSettings.weather;
  if (weather.silent || std::uniform_real_distribution()(mRandom) < weather.loss) return;
  // Drawn anew for each datagram, both ends included. With a delay of 50 and a jitter of 20, one
  // may take 70 ms and the next, sent 5 ms later, 50: it arrives at 55 and overtakes.
  const std::int64_t late = std::uniform_int_distribution<std::int64_t>(0, weather.jitter.count())(mRandom);
  if (weather.delay.count() + late == 0) return arrive();
  mLoop.At(SteadyMilliseconds() + weather.delay.count() + late, std::move(arrive));
}

void Listener::StopListening() {
  for (int* descriptor : {&mTcp, &mUdp}) {
    if (*descriptor < 0) continue;
    // Forgotten before it is closed, since the system may give the same number to a new socket,
    // which would then run the old step.
    mLoop.Forget(*descriptor);
    close(std::exchange(*descriptor, -1));
  }
}

void Listener::Close() {
  mLoop.Run([this] {
    CutAll();
    StopListening();
  });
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
