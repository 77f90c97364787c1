// Cleans up, makes the root and enters the login.
#include "stages/boot.h"

#include <filesystem>
#include <regex>

#include "core/assets/resources.h"
#include "core/device/files.h"
#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "core/versions.h"
#include "data/tables/MetaDataSerializer.h"
#include "login/cdn/patches.h"
#include "platform/launcher_url.h"

namespace fs = std::filesystem;

// In a folder that it made, the client may delete whatever is named like its resources. In any other, somebody else's
// "Resources" may lie beside them: there it takes only folders with a version behind the name, as it gives them itself.
static std::string OwnMark() { return PathManager::GetPersistentPath() + ".brackmoor"; }
static void MarkNewFolder() {
  std::error_code ignored;
  for (const auto& entry : fs::directory_iterator(PathManager::GetPersistentPath(), ignored))
    if (entry.path().filename() != "shaders") return;   // the window, which is there already, keeps them
  GameUtil::SaveStringToFile(OwnMark(), "", false);
}
static bool IsOurs(const std::string& name) {
  static const std::regex own("Resources[0-9]+\\.[0-9]+\\.[0-9]+");
  return std::regex_match(name, own) || (GameUtil::FileExsit(OwnMark()) && name.find("Resources") != name.npos);
}

static void DeleteMd5List() { GameUtil::DeleteFile(PathManager::GetPersistentPath() + "ResourceMD5.txt"); }

void UpdateStateEntrance::DeleteOtherResource() {
  bool isDeleted = false;
  for (const std::string& name : GameUtil::FoldersIn(PathManager::GetPersistentPath())) {
    if (!IsOurs(name) || name == Format("Resources{0}", RESOURCE_VERSION)) continue;
    GameUtil::DeleteDirectory(PathManager::GetPersistentPath() + name);
    isDeleted = true;
  }
  if (isDeleted) DeleteMd5List();
}

void UpdateStateEntrance::Start(const BootSettings& settings) {
  SetPersistentFolder(settings.dataFolder);
  gLauncherUrl = settings.launcher;
  MarkNewFolder();
  if (!GameUtil::DirectoryExsit(MetaDataSerializer::GetDestMetaDataRoot())) DeleteMd5List();   // all is fetched again
  DeleteOtherResource();
  CDNCodeProvider::LoadScript();
  ResourceManagerSubsystem::Package().Init(settings.packages);
  ResourceManagerSubsystem::UseDownloads();
  GameManager::Instance();
  StageManagerSubsystem::EnterLoginStage();
}
