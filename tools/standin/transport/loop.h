// One thread that waits for all sockets and timers of the stand-in servers.
#pragma once
#include <functional>
#include <map>
#include <mutex>
#include <thread>
#include <vector>

#include "tools/standin/transport/transport.h"

namespace standin {

using Step = std::function<void()>;

class Loop {
 public:
  Loop();
  ~Loop();
  void Stop();                  // nothing runs any more; the rest may be destroyed
  void Post(Step step);         // from any thread
  void Run(const Step& step);   // from any thread: waits until it is done

  // On the loop's thread only.
  void At(std::int64_t milliseconds, Step step);   // by SteadyMilliseconds; equal times in the order given
  void Watch(int descriptor, Step readable);
  void Forget(int descriptor);

 private:
  void Work();
  void RunPosted();
  void RunTimers();
  void WaitForSockets();

  int mWake;
  std::mutex mLock;
  std::vector<Step> mPosted;
  bool mIsOver = false;
  std::multimap<std::int64_t, Step> mTimers;
  std::map<int, Step> mWatched;
  std::thread mThread;
};

}   // namespace standin
