// A queue of measurements.
#include "net/session/room_ping.h"

// Measures connections and reports to their callbacks. Ping queues a measurement, and Update
// starts and advances the two at the front; a quick one starts at once, beside the queue.
// Callbacks run inside Update and may change both, so Update works on copies of the shared
// pointers.
constexpr std::size_t kAtATime = 2;
constexpr float kLimit = 5;   // seconds: silent servers must not hold up the queue

void RoomPingSocketManager::Ping(const Address& address, PingCallback callback) {
  sQueue.push_back(std::make_shared<Measurement>(Measurement{address, std::move(callback)}));
}

void RoomPingSocketManager::QuickSinglePing(const Address& address, PingCallback callback) {
  sQuick = std::make_shared<Measurement>(Measurement{address, std::move(callback)});
  sQuick->Start();
}

void RoomPingSocketManager::ClearAllPing() {
  sQueue.clear();
  sQuick.reset();
}

bool RoomPingSocketManager::Measurement::Report(float elapsed) {
  time += elapsed;
  if (!socket->IsOver() && time < kLimit) return false;
  Guard("a ping's report", [&] { callback(address, socket->ConnectTime()); });
  return true;
}

// A callback may ask for more, or clear all.
void RoomPingSocketManager::Update(float elapsed) {
  // The copy keeps the measurement alive during its callback; if that set a new quick one, the
  // comparison spares it.
  if (const auto quick = sQuick; quick && quick->Report(elapsed) && sQuick == quick) sQuick.reset();
  // Whoever moves up after an erasure starts with the next Update.
  std::vector<std::shared_ptr<Measurement>> running(sQueue.begin(), sQueue.begin() + std::min(kAtATime, sQueue.size()));
  for (const auto& measurement : running) {
    if (!measurement->socket)
      measurement->Start();
    else if (std::find(sQueue.begin(), sQueue.end(), measurement) != sQueue.end() && measurement->Report(elapsed))
      std::erase(sQueue, measurement);
  }
}
