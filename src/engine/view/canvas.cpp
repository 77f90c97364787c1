/*
 * Turns drawing calls in design units into a flat list of shapes in pixels. Two stacks hold the
 * state: mPlaces the combined transform, mWindows the combined clip, and their last entries apply
 * to whatever is drawn next. Icons, pictures, lines and text all end in Record, which applies both
 * and appends to mShapes, so the order of calls is the order of the list. Each Push needs its Pop
 * and each clip its Unclip before the next drawing that should not have them.
 */
#include "engine/view/canvas.h"

#include <cmath>

#include "engine/view/font.h"
#include "engine/view/pictograms.h"

namespace view {

static constexpr float kFullCircle = 6.2831853f;

static vec2 Turned(vec2 p, float turn) {
  if (turn == 0) return p;
  const float c = std::cos(turn * kFullCircle), s = std::sin(turn * kFullCircle);
  return {p.x * c - p.y * s, p.x * s + p.y * c};
}

Canvas::Canvas(vec2 size, float pixelsPerUnit) : mSize(size), mPixelsPerUnit(pixelsPerUnit) { Clear(); }

void Canvas::Clear() {
  mShapes.clear();
  // These first entries stay for the whole frame: Pop and Unclip refuse to remove them, so back()
  // is valid everywhere.
  mPlaces = {{.scale = vec2(mPixelsPerUnit), .letters = mPixelsPerUnit}};
  mWindows = {{}};
}

vec2 Canvas::ToPixels(vec2 p) const {
  const Place& place = mPlaces.back();
  return Turned(p * place.scale, place.turn) + place.move;
}

void Canvas::Push(const Transform& t) {
  Place place = mPlaces.back();
  // Subtracting the scaled and turned pivot keeps the pivot itself in place. With scale 2 and
  // pivot 10 the shift is 10 - 20 = -10, and the pivot lands on 20 - 10 = 10. ToPixels must still
  // see the outer place, so the new one is pushed last.
  place.move = ToPixels(t.move + t.pivot - Turned(t.pivot * t.scale, t.turn));
  place.scale *= t.scale;
  place.turn += t.turn;
  place.alpha *= t.alpha;
  // During a tween the old value stays, so glyphs and icons keep their raster size from frame to
  // frame.
  if (!t.moving) place.letters = std::sqrt(std::abs(place.scale.x * place.scale.y));
  mPlaces.push_back(place);
}

void Canvas::Pop() {
  if (mPlaces.size() > 1) mPlaces.pop_back();
}

Rect Canvas::BoxInPixels(const Rect& rect) const {
  // A Rect has no angle, so a turned clip becomes an upright box.
  const Place& place = mPlaces.back();
  return TurnedBox(ToPixels(rect.Centre()), vec2(rect.w, rect.h) * glm::abs(place.scale), place.turn);
}

void Canvas::Clip(const Rect& rect, float soft) {
  Window window = mWindows.back();
  // Intersecting means that an inner clip can only shrink the outer one. A sector set earlier is
  // carried along in the copy.
  window.rect = window.rect.Common(BoxInPixels(rect));
  window.soft = soft * std::abs(mPlaces.back().scale.x);
  mWindows.push_back(window);
}

void Canvas::ClipSector(vec2 centre, float from, float sweep) {
  Window window = mWindows.back();
  window.hub = ToPixels(centre);
  // The sector replaces an outer one instead of being cut by it, while the rectangle stays in
  // force.
  window.from = from + mPlaces.back().turn;
  window.sweep = sweep;
  mWindows.push_back(window);
}

void Canvas::Unclip() {
  if (mWindows.size() > 1) mWindows.pop_back();
}

void Canvas::Draw(Shape shape) { Record(shape, false); }

void Canvas::Record(Shape shape, bool crisp) {
  const Place& place = mPlaces.back();
  const Window& window = mWindows.back();
  // Radii and borders have one length for both directions, so they take the geometric mean: scales
  // of 2 and 0.5 leave them unchanged.
  const float scale = std::sqrt(std::abs(place.scale.x * place.scale.y));
  const vec2 size = vec2(shape.rect.w, shape.rect.h) * glm::abs(place.scale);
  shape.rect = Rect::Around(ToPixels(shape.rect.Centre()), size.x, size.y);
  shape.turn += place.turn;
  for (float* length : {&shape.radius, &shape.border, &shape.soft, &shape.ring}) *length *= scale;
  shape.alpha *= place.alpha;
  // The size above is absolute, so mirroring moves into the picture's part: x 0 and width 1 become
  // x 1 and width -1.
  if (place.scale.x < 0) shape.part = {shape.part.x + shape.part.w, shape.part.y, -shape.part.w, shape.part.h};
  if (place.scale.y < 0) shape.part = {shape.part.x, shape.part.y + shape.part.h, shape.part.w, -shape.part.h};
  // Only the corner is rounded, and only for upright shapes: whole pixels would not line up with
  // turned ones.
  if (crisp && shape.turn == 0) {
    shape.rect.x = std::round(shape.rect.x);
    shape.rect.y = std::round(shape.rect.y);
  }
  shape.hub *= scale;
  if (window.sweep < 1) {
    // The hub is stored relative to the shape's centre and in its own unturned axes, hence the
    // turn backwards. A window's sector overrides the one that the shape brought along.
    shape.hub = Turned(window.hub - shape.rect.Centre(), -shape.turn);
    shape.from = window.from - shape.turn;
    shape.sweep = window.sweep;
  }
  shape.clip = window.rect;
  shape.clipSoft = window.soft;
  const Rect seen = BoundsOf(shape);
  if (shape.alpha > 0 && seen.w > 0 && seen.h > 0) mShapes.push_back(shape);
}

void Canvas::Replay(const List<Shape>& recorded, vec2 corner) {
  Place place = mPlaces.back();
  place.move = glm::round(ToPixels(corner));
  // Recorded shapes are in pixels already. At 1.5 pixels per unit the outermost scale becomes 1.5
  // / 1.5 = 1, so they are not enlarged twice.
  place.scale /= mPixelsPerUnit;
  mPlaces.push_back(place);
  const Window window = mWindows.back();
  for (const Shape& shape : recorded) {
    // Starts from the saved window for each shape, otherwise the clips of earlier shapes would
    // pile up. `recorded` must not be this canvas's own list, which Record extends.
    mWindows.back().rect = window.rect.Common(BoxInPixels(shape.clip));
    Record(shape, false);
  }
  mWindows.back() = window;
  mPlaces.pop_back();
}

void Canvas::Icon(const Rect& rect, const std::string& name, Colour tint, float turn, float radius) {
  if (name.empty()) return;
  const Place& place = mPlaces.back();
  const float pixels = std::round(rect.w * place.letters);   // whole pixels keep it crisp
  // Back to units, so that the shape covers exactly the pixels rasterised: 25 units at 1.5 are
  // 37.5, rounded to 38, so 25.33. The height follows the width, and rect.h is not used.
  const float edge = pixels / place.letters;
  Record({.rect = {rect.x, rect.y, edge, edge},
          .radius = radius,
          .turn = turn,
          .picture = IconPicture(name, int(pixels)),
          .fill = tint},
         true);
}

void Canvas::NineSlice(const Rect& rect, const std::string& icon, float corner) {
  // A corner is a third of the picture, so the picture is three corners wide: 16 units at 1.5 ask
  // for 72 pixels.
  const PictureId picture = IconPicture(icon, int(std::round(corner * 3 * mPlaces.back().letters)));
  const float xs[] = {rect.x, rect.x + corner, rect.x + rect.w - corner, rect.x + rect.w};
  const float ys[] = {rect.y, rect.y + corner, rect.y + rect.h - corner, rect.y + rect.h};
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column)
      Draw({.rect = {xs[column], ys[row], xs[column + 1] - xs[column], ys[row + 1] - ys[row]},
            .picture = picture,
            .part = {column / 3.f, row / 3.f, 1 / 3.f, 1 / 3.f}});
}

