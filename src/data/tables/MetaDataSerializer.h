// Where the game's rules lie on the device: {persistent}4.0.2_DABASE/data0/ holds a list of the tables, an index for
// each and one file with all their rows, unpacked from the archive that was downloaded or shipped.
#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "engine/lang/list.h"

inline constexpr const char* kDataVersion = "4.0.2_DABASE";

struct MetaDataIndexInfo {
  std::int32_t ProtoID = 0, StartIndex = 0, Length = 0;   // the row's id, and its place in the row file in bytes
};
using MetaDataIndexCollection = Dict<std::int32_t, MetaDataIndexInfo>;

namespace MetaDataSerializer {
std::string GetDestMetaDataRoot();
std::string GetHotUpdateMetaDataPath();   // where the download of a new archive puts it
void CheckDataBaseDirection();            // makes the folder for that

// Two clients may start in one folder, with rules of their own: the second waits until the first has read them.
class FolderLock {
 public:
  FolderLock();
  FolderLock(const FolderLock&) = delete;
  ~FolderLock();

 private:
  int mFile;
};

// Unpacks the downloaded archive, else the shipped one, unless the folder was made from it. An archive that can't be
// unpacked, a full disk or a sudden end leave the folder as it was.
void CheckMetaData();
bool UpdateMetaData(const std::string& archive, const std::string& version);
void ForgetVersion();   // the next check unpacks again

// None when there is no such file; damaged ones throw GameError.
std::optional<List<std::string>> GetManifestList();
std::optional<MetaDataIndexCollection> GetMetaDataIndexCollection(const std::string& metaDataName);
// A row; fewer bytes at the end of the file, none without a row file. They last until the next call.
std::optional<std::string_view> GetMetaDataBytes(std::int32_t start, std::int32_t length);
void OpenRows();   // of the indexes that are read now
void Clear();      // closes the row file
}
void CloseMetaData();   // no row is there any more, until OpenMetaData()
bool HasMetaData();     // false: nothing could be unpacked, as on a full disk
