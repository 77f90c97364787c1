#include "art/kept_posters.h"

#include <algorithm>
#include <filesystem>

#include "engine/device/files.h"
#include "engine/lang/format.h"

namespace view {

namespace fs = std::filesystem;

// Changes with whatever draws: the program and its shaders.
static std::string VersionOfArt() {
  std::error_code ignored;
  fs::file_time_type newest = fs::last_write_time("/proc/self/exe", ignored);
  for (const auto& shader : fs::directory_iterator(AssetFile("shaders"), ignored))
    newest = std::max(newest, shader.last_write_time(ignored));
  return Format("{0}", newest.time_since_epoch().count());
}

// Those of other versions go.
static std::string Folder() {
  static const std::string version = VersionOfArt();
  static std::string made;
  if (PersistentFolder().empty()) return "";
  const std::string all = PersistentFolder() + "posters/", folder = all + version + "/";
  if (made == folder) return folder;
  std::error_code ignored;
  if (!fs::exists(folder, ignored)) fs::remove_all(all, ignored);
  return made = folder;
}

PictureSource Kept(const std::string& name, PictureSource poster) {
  const std::string folder = Folder();
  if (folder.empty()) return poster;
  const std::string file = folder + name + ".jpg";
  poster.draw = [file, size = poster.size] {
    const auto bytes = ReadFile(file);
    Image image = bytes ? DecodeImage(*bytes) : Image();
    return image.size == size ? image : Image();
  };
  poster.paint = [file, paint = std::move(poster.paint)](Image& image) {
    constexpr int kFine = 92;
    paint(image);
    WriteFileAtomically(file, EncodeJpeg(image, kFine));
  };
  return poster;
}

}
