// Keeps a few pictures in the folder "share".
#include "core/device/capture.h"

#include <filesystem>

#include "core/device/files.h"
#include "core/device/path_manager.h"
#include "core/text/durations.h"
#include "engine/lang.h"

// Takes the screen's picture once the frame is done, cuts out the wanted part and saves it as PNG
// under a name made from the time. Saving and deleting both go by CaptureFolder, so they agree on
// which files are theirs.
constexpr int kMostPictures = 4;

// The corner is clamped before the size is added: of an image 100 wide, left 80 and width 50 give
// the columns 80 to 99, and left -10 counts as 0. A size below zero means the same as none.
view::Image GameUtil::Cut(const view::Image& image, int left, int top, int width, int height) {
  left = std::clamp(left, 0, image.size.x);
  top = std::clamp(top, 0, image.size.y);
  const int right = width > 0 ? std::min(left + width, image.size.x) : image.size.x;
  const int bottom = height > 0 ? std::min(top + height, image.size.y) : image.size.y;
  view::Image part{.size = {right - left, bottom - top}, .pixels = {}};
  for (int y = top; y < bottom; ++y) {
    const auto row = image.pixels.begin() + std::ptrdiff_t(y) * image.size.x;
    part.pixels.insert(part.pixels.end(), row + left, row + right);
  }
  return part;
}

static std::string CaptureFolder() { return PathManager::GetPersistentPath() + "share"; }
static int FilesIn(const std::string& folder) {
  // With an error code, a missing folder counts as empty instead of throwing.
  std::error_code missing;
  return int(
      std::distance(std::filesystem::directory_iterator(folder, missing), std::filesystem::directory_iterator()));
}

Routine GameUtil::GetCapture(std::function<void(const std::string&)> action, int left, int top, int width, int height) {
  co_await EndOfFrame();
  const view::Image image = gTakeScreen ? Cut(gTakeScreen(), left, top, width, height) : view::Image();
  if (!image) co_return LogWarn(App, "there is no screen to take a picture of");
  const std::string folder = CaptureFolder();
  // Counted before the new file is saved: with four there a fifth joins them, with five the whole
  // folder goes first, and files told earlier are gone.
  if (FilesIn(folder) > kMostPictures) DeleteDirectory(folder);
  const std::string file = Format("{0}/{1}.png", folder, GetTimestamp());
  if (SaveByteToFile(file, view::EncodePng(image)) && action) action(file);
}

void GameUtil::DeleteCapture(const std::string& file) {
  // Compares the paths as text, so only a file directly in the folder matches.
  if (std::filesystem::path(file).parent_path() == CaptureFolder()) DeleteFile(file);
}
