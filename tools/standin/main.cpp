// Runs the stand-in servers until it is stopped: standin_servers [SCENARIO [FILE [DEVICE]]]. They go on where FILE says
// that they ended, or keep nothing. A guest from DEVICE is its owner, also without his old secret. The first line tells
// the launcher's address, the second what else the client is to be told, and each one after it something for the
// player; what is typed is done as if it stood in the scenario.
#include <poll.h>
#include <sys/prctl.h>
#include <sys/signalfd.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <filesystem>
#include <mutex>

#include "commit.h"
#include "engine/device/files.h"
#include "engine/lang/parse.h"
#include "tools/standin/servers/host/standin.h"
#include "tools/standin/servers/world/digest.h"
#include "tools/standin/servers/world/kept_file.h"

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

// Each build has its own: it unpacks other rules.
static void ChooseFolder() {
  const std::string build = standin::Digest(ProgramFolder()).substr(0, 12);
  const std::string folder = Format("{0}/brackmoor-servers/{1}", UserFolder(), build);
  if (!ClaimFolder(folder)) throw GameError(Format("others can write to {0}", folder));
  SetPersistentFolder(folder);
}

static std::mutex gMutex;
static std::string gNews;   // waits until the client has its lines
static bool gIsTold = false;
static void TellPlayer(const std::string& text) {
  const std::lock_guard lock(gMutex);
  gNews += text.empty() ? "" : text + "\n";
  if (!gIsTold) return;
  std::fputs(std::exchange(gNews, "").c_str(), stdout);
  std::fflush(stdout);
}
// A story goes on with the scenario that it began with, as long as there is one.
static std::string ChooseScenario(const std::string& given, const std::string& file) {
  const auto kept = file.empty() ? std::nullopt : standin::KeptScenario(file);
  const std::string first = !given.empty()         ? given
                            : kept || file.empty() ? "player.txt"
                                                   : "newcomer.txt",
                    path = std::filesystem::exists(first) ? first : standin::FindScenario(first);
  if (!kept || kept->empty()) return path;
  const std::string own = standin::FindScenario(*kept);
  const bool isThere = std::filesystem::exists(own);
  std::error_code missing;
  if (!isThere || (!given.empty() && !std::filesystem::equivalent(own, path, missing)))
    TellPlayer(
        Format(isThere ? "{0} goes on as it began, with {1}" : "{0} began with {1}, which is gone; {2} takes its place",
               file, *kept, path));
  return isThere ? own : path;
}

static void TellClient(const standin::Standin& servers, bool hasStarter) {
  std::printf("%s\nSERVICES=%s\n", servers.LauncherUrl().c_str(), servers.ServicesFile().c_str());
  if (std::fflush(stdout) != 0 && hasStarter)
    throw GameError("Whoever started the servers has ended. Left alone, they would keep the captain to themselves");
  {
    const std::lock_guard lock(gMutex);
    gIsTold = true;
  }
  TellPlayer("");
}

static sigset_t Ends() {
  sigset_t ends;
  sigemptyset(&ends);
  sigaddset(&ends, SIGINT);
  sigaddset(&ends, SIGTERM);
  if (std::signal(SIGHUP, SIG_DFL) == SIG_IGN)
    std::signal(SIGHUP, SIG_IGN);   // as nohup wants it
  else
    sigaddset(&ends, SIGHUP);   // the terminal was closed
  return ends;
}

int main(int count, char** words) {
  std::signal(SIGPIPE, SIG_IGN);   // whoever read what we say may have ended before us
  const sigset_t stop = Ends();
  pthread_sigmask(SIG_BLOCK, &stop, nullptr);   // before any thread starts, so that all leave it to this one
  const bool hasStarter = count > 3;            // whoever named a device has a game to start, and they end with him
  if (hasStarter) prctl(PR_SET_PDEATHSIG, SIGTERM);
  std::fprintf(stderr, "Stand-in servers of Brackmoor, %s\n", COMMIT);
  standin::gShowBodies = true;
  standin::gTellPlayer = TellPlayer;
  const std::string file = count > 2 ? words[2] : "";
  try {
    ChooseFolder();
    const std::string scenario = ChooseScenario(count > 1 ? words[1] : "", file);
    standin::Standin servers(standin::ReadScenario(scenario), file, count > 3 ? words[3] : "");
    TellClient(servers, hasStarter);
    WaitFor(stop, [&](const std::string& line) { servers.Do(line); });
    if (servers.Save()) return 0;
    TellPlayer(Format("What you have couldn't be saved in {0}", file));
    return 1;
  } catch (const std::exception& fault) {
    std::fprintf(stderr, "%s\n", fault.what());
    return 1;
  }
}
