// Faces of the battle's controls: the stick, sights, the sea chart, scores, notices of ships sunk.
#include <cmath>

#include "engine/widgets/skin_faces.h"

using namespace view;
namespace style = view::theme;

// The largest square in the middle of the face. Half its width serves as the radius, so round
// faces stay round in an oblong rectangle.
static Rect Disc(const FaceWork& work) { return Rect::Around(work.rect.Centre(), std::min(work.rect.w, work.rect.h)); }
// Matches the whole detail. Faces with longer details, such as "enemy/3/sunk", must test the
// beginning instead.
static bool IsEnemy(const FaceWork& work) { return work.detail == "enemy"; }

// Steering

static void Chevron(Canvas& canvas, vec2 centre, vec2 way, float size, Colour colour) {
  // way must have length 1. With way (1, 0) and size 8 the tip is 8 to the right of centre and the
  // arms end 8 above and below centre, so centre is the middle of the open end, not of the whole
  // mark.
  const vec2 aside(-way.y, way.x), tip = centre + way * size;
  canvas.Line(tip, tip - way * size + aside * size, 3, colour);
  canvas.Line(tip, tip - way * size - aside * size, 3, colour);
}

static void StickBase(const FaceWork& work) {
  const Rect disc = Disc(work);
  const float radius = disc.w / 2;
  // A negative inset enlarges, and the radius grows by the same 4, which keeps the shadow round.
  // It is drawn first to lie beneath the disc.
  work.canvas.Draw({.rect = disc.Inset(-4), .radius = radius + 4, .soft = 14, .fill = 0x02070d50});
  work.canvas.Draw({.rect = disc, .radius = radius, .border = 2, .fill = {0x0d1c2c66, 0x0d1c2c99}, .edge = 0xffffff58});
  work.canvas.Draw(
      {.rect = disc.Inset(radius * 0.35f), .radius = radius * 0.65f, .border = 1, .fill = 0, .edge = 0xffffff30});
  // At the usual width of 188 the radius is 94: a chevron starts 75.2 from the centre and its tip
  // is at 83.2, still inside the rim.
  for (const vec2 way : {vec2(0, -1), vec2(0, 1), vec2(-1, 0), vec2(1, 0)})
    Chevron(work.canvas, disc.Centre() + way * (radius * 0.8f), way, 8, 0xffffffb0);
}

static void Knob(const FaceWork& work) {
  const Rect disc = Disc(work);
  const float radius = disc.w / 2;
  // The shadow lies 4 lower than the knob, which lifts the knob off the stick's base.
  work.canvas.Draw({.rect = disc.Moved(0, 4).Inset(-2), .radius = radius + 2, .soft = 9, .fill = style::SHADOW});
  work.canvas.Draw({.rect = disc, .radius = radius, .border = 2, .fill = {0xf4f9fff0, 0x9fb6cbf0}, .edge = 0xffffffff});
  work.canvas.Draw({.rect = disc.Inset(radius * 0.3f),
                    .radius = radius * 0.7f,
                    .border = 1,
                    .fill = {0xb6cadcff, 0xe6eff7ff},
                    .edge = 0xffffff90});
}

// Points upwards: "needle" is a plain stroke.
static void BowMark(const FaceWork& work) {
  // Half the width as radius gives the stroke round ends. Any other detail shows the marker icon.
  if (work.detail == "needle")
    return work.canvas.Draw(
        {.rect = work.rect, .radius = work.rect.w / 2, .border = 1, .fill = style::CYAN, .edge = style::INK});
  work.canvas.Icon(work.rect, "marker", style::CYAN, 0);
}

static void SpeedStep(const FaceWork& work) {
  const bool isOn = work.detail == "on";
  work.canvas.Draw({.rect = work.rect,
                    .radius = 6,
                    .border = 1,
                    .fill = isOn ? Paint(style::CYAN, style::CYAN_LOW) : Paint(0x0d1c2ca0, 0x0d1c2cc0),
                    .edge = isOn ? 0xd0f6ffff : style::LINE});
}

