// One connection to one of the servers. It has a reading and a sending thread; messages and reports reach the main
// thread in Update. Once disconnected it stays so: the next connection is another session.
#pragma once
#include <atomic>
#include <condition_variable>
#include <functional>
#include <memory>
#include <mutex>

#include "engine/lang.h"
#include "engine/lang/thread.h"
#include "net/session/message_object.h"
#include "net/transport/frame.h"
#include "net/transport/socket_base.h"

enum ServerType { CON_Login = 0, CON_Depot = 1, CON_Arena = 2, CON_Poker = 3, CON_SLG = 4, CON_Chat = 5 };
const char* ToText(ServerType role);
enum class SessionState { Disconnected, Connecting, Connected };
namespace NetSessionProtocol {
enum : std::uint32_t { TCP = 2, KCP = 8 };   // both: reliable UDP first, then TCP
}
using OnConnectCallback = std::function<void()>;
using OnDisconnectCallback = std::function<void()>;

class NetSession {
 public:
  NetSession(ServerType role, Address address, std::uint32_t protocols, OnDisconnectCallback onDisconnect,
             OnConnectCallback onConnect);
  ~NetSession();   // disconnects and waits for both threads

  // Main thread.
  bool Update();   // false: it is over, and was reported
  bool SendMessage(Command command, std::string_view body);
  void Disconnect();       // reported by the next Update, unless the session is disabled
  void DisableSession();   // no more messages, no reports

  bool IsConnected() const { return mState != SessionState::Disconnected; }   // connecting ones too: no second attempt
  bool IsConnecting() const { return mState == SessionState::Connecting; }
  bool IsServerReady() const { return mIsServerReady; }
  void SetServerReady(bool ready) { mIsServerReady = ready; }
  bool HasConnected() const { return mHasConnected; }
  bool HasUdpFailed() const;   // while connecting, until now
  std::size_t MessagesHeard() const { return mMessagesHeard; }
  const ServerType mServerType;
  const Address mAddress;
  std::string Description() const;                         // for logs and analytics
  std::string ReportOfEnd(const std::string& why) const;   // the fields of NetEvent::DisconnectExceptional

 private:
  struct Attempt;
  void ReceiveThread();
  void SendThread();
  std::shared_ptr<Attempt> StartAttempt();   // none once disconnected
  std::shared_ptr<Attempt> CurrentAttempt();
  void OnAttemptEnded(const Attempt& attempt, int reason);
  bool FallsBackToTcp();
  void PushReceivedMessageInfo(const Frame& frame);
  void DispatchMessages();
  void WatchGreeting();
  void Log(const std::string& content, LogLevel level = LogLevel::Info) const;

  const std::string mInstanceKey;   // names this session in the log
  const std::uint32_t mAllowedProtocols;
  std::atomic<std::uint32_t> mProtocols;   // still to try, or in use
  std::atomic<bool> mHasConnected = false;
  std::atomic<SessionState> mState = SessionState::Connecting;
  std::atomic<Command> mLastHeard{};
  bool mIsServerReady = false;
  bool mIsEnabled = true;
  std::size_t mMessagesHeard = 0;
  const std::int64_t mBegin = SteadyMilliseconds();
  bool mIsLateTold = false;
  OnDisconnectCallback mDisconnectEventHandler;
  OnConnectCallback mConnectEventHandler;

  std::condition_variable mHasRoom;   // for more messages
  std::mutex mLock;                   // guards the four below
  std::shared_ptr<Attempt> mAttempt;
  List<MessageObject> mReceived;
  std::size_t mWaitingBytes = 0;   // of these
  List<std::string> mFailures;

  Thread mReceiveThread, mSendThread;   // last: they start when all else is there
};
