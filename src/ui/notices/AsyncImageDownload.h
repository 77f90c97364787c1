// Pictures that the client doesn't ship with: fetched from the web once, then kept on the device for good. A new
// picture needs a new address.
#pragma once
#include "core/callback.h"

class Texture;

// One that was fetched: `path` shows it in any Texture.
struct RemotePicture {
  std::string path;
  int width = 0, height = 0;
};
// Fetches without keeping a file. The log says why one fails.
void FetchPicture(const std::string& url, std::function<void(const RemotePicture&)> fetched,
                  std::function<void(const std::string& why)> failed = {});

namespace AsyncImageDownload {
// From the device if it is there. No address clears the picture, and of several the last one asked for stays. `needZip`
// makes wide ones smaller before they are kept.
void SetAsyncImage(const std::string& url, Weak<Texture> image, Callback shown = {}, bool needZip = false);
// Shows the game's own picture without an address.
void SetAsyncImageOr(const std::string& url, Weak<Texture> image, const std::string& ownPicture);
// The pictures of a shop's goods ahead of time: each is named by "fullPath".
void PreDownLoadImage(const List<Dict<std::string, std::string>>& goods);
void CleanFiles();   // those that this run fetched

std::string CacheFile(const std::string& url);   // its name is a number that depends on the address alone
}
