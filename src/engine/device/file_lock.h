// Held from reading files to writing them, so that nobody's change is lost between two clients. Its own file stays.
#pragma once
#include <string>

class FileLock {
 public:
  explicit FileLock(const std::string& path);   // waits; makes folders on the way
  FileLock(const FileLock&) = delete;
  ~FileLock();
  explicit operator bool() const { return mFile >= 0; }   // false: the disk refuses

 private:
  int mFile;
};
