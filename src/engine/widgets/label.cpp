// Lays out a label's text, once for each change of what it depends on.
#include "engine/widgets/label.h"

#include <cmath>

#include "engine/lang/figures.h"
#include "engine/scene/clock.h"
#include "engine/view/brushes/lettering.h"
#include "engine/view/theme.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/markup.h"
#include "engine/widgets/skin.h"

using view::TextFlow, view::TextLayout, view::TextStyle;

// Holds what a label's layout was made from together with the result, so that one can be compared
// and the other kept. Laid gathers the present inputs, returns the kept layout while they are
// equal, and otherwise lays out anew, at a smaller size if the text has to fit. Measuring, finding
// links and letters, and plain drawing all go through it; only large lettering is fitted
// separately. A layout counts from its upper left corner with y downwards, and Corner ties that to
// the object, whose y points up. A reference from Laid holds until a later call replaces the
// layout.
struct LabelText {
  std::string text;   // that it was made from, as all down to `marks`
  TextStyle style;
  TextFlow flow;   // maxLines: as the label asks for
  Label::Overflow overflow;
  float height = 0;
  bool marks = true, isJustified = false;

  TextLayout layout;
  List<std::string> links;
  int number = 0;   // no other has it

  // Compares inputs only. A new input has to be added here as well, or a change of it would leave
  // the old layout in use.
  bool IsMadeFromTheSameAs(const LabelText& other) const {
    return text == other.text && style == other.style && overflow == other.overflow && marks == other.marks &&
           isJustified == other.isJustified && height == other.height && flow.width == other.flow.width &&
           flow.maxLines == other.flow.maxLines && flow.lineGap == other.flow.lineGap && flow.align == other.flow.align;
  }
};

