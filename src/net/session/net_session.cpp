// The session's threads and its reports.
#include "net/session/net_session.h"

#include <ctime>

#include "engine/lang/guid.h"
#include "net/codec/handlers.h"
#include "net/session/net_hooks.h"
#include "net/transport/gateway_channel.h"
#include "net/transport/kcp_client.h"
#include "net/transport/tcp_socket.h"

using namespace std::chrono_literals;

// Keeps one server's connection alive with two threads and reports to the thread that calls
// Update. The receiving thread runs one attempt after another, decodes frames and queues them
// under mLock; the sending thread keeps the current attempt alive and writes its frames. Update
// empties the queue, handles the messages and then reports a connection or its end. When an
// attempt fails while still connecting, the next may fall back from KCP to TCP; any other failure
// ends the session.
const char* ToText(ServerType role) {
  constexpr const char* kNames[] = {"CON_Login", "CON_Depot", "CON_Arena", "CON_Poker", "CON_SLG", "CON_Chat"};
  return kNames[role];
}

// One transport with its own keys and half-received bytes, so that nothing of a failed one reaches its successor.
struct NetSession::Attempt : ISocketOwner {
  Attempt(NetSession& session, std::unique_ptr<SocketBase> socket) : session(session), socket(std::move(socket)) {}
  void SocketConnected() override {
    // Only Connecting may become Connected. If Disconnect came first, the exchange fails and the
    // session stays ended.
    SessionState connecting = SessionState::Connecting;
    if (!session.mState.compare_exchange_strong(connecting, SessionState::Connected)) return;
    session.mHasConnected = true;
    session.Log("连接成功");
  }
  bool SocketRecevied(std::string bytes, bool reliable) override {
    const auto push = [this](const Frame& frame) { session.PushReceivedMessageInfo(frame); };
    // Only reliable bytes pass through the channel with its half-received frames; loose ones are
    // read apart from it and never end the reading.
    if (reliable) return channel.Receive(std::move(bytes), push);
    GatewayChannel::ReceiveLoose(bytes, push);
    return true;
  }

  // Outlives the attempt's work, since the session's destructor joins both threads.
  NetSession& session;
  const std::unique_ptr<SocketBase> socket;
  GatewayChannel channel;
};

static std::unique_ptr<SocketBase> GetScoket(const Address& address, std::uint32_t protocols) {
  // KCP goes first when both are allowed; TCP is then left for the fallback.
  if (protocols & NetSessionProtocol::KCP) return std::make_unique<KCPClient>(address, !gNetHooks.closeKCPEncryption);
  return std::make_unique<TCPSocket>(address);
}

NetSession::NetSession(ServerType role, Address address, std::uint32_t protocols, OnDisconnectCallback onDisconnect,
                       OnConnectCallback onConnect)
    : mServerType(role),
      mAddress(std::move(address)),
      mInstanceKey(NewGuid()),
      mAllowedProtocols(protocols),
      mProtocols(protocols),
      mDisconnectEventHandler(std::move(onDisconnect)),
      mConnectEventHandler(std::move(onConnect)),
      mReceiveThread([this] { ReceiveThread(); }),
      mSendThread([this] { SendThread(); }) {}

NetSession::~NetSession() {
  // Both loops end only once the state says so, so this must come before the joins.
  Disconnect();
  mReceiveThread.join();
  mSendThread.join();
}

void NetSession::ReceiveThread() {
  while (const auto attempt = StartAttempt()) {
    // Stays the reason when Run throws instead of returning one.
    int reason = NetworkDisconnectReason::OnReceiveException;
    Guard("a session's reading", [&] { reason = attempt->socket->Run(*attempt); });
    OnAttemptEnded(*attempt, reason);
  }
}

std::shared_ptr<NetSession::Attempt> NetSession::StartAttempt() {
  const std::lock_guard lock(mLock);
  // Asked under the lock that Disconnect holds while it closes the current attempt. Otherwise a
  // new attempt could start just after that and nobody would close it.
  if (!IsConnected()) return nullptr;
  Log(Format("{0}, ip = {1} port = {2} protocolType = {3}", mAttempt ? "reinit_socket" : "init_socket", mAddress.ip,
             mAddress.port, std::uint32_t(mProtocols)));
  // Shared, because the sending thread or SendMessage may still be using the old attempt when a
  // new one takes its place.
  return mAttempt = std::make_shared<Attempt>(*this, GetScoket(mAddress, mProtocols));
}

