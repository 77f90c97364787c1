// Two threads that take jobs from one queue.
#include "core/background.h"

#include <condition_variable>
#include <deque>
#include <mutex>

#include "core/main_thread.h"
#include "engine/lang/thread.h"

namespace {
// Runs jobs on two threads and hands each one's `done` back to the main thread. Add puts a job
// into the queue under the lock and wakes one thread; Run takes it, does the work and passes the
// whole job on as a task. Jobs travel as shared pointers, so the threads move them without
// touching `done`.
struct Job {
  std::function<void()> work;
  Callback done;   // only the main thread may copy it or let it go
};

class Workers {
 public:
  void Add(std::shared_ptr<Job> job) {
    std::lock_guard lock(mLock);
    mJobs.push_back(std::move(job));
    mHasWork.notify_one();
  }

 private:
  void Run(std::stop_token stop) {
    while (std::shared_ptr<Job> job = Take(stop)) {
      Guard("work in the background", job->work);
      // Moved, not copied: a pointer left here could be the last one and would then destroy `done`
      // on this thread.
      UIRunTaskManager::AddTask([job = std::move(job)] { job->done(); });
    }
  }
  std::shared_ptr<Job> Take(std::stop_token stop) {   // none: the program ends
    std::unique_lock lock(mLock);
    // When a stop is asked for, this still returns true while jobs are queued, so they are taken
    // before the thread ends.
    if (!mHasWork.wait(lock, stop, [&] { return !mJobs.empty(); })) return nullptr;
    std::shared_ptr<Job> job = std::move(mJobs.front());
    mJobs.pop_front();
    return job;
  }

  std::mutex mLock;
  std::condition_variable_any mHasWork;
  std::deque<std::shared_ptr<Job>> mJobs;
  // Declared last, so that lock and queue exist before the threads use them and are destroyed
  // after them.
  Thread mThreads[2]{Thread([this](std::stop_token stop) { Run(stop); }),
                     Thread([this](std::stop_token stop) { Run(stop); })};
};
}

void RunInBackground(std::function<void()> work, Callback done) {
  static Workers workers;
  workers.Add(std::make_shared<Job>(Job{std::move(work), std::move(done)}));
}
