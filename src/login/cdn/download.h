// One file from the network of download servers: goes on where a broken connection left off, and is kept only when it
// has the promised MD5.
#pragma once
#include <functional>

#include "core/callback.h"
#include "login/cdn/check_file.h"

struct WebReply;

// Numbers that players see in error messages.
enum class E_CDNUpdateFailedReason {
  Complete,
  Refused,            // another try would bring the same: nobody is asked, and the log tells the operator why
  UnReason = 10100,   // not known
  NotResolveHost,
  UnableToConnectHost,
  NotReachable,
  InvalidCDN,
  URLNotFound,
  NoRoom
};
E_CDNUpdateFailedReason GetFailedReason(const std::string& error);

std::string SavedFile(const std::string& md5);   // where the file lies until it is unpacked
void DeleteSavedFiles();                         // those that no update wants any more

class Download : public Tracked {
 public:
  using Progress = std::function<void(std::int64_t bytes)>;
  using Over = std::function<void(E_CDNUpdateFailedReason)>;
  Download(DownloadData file, std::string url, Progress progress, Over over);
  void Start();   // nothing is fetched when the file was saved before

 private:
  void Fetch();
  void Answered(const WebReply& reply);
  void Check();
  void End(E_CDNUpdateFailedReason reason);

  const DownloadData mFile;
  const std::string mUrl;
  const Progress mProgress;
  const Over mOver;
  std::string mGot;        // so far
  std::size_t mMost = 0;   // bytes that it ever had
  int mFailures = 0;       // since then
};
