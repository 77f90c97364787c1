// Faces that lie over the whole view of a battle, as if its lens were hit, wet or darkened.
#include <cmath>

#include "engine/widgets/skin_faces.h"

using namespace view;

// Paints overlays that cover the view: glowing rims, a spyglass, cracks, drops, a hit arrow and a
// ring sight. The kLens table at the end ties each kind to its function and a size; some of the
// functions read work.detail to choose a variant. Nothing is remembered between calls. What looks
// scattered comes from Dice, which turns a number and a salt into a fraction from 0 to 1, so the
// same detail gives the same picture each time it is drawn.
static float Dice(int number, int salt) {
  const float x = std::sin(number * 12.9898f + salt * 78.233f) * 43758.5453f;
  return x - std::floor(x);
}

// A glow from all four edges; at the corners two of them meet.
static void Rim(const FaceWork& work, Colour colour, float part) {
  const Rect& rect = work.rect;
  // Both measures come from the height, so the glow is about as thick at the sides as at the top,
  // however wide the view is: at 720 high, a part of 0.05 gives 36 and 39.6 units.
  const float tall = rect.h * part, wide = rect.h * part * 1.1f;
  // The lowest byte is the alpha. Clearing that alone keeps the hue, so the glow fades out instead
  // of running towards black.
  const Colour none = colour & ~0xffu;
  work.canvas.Draw({.rect = {rect.x, rect.y, rect.w, tall}, .fill = {colour, none}});
  work.canvas.Draw({.rect = {rect.x, rect.y + rect.h - tall, rect.w, tall}, .fill = {none, colour}});
  work.canvas.Draw({.rect = {rect.x, rect.y, wide, rect.h}, .fill = {colour, none, true}});
  work.canvas.Draw({.rect = {rect.x + rect.w - wide, rect.y, wide, rect.h}, .fill = {none, colour, true}});
}
static void SoftRim(const FaceWork& work, Colour colour, float part) {   // steep at the edge, then flat
  // Two layers overlap near the edge. For a part of 0.24 at 720 high, the first ends after 69
  // units and the second after 173.
  Rim(work, Fade(colour, 0.45f), part * 0.4f);
  Rim(work, Fade(colour, 0.40f), part);
}

static void ScreenRim(const FaceWork& work) {
  static constexpr struct {
    std::string_view kind;
    Colour colour;
    float part;
  } kRims[] = {{"graze", 0xe01810ff, 0.05f},   {"wound", 0xe01810ff, 0.13f},  {"blood", 0xe01810ff, 0.24f},
               {"fire", 0xff7a18ff, 0.26f},    {"water", 0x2f9fe0ff, 0.26f},  {"wind", 0xe8f2faff, 0.20f},
               {"missile", 0xffc020ff, 0.14f}, {"zombie", 0x5f9a38ff, 0.34f}, {"fog", 0xcdd8e2f0, 0.50f}};
  // The kinds differ, so at most one rim is drawn; a detail that isn't in the table draws nothing.
  for (auto& rim : kRims)
    if (rim.kind == work.detail) SoftRim(work, rim.colour, rim.part);
}

// The round sight of a spyglass; beyond it the picture is dark.
static void Spyglass(const FaceWork& work) {
  const vec2 middle = work.rect.Centre();
  // Half the diagonal and 20 more reaches past the corners, so none of them stays bright. At 1280
  // by 720 the sight begins at 446 units and the dark ends at 754.
  const float inner = work.rect.h * 0.62f, outer = glm::length(vec2(work.rect.w, work.rect.h)) / 2 + 20;
  constexpr int kSteps = 30;
  for (int i = 0; i < kSteps; ++i) {   // one over the other, ever smaller: they darken without seams
    // Each ring begins 3 units further out than the last and runs to the same outer edge. From 87
    // units beyond the sight all 30 lie on one another, and about 0.93 to the power of 30, or 11%,
    // of the picture is left.
    const float from = inner + i * 3.f;
    work.canvas.Draw({.rect = Rect::Around(middle, outer * 2),
                      .radius = outer,
                      .ring = outer - from,
                      .fill = Fade(0x02060aff, 0.07f)});
  }
}

