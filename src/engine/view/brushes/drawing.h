// Drawings by name: layers of paint, and whole drawings within others.
#pragma once
#include <iosfwd>
#include <map>
#include <string_view>
#include <vector>

#include "engine/view/brushes/soft_painter.h"

namespace view {

// A layer is a paint and a path, see soft_painter.h, or:
//   colour PAINT                the tone "own", unless the icon's name tells another
//   mark x y size               where a mark goes; what follows stands there without one
//   ground x y r                a shadow on the floor
//   use NAME x y size [turn]    another drawing or icon, its middle at x y
//   row COUNT dx dy LAYER       the same layer again and again, each time moved by dx dy
//   round COUNT LAYER           the same, turned about the middle
//   scatter NAME COUNT x y w h small large    many of a thing in a box; what stands lower is nearer and larger
//   charge NAME x y size turn PAINT ...    a part in the paints that it calls 1, 2 and 3; a negative size flips it
//   charges COUNT RADIUS FROM STEP NAME size PAINT ...    many round the middle, each turned outward
struct Drawing {
  Drawing(std::initializer_list<const char*> layers) : layers(layers) {}
  Drawing(std::vector<const char*> layers, vec2 hold, Tones own = {}, SoftPainter::Edge edge = SoftPainter::Edge::RIM)
      : layers(std::move(layers)), hold(hold), own(std::move(own)), edge(edge) {}

  std::vector<const char*> layers;
  vec2 hold{50};   // where it stands, hangs or turns
  Tones own;       // what its layers call by names of their own
  SoftPainter::Edge edge = SoftPainter::Edge::RIM;
};

using Kit = std::map<std::string_view, Drawing>;
// A kit that everybody knows: const Drawings kIcons{{"anchor", {…}}, …}. A name stands in one of them only.
struct Drawings : Kit {
  Drawings(std::initializer_list<value_type> drawings) : Drawings(Kit(drawings)) {}
  Drawings(Kit drawings);
  Drawings(const Drawings&) = delete;
};
const Drawing* FindDrawing(std::string_view name);   // nullptr: there is none
inline const Kit* gCharges = nullptr;                // anchors, crowns and the like for flags, medals and frames

class Artist {
 public:
  // `mark`: the icon that a drawing carries.
  explicit Artist(ivec2 size, std::string_view mark = {}, Tones own = {})
      : mPainter(size, std::move(own)), mMark(mark) {}
  void Draw(const Drawing& drawing, const glm::mat3& place = glm::mat3(1));
  bool Add(const std::string& layer, const glm::mat3& place = glm::mat3(1));   // false: the rest is left out
  Image Finish(SoftPainter::Edge edge = SoftPainter::Edge::RIM);

 private:
  void Use(const std::string& name, vec3 spot, float turn, const glm::mat3& place);
  void Charge(std::istream& text, const std::string& name, const glm::mat3& place);
  void Charges(std::istream& text, const glm::mat3& place);
  std::string Painted(std::string layer) const;
  void Repeat(std::istream& text, bool isRound, glm::mat3 place);
  void Scatter(std::istream& text, const glm::mat3& place);
  void Paste(std::string_view icon, vec3 spot, const glm::mat3& place);

  SoftPainter mPainter;
  std::string_view mMark;
  std::vector<std::string> mPaints;   // of the charge
};

}
