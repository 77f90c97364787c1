// Turns paths into the pixels that they cover.
#pragma once
#include <iosfwd>
#include <string>
#include <vector>

#include "engine/view/brushes/stain.h"

namespace view {

constexpr float PEN_UNIT = 0.0094f;   // of the picture's height: what paths count in

// Stretches from the middle of the box, moves, then turns by degrees.
glm::mat3 Placed(vec2 move, vec2 stretch = vec2(1), float turn = 0, vec2 pivot = vec2(50));

// A path lies in a box of 100 by 100, with y downwards. The box is as high as the picture, but for a small margin, and
// stands in its middle.
//   M L H V C Z    as in SVG, absolute           O x y rx [ry]    ellipse
//   R x y w h r    box with round corners        S x y n r1 r2    star with n points
//   G x y r n      gear with n teeth             K x y h WORD     a word in the middle of x y, its letters h high
//   B x y ...      soft shape through points     W x y ...        soft line through points
//   N x y r ...    limb: a soft line as wide as each r says
//   X              adds the mirror image of the path so far
//   T a [x y]      turns what follows, this and later paths, by a degrees
class Pen {
 public:
  explicit Pen(ivec2 size) : mSize(size) {}
  void Place(const glm::mat3& place) { mPlace = place; }   // moves what follows
  Stain Draw(std::istream& path, float line);              // `line`: the width of its stroke, 0 fills it

 private:
  bool Step(char command, std::istream& path);   // true when the path is closed after it
  void Add(vec2 p, char tag = 1);
  void End();
  void Corner(vec2 from, vec2 corner, vec2 to);   // a quarter of an ellipse
  void Rounded(vec2 low, vec2 high, vec2 r);
  void Star(vec2 centre, int points, float outer, float inner);
  void Gear(vec2 centre, float radius, int teeth);
  void Word(const std::string& utf8, vec2 centre, float height);
  float Letter(char32_t code, vec2 origin, float scale);   // how far the next one is
  void Smooth(const std::vector<float>& numbers, bool closed);
  void Limb(const std::vector<float>& numbers);
  void Mirror();
  Stain Rasterise(float line) const;

  ivec2 mSize;
  glm::mat3 mPlace{1};
  float mAngle = 0;
  vec2 mPivot{50};
  bool mClosed = false;
  std::vector<vec2> mPoints;
  std::vector<char> mTags;
  std::vector<short> mEnds;
};

}
