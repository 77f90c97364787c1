// Installs each kind of content: tables and languages, patches of code, resources.
#include "login/cdn/install.h"

#include <filesystem>

#include "core/device/files.h"
#include "core/device/path_manager.h"
#include "core/versions.h"
#include "data/tables/unpack.h"
#include "engine/device/files.h"
#include "engine/lang.h"
#include "engine/lang/parse.h"
#include "login/cdn/installed.h"
#include "login/cdn/patches.h"

// Checks the files of a download and writes them where the client reads them. InstallCDNFiles lets
// FaultIn look at everything first and then chooses by type: data goes to the data folder, code to
// the patch files, and whatever is neither is treated as a pack of resources. ResourcePack
// compares the pack's list with the one on disk, writes what differs and saves the merged list
// last. IsPlainName holds data and code to names without folders, as those names become part of a
// path.
static bool IsPlainName(const std::string& name) { return StaysInside(name) && name.find('/') == name.npos; }

// The progress has no name because it isn't used: tables and code leave it as the caller set it.
static bool InstallData(const CDNFiles& files, std::atomic<float>&) {
  for (const auto& [name, content] : files)
    if (!GameUtil::SaveByteToFile(Format("{0}{1}/{2}", PathManager::GetPersistentPath(), CACKDATAVERSION, name),
                                  content))
      return false;
  return true;
}

static bool InstallCode(const CDNFiles& files, std::atomic<float>&) {
  for (const auto& [name, content] : files)
    if (!GameUtil::SaveByteToFile(CDNCodeProvider::PatchFile(name), content)) return false;
  return true;
}

namespace {
// One pack of resources: files, and the list that says what they are.
class ResourcePack {
 public:
  // Keeps a reference, so the files must outlive the pack. A file called Manifest decides how
  // contents are named; without one, a file with Version.txt in its name is the list.
  explicit ResourcePack(const CDNFiles& files) : mFiles(files), mIsByMd5(files.Contains("Manifest")) {
    for (const auto& [name, content] : files)
      if (mIsByMd5 ? name == "Manifest" : name.find("Version.txt") != name.npos)
        mList = GetResourceListByManifest(content);
  }

  std::string Fault() const {
    // Write relies on this: RemoveOlderVersions reads the first line of the list without asking
    // whether there is one.
    if (mList.empty()) return "a pack has no list of its files";
    for (const ResourceInfo& info : mList) {
      const std::string* content = ContentOf(info);
      if (!StaysInside(info.FileName)) return Format("{0} leads out of the folder", info.FileName);
      // A file that is listed but not in the pack is no fault, since a pack may leave out what the
      // client has already. Write deals with that case.
      if (content && GameUtil::GetMd5Hash(*content) != info.Md5) return Format("{0} has another digest", info.FileName);
    }
    return "";
  }

  const List<ResourceInfo>& Contents() const { return mList; }

  // A list of what is installed lies beside the files: those that haven't changed are left alone.
  bool Write(std::atomic<float>& progress) const {
    const std::string root = PathManager::GetResourceCachePath();
    // Starts from the list on disk, so files that other packs have brought stay in it.
    Installed installed;
    for (const ResourceInfo& info : GetResourceListByManifest(GameUtil::GetStringFromFile(root + "Manifest")))
      installed[info.FileName] = info;
    for (std::size_t i = 0; i < mList.size(); ++i) {
      // Set before each file: four files show 0, 0.25, 0.5 and 0.75.
      progress = float(i) / float(mList.size());
      const ResourceInfo& info = mList[i];
      const ResourceInfo* last = installed.TryGet(info.FileName);
      // To be written if it was never listed, has another digest now, or has gone from the disk
      // although it is listed.
      const bool isNew = !last || last->Md5 != info.Md5 || !GameUtil::FileExsit(root + info.FileName);
      const std::string* content = ContentOf(info);
      // Passed over without an entry, so the new list doesn't claim a digest that isn't on the
      // disk.
      if (isNew && !content) continue;
      if (isNew && !GameUtil::SaveByteToFile(root + info.FileName, *content)) return false;
      // Done for unchanged files as well: they have to take on this pack's version, or
      // RemoveOlderVersions would delete them as left over from the last one.
      installed[info.FileName] = info;
    }
    RemoveOlderVersions(root, installed);
    // Saved last. If the work stops earlier, the old list still has the old digests, and the next
    // run writes the changed files again.
    return GameUtil::SaveByteToFile(root + "Manifest", ToManifest(Files(installed)));
  }

