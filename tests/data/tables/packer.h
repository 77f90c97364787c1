// Packs small rules as the client reads them.
#pragma once
#include <zip.h>

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "data/tables/MetaDataSerializer.h"
#include "engine/device/files.h"

// Numbers are copied as the four bytes they have in memory, so the byte order is that of the
// machine.
inline std::string Cell(std::int32_t number) { return {reinterpret_cast<const char*>(&number), sizeof number}; }
inline std::string Cell(float number) { return {reinterpret_cast<const char*>(&number), sizeof number}; }
// The length counts bytes, not characters, and no end mark follows.
inline std::string Cell(const std::string& text) { return Cell(std::int32_t(text.size())) + text; }
inline std::string Cell(const char* text) { return Cell(std::string(text)); }
// Needs at least one value, as a fold over + has no result for none. Cells(1, "ab") gives 4 + 4 +
// 2 = 10 bytes.
template <class... Values>
std::string Cells(const Values&... values) { return (Cell(values) + ...); }

using Files = std::map<std::string, std::string>;       // name -> content
using Rows = std::vector<std::pair<std::int32_t, std::string>>;

inline Files PackTables(const std::vector<std::pair<std::string, Rows>>& tables) {
  Files files;
  // References into a std::map stay valid while the loop adds further files.
  std::string& rows = files["Brackmoor.bytes"];
  std::string& names = files["MetaDataInfo.bytes"] = Cell(std::int32_t(tables.size()));
  for (const auto& [name, records] : tables) {
    names += Cell(name);
    std::string& index = files[name + ".bytes"] = Cell(std::int32_t(records.size()));
    for (const auto& [id, row] : records) {
      // Each entry holds id, start and length; the start is taken before the row is added, so the
      // first one is 0.
      index += Cells(id, std::int32_t(rows.size()), std::int32_t(row.size()));
      rows += row;
    }
  }
  return files;
}

inline void WriteArchive(const std::string& path, const Files& files) {
  std::filesystem::create_directories(std::filesystem::path(path).parent_path());
  zip_t* archive = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
  // libzip gets only pointers here and reads the contents in zip_close, so files must live until
  // then.
  for (const auto& [name, content] : files)
    zip_file_add(archive, name.c_str(), zip_source_buffer(archive, content.data(), content.size(), 0), ZIP_FL_ENC_UTF_8);
  zip_close(archive);
}

// A folder of its own for each test, gone at its end.
struct Device {
  // The process id keeps programs that run at the same time apart.
  std::string folder = testing::TempDir() + "brackmoor_tables_" + std::to_string(getpid()) + "/files/";
  Device() { SetPersistentFolder(folder); }
  ~Device() {
    MetaDataSerializer::Clear();
    std::filesystem::remove_all(folder + "..");
  }
  // Only puts the archive in its place; the rules change with the next OpenMetaData.
  void Download(const Files& files) { WriteArchive(MetaDataSerializer::GetHotUpdateMetaDataPath(), files); }
};