namespace {

constexpr float kSmallestLetters = 11;   // pixels at 720 lines; smaller ones can't be read

// A line counts as fitting when its letters do: the air above and below them may lie outside.
int LinesThatFit(const LabelText& label, float size) {
  if (label.height <= 0) return label.flow.maxLines;
  const float line = view::LineHeight({.size = size}) + label.flow.lineGap;
  const int lines = 1 + std::max(0, int((label.height - size + 0.5f) / std::max(line, 1.f)));
  return label.flow.maxLines > 0 ? std::min(lines, label.flow.maxLines) : lines;
}

// From 0xc0 on: accented, Greek, Cyrillic … letters. Scripts without blanks, such as Chinese, come later and may break
// anywhere.
bool IsPartOfWord(char32_t code) {
  return (code >= '0' && code <= '9') || (code >= 'A' && code <= 'Z') || (code >= 'a' && code <= 'z') ||
         (code >= 0xc0 && code < 0x2000);
}

// A word is broken where a line starts with a word letter and the letter before it is one too. A
// blank or a line break between them clears the line.
bool BreaksWord(const TextLayout& text) {
  for (std::size_t i = 1; i < text.lines.size(); ++i) {
    const int first = text.lines[i].first;
    if (first == int(text.letters.size())) break;   // the empty line behind a last "\n"
    if (first > 0 && IsPartOfWord(text.letters[first].code) && IsPartOfWord(text.letters[first - 1].code)) return true;
  }
  return false;
}

// Spreads each line that goes on below over the whole width: between words, or between letters where there are no
// blanks.
void Justify(TextLayout& text, float width) {
  for (std::size_t i = 0; i + 1 < text.lines.size(); ++i) {
    TextLayout::Line& line = text.lines[i];
    if (text.lines[i + 1].first > line.end) continue;   // a paragraph ends here
    // Blanks at the end of the line are left out, or the last visible word would stop short of the
    // edge.
    int last = line.end - 1, gaps = 0;
    while (last > line.first && text.letters[last].code == ' ') --last;
    for (int k = line.first; k < last; ++k) gaps += text.letters[k].code == ' ';
    const bool hasWords = gaps > 0;
    // The free width is shared among the gaps: 20 units over 4 gaps move the second word by 5 and
    // the last by 20. A line that is too wide gets 0, and a single letter divides by 1.
    const float more = std::max(width - line.width, 0.f) / float(std::max(hasWords ? gaps : last - line.first, 1));
    float moved = 0;
    for (int k = line.first; k <= last; ++k) {
      text.letters[k].x += moved;
      if (k < last && (!hasWords || text.letters[k].code == ' ')) moved += more;
    }
    line.width += moved;
  }
}

void LayOut(LabelText& label, float size, const TextFlow& flow) {
  TextStyle style = label.style;
  style.size = size;
  // Text without markup becomes one run with one empty link, so that UrlAt can look up a link by
  // its run in both cases.
  MarkedText marked = label.marks ? ReadMarkup(label.text, style) : MarkedText{{{label.text, style}}, {""}};
  label.layout = LayOutText(marked.runs, flow);
  label.links = std::move(marked.links);
  if (label.isJustified) Justify(label.layout, flow.width);
}

// Tries sizes from the wanted one downwards, by 5 percent but at least 0.5: 20, 19, 18.05 and so
// on. It stops once nothing is cut and no word is broken, or at `least`, which the steps meet
// exactly, so the loop ends. Only that last size may show dots. For Clamp, `least` is the wanted
// size, so there is one pass.
void LayOutToFit(LabelText& label, float smallest) {
  TextFlow flow = label.flow;
  const float least =
      label.overflow == Label::Overflow::Clamp ? label.style.size : std::min(smallest, label.style.size);
  for (float size = label.style.size;; size = std::max(least, size - std::max(0.5f, size * 0.05f))) {
    flow.maxLines = LinesThatFit(label, size);
    flow.dots = size <= least;
    LayOut(label, size, flow);
    if (size <= least || (!label.layout.cut && !BreaksWord(label.layout))) return;
  }
}

view::Align AlignOf(const Label& label) {
  const float side = OffsetOf(label.pivot).x;
  switch (label.alignment) {
    case Label::Align::Automatic:
      return side == 0 ? view::Align::Left : side == 1 ? view::Align::Right : view::Align::Centre;
    case Label::Align::Centre: return view::Align::Centre;
    case Label::Align::Right: return view::Align::Right;
    default: return view::Align::Left;
  }
}

// A caption that nobody coloured takes the ink that goes with its button, toggle or ground.
Colour4 InkOf(const Label& label) {
  Colour4 ink = label.color;
  // Leaving alpha out of the style also means that fading a label doesn't lay it out again.
  ink.a = 1;   // the canvas applies it to all of the label
  if (ink != Colour4()) return ink;
  const Weak<SceneObject> parent = label.Object().Parent();
  const Weak<Sprite> face = parent ? parent->Get<Sprite>() : nullptr;
  if (!face) return ink;
  if (const Weak<Button> button = parent->Get<Button>()) return CaptionColour(face->spriteName, button->GetState());
  const Weak<Toggle> toggle = parent->Get<Toggle>();
  return CaptionColour(toggle && toggle->Value() ? face->spriteName + "On" : face->spriteName, Button::State::Normal);
}

TextStyle StyleOf(const Label& label) {
  const Colour4 ink = InkOf(label);
  TextStyle style{.size = float(std::max(label.fontSize, 1)), .colour = Legible(Packed(ink)), .bold = label.bold};
  style.italic = label.italic;
  style.letterGap = float(label.spacingX);
  // The gradient replaces the colour that went through Legible, and uses the plain ink.
  if (label.applyGradient) {
    style.colour = Packed(ink * label.gradientTop);
    style.low = Packed(ink * label.gradientBottom);
  }
  if (label.effectStyle == Label::Effect::Outline) {
    style.outline = Packed(label.effectColor);
    style.outlineWidth = std::max(label.effectDistance.x, label.effectDistance.y);
  } else if (label.effectStyle == Label::Effect::Shadow) {
    style.shadow = Packed(label.effectColor);
    style.shadowOffset = label.effectDistance;
  }
  return style;
}

}

