// One thread reads; the main thread writes.
#include "net/session/game_socket.h"

#include "net/session/net_hooks.h"

// Runs one connection on a thread of its own and hands its results to the main thread. The reading
// side cuts bytes into frames, decodes them and queues them under mLock; Update, called once a
// frame, sends what the channel has ready, handles the queue and makes the two reports. The state
// is atomic and tells both sides how far the connection is.
GameSocket::GameSocket(const Address& address, OnDisconnectCallback onDisconnect, OnConnectCallback onConnect)
    : mSocket(address),
      mDisconnectCallback(std::move(onDisconnect)),
      mConnectedCallback(std::move(onConnect)),
      mThread([this] {
        mSocket.Run(*this);
        mState = SessionState::Disconnected;
      }) {}

GameSocket::~GameSocket() {
  // Closing comes first, because join waits until Run has returned.
  Disconnect();
  mThread.join();
}

bool GameSocket::SocketRecevied(std::string bytes, bool) {
  return mChannel.Receive(std::move(bytes), [this](const Frame& frame) {
    const Command command{frame.module, frame.command};
    AnyMessage body;   // stays empty when it is damaged
    // Decoded before the lock is taken, so that Update never waits for it.
    Guard("a message's body", [&] { body = DecodeBody(Direction::FromServer, command, frame.body); });
    const std::lock_guard lock(mLock);
    mReceived.push_back({command, std::move(body)});
  });
}

// Messages go before the report of the end that followed them.
void GameSocket::Update() {
  // Read before the queue is emptied: the reading thread sets Disconnected after its last message,
  // so whoever sees it here also finds that message below. Read later, the end could overtake
  // messages.
  const SessionState state = mState;
  if (!mChannel.KeepAlive(SteadyMilliseconds())) mSocket.Close(NetworkDisconnectReason::KeepActiveTimeout);
  for (const std::string& frame : mChannel.TakeOutgoing()) mSocket.Send(frame);
  // exchange empties the callback before it runs, so it is called once at most. A connection that
  // begins and ends between two updates reports only its end.
  if (state == SessionState::Connected && mConnectedCallback)
    Guard("a connection's report", std::exchange(mConnectedCallback, nullptr));
  List<MessageObject> received;
  {
    const std::lock_guard lock(mLock);
    // Handlers run on the swapped list without the lock, while the reading thread goes on filling
    // the other.
    received.swap(mReceived);
  }
  for (const MessageObject& message : received) Guard("a message", [&] { HandleMessage(message); });
  if (state == SessionState::Disconnected && mDisconnectCallback)
    Guard("a disconnection's report", std::exchange(mDisconnectCallback, nullptr));
}

bool GameSocket::SendMessage(Command command, std::string_view body) {
  return mState == SessionState::Connected && mChannel.Send(FrameBytes({command.module, command.number, body}));
}
