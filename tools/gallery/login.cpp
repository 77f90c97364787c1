// The title screen: the fleet sails into the dawn.
#include <cmath>
#include "art/vessel.h"
#include "tools/gallery/parts.h"

namespace gallery {

namespace {

// Draw paints from back to front. The lower controls hang on the bottom edge and move with the
// canvas height, while Logo stays 178 from the top.
class Login : public Sample {
  void Draw(Stage& stage, float seconds) override {
    stage.Behind(LoginWorld(seconds));
    Canvas& canvas = stage.canvas;
    const vec2 size = stage.canvas.Size();
    canvas.Draw({.rect = {0, size.y - 260, size.x, 260}, .fill = {0x050c1600, 0x050c16c0}});

    Logo(canvas, {size.x / 2, 178});
    vec2 corner(size.x - MARGIN - 26, 46);
    // The first element spells out std::pair because bare braces give the loop no type to deduce;
    // the others convert to it.
    for (const auto& [icon, label] : {std::pair("notice", "公告"), {"crew", "账号"}, {"help", "客服"}}) {
      RoundButton(canvas, corner, 52, icon, label);
      corner.y += 78;
    }
    // Belongs to the first button, centred at a height of 46: 18 up and 18 to the right. It can't
    // use corner, which the loop has moved on.
    DrawRedDot(canvas, {size.x - MARGIN - 8, 28});
    Server(canvas, Rect::Around({size.x / 2, size.y - 198}, 400, 46));
    StartButton(canvas, Rect::Around({size.x / 2, size.y - 118}, 320, 82));
    Agreement(canvas, {size.x / 2, size.y - 40});
    canvas.Text({MARGIN, size.y - 40, 300, 20}, "版本 1.0.0", CAPTION);
    canvas.Text({size.x - MARGIN - 300, size.y - 40, 300, 20}, "适度航行，享受生活", CAPTION.At(Align::Right));
  }

  // Heavy letters of the icon rasteriser in front of a compass star.
  static void Logo(Canvas& canvas, vec2 c) {
    canvas.Draw({.rect = Rect::Around(c, 340), .radius = 170, .soft = 110, .fill = 0xbfe6ff40});
    canvas.Icon(Rect::Around(c + vec2(0, 2), 330), "compass");
    constexpr float EDGE = 148;
    const char* const letters[] = {"logo1", "logo2", "logo3", "logo4"};
    // All shadows come before the first letter: the letters are 148 wide but 142 apart, so a
    // shadow drawn along with its letter would darken the one before. The centres lie at -213,
    // -71, 71 and 213 from c.
    for (int i = 0; i < 4; ++i)
      canvas.Draw({.rect = Rect::Around(c + vec2((i - 1.5f) * 142, 10), EDGE - 10),
                   .radius = 40,
                   .soft = 34,
                   .fill = 0x1a0d1c78});
    for (int i = 0; i < 4; ++i)
      canvas.Icon(Rect::Around(c + vec2((i - 1.5f) * 142, i % 2 ? 6.f : -6.f), EDGE), letters[i]);
    const Rect foot = Rect::Around(c + vec2(0, 104), 260, 32);
    // The ends reach from 114 to 158 off the centre and the ribbon to 130, so 16 of each is tucked
    // under it; drawn later, they would lie in front.
    for (const float side : {-1.f, 1.f})   // folded ends of the ribbon
      canvas.Draw({.rect = Rect::Around(foot.Centre() + vec2(side * 136, 7), 44, 28),
                   .radius = 2,
                   .skew = side * 0.3f,
                   .fill = {0x17406bff, 0x0c2440ff}});
    canvas.Draw({.rect = foot, .radius = 3, .border = 1, .fill = {0x2f74b4ff, 0x1b4a7eff}, .edge = 0xbfe0ff90});
    canvas.Text(foot, "六国百舰 · 共逐晨光", TextStyle{17, 0xf3f9ffff, true}.At(Align::Centre));
  }

  static void Server(Canvas& canvas, Rect rect) {
    canvas.Draw(
        {.rect = rect, .radius = rect.h / 2, .border = 1, .fill = {0x07111cb8, 0x0d2033c8}, .edge = LINE_STRONG});
    rect = rect.Inset(20, 0);
    canvas.Draw({.rect = Rect::Around({rect.x + 5, rect.Centre().y}, 10), .radius = 5, .fill = GOOD});
    rect.Left(20);
    const Rect change = rect.Right(70);
    canvas.Text(change, "换区", LABEL.In(CYAN));
    canvas.Icon(Rect::Around({change.x + 52, change.Centre().y}, 14), "back", CYAN, 0.5f);
    canvas.Draw({.rect = {change.x - 16, rect.y + 12, 1, rect.h - 24}, .fill = LINE_STRONG});
    // Text and Tag return their widths, so each piece starts 12 after the one before, however long
    // the server's name is.
    rect.x += canvas.Text(rect, "1 服 · 晨曦港", LABEL) + 12;
    rect.x += Tag(canvas, {rect.x, rect.Centre().y - 10}, "新服", {GOLD, GOLD_LOW}, 0x3a1c02ff) + 12;
    canvas.Text(rect, "流畅", BODY.In(GOOD));
  }

  static void StartButton(Canvas& canvas, const Rect& rect) {
    DrawStartFace(canvas, rect);
    canvas.Text(rect, "启 航", TextStyle{38, 0xfffdf4ff, true, 0x7a2a06d0}.At(Align::Centre));
  }

  static void Agreement(Canvas& canvas, vec2 c) {
    struct Part {
      const char* text;
      Colour colour;
    };
    static const Part parts[] = {
        {"我已阅读并同意", TEXT_SOFT}, {"《用户协议》", CYAN}, {"和", TEXT_SOFT}, {"《隐私政策》", CYAN}};
    // 24 for the box and 8 of space, the same as Left takes below. The texts are measured in
    // CAPTION, the style they are drawn in, so the line can be centred before any of it is drawn.
    float width = 32;
    for (const Part& part : parts) width += TextWidth(part.text, CAPTION);
    Rect rect = Rect::Around(c, width, 24);
    DrawCheckBox(canvas, rect.Left(24, 8), true);
    for (const Part& part : parts) rect.x += canvas.Text(rect, part.text, CAPTION.In(part.colour));
  }
};

}

std::unique_ptr<Sample> MakeLogin() { return std::make_unique<Login>(); }

}
