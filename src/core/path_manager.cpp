// The folders that the client may write to.
#include "core/path_manager.h"

#include "core/versions.h"

std::string PathManager::GetResourceCachePath() {
  return Format("{0}Resources{1}/", GetPersistentPath(), RESOURCE_VERSION);
}
std::string PathManager::GetLoadingPath() { return GetPersistentPath() + "cache/loading/"; }
std::string PathManager::GetDepotNoticeBoardPath() { return GetPersistentPath() + "cache/notice/"; }
