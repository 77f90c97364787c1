// Everything that is drawn from pixels: icons, loaded images, ship pictures. A picture is known by its number, which
// stays valid for the whole run; its pixels are made when it is first shown, and again after the atlas had to drop
// them.
#pragma once
#include <functional>
#include <string>

#include "engine/lang.h"
#include "engine/view/image.h"
#include "engine/view/shape.h"

namespace view {

struct PictureSource {
  ivec2 size{0};
  std::function<Image()> draw;   // runs while drawing with OpenGL, never in a run without it
  bool slow = false;             // one a frame: the place stays empty until its turn comes
};

// The same name gives the same picture; `source` is asked only the first time.
PictureId PictureNamed(const std::string& name, const std::function<PictureSource()>& source);
PictureId IconPicture(const std::string& name, int edge);       // see icons.h
PictureId ImagePicture(const std::string& name, Image image);   // keeps the pixels; replaces an older one
ivec2 PictureSize(PictureId picture);
const PictureSource& SourceOf(PictureId picture);
int VersionOf(PictureId picture);   // grows when ImagePicture replaces the pixels

}
