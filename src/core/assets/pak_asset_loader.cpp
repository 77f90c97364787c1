// Versions, manifests and files of the package.
#include "core/assets/pak_asset_loader.h"

#include <openssl/evp.h>

#include <filesystem>
#include <nlohmann/json.hpp>

#include "core/device/path_manager.h"
#include "engine/device/web_requests.h"
#include "engine/lang.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
using nlohmann::ordered_json;

constexpr float kPatience = 60;   // seconds for a version or a manifest
constexpr int kAtOnce = 20;       // files

static std::string Folder() { return PathManager::GetResourceCachePath() + "Pak/"; }
static std::string ManifestPath() { return Folder() + "Default.json"; }
static std::string PathOf(const std::string& digest) { return Folder() + "files/" + digest; }

static std::string Sha256(std::string_view bytes) {
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  EVP_Digest(bytes.data(), bytes.size(), digest, &size, EVP_sha256(), nullptr);
  std::string text;
  for (unsigned i = 0; i < size; ++i) text += NumberText(std::int64_t(digest[i]), "x2");
  return text;
}

// Digests become names of files, so they may be nothing else.
static bool IsDigest(const std::string& text) {
  return text.size() == 64 && text.find_first_not_of("0123456789abcdef") == text.npos;
}

void PakAssetLoader::Init(const std::string& prefix) {
  mPrefix = prefix.empty() || prefix.ends_with('/') ? prefix : prefix + '/';
  mFiles.Clear();
  if (const auto manifest = ReadFile(ManifestPath())) TakeManifest(*manifest);
}

PakAssetLoader::Files PakAssetLoader::ReadManifest(const std::string& json) {
  Files files;
  const ordered_json manifest = ordered_json::parse(json);
  for (const auto& [location, entry] : manifest.at("files").items()) {
    File file{.digest = entry.at("sha256"), .size = entry.at("size")};
    if (!IsDigest(file.digest) || file.size < 0) throw GameError(location + " has no digest");
    for (const auto& tag : entry.value("tags", ordered_json::array())) file.tags.push_back(tag);
    files[location] = file;
  }
  return files;
}
bool PakAssetLoader::TakeManifest(const std::string& json) {
  return Guard("a manifest of assets", [&] { mFiles = ReadManifest(json); });
}

void PakAssetLoader::UpdateVersionAsync(Updated done) {
  const std::string url = Format("{0}Default.version?time={1}", mPrefix, gClock.UnixSeconds());
  Request({.url = url, .timeout = kPatience}, [this, done](const WebReply& reply) {
    const std::string version(Trim(reply.body));
    const bool isName = !version.empty() && version.find_first_of("/?#\n ") == version.npos;
    if (!reply || !isName) return done(EPakUpdateRes::ERR_ResourceUpdateVersionError);
    PackageVersion = version;
    done(EPakUpdateRes::Success);
  });
}

void PakAssetLoader::UpdateManifestAsync(Updated done) {
  if (!IsTrustedUrl(mPrefix)) {
    LogError(Assets, "the assets' manifest must come over https");
    return done(EPakUpdateRes::ERR_ResourceUpdateManifestError);
  }
  const std::string url = Format("{0}Default_{1}.json", mPrefix, PackageVersion);
  Request({.url = url, .timeout = kPatience}, [this, done](const WebReply& reply) {
    const bool isTaken = reply && TakeManifest(reply.body) && WriteFileAtomically(ManifestPath(), reply.body);
    done(isTaken ? EPakUpdateRes::Success : EPakUpdateRes::ERR_ResourceUpdateManifestError);
  });
}

bool PakAssetLoader::IsNeedDownloadFromRemote(const std::string& location) const {
  const File* file = mFiles.TryGet(location);
  return file && !std::filesystem::exists(PathOf(file->digest));
}
std::optional<std::string> PakAssetLoader::LoadAsset(const std::string& location) const {
  const File* file = mFiles.TryGet(location);
  return file ? ReadFile(PathOf(file->digest)) : std::nullopt;
}

List<std::string> PakAssetLoader::Locations() const {
  List<std::string> locations;
  for (const auto& [location, file] : mFiles) locations.push_back(location);
  return locations;
}

void PakAssetLoader::Await(const File& file) {
  if (mWaiting.Contains(file)) return;   // the same under two names
  mWaiting.push_back(file);
  ++mProgress.files, mProgress.bytes += file.size;
}
bool PakAssetLoader::DownLoadAsset(const std::string& location) {
  mWaiting.clear(), mProgress = {};
  if (IsNeedDownloadFromRemote(location)) Await(mFiles[location]);
  return !mWaiting.empty();
}
bool PakAssetLoader::CreateDownloader(const List<std::string>& tags) {
  mWaiting.clear(), mProgress = {};
  for (const auto& [location, file] : mFiles) {
    const auto isAskedFor = [&](const std::string& tag) { return tags.Contains(tag); };
    if (std::any_of(file.tags.begin(), file.tags.end(), isAskedFor) && IsNeedDownloadFromRemote(location)) Await(file);
  }
  LogInfo(Assets, "{0} files of assets to download", mProgress.files);
  return !mWaiting.empty();
}

void PakAssetLoader::DownloadWebFilesAsync(std::function<void(const DownloadProgress&)> onProgress,
                                           std::function<void(bool)> onOver) {
  if (mWaiting.empty()) return;
  mOnProgress = std::move(onProgress), mOnOver = std::move(onOver);
  mIsComplete = true;
  while (!mWaiting.empty() && mRunning < kAtOnce) DownloadNext();
}

void PakAssetLoader::DownloadNext() {
  const File file = mWaiting.back();
  mWaiting.pop_back();
  ++mRunning;
  const WebRequest request{
      .url = mPrefix + "files/" + file.digest, .timeout = 600, .mostBytes = std::size_t(file.size)};
  Request(request, [this, file](const WebReply& reply) {
    const bool isSound = reply && Sha256(reply.body) == file.digest;
    if (!isSound)
      LogError(Assets, "the asset {0} can't be had: {1}", file.digest, reply ? "it is damaged" : reply.error);
    Finished(file, isSound && WriteFileAtomically(PathOf(file.digest), reply.body));
  });
}

void PakAssetLoader::Finished(const File& file, bool isSound) {
  --mRunning;
  mIsComplete &= isSound;
  if (isSound) ++mProgress.filesDone, mProgress.bytesDone += file.size;
  mOnProgress(mProgress);
  if (!mWaiting.empty()) return DownloadNext();
  if (mRunning == 0) std::exchange(mOnOver, nullptr)(mIsComplete);
}

void PakAssetLoader::DeleteCache() {
  std::error_code ignored;
  std::filesystem::remove_all(Folder(), ignored);
  mFiles.Clear();
}
