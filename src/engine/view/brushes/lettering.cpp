/*
 * Sets short texts in shiny metal letters. FitLettering decides on one or two lines and the
 * largest size that fits the space; DrawLettering then makes one picture per line, under a name
 * that tells line, size and metal, and puts it on the canvas. DrawLine paints such a picture from
 * two covers that the Pen makes of the same text, a narrow one for the face and a wide one for the
 * rim. Sizes are in units of the canvas until DrawLettering turns them into pixels.
 */
#include "engine/view/brushes/lettering.h"

#include <algorithm>
#include <cmath>
#include <sstream>

#include "engine/lang/format.h"
#include "engine/lang/parse.h"
#include "engine/view/brushes/pen.h"
#include "engine/view/brushes/tones.h"
#include "engine/view/font.h"

namespace view {

namespace {

// The face runs from `light` through `top` in the middle to `bottom`.
struct Alloy {   // from above to below; the thick side; the rim
  vec3 light, top, bottom, side, rim;
};

// The value of Metal is the row in the table, so both must keep the same order.
const Alloy& AlloyOf(Metal metal) {
  static const Alloy alloys[] = {
      {Rgb(0xfffbe0), Rgb(0xffe27a), Rgb(0xf39a22), Rgb(0x9c4a12), Rgb(0x0e1a2c)},
      {Rgb(0xffffff), Rgb(0xd4f3ff), Rgb(0x58b4ee), Rgb(0x1d5596), Rgb(0x081a33)},
      {Rgb(0xffffff), Rgb(0xffd3e0), Rgb(0xff6f9c), Rgb(0xa02a5c), Rgb(0x2c0c26)},
      {Rgb(0xffffff), Rgb(0xd2ffe0), Rgb(0x3fc488), Rgb(0x14684c), Rgb(0x06241f)},
      {Rgb(0xfff6c0), Rgb(0xffc23c), Rgb(0xf0421e), Rgb(0x7e1512), Rgb(0x1c0a12)},
  };
  return alloys[int(metal)];
}

// Parts of the size: round a line of letters, the thickness of their side, from line to line.
constexpr float kMargin = 0.16f, kThick = 0.055f, kLine = 1.08f;

// One line of letters; `line` widens them by that part of the size.
Stain Cover(const std::string& text, float letter, ivec2 size, float line) {
  // `unit` is how many pixels one unit of a path has, `top` the free space above the letters in
  // pixels.
  const float unit = PEN_UNIT * float(size.y), top = letter * kMargin * 0.6f;
  // A first byte below 0x80 counts as Latin: the rim's 0.13 becomes 0.175.
  if (text[0] >= 0) line += 0.045f;   // Latin letters have few strokes
  std::ostringstream path;
  // Pen scales a word by 1.36 times its height, so dividing by 1.36 here makes the font size
  // exactly `letter` pixels. Blanks become no-break spaces, because Pen reads the word only up to
  // the next white space.
  path << "K 50 " << 50 + (top + letter * 0.545f - size.y * 0.5f) / unit << ' ' << letter / unit / 1.36f << ' '
       << Replace(text, " ", "\u00a0");
  Pen pen(size);
  // Two streams, as drawing uses one up.
  std::istringstream fill(path.str()), stroke(path.str());
  const Stain inner = pen.Draw(fill, 0);
  Stain outer = pen.Draw(stroke, line * letter / unit);
  // The stroke covers just a band along the outline, so the filled letters are added to close its
  // middle. Half of the stroke lies outside: at 100 pixels, a line of 0.175 widens the letters by
  // 8.75 on each side.
  for (int i = 0; i < int(outer.cover.size()); ++i) {
    const ivec2 p = outer.corner + ivec2(i % outer.size.x, i / outer.size.x);
    outer.cover[i] = std::max(outer.cover[i], inner.At(p));
  }
  return outer;
}

Image DrawLine(const std::string& text, float letter, ivec2 size, const Alloy& alloy) {
  const Stain face = Cover(text, letter, size, 0.006f), wide = Cover(text, letter, size, 0.13f);
  const int thick = std::max(1, int(letter * kThick)), bevel = std::max(1, int(letter * 0.022f));
  const Stain soft = Blurred(wide, std::max(1, int(letter * 0.06f)), size);
  const Stain round = Blurred(face, bevel, size);
  const float top = letter * (kMargin * 0.6f + 0.06f), height = letter * 0.92f;
  Image image{size, {}};
  for (int y = 0; y < size.y; ++y)
    for (int x = 0; x < size.x; ++x) {
      float rim = 0, side = 0;
      // Looking up to `thick` pixels upwards smears both covers downwards, which gives the letters
      // their solid side.
      for (int k = 0; k <= thick; ++k) {
        rim = std::max(rim, wide.At({x, y - k}));
        side = std::max(side, face.At({x, y - k}));
      }
      const float down = std::clamp((y - top) / height, 0.f, 1.f), body = face.At({x, y});
      // Positive where the letter lies to the lower right, at its upper left edges: the light
      // comes from there.
      const float lit = (round.At({x + bevel, y + bevel}) - round.At({x - bevel, y - bevel})) * 0.9f;
      vec3 metal =
          down < 0.5f ? glm::mix(alloy.light, alloy.top, down * 2) : glm::mix(alloy.top, alloy.bottom, down * 2 - 1);
      // Above the horizon `shine` is positive and nothing changes. Just below it the metal darkens
      // abruptly, then returns to its own colour within 0.3 of the height.
      const float shine = std::sin(x / letter * 1.7f) * 0.03f + 0.50f - down;   // a reflected horizon
      metal = glm::mix(metal, alloy.bottom,
                       0.34f * glm::smoothstep(0.f, -0.02f, shine) * glm::smoothstep(-0.30f, 0.f, shine));
      metal = lit > 0 ? glm::mix(metal, vec3(1), std::min(lit, 0.75f)) : metal * (1 + std::max(lit, -0.6f) * 0.55f);
      // It starts with the shadow, moved to the lower right; the rim, the side and the face go
      // over it in this order.
      vec4 pixel(alloy.rim * 0.5f, 0.55f * soft.At({x - bevel, y - thick - bevel}));
      // The colours are not premultiplied, hence the division by the new alpha and the test for
      // zero. Half cover over an alpha of 0.5 gives 0.75.
      const auto over = [&](vec3 colour, float cover) {
        const float alpha = cover + pixel.a * (1 - cover);
        if (alpha > 0) pixel = vec4((colour * cover + vec3(pixel) * pixel.a * (1 - cover)) / alpha, alpha);
      };
      over(alloy.rim, rim);
      over(glm::mix(alloy.side, alloy.bottom, 0.25f * (1 - down)), side);
      over(metal, body);
      const glm::uvec4 c = glm::clamp(pixel, 0.f, 1.f) * 255.f + 0.5f;
      // Red is the lowest byte. Pixels are appended, so the loops must run row by row.
      image.pixels.push_back(c.r | c.g << 8 | c.b << 16 | c.a << 24);
    }
  return image;
}

float Width(const std::string& text) {   // of letters one unit high
  float width = 0;
  for (std::size_t at = 0; at < text.size();) width += LetterWidth(NextLetter(text, at), 100, true) / 100;
  return width;
}

// In two lines, as even as the words allow. Chinese has none to see, so that short texts stay whole.
List<std::string> Halves(const std::string& text) {
  // These are byte positions where a letter starts, since NextLetter has already moved `at` past
  // it.
  List<std::size_t> breaks;   // before a blank, or before any letter
  const bool words = text.find(' ') != text.npos;
  for (std::size_t at = 0, before = 0; at < text.size(); before = at)
    if (const char32_t code = NextLetter(text, at); words ? code == ' ' : code >= 0x2e80) breaks.push_back(before);
  // A single Latin word has no breaks and ends here too.
  if (!words && breaks.size() < 4) return {text};
  // Five letters split into three and two.
  if (!words) breaks = {breaks[(breaks.size() + 1) / 2]};
  List<std::string> best;
  float widest = 1e9f;
  for (const std::size_t at : breaks) {
    // `words` counts as 1 and skips the blank at the break.
    const List<std::string> halves{text.substr(0, at), text.substr(at + words)};
    const float width = std::max(Width(halves[0]), Width(halves[1]));
    if (width < widest) {
      widest = width;
      best = halves;
    }
  }
  return best;
}

float SizeFor(const List<std::string>& lines, vec2 space) {
  // The least width keeps an empty text from getting a huge size.
  float widest = 0.1f;
  for (const std::string& line : lines) widest = std::max(widest, Width(line));
  // Two lines, the wider one 4 units wide, in a space of 300 by 60: 300 / 4.16 = 72 and 60 / 2.28
  // = 26, so the height decides.
  return std::min(space.x / (widest + kMargin), space.y / (lines.size() * kLine + 0.12f));
}

}

Lettering FitLettering(const std::string& text, vec2 space) {
  List<std::string> lines{text};
  // A line break in the text settles the lines. Otherwise two lines must make the letters over a
  // quarter larger to be worth it.
  const std::size_t cut = text.find('\n');
  if (cut != text.npos)
    lines = {text.substr(0, cut), text.substr(cut + 1)};
  else if (const List<std::string> halves = Halves(text); SizeFor(halves, space) > SizeFor(lines, space) * 1.25f)
    lines = halves;
  return {lines, SizeFor(lines, space)};
}

void DrawLettering(Canvas& canvas, Rect rect, const Lettering& text, Metal metal, Align align) {
  // Whole pixels, so that nearly equal sizes share one picture.
  const float pixels = canvas.PixelsPerUnit(), letter = std::round(text.size * pixels);
  for (const std::string& line : text.lines) {
    const ivec2 box(std::ceil((Width(line) + 2 * kMargin) * letter), std::ceil(letter * 1.4f));
    // The name must tell everything that the pixels depend on; the box follows from the line and
    // the size. The lambda holds copies, so it needs nothing of this loop.
    const PictureId picture = DrawnPicture(Format("lettering {0} {1} {2}", int(metal), letter, line), box,
                                           [=] { return DrawLine(line, letter, box, AlloyOf(metal)); });
    // The picture has an empty margin around its letters. At the left and right, half of it may
    // stand out of the rectangle, so that the letters come closer to the edge.
    const float free = rect.w - box.x / pixels, margin = kMargin * text.size * 0.5f;
    const float x = align == Align::Left ? -margin : align == Align::Centre ? free / 2 : free + margin;
    canvas.Picture({rect.x + x, rect.y, box.x / pixels, box.y / pixels}, picture);
    // Less than the 1.4 that a picture is high, so the pictures of neighbouring lines overlap.
    rect.Top(text.size * kLine);
  }
}

}
