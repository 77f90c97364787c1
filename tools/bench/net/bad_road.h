// A network of this process alone, whose packets get lost, late and out of order. What is sent to kFarAddress comes
// back to this machine as if from there: client and server talk through the system's own TCP and UDP.
#pragma once
#include <atomic>
#include <thread>

constexpr const char* kFarAddress = "10.9.0.2";

struct RoadQuality {
  double loss = 0;             // each way
  int delay = 0, jitter = 0;   // milliseconds, each way
};

class BadRoad {
 public:
  explicit BadRoad(RoadQuality quality);   // before any other thread or socket; throws GameError without rights
  ~BadRoad();

 private:
  void Carry();
  const RoadQuality mQuality;
  int mDevice;
  std::atomic<bool> mIsOver = false;
  std::thread mThread;
};
