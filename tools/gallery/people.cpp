// Twenty-four captains at the size of a list, and larger, in each mood: everyone must be told from all others.
#include "tools/gallery/parts.h"

namespace gallery {

namespace {

class People : public Sample {
 public:
  void Draw(Stage& stage, float) override {
    static constexpr const char* moods[] = {"face ", "happy face ", "worried face ", "stern face "};
    Canvas& canvas = stage.canvas;
    canvas.Draw({.rect = canvas.Whole(), .fill = {RAISED_LOW, INK}});
    for (int i = 0; i < 24; ++i) {
      const std::string name = "Captain " + std::to_string(i + 1);
      DrawAvatar(canvas, {28 + i * 51.f, 24, 40, 40}, LINE_STRONG, "face " + name);
      const Rect large{40 + i % 8 * 152.f, 92 + i / 8 * 204.f, 136, 136};
      DrawAvatar(canvas, large, GOLD, "face " + name);
      for (int mood = 0; mood < 4; ++mood)
        canvas.Icon({large.x + mood * 34, large.y + 142, 34, 34}, moods[mood] + name);
    }
  }
};

}

std::unique_ptr<Sample> MakePeople() { return std::make_unique<People>(); }

}
