// Paints pictures of soft shapes: each is lit from the upper left and throws a shadow on those below.
#pragma once
#include <string>
#include <string_view>

#include "engine/view/brushes/pen.h"
#include "engine/view/brushes/tones.h"
#include "engine/view/image.h"

namespace view {

// A layer is a paint and a path, see pen.h. A paint is a tone, #RRGGBB, or one above another: red>#3c2618.
//   |paint      stays within the last shape that had no |, and takes its light
//   =paint      is flat: no light, no shadow        +paint      shines on what is below
//   -paint      changes from left to right
//   paint/2     a line 2 wide                       paint~2     blurred by 2
//   paint%50    half transparent                    paint^-30   darker; ^30 is lighter
//   paint!      polished metal                      paint*      smoke or light: over everything, without a rim
//   none        cuts a hole
class SoftPainter {
 public:
  explicit SoftPainter(ivec2 size, Tones own = {});   // `own`: tones besides those that every picture knows
  void Place(const glm::mat3& place);                 // moves what follows
  ivec2 Size() const { return mSize; }
  const Tones& Own() const { return mOwn; }
  void Mix(Tones own) { mOwn = std::move(own); }
  vec3 Colour(std::string_view tone) const;

  void Add(const std::string& layer);
  void AddAll(const auto& layers) {
    for (const auto& layer : layers) Add(layer);
  }
  void Ground(vec2 centre, float radius);   // a shadow on the floor, under everything
  void Paste(const Image& picture, vec2 centre);

  enum class Edge { RIM, RIM_ALONE, SHADOW, NONE };   // RIM: dark, as icons have. The next two are for parts that move
  Image Finish(Edge edge = Edge::RIM) const { return Finish(edge, {0, 0, float(mSize.x), float(mSize.y)}); }
  Image Finish(Edge edge, const Rect& part) const;
  Rect Used() const;   // the part that is not empty, and a little more, in whole pixels

 private:
  struct Coat {
    Tone tone{0};
    float line = 0, soft = 0, part = 1, shade = 0;
    bool isWithin = false, isFlat = false, shines = false, isAcross = false, isAir = false, isPolished = false;
  };
  Coat Read(std::string_view paint) const;
  Tone ToneOf(std::string_view name) const;
  void Raise(const Stain& shape, bool isPolished);
  void Cut(const Stain& hole);
  void Fill(const Stain& stain, const Coat& coat);
  vec4& PixelAt(ivec2 p) { return mPixels[std::size_t(p.y) * mSize.x + p.x]; }

  ivec2 mSize;
  float mSoft = 1;
  Pen mPen;
  Tones mOwn;
  std::vector<vec4> mPixels, mAir;   // premultiplied
  Stain mShape, mLight;              // of the last whole shape
  Stain mGround;
};

}
