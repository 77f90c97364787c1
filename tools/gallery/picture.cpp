// One picture as large as it gets, and as small as it must still be clear.
#include "art/posters.h"
#include "engine/view/icons.h"
#include "tools/gallery/parts.h"

namespace gallery {

namespace {

class Picture : public Sample {
 public:
  explicit Picture(const std::string& name) : mName(name) {}
  void Draw(Stage& stage, float) override {
    Canvas& canvas = stage.canvas;
    canvas.Draw({.rect = canvas.Whole(), .fill = {RAISED, INK}});
    // A name that is both a poster and an icon is drawn as the poster.
    if (HasPoster(mName)) return DrawPoster(canvas, canvas.Whole().Inset(120, 60), mName, "Title", "A line");
    float left = 60;
    for (const float edge : {24.f, 48.f, 96.f, 192.f, 480.f}) {
      canvas.Icon({left, 360 - edge / 2, edge, edge}, mName);
      // Moves past the picture just drawn: the five start at 60, 134, 232, 378 and 620, and the
      // last ends at 1100.
      left += edge + 50;
    }
  }

 private:
  const std::string mName;
};

}

// Null makes main print its usage text, unless the name is "all".
std::unique_ptr<Sample> MakePicture(const std::string& name) {
  return HasIcon(name) || HasPoster(name) ? std::make_unique<Picture>(name) : nullptr;
}

}
