#include "engine/view/kept_files.h"

#include <algorithm>
#include <filesystem>
#include <mutex>

#include "engine/device/files.h"
#include "engine/lang/format.h"

namespace view {

namespace fs = std::filesystem;

// Changes with whatever draws: the program and its shaders.
static std::string VersionOfArt() {
  std::error_code ignored;
  fs::file_time_type newest = fs::last_write_time("/proc/self/exe", ignored);
  for (const auto& shader : fs::directory_iterator(AssetFile("shaders"), ignored))
    newest = std::max(newest, shader.last_write_time(ignored));
  return Format("{0}", newest.time_since_epoch().count());
}

// Those of other versions go.
std::string KeptFile(const std::string& name) {
  static const std::string version = VersionOfArt();
  static std::mutex sLock;   // the studio has a thread of its own
  static std::string made;
  const std::lock_guard lock(sLock);
  const std::string all = PersistentFolder() + "posters/", folder = all + version + "/";
  std::error_code ignored;
  if (made != folder && !fs::exists(folder, ignored)) fs::remove_all(all, ignored);
  made = folder;
  return folder + name;
}

}
