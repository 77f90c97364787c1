// Draws each kind of face, and decides by a sprite's name which one it gets.
#include "engine/widgets/skin_faces.h"

#include <cmath>
#include <unordered_map>

#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/view/brushes/lettering.h"
#include "engine/view/icons.h"

using namespace view;
namespace style = view::theme;

// A template or code that darkens a button wants it to look out of use.
ButtonState FaceWork::Button() const {
  const Colour4& tint = state.tint;
  // White adds up to 3. A grey of 0.35 gives 1.05 and looks disabled, one of 0.5 gives 1.5 and
  // keeps its state.
  if (tint.r + tint.g + tint.b < 1.2f) return ButtonState::Disabled;
  // The cast needs both enums to list their states in the same order.
  return static_cast<ButtonState>(state.button);
}
int FaceWork::Number() const { return ParseOrZero(detail); }
Colour FaceWork::Tone() const {
  if (detail == "ally") return style::ALLY;
  if (detail == "enemy") return style::ENEMY;
  // Numbers beyond the table take its nearest end: 7 is drawn as 4.
  return style::RARITY[std::clamp(Number(), 0, 4)];
}

static std::string IconFor(std::string_view name) {
  // Without the game's translation the name itself serves as the icon's name.
  return gPictureWords.icon ? gPictureWords.icon(name) : std::string(name);
}

