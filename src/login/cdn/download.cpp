// Fetches, checks and keeps one file.
#include "login/cdn/download.h"

#include "core/background.h"
#include "core/device/files.h"
#include "core/device/network.h"
#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "core/timers.h"
#include "engine/device/web_requests.h"

// Brings one file to the disk under the name of its MD5. Start looks in the background for a saved
// copy with the right digest and otherwise goes on to Fetch. Answered gathers the bytes in mGot,
// then either asks for the rest after a pause or hands them to Check, which hashes and saves them
// in the background. The outcome is told through mOver.
constexpr float kPause = 1;                  // seconds before another try
// The limit for files whose list gives no size. Start refuses a file whose stated size is above
// it.
constexpr std::int64_t kLargest = 1 << 30;   // bytes

E_CDNUpdateFailedReason GetFailedReason(const std::string& error) {
  using enum E_CDNUpdateFailedReason;
  // Asked before the error text is read: without a network, that is the reason to show, whatever
  // the request reported.
  if (GameUtil::GetNetWork() == 0) return NotReachable;
  if (error.find("resolve host") != error.npos) return NotResolveHost;
  if (error.find("connect to server") != error.npos) return UnableToConnectHost;
  return error == "status 404" ? URLNotFound : UnReason;
}

static std::string SavedFiles() { return PathManager::GetPersistentPath() + "TempZipDirectory/"; }
// The digest comes from a list and is put into a path, so it has to pass SafeFileName first.
std::string SavedFile(const std::string& md5) { return SavedFiles() + GameUtil::SafeFileName(md5); }
void DeleteSavedFiles() { GameUtil::DeleteDirectory(SavedFiles()); }

// Its size is told for the progress; a list without it still has the digest.
static std::int64_t MostBytes(const DownloadData& file) { return file.dataSizeByte > 0 ? file.dataSizeByte : kLargest; }

Download::Download(DownloadData file, std::string url, Progress progress, Over over)
    : mFile(std::move(file)), mUrl(std::move(url)), mProgress(std::move(progress)), mOver(std::move(over)) {}

void Download::Start() {
  // Here mOver runs before Start returns, so the caller must be ready for the result when it calls
  // Start.
  if (mFile.dataSizeByte > kLargest) {
    LogError(Assets, "{0} is too large for a client", mUrl);
    return mOver(E_CDNUpdateFailedReason::Refused);
  }
  // The work holds copies and this shared flag but not the Download, so it doesn't touch an object
  // that may be gone by then. The second function reads the flag after the work is done.
  auto isSaved = std::make_shared<bool>();
  RunInBackground(
      [isSaved, md5 = mFile.md5Hash] {
        *isSaved = GameUtil::FileExsit(SavedFile(md5)) && GameUtil::GetFileMd5Hash(SavedFile(md5)) == md5;
      },
      {this, [this, isSaved] { *isSaved ? mOver(E_CDNUpdateFailedReason::Complete) : Fetch(); }});
}

void Download::Fetch() {
  WebRequest request{.url = mUrl, .timeout = 0, .mostBytes = std::size_t(MostBytes(mFile))};   // it may begin anew
  // Bytes count from zero: with 5000 of them here, "bytes=5000-" asks for the first that is
  // lacking.
  if (!mGot.empty()) request.headers.push_back(Format("Range: bytes={0}-", mGot.size()));
  request.onProgress = [self = Weak<Download>(this)](std::int64_t done, std::int64_t) {
    // `done` counts this request alone, so what earlier tries brought is added.
    if (self) self->mProgress(std::int64_t(self->mGot.size()) + done);
  };
  Request(request, [self = Weak<Download>(this)](const WebReply& reply) {
    if (self) self->Answered(reply);
  });
}

void Download::Answered(const WebReply& reply) {
  constexpr int kWhole = 200, kRest = 206;
  // Just a 206 continues what is here. A 200 brings the file from its first byte, and the old part
  // in front of it would spoil the digest.
  if (reply.status != kRest) mGot.clear();
  if (reply.status == kWhole || reply.status == kRest) mGot += reply.body;
  // Stands before the look at success, so a broken answer that is already too long isn't tried
  // again.
  if (std::int64_t(mGot.size()) > MostBytes(mFile)) return End(E_CDNUpdateFailedReason::InvalidCDN);
  if (reply) return Check();
  // A try that gets further than ever before sets the failures back. If 3000 bytes come and the
  // line breaks, that is one failure; a next try that ends at 5000 counts as the first again, but
  // one that adds nothing is the second and ends the download.
  if (mGot.size() > mMost) {
    mMost = mGot.size();
    mFailures = 0;
  }
  LogError(Assets, "Download CDNData File Error: {0}", reply.error);
  if (++mFailures > 1) return mOver(GetFailedReason(reply.error));
  GameManager::TimeManager().RegisteTime(kPause, {this, &Download::Fetch});
}

void Download::Check() {
  using enum E_CDNUpdateFailedReason;
  auto reason = std::make_shared<E_CDNUpdateFailedReason>();
  RunInBackground(
      [reason, md5 = mFile.md5Hash, bytes = std::move(mGot)] {
        if (GameUtil::GetMd5Hash(bytes) != md5)
          *reason = InvalidCDN;
        else
          *reason = GameUtil::SaveByteToFile(SavedFile(md5), bytes) ? Complete : NoRoom;
      },
      {this, [this, reason] { End(*reason); }});
}

void Download::End(E_CDNUpdateFailedReason reason) {
  using enum E_CDNUpdateFailedReason;
  if (reason == InvalidCDN) LogError(Assets, "{0} isn't the file that its list names", mUrl);
  if (reason == NoRoom) LogError(Assets, "{0} can't be kept: the disk is full", mUrl);
  mOver(reason);
}
