// A lock of the system: it ends with its program, however that ends.
#include "engine/device/file_lock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>

#include "engine/lang/log.h"

// Who has waited in vain doesn't wait so long again.
static bool IsTakenFor(int file) {
  constexpr float kPause = 0.01f, kNextPatience = 0.1f;   // seconds
  static bool wasInVain = false;
  for (float left = wasInVain ? kNextPatience : gLockPatience; flock(file, LOCK_EX | LOCK_NB) != 0; left -= kPause) {
    if (errno != EWOULDBLOCK && errno != EINTR) break;   // some disks have no locks
    if (left <= 0) return wasInVain = true;
    usleep(useconds_t(kPause * 1e6f));
  }
  return wasInVain = false;
}

FileLock::FileLock(const std::string& path) {
  std::error_code ignored;
  std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
  mFile = open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC | O_NOFOLLOW, 0600);
  mIsTaken = mFile >= 0 && IsTakenFor(mFile);
  if (mIsTaken) LogError(App, "{0} is held by a program that doesn't go on", path);
}
FileLock::~FileLock() {
  if (mFile >= 0) close(mFile);
}
