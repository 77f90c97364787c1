// Keeps the folder of the game's rules up to date, and reads it.
#include "data/tables/MetaDataSerializer.h"

#include <fcntl.h>
#include <unistd.h>

#include <filesystem>

#include "data/tables/byte_reader.h"
#include "data/tables/unpack.h"
#include "engine/device/files.h"
#include "engine/lang/format.h"
#include "engine/lang/localise.h"
#include "engine/lang/log.h"

namespace files = std::filesystem;

namespace MetaDataSerializer {
static int gRowFile = -1;

// Rows are mostly read in the order in which they lie, so the bytes behind a row are kept for the next one.
static std::string gRead;
static std::int64_t gReadStart = 0;

static std::string VersionFolder() { return PersistentFolder() + kDataVersion; }
std::string GetDestMetaDataRoot() { return VersionFolder() + "/data0/"; }
std::string GetHotUpdateMetaDataPath() { return VersionFolder() + "/MetaData.bytes"; }
static std::string FileIn(const std::string& root, const std::string& name) { return root + name + ".bytes"; }

void CheckDataBaseDirection() {
  std::error_code ignored;
  files::create_directories(VersionFolder(), ignored);
}

// Without the mark that some editors put in front of UTF-8.
static std::string ReadVersion(const std::string& path) {
  const std::string text = ReadFile(path).value_or("");
  return text.starts_with("\uFEFF") ? text.substr(3) : text;
}

static std::string Sibling(const std::string& root, const char* ending) {
  return root.substr(0, root.size() - 1) + ending + '/';
}

static void DeleteOlderVersions() {
  std::error_code ignored;
  for (auto& entry : files::directory_iterator(PersistentFolder(), ignored))
    if (entry.is_directory(ignored) && entry.path().string().find("_DABASE") != std::string::npos &&
        entry.path().filename() != kDataVersion)
      files::remove_all(entry.path(), ignored);
}

// Every table that the archive names must be readable before it replaces the one in use.
static bool IsSound(const std::string& root) {
  return Guard("new rules", [&] {
    const auto manifest = ReadFile(FileIn(root, "MetaDataInfo"));
    if (!manifest || !files::exists(FileIn(root, "Brackmoor"))) throw GameError("the archive holds no tables");
  });
}

bool UpdateMetaData(const std::string& archive, const std::string& version) {
  const std::string root = GetDestMetaDataRoot(), fresh = Sibling(root, ".new"), old = Sibling(root, ".old");
  std::error_code fault;
  files::remove_all(fresh, fault);
  files::create_directories(fresh, fault);
  files::copy_file(archive, FileIn(fresh, "MetaData"), fault);
  // The version comes last: a folder that has one is complete.
  if (fault || !Unpack(archive, fresh) || !IsSound(fresh) ||
      !WriteFileAtomically(FileIn(fresh, "MetaDataMd5"), "\uFEFF" + version)) {
    LogError(Data, "cannot unpack the rules {0}", archive);
    files::remove_all(fresh, fault);
    return false;
  }
  Clear();
  files::remove_all(old, fault);
  files::rename(root, old, fault);
  files::rename(fresh, root, fault);
  files::remove_all(old, fault);
  DeleteOlderVersions();
  return true;
}

// A run that ended between the two renamings of an update left the new folder complete beside its place.
static void FinishUpdate() {
  const std::string root = GetDestMetaDataRoot();
  std::error_code ignored;
  if (files::exists(root)) return;
  if (files::exists(FileIn(Sibling(root, ".new"), "MetaDataMd5")))
    files::rename(Sibling(root, ".new"), root, ignored);
  else
    files::rename(Sibling(root, ".old"), root, ignored);
}

void CheckMetaData() {
  FinishUpdate();
  const std::string root = GetDestMetaDataRoot(), hot = GetHotUpdateMetaDataPath();
  const std::string saved = files::exists(FileIn(root, "MetaData")) ? ReadVersion(FileIn(root, "MetaDataMd5")) : "";
  if (const std::string version = Md5OfFile(hot); !version.empty()) {
    if (version == saved || UpdateMetaData(hot, version) || files::exists(root)) return;
  }
  const std::string version = ReadVersion(AssetFile("Datas/MetaDataMd5.bytes"));
  if (!version.empty() && version != saved) UpdateMetaData(AssetFile("Datas/MetaData.bytes"), version);
}

std::optional<List<std::string>> GetManifestList() {
  const auto bytes = ReadFile(FileIn(GetDestMetaDataRoot(), "MetaDataInfo"));
  if (!bytes) return std::nullopt;
  ByteReader reader(*bytes);
  List<std::string> names;
  for (std::int32_t left = reader.Read(); left > 0; --left) names.push_back(FromUtf8(reader.ReadText()));
  return names;
}

std::optional<MetaDataIndexCollection> GetMetaDataIndexCollection(const std::string& metaDataName) {
  const auto bytes = ReadFile(FileIn(GetDestMetaDataRoot(), metaDataName));
  if (!bytes) return std::nullopt;
  ByteReader reader(*bytes);
  MetaDataIndexCollection index;
  for (std::int32_t left = reader.Read(); left > 0; --left) {
    const MetaDataIndexInfo info{reader.Read(), reader.Read(), reader.Read()};
    if (info.StartIndex < 0 || info.Length < 0) throw GameError(Format("a row of {0} has no place", metaDataName));
    index[info.ProtoID] = info;
  }
  return index;
}

std::optional<std::string_view> GetMetaDataBytes(std::int32_t start, std::int32_t length) {
  if (gRowFile < 0) gRowFile = open(FileIn(GetDestMetaDataRoot(), "Brackmoor").c_str(), O_RDONLY | O_CLOEXEC);
  if (gRowFile < 0) return std::nullopt;
  if (start < gReadStart || start + std::int64_t{length} > gReadStart + std::int64_t(gRead.size())) {
    constexpr std::int32_t kAhead = 16 * 1024;
    gRead.resize(std::max(length, kAhead));
    gRead.resize(std::max<ssize_t>(pread(gRowFile, gRead.data(), gRead.size(), start), 0));
    gReadStart = start;
  }
  return std::string_view(gRead).substr(std::min<std::size_t>(start - gReadStart, gRead.size()), length);
}

void Clear() {
  if (gRowFile >= 0) close(gRowFile);
  gRowFile = -1;
  gRead.clear();
}
}
