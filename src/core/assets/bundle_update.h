// Single files that replace what the client ships with, one by one. "Version.txt" on the server names each with its
// MD5; a copy of it tells what is here already. For the whole package of assets see pak_asset_loader.h.
#pragma once
#include <functional>
#include <string>

#include "engine/lang/list.h"

// From a file's name to its MD5. As text, a line each: "Datas/Text/char.asset 0CC175B9C0F1B6A831C399E269772661".
using BundleFiles = Dict<std::string, std::string>;
BundleFiles ImportVerionTxt(std::string_view content);   // leaves out names that lead out of the folder
std::string ExportVersionTxt(const BundleFiles& files);

std::string GetAssetBundlePath(const std::string& resPath);   // where the file for "Datas/Text/char" lies

class BundleUpdate {
 public:
  using Progress = std::function<void(float done)>;        // 0 to 1
  using Finished = std::function<void(bool isComplete)>;   // false: something is missing; the next update tries again
  void StartDownload(const std::string& url, Progress progress, Finished finished);   // url: the folder, over https

 private:
  void ProcessDownloadList();
  void DownloadNext();
  bool Keep(const std::string& name, const std::string& bytes) const;
  void Finish();

  std::string mUrl;
  BundleFiles mNew, mHere;   // on the server; sound and in the folder
  List<std::string> mWaiting;
  std::size_t mMaxDownloadCount = 0;
  Progress mProgress;
  Finished mFinished;
};