const LabelText& Label::Laid() const {
  // With a caret the text stays exactly as given, because caret and selection count its letters.
  LabelText now{.text = caret < 0 ? AsPlayersRead(counting.Show(text)) : text,
                .style = StyleOf(*this),
                .overflow = overflow,
                .marks = supportEncoding};
  now.flow = {.width = width, .maxLines = maxLineCount, .lineGap = float(spacingY), .align = AlignOf(*this)};
  // Fit sets the width from this layout, so the layout must not depend on the width. The height is
  // likewise passed on only for the two modes that Fit leaves alone.
  if (overflow == Overflow::ResizeFreely)
    now.flow.width = 0;
  else
    now.isJustified = alignment == Align::Justified;
  if (overflow == Overflow::Shrink || overflow == Overflow::Clamp) now.height = height;
  if (mLaid && mLaid->IsMadeFromTheSameAs(now)) return *mLaid;

  const bool growsSoFar = overflow == Overflow::ResizeHeight && maxLineCount > 0;
  // The smallest size is turned into the label's own units: at a screen scale of 0.5 it becomes
  // 22. ResizeHeight with a line limit shrinks too, until the text keeps to its lines.
  if (now.height > 0 || growsSoFar)
    LayOutToFit(now, kSmallestLetters / ScreenScale(Object()));
  else
    LayOut(now, now.style.size, now.flow);
  static int count = 0;
  // Counts on across all labels, so AddLook can add one number in place of every input.
  now.number = ++count;
  mLaid = std::make_shared<const LabelText>(std::move(now));
  return *mLaid;
}

glm::vec2 Label::PrintedSize() const { return text.empty() ? glm::vec2(0) : Laid().layout.size; }

void Label::Fit() {
  if (overflow == Overflow::ResizeFreely) width = std::ceil(Laid().layout.size.x);
  if (overflow == Overflow::ResizeFreely || overflow == Overflow::ResizeHeight) height = Laid().layout.size.y;
}

// The pivot shares out the free height: text 16 high in a box of 40 leaves 24, and a middle pivot
// puts its upper edge 12 below the top. Text taller than the box makes `free` negative and reaches
// beyond it.
glm::vec2 Label::Corner() const {
  const glm::vec4 box = LocalBounds();
  const float free = box.w - box.y - Laid().layout.size.y;
  return {box.x, box.w - free * (1 - OffsetOf(pivot).y)};
}

glm::vec4 Label::PrintedBounds() const {
  const TextLayout& text = Laid().layout;
  // A centred or right-aligned text doesn't begin at the corner, so its leftmost letter gives the
  // left edge.
  const auto first = std::ranges::min_element(text.letters, {}, &TextLayout::Letter::x);
  const glm::vec2 corner = Corner() + glm::vec2(first == text.letters.end() ? 0 : first->x, 0);
  return {corner.x, corner.y - text.size.y, corner.x + text.size.x, corner.y};
}

std::string Label::UrlAt(glm::vec3 worldPoint) const {
  const glm::vec2 local = PointIn(Object(), worldPoint), corner = Corner();
  const int run = Laid().layout.RunAt({local.x - corner.x, corner.y - local.y});
  return run < 0 ? "" : Laid().links[run];
}

// Where the gap before a letter lies in the text: upper end of a caret there, and its height.
static glm::vec3 GapAt(const TextLayout& text, int letter) {
  // Needs at least one line. The last line that begins at or before the letter wins, so a gap at a
  // line break belongs to the lower line. At the start of a line the first letter's own x counts,
  // which is not 0 when the text is centred.
  glm::vec3 gap(0, text.lines[0].top, text.lines[0].height);
  for (const TextLayout::Line& line : text.lines) {
    if (letter < line.first) break;
    gap = {0, line.top, line.height};
    for (int i = line.first; i < std::min(letter, line.end); ++i) gap.x = text.letters[i].x + text.letters[i].advance;
    if (letter <= line.first && line.first < line.end) gap.x = text.letters[line.first].x;
  }
  return gap;
}

