// The servers' end of the sessions, for stand-in servers and tests: listens, agrees on keys, carries frames.
//
//   standin::Transport transport;
//   auto& login = transport.Listen({.port = 19005}, {
//       .ready = [](standin::Client& client) { client.Send(2, 1); },
//       .received = [](standin::Client& client, const standin::Frame& frame) { ... },
//   });
//   login.Port();
#pragma once
#include <any>
#include <chrono>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace standin {

using Milliseconds = std::chrono::milliseconds;

struct Frame {
  std::uint8_t module = 0, command = 0;
  std::string body;   // an encoded message, or nothing
};

enum Protocol : std::uint32_t { kTcp = 2, kReliableUdp = 8 };

// What happens to the packets on their way, in both directions.
struct Weather {
  double loss = 0;          // share of the datagrams that vanish, 0 to 1
  Milliseconds delay{0};    // each way
  Milliseconds jitter{0};   // up to this much more, drawn for each datagram: they overtake
  bool silent = false;      // nothing gets through, and nobody is told
};

struct ServerSettings {
  std::uint16_t port = 0;              // 0: any free one
  std::string address = "127.0.0.1";   // where to listen; "0.0.0.0": everywhere
  std::uint32_t protocols = kTcp;      // both: the same port number
  bool cipher = true;                  // fresh random keys for each client; false: all in clear
  bool answersKeepAlive = true;
  Milliseconds keepAliveEvery{0};   // the server's own; 0: none
  Weather weather;
};

// A connected client. It is there until its `left` callback has returned.
class Client {
 public:
  virtual ~Client() = default;
  virtual void Send(std::uint8_t module, std::uint8_t command, std::string_view body = {}) = 0;
  virtual void SendBytes(std::string_view bytes) = 0;   // several frames, half a frame, nonsense
  virtual void Cut() = 0;                               // `left` follows
  virtual void Ask(std::function<void()> heard) = 0;    // whether it has had all of this: it answers by itself
  std::any state;                                       // whatever the server keeps about this client
};

// All callbacks run on the transport's own thread, one at a time.
struct Callbacks {
  std::function<void(Client&)> ready;   // the keys are agreed: the server speaks first
  std::function<void(Client&, const Frame&)> received;
  std::function<void(Client&)> left;
};

class Server {
 public:
  virtual ~Server() = default;
  virtual std::uint16_t Port() const = 0;
  virtual void Change(const Weather& weather) = 0;   // for what is sent from now on
  virtual void CutAll() = 0;
  virtual void Close() = 0;   // cuts all and refuses new clients...
  virtual void Open() = 0;    // ...until it listens again, on the same port
};

class Transport {
 public:
  Transport();
  ~Transport();   // stops the thread and closes everything
  Server& Listen(const ServerSettings& settings, const Callbacks& callbacks);   // throws GameError for a taken port
  void Run(const std::function<void()>& step);                  // on the transport's thread; returns when it is done
  void After(Milliseconds delay, std::function<void()> step);   // doesn't wait: the caller may hold locks

 private:
  struct Loop;
  std::unique_ptr<Loop> mLoop;
};

}   // namespace standin