static void Rudder(const FaceWork& work) {   // "left" or "right"; lit while it is held
  const Rect disc = Disc(work);
  // The two halves of the detail are tested apart, so the side is known whether or not "on"
  // follows. Whatever doesn't begin with "left" counts as right.
  const bool isHeld = work.detail.ends_with("on"), isLeft = work.detail.starts_with("left");
  work.canvas.Draw({.rect = disc.Inset(-2), .radius = disc.w, .soft = 9, .fill = style::SHADOW});
  work.canvas.Draw({.rect = disc,
                    .radius = disc.w,
                    .border = 2,
                    .fill = isHeld ? Paint(style::CYAN, style::CYAN_LOW) : Paint(0x1b3550e0, 0x0d1c2ce0),
                    .edge = isHeld ? 0xd0f6ffff : 0xffffff58});
  const vec2 way(isLeft ? -1 : 1, 0);
  const float size = disc.w * 0.17f;
  // The two chevrons start one size apart, so the tip of the first touches the opening of the
  // second. Together they reach from -0.9 to 1.1 sizes, close to the middle of the disc.
  Chevron(work.canvas, disc.Centre() - way * size * 0.9f, way, size, isHeld ? style::INK : style::TEXT);
  Chevron(work.canvas, disc.Centre() + way * size * 0.1f, way, size, isHeld ? style::INK : style::TEXT);
}

// The compass, for who steers by keys

static void Rose(const FaceWork& work) {
  const Rect disc = Disc(work);
  const float radius = disc.w / 2;
  work.canvas.Draw({.rect = disc, .radius = radius, .border = 2, .fill = {0x0d2236f0, 0x081726f0}, .edge = 0x9cc8ec80});
  for (int i = 0; i < 24; ++i) {
    // 24 marks, 15 degrees apart. The four main ones start furthest in and are longest, odd ones
    // are shortest: a larger inner value means a shorter mark.
    const float angle = float(i) * 0.2617994f, inner = i % 6 == 0 ? 0.80f : i % 2 ? 0.91f : 0.87f;
    // Angle 0 points up and grows clockwise: mark 0 is the golden north, mark 6 gives (1, 0), to
    // the right.
    const vec2 way(std::sin(angle), -std::cos(angle));
    work.canvas.Line(disc.Centre() + way * radius * inner, disc.Centre() + way * radius * 0.96f,
                     i % 6 == 0 ? 2.5f : 1.2f, i == 0 ? style::GOLD : Colour(0xffffff80));
  }
  // North's mark ends 0.2 radii below the top of the disc, so the letter starts just beneath it.
  work.canvas.Text({disc.x, disc.y + radius * 0.22f, disc.w, 18}, "N",
                   {.size = 15, .colour = style::GOLD, .bold = true, .align = Align::Centre});
}
// A ship from above, bow up: "hullplan/3" by her class.
static void HullPlan(const FaceWork& work) {
  static constexpr float kBeam[] = {0.8f, 0.62f, 1, 0.95f, 0.5f, 0.7f};   // parts of the face's width
  // Only the first character is read, and 1 stands in for an empty detail. The clamp keeps type -
  // 1 inside the six entries of kBeam.
  const int type = work.detail.empty() ? 1 : std::clamp(work.detail[0] - '0', 1, 6);
  const bool isCarrier = type == 4;
  const float beam = work.rect.w * kBeam[type - 1], x = work.rect.Centre().x;
  for (int i = 0; i < 5; ++i) {   // narrower towards the bow
    // Five slabs of one opaque colour overlap and look like a single hull. The last has 1 - 0.16 *
    // 4 = 0.36 of the beam, on a carrier still 0.8, which leaves her bow blunt.
    const float wide = beam * (1 - (isCarrier ? 0.05f : 0.16f) * float(i)),
                top = work.rect.h * (0.32f - 0.08f * float(i));
    // Only the first slab is 0.68 high: it starts at 0.32 and so reaches the stern exactly. The
    // last one starts at the upper edge.
    work.canvas.Draw({.rect = {x - wide / 2, work.rect.y + top, wide, work.rect.h * (i ? 0.5f : 0.68f)},
                      .radius = isCarrier ? 4 : wide / 2,
                      .fill = 0x7f9ab2ff});
  }
  work.canvas.Draw(
      {.rect = {x - 0.75f, work.rect.y + work.rect.h * 0.1f, 1.5f, work.rect.h * 0.8f}, .fill = 0xffffff40});
}
static void MountPlan(const FaceWork& work) {   // a turret from above with so many barrels, pointing up
  const int barrels = work.detail.empty() ? 1 : std::clamp(work.detail[0] - '0', 1, 4);
  const vec2 c = work.rect.Centre();
  const float size = work.rect.w;
  for (int i = 0; i < barrels; ++i) {
    // Spreads the barrels evenly about the middle: at width 14, three stand at -2.8, 0 and 2.8,
    // two at -1.4 and 1.4.
    const float x = c.x + (float(i) - float(barrels - 1) / 2) * size * 0.2f;
    work.canvas.Line({x, c.y}, {x, work.rect.y}, 1.6f, work.Tint());
  }
  // Drawn after the barrels to cover their inner ends.
  work.canvas.Draw(
      {.rect = Rect::Around(c, size * 0.62f), .radius = 3, .border = 1, .fill = work.Tint(), .edge = 0x07111cff});
}

