// The base of everything drawn in the interface: a rectangle with a colour, in order of depth.
#pragma once
#include "engine/scene/scene_object.h"

class Canvas;
struct Rect;

enum class Pivot { TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight };
glm::vec2 OffsetOf(Pivot pivot);                        // 0 to 1 from left to right and from bottom to top

struct Colour4 {                                        // 0 to 1
  float r = 1, g = 1, b = 1, a = 1;
  bool operator==(const Colour4&) const = default;
};

// Units are pixels at 720 lines; x runs to the right, y upwards, 0 is the middle of the screen.
class Widget : public Component {
 public:
  float width = 100, height = 100;
  Colour4 color;
  int depth = 0;                                        // above the others of its panel
  Pivot pivot = Pivot::Centre;

  float Alpha() const { return color.a; }
  void SetAlpha(float alpha) { color.a = alpha; }
  glm::vec4 LocalBounds() const;                        // left, bottom, right, top round the object's place
  bool IsVisible() const;                               // enabled, active, and some of it inside its panel
  virtual void Draw(Canvas& canvas, const Rect& place) { (void)canvas, (void)place; }
  virtual void MakePixelPerfect() {}                    // takes the size of its picture
};
