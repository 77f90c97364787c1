// The file in which the servers keep their captains, and all that makes sure that nobody loses one.
#pragma once
#include <condition_variable>
#include <functional>
#include <mutex>
#include <optional>
#include <string>
#include <thread>

namespace standin {
// For the player, in his terminal: what he has to know about his captain.
inline std::function<void(const std::string&)> gTellPlayer;

class KeptFile {
 public:
  // Empty: nothing is kept. Throws GameError, with the way to join them, when other servers play on with this one.
  explicit KeptFile(std::string path);
  ~KeptFile();
  KeptFile(const KeptFile&) = delete;
  void NameLauncher(const std::string& url);   // for whoever wants to join
  bool IsKept() const { return !mPath.empty(); }

  // Without its digest. Of a damaged one a copy is kept, and the copy of the last good start is read.
  std::string Read();

  void Write(std::string text);   // soon, by a thread of its own: a slow disk stops nobody
  bool Finish();                  // waits until the newest text is written; false: it can't be
  bool HasFailed();               // the last time

 private:
  void Lock();
  void WriteOn(std::unique_lock<std::mutex> lock);

  const std::string mPath;
  int mLock = -1;
  std::mutex mMutex;
  std::condition_variable mChange;
  std::string mText;   // empty: all is written
  bool mIsWriting = false, mIsOver = false, mHasFailed = false;
  std::thread mWriter;
};

// With which it began, by its name; empty: an earlier version's file doesn't tell. None: there is no such file yet.
std::optional<std::string> KeptScenario(const std::string& path);
}
