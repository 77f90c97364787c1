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

// Both functions run when they like, mostly on a thread of their own: they keep copies of what they need, and touch
// nothing that changes. Never in a run without OpenGL.
struct PictureSource {
  ivec2 size{0};
  std::function<Image()> draw;
  std::function<World()> world;        // in its place, or where it gives nothing: a 3D scene
  std::function<void(Image&)> paint;   // goes over that scene; its pixels are transparent where the sky shows
  bool isUrgent = false;               // letters: no frame comes without them
};
using DrawWorld = std::function<Image(const World& world, ivec2 size)>;
Image Painted(const PictureSource& source, const DrawWorld& drawWorld);   // empty if that fails

PictureId AddPicture(PictureSource source);
// The same name gives the same picture: `source` is asked the first time only.
PictureId PictureNamed(const std::string& name, const std::function<PictureSource()>& source);
PictureId DrawnPicture(const std::string& name, ivec2 size, std::function<Image()> draw);   // one for each size
PictureId IconPicture(const std::string& name, int edge);                                   // see icons.h
// Keeps the pixels; an older image of the name changes. Those that weren't asked for lately go when there are too many.
PictureId ImagePicture(const std::string& name, Image image);
PictureId ImagePicture(const std::string& name, PictureSource source);
PictureId ImageNamed(const std::string& name);   // that one; 0: there is none
const PictureSource& SourceOf(PictureId picture);
int VersionOf(PictureId picture);   // grows when the pixels change

}