// Skills

static void FireKey(const FaceWork& work) {
  const Rect disc = Disc(work);
  const float radius = disc.w / 2;
  work.canvas.Draw({.rect = disc.Inset(-7), .radius = radius + 7, .soft = 20, .fill = 0xff7a3050});
  // A disabled key gets duller colours, but the glow behind it stays.
  const bool isDark = work.Button() == ButtonState::Disabled;
  work.canvas.Draw({.rect = disc,
                    .radius = radius,
                    .border = 2.5f,
                    .fill = isDark ? Paint(0x8a5f45ff, 0x5a2f26ff) : Paint(0xffa64aff, 0xc93a1eff),
                    .edge = isDark ? 0xd8b898ff : 0xffe2b0ff});
  // A lighter sheen that fades downwards to nothing. Inset and radius both shrink by 8, so the
  // ring keeps the same centre and an even distance from the rim.
  work.canvas.Draw({.rect = disc.Inset(8),
                    .radius = radius - 8,
                    .border = 1.5f,
                    .fill = {0xffffff30, 0xffffff00},
                    .edge = 0xffffff50});
}
static void SkillKey(const FaceWork& work) {
  const Rect disc = Disc(work);
  work.canvas.Draw({.rect = disc.Moved(0, 3), .radius = disc.w / 2, .soft = 8, .fill = style::SHADOW});
  work.canvas.Draw({.rect = disc,
                    .radius = disc.w / 2,
                    .border = 1.5f,
                    .fill = {0x24425ff0, 0x0e2034f0},
                    .edge = style::LINE_STRONG});
}
static void SkillGlow(const FaceWork& work) {   // round a skill that is on
  const Rect disc = Disc(work);
  // The tint alone decides the colour, both of the soft glow and of the sharp ring 5 units further
  // in.
  const Colour tone = work.Tint();
  work.canvas.Draw({.rect = disc, .radius = disc.w / 2, .soft = 9, .fill = tone});
  work.canvas.Draw({.rect = disc.Inset(5), .radius = disc.w / 2 - 5, .ring = 3, .fill = tone});
}
static void Cooldown(const FaceWork& work) {   // shown in part: a sector that shrinks
  // Draws the whole disc and leaves the sector to the caller. The inset equals the border of
  // SkillKey, so at equal sizes the key's rim stays visible.
  const Rect disc = Disc(work).Inset(1.5f);
  work.canvas.Draw({.rect = disc, .radius = disc.w / 2, .fill = 0x050c14c8});
}
static void ReloadRing(const FaceWork& work) {   // "reloadring/flag" in the colour that the code gives it
  // Only "flag" listens to the tint; an empty or unknown detail gives cyan.
  const Colour tone = work.detail == "gold"   ? style::GOLD
                      : work.detail == "rage" ? Colour(0xff7a30ff)
                      : work.detail == "flag" ? work.Tint()
                                              : style::CYAN;
  const Rect disc = Disc(work);
  // The ring is 3 thick up to a width of 135 and grows from there: 4 at 180.
  work.canvas.Draw({.rect = disc, .radius = disc.w / 2, .ring = std::max(3.f, disc.w / 45), .fill = tone});
}
static void CountTag(const FaceWork& work) {
  // Half the height as radius makes a circle of a square tag and a pill of a wider one, so longer
  // numbers fit.
  work.canvas.Draw({.rect = work.rect,
                    .radius = work.rect.h / 2,
                    .border = 1.5f,
                    .fill = {style::GOLD, style::GOLD_LOW},
                    .edge = style::GOLD_INK});
}

// Sights

// Sights are white on any water: dark edges set them off from the sun's path.
static constexpr std::pair<float, Colour> kStrokes[]{{2.6f, 0x07111cb0}, {0.f, 0xffffffe8}};   // how much wider

