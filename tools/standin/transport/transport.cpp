// The servers of one stand-in and their common thread.
#include "tools/standin/transport/transport.h"

#include "net/transport/socket_base.h"
#include "tools/standin/transport/listener.h"

namespace standin {

// Owns the loop and the listeners that share it, and brings work from other threads onto the
// loop's thread; `servers` stands after `loop` so that the listeners are destroyed while the loop
// still exists.
struct Transport::Loop {
  standin::Loop loop;
  std::vector<std::unique_ptr<Listener>> servers;
};

Transport::Transport() : mLoop(std::make_unique<Loop>()) {}

Transport::~Transport() { mLoop->loop.Stop(); }

Server& Transport::Listen(const ServerSettings& settings, const Callbacks& callbacks) {
  auto server = std::make_unique<Listener>(mLoop->loop, settings, callbacks);
  Server& made = *server;
  // The list is changed on the loop's thread only. `made` outlives the move, since the listener
  // itself stays where it is.
  Run([&] { mLoop->servers.push_back(std::move(server)); });
  return made;
}

void Transport::Run(const std::function<void()>& step) { mLoop->loop.Run(step); }

void Transport::After(Milliseconds delay, std::function<void()> step) {
  // The due time is taken now, not when the loop gets to it: 100 ms asked for at 1000 stay due at
  // 1100, even if the loop is busy until 1030.
  mLoop->loop.Post([loop = &mLoop->loop, due = SteadyMilliseconds() + delay.count(), step = std::move(step)] {
    loop->At(due, step);
  });
}

}   // namespace standin
