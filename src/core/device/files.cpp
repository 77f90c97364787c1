// Files, digests and gzip.
#include "core/device/files.h"

#include <fcntl.h>
#include <openssl/evp.h>
#include <unistd.h>

#include <filesystem>

#include "core/device/path_manager.h"
#include "core/text/dates.h"
#include "engine/device/deflate.h"
#include "engine/device/files.h"
#include "engine/lang.h"
#include "engine/lang/parse.h"

namespace fs = std::filesystem;

// Puts the file system, OpenSSL's digests and gzip behind plain functions that answer with a value
// or a line in the log. Whole files are written by WriteFileAtomically; only appending opens the
// file itself. Both kinds of digest come from DigestOf, and SafeFileName falls back on one of
// them.
constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";

bool GameUtil::FileExsit(const std::string& path) {
  // Any error, such as a folder that may not be entered, counts as "not there".
  std::error_code ignored;
  return fs::is_regular_file(path, ignored);
}
bool GameUtil::DirectoryExsit(const std::string& path) {
  std::error_code ignored;
  return fs::is_directory(path, ignored);
}

// Can be called after every attempt: without an error it does nothing, so deleting what doesn't
// exist leaves no line in the log.
static void LogFailure(const std::error_code& failure, const std::string& path) {
  if (failure) LogError(App, "{0}: {1}", path, failure.message());
}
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
// Only the part before the last slash is made: "a/b/c.txt" makes "a/b", and so does "a/b/". A
// folder that exists is no failure.
void GameUtil::CheckFolder(const std::string& path) {
  std::error_code failure;
  fs::create_directories(fs::path(path).parent_path(), failure);
  LogFailure(failure, path);
}

List<std::string> GameUtil::FoldersIn(const std::string& directory) {
  List<std::string> names;
  std::error_code ignored;
  // Links are left out expressly, because is_directory looks at what a link leads to. A missing
  // directory gives an empty list.
  for (const auto& entry : fs::directory_iterator(directory, ignored))
    if (entry.is_directory(ignored) && !entry.is_symlink(ignored)) names.push_back(entry.path().filename().string());
  // The file system lists entries in no particular order.
  std::sort(names.begin(), names.end());
  return names;
}

std::optional<std::string> GameUtil::GetByteFromFile(const std::string& path) { return ReadFile(path); }

std::string GameUtil::GetStringFromFile(const std::string& path) {
  std::string text = ReadFile(path).value_or("");
  return text.starts_with(kByteOrderMark) ? text.substr(kByteOrderMark.size()) : text;
}

bool GameUtil::SaveByteToFile(const std::string& path, std::string_view datas) {
  return WriteFileAtomically(path, datas);
}

bool GameUtil::SaveStringToFile(const std::string& path, std::string_view content, bool append) {
  if (!append) return WriteFileAtomically(path, content);
  CheckFolder(path);
  // O_APPEND puts each write at the end as it is then, even if another process has written
  // meanwhile. O_NOFOLLOW makes opening fail when the file itself is a link.
  const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_NOFOLLOW | O_CLOEXEC, 0644);
  // A write cut short counts as failed, though its first part is already in the file.
  const bool isWritten = file >= 0 && write(file, content.data(), content.size()) == ssize_t(content.size());
  if (file >= 0) close(file);
  if (gOnFileStep) gOnFileStep("appended");
  return isWritten;   // not logged: the log itself writes here
}

std::string GameUtil::SafeFileName(const std::string& name) {
  // The test for 128 keeps the answer the same in every locale. The letter must be unsigned, since
  // isalnum takes no negative values.
  const bool isPlain = std::all_of(name.begin(), name.end(), [](unsigned char letter) {
    return letter < 128 && (std::isalnum(letter) || letter == '_' || letter == '-');
  });
  // "save_1" stays; "a/b", an empty name or one of 65 letters becomes an MD5 digest.
  return isPlain && !name.empty() && name.size() <= 64 ? name : GetMd5Hash(name);
}

// The format must give two digits for each byte, zeros in front included, or digests would vary in
// length: 10 becomes "0A" with "X2".
static std::string DigestOf(std::string_view bytes, const EVP_MD* kind, const char* format) {
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  EVP_Digest(bytes.data(), bytes.size(), digest, &size, kind, nullptr);
  std::string text;
  for (unsigned i = 0; i < size; ++i) text += NumberText(std::int64_t(digest[i]), format);
  return text;
}
std::string GameUtil::GetMd5Hash(std::string_view bytes) { return DigestOf(bytes, EVP_md5(), "X2"); }
std::string GameUtil::GetSha256Hash(std::string_view bytes) { return DigestOf(bytes, EVP_sha256(), "x2"); }

std::string GameUtil::GetFileMd5Hash(const std::string& path) {
  // Quotes are taken out, so a path may come wrapped in them.
  const auto bytes = ReadFile(Replace(path, "\"", ""));
  if (!bytes) LogError(App, "{0}: cannot be read", path);
  return bytes ? GetMd5Hash(*bytes) : "";
}

std::string GameUtil::GZipMemory(std::string_view buffer) { return Deflate(buffer, true); }

std::optional<std::string> GameUtil::GUnzipMemory(std::string_view buffer) {
  // The length is given because the literal ends in a zero byte, which would otherwise be lost.
  // The fourth byte holds gzip's flags: data that has some set, for instance for a stored file
  // name, comes back as it is.
  if (!buffer.starts_with(std::string_view("\x1F\x8B\x08\x00", 4))) return std::string(buffer);
  auto text = Inflate(buffer);
  if (!text) LogError(App, "[GZip] Decompress Buffer Failed...");
  return text;
}
