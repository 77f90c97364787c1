// Faces of what the game shows on its cards and signs: ships, goods, posters, ranks, flags.
#include <cmath>

#include "art/honours.h"
#include "art/portrait.h"
#include "art/posters.h"
#include "art/scenes.h"
#include "art/skin_names.h"
#include "engine/view/icons.h"
#include "engine/widgets/skin_faces.h"

using namespace view;
namespace style = view::theme;

// Drawn from back to front: shadow, framed card, then the tinted strip. The strip keeps 2 clear
// for the border, so on a card 182 high it goes from 130 to 180.
static void ShipCard(const FaceWork& work) {   // the ship's picture covers all but the lowest 50
  const Rect& rect = work.rect;
  work.canvas.Draw({.rect = rect.Moved(0, 4), .radius = style::RADIUS, .soft = 8, .fill = style::SHADOW});
  work.canvas.Draw(
      {.rect = rect, .radius = style::RADIUS, .border = 2, .fill = {0x14273aff, 0x0b1826ff}, .edge = work.Tone()});
  work.canvas.Draw({.rect = {rect.x + 2, rect.y + rect.h - 52, rect.w - 4, 50},
                    .radius = style::RADIUS - 2,
                    .fill = {Fade(work.Tone(), 0.10f), Fade(work.Tone(), 0.42f)}});
}
static void GoodsCard(const FaceWork& work) {   // the upper two thirds glow, for the icon
  const Rect& rect = work.rect;
  work.canvas.Draw({.rect = rect,
                    .radius = style::RADIUS,
                    .border = 1.5f,
                    .fill = {0x1a3148ff, 0x0c1a29ff},
                    .edge = Fade(work.Tone(), 0.9f)});
  // On a card of 216 x 262 this part is 212 x 181.
  const Rect upper{rect.x + 2, rect.y + 2, rect.w - 4, rect.h * 0.69f};
  work.canvas.Draw(
      {.rect = upper, .radius = style::RADIUS - 2, .fill = {Fade(work.Tone(), 0.06f), Fade(work.Tone(), 0.38f)}});
  // The radius of 0.31 is half the edge of 0.62, so the glow is a circle while the upper part is
  // wider than high. On a narrower one the edge follows the width, but the radius still follows
  // the height.
  work.canvas.Draw({.rect = Rect::Around(upper.Centre() + vec2(0, 8), std::min(upper.w, upper.h) * 0.62f),
                    .radius = upper.h * 0.31f,
                    .soft = 34,
                    .fill = Fade(work.Tone(), 0.5f)});
}
static void Discount(const FaceWork& work) {   // wraps round the left edge of a card
  const Rect& rect = work.rect;
  // The dark end goes first: the sign then covers its upper 6, and the 4 that stick out below look
  // like a fold behind the card.
  work.canvas.Draw({.rect = {rect.x, rect.y + rect.h - 6, 8, 10}, .radius = 3, .fill = 0x7a1620ff});
  work.canvas.Draw({.rect = rect, .radius = 4, .border = 1, .fill = {style::BAD, style::BAD_LOW}, .edge = 0xffb4a8ff});
}
// Victory: a golden band between wings, wider apart for a long word ("banner/400"). Without them "plain", "bad" for a
// defeat, and "ally" and "enemy" for a fleet's.
static void Wings(const FaceWork& work, float apart) {
  // kApart is the distance at which the two halves meet as one uncut picture. At 400 each half
  // moves (400 - 170) / 2 = 115 outwards.
  constexpr float kSize = 480, kApart = 170;
  const vec2 c = work.rect.Centre() + vec2(0, 8);
  for (const float side : {-1.f, 1.f}) {
    const vec2 middle = c + vec2(side * (apart - kApart) / 2, 0);
    // Both sides draw the whole icon, so each is cut to its own half; otherwise the wings would
    // lie twice over each other once they move apart. Each Clip needs its Unclip before the next
    // side.
    work.canvas.Clip({side < 0 ? middle.x - kSize / 2 : middle.x, middle.y - kSize / 2, kSize / 2, kSize});
    work.canvas.Icon(Rect::Around(middle, kSize), "wings");
    work.canvas.Unclip();
  }
}
static void Banner(const FaceWork& work) {
  const bool isOfEnemy = work.detail == "bad" || work.detail == "enemy";
  // A detail that is none of the three words, a number too, gives gold.
  const Colour tone = isOfEnemy ? style::BAD : work.detail == "ally" ? style::CYAN_LOW : style::GOLD_LOW;
  const vec2 c = work.rect.Centre();
  work.canvas.Draw({.rect = Rect::Around(c, 820, 76), .soft = 60, .fill = Fade(tone, 0.75f)});
  // Four thin lines, two above and two below, bright in the middle and fading out towards the
  // ends.
  for (const float side : {-1.f, 1.f})
    for (const float y : {-38.f, 38.f})
      work.canvas.Draw(
          {.rect = {side < 0 ? c.x - 420 : c.x, c.y + y, 420, 1.5f},
           .fill = side < 0 ? Paint(Fade(tone, 0), 0xffe6a0ff, true) : Paint(0xffe6a0ff, Fade(tone, 0), true)});
  const int apart = work.Number();
  // No detail at all means wings at their natural distance, a positive number sets the distance,
  // and other words go without.
  if (work.detail.empty() || apart > 0) Wings(work, apart > 0 ? float(apart) : 170);
}
static void Poster(const FaceWork& work) {   // "poster/pass_1001": key art as the ground of a card
  // Rounded up to whole pixels of the screen, so that the picture isn't smaller than its place.
  const vec2 pixels = glm::ceil(vec2(work.rect.w, work.rect.h) * work.canvas.PixelsPerUnit());
  work.canvas.Picture(work.rect, view::PosterPicture(work.detail, pixels), style::RADIUS, work.Tint());
}
static void Scene(const FaceWork& work) { view::DrawScenery(work.canvas, work.rect, work.detail); }
static void Backcloth(const FaceWork& work) {
  // FaceByWords passes a banner's whole name as the detail, so one banner keeps its tone wherever
  // it is shown.
  const Colour tone = style::COUNTRY[StableNumber(work.detail) % 6];
  // Something higher than 700 is taken for the whole screen, where round corners and a border
  // would show at the rim.
  const bool isWholeScreen = work.rect.h > 700;
  const float radius = isWholeScreen ? 0 : 12, border = isWholeScreen ? 0 : 1;
  work.canvas.Draw(
      {.rect = work.rect, .radius = radius, .border = border, .fill = {0x1a3148ff, 0x0a1522ff}, .edge = style::LINE});
  work.canvas.Draw({.rect = work.rect, .radius = radius, .fill = {Fade(tone, 0.30f), Fade(tone, 0.02f)}});
  const float edge = std::round(std::min(work.rect.w, work.rect.h) * 0.7f);
  work.canvas.Icon(Rect::Around(work.rect.Centre(), edge), "compass", 0xffffff30);
}
static void Logo(const FaceWork& work) {   // heavy letters before a compass star; made for 620 x 330
  const vec2 c = work.rect.Centre() + vec2(0, 13);
  work.canvas.Draw({.rect = Rect::Around(c, 340), .radius = 170, .soft = 110, .fill = 0xbfe6ff40});
  work.canvas.Icon(Rect::Around(c + vec2(0, 2), 330), "compass");
  // The letters stand at -213, -71, 71 and 213 from the middle, by turns 6 higher and 6 lower.
  const auto place = [&](int i) { return c + vec2((i - 1.5f) * 142, i % 2 ? 6.f : -6.f); };
  // The shadows need a loop of their own. Their soft rims reach under the neighbours, and in one
  // loop with the letters a shadow would darken the letter before it.
  for (int i = 0; i < 4; ++i)
    work.canvas.Draw({.rect = Rect::Around(place(i), 138), .radius = 40, .soft = 34, .fill = 0x1a0d1c78});
  for (int i = 0; i < 4; ++i) work.canvas.Icon(Rect::Around(place(i), 148), "logo" + std::to_string(i + 1));
}
static void Portrait(const FaceWork& work) {
  DrawAvatar(work.canvas, work.rect, style::GOLD, work.detail.empty() ? "" : "face " + work.detail);
}
// Numbers outside 1 to 6 show the nearest flag.
static void FlagFace(const FaceWork& work) { DrawFlag(work.canvas, work.rect, std::clamp(work.Number(), 1, 6)); }
static void DrawShield(const FaceWork& work, const std::string& shown, const Paint& metal, bool isBright) {
  const Rect disc = Rect::Around(work.rect.Centre(), std::min(work.rect.w, work.rect.h));
  work.canvas.Draw(
      {.rect = disc.Inset(1), .radius = disc.w * 0.3f, .border = 1.2f, .fill = metal, .edge = style::LINE_STRONG});
  TextStyle text{disc.w * 0.55f, isBright ? style::GOLD_INK : style::TEXT, true};
  // Text may fill 84 percent of the disc. On a disc of 28 that is 23.5, so a text 30 wide shrinks
  // to 0.78 of its size; shorter ones aren't enlarged. The inner limit of 1 keeps an empty text
  // from dividing by 0.
  text.size *= std::min(1.f, disc.w * 0.84f / std::max(TextWidth(shown, text), 1.f));   // "V12" is wider than "V3"
  work.canvas.Text(disc, shown, text.At(Align::Centre));
}
static const Paint kGold{style::GOLD, style::GOLD_LOW}, kSilver{0xe6eef5ff, 0x8ea4b8ff},
    kBronze{0xe8b088ff, 0x9a5a34ff}, kIron{style::RAISED, style::RAISED_LOW}, kSixStars{0xff8a4aff, 0xb03424ff};
