// A thread of the client. A crash in it is told like any other, also when its stack has run out.
#pragma once
#include <csignal>
#include <thread>
#include <type_traits>
#include <utility>

// What a crash is told from, for the thread that made it and as long as it stands.
class CrashStack {
 public:
  CrashStack() { Use({.ss_sp = mBytes, .ss_flags = 0, .ss_size = sizeof mBytes}); }
  ~CrashStack() { Use({.ss_sp = nullptr, .ss_flags = SS_DISABLE, .ss_size = 0}); }
  CrashStack(const CrashStack&) = delete;
  CrashStack& operator=(const CrashStack&) = delete;

 private:
  static void Use(const stack_t& stack) { sigaltstack(&stack, nullptr); }
  char mBytes[64 << 10];
};

class Thread : public std::jthread {
 public:
  Thread() = default;
  template <class Work>   // may take a std::stop_token
  explicit Thread(Work work)
      : std::jthread([work = std::move(work)](const std::stop_token& stop) mutable {
          const CrashStack own;   // at this end of the thread's stack, which runs out at the other one
          if constexpr (std::is_invocable_v<Work&, const std::stop_token&>)
            work(stop);
          else
            work();
        }) {}
};
