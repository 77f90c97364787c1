// The game's name: heavy golden letters before a compass star, on a ribbon with its motto.
#include "engine/assets/templates.h"
#include "engine/lang/localise.h"
#include "engine/view/controls.h"
#include "engine/widgets/widget.h"
using namespace view;

namespace {
// The parts are painted from back to front, so the order of the three calls in Draw decides what
// covers what.
class GameLogo : public Widget {
  void Draw(Canvas& canvas, const Rect& place) override {
    // All measures below are for a height of 330 around the centre; a place 165 high gives a scale
    // of 0.5.
    const float scale = place.h / 330;
    canvas.Push({.move = place.Centre(), .scale = vec2(scale)});
    DrawStar(canvas);
    DrawLetters(canvas);
    DrawRibbon(canvas);
    canvas.Pop();
  }

  static void DrawStar(Canvas& canvas) {
    // A radius of half the side turns the square into a round glow.
    canvas.Draw({.rect = Rect::Around(vec2(0), 340), .radius = 170, .soft = 110, .fill = 0xbfe6ff40});
    canvas.Icon(Rect::Around(vec2(0), 330), "compass");
  }

  static void DrawLetters(Canvas& canvas) {
    // With signed char, a title that starts outside ASCII has a negative first byte in UTF-8.
    // Others get the single Latin picture.
    if (Localise("ID_Login_Title")[0] >= 0) return canvas.Icon(Rect::Around(vec2(0), 560), "latinLogo");
    static constexpr const char* letters[] = {"logo1", "logo2", "logo3", "logo4"};
    constexpr float edge = 148, stride = 142;
    // The centres fall at -213, -71, 71 and 213. The shadows have a loop of their own so that none
    // darkens a neighbouring letter.
    for (int i = 0; i < 4; ++i)
      canvas.Draw(
          {.rect = Rect::Around({(i - 1.5f) * stride, 10}, edge - 10), .radius = 40, .soft = 34, .fill = 0x1a0d1c78});
    for (int i = 0; i < 4; ++i) canvas.Icon(Rect::Around({(i - 1.5f) * stride, i % 2 ? 6.f : -6.f}, edge), letters[i]);
  }

  static void DrawRibbon(Canvas& canvas) {
    const Rect foot = Rect::Around({0, 104}, 260, 32);
    // Drawn before the ribbon, which hides their inner edges: they begin at 114 from the middle,
    // and it reaches to 130.
    for (const float side : {-1.f, 1.f})   // folded ends
      canvas.Draw({.rect = Rect::Around(foot.Centre() + vec2(side * 136, 7), 44, 28),
                   .radius = 2,
                   .skew = side * 0.3f,
                   .fill = {0x17406bff, 0x0c2440ff}});
    canvas.Draw({.rect = foot, .radius = 3, .border = 1, .fill = {0x2f74b4ff, 0x1b4a7eff}, .edge = 0xbfe0ff90});
    canvas.Text(foot, Localise("ID_Login_Motto"), theme::LABEL.At(Align::Centre));
  }
};
}   // namespace
static const ComponentWord kWord{"GameLogo", AddPlain<GameLogo>};
