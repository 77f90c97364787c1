// Versions, manifests and files of the package.
#include "core/assets/pak_asset_loader.h"

#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/device/files.h"
#include "engine/device/web_requests.h"
#include "engine/lang.h"
#include "engine/lang/json.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
using nlohmann::ordered_json;

// Keeps the table of the package's files, from location to digest, size and tags, and answers from
// it what exists, what is missing and what a file contains. Init fills the table from the manifest
// saved last time. An update calls UpdateVersionAsync first, because UpdateManifestAsync builds
// its URL from the version found there; the new manifest then replaces the table. The
// DownloadRemote methods pick out the files that aren't on disk yet and hand them to a
// PakDownload.
constexpr float kPatience = 60;   // seconds for a version or a manifest

static std::string ManifestPath() { return PakFolder() + "Default.json"; }

// Digests become names of files, so they may be nothing else.
static bool IsDigest(const std::string& text) {
  // A SHA-256 in lowercase hex. Without dots and slashes the name can't lead out of the folder.
  return text.size() == 64 && text.find_first_not_of("0123456789abcdef") == text.npos;
}

void PakAssetLoader::Init(const std::string& prefix) {
  // An empty prefix stays empty, because HasServer takes that to mean that there is no server.
  mPrefix = prefix.empty() || prefix.ends_with('/') ? prefix : prefix + '/';
  mFiles.Clear();
  // With the saved manifest, earlier downloads can be loaded before any server has answered.
  if (const auto manifest = ReadFile(ManifestPath())) TakeManifest(*manifest);
}

PakAssetLoader::Files PakAssetLoader::ReadManifest(const std::string& json) {
  Files files;
  const ordered_json manifest = ParseOrderedJson(json);
  for (const auto& [location, entry] : manifest.at("files").items()) {
    PakFile file{.digest = entry.at("sha256"), .size = entry.at("size")};
    // A negative size would turn into a huge limit when PakDownload casts it to an unsigned
    // number.
    if (!IsDigest(file.digest) || file.size < 0) throw GameError(location + " has no digest");
    // Tags may be absent. Such a file is never picked by DownloadRemoteWithTag, only by its
    // location.
    for (const auto& tag : entry.value("tags", ordered_json::array())) file.tags.push_back(tag);
    files[location] = file;
  }
  return files;
}
bool PakAssetLoader::TakeManifest(const std::string& json) {
  // ReadManifest builds a table of its own, so if it throws halfway mFiles stays as it was.
  return Guard("a manifest of assets", [&] { mFiles = ReadManifest(json); });
}

void PakAssetLoader::UpdateVersionAsync(Updated done) {
  // The time keeps caches on the way from answering with an old version.
  const std::string url = Format("{0}Default.version?time={1}", mPrefix, gClock.UnixSeconds());
  Request({.url = url, .timeout = kPatience}, [this, done](const WebReply& reply) {
    const std::string version(Trim(reply.body));
    // The version becomes part of a file's name in a URL. "12\n" is trimmed to "12"; a page of
    // text with spaces or slashes is refused.
    const bool isName = !version.empty() && version.find_first_of("/?#\n ") == version.npos;
    if (!reply || !isName) return done(EPakUpdateRes::ERR_ResourceUpdateVersionError);
    PackageVersion = version;
    done(EPakUpdateRes::Success);
  });
}

void PakAssetLoader::UpdateManifestAsync(Updated done) {
  // The files are checked against the digests in the manifest, so the manifest itself depends on
  // how it was sent.
  if (!IsTrustedUrl(mPrefix)) {
    LogError(Assets, "the assets' manifest must come over https");
    return done(EPakUpdateRes::ERR_ResourceUpdateManifestError);
  }
  const std::string url = Format("{0}Default_{1}.json", mPrefix, PackageVersion);
  Request({.url = url, .timeout = kPatience}, [this, done](const WebReply& reply) {
    // The order matters: a manifest that can't be read never overwrites the saved one. If the
    // writing fails, the table is already new, but the step counts as failed.
    const bool isTaken = reply && TakeManifest(reply.body) && WriteFileAtomically(ManifestPath(), reply.body);
    done(isTaken ? EPakUpdateRes::Success : EPakUpdateRes::ERR_ResourceUpdateManifestError);
  });
}

bool PakAssetLoader::IsNeedDownloadFromRemote(const std::string& location) const {
  const PakFile* file = mFiles.TryGet(location);
  // Being there is enough: the name is the digest, and PakDownload writes a file only after
  // checking it. An unknown location needs no download.
  return file && !std::filesystem::exists(PathOfPakFile(*file));
}
std::optional<std::string> PakAssetLoader::LoadAsset(const std::string& location) const {
  const PakFile* file = mFiles.TryGet(location);
  return file ? ReadFile(PathOfPakFile(*file)) : std::nullopt;
}

List<std::string> PakAssetLoader::Locations() const {
  List<std::string> locations;
  for (const auto& [location, file] : mFiles) locations.push_back(location);
  return locations;
}

std::unique_ptr<PakDownload> PakAssetLoader::DownloadRemote(const std::string& location) const {
  const bool isNeeded = IsNeedDownloadFromRemote(location);
  // If it is needed, the location is in the table, so At finds it.
  return std::make_unique<PakDownload>(mPrefix, isNeeded ? List<PakFile>{mFiles.At(location)} : List<PakFile>());
}
std::unique_ptr<PakDownload> PakAssetLoader::DownloadRemoteWithTag(const List<std::string>& tags) const {
  List<PakFile> files;
  for (const auto& [location, file] : mFiles) {
    const auto isAskedFor = [&](const std::string& tag) { return tags.Contains(tag); };
    const bool isNeeded =
        std::any_of(file.tags.begin(), file.tags.end(), isAskedFor) && IsNeedDownloadFromRemote(location);
    if (isNeeded && !files.Contains(file)) files.push_back(file);   // the same may have two names
  }
  LogInfo(Assets, "{0} files of assets to download", files.size());
  return std::make_unique<PakDownload>(mPrefix, files);
}

void PakAssetLoader::DeleteCache() {
  std::error_code ignored;
  std::filesystem::remove_all(PakFolder(), ignored);
  // The saved manifest went with the folder, so the table must go too; until the next manifest
  // every location is unknown.
  mFiles.Clear();
}
