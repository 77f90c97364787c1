// Turns the paths of the icon kit into masks of coverage.
#pragma once
#include <iosfwd>
#include <string>
#include <vector>

#include "engine/view/shape.h"

namespace view {

class IconPen {
 public:
  explicit IconPen(int size) : mSize(size) {}
  // Reads one path: how much of each pixel it covers, row by row. `line` is the width of its stroke, 0 fills it.
  std::vector<float> Cover(std::istream& path, float line);

 private:
  bool Step(char command, std::istream& path);   // true when the path is closed after it
  void Add(vec2 p, char tag = 1);
  void End();
  void Corner(vec2 from, vec2 corner, vec2 to);   // a quarter of an ellipse
  void Rounded(vec2 low, vec2 high, vec2 r);
  void Star(vec2 centre, int points, float outer, float inner);
  void Gear(vec2 centre, float radius, int teeth);
  void Letter(const std::string& utf8);
  void Mirror();
  std::vector<float> Rasterise(float line, bool closed) const;

  int mSize;
  float mAngle = 0;   // a turn holds for all later layers
  vec2 mPivot{50};
  std::vector<vec2> mPoints;
  std::vector<char> mTags;
  std::vector<short> mEnds;
};

}
