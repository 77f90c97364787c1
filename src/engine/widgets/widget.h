// The base of everything drawn in the interface: a rectangle with a colour, in order of depth.
#pragma once
#include "engine/scene/scene_object.h"

namespace view {
class Canvas;
struct Rect;
}

enum class Pivot { TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight };
glm::vec2 OffsetOf(Pivot pivot);   // 0 to 1 from left to right and from bottom to top

struct Colour4 {   // 0 to 1
  float r = 1, g = 1, b = 1, a = 1;
  bool operator==(const Colour4&) const = default;
};
Colour4 operator*(const Colour4& a, const Colour4& b);
Colour4 Mix(const Colour4& from, const Colour4& to, float part);
std::uint32_t Packed(const Colour4& colour);   // as the canvas takes it: 0xRRGGBBAA

// Left, bottom, right, top.
struct Bounds {
  float left = 0, bottom = 0, right = 0, top = 0;
  bool isEmpty = true;

  glm::vec2 Size() const { return {right - left, top - bottom}; }
  glm::vec2 Centre() const { return {(left + right) / 2, (bottom + top) / 2}; }
  bool Has(glm::vec2 point) const { return left <= point.x && point.x <= right && bottom <= point.y && point.y <= top; }
  void Include(glm::vec2 point);
};

// Values in one number, which differs when one of them does.
class Fingerprint {
 public:
  template <class... T>
  void Add(const T&... values) {
    ((mValue = (mValue ^ std::hash<T>()(values)) * 0x9e3779b97f4a7c15u + 1), ...);
  }
  bool operator==(const Fingerprint&) const = default;

 private:
  std::uint64_t mValue = 0;
};

// Units are pixels at 720 lines; x runs to the right, y upwards, 0 is the middle of the screen.
class Widget : public Component {
 public:
  float width = 100, height = 100;
  Colour4 color;
  int depth = 0;   // above the others of its panel
  Pivot pivot = Pivot::Centre;
  bool takesRoom = true;   // false: lists and tables leave no place for it

  float Alpha() const { return color.a; }
  void SetAlpha(float alpha) { color.a = alpha; }
  glm::vec4 LocalBounds() const;       // left, bottom, right, top round the object's place
  bool IsVisible() const;              // enabled, active, and some of it inside its panel
  virtual void Fit() {}                // takes the size that its content asks for, if it follows that
  virtual void MakePixelPerfect() {}   // takes the size of its picture

  // `place` is on the canvas, as large as the widget is shown. Alpha and turning are taken care of.
  virtual void Draw(view::Canvas&, const view::Rect&) {}
  virtual bool DrawsChildren() const { return false; }   // true: what stands below is its own affair
  virtual void AddLook(Fingerprint& look) const;         // all that its drawing depends on
};

// Round all widgets that take room, of an object and below it, as seen from another one that stands above them.
Bounds BoundsOf(const SceneObject& object, const SceneObject& seenFrom, bool inactiveToo = false);
