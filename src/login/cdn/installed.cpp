// Keeps the lists of what is installed, and deletes it.
#include "login/cdn/installed.h"

#include <cmath>

#include "core/device/edition.h"
#include "core/device/files.h"
#include "core/device/game_prefs.h"
#include "core/device/path_manager.h"
#include "core/versions.h"
#include "data/tables/unpack.h"
#include "engine/lang.h"
#include "engine/lang/parse.h"
#include "login/server_list_file.h"

using Md5Lists = Dict<std::string, std::string>;

// Remembers in a text file which MD5s are installed for each type, and deletes installed content.
// Each change reads the whole list, alters it and writes it back, so two changes must not run at
// the same time. GetMD5ByType checks the disk before it believes the list, and CheckNewestResource
// removes what a server's list doesn't name any more. Deleting the files of a type and deleting
// its line are separate steps, which callers have to combine.
static std::string ListFile() { return PathManager::GetPersistentPath() + "ResourceMD5.txt"; }
static std::string DataFolder() { return Format("{0}{1}/", PathManager::GetPersistentPath(), CACKDATAVERSION); }
static std::string PatchFolder() { return PathManager::GetPersistentPath() + "TMP/"; }

static Md5Lists ReadMD5Configs() {
  Md5Lists lists;
  for (const std::string& line : Split(GameUtil::GetStringFromFile(ListFile()), "\r\n")) {
    const std::size_t equals = line.find('=');
    const std::string type(Trim(std::string_view(line).substr(0, equals)));
    // Cut at the first equals sign, so the digests may contain others. A line without one, or with
    // nothing before it, is dropped; of two lines for one type the later wins.
    if (equals != line.npos && !type.empty()) lists[type] = Trim(std::string_view(line).substr(equals + 1));
  }
  return lists;
}
static void WriteMD5Configs(const Md5Lists& lists) {
  std::string text = "\uFEFF";
  for (const auto& [type, md5s] : lists) text += type + "=" + md5s + "\r\n";
  // With no types left the file itself goes, rather than staying behind with just its byte-order
  // mark.
  if (lists.Count() == 0)
    GameUtil::DeleteFile(ListFile());
  else
    GameUtil::SaveByteToFile(ListFile(), text);
}

void CDNHelper::SetMD5Config(const std::string& type, const std::string& md5s) {
  Md5Lists lists = ReadMD5Configs();
  lists[type] = md5s;
  WriteMD5Configs(lists);
}
void CDNHelper::DeleteMD5Configs(const List<std::string>& types) {
  Md5Lists lists = ReadMD5Configs();
  bool isChanged = false;
  // With |= Remove runs for each type; an || would stop at the first that was found and leave the
  // rest in the list.
  for (const std::string& type : types) isChanged |= lists.Remove(type);
  if (isChanged) WriteMD5Configs(lists);
}

// An empty result means that the type isn't code, and callers use it as that test. VERSION is part
// of the name, so a patch for another version of the client isn't found and counts as not
// installed.
std::string CDNHelper::CodePatchFile(const std::string& type) {
  static const Md5Lists endings{
      {"script1", ".AC.bin"}, {"script2", ".ACF.bin"}, {"script3", ".P.bin"}, {"script4", ".PP.bin"}};
  const std::string* ending = endings.TryGet(type);
  return ending ? PatchFolder() + VERSION + *ending : "";
}

static List<std::string> LanguageFolders() {
  List<std::string> folders;
  for (const char* name : {"Sounds", "Loading", "Gui/Textures/jiaocheng"})
    folders.push_back(PathManager::GetResourceCachePath() + name);
  return folders;
}

// Whether what the list speaks of is gone from the disk.
static bool CheckLocalCDNFileIsInvalid(const std::string& type) {
  if (const std::string patch = CDNHelper::CodePatchFile(type); !patch.empty()) return !GameUtil::FileExsit(patch);
  // Looks for the folder and not for single files; a file that is missing inside it goes unnoticed
  // here.
  if (type == "resource" || type == "ResMini") return !GameUtil::DirectoryExsit(PathManager::GetResourceCachePath());
  if (type == "LoadingImg") return !GameUtil::DirectoryExsit(PathManager::GetResourceCachePath() + "Loading");
  // Types without a rule, such as the tables, count as present.
  if (type != "ResMultiLang") return false;
  const List<std::string> folders = LanguageFolders();
  // One of the three folders missing is enough to count the whole language as gone.
  return !std::all_of(folders.begin(), folders.end(), GameUtil::DirectoryExsit);
}

std::string CDNHelper::GetMD5ByType(const std::string& type) {
  // The notice has its digest in the preferences and not in the list file.
  if (type == "notice") return GamePrefs::GetStringValue(PrefsType_NoticeMD5Hash);
  const Md5Lists lists = ReadMD5Configs();
  const std::string* md5s = lists.TryGet(type);
  // Empty if the type was never installed or its files have gone, so the caller takes it for not
  // installed.
  return md5s && !md5s->empty() && !CheckLocalCDNFileIsInvalid(type) ? *md5s : "";
}

