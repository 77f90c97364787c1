// Records what the interface shows as a list of shapes. Needs no OpenGL: the screen draws the list (screen.h).
#pragma once
#include <string>

#include "engine/lang.h"
#include "engine/view/pictures.h"
#include "engine/view/text.h"

namespace view {

// Applies to everything drawn until the matching Pop: first scaled and turned about `pivot`, then moved by `move`.
struct Transform {
  vec2 move{0}, scale{1}, pivot{0};
  float turn = 0;   // 1 = full circle, clockwise
  float alpha = 1;
  bool moving = false;   // amid a tween: letters are stretched, not drawn afresh
};

// Places are design units: the screen is always 720 high, and as wide as its window's shape makes it.
class Canvas {
 public:
  explicit Canvas(vec2 size = {1280, 720}, float pixelsPerUnit = 1);
  void Clear();   // a new frame
  vec2 Size() const { return mSize; }
  float PixelsPerUnit() const { return mPixelsPerUnit; }
  Rect Whole() const { return {0, 0, mSize.x, mSize.y}; }

  void Draw(Shape shape);
  float Text(const Rect& rect, const std::string& text,
             const TextStyle& style);   // one line, centred in height; its width
  void Text(vec2 corner, const TextLayout& text);
  void Icon(const Rect& rect, const std::string& name, Colour tint = 0xffffffff, float turn = 0, float radius = 0);
  void NineSlice(const Rect& rect, const std::string& icon, float corner);   // corners keep their size, sides stretch
  void Picture(const Rect& rect, PictureId picture, float radius = 0, Colour tint = 0xffffffff);
  void Line(vec2 from, vec2 to, float width, Colour colour);
  // What another canvas for this screen has recorded, its upper left corner here. Kept on whole pixels, for its
  // letters.
  void Replay(const List<Shape>& recorded, vec2 corner);

  void Push(const Transform& transform);
  void Pop();
  void Clip(const Rect& rect, float soft = 0);             // within the clip that holds already
  void ClipSector(vec2 centre, float from, float sweep);   // a part of the turn about a point, clockwise from the top
  void Unclip();                                           // back to the one before

  const List<Shape>& Shapes() const { return mShapes; }   // in pixels

 private:
  struct Place {   // all pushed transforms in one: pixels = turned(scale * p) + move
    vec2 move{0}, scale{1};
    float turn = 0, alpha = 1;
    float letters = 1;   // pixels per unit at which letters and icons are rasterised
  };
  struct Window {
    Rect rect = Shape{}.clip;
    float soft = 0;
    vec2 hub{0};
    float from = 0, sweep = 1;
  };
  vec2 ToPixels(vec2 p) const;
  Rect BoxInPixels(const Rect& rect) const;
  void Record(Shape shape, bool crisp);
  void DrawLetters(const TextLayout& text, vec2 corner, int pass);
  void DrawLines(const TextLayout& text, vec2 corner, int pass);

  vec2 mSize;
  float mPixelsPerUnit;
  List<Place> mPlaces;
  List<Window> mWindows;
  List<Shape> mShapes;
};

// Pushes for the length of a block.
class Pushed {
 public:
  Pushed(Canvas& canvas, const Transform& transform) : mCanvas(canvas) { canvas.Push(transform); }
  Pushed(const Pushed&) = delete;
  ~Pushed() { mCanvas.Pop(); }

 private:
  Canvas& mCanvas;
};

}
