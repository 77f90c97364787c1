// Drawings by name: layers of paint, and whole drawings within others.
#pragma once
#include <map>
#include <string_view>
#include <vector>

#include "engine/view/art/soft_painter.h"

namespace view {

// A layer is a paint and a path, see soft_painter.h, or:
//   colour PAINT                the tone "own", unless the icon's name tells another
//   mark x y size               where a mark goes; what follows stands there without one
//   ground x y r                a shadow on the floor
//   use NAME x y size [turn]    another drawing, its middle at x y
struct Drawing {
  Drawing(std::initializer_list<const char*> layers) : layers(layers) {}

  std::vector<const char*> layers;
};

using Kit = std::map<std::string_view, Drawing>;
extern const Kit kIcons, kItems, kCards;
const Drawing* FindDrawing(std::string_view name);   // in any kit; nullptr: there is none

class Artist {
 public:
  // `mark`: the icon that a drawing carries.
  explicit Artist(ivec2 size, std::string_view mark = {}, Tones own = {})
      : mPainter(size, std::move(own)), mMark(mark) {}
  void Draw(const Drawing& drawing, const glm::mat3& place = glm::mat3(1));
  void Add(const std::string& layer) { mPainter.Add(layer); }
  Image Finish();

 private:
  bool Add(const std::string& layer, const glm::mat3& place);   // false: the rest is left out
  void PasteMark(vec3 spot, const glm::mat3& place);

  SoftPainter mPainter;
  std::string_view mMark;
};

}
