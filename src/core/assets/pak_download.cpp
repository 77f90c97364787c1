// Several files at once; one that fails is tried again.
#include "core/assets/pak_download.h"

#include "core/device/files.h"
#include "core/device/path_manager.h"
#include "engine/device/files.h"
#include "engine/device/web_requests.h"

// Fetches a list of files, up to ten at a time, and stores each under its digest. Start fills the
// places; whenever a reply comes, Finished counts it, puts a failed file back or gives it up, and
// starts the next one. The end is reported once, when nothing waits and nothing runs.
constexpr int kAtOnce = 10, kMostFailures = 3;
constexpr std::int64_t kLargest = 256 << 20;   // bytes of one file
constexpr float kFilePatience = 600;           // seconds for one

std::string PakFolder() { return PathManager::GetResourceCachePath() + "Pak/"; }
// Changed content has another digest and so another path: a new version never overwrites a file of
// the old one.
std::string PathOfPakFile(const PakFile& file) { return PakFolder() + "files/" + file.digest; }

PakDownload::PakDownload(std::string prefix, const List<PakFile>& files) : mPrefix(std::move(prefix)) {
  for (const PakFile& file : files) {
    mWaiting.push_back({file});
    ++mProgress.files;
    mProgress.bytes += file.size;
  }
}

void PakDownload::Start(Progressed progressed, Over over) {
  mProgressed = std::move(progressed);
  mOver = std::move(over);
  if (mWaiting.empty()) return mOver(true);
  while (!mWaiting.empty() && mRunning < kAtOnce) DownloadNext();
}

void PakDownload::DownloadNext() {
  // A copy, since pop_back destroys the element. Failed files are put back at this same end, so
  // they are tried again first.
  const Try next = mWaiting.back();
  mWaiting.pop_back();
  ++mRunning;
  // The manifest's size limits the reply: a longer one couldn't have the right digest anyway.
  const WebRequest request{.url = mPrefix + "files/" + next.file.digest,
                           .timeout = kFilePatience,
                           .mostBytes = std::size_t(std::min(kLargest, next.file.size))};
  // The object may be gone when the reply comes, for instance replaced by a retry; the reply is
  // then dropped.
  Request(request, [self = Weak<PakDownload>(this), next](const WebReply& reply) {
    if (!self) return;
    const bool isSound = reply && GameUtil::GetSha256Hash(reply.body) == next.file.digest;
    if (!isSound)
      LogError(Assets, "the asset {0} can't be had: {1}", next.file.digest, reply ? "it is damaged" : reply.error);
    self->Finished(next, isSound && WriteFileAtomically(PathOfPakFile(next.file), reply.body));
  });
}

// A file that can't be written counts as a failure like a damaged one. Failures 1 and 2 put it
// back; the third gives it up, and the others still go on.
void PakDownload::Finished(Try last, bool isSound) {
  --mRunning;
  if (isSound) {
    ++mProgress.filesDone;
    mProgress.bytesDone += last.file.size;
  } else if (++last.failures < kMostFailures)
    mWaiting.push_back(last);
  else
    mIsComplete = false;
  mProgressed(mProgress);
  if (!mWaiting.empty()) return DownloadNext();
  // Others are still under way; the last of them reports the end.
  if (mRunning > 0) return;
  const Over over = mOver;   // it may end this object
  over(mIsComplete);
}