static void Sight(const FaceWork& work) {   // where the player looks
  const vec2 c = work.rect.Centre();
  const float radius = Disc(work).w / 2;
  // The dark pass comes first and lies beneath the white one. Its strokes are 2.6 wider and its
  // radius is 1.3 larger, so 1.3 of dark shows on both sides of the white.
  for (const auto& [edge, tone] : kStrokes) {
    const float outer = radius + edge / 2;
    // Four arcs of 0.18 turns, each beginning 0.035 after a quarter. That leaves gaps of 0.07
    // turns where the cross lines point.
    for (int i = 0; i < 4; ++i)
      work.canvas.Draw({.rect = Rect::Around(c, 2 * outer),
                        .radius = outer,
                        .from = 0.035f + i * 0.25f,
                        .sweep = 0.18f,
                        .ring = 2.2f + edge,
                        .fill = tone});
    for (const vec2 way : {vec2(1, 0), vec2(-1, 0), vec2(0, 1), vec2(0, -1)}) {
      // The lines begin at 0.2 of the radius, which keeps the middle free for the target.
      work.canvas.Line(c + way * radius * 0.2f, c + way * radius * 0.76f, 1.6f + edge, tone);
      for (int i = 1; i < 4; ++i) {
        // Ticks at 0.34, 0.48 and 0.62 of the radius. Swapping x and y gives a direction across
        // the line only because the lines are upright or level; a slanting line would need one
        // sign changed as well.
        const vec2 at = c + way * radius * (0.2f + i * 0.14f), aside = vec2(way.y, way.x) * 3.5f;
        work.canvas.Line(at + aside, at - aside, 1.4f + edge, tone);
      }
    }
  }
}
static void GunMark(const FaceWork& work) {   // where the shells will fall
  const vec2 c = work.rect.Centre();
  const float radius = Disc(work).w / 2;
  // The same dark edge as the sight has, but the tint takes the place of white, so the caller can
  // show a state by colour.
  for (const auto& [edge, tone] : {std::pair(kStrokes[0]), std::pair(0.f, work.Tint())}) {
    const float outer = radius + edge / 2;
    work.canvas.Draw({.rect = Rect::Around(c, 2 * outer), .radius = outer, .ring = 2 + edge, .fill = tone});
    work.canvas.Draw({.rect = Rect::Around(c, 5 + edge), .radius = 3 + edge / 2, .fill = tone});
  }
}
static void ReloadArc(const FaceWork& work) {   // round the sight, from below on its left side
  const Rect disc = Disc(work);
  // Part 1 is the full arc from 0.56 to 0.84 turns; a fill of 0.5 covers 0.14 turns and ends at
  // 0.70.
  const auto arc = [&](float part, Colour colour) {
    work.canvas.Draw(
        {.rect = disc, .radius = disc.w / 2, .from = 0.56f, .sweep = 0.28f * part, .ring = 4, .fill = colour});
  };
  // The dark groove goes first and in full, so the missing part of the reload can be seen too.
  arc(1, 0x07111cb0);
  // The colour changes only once the fill reaches 1, which makes a loaded gun stand out from one
  // that is nearly ready.
  arc(work.state.fill, work.state.fill < 1 ? style::GOLD : style::GOOD);
}
static void AimFrame(const FaceWork& work) {   // four corners round a ship
  const Rect& rect = work.rect;
  // Taken from the shorter side, so the arms of two corners never meet: a frame of 90 by 50 has
  // arms of 15.
  const float arm = std::min(rect.w, rect.h) * 0.3f;
  const Colour tone = IsEnemy(work) ? style::ENEMY : style::ALLY;
  for (const vec2 side : {vec2(-1, -1), vec2(1, -1), vec2(-1, 1), vec2(1, 1)}) {
    // side holds the signs of the corner. Subtracting it again below makes both arms run inwards
    // along the frame.
    const vec2 corner = rect.Centre() + side * vec2(rect.w, rect.h) / 2.f;
    work.canvas.Line(corner, corner - vec2(side.x * arm, 0), 2.5f, tone);
    work.canvas.Line(corner, corner - vec2(0, side.y * arm), 2.5f, tone);
  }
}
static void RangeTag(const FaceWork& work) {
  work.canvas.Draw({.rect = work.rect, .radius = 6, .fill = {0x07111cb0, 0x07111c50, true}});
}