static void DeleteLanguages() {
  // These spellings are parts of file names on the disk. Correcting one here would leave its file
  // undeleted.
  for (const char* name :
       {"English", "Idonesia", "Japanese", "Keroa", "OldChinese", "Russan", "SimpleChinese", "Thai", "Vietnam",
        "EnglishRavelund", "EnglishMarsel", "German", "Turkish", "Italy", "Spain", "French", "Portuguese"})
    GameUtil::DeleteFile(Format("{0}Language_{1}.bytes", DataFolder(), name));
}

// At home the packs of resources share one folder: what others have put there goes, too, and comes anew.
static void DeleteResources() {
  const std::string root = PathManager::GetResourceCachePath();
  // In this edition just one subfolder goes, and the list keeps its lines for the other packs.
  if (VeridaSDKTypeDefine::IsVerIdaSDK()) return GameUtil::DeleteDirectory(root + "Gui/DepotPrefab");
  GameUtil::DeleteDirectory(root);
  // These four lie in the folder that was just deleted. If their lines stayed, the next pack to
  // create the folder anew would make ResMini, for one, look installed again.
  CDNHelper::DeleteMD5Configs({"resource", "LoadingImg", "ResMini", "ResMultiLang"});
}

// What the language's packs have brought. Others have pictures in the same folders.
static std::string LanguageList() { return PathManager::GetResourceCachePath() + "LanguageManifest"; }
void CDNHelper::NoteLanguageFiles(const List<ResourceInfo>& files) {
  List<ResourceInfo> all = GetResourceListByManifest(GameUtil::GetStringFromFile(LanguageList()));
  // Appended without a look for doubles: a file that came twice has two lines, and deletion goes
  // by the digest that fits.
  all.insert(all.end(), files.begin(), files.end());
  GameUtil::SaveByteToFile(LanguageList(), ToManifest(all));
}
static void DeleteLanguageFiles() {
  // Deletes a file just when it is still the one the language brought. If another pack has since
  // put its own there, the digest differs and the file stays.
  for (const ResourceInfo& file : GetResourceListByManifest(GameUtil::GetStringFromFile(LanguageList())))
    if (const std::string path = PathManager::GetResourceCachePath() + file.FileName; Md5OfFile(path) == file.Md5)
      GameUtil::DeleteFile(path);
  GameUtil::DeleteFile(LanguageList());
}

void CDNHelper::DeleteCDNCache(const std::string& type) {
  if (!CDNTypes.Contains(type)) return LogError(Assets, "错误的CDN类型 CDNHelper:CheckCDNCache:cdnType==>{0}", type);
  if (const std::string patch = CodePatchFile(type); !patch.empty()) {
    // A DEBUG.txt in the patch folder keeps patches from being deleted one by one; clearing the
    // whole cache takes it away with the folder.
    if (!GameUtil::FileExsit(PatchFolder() + "DEBUG.txt")) {
      GameUtil::DeleteFile(patch);
      GameUtil::DeleteFile(patch + ".sig");
    }
  } else if (type == "data") {
    // Tables and languages share this folder, so each of the two types deletes its own files and
    // not the folder.
    GameUtil::DeleteFile(DataFolder() + "MetaData.bytes");
  } else if (type == "DataLang") {
    DeleteLanguages();
  } else if (type == "resource") {
    DeleteResources();
  } else if (type == "ResMultiLang") {
    DeleteLanguageFiles();
  }
}

// Takes whole folders, whatever the types say, and the list with them, so that no line speaks of
// files that are gone.
void CDNHelper::DeleteCDNCache() {
  for (const std::string& folder :
       {PathManager::GetResourceCachePath(), DataFolder(), PatchFolder(),
        PathManager::GetPersistentPath() + "TempZipDirectory", PathManager::GetPersistentPath() + "cache"})
    GameUtil::DeleteDirectory(folder);
  GameUtil::DeleteFile(ListFile());
  GameUtil::DeleteFile(ServerListFile());
}

void CDNHelper::CheckNewestResource(const std::string& type, const std::string& checkFile) {
  const Md5Lists lists = ReadMD5Configs();
  const std::string* installed = lists.TryGet(type);
  // An empty list from the server is no reason to delete: the content stays until there is
  // something to compare it with.
  if (!installed || installed->empty() || checkFile.empty()) return;
  for (const std::string& md5 : Split(*installed, ";"))
    if (!md5.empty() && checkFile.find(md5) != checkFile.npos) return;
  // Files first, then the line: if the work stops in between, the line is still there and the next
  // check deletes again.
  DeleteCDNCache(type);
  DeleteMD5Configs({type});
}

std::string CDNHelper::HumanReadableFilesize(double size) {
  static constexpr const char* units[] = {"B", "KB", "MB", "GB", "TB", "PB"};
  std::size_t unit = 0;
  // Stops at the last unit, so even larger sizes stay in PB.
  for (; size >= 1024 && unit + 1 < std::size(units); ++unit) size /= 1024;
  // 1572864 bytes are 1.5 in unit 2, so places is 10 and the text "1.5MB"; 1536 bytes are 1.5 in
  // unit 1, places is 1, and it becomes "2KB".
  const double places = std::pow(10, unit > 1 ? unit - 1 : 0);   // none for kilobytes, one for mega, two for giga
  return Format("{0:0.####}{1}", std::nearbyint(size * places) / places, units[unit]);
}