std::shared_ptr<NetSession::Attempt> NetSession::CurrentAttempt() {
  const std::lock_guard lock(mLock);
  return mAttempt;
}

void NetSession::OnAttemptEnded(const Attempt& attempt, int reason) {
  // The session closed it itself: Disconnect has already set the state, and there is no failure to
  // report.
  if (reason == NetworkDisconnectReason::Normal) return;
  const Frame& last = attempt.channel.LastHead();   // it may not have come as a whole
  mLastHeard = {last.module, last.command};
  const std::string text = Format("SocketDisconnect， reason = {0}", reason);
  Log(text, LogLevel::Warning);
  const std::lock_guard lock(mLock);
  mFailures.push_back(ReportOfEnd(text));
  // After a fallback the state stays Connecting, and ReceiveThread's next round starts an attempt
  // with the protocols that are left.
  if (!IsConnected() || FallsBackToTcp()) return;
  Log(IsConnecting() ? "连接失败" : "断开连接", LogLevel::Warning);
  // Set after the failure is queued, so that the Update which sees the end also reports its cause.
  mState = SessionState::Disconnected;
}

bool NetSession::FallsBackToTcp() {
  // TCP and KCP together leave TCP, and the answer is true. TCP alone leaves the same, and KCP
  // alone leaves no TCP: both give false, so there is at most one fallback.
  const std::uint32_t left = mProtocols & ~NetSessionProtocol::KCP;
  if (!IsConnecting() || !(left & NetSessionProtocol::TCP) || left == mProtocols) return false;
  mProtocols = left;
  return true;
}

bool NetSession::HasUdpFailed() const {
  // Also true while the first attempt is still connecting, as mHasConnected isn't set yet.
  return (mAllowedProtocols & NetSessionProtocol::KCP) && (mProtocols != mAllowedProtocols || !mHasConnected);
}

void NetSession::SendThread() {
  for (; IsConnected(); std::this_thread::sleep_for(5ms)) {
    const auto attempt = CurrentAttempt();
    // continue still passes through the loop's sleep, so waiting for the first attempt doesn't
    // spin.
    if (!attempt) continue;
    SocketBase& socket = *attempt->socket;
    const bool went = Guard("a session's sending", [&] {
      // IsOpen keeps a socket that is already closed from being logged and closed again every 5
      // ms.
      if (!attempt->channel.KeepAlive(SteadyMilliseconds()) && socket.IsOpen()) {
        LogError(Net, "{0} sent no keys, or answers no signs of life ({1})", ToText(mServerType), Description());
        socket.Close(NetworkDisconnectReason::KeepActiveTimeout);
      }
      for (const std::string& frame : attempt->channel.TakeOutgoing()) socket.Send(frame);
      socket.Update();
    });
    if (!went) socket.Close(NetworkDisconnectReason::SendThreadException);
  }
}

// A damaged body counts as none: whoever waits for this message hears of it all the same.
void NetSession::PushReceivedMessageInfo(const Frame& frame) {
  // Noted before decoding, so that a report of the end names this message even if its body is
  // damaged.
  mLastHeard = {frame.module, frame.command};
  AnyMessage body;
  Guard("a message's body",
        [&] { body = DecodeBody(Direction::FromServer, {frame.module, frame.command}, frame.body); });
  // A server that sends faster than frames pass is held back by the network: nothing more is read.
  constexpr std::size_t kMostWaiting = 8 << 20;   // bytes as they came; read, they take up to forty times as much
  std::unique_lock lock(mLock);
  // Waits once 8,388,608 bytes are queued. The size is checked before the message is added, so the
  // last one may go over the limit. The other two conditions let the thread out when the session
  // ends; without them the destructor's join would hang.
  mHasRoom.wait(lock, [&] { return mWaitingBytes < kMostWaiting || !mIsEnabled || !IsConnected(); });
  if (!mIsEnabled) return;
  mReceived.push_back({{frame.module, frame.command}, std::move(body)});
  // The envelope counts too, so that messages without a body also fill the limit.
  mWaitingBytes += frame.body.size() + sizeof(MessageObject);
}