static void FlagMark(const FaceWork& work) {   // a disc in its owner's colour
  const Rect disc = Disc(work);
  // A soft dark disc, 3 larger all round, sets the mark off from sea and sky.
  work.canvas.Draw({.rect = disc.Inset(-3), .radius = disc.w, .soft = 6, .fill = 0x07111c90});
  work.canvas.Draw({.rect = disc, .radius = disc.w, .border = 2, .fill = 0x0d1c2cc8, .edge = work.Tint()});
}
static void EnemyDir(const FaceWork& work) {   // points up
  const vec2 tip(work.rect.Centre().x, work.rect.y), low = tip + vec2(0, work.rect.h);
  // Dark strokes 9 wide go under coloured ones 5 wide, which leaves a border of 2 on either side.
  // The lines run from the tip to the two lower corners.
  for (const auto& [width, tone] : {std::pair(9.f, Colour(0x07111c90)), std::pair(5.f, style::ENEMY)})
    for (const float side : {-0.5f, 0.5f}) work.canvas.Line(tip, low + vec2(side * work.rect.w, 0), width, tone);
}

// The sea chart

static void SeaChart(const FaceWork& work) {
  // The panel reaches 5 units beyond the face's rectangle on all sides, so neighbours need that
  // much room.
  DrawPanel(work.canvas, work.rect.Inset(-5), 14);
  work.canvas.Draw({.rect = work.rect, .radius = 10, .fill = {0x1d4a66d0, 0x12344cd0}});
  // Three lines each way make 16 equal fields; at a width of 250 they are 62.5 units apart.
  for (int i = 1; i < 4; ++i) {
    const float x = work.rect.x + work.rect.w * i / 4, y = work.rect.y + work.rect.h * i / 4;
    work.canvas.Draw({.rect = {x, work.rect.y, 1, work.rect.h}, .fill = 0xffffff1c});
    work.canvas.Draw({.rect = {work.rect.x, y, work.rect.w, 1}, .fill = 0xffffff1c});
  }
}
static void ChartShip(const FaceWork& work) {   // points to the right; "chartship/cruiser"
  // Takes the longer side, unlike Disc(), so in an oblong rectangle the icon reaches over the
  // narrow sides.
  const Rect disc = Rect::Around(work.rect.Centre(), std::max(work.rect.w, work.rect.h));
  // The marker points up, and a quarter turn points it to the right. A detail of "cruiser" picks
  // the icon "chartcruiser", so each new class on the chart needs an icon named this way.
  work.canvas.Icon(disc, work.detail.empty() ? "marker" : "chart" + work.detail, work.Tint(), 0.25f);
}
static void ViewCone(const FaceWork& work) {   // opens to the right
  const Rect disc = Disc(work);
  // 0.17 turns are about 61 degrees. Starting at 0.165 puts the middle at 0.25, which is to the
  // right.
  work.canvas.Draw(
      {.rect = disc, .radius = disc.w / 2, .from = 0.165f, .sweep = 0.17f, .fill = {0xffffff50, 0xffffff18}});
}
static void ChartRange(const FaceWork& work) {
  const Rect disc = Disc(work);
  work.canvas.Draw({.rect = disc, .radius = disc.w / 2, .border = 1.2f, .fill = 0xffffff08, .edge = work.Tint()});
}

static void Area(const FaceWork& work, float radius) {
  // The last byte of a colour is its opacity: a tint of 0xff000040 fills faintly, while its edge
  // becomes 0xff0000ff, the same red in full strength.
  work.canvas.Draw({.rect = work.rect, .radius = radius, .border = 1, .fill = work.Tint(), .edge = work.Tint() | 0xff});
}
static void RoundArea(const FaceWork& work) { Area(work, Disc(work).w / 2); }
static void SquareArea(const FaceWork& work) { Area(work, 2); }

// Scores and notices

