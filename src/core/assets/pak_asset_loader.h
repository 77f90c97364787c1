// The package of assets that is brought up to date before the login. The server keeps a version, a manifest for each
// version (which files there are, with size and SHA-256), and the files under their digests:
//   PREFIX/Default.version   PREFIX/Default_VERSION.json   PREFIX/files/DIGEST
// The manifest is taken only over https or from this very machine; every file must have the digest that it names. What
// has no such server, or wasn't downloaded yet, comes from the client's own assets.
#pragma once
#include <memory>
#include <optional>

#include "core/assets/pak_download.h"

enum class EPakUpdateRes { Success, ERR_ResourceUpdateVersionError, ERR_ResourceUpdateManifestError };

class PakAssetLoader {
 public:
  using Updated = std::function<void(EPakUpdateRes)>;
  static inline const List<std::string> BundleTagHotRes{"buildin", "firstdown"};   // what the login waits for

  void Init(const std::string& prefix);   // the server's folder; empty: there is none
  bool HasServer() const { return !mPrefix.empty(); }
  const std::string& Server() const { return mPrefix; }

  void UpdateVersionAsync(Updated done);
  void UpdateManifestAsync(Updated done);   // to the version that was found
  // What of it isn't here yet; it ends with the object.
  std::unique_ptr<PakDownload> DownloadRemoteWithTag(const List<std::string>& tags = BundleTagHotRes) const;
  std::unique_ptr<PakDownload> DownloadRemote(const std::string& location) const;

  List<std::string> Locations() const;
  bool IsExistAsset(const std::string& location) const { return mFiles.Contains(location); }   // "Datas/GamePoint.txt"
  bool IsNeedDownloadFromRemote(const std::string& location) const;
  std::optional<std::string> LoadAsset(const std::string& location) const;   // none: unknown, or not here yet
  void DeleteCache();

 private:
  using Files = Dict<std::string, PakFile>;
  static Files ReadManifest(const std::string& json);
  bool TakeManifest(const std::string& json);

  std::string mPrefix, PackageVersion;
  Files mFiles;
};
