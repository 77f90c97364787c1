// Finds what a path names.
#include "core/assets/resources.h"

#include "core/assets/bundle_update.h"
#include "engine/assets/templates.h"
#include "engine/device/files.h"

static const StartSubsystem<ResourceManagerSubsystem> kStart{SubSystemType::ResourceManager};
static List<Weak<SceneObject>> gSceneObjects;

PakAssetLoader& ResourceManagerSubsystem::Package() {
  static PakAssetLoader package;
  return package;
}

std::unique_ptr<SceneObject> ResourceManagerSubsystem::LoadResourceInstance(const std::string& path) {
  return NewFromTemplate(path);
}

std::string ResourceManagerSubsystem::LoadText(const std::string& path) {
  auto text = Package().LoadAsset(path + ".txt");
  if (!text) text = ReadFile(GetAssetBundlePath(path));
  if (!text) text = ReadFile(AssetFile(path + ".txt"));
  if (!text) LogWarn(Assets, "[Resource Load] Load Resource {0} Failed", path);
  return text.value_or("");
}

void ResourceManagerSubsystem::AddSceneTmpObject(Weak<SceneObject> object) { gSceneObjects.push_back(object); }
void ResourceManagerSubsystem::DeleteSceneTmpObject() {
  for (const auto& object : std::exchange(gSceneObjects, {})) Destroy(object);
}
