// Posted steps, timers and sockets, in turn.
#include "tools/standin/transport/loop.h"

#include <poll.h>
#include <sys/eventfd.h>
#include <unistd.h>

#include <future>

#include "engine/lang.h"
#include "net/transport/socket_base.h"

namespace standin {

// Runs steps one at a time on a single thread. Each round waits for a readable socket, a due timer
// or a wake from Post, a second at most, then runs the sockets' steps, the timers and what was
// posted. Only the posted list needs the lock; timers and sockets belong to the loop's thread.
Loop::Loop() : mWake(eventfd(0, EFD_CLOEXEC | EFD_NONBLOCK)), mThread([this] { Work(); }) {}

Loop::~Loop() {
  Stop();
  close(mWake);
}

void Loop::Stop() {
  if (!mThread.joinable()) return;
  // Set by a step of the loop's own, so it needs no lock, and what was posted earlier still runs.
  Post([this] { mIsOver = true; });
  mThread.join();
}

void Loop::Post(Step step) {
  const std::lock_guard lock(mLock);
  mPosted.push_back(std::move(step));
  eventfd_write(mWake, 1);
}

void Loop::Run(const Step& step) {
  // Here the loop would wait for itself forever, so the step runs at once.
  if (std::this_thread::get_id() == mThread.get_id()) return step();
  std::packaged_task<void()> task(step);
  Post([&task] { task(); });
  task.get_future().get();
}

void Loop::At(std::int64_t milliseconds, Step step) { mTimers.emplace(milliseconds, std::move(step)); }
void Loop::Watch(int descriptor, Step readable) { mWatched[descriptor] = std::move(readable); }
void Loop::Forget(int descriptor) { mWatched.erase(descriptor); }

void Loop::Work() {
  while (!mIsOver) {
    WaitForSockets();
    RunTimers();
    RunPosted();
  }
}

void Loop::RunPosted() {
  std::vector<Step> steps;
  {
    const std::lock_guard lock(mLock);
    // Steps run without the lock, so they may post more; that waits for the next round.
    steps.swap(mPosted);
  }
  for (const Step& step : steps) Guard("a stand-in's step", step);
}

void Loop::RunTimers() {
  const std::int64_t now = SteadyMilliseconds();
  while (!mTimers.empty() && mTimers.begin()->first <= now) {
    const auto timer = mTimers.extract(mTimers.begin());
    Guard("a stand-in's timer", timer.mapped());
  }
}

void Loop::WaitForSockets() {
  std::vector<pollfd> waiting{{mWake, POLLIN, 0}};
  for (const auto& [descriptor, readable] : mWatched) waiting.push_back({descriptor, POLLIN, 0});
  const std::int64_t next = mTimers.empty() ? 1000 : mTimers.begin()->first - SteadyMilliseconds();
  poll(waiting.data(), waiting.size(), static_cast<int>(std::clamp<std::int64_t>(next, 0, 1000)));
  eventfd_t count;
  eventfd_read(mWake, &count);
  for (const pollfd& socket : waiting) {
    const auto watched = mWatched.find(socket.fd);   // an earlier one may have closed this one
    if (!socket.revents || watched == mWatched.end()) continue;
    // A copy, as the step may forget its own descriptor while it runs.
    const Step readable = watched->second;
    Guard("a stand-in's socket", readable);
  }
}

}   // namespace standin
