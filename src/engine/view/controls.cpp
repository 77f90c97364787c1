/*
 * Turns the state of a control into draw calls on a Canvas, from grounds and buttons to bars,
 * slots and toasts. Nothing is kept between calls: the caller hands over rectangle and state each
 * time. Later shapes cover earlier ones, so the functions work from shadow to body to gloss, icon
 * and text, and this order matters. Larger faces are built from smaller ones, and a button's face
 * returns the ink for its caption. Colours are packed as 0xRRGGBBAA, so their last two digits are
 * the opacity.
 */
#include "engine/view/controls.h"

#include <cmath>

#include "engine/lang/figures.h"

namespace view {

using namespace theme;

std::string GroupedNumber(long long number) { return InFours(std::to_string(number)); }

// Takes the three colour channels to three quarters and keeps the opacity. The division comes
// before the shift, so each channel is rounded within its own byte: 0xffc650ff has 255, 198 and
// 80, which become 191, 148 and 60, or 0xbf943cff.
static constexpr Colour Darker(Colour c) {
  return (c >> 24) * 3 / 4 << 24 | (c >> 16 & 255) * 3 / 4 << 16 | (c >> 8 & 255) * 3 / 4 << 8 | (c & 255);
}

// Icons are square and drawn at whole pixels.
static void IconIn(Canvas& canvas, const Rect& rect, const std::string& icon, float part, Colour tint = 0xffffffff) {
  // The shorter side counts, so an icon fits an oblong control too: 60 by 40 at 0.6 gives 24.
  // Without a name nothing is drawn.
  if (!icon.empty()) canvas.Icon(Rect::Around(rect.Centre(), std::round(std::min(rect.w, rect.h) * part)), icon, tint);
}

// Grounds

void DrawShadow(Canvas& canvas, const Rect& rect, float radius, float soft, float drop) {
  canvas.Draw({.rect = rect.Moved(0, drop), .radius = radius, .soft = soft, .fill = SHADOW});
}

void DrawPanel(Canvas& canvas, const Rect& rect, float radius) {
  DrawShadow(canvas, rect, radius, 16, 5);
  canvas.Draw({.rect = rect, .radius = radius, .border = 1, .fill = {GLASS, GLASS_LOW}, .edge = LINE});
  DrawDivider(canvas, {rect.x + radius, rect.y + 1, rect.w - 2 * radius, 1}, 0xffffff30);
}

void DrawSheet(Canvas& canvas, const Rect& rect) {
  DrawShadow(canvas, rect, RADIUS, 40, 12);
  canvas.Draw({.rect = rect, .radius = RADIUS, .border = 1, .fill = {0x1c3650ff, 0x0d1c2cff}, .edge = LINE_STRONG});
  // A negative inset grows the rectangle, so the frame reaches 3 beyond the sheet on each side.
  canvas.NineSlice(rect.Inset(-3), "frame", 38);
}

void DrawDialog(Canvas& canvas, const Rect& rect, const std::string& title) {
  DrawSheet(canvas, rect);
  const Rect head{rect.x, rect.y, rect.w, 52};
  canvas.Draw({.rect = head.Inset(1), .radius = RADIUS - 1, .fill = {0xffffff14, 0xffffff00}});
  canvas.Text(head, title, HEADING.At(Align::Centre));
  DrawDivider(canvas, {head.x + 30, head.y + head.h, head.w - 60, 1});
}

void DrawShade(Canvas& canvas, Colour colour) {
  constexpr float kBeyond = 60;   // for a dialog that is on its way to its size
  const Rect whole = canvas.Whole();
  canvas.Draw({.rect = {-kBeyond, -kBeyond, whole.w + 2 * kBeyond, whole.h + 2 * kBeyond}, .fill = colour});
}

void DrawDivider(Canvas& canvas, const Rect& rect, Colour colour) {
  const Colour none = Fade(colour, 0);
  // The two halves meet in the middle at full colour; `true` makes their gradients run sideways.
  canvas.Draw({.rect = {rect.x, rect.y, rect.w / 2, rect.h}, .fill = {none, colour, true}});
  canvas.Draw({.rect = {rect.Centre().x, rect.y, rect.w / 2, rect.h}, .fill = {colour, none, true}});
}

// Buttons

Colour DrawButtonFace(Canvas& canvas, const Rect& place, ButtonKind kind, ButtonState state) {
  struct Look {
    Paint fill;
    Colour edge, ink;
  };
  // Picked by int(kind), so the rows must keep the order of ButtonKind.
  static constexpr Look looks[] = {{{GOLD, GOLD_LOW}, 0xffeab0ff, 0x4a2404ff},
                                   {{RAISED, RAISED_LOW}, LINE_STRONG, TEXT},
                                   {{BAD, BAD_LOW}, 0xffb4a8ff, TEXT}};
  static constexpr Look disabled{{0x4a5866ff, 0x36424eff}, 0x8a99a640, Fade(TEXT, 0.5f)};
  const Look& look = state == ButtonState::Disabled ? disabled : looks[int(kind)];
  const bool pressed = state == ButtonState::Pressed;
  // Pressed, the face draws in by 2% on each side, from 200 by 50 to 192 by 48. The caption in
  // DrawButton still uses the full rectangle, which has the same centre.
  const Rect rect = pressed ? place.Inset(place.w * 0.02f, place.h * 0.02f) : place;
  const Paint fill = pressed ? Paint{Darker(look.fill.from), Darker(look.fill.to)} : look.fill;
  const float radius = std::min(RADIUS, rect.h / 2);
  DrawShadow(canvas, rect, radius, 8, pressed ? 1 : 3);
  canvas.Draw(
      {.rect = rect, .radius = radius, .border = 1.2f, .fill = fill, .edge = pressed ? Darker(look.edge) : look.edge});
  // Pressed and disabled faces stay without gloss. Inset and radius differ from the face's by the
  // same 3, so the curves run parallel.
  if (state == ButtonState::Ready || state == ButtonState::Hover) {
    const Colour gloss = state == ButtonState::Hover ? 0xffffff58 : 0xffffff38;
    canvas.Draw({.rect = {rect.x + 3, rect.y + 3, rect.w - 6, rect.h * 0.42f},
                 .radius = radius - 3,
                 .fill = {gloss, 0xffffff08}});
  }
  return look.ink;
}

void DrawButton(Canvas& canvas, const Rect& rect, const std::string& label, ButtonKind kind, ButtonState state) {
  const Colour ink = DrawButtonFace(canvas, rect, kind, state);
  canvas.Text(rect, label, LABEL.In(ink).At(Align::Centre));
}

Colour DrawStartFace(Canvas& canvas, const Rect& place, ButtonState state) {
  if (state == ButtonState::Disabled) return DrawButtonFace(canvas, place, ButtonKind::Primary, state);
  const bool pressed = state == ButtonState::Pressed;
  const Rect rect = pressed ? place.Inset(place.w * 0.02f, place.h * 0.02f) : place;
  const Paint fill = pressed ? Paint{Darker(0xffc650ff), Darker(0xe8641cff)} : Paint{0xffc650ff, 0xe8641cff};
  const Colour gloss = state == ButtonState::Hover ? 0xffffff50 : 0xffffff30;
  canvas.Draw({.rect = rect.Inset(-2), .radius = 20, .soft = 26, .fill = 0xff8a2c78});
  canvas.Draw({.rect = rect, .radius = 18, .border = 2.5f, .fill = fill, .edge = 0xffefc0ff});
  canvas.Draw({.rect = rect.Inset(6), .radius = 13, .border = 1, .fill = {gloss, 0xffffff00}, .edge = 0xffffff50});
  return 0xfffdf4ff;
}

// Icon and round buttons show each state in another part: Pressed darkens the paint, Hover lights
// the edge and Disabled dims the icon.
static Paint KeyPaint(Colour from, Colour to, ButtonState state) {
  return state == ButtonState::Pressed ? Paint{Darker(from), Darker(to)} : Paint{from, to};
}
static Colour KeyEdge(ButtonState state) { return state == ButtonState::Hover ? 0x9cc8ecd0 : LINE_STRONG; }
static Colour KeyTint(ButtonState state) { return state == ButtonState::Disabled ? 0xffffff70 : 0xffffffff; }

void DrawIconButton(Canvas& canvas, const Rect& rect, const std::string& icon, bool lit, ButtonState state) {
  // `lit` hides the hover edge, so a lit button doesn't react visibly to the pointer until it is
  // pressed.
  canvas.Draw({.rect = rect,
               .radius = RADIUS,
               .border = lit ? 1.5f : 1.f,
               .fill = KeyPaint(RAISED, RAISED_LOW, state),
               .edge = lit ? CYAN : KeyEdge(state)});
  IconIn(canvas, rect, icon, 0.6f, KeyTint(state));
}

void DrawRoundButton(Canvas& canvas, const Rect& rect, const std::string& icon, ButtonState state) {
  DrawShadow(canvas, rect, rect.w, 7, 3);
  canvas.Draw({.rect = rect,
               .radius = rect.w,
               .border = 1.5f,
               .fill = KeyPaint(0x27496bf0, 0x0d1f33f0, state),
               .edge = KeyEdge(state)});
  canvas.Draw({.rect = rect.Inset(4), .radius = rect.w, .border = 1, .fill = 0, .edge = 0xffffff18});
  IconIn(canvas, rect, icon, 0.66f, KeyTint(state));
}

void DrawTabsFace(Canvas& canvas, const Rect& rect) {
  canvas.Draw({.rect = rect, .radius = rect.h / 2, .border = 1, .fill = 0x07111c99, .edge = LINE});
}

void DrawTabFace(Canvas& canvas, const Rect& rect) {
  canvas.Draw({.rect = rect, .radius = rect.h / 2, .border = 1, .fill = {CYAN, CYAN_LOW}, .edge = 0xd0f6ffb0});
}

void DrawTabs(Canvas& canvas, Rect rect, const List<std::string>& labels, int chosen) {
  DrawTabsFace(canvas, rect);
  // With no labels this gives infinity, which isn't used, as the loop then has no rounds.
  const float width = rect.w / labels.size();
  for (int i = 0; i < int(labels.size()); ++i) {
    // Left cuts the tab off `rect`, a copy for that reason, and leaves the rest for the next
    // round. Three labels in 300 get 100 each, drawn 94 wide.
    const Rect tab = rect.Left(width).Inset(3);
    if (i == chosen) DrawTabFace(canvas, tab);
    canvas.Text(tab, labels[i], LABEL.In(i == chosen ? INK : TEXT_SOFT).At(Align::Centre));
  }
}

// Values

void DrawBar(Canvas& canvas, const Rect& rect, float part, Paint fill) {
  const float radius = std::min(rect.h / 2, 5.f);
  canvas.Draw({.rect = rect, .radius = radius, .border = 1, .fill = 0x03090fc0, .edge = 0xffffff26});
  const Rect full = rect.Inset(1.5f);
  // Zero draws no filling at all, but a small part is widened to the filling's height so that its
  // round ends keep their shape: a bar of 100 by 13 has 97 by 10 inside, where 2% would be 1.94
  // wide and is drawn 10 wide.
  part = std::clamp(part, 0.f, 1.f);
  if (part > 0)
    canvas.Draw({.rect = {full.x, full.y, std::max(full.w * part, full.h), full.h}, .radius = radius, .fill = fill});
}

void DrawScrollBar(Canvas& canvas, const Rect& rect, float from, float size) {
  const bool upright = rect.h > rect.w;
  const float radius = std::min(rect.w, rect.h) / 2;
  canvas.Draw({.rect = rect, .radius = radius, .fill = 0x03090f80});
  // Neither value is clamped, so the caller has to keep `from` + `size` within 1. On a length of
  // 200, 0.25 and 0.5 put the thumb at 50 with a length of 100.
  const Rect part = upright ? Rect{rect.x, rect.y + rect.h * from, rect.w, rect.h * size}
                            : Rect{rect.x + rect.w * from, rect.y, rect.w * size, rect.h};
  canvas.Draw({.rect = part, .radius = radius, .fill = 0x9cc8eca0});
}

void DrawToggle(Canvas& canvas, const Rect& rect, bool on) {
  canvas.Draw({.rect = rect,
               .radius = rect.h / 2,
               .border = 1,
               .fill = on ? Paint{CYAN_LOW, CYAN} : Paint{0x050c16d0, 0x1b3550d0},
               .edge = on ? 0xd0f6ffb0 : LINE_STRONG});
  // The centre stays half a height from its end: 12 or 36 from the left in a toggle of 48 by 24.
  // The knob is 18 wide there, which leaves 3 around it.
  const vec2 knob(on ? rect.x + rect.w - rect.h / 2 : rect.x + rect.h / 2, rect.Centre().y);
  const Paint fill = on ? Paint{0xffffffff, 0xd6e6f2ff} : Paint{0x9fb2c4ff, 0x7c93a8ff};
  canvas.Draw({.rect = Rect::Around(knob + vec2(0, 2), rect.h - 6), .radius = rect.h, .soft = 4, .fill = SHADOW});
  canvas.Draw({.rect = Rect::Around(knob, rect.h - 6), .radius = rect.h, .fill = fill});
}

static Paint BoxPaint(bool on) { return on ? Paint{CYAN, CYAN_LOW} : Paint{0x07111cb0}; }

void DrawCheckBox(Canvas& canvas, const Rect& rect, bool on) {
  canvas.Draw({.rect = rect, .radius = 6, .border = 1.5f, .fill = BoxPaint(on), .edge = on ? 0xd0f6ffff : LINE_STRONG});
  if (on) IconIn(canvas, rect, "tick", 0.74f);
}

void DrawRadio(Canvas& canvas, const Rect& rect, bool on) {
  canvas.Draw(
      {.rect = rect, .radius = rect.w, .border = 1.5f, .fill = BoxPaint(on), .edge = on ? 0xd0f6ffff : LINE_STRONG});
  if (on) canvas.Draw({.rect = rect.Inset(rect.w * 0.3f), .radius = rect.w, .fill = 0xffffffff});
}

void DrawFieldFace(Canvas& canvas, const Rect& rect, bool focused) {
  canvas.Draw({.rect = rect,
               .radius = RADIUS,
               .border = 1.2f,
               .fill = {0x050c16d8, 0x0a1726d8},
               .edge = focused ? CYAN : LINE});
}

void DrawDropDownFace(Canvas& canvas, const Rect& rect, bool open) {
  canvas.Draw({.rect = rect,
               .radius = RADIUS,
               .border = open ? 1.5f : 1.f,
               .fill = {RAISED, RAISED_LOW},
               .edge = open ? CYAN : LINE_STRONG});
  const vec2 arrow(rect.x + rect.w - 22, rect.Centre().y);
  // The last value is in whole turns, so 0.5 makes the arrow point up while the list is open.
  canvas.Icon(Rect::Around(arrow, 16), "down", open ? CYAN : TEXT_SOFT, open ? 0.5f : 0.f);
}

void DrawListFace(Canvas& canvas, const Rect& rect) {
  DrawShadow(canvas, rect, RADIUS, 16, 6);
  canvas.Draw({.rect = rect, .radius = RADIUS, .border = 1, .fill = {0x16304aff, 0x0d1c2cff}, .edge = LINE_STRONG});
}

void DrawListRow(Canvas& canvas, const Rect& rect) {
  canvas.Draw({.rect = rect, .radius = RADIUS - 4, .fill = Fade(CYAN, 0.24f)});
}

void DrawSpinner(Canvas& canvas, const Rect& rect, float seconds) {
  // At 0.8 turns a second a round takes 1.25 seconds.
  const float edge = std::min(rect.w, rect.h), turn = std::fmod(seconds * 0.8f, 1.f);
  const Rect disc = Rect::Around(rect.Centre(), edge);
  canvas.Draw({.rect = disc, .radius = edge / 2, .ring = edge * 0.09f, .fill = 0x9cc8ec30});
  // The arcs start 0.05 of a turn apart and sweep 0.054, so they overlap a little and leave no
  // gaps. The last is opaque and leads, as `turn` grows; the twelve cover about 0.6 of the ring.
  for (int i = 0; i < 12; ++i)   // a tail that fades out
    canvas.Draw({.rect = disc,
                 .radius = edge / 2,
                 .from = std::fmod(turn + i * 0.05f, 1.f),
                 .sweep = 0.054f,
                 .ring = edge * 0.09f,
                 .fill = Fade(CYAN, (i + 1) / 12.f)});
  canvas.Icon(Rect::Around(disc.Centre(), std::round(edge * 0.56f)), "boost", 0xffffffff, turn);
}

// Things

static Colour RarityColour(int rarity) { return RARITY[std::clamp(rarity, 0, int(std::size(RARITY)) - 1)]; }

void DrawSlotFace(Canvas& canvas, const Rect& rect, int rarity) {
  // A rarity outside the table gets the colour at its nearer end instead of reading past it.
  const Colour tone = RarityColour(rarity);
  DrawShadow(canvas, rect, RADIUS, 5, 2);
  canvas.Draw({.rect = rect, .radius = RADIUS, .border = 1.5f, .fill = {0x132436ff, Fade(tone, 0.55f)}, .edge = tone});
  // The same shape again, from clear to dark: it dims the foot of the slot, where DrawSlot writes
  // the count.
  canvas.Draw({.rect = rect, .radius = RADIUS, .border = 1.5f, .fill = {0x0a172400, 0x0a172460}, .edge = tone});
}

void DrawSlot(Canvas& canvas, const Rect& rect, const std::string& icon, int rarity, const std::string& count) {
  DrawSlotFace(canvas, rect, rarity);
  IconIn(canvas, rect, icon, 0.8f);
  if (!count.empty())
    canvas.Text({rect.x, rect.y + rect.h - 20, rect.w - 6, 18}, count, {14, TEXT, true, 0x07111ce0, Align::Right});
}

void DrawRedDot(Canvas& canvas, vec2 centre, int count) {
  const std::string text = count > 99 ? "99+" : std::to_string(count);
  // Zero means a bare dot of 12. With a number the width follows the text but isn't less than the
  // height, so one digit sits in a circle: "5" needs 16 and gets 18, "42" gets 23 and "99+" gets
  // 30.
  const float height = count ? 18 : 12, width = count ? std::max(height, 9 + text.size() * 7.f) : height;
  const Rect dot = Rect::Around(centre, width, height);
  canvas.Draw(
      {.rect = dot, .radius = height / 2, .border = 1.5f, .fill = {0xff7a66ff, 0xe0303aff}, .edge = 0xfff0eaff});
  if (count) canvas.Text(dot, text, {11, TEXT, true, 0, Align::Centre});
}

void DrawStars(Canvas& canvas, const Rect& rect, int count, int of) {
  constexpr float kStep = 0.92f;   // of a star's width: their points nearly touch
  // A row is 1 + 0.92 * (of - 1) star widths long. Five stars in 117 by 30 give 117 / 4.68 = 25,
  // less than the height, so each is 25 wide; the last starts at 92 and ends at 117.
  const float edge = std::min(rect.h, rect.w / (1 + kStep * (of - 1))), top = rect.Centre().y - edge / 2;
  for (int i = 0; i < of; ++i) canvas.Icon({rect.x + i * edge * kStep, top, edge, edge}, i < count ? "star" : "nostar");
}

void DrawCurrency(Canvas& canvas, const Rect& rect, const std::string& icon, long long amount) {
  canvas.Draw({.rect = rect, .radius = rect.h / 2, .border = 1, .fill = {0x07111cb8, 0x0d2033c8}, .edge = LINE});
  canvas.Icon(Rect::Around({rect.x + rect.h / 2, rect.Centre().y}, rect.h - 4), icon);
  // Icon and plus each take a square as high as the bar, and the amount ends 2 before the plus: in
  // 160 by 32 it runs from 32 to 126.
  canvas.Text({rect.x + rect.h, rect.y, rect.w - rect.h * 2 - 2, rect.h}, GroupedNumber(amount),
              LABEL.At(Align::Right));
  const vec2 plus(rect.x + rect.w - rect.h / 2, rect.Centre().y);
  canvas.Draw({.rect = Rect::Around(plus, rect.h - 10), .radius = rect.h, .fill = {GOOD, GOOD_LOW}});
  canvas.Line(plus - vec2(4, 0), plus + vec2(4, 0), 2.4f, TEXT);
  canvas.Line(plus - vec2(0, 4), plus + vec2(0, 4), 2.4f, TEXT);
}

// Shared by TagWidth and DrawTag, so that a text is measured in the size and weight in which it is
// drawn.
static constexpr TextStyle kTagText{13, TEXT, true, 0, Align::Centre};

// The 14 are 7 at each end, as DrawTag centres the text.
float TagWidth(const std::string& text) { return TextWidth(text, kTagText) + 14; }

void DrawTag(Canvas& canvas, const Rect& rect, const std::string& text, Paint fill, Colour ink) {
  canvas.Draw({.rect = rect, .radius = 5, .fill = fill});
  canvas.Text(rect, text, kTagText.In(ink));
}

void DrawToast(Canvas& canvas, const Rect& rect, const std::string& icon, const std::string& text, Colour tone) {
  DrawShadow(canvas, rect, 20, 10, 4);
  canvas.Draw(
      {.rect = rect, .radius = 20, .border = 1.2f, .fill = {0x10243af0, 0x081422f0}, .edge = Fade(tone, 0.75f)});
  canvas.Icon(Rect::Around({rect.x + 26, rect.Centre().y}, 24), icon);
  canvas.Text({rect.x + 48, rect.y, rect.w, rect.h}, text, LABEL);
}

}
