/*
 * Wraps a poster's source so that its painted image goes to a JPEG file, from which later draws
 * read it.
 */
#include "art/kept_posters.h"

#include "engine/device/files.h"
#include "engine/view/kept_files.h"

namespace view {

PictureSource Kept(const std::string& name, PictureSource poster) {
  const std::string file = KeptFile(name + ".jpg");
  poster.draw = [file, size = poster.size] {
    const auto bytes = ReadFile(file);
    Image image = bytes ? DecodeImage(*bytes) : Image();
    // A file of another size counts as missing.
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
