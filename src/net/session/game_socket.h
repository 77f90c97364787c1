// A plain line to one server, for whoever needs no more: it neither tries other transports nor comes back by itself.
// The game's own servers are reached by sessions (net_session.h).
#pragma once
#include "engine/lang/thread.h"
#include "net/session/net_session.h"
#include "net/transport/gateway_channel.h"
#include "net/transport/tcp_socket.h"

class GameSocket : private ISocketOwner {
 public:
  GameSocket(const Address& address, OnDisconnectCallback onDisconnect, OnConnectCallback onConnect);
  ~GameSocket();   // says goodbye, and reports nothing any more

  // Main thread.
  void Update();   // once a frame: sends, reports, and hands on what has arrived
  bool SendMessage(Command command, std::string_view body);   // false: it is over, or the keys aren't agreed yet
  void Disconnect() { mSocket.Close(NetworkDisconnectReason::Normal); }
  SessionState State() const { return mState; }

 private:
  void SocketConnected() override { mState = SessionState::Connected; }
  bool SocketRecevied(std::string bytes, bool reliable) override;

  TCPSocket mSocket;
  GatewayChannel mChannel;
  std::atomic<SessionState> mState = SessionState::Connecting;
  OnDisconnectCallback mDisconnectCallback;
  OnConnectCallback mConnectedCallback;
  std::mutex mLock;   // guards what has arrived
  List<MessageObject> mReceived;
  Thread mThread;   // last: it uses all the others
};
