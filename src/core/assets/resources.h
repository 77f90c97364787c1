// Everything that is loaded by path: screens and models come as new objects, texts and pictures as they are. What was
// downloaded wins over what the client ships with: single files (bundle_update.h) first, then the package
// (pak_asset_loader.h). Sounds are named by the components that play them.
#pragma once
#include "core/assets/pak_asset_loader.h"
#include "core/subsystem.h"
#include "engine/view/image.h"

class ResourceManagerSubsystem : public ISubsystem {
 public:
  // None, or empty, when there is no such thing: the log says so.
  static std::unique_ptr<SceneObject> LoadResourceInstance(const std::string& resPath);
  static std::string LoadText(const std::string& resPath);   // "Datas/GamePoint"
  // A PNG or JPEG, also a whole path of a file. Most pictures have no file: the client draws them by their names.
  static view::Image LoadPicture(const std::string& resPath);
  static std::string ResPathReplace(const std::string& resPath);   // another one while a store looks at the client

  // What comes later than the login's update: a screen asks the player first, then downloads it.
  static bool NeedDownloadFromRemote(const std::string& location) {
    return Package().IsNeedDownloadFromRemote(location);
  }
  static bool NeedDownloadSceneFromRemote(const std::string& scene);
  static void UseDownloads();   // at the start, and when a download has ended: new templates replace the old ones

  // Objects that code makes for the current scene; the next change of scene destroys them.
  static void AddSceneTmpObject(Weak<SceneObject> object);
  static void DeleteSceneTmpObject();

  static PakAssetLoader& Package();
};
