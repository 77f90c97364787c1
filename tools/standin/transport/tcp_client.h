// A stand-in server's TCP client. Delay and silence hold the stream back; a stream loses nothing.
#pragma once
#include <deque>

#include "tools/standin/transport/listener.h"

namespace standin {

// Carries pieces of a stream in order, as late as the weather says.
class DelayLine {
 public:
  DelayLine(Listener& listener, std::function<void(std::string)> arrive)
      : mListener(listener), mArrive(std::move(arrive)) {}
  void Carry(std::string bytes);
  void Deliver();   // every few milliseconds: what is due by now

 private:
  struct Piece {
    std::int64_t due;
    std::string bytes;
  };
  Listener& mListener;
  const std::function<void(std::string)> mArrive;
  std::deque<Piece> mPieces;
};

class TcpClient : public ServedClient {
 public:
  TcpClient(Listener& listener, int socket);
  ~TcpClient() override;
  void Start();

 private:
  void SendStream(std::string bytes) override { mOut.Carry(std::move(bytes)); }
  void Close() override;
  void Read();
  void Write();
  void Tick();
  int mSocket;
  std::string mUnsent;
  DelayLine mIn, mOut;
};

}   // namespace standin
