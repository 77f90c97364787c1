// Paints models of buildings, seen from above at an angle: solids that stand on a plot of 10 by 10. x runs to the lower
// right, y to the lower left, z up.
#pragma once
#include <string>
#include <vector>

#include "engine/view/brushes/soft_painter.h"

namespace view {

class BlockPainter {
 public:
  // `unit`: how far a step of x goes to the right in the picture, which is 100 wide.
  BlockPainter(int edge, Tones own, float unit) : mPainter(ivec2(edge), std::move(own)), mUnit(unit) {}

  // A solid, its paint and its place, see place_kit.h; or a layer as SoftPainter takes them.
  void Add(const std::string& line);
  vec2 Project(vec3 p) const;   // into the picture, 0 to 100
  void Place(const glm::mat3& place) { mPainter.Place(place); }
  const SoftPainter& Flat() const { return mPainter; }

 private:
  using Numbers = std::vector<float>;
  void Box(const std::string& paint, const Numbers& n);
  void Gable(const std::string& paint, const Numbers& n);
  void Vault(const std::string& paint, const Numbers& n);
  void Slab(const std::string& paint, const Numbers& n);
  void Ship(const std::string& paint, const Numbers& n);
  void Ball(const std::string& paint, const Numbers& n);
  void Dish(const std::string& paint, const Numbers& n);
  void Awning(const std::string& paint, const Numbers& n);
  void Crane(const std::string& paint, const Numbers& n);
  void Gantry(const std::string& paint, const Numbers& n);
  void Tower(const std::string& paint, const Numbers& n);
  void Dome(const std::string& paint, const Numbers& n);
  void Panes(const std::string& paint, const Numbers& n);
  void Line(const std::string& paint, const Numbers& n);
  void Face(const std::string& paint, const Numbers& n);
  void Disc(const std::string& paint, const Numbers& n);
  void Tree(const std::string& paint, const Numbers& n);
  void Pine(const std::string& paint, const Numbers& n);
  void Flag(const std::string& paint, const Numbers& n);
  void Smoke(const std::string& paint, const Numbers& n);
  void Lamp(const std::string& paint, const Numbers& n);
  void Round(const std::string& paint, const std::vector<vec2>& outline, float left, float right);
  std::vector<vec2> Seen(const std::vector<vec3>& points) const;

  SoftPainter mPainter;
  float mUnit;
};

}
