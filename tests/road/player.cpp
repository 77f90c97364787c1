// Files, processes and waiting.
#include "tests/road/player.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <fstream>
#include <thread>

#include "engine/device/files.h"
#include "engine/lang/parse.h"

namespace fs = std::filesystem;

// Runs the client as a child process and follows it through a temporary folder. The constructor
// makes the folder, writes the script or opens a pipe for it, and forks; the child sends its
// output and log to files there, which can be read while it runs. mProcess is positive only until
// the child has been waited for, so signals and waits never go to a process number that is no
// longer ours. The destructor ends the child before it removes the folder.
static fs::path NewFolder() {
  std::string name = fs::temp_directory_path() / "road.XXXXXX";
  if (!mkdtemp(name.data())) throw GameError("no temporary folder");
  return name;
}

standin::Scenario Changed(const std::string& changes) {
  const fs::path folder = NewFolder(), file = folder / "scenario.txt";
  // The stream is a temporary, so the file is closed and complete before it is read. The changes
  // follow the include, since they replace what it brings.
  std::ofstream(file) << "include " SCENARIOS "/player.txt\n" << changes;
  standin::Scenario scenario = standin::ReadScenario(file);
  fs::remove_all(folder);
  return scenario;
}

static void Redirect(int descriptor, const fs::path& file) {
  dup2(open(file.c_str(), O_CREAT | O_WRONLY, 0600), descriptor);
}

PlayerProgram::PlayerProgram(const std::string& launcher, const std::string& script, const fs::path& kept)
    : mFolder(NewFolder()) {
  const std::string data = kept.empty() ? mFolder / "data" : kept;
  fs::create_directory(data);
  std::ofstream(data + "/DEBUG.txt");   // logs everything
  const std::string file = mFolder / "script.txt";
  if (script == kWaitsForLines) {
    mkfifo(file.c_str(), 0600);
    // Opened for both directions, the pipe needn't wait for a reader, and the client meets no end
    // of file between two calls of Play. The client doesn't inherit this descriptor.
    mPipe = open(file.c_str(), O_RDWR | O_CLOEXEC);
  } else {
    std::ofstream(file) << script;
  }
  const fs::path output = mFolder / "output.txt", log = mFolder / "log.txt";
  mProcess = fork();
  if (mProcess != 0) return;
  Redirect(1, output);
  Redirect(2, log);
  setenv("__EGL_VENDOR_LIBRARY_FILENAMES", "/dev/null",
         1);   // no drawing: that would take ten times as long as all else
  execl(CLIENT, CLIENT, "--headless", "--quality", "lowest", "--language", "chinese", "--data", data.c_str(),
        "--launcher", launcher.c_str(), "--script", file.c_str(), nullptr);
  // Reached only if the program couldn't be started. _exit skips the exit handlers copied from the
  // test process, and Wait then returns 127.
  _exit(127);
}

PlayerProgram::~PlayerProgram() {
  if (mProcess > 0) {
    kill(mProcess, SIGTERM);
    Wait();
  }
  if (mPipe >= 0) close(mPipe);
  fs::remove_all(mFolder);
}

void PlayerProgram::Kill() {
  if (mProcess > 0) {
    kill(mProcess, SIGKILL);
    Wait();
  }
}
void PlayerProgram::Play(const std::string& lines) {
  if (write(mPipe, lines.data(), lines.size()) != ssize_t(lines.size())) throw GameError("no lines for the player");
}
bool PlayerProgram::IsRunning() {
  // WNOHANG gives 0 while the child runs. Once it gives the process number, the status is kept for
  // a later Wait.
  if (mProcess > 0 && waitpid(mProcess, &mStatus, WNOHANG) == mProcess) mProcess = -1;
  return mProcess > 0;
}
int PlayerProgram::Wait() {
  // A second call doesn't wait again but returns the same status. A child ended by a signal gives
  // -1.
  if (mProcess > 0) waitpid(std::exchange(mProcess, -1), &mStatus, 0);
  return WIFEXITED(mStatus) ? WEXITSTATUS(mStatus) : -1;
}

double PlayerProgram::Megabytes() const {
  const std::string pages = ReadFile(Format("/proc/{0}/statm", mProcess)).value_or("0 0");   // all, resident, …
  // The second number counts resident pages: 25600 pages of 4096 bytes are 100 MB.
  return ParseOrZero<double>(Split(pages, " ").at(1)) * double(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

std::string PlayerProgram::Output() const { return ReadFile(mFolder / "output.txt").value_or(""); }
std::string PlayerProgram::Log() const { return ReadFile(mFolder / "log.txt").value_or(""); }

double Seconds() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

bool Until(const std::function<bool()>& condition, float patience) {
  const double end = Seconds() + patience;
  while (!condition() && Seconds() < end) std::this_thread::sleep_for(std::chrono::milliseconds(2));
  // Asked once more, so that a condition which came true during the last sleep counts. It must
  // therefore bear being asked again after it was true.
  return condition();
}
