// A lock of the system: it ends with its program, however that ends.
#include "engine/device/file_lock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>

FileLock::FileLock(const std::string& path) {
  std::error_code ignored;
  std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
  mFile = open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC | O_NOFOLLOW, 0600);
  while (mFile >= 0 && flock(mFile, LOCK_EX) != 0 && errno == EINTR) continue;
}
FileLock::~FileLock() {
  if (mFile >= 0) close(mFile);
}
