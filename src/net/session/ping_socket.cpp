// The server says that it is ready, gets a ping, and answers it.
#include "net/session/ping_socket.h"

#include "engine/lang.h"

#include "messages/PROTO_ARENA_MAIN.h"
#include "messages/PROTO_PING_PONG.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "net/codec/codec.h"

using Clock = std::chrono::steady_clock;
// Measures one round trip to a server on a thread that the constructor starts and the destructor
// joins. Bytes received go through the channel to OnFrame, which sends the ping once the server is
// ready and closes the socket at the answer. The results are atomics, so the owner can poll them
// meanwhile.
static const Clock::time_point kStart = Clock::now();

PingSocket::PingSocket(const Address& address)
    : mAddress(address), mSocket(address), mThread([this] {
        // The reason is stored before the flag, so whoever sees IsOver also gets the final reason.
        mEnd = mSocket.Run(*this);
        mIsOver = true;
      }) {}

PingSocket::~PingSocket() {
  // The thread stays in Run until the socket ends; joining without closing first could wait for
  // the server.
  mSocket.Close(NetworkDisconnectReason::Normal);
  mThread.join();
}

std::string PingSocket::Error() const {
  using namespace NetworkDisconnectReason;
  switch (mEnd) {
    case Normal: return "";
    case InitException: return "no such address";
    case ConnectFail: return "no answer";
    case OnConnectException: return "refused";
    default: return Format("lost: {0}", int(mEnd));
  }
}

bool PingSocket::SocketRecevied(std::string bytes, bool) {
  const bool isSound = mChannel.Receive(std::move(bytes), [this](const Frame& frame) { OnFrame(frame); });
  // OnFrame only queues its ping in the channel; without this step it would never leave.
  for (const std::string& frame : mChannel.TakeOutgoing()) mSocket.Send(frame);
  return isSound;
}

void PingSocket::OnFrame(const Frame& frame) {
  const Command command{frame.module, frame.command};
  if (command == PROTO_ROOM_MAIN::SM_READY || command == PROTO_ARENA_MAIN::SM_ARENA_READY) {
    // The clock starts at the ready message, so the time taken to connect is left out: ready at
    // 10.000 and the answer at 10.045 seconds give 45 milliseconds.
    mBeginConnectTime = Clock::now();
    LogInfo(Net, "[Ping Socket]----->Send Ping To : {0}:{1}", mAddress.ip, mAddress.port);
    const float sinceStart = std::chrono::duration<float>(mBeginConnectTime - kStart).count();
    const Command ping = PROTO_PING_PONG::CM_PING;
    mChannel.Send(FrameBytes({ping.module, ping.number, Encode(PROTO_PING_PONG::TCM_PING{.clt_tick = sinceStart})}));
  } else if (command == PROTO_PING_PONG::CM_PONG) {
    mConnectTime = std::chrono::duration<float, std::milli>(Clock::now() - mBeginConnectTime).count();
    LogInfo(Net, "[Ping Socket]<-----Receive Ping From : {0}:{1} - {2}", mAddress.ip, mAddress.port, ConnectTime());
    mSocket.Close(NetworkDisconnectReason::Normal);
  }
}
