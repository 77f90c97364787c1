// The client's end of one reliable-UDP connection: handshake, keep-alive, the reliable stream. Datagrams and time in,
// datagrams and bytes out.
#pragma once
#include "net/transport/datagram.h"
#include "net/transport/kcp.h"
#include "net/transport/socket_base.h"

class ReliableUdp {
 public:
  ReliableUdp(std::int64_t now, bool encrypts);

  struct Arrival {
    bool isNumbered = false;           // and no copy of an earlier one: whoever sent it is the server
    bool isConnected = false;          // the handshake is through
    std::vector<std::string> stream;   // reliable, in order
    std::string loose;                 // whole frames that travelled by themselves
  };
  Arrival Receive(std::string bytes, std::int64_t now);
  void Send(std::string_view stream) { mKcp.Send(stream); }
  void Update(std::int64_t now);   // every few milliseconds
  void Finish();                   // tells the server
  std::vector<std::string> TakeDatagrams();
  std::optional<int> EndReason() const { return mEndReason; }

 private:
  void SendSyn(std::int64_t now);
  bool OnSyn2(std::string_view payload);
  void Write(UDPCommandType command, std::string_view payload);
  void WatchConnection(std::int64_t now);

  DatagramRoad mToServer, mFromServer;
  Kcp mKcp;
  std::vector<std::string> mOut;
  std::optional<int> mEndReason;
  bool mIsConnected = false;
  int mSyns = 0;
  std::int64_t mLastSyn = 0, mLastKeep = 0, mLastArrival = 0;
};
