// Everything that is drawn from pixels: letters, icons, loaded images, ship pictures. A picture is known by its number,
// which holds for the whole run; its pixels are made when it is first shown, and again if the atlas dropped them since.
#pragma once
#include <functional>
#include <string>

#include "engine/lang.h"
#include "engine/view/image.h"
#include "engine/view/shape.h"

namespace view {

struct World;

struct PictureSource {
  ivec2 size{0};
  std::function<Image()> draw;   // runs while the screen draws; never in a run without OpenGL
  std::function<World()>
      world;   // in its place: a 3D scene. These come one a frame, their places stay empty until then
  std::function<void(Image&)> paint;   // goes over that scene; its pixels are transparent where the sky shows
};

PictureId AddPicture(PictureSource source);
// The same name gives the same picture: `source` is asked the first time only.
PictureId PictureNamed(const std::string& name, const std::function<PictureSource()>& source);
PictureId IconPicture(const std::string& name, int edge);       // see icons.h
PictureId ImagePicture(const std::string& name, Image image);   // keeps the pixels; an older image of the name changes
PictureId ImagePicture(const std::string& name, PictureSource source);
PictureId ImageNamed(const std::string& name);               // that one; 0: there is none
const PictureSource& SourceOf(PictureId picture);
int VersionOf(PictureId picture);   // grows when the pixels change

}
