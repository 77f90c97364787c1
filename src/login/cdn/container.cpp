// Reads and writes containers: a count, then each file's name and bytes; numbers are little-endian.
#include "login/cdn/container.h"

#include "core/device/files.h"
#include "engine/lang/parse.h"

namespace {
// Translates between named files and the bytes of a container, and between resource lists and
// their text. A container holds a 32-bit count, then for each file the length of its name in
// groups of seven bits, the name, a 32-bit size and the content. Reader moves a view along bytes
// that it doesn't own, and its GameError on bad lengths becomes an empty result in DecodeCDNFiles.
// EncodeResources builds on both halves: it stores contents under their MD5 and adds a list that
// leads from names to digests.
class Reader {
 public:
  explicit Reader(std::string_view bytes) : mBytes(bytes) {}
  std::string_view Take(std::int64_t count) {
    // Counts come from the data itself, so a negative or too large one is refused before anything
    // is cut.
    if (count < 0 || std::size_t(count) > mBytes.size()) throw GameError("a container ends early");
    const std::string_view taken = mBytes.substr(0, std::size_t(count));
    mBytes.remove_prefix(std::size_t(count));
    return taken;
  }
  std::int32_t Int() {
    std::uint32_t value = 0;
    for (int shift = 0; const char byte : Take(4)) {
      // By way of uint8_t, since char may be signed and a byte from 0x80 up would set the higher
      // bits as well. The bytes 00 01 00 00 give 256.
      value |= std::uint32_t(std::uint8_t(byte)) << shift;
      shift += 8;
    }
    return std::int32_t(value);
  }
  std::int64_t ShortInt() {   // seven bits a byte, the lowest first
    std::int64_t value = 0;
    // Five bytes at most. AC 02 gives 0x2C + (2 << 7) = 300; a fifth byte that still has its top
    // bit set is an error.
    for (int shift = 0; shift < 35; shift += 7) {
      const std::uint8_t byte = std::uint8_t(Take(1).front());
      value |= std::int64_t(byte & 0x7F) << shift;
      if (byte < 0x80) return value;
    }
    throw GameError("a length without end");
  }

 private:
  std::string_view mBytes;
};

void PutInt(std::string& bytes, std::size_t value) {
  for (int shift = 0; shift < 32; shift += 8) bytes += char(value >> shift);
}
void PutShortInt(std::string& bytes, std::size_t value) {
  // The top bit says that more follows: 300 is written as AC, then 02. Zero is one byte, 00.
  for (; value >= 0x80; value >>= 7) bytes += char(value | 0x80);
  bytes += char(value);
}
}

std::optional<CDNFiles> DecodeCDNFiles(std::string_view bytes) try {
  const auto container = GameUtil::GUnzipMemory(bytes);
  if (!container) return std::nullopt;
  Reader reader(*container);
  CDNFiles files;
  // A count of zero or less gives no files. One that is too high runs into the end of the bytes,
  // and then nothing is returned at all.
  for (std::int32_t left = reader.Int(); left > 0; --left) {
    const std::string name(reader.Take(reader.ShortInt()));
    files[name] = reader.Take(reader.Int());
  }
  return files;
} catch (const GameError&) {
  return std::nullopt;
}

std::string EncodeCDNFiles(const CDNFiles& files) {
  std::string bytes;
  PutInt(bytes, files.Count());
  for (const auto& [name, content] : files) {
    PutShortInt(bytes, name.size());
    bytes += name;
    PutInt(bytes, content.size());
    bytes += content;
  }
  return bytes;
}

List<ResourceInfo> GetResourceListByManifest(std::string_view text) {
  List<ResourceInfo> files;
  for (const std::string& line : Split(Replace(text, "\r", "\n"), "\n")) {
    const List<std::string> parts = Split(line, " ");
    // Two parts are name and digest, three are version, name and digest. Lines with fewer, such as
    // the empty ones that \r\n leaves, are passed over.
    if (parts.size() == 2) files.push_back({parts[0], parts[1], ""});
    if (parts.size() > 2) files.push_back({parts[1], parts[2], parts[0]});
  }
  return files;
}

std::string ToManifest(const List<ResourceInfo>& files) {
  std::string text;
  for (const ResourceInfo& file : files)
    text +=
        (text.empty() ? "" : "\n") + file.Version + (file.Version.empty() ? "" : " ") + file.FileName + " " + file.Md5;
  return text;
}

std::string EncodeResources(const CDNFiles& resources) {
  CDNFiles files;
  List<ResourceInfo> list;
  for (const auto& [name, content] : resources) {
    // The list separates its parts by blanks and its entries by line breaks, so such a name would
    // be read back as something else.
    if (name.find_first_of(" \r\n") != name.npos) throw GameError("a name with blanks in it: " + name);
    list.push_back({name, GameUtil::GetMd5Hash(content), ""});
    // Files with the same content share one entry here, while the list keeps a line for each name.
    files[list.back().Md5] = content;
  }
  files["Manifest"] = ToManifest(list);
  return EncodeCDNFiles(files);
}
