// Whole reads and safe writes.
#include "engine/device/files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <set>

#include "engine/lang/log.h"

std::optional<std::string> ReadFile(const std::string& path) {
  std::ifstream file(path, std::ios::binary);
  if (!file || std::filesystem::is_directory(path)) return std::nullopt;
  std::error_code unknown;   // of what isn't on a disk
  const auto size = std::filesystem::file_size(path, unknown);
  std::string content(unknown ? 0 : size, '\0');
  file.read(content.data(), std::streamsize(content.size()));
  content.resize(file.gcount());
  return content.append(std::istreambuf_iterator<char>(file), {});
}

static void Step(const char* step) {
  if (gOnFileStep) gOnFileStep(step);
}

static bool WriteAll(int file, std::string_view content) {
  while (!content.empty()) {
    const ssize_t written = write(file, content.data(), content.size());
    if (written <= 0) return false;
    content.remove_prefix(written);
  }
  return fsync(file) == 0;
}

static void SyncFolderOf(const std::string& path) {   // or a power cut brings the old name back
  const std::string folder = std::filesystem::path(path).parent_path();
  const int opened = open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (opened >= 0) {
    fsync(opened);
    close(opened);
  }
}

bool WriteFileAtomically(const std::string& path, std::string_view content, bool secret) {
  static std::mutex sOneAtATime;           // workers may write the same file
  static std::set<std::string> sFailing;   // some are tried again twice a second
  const std::lock_guard lock(sOneAtATime);
  std::error_code ignored;
  std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
  const std::string fresh = path + ".new";
  unlink(fresh.c_str());   // an old one has its own mode, and may be somebody's link
  const int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, secret ? 0600 : 0644);
  Step("opened");
  const bool written = file >= 0 && WriteAll(file, content);
  if (file >= 0) close(file);
  Step("written");
  if (written && rename(fresh.c_str(), path.c_str()) == 0) {
    Step("renamed");
    SyncFolderOf(path);
    sFailing.erase(path);
    return true;
  }
  if (sFailing.insert(path).second) LogError(App, "cannot write {0}", path);
  unlink(fresh.c_str());
  return false;
}

// Whoever may write to a folder may replace what stands in it, unless that is sticky, as /tmp is.
static bool IsSafeAbove(const std::filesystem::path& path) {
  struct stat root, folder;
  if (stat("/", &root) != 0) return false;   // whose the system's files are, in a sandbox, too
  for (auto above = path.parent_path();; above = above.parent_path()) {
    if (stat(above.c_str(), &folder) != 0) return false;
    const bool isOpen = folder.st_mode & S_IWOTH && !(folder.st_mode & S_ISVTX);
    if (isOpen || (folder.st_uid != geteuid() && folder.st_uid != root.st_uid)) return false;
    if (above == above.parent_path()) return true;
  }
}

bool ClaimFolder(const std::string& path) {
  std::error_code ignored;
  if (std::filesystem::create_directories(path, ignored))
    std::filesystem::permissions(path, std::filesystem::perms::owner_all, ignored);
  struct stat folder, name;   // which may be a link
  const std::string bare = path.substr(0, path.find_last_not_of('/') + 1);
  if (lstat(bare.c_str(), &name) != 0) return true;   // there is no room for it, and nobody's files are in danger
  return stat(bare.c_str(), &folder) == 0 && folder.st_uid == geteuid() && name.st_uid == geteuid() &&
         !(folder.st_mode & S_IWOTH) && IsSafeAbove(std::filesystem::absolute(bare).lexically_normal()) &&
         IsSafeAbove(std::filesystem::canonical(bare));
}

std::string UserFolder() {
  const char *data = std::getenv("XDG_DATA_HOME"), *home = std::getenv("HOME");
  if (data && *data == '/') return data;
  return std::string(home && *home ? home : "/tmp") + "/.local/share";
}

static std::string gPersistentFolder;

bool StaysInside(std::string_view name) {
  const std::filesystem::path path(name);
  return !name.empty() && path.is_relative() && name.find_first_of(std::string_view("\\:\0", 3)) == name.npos &&
         std::find(path.begin(), path.end(), "..") == path.end();
}

std::string PersistentFolder() {
  if (gPersistentFolder.empty())
    SetPersistentFolder(std::filesystem::temp_directory_path() / "brackmoor");   // in tests
  return gPersistentFolder;
}
void SetPersistentFolder(std::string folder) {
  std::replace(folder.begin(), folder.end(), '\\', '/');
  gPersistentFolder = folder.empty() || folder.ends_with('/') ? folder : folder + '/';   // none: back to the tests' own
}

std::string ProgramFolder() {
  std::error_code unknown;
  return std::filesystem::read_symlink("/proc/self/exe", unknown).parent_path();
}

std::string AssetFile(std::string_view path) {
  static const std::string own = ProgramFolder() + "/assets/";
  static const bool isInstalled = std::filesystem::exists(own + "shaders");   // else only made files are there
  if (isInstalled) return std::string(own).append(path);
  const std::string shipped = std::string(ASSETS_DIR "/").append(path);
  return std::filesystem::exists(shipped) ? shipped : std::string(MADE_ASSETS_DIR "/").append(path);
}
