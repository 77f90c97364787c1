// The folders that the client may write to.
#include "core/path_manager.h"

#include <filesystem>

#include "core/versions.h"
#include "engine/lang/parse.h"

static std::string gPersistentPath;

const std::string& PathManager::GetPersistentPath() {
  // Until a folder is set, one below the system's temporary folder serves. It goes through the
  // setter, so it gets the same form.
  if (gPersistentPath.empty()) SetPersistentPath((std::filesystem::temp_directory_path() / "brackmoor").string());
  return gPersistentPath;
}

void PathManager::SetPersistentPath(std::string folder) {
  // The other methods append names directly, so the path needs forward slashes and one at its end:
  // C:\game becomes C:/game/.
  gPersistentPath = Replace(folder, "\\", "/");
  if (!gPersistentPath.ends_with('/')) gPersistentPath += '/';
}

std::string PathManager::GetResourceCachePath() {
  // Each resource version has a folder of its own.
  return Format("{0}Resources{1}/", GetPersistentPath(), RESOURCE_VERSION);
}
std::string PathManager::GetLoadingPath() { return GetPersistentPath() + "cache/loading/"; }
std::string PathManager::GetDepotNoticeBoardPath() { return GetPersistentPath() + "cache/notice/"; }
