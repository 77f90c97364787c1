/*
 * Turns styled runs into letters with fixed places. A Setter first reads the runs into one flat
 * list, where each letter has its run and advance, then splits the list into lines, cuts off what
 * exceeds the line limit, and aligns the rest. Lines are half-open ranges into that list, so the
 * two have to change together. RunAt goes the other way, from a point back to a run.
 */
#include "engine/view/text.h"

#include <cmath>

#include "engine/view/font.h"
#include "engine/view/pictograms.h"

namespace view {

// Whole pixels: size 15 gives 19.5 and so 20.
float LineHeight(const TextStyle& style) { return std::ceil(style.size * 1.3f); }

static float Advance(char32_t code, const TextStyle& style) {
  if (code == kNothingLetter) return 0;
  if (PictogramOf(code)) return style.size * kPictogramWidth;
  return LetterWidth(code, style.size, style.bold) + style.letterGap;
}

float TextWidth(const std::string& text, const TextStyle& style) {
  float width = 0;
  for (std::size_t at = 0; at < text.size();) width += Advance(NextLetter(text, at), style);
  return width;
}

namespace {

// Coarse: from the CJK radicals up to, but without, the replacement character U+FFFD; Hangul and
// full-width marks are in it too.
bool IsIdeograph(char32_t c) { return c >= 0x2e80 && c < 0xfffd; }
bool IsOneOf(char32_t c, std::u32string_view set) { return set.find(c) != set.npos; }

// The blank counts as closing, so wrapping never puts one at the start of a line: it stays at the
// end of the line before.
bool IsClosing(char32_t c) { return IsOneOf(c, U" ，。、！？：；）》」』】〉”’…％%,.!?:;)]}"); }

// Chinese breaks between any two letters, save that closing marks never begin a line and opening ones never end it.
bool MayBreak(char32_t before, char32_t after) {
  if (IsClosing(after)) return false;
  if (IsOneOf(before, U"（《「『【〈“‘([{")) return false;
  if (before == '-' && IsOneOf(after, U"0123456789")) return false;   // a minus
  return before == ' ' || before == '-' || IsIdeograph(before) || IsIdeograph(after);
}

class Setter {   // fills lines with letters, one after another
 public:
  Setter(const List<TextRun>& runs, const TextFlow& flow) {
    mText.flow = flow;
    for (const TextRun& run : runs) {
      mText.styles.push_back(run.style);
      for (std::size_t at = 0; at < run.text.size();) Read(NextLetter(run.text, at), int(mText.styles.size()) - 1);
    }
  }

  TextLayout Set() {
    const int count = int(mText.letters.size());
    for (int first = 0; first < count && !mText.cut;) first = SetLine(first);
    // Empty text still gets one line, as lines.back() is used below; "a\n" gets a second, empty
    // one.
    if (count == 0 || (!mText.cut && Code(count - 1) == '\n')) AddLine(count, count);
    // The dots need a slot past the end of the last line, so they go in before the resize.
    if (mText.cut && mText.flow.dots) AddDots();
    mText.letters.resize(mText.lines.back().end);
    for (const TextLayout::Line& line : mText.lines) mText.size.x = std::max(mText.size.x, line.width);
    for (const TextLayout::Line& line : mText.lines) AlignLine(line);
    mText.size.y = mText.lines.back().top + mText.lines.back().height;
    return std::move(mText);
  }

 private:
  char32_t Code(int i) const { return mText.letters[i].code; }

  void Read(char32_t code, int run) {
    if (code == '\r') return;
    if (code == '\t') code = ' ';
    const float advance = code == '\n' ? 0 : Advance(code, mText.styles[run]);
    mText.letters.push_back({code, run, 0, 0, advance});
  }

  bool LeavesScrap(int at) const {   // such as "up" of "Speed-up"
    const auto ends = [&](int i) { return i >= int(mText.letters.size()) || Code(i) == ' ' || Code(i) == '\n'; };
    // `at` would start the next line. In "Speed-up" it is 6 and ends(8) holds, so the break after
    // the hyphen is refused.
    return Code(at - 1) == '-' ? ends(at + 1) || ends(at + 2) : IsIdeograph(Code(at)) && LeavesOne(at);
  }
  // True if this letter, with its closing marks, would be alone on the last line of a paragraph.
  // SetLine then breaks one letter earlier: five letters of 10 in a width of 40 become 3 and 2,
  // not 4 and 1.
  bool LeavesOne(int at) const {   // letter of Chinese to the last line, where there is room for two
    const int count = int(mText.letters.size());
    float width = mText.letters[at - 1].advance + mText.letters[at].advance;
    for (++at; at < count && IsClosing(Code(at)); ++at) width += mText.letters[at].advance;
    const bool isCut = int(mText.lines.size()) + 1 == mText.flow.maxLines;   // the next line isn't shown
    return (at == count || Code(at) == '\n') && width <= mText.flow.width && !isCut;
  }