namespace {

Rect SquareAtLeft(const Rect& rect) {   // a square has no text beside it: there it stands in the middle
  // In a rect of 200 by 30 the box is 24 wide and touches the left side; in one of 30 by 30 it is
  // centred.
  const float edge = std::min(24.f, rect.h);
  if (rect.w < 1.5f * rect.h) return Rect::Around(rect.Centre(), edge);
  return Rect::Around({rect.x + edge / 2, rect.Centre().y}, edge);
}
// Only the height shrinks: an area 28 high gets a groove of 10 in its middle, one of 12 or less is
// used as it is.
Rect Groove(const Rect& rect) { return rect.h > 12 ? Rect::Around(rect.Centre(), rect.w, 10) : rect; }

// Grounds
void Nothing(const FaceWork&) {}
void GlassPanel(const FaceWork& work) { DrawPanel(work.canvas, work.rect, std::min(14.f, work.rect.h / 4)); }
void Sheet(const FaceWork& work) {
  DrawSheet(work.canvas, work.rect);
  // The line keeps 40 free on each side, so a sheet 600 wide gets one of 520.
  if (work.detail == "title") DrawDivider(work.canvas, {work.rect.x + 40, work.rect.y + 51, work.rect.w - 80, 1.5f});
}
void Popup(const FaceWork& work) {
  // The shade takes no rect and has to come first, or it would darken the sheet too.
  DrawShade(work.canvas);
  Sheet(work);
}
void Mask(const FaceWork& work) {   // "mask/10" has round corners; "mask/dark" leaves hardly a trace of what is below
  const float strength = work.detail == "dark" ? 0.92f : 0.55f;
  work.canvas.Draw({.rect = work.rect, .radius = float(work.Number()), .fill = Fade(0x03080eff, strength)});
}
void Page(const FaceWork& work) {
  // Reaches 400 beyond the page on both sides, so that the band doesn't end where the page does on
  // a wider screen. Its height stays 64 whatever the page's.
  const Rect head{work.rect.x - 400, work.rect.y, work.rect.w + 800, 64};
  work.canvas.Draw({.rect = head, .fill = {0x07111cd8, 0x0b1826a0}});
  work.canvas.Draw({.rect = {head.x, head.y + 64, head.w, 1}, .fill = style::LINE});
}
void HeadShade(const FaceWork& work) { work.canvas.Draw({.rect = work.rect, .fill = {0x050c16b0, 0x050c1600}}); }
void SideShade(const FaceWork& work) {   // from the left, so that texts can be read on a bright picture
  work.canvas.Draw({.rect = work.rect, .radius = float(work.Number()), .fill = {0x050c16c8, 0x050c1600, true}});
}
void FootShade(const FaceWork& work) {   // "footshade/12" has round corners, and so has "sideshade/12"
  work.canvas.Draw({.rect = work.rect, .radius = float(work.Number()), .fill = {0x050c1600, 0x050c16d8}});
}
void Pill(const FaceWork& work) {
  work.canvas.Draw({.rect = work.rect,
                    .radius = work.rect.h / 2,
                    .border = 1,
                    .fill = {0x07111cb8, 0x0d2033c8},
                    .edge = style::LINE});
}
void RowFace(const FaceWork& work) {
  if (work.detail == "own") {
    work.canvas.Draw({.rect = work.rect,
                      .radius = style::RADIUS,
                      .border = 1.5f,
                      .fill = {0xffcf5c48, 0xffcf5c20},
                      .edge = style::GOLD});
    return;
  }
  work.canvas.Draw({.rect = work.rect, .radius = 8, .border = 1, .fill = {0x1b355070, 0x13263970}, .edge = 0x9cc8ec20});
}
void Underline(const FaceWork& work) {
  work.canvas.Draw({.rect = {work.rect.x, work.rect.y + work.rect.h - 1, work.rect.w, 1}, .fill = style::LINE});
}
void Window(const FaceWork& work) {   // stands at an edge of the screen, as high as that
  const Rect& rect = work.rect;
  // A negative inset widens the rect, here only sideways: above and below, the window ends with
  // the screen.
  work.canvas.Draw({.rect = rect.Inset(-14, 0), .soft = 28, .fill = style::SHADOW});
  work.canvas.Draw({.rect = rect, .fill = {0x10243af4, 0x0a1726f8}});
  // The bright line marks the side that faces the screen: its left if the window starts beyond 10,
  // otherwise its right.
  work.canvas.Draw(
      {.rect = {rect.x > 10 ? rect.x : rect.x + rect.w - 1, rect.y, 1, rect.h}, .fill = style::LINE_STRONG});
}
void Shelf(const FaceWork& work) {
  work.canvas.Draw({.rect = work.rect.Moved(0, 7), .radius = 5, .soft = 10, .fill = style::SHADOW});
  work.canvas.Draw({.rect = work.rect, .radius = 5, .border = 1, .fill = {0x5d87a8ff, 0x1f3d57ff}, .edge = 0xbfe0f880});
}
void PanelHead(const FaceWork& work) {
  // One unit is left free all round, so that the rim of the panel below stays visible.
  work.canvas.Draw(
      {.rect = work.rect.Inset(1), .radius = 13, .fill = {Fade(work.Tone(), 0.42f), Fade(work.Tone(), 0.10f)}});
}
void Price(const FaceWork& work) {
  work.canvas.Draw({.rect = work.rect,
                    .radius = 8,
                    .border = 1,
                    .fill = {style::RAISED, style::RAISED_LOW},
                    .edge = style::LINE_STRONG});
  if (!work.detail.empty())
    work.canvas.Icon(Rect::Around({work.rect.x + 22, work.rect.Centre().y}, 24), IconFor(work.detail));
}
void Bubble(const FaceWork& work) {   // what somebody says; "own" is the player
  const bool own = work.detail == "own";
  const Rect& rect = work.rect;
  // The tail is a square turned by an eighth of a circle, centred on the bubble's side. It is
  // drawn first, so that the body covers its inner half and only a point sticks out.
  work.canvas.Draw({.rect = Rect::Around({own ? rect.x + rect.w : rect.x, rect.y + 20}, 12),
                    .radius = 2,
                    .turn = 0.125f,
                    .fill = own ? 0x2984a8ff : 0x20394fff});
  work.canvas.Draw({.rect = rect,
                    .radius = 12,
                    .border = 1,
                    .fill = own ? Paint(0x2f9cc4ff, 0x1c6a8cff) : Paint(0x27455fff, 0x1a3046ff),
                    .edge = 0xffffff20});
}
void Words(const FaceWork& work) {   // in place of a picture of letters, on a button
  // Letters shrink only on low buttons: a height of 30 gives 18, and from 35 on it stays 21.
  const TextStyle text{std::min(21.f, work.rect.h * 0.6f), style::GOLD_INK, true};
  work.canvas.Text(work.rect, work.detail, text.At(Align::Centre));
}
void Letters(const FaceWork& work) {   // the same as a title on a poster
  const view::Lettering text = view::FitLettering(Localise(work.detail), {work.rect.w, work.rect.h});
  Rect place = work.rect;
  // Top cuts a strip off `place` itself, which centres the text: with 110 of height and 80 of
  // text, 15 go.
  place.Top((place.h - text.Height()) / 2);
  view::DrawLettering(work.canvas, place, text, view::Metal::GOLD, Align::Centre);
}
void SideOn(const FaceWork& work) {
  work.canvas.Draw({.rect = work.rect,
                    .radius = style::RADIUS,
                    .border = 1,
                    .fill = {style::CYAN, style::CYAN_LOW},
                    .edge = 0xd0f6ffb0});
}
void Divider(const FaceWork& work) {   // "divider/gold" is a way that is taken
  // A gold one keeps its full length, even upright, so that pieces laid end to end join up.
  if (work.detail == "gold") return work.canvas.Draw({.rect = work.rect, .fill = style::GOLD});
  const float ends = work.rect.h > work.rect.w ? std::min(work.rect.h * 0.15f, 12.f) : 0;   // an upright one is shorter
  work.canvas.Draw({.rect = work.rect.Inset(0, ends), .fill = style::LINE});
}
void Glow(const FaceWork& work) {
  // From the outside in: ring 3 lies 6 out at a strength of 0.11, ring 1 lies 2 out at 0.37, so
  // the light fades outwards.
  for (const int step : {3, 2, 1})   // what it frames stays clear
    work.canvas.Draw({.rect = work.rect.Inset(-2.f * step),
                      .radius = style::RADIUS + 2.f * step,
                      .border = 2.5f,
                      .fill = 0,
                      .edge = Fade(style::GOLD, 0.5f - 0.13f * step)});
  work.canvas.Draw({.rect = work.rect, .radius = style::RADIUS, .border = 3, .fill = 0, .edge = style::GOLD});
}

// Buttons
void WithIcon(const FaceWork& work) {
  // Most button sprites can do without a detail, and then the face stays bare.
  if (!work.detail.empty())
    work.canvas.Icon(Rect::Around({work.rect.x + 28, work.rect.Centre().y}, 26), IconFor(work.detail));
}
void Primary(const FaceWork& work) {
  DrawButtonFace(work.canvas, work.rect, ButtonKind::Primary, work.Button());
  WithIcon(work);
}
void Secondary(const FaceWork& work) {
  DrawButtonFace(work.canvas, work.rect, ButtonKind::Secondary, work.Button());
  WithIcon(work);
}
void Danger(const FaceWork& work) {
  DrawButtonFace(work.canvas, work.rect, ButtonKind::Danger, work.Button());
  WithIcon(work);
}
void Start(const FaceWork& work) { DrawStartFace(work.canvas, work.rect, work.Button()); }
// "right" of "arrow/right"; empty: another icon
std::string_view WayOf(std::string_view icon) {
  constexpr std::string_view kArrow = "arrow/";
  // An empty result also stands for "no arrow", so callers can test it alone. The view points into
  // the text passed in, which must outlive it.
  return icon.starts_with(kArrow) ? icon.substr(kArrow.size()) : std::string_view();
}
void DrawArrow(const FaceWork& work, std::string_view way, float edge, Colour tint) {
  // One icon serves all four ways. Turns are parts of a full circle, and "down", like an unknown
  // word, leaves it as it is.
  const float turn = way == "right" ? 0.75f : way == "left" ? 0.25f : way == "up" ? 0.5f : 0;
  work.canvas.Icon(Rect::Around(work.rect.Centre(), std::round(edge)), "down", tint, turn);
}
void Round(const FaceWork& work) {
  const Rect disc = Rect::Around(work.rect.Centre(), std::min(work.rect.w, work.rect.h));
  const std::string_view way = WayOf(work.detail);
  // For an arrow the button is drawn without an icon, and the turned one goes on top: on a disc of
  // 58 it is 35 wide.
  DrawRoundButton(work.canvas, disc, way.empty() ? IconFor(work.detail) : "", work.Button());
  if (!way.empty()) DrawArrow(work, way, disc.w * 0.6f, 0xffffffff);
}
void Ribbon(const FaceWork& work) {   // a blue band with folded ends
  const Rect& band = work.rect;
  // The ends come before the band, which hides their inner part. Each is 44 wide and centred 6
  // beyond the band, so 28 stick out and 16 lie beneath; `side` also mirrors the slant.
  for (const float side : {-1.f, 1.f})
    work.canvas.Draw({.rect = Rect::Around(band.Centre() + vec2(side * (band.w / 2 + 6), 7), 44, 28),
                      .radius = 2,
                      .skew = side * 0.3f,
                      .fill = {0x17406bff, 0x0c2440ff}});
  work.canvas.Draw({.rect = band, .radius = 3, .border = 1, .fill = {0x2f74b4ff, 0x1b4a7eff}, .edge = 0xbfe0ff90});
}
void IconKey(const FaceWork& work) {
  // Works as in Round, but the shape is the whole rect, and the arrow goes by its shorter side.
  const std::string_view way = WayOf(work.detail);
  DrawIconButton(work.canvas, work.rect, way.empty() ? IconFor(work.detail) : "", false, work.Button());
  if (!way.empty()) DrawArrow(work, way, std::min(work.rect.w, work.rect.h) * 0.6f, 0xffffffff);
}
void Entry(const FaceWork& work) {
  // Pressed, the icon shrinks around the same point, 27 below the top, so it seems to give way
  // without shifting.
  const float grown = work.state.button == Button::State::Pressed ? 44 : 48;
  work.canvas.Icon(Rect::Around({work.rect.Centre().x, work.rect.y + 27}, grown), IconFor(work.detail));
}
void Close(const FaceWork& work) {
  // Any state but Normal takes the stronger ink, Disabled included.
  const Colour ink = work.state.button == Button::State::Normal ? style::TEXT_SOFT : style::TEXT;
  work.canvas.Icon(Rect::Around(work.rect.Centre(), 18), "cross", ink);
}
void Back(const FaceWork& work) { DrawIconButton(work.canvas, work.rect, "back", false, work.Button()); }
void Add(const FaceWork& work) {
  // The disc has a fixed size: in the usual 34 by 34 it leaves 5 on each side, which belong to the
  // button but stay clear.
  const Rect disc = Rect::Around(work.rect.Centre(), 24);
  const vec2 c = disc.Centre();
  work.canvas.Draw({.rect = disc, .radius = 12, .fill = {style::GOOD, style::GOOD_LOW}});
  work.canvas.Line(c - vec2(4, 0), c + vec2(4, 0), 2.4f, style::TEXT);
  work.canvas.Line(c - vec2(0, 4), c + vec2(0, 4), 2.4f, style::TEXT);
}
void Tabs(const FaceWork& work) { DrawTabsFace(work.canvas, work.rect); }
void TabOn(const FaceWork& work) { DrawTabFace(work.canvas, work.rect); }

// Values
void Check(const FaceWork& work) { DrawCheckBox(work.canvas, SquareAtLeft(work.rect), false); }
void CheckOn(const FaceWork& work) { DrawCheckBox(work.canvas, SquareAtLeft(work.rect), true); }
void Radio(const FaceWork& work) { DrawRadio(work.canvas, SquareAtLeft(work.rect), false); }
void RadioOn(const FaceWork& work) { DrawRadio(work.canvas, SquareAtLeft(work.rect), true); }
// The toggle keeps to the right end and its own size, which leaves the rest of a wide rect to a
// caption. At the face's usual 58 by 28 it fills the rect exactly.
Rect SwitchPart(const Rect& rect) { return {rect.x + rect.w - 58, rect.Centre().y - 14, 58, 28}; }
void Switch(const FaceWork& work) { DrawToggle(work.canvas, SwitchPart(work.rect), false); }
void SwitchOn(const FaceWork& work) { DrawToggle(work.canvas, SwitchPart(work.rect), true); }
// Uses the same Groove as Fill, so that a fill laid over it with the same rect covers it exactly.
void GrooveFace(const FaceWork& work) { DrawBar(work.canvas, Groove(work.rect), 0); }
void Fill(const FaceWork& work) {
  const Rect groove = Groove(work.rect);
  // Any other detail, or none, gives cyan.
  const Paint paint = work.detail == "gold"   ? Paint(style::GOLD, style::GOLD_LOW)
                      : work.detail == "good" ? Paint(style::GOOD, style::GOOD_LOW)
                      : work.detail == "bad"  ? Paint(style::BAD, style::BAD_LOW)
                                              : Paint(style::CYAN, style::CYAN_LOW);
  DrawBar(work.canvas, groove, work.state.fill, paint);
}
void Thumb(const FaceWork& work) {
  // The size is fixed, so a larger rect gives the finger more room without a larger knob.
  const Rect disc = Rect::Around(work.rect.Centre(), 26);
  work.canvas.Draw({.rect = disc.Moved(0, 2), .radius = 13, .soft = 6, .fill = style::SHADOW});
  work.canvas.Draw({.rect = disc, .radius = 13, .border = 2, .fill = {0xffffffff, 0xd6e4eeff}, .edge = style::CYAN});
}
void Field(const FaceWork& work) { DrawFieldFace(work.canvas, work.rect, work.state.button == Button::State::Pressed); }
void Choice(const FaceWork& work) { DrawDropDownFace(work.canvas, work.rect, work.detail == "open"); }
void ListFace(const FaceWork& work) { DrawListFace(work.canvas, work.rect); }
void ListRow(const FaceWork& work) { DrawListRow(work.canvas, work.rect); }
void ScrollThumb(const FaceWork& work) { DrawScrollBar(work.canvas, work.rect, 0, 1); }

// Things
void Money(const FaceWork& work) {
  Pill(work);
  work.canvas.Icon(Rect::Around({work.rect.x + 18, work.rect.Centre().y}, 26), IconFor(work.detail));
  // Lends Add a rect of its own at the right end: in a money field 148 wide it starts at 114. The
  // plus is only drawn here; Add doesn't look at the detail passed along.
  Add({work.canvas, {work.rect.x + work.rect.w - 34, work.rect.y, 34, work.rect.h}, work.detail, work.state});
}
// The number picks one of five looks, and what lies outside 0 to 4 takes the nearest.
void SlotFace(const FaceWork& work) { DrawSlotFace(work.canvas, work.rect, std::clamp(work.Number(), 0, 4)); }
void Dot(const FaceWork& work) { DrawRedDot(work.canvas, work.rect.Centre(), 0); }
void Light(const FaceWork& work) {   // of a server, a friend: its colour tells the state
  const Rect disc = Rect::Around(work.rect.Centre(), std::min(work.rect.w, work.rect.h));
  // The halo reaches 2 beyond the disc and has to be drawn first, or it would veil it.
  work.canvas.Draw({.rect = disc.Inset(-2), .radius = disc.w, .soft = 6, .fill = Fade(work.Tint(), 0.5f)});
  work.canvas.Draw({.rect = disc, .radius = disc.w / 2, .fill = work.Tint()});
}
int PlacesFor(int stars) { return std::max(stars, 5); }   // the few that rise higher show all they have
void Stars(const FaceWork& work) { DrawStars(work.canvas, work.rect, work.Number(), PlacesFor(work.Number())); }
// Counts its places as Stars does for the same number, so that with the same rect and detail the
// lit stars fall on their places.
void StarPlaces(const FaceWork& work) { DrawStars(work.canvas, work.rect, 0, PlacesFor(work.Number())); }
void StarRow(const FaceWork& work) {   // as many as fit, all lit; those of the first kind stand farther apart
  const float apart = work.Number() == 1 ? 19 / 17.f : 1;
  // Rounds to the nearest count, at least one. In a rect of 95 by 17 a star of kind 1 takes 19,
  // which gives 5; the other kinds take 17, and 5.6 becomes 6.
  const int count = std::max(1, int(work.rect.w / (work.rect.h * apart) + 0.5f));
  DrawStars(work.canvas, work.rect, count, count);
}
void Arrow(const FaceWork& work) { DrawArrow(work, work.detail, std::min(work.rect.w, work.rect.h), work.Tint()); }
void Signal(const FaceWork& work) {   // the strength of a connection in three bars
  // Numbers repeat in threes: 1 and 4 light one bar, 3 and 6 all three. 0 gives (0 - 1) % 3 + 1 =
  // 0 and lights none.
  const int lit = (work.Number() - 1) % 3 + 1;
  const Colour tone = lit == 1 ? style::BAD : lit == 2 ? style::GOLD : style::GOOD;
  // With a fifth of the width for each bar, they start at 0.5, 2 and 3.5 widths, which leaves half
  // a width between them and at both sides.
  const float width = work.rect.w / 5;
  for (int i = 0; i < 3; ++i) {
    // The bars take 0.4, 0.65 and 0.9 of the height and stand on the lower edge.
    const float height = work.rect.h * (0.4f + 0.25f * i);
    work.canvas.Draw(
        {.rect = {work.rect.x + width * (0.5f + 1.5f * i), work.rect.y + work.rect.h - height, width, height},
         .radius = 2,
         .fill = i < lit ? tone : 0x7c93a860});
  }
}
void Digits(const FaceWork& work) {
  const TextStyle text{work.rect.h * 0.8f, style::GOLD, true, style::INK};
  // The detail is the text itself, drawn as it stands, without IconFor or Localise.
  work.canvas.Text(work.rect, work.detail, text.At(Align::Centre));
}
void Empty(const FaceWork& work) {   // faint, on a disc: there is nothing yet
  const Rect disc = Rect::Around(work.rect.Centre(), std::min(work.rect.w, work.rect.h));
  work.canvas.Draw({.rect = disc, .radius = disc.w, .border = 1.5f, .fill = 0x9cc8ec14, .edge = style::LINE});
  // The inset takes 22% on each side, so the icon fills 56% of the disc.
  work.canvas.Icon(disc.Inset(disc.w * 0.22f), IconFor(work.detail), 0xffffff90);
}
void Tag(const FaceWork& work) {
  const Colour tone = work.detail.empty() ? style::GOLD : style::RARITY[std::clamp(work.Number(), 0, 4)];
  // An opaque dark ground comes first, because the rarity's colour fades to three quarters below
  // and would let the picture behind shine through.
  work.canvas.Draw({.rect = work.rect, .radius = 5, .fill = style::INK});
  work.canvas.Draw(
      {.rect = work.rect, .radius = 5, .fill = {tone, work.detail.empty() ? style::GOLD_LOW : Fade(tone, 0.75f)}});
}
void Toast(const FaceWork& work) { DrawToast(work.canvas, work.rect, IconFor(work.detail), "", work.Tint()); }
void Icon(const FaceWork& work) {
  const float edge = std::round(std::min(work.rect.w, work.rect.h));
  // The detail is taken as the icon's final name: for a name without a face, MadeFace has already
  // asked IconFor. The edge is rounded to whole pixels.
  work.canvas.Icon(Rect::Around(work.rect.Centre(), edge), work.detail, work.Tint());
}

void Blueprint(const FaceWork& work) {   // the ground of what is still being built
  const Rect& rect = work.rect;
  work.canvas.Draw({.rect = rect, .fill = {0x163a5eff, 0x08192dff}});
  constexpr float STEP = 32;
  // Lines are counted from the middle outwards, so that the grid stays centred at any size: 200
  // across give 3 on each side, 7 in all.
  const int across = int(rect.w / 2 / STEP), down = int(rect.h / 2 / STEP);
  // Each fourth line from the middle is stronger, to the left as well, since -4 % 4 is 0 too.
  const auto tone = [](int i) { return Colour(i % 4 ? 0x8fc4ec14 : 0x8fc4ec30); };
  for (int i = -across; i <= across; ++i)
    work.canvas.Draw({.rect = {rect.Centre().x + i * STEP, rect.y, 1, rect.h}, .fill = tone(i)});
  for (int i = -down; i <= down; ++i)
    work.canvas.Draw({.rect = {rect.x, rect.Centre().y + i * STEP, rect.w, 1}, .fill = tone(i)});
}
void GlowRing(const FaceWork& work) {   // round what is chosen on a map
  const Rect ring = Rect::Around(work.rect.Centre(), std::min(work.rect.w, work.rect.h));
  work.canvas.Draw({.rect = ring, .radius = ring.w / 2, .soft = 10, .fill = Fade(style::GOLD, 0.3f)});
  // The ring lies 4 inside the glow, and its empty fill leaves what is chosen visible.
  work.canvas.Draw({.rect = ring.Inset(4, 4), .radius = ring.w / 2 - 4, .border = 3, .fill = 0, .edge = style::GOLD});
}

// Building this table enters its faces in the common list; nothing here reads kControls itself. An
// entry holds the word before the slash, the drawing function and the usual size in units. The
// `true` of "signal" means that it needs a detail: the bare word doesn't match and goes on to the
// other lookups.
const Faces kControls{
    {"blueprint", Blueprint},
    {"glowring", GlowRing},
    {"art", Icon, {58, 58}},   // "art/career_stage_1": an icon whose name has other meanings, too
    {"panel", GlassPanel},
    {"sheet", Sheet},
    {"popup", Popup},
    {"mask", Mask},
    {"page", Page},
    {"headshade", HeadShade},
    {"footshade", FootShade},
    {"sideshade", SideShade},
    {"pill", Pill},
    {"rowface", RowFace},
    {"divider", Divider},
    {"glow", Glow},
    {"none", Nothing},
    {"plain", Nothing},
    {"plainOn", Nothing},
    {"link", Nothing},
    {"tab", Nothing},
    {"primary", Primary, {160, 46}},
    {"secondary", Secondary, {160, 46}},
    {"danger", Danger, {160, 46}},
    {"start", Start, {292, 106}},
    {"round", Round, {58, 58}},
    {"disc", Round, {40, 40}},
    {"ribbon", Ribbon, {260, 32}},
    {"icon", IconKey, {46, 46}},
    {"entry", Entry, {92, 74}},
    {"close", Close, {44, 44}},
    {"back", Back, {56, 40}},
    {"add", Add, {34, 34}},
    {"tabs", Tabs},
    {"tabOn", TabOn},
    {"check", Check, {24, 24}},
    {"checkOn", CheckOn, {24, 24}},
    {"radio", Radio, {24, 24}},
    {"radioOn", RadioOn, {24, 24}},
    {"switch", Switch, {58, 28}},
    {"switchOn", SwitchOn, {58, 28}},
    {"groove", GrooveFace},
    {"fill", Fill},
    {"thumb", Thumb, {28, 28}},
    {"field", Field},
    {"choice", Choice},
    {"list", ListFace},
    {"listrow", ListRow},
    {"scrollbar", ScrollThumb},
    {"money", Money, {148, 34}},
    {"underline", Underline},
    {"window", Window},
    {"shelf", Shelf},
    {"panelhead", PanelHead},
    {"price", Price, {196, 38}},
    {"bubble", Bubble},
    {"words", Words, {180, 40}},
    {"letters", Letters, {320, 110}},
    {"side", Nothing},
    {"sideOn", SideOn},
    {"slot", SlotFace, {68, 68}},
    {"dot", Dot, {18, 18}},
    {"light", Light, {10, 10}},
    {"stars", Stars, {100, 20}},
    {"starplaces", StarPlaces, {100, 20}},
    {"starrow", StarRow, {95, 19}},
    {"tag", Tag, {50, 22}},
    {"digits", Digits, {24, 30}},
    {"arrow", Arrow, {24, 24}},
    {"signal", Signal, {30, 24}, true},
    {"empty", Empty, {92, 92}},
    {"toast", Toast, {260, 40}},
    {"ontile", Icon, {92, 92}},   // what stands on a tile of a board
};

}

