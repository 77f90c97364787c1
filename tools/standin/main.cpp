// Runs the stand-in servers until it is stopped: standin [SCENARIO]. The first line tells the launcher's address.
#include <unistd.h>

#include <csignal>
#include <cstdio>

#include "tools/standin/servers/standin.h"

int main(int count, char** words) {
  sigset_t stop;
  sigemptyset(&stop), sigaddset(&stop, SIGINT), sigaddset(&stop, SIGTERM);
  pthread_sigmask(SIG_BLOCK, &stop, nullptr);           // before any thread starts, so that all leave it to this one
  standin::gShowBodies = true;
  try {
    const standin::Standin servers(standin::ReadScenario(count > 1 ? words[1] : SCENARIOS "/player.txt"));
    std::printf("%s\n", servers.LauncherUrl().c_str());
    std::fflush(stdout);
    int signal = 0;
    sigwait(&stop, &signal);
  } catch (const std::exception& fault) {
    std::fprintf(stderr, "%s\n", fault.what());
    return 1;
  }
}