  // Returns where the next line starts.
  int SetLine(int first) {
    const int count = int(mText.letters.size());
    float width = 0;
    int end = first, lastBreak = first;
    for (; end < count && Code(end) != '\n'; ++end) {
      if (end > first && MayBreak(Code(end - 1), Code(end)) && !LeavesScrap(end)) lastBreak = end;
      width += mText.letters[end].advance;
      // The 0.01 forgives rounding, so that text fits a width measured from itself. Blanks may
      // hang over the edge.
      const bool tooWide = mText.flow.width > 0 && width > mText.flow.width + 0.01f && Code(end) != ' ';
      // A line takes at least one letter, however narrow the flow; otherwise Set() would never
      // end.
      if (tooWide && end > first) {
        end = lastBreak > first ? lastBreak : end;   // a word wider than the line is broken anywhere
        return Finish(first, end, end);
      }
    }
    return Finish(first, end, std::min(end + 1, count));
  }

  int Finish(int first, int end, int next) {
    AddLine(first, end);
    mText.cut = next < int(mText.letters.size()) && int(mText.lines.size()) == mText.flow.maxLines;
    return next;
  }

  void AddLine(int first, int end) {
    float above = 0, below = 0, x = 0, width = 0;
    for (int i = first; i < std::max(end, first + 1); ++i) {   // an empty line is as high as the letter that ends it
      const int run = i < int(mText.letters.size()) ? mText.letters[i].run : int(mText.styles.size()) - 1;
      const TextStyle style = run >= 0 ? mText.styles[run] : TextStyle{};
      // Size 15: height 20, ascent 15.4, so 4.6 lies below the base line. The largest of each puts
      // mixed sizes on one base line.
      const float height = LineHeight(style), ascent = height / 2 + style.size * 0.36f;
      above = std::max(above, ascent + style.raise);
      below = std::max(below, height - ascent - style.raise);
    }
    const float top = mText.lines.empty() ? 0 : mText.lines.back().top + mText.lines.back().height + mText.flow.lineGap;
    // For a line without letters of its own: AddDots reads the base from here.
    if (first < int(mText.letters.size())) mText.letters[first].base = top + above;
    for (int i = first; i < end; ++i) {
      TextLayout::Letter& letter = mText.letters[i];
      letter.x = x;
      letter.base = top + above - mText.styles[letter.run].raise;
      x += letter.advance;
      if (letter.code != ' ') width = x;   // blanks at the end don't count
    }
    // The last line of the text does count its closing blanks.
    mText.lines.push_back({first, end, end == int(mText.letters.size()) ? x : width, top, above + below});
  }

  void AlignLine(const TextLayout::Line& line) {
    const float free = std::max(mText.flow.width, mText.size.x) - line.width;
    if (mText.flow.align == Align::Left) return;
    for (int i = line.first; i < line.end; ++i)
      mText.letters[i].x += mText.flow.align == Align::Centre ? free / 2 : free;
  }

  void AddDots() {
    TextLayout::Line& line = mText.lines.back();
    const int run = line.end > line.first ? mText.letters[line.end - 1].run : mText.letters[line.first].run;
    const float advance = Advance(U'…', mText.styles[run]);
    const auto right = [&] {
      return line.end > line.first ? mText.letters[line.end - 1].x + mText.letters[line.end - 1].advance : 0;
    };
    // Drops letters until the dots fit: at width 50, with everything 10 wide, five letters become
    // four. If none is left, the dots stand alone, even if too wide.
    while (line.end > line.first &&
           (Code(line.end - 1) == ' ' || (mText.flow.width > 0 && right() + advance > mText.flow.width)))
      --line.end;
    const float x = right(), base = mText.letters[line.first].base;
    mText.letters[line.end] = {U'…', run, x, base, advance};   // in the place of the first letter that was cut off
    line.width = x + advance;
    ++line.end;
  }

  TextLayout mText;
};

}

TextLayout LayOutText(const List<TextRun>& runs, const TextFlow& flow) { return Setter(runs, flow).Set(); }

TextLayout LayOutText(const std::string& text, const TextStyle& style, const TextFlow& flow) {
  return LayOutText(List<TextRun>{{text, style}}, flow);
}

// Half-open on both axes, so a point on a shared edge belongs to one letter; a gap between lines
// gives -1.
int TextLayout::RunAt(vec2 place) const {
  for (const Line& line : lines)
    if (place.y >= line.top && place.y < line.top + line.height)
      for (int i = line.first; i < line.end; ++i)
        if (place.x >= letters[i].x && place.x < letters[i].x + letters[i].advance) return letters[i].run;
  return -1;
}

}