static List<NamedFace>& KnownFaces() {
  // Lives inside the function so that it exists at the first call: tables in different source
  // files are built before main in no fixed order.
  static List<NamedFace> faces;
  return faces;
}
// Entries are appended and the search takes the first match, so of two tables with the same word
// the one built earlier wins.
Faces::Faces(std::initializer_list<NamedFace> faces) { KnownFaces().insert(KnownFaces().end(), faces); }

// "badge/3": the face and its detail; none: no face has that word.
static std::optional<Face> WrittenFace(std::string_view name) {
  // Without a slash this is the length of the name, so the whole name is the word. Only the first
  // slash divides: "art/a/b" has the detail "a/b".
  const std::size_t slash = std::min(name.find('/'), name.size());
  for (const NamedFace& face : KnownFaces())
    if (face.word == name.substr(0, slash) && !(face.isNumbered && slash == name.size()))
      return Face{face.draw, face.size, std::string(name.substr(std::min(slash + 1, name.size())))};
  return std::nullopt;
}

// Another name to look up in its place; empty: there is none.
static std::string InFamily(std::string_view name) {
  // The templates' answer goes before the game's family. One that repeats the name is passed over,
  // or FaceNamed would look up the same name without end.
  if (gSpriteFace)
    if (std::string face = gSpriteFace(name); !face.empty() && face != name) return face;
  return gPictureWords.family ? gPictureWords.family(name) : "";
}