static void ScoreSide(const FaceWork& work) {
  const Colour tone = IsEnemy(work) ? 0xc8382fe0 : 0x1f78b8e0;
  // Both sides lean the opposite way and have their colours in opposite order, so the two score
  // boxes mirror each other.
  work.canvas.Draw({.rect = work.rect,
                    .radius = 4,
                    .border = 1,
                    .skew = IsEnemy(work) ? 0.3f : -0.3f,
                    .fill = IsEnemy(work) ? Paint(tone, 0x3a1418c0, true) : Paint(0x0d2a44c0, tone, true),
                    .edge = style::LINE_STRONG});
}
static void GameClock(const FaceWork& work) {
  work.canvas.Draw({.rect = work.rect.Moved(0, 3), .radius = style::RADIUS, .soft = 8, .fill = style::SHADOW});
  work.canvas.Draw({.rect = work.rect,
                    .radius = style::RADIUS,
                    .border = 1,
                    .fill = {0x1a334cff, 0x0a1826ff},
                    .edge = style::LINE_STRONG});
}
static void Pip(const FaceWork& work) {   // a ship still afloat; "ally/sunk" isn't
  // The detail has two parts, side and state, so its beginning and end are tested apart. The slant
  // is the one ScoreSide gives the same side.
  const bool isSunk = work.detail.ends_with("sunk"), isEnemy = work.detail.starts_with("enemy");
  work.canvas.Draw(
      {.rect = work.rect, .radius = 2, .skew = isEnemy ? 0.3f : -0.3f, .fill = isSunk ? 0xffffff30 : 0xffffffe8});
}
static void ShipMark(const FaceWork& work) {   // a ship of a fleet by her class: "ally/2", "enemy/3/sunk"
  static constexpr const char* icons[] = {"shell", "torpedo", "salvo", "strike", "depth", "star"};
  const bool isSunk = work.detail.ends_with("sunk");
  // The class may stand between side and state, so the first digit is searched for: "enemy/3/sunk"
  // gives 3 and the icon "salvo". Without a digit it is class 1.
  const std::size_t digit = work.detail.find_first_of("0123456789");
  const int type = digit == work.detail.npos ? 1 : work.detail[digit] - '0';
  const Colour side = work.detail.starts_with("enemy") ? style::ENEMY : style::ALLY;
  const Rect disc = Disc(work);
  // A sunk ship loses her side's colour as well as her brightness, but keeps her place and her
  // icon.
  work.canvas.Draw({.rect = disc,
                    .radius = disc.w / 2,
                    .border = 2,
                    .fill = isSunk ? Paint(0x07111c80) : Paint(0x27496bf0, 0x0d1f33f0),
                    .edge = isSunk ? Colour(0xffffff30) : side});
  // The clamp keeps digits such as 0 or 9 inside the six icons: they show the first and the last.
  work.canvas.Icon(disc.Inset(disc.w * 0.16f), icons[std::clamp(type - 1, 0, 5)], isSunk ? 0xffffff40 : 0xffffffff);
}
static void KillRow(const FaceWork& work) {
  const Colour tone = IsEnemy(work) ? 0x7c2420c8 : 0x12507cc8;
  // The first colour has no opacity, so one end of the row melts into the scene and the other
  // carries the side's colour.
  work.canvas.Draw({.rect = work.rect, .radius = 6, .fill = Paint(0x07111c00, tone, true)});
}
static void LevelBox(const FaceWork& work) {
  const Colour side = IsEnemy(work) ? style::ENEMY : style::ALLY;
  work.canvas.Draw({.rect = work.rect, .radius = 5, .border = 1.5f, .fill = 0x07111cd8, .edge = side});
}
// Of a gamepad: "A" and its like are round, shoulder buttons and others long.
static void PadKey(const FaceWork& work) {
  // One character means a round key, so "A" is round and "LB" is long. An empty detail also gives
  // a long key.
  const bool isRound = work.detail.size() == 1;
  const Rect key = isRound ? Disc(work) : work.rect;
  work.canvas.Draw({.rect = key.Moved(0, 2), .radius = key.h / 2, .soft = 4, .fill = style::SHADOW});
  work.canvas.Draw({.rect = key,
                    .radius = isRound ? key.h / 2 : 7,
                    .border = 1.5f,
                    .fill = {0xffffffff, 0xc3d0dcff},
                    .edge = 0x07111cff});
}
static void KeyCap(const FaceWork& work) {   // of a keyboard
  // A hard copy 2 units lower, without softness, looks like the thickness of the key.
  work.canvas.Draw({.rect = work.rect.Moved(0, 2), .radius = 5, .fill = 0x07111cff});
  work.canvas.Draw(
      {.rect = work.rect, .radius = 5, .border = 1.5f, .fill = {0x34587aff, 0x16293dff}, .edge = 0xdfeaf2ff});
}
static void HullBar(const FaceWork& work) {   // shows its part itself
  // Three colours: one for enemies, one for allies, and green for any other detail, an empty one
  // included.
  const Paint fill = IsEnemy(work)           ? Paint(0xff8a70ff, 0xd8382eff)
                     : work.detail == "ally" ? Paint(0x8fe0ffff, 0x2d93d8ff)
                                             : Paint(0x8ff0a8ff, 0x2fa866ff);
  DrawBar(work.canvas, work.rect, work.state.fill, fill);
}
static void ShieldBar(const FaceWork& work) {   // lies in a groove; over other ships it has their side's colour
  const bool isPrison = work.detail == "violet", isEnergy = work.detail == "gold";
  // White counts as no tint. Any other tint replaces the bar's own gradient, but the marks of
  // "violet" and "gold" are still drawn on top.
  const bool isTinted = work.Tint() != 0xffffffff;
  const Paint own = isPrison   ? Paint(0xdcb8ffff, 0x9a5cf0ff)
                    : isEnergy ? Paint(0xffe9a8ff, 0xe8a92cff)
                               : Paint(0xb4e4ffff, 0x3f9fe8ff);
  const Rect bar = work.rect.Inset(1);
  work.canvas.Draw({.rect = bar, .radius = bar.h / 2, .fill = isTinted ? Paint(work.Tint()) : own});
  constexpr float kBetween = 12;   // units, from bar to bar or from spark to spark
  // The loop runs for these two kinds only. On a face 142 wide the bar is 140, and 11 marks fit.
  // Stopping 3 before the end keeps the widest mark inside the bar.
  for (float x = bar.x + kBetween; (isPrison || isEnergy) && x < bar.x + bar.w - 3; x += kBetween)
    work.canvas.Draw({.rect = {x, bar.y, isPrison ? 2.f : 3.f, bar.h}, .fill = isPrison ? 0x0a1826c0 : 0xfffffff0});
}
static void BuffBox(const FaceWork& work) {
  // Only "bad" gets the warning colour; every other detail counts as good.
  const Colour side = work.detail == "bad" ? style::BAD : style::GOOD;
  work.canvas.Draw({.rect = work.rect, .radius = 7, .border = 1.5f, .fill = {0x16324aff, 0x0a1826ff}, .edge = side});
}

