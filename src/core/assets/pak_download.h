// Files of the package of assets that are fetched together. Each must have the SHA-256 that the manifest names.
#pragma once
#include <cstdint>
#include <functional>
#include <string>

#include "engine/lang.h"

struct PakFile {
  std::string digest;
  std::int64_t size = 0;
  List<std::string> tags;
  bool operator==(const PakFile&) const = default;
};
std::string PakFolder();   // where they are kept
std::string PathOfPakFile(const PakFile& file);

struct DownloadProgress {
  int files = 0, filesDone = 0;
  std::int64_t bytes = 0, bytesDone = 0;
};

class PakDownload : public Tracked {
 public:
  using Progressed = std::function<void(const DownloadProgress&)>;
  using Over = std::function<void(bool isComplete)>;
  PakDownload(std::string prefix, const List<PakFile>& files);   // of the server

  bool IsNeeded() const { return mProgress.files > 0; }
  const DownloadProgress& Progress() const { return mProgress; }
  void Start(Progressed progressed, Over over);   // once; without files it is over at once

 private:
  struct Try {
    PakFile file;
    int failures = 0;
  };
  void DownloadNext();
  void Finished(Try last, bool isSound);

  const std::string mPrefix;
  DownloadProgress mProgress;
  List<Try> mWaiting;
  int mRunning = 0;
  bool mIsComplete = true;
  Progressed mProgressed;
  Over mOver;
};
