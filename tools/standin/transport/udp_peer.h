// The server's end of one reliable-UDP connection. Datagrams and time in, datagrams and bytes out.
#pragma once
#include <utility>

#include "net/transport/datagram.h"
#include "net/transport/kcp.h"

namespace standin {

struct Syn {
  std::uint16_t id, checkNumber;   // what the client wants to see on datagrams to it
  std::string time;
  TeaKey key;
};
std::optional<Syn> ReadSyn(const std::string& datagram);

class UdpPeer {
 public:
  UdpPeer(const Syn& syn, std::int64_t now);
  struct Arrival {
    bool isAccepted = false;   // the datagram was this client's
    bool isFirst = false;      // now the server may speak
    std::vector<std::string> stream;
  };
  Arrival Receive(const std::string& bytes, std::int64_t now);
  void Send(std::string_view stream) { mKcp.Send(stream); }
  void Update(std::int64_t now);
  void Finish();
  std::vector<std::string> TakeDatagrams() { return std::exchange(mOut, {}); }
  int Finishes() const { return mFinishes; }   // how often the client said that it is over
  bool IsOver() const { return mIsSilent || mFinishes > 0; }

 private:
  void SendSyn2();
  void Write(UDPCommandType command, std::string_view payload);
  const Syn mSyn;
  DatagramRoad mToClient, mFromClient;
  Kcp mKcp;
  std::vector<std::string> mOut;
  bool mHasBegun = false, mIsSilent = false;
  int mFinishes = 0;
  std::int64_t mLastArrival;
};

}   // namespace standin
