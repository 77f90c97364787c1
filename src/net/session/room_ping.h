// Measures single servers for whoever asks, two at a time. Main thread only.
#pragma once
#include <functional>

#include "engine/lang.h"
#include "net/session/ping_socket.h"

class RoomPingSocketManager {
 public:
  using PingCallback = std::function<void(const Address&, float milliseconds)>;   // PingSocket::kNoPing: no answer
  static void Ping(const Address& address, PingCallback callback);
  static void QuickSinglePing(const Address& address, PingCallback callback);   // at once; the one before is forgotten
  static void ClearAllPing();                                                   // nobody is called any more
  static void Update(float elapsed);                                            // once a frame; seconds

 private:
  struct Measurement {
    Address address;
    PingCallback callback;
    std::unique_ptr<PingSocket> socket;   // none: it waits for its turn
    float time = 0;
    void Start() { socket = std::make_unique<PingSocket>(address); }
    bool Report(float elapsed);   // true once it is over
  };
  static inline std::vector<std::shared_ptr<Measurement>> sQueue;
  static inline std::shared_ptr<Measurement> sQuick;
};
