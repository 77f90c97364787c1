// Posters in the formats that screens use.
#include "art/posters.h"
#include "tools/gallery/parts.h"

namespace gallery {

namespace {

class Posters : public Sample {
 public:
  // The places are set by hand with gaps of 16: columns start at 20, 676 and 1076, the last ending
  // at 1260, and the lowest posters all end at 700. A poster that changes size has to move its
  // neighbours to keep this. Where {} stands, the poster has no second line of text.
  void Draw(Stage& stage, float) override {
    Canvas& canvas = stage.canvas;
    canvas.Draw({.rect = canvas.Whole(), .fill = {RAISED_LOW, INK}});
    DrawPoster(canvas, {20, 20, 640, 216}, "new_year", "新春盛典", "一起守岁，点亮海港", RADIUS);
    DrawPoster(canvas, {676, 20, 384, 216}, "mode_battle", "常规海战", "十艘对十艘", RADIUS);
    DrawPoster(canvas, {1076, 20, 184, 330}, "draw_105", "天穹调拨", "信天翁号", RADIUS);
    DrawPoster(canvas, {20, 252, 184, 330}, "pass_1001", "航季战令", "五十级奖励", RADIUS);
    DrawPoster(canvas, {220, 252, 440, 240}, "draw_102", "Northern Lights", "Three sisters", RADIUS);
    DrawPoster(canvas, {676, 252, 384, 240}, "pet_shop", "萌宠商店", "新伙伴到港", RADIUS);
    DrawPoster(canvas, {220, 508, 440, 192}, "fishing", "深海渔场", {}, RADIUS);
    DrawPoster(canvas, {676, 508, 384, 192}, "carnival_prize", "Grand Prize", {}, RADIUS);
    DrawPoster(canvas, {1076, 366, 184, 334}, "regatta", "春日赛舟", {}, RADIUS);
  }
};

}

std::unique_ptr<Sample> MakePosters() { return std::make_unique<Posters>(); }

}
