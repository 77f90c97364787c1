// Held from reading files to writing them, so that nobody's change is lost between two clients. Its own file stays.
// Whoever is frozen while he holds it stops nobody else: these do without what has to be written.
#pragma once
#include <string>

class FileLock {
 public:
  explicit FileLock(const std::string& path);   // waits for a while; makes folders on the way
  FileLock(const FileLock&) = delete;
  ~FileLock();
  explicit operator bool() const { return mFile >= 0 && !mIsTaken; }   // false: the disk refuses, too
  bool IsTaken() const { return mIsTaken; }                            // by somebody who doesn't let go

 private:
  int mFile;
  bool mIsTaken;
};
inline float gLockPatience = 5;   // seconds