// Messages go before the report of the end that followed them.
bool NetSession::Update() {
  // Read before the queue is emptied: the receiving thread sets Disconnected only after queuing
  // its last message, so an end seen here has all its messages in the queue.
  const SessionState state = mState;
  DispatchMessages();
  if (state == SessionState::Connected) WatchGreeting();
  if (state == SessionState::Connected && mConnectEventHandler)
    Guard("a connection's report", std::exchange(mConnectEventHandler, nullptr));
  if (state == SessionState::Disconnected && mDisconnectEventHandler)
    Guard("a disconnection's report", std::exchange(mDisconnectEventHandler, nullptr));
  // Goes by the state read at the start, so false comes only from a call that has also handled the
  // last messages and reported the end.
  return state != SessionState::Disconnected;
}

// Nothing is sent to a server before its SM_READY: whoever runs it reads what is missing.
void NetSession::WatchGreeting() {
  constexpr std::int64_t kPatience = 10'000;   // milliseconds
  // mIsLateTold makes this one complaint for the session, not one for each update.
  if (mIsServerReady || mIsLateTold || SteadyMilliseconds() - mBegin < kPatience) return;
  mIsLateTold = true;
  LogError(Net, "{0} is connected, but hasn't said SM_READY ({1})", ToText(mServerType), Description());
}

void HandleMessage(const MessageObject& message) {
  if (gNetHooks.handleMessage)
    gNetHooks.handleMessage(message);
  else
    Dispatch(message.mCmd, message.mObj);
}

void NetSession::DispatchMessages() {
  List<MessageObject> received;
  List<std::string> failures;
  {
    const std::lock_guard lock(mLock);
    // Handled outside the lock: handlers may call SendMessage or Disconnect, which take it
    // themselves, and the receiving thread can go on queuing.
    received.swap(mReceived);
    failures.swap(mFailures);
    mWaitingBytes = 0;
  }
  mHasRoom.notify_all();
  mMessagesHeard += received.size();
  for (const MessageObject& message : received) Guard("a message", [&] { HandleMessage(message); });
  for (const std::string& failure : failures)
    if (gNetHooks.executionEvent) gNetHooks.executionEvent(NetEvent::DisconnectExceptional, failure);
}

bool NetSession::SendMessage(Command command, std::string_view body) {
  const auto attempt = CurrentAttempt();
  if (mState != SessionState::Connected || !attempt) return false;
  // Nothing is written to the socket here; SendThread takes the frames from the channel.
  return Guard("a message on its way out",
               [&] { attempt->channel.Send(FrameBytes({command.module, command.number, body})); });
}

void NetSession::Disconnect() {
  const std::lock_guard lock(mLock);
  // Set before the socket closes, so that ReceiveThread finds the session ended when Run returns
  // and starts no new attempt.
  mState = SessionState::Disconnected;
  if (mAttempt) mAttempt->socket->Close(NetworkDisconnectReason::Normal);
  mHasRoom.notify_all();
}

void NetSession::DisableSession() {
  // Update uses both callbacks without a lock, so this belongs on the thread that calls Update.
  mConnectEventHandler = nullptr;
  mDisconnectEventHandler = nullptr;
  const std::lock_guard lock(mLock);
  // New messages are dropped from here on; those already queued are still handled if Update is
  // called again.
  mIsEnabled = false;
  mHasRoom.notify_all();
}

std::string NetSession::Description() const {
  // After a fallback this shows the protocols that are left, not those first allowed.
  return Format("IP: {0} - Port: {1} - Type:{2}", mAddress.ip, mAddress.port, std::uint32_t(mProtocols));
}
std::string NetSession::ReportOfEnd(const std::string& why) const {
  // Copied once, so that module and number come from the same message.
  const Command last = mLastHeard;
  return Format("{0}|CmdType: {1} - Cmd: {2} |{3}|", Description(), last.module, last.number, why);
}

static std::string LocalTime() {
  const std::time_t now = std::time(nullptr);
  std::tm local{};
  char text[32];
  // localtime_r fills this call's own buffer, as several threads write logs. strftime returns the
  // length, 19 for a four-digit year.
  return {text, std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", localtime_r(&now, &local))};
}

void NetSession::Log(const std::string& content, LogLevel level) const {
  WriteLog({Net, level,
            Format("socket_log, socket_key = {0} servetType = {1} content = {2} time = {3}", mInstanceKey, mServerType,
                   content, LocalTime())});
}
