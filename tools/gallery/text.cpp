// What text, transforms and clips can do.
#include "tools/gallery/parts.h"

namespace gallery {

namespace {

// Chinese and Latin in one text, so wrapping is seen both between characters and between words.
constexpr const char* kStory =
    "晨曦号今晨驶出母港，舰长下令：「全速前进！」 The fleet follows at 27.5 knots, and nobody looks back.";

// Three columns without any state: styles and layouts are 400 wide each, the transforms take the
// rest.
class Text : public Sample {
  void Draw(Stage& stage, float) override {
    Canvas& canvas = stage.canvas;
    Rect page = canvas.Whole().Inset(MARGIN);
    Styles(canvas, page.Left(400, 20));
    Flows(canvas, page.Left(400, 20));
    Transforms(canvas, page);
  }

  static void Styles(Canvas& canvas, Rect rect) {
    DrawPanel(canvas, rect);
    rect = rect.Inset(16);
    const TextStyle big = TITLE;
    // All start as copies of the title's style, so each line shows just the one thing changed
    // below.
    TextStyle italic = big, under = big, struck = big, shadow = big, gradient = big, all = big, power = big.Sized(17);
    italic.italic = true;
    under.underline = true;
    under.colour = CYAN;
    struck.struck = true;
    struck.colour = TEXT_FAINT;
    shadow.shadow = 0x000000c0;
    shadow.shadowOffset = {3, 3};
    gradient.colour = 0xfff3c0ff;
    gradient.low = GOLD_LOW;
    // Replaces the whole style, so it must come before the other settings of `all`; after them it
    // would wipe them out.
    all = gradient;
    all.outline = 0x5a1e04ff;
    all.shadow = 0x00000090;
    all.shadowOffset = {0, 4};
    all.italic = true;
    all.underline = true;
    power.raise = 12;
    struct Line {
      const char* text;
      TextStyle style;
    };
    for (const Line& line : {Line{"粗体 Bold 一二三", big},
                             {"斜体 Italic", italic},
                             {"下划线 Underline", under},
                             {"删除线 Struck", struck},
                             {"阴影 Shadow", shadow},
                             {"渐变 Gradient 一", gradient},
                             {"全部 Everything", all}})
      canvas.Text(rect.Top(48), line.text, line.style);
    // The seven lines above have each cut 48 from the rectangle, so this one starts 336 lower. It
    // joins pieces of different styles into one layout, with the raised "2" as an exponent.
    canvas.Text(
        {rect.x, rect.y},
        LayOutText({{"3", big.In(BAD)}, {"/5  x", big}, {"2", power}, {"  战力 ", BODY}, {"+128", LABEL.In(GOOD)}}));
  }

  static void Flows(Canvas& canvas, Rect rect) {
    DrawPanel(canvas, rect);
    rect = rect.Inset(16);
    for (const Align align : {Align::Left, Align::Centre, Align::Right}) {
      // The text is laid out before it is drawn because its height is known only then; the next
      // one starts 24 below it.
      const TextLayout text = LayOutText(kStory, LABEL, {.width = rect.w, .lineGap = 4, .align = align});
      canvas.Text({rect.x, rect.y}, text);
      rect.Top(text.size.y, 24);
    }
    const TextLayout cut = LayOutText(kStory, BODY, {.width = rect.w, .maxLines = 2, .dots = true});
    canvas.Text({rect.x, rect.y}, cut);
    rect.Top(cut.size.y, 24);
    // The cut moves rect.y 90 down, so the text drawn at rect.y - 110 starts 20 above the box and
    // loses its top. Unclip has to follow, or the next column would be clipped to this box as
    // well.
    canvas.Clip(rect.Top(90), 20);
    canvas.Text({rect.x, rect.y - 110}, LayOutText(kStory, HEADING, {.width = rect.w}));
    canvas.Unclip();
  }

  static void Transforms(Canvas& canvas, Rect rect) {
    // Four moments of an opening window. At 0.5 it has 0.7 of its size, half its alpha and a turn
    // of 0.05; at 1 it is upright, full and solid.
    for (const float part : {0.25f, 0.5f, 0.75f, 1.f}) {
      const Rect box = rect.Top(150, 16);
      // Has a name so that it lives to the end of the loop's body and covers the drawing below,
      // which can use the places of the fully open window.
      Pushed opening(
          canvas, {.scale = vec2(0.4f + 0.6f * part), .pivot = box.Centre(), .turn = (1 - part) * 0.1f, .alpha = part});
      DrawPanel(canvas, box);
      DrawSlot(canvas, {box.x + 16, box.y + 16, 64, 64}, "medal", 4, "12");
      canvas.Text({box.x + 96, box.y + 16, 200, 30}, "窗口打开", HEADING);
      DrawButton(canvas, {box.x + 96, box.y + 88, 160, 46}, "确定", ButtonKind::Primary);
      canvas.Draw({.rect = {box.x + 16, box.y + 88, 46, 46}, .picture = IconPicture("gold", 46), .grey = true});
    }
  }
};

}

std::unique_ptr<Sample> MakeText() { return std::make_unique<Text>(); }

}