void Canvas::Picture(const Rect& rect, PictureId picture, float radius, Colour tint) {
  Draw({.rect = rect, .radius = radius, .picture = picture, .fill = tint});
}

void Canvas::Line(vec2 from, vec2 to, float width, Colour colour) {
  const vec2 d = to - from;
  // Longer by one width, so that the round ends are centred on the two points. Equal points give a
  // dot.
  Draw({.rect = Rect::Around((from + to) * 0.5f, glm::length(d) + width, width),
        .radius = width / 2,
        .turn = std::atan2(d.y, d.x) / kFullCircle,
        .fill = colour});
}

float Canvas::Text(const Rect& rect, const std::string& text, const TextStyle& style) {
  const TextLayout layout = LayOutText(text, style);
  // Negative when the text is too wide: centred text then juts out on both sides alike.
  const float free = rect.w - layout.size.x;
  const float x = rect.x + (style.align == Align::Left ? 0 : style.align == Align::Centre ? free / 2 : free);
  Text({x, rect.y + (rect.h - layout.size.y) / 2}, layout);
  return layout.size.x;
}

// Shadows lie below all outlines, outlines below all letters: neighbours never cover each other.
enum Pass { Shadows, Outlines, Letters };

void Canvas::Text(vec2 corner, const TextLayout& text) {
  for (const int pass : {Shadows, Outlines, Letters}) {
    DrawLetters(text, corner, pass);
    DrawLines(text, corner, pass);
  }
}

