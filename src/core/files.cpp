// Files, digests and gzip.
#include "core/files.h"

#include <openssl/evp.h>
#include <zlib.h>

#include <filesystem>
#include <fstream>

#include "core/dates.h"
#include "core/path_manager.h"
#include "data/global/arena.h"
#include "data/global/player.h"
#include "engine/device/files.h"
#include "engine/lang.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ROLE.h"

namespace fs = std::filesystem;

constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";
// 256 MiB. It bounds what GUnzipMemory unpacks, as a small input can grow enormously.
constexpr std::size_t kLargestUnzipped = 256 << 20;

// With an error code the check doesn't throw: a path that can't be examined counts as absent.
// Folders give false too.
bool GameUtil::FileExsit(const std::string& path) {
  std::error_code ignored;
  return fs::is_regular_file(path, ignored);
}
bool GameUtil::DirectoryExsit(const std::string& path) {
  std::error_code ignored;
  return fs::is_directory(path, ignored);
}

static void LogFailure(const std::error_code& failure, const std::string& path) {
  if (failure) LogError(App, "{0}: {1}", path, failure.message());
}
// A file that isn't there is no error, and a folder under that name is left alone.
void GameUtil::DeleteFile(const std::string& path) {
  std::error_code failure;
  if (FileExsit(path)) fs::remove(path, failure);
  LogFailure(failure, path);
}
void GameUtil::DeleteDirectory(const std::string& path) {
  std::error_code failure;
  if (DirectoryExsit(path)) fs::remove_all(path, failure);
  LogFailure(failure, path);
}
// Makes the folders above `path`, not its last part: for "a/b/c.txt" that is "a/b". A folder
// itself needs a slash at its end.
void GameUtil::CheckFolder(const std::string& path) {
  std::error_code failure;
  fs::create_directories(fs::path(path).parent_path(), failure);
  LogFailure(failure, path);
}

List<std::string> GameUtil::FoldersIn(const std::string& directory) {
  List<std::string> names;
  std::error_code ignored;
  // A directory that can't be opened gives an empty list. Links to folders are left out, and the
  // order of the entries is unspecified, hence the sort.
  for (const auto& entry : fs::directory_iterator(directory, ignored))
    if (entry.is_directory(ignored) && !entry.is_symlink(ignored)) names.push_back(entry.path().filename().string());
  std::sort(names.begin(), names.end());
  return names;
}

std::optional<std::string> GameUtil::GetByteFromFile(const std::string& path) { return ReadFile(path); }

// A missing file and an empty one both give ""; GetByteFromFile tells them apart.
std::string GameUtil::GetStringFromFile(const std::string& path) {
  std::string text = ReadFile(path).value_or("");
  return text.starts_with(kByteOrderMark) ? text.substr(kByteOrderMark.size()) : text;
}

bool GameUtil::SaveByteToFile(const std::string& path, std::string_view datas) { return WriteFileAtomically(path, datas); }

bool GameUtil::SaveStringToFile(const std::string& path, std::string_view content, bool append) {
  if (!append) return WriteFileAtomically(path, content);
  // Appending writes into the file in place, so its folder must exist before the stream opens.
  CheckFolder(path);
  std::ofstream file(path, std::ios::binary | std::ios::app);
  // The flush brings a failed write into the stream's state before that is returned.
  file << content << std::flush;
  return bool(file);   // not logged: the log itself writes here
}

// Keeps up to 64 ASCII letters, digits, "_" and "-"; anything else becomes its digest. So "a/b"
// can't lead into another folder, and the empty name still gets one.
std::string GameUtil::SafeFileName(const std::string& name) {
  const bool isPlain = std::all_of(name.begin(), name.end(), [](unsigned char letter) {
    return letter < 128 && (std::isalnum(letter) || letter == '_' || letter == '-');
  });
  return isPlain && !name.empty() && name.size() <= 64 ? name : GetMd5Hash(name);
}

