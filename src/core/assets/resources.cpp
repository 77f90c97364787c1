// Finds what a path names.
#include "core/assets/resources.h"

#include <filesystem>
#include <nlohmann/json.hpp>

#include "core/assets/bundle_update.h"
#include "core/device/path_manager.h"
#include "core/lookups/feature_switches.h"
#include "core/text/text_filter.h"
#include "engine/assets/templates.h"
#include "engine/lang/json.h"
#include "engine/widgets/skin.h"

using nlohmann::json;

// Turns a path into a text, a picture or a new object. Load holds the order of the sources for
// texts and pictures; LoadPicture and LoadResourceInstance first let ResPathReplace exchange the
// path. Templates aren't looked up on disk when an object is made, so UseDownloads has to register
// the downloaded ones beforehand. Objects made for one scene are kept in a list of weak references
// until DeleteSceneTmpObject destroys them.
static const StartSubsystem<ResourceManagerSubsystem> kStart{SubSystemType::ResourceManager};
static List<Weak<SceneObject>> gSceneObjects;

PakAssetLoader& ResourceManagerSubsystem::Package() {
  static PakAssetLoader package;
  return package;
}

// While a store looks at the client, some things have a substitute.
static Dict<std::string, std::string> ReadSubstitutes() {
  Dict<std::string, std::string> substitutes;
  // LoadText doesn't replace its path. If it did, it would come back into ResPathReplace while the
  // static table there is still being filled.
  const json paths = ParseJson(ResourceManagerSubsystem::LoadText("Datas/SpecialResourcesData"));
  if (paths.is_object())
    for (const auto& [path, other] : paths.items())
      if (other.is_string()) substitutes[path] = other.get<std::string>();
  return substitutes;
}
std::string ResourceManagerSubsystem::ResPathReplace(const std::string& path) {
  if (!AuditIsOpen()) return path;
  // Read once, at the first call during an audit, and kept until the program ends.
  static const Dict<std::string, std::string> substitutes = ReadSubstitutes();
  const std::string* other = substitutes.TryGet(path);
  return other ? *other : path;
}

std::unique_ptr<SceneObject> ResourceManagerSubsystem::LoadResourceInstance(const std::string& path) {
  return NewFromTemplate(ResPathReplace(path));
}

// The package and the client's own assets name files with their endings, single files never do.
static std::optional<std::string> Load(const std::string& path, const char* ending) {
  // "Datas/GamePoint" is looked for as the single file "Datas/GamePoint.asset", then as
  // "Datas/GamePoint.txt" in the package, then under that name among the client's own assets.
  if (const auto single = ReadFile(GetAssetBundlePath(path))) return single;
  if (const auto packed = ResourceManagerSubsystem::Package().LoadAsset(path + ending)) return packed;
  return ReadFile(AssetFile(path + ending));
}

std::string ResourceManagerSubsystem::LoadText(const std::string& path) {
  const auto text = Load(path, ".txt");
  if (!text) LogWarn(Assets, "[Resource Load] Load Resource {0} Failed", path);
  return text.value_or("");
}

view::Image ResourceManagerSubsystem::LoadPicture(const std::string& named) {
  const std::string path = ResPathReplace(named);
  // A whole path names one file with its ending, so the three sources are passed by.
  if (path.starts_with('/')) return view::DecodeImage(ReadFile(path).value_or(""));
  auto picture = Load(path, ".png");
  // The ending counts before the source: a .png that the client ships with wins over a .jpg in the
  // package.
  if (!picture) picture = Load(path, ".jpg");
  return view::DecodeImage(picture.value_or(""));
}
// The variable exists for its initializer, which sets the engine's hook for pictures before main
// runs.
static const bool kGivesPictures = (gPictureFile = ResourceManagerSubsystem::LoadPicture, true);

bool ResourceManagerSubsystem::NeedDownloadSceneFromRemote(const std::string& scene) {
  return NeedDownloadFromRemote(PathManager::GetRemoteScenePath(scene) + ".ui");
}

static void AddSingleTemplates() {
  namespace fs = std::filesystem;
  // With the error code, a cache folder that doesn't exist yet gives an empty loop instead of an
  // exception.
  std::error_code missing;
  for (const auto& file : fs::recursive_directory_iterator(PathManager::GetResourceCachePath(), missing)) {
    if (file.path().extension() != ".asset") continue;
    const std::string text = ReadFile(file.path()).value_or("");
    // Files ending in .asset may hold anything; the "@" at the start marks templates. Each has its
    // own Guard, so a broken one doesn't keep out the rest.
    if (text.starts_with('@')) Guard("a downloaded template", [&] { AddTemplates(text, file.path().filename()); });
  }
}

void ResourceManagerSubsystem::UseDownloads() {
  // Package first, single files after it: the later template replaces the earlier, which gives
  // single files the same precedence as in Load.
  for (const std::string& location : Package().Locations())
    if (const auto text = location.ends_with(".ui") ? Package().LoadAsset(location) : std::nullopt)
      Guard("a downloaded template", [&] { AddTemplates(*text, location); });
  AddSingleTemplates();
  ForgetMissingPictures();
  TextContentFilter::Reload();
}

void ResourceManagerSubsystem::AddSceneTmpObject(Weak<SceneObject> object) { gSceneObjects.push_back(object); }
void ResourceManagerSubsystem::DeleteSceneTmpObject() {
  // The list is emptied before anything is destroyed, so an object added meanwhile goes into the
  // new list and doesn't disturb this loop.
  for (const auto& object : std::exchange(gSceneObjects, {})) Destroy(object);
}