 private:
  using Installed = Dict<std::string, ResourceInfo>;   // by FileName

  // Returns copies, so RemoveOlderVersions can take entries out of the dictionary while it walks
  // through this list.
  static List<ResourceInfo> Files(const Installed& installed) {
    List<ResourceInfo> files;
    for (const auto& [name, info] : installed) files.push_back(info);
    return files;
  }
  // What came in the folder of another version has no place in this one.
  void RemoveOlderVersions(const std::string& root, Installed& installed) const {
    // The first line speaks for the whole pack. If it says 1.2, an installed file of version 1.1
    // is deleted, while one without a version stays; a pack without versions removes nothing.
    const std::string& version = mList[0].Version;
    if (version.empty()) return;
    for (const ResourceInfo& info : Files(installed))
      if (!info.Version.empty() && info.Version != version) {
        GameUtil::DeleteFile(root + info.FileName);
        installed.Remove(info.FileName);
      }
  }
  // Null if the pack doesn't contain the file. In a pack without Manifest, version 1.2 of
  // Gui/a.asset is looked up as "1.2/Gui/a.asset".
  const std::string* ContentOf(const ResourceInfo& info) const {
    if (mIsByMd5) return mFiles.TryGet(info.Md5);
    return mFiles.TryGet(info.Version.empty() ? info.FileName : info.Version + "/" + info.FileName);
  }

  const CDNFiles& mFiles;
  const bool mIsByMd5;   // the pack names its files by their digests
  List<ResourceInfo> mList;
};
}   // namespace

static bool InstallResources(const std::string& type, const CDNFiles& files, std::atomic<float>& progress) {
  GameUtil::DeleteDirectory(PathManager::GetResourceCachePath() + "1.0.1");   // left by an early version
  const ResourcePack pack(files);
  if (!pack.Write(progress)) return false;
  // Noted after a successful write, so that DeleteLanguageFiles can later tell these files from
  // others in the same folders.
  if (type == "ResMultiLang") CDNHelper::NoteLanguageFiles(pack.Contents());
  return true;
}

static bool IsData(const std::string& type) { return type == "data" || type == "DataLang"; }
// A type counts as code when CodePatchFile knows a file for it, so the types of code are listed in
// one place.
static bool IsCode(const std::string& type) { return !CDNHelper::CodePatchFile(type).empty(); }

std::string FaultIn(const std::string& cdnType, const CDNFiles& files) {
  if (!IsData(cdnType) && !IsCode(cdnType)) return ResourcePack(files).Fault();
  for (const auto& [name, content] : files) {
    if (!IsPlainName(name)) return Format("{0} lies in a folder", name);
    if (IsData(cdnType) && name == "MetaData.bytes" && !CanUnpack(content))
      return "MetaData.bytes is no archive of rules";
  }
  return "";
}

bool InstallCDNFiles(const std::string& cdnType, const CDNFiles& files, std::atomic<float>& progress) {
  // Has to come first: the installers write names into paths as they are, and a ResourcePack needs
  // a list that isn't empty.
  if (!FaultIn(cdnType, files).empty()) return false;
  if (IsData(cdnType)) return InstallData(files, progress);
  return IsCode(cdnType) ? InstallCode(files, progress) : InstallResources(cdnType, files, progress);
}
