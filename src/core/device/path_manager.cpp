// The folders that the client may write to, and paths that depend on more than a name.
#include "core/device/path_manager.h"

#include "core/lookups/feature_switches.h"
#include "core/versions.h"
#include "engine/lang/list.h"

// The version is part of the folder's name, so each version's resources stay apart from those of
// another.
std::string PathManager::GetResourceCachePath() {
  return Format("{0}Resources{1}/", GetPersistentPath(), RESOURCE_VERSION);
}
std::string PathManager::GetLoadingPath() { return GetPersistentPath() + "cache/loading/"; }
std::string PathManager::GetDepotNoticeBoardPath() { return GetPersistentPath() + "cache/notice/"; }

std::string PathManager::GetShipCosplayPicPath(std::string_view ship, std::string_view name) {
  return Format("Models/Ships/HighModuleShips/{0}/{1}", ship, name);
}
std::string PathManager::GetShipCosplayModePath(std::string_view ship, std::string_view name) {
  static const List<std::string_view> hidden{"15044_PF", "13062_PF", "13067_PF", "11077_PF", "12079_PF"};
  return hidden.Contains(name) && AuditIsOpen() ? "" : GetShipCosplayPicPath(ship, name);
}
// Ship 5 without a role gives "Gui/Icons/Ship/5", a resource's name. With role "9" it gives
// "TexturePng/5_9" in the writable folder, so the two kinds of path have different roots.
std::string PathManager::GetShipIconPath(int ship, const std::string& role) {
  return role.empty() ? Format("Gui/Icons/Ship/{0}", ship)
                      : Format("{0}TexturePng/{1}_{2}", GetPersistentPath(), ship, role);
}
