// Brings one kind of content up to date, once: asks what there is, downloads what is missing, installs it.
#pragma once
#include <atomic>
#include <memory>

#include "login/cdn/download.h"

struct CDNSource {
  std::string CurrentCDNType;                                  // one of CDNHelper::CDNTypes
  std::string HttpUrl;                                         // where its check file lies, and beside it the others
  std::string Desc;                                            // for the player
  std::string CheckFileUrl() const { return HttpUrl + "?"; }   // as servers and caches know it: with an empty query
  // Nothing works without the small pack: its failure can't be passed over.
  bool IsNeeded() const { return CurrentCDNType == "ResMini"; }
};

class CDNProvider : public Tracked {
 public:
  using Over = std::function<void(E_CDNUpdateFailedReason)>;
  CDNProvider(CDNSource source, Over over) : mSource(std::move(source)), mOver(std::move(over)) {}
  void StartDownload();

 private:
  void WaitForCheckFile();
  void AskCheckFile();
  void CheckFileFailed(const std::string& error);
  void TakeCheckFile(const std::string& text);
  void DownloadNext();
  void InstallNext();
  void ShowUnpacking();
  void Installed(E_CDNUpdateFailedReason reason);
  void Remember() const;
  void End(E_CDNUpdateFailedReason reason);

  const CDNSource mSource;
  const Over mOver;
  bool mIsOver = false, mHasCheckFile = false;
  float mWaited = 0;   // seconds, for the check file
  int mCheckFailures = 0;
  std::string mNumber;   // of a signed list
  E_CDNUpdateFailedReason mLastReason = E_CDNUpdateFailedReason::UnReason;
  List<DownloadData> mToDownload, mToInstall;
  List<std::string> mOffered, mMD5Hash;      // digests of what the server has, and of what is here
  std::int64_t mBytes = 0, mBytesDone = 0;   // of all that is downloaded in this run
  std::unique_ptr<Download> mDownload;
  std::shared_ptr<std::atomic<float>> mUnZipProgress;
};

// Those that are not installed yet.
List<DownloadData> MissingFiles(const CDNSource& source, const std::string& checkFile);
