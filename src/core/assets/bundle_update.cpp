// Fetches what is new or changed, and keeps only what has its MD5.
#include "core/assets/bundle_update.h"

#include <strings.h>

#include "core/device/files.h"
#include "core/device/path_manager.h"
#include "engine/device/files.h"
#include "engine/device/web_requests.h"
#include "engine/lang.h"
#include "engine/lang/parse.h"

// Brings a folder of single files in line with a list on a server. StartDownload fetches the list,
// ProcessDownloadList compares it with the local copy, and DownloadNext takes the missing files
// one after another, each request starting in the reply to the one before. Keep checks and stores
// a file; Finish writes the new local list and reports. The replies use the object itself, so it
// must live until the end is reported.
constexpr const char* kVersionName = "Version.txt";
constexpr std::size_t kBundleMost = 256 << 20;   // bytes of one file
constexpr float kBundleWait = 600;               // seconds for one

static std::string PathOf(const std::string& name) { return PathManager::GetResourceCachePath() + name; }

BundleFiles ImportVerionTxt(std::string_view content) {
  BundleFiles files;
  for (const std::string& line : Split(content, "\n")) {
    // Trim also takes off the "\r" that ExportVersionTxt writes. Blank or short lines are passed
    // over, and of two lines with one name the later wins.
    const List<std::string> parts = Split(Trim(line), " ");
    if (parts.size() < 2 || parts[0].empty() || parts[1].empty()) continue;
    // The name becomes part of a path below the cache folder, so one that leads out of it must not
    // get into the list.
    if (StaysInside(parts[0]))
      files[parts[0]] = parts[1];
    else
      LogError(Assets, "the version file names {0}", parts[0]);
  }
  return files;
}

std::string ExportVersionTxt(const BundleFiles& files) {
  std::string text;
  for (const auto& [name, md5] : files) text += name + " " + md5 + "\r\n";
  return text;
}

std::string GetAssetBundlePath(const std::string& path) {
  // "Datas/Text/char" and "Datas/Text/char.asset" lead to the same file.
  return PathOf(path.ends_with(".asset") ? path : path + ".asset");
}

void BundleUpdate::StartDownload(const std::string& url, Progress progress, Finished finished) {
  mUrl = url.ends_with('/') ? url : url + "/";
  mProgress = std::move(progress);
  mFinished = std::move(finished);
  if (!IsTrustedUrl(mUrl)) {
    LogError(Assets, "single files must come over https");
    return mFinished(false);
  }
  Request({.url = mUrl + kVersionName}, [this](const WebReply& reply) {
    if (!reply) {
      LogError(Assets, "[Resource Update] UpdateManager get Version file Failed...#{0}", reply.error);
      return mFinished(false);
    }
    mNew = ImportVerionTxt(reply.body);
    ProcessDownloadList();
  });
}

void BundleUpdate::ProcessDownloadList() {
  const BundleFiles before = ImportVerionTxt(GameUtil::GetStringFromFile(PathOf(kVersionName)));
  mHere.Clear();
  mWaiting.clear();
  for (const auto& [name, md5] : mNew) {
    const std::string* last = before.TryGet(name);
    // The old list has to vouch for the file, since the MD5 is that of the bytes sent and can't be
    // compared with a file that was stored unpacked.
    if (last && *last == md5 && GameUtil::FileExsit(PathOf(name)))
      mHere[name] = md5;
    else
      mWaiting.push_back(name);
  }
  // Taken before the list shrinks. If it is 0, DownloadNext goes straight to Finish and nothing is
  // divided by it.
  mMaxDownloadCount = mWaiting.size();
  DownloadNext();
}

void BundleUpdate::DownloadNext() {
  if (mWaiting.empty()) return Finish();
  const std::string name = mWaiting.front();
  mWaiting.erase(mWaiting.begin());
  Request({.url = mUrl + name, .timeout = kBundleWait, .mostBytes = kBundleMost}, [this, name](const WebReply& reply) {
    if (reply && Keep(name, reply.body))
      mHere[name] = mNew[name];
    else
      LogError(Assets, "[Resource Update] {0} can't be had", name);
    // Failed files count as done here too: with 4 files, the first reply leaves 3 waiting and
    // gives 1 - 3/4 = 0.25.
    mProgress(1 - float(mWaiting.size()) / float(mMaxDownloadCount));
    DownloadNext();
  });
}

// Packed ones are stored unpacked; the MD5 is that of what was sent.
bool BundleUpdate::Keep(const std::string& name, const std::string& bytes) const {
  // Compared before anything is written, so a damaged reply leaves the former file alone. Hex
  // digits may come in either case.
  if (strcasecmp(GameUtil::GetMd5Hash(bytes).c_str(), mNew[name].c_str()) != 0) return false;
  const auto content = GameUtil::GUnzipMemory(bytes);
  return content && GameUtil::SaveByteToFile(PathOf(name), *content);
}

void BundleUpdate::Finish() {
  // Written after the files, and with the sound ones only: whatever failed is missing from the
  // list and is fetched again by the next update.
  const bool isListed = GameUtil::SaveStringToFile(PathOf(kVersionName), ExportVersionTxt(mHere), false);
  mFinished(isListed && mHere.Count() == mNew.Count());
}
