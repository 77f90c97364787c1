// Keeps the folder of the game's rules up to date, and reads it.
#include "data/tables/MetaDataSerializer.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>

#include "data/tables/byte_reader.h"
#include "data/tables/unpack.h"
#include "engine/device/files.h"
#include "engine/lang/localise.h"
#include "engine/lang/log.h"

namespace fs = std::filesystem;

namespace MetaDataSerializer {
// It is -1 while the file is closed. GetMetaDataBytes() then opens it again from gRowPath, which
// Clear() leaves as it is.
static int gRowFile = -1;
static std::string gRowPath;   // of the indexes in use, wherever the persistent folder is by now

// Rows are mostly read in the order in which they lie, so the bytes behind a row are kept for the next one.
static std::string gRead;
// Where in the row file the first byte of gRead lies. Both must change together, or a row would be
// cut from the wrong place.
static std::int64_t gReadStart = 0;

static std::string VersionFolder() { return PersistentFolder() + kDataVersion; }
std::string GetDestMetaDataRoot() { return VersionFolder() + "/data0/"; }
std::string GetHotUpdateMetaDataPath() { return VersionFolder() + "/MetaData.bytes"; }
static std::string NewRoot() { return VersionFolder() + "/data0.new/"; }
static std::string OldRoot() { return VersionFolder() + "/data0.old/"; }
static std::string FileIn(const std::string& root, const std::string& name) { return root + name + ".bytes"; }

void CheckDataBaseDirection() {
  std::error_code ignored;
  fs::create_directories(VersionFolder(), ignored);
}

// A version may have the mark in front that says "UTF-8".
static std::string ReadVersion(const std::string& path) {
  const std::string text = ReadFile(path).value_or("");
  // The mark takes three bytes in UTF-8. A missing file gives an empty version, which
  // CheckMetaData() takes for none.
  return text.starts_with("\uFEFF") ? text.substr(3) : text;
}
// Only the version goes, so the tables stay readable. CheckMetaData() then finds nothing to
// compare with and unpacks even the same archive.
void ForgetVersion() { unlink(FileIn(GetDestMetaDataRoot(), "MetaDataMd5").c_str()); }

static List<std::string> ReadManifest(std::string_view bytes) {
  ByteReader reader(bytes);
  List<std::string> names;
  // The number of names stands in front. Zero or less gives an empty list, and one that is too
  // high ends in ByteReader's GameError.
  for (std::int32_t left = reader.Read(); left > 0; --left) names.push_back(FromUtf8(reader.ReadText()));
  return names;
}

static MetaDataIndexCollection ReadIndex(std::string_view bytes) {
  ByteReader reader(bytes);
  MetaDataIndexCollection index;
  for (std::int32_t left = reader.Read(); left > 0; --left) {
    // Braces make the three reads run from left to right, as the numbers lie in the file.
    // Arguments in parentheses could be read in any order.
    const MetaDataIndexInfo info{reader.Read(), reader.Read(), reader.Read()};
    if (info.StartIndex < 0 || info.Length < 0) throw GameError("a row has no place");
    index[info.ProtoID] = info;
  }
  return index;
}

std::optional<List<std::string>> GetManifestList() {
  const auto bytes = ReadFile(FileIn(GetDestMetaDataRoot(), "MetaDataInfo"));
  return bytes ? std::optional(ReadManifest(*bytes)) : std::nullopt;
}
std::optional<MetaDataIndexCollection> GetMetaDataIndexCollection(const std::string& metaDataName) {
  const auto bytes = ReadFile(FileIn(GetDestMetaDataRoot(), metaDataName));
  return bytes ? std::optional(ReadIndex(*bytes)) : std::nullopt;
}

// Its tables must be readable before an archive replaces the one in use.
static bool IsSound(const std::string& root) {
  return Guard("new rules", [&] {
    // A missing list counts as damaged: its empty text is too short for the number in front, so
    // ReadManifest() throws. A table without an index file is passed over.
    for (const std::string& name : ReadManifest(ReadFile(FileIn(root, "MetaDataInfo")).value_or("")))
      if (const auto index = ReadFile(FileIn(root, name))) ReadIndex(*index);
  });
}

// After a power cut the small files may be empty, which shows when they are read. Rows would be missing unnoticed.
static bool Flush(const std::string& path) {
  const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
  const bool isWritten = file >= 0 && fsync(file) == 0;
  close(file);
  return isWritten;
}

// The version comes last: a folder that has one is complete.
static bool UnpackInto(const std::string& root, const std::string& archive, const std::string& version) {
  std::error_code fault;
  fs::remove_all(root, fault);
  fs::create_directories(root, fault);
  // The copy stays in the folder, as CheckMetaData() believes the saved version only where this
  // file lies beside it.
  fs::copy_file(archive, FileIn(root, "MetaData"), fault);
  // Each call above sets the fault anew, so it tells of the copy, which can't succeed either
  // without the folder. The chain stops at the first failure, so the version is written only after
  // the rows have reached the disk.
  return !fault && Unpack(archive, root) && IsSound(root) && Flush(FileIn(root, "Brackmoor")) &&
         WriteFileAtomically(FileIn(root, "MetaDataMd5"), "\uFEFF" + version);
}

static void Step(const char* step) {
  if (gOnFileStep) gOnFileStep(step);
}

// The old folder steps aside first, since a folder can't be renamed onto one that has files in it.
// A leftover from an earlier update is deleted before that for the same reason. On a first start
// there is nothing to move, and the second renaming overwrites that fault.
static bool Replace(const std::string& root, const std::string& fresh) {
  std::error_code fault;
  fs::remove_all(OldRoot(), fault);
  fs::rename(root, OldRoot(), fault);
  Step("old rules moved away");
  fs::rename(fresh, root, fault);
  // If the new folder can't take its place, the old one returns to it.
  if (fault)
    fs::rename(OldRoot(), root, fault);
  else
    fs::remove_all(OldRoot(), fault);
  // The fault may by now be that of the clean-up, so the folders themselves tell the outcome: the
  // new one has left its place only if it was moved.
  return fs::exists(root) && !fs::exists(fresh);
}

// An update that was stopped between the two renamings left both folders complete beside their place.
static void FinishUpdate() {
  const std::string root = GetDestMetaDataRoot();
  if (fs::exists(root)) return;
  std::error_code ignored;
  // UnpackInto() writes the version last, so a new folder without one was cut short and the old
  // one is put back. On a first start neither is there, and the renaming fails without harm.
  fs::rename(fs::exists(FileIn(NewRoot(), "MetaDataMd5")) ? NewRoot() : OldRoot(), root, ignored);
}

static void DeleteOlderVersions() {
  std::error_code ignored;
  for (const auto& entry : fs::directory_iterator(PersistentFolder(), ignored)) {
    const std::string name = entry.path().filename();
    // Whatever bears another version goes, be it lower or higher; folders without this ending in
    // their names stay.
    if (name.find("_DABASE") != name.npos && name != kDataVersion) fs::remove_all(entry.path(), ignored);
  }
}

bool UpdateMetaData(const std::string& archive, const std::string& version) {
  if (UnpackInto(NewRoot(), archive, version)) {
    Step("new rules unpacked");
    // An open file would still give the old rows after the folders have changed places, and so
    // would the bytes kept in gRead.
    Clear();
    if (Replace(GetDestMetaDataRoot(), NewRoot())) {
      DeleteOlderVersions();
      return true;
    }
  }
  LogError(Data, "cannot unpack the rules {0}", archive);
  std::error_code ignored;
  // Also reached when the folders couldn't be exchanged. What is left of the new one would take up
  // space until the next update.
  fs::remove_all(NewRoot(), ignored);
  return false;
}

FolderLock::FolderLock() {
  CheckDataBaseDirection();
  // The lock lies beside data0 and not in it: that folder is replaced during an update, and two
  // clients could then hold locks on different files.
  mFile = open((VersionFolder() + "/lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644);
  // Waits for as long as another client holds it. The system lifts the lock when the file is
  // closed, even if that client ends suddenly.
  if (mFile >= 0) flock(mFile, LOCK_EX);
}
FolderLock::~FolderLock() {
  if (mFile >= 0) close(mFile);
}

void CheckMetaData() {
  // This must come first: a folder still waiting beside its place would look like no rules at all,
  // and they would be unpacked again.
  FinishUpdate();
  const std::string root = GetDestMetaDataRoot();
  const std::string saved = fs::exists(FileIn(root, "MetaData")) ? ReadVersion(FileIn(root, "MetaDataMd5")) : "";
  const std::string downloaded = GetHotUpdateMetaDataPath();
  // A downloaded archive settles it in three cases: the folder was made from it, it has just been
  // unpacked, or it couldn't be unpacked but older rules are there to go on with. Only a device
  // without rules then turns to the shipped archive.
  if (const std::string version = Md5OfFile(downloaded); !version.empty())
    if (version == saved || UpdateMetaData(downloaded, version) || !saved.empty()) return;
  const std::string version = ReadVersion(AssetFile("Datas/MetaDataMd5.bytes"));
  if (!version.empty() && version != saved) UpdateMetaData(AssetFile("Datas/MetaData.bytes"), version);
}

void OpenRows() {
  Clear();
  gRowPath = FileIn(GetDestMetaDataRoot(), "Brackmoor");
  gRowFile = open(gRowPath.c_str(), O_RDONLY | O_CLOEXEC);
}
std::optional<std::string_view> GetMetaDataBytes(std::int32_t start, std::int32_t length) {
  if (gRowFile < 0) gRowFile = open(gRowPath.c_str(), O_RDONLY | O_CLOEXEC);
  if (gRowFile < 0) return std::nullopt;
  // The sums are made in 64 bits, as a start and a length that each fit 32 bits may exceed them
  // together.
  if (start < gReadStart || start + std::int64_t{length} > gReadStart + std::int64_t(gRead.size())) {
    constexpr std::int64_t kAhead = 16 * 1024;
    const std::int64_t left = std::max<std::int64_t>(lseek(gRowFile, 0, SEEK_END) - start, 0);
    // Reads at least 16384 bytes where the file has them: a row of 100 bytes brings 16384, one of
    // 20000 brings 20000, and one that starts 300 bytes before the end brings 300.
    gRead.resize(std::min(left, std::max<std::int64_t>(length, kAhead)));
    // A failed read returns -1 and leaves gRead empty; a short one cuts it to the bytes that came.
    gRead.resize(std::max<ssize_t>(pread(gRowFile, gRead.data(), gRead.size(), start), 0));
    gReadStart = start;
  }
  return std::string_view(gRead).substr(start - gReadStart, length);
}

void Clear() {
  if (gRowFile >= 0) close(gRowFile);
  gRowFile = -1;
  // Views handed out by GetMetaDataBytes() end here too, as they point into this text.
  gRead.clear();
}
}