// Measures every gap, the one behind the last letter included. A point 2 units below a line costs
// 2000 there, more than a usual distance sideways.
int Label::LetterAt(glm::vec2 point) const {
  const glm::vec2 local = PointIn(Object(), point), corner = Corner(), place(local.x - corner.x, corner.y - local.y);
  const TextLayout& text = Laid().layout;
  int nearest = 0;
  float least = 1e9f;
  for (int i = 0; i <= int(text.letters.size()); ++i) {
    const glm::vec3 gap = GapAt(text, i);
    const float beside = std::max({0.f, gap.y - place.y, place.y - gap.y - gap.z});
    const float distance = std::abs(gap.x - place.x) + beside * 1000;   // the line counts first
    if (distance < least) {
      least = distance;
      nearest = i;
    }
  }
  return nearest;
}

void Label::DrawCaret(view::Canvas& canvas) const {
  const TextLayout& text = Laid().layout;
  // Without a selection both ends are the caret, and no line gets a bar. Otherwise each line is
  // cut to its own letters, so an end beyond the text does no harm.
  const auto [first, last] = std::minmax(caret, selected < 0 ? caret : selected);
  for (const TextLayout::Line& line : text.lines) {
    const int from = std::max(first, line.first), to = std::min(last, line.end);
    if (from >= to) continue;
    const float left = text.letters[from].x, right = text.letters[to - 1].x + text.letters[to - 1].advance;
    canvas.Draw({.rect = {left, line.top, right - left, line.height}, .fill = view::Fade(view::theme::CYAN, 0.35f)});
  }
  const glm::vec3 gap = GapAt(text, caret);
  // Visible for the first 0.6 of each second.
  if (std::fmod(gClock.seconds, 1.0) < 0.6)
    canvas.Draw({.rect = {gap.x, gap.y + 1, 1.5f, gap.z - 2}, .fill = view::theme::CYAN});
}

void Label::AddLook(Fingerprint& look) const {
  Widget::AddLook(look);
  look.Add(Laid().number);
}

void Label::DrawAsLettering(view::Canvas& canvas, view::Rect place) const {
  const view::Lettering letters = view::FitLettering(StripMarkup(text), {place.w, place.h});
  // The free height is shared by the pivot as in Corner.
  place.Top((place.h - letters.Height()) * (1 - OffsetOf(pivot).y));
  view::DrawLettering(canvas, place, letters, view::Metal(lettering), AlignOf(*this));
}

void Label::Draw(view::Canvas& canvas, const view::Rect& place) {
  // Also keeps the divisions by width and height below from meeting 0.
  if ((text.empty() && caret < 0) || width <= 0 || height <= 0) return;
  if (lettering >= 0) return DrawAsLettering(canvas, place);
  const glm::vec2 scale{place.w / width, place.h / height};   // as a card is turned, not the same
  const glm::vec2 corner = Corner();
  const glm::vec4 box = LocalBounds();
  const glm::vec2 start = glm::vec2(place.x, place.y) + glm::vec2(corner.x - box.x, box.w - corner.y) * scale;
  if (glm::distance(scale, glm::vec2(1)) < 1e-4f && caret < 0) return canvas.Text(start, Laid().layout);
  // From here on the canvas counts as the layout does, from the text's upper left corner, which
  // DrawCaret relies on. The caret goes first, so the selection lies behind the letters.
  const view::Pushed pushed(canvas, {.move = start, .scale = scale});
  if (caret >= 0) DrawCaret(canvas);
  canvas.Text({0, 0}, Laid().layout);
}