std::string GameUtil::GetMd5Hash(std::string_view bytes) {
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  EVP_Digest(bytes.data(), bytes.size(), digest, &size, EVP_md5(), nullptr);
  std::string text;
  // Two digits for each byte keep the length fixed at 32 characters.
  for (unsigned i = 0; i < size; ++i) text += NumberText(std::int64_t(digest[i]), "X2");
  return text;
}

// Quotes around the path are dropped first. "" means that the file couldn't be read; an empty file
// still has a digest.
std::string GameUtil::GetFileMd5Hash(const std::string& path) {
  const auto bytes = ReadFile(Replace(path, "\"", ""));
  if (!bytes) LogError(App, "{0}: cannot be read", path);
  return bytes ? GetMd5Hash(*bytes) : "";
}

// Adding 16 to the window bits makes zlib use gzip's header and trailer instead of its own.
constexpr int kGzip = 16 + MAX_WBITS;

std::string GameUtil::GZipMemory(std::string_view buffer) {
  z_stream stream{};
  deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, kGzip, 8, Z_DEFAULT_STRATEGY);
  // The bound covers the worst case, so a single deflate with Z_FINISH has room to end. It depends
  // on the stream's settings and so comes after deflateInit2.
  std::string packed(deflateBound(&stream, buffer.size()), '\0');
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(buffer.data())), stream.avail_in = buffer.size();
  stream.next_out = reinterpret_cast<Bytef*>(packed.data()), stream.avail_out = packed.size();
  deflate(&stream, Z_FINISH);
  packed.resize(stream.total_out);
  deflateEnd(&stream);
  return packed;
}

std::optional<std::string> GameUtil::GUnzipMemory(std::string_view buffer) {
  // Anything that doesn't begin with these four bytes is returned unchanged, so callers may pass
  // plain data. The length is given because the last byte is zero and would end the literal early.
  if (!buffer.starts_with(std::string_view("\x1F\x8B\x08\x00", 4))) return std::string(buffer);
  z_stream stream{};
  inflateInit2(&stream, kGzip);
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(buffer.data())), stream.avail_in = buffer.size();
  std::string text, chunk(65536, '\0');
  int state = Z_OK;
  // The limit is checked before each chunk, so the text can pass it by at most 64 KiB. Stopping
  // there leaves Z_OK, which counts as a failure below.
  while (state == Z_OK && text.size() <= kLargestUnzipped) {
    stream.next_out = reinterpret_cast<Bytef*>(chunk.data()), stream.avail_out = chunk.size();
    state = inflate(&stream, Z_NO_FLUSH);
    text.append(chunk, 0, chunk.size() - stream.avail_out);
  }
  inflateEnd(&stream);
  // Only a stream that reached its end counts: cut-off input gives nothing, not the part unpacked
  // so far.
  if (state == Z_STREAM_END) return text;
  LogError(App, "[GZip] Decompress Buffer Failed...");
  return std::nullopt;
}

static std::string ServerLogFile() {
  const DateTime today = Now();
  const std::string name =
      Format("{0}ServegLog{1}_{2}_{3}", PathManager::GetPersistentPath(), today.year, today.month, today.day);
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  const auto role = Datas<Player>().PlayerInfo;
  // Outside a battle, or before the role is known, the day's common log is used.
  if (!battle || !role) return name + ".log";
  return Format("{0}BB{1}RR{2}.log", name, GameUtil::SafeFileName(ToText(battle->battle_id)), GameUtil::SafeFileName(ToText(role->Id)));
}
void GameUtil::SaveServerLogToFile(const std::string& text, std::int64_t time) {
  // Text that begins with a line break loses all its breaks: "\na\nb" becomes "ab", while "a\nb"
  // keeps its two lines.
  const std::string line = text.starts_with('\n') ? Replace(text, "\n", "") : text;
  SaveStringToFile(ServerLogFile(), "\n" + ToText(LocalTime(time), "yyyy/MM/dd HH:mm") + line, true);
}