// Ties a face's name to its function and its usual width and height. The text after a slash, as in
// "hullplan/3", reaches the function as the detail. Functions measure from work.rect, so other
// sizes work too, but fixed values such as borders and shadows don't grow with them.
static const Faces kBattle{
    {"stickbase", StickBase, {188, 188}},
    {"knob", Knob, {74, 74}},
    {"bowmark", BowMark, {20, 20}},
    {"speedstep", SpeedStep, {50, 27}},
    {"rose", Rose, {188, 188}},
    {"hullplan", HullPlan, {30, 120}},
    {"mountplan", MountPlan, {14, 14}},
    {"rudder", Rudder, {64, 64}},
    {"firekey", FireKey, {128, 128}},
    {"skillkey", SkillKey, {64, 64}},
    {"skillglow", SkillGlow, {80, 80}},
    {"cooldown", Cooldown, {64, 64}},
    {"reloadring", ReloadRing, {64, 64}},
    {"counttag", CountTag, {22, 22}},
    {"gunsight", Sight, {116, 116}},
    {"gunmark", GunMark, {26, 26}},
    {"reloadarc", ReloadArc, {132, 132}},
    {"aimframe", AimFrame, {90, 50}},
    {"rangetag", RangeTag, {92, 44}},
    {"flagmark", FlagMark, {32, 32}},
    {"enemydir", EnemyDir, {34, 26}},
    {"seachart", SeaChart, {250, 250}},
    {"chartship", ChartShip, {20, 20}},
    {"viewcone", ViewCone, {130, 130}},
    {"chartrange", ChartRange, {110, 110}},
    {"area_round", RoundArea, {60, 60}},
    {"area_square", SquareArea, {60, 60}},
    {"scoreside", ScoreSide, {176, 34}},
    {"gameclock", GameClock, {104, 48}},
    {"pip", Pip, {8, 15}},
    {"shipmark", ShipMark, {24, 24}},
    {"killrow", KillRow, {262, 28}},
    {"levelbox", LevelBox, {22, 22}},
    {"padkey", PadKey, {34, 22}},
    {"keycap", KeyCap, {22, 22}},
    {"hullbar", HullBar, {104, 8}},
    {"shieldbar", ShieldBar, {142, 5}},
    {"buffbox", BuffBox, {32, 32}},
};
