// The queue of tasks for the main thread.
#include "core/main_thread.h"

#include <mutex>

#include "engine/lang.h"

// Collects tasks under a lock and runs them in batches outside it.
static std::mutex gCallsLock;
static List<std::function<void()>> gTasks;

void UIRunTaskManager::AddTask(std::function<void()> task) {
  std::lock_guard lock(gCallsLock);
  gTasks.push_back(std::move(task));
}

static List<std::function<void()>> TakeTasks() {
  std::lock_guard lock(gCallsLock);
  // Taking the whole list lets tasks run unlocked, so they can call AddTask without a deadlock.
  return std::exchange(gTasks, {});
}

void UIRunTaskManager::Run() {
  for (auto tasks = TakeTasks(); !tasks.empty(); tasks = TakeTasks())
    for (const auto& task : tasks) Guard("a task", task);
}