// Lines run out from where the glass was hit, and others across them. "cracks/2": size and place, clear of the sights.
static void Cracks(const FaceWork& work) {
  // The first character is taken as a digit. An empty detail counts as 0, and so does a character
  // that sorts before '0'.
  const int kind = std::max(0, work.detail.empty() ? 0 : work.detail[0] - '0');
  const vec2 size(work.rect.w, work.rect.h);
  const vec2 places[] = {{0.13f, 0.42f}, {0.88f, 0.30f}, {0.85f, 0.72f}, {0.15f, 0.62f}};
  const vec2 hub = vec2(work.rect.x, work.rect.y) + size * places[kind % 4];
  // Higher kinds reach further and have more rays: kind 2 at 720 high reaches 245 units with 17
  // rays. The place starts over after four kinds, the size doesn't.
  const float reach = size.y * (0.18f + 0.08f * kind);
  const int rays = 11 + 3 * kind;
  // Each line gets a dark copy, moved by 1.2 units, so that it shows on bright ground too.
  const auto line = [&](vec2 from, vec2 to, float width, float alpha) {
    work.canvas.Line(from + vec2(1.2f, 1.2f), to + vec2(1.2f, 1.2f), width, Fade(0x0a1420ff, alpha * 0.5f));
    work.canvas.Line(from, to, width, Fade(0xf2f8ffff, alpha));
  };
  const auto at = [&](int ray, float part) {   // a point along a bent ray
    // The remainder makes the ray after the last one the first again, which lets the cross lines
    // close the circle. The kind is part of the number, so each kind breaks differently.
    const int number = (ray % rays) * 17 + kind * 131;
    const float turn = (ray % rays + 0.7f * Dice(number, 1)) / rays + 0.02f * std::sin(part * 9 + number);
    // Rays end between 0.55 and 1.3 times the reach.
    const float way = part * reach * (0.55f + 0.75f * Dice(number, 2));
    return hub + vec2(std::sin(turn * 6.2832f), std::cos(turn * 6.2832f)) * way;
  };
  constexpr float kStops[] = {0.04f, 0.22f, 0.42f, 0.66f, 1.f};
  for (int ray = 0; ray < rays; ++ray)
    for (int i = 0; i < 4; ++i) {
      line(at(ray, kStops[i]), at(ray, kStops[i + 1]), 1.9f - 0.35f * i, 0.85f - 0.16f * i);
      // The chance of a cross line falls outwards, from 62% to 49% and 36%. The outermost points
      // are never joined, so the rays end freely.
      const bool isJoined = i < 3 && Dice(ray * 7 + i, kind + 3) < 0.62f - 0.13f * i;
      if (isJoined) line(at(ray, kStops[i + 1]), at(ray + 1, kStops[i + 1]), 1.1f, 0.5f - 0.1f * i);
    }
}

void DrawLensDrop(Canvas& canvas, vec2 middle, float size, float tall, float light) {
  canvas.Draw({.rect = Rect::Around(middle, size, size * tall),
               .radius = size / 2,
               .border = 1,
               .fill = {Fade(0x0b182648, light), Fade(0xe6f2fc50, light)},
               .edge = Fade(0xe6f2fc38, light)});
  // Up and to the left of the middle, as y grows downwards here.
  const vec2 shine = middle - vec2(size * 0.16f);
  canvas.Draw({.rect = Rect::Around(shine, size * 0.22f), .radius = size, .fill = Fade(0xffffffb0, light)});
}

// "lensdrops/1" to 3: each adds others.
static void LensDrops(const FaceWork& work) {
  const int set = work.detail.empty() ? 0 : work.detail[0] - '0';
  for (int i = 0; i < 34; ++i) {
    // Sets are 100 apart and use 34 numbers each, so no two share their drops.
    const int number = set * 100 + i;
    // The product of two throws makes small drops far more common than large ones; sizes run from
    // 5 to 18.
    const float size = 5 + 13 * Dice(number, 1) * Dice(number, 2);
    const vec2 middle{work.rect.x + work.rect.w * Dice(number, 3), work.rect.y + work.rect.h * Dice(number, 4)};
    DrawLensDrop(work.canvas, middle, size, 1.1f + 0.5f * Dice(number, 5));
  }
}

static void HitArrow(const FaceWork& work) {   // at the upper edge: whoever turns it turns it about the middle
  const vec2 tip{work.rect.Centre().x, work.rect.y + 4};
  // Three chevrons, each 11 units lower, narrower and fainter than the one before: arms of 26, 21
  // and 16 units at full, 0.7 and 0.4 strength.
  for (int i = 0; i < 3; ++i) {
    const float wide = 26 - 5.f * i, low = 15 - 2.f * i;
    const vec2 top = tip + vec2(0, i * 11);
    const Colour colour = Fade(0xff5a44ff, 1 - 0.3f * i);
    for (const float side : {-1.f, 1.f}) {
      work.canvas.Line(top + vec2(0, 1.5f), top + vec2(side * wide, low + 1.5f), 7, Fade(0x1a0402ff, 0.5f));
      work.canvas.Line(top, top + vec2(side * wide, low), 5, colour);
    }
  }
}

static void FlakView(const FaceWork& work) {   // the ring sight of a small gun
  Rim(work, 0x02060ac0, 0.16f);
  const vec2 middle = work.rect.Centre();
  for (const float radius : {150.f, 230.f})
    work.canvas.Draw({.rect = Rect::Around(middle, radius * 2), .radius = radius, .ring = 2, .fill = 0xdff0ff50});
  // The cross starts 90 units from the middle, which leaves the aim free, and ends on the outer
  // ring.
  for (const vec2 way : {vec2(1, 0), vec2(-1, 0), vec2(0, 1), vec2(0, -1)})
    work.canvas.Line(middle + way * 90.f, middle + way * 230.f, 1.5f, 0xdff0ff60);
}

// Faces for the whole view are laid out for 1280 by 720. The arrow's area is square, so that
// turning it about the middle carries the tip round a circle of 216 units.
static const Faces kLens{{"screenrim", ScreenRim, {1280, 720}}, {"spyglass", Spyglass, {1280, 720}},
                         {"cracks", Cracks, {1280, 720}},       {"lensdrops", LensDrops, {1280, 720}},
                         {"hitarrow", HitArrow, {440, 440}},    {"flakview", FlakView, {1280, 720}}};