static Face MadeFace(std::string_view name) {
  // An empty name is read as "none", which draws nothing, instead of ending as an icon below.
  if (const auto face = WrittenFace(name.empty() ? "none" : name)) return *face;
  // The game may write the name as a face with a detail; if no known face has that word, the
  // search goes on to the icon.
  if (gPictureWords.face)
    if (const auto face = WrittenFace(gPictureWords.face(name))) return *face;
  // A name that is itself an icon is kept, any other goes through IconFor. So there is always a
  // face, of 40 by 40.
  return {Icon, {40, 40}, HasIcon(name) ? std::string(name) : IconFor(name)};
}

namespace {
// With `is_transparent` here and in std::equal_to<>, the map can be searched by a string_view,
// without building a string at each lookup.
struct NameHash {
  using is_transparent = void;
  std::size_t operator()(std::string_view name) const { return std::hash<std::string_view>()(name); }
};
}

const Face& FaceNamed(std::string_view name) {
  // Answers are kept for the whole run. The hooks that InFamily and MadeFace ask must be set
  // before a name is first looked up, since a later change doesn't reach it.
  static std::unordered_map<std::string, Face, NameHash, std::equal_to<>> known;
  const auto entry = known.find(name);
  if (entry != known.end()) return entry->second;
  const std::string other = InFamily(name);
  // Another name is followed until one has no further name, and each on the way is kept under its
  // own entry. Names must not lead round in a circle, or this wouldn't end. The references handed
  // out stay valid while the map grows, because unordered_map doesn't move its elements.
  return known[std::string(name)] = other.empty() ? MadeFace(name) : FaceNamed(other);
}