static float OutlineWidth(const TextStyle& style) {
  if (!style.outline) return 0;
  // Without a width of its own the outline grows with the letters: size 20 gives 0.9 + 0.9 = 1.8.
  return style.outlineWidth > 0 ? style.outlineWidth : 0.9f + style.size * 0.045f;
}

static Colour Mixed(Colour a, Colour b, float part) {
  Colour mixed = 0;
  for (int shift = 0; shift < 32; shift += 8)
    mixed |= Colour(glm::mix(float(a >> shift & 255), float(b >> shift & 255), part) + 0.5f) << shift;
  return mixed;
}

// The part of the style's gradient that a letter from `top` to `bottom` shows; both count from the base line.
static Paint LetterPaint(const TextStyle& style, float top, float bottom) {
  if (!style.low) return style.colour;
  // The gradient runs from 0.86 of the size above the base line to 0.14 below it, so tall and low
  // letters share one run of colour.
  const auto at = [&](float y) { return Mixed(style.colour, style.low, glm::clamp(y / style.size + 0.86f, 0.f, 1.f)); };
  return {at(top), at(bottom)};
}

static Colour PassColour(const TextStyle& style, int pass) {
  return pass == Shadows ? style.shadow : pass == Outlines ? style.outline : style.colour;
}

void Canvas::DrawLetters(const TextLayout& text, vec2 corner, int pass) {
  const float pixels = mPlaces.back().letters;
  for (const TextLayout::Letter& letter : text.letters) {
    const TextStyle& style = text.styles[letter.run];
    // A colour of 0 switches a pass off for that style.
    if (!PassColour(style, pass) || letter.code == ' ' || letter.code == '\n' || letter.code == kNothingLetter)
      continue;
    if (const std::string* icon = PictogramOf(letter.code)) {
      const float edge = style.size * kPictogramWidth;
      // Pictograms take part in the last pass alone, so they get neither shadow nor outline.
      if (pass == Letters) Icon({corner.x + letter.x, corner.y + letter.base - edge * 0.82f, edge, edge}, *icon);
      continue;
    }
    const float rim = pass == Letters ? 0 : OutlineWidth(style);
    // Steps of a quarter pixel let nearly equal sizes share one glyph: 19.95 becomes 20.
    const float size = std::clamp(std::round(style.size * pixels * 4) / 4, 1.f, 400.f);
    const LetterPicture& glyph = PictureOf({letter.code, size, style.bold, style.italic, std::min(rim * pixels, 40.f)});
    if (!glyph.picture) continue;
    // Glyph measures are in raster pixels, and Record will scale them up again.
    const vec2 offset = glyph.offset / pixels, box = glyph.size / pixels;
    const vec2 pen = corner + vec2(letter.x, letter.base) + (pass == Shadows ? style.shadowOffset : vec2(0));
    Record({.rect = {pen.x + offset.x, pen.y + offset.y, box.x, box.y},
            .picture = glyph.picture,
            .fill = pass == Letters ? LetterPaint(style, offset.y, offset.y + box.y) : Paint(PassColour(style, pass))},
           true);
  }
}

// Underlines and lines through the text, one for each stretch of equal style.
void Canvas::DrawLines(const TextLayout& text, vec2 corner, int pass) {
  for (const TextLayout::Line& line : text.lines)
    for (int first = line.first, end; first < line.end; first = end) {
      const TextLayout::Letter& letter = text.letters[first];
      const TextStyle& style = text.styles[letter.run];
      // Stops at the first letter of another run, which starts the next stretch; line.end itself
      // is excluded.
      for (end = first + 1; end < line.end && text.letters[end].run == letter.run;) ++end;
      if (!PassColour(style, pass) || (!style.underline && !style.struck)) continue;
      const float width = text.letters[end - 1].x + text.letters[end - 1].advance - letter.x;
      const float thick = std::max(1.f, std::round(style.size / 14)), rim = pass == Letters ? 0 : OutlineWidth(style);
      const vec2 start = corner + vec2(letter.x, letter.base) + (pass == Shadows ? style.shadowOffset : vec2(0));
      // NAN marks a line that the style lacks. Negative y is above the base line, and Inset with
      // -rim widens the bar for shadow and outline.
      for (const float y : {style.underline ? style.size * 0.12f : NAN, style.struck ? -style.size * 0.32f : NAN})
        if (!std::isnan(y))
          Record({.rect = Rect{start.x, start.y + y, width, thick}.Inset(-rim), .fill = PassColour(style, pass)}, true);
    }
}

}
