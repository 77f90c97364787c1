// Runs the stand-in servers until it is stopped: standin_servers [SCENARIO [FILE]]. They go on where FILE says that
// they ended. The first line tells the launcher's address, the second what else the client is
// to be told; what is typed is done as if it stood in the scenario.
#include <poll.h>
#include <sys/signalfd.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <filesystem>

#include "engine/device/files.h"
#include "engine/lang/parse.h"
#include "tools/standin/servers/host/standin.h"

static void WaitFor(const sigset_t& stop, const std::function<void(const std::string&)>& onLine) {
  pollfd watched[] = {{signalfd(-1, &stop, 0), POLLIN, 0}, {STDIN_FILENO, POLLIN, 0}};
  while (poll(watched, 2, -1) >= 0 && !watched[0].revents) {
    char typed[1000];
    const ssize_t length = read(STDIN_FILENO, typed, sizeof typed);
    if (length <= 0) watched[1].fd = -1;   // nobody types
    for (const std::string& line : Split({typed, std::size_t(std::max<ssize_t>(length, 0))}, "\n"))
      if (!Trim(line).empty()) Guard("what was typed", [&] { onLine(std::string(Trim(line))); });
  }
}

// Beside the program: servers of another checkout unpack other rules.
static void ChooseFolder() {
  SetPersistentFolder(std::filesystem::read_symlink("/proc/self/exe").parent_path() / "data");
}

int main(int count, char** words) {
  sigset_t stop;
  sigemptyset(&stop), sigaddset(&stop, SIGINT), sigaddset(&stop, SIGTERM);
  pthread_sigmask(SIG_BLOCK, &stop, nullptr);   // before any thread starts, so that all leave it to this one
  standin::gShowBodies = true;
  try {
    ChooseFolder();
    standin::Standin servers(standin::ReadScenario(count > 1 ? words[1] : SCENARIOS "/player.txt"),
                             count > 2 ? words[2] : "");
    std::printf("%s\nSERVICES=%s\n", servers.LauncherUrl().c_str(), servers.ServicesFile().c_str());
    std::fflush(stdout);
    WaitFor(stop, [&](const std::string& line) { servers.Do(line); });
  } catch (const std::exception& fault) {
    std::fprintf(stderr, "%s\n", fault.what());
    return 1;
  }
}
