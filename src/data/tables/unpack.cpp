// Unpacks zip archives and computes digests, piece by piece, so that large files need little memory.
#include "data/tables/unpack.h"

#include <openssl/evp.h>
#include <zip.h>

#include <algorithm>
#include <array>
#include <filesystem>
#include <fstream>
#include <map>
#include <memory>

#include "engine/device/deflate.h"
#include "engine/device/files.h"
#include "engine/lang/format.h"

using Piece = std::array<char, 64 * 1024>;
static constexpr std::size_t kMaxText = 256 << 20;   // no text file is that large: a trap

std::string Md5OfFile(const std::string& path) {
  std::ifstream file(path, std::ios::binary);
  // A directory can be opened like a file on some systems, so it is ruled out by name.
  if (!file || std::filesystem::is_directory(path)) return "";
  const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> digest(EVP_MD_CTX_new(), EVP_MD_CTX_free);
  EVP_DigestInit_ex(digest.get(), EVP_md5(), nullptr);
  Piece piece;
  // The last read usually comes up short and sets the stream's fail state, so the loop goes by
  // gcount() instead. A file of 100000 bytes comes as 65536 and then 34464.
  while (file.read(piece.data(), piece.size()), file.gcount() > 0)
    EVP_DigestUpdate(digest.get(), piece.data(), file.gcount());
  unsigned char bytes[16];
  EVP_DigestFinal_ex(digest.get(), bytes, nullptr);
  std::string text;
  // Two digits for each of the 16 bytes, with a leading zero: 10 becomes "0A".
  for (const unsigned char byte : bytes) text += Format("{0:X2}", byte);
  return text;
}

// Gzip data is known by its first two bytes; anything else, also an empty text, is handed back as
// a copy. Inflate gets kMaxText as its limit.
std::optional<std::string> Gunzip(std::string_view packed) {
  if (!packed.starts_with("\x1F\x8B")) return std::string(packed);
  return Inflate(packed, kMaxText);
}

// `room`: bytes that the whole archive may still grow to.
static bool UnpackFile(zip_t* archive, zip_int64_t index, const std::filesystem::path& path, zip_int64_t& room) {
  // The entry is closed on every way out.
  const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> packed(zip_fopen_index(archive, index, 0), zip_fclose);
  if (!packed) return false;
  std::ofstream file(path, std::ios::binary);
  Piece piece;
  zip_int64_t count;
  // Room shrinks before the piece is written. With 100000 left, a first piece of 65536 leaves
  // 34464; a second one of that size would take it below zero, so the loop stops without writing
  // it. The count is then still positive, which makes the result false.
  while ((count = zip_fread(packed.get(), piece.data(), piece.size())) > 0 && (room -= count) >= 0)
    file.write(piece.data(), count);
  // Closed before the check because buffered bytes are written only now, and a full disk may not
  // show earlier.
  file.close();
  // Zero is the proper end of the entry; a negative count is a read error.
  return count == 0 && file;
}

static std::string NameOf(zip_t* archive, zip_int64_t index) {   // empty: damaged
  const char* written = zip_get_name(archive, index, 0);
  std::string name = written ? written : "";
  std::replace(name.begin(), name.end(), '\\', '/');   // it was packed on Windows
  return name;
}

// Goes through all names before Unpack writes anything, so one bad name refuses the whole archive.
static bool AllStayInside(zip_t* archive) {
  for (zip_int64_t i = 0; i < zip_get_num_entries(archive, 0); ++i)
    if (!StaysInside(NameOf(archive, i))) return false;
  return true;
}

// Reads the list of entries and their names but unpacks nothing, so Unpack can still fail on
// damaged contents. The 0 leaves the bytes with the caller.
bool CanUnpack(std::string_view archive) {
  zip_source_t* source = zip_source_buffer_create(archive.data(), archive.size(), 0, nullptr);
  const std::unique_ptr<zip_t, decltype(&zip_discard)> zip(zip_open_from_source(source, ZIP_RDONLY, nullptr),
                                                           zip_discard);
  // An opened archive owns its source; after a failed opening it is still ours to free.
  if (!zip) zip_source_free(source);
  return zip && AllStayInside(zip.get());
}

// What was written before a failure stays in the folder.
bool Unpack(const std::string& archive, const std::string& folder) {
  const std::unique_ptr<zip_t, decltype(&zip_discard)> zip(zip_open(archive.c_str(), ZIP_RDONLY, nullptr), zip_discard);
  if (!zip || !AllStayInside(zip.get())) return false;
  // Shared by all entries, and counted in bytes that really come out, not in the sizes that the
  // archive states.
  zip_int64_t room = 1 << 30;   // no rules are that large: a trap
  for (zip_int64_t i = 0; i < zip_get_num_entries(zip.get(), 0); ++i) {
    const std::string name = NameOf(zip.get(), i);
    const std::filesystem::path path = std::filesystem::path(folder) / name;
    std::error_code fault;
    // A name that ends in a slash is a folder. For a file the parent is made as well, since an
    // archive needn't list its folders.
    std::filesystem::create_directories(name.ends_with('/') ? path : path.parent_path(), fault);
    if (fault || (!name.ends_with('/') && !UnpackFile(zip.get(), i, path, room))) return false;
  }
  return true;
}

// The files as the archive names them, each with where it stands.
static std::map<std::string, std::string> FilesToPack(const std::filesystem::path& from, bool withSubfolders) {
  std::error_code fault;
  // A single file goes in under its bare name, without the folders that lead to it.
  if (!std::filesystem::is_directory(from, fault)) return {{from.filename().string(), from.string()}};
  std::map<std::string, std::string> files;
  for (std::filesystem::recursive_directory_iterator entry(from, fault), end; !fault && entry != end;
       entry.increment(fault)) {
    // Must be said before the next increment, which is what would descend into the folder.
    if (entry->is_directory(fault) && !withSubfolders) entry.disable_recursion_pending();
    if (entry->is_regular_file(fault) && entry->path().extension() != ".meta")
      files[entry->path().lexically_relative(from).generic_string()] = entry->path().string();
  }
  return files;
}

// The map hands over the names sorted, so the order in the archive doesn't depend on the file
// system. Contents are read as late as zip_close, so the files must stay in place until then.
bool Pack(const std::string& fileOrFolder, const std::string& archive, bool withSubfolders) {
  const auto files = FilesToPack(fileOrFolder, withSubfolders);
  if (files.empty()) return false;
  zip_t* zip = zip_open(archive.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
  if (!zip) return false;
  for (const auto& [name, path] : files) {
    // From the start, 0, to the end of the file, -1.
    zip_source_t* content = zip_source_file(zip, path.c_str(), 0, -1);
    const zip_int64_t index = content ? zip_file_add(zip, name.c_str(), content, ZIP_FL_ENC_UTF_8) : -1;
    if (index >= 0 && zip_set_file_compression(zip, zip_uint64_t(index), ZIP_CM_STORE, 0) == 0) continue;
    // Once zip_file_add has succeeded the archive owns the content and zip_discard frees it;
    // freeing it here as well would do so twice.
    if (index < 0 && content) zip_source_free(content);
    zip_discard(zip);
    return false;
  }
  if (zip_close(zip) == 0) return true;
  // A failed zip_close leaves the archive open, so it has to be discarded.
  zip_discard(zip);
  return false;
}
