// Text: how letters look, and how runs of them flow into lines. Needs no OpenGL.
#pragma once
#include <string>
#include <string_view>

#include "engine/lang.h"
#include "engine/lang/letters.h"
#include "engine/view/shape.h"

namespace view {

enum class Align { Left, Centre, Right };

struct TextStyle {
  float size = 15;   // pixels at 720 lines
  Colour colour = 0xf3f7fbff;
  bool bold = false;
  Colour outline = 0;   // 0: none
  Align align = Align::Left;
  Colour low = 0;   // if set, each letter runs from `colour` above to this below
  bool italic = false, underline = false, struck = false;
  Colour shadow = 0;
  vec2 shadowOffset{1, 1};
  float outlineWidth = 0;   // 0: as fits the size
  float raise = 0;          // above the base line, for powers; negative for indices
  float letterGap = 0;

  constexpr TextStyle In(Colour c) const {
    TextStyle s = *this;
    s.colour = c;
    return s;
  }
  constexpr TextStyle At(Align a) const {
    TextStyle s = *this;
    s.align = a;
    return s;
  }
  constexpr TextStyle Sized(float pixels) const {
    TextStyle s = *this;
    s.size = pixels;
    return s;
  }
  bool operator==(const TextStyle&) const = default;
};

// A stretch of text in one style. Marked-up text such as "[ff0000]3[-]/5" becomes several; `text` itself has no marks.
struct TextRun {
  std::string text;
  TextStyle style;
};

struct TextFlow {
  float width = 0;    // lines break before this; 0: only at "\n"
  int maxLines = 0;   // 0: any number; what doesn't fit is cut off
  float lineGap = 0;
  bool dots = false;           // end a cut text with "…"
  Align align = Align::Left;   // in `width`, or in the widest line
};

// Letters in their places, relative to the upper left corner of the text.
struct TextLayout {
  struct Letter {
    char32_t code;
    int run;                  // index into `styles`
    float x, base, advance;   // base: height of the base line
  };
  struct Line {
    int first, end;   // letters
    float width, top, height;
  };
  vec2 size{0};
  bool cut = false;   // something didn't fit
  TextFlow flow;
  List<TextStyle> styles;
  List<Letter> letters;
  List<Line> lines;

  int RunAt(vec2 place) const;   // the run under a point, for links; -1: none
};

TextLayout LayOutText(const List<TextRun>& runs, const TextFlow& flow = {});
TextLayout LayOutText(const std::string& text, const TextStyle& style, const TextFlow& flow = {});
float TextWidth(const std::string& text, const TextStyle& style);   // of one line
float LineHeight(const TextStyle& style);

using ::NextLetter;

}
