// Draws each kind of face, and decides by a sprite's name which one it gets.
#include "engine/widgets/skin_faces.h"

#include <cmath>
#include <unordered_map>

#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/view/art/honours.h"
#include "engine/view/art/lettering.h"
#include "engine/view/art/posters.h"
#include "engine/view/art/scenes.h"
#include "engine/widgets/skin_names.h"

using namespace view;
namespace style = view::theme;

// A template or code that darkens a button wants it to look out of use.
ButtonState FaceWork::Button() const {
  const Colour4& tint = state.tint;
  if (tint.r + tint.g + tint.b < 1.2f) return ButtonState::Disabled;
  return static_cast<ButtonState>(state.button);
}

namespace {

int Number(const FaceWork& work) { return ParseOrZero(work.detail); }
Rect SquareAtLeft(const Rect& rect) {
  const float edge = std::min(24.f, rect.h);
  return Rect::Around({rect.x + edge / 2, rect.Centre().y}, edge);
}
Rect Groove(const Rect& rect) { return rect.h > 12 ? Rect::Around(rect.Centre(), rect.w, 10) : rect; }

// Grounds
void Nothing(const FaceWork&) {}
void GlassPanel(const FaceWork& work) { DrawPanel(work.canvas, work.rect, std::min(14.f, work.rect.h / 4)); }
void Sheet(const FaceWork& work) {
  DrawSheet(work.canvas, work.rect);
  if (work.detail == "title") DrawDivider(work.canvas, {work.rect.x + 40, work.rect.y + 51, work.rect.w - 80, 1.5f});
}
void Popup(const FaceWork& work) {
  DrawShade(work.canvas);
  Sheet(work);
}
void Mask(const FaceWork& work) {   // "mask/10" has round corners; "mask/dark" leaves hardly a trace of what is below
  const float strength = work.detail == "dark" ? 0.92f : 0.55f;
  work.canvas.Draw({.rect = work.rect, .radius = float(Number(work)), .fill = Fade(0x03080eff, strength)});
}
void Page(const FaceWork& work) {
  const Rect head{work.rect.x - 400, work.rect.y, work.rect.w + 800, 64};
  work.canvas.Draw({.rect = head, .fill = {0x07111cd8, 0x0b1826a0}});
  work.canvas.Draw({.rect = {head.x, head.y + 64, head.w, 1}, .fill = style::LINE});
}
void HeadShade(const FaceWork& work) { work.canvas.Draw({.rect = work.rect, .fill = {0x050c16b0, 0x050c1600}}); }
void SideShade(const FaceWork& work) {   // from the left, so that texts can be read on a bright picture
  work.canvas.Draw({.rect = work.rect, .fill = {0x050c16c8, 0x050c1600, true}});
}
void FootShade(const FaceWork& work) {   // "footshade/12" has round corners
  work.canvas.Draw({.rect = work.rect, .radius = float(Number(work)), .fill = {0x050c1600, 0x050c16d8}});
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
  work.canvas.Draw({.rect = rect.Inset(-14, 0), .soft = 28, .fill = style::SHADOW});
  work.canvas.Draw({.rect = rect, .fill = {0x10243af4, 0x0a1726f8}});
  work.canvas.Draw(
      {.rect = {rect.x > 10 ? rect.x : rect.x + rect.w - 1, rect.y, 1, rect.h}, .fill = style::LINE_STRONG});
}
void Shelf(const FaceWork& work) {
  work.canvas.Draw({.rect = work.rect.Moved(0, 7), .radius = 5, .soft = 10, .fill = style::SHADOW});
  work.canvas.Draw({.rect = work.rect, .radius = 5, .border = 1, .fill = {0x5d87a8ff, 0x1f3d57ff}, .edge = 0xbfe0f880});
}
Colour Tone(const FaceWork& work) {
  if (work.detail == "ally") return style::ALLY;
  if (work.detail == "enemy") return style::ENEMY;
  return style::RARITY[std::clamp(Number(work), 0, 4)];
}
void PanelHead(const FaceWork& work) {
  work.canvas.Draw(
      {.rect = work.rect.Inset(1), .radius = 13, .fill = {Fade(Tone(work), 0.42f), Fade(Tone(work), 0.10f)}});
}
void ShipCard(const FaceWork& work) {   // the ship's picture covers all but the lowest 50
  const Rect& rect = work.rect;
  work.canvas.Draw({.rect = rect.Moved(0, 4), .radius = style::RADIUS, .soft = 8, .fill = style::SHADOW});
  work.canvas.Draw(
      {.rect = rect, .radius = style::RADIUS, .border = 2, .fill = {0x14273aff, 0x0b1826ff}, .edge = Tone(work)});
  work.canvas.Draw({.rect = {rect.x + 2, rect.y + rect.h - 52, rect.w - 4, 50},
                    .radius = style::RADIUS - 2,
                    .fill = {Fade(Tone(work), 0.10f), Fade(Tone(work), 0.42f)}});
}
void GoodsCard(const FaceWork& work) {   // the upper two thirds glow, for the icon
  const Rect& rect = work.rect;
  work.canvas.Draw({.rect = rect,
                    .radius = style::RADIUS,
                    .border = 1.5f,
                    .fill = {0x1a3148ff, 0x0c1a29ff},
                    .edge = Fade(Tone(work), 0.9f)});
  const Rect upper{rect.x + 2, rect.y + 2, rect.w - 4, rect.h * 0.69f};
  work.canvas.Draw(
      {.rect = upper, .radius = style::RADIUS - 2, .fill = {Fade(Tone(work), 0.06f), Fade(Tone(work), 0.38f)}});
  work.canvas.Draw({.rect = Rect::Around(upper.Centre() + vec2(0, 8), std::min(upper.w, upper.h) * 0.62f),
                    .radius = upper.h * 0.31f,
                    .soft = 34,
                    .fill = Fade(Tone(work), 0.5f)});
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
void Discount(const FaceWork& work) {   // wraps round the left edge of a card
  const Rect& rect = work.rect;
  work.canvas.Draw({.rect = {rect.x, rect.y + rect.h - 6, 8, 10}, .radius = 3, .fill = 0x7a1620ff});
  work.canvas.Draw({.rect = rect, .radius = 4, .border = 1, .fill = {style::BAD, style::BAD_LOW}, .edge = 0xffb4a8ff});
}
// Victory: a golden band between wings, wider apart for a long word ("banner/400"). Without them "plain", "bad" for a
// defeat, and "ally" and "enemy" for a fleet's.
void Wings(const FaceWork& work, float apart) {
  constexpr float kSize = 480, kApart = 170;
  const vec2 c = work.rect.Centre() + vec2(0, 8);
  for (const float side : {-1.f, 1.f}) {
    const vec2 middle = c + vec2(side * (apart - kApart) / 2, 0);
    work.canvas.Clip({side < 0 ? middle.x - kSize / 2 : middle.x, middle.y - kSize / 2, kSize / 2, kSize});
    work.canvas.Icon(Rect::Around(middle, kSize), "wings");
    work.canvas.Unclip();
  }
}
void Banner(const FaceWork& work) {
  const bool isOfEnemy = work.detail == "bad" || work.detail == "enemy";
  const Colour tone = isOfEnemy ? style::BAD : work.detail == "ally" ? style::CYAN_LOW : style::GOLD_LOW;
  const vec2 c = work.rect.Centre();
  work.canvas.Draw({.rect = Rect::Around(c, 820, 76), .soft = 60, .fill = Fade(tone, 0.75f)});
  for (const float side : {-1.f, 1.f})
    for (const float y : {-38.f, 38.f})
      work.canvas.Draw(
          {.rect = {side < 0 ? c.x - 420 : c.x, c.y + y, 420, 1.5f},
           .fill = side < 0 ? Paint(Fade(tone, 0), 0xffe6a0ff, true) : Paint(0xffe6a0ff, Fade(tone, 0), true)});
  const int apart = Number(work);
  if (work.detail.empty() || apart > 0) Wings(work, apart > 0 ? float(apart) : 170);
}
void Bubble(const FaceWork& work) {   // what somebody says; "own" is the player
  const bool own = work.detail == "own";
  const Rect& rect = work.rect;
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
void Poster(const FaceWork& work) {   // "poster/pass_1001": key art as the ground of a card
  const vec2 pixels = glm::ceil(vec2(work.rect.w, work.rect.h) * work.canvas.PixelsPerUnit());
  work.canvas.Picture(work.rect, view::PosterPicture(work.detail, pixels), style::RADIUS, work.Tint());
}
void Words(const FaceWork& work) {   // in place of a picture of letters, on a button
  const TextStyle text{std::min(21.f, work.rect.h * 0.6f), style::GOLD_INK, true};
  work.canvas.Text(work.rect, work.detail, text.At(Align::Centre));
}
void Scene(const FaceWork& work) { view::DrawScenery(work.canvas, work.rect, work.detail); }
void Letters(const FaceWork& work) {   // the same as a title on a poster
  const view::Lettering text = view::FitLettering(Localise(work.detail), {work.rect.w, work.rect.h});
  Rect place = work.rect;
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
  if (work.detail == "gold") return work.canvas.Draw({.rect = work.rect, .fill = style::GOLD});
  const bool upright = work.rect.h > work.rect.w;
  work.canvas.Draw({.rect = upright ? work.rect.Inset(0, work.rect.h * 0.15f) : work.rect, .fill = style::LINE});
}
void Glow(const FaceWork& work) {
  for (const int step : {3, 2, 1})   // what it frames stays clear
    work.canvas.Draw({.rect = work.rect.Inset(-2.f * step),
                      .radius = style::RADIUS + 2.f * step,
                      .border = 2.5f,
                      .fill = 0,
                      .edge = Fade(style::GOLD, 0.5f - 0.13f * step)});
  work.canvas.Draw({.rect = work.rect, .radius = style::RADIUS, .border = 3, .fill = 0, .edge = style::GOLD});
}
void Backcloth(const FaceWork& work) {
  const Colour tone = style::COUNTRY[StableNumber(work.detail) % 6];
  const bool isWholeScreen = work.rect.h > 700;
  const float radius = isWholeScreen ? 0 : 12, border = isWholeScreen ? 0 : 1;
  work.canvas.Draw(
      {.rect = work.rect, .radius = radius, .border = border, .fill = {0x1a3148ff, 0x0a1522ff}, .edge = style::LINE});
  work.canvas.Draw({.rect = work.rect, .radius = radius, .fill = {Fade(tone, 0.30f), Fade(tone, 0.02f)}});
  const float edge = std::round(std::min(work.rect.w, work.rect.h) * 0.7f);
  work.canvas.Icon(Rect::Around(work.rect.Centre(), edge), "compass", 0xffffff30);
}

// Buttons
void WithIcon(const FaceWork& work) {
  if (!work.detail.empty())
    work.canvas.Icon(Rect::Around({work.rect.x + 28, work.rect.Centre().y}, 26), IconFor(work.detail));
}
void Primary(const FaceWork& work) {
  DrawButtonFace(work.canvas, work.rect, ButtonKind::Primary, work.Button()), WithIcon(work);
}
void Secondary(const FaceWork& work) {
  DrawButtonFace(work.canvas, work.rect, ButtonKind::Secondary, work.Button()), WithIcon(work);
}
void Danger(const FaceWork& work) {
  DrawButtonFace(work.canvas, work.rect, ButtonKind::Danger, work.Button()), WithIcon(work);
}
void Start(const FaceWork& work) { DrawStartFace(work.canvas, work.rect, work.Button()); }
// "right" of "arrow/right"; empty: another icon
std::string_view WayOf(std::string_view icon) {
  constexpr std::string_view kArrow = "arrow/";
  return icon.starts_with(kArrow) ? icon.substr(kArrow.size()) : std::string_view();
}
void DrawArrow(const FaceWork& work, std::string_view way, float edge, Colour tint) {
  const float turn = way == "right" ? 0.75f : way == "left" ? 0.25f : way == "up" ? 0.5f : 0;
  work.canvas.Icon(Rect::Around(work.rect.Centre(), std::round(edge)), "down", tint, turn);
}
void Round(const FaceWork& work) {
  const Rect disc = Rect::Around(work.rect.Centre(), std::min(work.rect.w, work.rect.h));
  const std::string_view way = WayOf(work.detail);
  DrawRoundButton(work.canvas, disc, way.empty() ? IconFor(work.detail) : "", work.Button());
  if (!way.empty()) DrawArrow(work, way, disc.w * 0.6f, 0xffffffff);
}
void Logo(const FaceWork& work) {   // heavy letters before a compass star; made for 620 x 330
  const vec2 c = work.rect.Centre() + vec2(0, 13);
  work.canvas.Draw({.rect = Rect::Around(c, 340), .radius = 170, .soft = 110, .fill = 0xbfe6ff40});
  work.canvas.Icon(Rect::Around(c + vec2(0, 2), 330), "compass");
  const auto place = [&](int i) { return c + vec2((i - 1.5f) * 142, i % 2 ? 6.f : -6.f); };
  for (int i = 0; i < 4; ++i)
    work.canvas.Draw({.rect = Rect::Around(place(i), 138), .radius = 40, .soft = 34, .fill = 0x1a0d1c78});
  for (int i = 0; i < 4; ++i) work.canvas.Icon(Rect::Around(place(i), 148), "logo" + std::to_string(i + 1));
}
void Ribbon(const FaceWork& work) {   // a blue band with folded ends
  const Rect& band = work.rect;
  for (const float side : {-1.f, 1.f})
    work.canvas.Draw({.rect = Rect::Around(band.Centre() + vec2(side * (band.w / 2 + 6), 7), 44, 28),
                      .radius = 2,
                      .skew = side * 0.3f,
                      .fill = {0x17406bff, 0x0c2440ff}});
  work.canvas.Draw({.rect = band, .radius = 3, .border = 1, .fill = {0x2f74b4ff, 0x1b4a7eff}, .edge = 0xbfe0ff90});
}
void IconKey(const FaceWork& work) {
  const std::string_view way = WayOf(work.detail);
  DrawIconButton(work.canvas, work.rect, way.empty() ? IconFor(work.detail) : "", false, work.Button());
  if (!way.empty()) DrawArrow(work, way, std::min(work.rect.w, work.rect.h) * 0.6f, 0xffffffff);
}
void Entry(const FaceWork& work) {
  const float grown = work.state.button == Button::State::Pressed ? 44 : 48;
  work.canvas.Icon(Rect::Around({work.rect.Centre().x, work.rect.y + 27}, grown), IconFor(work.detail));
}
void Close(const FaceWork& work) {
  const Colour ink = work.state.button == Button::State::Normal ? style::TEXT_SOFT : style::TEXT;
  work.canvas.Icon(Rect::Around(work.rect.Centre(), 18), "cross", ink);
}
void Back(const FaceWork& work) { DrawIconButton(work.canvas, work.rect, "back", false, work.Button()); }
void Add(const FaceWork& work) {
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
Rect SwitchPart(const Rect& rect) { return {rect.x + rect.w - 58, rect.Centre().y - 14, 58, 28}; }
void Switch(const FaceWork& work) { DrawToggle(work.canvas, SwitchPart(work.rect), false); }
void SwitchOn(const FaceWork& work) { DrawToggle(work.canvas, SwitchPart(work.rect), true); }
void GrooveFace(const FaceWork& work) { DrawBar(work.canvas, Groove(work.rect), 0); }
void Fill(const FaceWork& work) {
  const Rect groove = Groove(work.rect);
  const Paint paint = work.detail == "gold"   ? Paint(style::GOLD, style::GOLD_LOW)
                      : work.detail == "good" ? Paint(style::GOOD, style::GOOD_LOW)
                      : work.detail == "bad"  ? Paint(style::BAD, style::BAD_LOW)
                                              : Paint(style::CYAN, style::CYAN_LOW);
  DrawBar(work.canvas, groove, work.state.fill, paint);
}
void Thumb(const FaceWork& work) {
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
  Add({work.canvas, {work.rect.x + work.rect.w - 34, work.rect.y, 34, work.rect.h}, work.detail, work.state});
}
void SlotFace(const FaceWork& work) { DrawSlotFace(work.canvas, work.rect, std::clamp(Number(work), 0, 4)); }
void Dot(const FaceWork& work) { DrawRedDot(work.canvas, work.rect.Centre(), 0); }
void Light(const FaceWork& work) {   // of a server, a friend: its colour tells the state
  const Rect disc = Rect::Around(work.rect.Centre(), std::min(work.rect.w, work.rect.h));
  work.canvas.Draw({.rect = disc.Inset(-2), .radius = disc.w, .soft = 6, .fill = Fade(work.Tint(), 0.5f)});
  work.canvas.Draw({.rect = disc, .radius = disc.w / 2, .fill = work.Tint()});
}
void Portrait(const FaceWork& work) {
  DrawAvatar(work.canvas, work.rect, style::GOLD, work.detail.empty() ? "" : "face " + work.detail);
}
void FlagFace(const FaceWork& work) { DrawFlag(work.canvas, work.rect, std::clamp(Number(work), 1, 6)); }
void Stars(const FaceWork& work) {
  const int of = std::max({1, Number(work), int(work.rect.w / work.rect.h + 0.5f)});
  DrawStars(work.canvas, work.rect, std::max(Number(work), 0), of);
}
void StarRow(const FaceWork& work) {   // as many as fit, all lit; those of the first kind stand farther apart
  const float apart = Number(work) == 1 ? 19 / 17.f : 1;
  const int count = std::max(1, int(work.rect.w / (work.rect.h * apart) + 0.5f));
  DrawStars(work.canvas, work.rect, count, count);
}
void Badge(const FaceWork& work) {   // a stage, a rank, a level: its number on a shield of metal
  const Rect disc = Rect::Around(work.rect.Centre(), std::min(work.rect.w, work.rect.h));
  const int written = Number(work), number = written > 100 ? written - 100 : written;
  const Paint metal = written > 100 ? Paint(0xff8a4aff, 0xb03424ff)   // of six stars and more
                      : number == 1 ? Paint(style::GOLD, style::GOLD_LOW)
                      : number == 2 ? Paint(0xe6eef5ff, 0x8ea4b8ff)
                      : number == 3 ? Paint(0xe8b088ff, 0x9a5a34ff)
                                    : Paint(style::RAISED, style::RAISED_LOW);
  work.canvas.Draw(
      {.rect = disc.Inset(1), .radius = disc.w * 0.3f, .border = 1.2f, .fill = metal, .edge = style::LINE_STRONG});
  const TextStyle text{disc.w * 0.55f, written >= 1 && written <= 3 ? style::GOLD_INK : style::TEXT, true};
  work.canvas.Text(disc, written > 100 ? std::to_string(number) : std::string(work.detail), text.At(Align::Centre));
}
void Division(const FaceWork& work) {   // of the ladder, from the bronze bell to the lord of the sea
  const float edge = std::round(std::min(work.rect.w, work.rect.h));
  work.canvas.Icon(Rect::Around(work.rect.Centre(), edge), "league_" + std::to_string(std::clamp(Number(work), 1, 8)));
}
void Grade(const FaceWork& work) {
  static constexpr const char* numerals[] = {"I", "II", "III"};
  const TextStyle text{work.rect.h * 0.8f, style::GOLD, true};
  work.canvas.Text(work.rect, numerals[std::clamp(Number(work) - 1, 0, 2)], text.At(Align::Centre));
}
void Arrow(const FaceWork& work) {
  DrawArrow(work, work.detail, std::min(work.rect.w, work.rect.h), work.Tint());
}
void Upgrade(const FaceWork& work) {   // something can be improved now
  const Rect disc = Rect::Around(work.rect.Centre(), std::min(work.rect.w, work.rect.h));
  work.canvas.Draw(
      {.rect = disc, .radius = disc.w / 2, .border = 1.5f, .fill = {style::GOOD, 0x2e9e5cff}, .edge = 0xd9ffe6ff});
  work.canvas.Icon(Rect::Around(disc.Centre() - vec2(0, 1), std::round(disc.w * 0.72f)), "down", 0xffffffff, 0.5f);
}
void Signal(const FaceWork& work) {   // the strength of a connection in three bars
  const int lit = (Number(work) - 1) % 3 + 1;
  const Colour tone = lit == 1 ? style::BAD : lit == 2 ? style::GOLD : style::GOOD;
  const float width = work.rect.w / 5;
  for (int i = 0; i < 3; ++i) {
    const float height = work.rect.h * (0.4f + 0.25f * i);
    work.canvas.Draw(
        {.rect = {work.rect.x + width * (0.5f + 1.5f * i), work.rect.y + work.rect.h - height, width, height},
         .radius = 2,
         .fill = i < lit ? tone : 0x7c93a860});
  }
}
void Digits(const FaceWork& work) {
  const TextStyle text{work.rect.h * 0.8f, style::GOLD, true, style::INK};
  work.canvas.Text(work.rect, work.detail, text.At(Align::Centre));
}
void ShipClassMark(const FaceWork& work) {
  static constexpr const char* icons[] = {"shell", "torpedo", "salvo", "strike", "depth", "star"};
  const Rect disc = Rect::Around(work.rect.Centre(), std::min(work.rect.w, work.rect.h));
  work.canvas.Draw(
      {.rect = disc, .radius = disc.w, .border = 1.2f, .fill = {0x27496bf0, 0x0d1f33f0}, .edge = style::LINE_STRONG});
  work.canvas.Icon(disc.Inset(disc.w * 0.16f), icons[std::clamp(Number(work) - 1, 0, 5)]);
}
void Empty(const FaceWork& work) {   // faint, on a disc: there is nothing yet
  const Rect disc = Rect::Around(work.rect.Centre(), std::min(work.rect.w, work.rect.h));
  work.canvas.Draw({.rect = disc, .radius = disc.w, .border = 1.5f, .fill = 0x9cc8ec14, .edge = style::LINE});
  work.canvas.Icon(disc.Inset(disc.w * 0.22f), IconFor(work.detail), 0xffffff90);
}
void Tag(const FaceWork& work) {
  const Colour tone = work.detail.empty() ? style::GOLD : style::RARITY[std::clamp(Number(work), 0, 4)];
  work.canvas.Draw({.rect = work.rect, .radius = 5, .fill = style::INK});
  work.canvas.Draw(
      {.rect = work.rect, .radius = 5, .fill = {tone, work.detail.empty() ? style::GOLD_LOW : Fade(tone, 0.75f)}});
}
void Toast(const FaceWork& work) { DrawToast(work.canvas, work.rect, IconFor(work.detail), "", work.Tint()); }
void Icon(const FaceWork& work) {
  const float edge = std::round(std::min(work.rect.w, work.rect.h));
  work.canvas.Icon(Rect::Around(work.rect.Centre(), edge), work.detail, work.Tint());
}

void Blueprint(const FaceWork& work) {   // the ground of what is still being built
  const Rect& rect = work.rect;
  work.canvas.Draw({.rect = rect, .fill = {0x163a5eff, 0x08192dff}});
  constexpr float STEP = 32;
  const int across = int(rect.w / 2 / STEP), down = int(rect.h / 2 / STEP);
  const auto tone = [](int i) { return Colour(i % 4 ? 0x8fc4ec14 : 0x8fc4ec30); };
  for (int i = -across; i <= across; ++i)
    work.canvas.Draw({.rect = {rect.Centre().x + i * STEP, rect.y, 1, rect.h}, .fill = tone(i)});
  for (int i = -down; i <= down; ++i)
    work.canvas.Draw({.rect = {rect.x, rect.Centre().y + i * STEP, rect.w, 1}, .fill = tone(i)});
}
void GlowRing(const FaceWork& work) {   // round what is chosen on a map
  const Rect ring = Rect::Around(work.rect.Centre(), std::min(work.rect.w, work.rect.h));
  work.canvas.Draw({.rect = ring, .radius = ring.w / 2, .soft = 10, .fill = Fade(style::GOLD, 0.3f)});
  work.canvas.Draw({.rect = ring.Inset(4, 4), .radius = ring.w / 2 - 4, .border = 3, .fill = 0, .edge = style::GOLD});
}
void PlayingCard(const FaceWork& work) {   // as high as its place
  work.canvas.Icon(Rect::Around(work.rect.Centre(), std::round(work.rect.h / 0.98f)), work.detail, work.Tint());
}

constexpr NamedFace kFaces[] = {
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
    {"backcloth", Backcloth},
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
    {"logo", Logo, {620, 330}},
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
    {"shipcard", ShipCard, {212, 182}},
    {"goodscard", GoodsCard, {216, 262}},
    {"price", Price, {196, 38}},
    {"discount", Discount, {56, 24}},
    {"banner", Banner, {820, 120}},
    {"bubble", Bubble},
    {"poster", Poster, {320, 180}},
    {"words", Words, {180, 40}},
    {"letters", Letters, {320, 110}},
    {"scene", Scene, {320, 180}},
    {"side", Nothing},
    {"sideOn", SideOn},
    {"slot", SlotFace, {68, 68}},
    {"dot", Dot, {18, 18}},
    {"light", Light, {10, 10}},
    {"avatar", Portrait, {72, 72}},
    {"flag", FlagFace, {36, 24}},
    {"stars", Stars, {100, 20}},
    {"starrow", StarRow, {95, 19}},
    {"tag", Tag, {50, 22}},
    {"badge", Badge, {28, 28}},
    {"division", Division, {28, 28}},
    {"grade", Grade, {20, 16}},
    {"digits", Digits, {24, 30}},
    {"class", ShipClassMark, {28, 28}},
    {"arrow", Arrow, {24, 24}},
    {"upgrade", Upgrade, {24, 24}},
    {"signal", Signal, {30, 24}},
    {"empty", Empty, {92, 92}},
    {"toast", Toast, {260, 40}},
    {"playingcard", PlayingCard, {118, 160}},
    {"ontile", Icon, {92, 92}},   // what stands on a tile of a board
};

const NamedFace* FindFace(std::string_view word) {
  for (const std::span<const NamedFace> faces : {std::span<const NamedFace>(kFaces), BattleFaces(), LensFaces()})
    for (const NamedFace& face : faces)
      if (face.word == word) return &face;
  return nullptr;
}

Face Made(std::string_view word, std::string detail = "") {
  const NamedFace* face = FindFace(word);
  return {face->draw, face->size, std::move(detail)};
}

bool HasAny(const PictureName& name, std::initializer_list<const char*> words) {
  for (const char* word : words)
    if (name.Has(word)) return true;
  return false;
}

// Families of names that mean one thing: a number behind `start` is the face's, `step` higher; -1: there is none.
struct Family {
  std::string_view start, face;
  int step = 0;
};
constexpr Family kFamilies[] = {
    {"chuan_bg", "shipcard", 1},
    {"lianChouCard0", "goodscard", 1},
    {"iconDi0", "slot", -1},
    {"wuQiIteamDi0", "slot", -1},
    {"品质短-", "slot"},
    {"PinzhiDi0", "panelhead", 1},
    {"shipPinjie0", "slot", 1},
    {"Star", "starrow"},
    {"jin_a", "badge"},   // honours: gold, silver and bronze
    {"yin_b", "badge", 1},
    {"tong_c", "badge", 2},
    {"UpJianTou01", "speed"},
    {"UpJianTou02", "morale"},
    {"UpJianTou03", "star"},
    {"gaijian", "gear"},
    {"huodong_qiandao", "digits"},   // the day of a sign-in
    {"Notice_Btn_Selected", "sideOn"},
    {"Notice_Btn_Highlight", "rowface/own"},
    {"Notice_Btn_Gray", "rowface"},
    {"Notice_Spr_CornerMarker_Hot", "tag/4"},
    {"Notice_Spr_CornerMarker_New", "tag/3"},
    {"活动页签l", "sideOn"},
    {"活动页签h", "pill"},
    {"newbg", "discount"},   // "new" and "hot" at a card's corner
    {"XXX", "none"},
    {"xxx", "none"},
    {"icon可升级", "upgrade"},
    {"icon锁定", "lock"},
    {"星小", "stars"},
    {"星空小", "stars"},
    // buttons
    {"Common_gold", "primary"},
    {"Common_champagne", "secondary"},
    {"赠送按钮", "secondary"},
    {"按钮_黄5", "secondary"},   // a yellow one that is dimmed
    {"按钮_黄6", "secondary"},
    {"button_已锁", "lock"},
    {"button_未锁", "key"},
    {"单选_选中", "radioOn"},
    {"单选_未选中", "radio"},
    {"槽位提示-开启状态png", "radioOn"},
    {"槽位提示-未开启状态png", "radio"},
    {"小长条按钮轻", "tabOn"},
    {"小长条按钮重", "price"},
    {"聊天_文本框", "price"},
    {"通用遮罩", "price"},
    {"30%透明底板", "rowface/own"},
    {"10%透明底板", "rowface"},
    {"gaiLiang_select", "glow"},
    {"gaiLiang_unSelect", "none"},
    // ships, their parts, weapons and skills
    {"阶金币", "slot/4"},
    {"配件_蓝_", "none"},   // the leaves behind a rank's "+1"
    {"配件_紫_", "none"},
    {"配件_6橙_", "none"},
    {"品阶b", "none"},
    {"品阶c", "none"},
    {"品阶e", "none"},
    {"p蓝_加", "tag/2"},
    {"p紫_加", "tag/3"},
    {"p黄_加", "tag/4"},
    {"研发树船背景黑", "shipcard/0"},
    {"研发树船背景", "shipcard/2"},
    {"研发树活动船背景", "shipcard/3"},
    {"研发树金币船背景", "shipcard/4"},
    {"活动船背景", "none"},
    {"金币船背景", "none"},
    {"研发提示背景", "none"},
    {"R_研发提示背景", "none"},
    {"Y_研发提示背景", "none"},
    {"精英1", "medal"},
    {"精英2", "medal"},
    {"精英3", "medal"},
    {"奖励01", "manual"},   // what a ship brings home in plenty
    {"奖励02", "gold"},
    {"奖励03", "medal"},
    {"奖励05", "crate"},
    {"奖励06", "gold"},
    {"奖励07", "honour"},
    {"属性条1", "fill"},
    {"属性条4", "fill/gold"},
    {"属性底渐变", "none"},
    {"icon_属性", "light"},
    {"icon_属性-改良", "sparkles"},
    {"icon_属性副底", "light"},
    {"buff_bitu", "slot/2"},
    {"buff_wu", "slot"},
    {"技能_底", "slot"},
    {"技能_种类1", "slot/4"},   // active
    {"技能_种类2", "slot/2"},   // passive
    {"技能_学习技能", "manual"},
    {"技能_提升技能", "boost"},
    {"技能_1已启用", "tabOn"},
    {"技能_2已启用", "tabOn"},
    {"技能_1未启用", "none"},
    {"技能_2未启用", "none"},
    {"tuicon", "paint"},
    {"tuz_jieri", "event"},
    {"tuz_jieri_hui", "event"},
    {"icon1a", "ship"},   // what can be done for a ship; "b" when chosen
    {"icon1b", "ship"},
    {"icon2a", "boost"},
    {"icon2b", "boost"},
    {"icon3a", "maingun2"},
    {"icon3b", "maingun2"},
    {"icon4a", "gearset"},
    {"icon4b", "gearset"},
    {"icon5a", "turbine"},
    {"icon5b", "turbine"},
    {"icon6a", "paintcan"},
    {"icon6b", "paintcan"},
    // prizes, days of a calendar, draws
    {"jn_tba", "badge/1"},
    {"jn_tbb", "badge/2"},
    {"jn_tbc", "badge/3"},
    {"jn_tbd", "badge/4"},
    {"jn_tbe", "badge/5"},
    {"jn_wek", "slot/3"},
    {"jn_hoongdi", "slot/4"},
    {"jn_ax", "nostar"},
    {"jn_hx", "star"},
    {"jn_hx-05", "star"},
    {"img_jyx", "radioOn"},
    {"img_jyd", "radio"},
    {"TS0", "light"},
    {"icon_night", "slot"},
    {"chouqu_di", "rowface"},
    {"item_yiduijinbi", "gold"},
    {"抽奖_jin", "none"},
    {"抽奖背景图_", "none"},
    {"抽奖卡牌", "slot", 1},   // the back of a card
    {"item_yiduiyinbi", "silver"},
};
constexpr std::string_view kShipTypes[] = {"巡洋", "驱逐", "战列", "航母", "潜艇", "特殊"};

// What to look up instead; empty: the name is of no such family.
std::string InFamily(std::string_view name) {
  if (gSpriteFace)
    if (std::string face = gSpriteFace(name); !face.empty() && face != name) return face;
  for (const Family& family : kFamilies) {
    if (!name.starts_with(family.start)) continue;
    const std::string_view number = name.substr(family.start.size());
    int value = 0;
    if (TryParse(number, value)) return Format("{0}/{1}", family.face, std::max(0, value + family.step));
    if (number.empty() || number == "_hou" || number == "_F" || number == "_E") return std::string(family.face);
  }
  std::string_view type = name.substr(0, name.size() - name.ends_with('2'));   // "匹配_巡洋舰2"
  if (type.ends_with("舰")) type.remove_suffix(std::string_view("舰").size());
  for (std::size_t i = 0; i < std::size(kShipTypes); ++i)
    if (type.ends_with(kShipTypes[i])) return Format("class/{0}", i + 1);
  for (const std::string_view start : {"old_", "G-", "Z-"})
    if (name.starts_with(start)) return Format("division/{0}", ReadName(name).number);
  const std::string_view steps = name.substr(name.starts_with('o'));
  if (steps.size() == 3 && steps[1] == '-' && std::isdigit(steps[0]) && std::isdigit(steps[2]))
    return Format("grade/{0}", steps[2] - '0');
  if (const int rank = ReadName(name).number; rank > 0 && name.ends_with("阶")) return Format("badge/{0}", rank);
  if (name.find("颜色_") != name.npos || name.find("阶") != name.npos)
    return Format("slot/{0}", std::max(0, RarityIn(ReadName(name))));
  return "";
}

// The game's own names: "button_hong", "S_violet", "d_lv", "iconBottomNewD_01", "flag3".
Face FaceByWords(std::string_view name) {
  if (view::HasHonour(name)) return {Icon, {40, 40}, std::string(name)};
  if (name.size() == 1 && std::isdigit(name[0])) return Made("digits", std::string(name));
  const PictureName read = ReadName(name);
  const int rarity = RarityIn(read);
  if (HasAny(read, {"button", "btn", "anniu", "an"}) && read.words.size() > 1) {
    if (HasAny(read, {"hong", "red"})) return Made("danger");
    return Made(HasAny(read, {"yellow", "huang", "orange", "cheng"}) ? "primary" : "secondary");
  }
  if (read.Has("flag") && read.number > 0) return Made("flag", std::to_string((read.number - 1) % 6 + 1));
  if (read.Has("type") && HasAny(read, {"ship", "warship"}) && read.number > 0)
    return Made("class", std::to_string(read.number));
  if (HasAny(read, {"shuzi", "numb", "num", "sz"}) && read.number >= 0)
    return Made("digits", std::to_string(read.number));
  if (read.Has("vip") || read.Has("vipf"))
    return Made("badge", read.number < 0 ? "V" : "V" + std::to_string(read.number));
  if (HasAny(read, {"jinjie", "jie", "paiming", "juewei", "stage", "level", "lv", "rank", "cunjie"}) &&
      read.number > 0 && rarity < 0)
    return Made("badge", std::to_string(read.number));
  if (HasAny(read, {"arrow", "jiantou"}))
    for (const char* way : {"right", "left", "up"})
      if (read.Has(way)) return Made("arrow", way);
  if (name.ends_with("颗星")) return Made("stars", std::to_string(read.number));
  if (name.starts_with("信号")) return Made("signal", std::to_string(read.number));
  if (HasAny(read, {"banner", "guanggao"})) return Made("backcloth", std::string(name));
  if (HasAny(read, {"point", "hongdian"}) && HasAny(read, {"red", "hongdian"})) return Made("dot");
  if (HasAny(read, {"select", "selected", "choose", "xuan", "xuanzhong", "highlight", "guang"})) return Made("glow");
  if (read.words.size() <= 2 && rarity >= 0 && (read.words.size() == 1 || HasAny(read, {"s", "d"})))
    return Made("slot", std::to_string(rarity));
  const bool isGround = HasAny(read, {"bottom", "quality", "pinzhi", "kuang", "frame", "slot", "keng", "di", "bg", "bj",
                                      "background", "ground", "base", "pinzhikuang"});
  if (isGround && (rarity >= 0 || HasAny(read, {"bottom", "quality", "pinzhi", "kuang", "slot", "keng"})))
    return Made("slot", std::to_string(rarity >= 0 ? rarity : std::clamp(read.number - 1, 0, 4)));
  if (isGround) return Made("rowface");
  if (read.Has("line") || read.Has("xian")) return Made("divider");
  if (read.Has("tiao") || read.Has("bar")) return Made("fill");
  if (read.Has("mask") || read.Has("zhezhao")) return Made("mask");
  return {Icon, {40, 40}, IconFor(name)};
}

}

namespace {
struct NameHash {
  using is_transparent = void;
  std::size_t operator()(std::string_view name) const { return std::hash<std::string_view>()(name); }
};
}

const Face& FaceNamed(std::string_view name) {
  static std::unordered_map<std::string, Face, NameHash, std::equal_to<>> known;
  auto entry = known.find(name);
  if (entry == known.end()) {
    if (const std::string other = InFamily(name); !other.empty()) return known[std::string(name)] = FaceNamed(other);
    entry = known.emplace(name, Face{}).first;
    const std::size_t slash = std::min(name.find('/'), name.size());
    const std::string_view word = name.substr(0, slash);
    const bool isPlain = name == "badge" || name == "signal";   // without a number they are icons
    entry->second = name.empty()     ? Made("none")
                    : isPlain        ? Face{Icon, {40, 40}, std::string(name)}
                    : FindFace(word) ? Made(word, std::string(name.substr(std::min(slash + 1, name.size()))))
                                     : FaceByWords(name);
  }
  return entry->second;
}
