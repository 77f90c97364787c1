// The package of assets that is brought up to date before the login. The server keeps a version, a manifest for each
// version (which files there are, with size and SHA-256), and the files under their digests:
//   PREFIX/Default.version   PREFIX/Default_VERSION.json   PREFIX/files/DIGEST
// The manifest is taken only over https or from this very machine; every file must have the digest that it names. What
// has no such server, or wasn't downloaded yet, comes from the client's own assets.
#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "engine/lang/list.h"

enum class EPakUpdateRes { Success, ERR_ResourceUpdateVersionError, ERR_ResourceUpdateManifestError };

struct DownloadProgress {
  int files = 0, filesDone = 0;
  std::int64_t bytes = 0, bytesDone = 0;
};

class PakAssetLoader {
 public:
  using Updated = std::function<void(EPakUpdateRes)>;
  static inline const List<std::string> BundleTagHotRes{"buildin", "firstdown"};   // what the login waits for

  void Init(const std::string& prefix);   // the server's folder; empty: there is none
  bool HasServer() const { return !mPrefix.empty(); }

  void UpdateVersionAsync(Updated done);
  void UpdateManifestAsync(Updated done);                                   // to the version that was found
  bool CreateDownloader(const List<std::string>& tags = BundleTagHotRes);   // false: nothing to download
  bool DownLoadAsset(const std::string& location);                          // prepares that one; false: it is here
  void DownloadWebFilesAsync(std::function<void(const DownloadProgress&)> onProgress,
                             std::function<void(bool isComplete)> onOver);

  List<std::string> Locations() const;
  bool IsExistAsset(const std::string& location) const { return mFiles.Contains(location); }   // "Datas/GamePoint.txt"
  bool IsNeedDownloadFromRemote(const std::string& location) const;
  std::optional<std::string> LoadAsset(const std::string& location) const;   // none: unknown, or not here yet
  void DeleteCache();

 private:
  struct File {
    std::string digest;
    std::int64_t size = 0;
    List<std::string> tags;
    bool operator==(const File&) const = default;
  };
  using Files = Dict<std::string, File>;
  static Files ReadManifest(const std::string& json);
  bool TakeManifest(const std::string& json);
  void Await(const File& file);
  void DownloadNext();
  void Finished(const File& file, bool isSound);

  std::string mPrefix, PackageVersion;
  Files mFiles;
  List<File> mWaiting;   // of the download that is prepared or under way
  DownloadProgress mProgress;
  int mRunning = 0;
  bool mIsComplete = true;
  std::function<void(const DownloadProgress&)> mOnProgress;
  std::function<void(bool)> mOnOver;
};