constexpr Colour kSixthStar = 0xff5c50ff;   // stands behind five golden ones
static void Badge(const FaceWork& work) {   // a place: the first is golden
  const int place = work.Number();
  // From the fourth place on it is iron with light letters, the three metals before it get dark
  // ones.
  const Paint& metal = place == 1 ? kGold : place == 2 ? kSilver : place == 3 ? kBronze : kIron;
  DrawShield(work, work.detail, metal, place >= 1 && place <= 3);
}
static void Stage(const FaceWork& work) {   // how far something has risen, up to 10: the highest is golden
  constexpr int kSix = 100;                 // added for six stars, and for special devices
  const int stage = work.Number();
  const float edge = std::min(work.rect.w, work.rect.h);
  // The numbers from 100 have to leave before the last line, which would make them golden. 100
  // itself is one star, 103 a red shield with "3".
  if (stage == kSix) return work.canvas.Icon(Rect::Around(work.rect.Centre(), edge), "star", kSixthStar);
  if (stage > kSix) return DrawShield(work, std::to_string(stage - kSix), kSixStars, false);
  // Gold from 10, silver from 7, bronze from 4, iron below. The ink changes to dark at 4 too,
  // together with the first bright metal.
  DrawShield(work, work.detail, stage >= 10 ? kGold : stage >= 7 ? kSilver : stage >= 4 ? kBronze : kIron, stage >= 4);
}
static void Division(const FaceWork& work) {   // of the ladder, from the bronze bell to the lord of the sea
  const float edge = std::round(std::min(work.rect.w, work.rect.h));
  // Limited to 1 to 8, since the number becomes part of the icon's name.
  work.canvas.Icon(Rect::Around(work.rect.Centre(), edge), "league_" + std::to_string(std::clamp(work.Number(), 1, 8)));
}
static void Grade(const FaceWork& work) {
  static constexpr const char* numerals[] = {"I", "II", "III"};
  const TextStyle text{work.rect.h * 0.8f, style::GOLD, true};
  // Counts from 1, so 2 shows "II"; what lies outside shows the nearest of the three.
  work.canvas.Text(work.rect, numerals[std::clamp(work.Number() - 1, 0, 2)], text.At(Align::Centre));
}
static void Upgrade(const FaceWork& work) {   // something can be improved now
  const Rect disc = Rect::Around(work.rect.Centre(), std::min(work.rect.w, work.rect.h));
  work.canvas.Draw(
      {.rect = disc, .radius = disc.w / 2, .border = 1.5f, .fill = {style::GOOD, 0x2e9e5cff}, .edge = 0xd9ffe6ff});
  // The arrow that points down is given half a turn and so points up.
  work.canvas.Icon(Rect::Around(disc.Centre() - vec2(0, 1), std::round(disc.w * 0.72f)), "down", 0xffffffff, 0.5f);
}
static void ShipClassMark(const FaceWork& work) {
  // Class 1 is the first icon, in the order of kShipTypes, which InFamily counts in the same way.
  // Unknown numbers end at the first or the last.
  static constexpr const char* icons[] = {"shell", "torpedo", "salvo", "strike", "depth", "star"};
  const Rect disc = Rect::Around(work.rect.Centre(), std::min(work.rect.w, work.rect.h));
  work.canvas.Draw(
      {.rect = disc, .radius = disc.w, .border = 1.2f, .fill = {0x27496bf0, 0x0d1f33f0}, .edge = style::LINE_STRONG});
  work.canvas.Icon(disc.Inset(disc.w * 0.16f), icons[std::clamp(work.Number() - 1, 0, 5)]);
}
static void PlayingCard(const FaceWork& work) {   // as high as its place
  // The icon is made a little higher than the place, 163 for 160, and is centred, so it sticks out
  // evenly above and below.
  work.canvas.Icon(Rect::Around(work.rect.Centre(), std::round(work.rect.h / 0.98f)), work.detail, work.Tint());
}
static void Seaway(const FaceWork& work) {   // from one place of a board to the next, which lies to the right
  const vec2 c = work.rect.Centre();
  // The lane takes 0.62 of the height, about 27 of 44, and leaves the rest to the pale glow around
  // it.
  const float width = work.rect.h * 0.62f;
  work.canvas.Draw({.rect = Rect::Around(c, work.rect.w, work.rect.h), .soft = 10, .fill = 0xeafcff40});
  work.canvas.Draw(
      {.rect = Rect::Around(c, work.rect.w, width), .border = 2, .fill = {0xfff3d0f0, 0xf2cf8cf0}, .edge = 0xa8742cb0});
  // Three quarters of a turn bring the arrow from down to the right, the way the lane leads.
  work.canvas.Icon(Rect::Around(c, std::round(width * 1.1f)), "down", 0x9a5a1cff, 0.75f);
}

// Words such as "badge", "class" or "stage" are what InFamily and FaceByWords write before the
// slash, so renaming one here means changing it there as well.
static const Faces kThings{
    {"shipcard", ShipCard, {212, 182}},
    {"goodscard", GoodsCard, {216, 262}},
    {"discount", Discount, {56, 24}},
    {"banner", Banner, {820, 120}},
    {"poster", Poster, {320, 180}},
    {"scene", Scene, {320, 180}},
    {"backcloth", Backcloth},
    {"logo", Logo, {620, 330}},
    {"avatar", Portrait, {72, 72}},
    {"flag", FlagFace, {36, 24}},
    {"badge", Badge, {28, 28}, true},
    {"stage", Stage, {28, 28}, true},
    {"division", Division, {28, 28}},
    {"grade", Grade, {20, 16}},
    {"upgrade", Upgrade, {24, 24}},
    {"class", ShipClassMark, {28, 28}},
    {"playingcard", PlayingCard, {118, 160}},
    {"seaway", Seaway, {130, 44}},
};
