// Everything that is loaded by path: screens and models come as new objects, texts as they are. Pictures and sounds are
// named by the components that show and play them.
#pragma once
#include "core/assets/pak_asset_loader.h"
#include "core/subsystem.h"

class ResourceManagerSubsystem : public ISubsystem {
 public:
  // None, or empty, when there is no such thing: the log says so. What was downloaded wins over what the client ships
  // with.
  static std::unique_ptr<SceneObject> LoadResourceInstance(const std::string& ResPath);
  static std::string LoadText(const std::string& ResPath);   // "Datas/GamePoint"

  // Objects that code makes for the current scene; the next change of scene destroys them.
  static void AddSceneTmpObject(Weak<SceneObject> object);
  static void DeleteSceneTmpObject();

  static PakAssetLoader& Package();
};
